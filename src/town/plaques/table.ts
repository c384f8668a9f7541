/*
 * Holds the plaques, riddles and hidden things, and the stored progress of the hunt. Stored
 * progress refers to the tables by id, and to the riddles by a count that doubles as an index. So
 * changing an id or the order of the riddles changes what existing progress means.
 */
import type { MapPoint } from '../../map/types';
import { storedJson } from '../../shell/storage/stored';
import type { Word } from '../../words';

/** A carved sign at a corner of the lanes. */
export interface StreetPlaque {
  /**
   * In capitals, because typed codes are turned into capitals before they are compared.
   */
  id: string;
  xy: MapPoint;
  /**
   * Stands in the middle of sentences, as in "You are at SH-004 — the mango tree fork", hence the
   * small first letter.
   */
  at: Word;
}

const plaque = (id: string, x: number, y: number, at: Word): StreetPlaque => ({ id, xy: [x, y], at });

/**
 * `openScan` takes the fourth entry as its example of a code, so at least four are needed.
 */
export const PLAQUES: StreetPlaque[] = [
  plaque('SH-001', 917.32, 986.16, 'Shela jetty steps'),
  plaque('SH-002', 914.36, 984.91, 'the carved door lane'),
  plaque('SH-003', 915.57, 985.96, 'Friday Mosque corner'),
  plaque('SH-004', 911.67, 983, 'the mango tree fork'),
  plaque('SH-005', 910.17, 980.29, 'hotel lane crossroads'),
  plaque('SH-006', 906.23, 978.77, 'the dunes gate'),
  plaque('SH-007', 908.89, 980.34, 'Bustani square well'),
  plaque('SH-008', 912.58, 982.38, 'the seafront arcade'),
  plaque('ZN-001', 880.7, 928, 'Zandrel Fort square'),
  plaque('ZN-002', 880.5, 923.7, 'Zandrel Museum seafront'),
];

/** The riddles of the trail, in the order in which they are solved. */
export const CLUES: { riddle: Word; target: string; hint: Word }[] = [
  {
    riddle: 'Where the path can’t decide, a tree drops its fruit and a man mends what the sand has worn.',
    target: 'SH-004',
    hint: 'Follow the sound of a small hammer.',
  },
  {
    riddle: 'I have a mouth and no teeth, and the whole square drinks from it.',
    target: 'SH-007',
    hint: 'The buckets know the way.',
  },
  {
    riddle: 'A garden grows on me all year, and nobody waters it. Knock, and it opens.',
    target: 'SH-002',
    hint: 'Look for lotus and rosettes in old teak.',
  },
];

/** Something that hides on the map. */
interface HiddenFind {
  /**
   * Goes into `finds` once found; with another id the thing would be hidden again.
   */
  id: string;
  xy: MapPoint;
  emoji: string;
  /**
   * Completes "You found …!".
   */
  text: Word;
  /**
   * Without it the line "placed by" is left out.
   */
  by?: Word;
}

export const FINDS: HiddenFind[] = [
  {
    id: 'donkeys',
    xy: [877.45, 926.62],
    emoji: '🫏',
    text: 'the donkey kicking another donkey',
    by: 'the donkey sanctuary',
  },
  {
    id: 'bluestar',
    xy: [897.11, 946.02],
    emoji: '⛵',
    text: 'the tanga with a blue star',
    by: 'a boat captain',
  },
  { id: 'madrasa', xy: [880.33, 929.7], emoji: '🏃', text: 'kids running to the madrasa' },
];

/**
 * Stamps and riddles advance apart: a scan with the trail off adds a stamp and leaves `solved` as
 * it was.
 */
interface Hunt {
  /** Plaques whose code was taken, and hidden things that were found. */
  stamps: string[];
  finds: string[];
  /** How many riddles are solved. */
  solved: number;
}

const kept = storedJson<Hunt>('qz-plaques', { stamps: [], finds: [], solved: 0 });

export const hunt = (): Hunt => kept.get();
/**
 * Fields that aren't named stay as they are, but a list that is given replaces the old one.
 * Callers therefore pass the whole list, old entries included.
 */
export const keepHunt = (change: Partial<Hunt>): boolean => kept.set({ ...hunt(), ...change });
