import { hereNow, ROUGH } from '../map/gps/position';
import { kmApart, xyLL } from '../map/units';
import type { Order } from '../market/types';
import { add, townDay } from '../shell/calendar/dates';
import { provider } from '../shell/hooks';
import { xXY } from '../town/streets/distance';
import { type Home, home } from '../town/walking/staying';
import { isHelp } from './catalogue/buying';
import { v30Item } from './catalogue/find';
import { bookedItem } from './orders/booked-item';
import { myOrders } from './orders/my-orders';
import { isBought, isOff, lastDay } from './orders/states';
import { houseName, positionText } from './orders/where-to';
import { V30 } from './state';
import type { CatalogueItem } from './types';

/** Where somebody sleeps. */
interface Stay {
  name: string;
  /** The first day, and the one on which they leave; unknown for a house that was only chosen on the map. */
  from?: string;
  to?: string;
  lat?: number;
  lng?: number;
  /** Somebody cooks there for its guests. */
  cook?: boolean;
}

export const hasCook = (house?: CatalogueItem): boolean =>
  house?.amenities?.split(';').includes('Cook') ?? false;

const house = (item: CatalogueItem | undefined, title = item?.name ?? '', by = item?.shop?.name): Stay => ({
  name: houseName(title, item?.k6, by),
  lat: item?.lat,
  lng: item?.lng,
  cook: hasCook(item),
});

type Nights = Stay & { from: string; to: string };

function* ordered(): Generator<Nights> {
  for (const order of myOrders() ?? [])
    if (order.cat === 'stay' && order.date_for && !isOff(order))
      yield {
        ...house(bookedItem(order), order.item.title, order.provider?.name),
        from: order.date_for,
        to: lastDay(order),
      };
}

function* inCart(): Generator<Nights> {
  for (const { id, date, qty, tick } of V30.cart) {
    const item = v30Item(id);
    if (item?.cat === 'stay' && date && tick !== false)
      yield { ...house(item), from: date, to: lastDay({ cat: 'stay', date_for: date, qty }) };
  }
}

/**
 * The next of them, and for who arrives one that is still ahead. Who comes or goes on a named day does so for the nights
 * around it: they may have booked another visit before.
 */
function next(stays: Iterable<Nights>, arrives: boolean, day: string): Nights | undefined {
  const all = [...stays].filter(({ to }) => to >= townDay()).sort((a, b) => a.from.localeCompare(b.from));
  if (!day) return (arrives && all.find(({ from }) => from >= townDay())) || all[0];
  const near = all.filter(({ from, to }) => from <= add(day, 1) && to >= add(day, -1));
  return near.findLast(({ from }) => from <= day) ?? near[0];
}

/** The house that is booked, else the one that lies in the cart, else the one that was chosen on the map. */
export function theStay(arrives = false, day = ''): Stay | undefined {
  return next(ordered(), arrives, day) ?? next(inCart(), arrives, day) ?? onMap();
}

/** The part of the town where they want to sleep on a day, or the next time they come; empty while nobody has said it. */
export const areaToStay = provider((_day: string): string => '');

/** The house that was chosen on the map, for whatever day. */
function onMap(): Stay | undefined {
  const chosen = home.get();
  if (!chosen) return undefined;
  const [lat, lng] = xyLL([chosen.x, chosen.y]);
  return { name: chosen.n, lat, lng };
}

/** The house in which somebody sleeps on that day, as far as it is known. */
export function stayOn(day: string): Stay | undefined {
  const there = [...ordered(), ...inCart()].filter(({ from, to }) => from <= day && to >= day);
  // They leave one house in the morning and come to the next.
  return there.sort((a, b) => b.from.localeCompare(a.from))[0] ?? onMap();
}

/** Further from their house than this somebody is not at home, km. */
const HOME = 0.15;

/**
 * Where somebody is to come on a day: to the house of the guest. Whoever needs help now needs it where they are, and that is
 * said with the position where it is not their house.
 */
export function toCome(item: CatalogueItem, day = townDay()): string {
  const stay = stayOn(day);
  if (!isHelp(item) || day !== townDay()) return stay?.name ?? '';
  const here = hereNow();
  if (!here || here.acc > ROUGH) return stay?.name ?? '';
  const { lat, lng } = here;
  const isHome = stay?.lat !== undefined && kmApart([stay.lat, stay.lng!], [lat, lng]) < HOME;
  return isHome ? stay.name : positionText(here);
}

/** The house that is paid for, and has its guest now; `but` leaves out orders by their codes. */
export function livesAt(but: string[] = []): Home | undefined {
  for (const order of staysNow()) {
    const house = isBought(order) ? bookedItem(order) : undefined;
    const at = house && !but.includes(order.code) && xXY(house);
    if (at) return { x: at[0], y: at[1], n: houseName(house.name, house.k6, order.provider?.name) };
  }
  return undefined;
}

/** The stays that have their guest today: who leaves one house in the morning sleeps in the next. */
const staysNow = (): Order[] =>
  (myOrders() ?? [])
    .filter(
      order => order.cat === 'stay' && (order.date_for ?? '') <= townDay() && lastDay(order) >= townDay(),
    )
    .sort((a, b) => b.date_for!.localeCompare(a.date_for!));

/** Keeps the house that somebody has chosen on the map: it goes before the one that is booked for today, and not for later. */
export const sleepAt = ({ x, y, n }: Home): void =>
  void home.set({ x, y, n, over: staysNow().map(({ code }) => code) });

/** Where somebody sleeps now: in the house that they chose on the map, until the one begins that they have booked beside it. */
export function backTo(): Home | undefined {
  const chosen = home.get();
  return livesAt(chosen?.over) ?? chosen ?? undefined;
}
