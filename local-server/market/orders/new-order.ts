import type { Order } from '../../../src/market/types';
import { atTable, comesAtHour, comesToYou, isParcel, v344IsShop } from '../../../src/places/catalogue/buying';
import { V30_DATED } from '../../../src/places/categories/sections';
import { type Facts, orderFacts } from '../../../src/places/orders/booking-note';
import { canWait, PAID_BEFORE, payBy, unpaid } from '../../../src/places/orders/states';
import type { Terms } from '../../../src/places/orders/terms';
import { countsOf } from '../../../src/places/prices/counted';
import { townDay, townTime } from '../../../src/shell/calendar/dates';
import { deadlineOf, untilWhen } from '../../../src/shell/calendar/deadline';
import { phoneNumber } from '../../../src/shell/text/phone';
import { notTooMany } from '../../accounts/at-once';
import { behindBusiness, standsBehind } from '../../accounts/one-person';
import { type Ask, refuse } from '../../asking/ask';
import { reference, secret } from '../../asking/codes';
import { day, type Fields, flag, text, whole } from '../../asking/fields';
import { boatOfTrip } from '../../boats/trips';
import { senderOf } from '../../business/owner/referrals';
import { type Said, tell } from '../../concerned/tell';
import { comesIn } from '../../concerned/who-comes';
import { liveItem } from '../../places/places';
import { withId } from '../../store/lists';
import type { Listing, Person, Town } from '../../store/town';
import { costsNothing, type Variant } from '../../wizard/options/options';
import { mustBeAsked } from '../booking/asked-first';
import { costOf } from '../booking/day-price';
import { freeHour, noPlace, type WholeWish, whyNot } from '../booking/rooms';
import { peopleIn } from '../booking/same-thing';
import { stockLeft } from '../booking/stock';
import { newFood, soldAs } from '../food/kitchens';
import type { FoodWork } from '../food/work';
import { giftIn, spendGift } from '../gifts/vouchers';
import { ruleFor } from '../offers/deals';
import { playing } from '../paying/playing';
import { asShown, leftToPay } from '../paying/shown-sum';
import { seatsIn } from '../seats/seats-and-tides';
import { needsFreight, parcelIn, wishIn } from '../shipping/parcels';
import { type KeptOrder, listingOf, writtenNote } from './kept-order';
import { addedIn, lineIn } from './leaning/goes-with';
import { openOrders } from './open-orders';
import { factsSent } from './order-facts';
import { tellBusiness } from './order-notes';
import { awaitPayment, lostPlace, paid } from './orders';
import { notTwice, PAID_ALREADY, paidAlready } from './own-paid';
import { besideThis, besideTried, makeWay } from './own-unpaid';
import { addPoints, pointsIn } from './points';

declare module '../../store/town' {
  interface Details {
    gift_wrap_kes?: number;
  }
}

/** An order doesn't say what it has to since pages know so many questions; an older page has no field for it. */
function lacks({ asks }: Fields, since: number, said: string): never {
  refuse(400, Number(asks ?? 0) < since ? 'The app has been renewed: open it again' : said);
}

/** `item` is for what only its own screen sells; anything else is found by the number that was sent. `extra` is added to a meal. */
export function newOrder(ask: Ask, person: Person, item?: Listing, extra?: Partial<FoodWork>): KeptOrder {
  const order = orderIn(ask, person, item, extra);
  const sold = listingOf(ask.town, order)!;
  const seller = withId(ask.town.businesses, sold.business);
  if (seller && standsBehind(ask.town, person, behindBusiness(seller)))
    refuse(409, 'This is your own business: nobody books from themselves');
  // Fish that is reserved stands in no list, and is fetched when it has landed.
  const table = order.amount > 0 && ask.town.items.includes(sold) && atTable(soldAs(sold));
  const more = sold.more ?? {};
  if ((table || comesAtHour(more, sold.unit ?? '')) && !order.time) lacks(ask.body, 1, 'Pick a time first');
  if (comesToYou(more) && !orderFacts(order).place) lacks(ask.body, 1, 'Say where they are to come');
  if (comesToYou(more) && isParcel(soldAs(sold)) && !orderFacts(order).to)
    lacks(ask.body, 1, 'Say where it goes');
  // What is added to a meal is wanted beside it.
  if (!extra) notTwice(paidAlready(ask.town, order));
  place(ask.town, order, text(ask.body, 'voucher').toUpperCase(), flag(ask.body, 'deliver'));
  return order;
}

