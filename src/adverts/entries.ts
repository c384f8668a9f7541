/*
 * Makes the list of entries that the banners go through, out of promotions, news of the town and a
 * few notices that are always there. readNews fetches the news once and keeps it in the module;
 * made turns all sources into entries, the hot ones first and the rest shuffled. entries keeps
 * that list until a source changes, and entriesFor picks from it what suits a space. Without news
 * the list is simply shorter.
 */
import type { SeaInfo } from '../conditions/culture/types';
import type { PopularListing } from '../explore/types';
import { isOver } from '../map/overview/event-hours';
import type { Catch } from '../market/fish/types';
import type { Bundle, Deal } from '../market/offers/types';
import { itemBySrv } from '../places/catalogue/find';
import { photosOf } from '../places/listing-art/listing-art';
import type { CatalogueItem } from '../places/types';
import { api, img } from '../server/requests/api';
import { SV } from '../server/state';
import type { EventRecord } from '../server/types';
import { daysBetween, nice, townDay, townTime } from '../shell/calendar/dates';
import { byWhen } from '../shell/calendar/deadline';
import { clock } from '../shell/clock';
import { call } from '../shell/operations-table';
import { money0 } from '../shell/text/money';
import { joined } from '../shell/text/text';
import { k29T, wordsNow } from '../shell/text/words';
import { PR } from './promos';
import type { Entry, Promotion, Space } from './types';

/** What takes its turn in the banners: promotions, and what goes on in the town. */

interface News {
  /**
   * Null when it could not be read; festival then yields nothing.
   */
  sea: SeaInfo | null;
  events: EventRecord[];
  deals: Deal[];
  popular: PopularListing[];
  bundles: Bundle[];
  catches: Catch[];
  tiers: { promo_week_kes?: number };
}
let news: News | undefined;

/** Reads what goes on in the town, once a run; what cannot be had is left out. */
export async function readNews(): Promise<void> {
  // Offline nothing is stored, so a later call can still read the news.
  if (news || !SV.on) return;
  // Each part falls back to its own empty value, so one failed request does not take the others
  // with it. That part then stays empty for the run, since news is set all the same.
  const read = <T>(path: string, none: T): Promise<T> => api<T>('GET', path).catch(() => none);
  const [sea, events, deals, popular, bundles, catches, tiers] = await Promise.all([
    read<News['sea']>('sea', null),
    read<EventRecord[]>('events', []),
    read<Deal[]>('deals', []),
    read<PopularListing[]>('popular', []),
    read<Bundle[]>('bundles', []),
    read<Catch[]>('catches', []),
    read<News['tiers']>('tiers', {}),
  ]);
  news = { sea, events, deals, popular, bundles, catches, tiers };
}

// ---- the entries ----

/** A festival is told of from two weeks before it until a week after it. */
const [BEFORE, AFTER] = [14, 7];

/**
 * Days are compared as text. A festival from the 20th to the 22nd shows from the 6th to the 29th:
 * on the 19th it is "in 1 day", from the 20th "on now", from the 23rd on it is thanked. Only the
 * first match is told of.
 */
function festival({ sea }: News): Entry[] {
  const today = townDay();
  const one = sea?.festivals.find(({ from, to }) => from <= townDay(BEFORE) && to >= townDay(-AFTER));
  if (!one) return [];
  const { name, from, to } = one;
  const days = daysBetween(today, from);
  const t =
    days > 0
      ? k29T(days === 1 ? '{1} in {2} day' : '{1} in {2} days', name, days)
      : k29T(today <= to ? '{1} is on now!' : 'Asante for {1}!', name);
  const s = k29T(days > 0 ? 'Plan your boat and room early' : 'Programme, races and where to watch');
  return [{ t, s, f: call('openEvents'), scene: 'lantern', hot: true }];
}

/**
 * The pid marks an entry as a promotion: fits goes by it, and the banner on Explore counts views
 * only for entries that have one.
 */
const promotion = ({ id, title, line, image, clip, color1, color2, ...more }: Promotion): Entry => ({
  t: title,
  s: line || k29T('Tap to see more'),
  f: call('promoGo', id),
  pid: id,
  img: img(image),
  clip: img(clip),
  c1: color1,
  c2: color2,
  anim: more.anim,
  scene: more.scene,
  paid: more.paid,
  places: more.places,
  offer: more.offer,
  cta: more.cta,
});

/** A listing with its photo. */
const listing = (item: CatalogueItem, t: string, s: string): Entry => {
  const [photo = ''] = photosOf(item);
  // A percent sign in the title chooses the offer movement, as in "20% off: …"; without a photo
  // anim stays an empty string.
  const anim = photo && (t.includes('%') ? 'offer' : 'photo');
  return { t, s, f: call('xPlace', 'item', item.id), img: photo, anim };
};

const deals = (all: News): Entry[] =>
  all.deals.flatMap(({ item_id, pct, label, kind, ends }) => {
    // A deal without a listing, or with one the catalogue does not find, is left out, as there
    // would be nothing to open.
    const item = item_id && itemBySrv(item_id);
    if (!item) return [];
    // A discount is a negative pct: -20 becomes "20% off". Zero and above show the label of the
    // deal instead.
    const t = pct < 0 ? k29T('{1}% off: {2}', -pct, item.name) : `${label}: ${item.name}`;
    // Comes before the look at ends, so a last-minute deal keeps its fixed text even when it has
    // an end.
    if (kind === 'lastminute') return [listing(item, t, k29T('Tonight and tomorrow only'))];
    return [listing(item, t, ends ? k29T('Until {1}', byWhen(ends)) : label)];
  });

