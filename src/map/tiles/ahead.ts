import { inTurn } from '../../shell/line';
import { ST } from '../../town/state';
import { bbOver } from '../geometry';
import { mcLookKey } from '../looks/looks';
import { MC } from '../mc';
import type { Box, MapPoint, TileLayer } from '../types';
import { TS } from './tile';

/**
 * Tiles of the wide views come as pictures, made by `npm run make:tiles`: the start view stands before its shores and its
 * town have been read. They show the usual look; on them a house is a dot, whatever its roof is like.
 */

/** So many tiles side by side are one picture. */
const BLOCK = 4;

const FILES = import.meta.glob<string>('../../data/map/*.webp', {
  eager: true,
  query: '?url&no-inline',
  import: 'default',
});
const addressOf = (name: string): string | undefined => FILES[`../../data/map/${name}.webp`];
const sets = new Set(Object.keys(FILES).map(path => path.split('/').at(-1)!.split('_')[0]));

/** Whether there are pictures of this zoom. */
export const hasSet = (l: TileLayer, z: number): boolean =>
  sets.has(`${l}${z}`) && MC.dpr === 1 && mcLookKey() === 'flat';

interface Picture {
  asked: number;
  /** Null when it could not be had. */
  cv?: ImageBitmap | null;
}
const pictures = new Map<string, Picture>();
const KEPT = 10;

async function load(picture: Picture, address: string): Promise<void> {
  try {
    picture.cv = await createImageBitmap(await inTurn(async () => (await fetch(address)).blob()));
  } catch {
    picture.cv = null;
  }
}

function pictureAt(address: string): Picture {
  const known = pictures.get(address);
  if (known) return known;
  const picture: Picture = { asked: performance.now() };
  pictures.set(address, picture);
  if (pictures.size > KEPT) {
    const [oldest, { cv }] = pictures.entries().next().value!;
    cv?.close();
    pictures.delete(oldest);
  }
  void load(picture, address);
  return picture;
}

/** They are large: once all tiles that were wanted have been cut out of them they go. */
export function dropPictures(): void {
  for (const { cv } of pictures.values()) cv?.close();
  pictures.clear();
}

/** The part of a picture that is one tile. */
export interface CutOut {
  cv: ImageBitmap;
  at: Readonly<MapPoint>;
}

/** What can be painted here waits so long for its picture, ms; while the town is still to come only its ground can. */
const PATIENCE = { town: 400, ground: 1500 };

/** Whether surveyors have changed what lies on a tile. */
function changedSince(z: number, tx: number, ty: number): boolean {
  const size = TS / 2 ** z;
  const tile: Box = [tx * size, ty * size, (tx + 1) * size, (ty + 1) * size];
  return ST.surveyed.some(box => bbOver(box, tile));
}

/** A tile drawn in advance; "wait" while it is on its way, none when it has to be painted here. */
export function tileAhead(l: TileLayer, z: number, tx: number, ty: number): CutOut | 'wait' | undefined {
  const [bx, by] = [Math.floor(tx / BLOCK), Math.floor(ty / BLOCK)];
  const address =
    hasSet(l, z) && !(l === 'm' && changedSince(z, tx, ty)) && addressOf(`${l}${z}_${bx}_${by}`);
  if (!address) return undefined;
  const { cv, asked } = pictureAt(address);
  if (cv) return { cv, at: [(tx - bx * BLOCK) * TS, (ty - by * BLOCK) * TS] };
  const late = performance.now() - asked > PATIENCE[MC.ready ? 'town' : 'ground'];
  return cv === null || (MC.GEO && late) ? undefined : 'wait';
}
