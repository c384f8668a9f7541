import { whose } from '../server/account/person';
import { api } from '../server/requests/api';
import { now } from '../shell/clock';
import type { HireWorker } from './types';

/** People as the server listed them, for whoever asked. */
interface Kept {
  people: HireWorker[];
  at: number;
  who: number | undefined;
}

/** What somebody looks at who wants to hire: people by service, those to compare, and the service shown last. */
export const V4H = { ws: {} as Record<string, Kept>, cmp: [] as number[], svc: '', women: false };

const FRESH = 5 * 60_000;

/** The people of a service. The team sees more of them, so nobody gets what another person has read. */
export async function peopleOf(service: string): Promise<HireWorker[]> {
  const kept = V4H.ws[service];
  const who = whose();
  if (kept && kept.who === who && now() - kept.at < FRESH) return kept.people;
  const people = await api<HireWorker[]>('GET', `hire/workers?service=${encodeURIComponent(service)}`);
  V4H.ws[service] = { people, at: now(), who };
  return people;
}

/** Somebody whom the open lists have shown. */
export const knownPerson = (id: number): HireWorker | undefined =>
  Object.values(V4H.ws)
    .flatMap(({ people }) => people)
    .find(worker => worker.id === id);
