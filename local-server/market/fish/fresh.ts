import type { Grade } from '../../../src/market/fish/types';
import type { Listing, Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    catches?: KeptCatch[];
  }
}

export interface KeptCatch {
  id: number;
  /** The listing that stands for it, which is in no list. */
  item: number;
  landing: string;
  /** When it is expected; once it has landed, when that was. */
  lands: number;
  /** Its fisherman has said that it is ashore. */
  landed?: true;
  /** And was asked, at the hour at which it was expected. */
  asked?: true;
  closed?: true;
  /** Of what the team has taken into the cold room. */
  boat?: string;
  grade?: Grade;
}

export const HOUR = 3_600_000;
/** Fish is fresh for so long. */
export const FRESH = 14 * HOUR;

/** Opens the catches of a fisherman, where he says that they have landed. */
export const LANDED = '?go=landed';

/** So long it is kept for whoever reserved it, and waited for when it has not landed. */
export const KEPT = 6 * HOUR;

export const isFresh = ({ lands }: KeptCatch): boolean => lands + FRESH > Date.now();

/** When fish that is still at sea was to be ashore. */
export function atSea({ catches = [] }: Town, id: number | undefined): number | undefined {
  const caught = catches.find(({ item }) => item === id);
  return caught && !caught.landed ? caught.lands : undefined;
}

/** Why the fish of a catch is not sold any more; empty for whatever else is sold. */
export function notFresh({ catches = [] }: Town, { id }: Listing): string {
  const caught = catches.find(({ item }) => item === id);
  return caught && !isFresh(caught) ? 'This fish is not fresh any more' : '';
}