/** Makes an order out of what the app asks for, with the prices and the places of this moment. */
export function orderIn(ask: Ask, person: Person, own?: Listing, extra?: Partial<FoodWork>): KeptOrder {
  const { town, body } = ask;
  const wants = wantsIn(town, body, own);
  const { item, qty, variant } = wants;
  const at = Date.now();
  const told = toldIn(body, variant);
  const { day: on, time, seats, food } = placeIn(ask, person, wants, told, at, extra);
  const { part, ...wish } = wishIn(item, body);
  const parcel = parcelIn(item, qty, body);
  const freight = parcel.ship_fee ?? 0;
  const price = priceOf(town, wants, body);
  const full = Math.round(price * part);
  const terms: Terms = {
    what: item.title,
    sum: full + freight,
    day: on,
    time,
    by: boatOfTrip(town, item).boat_name,
    rule: ruleFor(town, item),
  };
  mustBeRead(body, terms, told);
  const order: KeptOrder = {
    code: reference('QZ', 7),
    key: secret(),
    status: 'requested',
    item: { id: item.id, title: item.title, photo: item.photos?.[0] },
    qty,
    counts: countsOf(item),
    ...moneyIn(ask, person, full, freight),
    date_for: on || null,
    time,
    minutes: item.minutes ?? undefined,
    provider: businessOf(town, item),
    cat: v344IsShop(soldAs(item)) ? 'shop' : item.cat,
    person: person.id,
    business: item.business,
    made: at,
    held: 0,
    phone: phoneNumber(text(body, 'phone')),
    comes: comesIn({ body }),
    note: writtenNote({ date_for: on || null, qty }, told),
    facts: told,
    ref: senderOf(town, text(body, 'ref'), person.id, item.business),
    cancel_rule: terms.rule,
    seats: seats.length ? seats : undefined,
    variant: variant?.id,
    left: Math.round(price) - full || undefined,
    food,
    fish: fishIn(town, item),
    bring_to: flag(body, 'collect') ? 'collected' : undefined,
    line: lineIn(body.line),
    ...addedIn(body),
    ...wish,
    ...parcel,
  };
  if (flag(body, 'reserve')) order.pay_by = reserve(town, order);
  return order;
}

/** So many of a listing, or of one of its options; the day is empty for what needs none. */
interface Wants {
  item: Listing;
  qty: number;
  date: string;
  variant?: Variant;
}

function wantsIn(town: Town, body: Fields, own?: Listing): Wants {
  const item = forSale(town, own ?? wanted(town, body.item_id));
  const qty = whole(body, 'qty', 1, 366);
  const date = day(body, 'date_for');
  if (!date && needsDay(town, item)) refuse(400, 'Pick a day first');
  const variant = variantIn(town, item, body);
  // Its product may have become cheaper since.
  if (variant && costsNothing(item, variant)) refuse(409, 'This option is not sold any more');
  return { item, qty, date, variant };
}

function toldIn(body: Fields, variant?: Variant): Facts {
  const told = factsSent(body);
  if (variant) told.option = variant.name;
  if (body.gift) Object.assign(told, { gift: 1, gift_msg: text(body, 'gift_msg', 'gift') || undefined });
  return told;
}

