import { clamp } from '../../map/units';
import { bought, cartStore } from '../../places/cart';
import { buying, forSale, soldOut, v344IsShop } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { gone } from '../../places/catalogue/item-record';
import {
  lacksTime,
  readStarts,
  readTaken,
  startsOn,
  startTimes,
  whyTaken,
} from '../../places/catalogue/start-times';
import { isRide } from '../../places/categories/sections';
import { MOST_PIECES } from '../../places/limits';
import { unpaid } from '../../places/orders/states';
import { costOf, newDays, pricedDays, readPrices } from '../../places/prices/day-prices';
import { askedOf, forAll } from '../../places/prices/how-many';
import { isForEach } from '../../places/prices/price';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { CHOSEN } from '../../places/visit';
import { placesOf, whyTooFew } from '../../places/who-comes';
import { add, daysBetween, moment, nice, townDay } from '../../shell/calendar/dates';
import { hookPoint } from '../../shell/hooks';
import { dotted, type Html, html } from '../../shell/markup';
import { k22Tick } from '../../shell/motion';
import { call, run } from '../../shell/operations-table';
import { k26Undo, k37Snack } from '../../shell/parts/undo-bar';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { drawAgain } from '../../shell/views/draw-again';
import { drawNav } from '../../shell/views/nav';
import { alsoSaid, countedOff, hoursSaid } from '../booking/asked-of';
import type { Booked } from '../booking/booked';
import type { LineExtras } from '../booking/chosen-extras';
import { dayOut } from '../booking/day-out';
import type { Refusal } from '../checkout/types';
import { slotsOf, thereAt, timesOn, whyNotAt } from '../food/kitchen-hours';
import { mealOf, v346IsKitchen, v346Lt } from '../food/kitchens';
import { readTry } from '../paying/try';
import type { Variant } from '../state';
import type { CartLine } from '../types';
import { alongWith, goesWith, keyOf, needs, rename, takeOut } from './along';
import { flightMoves, followHouse, livesBy, saidPlace, shareRooms } from './filled-in';

/** The one cart: whatever is bought goes through it. */

/** Something that is brought lies in the cart, on this line. */
export const thingAdded = hookPoint('thingAdded', (_item: CatalogueItem, _line: CartLine): void => {}, [
  'asked time',
]);

/** A line whose listing is still there, with its place in the cart. */
export interface Shown {
  line: CartLine;
  item: CatalogueItem;
  at: number;
}

export const shownLines = (): Shown[] =>
  V30.cart.flatMap((line, at) => {
    const item = v30Item(line.id);
    return item ? [{ line, item, at }] : [];
  });

/** So many were ordered for the line and wait for their money: the shop no longer counts them, and they are there. */
function keptFor({ key }: CartLine): number {
  const { sent, order, body } = readTry().orders.find(({ line }) => line === key) ?? {};
  return (order ? unpaid(order) : sent) ? (body?.qty ?? 0) : 0;
}

/** Why a line cannot be had as it stands: a cart may be older than what it holds. */
function whyNotHad(line: CartLine): string {
  const { id, date, why } = line;
  if (date && date < townDay()) return serverText('That day is over — pick another day');
  const item = v30Item(id);
  if (!date && soldOut(item ?? {}) && !keptFor(line)) return serverText('Sold out');
  return (item && whyTooFew(item, line)) || serverText(why);
}

/** The same, also where it goes along with something that cannot be had. */
export function whyOver(line: CartLine): string {
  const other = needs(line);
  const why = other && whyNotHad(other);
  return whyNotHad(line) || (why ? `${v30Item(other.id)?.name}: ${why}` : '');
}

export const isTicked = (line: CartLine): boolean =>
  line.tick !== false && needs(line)?.tick !== false && !whyOver(line);
export const tickedLines = (): Shown[] => shownLines().filter(({ line }) => isTicked(line));
/** What is wanted with them and cannot be had any more, with the reason: it is named wherever they are paid. */
export const leftOut = (): Refusal[] =>
  shownLines().flatMap(({ line, item }): Refusal[] => {
    const why = line.tick === false ? '' : whyOver(line);
    return why ? [[item.name, why]] : [];
  });
