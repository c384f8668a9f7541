import { hookPoint } from '../../shell/hooks';
import type { Word } from '../../words';
import { qzExp } from '../categories/sea-trips';
import { qzSec } from '../categories/sections';
import { V30 } from '../state';
import type { CatalogueItem, FeedEntry } from '../types';

/** The chips over the feed. Features insert theirs. */
export const V30_TAGS: [key: string, label: Word][] = [
  ['all', 'All'],
  ['heritage', 'History & Heritage'],
  ['stay', 'Stays'],
  ['pool', 'Pool'],
  ['seaview', 'Sea view'],
  ['beachfront', 'Beachfront'],
  ['suite', 'Suites'],
  ['rooftop', 'Rooftop'],
  ['family', 'Family'],
  ['honeymoon', 'Honeymoon'],
  ['workspace', 'Workspace'],
  ['pets', 'Pets OK'],
  ['accessible', 'Accessible'],
  ['food', 'Food'],
  ['boats', 'Boats'],
  ['exp', 'Experiences'],
  ['doors', 'Doors'],
  ['fish', 'Fish'],
  ['antiques', 'Antiques'],
  ['furniture', 'Furniture'],
  ['fashion', 'Fashion'],
  ['jewellery', 'Jewellery'],
  ['vikapu', 'Vikapu'],
  ['mats', 'Mats'],
  ['property', 'Property'],
  ['services', 'Services'],
  ['events', 'Events'],
  ['places', 'Places'],
  ['vendors', 'Businesses'],
];

/** Words in a listing's name, description and business name that give it a tag. */
export const V30_RX: [tag: string, words: RegExp][] = [
  ['doors', /\bdoor|carv|mlango/i],
  ['fish', /fish|\bcatch\b|samaki|tuna|snapper/i],
  ['antiques', /antique|heirloom|old chest|vintage/i],
  ['furniture', /chair|beds?\b|furniture|chest|\btable|stool|kiti|sofa/i],
  ['fashion', /kikoi|kanga|\bdress|fashion|kofia|tailor|cloth|shirt|kaftan/i],
  ['jewellery', /jewel|silver|bead|bracelet|necklace|\brings?\b|earring/i],
  ['vikapu', /kikapu|vikapu|basket/i],
  ['mats', /\bmats?\b|mkeka|palm.?weav/i],
  ['boats', /dhow|boat|sail|mashua|jahazi|snorkel|fishing/i],
  ['property', /\bland\b|plot|for sale|for lease|lease/i],
];

const CATEGORY_TAG: Record<string, string> = {
  stay: 'stay',
  food: 'food',
  experience: 'exp',
  event: 'events',
  service: 'services',
  shop: 'shop',
  realestate: 'property',
  transport: 'boats',
};

/** What a listing is, for its tags: finer than its section. */
function v331Kind(item: CatalogueItem): string {
  const section = qzSec(item);
  if (section === 'exp' && qzExp(item)) return 'sea';
  if (item.cat === 'food') return 'food';
  if (item.cat === 'realestate') return 'property';
  return section || 'exp';
}

/** The tags that make sense for a kind of listing. */
const TAG_OK: Record<string, string> = {
  stay: 'stay pool private_pool seaview beachfront rooftop suite family honeymoon accessible pets workspace',
  sea: 'exp family honeymoon accessible private shared food_on_board',
  boats: 'boats accessible private shared',
  food: 'food fish seaview rooftop beachfront family accessible',
  exp: 'exp events family accessible honeymoon',
  svc: 'services accessible',
  shop: 'shop doors antiques furniture fashion jewellery vikapu mats fish',
  property: 'property',
};
const allowed = new Map(Object.entries(TAG_OK).map(([kind, tags]) => [kind, new Set(tags.split(' '))]));

