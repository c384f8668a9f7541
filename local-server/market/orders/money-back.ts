import { backText, givesBack, guestGets, sumsOf, usedAgain } from '../../../src/places/orders/gives-back';
import { isBought, isOff, isWithSeller } from '../../../src/places/orders/states';
import { momentOf } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import type { MoneyBack } from '../../concerned/took-place/words';
import type { Town } from '../../store/town';
import { giftBack, ownGift } from '../gifts/kept-vouchers';
import { discountOnRest } from '../packages/settled';
import { paidBy, wayOf } from '../paying/kept-payments';
import { divided, leftOn, paidOn } from '../paying/paid';
import { GOES_BACK, sendBack } from '../paying/sent-back';
import { linkTo as linkToShare, shareIn, splitOf, tellBack } from '../split/kept-splits';
import { isUnsure, type KeptOrder } from './kept-order';
import { chooseUntil } from './leaning/losses';
import { linkTo, tellBooker, whichOrder } from './order-notes';
import { addPoints } from './points';

declare module './kept-order' {
  interface KeptOrder {
    /** The oldest first. */
    refunds?: MoneyBack[];
    /** What the guest has rounded up for a good cause: no business gets it. */
    donation?: number;
    /** It was called off, and by its rule so much of what was paid stays with the business. */
    kept?: number;
    /** The day that was booked first: changing it is no way round the rule for cancelling. */
    first_day?: string;
    /** What was paid for bringing it, and went back with it. */
    fee_back?: number;
    /** What its business gives back of what it was given from hand to hand. */
    cash_back?: number;
    cash_back_at?: number;
    /** What of its points and gift can be used again. */
    used_again?: Pick<KeptOrder, 'points' | 'gifted'>;
  }
}

type Paid = Pick<KeptOrder, 'status' | 'amount' | 'refunds' | 'donation' | 'kept' | 'points' | 'gifted'>;

export const moneyBack = ({ refunds = [] }: Pick<Paid, 'refunds'>): number =>
  refunds.reduce((sum, { amount }) => sum + amount, 0);

/** What the guest has paid and not got back. */
export const leftOf = (order: Pick<Paid, 'amount' | 'refunds'>): number => order.amount - moneyBack(order);

/** What points and a gift have paid of an order. */
export const credit = ({ points = 0, gifted = 0 }: Pick<Paid, 'points' | 'gifted'>): number =>
  points + gifted;

/** What business and town share of an order: all that was paid for it and stays, without the donation. */
export const worthOf = (order: Paid): number =>
  isOff(order) ? (order.kept ?? 0) : Math.max(0, leftOf(order) - (order.donation ?? 0)) + credit(order);

/** What of that the town keeps its share of: the freight is for whoever carries the parcel. */
export const soldFor = (order: KeptOrder): number =>
  Math.max(0, worthOf(order) - (isOff(order) ? 0 : (order.ship_fee ?? 0)));

/**
 * Percent of a paid order that its business gives back when the guest wishes to cancel; 0 when they have to talk. Friends
 * who have paid it together get the same part, each of their own share.
 */
export function wishedBack(order: KeptOrder): number {
  // Its kitchen has said no: all of it goes back by itself.
  if (order.food?.stage === 'declined') return 0;
  // No rule takes anything from whoever does not know whether it takes place.
  if (isUnsure(order) || chooseUntil(order)) return 100;
  const { first_day: first, date_for: day } = order;
  return guestGets({ ...order, date_for: first && day && first < day ? first : day });
}

/**
 * The same for its business, which ends it when the guest has wished so or has not come: once it has begun, that may
 * be nothing. None where people have to talk.
 */
export function byRule(order: KeptOrder): number | undefined {
  const { date_for, time, cancel_rule = '', food } = order;
  const begun = date_for && momentOf(`${date_for} ${time || '00:00'}`) <= Date.now();
  const missed = begun && isWithSeller(order) && !food;
  return wishedBack(order) || (missed && givesBack(cancel_rule, date_for) ? 0 : undefined);
}

/** What goes back when an order ends now, and what of it pays for the rest of its package. */
export function comesBack(
  town: Town,
  order: KeptOrder,
  wished?: number,
): { pct: number; back: number; rest: number } {
  if (!isBought(order)) return { pct: 100, back: order.shared ?? 0, rest: 0 };
  const missing = wished === undefined ? 0 : discountOnRest(town, order);
  const pct = wished ?? 100;
  // Nobody keeps a part of what was meant for a good cause.
  const given = Math.min(order.donation ?? 0, leftOf(order));
  const back = given + Math.round(((leftOf(order) - given) * pct) / 100);
  const rest = Math.min(back, missing);
  return { pct, back: back - rest, rest };
}

/** The sums that went back, as the guest and the business read them; the guest's last one has the fee for bringing it. */
export function sumsBack({ refunds = [] }: Pick<Paid, 'refunds'>, fee = 0) {
  if (!refunds.length && !fee) return undefined;
  const sums = refunds.map(({ amount }) => amount);
  const sums_back = [...sums.slice(0, -1), (sums.at(-1) ?? 0) + fee];
  return { refunded: moneyBack({ refunds }) + fee, sums_back };
}

