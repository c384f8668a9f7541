/*
 * Keeps catches of fish on sale from the moment they are announced until they are no longer fresh.
 * A catch is two records made together by landed: the catch itself in town.catches, with its hour
 * and state, and an unlisted listing that holds price and stock, found again through fishOf.
 * Buyers reserve kilos while it is at sea; such an order carries lands until comesAshore removes
 * it and opens the time to pay. That happens when the fisherman says so, or through fishTimes,
 * which asks him at the expected hour. Each move of the hour has to reach the catch and its
 * waiting orders alike.
 */
import type { Catch } from '../../../src/market/fish/types';
import type { Order } from '../../../src/market/types';
import { isUnderWay } from '../../../src/places/orders/states';
import { moment, momentOf, townDay, townTime } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import { allowed, businessesOf, ownBusiness, staffOnly } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf, text, whole } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { noteTo, tellOwners } from '../../me/notes/notes';
import { ownUpload } from '../../media/uploads';
import { type Happening, waits } from '../../store/happenings';
import { type Business, isHere, type Listing, nextId, type Town } from '../../store/town';
import { keptFor, stockLeft } from '../booking/stock';
import { addUnlisted, type KeptOrder } from '../orders/kept-order';
import { newOrder } from '../orders/new-order';
import { tellHow } from '../orders/order-notes';
import { accepted, awaitPayment, orderOf } from '../orders/orders';
import { playing } from '../paying/playing';
import { FRESH, HOUR, isFresh, KEPT, type KeptCatch, LANDED } from './fresh';

/**
 * The preorder route sets this field and fishLands deletes it. While it is there, the order is a
 * reservation that waits for its boat; an order paid ahead is found by waitFor through isUnderWay
 * instead.
 */
declare module '../orders/kept-order' {
  interface KeptOrder {
    /** Reserved fish: when it is landed, and can be paid. */
    lands?: number;
  }
}

/** Fish is sold by the kilo, also while it still swims. */

const isOffered = (one: KeptCatch): boolean => !one.closed && isFresh(one);

/** The fresh fish that has come ashore since then. */
export const landedSince = (town: Town, then: number): KeptCatch[] =>
  (town.catches ?? []).filter(one => isOffered(one) && one.landed && one.lands > then);

