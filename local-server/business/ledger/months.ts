import type { MonthSum } from '../../../src/places/orders/months';
import { townDay } from '../../../src/shell/calendar/dates';
import { type Entry, isEarned } from './entries';

/**
 * What an entry brings, and when: it counts when its guest has had it, however early it was paid, and what goes back later is
 * taken off then. So what was written down for a month that is over stays true.
 */
export function countedOf({ at, had = at, paid, back, fee, late = [] }: Entry) {
  const again = (of: (one: (typeof late)[number]) => number): number =>
    late.reduce((sum, one) => sum + of(one), 0);
  return [
    { at: had, kes: paid - back + again(one => one.back), fee: fee + again(one => one.fee) },
    ...late.map(one => ({ at: one.at, kes: -one.back, fee: -one.fee })),
  ];
}

/** What each month has brought, the latest first: what is still ahead is in none. `sales` are those of the till. */
export function monthsOf(
  entries: readonly Entry[],
  sales: readonly { at: number; amount: number }[] = [],
): MonthSum[] {
  const months = new Map<string, MonthSum>();
  const monthOf = (at: number): MonthSum => {
    const month = townDay(0, at).slice(0, 7);
    const sum = months.get(month) ?? { month, app: 0, cash: 0, fee: 0, yours: 0 };
    months.set(month, sum);
    return sum;
  };
  for (const entry of entries) {
    if (!isEarned(entry)) continue;
    for (const { at, kes, fee } of countedOf(entry)) {
      const sum = monthOf(at);
      sum[entry.cash ? 'cash' : 'app'] += kes;
      sum.fee += fee;
      sum.yours += kes - fee;
      if (entry.holder) sum.cash_with = [...new Set([...(sum.cash_with ?? []), entry.holder])];
    }
  }
  for (const { at, amount } of sales) {
    const sum = monthOf(at);
    sum.till = (sum.till ?? 0) + amount;
  }
  return [...months.values()].sort((one, other) => other.month.localeCompare(one.month));
}
