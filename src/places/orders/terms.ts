import type { Sail } from '../../boats/sails/types';
import type { Bundle } from '../../market/offers/types';
import type { ShareView } from '../../market/split/types';
import type { Order } from '../../market/types';
import { nice } from '../../shell/calendar/dates';
import { money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { CANCEL_RULES, givesBack } from './gives-back';

declare module '../../market/types' {
  interface OrderRequest {
    /** What they have read of it beside the price. */
    terms?: Partial<Terms>[];
  }
}

/**
 * What somebody agrees to when they pay: the screen shows it, the payment sends it back, and the town holds it against what it
 * would give now. What is no term, such as the telephone of a business, is read from the business.
 */
export interface Terms {
  /** Which of several things that are paid together: the code of its order, or the token of its sail. */
  of?: string;
  what: string;
  /** Whole shillings. */
  sum: number;
  day?: string | null;
  /** The last day of what goes on for longer. */
  ends?: string;
  time?: string | null;
  /** For how many, or how many of it. */
  many?: number;
  /** What a cancellation gives back; `givesBack` tells until when. */
  rule?: string;
  /** The boat or the captain, where that is promised. */
  by?: string | null;
  where?: string;
}

/** What goes along with a payment: the sum that its button said, and all that stood above it. */
export interface Read {
  shown: number;
  terms: Terms[];
}

export const sumOf = (terms: readonly Terms[]): number => terms.reduce((total, { sum }) => total + sum, 0);

export const asRead = (...terms: Terms[]): Read => ({ shown: sumOf(terms), terms });

type Ordered = Pick<
  Order,
  'code' | 'item' | 'amount' | 'shared' | 'date_for' | 'time' | 'qty' | 'cancel_rule' | 'fish'
>;

/** What a guest pays for with an order, less what friends have paid of it. */
export const termsOf = (order: Ordered): Terms => ({
  of: order.code,
  what: order.item.title,
  sum: order.amount - (order.shared ?? 0),
  day: order.date_for,
  time: order.time,
  many: order.qty,
  rule: order.cancel_rule,
  where: order.fish?.landing,
});

export const termsOfDelivery = (sum: number): Terms => ({ what: 'Delivery', sum });

/** A friend's share of a booking. */
export const termsOfShare = ({
  what,
  share: sum,
  date_for: day,
  time,
}: Pick<ShareView, 'what' | 'share' | 'date_for' | 'time'>): Terms => ({ what, sum, day, time });

/** A trip that strangers take together. */
export const termsOfTrip = (
  { title, starts, ends }: { title: string; starts: string; ends?: string },
  sum: number,
): Terms => ({ what: title, sum, day: starts, ends });

/** Seats on a sail. */
export const termsOfSeats = (
  { token, title, day, at, jetty }: Pick<Sail, 'token' | 'title' | 'day' | 'at' | 'jetty'>,
  seats: number,
  price: number,
): Terms => ({ of: token, what: title, sum: seats * price, day, time: at, where: jetty, many: seats });

/** A boat is promised once its captain has said yes. */
export const termsOfRide = (sum: number, boat?: { name: string } | null): Terms => ({
  what: 'Boat ride',
  sum,
  by: boat?.name,
});

/** A seat on a boat that leaves at its hour. */
export const termsOfRun = (day: string, { depart }: { depart: string }, sum: number): Terms => ({
  what: 'Shared boat',
  sum,
  day,
  time: depart,
});

/** Things that are sold together. */
export const termsOfBundle = ({ title, items, price }: Pick<Bundle, 'title' | 'items' | 'price'>): Terms => ({
  what: joined(title, ...items.map(thing => thing.title)),
  sum: price,
});

type Some = Partial<Terms>;

const daysOf = ({ day, ends }: Some): string =>
  [day, ends !== day && ends]
    .map(one => one && nice(one))
    .filter(Boolean)
    .join(' – ');

/** What a cancellation gives back for the day of the booking; a rule in a business's own words stands for itself. */
function backOf({ rule }: Some, day: Terms['day']): string | undefined {
  const back = rule && givesBack(rule, day ?? '');
  return back ? JSON.stringify(back.pct && back) : rule;
}

/** What counts of each term, and what is said of one that has changed. The sum is said once for all that is paid. */
const CHANGES: [counts: (terms: Some, now: Terms) => unknown, says: (now: Terms, read: Some) => string][] = [
  [({ what }) => what, (now, read) => `It is “${now.what}” now, not “${read.what}”`],
  [
    ({ day, ends = day }) => day && day + ends,
    (now, read) => `It is on ${daysOf(now)} now, not on ${daysOf(read)}`,
  ],
  [({ time }) => time, (now, read) => `It begins at ${now.time} now, not at ${read.time}`],
  [({ many }) => many, (now, read) => `It is for ${now.many} now, not for ${read.many}`],
  [({ by }) => by, (now, read) => `It is with ${now.by} now, not with ${read.by}`],
  [({ where }) => where, (now, read) => `The place is ${now.where} now, not ${read.where}`],
  [
    (terms, { day }) => backOf(terms, day),
    ({ rule = '' }) => joined('The rule for cancelling has changed', CANCEL_RULES[rule] ?? rule),
  ],
];

/** What has changed of a thing since somebody read it. A term that their page has not named says nothing. */
const changesIn = (read: Some, now: Terms): string[] =>
  CHANGES.flatMap(([counts, says]) => {
    const [before, after] = [counts(read, now), counts(now, now)];
    return before && after && before !== after ? says(now, read) : [];
  });

/** The same for all that is paid together. */
export function changedSince(read: readonly Some[], now: readonly Terms[]): string {
  const news = now.flatMap(one => {
    const before = read.find(({ of }) => of === one.of);
    const changes = before ? changesIn(before, one) : [];
    return changes.length && now.length > 1 ? [one.what, ...changes] : changes;
  });
  return joined(...news);
}

/** What is asked for has another price than the button said. */
export const otherSum = (shown: number | undefined, total: number): string =>
  shown === undefined
    ? `This costs ${money0(total)}. Nothing has been paid yet.`
    : `The price has changed from ${money0(shown)} to ${money0(total)}. Nothing has been paid yet.`;
