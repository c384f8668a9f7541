import type { MonthSum } from '../../../src/places/orders/months';
import { townDay } from '../../../src/shell/calendar/dates';
import { aboard } from '../../boats/captains/sailors';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { type Entry, earned } from './entries';

/** Who has the money that a guest gave in the boat; empty for what was paid in the app. */
export function cashWith(town: Town, { cash, boat }: Entry): string {
  const sailed = cash && boat ? withId(town.boats, boat) : undefined;
  if (!sailed) return '';
  return withId(town.sailors, sailed.captain)?.name || aboard(town, sailed)?.name || sailed.name;
}

/** What each month has brought, the latest first: what is still ahead is in none. `sales` are those of the till. */
export function monthsOf(
  town: Town,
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
    if (entry.held) continue;
    const sum = monthOf(entry.at);
    sum[entry.cash ? 'cash' : 'app'] += entry.paid - entry.back;
    sum.fee += entry.fee;
    sum.yours += earned(entry);
    const holder = cashWith(town, entry);
    if (holder) sum.cash_with = [...new Set([...(sum.cash_with ?? []), holder])];
  }
  for (const { at, amount } of sales) {
    const sum = monthOf(at);
    sum.till = (sum.till ?? 0) + amount;
  }
  return [...months.values()].sort((one, other) => other.month.localeCompare(one.month));
}
