import type { Order, OrderStatus } from '../../market/types';
import { add, townDay, townTime } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import type { Word } from '../../words';
import type { TookPlace } from './took-place';

/**
 * How far an order is. App and server ask here; neither keeps a list of states of its own.
 * - "asked" the business has to say yes first;
 * - "unpaid" it waits for its money, also after a payment that did not go through;
 * - "under way" it is paid, and still ahead;
 * - "done" the guest has had it;
 * - "off" it was called off, and what was paid went back.
 */
type Phase = 'asked' | 'unpaid' | 'under way' | 'done' | 'off';

const PHASE: Record<OrderStatus, Phase> = {
  requested: 'asked',
  awaiting_payment: 'unpaid',
  failed: 'unpaid',
  paid: 'under way',
  confirmed: 'under way',
  on_the_way: 'under way',
  completed: 'done',
  cancelled: 'off',
  refunded: 'off',
};

export const ORDER_STATES = Object.keys(PHASE) as OrderStatus[];

type Stated = Pick<Order, 'status'>;
const isIn =
  (...phases: Phase[]) =>
  ({ status }: Stated): boolean =>
    phases.includes(PHASE[status]);

/** The business has not said yes yet. */
export const isAsked = isIn('asked');
/** It still waits for its money. */
export const unpaid = isIn('unpaid');
/**
 * What "To pay" means on every screen: nobody has paid for it yet, also when its business has to say yes before. The
 * guest can take it back.
 */
export const isToPay = isIn('asked', 'unpaid');
/** It is paid and still ahead. */
export const isUnderWay = isIn('under way');
/** The guest has paid for it, and it was not called off. */
export const isBought = isIn('under way', 'done');
/** What a deposit has left to pay: also once the guest has had it. */
export const restOf = (order: Stated & Pick<Order, 'left'>): number => (isBought(order) && order.left) || 0;
/** It was called off. */
export const isOff = isIn('off');
/** The guest can take it back here; else they write to its business. */
export const mayCancel = (order: Stated & Pick<Order, 'comes_back'>): boolean =>
  isToPay(order) || order.comes_back !== undefined;
/** It cannot be on its day: its guest chooses another one, or the money. */
export const mayChoose = ({ unsure }: Pick<Order, 'unsure'>): boolean =>
  unsure === 'windy' || unsure === 'choose';
/** The forecast alone keeps its boat in: its guest can choose another day already. */
export const mayMove = (order: Pick<Order, 'unsure' | 'forecast' | 'moves_to'>): boolean =>
  !mayChoose(order) && order.forecast !== undefined && Boolean(order.moves_to?.length);
/** Something may still become of it. */
export const isOpen = isIn('asked', 'unpaid', 'under way');

/** The last day of a booking, empty for what has none: guests of a house leave on it. */
export const lastDay = ({
  cat,
  date_for,
  qty = 0,
}: Partial<Pick<Order, 'cat' | 'date_for' | 'qty'>>): string =>
  cat === 'stay' && date_for ? add(date_for, qty) : (date_for ?? '');

/** The day and hour for which it is booked; what is brought comes, or came, with its delivery. Empty where none is known. */
export function dayAndHour({
  date_for,
  time,
  handover,
  brought = handover?.at,
}: Pick<Order, 'date_for' | 'time' | 'handover' | 'brought'>): [day: string, at: string] {
  const [day = '', at = ''] = brought?.split(' ') ?? [];
  return brought ? [day, at] : [date_for ?? '', time ?? ''];
}

const MINUTE = 60_000;
/** What does not say it takes so long, minutes. */
export const LASTS = 120;

type Dated = Stated & Parameters<typeof lastDay>[0] & Pick<Order, 'time' | 'minutes' | 'delivers' | 'stage'>;

/**
 * The guest has had it, also when its business never says so: it is paid, and its hour is over, or its day where it has none.
 * What is brought has to have come.
 */
