/*
 * Serves the trips that several businesses offer together, to guests and to the businesses
 * themselves. A business says yes or no to its own part; once all have agreed and are live, isOpen
 * lets the trip be listed and joined. Joining checks the room, works out the price from the stored
 * parts and goes on to payPlaces, while calling off goes through partOff. All of it works on the
 * records in town.partner_trips, which tripsOf fills when no trip lies ahead.
 */
import type { Payment } from '../../../src/market/types';
import type { Giving, SharedTrip, SharedTripRow, TripAsks } from '../../../src/plan/shared-trips/types';
import { add, daysBetween, townDay } from '../../../src/shell/calendar/dates';
import { kenyan } from '../../../src/shell/text/phone';
import { ownBusiness } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { flag, text, whole } from '../../asking/fields';
import { withoutFee } from '../../business/ledger/fee';
import { isVetted } from '../../business/papers/papers';
import { toldOf } from '../../concerned/took-place/proof';
import { promptAnswer } from '../../market/paying/prompts';
import { GIVING, putTripsTogether } from '../../sample/plan/sample-partner-trips';
import type { Business, Town } from '../../store/town';
import { payPlaces } from '../group-trips/pay-places';
import { joinedOn, ownPlaces, placesLeft } from '../group-trips/places';
import { codeOf, GIVES, guestsOf, isAhead, partOff } from './booked-parts';
import type { KeptPart, KeptPartnerTrip } from './kept-partner-trips';
import { noRoom } from './room';

/** Trips that several businesses make cheaper together. They open when every business has said yes. */

function tripsOf(town: Town): KeptPartnerTrip[] {
  // A trip that starts today no longer counts as ahead. The list is read again from the town
  // below, since putTripsTogether works on the town itself.
  const ahead = town.partner_trips?.some(({ starts }) => starts > townDay());
  if (!ahead) putTripsTogether(town);
  return town.partner_trips!;
}

/** New guests can join: all its businesses have said yes, and none of them has closed since. */
const isOpen = (town: Town, { parts, off, starts }: KeptPartnerTrip): boolean =>
  !off &&
  starts > townDay() &&
  parts.every(({ agreed, business }) => agreed && businessWith(town, business)?.status === 'live');

/**
 * The price for one guest over all parts: partner prices of 3,000 and 1,500 make 4,500, and
 * joining for two people costs 9,000.
 */
const total = (parts: readonly KeptPart[], price: 'normal' | 'partner'): number =>
  parts.reduce((sum, part) => sum + part[price], 0);

/**
 * Both the first and the last day count: from the 10th to the 12th is two days apart, so three
 * days. A business with two parts is one provider. With 20,000 as the normal price and 17,000
 * here, save_pct is 15.
 */
function row(town: Town, trip: KeptPartnerTrip): SharedTripRow {
  const { token, title, photo, starts, ends, parts } = trip;
  const [normal, price] = [total(parts, 'normal'), total(parts, 'partner')];
  return {
    token,
    title,
    photo,
    normal,
    price,
    start: starts,
    days: daysBetween(starts, ends) + 1,
    providers: new Set(parts.map(({ business }) => business)).size,
    left: placesLeft(town, trip),
    save_pct: Math.round((100 * (normal - price)) / normal),
  };
}

const businessWith = (town: Town, slug: string): Business | undefined =>
  town.businesses.find(one => one.slug === slug);

/**
 * Builds on row, but leaves out the number of providers, as the parts name them. Phone numbers are
 * filled in only for somebody who has places on this trip.
 */
function told({ town, person }: Ask, trip: KeptPartnerTrip): SharedTrip {
  const { providers: _, ...open } = row(town, trip);
  const { intro, parts, ends, min } = trip;
  const own = ownPlaces(town, trip, person);
  const taken = joinedOn(town, trip);
  return {
    ...open,
    intro,
    min,
    taken,
    end: ends,
    save: open.normal - open.price,
    going: taken >= min,
    parts: parts.map(({ day, what, business: slug, time, where, normal, partner }) => {
      // The business may be gone from the town: then its name is empty, it has no phone or slug,
      // and it is not vetted. One that is there but not live keeps its name and loses only the
      // slug.
      const business = businessWith(town, slug);
      const on_app = business?.status === 'live';
      return {
        day,
        what,
        time,
        where,
        by: business?.name ?? '',
        phone: own && business ? business.phone || business.whatsapp : undefined,
        slug: on_app ? slug : undefined,
        on_app,
        vetted: business !== undefined && isVetted(business),
        normal,
        guest: partner,
      };
    }),
    community: parts.some(({ give }) => give)
      ? {
          line: 'Part of your money goes to work in the town.',
          causes: GIVING.causes.map(({ name }) => name),
        }
      : null,
    mine: own ? { people: own.people, status: 'Paid', ...toldOf(town, ['places', own], 'guest') } : null,
  };
}

/**
 * Somebody with places still finds the trip when it is no longer open; for others it is then a
 * 404. So finding a trip here does not mean that it can be joined.
 */
const tripWith = (ask: Ask): KeptPartnerTrip =>
  tripsOf(ask.town).find(
    trip =>
      trip.token === ask.params.token &&
      (isOpen(ask.town, trip) || ownPlaces(ask.town, trip, ask.person) !== undefined),
  ) ?? refuse(404, 'This trip is not listed any more');