/** A kitchen cooks it and has it brought; food for a trip goes along on the boat. */
export const isMeal = ({ line, item }: Pick<Shown, 'line' | 'item'>): boolean =>
  !line.trip && v346IsKitchen(item);
/** Things from shops, and meals: one place is chosen for all of them. */
export const isShop = (shown: Pick<Shown, 'line' | 'item'>): boolean =>
  v344IsShop(shown.item) || isMeal(shown);

export const amountOf = ({ line, item }: Pick<Shown, 'line' | 'item'>): number => costOf(line, item);

export const saveCart = hookPoint('saveCart', (): void => {
  for (const { line, item } of shownLines()) line.title = item.name;
  cartStore.set(V30.cart);
  drawNav();
  void cartPrices(newDays);
}, ['card steppers']);

/** Asks what the lines cost on these of their days, and draws them again when it is something else. */
export async function cartPrices(days = pricedDays): Promise<void> {
  if (await readPrices(shownLines().map(({ line, item }) => ({ item, days: days(line, item) }))))
    redrawCart();
}

/** Draws the cart or the checkout again when it is what the screen shows. */
export function redrawCart(): void {
  drawAgain('cart', call('v30Cart'));
  drawAgain('k42c', call('v42Ck'));
}

// ---- adding ----

const KEEP = 40;

const notSold = (item: CatalogueItem): Html =>
  buying(item) === 'ask'
    ? html`${item.name} has no price yet — ask for one on its page`
    : html`${item.name} cannot be bought in the app`;

function whyNot(item: CatalogueItem): Html | undefined {
  if (!item.srvId) return html`This one is booked through the team — use Book`;
  if (!forSale(item)) return notSold(item);
}

/**
 * So much of a meal comes on the day and at the hour that were said, and for "this evening" at the first hour at which it
 * can. What was not said is asked.
 */
export function mealAsked(item: CatalogueItem, qty: number): Pick<CartLine, 'date' | 'slot' | 'timed'> {
  if (!v346IsKitchen(item)) return { date: '' };
  const { day = '', parts = [] } = CHOSEN.counted(item);
  const [hours, meal, at] = [hoursSaid(item), mealOf(item, qty), v346Lt()];
  const isTimed = hours.length + parts.length > 0;
  const date = dayOut(item) || (isTimed ? at.date : '');
  // "At 7" is in the evening where nobody cooks at that hour of the morning.
  const could = hours.map(hour => `${date} ${hour}`).filter(slot => !whyNotAt(meal, slot, at));
  const first = timesOn(date, meal, at).find(slot => hoursSaid(item, [thereAt(slot, at)]).length > 0);
  return {
    date,
    slot: hours.length ? (could.length === 1 ? could[0] : undefined) : first,
    timed: isTimed || day > at.date || undefined,
  };
}

/** A meal that cannot be had on its day says from when on it can. */
function notThen({ line, item }: Shown): Html | false {
  const { date, slot, qty } = line;
  const [meal, now] = [mealOf(item, qty), v346Lt()];
  if (!date || slot !== undefined || !isMeal({ line, item }) || timesOn(date, meal, now).length) return false;
  const next = slotsOf([meal], now, date).slots.find(({ value }) => value > date);
  return next
    ? html`Not on ${nice(date)}: it can be with you from ${moment(next.value)}`
    : html`Not cooked these days`;
}

/** When a thing comes that was wanted for an hour or for another day. */
export function comesOn(id: string): Html | false {
  const shown = shownLines().find(({ line }) => line.id === id && !line.trip);
  if (!shown) return false;
  const { slot, when, date } = shown.line;
  const at = slot || when || date;
  return (
    notThen(shown) || (at !== 'soon' && at > townDay() && html`${at.length > 10 ? moment(at) : nice(at)}`)
  );
}

