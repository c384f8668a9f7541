/*
 * Takes a wish for a heritage day through price, answer and weather. One stored record holds the
 * whole state: price is undefined while the team has not answered, 0 once the request has lapsed,
 * and otherwise the sum; agreed then holds the guest's yes or no. The team and a timer both name
 * prices through priced. dayTripsWait turns open records into deadlines, and dayTripBoats turns
 * agreed ones into boats whose callbacks write a storm back into the same record.
 */
import { dayTripTakes, ON_WATER } from '../../../src/conditions/heritage/estimate';
import type { DayTrip, HeritageSite, OwnDayTrip, TripEstimate } from '../../../src/places/heritage/types';
import { peopleNote } from '../../../src/places/orders/booking-note';
import { momentOf, nice, townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import type { HeritageDay } from '../../../src/staff/planning/types';
import { keptIn, outing } from '../../../src/town/boats/may-go';
import { allowed, staffOnly } from '../../accounts/rights';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { day, flag, oneOf, text, texts, whole } from '../../asking/fields';
import { foreseen } from '../../boats/foreseen';
import { jettyOf } from '../../boats/kept-boats';
import type { CountedOn } from '../../concerned/kind';
import { playing } from '../../market/paying/playing';
import { noteTo } from '../../me/notes/notes';
import { SITES } from '../../sample/conditions/heritage/sites';
import { type Happening, waits } from '../../store/happenings';
import { nextId, type Town } from '../../store/town';
import { halfway, keyOf, tellTeam, type Waiting, withinDays } from '../../store/waiting';
import { townSea } from '../../town/conditions/forecast';

declare module '../../store/town' {
  interface Town {
    /** Days among the heritage sites that people asked for. */
    day_trips?: KeptDayTrip[];
  }
}

/** A day among the ruins that somebody has asked for. */
interface KeptDayTrip extends DayTrip {
  id: number;
  person: number;
  /**
   * The estimate from the moment of asking; priceOf counts with it later and does not work it out
   * again.
   */
  hours: number;
  made: number;
  /** What the team asks for it; 0 when it could not be arranged. */
  price?: number;
  /** What its guest has said to the price. */
  agreed?: boolean;
  /** The storm alone has taken it off. */
  kept_in?: true;
  /** When the team names its price. */
  due?: number;
}

export const dayTripRoutes: Routes = {
  'POST heritage-trip': (ask): { estimate: TripEstimate } => {
    const { id } = signedIn(ask);
    const slugs = texts(ask.body, 'sites', SITES.length);
    const sites = SITES.filter(({ slug }) => slugs.includes(slug));
    // An unknown slug finds no site, so two slugs with one of them unknown give 1 < 2 and the
    // whole wish is refused, not silently shortened.
    if (!sites.length || sites.length < slugs.length) refuse(400, 'Tick at least one place');
    const trip: DayTrip = {
      sites: slugs,
      boat: oneOf(ask.body, 'boat', ['', 'speed', 'dhow', 'slow']),
      date: day(ask.body, 'date') || refuse(400, 'Choose the day'),
      people: whole(ask.body, 'people', 1, 60),
      kind: oneOf(ask.body, 'kind', ['private', 'shared']),
      note: text(ask.body, 'note', 'dayTrip'),
    };
    if (trip.date < townDay()) refuse(400, 'Choose a day from today on');
    const estimate = dayTripTakes(sites, trip.boat);
    const { host, beat } = playing(ask.town);
    const made = Date.now();
    // With a silent host there is no due time, so the timer never prices the day and the team has
    // to; otherwise the price is due two beats after the asking.
    const kept: KeptDayTrip = {
      ...trip,
      id: nextId(ask.town),
      person: id,
      hours: estimate.hours,
      made,
      due: host === 'silent' ? undefined : made + 2 * beat,
    };
    // A new list is stored because tripsIn gives a loose empty one when the town has none yet:
    // pushing to that would lose the trip.
    ask.town.day_trips = [...tripsIn(ask.town), kept];
    const waiting = waitsFor(kept);
    tellTeam(ask.town, 'A heritage day is asked for', waiting, keyOf(waiting));
    return { estimate };
  },
  'GET me/heritage-days': (ask): { days: OwnDayTrip[] } => {
    const { id: person } = signedIn(ask);
    const own = tripsIn(ask.town).filter(trip => trip.person === person);
    // New trips go to the end of the list, so reversing shows the newest first. It reverses the
    // mapped copy, not the stored order.
    return { days: own.map(ownDay(ask.town)).reverse() };
  },
  'POST me/heritage-days/:id': ask => {
    const { id: person } = signedIn(ask);
    // The owner is part of the search, so somebody else's request gets the same 404 as one that
    // does not exist.
    const trip = tripsIn(ask.town).find(one => one.id === Number(ask.params.id) && one.person === person);
    if (!trip) return refuse(404, 'This request is not there any more');
    const yes = flag(ask.body, 'yes');
    // A missing price and a lapsed 0 both stop here. A no is final for the guest, while a yes can
    // still become a no until the day has passed.
    if (!trip.price || trip.agreed === false || trip.date < townDay())
      refuse(409, 'This heritage day is over or off');
    // A yes counts for the price that the guest saw: if they send 9000 and the team has since made
    // it 8000, they must look again. A no needs no such check, and a yes without a price is taken
    // for the present one.
    if (yes && (ask.body.price ?? trip.price) !== trip.price)
      refuse(409, 'The price has changed: look at it again');
    delete trip.kept_in;
    // Repeating the same answer succeeds but does not tell the team twice.
    if (trip.agreed === yes) return;
    trip.agreed = yes;
    tellTeam(ask.town, yes ? 'A heritage day is agreed' : 'A heritage day is off', waitsFor(trip));
  },
  'GET team/heritage-days': (ask): { days: HeritageDay[] } => {
    allowed(ask, staffOnly);
    return { days: tripsIn(ask.town).map(dayOf(ask.town)).reverse() };
  },
  'POST team/heritage-days/:id': ask => {
    allowed(ask, staffOnly);
    const trip = tripsIn(ask.town).find(({ id }) => id === Number(ask.params.id));
    if (!trip) return refuse(404, 'This request is not there any more');
    // A wrong price can be put right by whoever has seen it, until its guest has answered.
    const corrects = trip.price && trip.agreed === undefined && ask.body.was === trip.price;
    // A lapsed request has the price 0, which is not undefined and cannot be corrected, so it
    // stays closed. With 9000 stored, a correction must send 9000 as "was"; any other number means
    // that its sender saw an older price.
    if (trip.price !== undefined && !corrects) refuse(409, 'This has been answered already');
    // The lowest price is 1, since 0 already means that the request has lapsed.
    priced(ask.town, trip, whole(ask.body, 'price', 1, DEAREST));
  },
};

const DEAREST = 10_000_000;

const tripsIn = (town: Town): KeptDayTrip[] => town.day_trips ?? [];

const zonesOf = ({ sites }: KeptDayTrip): HeritageSite['zone'][] =>
  SITES.flatMap(({ slug, zone }) => (sites.includes(slug) ? zone : []));

/**
 * The names come in the order of SITES, whatever the order in which the guest ticked them.
 */
const sitesOf = ({ sites }: KeptDayTrip): string =>
  SITES.filter(({ slug }) => sites.includes(slug))
    .map(({ name }) => name)
    .join(', ');

const dayOf =
  (town: Town) =>
  (trip: KeptDayTrip): HeritageDay => {
    const { id, date, people, kind, boat, note, hours, price, agreed, person } = trip;
    const { name: who = '', phone = '' } = town.people.find(one => one.id === person) ?? {};
    // The calculated price goes beside the real one, so that the team has a figure to start from
    // even before a price is named.
    const usual = priceOf(trip);
    const sites = sitesOf(trip);
    return { id, sites, date, people, kind, boat, note, hours, price, agreed, usual, who, phone };
  };

const ownDay =
  (town: Town) =>
  (trip: KeptDayTrip): OwnDayTrip => {
    const { id, date, people, price, agreed } = trip;
    // dayTripBoats drops days that are not agreed or need no boat, so for those foreseen gets an
    // empty list.
    const [forecast, phone] = [foreseen(dayTripBoats(town, [trip])), town.desks.support ?? ''];
    return { id, sites: sitesOf(trip), date, people, price, agreed, forecast, phone };
  };

const endOf = ({ date }: KeptDayTrip): number => momentOf(`${date} 23:59`);

/**
 * The end of the day is the default limit; dayTripsWait passes an earlier one while the team still
 * owes a price.
 */
const waitsFor = (trip: KeptDayTrip, until = endOf(trip)): Waiting => {
  const { id, person, date, people, made } = trip;
  return {
    kind: 'day',
    code: id,
    person,
    what: joined(sitesOf(trip), nice(date), peopleNote(people)),
    since: made,
    link: LINK,
    remind: halfway(made, until),
    until,
    // Nobody named a price in time: 0 closes the request for the guest and the team alike.
    ends() {
      trip.price = 0;
      return '';
    },
  };
};

/** The price is known, and its guest has not said yes or no. */
const answered = (trip: KeptDayTrip): Waiting => ({
  ...waitsFor(trip),
  kind: 'reply',
  code: `heritage ${trip.id}`,
  asked: [trip.person],
  // This stands after the spread to replace the ends of waitsFor, which would wipe the named
  // price. Silence counts as a no here.
  ends() {
    trip.agreed = false;
    return '';
  },
});

/** Guests wait some days for the price, and then the team for them until their day is over. */
export const dayTripsWait = (town: Town): Waiting[] =>
  tripsIn(town).flatMap(trip => {
    // Each trip is in one wait at most: for the team while the price is undefined, for the guest
    // while a named price has no answer. Lapsed and answered trips give none.
    if (trip.price === undefined) return [waitsFor(trip, withinDays(endOf(trip), trip.made))];
    return trip.price && trip.agreed === undefined ? [answered(trip)] : [];
  });

/** The boats of the days to which their guests have said yes. */
export const dayTripBoats = (town: Town, trips = tripsIn(town)): CountedOn[] =>
  trips
    .filter(trip => (trip.agreed || trip.kept_in) && zonesOf(trip).some(zone => ON_WATER.includes(zone)))
    .map(trip => {
      const { date, boat, person } = trip;
      // One Pate site is enough to make Pate the destination, even when the day has other sites
      // too.
      const to = jettyOf(zonesOf(trip).includes('pate') ? 'pate' : 'manda-beach');
      const tells = (title: string, more?: string): void => {
        const body = joined(sitesOf(trip), nice(date), more);
        noteTo(town, { id: person }, { grp: 'bookings', title, body, link: LINK });
      };
      // Only a dhow is judged as a sailing boat; slow boats and no choice count as speed boats.
      const way = { ...outing(date), to, boat: boat === 'dhow' ? 'sail' : 'speed', pleasure: true } as const;
      return {
        leaves: momentOf(`${date} 08:00`),
        // The sea is read at each call, so a boat kept in hand follows a changed forecast.
        staysIn: () => keptIn(way, townSea(town), () => true),
        kept_in: trip.kept_in === true,
        // kept_in sets this apart from a guest's own no: the filter above keeps the trip in the
        // list although agreed is false, so that again can still bring it back. Without it the day
        // would stay off after the storm.
        off(why) {
          Object.assign(trip, { agreed: false, kept_in: true });
          tells('No boat goes on your heritage day: ask for another day', why);
          tellTeam(town, 'A heritage day is off', waitsFor(trip));
        },
        again() {
          // Both fields change together, so that the day is a plain yes again; the price was never
          // touched and still holds.
          Object.assign(trip, { agreed: true, kept_in: undefined });
          tells('Your heritage day takes place after all');
          tellTeam(town, 'A heritage day is agreed', waitsFor(trip));
        },
      };
    });

const LINK = '?go=heritage-days';

/** Shillings: the guide by the hour, lunch for each, and the boats by the hour. */
const GUIDE = 700;
const LUNCH = 800;
const BOAT: Record<DayTrip['boat'], number> = { '': 1500, speed: 2500, dhow: 1200, slow: 900 };

/** Who shares pays a part of the guide and the boat. */
const SHARED = 0.6;

function priceOf({ sites, boat, people, kind, hours }: KeptDayTrip): number {
  const onWater = SITES.some(({ slug, zone }) => sites.includes(slug) && zone !== 'town' && zone !== 'shela');
  // Sharing lowers the guide and the boat but not the lunch. For 2 people, 2.5 hours on the water,
  // shared, with no boat chosen: 2.5 × (700 + 1500) × 0.6 = 3300, plus 1600 for lunch, makes 4900.
  // A private day would cost 7100.
  const together = hours * (GUIDE + (onWater ? BOAT[boat] : 0)) * (kind === 'shared' ? SHARED : 1);
  return Math.round((together + LUNCH * people) / 100) * 100;
}

/** The team has put the day together and says what it costs. */
function priced(town: Town, trip: KeptDayTrip, price: number): void {
  // Clearing due takes the trip off the timer, which would otherwise put its own price over one
  // that the team named earlier.
  Object.assign(trip, { price, due: undefined });
  const { people, date, person } = trip;
  noteTo(
    town,
    { id: person },
    {
      grp: 'bookings',
      title: 'The price of your heritage day',
      body: `${money0(price)} for ${peopleNote(people)} on ${nice(date)}, with guide, lunch and any boat. Say yes or no in the app.`,
      link: LINK,
    },
  );
}

export const dayTripTimes: Happening = waits(
  town => town.day_trips,
  ({ due }) => due,
  (town, trip) => priced(town, trip, priceOf(trip)),
);