/** The same for the paper of its guest: friends who have paid a part get theirs themselves. */
export function ownBack(town: Town, order: KeptOrder) {
  const { fee_back, due_back } = order;
  if (!splitOf(town, order)) return { ...sumsBack(order, fee_back), due_back, fee_back };
  const own = (town.sent_back ?? []).filter(
    ({ order: code, person }) => code === order.code && person === order.person,
  );
  const sum = (of: typeof own): number | undefined =>
    of.reduce((all, { amount }) => all + amount, 0) || undefined;
  return { refunded: sum(own), due_back: sum(own.filter(({ sent }) => !sent)) };
}

/** Where the money stands of an order that has ended; empty when none of it goes back. */
export const wentBack = (order: KeptOrder): string =>
  isOff(order) ? joined(sentBack(order), usedAgain(order.used_again), cashFor(order)) : '';

export const cashFor = ({ cash_back }: KeptOrder): string =>
  cash_back ? `The business gives you ${money0(cash_back)} in cash back` : '';

function sentBack(order: KeptOrder): string {
  const back = sumsBack(order, order.fee_back);
  if (!back) return '';
  if (order.shared && order.kept) return `${sumsOf(back)} goes back to all who have paid`;
  if (order.shared)
    return order.due_back ? 'Everybody gets back what they paid' : 'Everybody got back what they paid';
  return backText({ ...back, due_back: order.due_back });
}

/**
 * What has paid `all` of an order that has not gone back, each sum by its way: the shares of friends, the rest of a deposit, and
 * what its guest has paid at first.
 */
function paymentsOf(town: Town, order: KeptOrder, all: number) {
  const { code, person, receipt } = order;
  const split = splitOf(town, order);
  const later = paidOn(
    town,
    pays => ('rest' in pays && pays.rest === code) || shareIn(split, pays) !== undefined,
  ).map(one => ({ ...one, left: leftOn(town, one), share: shareIn(split, one.pays) }));
  const left = later.reduce((rest, one) => rest - one.left, all);
  const by = paidBy(town, code);
  const phone = by ? wayOf(by) : order.phone;
  return [
    ...later,
    { person, phone, receipt: receipt ?? undefined, left: Math.max(0, left), share: undefined },
  ];
}

/** Gives money of an order back to all who have paid it, and says how much of it is for the guest who booked. */
export function giveBack(town: Town, order: KeptOrder, back: MoneyBack): number {
  const { amount, at, reason } = back;
  if (amount <= 0) return 0;
  const about = { what: whichOrder(order), order: order.code, at };
  // What was kept of an order that is off is left of the payments of all.
  const paid = paymentsOf(town, order, isBought(order) || order.kept ? leftOf(order) : amount);
  let own = 0;
  for (const [{ person, phone, receipt, share }, part] of divided(amount, paid)) {
    const link = share ? linkToShare(share.token) : linkTo(order);
    sendBack(town, { person, phone, receipt, amount: part, link, ...about });
    if (person === order.person) own += part;
    else if (share && part) tellBack(town, order, share, part, reason);
  }
  order.refunds = [...(order.refunds ?? []), back];
  return own;
}

type Credit = Required<Pick<Paid, 'points' | 'gifted'>>;

/** So many points, and so much of a gift, can be used again. Gives what of that is for the guest. */
function useAgain(town: Town, order: KeptOrder, at: number, back: Credit): Credit {
  const { person, points = 0, gifted = 0, code, used_again: before = {} } = order;
  const own = { ...back, gifted: Math.min(back.gifted, ownGift(town, order)) };
  if (!credit(back)) return own;
  addPoints(town, person, back.points, 'Cancelled', code, at);
  giftBack(town, order, back.gifted);
  Object.assign(order, {
    points: points - back.points || undefined,
    gifted: gifted - back.gifted || undefined,
    used_again: {
      points: (before.points ?? 0) + own.points,
      gifted: (before.gifted ?? 0) + own.gifted,
    },
  });
  return own;
}

/** So many percent of what points and a gift have paid of an order. */
export function creditOf({ points, gifted }: Pick<Paid, 'points' | 'gifted'>, pct: number) {
  const part = (sum = 0): number => Math.round((sum * pct) / 100);
  return { points: part(points), gifted: part(gifted) };
}

/** Points and gifts that have paid a part of an order can be used again, all of them or so many percent. */
export function creditBack(town: Town, order: KeptOrder, at: number, pct = 100): void {
  useAgain(town, order, at, creditOf(order, pct));
}

/**
 * What the team can still give back of an order: its money first, then what a gift and points have paid; of one that was called
 * off, what its business has kept.
 */
export const canGoBack = (order: KeptOrder): number =>
  isBought(order) ? leftOf(order) + credit(order) : (order.kept ?? 0);

/** The team gives a part of a paid order back; the order itself goes on. */
export function givePartBack(town: Town, order: KeptOrder, back: MoneyBack): void {
  const amount = Math.min(back.amount, leftOf(order));
  const gifted = Math.min(back.amount - amount, order.gifted ?? 0);
  const own = giveBack(town, order, { ...back, amount });
  if (order.kept) order.kept -= back.amount;
  const credited = useAgain(town, order, back.at, { gifted, points: back.amount - amount - gifted });
  tellBooker(town, order, GOES_BACK, joined(own > 0 && money0(own), usedAgain(credited), back.reason));
}