/**
 * Adds a thing as it is; one that is in the cart already becomes more, unless it goes along with something else there. Tells
 * whether it lies in the cart now: its rules may have been closed unread.
 */
export const v30Add = hookPoint(
  'v30Add',
  async (
    id: string,
    qty?: number,
    quiet?: boolean,
    to: Pick<CartLine, 'along' | 'beside'> = {},
  ): Promise<boolean> => {
    const item = v30Item(id);
    if (!item) {
      toast(gone());
      return false;
    }
    const refused = whyNot(item);
    if (refused) {
      toast(refused);
      return false;
    }
    // Nobody is fetched without an hour: the booking sheet asks for it.
    if (isRide(item)) {
      run(call('v42Book', item.id));
      return false;
    }
    const before = V30.cart.find(
      one => one.id === item.id && !one.trip && (!to.along || goesWith(one)?.key === to.along),
    );
    // One packet is no five kilos: its page asks how many.
    if (!before && !qty && askedOf(item) === 0) {
      run(call('v337Product', item.id));
      return false;
    }
    const all = qty ? { qty } : forAll(item);
    const many = before ? before.qty + (qty || 1) : all.qty;
    const meal = mealAsked(item, many);
    if (before)
      followQuantity(
        Object.assign(before, meal.timed && meal, {
          qty: many,
          tick: true,
          why: undefined,
        }),
      );
    else
      V30.cart.push({
        id: item.id,
        sid: item.srvId,
        ...all,
        ...meal,
        tick: true,
        note: '',
        asked: alsoSaid(item) || undefined,
        inFields: true,
        ...to,
      });
    if (v344IsShop(item)) thingAdded(item, before ?? V30.cart.at(-1)!);
    countedOff(item);
    saveCart();
    redrawCart();
    bought.set([item.id, ...bought.get().filter(other => other !== item.id)].slice(0, KEEP));
    k22Tick(10);
    if (!quiet) toast(dotted(html`🧺 ${item.name} — in your cart`, comesOn(item.id)));
    return true;
  },
  ['usage count', 'learned', 'next round', 'good to know'],
);

/** What names no hour is for any. */
export const sameHour = (one: Pick<CartLine, 'time'>, other: { time?: string | null }): boolean =>
  !one.time || !other.time || one.time === other.time;

/** Boats, and whoever waits for a landing, may be wanted at several hours of a day. */
export const isHourly = ({ item, line }: Pick<Shown, 'item' | 'line'>): boolean =>
  item.cat === 'transport' || Boolean(line.lands);

/**
 * Puts a booking into the cart. The same listing on the same day takes the place of what was there, or at the same hour;
 * where it has a key, only the line of that.
 */
export const v42CartAdd = hookPoint(
  'v42CartAdd',
  (item: CatalogueItem, qty: number, date?: string, note?: string, extras?: LineExtras): void => {
    const day = date ?? '';
    const line: CartLine = {
      id: item.id,
      sid: item.srvId,
      qty,
      date: day,
      tick: true,
      note: note ?? '',
      inFields: true,
      unsaid: [],
      ...extras,
    };
    const hourly = isHourly({ item, line });
    const isSame = (one: CartLine): boolean =>
      one.id === item.id && one.date === day && one.trip === line.trip && (!hourly || sameHour(one, line));
    const at = V30.cart.findIndex(one => (line.key ? one.key === line.key : isSame(one)));
    if (at < 0) V30.cart.push(line);
    else {
      // Whatever goes along with it has its new day, too.
      if (V30.cart[at]!.date !== day) setDay(at, day);
      const { key, along, beside, copied, when } = V30.cart[at]!;
      V30.cart[at] = Object.assign({ along, beside }, line, { key, copied, when });
    }
    if (v344IsShop(item) && !line.trip) thingAdded(item, line);
    dayForOthers(line);
    followHouse();
    saveCart();
  },
  ['seats', 'option', 'gift wrap', 'people and food on board'],
);

