import { daysAhead, slotsOf } from '../market/food/kitchen-hours';
import { mealOf, v346IsKitchen, v346Lt } from '../market/food/kitchens';
import type { CartLine } from '../market/types';
import { cartStore } from '../places/cart';
import { forSale } from '../places/catalogue/buying';
import { v30Item } from '../places/catalogue/find';
import { v42Dated } from '../places/categories/sections';
import { recentOrders } from '../places/orders/my-orders';
import { type Guests, isPersonal, kidsAboard, quantityOf } from '../places/prices/price';
import { countOf, forSoMany } from '../places/sharing/for-how-many';
import { isSameThing, lineThing, thingKey } from '../places/sharing/same-thing';
import { V30 } from '../places/state';
import type { CatalogueItem } from '../places/types';
import { add, townDay } from '../shell/calendar/dates';
import { type Html, html } from '../shell/markup';
import { type Action, call, run } from '../shell/operations-table';
import { friendsCount, isBooked, isSame, wantedOf, withThem } from './booked';
import { dayPicks } from './my-days/picks';
import { thingAt } from './trip-plan/paid';
import { thePlan } from './trip-plan/plan';

/** From a plan into the one cart. What lies there already for the same day is never added twice. */

export interface Planned {
  item: CatalogueItem;
  party: Guests;
  /** So many share the rooms that are taken together, of which this is one. */
  sharing?: number;
  /** For the business, in English. */
  note?: string;
  /** When it begins, where it does so at certain hours. */
  time?: string;
}

/** Whether a planned thing can go into the cart; what has no price is asked for on its page. */
export const canBuy = (item: CatalogueItem): boolean => Boolean(item.srvId) && forSale(item);

/** A plan has meals for many days, and a cart brings all of them at one time: from when on a later one is ordered. */
export function orderedFrom(item: CatalogueItem, day = ''): string | undefined {
  if (!v346IsKitchen(item) || day <= townDay(1)) return undefined;
  const meal = mealOf(item);
  const now = slotsOf([meal], v346Lt()).slots.some(({ value }) => value.startsWith(day));
  return now ? undefined : add(day, -daysAhead(meal));
}

/** Names a line of the cart: the same thing on another day is another one. */
export const lineKey = (id: string, date = ''): string => `${id}@${date}`;

/** Takes lines out of the cart again. Food that goes along on a trip stays. */
function takeOut(keys: readonly string[]): void {
  const left = V30.cart.filter(({ id, date, trip }) => trip || !keys.includes(lineKey(id, date)));
  if (left.length === V30.cart.length) return;
  V30.cart = left;
  cartStore.set(left);
}

/** Friends have it, too: it is a copy of theirs, or comes from the plan that they share, or from My days. */
function isShared(line: CartLine): boolean {
  const { copied, id, date } = line;
  if (copied !== undefined) return true;
  const { booked = {}, inCart = [] } = thePlan() ?? {};
  if (!Object.entries(booked).some(one => isSame(thingAt(...one), lineThing(line)))) return false;
  return inCart.includes(lineKey(id, date)) || dayPicks().some(({ ref, d }) => ref === id && d === date);
}

/** So many of a line are left to pay here, once friends have booked for some. */
function leftOf(line: CartLine, item: CatalogueItem, theirs: number): number {
  const [count, thing] = [countOf(item, line) ?? 1, lineThing(line)];
  return Math.min(count, Math.max(count + (line.theirs ?? 0), wantedOf(thing)) - theirs);
}

/** What has left a cart since friends have booked it, or some of it, by name. */
export interface Left {
  gone: string[];
  fewer: string[];
}

