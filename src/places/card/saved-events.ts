import type { SavedEvent } from '../../plan/types';
import { kept } from '../../server/account/kept';
import { nice, townDay } from '../../shell/calendar/dates';
import { joined } from '../../shell/text/text';
import { wholeText } from '../../shell/text/words';

/** The events that somebody has saved, the one that was saved last first. */

const withNew = (own: SavedEvent[], before: SavedEvent[]): SavedEvent[] => [
  ...before,
  ...own.filter(({ id }) => !before.some(one => one.id === id)),
];

const store = kept<SavedEvent[]>('qz29-evs', [], withNew);
const MOST = 100;

/** The events that somebody has saved. */
export function k29EvList(): SavedEvent[] {
  const list = store.get();
  return Array.isArray(list) ? list : [];
}

/** Keeps the saved events on the phone. */
export const k29EvKeep = (list: readonly SavedEvent[]): void => void store.set(list.slice(0, MOST));

/** Those that are not over. */
export const eventsAhead = (): SavedEvent[] =>
  k29EvList().filter(({ starts, ends }) => !starts || (ends || starts) >= townDay());

/** The days and the place of a saved event. */
export const savedLine = ({ starts, ends, venue }: SavedEvent): string =>
  joined([nice(starts), ends !== starts && nice(ends)].filter(day => day).join(' – '), wholeText(venue));