/** Somebody was hired with a booking before it lay in the cart: they know its line by this key. */
export function nameBooked({ item, date }: Pick<Booked, 'item' | 'date'>, key: string): void {
  rename(
    V30.cart.findLast(line => line.id === item.id && line.date === date),
    key,
  );
  saveCart();
}

export { joined } from '../../shell/text/text';

// ---- changing ----

/** What could not be had may be there as it is wanted now; or the other way round. */
function wantAnew(line: CartLine): void {
  if (line.why) Object.assign(line, { why: undefined, tick: true });
  if (line.date) void cartTimes();
}

/** What is ticked brings along what it is of no use without. */
export function setTick(at: number, tick: boolean): void {
  const line = V30.cart[at]!;
  const other = tick && needs(line);
  for (const one of other ? [line, other] : [line]) Object.assign(one, { tick, why: undefined });
  followHouse();
  saveCart();
}

const inStock = (line: CartLine): number =>
  Math.min(MOST_PIECES, (v30Item(line.id)?.stock ?? MOST_PIECES) + keptFor(line) || MOST_PIECES);

/** No more than the shop has. */
export function setQty(at: number, by: number, most?: number): void {
  const line = V30.cart[at];
  if (!line) return;
  most ??= inStock(line);
  if (by > 0 && line.qty + by > most && most < MOST_PIECES) toast(html`That is all they have`);
  line.qty = clamp(line.qty + by, 1, most);
  followSeats(line);
  wantAnew(line);
  followQuantity(line);
  saveCart();
}

/**
 * All that goes along with a line has its new day, too; who comes on the second day of a stay still does. Tells whether there
 * is any.
 */
export function setDay(at: number, day: string): boolean {
  const line = V30.cart[at];
  if (!line) return false;
  const { date } = line;
  const others = V30.cart.filter(one => one !== line && (goesWith(one) === line || livesBy(one, line)));
  const later = (other: string): string => (date ? add(other, daysBetween(date, day)) : day);
  for (const one of [line, ...(day ? others : [])]) {
    const next = one === line ? day : one.date && later(one.date);
    if (one.lands) flightMoves(one, next);
    one.date = next;
    // The seats were those of the other day.
    delete one.seats;
    wantAnew(one);
  }
  dayForOthers(line);
  followHouse();
  settleTimes();
  saveCart();
  return others.length > 0;
}

export function lineTime(at: number, time: string): void {
  const line = V30.cart[at];
  if (!line) return;
  line.time = time || undefined;
  wantAnew(line);
  // The seats were those of the other time.
  delete line.seats;
  saveCart();
  redrawCart();
}

/** The hour that somebody else has planned: a meal comes then, anything else begins. */
export function setTime(at: number, time: string): void {
  const line = V30.cart[at];
  if (!line?.date || !v346IsKitchen(v30Item(line.id))) return lineTime(at, time);
  Object.assign(line, { slot: `${line.date} ${time}`, timed: true });
  saveCart();
}

/** Noted as it is typed; only what the button says follows. */
export function linePlace(at: number, place: string): void {
  const line = V30.cart[at];
  if (!line) return;
  saidPlace(line, place);
  saveCart();
  run(call('ckSums'));
}

/** What begins once a day begins then; tells whether that has settled anything. */
function settleTimes(): boolean {
  const sure = shownLines().filter(
    ({ line, item }) => line.date && startTimes(item).length === 1 && lacksTime(line, item),
  );
  for (const { line, item } of sure) [line.time] = startsOn(item, line.date);
  return sure.some(({ line }) => line.time);
}

/** What cannot be had by now says so before anybody pays; tells whether there is any. */
function sayTaken(lines: readonly Shown[]): boolean {
  const why = ({ line, item }: Shown): string => whyTaken(item, line.date, line.time, placesOf(item, line));
  const gone = lines.filter(shown => !shown.line.why && why(shown));
  for (const shown of gone) shown.line.why = why(shown);
  return gone.length > 0;
}

