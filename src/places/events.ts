import { events } from '../data/events';
import { api } from '../server/requests/api';
import type { EventRecord } from '../server/types';
import { hookPoint } from '../shell/hooks';
import type { CatalogueItem } from './types';

/** What is on in the town, for all screens: as it was last read, until then as the app brings it. */
export const EVENTS = { all: events as readonly EventRecord[] };

/** The list of the town has come. */
export const keepEvents = hookPoint(
  'keepEvents',
  (all: readonly EventRecord[]): void => {
    EVENTS.all = all;
  },
  ['search index'],
);

/** An event as the town lists it now; null once it is taken off, and nothing while nobody has read the list. */
export const listedNow = (id: number): EventRecord | null | undefined =>
  // Below 0 are those that stand in the calendar alone.
  EVENTS.all === events || id < 0 ? undefined : (EVENTS.all.find(event => event.id === id) ?? null);

/** Reads them anew; without signal they stay as they are known. */
export async function readEvents(): Promise<readonly EventRecord[]> {
  const all = await api<EventRecord[]>('GET', 'events').catch(() => undefined);
  if (all) keepEvents(all);
  return EVENTS.all;
}

/** One of them, also one that only the app brings. */
export const eventOf = (id: number): EventRecord | undefined =>
  [...EVENTS.all, ...events].find(event => event.id === id);

/** The first and the last day of an event that is listed by itself, too; empty where nobody has said them. */
export function eventDays({ cat, name }: Pick<CatalogueItem, 'cat' | 'name'>): [string, string] | undefined {
  if (cat !== 'event') return undefined;
  const event = EVENTS.all.find(({ title }) => title === name);
  return event ? daysOf(event) : ['', ''];
}

export const daysOf = ({ starts, ends }: Pick<EventRecord, 'starts' | 'ends'>): [string, string] => [
  starts.slice(0, 10),
  (ends || starts).slice(0, 10),
];