/** The day, the hour and the seats that it takes; refuses those that are gone. */
function placeIn(
  { town, body }: Ask,
  person: Person,
  { item, qty, date, variant }: Wants,
  told: Facts,
  at: number,
  extra?: Partial<FoodWork>,
) {
  const seats = date ? seatsIn(item, told.seats) : [];
  const food = newFood(town, person, item, body, extra);
  const on = food ? food.slot?.slice(0, 10) || townDay() : date;
  const { people, kids, helpers } = told;
  const asked = { qty, day: on, variant: variant?.id, seats, food, people, kids, helpers };
  if (seats.length > peopleIn(item, { ...asked, seats: [] }))
    refuse(400, 'You have picked more seats than people come: each pays for their own');
  const begins = date ? (startTime(item, told.time) ?? freeHour(town, item, asked, at) ?? null) : null;
  const wished = { ...asked, time: food ? food.slot?.slice(11) || null : begins };
  mustBeFree(town, person, item, wished, at);
  return wished;
}

const BOOKED_ALREADY = 'You have booked this already: pay it under My orders';

/** What the person themselves has only tried to pay is not in their way; of what they have booked they are told. */
function mustBeFree(
  town: Town,
  { id: person }: Person,
  item: Listing,
  wished: WholeWish & { time: string | null },
  at: number,
): void {
  const gone = whyNot(town, item, wished, at);
  if (!gone || !whyNot(besideTried(town, person), item, wished, at)) return;
  if (!whyNot(besideThis(town, person, item, wished), item, wished, at)) refuse(409, BOOKED_ALREADY);
  const { day: date_for, time } = wished;
  if (paidAlready(town, { person, item, date_for, time })) refuse(409, PAID_ALREADY);
  refuse(409, gone, gone === noPlace(town, item, wished, at) ? 'full' : undefined);
}

function mustBeRead(body: Fields, terms: Terms, told: Facts): void {
  // Pages of earlier days say in the note alone when it begins.
  const read = { terms: body.terms ?? [{ time: told.time }] };
  // What is not paid at once says its price in the order, before anybody pays.
  const shown = flag(body, 'pay_now') ? body.shown : (body.shown ?? terms.sum);
  asShown({ body: { ...read, shown } }, terms);
}

/** What is left to pay of its price, after points and a gift, with what is rounded up for a good cause and the freight. */
function moneyIn({ town, body }: Ask, { id }: Person, full: number, freight: number) {
  const points = pointsIn(town, id, body, full);
  const gifted = giftIn(town, id, body, full - points);
  const rest = full - points - gifted;
  const donation = flag(body, 'round_up') ? Math.ceil(rest / 100) * 100 - rest : 0;
  return {
    amount: leftToPay(body, rest + donation + freight),
    donation: donation || undefined,
    points: points || undefined,
    gifted: gifted || undefined,
  };
}

/** Enters an order into the books: it waits for its business, or for its money. A gift code has paid a part of it. */
export function place(town: Town, order: KeptOrder, gift = '', deliver = false): void {
  const { made: at, person, code, points = 0, gifted = 0 } = order;
  const { beat, hold } = playing(town);
  if (mustBeAsked(town, listingOf(town, order)!) || needsFreight(order)) {
    order.answers = at + 2 * beat;
    const request: Said = { title: 'New request', holds: 'now' };
    tell(town, ['order', order], ({ as }) => (as === 'provides' ? request : undefined));
  } else if (order.amount || deliver)
    awaitPayment(town, order, at, order.pay_by ? deadlineOf(order.pay_by) - at : hold);
  else paid(town, order, at, null);
  makeWay(town, order, at);
  addPoints(town, person, -points, 'Used', code, at);
  spendGift(town, gift, code, gifted);
  town.orders.push(order);
  if (order.pay_by && unpaid(order)) isReserved(town, order);
}

/** A listing, or the fish of a catch: what else stands in no list is not for everybody. */
const wanted = (town: Town, id: unknown): Listing =>
  (town.catches?.some(({ item }) => item === id) && town.unlisted?.find(item => item.id === id)) ||
  liveItem(town, id);

