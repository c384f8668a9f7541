/*
 * Finds the shelf for a shop product from its name, sub-category label and thing name. `V337_SH`
 * holds the order of the shelves and, for some, the words that lead to them, while `BY_LABEL` ties
 * exact labels to shelves. `v337Shelf` goes from the surest sign to the weakest: animal health,
 * hair and sun first, then the label, then the words. The first rule that fits ends the search, so
 * the order of its steps is part of the result.
 */
import type { CatalogueItem } from '../types';
import type { SubGroup } from './added-categories';

/** The shelves of the town's shops, in their order. */
export const V337_SH: SubGroup[] = [
  ['basket', 'Baskets & palm', /basket|kikapu|vikapu|palm|\bmats?\b|ukili|mkeka/i],
  ['kikoi', 'Kikoi, kanga & clothes', /kikoi|kanga|cloth|textile|kitenge|shirt|dress|kofia|kanzu|kaftan/i],
  ['wood', 'Carvings, doors & furniture', /carv|chest|chair|door|wood|furniture|\bbed\b/i],
  ['jewel', 'Jewellery', /jewel|silver|bead|necklace|bracelet|\bring\b/i],
  ['art', 'Art, books & maps', /\bart\b|paint|print|gallery|photo|book|map/i],
  ['dhow', 'Dhow models & antiques', /dhow|jahazi|mashua|antique/i],
  ['food', 'Spices & food', /spice|honey|coffee|\btea\b|halwa|tamarind|pilau/i],
  ['hair', 'Hair care'],
  ['beauty', 'Skin, soap & beauty'],
  ['sun', 'Sun & insects'],
  ['health', 'Pharmacy & first aid'],
  ['care', 'Hygiene & baby'],
  ['travel', 'Beach, travel & home'],
  ['build', 'Building, boats & bikes'],
  ['pets', 'Animal health'],
  ['more', 'More'],
];

/** The shelf of a product by the label of its sub-category. */
const BY_LABEL: Record<string, string[]> = {
  basket: ['Baskets & palm', 'Baskets & mats (vikapu, mikeka)'],
  kikoi: ['Kikoi & kanga', 'Clothes', 'Shoes', 'Textiles (kikoi, kanga, kofia)'],
  wood: ['Carvings', 'Zandrel doors', 'Furniture', 'Zandrel doors & carving', 'Furniture & chests'],
  jewel: ['Jewellery', 'Beads & jewellery'],
  art: ['Art', 'Paintings & art', 'Books & maps', 'Books & stationery'],
  dhow: ['Dhow models', 'Antiques', 'Yavo boards & games'],
  food: ['Spices & food', 'Groceries'],
  beauty: ['Beauty products', 'Beauty & care', 'Perfume & oud', 'Skin care'],
  health: ['Pharmacy', 'First aid', 'Supplements', 'Medical devices'],
  care: ['Hygiene', 'Mother & baby'],
  travel: [
    'Bags & accessories',
    'Sports & outdoor',
    'Electronics',
    'Home & décor',
    'Household',
    'Baby & kids',
  ],
  build: ['Building materials', 'Boats & engines', 'Vehicles'],
  pets: ['Animal health'],
};

/**
 * "Hair" counts only as a whole word, so that a "chair" stays with the furniture.
 */
const HAIR = /\bhair\b|shampoo|conditioner|co-?wash|dandruff/i;
const SUN =
  /sunscreen|sun ?(protect|lotion|spray|cream|block|care|stick|milk)|\bspf\b|after.?sun|mosquito|insect|repellent|citronella/i;
/**
 * Sun words in a name count only under these labels: a "Mosquito coil" labelled "Household" goes
 * to `travel`, the same name under "First aid" to `sun`.
 */
const SUN_LABELS = ['Skin care', 'Hygiene', 'First aid', 'Beauty & care', 'Beauty products'];
/** The order in which the words of a name are tried. */
const BY_WORDS = ['basket', 'kikoi', 'wood', 'jewel', 'dhow', 'food', 'art'];

/** What stands on these shelves whatever its label is. */
const HAIR_THINGS = ['Shampoo', 'Conditioner', 'Hair oil'];
const SUN_THINGS = ['Sunscreen', 'After-sun', 'Insect repellent', 'Mosquito net'];

/** The shelf on which a product stands. */
export function v337Shelf({
  name,
  sub = '',
  what = '',
}: Pick<CatalogueItem, 'name' | 'sub' | 'what'>): string {
  // Comes before the hair test, or a dog shampoo would stand among the hair care.
  if (sub === 'Animal health') return 'pets';
  if (HAIR.test(name) || HAIR_THINGS.includes(what)) return 'hair';
  if (SUN_THINGS.includes(what) || (SUN_LABELS.includes(sub) && SUN.test(name))) return 'sun';
  // Labels must match to the letter, capitals included; one that is not listed leaves the choice
  // to the words below.
  const labelled = Object.entries(BY_LABEL).find(([, labels]) => labels.includes(sub));
  if (labelled) return labelled[0];
  const text = `${name} ${sub}`;
  // A "Wooden dhow model" without a label lands in `wood`, which is tried before `dhow`. Each key
  // of `BY_WORDS` needs a row with a pattern in `V337_SH`, or this line throws.
  return BY_WORDS.find(key => V337_SH.find(([shelf]) => shelf === key)![2]!.test(text)) ?? 'more';
}
