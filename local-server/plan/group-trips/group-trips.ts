/*
 * Answers the requests about trips that strangers book together, for guests and for staff. Every
 * route reaches its trip through the list that the town keeps, and a guest's view leaves out the
 * fields that only the team needs. Joining works out the group, the parts still to be paid and the
 * sum, then hands a finished record to the payment prompt instead of booking it here. An edit by
 * staff is checked whole before it touches the trip, and afterwards the people on it may be asked
 * whether they still come. They answer that through a route of their own.
 */
import { MOST_PEOPLE } from '../../../src/places/limits';
import type {
  BookedTrip,
  GroupTrip,
  TripDayText,
  TripEdit,
  TripJoined,
  TripKind,
  TripPart,
  TripPerson,
} from '../../../src/plan/group-trips/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { kenyan } from '../../../src/shell/text/phone';
import { allowed, may, staffOnly } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { secret } from '../../asking/codes';
import { day, type Fields, flag, oneOf, record, records, text, texts, whole } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { toldOf } from '../../concerned/took-place/proof';
import { promptAnswer } from '../../market/paying/prompts';
import { isDue } from '../../market/paying/sent-back';
import { sampleTrips } from '../../sample/plan/sample-trips';
import type { Town } from '../../store/town';
import { payPlaces, payRest } from './pay-places';
import {
  answered,
  asItWas,
  askedFor,
  asksAgain,
  comesNot,
  decidesFor,
  type Filling,
  isOver,
  joinedOn,
  type KeptPlaces,
  ownPlaces,
  placesLeft,
  placesOn,
  renewed,
  slugOf,
  standsAs,
  stillCome,
  tripWithId,
} from './places';

/**
 * Merges the list into the store's own type. It can be missing until tripsOf has filled it, so the
 * routes here read it through tripsOf.
 */
declare module '../../store/town' {
  interface Town {
    /** Trips that strangers take together. */
    group_trips?: KeptGroupTrip[];
  }
}

/** Open trips to the town: staff publish them, guests join with their party and invite friends. */

export interface KeptGroupTrip extends Filling, Omit<GroupTrip, 'joined' | 'left' | 'group' | 'mine'> {
  /**
   * Required here: a trip of one day carries its first day as its last, as edited fills it in.
   */
  ends: string;
}

/**
 * Gives the kept list as it is while at least one trip, whatever its status, starts after today.
 * With none ahead, or no list yet, the list is made anew from the samples and stored, so even a
 * reading request can change the town.
 */
function tripsOf(town: Town): KeptGroupTrip[] {
  const ahead = town.group_trips?.some(({ starts }) => starts > townDay());
  if (!ahead) town.group_trips = renewed(town, town.group_trips, sampleTrips(town), 'slug');
  return town.group_trips!;
}

/**
 * The first day itself is already too late: a trip that starts today is not live, and neither is
 * one that is off, whatever its status.
 */
const isLive = ({ status, off, starts }: KeptGroupTrip): boolean =>
  status === 'live' && !off && starts > townDay();

/** Who has been on it may look at it also when it is over. */
const maySee = (ask: Ask, trip: KeptGroupTrip): boolean =>
  isLive(trip) || may(ask, staffOnly) || ownPlaces(ask.town, trip, ask.person) !== undefined;

/**
 * A trip that the asker may not see gets the same 404 as an unknown slug, so a draft does not show
 * that it exists.
 */
const tripWith = (ask: Ask): KeptGroupTrip =>
  tripsOf(ask.town).find(trip => trip.slug === ask.params.slug && maySee(ask, trip)) ??
  refuse(404, 'This trip is not listed any more');

/**
 * Places keep this text as their link, and the list of a person's trips reads the slug back out of
 * it, so both must change together.
 */
const linkTo = ({ slug }: KeptGroupTrip, group = ''): string => `?trip=${slug}${group && `&g=${group}`}`;
const invitation = ({ base }: Ask, trip: KeptGroupTrip, group = ''): string =>
  `${base}/app/${linkTo(trip, group)}`;

/**
 * Only the part before the first space goes out, since whoever holds an invitation sees the names
 * of its group. Someone unknown or without a name gives an empty text.
 */
const firstName = (town: Town, id: number): string =>
  town.people.find(one => one.id === id)?.name?.split(' ')[0] ?? '';

/**
 * Builds what one asker sees of a trip. The group's friends show only when a group is given, which
 * the list of all trips never does.
 */
