import { changed } from './lately';
import type { Town } from './town';

export interface Due {
  at: number;
  happen(): void;
}

/** Something that happens in a town without being asked for. */
export interface Happening {
  /** What waits for its time. It stands in the town's records, so it happens once, however often the server was away. */
  due?(town: Town): Due[];
  /** What is looked after whenever somebody asks the town anything. */
  tend?(town: Town): void;
}

/** Records to which something happens at their time. */
export const waits = <T>(
  of: (town: Town) => readonly T[] | undefined,
  when: (record: T, town: Town) => number | undefined,
  happen: (town: Town, record: T) => void,
): Happening => ({
  due(town) {
    const waiting: Due[] = [];
    for (const record of of(town) ?? []) {
      const at = when(record, town);
      if (at) waiting.push({ at, happen: () => happen(town, record) });
    }
    return waiting;
  },
});

const NEVER: Due = { at: Number.POSITIVE_INFINITY, happen() {} };

/** What is due next in the whole town. */
function nextOf(town: Town, happenings: readonly Happening[]): Due {
  let next = NEVER;
  for (const { due } of happenings) for (const one of due?.(town) ?? []) if (one.at < next.at) next = one;
  return next;
}

/**
 * Lets everything happen that was due by now, in its order; gives the time of what is due next. Whatever happens can
 * bring, move or end something else, so all are asked again each time: what `due` does has to be quick.
 */
export function catchUp(town: Town, happenings: readonly Happening[]): number {
  let next = nextOf(town, happenings);
  for (; next.at <= Date.now(); next = nextOf(town, happenings)) next.happen();
  for (const { tend } of happenings) tend?.(town);
  changed(town);
  return next.at;
}
