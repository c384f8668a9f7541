import type { FoodAsk, FoodMessage, FoodOrder, FoodRole, FoodStage } from '../../../src/market/food/types';
import type { Order } from '../../../src/market/types';
import { orderFacts } from '../../../src/places/orders/booking-note';
import { isBought, isOff, isUnderWay } from '../../../src/places/orders/states';
import { kenyan } from '../../../src/shell/text/phone';
import { joined } from '../../../src/shell/text/text';
import { may, team, worksFor } from '../../accounts/rights';
import { type Ask, refuse, signedIn } from '../../asking/ask';
import type { Business, Town } from '../../store/town';
import { isWatched } from '../../town/living/presence';
import { costOf } from '../booking/day-price';
import type { KeptOrder } from '../orders/kept-order';
import { isInDoubt } from '../orders/leaning/doubts';
import { staffWith } from './staff';

declare module '../orders/kept-order' {
  interface KeptOrder {
    /** A kitchen cooks it. */
    food?: FoodWork;
  }
}

declare module '../../store/town' {
  interface Town {
    /** What is suggested and said on food orders. */
    food_asks?: KeptAsk[];
    food_msgs?: KeptMessage[];
  }
}

/** What an order from a kitchen carries beside the order itself. */
export interface FoodWork {
  stage: FoodStage;
  /** The time that was chosen for it, none for as soon as it is ready; the trip it goes with; the order that it adds to. */
  slot?: string;
  trip?: string;
  extra_of?: string;
  /** Where it goes and in which village; known when it is paid for. */
  to?: string;
  village?: string;
  /** What the guest says at the door. */
  drop_code: string;
  /** The member of the team who carries it, and when they left. */
  runner?: number;
  left?: number;
  /** Who has it in their hands, until whoever carries it now takes it from them. */
  from?: number;
  ready_photo?: string;
  packed_photo?: string;
  /** What the kitchen has to put right, and why it could not cook. */
  check_note?: string;
  why?: string;
  /** People move it from now on. */
  by_hand?: true;
}

/** A kitchen's order among the others. */
export type KitchenOrder = KeptOrder & { food: FoodWork };

export interface KeptAsk extends FoodAsk {
  /** The food or the trip that it was asked for, and the dish. */
  order: string;
  item: number;
}

interface KeptMessage extends FoodMessage {
  order: string;
}

/** Nobody knows whether the trip takes place for which it was ordered, or the sail that guests have started. */
export const mayBeInVain = (town: Town, { person, food: { trip: code } }: KitchenOrder): boolean =>
  code !== undefined && isInDoubt(town, { code, person });

/** It has been paid for, so the kitchen knows of it. */
export const isWork = (order: KeptOrder): order is KitchenOrder =>
  order.food !== undefined && (isBought(order) || order.food.stage === 'declined');

/** None where it was cancelled, and its business has gone since. */
const businessOf = (town: Town, order?: KeptOrder): Business | undefined =>
  town.businesses.find(({ id }) => id === order?.business);

/** What the person of a request is to an order, closest first. */
export function rolesIn(ask: Ask, order: KeptOrder): FoodRole[] {
  const { town } = ask;
  const person = signedIn(ask);
  const owns = (one?: KeptOrder): boolean => {
    const business = businessOf(town, one);
    return business !== undefined && worksFor(business, person.id, 'bookings');
  };
  const { trip, runner } = order.food ?? {};
  const roles: [FoodRole, boolean][] = [
    ['guest', order.person === person.id],
    ['kitchen', order.food !== undefined && owns(order)],
    ['runner', runner !== undefined && staffWith(town, person)?.id === runner],
    ['team', may(ask, team)],
    ['captain', owns(order.food ? town.orders.find(({ code }) => code === trip) : order)],
  ];
  return roles.filter(([, is]) => is).map(([role]) => role);
}

/** The kitchen's order of the path, for those who have to do with it; nobody else learns that it exists. */
export function foodFor(ask: Ask): { order: KitchenOrder; roles: FoodRole[] } {
  signedIn(ask);
  const order = ask.town.orders.find(({ code }) => code === ask.params.code);
  const isKnown = order && (isWork(order) || (order.food && order.paid_at && isOff(order)));
  const roles = isKnown ? rolesIn(ask, order) : [];
  // Called off while somebody cooked or carried it.
  if (order && roles.length && !isWork(order))
    refuse(409, order.message ? joined('Cancelled', order.message) : 'The guest has cancelled');
  return roles.length ? { order: order as KitchenOrder, roles } : refuse(404, 'There is no such order');
}

