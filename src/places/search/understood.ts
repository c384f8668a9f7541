import { provider } from '../../shell/hooks';
import type { CatalogueItem } from '../types';

/**
 * What is known of how people ask. It is large, and comes once the search is open; until then the words of things have to
 * do.
 */

/** What a sentence is likely to ask for, from 0 to 1. */
export interface LikelyKinds {
  /** The category of the likeliest kind. */
  cat?: string;
  of(item: CatalogueItem): number;
  doneBy(service: string): number;
  /** Whether a word tells things of the likeliest kind apart: a pool, lobster. */
  having(word: string): boolean;
  /** How likely it is to be brought. */
  brought: number;
  /** How likely it asks for nothing that can be had here. */
  none: number;
}

export const likelyKinds = provider((_text: string): LikelyKinds | undefined => undefined);

/** Whether people use a word when they ask for something: then it is no slip of the thumb. */
export const isSpoken = provider((_word: string): boolean => false);

/** Whether a word has nothing to do with what is looked for: "hello", "my husband". */
export const isAside = provider((_word: string): boolean => false);

/** Whether somebody asks about their health or their safety: what only comes near is no answer. */
export const isTold = provider((_text: string): boolean => false);

/** Whether somebody worries, and is sold nothing. */
export const isWorried = provider((_text: string): boolean => false);