export const partnerTripRoutes: Routes = {
  'GET shared-trips': ({ town }): SharedTripRow[] =>
    tripsOf(town)
      .filter(trip => isOpen(town, trip))
      .map(trip => row(town, trip)),
  'GET shared-trips/:token': (ask): SharedTrip => told(ask, tripWith(ask)),
  'GET giving': (): Giving => GIVING,

  'POST shared-trips/:token/join': (ask): { total: number; pay: Payment } => {
    const { town, body } = ask;
    const { id: person } = signedIn(ask);
    const trip = tripWith(ask);
    // Needed although tripWith has found the trip, because it also finds closed ones for those who
    // have places.
    if (!isOpen(town, trip)) refuse(409, 'Nobody can join this trip any more');
    const people = whole(body, 'people', 1, 60);
    const phone = kenyan(text(body, 'phone')) || refuse(400, 'Add a Kenyan phone number for M-Pesa');
    // Asked before the payment is started, so that nobody is prompted to pay for a trip whose
    // businesses lack room. The text says why and is passed on as it is.
    const full = noRoom(town, trip, people);
    if (full) refuse(409, full);
    // Worked out from the stored parts; nothing that the phone says about the price is used.
    const amount = people * total(trip.parts, 'partner');
    const had = body.had ? whole(body, 'had', 0, 500) : undefined;
    const places = { trip: trip.id, person, people, had, amount, paid: amount, link: `?trip=${trip.token}` };
    return { total: amount, pay: promptAnswer(payPlaces(ask, trip, phone, places)) };
  },

  'GET provider/shared-trips': (ask): TripAsks => {
    const own = ownBusiness(ask);
    const asking = tripsOf(ask.town).filter(
      ({ off, starts, parts }) =>
        !off && starts > townDay() && parts.some(({ business }) => business === own.slug),
    );
    return { give_pct: GIVES, list: asking.map(trip => asked(ask.town, trip, own)) };
  },
  'POST provider/shared-trips/:id': ask => {
    const own = ownBusiness(ask);
    const trip = tripsOf(ask.town).find(({ id }) => id === Number(ask.params.id));
    // i counts in the full list of parts, as asked hands it out, not among the parts of this
    // business. An index past the end finds no part and ends in the 404 below.
    const part = trip?.parts[whole(ask.body, 'i', 0, 99)];
    if (!trip || part?.business !== own.slug) return refuse(404, 'This trip does not ask for you');
    const agreed = flag(ask.body, 'ok');
    // Only taking back an earlier yes is refused once people have joined; repeating a no goes
    // through.
    if (!agreed && part.agreed && joinedOn(ask.town, trip))
      refuse(409, 'People have joined this trip: cancel it in your bookings');
    // Those who have joined were told of it.
    const promised = part.give && joinedOn(ask.town, trip) > 0;
    // A no always clears give as well. Once guests have joined, a part that gives goes on giving
    // while it is agreed, even if the business now sends give as false.
    Object.assign(part, { agreed, give: agreed && (promised || flag(ask.body, 'give')) });
  },
  /** One of its businesses cannot come: all of them and their guests are told. */
  'POST provider/shared-trips/:id/off': ask => {
    const { town, body } = ask;
    const { slug } = ownBusiness(ask, 'bookings');
    const trip = town.partner_trips?.find(({ id }) => id === Number(ask.params.id));
    const own = trip?.parts.filter(({ business }) => business === slug) ?? [];
    if (!trip || !own.length) return refuse(404, 'This trip does not ask for you');
    // With a code only the part that it belongs to is meant; without one, all parts of this
    // business are looked at. The index in trip.parts matters, since codeOf counts by it.
    const asked = body.code
      ? own.filter(part => codeOf(trip.id, trip.parts.indexOf(part)) === body.code)
      : own;
    // Only the first part that is still ahead is handed to partOff, in the order in which the trip
    // lists them.
    const part =
      asked.find(one => isAhead(trip, one)) ?? refuse(409, 'This trip cannot be cancelled any more');
    partOff(town, trip, part, signedIn(ask).id);
  },
};

/**
 * Shows a trip to one of its businesses: the others by name, or by slug if they are gone, and its
 * own parts in full. Day 3 of a trip that starts on 2026-12-10 becomes 2026-12-12, and a normal
 * price of 4,000 with 3,000 for partners gives an off of 25.
 */
function asked(town: Town, trip: KeptPartnerTrip, own: Business): TripAsks['list'][number] {
  const { id, title, starts, min, max, parts } = trip;
  const others = new Set(parts.map(({ business }) => business).filter(slug => slug !== own.slug));
  return {
    id,
    title,
    going: trip.goes ? { people: joinedOn(town, trip), guests: guestsOf(town, trip) } : undefined,
    min,
    max,
    start: starts,
    with: [...others].map(slug => businessWith(town, slug)?.name ?? slug),
    mine: parts.flatMap(({ business, what, day, time, where, normal, partner, agreed, give }, i) =>
      business === own.slug
        ? {
            i,
            what,
            day: add(starts, day - 1),
            time,
            where,
            normal,
            partner,
            gets: withoutFee(partner),
            agreed,
            give,
            off: Math.round((100 * (normal - partner)) / normal),
          }
        : [],
    ),
  };
}