export const catchRoutes: Routes = {
  'GET catches': ({ town, person }): Catch[] => {
    // Without a person there are no own businesses, so a visitor sees only what is on offer, and
    // gets no mark.
    const own = person ? businessesOf(town, person) : [];
    // What is sold out at sea still has to land: its fisherman says when.
    const isAwaited = (one: KeptCatch): boolean =>
      !one.landed &&
      isFresh(one) &&
      isOwn(own, fishOf(town, one)) &&
      waitFor(town, fishOf(town, one)).length > 0;
    // The turn is worked out once for each catch, before sorting. The group decides first, and the
    // hour only within the same group.
    return (town.catches ?? [])
      .filter(one => (isOffered(one) || isAwaited(one)) && isHere(town, fishOf(town, one)))
      .map(one => ({ one, turn: turnOf(one) }))
      .sort((a, b) => a.turn[0] - b.turn[0] || a.turn[1] - b.turn[1])
      .map(({ one }) => catchOf(town, one, own));
  },
  'POST catches': (ask): Catch => {
    const { town, body } = ask;
    const business = ownBusiness(ask);
    const ready = momentOf(text(body, 'ready_at'));
    // Written as "not later than" so that an hour that is no number is refused too. An hour up to
    // 14 hours back is accepted: fish said to be ready two hours ago goes on sale as landed.
    if (!(ready > Date.now() - FRESH)) refuse(400, 'Choose when the fish is ready');
    const kept = landed(town, business, {
      species: text(body, 'species') || refuse(400, 'Name the fish'),
      kg: whole(body, 'kg', 1, 2000),
      price: whole(body, 'price_kg', 50, 100_000),
      landing: text(body, 'landing') || refuse(400, 'Say where it lands'),
      photo: body.photo ? ownUpload(ask, body.photo, 'photo') : '',
      lands: ready,
    });
    // With the business passed as its own, the answer has mine set and carries the mark that the
    // later route asks for.
    const shown = catchOf(town, kept, [business]);
    const news = joined(
      shown.species,
      `${money0(shown.price_kg)}/kg`,
      shown.landing,
      moment(townTime(ready)),
    );
    for (const one of town.people.filter(({ alerts }) => alerts?.includes('fish')))
      noteTo(town, one, { grp: 'zandrel', title: 'Fresh fish', body: news, link: '?go=fish' });
    return shown;
  },
  /** The team takes fish into the cold room, where anybody can buy it at once. */
  'POST catch': ask => {
    allowed(ask, staffOnly);
    const { town, body } = ask;
    const business =
      town.businesses.find(({ id }) => id === body.provider_id) ?? refuse(404, 'No business has this number');
    const kg = body.kg;
    // The scale may give fractions, so this takes any number from 1 to 2000, and the comparison is
    // turned round to refuse NaN as well. With 12.6 kg weighed, 12 go on sale, while the note to
    // the owners says 12.6.
    if (typeof kg !== 'number' || !(kg >= 1 && kg <= 2000)) return refuse(400, 'Weigh at least one kilo');
    const kept = landed(town, business, {
      species: text(body, 'species') || refuse(400, 'Name the fish'),
      // It is sold by the whole kilo.
      kg: Math.floor(kg),
      price: whole(body, 'price_kg', 50, 100_000),
      landing: 'Cold room',
      photo: '',
      lands: Date.now(),
    });
    Object.assign(kept, { boat: text(body, 'boat'), grade: oneOf(body, 'grade', ['A', 'B']) });
    const news = `${text(body, 'species')} · ${kg} kg`;
    tellOwners(town, business, 'Your fish is in the cold room', news, '?go=fish');
  },
  'POST catches/:id/close': ask => {
    const { kept, item } = ownCatch(ask);
    // Buyers no longer see it and fishTimes no longer asks about it. Its fisherman still finds it
    // in his list while it is at sea and somebody waits, because isAwaited does not look at
    // closed.
    kept.closed = true;
    // Whoever has reserved some still gets it.
    item.more!.stock = keptFor(ask.town, item, 0);
  },
  /** It has come ashore before its hour, or after it. */
  'POST catches/:id/landed': (ask): { told: number } => {
    const { kept, item } = ownCatch(ask);
    // Saying it twice does no harm: the second time nobody is told, and the landing hour stays as
    // it was.
    return { told: kept.landed ? 0 : comesAshore(ask.town, kept, item) };
  },
  /** It is still at sea. */
  'POST catches/:id/later': (ask): { ready_at: string; told: number } => {
    const { kept, item } = ownCatch(ask);
    if (kept.landed) refuse(409, 'This fish has landed already');
    // Two who wait for the same boat say it once.
    stillAs(ask.body, {}, kept.lands, 'It has changed since you looked at it');
    const waiting = waitFor(ask.town, item);
    // The new hour counts from the expected one or from now, whichever is later. Expected at 15:00
    // and put off at 14:30, it becomes 16:00; put off at 17:00, it becomes 18:00. Clearing asked
    // lets fishTimes ask again at the new hour.
    Object.assign(kept, { lands: Math.max(kept.lands, Date.now()) + HOUR, asked: undefined });
    const ready_at = townTime(kept.lands);
    for (const order of waiting) {
      // Only a reservation has its hold and message moved. An order paid ahead has no lands, and
      // gets just the new hour and the note.
      if (order.lands)
        Object.assign(order, { lands: kept.lands, held: kept.lands + KEPT, message: payWhen(kept) });
      if (order.fish) order.fish.ready_at = ready_at;
      tellHow(ask.town, order, 'Your fish comes later', moment(ready_at));
    }
    return { ready_at, told: waiting.length };
  },
  'POST catches/:id/preorder': (ask): { order: Order } => {
    const person = signedIn(ask);
    // Not ownCatch, since here a buyer asks and not the fisherman.
    const kept = catchWith(ask);
    const { item, lands, closed, landed: ashore } = kept;
    if (closed) refuse(409, 'This catch is sold out');
    if (ashore) refuse(409, 'It has landed — buy it under Fresh fish');
    // The kilos are handed on as the quantity of an ordinary order for the listing, so
    // reservations and purchases draw on the same stock.
    const order = newOrder({ ...ask, body: { item_id: item, qty: whole(ask.body, 'kg', 1, 500) } }, person);
    // The hold runs from the landing, not from now: fish expected at 15:00 is held until 21:00.
    Object.assign(order, { status: 'requested', lands, held: lands + KEPT, message: payWhen(kept) });
    return { order: orderOf(ask.town, order) };
  },
};

/** Today's fish comes first, the freshest before what still lands; then yesterday's, then tomorrow's. */
function turnOf({ lands, landed }: KeptCatch): [group: number, within: number] {
  const today = townTime(lands).slice(0, 10) === townDay();
  // Groups are 0 for today's fish ashore, 1 for today's at sea, 2 for another day's ashore and 3
  // for another day's at sea. The minus sign puts the latest landing first, while fish at sea goes
  // by the earliest hour.
  return [(today ? 0 : 2) + (landed ? 0 : 1), landed ? -lands : lands];
}

/**
 * An id that is no number becomes NaN, which equals nothing, and so ends in the same 404.
 */
const catchWith = ({ town, params }: Ask): KeptCatch =>
  town.catches?.find(({ id }) => id === Number(params.id)) ?? refuse(404, 'This catch is not here any more');

const isOwn = (own: readonly Business[], { business }: Listing): boolean =>
  own.some(({ id }) => id === business);

/** A catch in the hands of its fisherman. */
function ownCatch(ask: Ask): { kept: KeptCatch; item: Listing } {
  const kept = catchWith(ask);
  const item = fishOf(ask.town, kept);
  // The catch is looked up first, so an unknown one gives 404 to everybody, and 403 is left for a
  // catch that belongs to another business.
  if (!isOwn(businessesOf(ask.town, signedIn(ask)), item))
    refuse(403, 'Only the fisherman can change this catch');
  return { kept, item };
}