function told(ask: Ask, trip: KeptGroupTrip, group?: string): GroupTrip {
  const { town, person } = ask;
  // What is not taken out here goes to every asker with the rest, so a new field on the kept trip
  // that guests must not see has to be named in this line.
  const { others: _, decides: __, goes: ___, off, status, ...open } = trip;
  // A group that nobody on this trip has gives an empty list, and then neither its friends nor its
  // private parts are sent.
  const friends = group ? placesOn(town, trip).filter(one => one.group === group) : [];
  const own = ownPlaces(town, trip, person);
  return {
    ...open,
    mark: may(ask, staffOnly) ? marked({}, editOf(trip)).mark : undefined,
    joined: joinedOn(town, trip),
    left: placesLeft(town, trip, person),
    status: may(ask, staffOnly) ? (off ? 'closed' : status) : undefined,
    group_private: friends.length ? privateOf(town, trip, group!, person?.id) : undefined,
    group: friends.length
      ? friends.map(({ person: id, people }) => ({ name: firstName(town, id), party: people }))
      : undefined,
    mine: own && {
      party: own.people,
      paid: own.paid,
      amount: own.amount,
      share: invitation(ask, trip, own.group),
      asked: isOver(trip) ? undefined : own.asked,
      ...toldOf(town, ['places', own], 'guest'),
    },
  };
}

const KINDS: readonly TripKind[] = ['friends', 'couple', 'family', 'birthday', 'honeymoon', 'solo', 'group'];