/** Reads when the things in the cart begin, and whether they can still be had. */
export async function cartTimes(): Promise<void> {
  // When a kitchen cooks is asked apart.
  const booked = (): Shown[] => shownLines().filter(({ line }) => line.date && line.slot === undefined);
  const wishes = booked().map(({ line, item }) => ({
    item,
    qty: placesOf(item, line),
    day: line.date,
    time: line.time,
  }));
  const news = await Promise.all([readStarts(shownLines().map(({ item }) => item)), readTaken(wishes)]);
  const settled = [settleTimes(), followHouse()].includes(true);
  const gone = sayTaken(booked());
  if (settled || gone) saveCart();
  if (news.includes(true) || settled || gone) redrawCart();
}

/** What was added to a trip before the trip had a day gets it now. */
function dayForOthers(line: CartLine): void {
  for (const other of alongWith(line))
    if (!other.date) Object.assign(other, { date: line.date, along: keyOf(line) });
}

/** Another option of a thing that lies in the cart; its note names it. */
export function setOption(at: number, { id, name, price_delta }: Variant): void {
  const line = V30.cart[at];
  if (!line) return;
  Object.assign(line, { variant: id, option: name, delta: price_delta });
  wantAnew(line);
  saveCart();
}

/** Bought without a day. A meal has the day of its delivery. */
const isThing = ({ id, trip, date, slot }: CartLine): boolean =>
  !trip && (!date || slot !== undefined || v346IsKitchen(v30Item(id)));

/** The line of a thing that is bought without a day, and its place in the cart. */
export function lineOf(id: string): { line: CartLine; at: number } | undefined {
  const at = V30.cart.findIndex(line => line.id === id && isThing(line));
  return at < 0 ? undefined : { line: V30.cart[at]!, at };
}

/** So many of each line were ordered and need nothing more: they leave the cart. What was added meanwhile stays. */
export function leaveCart(ordered: Record<string, number>): void {
  if (!V30.cart.some(({ key = '' }) => key in ordered)) return;
  V30.cart = V30.cart.flatMap(line => {
    const { key = '', qty } = line;
    if (!(key in ordered)) return line;
    const more = isThing(line) ? qty - ordered[key]! : 0;
    return more > 0 ? { ...line, qty: more } : [];
  });
  saveCart();
}

/** Lines that could not be had stay there and say why. */
export function stayInCart(refused: Record<string, string>): void {
  const lines = V30.cart.filter(({ key = '' }) => refused[key]);
  for (const line of lines) line.why = refused[line.key!];
  if (lines.length) saveCart();
}

/** Where each person pays, the quantity says how many come. */
function followQuantity(line: CartLine): void {
  const item = v30Item(line.id);
  if (line.people && item && item.cat !== 'stay' && isForEach(item)) line.people = line.qty;
}

/** Each person has a seat of their own, and pays for no other. */
function followSeats(line: CartLine): void {
  const { seats, qty } = line;
  if (!seats) return;
  line.seats = seats.length < qty ? undefined : seats.slice(0, qty);
  if (!line.seats) toast(html`Now you are more than the seats you chose: you get seats on board.`);
}

/**
 * Takes a line out, and what waits for it; until the bar is gone they can be put back where they were. Who swiped it away
 * needs fewer words.
 */
export function k26RmItem(at: number, swiped = false): void {
  const line = V30.cart[at];
  if (!line) return;
  const before = V30.cart;
  const gone = takeOut([line]);
  const places = gone.map(one => before.indexOf(one));
  const changed = (): void => {
    followHouse(v30Item(line.id)?.cat === 'stay');
    shareRooms(line);
    saveCart();
    redrawCart();
  };
  changed();
  const names = gone.flatMap(({ id }) => v30Item(id)?.name ?? []).join(', ');
  const putBack = (): void => {
    for (const [i, one] of gone.entries()) V30.cart.splice(Math.min(places[i]!, V30.cart.length), 0, one);
    changed();
  };
  if (swiped) k37Snack(html`Removed`, putBack);
  else k26Undo(names ? html`Removed ${names} from your cart` : html`Removed from your cart`, putBack);
}