const LOVED = 5;

/**
 * The cut to five comes before the lookup: a listing that is not found is not replaced by the
 * sixth, so there may be fewer.
 */
const popular = (all: News): Entry[] =>
  all.popular.slice(0, LOVED).flatMap(({ id, n }) => {
    const item = itemBySrv(id);
    if (!item) return [];
    const why = n ? k29T('{1} booked this month', n) : k29T('Popular with guests');
    return [listing(item, item.name, joined(why, item.price ? k29T('from {1}', money0(item.price)) : ''))];
  });

const EVENTS = 4;

/**
 * Here the filter comes first, so events that are over do not use up the four places.
 */
const events = (all: News): Entry[] =>
  all.events
    .filter(event => !isOver(event))
    .slice(0, EVENTS)
    .map(({ id, title, starts, venue = '' }) => ({
      t: title,
      s: k29T('{1} — details and tickets in the app', joined(nice(starts), venue)),
      f: call('evOpen', id),
      scene: 'lantern',
    }));

const packages = (all: News): Entry[] =>
  all.bundles.map(({ title, pct }) => ({
    t: title,
    s: k29T('Save {1}% — one price, one payment', pct),
    f: call('v5Packs'),
    anim: 'scene',
  }));

const CATCHES = 2;

/**
 * The first 16 characters reach to the minute and are compared as text with the town's time; a
 * catch due this very minute is already out. Characters 11 to 16 are the clock time, 14:30 out of
 * "…T14:30:00".
 */
const catches = (all: News): Entry[] =>
  all.catches
    .filter(({ ready_at }) => ready_at.slice(0, 16) > townTime())
    .slice(0, CATCHES)
    .map(({ species, landing, price_kg, ready_at }) => ({
      t: k29T('Fresh {1} at {2}', species, landing),
      s: k29T('{1}/kg · lands {2} — reserve your kilos', money0(price_kg), ready_at.slice(11, 16)),
      f: call('v3Fish'),
      scene: 'fish',
    }));

/**
 * These need nothing from the server and name no places, so entriesFor has something to return
 * even offline. The banner on Explore relies on that, as it divides by the number of entries.
 */
const always = (price?: number): Entry[] => [
  {
    t: k29T('Sunset on a dhow tonight?'),
    s: k29T('Sails leave around 5 pm — see who has seats'),
    f: call('openOpenSail'),
    scene: 'dhow',
  },
  {
    t: k29T('Your Zandrel bucket list'),
    s: k29T('14 things to do and see — how many have you done?'),
    f: call('v4Bucket'),
    scene: 'palms',
  },
  {
    t: k29T('Advertise your business here'),
    s: price ? k29T('Your offer in this strip from {1} a week', money0(price)) : '',
    // Who has a business is led to booking; it need not wait for its turn.
    ...(SV.shop ? { f: call('v3Promo'), hot: true } : { f: call('waChat') }),
    scene: 'shop',
  },
];

/**
 * The order here matters only for hot entries; the others are shuffled.
 */
const EVERY_DAY = [festival, deals, popular, events, packages, catches];

function made(): Entry[] {
  const all = [
    ...PR.list.map(promotion),
    ...(news ? EVERY_DAY.flatMap(entries => entries(news!)) : []),
    ...always(news?.tiers.promo_week_kes),
  ];
  // Each entry draws its number once, before sorting. Drawing inside the comparison would give
  // contradictory answers for the same pair.
  const others = all.filter(({ hot }) => !hot).map(entry => ({ entry, turn: clock.random() }));
  return [
    ...all.filter(({ hot }) => hot),
    ...others.sort((a, b) => a.turn - b.turn).map(({ entry }) => entry),
  ];
}

/** All entries in the order of their turns, and what they were made of. */
let turns: { of: unknown[]; all: Entry[] } = { of: [], all: [] };

/**
 * Compared by identity, so a changed promotion list must be a new array to be noticed. Words count
 * because the texts are already translated, the shop because it decides what the advertising
 * notice opens. Keeping the list also keeps the shuffled order, so a banner's position still
 * points at the same entry.
 */
function entries(): Entry[] {
  const of = [PR.list, news, wordsNow(), SV.shop?.slug];
  if (of.some((one, i) => one !== turns.of[i])) turns = { of, all: made() };
  return turns.all;
}

/** Notices of the app itself fit everywhere but into "Plan my day"; promotions where they are aimed at. */
const fits = ({ pid, places }: Entry, space: Space): boolean =>
  pid ? !places?.length || places.includes(space) : space !== 'plan';

/** What shows in a space; when nothing is meant for it, what is meant for no other. */
export function entriesFor(space: Space): Entry[] {
  const all = entries();
  // In "plan" only promotions can fit; when none does, the app's own notices step in after all.
  const fitting = all.filter(entry => fits(entry, space));
  return fitting.length ? fitting : all.filter(({ places }) => !places?.length);
}
