/*
 * Lists, sells and edits packages. A package keeps only its texts, a percentage and the ids of its
 * listings, so its prices are worked out from the listings as they are now, for the day and party
 * asked about. Booking prices it again, shares that price among the things, tries every order
 * against a copy of the town, and only then enters them all and starts one payment. The team's
 * routes share one set of checks for what may go into a package.
 */
import type { Bundle, BundleBooked } from '../../../src/market/offers/types';
import { comesAtHour, comesToYou } from '../../../src/places/catalogue/buying';
import { V30_DATED } from '../../../src/places/categories/sections';
import { takesThem } from '../../../src/places/in-person';
import { MOST_PEOPLE } from '../../../src/places/limits';
import { unpaid } from '../../../src/places/orders/states';
import { termsOfBundle } from '../../../src/places/orders/terms';
import { type Guests, kidsAboard, quantityOf } from '../../../src/places/prices/price';
import { momentOf } from '../../../src/shell/calendar/dates';
import { kenyan } from '../../../src/shell/text/phone';
import { allowed, may, staffOnly } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { day, type Fields, text, typedWhole, whole } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { onSale } from '../../places/on-sale';
import { liveItem } from '../../places/places';
import { type Listing, nextId, type Town } from '../../store/town';
import { costOf } from '../booking/day-price';
import { fitTogether, leastNights } from '../booking/rooms';
import { kitchenOf, soldAs } from '../food/kitchens';
import { type KeptBundle, offersOf, ruleFor } from '../offers/deals';
import { place as enter, orderIn } from '../orders/new-order';
import { beingPaid, wishSent } from '../orders/own-unpaid';
import { paymentOf } from '../paying/order-payments';
import { asShown } from '../paying/shown-sum';
import { startPayment } from '../paying/together';

/** Packages: things of several businesses for one price, booked all or none. */

const thingsOf = (town: Town, { items }: KeptBundle): Listing[] =>
  items.flatMap(id => town.items.find(item => item.id === id && onSale(town, item)) ?? []);

/** One that has lost a thing is not offered any more. */
const isWhole = (town: Town, bundle: KeptBundle): boolean =>
  thingsOf(town, bundle).length === bundle.items.length;

/** Who comes, as the page says it. */
function guestsIn(said: Fields): Guests {
  // Children are part of `people`, so there can be no more of them than that: 4 people with 1
  // child are 3 who pay on a boat. Left out, the party is one person without children.
  const people = said.people ? typedWhole(said, 'people', 1, MOST_PEOPLE) : 1;
  return { people, kids: said.kids ? typedWhole(said, 'kids', 0, people) : 0 };
}

/** So much of a thing as that party takes: a place for each who pays, one boat, one night. */
function muchFor(thing: Listing, party: Guests) {
  // Four people with one child give 3 paid places and 1 child on a boat trip sold per person, but
  // 4 places and no child on land. The price and the order both come from here, so they count the
  // party alike.
  const sold = { ...soldAs(thing), unit: thing.unit, boat: thing.boat_id ?? undefined };
  const kids = kidsAboard(sold, party);
  return { qty: quantityOf(sold, { ...party, named: true }), people: party.people - kids, kids };
}

/** What each thing costs alone on a day; without one, today. */
const alone = (town: Town, things: readonly Listing[], date: string, party: Guests): number[] =>
  things.map(thing => costOf(town, thing, { ...muchFor(thing, party), date }));

const sum = (costs: readonly number[]): number => costs.reduce((all, cost) => all + cost, 0);

function bundleOf(town: Town, bundle: KeptBundle, date = '', party: Guests = { people: 1 }): Bundle {
  const { id, title, line, pct } = bundle;
  const things = thingsOf(town, bundle);
  const full = sum(alone(town, things, date, party));
  // `hour` is true only where the listing has no times of its own and the guest has to name one;
  // with fixed times the page offers `times` instead.
  const items = things.map(thing => {
    const { id: item, title: name, unit, more = {} } = thing;
    return {
      id: item,
      title: name,
      times: more.times,
      hour:
        (!more.times?.length &&
          (takesThem({ ...soldAs(thing), unit }) === 'visit' || comesAtHour(more, unit))) ||
        undefined,
      comes: comesToYou(more) || undefined,
      rule: ruleFor(town, thing),
    };
  });
  // The discount is taken once from the sum, not from each thing, and rounded to a whole number:
  // 2400 at 10 per cent gives 2160. `partsOf` later divides exactly this number.
  return { id, title, line, pct, full, items, price: Math.round((full * (100 - pct)) / 100) };
}