function forSale(town: Town, item: Listing): Listing {
  if (item.demo || businessOf(town, item).slug.startsWith('sample-'))
    refuse(409, 'This is a sample: it cannot be bought');
  if (item.more?.attrs?.rx) refuse(409, 'This needs a prescription: take it to the pharmacy');
  return item.book_type === 'info' ? refuse(409, 'This cannot be booked in the app') : item;
}

/** Where the fish of a catch is fetched. */
function fishIn({ catches = [] }: Town, { id }: Listing): Order['fish'] {
  const fish = catches.find(({ item }) => item === id);
  return fish && { landing: fish.landing, ready_at: townTime(fish.lands) };
}

/** A meal comes today unless another day is chosen, and a runner's errand begins at once. */
const needsDay = ({ items }: Town, item: Listing): boolean =>
  (atTable(soldAs(item)) ? item.price > 0 : item.cat !== 'food') &&
  V30_DATED.includes(item.cat) &&
  items.includes(item);

/** Where none was chosen, the first that is there and costs what the listing says. */
function variantIn(town: Town, item: Listing, body: Fields): Variant | undefined {
  const { variants = [] } = item.more ?? {};
  if (body.variant_id != null)
    return (
      variants.find(({ id }) => id === body.variant_id) ?? refuse(409, 'This option is not sold any more')
    );
  const there = variants.filter(({ id }) => stockLeft(town, item, id) !== 0);
  if (!there.length) return undefined;
  return there.find(one => !one.price_delta) ?? refuse(400, 'Pick an option first');
}

function priceOf(town: Town, { item, qty, date, variant }: Wants, body: Fields): number {
  const wrap = item.more?.gift_wrap_kes;
  if (body.gift && wrap === undefined) refuse(409, 'This shop does not wrap gifts any more');
  return costOf(town, item, {
    qty,
    date,
    delta: variant?.price_delta,
    people: body.people == null ? undefined : whole(body, 'people', 1, 100),
    gift: body.gift ? 1 : undefined,
    wrap,
  });
}

/** The time that the note names, else the only one there is. What starts at any hour starts at the one that was asked for. */
function startTime({ more }: Listing, said?: string): string | undefined {
  const { times = [] } = more ?? {};
  if (!times.length) return said;
  return times.find(time => time === said) ?? (times.length === 1 ? times[0] : undefined);
}

function businessOf(town: Town, item: Listing): NonNullable<Order['provider']> {
  const { slug, name, whatsapp, phone } =
    town.businesses.find(({ id }) => id === item.business) ??
    refuse(404, 'This business is not here any more');
  return { slug, name, whatsapp, phone };
}

/** By when a booking that is reserved has to be paid. Somebody holds a few of them at a time. */
function reserve(town: Town, { person, code, cat, date_for: day }: KeptOrder): string {
  const held = openOrders(town).filter(
    one => one.person === person && one.code !== code && one.pay_by && unpaid(one),
  );
  notTooMany('stays', cat === 'stay' ? held.filter(one => one.cat === 'stay').length + 1 : 0);
  notTooMany('bookings', held.length + 1);
  return canWait(day)
    ? payBy(day)
    : refuse(409, `Only a booking more than ${PAID_BEFORE} days ahead can be paid later`);
}

/** Its owner knows for whom the place is kept, and until when. */
function isReserved(town: Town, order: KeptOrder): void {
  tellBusiness(town, order, 'Reserved, not paid yet', untilWhen(order.held));
}

/** Keeps the place of an unpaid booking until it has to be paid. */
export function hold(town: Town, order: KeptOrder): void {
  if (!unpaid(order)) refuse(409, 'Only a booking that waits for its payment can be paid later');
  const at = Date.now();
  const lost = lostPlace(town, order, at);
  if (lost) refuse(409, lost);
  order.pay_by = reserve(town, order);
  awaitPayment(town, order, at, deadlineOf(order.pay_by) - at);
  isReserved(town, order);
}