/** What friends have booked by now leaves the cart, and the rest stays: nobody pays for it again. */
export function leaveToFriends(): Left {
  const left: Left = { gone: [], fewer: [] };
  const lines = V30.cart.flatMap(line => {
    const item = v30Item(line.id);
    const thing = lineThing(line);
    const theirs = item && !line.trip && isShared(line) ? friendsCount(thing, line.key) : 0;
    const before = line.theirs ?? 0;
    if (!item || theirs === before) return [line];
    if (theirs < before) return [{ ...line, theirs }];
    const count = leftOf(line, item, theirs);
    left[count > 0 ? 'fewer' : 'gone'].push(item.name);
    return count > 0 ? [{ ...forSoMany(line, item, count, withThem(thing, line.key)), theirs }] : [];
  });
  if (lines.length < V30.cart.length || lines.some((line, at) => line !== V30.cart[at])) {
    V30.cart = lines;
    cartStore.set(lines);
  }
  return left;
}

/** How many things a plan has put there. */
export const inCartText = (count: number): Html => html`${count} [thing|things] in your cart`;

interface InCart {
  /** The keys of the lines that the plan has in the cart now. */
  keys: string[];
  /** What the guest has booked before, by name. */
  booked: string[];
}

const plannedThing = ({ item, party, time }: Planned): string => thingKey(item.srvId, party.date, time);

/** What lies there of a planned thing; `all` are those with which it is planned, perhaps another boat on that day. */
const inCart = (planned: Planned, all: readonly Planned[]): CartLine | undefined =>
  V30.cart.find(
    line => !line.trip && isSameThing(lineThing(line), plannedThing(planned), () => all.map(plannedThing)),
  );

/** What somebody has put there otherwise, for as many people and at the hour that they chose. */
const chosenFor = (
  planned: Planned,
  all: readonly Planned[],
  before: readonly string[],
): CartLine | undefined =>
  before.includes(lineKey(planned.item.id, planned.party.date))
    ? undefined
    : (inCart(planned, all) ??
      V30.cart.find(({ id, trip, slot }) => !trip && id === planned.item.id && slot !== undefined));

/** What a plan has put there begins when the plan says so by now: it is no second one. */
function followHour(planned: Planned, all: readonly Planned[]): void {
  const own = inCart(planned, all);
  if (own && planned.time) own.time = planned.time;
}

/** Things from shops have no day, and nobody comes for them. */
const dated = (line: Planned): Planned =>
  v42Dated(line.item) ? line : { item: line.item, party: { people: 1 } };

/**
 * Puts what can be bought into the cart, and nothing that is booked already. `before` are the lines that the same plan
 * put there earlier: what it no longer holds leaves the cart.
 */
export async function intoCart(lines: readonly Planned[], before: readonly string[] = []): Promise<InCart> {
  await recentOrders();
  const forSale = lines
    .filter(({ item, party }) => canBuy(item) && !orderedFrom(item, party.date))
    .map(dated);
  const bought = forSale.filter(({ item, party, time }) => !isBooked(item, party.date, time));
  const keys = bought.map(({ item, party }) => lineKey(item.id, party.date));
  takeOut(before.filter(key => !keys.includes(key)));
  await run(
    bought.flatMap((line): Action[] => {
      const { item, party, sharing, note = '', time } = line;
      const there = chosenFor(line, bought, before);
      // A meal that lies there already comes when its guest has said.
      if (there?.slot !== undefined) return [];
      if (!there) followHour(line, bought);
      // Whoever has it there for as many has said which of them are children.
      const isSaid = there && (there.people ?? 0) + (there.kids ?? 0) >= party.people;
      const who = isSaid ? { ...party, kids: there.kids } : party;
      const [qty, kids] = [quantityOf(item, who), kidsAboard(item, who)];
      const come = {
        people: v42Dated(item)
          ? Math.max(isPersonal(item) ? qty : party.people - kids, there?.people ?? 0)
          : undefined,
        kids: Math.max(kids, there?.kids ?? 0) || undefined,
        sharing,
        nights: item.cat === 'stay' ? ('range' as const) : undefined,
        time: there?.time ?? time,
        seats: there?.seats,
      };
      const most = Math.max(qty, there?.qty ?? 0);
      return [call('v42CartAdd', item, most, party.date ?? '', there?.note || note, come)];
    }),
  );
  return { keys, booked: forSale.filter(line => !bought.includes(line)).map(({ item }) => item.name) };
}
