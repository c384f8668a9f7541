import type { Order } from '../../market/types';
import { add } from '../../shell/calendar/dates';
import { deadlineOf } from '../../shell/calendar/deadline';
import { now } from '../../shell/clock';
import { money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { isWithSeller } from './states';

/**
 * What a cancellation gives back. App and server ask here: before somebody pays, beside what they have booked, and when
 * they cancel it.
 */

/** So much of the money comes back until so many days before the booked one. */
type Share = [pct: number, days: number];

/** The rules that the form of a listing offers, as it calls them. */
const OFFERED: Record<string, Share> = {
  'Free until the day before': [100, 1],
  'Free until a week before': [100, 7],
  'Half is paid back': [50, 1],
  'Nothing is paid back': [0, 0],
};
export const OFFERED_RULES = Object.keys(OFFERED);

const RULES = new Map<string, Share>([
  ['free48', [100, 2]],
  ['free24', [100, 1]],
  ['half7', [50, 7]],
  ['none', [0, 0]],
  ...Object.entries(OFFERED),
]);

/** What guests read of the rules that businesses choose from. */
export const CANCEL_RULES: Record<string, string> = {
  free48: 'Free cancellation until 2 days before',
  free24: 'Free cancellation until the day before',
  half7: 'Half is refunded up to 7 days before',
  none: 'No refund after payment',
};

/** What most businesses have chosen. */
export const USUAL_RULE = 'free48';

/** Seats on a sail that its guests share. */
export const SEAT_RULE = 'free24';

interface GivesBack {
  /** Percent of what was paid that comes back now. */
  pct: number;
  /** The last moment at which the rule gives something back, ms; 0 when it never does. */
  until: number;
}

/** What comes back of a booking that is cancelled; undefined for a rule that somebody has put in their own words. */
export function givesBack(rule: string, booked: string, at = now()): GivesBack | undefined {
  const [pct, days] = RULES.get(rule) ?? [];
  if (pct === undefined || !booked) return undefined;
  const until = pct ? deadlineOf(add(booked, -days!)) : 0;
  return { pct: at <= until ? pct : 0, until };
}

/** Whether a rule gives everything back, at least until some days before. */
export const isFree = (rule: string): boolean => RULES.get(rule)?.[0] === 100;

/** Percent that comes back when the guest cancels a paid booking now; 0 where they have to write to its business. */
export const guestGets = (order: Pick<Order, 'status' | 'stage' | 'cancel_rule' | 'date_for'>): number =>
  isWithSeller(order) && !order.stage
    ? (givesBack(order.cancel_rule ?? '', order.date_for ?? '')?.pct ?? 0)
    : 0;

/** What points and a gift have paid comes back to them: nobody sends it. */
export const usedAgain = ({ points = 0, gifted = 0 }: Pick<Order, 'points' | 'gifted'> = {}): string =>
  joined(
    points > 0 && `${money0(points)} in points can be used again`,
    gifted > 0 && `${money0(gifted)} is on your gift again`,
  );

type Back = Pick<Order, 'refunded' | 'sums_back' | 'due_back'>;

/** What goes back, step by step: "KES 500 + KES 2,000"; empty while nothing does. */
export const sumsOf = ({ refunded, sums_back }: Back): string =>
  (sums_back ?? (refunded ? [refunded] : [])).map(money0).join(' + ');

/** What a guest reads of money that nobody has sent yet. */
export const goesBack = (sum: number | string): string =>
  `${typeof sum === 'number' ? money0(sum) : sum} goes back to you`;

/** Where the money of an order stands that goes back to its guest; only what somebody has sent was sent. */
export function backText(order: Back): string {
  const { refunded = 0, due_back = 0 } = order;
  const due = Math.min(due_back, refunded);
  if (!due) return `${sumsOf(order)} was sent back`;
  return due === refunded
    ? goesBack(sumsOf(order))
    : `${money0(refunded - due)} was sent back · ${goesBack(due)}`;
}
