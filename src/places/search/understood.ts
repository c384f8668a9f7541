import { provider } from '../../shell/hooks';
import type { CatalogueItem } from '../types';

/**
 * What is known of how people ask. It is large, and comes once the search is open; until then the words of things have to
 * do.
 */

/** How near a listing comes to a kind: not at all, of the same category, from who sells such things, or one of them. */
export const OTHER = 0;
export const ALIKE = 1;
export const SELLER = 2;
export const OF_KIND = 3;

/** The kind of thing that a sentence asks for. */
export interface AskedKind {
  /** Nothing else can be meant. */
  isClear: boolean;
  /** The category in which most of it is offered. */
  cat: string;
  near(item: CatalogueItem): number;
  /** Whether somebody is hired for it. */
  hires(service: string): boolean;
  /** Several kinds may be meant: those that a listing is of, and those that a word asks for, each as a bit. */
  of(item: CatalogueItem): number;
  /** "Plumber", and "leak". */
  asks(word: string): number;
  /** Whether all of that kind answer it: "somewhere to eat", and not "lobster". */
  answers(word: string): number;
  /** The kinds that are called so: a bakery is no cake. */
  called(word: string): number;
}

/** What a sentence is likely to ask for, from 0 to 1. */
export interface LikelyKinds {
  /** The category of the likeliest kind. */
  cat?: string;
  of(item: CatalogueItem): number;
  doneBy(service: string): number;
  /** How likely it asks for nothing that can be had here. */
  none: number;
}

export const likelyKinds = provider((_text: string): LikelyKinds | undefined => undefined);

export const kindAsked = provider((_text: string): AskedKind | undefined => undefined);

/** What else people call the same thing, in the five languages. */
export const alsoCalled = provider((_word: string): readonly string[] => []);

/** Whether people use a word when they ask for something: then it is no slip of the thumb. */
export const isSpoken = provider((_word: string): boolean => false);

/** Whether a word has nothing to do with what is looked for: "hello", "my husband". */
export const isAside = provider((_word: string): boolean => false);
