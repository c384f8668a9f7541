import { AV_COL, AV_HAT, AV_OUT, AV_SKIN } from '../../../src/town/living/presence/looks';
import type { LiveMe, LivePresence, Visibility } from '../../../src/town/living/presence/types';
import type { AvatarLook } from '../../../src/town/living/types';
import type { Session } from '../../accounts/accounts';
import { sessionOf } from '../../accounts/accounts';
import { momentary } from '../../accounts/momentary';
import { businessesOf } from '../../accounts/rights';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { degrees, type Fields, oneOf } from '../../asking/fields';
import { errandsWith } from '../../market/errands/kept-errands';
import { staffWith } from '../../market/food/staff';
import type { KeptOrder } from '../../market/orders/kept-order';
import type { Business, Person, Town } from '../../store/town';
import { areFriends, friendCode, nameOf } from './friends';

declare module '../../store/town' {
  interface Person {
    /** How they look on the map. */
    look?: AvatarLook;
  }
}

/** Where people are who share their position. It is never written to the town's file. */

interface Share {
  lat: number;
  lng: number;
  visibility: Visibility;
  /** The business that everybody sees there. */
  shop?: string;
  until: number;
  /** The sign-in that shares: when it ends, nobody is seen by it any more. */
  by: Session;
}

/** By the ids of people. */
const shares = momentary<Share>();

const LONGEST = 120;
const MINUTE = 60_000;

/** Who shares now; what is over is forgotten. */
function current(town: Town): [Person, Share][] {
  const all = shares(town);
  for (const [id, { until, by }] of all)
    if (until <= Date.now() || !town.sessions.includes(by)) all.delete(id);
  return town.people.flatMap(person => {
    const share = all.get(String(person.id));
    return share ? [[person, share]] : [];
  });
}

/** The business that somebody may show to everyone: the named one, else any. */
export const onDuty = (town: Town, person: Person, named = ''): Business | undefined =>
  businessesOf(town, person).find(({ status, slug }) => status === 'live' && (!named || slug === named));

/** What somebody is just carrying to this guest, from pick-up to hand-over. */
function carriedTo(town: Town, guest: Person, runner: Person): KeptOrder[] {
  const staff = staffWith(town, runner);
  if (!staff) return [];
  const errands = errandsWith(town, staff).map(({ code }) => code);
  return town.orders.filter(
    ({ person, code, food }) =>
      person === guest.id &&
      (errands.includes(code) || (food?.stage === 'onway' && food.runner === staff.id)),
  );
}

/** Whether the guest can watch somebody bring this order now. */
export function isWatched(town: Town, order: KeptOrder): boolean {
  const guest = town.people.find(({ id }) => id === order.person);
  return (
    guest !== undefined && current(town).some(([runner]) => carriedTo(town, guest, runner).includes(order))
  );
}

/** How somebody shows to another; nothing when that is not for them to see. */
function seenBy(town: Town, viewer: Person, [person, share]: [Person, Share]): LivePresence | undefined {
  const { lat, lng, visibility, shop: named } = share;
  const { id, look: avatar } = person;
  const row = { id, lat, lng, name: nameOf(town, person), avatar };
  if (person === viewer) return { ...row, role: 'me' };
  const orders = carriedTo(town, viewer, person);
  if (orders.length)
    return {
      ...row,
      role: 'courier',
      label: orders.map(({ item }) => item.title).join(' · '),
      order: orders.map(({ code }) => code).join(),
    };
  const shop = visibility === 'public' && onDuty(town, person, named);
  if (shop) return { ...row, role: 'provider', name: shop.name, kind: shop.kind, shop: shop.slug };
  return areFriends(town, viewer.id, id) ? { ...row, role: 'friend' } : undefined;
}

const lookIn = (fields: Fields): AvatarLook => ({
  skin: oneOf(fields, 'skin', AV_SKIN),
  outfit: oneOf(fields, 'outfit', AV_OUT),
  color: oneOf(fields, 'color', AV_COL),
  hat: oneOf(fields, 'hat', AV_HAT),
});

export const presenceRoutes: Routes = {
  'GET presence': (ask): LivePresence[] => {
    const viewer = signedIn(ask);
    return current(ask.town).flatMap(one => seenBy(ask.town, viewer, one) ?? []);
  },
  'POST presence': ask => {
    const { town, body, token, as } = ask;
    const person = signedIn(ask);
    const visibility = oneOf(body, 'visibility', ['friends', 'public']);
    if (visibility === 'public' && !onDuty(town, person, as))
      refuse(403, 'Only a business that is live can be seen by everyone');
    const minutes = Number(body.minutes);
    if (!(minutes > 0 && minutes <= LONGEST)) refuse(400, 'A position is shared for two hours at most');
    shares(town).set(String(person.id), {
      lat: degrees(body, 'lat', 90),
      lng: degrees(body, 'lng', 180),
      visibility,
      shop: as,
      until: Date.now() + minutes * MINUTE,
      by: sessionOf(town, token)!,
    });
  },
  'DELETE presence': ask => {
    shares(ask.town).delete(String(signedIn(ask).id));
  },

  'GET me/live': (ask): LiveMe => {
    const person = signedIn(ask);
    return {
      avatar: person.look ?? null,
      can_be_public: onDuty(ask.town, person) !== undefined,
      friend_code: friendCode(ask.town, person),
    };
  },
  'PATCH me/avatar': ask => {
    const person = signedIn(ask);
    const { avatar } = ask.body;
    if (typeof avatar !== 'object' || !avatar) return refuse(400, '“avatar” must be a look');
    person.look = lookIn(avatar as Fields);
  },
};
