/*
 * Sorts an entry of the feed into one group of a category and gives that group its name. `v43Sub`
 * looks up the catalogue item behind the entry and hands over to the helper for the category,
 * which weighs the fine kind, the sea trip, the shelf or the plain words. The order of the rows in
 * the tables matters twice: groups are shown in it, and the first row that fits wins. What fits
 * nowhere mostly becomes `more`, a key that `v43Name` turns into "More".
 */
import type { Word } from '../../words';
import { v30Item } from '../catalogue/find';
import { workGroup } from '../manner';
import type { CatalogueItem, FeedEntry } from '../types';
import { type SubGroup, V343_C } from './added-categories';
import { entryWords } from './entry-words';
import { qzExp } from './sea-trips';
import { V337_SH, v337Shelf } from './shelves';

/** The groups into which each category is divided, in the order in which they are shown. */

/** Services by their words, for those without a kind. */
const V343_SVC: SubGroup[] = [
  ['home', 'Home & stay', /babysit|nanny|house ?help|housekeep|garden|cook|chef|laundr|clean|watch/],
  ['build', 'Building & repairs', /fundi|electric|plumb|carpent|mason|paint|weld|makuti|repair/],
  ['boat', 'Boats & engines', /boat ?build|outboard|sail ?mak/],
  ['garage', 'Garage & machines', /garage|generator|tool hire/],
  ['farm', 'Farm services', /tractor|plough|farm/],
  ['move', 'Transport & cargo', /porter|bag|luggage|donkey|cart|cargo|deliver|tuk|driver|mover/],
  [
    'biz',
    'Business services',
    /print|account|website|photo|video|drone|event|wedding|dj|band|translat|interpret/,
  ],
  ['beauty', 'Beauty & wellbeing', /massage|spa|henna|hair|beauty|salon|nail|barber|make-?up|tailor/],
  ['teach', 'Guides & teaching', /guide|tour|lesson|teach|train|coach/],
  ['health', 'Health', /clinic|nurse|doctor|vet|lab/],
];

/** Shop groups that only a kind leads to. */
const V343_SHOP: SubGroup[] = [
  ['mkt', 'Markets & vendors', /^store\.(market|groceries|kitchen)$/],
  ['farm', 'From the farm and sea', /^store\.farm$/],
  ['boat', 'Boats & boat parts', /^store\.(boat_sale|boatparts|fishing)$/],
];

/** The groups inside each category, and the words that tell them. */
export const V43_SUBS: Record<string, SubGroup[]> = {
  boats: [
    ['taxi', 'Taxi & transfers', /taxi|ferry|transfer|speedboat|shuttle/],
    ['airport', 'Airport boat', /airport|manda|flight/],
    ['hire', 'Private hire', /hire|charter|private|whole boat/],
    ['cargo', 'Cargo', /cargo|goods|freight/],
  ],
  stay: [
    ['house', 'Whole houses & villas', /(?<!guest ?)house|villas?\b|nyumba|\bhome\b|mansion/],
    ['hotel', 'Hotels & guest houses', /hotel|guest ?house|lodge|\binn\b|resort|suite/],
    ['beach', 'On the beach', /beach|banda|cottage|sea ?view|ocean|shore/],
    ['budget', 'Simple & budget', /budget|backpack|hostel|simple|dorm/],
  ],
  shop: [
    ...V337_SH.filter(([key]) => key !== 'more'),
    ['zandrel', 'Made in Zandrel'],
    ['shops', 'Shops'],
    ...V343_SHOP,
  ],
  exp: [
    ['sunset', 'Sunset sails', /sunset/],
    ['snork', 'Snorkel & islands', /snorkel|island|sandbank|dolphin|reef/],
    ['fish', 'Fishing', /fishing|uvuvi/],
    ['sail', 'Dhow trips', /dhow|sail|overnight|mangrove|kayak|kite/],
    ['culture', 'Culture & history', /museum|fort|ruin|mosque|history|heritage|culture|swahili|takwa|door/],
    ['beach', 'Beaches & dunes', /beach|dune|swim|sand/],
    ['food', 'Food & cooking', /food|cook|caf[eé]|restaurant|juice|seafood|chai|dinner|lunch|grill/],
    ['events', 'Festivals & events', /festival|maulidi|race|event|concert|music|art/],
    ['well', 'Wellness & yoga', /yoga|wellness|massage|spa|meditat/],
    ['walk', 'Walks & tours', /walk|tour|trail|cycl/],
  ],
  her: [
    ['town', 'Towns & villages'],
    ['museum', 'Museums & forts'],
    ['mosque', 'Mosques'],
    ['ruin', 'Ruins'],
    ['culture', 'Culture'],
    ['sight', 'Sights'],
  ],
  svc: V343_SVC,
  ...Object.fromEntries(Object.entries(V343_C).map(([key, { subs }]) => [key, subs])),
};

/** The name of a group; what fits no group is "More". */
export const v43Name = (category: string, group: string): Word =>
  V43_SUBS[category]?.find(([key]) => key === group)?.[1] ?? 'More';

/** The groups of the services by the need that they meet. */
export const V344_NEED: Record<string, Word> = {
  home: 'Cleaning or cooking',
  build: 'Something needs fixing',
  boat: 'My boat needs help',
  garage: 'A machine needs repair',
  farm: 'Farm work',
  move: 'Something to move or carry',
  biz: 'Help with my business',
  beauty: 'Hair, henna and tailoring',
  teach: 'Lessons and guides',
  health: 'See a health worker',
};

