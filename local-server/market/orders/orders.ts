import type { Order, OrderStatus } from '../../../src/market/types';
import { orderFacts } from '../../../src/places/orders/booking-note';
import { canBeDone, isAsked, isSure, isToPay, isWithSeller, unpaid } from '../../../src/places/orders/states';
import { comingTo } from '../../../src/places/who-comes';
import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import { refuse } from '../../asking/ask';
import type { Concerned } from '../../concerned/people';
import { happened } from '../../concerned/tell';
import { pctOf } from '../../me/club/tiers';
import { isTheirs, onSale } from '../../places/on-sale';
import { type Happening, waits } from '../../store/happenings';
import type { Town } from '../../store/town';
import { payableUntil } from '../../town/standstill';
import { type WholeWish, whyNot } from '../booking/rooms';
import { goesAlong } from '../food/kitchens';
import { isUnanswered } from '../food/work';
import { playing } from '../paying/playing';
import { freightOf, needsFreight } from '../shipping/parcels';
import { beginsAt } from './begins';
import { bookingIs } from './changes';
import { ended } from './ending';
import { isToBeMade } from './handing-over';
import { countsIn, type KeptOrder, listingOf, sellerOf, wasHad, writtenNote } from './kept-order';
import { credit, sumsBack, wentBack, wishedBack } from './money-back';
import { openOrders } from './open-orders';
import { tellHow } from './order-notes';

/** The moves of an order; those of a kitchen stand in food/stages.ts, and what a failed payment does in paying/order-payments.ts. */

const DAY = 86_400_000;

/** All that an order wants, as whoever says yes, takes its money or moves it asks for it. */
export const wishOf = (order: KeptOrder): KeptOrder & WholeWish => ({
  ...order,
  ...comingTo(order),
  day: order.date_for ?? '',
});

/** Why nobody can have this any more; empty while it is offered. */
export function notOffered(town: Town, order: KeptOrder): string {
  const item = listingOf(town, order);
  const stands = order.stays !== undefined ? isTheirs : onSale;
  return item && stands(town, item) ? '' : 'It is not offered any more';
}

/** Why an order has lost its place; empty while it has one. */
export const lostPlace = (town: Town, order: KeptOrder, at: number): string =>
  notOffered(town, order) || whyNot(town, listingOf(town, order)!, wishOf(order), at, order.code);

/** Waits for its money, and keeps its place for so long, but never after it has begun. */
export function awaitPayment(town: Town, order: KeptOrder, at: number, hold: number): void {
  const begins = order.date_for ? beginsAt(order) : Number.POSITIVE_INFINITY;
  order.status = 'awaiting_payment';
  order.held = Math.max(order.held, Math.min(payableUntil(town, at + hold), begins));
}

/** What is `brought` was paid with its way to the guest: its shop reads that it has to pack it (delivery/under-way.ts). */
export function paid(
  town: Town,
  order: KeptOrder,
  at: number,
  receipt: string | null,
  brought = false,
): void {
  Object.assign(order, { status: 'paid', paid_at: at, receipt, pay_by: null, message: null });
  order.points_pct = pctOf(town, order.person);
  order.answers = at + 2 * playing(town).beat;
  const price = money0(order.amount + credit(order));
  const title = order.food ? 'New food order' : !brought && 'New booking';
  const sellers = title ? { title, more: price } : '';
  const isSettled = order.agreed && isSure({ ...order, stage: order.food?.stage });
  const comes = isSettled ? '' : 'Somebody has booked this for you';
  const says = { guests: '', comes, sellers, does: 'You are booked' };
  // It is news to a friend who has an account; whoever pays may be its captain, too.
  const isNews = (one: Concerned): boolean =>
    one.as !== 'comes' || (one.person !== undefined && one.person !== order.person);
  happened(town, ['order', order], 'paid', says, isNews);
  if (isSettled) accepted(town, order, at);
  if (order.cat === 'stay') bookingIs(town, order, 'sure');
}

function confirmed(town: Town, order: KeptOrder, isHad = wasHad(order)): void {
  order.status = 'confirmed';
  // Whoever has had it knows how it was.
  if (isHad) return;
  const title = order.food ? 'The kitchen has accepted your order' : 'Your booking is confirmed';
  // It may be what they cannot eat. Whoever has paid a moment ago reads it, too.
  const more = isUnanswered(town, order) && `Not answered yet: “${orderFacts(order).note}”`;
  happened(town, ['order', order], 'confirmed', { guests: { title, more } }, () => true);
}