/** Its guest has said something, such as what they cannot eat, and nobody who cooks or sends it has written back. */
export const isUnanswered = ({ food_msgs = [] }: Town, order: KeptOrder): true | undefined =>
  (isWork(order) &&
    isUnderWay(order) &&
    Boolean(orderFacts(order).note) &&
    !food_msgs.some(({ order: of, role }) => of === order.code && role !== 'guest' && role !== 'runner')) ||
  undefined;

const WAY = 12;
const MINUTE = 60_000;
const OVER: FoodStage[] = ['delivered', 'declined'];

/** When a meal is to be there, YYYY-MM-DD HH:MM; unknown while it is to come as soon as it is ready and nobody has paid. */
export const comesAt = ({ date_for, time }: KeptOrder): string | undefined =>
  date_for && time ? `${date_for} ${time}` : undefined;

/** What its guest says at the door, and when. */
export function handoverOf(order: KeptOrder): Order['handover'] {
  if (!isWork(order) || OVER.includes(order.food.stage)) return undefined;
  const at = comesAt(order);
  return at ? { code: order.food.drop_code, at, to: order.food.to } : undefined;
}

/** An order as somebody sees it who has this part in it. */
export function foodOf(town: Town, order: KitchenOrder, role: FoodRole): FoodOrder {
  const { code, qty, item, amount, food, status } = order;
  const { stage, slot = null, trip = null, extra_of = null, left, check_note, why } = food;
  const { name, slug } = businessOf(town, order)!;
  const runner = town.food_staff?.find(({ id }) => id === food.runner);
  const seesPlace = ['guest', 'team'].includes(role) || (role === 'runner' && !OVER.includes(stage));
  return {
    code,
    qty,
    amount,
    stage,
    on_hold: mayBeInVain(town, order) || undefined,
    slot,
    trip,
    extra_of,
    role,
    check_note,
    why,
    ended: (stage === 'declined' && !why && order.message) || undefined,
    item: { title: item.title, photo: item.photo },
    kitchen: { name, slug },
    kitchen_name: name,
    runner: runner ? { name: runner.name } : null,
    eta_min: stage === 'onway' ? Math.max(1, WAY - Math.floor((Date.now() - left!) / MINUTE)) : undefined,
    there_by: comesAt(order),
    ...(role === 'guest' && !OVER.includes(stage) && { drop_code: food.drop_code }),
    to: seesPlace ? food.to : undefined,
    // Who carries it needs to know nothing of an allergy.
    ...(role !== 'runner' && {
      note: order.note || undefined,
      facts: order.facts,
      unanswered: isUnanswered(town, order),
    }),
    phone: seesPlace && role !== 'guest' ? phoneOf(town, order) : undefined,
    ready_photo: food.ready_photo,
    packed_photo: food.packed_photo,
    check_ok: check_note ? 0 : 1,
    watched: stage === 'onway' && (order.test || isWatched(town, order)),
    refund_due: stage === 'declined' && status !== 'refunded',
    refund: stage === 'declined' ? amount + (order.fee_back ?? 0) : undefined,
    asks: asksOn(town, code),
  };
}

/** Who is called when nobody opens. */
const phoneOf = (town: Town, { person, phone, comes }: KeptOrder): string | undefined =>
  comes?.phone || town.people.find(({ id }) => id === person)?.phone || kenyan(phone) || undefined;

/** What was suggested beside an order; until its guest has answered, at the price of now. */
export const asksOn = (town: Town, code: string): FoodAsk[] =>
  (town.food_asks ?? [])
    .filter(({ order }) => order === code)
    .map(kept => {
      const { order: _, item: __, ...ask } = kept;
      return { ...ask, amount: (ask.status === 'asked' && costOfAsk(town, kept)) || ask.amount };
    });

/** What a suggestion costs the guest of an order; nothing is known of what is not sold any more. */
export function costOfAsk(
  town: Town,
  { order: code, item: id, qty }: Pick<KeptAsk, 'order' | 'item' | 'qty'>,
): number | undefined {
  const item = town.items.find(one => one.id === id);
  const date = town.orders.find(order => order.code === code)?.date_for ?? '';
  return item && costOf(town, item, { qty, date });
}
