/*
 * Rewrites a town's changes, orders and hires in place from the words of older versions into the
 * fields read now; running it again alters nothing.
 */
import { hiresOf } from '../../../hire/records';
import type { Town } from '../../../store/town';

/** What files of older versions say in other words. */
interface Older {
  asks?: number;
  broken?: { why: string; since: number; unsure?: string };
}

interface OlderChange {
  asks?: 'all' | 'only with it';
  given_up?: boolean;
  /** The person who had done it. */
  by?: number;
}

export function renewOrders(town: Town): void {
  for (const change of town.changes ?? []) {
    const { asks, given_up, by } = change as unknown as OlderChange;
    // Text here is in the new words already; without this skip a second run would turn 'nobody'
    // into 'guest', for any non-empty text counts as true.
    if (typeof by === 'string') continue;
    change.by = asks === 'all' ? 'seller' : given_up || by ? 'guest' : 'nobody';
  }
  for (const one of [...town.orders, ...hiresOf(town)] as (Older & Partial<Town['orders'][number]>)[]) {
    const { asks, broken } = one;
    delete one.asks;
    delete one.broken;
    one.where_by ??= asks;
    if (broken) one.losses = [{ code: broken.unsure ?? '', why: broken.why, since: broken.since }];
  }
}
