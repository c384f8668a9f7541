import type { Drop, Quote } from '../../../src/market/delivery/types';
import { isCooked, v344IsShop } from '../../../src/places/catalogue/buying';
import { opensNext } from '../../../src/places/catalogue/opening';
import { comesBy } from '../../../src/places/catalogue/ways-to-get';
import { momentOf, townTime } from '../../../src/shell/calendar/dates';
import { own } from '../../../src/shell/own';
import { refuse } from '../../asking/ask';
import { fourDigits, reference } from '../../asking/codes';
import { type Fields, oneOf, text } from '../../asking/fields';
import { withId } from '../../store/lists';
import type { Listing, Town } from '../../store/town';
import { kitchensTooFar, soldAs } from '../food/kitchens';
import { closedFor, opensAgain } from '../orders/handing-over';
import type { KeptOrder } from '../orders/kept-order';
import { madeToOrder } from '../shop/goods';
import type { BookedDelivery } from './kept-deliveries';
import { roundFor, sharedFee } from './rounds';
import { feeOf, nearest, VILLAGES, wayPrice } from './way-price';

/** Shopping that has no hour of its own comes in about an hour. */
const SOON = 60 * 60_000;

const TELL_US = 'Tell us the place and the village';

const degrees = (value: unknown): number | null =>
  typeof value === 'number' && Math.abs(value) <= 180 ? value : null;

export function dropIn(fields: Fields): Drop {
  const drop = (fields.drop ?? refuse(400, TELL_US)) as Fields;
  const when = text(drop, 'when');
  if (when && !(momentOf(when) > 0)) refuse(400, 'Choose the day and the time again');
  if (when && momentOf(when) < Date.now()) refuse(409, 'That time is over — choose a later one');
  return {
    kind: oneOf(drop, 'kind', ['here', 'room', 'jetty', 'house', 'boat']),
    text: text(drop, 'text'),
    area: text(drop, 'area'),
    lat: degrees(drop.lat),
    lng: degrees(drop.lng),
    when,
    trip: text(drop, 'trip') || undefined,
  };
}

/**
 * Who of these sellers is the last to open, and when that is: on the day when their things are wanted, where that is a later one,
 * for carriers collect them there then. A kitchen has hours of its own.
 */
function lastToOpen(
  { businesses }: Town,
  items: readonly Listing[],
  when?: string,
): { name: string; at: number } {
  const from = Math.max(Date.now(), when ? momentOf(`${when.slice(0, 10)} 00:00`) : 0);
  const shops = items.flatMap(item => (v344IsShop(soldAs(item)) && withId(businesses, item.business)) || []);
  const opening = shops.map(shop => ({ name: shop.name, at: opensNext(shop, from) }));
  return opening.reduce((last, one) => (one.at > last.at ? one : last), { name: '', at: from });
}

/** When things are there: when they are wanted, else as soon as every shop has opened and packed. */
export const arrival = (town: Town, items: readonly Listing[], { when }: Drop): number =>
  when ? momentOf(when) : lastToOpen(town, items).at + SOON;

/** The village to which a place belongs; empty when nobody can tell. */
export function villageOf({ lat, lng, area = '' }: Drop): string {
  if (own(VILLAGES, area)) return area;
  return lat != null && lng != null ? nearest(lat, lng) : '';
}

/** One that nobody brings. */
const staysThere = (items: Listing[]): Listing | undefined =>
  items.find(({ more }) => !comesBy(more?.goods ?? {}, 'carried'));

/** What it costs to bring things from their shops to one place: the way, and a boat where the way is wet. */
export function quote(town: Town, items: Listing[], drop: Drop): Quote {
  const to = villageOf(drop);
  if (!to || !(drop.text || drop.lat != null)) return { fee: null, note: TELL_US };
  const stays = staysThere(items);
  if (stays) return { fee: null, note: `${stays.title} is only handed over in its shop` };

  const shut = items.map(item => closedFor(town, item, Date.now())).find(Boolean);
  if (shut) return { fee: null, note: shut };
  const far = kitchensTooFar(town, items, to);
  if (far) return { fee: null, note: far };
  const last = lastToOpen(town, items, drop.when);
  if (drop.when && momentOf(drop.when) < last.at) {
    const [day = '', hour] = townTime(last.at).split(' ');
    const isThatDay = drop.when.startsWith(day);
    const note = isThatDay
      ? `${last.name} opens at ${hour} — choose a later time`
      : opensAgain(last.name, last.at);
    return { fee: null, note };
  }

  const parts = wayPrice(to, items, arrival(town, items, drop));
  const fee = feeOf(parts);
  return { fee, parts, to: [...new Set([drop.text, to])].filter(Boolean).join(', ') };
}

/** The round that takes shopping for a later hour along. Hot food waits for none. */
const roundOf = (items: Listing[], { when }: Drop): number | undefined =>
  when && items.every(item => v344IsShop(soldAs(item))) ? roundFor(momentOf(when), Date.now()) : undefined;

/** What a checkout pays for it: what is wanted later goes with a round where one is there in time. */
export function checkoutQuote(town: Town, items: Listing[], drop: Drop): Quote {
  const made = !staysThere(items) && items.find(madeToOrder);
  if (made) return { fee: null, note: `${made.title} is made first: have it brought once it is ready` };
  const alone = quote(town, items, drop);
  const round = roundOf(items, drop);
  if (alone.fee === null || round === undefined) return alone;
  const fee = sharedFee(alone.fee);
  const shared = { label: `With the ${townTime(round).slice(11)} round`, kes: fee - alone.fee };
  return { ...alone, fee, parts: [...alone.parts!, shared] };
}

/** A meal is cooked before it leaves. */
const COOKING = 30 * 60_000;

const promised = (town: Town, items: Listing[], drop: Drop): number =>
  arrival(town, items, drop) + (!drop.when && items.some(item => isCooked(soldAs(item))) ? COOKING : 0);

/** Books what was quoted, for orders that are paid together with it. */
export function bookDelivery(town: Town, items: Listing[], orders: KeptOrder[], drop: Drop): BookedDelivery {
  const { fee, note, to = '' } = checkoutQuote(town, items, drop);
  if (fee === null) refuse(400, note ?? TELL_US);
  const at = promised(town, items, drop);
  // What is wanted at once leaves at once, but not out of a closed shop.
  const isClosed = lastToOpen(town, items).at > Date.now();
  return {
    code: reference('DL', 6),
    fee,
    when_at: townTime(at),
    drop: { text: drop.text || to },
    drop_code: fourDigits(),
    orders: orders.map(({ code }) => code),
    asked: JSON.stringify(drop),
    goes: {
      to,
      round: roundOf(items, drop),
      by: drop.when ? momentOf(drop.when) : isClosed ? at : undefined,
      trip: drop.trip,
      village: villageOf(drop),
    },
  };
}
