import made from '../../data/map-tiles.json';
import { mcLookKey } from '../looks/looks';
import { MC } from '../mc';
import type { TileEntry, TileLayer } from '../types';

/**
 * Tiles of the wide views come as pictures, made by `npm run make:tiles`: the start view stands before its shores and its
 * town have been read. They show the usual look; on them a house is a dot, whatever its roof is like.
 */

/** Where a set begins, and which of its tiles have a picture: "#". The others are open sea. */
interface TileSet {
  x: number;
  y: number;
  rows: string[];
}
const SETS: Partial<Record<string, TileSet>> = made.sets;

const setOf = (l: TileLayer, z: number): TileSet | undefined =>
  MC.dpr === 1 && mcLookKey() === 'flat' ? SETS[`${l}${z}`] : undefined;

export const hasSet = (l: TileLayer, z: number): boolean => setOf(l, z) !== undefined;

interface Picture {
  asked: number;
  /** Null when it could not be had. */
  cv?: ImageBitmap | null;
}
const pictures = new Map<string, Picture>();
const KEPT = 60;

async function load(picture: Picture, name: string): Promise<void> {
  try {
    const answer = await fetch(`img/map/${name}.webp?v=${made.v}`);
    picture.cv = await createImageBitmap(await answer.blob());
  } catch {
    picture.cv = null;
  }
}

function pictureOf(name: string): Picture {
  const known = pictures.get(name);
  if (known) return known;
  const picture: Picture = { asked: performance.now() };
  pictures.set(name, picture);
  if (pictures.size > KEPT) pictures.delete(pictures.keys().next().value!);
  void load(picture, name);
  return picture;
}

/** What can be painted here waits so long for its picture, ms. */
const PATIENCE = 400;

export function tileAhead(l: TileLayer, z: number, tx: number, ty: number): TileEntry | 'wait' | undefined {
  const set = setOf(l, z);
  const mark = set?.rows[ty - set.y]?.[tx - set.x];
  if (!mark) return undefined;
  if (mark === '.') return { empty: true, pre: true };
  const { cv, asked } = pictureOf(`${l}${z}_${tx}_${ty}`);
  if (cv) return { cv, pre: true };
  const paintable = MC.GEO && (l === 'g' || MC.ready);
  return cv === null || (paintable && performance.now() - asked > PATIENCE) ? undefined : 'wait';
}