/** Only tags that fit the kind, and those that somebody wrote by hand; a sea trip also names its own kind. */
function fittingTags(tags: readonly string[], item: CatalogueItem): string[] {
  const kind = v331Kind(item);
  const kept = tags.filter(tag => tag.startsWith('u:') || allowed.get(kind)?.has(tag));
  return [...new Set(kind === 'sea' ? ['exp', ...kept, qzExp(item)] : kept)];
}

/** What the team knows of a listing; "u:" stands before what is true of one of its rooms. */
export function featureTags(tags: readonly string[], { ftags = [] }: CatalogueItem): string[] {
  const known = ftags.flatMap(tag => {
    if (!tag.startsWith('u:')) return tag === 'private_pool' ? 'pool' : tag;
    return [
      ...(/presidential|honeymoon|suite/.test(tag) ? ['suite'] : []),
      ...(['u:honeymoon', 'u:family'].includes(tag) ? [tag.slice(2)] : []),
    ];
  });
  return known.length ? [...new Set([...tags, ...known])] : [...tags];
}

const readBefore = new WeakMap<CatalogueItem, { text: string; tags: string[] }>();

/** The tags that the words of a listing give it; they are read again when they are others. */
function tagsIn(item: CatalogueItem, text: string): string[] {
  const before = readBefore.get(item);
  if (before?.text === text) return before.tags;
  const tags = V30_RX.filter(([, words]) => words.test(text)).map(([tag]) => tag);
  readBefore.set(item, { text, tags });
  return tags;
}

/** The tags of a listing: the team's, those that its words give, its category's; of them those that fit. */
export function v30Tags(item: CatalogueItem): string[] {
  const text = `${item.name} ${item.desc} ${item.shop?.name ?? ''}`;
  const own = V30.tags[String(item.srvId)] ?? [];
  const tags = [...own, ...tagsIn(item, text), CATEGORY_TAG[item.cat] ?? []].flat();
  return fittingTags(featureTags(tags, item), item);
}

/** The entries that the screen of the feed shows now: those of the chosen tag, and what further steps leave. */
export const v30Filter = hookPoint(
  'v30Filter',
  (entries: readonly FeedEntry[]): FeedEntry[] =>
    entries.filter(({ tags }) => V30.tag === 'all' || tags.includes(V30.tag)),
  ['category tab', 'words'],
);

/** A tag as a hashtag. */
const HASHTAG: Record<string, string> = {
  stay: 'Stays',
  food: 'Food',
  exp: 'ThingsToDo',
  events: 'Events',
  services: 'Services',
  shop: 'ShopZandrel',
  boats: 'Boats',
  property: 'Property',
  pool: 'Pool',
  private_pool: 'PrivatePool',
  seaview: 'SeaView',
  beachfront: 'Beachfront',
  rooftop: 'Rooftop',
  suite: 'Suites',
  family: 'Family',
  honeymoon: 'Honeymoon',
  accessible: 'EasyAccess',
  pets: 'PetsWelcome',
  workspace: 'Workspace',
  private: 'Private',
  shared: 'Shared',
  food_on_board: 'FoodOnBoard',
  doors: 'ZandrelDoors',
  fish: 'FreshFish',
  antiques: 'Antiques',
  furniture: 'Furniture',
  fashion: 'Fashion',
  jewellery: 'Jewellery',
  vikapu: 'Vikapu',
  mats: 'Mats',
  places: 'Places',
  sunset: 'SunsetSail',
  snorkel: 'Snorkelling',
  fishing: 'Fishing',
  island: 'IslandHopping',
  dhow_day: 'DhowTrip',
  dolphins: 'Dolphins',
  mangrove: 'Mangroves',
  overnight: 'OvernightSail',
  kayak: 'Kayaking',
  kite: 'Kitesurfing',
};

/** At most four hashtags of a list of tags: the tag and its written form. */
export const v331Hash = (tags: readonly string[]): [tag: string, written: string][] =>
  tags
    .filter(tag => Object.hasOwn(HASHTAG, tag))
    .slice(0, 4)
    .map(tag => [tag, `#${HASHTAG[tag]}`]);
