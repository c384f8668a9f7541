import { inTurn } from '../../shell/line';
import { ST } from '../../town/state';
import { bbOver } from '../geometry';
import { mcLookKey } from '../looks/looks';
import { MC } from '../mc';
import type { Box, MapPoint, TileLayer, TileRequest } from '../types';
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

/** The pictures of a zoom lie in a rectangle: its first and last column and row, by layer and zoom. */
const sets = new Map<string, Box>();
for (const path of Object.keys(FILES)) {
  const [name, x, y] = path.split('/').at(-1)!.replace('.webp', '').split('_');
  const [x0, y0, x1, y1] = sets.get(name!) ?? [+x!, +y!, +x!, +y!];
  sets.set(name!, [Math.min(x0, +x!), Math.min(y0, +y!), Math.max(x1, +x!), Math.max(y1, +y!)]);
}

const setOf = (l: TileLayer, z: number): Box | undefined =>
  MC.dpr === 1 && mcLookKey() === 'flat' ? sets.get(`${l}${z}`) : undefined;

/** Whether there are pictures of this zoom. */
export const hasSet = (l: TileLayer, z: number): boolean => setOf(l, z) !== undefined;

type Place = Pick<TileRequest, 'l' | 'z' | 'tx' | 'ty'>;

/** Whether a tile was drawn in advance, and shows what is there. */
export function isAhead({ l, z, tx, ty }: Place): boolean {
  const set = setOf(l, z);
  const [bx, by] = [Math.floor(tx / BLOCK), Math.floor(ty / BLOCK)];
  const within = set && bx >= set[0] && by >= set[1] && bx <= set[2] && by <= set[3];
  return !!within && !(l === 'm' && changedSince(z, tx, ty));
}

interface Picture {
  asked: number;
  /** Null when it could not be had. */
  cv?: ImageBitmap | null;
}
const pictures = new Map<string, Picture>();
const KEPT = 10;

async function load(picture: Picture, address: string): Promise<void> {
  try {
    const cv = await createImageBitmap(await inTurn(async () => (await fetch(address)).blob()));
    // Nobody wants it any more.
    if (pictures.get(address) !== picture) return cv.close();
    picture.cv = cv;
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
export function tileAhead(place: Place): CutOut | 'sea' | 'wait' | undefined {
  if (!isAhead(place)) return undefined;
  const { l, z, tx, ty } = place;
  const [bx, by] = [Math.floor(tx / BLOCK), Math.floor(ty / BLOCK)];
  const address = addressOf(`${l}${z}_${bx}_${by}`);
  // Where there is only water no picture was made.
  if (!address) return 'sea';
  const { cv, asked } = pictureAt(address);
  if (cv) return { cv, at: [(tx - bx * BLOCK) * TS, (ty - by * BLOCK) * TS] };
  const late = performance.now() - asked > PATIENCE[MC.ready ? 'town' : 'ground'];
  return cv === null || (MC.GEO && late) ? undefined : 'wait';
}
