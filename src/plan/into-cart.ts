import { alongWith, keyOf, takeOut } from '../market/cart/along';
import { daysAhead, slotsOf } from '../market/food/kitchen-hours';
import { mealOf, v346IsKitchen, v346Lt } from '../market/food/kitchens';
import type { CartLine } from '../market/types';
import { cartStore } from '../places/cart';
import { forSale } from '../places/catalogue/buying';
import { v30Item } from '../places/catalogue/find';
import { isRide, v42Dated } from '../places/categories/sections';
import { recentOrders } from '../places/orders/my-orders';
import { type Guests, isPersonal, kidsAboard, quantityOf } from '../places/prices/price';
import { countOf, forSoMany } from '../places/sharing/for-how-many';
import { isSameThing, lineThing, thingKey } from '../places/sharing/same-thing';
import { V30 } from '../places/state';
import type { CatalogueItem } from '../places/types';
import { newKey } from '../server/requests/outbox';
import { add, townDay } from '../shell/calendar/dates';
import { type Html, html } from '../shell/markup';
import { type Action, call, run } from '../shell/operations-table';
import { toast } from '../shell/toast';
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

/** The same for a plan that has put it there: a day may have two of a thing. Earlier plans have no key in it. */
const entryOf = (line: CartLine): string => `${lineKey(line.id, line.date)}#${keyOf(line)}`;

export const dayOfEntry = (entry: string): string => entry.split(/[@#]/)[1]!;

/** Whether one of these entries is for a line. */
export function isIn(entries: readonly string[], { id, date, key }: CartLine): boolean {
  return entries.some(entry => {
    const [thing, named] = entry.split('#');
    return named ? named === key : thing === lineKey(id, date);
  });
}

/** Friends have it, too: it is a copy of theirs, or comes from the plan that they share, or from My days. */
function isShared(line: CartLine): boolean {
  const { copied, id, date } = line;
  if (copied !== undefined) return true;
  const { booked = {}, inCart = [] } = thePlan() ?? {};
  if (!Object.entries(booked).some(one => isSame(thingAt(...one), lineThing(line)))) return false;
  return isIn(inCart, line) || dayPicks().some(({ ref, d }) => ref === id && d === date);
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

/** The lines of the cart that are there for planned things, each for one of them. */
function linesFor(all: readonly Planned[], before: readonly string[]): (CartLine | undefined)[] {
  const left = V30.cart.filter(({ trip }) => !trip);
  const take = (its?: CartLine): CartLine | undefined => its && left.splice(left.indexOf(its), 1)[0];
  const there = all.map(planned => {
    const thing = plannedThing(planned);
    return take(
      left.find(line => lineThing(line) === thing) ??
        left.find(line => isSameThing(lineThing(line), thing, () => all.map(plannedThing))) ??
        // A meal comes when its guest has said, on whatever day.
        left.find(({ id, slot }) => id === planned.item.id && slot !== undefined),
    );
  });
  // What the plan has put there may be planned for another day by now, with all that goes along.
  const moves = (line: CartLine): boolean =>
    isIn(before, line) && Boolean(line.date || alongWith(line).length);
  return all.map(({ item }, i) => there[i] ?? take(left.find(one => one.id === item.id && moves(one))));
}

/** Out and home by one ferry are two ways; anything else is done once, whatever parts of a day it takes. */
const once = (planned: Planned, at: number, all: readonly Planned[]): boolean =>
  isRide(planned.item) || all.findIndex(one => plannedThing(one) === plannedThing(planned)) === at;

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
  const bought = forSale.filter(({ item, party, time }) => !isBooked(item, party.date, time)).filter(once);
  const there = linesFor(bought, before);
  const gone = V30.cart.filter(line => !line.trip && !there.includes(line) && isIn(before, line));
  if (gone.length) {
    const useless = takeOut(gone).filter(line => !gone.includes(line));
    cartStore.set(V30.cart);
    const names = useless.flatMap(({ id }) => v30Item(id)?.name ?? []).join(', ');
    if (names) toast(html`Removed ${names} from your cart`, 5000);
  }
  const keys = there.map(line => (line ? keyOf(line) : newKey()));
  await run(
    bought.flatMap(({ item, party, sharing, note = '', time }, i): Action[] => {
      const line = there[i];
      // What the plan has put there is as the plan says by now; for anything else its guest has said so.
      const said = line && !isIn(before, line) ? line : undefined;
      // A meal that lies there already comes when its guest has said.
      if (said?.slot !== undefined) return [];
      // Whoever has it there for as many has said which of them are children.
      const isSaid = said && (said.people ?? 0) + (said.kids ?? 0) >= party.people;
      const who = isSaid ? { ...party, kids: said.kids } : party;
      const [qty, kids] = [quantityOf(item, who), kidsAboard(item, who)];
      const come = {
        key: keys[i],
        people: v42Dated(item)
          ? Math.max(isPersonal(item) ? qty : party.people - kids, said?.people ?? 0)
          : undefined,
        kids: Math.max(kids, said?.kids ?? 0) || undefined,
        sharing,
        nights: item.cat === 'stay' ? ('range' as const) : undefined,
        time: said?.time ?? time,
        seats: said?.seats,
      };
      const most = Math.max(qty, said?.qty ?? 0);
      return [call('v42CartAdd', item, most, party.date ?? '', said?.note || note, come)];
    }),
  );
  return {
    keys: V30.cart.filter(({ key }) => key && keys.includes(key)).map(entryOf),
    booked: forSale
      .filter(({ item, party, time }) => isBooked(item, party.date, time))
      .map(({ item }) => item.name),
  };
}