/** Who has reserved some, or paid for it, and waits until it lands. */
const waitFor = ({ orders }: Town, { id }: Listing): KeptOrder[] =>
  orders.filter(order => order.item.id === id && (order.lands || isUnderWay(order)));

/**
 * Reads the hour of the catch as it is now, so the later route has to move lands before it calls
 * this.
 */
const payWhen = ({ lands }: KeptCatch): string => `You pay when it has landed, expected ${townTime(lands)}`;

/**
 * Relies on landed having made the listing along with the catch. A listing removed by itself would
 * leave its catch without price, title or owner.
 */
const fishOf = (town: Town, { item }: KeptCatch): Listing => town.unlisted!.find(({ id }) => id === item)!;

function catchOf(town: Town, kept: KeptCatch, own: Business[]): Catch {
  const item = fishOf(town, kept);
  const name = town.businesses.find(({ id }) => id === item.business)?.name ?? '';
  const mine = isOwn(own, item);
  const shown = {
    id: kept.id,
    item_id: item.id,
    species: item.title,
    by: { name },
    photo: item.photos?.[0] ?? '',
    landing: kept.landing,
    ready_at: townTime(kept.lands),
    landed: kept.landed === true,
    price_kg: item.price,
    left_kg: stockLeft(town, item) ?? null,
    boat: kept.boat || undefined,
    grade: kept.grade,
    mine,
  };
  // The mark is made from the expected hour, the same value that the later route compares, so it
  // goes stale as soon as the hour moves.
  return mine ? marked(shown, kept.lands) : shown;
}

/**
 * What both ways of selling have in common. Despite the name, lands may still be ahead.
 */
interface Landed {
  species: string;
  kg: number;
  price: number;
  landing: string;
  photo: string;
  lands: number;
}

/** Puts a catch on sale. */
export function landed(
  town: Town,
  { id: business, area, lat, lng }: Business,
  { species, kg, price, landing, photo, lands }: Landed,
): KeptCatch {
  // The listing comes first because the catch needs its id.
  const item = addUnlisted(town, {
    business,
    title: species,
    cat: 'food',
    price,
    unit: 'kg',
    area,
    lat,
    lng,
    ref: null,
    photos: photo ? [photo] : [],
    more: { stock: kg },
  });
  // Either true or left out, never false. Fish for the cold room is given the present moment as
  // its hour, and so counts as ashore at once.
  const ashore = lands <= Date.now() || undefined;
  const kept: KeptCatch = { id: nextId(town), item: item.id, landing, lands, landed: ashore };
  town.catches = [...(town.catches ?? []), kept];
  return kept;
}

/** A catch is there: whoever has reserved some can pay now. Gives how many that are. */
function comesAshore(town: Town, kept: KeptCatch, item: Listing): number {
  // Collected before anything changes, because fishLands deletes the field by which waitFor knows
  // a reservation. The number given back also counts those who had paid ahead.
  const waiting = waitFor(town, item);
  // The expected hour gives way to the real one, so the 14 hours of freshness start at the
  // landing.
  Object.assign(kept, { landed: true, lands: Date.now() });
  for (const order of town.orders)
    if (order.item.id === item.id && order.fish) order.fish.ready_at = townTime(kept.lands);
  for (const order of waiting)
    if (order.lands) fishLands(town, order, kept.lands);
    else if (order.status === 'paid') accepted(town, order, kept.lands);
  return waiting.length;
}

/**
 * Lets a reservation go on to payment, with 6 hours from the landing to pay. One that is no longer
 * requested only loses its waiting hour and message, and its buyer hears nothing.
 */
function fishLands(town: Town, order: KeptOrder, at: number): void {
  delete order.lands;
  order.message = null;
  if (order.status !== 'requested') return;
  awaitPayment(town, order, at, KEPT);
  tellHow(town, order, 'Your fish has landed — pay and collect it');
}

/** At the hour that was given for a catch its fisherman is asked; where nobody is at the phone, the practice town brings it. */
function isExpected(town: Town, kept: KeptCatch): void {
  // Set before anything else, so that fishTimes does not ask again for the same hour.
  kept.asked = true;
  const item = fishOf(town, kept);
  const business = town.businesses.find(({ id }) => id === item.business);
  if (!business?.owners.length && playing(town).host === 'accepts') comesAshore(town, kept, item);
  else if (business)
    tellOwners(town, business, 'Has your fish landed?', item.title, LANDED, {
      about: `fish ${item.id}`,
      holds: 'now',
    });
}

/**
 * The hour at which isExpected is due. Undefined means there is nothing to wait for: the fish is
 * ashore, its fisherman has been asked, or the catch is closed.
 */
export const fishTimes: Happening = waits(
  town => town.catches,
  ({ lands, landed: ashore, asked, closed }) => (ashore || asked || closed ? undefined : lands),
  isExpected,
);
