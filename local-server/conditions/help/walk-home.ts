import type { HomeWalk } from '../../../src/conditions/help/types';
import { WALK_LASTS } from '../../../src/conditions/help/walk-time';
import type { Urgency } from '../../../src/me/types';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { secret } from '../../asking/codes';
import { type FollowedTrip, lastHeard, ownTrip, silentFrom } from '../../market/trips/shared-trips';
import { endCall, noteTo } from '../../me/notes/notes';
import { stayOf, whereOf } from '../../me/stay/stay';
import { isPractice } from '../../server/practice-answers';
import { type Happening, waits } from '../../store/happenings';
import type { Business, Town } from '../../store/town';

/** A guest walks back to their stay at night, and the host follows. */

export const walkHomeRoutes: Routes = {
  'POST walk/home': (ask): HomeWalk => {
    const { town } = ask;
    const { id: person, name, phone } = signedIn(ask);
    const running = town.trips.find(trip => trip.person === person && isUnderWay(trip));
    if (running) return walkOf(town, running);
    const order = stayOf(town, person);
    if (!order?.business)
      return refuse(409, 'This works with a paid stay booked through Marhalo Zandrel, while you are there');
    const host = town.businesses.find(({ id }) => id === order.business);
    const { lat, lng } = town.items.find(({ id }) => id === order.item.id) ?? host ?? {};
    const to = { title: whereOf(town, order).place, lat, lng };
    const trip: FollowedTrip = {
      token: secret(),
      person,
      phone: order.phone || phone,
      title: `${name} walks home`,
      host: order.business,
      to,
      ends: Date.now() + WALK_LASTS,
      silent: silentFrom({ to }),
    };
    town.trips.push(trip);
    tellHost(town, trip, trip.title, 'Follow the way until they are home', 'work');
    return walkOf(town, trip);
  },
  'POST walk/home/:token/arrived': ask => {
    const trip = ownTrip(ask);
    // The answer to the first time may have been lost.
    if (trip.home) return;
    Object.assign(trip, { home: Date.now(), over: true, at: undefined, silent: undefined });
    endCall(ask.town, linkOf(trip));
    tellHost(ask.town, trip, `${signedIn(ask).name} is home`, 'The walk is over');
  },
};

/** The phone may be dead, its link over, or its owner signed out: nobody has said that they are home. */
function fallsSilent(town: Town, trip: FollowedTrip): void {
  trip.silent = undefined;
  // It takes the place of the note that the guest has set out.
  endCall(town, linkOf(trip));
  const name = town.people.find(({ id }) => id === trip.person)?.name ?? 'Your guest';
  tellHost(town, trip, `Nothing comes from ${name}`, lastHeard(trip), 'work');
}

export const walkTimes: Happening = waits(
  town => town.trips,
  ({ to, silent }) => to && silent,
  fallsSilent,
);

const isUnderWay = ({ to, over, ends = 0 }: FollowedTrip): boolean =>
  to !== undefined && !over && ends > Date.now();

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