/** The business says yes to a request, or to a paid booking. */
export function accepted(town: Town, order: KeptOrder, at: number): void {
  if (order.lands) refuse(409, 'It can be paid once it has landed');
  delete order.answers;
  if (order.status === 'paid') return confirmed(town, order);
  const lost = lostPlace(town, order, at);
  if (lost) ended(town, order, at, lost);
  else if (order.amount) {
    awaitPayment(town, order, at, DAY);
    order.agreed = true;
    tellHow(town, order, 'The business said yes — pay to keep it');
  } else confirmed(town, order);
}

/** The team has asked what the freight costs: now it can be paid. */
function freightQuoted(town: Town, order: KeptOrder, at: number): void {
  const item = listingOf(town, order);
  if (!item) return ended(town, order, at, 'It is not offered any more');
  order.ship_fee = freightOf(item, order);
  order.amount += order.ship_fee;
  order.agreed = true;
  awaitPayment(town, order, at, DAY);
  tellHow(town, order, 'The freight is quoted — pay to have it sent');
}

/** What the business does by itself when its time has come. */
function hostAnswers(town: Town, order: KeptOrder): void {
  const { host } = playing(town);
  const at = order.answers!;
  delete order.answers;
  if (needsFreight(order)) return freightQuoted(town, order, at);
  // Whoever has once looked at their bookings answers them from then on.
  if (town.businesses.find(({ id }) => id === order.business)?.bookings_opened) return;
  if (host === 'accepts') accepted(town, order, at);
  if (host === 'declines') ended(town, order, at, 'The business cannot take it this time');
}

/** What is brought moves with its delivery, and anything else when its business says so. */
export function carried(order: KeptOrder, status: OrderStatus): void {
  const ended_at = status === 'completed' ? Date.now() : undefined;
  Object.assign(order, { status, ended_at, answers: undefined });
}

/** Its guest has had it, as they say themselves. */
export function done(town: Town, order: KeptOrder): void {
  if (order.status === 'paid') confirmed(town, order, true);
  carried(order, 'completed');
}

type Moves = Partial<Record<OrderStatus, (order: KeptOrder) => boolean>>;

/** What people may ask for, and from where. Whether something is paid, failed or refunded nobody can say. */
export const MOVES: Record<'guest' | 'business', Moves> = {
  guest: { cancelled: order => isToPay(order) || wishedBack(order) > 0 },
  business: {
    awaiting_payment: isAsked,
    // What was called done by mistake is ahead again; while its guest chooses another day there is nothing to confirm.
    confirmed: ({ status, date_for, blown_off }) =>
      (status === 'paid' && !blown_off) || (status === 'completed' && date_for !== null),
    // A parcel, too, may have been called delivered by mistake.
    on_the_way: order => isWithSeller(order) || (order.status === 'completed' && Boolean(order.ship_to)),
    completed: canBeDone,
    cancelled: order => isToPay(order) || isWithSeller(order),
  },
};

/** What the guest and the business read of an order as it is kept; everything else stays here. */
const SHOWN = [
  ...(['code', 'status', 'item', 'qty', 'amount', 'date_for', 'time', 'seats', 'cat'] as const),
  ...([
    'cancel_rule',
    'pay_by',
    'receipt',
    'message',
    'test',
    'gifted',
    'points',
    'shared',
    'together',
  ] as const),
  ...(['delivers', 'ship_to', 'ship_fee', 'carrier', 'tracking', 'left', 'cash', 'planned', 'fish'] as const),
  ...(['custom', 'minutes', 'due_back', 'comes', 'let_down', 'moved_from', 'line'] as const),
] satisfies (keyof Order)[];

/** An order as the app reads it. */
export function orderOf(town: Town, kept: KeptOrder): Order {
  const shown = Object.fromEntries(SHOWN.map(name => [name, kept[name]])) as Pick<
    Order,
    (typeof SHOWN)[number]
  >;
  const { food } = kept;
  const { flight, people, option, kids, helpers, to, place, gift, gift_msg, asked, note } = orderFacts(kept);
  // The rest has fields of its own.
  const beside = { place, gift, gift_msg, asked, note };
  return {
    ...shown,
    counts: countsIn(town, kept),
    flight,
    people,
    option,
    kids,
    helpers,
    to,
    provider: sellerOf(town, kept),
    ...sumsBack(kept),
    message: joined(kept.message, wentBack(kept)) || kept.message,
    comes_to: place ?? '',
    facts: beside,
    note: writtenNote(kept, beside) || undefined,
    trip: food && goesAlong(food) ? food.trip : undefined,
    stage: unpaid(kept) ? undefined : food?.stage,
    making: isToBeMade(town, kept) || undefined,
  };
}

/** What a kitchen cooks moves by itself in its own stages. */
export const orderTimes: Happening = waits(
  openOrders,
  order => (order.answers && !order.food ? order.answers : undefined),
  hostAnswers,
);
