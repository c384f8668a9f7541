import type { SavedEvent } from '../../plan/types';
import { kept } from '../../server/account/kept';
import { nice, townDay } from '../../shell/calendar/dates';
import { joined } from '../../shell/text/text';
import { k29T, wholeText } from '../../shell/text/words';
import { listedNow } from '../events';

/** The events that somebody has saved, the one that was saved last first. */

const withNew = (own: SavedEvent[], before: SavedEvent[]): SavedEvent[] => [
  ...before,
  ...own.filter(({ id }) => !before.some(one => one.id === id)),
];

const store = kept<SavedEvent[]>('qz29-evs', [], withNew);
const MOST = 100;

/** The events that somebody has saved, on the days on which they are now. */
export function k29EvList(): SavedEvent[] {
  const list = store.get();
  return Array.isArray(list) ? list.map(asItIs) : [];
}

function asItIs(saved: SavedEvent): SavedEvent {
  const { title, starts, ends, venue = '' } = listedNow(saved.id) ?? saved;
  return { id: saved.id, title, starts, ends: ends || starts, venue };
}

/** Keeps the saved events on the phone. */
export const k29EvKeep = (list: readonly SavedEvent[]): void => void store.set(list.slice(0, MOST));

/** Those that are not over. */
export const eventsAhead = (): SavedEvent[] =>
  k29EvList().filter(({ starts, ends }) => !starts || (ends || starts) >= townDay());

/** The days and the place of a saved event. */
export const savedLine = ({ id, starts, ends, venue }: SavedEvent): string =>
  joined(
    listedNow(id) === null && k29T('It is not on any more'),
    [nice(starts), ends !== starts && nice(ends)].filter(day => day).join(' – '),
    wholeText(venue),
  );
