import type { HomeWalk } from '../../../src/conditions/help/types';
import { WALK_LASTS } from '../../../src/conditions/help/walk-time';
import type { Urgency } from '../../../src/me/types';
import { sessionOf } from '../../accounts/accounts';
import { staffOf } from '../../accounts/rights';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { secret } from '../../asking/codes';
import { type FollowedTrip, lastHeard, silentFrom } from '../../market/trips/followed-trip';
import { ownTrip } from '../../market/trips/shared-trips';
import { callForHelp, callTakenBack } from '../../me/notes/help-calls';
import { endCall, noteTo, openCall } from '../../me/notes/notes';
import { stayOf, whereOf } from '../../me/stay/stay';
import { isPractice } from '../../server/practice-answers';
import { type Happening, waits } from '../../store/happenings';
import type { Business, Town } from '../../store/town';
import { isLongAgo, walkerOf } from './walk-page';

/** A guest walks back to their stay at night, and the host follows. */

export const walkHomeRoutes: Routes = {
  'POST walk/home': (ask): HomeWalk => {
    const { town } = ask;
    const { id: person, name, phone } = signedIn(ask);
    const by = sessionOf(town, ask.token)?.token;
    const others = underWay(town, person);
    const running = others.find(trip => trip.by === by);
    if (running) return walkOf(town, running);
    const order = stayOf(town, person);
    if (!order?.business)
      return refuse(409, 'This works with a paid stay booked through Marhalo Zandrel, while you are there');
    const host = town.businesses.find(({ id }) => id === order.business);
    const { lat, lng } = town.items.find(({ id }) => id === order.item.id) ?? host ?? {};
    const to = { title: whereOf(town, order).place, lat, lng };
    const who = others.length ? `${name} (${others.length + 1})` : name;
    const trip: FollowedTrip = {
      token: secret(),
      person,
      by,
      who,
      phone: order.phone || phone,
      title: `${who} walks home`,
      host: order.business,
      to,
      ends: Date.now() + WALK_LASTS,
      silent: silentFrom({ to }),
    };
    town.trips = [...town.trips.filter(one => !isLongAgo(one)), trip];
    tellHost(town, trip, trip.title, 'Follow the way until they are home', 'work');
    return walkOf(town, trip);
  },
  'POST walk/home/:token/arrived': ask => {
    const trip = ownTrip(ask);
    // The answer to the first time may have been lost.
    if (trip.home) return;
    Object.assign(trip, { home: Date.now(), over: true, at: undefined, silent: undefined });
    callTakenBack(ask.town, { link: linkOf(trip) });
    endCall(ask.town, linkOf(trip));
    const others = underWay(ask.town, trip.person).length > 0;
    tellHost(ask.town, trip, `${walkerOf(ask.town, trip)} is home`, others ? NOT_ALL : 'The walk is over');
  },
};

const NOT_ALL = 'Somebody else of the same account is still on the way';

/** So long the host has to look at it before others are called, ms. */
const HOST_LOOKS = 10 * 60_000;

/**
 * The phone may be dead, its link over, or its owner signed out: nobody has said that they are home. The host reads it first;
 * when they sleep, host and team are called, until somebody answers.
 */
function fallsSilent(town: Town, trip: FollowedTrip): void {
  const { at, told = 0, phone, silent = Date.now() } = trip;
  const link = linkOf(trip);
  const title = `Nothing comes from ${walkerOf(town, trip)}`;
  trip.silent = undefined;
  if (told <= (at?.when ?? 0)) {
    // It takes the place of the note that the guest has set out.
    endCall(town, link);
    tellHost(town, trip, title, lastHeard(trip), 'work');
    return void Object.assign(trip, { told: silent, silent: silent + HOST_LOOKS });
  }
  const host = hostOf(town, trip);
  const isSeen = openCall(town, link).some(({ is_read }) => is_read);
  if (isSeen || (host && isPractice(host))) return;
  endCall(town, link);
  const called = new Set([...(host?.owners ?? []), ...staffOf(town).map(({ id }) => id)]);
  const people = [...called].map(id => ({ id }));
  callForHelp(town, people, { title, body: lastHeard(trip), link }, { what: title, person: 0, phone });
}

export const walkTimes: Happening = waits(
  town => town.trips,
  ({ to, silent }) => to && silent,
  fallsSilent,
);

const isUnderWay = ({ to, over, ends = 0 }: FollowedTrip): boolean =>
  to !== undefined && !over && ends > Date.now();

/** Each phone has its own, whoever shares the account. */
const underWay = (town: Town, person: number): FollowedTrip[] =>
  town.trips.filter(trip => trip.person === person && isUnderWay(trip));

const hostOf = (town: Town, trip: FollowedTrip): Business | undefined =>
  town.businesses.find(({ id }) => id === trip.host);

const PRACTICE = 'This is a practice house: nobody sits at its phone, so nobody follows you.';

function walkOf(town: Town, trip: FollowedTrip): HomeWalk {
  const host = hostOf(town, trip);
  return {
    token: trip.token,
    host: host?.name,
    to: trip.to!,
    ...(host && isPractice(host) && { note: PRACTICE }),
  };
}

const linkOf = ({ token }: FollowedTrip): string => `?escort=${token}`;

function tellHost(town: Town, trip: FollowedTrip, title: string, body: string, urgent?: Urgency): void {
  const host = hostOf(town, trip);
  // Its page is the same for all their businesses, and opens at once.
  const link = linkOf(trip);
  for (const id of host?.owners ?? []) noteTo(town, { id }, { grp: 'business', title, body, link, urgent });
}
