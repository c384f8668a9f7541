import type { Said } from '../src/discover/types';
import { sampleSaid } from './sample/sample-said';
import type { Town } from './town/town';

/** What people say about things. Stars, and how many gave them, come from here and nowhere else. */

/** A comment or review as it is kept. */
export interface KeptSaid {
  id: number;
  /** The social key of what it is about. */
  k: string;
  /** Who wrote it; 0 for a guest of the sample. */
  person: number;
  name: string;
  stars?: number | null;
  booked?: boolean;
  body: string;
  created_at: string;
}

export function saidIn(town: Town): KeptSaid[] {
  town.said ??= sampleSaid(town);
  return town.said;
}

export const about = (town: Town, ...keys: string[]): KeptSaid[] =>
  saidIn(town).filter(({ k }) => keys.includes(k));

/** A business is rated by what guests say about its listings, too. */
function countsFor(town: Town, key: string): string[] {
  const business = town.businesses.find(({ slug }) => key === `vendor:${slug}`);
  const offers = business ? town.items.filter(item => item.business === business.id) : [];
  return [key, ...offers.map(({ id }) => `item:${id}`)];
}

export const reviewsOf = (town: Town, key: string): KeptSaid[] => about(town, ...countsFor(town, key));

/** The mean of the stars, and how many people gave some. */
export function ratingOf(said: readonly KeptSaid[]): Pick<Said, 'stars' | 'rated'> {
  const stars = said.flatMap(one => one.stars ?? []);
  const mean = stars.reduce((sum, one) => sum + one, 0) / stars.length;
  return { stars: stars.length ? Math.round(mean * 10) / 10 : null, rated: stars.length };
}

/** The same, as listings and businesses carry it; sorted once for whole lists of them. */
export function ratings(town: Town): (key: string) => { rating?: number; reviews: number } {
  const said = new Map<string, KeptSaid[]>();
  for (const one of saidIn(town)) {
    const known = said.get(one.k);
    if (known) known.push(one);
    else said.set(one.k, [one]);
  }
  return key => {
    const { stars, rated } = ratingOf(countsFor(town, key).flatMap(one => said.get(one) ?? []));
    return { rating: stars ?? undefined, reviews: rated };
  };
}