export function isHad(order: Dated): boolean {
  const day = lastDay(order);
  if (!day || !isUnderWay(order) || order.delivers || order.stage) return order.status === 'completed';
  const hour = order.cat !== 'stay' && order.time;
  return hour ? `${day} ${hour}` <= townTime(now() - (order.minutes ?? LASTS) * MINUTE) : day < townDay();
}

/** Somebody says that it did not take place, or they say different things: until that is settled nobody has had it. */
const isDoubted = ({ says, until }: TookPlace): boolean => says !== undefined && (says !== 'had' || !until);

/** Its guest has had it, or was let down, and has not given stars yet. */
export const mayReview = (order: Dated & Pick<Order, 'reviewed' | 'let_down' | 'took'>): boolean =>
  (isHad(order) || order.let_down === true) && !order.reviewed && !(order.took && isDoubted(order.took));

/** What the button says that takes stars; whoever was let down has not been there. */
export const reviewWord = (order: Dated, had: Word): Word => (isHad(order) ? had : 'Review the business');

/** How it stands for its guest. */
export const stateOf = (order: Dated): OrderStatus => (isHad(order) ? 'completed' : order.status);

/** Its business has to do with it on this day: shopping is wanted now, and guests who are there count every day. */
export const countsOn = (
  order: Stated & { date_for?: string | null; last_day?: string },
  day: string,
): boolean => {
  const { date_for, last_day = date_for } = order;
  return date_for ? date_for <= day && last_day! >= day : isOpen(order) && day === townDay();
};

/**
 * It is booked: paid for its day, and nobody has to say yes any more, for who wants to be asked was asked before the money.
 * What is cooked, packed or landed still needs its seller.
 */
export const isSure = ({
  status,
  date_for,
  delivers,
  stage,
  fish,
}: Stated & Pick<Order, 'date_for' | 'delivers' | 'stage' | 'fish'>): boolean =>
  status === 'paid' && Boolean(date_for) && !(delivers || stage || fish);

/** Its captain can suggest food for it, and its guest is shown that. */
export const takesFood = (order: Stated & Pick<Order, 'date_for'>): boolean =>
  isUnderWay(order) && (order.date_for ?? '') >= townDay();

/** A parcel is on its way with a carrier. */
export const isSent = ({ status, tracking }: Pick<Order, 'status' | 'tracking'>): boolean =>
  status === 'on_the_way' && Boolean(tracking);

/** It is paid, and its business still has it. */
export const isWithSeller = (order: Stated): boolean => isUnderWay(order) && order.status !== 'on_the_way';

/** Its business can say that the guest has had it: not before its day and hour, and not while guests still have their room. */
export function canBeDone(
  order: Stated & Parameters<typeof lastDay>[0] & { last_day?: string; time?: string | null },
): boolean {
  const day = order.last_day ?? lastDay(order);
  // Guests of a house say when they come, not when they leave.
  const hour = (day === order.date_for && order.time) || '';
  return isUnderWay(order) && order.status !== 'paid' && `${day} ${hour}` <= townTime();
}

/** A booking further ahead than this keeps its place unpaid for a while, until so many days before it. */
export const PAID_BEFORE = 4;
const PAID_UNTIL = 3;
/** So many days it is kept at most, so that it can be let again. */
const KEPT_UNPAID = 14;
/** The last day for paying such a booking. */
export const payBy = (day: string): string => [add(day, -PAID_UNTIL), townDay(KEPT_UNPAID)].sort()[0]!;
export const canWait = (day?: string | null): day is string => Boolean(day && day > townDay(PAID_BEFORE));

/** Things that can be carried: what is eaten at a table has a day. */
export const isShopping = ({ cat, date_for }: Pick<Order, 'cat' | 'date_for'>): boolean =>
  cat === 'shop' || (cat === 'food' && !date_for);

/** Shopping that waits with its seller and can still be brought. Nobody carries a sail or a night to somebody's door. */
export function canBeBrought(order: Order): boolean {
  const { delivers, ship_to, stage, left, making } = order;
  return isWithSeller(order) && isShopping(order) && !(delivers || ship_to || stage || left || making);
}