/** Divides a price by what each thing costs alone; the parts add up to it exactly. */
function partsOf(price: number, costs: readonly number[]): number[] {
  const full = sum(costs);
  let before = 0;
  let given = 0;
  // Rounds the running total, not each part, so errors never pile up. A price of 100 over costs 1,
  // 1, 1 reaches 33, 67 and 100, which gives parts of 33, 34 and 33. The costs must not add up to
  // zero, as their sum is the divisor.
  return costs.map(cost => {
    before += cost;
    const upToHere = Math.round((price * before) / full);
    const part = upToHere - given;
    given = upToHere;
    return part;
  });
}

/**
 * The highest discount in per cent, so a tenth of the full price is the least a package can cost,
 * before rounding.
 */
const MOST = 90;

/** When a thing of a package begins: at the hour that was chosen for it, else at the first that is still to come. */
function timeOf({ id, more }: Listing, day: string, chosen: unknown): string | undefined {
  // `chosen` comes straight from the request and may be missing; it then turns into the word
  // "undefined", which fails the pattern below and leads to the default.
  const said = String((chosen as Record<string, unknown> | undefined)?.[id]);
  // An hour that is no longer there is told before anybody pays.
  if (/^\d\d:\d\d$/.test(said)) return said;
  // With 08:00 and 16:30 on offer, noon of the same day gives 16:30. Nothing comes back when the
  // listing has no times or all have passed.
  return more?.times?.find(time => momentOf(`${day} ${time}`) > Date.now());
}

/**
 * In the list, the team's extra fields are spread first and the plain package over them. The other
 * way round, the team would see prices for one person today, whatever day and party it asked for.
 */
