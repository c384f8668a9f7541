import { hiresOf } from '../../../hire/records';
import type { Town } from '../../../store/town';

/** What files of older versions say in other words. */
interface Older {
  asks?: number;
  broken?: { why: string; since: number; unsure?: string };
}

export function renewOrders(town: Town): void {
  for (const one of [...town.orders, ...hiresOf(town)] as (Older & Partial<Town['orders'][number]>)[]) {
    const { asks, broken } = one;
    delete one.asks;
    delete one.broken;
    one.where_by ??= asks;
    if (broken) one.losses = [{ code: broken.unsure ?? '', why: broken.why, since: broken.since }];
  }
}
