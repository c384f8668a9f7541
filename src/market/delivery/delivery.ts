import type { MySailSeat } from '../../boats/sails/types';
import { hereNow, ROUGH } from '../../map/gps/position';
import { v30Item } from '../../places/catalogue/find';
import { comesBy } from '../../places/catalogue/ways-to-get';
import { comesToGuest } from '../../places/orders/booking-note';
import { myOrders, recentOrders } from '../../places/orders/my-orders';
import { isUnderWay } from '../../places/orders/states';
import { isLetWhole } from '../../places/prices/price';
import { type SaidThere, saidThere, stillHolds } from '../../places/said-there';
import { stayOn } from '../../places/the-stay';
import type { CatalogueItem } from '../../places/types';
import { CHOSEN } from '../../places/visit';
import { emptied } from '../../server/account/account';
import { api } from '../../server/requests/api';
import { noNetwork } from '../../server/requests/failure';
import { SV } from '../../server/state';
import { add, fieldTime, moment, townClock, townDay, v346Fmt, v346Hm } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { storedJson } from '../../shell/storage/stored';
import { serverText, wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { drawAgain } from '../../shell/views/draw-again';
import type { Word } from '../../words';
import { hoursSaid } from '../booking/asked-of';
import {
  isHourly,
  isMeal,
  isShop,
  isTicked,
  redrawCart,
  type Shown,
  saveCart,
  shownLines,
  tickedLines,
} from '../cart/cart';
import { broughtNow } from '../cart/paid-now';
import { v346CartDates, whyNoMeals } from '../food/cart-box';
import type { There } from '../food/kitchen-hours';
import { V42, V344 } from '../state';
import type { CartLine, Order } from '../types';
import { type BookedPlace, bookedDrop, type DropChoice, HOW, handedAt, typedDrop, v337Vil } from './drop';
import { ROUND_LASTS, USUAL_ROUNDS } from './next-round';
import { handedOverFrom, roundThere, v344Next } from './rounds';
import type { Drop, Quote } from './types';

/** Where the shopping of a checkout goes, and what bringing it costs. */

const stored = storedJson<Partial<DropChoice> & { said?: SaidThere }>('qz337dl', {});

const NOWHERE = { text: '', area: '', lat: null, lng: null };

function lastChoice(): DropChoice {
  const { how, text = '', area = '' } = stored.get();
  const choice = {
    how: how && HOW.includes(how) ? how : 'here',
    text,
    area,
    bk: '',
    lat: null,
    lng: null,
  };
  // Its time is that of the things in the cart.
  return Object.defineProperty(choice, 'when', {
    get: () => timesAsked()[0] ?? '',
    set: comesAt,
  }) as DropChoice;
}

export const V337 = {
  dl: lastChoice(),
  /** The answer to the question `key`; none while it is on its way. */
  quote: null as Quote | null,
  key: '',
  get orders(): Order[] | null {
    return myOrders();
  },
  /** The person's seats in shared sails, once read for this checkout. */
  seats: null as MySailSeat[] | null,
};

/** Sets one thing of the choice. Another place in words is no longer where the phone stood. */
export function v337DL<K extends keyof DropChoice>(field: K, value: DropChoice[K]): void {
  const { dl } = V337;
  if (field === 'text' || field === 'area') Object.assign(dl, { lat: null, lng: null });
  dl[field] = value;
  // Whoever has booked a place will be there, and need not type it.
  if (value === 'later' && !dl.bk && !dl.text) dl.bk = v337Bk().find(takesMealThen)?.key ?? '';
  if (field === 'bk' || (value === 'later' && theMeal()?.slot === undefined)) comesToPlace();
  keepPlace();
  run(call('v42Ck'));
  // What was chosen may stand higher now that the way before it is closed.
  if (field === 'how') document.querySelector('.drop > .chosen')?.scrollIntoView({ block: 'nearest' });
}

function keepPlace(): void {
  const { how, text, area } = V337.dl;
  stored.set({ how, text, area, said: saidThere(itsDay()) });
}

/** The day on which it is brought. */
const itsDay = (): string => theMeal()?.date || V337.dl.when.match(/^[\d-]{10}/)?.[0] || townDay();

/** Begins with the place of last time, unless they sleep somewhere else by then. */
export function settlePlace(): void {
  const day = itsDay();
  const { said = {} } = stored.get();
  const { name = '' } = stayOn(day) ?? {};
  // Who has named the house before they sleep there may have named their room, too.
  const meant = name !== '' && !said.house && V337.dl.text.startsWith(name);
  const { house } = meant ? saidThere(day) : said;
  if (!stillHolds({ ...said, house }, day)) Object.assign(V337.dl, NOWHERE);
}

/** It is on its way: where the phone was, or where somebody will be only then, is no place for the next time. */
export function placeServed(): void {
  const { dl } = V337;
  if (dl.how === 'later') Object.assign(dl, NOWHERE, { how: 'here' });
  Object.assign(dl, { bk: '', lat: null, lng: null });
  const { how, text, area } = dl;
  stored.set({ ...stored.get(), how, text, area });
}

let typing: ReturnType<typeof setTimeout> | undefined;

/** The place as it is being typed: its price is asked for when the fingers rest, and the field stays as it is. */
export function dropText(text: string): void {
  Object.assign(V337.dl, { text, lat: null, lng: null });
  keepPlace();
  clearTimeout(typing);
  typing = setTimeout(() => void v337Quote(), 700);
}

/** A place that was named before the checkout stands there already, with its village when its area is known. */
export function bringTo(text: string, area: string): void {
  Object.assign(V337.dl, { how: 'here', area: v337Vil(area) });
  dropText(text);
}

/** From a shop's hand to somebody's door, ms. */
const PACKED = 40 * 60_000;

const six = (degrees: number): number => Number(degrees.toFixed(6));

export function v337Pos(): void {
  if (!navigator.geolocation)
    return toast(html`This phone will not share its position — type the place instead`);
  toast(html`Finding where you are…`);
  const take = (lat: number, lng: number): void => {
    Object.assign(V337.dl, { lat: six(lat), lng: six(lng), area: '' });
    drawAgain('k42c', call('v42Ck'));
  };
  navigator.geolocation.getCurrentPosition(
    ({ coords }) => take(coords.latitude, coords.longitude),
    () => {
      // Between walls no new one may come: the map still shows where they are.
      const here = hereNow();
      if (here && here.acc <= ROUGH) take(here.lat, here.lng);
      else toast(html`Could not get your position — type the place instead`);
    },
    { enableHighAccuracy: true, timeout: 8000 },
  );
}

const placeOf = (item?: CatalogueItem, leaves = item?.area) => ({
  cat: item?.cat ?? '',
  area: leaves ?? '',
  // The pin of a boat that leaves from elsewhere is not where it is boarded.
  ...(leaves === item?.area && { lat: item?.lat, lng: item?.lng }),
});

/** The last day of a booking: a stay lasts its nights. */
const lastDay = ({ date_for, cat, qty }: Pick<Order, 'date_for' | 'cat' | 'qty'>): string =>
  date_for ? add(date_for, cat === 'stay' ? qty - 1 : 0) : '';

/** A house is often the business itself, which is then named once; who lets a whole one may live elsewhere. */
const besides = (title: string, by = '', kind = ''): string => (by === title || isLetWhole(kind) ? '' : by);

/** What is booked, paid and still ahead, as places where the person will be. */
export const bookedPlaces = (orders: Order[]): BookedPlace[] =>
  orders
    .filter(
      // A meal is no place to be, nor is whoever comes to the guest.
      order =>
        isUnderWay(order) &&
        order.cat !== 'shop' &&
        !comesToGuest(order) &&
        !order.stage &&
        !order.trip &&
        lastDay(order) >= townDay(),
    )
    .map(
      ({ code, item, provider, date_for, time, cat, qty, leaves_from }): BookedPlace => ({
        key: `o${code}`,
        title: item.title,
        by: besides(item.title, provider?.name, v30Item(item.id)?.k6),
        date: date_for!,
        until: lastDay({ date_for, cat, qty }),
        time: time ?? '',
        ...placeOf(v30Item(item.id), leaves_from),
        src: 'booked',
        trip: code,
      }),
    );

/** Paid seats in shared sails, as places where the person will be. */
export const sailPlaces = (seats: MySailSeat[]): BookedPlace[] =>
  seats
    .filter(({ paid, refund, off, day }) => paid && !refund && !off && day >= townDay())
    .map(
      ({ token, title, jetty, day, at }): BookedPlace => ({
        key: `s${token}`,
        title: serverText(title),
        by: wholeText(jetty),
        date: day,
        time: at,
        cat: 'transport',
        area: jetty,
        src: 'booked',
        trip: token,
      }),
    );

const at = ({ date, time }: BookedPlace): string => date + time;
export const soonest = (a: BookedPlace, b: BookedPlace): number => at(a).localeCompare(at(b));

/** A stay lasts; who sails is there on that day only. */
const isThere = ({ cat, date, until }: BookedPlace, day: string): boolean =>
  cat === 'stay' ? date <= day && (!until || until >= day) : date === day;

const theMeal = (): CartLine | undefined => tickedLines().find(isMeal)?.line;

/** A meal comes to a house on any day of the stay, and to a boat when kitchens cook before that leaves; else it says why not. */
const whyNoMeal = (place: BookedPlace): string =>
  !theMeal() || place.cat === 'stay' ? '' : whyNoMeals(handedAt(place));

/** Names a line of the cart as a place where the person will be. */
export const placeKey = ({ line, item }: Pick<Shown, 'line' | 'item'>): string =>
  `c${line.id}${line.date}${isHourly({ line, item }) ? line.time : ''}`;

/** Where the person will be, by what lies in the cart and what they have booked. */
function placesAhead(): BookedPlace[] {
  const today = townDay();
  const inCart = shownLines()
    .filter(shown => !isShop(shown) && !shown.line.trip && !shown.line.place && shown.line.date >= today)
    .map(
      ({ line, item }): BookedPlace => ({
        key: placeKey({ line, item }),
        title: item.name,
        by: besides(item.name, item.shop?.name, item.k6),
        date: line.date,
        until: lastDay({ date_for: line.date, cat: item.cat, qty: line.qty }),
        time: line.time ?? '',
        ...placeOf(item),
        src: 'in this cart',
      }),
    );
  return [...inCart, ...bookedPlaces(V337.orders ?? []), ...sailPlaces(V337.seats ?? [])].sort(soonest);
}

const MOST = 8;

/** The next of them to which all can be sent that is brought. */
export const v337Bk = (): BookedPlace[] =>
  placesAhead()
    .filter(place => !whyNoMeal(place))
    .slice(0, MOST);

/** Those to which no meal can come, with the reason: whoever has booked one looks for it. */
export const noMealThere = (): [BookedPlace, why: string][] =>
  placesAhead()
    .filter(place => handedAt(place) > `${townDay()} ${townClock()}`)
    .map((place): [BookedPlace, string] => [place, whyNoMeal(place)])
    .filter(([, why]) => why)
    .slice(0, MOST);

/** Where somebody is already, things come as soon as they are ready. */
export const dropAt = (place: BookedPlace): Drop => {
  const drop = bookedDrop(place);
  return `${townDay()}T${townClock()}` < drop.when! ? drop : { ...drop, when: '' };
};

/** Shopping goes with the next round, as its cards say, unless another time is chosen. Hot food waits for none. */
const things = (): CatalogueItem[] => broughtNow().map(({ item }) => item);

export const goesByRound = (): boolean => !hasMeal() && roundThere(...things()) !== '';

/** The round with which the shopping comes, in words: one for all of it, and for what would come along. */
export const itsRound = (along: CatalogueItem[] = []): string => v344Next(...things(), ...along);

/** Every shop is open now; else nothing comes within the hour. */
export const allOpen = (): boolean => handedOverFrom(things()) <= now();

/** So long somebody brings things. */
const isDaytime = (time: string): boolean => time >= '07:00' && time < '19:00';

/** For when a sentence has asked for a thing: on another day for the first round that suits. */
function askedTime(item: CatalogueItem): string | undefined {
  const { day, time, parts = [] } = CHOSEN.counted(item);
  const hours = time ? [time] : hoursSaid(item).filter(isDaytime);
  if (!day && !hours.length && !parts.length) return undefined;
  const { rounds } = V344.rounds ?? USUAL_ROUNDS;
  const there = rounds.map(round => v346Fmt(v346Hm(round) + ROUND_LASTS)).sort();
  const on = day || townDay();
  return (
    [...hours, ...hoursSaid(item, there), ...(on > townDay() ? there : [])]
      .map(at => `${on}T${at}`)
      .find(at => at >= firstTime()) ?? ''
  );
}

/** What was asked for a time is wanted then, whatever else lies in the cart; the rest comes along with that. */
export function bringAsAsked(_: unknown, item: CatalogueItem, line: CartLine): void {
  line.when = askedTime(item) ?? line.when;
}

/** Nothing for what comes along with the rest, and for a day that is over; empty for the next round. */
const wantedFor = ({ line: { when } }: Shown): string | undefined =>
  when && when < townDay() ? undefined : when;

/** For when the things were asked that are brought together. */
const timesAsked = (): string[] => [
  ...new Set(
    broughtNow()
      .filter(shown => !isMeal(shown))
      .flatMap(shown => wantedFor(shown) ?? []),
  ),
];

/**
 * One delivery brings everything, and a part of it was asked for another time: those of which the person chooses one.
 * What comes with a meal comes when the meal does.
 */
export function timesToSettle(): string[] {
  if (V337.dl.how === 'pickup' || chosenPlace()) return [];
  const times = timesAsked();
  const meal = broughtNow().find(isMeal)?.line;
  if (!meal) return times.length > 1 ? times : [];
  const isOther = times.some(time => time > '' && time !== 'soon' && !time.startsWith(meal.date));
  return isOther && meal.slot !== undefined ? [meal.slot.replace(' ', 'T') || 'soon'] : [];
}

/** All that is brought now comes at that time. */
function comesAt(when: string): void {
  for (const { line } of broughtNow()) if (line.slot === undefined) line.when = when;
  saveCart();
}

/** The same, chosen in the cart or where it is paid. */
export function bringAllAt(when: string): void {
  comesAt(when);
  redrawCart();
}

/** When some of the things come, where somebody has said a time of their own. */
export function ownTime(basket: readonly Shown[]): string {
  const goods = basket.filter(isShop);
  const first = goods.find(({ line }) => isTicked(line)) ?? goods[0];
  const when = first && (wantedFor(first) ?? V337.dl.when);
  return when && when !== 'soon' ? moment(when) : '';
}

/** The first time that can be chosen: somebody has to open, to pack and to walk. */
export const firstTime = (): string => fieldTime(handedOverFrom(things()) + PACKED);

const wantedAt = (when: string): string => {
  if (when === 'soon' && allOpen()) return '';
  if (when && when !== 'soon') return when;
  return goesByRound() ? roundThere(...things()) : allOpen() ? '' : firstTime();
};

/** A meal goes to a house at any time, and to a boat half an hour before that leaves. */
function takesMeal(place: BookedPlace): boolean {
  const meal = theMeal();
  return !meal || place.cat === 'stay' || meal.slot === handedAt(place);
}

/** The same for the day on which the meal is wanted; nobody may have said at what hour. */
function takesMealThen(place: BookedPlace): boolean {
  const { date: day, slot } = theMeal() ?? {};
  return (slot === undefined || takesMeal(place)) && (!day || isThere(place, day));
}

/** The booked place that was chosen. A meal that comes at another time does not go there. */
export function chosenPlace(): BookedPlace | undefined {
  const { how, bk } = V337.dl;
  const place = how === 'later' && bk ? v337Bk().find(({ key }) => key === bk) : undefined;
  return place && takesMeal(place) ? place : undefined;
}

/** While somebody is at the chosen house: a meal comes there on one of those days, from the first evening on. */
export function atChosenHouse(): There | undefined {
  const place = chosenPlace();
  if (place?.cat !== 'stay') return undefined;
  const { date, until = date } = place;
  return { from: date > townDay() ? handedAt(place) : townDay(), until };
}

/** Whoever has a meal sent to a boat has chosen its hour with that. */
function comesToPlace(): void {
  const place = v337Bk().find(({ key }) => key === V337.dl.bk);
  if (place && place.cat !== 'stay' && theMeal()) v346CartDates(handedAt(place), true);
}

/** Where the shopping goes; none when it is picked up. */
export function v337Drop(): Drop | undefined {
  const { dl } = V337;
  if (dl.how === 'pickup') return undefined;
  const place = chosenPlace();
  const drop = place ? dropAt(place) : typedDrop({ ...dl, when: wantedAt(dl.when) });
  // What comes with a meal comes when the meal does.
  const slot = broughtNow().find(isMeal)?.line.slot;
  return slot === undefined ? drop : { ...drop, when: slot.replace(' ', 'T') };
}

export const mealsOnly = (): boolean => broughtNow().every(isMeal);

/** Kitchens deliver at the time that was chosen in the cart, and bring along what comes from shops. */
export const hasMeal = (): boolean => broughtNow().some(isMeal);

/** Nobody picks a meal up at the kitchen. */
export const canPickUp = (): boolean => !hasMeal() && things().every(item => comesBy(item, 'pickup'));
/** Some shops hand a thing over themselves or not at all. */
export const canBeCarried = (): boolean => !canPickUp() || things().every(item => comesBy(item, 'carried'));
export function settleHow(): void {
  const { dl } = V337;
  if (dl.how === 'pickup' && !canPickUp()) dl.how = 'here';
  else if (!canBeCarried()) dl.how = 'pickup';
  if (dl.how === 'here' && !dl.text && dl.lat === null) bringHome();
}

/** Nobody has said where: it comes to the house where they sleep by then. */
function bringHome(): void {
  const day = itsDay();
  const house = v337Bk().find(place => place.cat === 'stay' && isThere(place, day));
  if (!house) return;
  Object.assign(V337.dl, { text: stayOn(day)?.name, area: v337Vil(house.area) });
  keepPlace();
}

/** Somebody brings a part of what is paid now. */
export const isBrought = (): boolean => V337.dl.how !== 'pickup' && broughtNow().length > 0;

/** The fee that checkout adds; null when nothing is brought or its price is not known. */
export const quotedFee = (): number | null => (isBrought() ? (V337.quote?.fee ?? null) : null);

export const v337Fee = (): number => quotedFee() ?? 0;

const NO_PRICE: Word = 'The delivery price could not be worked out — try again, or choose pick-up';

/** How long after a lost request the price is asked for again, ms. */
const AGAIN = 3000;

/** Asks for the price of the present choice, once for each. A late answer to an earlier one is dropped. */
export async function v337Quote(): Promise<void> {
  const items = broughtNow().map(({ line }) => line.sid);
  const drop = v337Drop();
  const body = items.length && drop && SV.on ? { items, drop } : undefined;
  const key = body ? JSON.stringify(body) : '';
  if (key === V337.key) return;
  Object.assign(V337, { key, quote: null });
  if (!body) return;
  drawAgain('k42c', call('ckSums'));
  const quote = await api<Quote>('POST', 'shop/quote', body).catch((error: Error): Quote => {
    if (!noNetwork(error)) return { fee: null, note: error.message || NO_PRICE };
    setTimeout(askAgain, AGAIN, key);
    return { fee: null, note: NO_PRICE };
  });
  if (V337.key !== key) return;
  V337.quote = quote;
  drawAgain('k42c', call('ckSums'));
}

/** The signal comes back without a word. */
function askAgain(key: string): void {
  if (V337.key === key && S.tab === 'k42c') void quoteAnew();
}

/** The same choice may cost something else by now. */
export function quoteAnew(): Promise<void> {
  V337.key = '';
  return v337Quote();
}

export const forgetQuote = (): void => void Object.assign(V337, { key: '', quote: null, seats: null });

/** Who leaves takes along where their shopping went and where they will be. */
export function forgetPlace(): () => void {
  stored.remove();
  forgetQuote();
  const back = emptied(V337, { dl: lastChoice() });
  return () => {
    back();
    // A price that was asked for meanwhile was asked for by nobody.
    forgetQuote();
  };
}

/** The person's seats in shared sails; none when they cannot be read. */
export const readSeats = (): Promise<MySailSeat[]> =>
  api<{ seats: MySailSeat[] }>('GET', 'me/sails').then(
    ({ seats }) => seats,
    () => [],
  );

/** Reads the person's orders and seats, for the places where they will be. */
export async function readBooked(): Promise<void> {
  if (V337.seats || !SV.on || !SV.user) return;
  V337.seats = [];
  [V337.seats] = await Promise.all([readSeats(), recentOrders()]);
  if (V42.ck.step === 1) drawAgain('k42c', call('v42Ck'));
}
