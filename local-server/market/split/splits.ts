import type { MyShare, ShareView, Split } from '../../../src/market/split/types';
import { isBought, isOff, unpaid } from '../../../src/places/orders/states';
import { momentOf, townTime } from '../../../src/shell/calendar/dates';
import { phoneNumber } from '../../../src/shell/text/phone';
import { personBy } from '../../accounts/accounts';
import { refuse } from '../../asking/ask';
import { secret } from '../../asking/codes';
import { tell } from '../../concerned/tell';
import { type Happening, waits } from '../../store/happenings';
import type { Person, Town } from '../../store/town';
import { ended } from '../orders/ending';
import { type KeptOrder, startsIn } from '../orders/kept-order';
import { unsureOf } from '../orders/lacking';
import { whereOf } from '../orders/leaning/where-routes';
import { tellBooker, tellGuest } from '../orders/order-notes';
import { awaitPayment, lostPlace, paid } from '../orders/orders';
import { closePayment } from '../paying/kept-payments';
import { mustBePayable } from '../paying/order-payments';
import { missedDelivery, withPackages } from '../paying/together';
import { isPaid, type KeptShare, type KeptSplit, linkTo, returnedOf, splitOf } from './kept-splits';

/** Friends pay a booking together. It is one sum: what has come in through a share is not asked for again. */

const HOUR = 3_600_000;
const USUAL = 48 * HOUR;
const LONGEST = 30 * 24 * HOUR;

const orderOf = (town: Town, { order }: KeptSplit): KeptOrder =>
  town.orders.find(({ code }) => code === order)!;

/** The last minute before the booked day. */
const lastMoment = ({ date_for }: KeptOrder, at: number): number =>
  date_for ? momentOf(`${date_for} 00:00`) - 60_000 : at + LONGEST;

/** Whole shillings that add up to the amount. */
const equalShares = (amount: number, count: number): number[] =>
  Array.from({ length: count }, (_, i) => Math.floor(amount / count) + Number(i < amount % count));

export function newSplit(
  town: Town,
  order: KeptOrder,
  guest: Person,
  friends: { name: string; phone: string }[],
): KeptSplit {
  const at = Date.now();
  if (splitOf(town, order)) refuse(409, 'This booking is split already');
  if (!unpaid(order)) refuse(409, 'Only a booking that waits for its payment can be split');
  if (!friends.length) refuse(400, 'Write the name of a friend who pays with you');
  if (order.amount <= friends.length) refuse(409, 'That is too little to share with so many');
  const last = lastMoment(order, at);
  if (last <= at) refuse(409, 'A booking for today cannot wait for friends: pay it yourself');
  if (withPackages(town, [order]).length > 1 || missedDelivery(town, order))
    refuse(409, 'This is paid together with what belongs to it');
  mustBePayable(town, [order], at);
  if (whereOf(town, order)?.at === 'asked') refuse(409, 'Say first where it goes, or that you collect it');

  closePayment(town, order.code, 'The booking was split with friends');
  const people = [{ name: guest.name, phone: '' }, ...friends];
  const amounts = equalShares(order.amount, people.length);
  const shares = people.map(({ name, phone }, i): KeptShare => {
    const number = phoneNumber(phone);
    return { token: secret(), name, share: amounts[i]!, phone: number || undefined };
  });
  const split: KeptSplit = { order: order.code, until: 0, shares };
  town.splits = [...(town.splits ?? []), split];
  payBy(town, split, Math.min(at + USUAL, last));
  for (const share of shares.slice(1)) askFriend(town, order, guest, share);
  return split;
}

/** Sets the moment by which everybody pays; until then the place is kept. */
export function payBy(town: Town, split: KeptSplit, until: number): void {
  const at = Date.now();
  const order = orderOf(town, split);
  if (!unpaid(order)) refuse(409, 'Only a booking that waits for its payment has a time to pay by');
  if (until <= at) refuse(409, 'Pick a time that is still to come');
  split.until = Math.min(until, lastMoment(order, at));
  order.pay_by = townTime(split.until);
  awaitPayment(town, order, at, split.until - at);
}

/** Stands for the SMS: this town sends none, but a friend with an account finds the link in the app. */
function askFriend(town: Town, order: KeptOrder, guest: Person, share: KeptShare): void {
  const friend = share.phone ? personBy(town, share.phone) : undefined;
  if (!friend || friend === guest) return;
  share.asked = friend.id;
  const says = { title: 'A friend shares a booking with you', more: guest.name };
  tell(town, ['order', order], ({ link }) => (link === linkTo(share.token) ? says : undefined));
}

