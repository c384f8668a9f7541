import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { storedJson } from '../../shell/storage/stored';
import { drawAgain } from '../../shell/views/draw-again';
import { forgetServices, lcServices } from '../services';
import type { HireService, HireWorker } from '../types';

/** The people and services of the explore sheet, as they were last read; the phone keeps them for the next start. */

const kept = storedJson('qz337p', { s: [] as HireService[], p: [] as HireWorker[] });
const MOST_KEPT = 60;
const FRESH = 5 * 60_000;

const { s, p } = kept.get();
export const PEOPLE = {
  svc: s,
  ppl: p,
  /** When they were read, and by whom: 0 for nobody signed in, -1 before the first time. */
  at: 0,
  who: -1,
  busy: false,
};

/** Reads them again when they are old, or somebody else is signed in. */
export async function v337People(): Promise<void> {
  const who = SV.user?.id ?? 0;
  if (!SV.on || PEOPLE.busy || (who === PEOPLE.who && now() - PEOPLE.at < FRESH)) return;
  PEOPLE.busy = true;
  try {
    if (who !== PEOPLE.who) forgetServices();
    const [{ services = [] }, people] = await Promise.all([
      lcServices(),
      api<HireWorker[]>('GET', 'hire/workers'),
    ]);
    const ppl = Array.isArray(people) ? people : [];
    Object.assign(PEOPLE, { svc: services, ppl, at: now(), who });
    kept.set({ s: services, p: ppl.filter(({ demo }) => !demo).slice(0, MOST_KEPT) });
    void run(call('sectionsAgain'));
    drawAgain('k11h', call('v341Refresh'));
  } catch {
    // What is known stays.
  } finally {
    PEOPLE.busy = false;
  }
}
