import { givesBack } from '../../../../src/places/orders/gives-back';
import { isUnderWay, isWithSeller } from '../../../../src/places/orders/states';
import { untilWhen } from '../../../../src/shell/calendar/deadline';
import { joined } from '../../../../src/shell/text/text';
import { happened, isGuest } from '../../../concerned/tell';
import type { Town } from '../../../store/town';
import { startsAt } from '../begins';
import { becomes, type Change } from '../changes';
import type { KeptOrder } from '../kept-order';
import { tellBooker } from '../order-notes';

/** Sellers have taken away what else belongs to the occasion of an order: its guest may give it back whole. */

declare module '../kept-order' {
  interface KeptOrder {
    /** What was called off, moved or made doubtful, the last one at the end. */
    losses?: Loss[];
  }
}

interface Loss {
  /** The booking that is not as it was. */
  code: string;
  why: string;
  since: number;
}

const DAY = 86_400_000;

/** Until when its guest can give it back whole: a day, or as long as its rule says. */
export function chooseUntil(order: KeptOrder): number | undefined {
  const { losses = [], cancel_rule = '', date_for, paid_at = 0 } = order;
  const { since = 0 } = losses.at(-1) ?? {};
  // Who had not paid yet knew of it when they did.
  if (since <= paid_at || !isWithSeller(order)) return undefined;
  const aDay = Math.min(since + DAY, startsAt(order) ?? Number.POSITIVE_INFINITY);
  const rule = givesBack(cancel_rule, date_for ?? '');
  const until = rule?.pct === 100 ? Math.max(aDay, rule.until) : aDay;
  return until > Date.now() ? until : undefined;
}

export function hasLost(order: KeptOrder, change: Change): void {
  const { code } = change;
  const others = (order.losses ?? []).filter(loss => loss.code !== code);
  order.losses = [...others, { code, why: becomes(change), since: Date.now() }];
}

/** The same, and both sides hear what its guest can do. */
export function loses(town: Town, order: KeptOrder, change: Change): void {
  hasLost(order, change);
  const why = becomes(change);
  const until = chooseUntil(order);
  stillWanted(
    town,
    order,
    joined(why, until && joined('All your money comes back if you cancel', untilWhen(until))),
  );
  const says = { guests: '', sellers: { title: 'Your guest may cancel this', more: why } };
  // Where both are of one business, it knows of the first, and hears of this one when its guest does cancel.
  const isOwn = town.orders.some(({ code, business }) => code === change.code && business === order.business);
  if (until && !isOwn) happened(town, ['order', order], 'moved', says, who => !isGuest(who));
}

export const stillWanted = (town: Town, order: KeptOrder, more: string): void =>
  tellBooker(town, order, 'Do you still want this?', more, { holds: 'now' });

/** It takes place after all: whoever has lost nothing else has nothing to answer any more. */
export function goesAhead(town: Town, code: string): void {
  const says = { guests: 'Your booking goes ahead', sellers: 'This booking goes ahead' };
  for (const order of town.orders) {
    const left = order.losses?.filter(loss => loss.code !== code);
    if (left?.length === order.losses?.length) continue;
    order.losses = left;
    if (!chooseUntil(order) && isUnderWay(order)) happened(town, ['order', order], 'moved', says);
  }
}
