/*
 * Builds listings from two sources, the packaged catalogue and the sample tables, and opens
 * traders' businesses together with their wares. adopted and more only return listings, which the
 * caller has to store, while settle pushes into the town itself and describe changes the business
 * it is given. Businesses named by slug must exist before adopted or more runs, or the lookup
 * throws.
 */
import { items } from '../../../src/data/catalogue';
import { slug as slugOf } from '../../../src/data/slug';
import { type Business, type Listing, nextId, type Town } from '../../store/town';
import { ADOPTED, MORE, type Place, TAGS } from './sample-listings';
import { BETTER, TRADE } from './sample-trade';
import type { Trader, Ware } from './traders/trader';

/** Makes records of the sample listings and traders. */

const businessId = (town: Town, slug: string): number => town.businesses.find(one => one.slug === slug)!.id;

/** The app's own drawings by their kinds, and photos that stand for a drawing; any other picture has been uploaded. */
const FOLDERS: [names: RegExp, folder: string][] = [
  [/^(item|sm|her|ev)-/, '/img/p'],
  [/^demo-/, '/img/demo'],
  [/./, '/uploads'],
];
/**
 * Names are split at spaces and the first matching folder wins, so the catch-all must stay last.
 * 'demo-boat kikois' gives /img/demo/boat.webp and /uploads/kikois.webp. Empty names are dropped
 * first, since not even the catch-all matches them.
 */
const photos = (pictures: string): string[] =>
  pictures
    .split(' ')
    .filter(Boolean)
    .map(name => `${FOLDERS.find(([names]) => names.test(name))![1]}/${name.replace('demo-', '')}.webp`);

/** The packaged listings, as the server tells them. */
export const adopted = (town: Town): Listing[] =>
  items.flatMap(item => {
    const known = ADOPTED[item.id];
    // A packaged listing that ADOPTED does not know is left out, and flatMap makes the empty array
    // vanish.
    if (!known) return [];
    const [business, , , pictures, unit] = known;
    const {
      id: ref,
      cat,
      name: title,
      area,
      price,
      halal,
      desc: description,
      bookType: book_type,
      sub,
      lat,
      lng,
    } = item;
    // BETTER may overrule what stands above it, but not business, status or changed, which come
    // after.
    return {
      id: nextId(town),
      ref,
      title,
      cat,
      area,
      price,
      halal,
      description,
      book_type,
      sub,
      lat,
      lng,
      unit,
      photos: photos(pictures),
      ftags: TAGS[ref] ?? [],
      ...BETTER[ref],
      business: businessId(town, business),
      status: 'live',
      changed: 0,
    };
  });

export const more = (town: Town): Listing[] =>
  [...MORE, ...TRADE].map(({ by, at, ...row }) => listed(town, businessId(town, by), at, row));

/**
 * The row is spread after the defaults, so it can bring its own ftags or book_type, but never
 * another business or status. pictures become photos, and stars are dropped.
 */
export const listed = (
  town: Town,
  business: number,
  [area, lat, lng]: Place,
  { pictures, stars: _, ...row }: Ware & { cat: string },
): Listing => ({
  id: nextId(town),
  ref: null,
  area,
  lat,
  lng,
  photos: photos(pictures),
  ftags: [],
  book_type: 'instant',
  ...row,
  business,
  status: 'live',
  changed: 0,
});

/** A business stands where its listings are and shows their pictures. */
export function describe(business: Business, all: Listing[]): void {
  // The first listing of the business decides, and a business without one throws. The gallery is
  // the same array as that listing's photos, not a copy.
  const { lat, lng, photos: gallery } = all.find(item => item.business === business.id)!;
  Object.assign(business, { lat, lng, cover: gallery?.[0], gallery });
}

/** Opens a trader's business, and puts on sale what they have. */
export function settle(town: Town, { sells, at, ...trader }: Trader): void {
  const [area, lat, lng] = at;
  // Counted before the push, so each new trader gets the next number: with 30 businesses there,
  // whatsapp ends in 430 and claim is 100030.
  const number = town.businesses.length;
  // Wares may share pictures: the Set keeps the first of each, and six at most remain. With no
  // pictures the cover is undefined.
  const gallery = [...new Set(sells.flatMap(({ pictures }) => photos(pictures)))].slice(0, 6);
  const business: Business = {
    id: nextId(town),
    slug: slugOf(trader.name),
    ...trader,
    area,
    lat,
    lng,
    gallery,
    cover: gallery[0],
    whatsapp: String(254_700_000_400 + number),
    status: 'live',
    owners: [],
    source: 'owner-agreed',
    claim: String(100_000 + number),
  };
  town.businesses.push(business);
  // A ware's own place or cat wins over the trader's.
  for (const ware of sells)
    town.items.push(listed(town, business.id, ware.at ?? at, { cat: trader.category, ...ware }));
}