/** The name of a group where people choose among all of them. */
export const choiceName = (category: string, group: string): Word =>
  (category === 'svc' && V344_NEED[group]) || v43Name(category, group);

/** The kind of a heritage place, by the words that say what it is. */
const HERITAGE_KINDS: [label: Word, words: RegExp][] = [
  ['Museums & forts', /museum|fort/],
  ['Mosques', /mosque/],
  ['Ruins', /ruin|archaeolog/],
  ['Towns & villages', /town|village/],
];
/**
 * The labels have to equal the names under `her` in `V43_SUBS`, because `heritage` finds its group
 * by comparing them. The first row wins: "Fort in the old town" is one of the "Museums & forts",
 * not of the "Towns & villages".
 */
export const v336HKind = (topic: boolean, kind: string): Word =>
  topic ? 'Culture' : (HERITAGE_KINDS.find(([, words]) => words.test(kind.toLowerCase()))?.[0] ?? 'Sights');

/** The server's fine kind of an entry. */
export const v343K = (entry: FeedEntry): string => (entry.t === 'item' && v30Item(entry.id)?.k6) || '';

/**
 * Groups without a pattern are passed over. "Airport taxi" among the boats gives `taxi`, since
 * that row stands before `airport`. Most patterns are in small letters and do not ignore case, so
 * the text must be in small letters too, as `entryWords` makes it.
 */
const firstFit = (groups: readonly SubGroup[], text: string): string =>
  groups.find(([, , words]) => words?.test(text))?.[0] ?? 'more';

/**
 * Keys are the kinds that `qzExp` returns, values are groups under `exp`. A kind that is not
 * listed, such as `kayak`, becomes `sail` in `thingToDo`.
 */
const SEA_GROUP: Record<string, string> = {
  sunset: 'sunset',
  snorkel: 'snork',
  island: 'snork',
  dolphins: 'snork',
  fishing: 'fish',
};
/**
 * These categories settle the group before any words are read: a "Sunset dinner" of the category
 * `food` goes to `food`, though the pattern for `sunset` would be tried first.
 */
const CATEGORY_GROUP: Record<string, string> = { event: 'events', food: 'food', history: 'culture' };

function thingToDo(entry: FeedEntry, item: CatalogueItem | undefined): string {
  const trip = item && qzExp(item);
  return trip
    ? (SEA_GROUP[trip] ?? 'sail')
    : (CATEGORY_GROUP[entry.cat ?? ''] ?? firstFit(V43_SUBS.exp!, entryWords(entry)));
}

/** A room is no whole house, whatever the hotel is called. */
function placeToStay(entry: FeedEntry): string {
  const text = entryWords(entry);
  // Only the title tells of a room; "rooms" in the kind or the area does not count.
  if (!/\b(?:rooms?|suite)\b/i.test(entry.title)) return firstFit(V43_SUBS.stay!, text);
  const others = V43_SUBS.stay!.filter(([key]) => key !== 'house');
  const group = firstFit(others, text);
  // "Double room at Beach House" still becomes `beach`, but a room whose words fit no other group
  // belongs to a hotel or guest house rather than to `more`.
  return group === 'more' ? 'hotel' : group;
}

/**
 * The fine kind goes before the words: everything under `care.` is health, then `workGroup` may
 * name a group, and only when it names none are the title and the other words searched.
 */
function service(entry: FeedEntry): string {
  const k6 = v343K(entry);
  return k6.startsWith('care.') ? 'health' : (workGroup({ k6 }) ?? firstFit(V343_SVC, entryWords(entry)));
}

/**
 * A vendor is a whole shop, so it never reaches the shelves. For the rest the anchored patterns of
 * `V343_SHOP` want the complete fine kind: `store.farm` gives `farm`, and an empty kind fits none
 * of them.
 */
function product(entry: FeedEntry, item: CatalogueItem | undefined): string {
  if (entry.t === 'vendor') return 'shops';
  const byKind = firstFit(V343_SHOP, v343K(entry));
  // The shelf is asked only when the kind led nowhere, and it needs the catalogue item; without
  // one the entry stays in `more`.
  return byKind !== 'more' || !item ? byKind : v337Shelf(item);
}

/**
 * A label that the entry brings along goes before its title. "Culture" can come only from such a
 * label, as the title is read with `topic` false. A label that matches no name under `her` ends in
 * `sight`.
 */
function heritage(entry: FeedEntry): string {
  const label = entry.hk ?? v336HKind(false, entry.title);
  return V43_SUBS.her!.find(([, name]) => name === label)?.[0] ?? 'sight';
}

/** The group of an entry within a category. */
export function v43Sub(entry: FeedEntry, category: string): string {
  const item = entry.t === 'item' ? v30Item(entry.id) : undefined;
  // The added categories go by the fine kind alone; the title of the entry plays no part here.
  if (V343_C[category]) return firstFit(V343_C[category].subs, v343K(entry));
  if (category === 'exp') return thingToDo(entry, item);
  if (category === 'stay') return placeToStay(entry);
  if (category === 'svc') return service(entry);
  if (category === 'shop') return product(entry, item);
  if (category === 'her') return heritage(entry);
  // Boats arrive here, and so does a category without groups, whose empty list gives `more`.
  return firstFit(V43_SUBS[category] ?? [], entryWords(entry));
}