export const groupTripRoutes: Routes = {
  'GET trips': (ask): GroupTrip[] =>
    tripsOf(ask.town)
      .filter(trip => isLive(trip) || may(ask, staffOnly))
      .map(trip => told(ask, trip)),
  'GET trips/:slug': (ask): GroupTrip => told(ask, tripWith(ask), ask.query.g),

  'POST trips/:slug/join': (ask): TripJoined => {
    const { town, body } = ask;
    const { id: person } = signedIn(ask);
    const trip = tripWith(ask);
    // Staff and people who have been on the trip can still look at it when it is not live, so
    // finding it is not enough to join.
    if (!isLive(trip)) refuse(409, 'Nobody can join this trip any more');
    const people = whole(body, 'party', 1, MOST_PEOPLE);
    const group = groupOf(town, trip, person, text(body, 'group'));
    // Friends who came by one invitation have such a part together, and one of them has paid it.
    const shared = [
      ...privateOf(town, trip, group, person),
      ...(ownPlaces(town, trip, { id: person })?.private ?? []),
    ];
    // Goes through the trip's parts and not the keys sent, so unknown or repeated keys cost
    // nothing, and a part the friends have already is not charged twice.
    const own = trip.parts.filter(
      ({ key }) => texts(body, 'private', 30).includes(key) && !shared.includes(key),
    );
    // The price counts per person, a private part once for the party: 3 people at 12,000 with one
    // part of 5,000 make 41,000.
    const amount = trip.price_pp * people + own.reduce((sum, part) => sum + (part.private_add ?? 0), 0);
    const deposit = oneOf(body, 'pay', ['deposit', 'full']) === 'deposit';
    // A deposit of 30 percent on 41,000 asks for 12,300 now, rounded to a whole number.
    const paying = deposit ? Math.round((amount * trip.deposit_pct) / 100) : amount;
    const phone = kenyan(text(body, 'phone')) || refuse(400, 'Add a Kenyan phone number for M-Pesa');
    // Here paid already holds the sum being asked for, though no money has come yet. payPlaces
    // compares this record as text with one still waiting, so the order of its fields matters.
    const places: KeptPlaces = {
      trip: trip.id,
      person,
      people,
      had: body.had ? whole(body, 'had', 0, 500) : undefined,
      amount,
      paid: paying,
      group,
      link: linkTo(trip, group),
      kind: oneOf(body, 'kind', KINDS),
      private: own.map(({ key }) => key),
      needs: text(body, 'needs', 'groupNeeds'),
    };
    const { message, code = '' } = promptAnswer(payPlaces(ask, trip, phone, places));
    return { message, paying, amount, share: invitation(ask, trip, group), code };
  },

  /** What a deposit has left. */
  'POST trips/:slug/rest': (ask): TripJoined => {
    const { town, body } = ask;
    const trip = tripWith(ask);
    const own = ownPlaces(town, trip, signedIn(ask)) ?? refuse(409, 'You are not on this trip');
    const phone = kenyan(text(body, 'phone')) || refuse(400, 'Add a Kenyan phone number for M-Pesa');
    const { message, total, code = '' } = promptAnswer(payRest(ask, trip, phone, own));
    // The first sum is what the phone is asked for now, the second the price of the whole booking.
    return { message, paying: total!, amount: own.amount, share: invitation(ask, trip, own.group), code };
  },
  /** After the team has moved or closed it. */
  'POST trips/:slug/along': ask => {
    const trip = tripWith(ask);
    const own = ownPlaces(ask.town, trip, signedIn(ask));
    // Refuses both those without places and those with no question open.
    if (!own?.asked) return refuse(409, 'You have said already whether you come');
    if (isOver(trip)) refuse(409, 'This trip has begun already');
    stillCome(own);
    if (flag(ask.body, 'comes')) answered(ask.town, trip, own, 'You are on the trip');
    else comesNot(ask.town, trip, own);
  },
  'GET me/trips': (ask): BookedTrip[] => {
    const { town } = ask;
    const { id: person } = signedIn(ask);
    // Goes by the places and not by what is listed, so trips that are over, closed or off stay in
    // a person's own list.
    return (town.places ?? [])
      .filter(one => one.person === person)
      .map(({ trip: id, people, paid, amount, link, back = false }) => {
        const { title, starts, ends, off } = tripWithId(town, id);
        return {
          title,
          starts,
          ends,
          party: people,
          paid,
          amount,
          slug: slugOf({ link }),
          back,
          due_back: isDue(town, person, link),
          off: off === true,
        };
      });
  },

  'GET team/trips/:id/people': (ask): TripPerson[] => {
    const trip = staffTrip(ask);
    const guestOf = ({ person }: KeptPlaces) => ask.town.people.find(({ id }) => id === person);
    // A private part shows by its present name, and a key that the trip has no part for any more
    // is left out.
    return placesOn(ask.town, trip).map(one => ({
      name: guestOf(one)?.name ?? '',
      phone: guestOf(one)?.phone,
      party: one.people,
      paid: one.paid,
      amount: one.amount,
      kind: one.kind ?? 'friends',
      group: one.group ?? '',
      status: one.paid < one.amount ? 'deposit' : 'paid',
      private: trip.parts.filter(({ key }) => one.private?.includes(key)).map(({ name }) => name),
      needs: one.needs ?? '',
      ...toldOf(ask.town, ['places', one], 'seller'),
    }));
  },
  'PATCH team/trips/:id': ask => {
    // The order matters: the mark is checked against the trip as it still is, then the whole body
    // is read, so a refusal in either leaves the trip untouched.
    const trip = staffTrip(ask);
    stillAs(ask.body, editOf(trip));
    const change = edited(ask.body);
    // Taken before anything is written, as are the two comparisons below; after the assignment old
    // and new would be the same.
    const before = standsAs(trip);
    const moves = change.starts !== trip.starts || change.ends !== trip.ends;
    const closes = change.status === 'closed' && trip.status !== 'closed';
    if (change.starts !== trip.starts && !trip.off) trip.decides = decidesFor(change.starts);
    // The change holds no off, so no status sent here brings back a trip that is off.
    Object.assign(trip, change);
    if (trip.off || standsAs(trip) === before) return;
    const others = asItWas(ask.town, trip, before);
    // Only one question goes out: a trip both moved and closed in one edit asks about the new
    // days.
    if (moves) asksAgain(ask.town, trip, 'Your trip is on other days', Date.now(), others);
    else if (closes) asksAgain(ask.town, trip, 'Nobody else can join your trip any more', undefined, others);
  },
};

/** Keys of the parts that somebody's friends have paid for their group alone. */
const privateOf = (town: Town, trip: KeptGroupTrip, group: string, person?: number): string[] =>
  [...placesOn(town, trip), ...askedFor(town, trip)].flatMap(one =>
    one.group === group && one.person !== person ? (one.private ?? []) : [],
  );

