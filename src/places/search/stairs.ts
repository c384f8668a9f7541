import type { CatalogueItem } from '../types';
import { unwantedIn } from './match';
import { thingMeant } from './things';
import type { SearchQuery } from './types';

/** Whoever walks badly is sent up to no roof, as far as a room says where it lies. */

const isLow = ({ name, desc }: CatalogueItem): boolean =>
  !/\b(?:roof|over|upper|tower|balcony)\b/i.test(name) && !/\b(?:steps up|upstairs)\b/i.test(desc);

const means = (word: string, name: string): boolean => thingMeant(word)?.name === name;

/** The words that ask for a room without stairs. */
export const belowIn = (typed: string, { words }: SearchQuery): string[] => [
  ...unwantedIn(typed).filter(word => means(word, 'stairs')),
  ...words.filter(word => means(word, 'ground_floor')),
];

export const isReached = (item?: CatalogueItem): boolean => item?.cat !== 'stay' || isLow(item);