export const bundleRoutes: Routes = {
  'GET bundles': (ask): Bundle[] =>
    offersOf(ask.town)
      .bundles.filter(bundle => isWhole(ask.town, bundle))
      .map(bundle => ({
        ...(may(ask, staffOnly) && forTeam(ask.town, bundle)),
        ...bundleOf(ask.town, bundle, day(ask.query, 'date'), guestsIn(ask.query)),
      })),

  'POST bundles/:id/book': (ask): BundleBooked => {
    const { town, body, params } = ask;
    const person = signedIn(ask);
    const bundle = offersOf(town).bundles.find(({ id }) => id === Number(params.id));
    if (!bundle || !isWhole(town, bundle)) return refuse(404, 'This package is not offered any more');
    const date_for = day(body, 'date_for');
    const things = thingsOf(town, bundle);
    // A day is demanded only when at least one thing is of a dated category; other packages can be
    // booked without.
    if (!date_for && things.some(({ cat }) => V30_DATED.includes(cat))) refuse(400, 'Pick a day first');
    const party = guestsIn(body);
    // Priced again from the town for this day and party, so the amount charged never comes from
    // the request.
    const now = bundleOf(town, bundle, date_for, party);
    asShown(ask, termsOfBundle(now));
    const parts = partsOf(now.price, alone(town, things, date_for, party));
    const sent = wishSent({ ...body, bundle: bundle.id });
    // The same wish sent again while its orders are still being paid finds those orders. The loop
    // and the entering are then skipped, so pressing twice does not book twice.
    const orders = beingPaid(town, person.id, sent);
    const isKnown = orders.length > 0;
    // Each is looked at before the first of them is booked, and has a place beside the others.
    for (const [i, thing] of isKnown ? [] : things.entries()) {
      const time = timeOf(thing, date_for, body.times);
      // Only things that come to the guest get the address; the others are booked without it.
      const place = comesToYou(thing.more ?? {}) ? text(body, 'place') : '';
      const { qty, people, kids } = muchFor(thing, party);
      const facts = { time, place, people: party.people > 1 ? people : undefined, kids, note: bundle.title };
      const wish = { item_id: thing.id, qty, people, date_for, facts };
      // Orders of this package made so far are shown as paid in a copy of the town, so that they
      // take up their room when the next one is checked. Two trips of one boat at crossing hours
      // are refused this way. The town itself is unchanged until every thing has passed.
      const others = orders.map(order => ({ ...order, status: 'paid' as const }));
      const beside = { ...town, orders: [...town.orders, ...others] };
      const order = orderIn({ ...ask, town: beside, body: wish }, person);
      // The guest pays the share, while `alone` keeps the undiscounted price for the day something
      // is taken out of the package. `wish` is what a repeated request is recognised by.
      orders.push({ ...order, amount: parts[i]!, alone: order.amount, wish: sent });
    }
    const codes = orders.map(({ code }) => code);
    // Each order carries the codes of all, its own included, which is why this waits until the
    // last one has been made.
    if (!isKnown) for (const order of orders) enter(town, Object.assign(order, { together: codes }));
    const phone = kenyan(person.phone);
    // Without a Kenyan number, or when a known order is no longer unpaid, no new payment is
    // started and the answer has no code.
    if (!phone || !orders.every(unpaid))
      return { message: 'Booked. It waits for its payment under “To pay”.', orders: codes };
    const { message, code } = paymentOf(startPayment(ask, orders, { phone }));
    return { message, code, orders: codes };
  },

  'POST team/bundles': ask => {
    allowed(ask, staffOnly);
    const { town } = ask;
    const offers = offersOf(town);
    // `written` runs before `nextId`, so a refused package takes no id.
    town.offers = { ...offers, bundles: [...offers.bundles, { ...written(ask), id: nextId(town) }] };
  },
  'PATCH team/bundles/:id': (ask): Bundle => {
    allowed(ask, staffOnly);
    const { town, params } = ask;
    // Unlike booking, this does not ask whether the package is whole, so the team can still mend
    // one that has lost a thing.
    const bundle =
      offersOf(town).bundles.find(({ id }) => id === Number(params.id)) ??
      refuse(404, 'This package is not offered any more');
    // Must come before the change: a mark from before somebody else's edit is refused here, and
    // nothing is overwritten.
    stillAs(ask.body, { ...forTeam(town, bundle), items: bundle.items }, bundle);
    return forTeam(town, Object.assign(bundle, written(ask)));
  },
};

/**
 * `ids` holds all that was ticked, also things no longer on sale, while `items` shows only those
 * that are.
 */
const forTeam = (town: Town, bundle: KeptBundle): Bundle =>
  marked({ ...bundleOf(town, bundle), ids: bundle.items }, bundle);

function written({ town, body }: Ask): Omit<KeptBundle, 'id'> {
  // Ticking a listing twice counts once, and anything but a list counts as nothing ticked, which
  // the next check refuses.
  const ids = Array.isArray(body.items) ? [...new Set(body.items)] : [];
  const items = ids.map(id => liveItem(town, id));
  if (items.length < 2) refuse(400, 'Tick at least two listings');
  // One payment covers everything, so nothing may wait for a seller's answer, lack a price or
  // belong to a kitchen.
  if (items.some(item => !item.price || item.book_type !== 'instant' || kitchenOf(town, item)))
    refuse(400, 'Only what has a price and is booked at once can be in a package');
  // A package buys a single night of a house, so one with a longer least stay could not be booked
  // through it.
  if (items.some(item => leastNights(item) > 1))
    refuse(400, 'Only a house that is let for a single night can be in a package');
  if (!fitTogether(town, items))
    refuse(400, 'Two of these are one boat at the same hour, or one house: nobody can have both');
  // The ids are taken from the listings that were found, not from the request.
  return {
    title: text(body, 'title') || refuse(400, 'Give the package a title'),
    line: text(body, 'line'),
    pct: whole(body, 'pct', 0, MOST),
    items: items.map(({ id }) => id),
  };
}