/** What the guest who split a booking sees of it. */
export const splitFor = (town: Town, { shares, until }: KeptSplit, base: string): Split => ({
  until: townTime(until),
  shares: shares.map(one => ({
    name: one.name,
    share: one.share,
    token: one.token,
    link: `${base}/app/${linkTo(one.token)}`,
    paid: isPaid(town, one),
  })),
});

// ---- one share ----

interface Found {
  split: KeptSplit;
  share: KeptShare;
  order: KeptOrder;
}

export function shareWith(town: Town, token = ''): Found {
  for (const split of town.splits ?? []) {
    const share = split.shares.find(one => one.token === token);
    if (share) return { split, share, order: orderOf(town, split) };
  }
  return refuse(404, 'This share is not known here: ask your friend for the link again');
}

/** What was paid of a booking that is off goes back as its rule says, which may be nothing. */
function statusOf(town: Town, { share, order }: Found): ShareView['status'] {
  if (share.by !== undefined) return isPaid(town, share) && !isOff(order) ? 'paid' : 'back';
  return unpaid(order) ? 'open' : 'closed';
}

export function shareView(town: Town, found: Found): ShareView {
  const { split, share, order } = found;
  return {
    what: order.item.title,
    date_for: order.date_for ?? '',
    time: order.time ?? undefined,
    area: startsIn(town, order),
    name: share.name,
    share: share.share,
    people: split.shares.map(one => ({ name: one.name, paid: isBought(order) || isPaid(town, one) })),
    status: statusOf(town, found),
    until: townTime(split.until),
    cancel_rule: order.cancel_rule,
    returned: returnedOf(town, share) || undefined,
    unsure: unsureOf(order)?.unsure,
    sure: isBought(order) || undefined,
    booked: isBought(order) ? order.key : undefined,
  };
}

/** What somebody has paid of the bookings of others. */
export const sharesOf = (town: Town, { id }: Person): MyShare[] =>
  (town.splits ?? []).flatMap(split => {
    const order = orderOf(town, split);
    return order.person === id
      ? []
      : split.shares
          .filter(({ by }) => by === id)
          .map(share => ({ ...shareView(town, { split, share, order }), token: share.token }));
  });

/** Why money for a share cannot be taken now; empty when it can. Friends pay for nothing that the guest could not. */
export function whyNoShare(town: Town, found: Found, at: number): string {
  const why: Record<ShareView['status'], string> = {
    open: '',
    paid: 'This share is paid already',
    back: 'This booking is over: nobody has to pay',
    closed: 'Nobody has to pay this share any more',
  };
  return why[statusOf(town, found)] || lostPlace(town, found.order, at);
}

/** The money for a share has come. Gives why it goes back; nothing when it counts. */
export function shareCame(town: Town, { token, by }: { token: string; by: number }, at: number): string {
  const found = shareWith(town, token);
  const why = whyNoShare(town, found, at);
  if (why) return why;
  const { split, share, order } = found;
  // Whoever pays the rest at this moment is asked for too much.
  closePayment(town, order.code, 'A friend has paid a part meanwhile');
  share.by = by;
  order.shared = (order.shared ?? 0) + share.share;
  const done = split.shares.filter(one => one.by !== undefined).length;
  const all = done === split.shares.length;
  // Each of them has a receipt of their own.
  if (all) paid(town, order, at, null);
  // They come, too, and read what it is and when.
  if (all) tellGuest(town, order, 'Everybody has paid their share');
  else if (share !== split.shares[0])
    tellBooker(town, order, 'A friend has paid', `${share.name}: ${done} of ${split.shares.length}`);
  return '';
}

const splitsDue = (town: Town): KeptSplit[] =>
  (town.splits ?? []).filter(split => !split.missed && unpaid(orderOf(town, split)));

/** Not everybody has paid in time. */
function splitMissed(town: Town, split: KeptSplit): void {
  split.missed = true;
  const order = orderOf(town, split);
  closePayment(town, order.code, 'The time to pay is over');
  ended(town, order, split.until, 'Not everybody paid in time');
}

export const splitTimes: Happening = waits(splitsDue, ({ until }) => until, splitMissed);
