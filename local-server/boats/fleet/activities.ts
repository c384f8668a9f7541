import { ACTIVITY } from '../../../src/boats/fleet/fields';
import type { ActivitySaved } from '../../../src/boats/fleet/types';
import { areaOf } from '../../../src/map/areas';
import { MOST_PHOTOS } from '../../../src/places/limits';
import type { Jetty } from '../../../src/town/boats/jetty-list';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { flag, oneOf, text, typedWhole } from '../../asking/fields';
import type { Details, Listing } from '../../store/town';
import { checkOf, lacks } from '../../wizard/check';
import { becomes } from '../../wizard/kinds';
import { newListing } from '../../wizard/listings';
import { startTimes } from '../../wizard/times';
import { isReel, jettyOf, type KeptBoat } from '../kept-boats';
import { fleetBoat } from './belongs';
import { kindOfActivity } from './choices';
import { fleetNow } from './fleet-now';
import { needsAll } from './sent';

/** What a boat does: each activity is a listing of its own, which knows its boat. */
export const activityRoutes: Routes = {
  'POST fleet/boats/:id/activities': (ask): ActivitySaved => {
    const boat = fleetBoat(ask);
    const item = activityIn(ask, boat);
    // A draft is finished and published in the wizard: it names all that is asked there.
    const missing = lacks(item).length ? checkOf(item).missing.map(({ l }) => l) : [];
    item.status = missing.length ? 'draft' : boat.status === 'live' ? 'live' : 'pending';
    ask.town.items.push(item);
    return { status: item.status, missing, ...fleetNow(ask) };
  },
};

/** What a copy takes over; the rest is said anew. */
const COPIED = ['description', 'photos', 'clips', 'amenities', 'area', 'lat', 'lng'] as const;

function activityIn(ask: Ask, boat: KeptBoat): Listing {
  const { town, body } = ask;
  needsAll(body, ACTIVITY);
  const kind = kindOfActivity(text(body, 'act')) ?? refuse(400, 'This is not here any more');
  const times = startTimes(text(body, 'times'));
  const number = (name: string, least: number, most: number): number | undefined =>
    body[name] ? typedWhole(body, name, least, most) : undefined;
  const whole = oneOf(body, 'per', ['person', 'boat']) === 'boat';
  const minutes = number('minutes', 1, 20_000);
  const most = number('max', 1, boat.capacity || 60) ?? boat.capacity;
  const least = number('min', 1, most || 60) ?? 1;
  const price = typedWhole(body, 'price', 1, 10_000_000);
  const shared = flag(body, 'shared');
  const from = town.items.find(({ id, boat_id }) => id === Number(body.copy_from) && boat_id === boat.id);
  const item: Listing = {
    ...newListing(ask),
    ...about(boat),
    ...(from && structuredClone(Object.fromEntries(COPIED.map(name => [name, from[name]])))),
  };
  const includes = text(body, 'includes');
  if (includes) item.description = [includes, boat.page?.about].filter(Boolean).join('. ');
  becomes(item, kind);
  const more: Details = {
    ...item.more,
    times,
    times_typed: text(body, 'times'),
    shared_from: shared && least > 1 ? least : undefined,
    per_day: 0,
    attrs: {
      ...from?.more?.attrs,
      ...item.more?.attrs,
      jetty: from?.more?.attrs?.jetty ?? leavesFrom(boat),
      capacity: most,
      duration: minutes,
    },
  };
  return Object.assign(item, {
    title: text(body, 'title'),
    price,
    unit: whole ? 'boat' : 'person',
    boat_id: boat.id,
    minutes: minutes ?? null,
    max_people: most,
    more,
    min_people: least,
    // Fewer people may come, and pay for so many.
    min_charge: number('min_charge', 0, 10_000_000) ?? (whole || shared || least < 2 ? 0 : price * least),
    shared,
    food: flag(body, 'food'),
    helpers_free: flag(body, 'helpers_free'),
  });
}

const homeOf = ({ home_jetty }: KeptBoat): Jetty | undefined =>
  home_jetty ? jettyOf(home_jetty) : undefined;

/** As the wizard asks it: by the place, not by the name of its jetty. */
function leavesFrom(boat: KeptBoat): string | undefined {
  const jetty = homeOf(boat);
  return jetty && (areaOf(jetty.lat, jetty.lng) ?? jetty.name);
}

/** What its boat tells of an activity: guests see that boat, from the jetty where it lies. */
function about(boat: KeptBoat): Partial<Listing> {
  const { page } = boat;
  const jetty = homeOf(boat);
  return {
    description: page?.about,
    photos: page?.photos.filter(path => !isReel(path)).slice(0, MOST_PHOTOS),
    ...(jetty && { lat: jetty.lat, lng: jetty.lng, area: leavesFrom(boat) }),
  };
}