/** The invitation that somebody came by; whoever came alone begins a group of their own. */
function groupOf(town: Town, trip: KeptGroupTrip, person: number, asked: string): string {
  // Waiting prompts count too, so someone who repeats an unanswered request gets the same group
  // again. A fresh one would make the record differ, and payPlaces would refuse it.
  const open = town.prompts?.flatMap(({ status, pays }) =>
    status === 'waiting' && 'places' in pays ? pays.places : [],
  );
  const known = [...placesOn(town, trip), ...(open ?? []).filter(one => one.trip === trip.id)];
  // A group is taken from the request only if it is known on this very trip; a made-up one falls
  // through to the person's own group or a new one.
  if (asked && known.some(({ group }) => group === asked)) return asked;
  return known.find(one => one.person === person)?.group ?? secret().slice(0, 10);
}

/**
 * The right is checked before the search, so others cannot learn which ids exist. An id that is no
 * number matches nothing and ends in the 404.
 */
function staffTrip(ask: Ask): KeptGroupTrip {
  allowed(ask, staffOnly);
  return (
    tripsOf(ask.town).find(({ id }) => id === Number(ask.params.id)) ?? refuse(404, 'There is no such trip')
  );
}

/** A trip as its editor sends it. */
const editOf = ({ sponsor, min, max, ...trip }: KeptGroupTrip): TripEdit => ({
  title: trip.title,
  line: trip.line,
  starts: trip.starts,
  ends: trip.ends,
  from_city: trip.from_city,
  price_pp: trip.price_pp,
  deposit_pct: trip.deposit_pct,
  min_people: min,
  max_people: max,
  img: trip.img,
  includes: trip.includes,
  days: trip.days,
  parts: trip.parts,
  sponsor_name: sponsor?.name ?? '',
  sponsor_logo: sponsor?.logo ?? '',
  sponsor_link: sponsor?.link ?? '',
  status: trip.off ? 'closed' : (trip.status ?? 'live'),
});

/** An address for the page; others would run as code. */
function address(body: Fields, name: string): string {
  const typed = text(body, name);
  // An empty text passes, as does a path like /img/a.jpg. A path with two slashes in front is
  // refused, because a browser would read it as another host.
  return !typed || /^(https?:\/\/|\/(?!\/))/.test(typed) ? typed : refuse(400, 'A link begins with https://');
}

/**
 * Reads and checks the whole form without touching the trip. A sponsor without a name becomes
 * null, and its logo and link are then not even read.
 */
function edited(body: Fields): Partial<KeptGroupTrip> & Pick<KeptGroupTrip, 'starts'> {
  const starts = day(body, 'starts') || refuse(400, 'Choose the first day');
  const ends = day(body, 'ends') || starts;
  if (ends < starts) refuse(400, 'It ends before it starts');
  const sponsor = text(body, 'sponsor_name');
  // Read first because it is the lower bound for the most people: with a minimum of 8, the maximum
  // must lie from 8 to 500.
  const min = whole(body, 'min_people', 1, 500);
  return {
    title: text(body, 'title') || refuse(400, 'The trip needs a title'),
    line: text(body, 'line'),
    starts,
    ends,
    from_city: text(body, 'from_city'),
    min,
    price_pp: whole(body, 'price_pp', 0, 10_000_000),
    max: whole(body, 'max_people', min, 500),
    deposit_pct: whole(body, 'deposit_pct', 1, 100),
    img: address(body, 'img'),
    days: daysIn(body),
    parts: partsIn(body),
    includes: text(body, 'includes', 'long'),
    sponsor: sponsor
      ? { name: sponsor, logo: address(body, 'sponsor_logo'), link: address(body, 'sponsor_link') }
      : null,
    status: oneOf(body, 'status', ['live', 'draft', 'closed']),
  };
}

/** The days of a trip: a title with its text, or the text alone. */
function daysIn({ days }: Fields): TripDayText[] {
  if (!Array.isArray(days) || days.length > MOST_DAYS) refuse(400, '“days” must be a list');
  return days.map(day => {
    // Wrapped in a record because the readers take a field by its name.
    if (typeof day === 'string') return text({ day }, 'day');
    const fields = record({ day }, 'day');
    return { title: text(fields, 'title'), text: text(fields, 'text', 'long') };
  });
}

const MOST_DAYS = 60;

/**
 * Bookings keep only the key of a part, so renaming one is harmless, but a changed key cuts it off
 * from those who have paid for it.
 */
const partsIn = (body: Fields): TripPart[] =>
  records(body, 'parts', 60).map(part => ({
    key: text(part, 'key'),
    name: text(part, 'name'),
    private_add: whole(part, 'private_add', 0, 10_000_000),
  }));
