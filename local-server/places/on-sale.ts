import { lately } from '../store/lately';
import type { Town } from '../store/town';
import { live } from './places';

/** The numbers of what is on sale, and when each of the others came or left. */
interface OnSale {
  ids: ReadonlySet<number>;
  moved: ReadonlyMap<number, number>;
  /** Of what was before, nobody knows: this begins anew with the server. */
  from: number;
}

const known = new WeakMap<Town, OnSale>();

/** Whatever took a listing off sale or brought it back, its number is noted when somebody next asks. */
export const onSaleNow = (town: Town): OnSale =>
  lately(town, 'on sale', () => {
    const at = Date.now();
    const ids = new Set(live(town).map(({ id }) => id));
    const before = known.get(town) ?? { ids, moved: [], from: at };
    const moved = new Map(before.moved);
    for (const id of ids) if (!before.ids.has(id)) moved.set(id, at);
    for (const id of before.ids) if (!ids.has(id)) moved.set(id, at);
    const now = { ids, moved, from: before.from };
    known.set(town, now);
    return now;
  });
