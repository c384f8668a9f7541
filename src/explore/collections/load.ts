import { api, img } from '../../server/requests/api';
import { now } from '../../shell/clock';
import { smallPhoto } from '../../shell/storage/light-copies';
import type { Collection, CollectionItem } from '../types';

/** Collections as they were last read, when that was, and the one that the team works on. */
export const K27 = { col: [] as Collection[], colAt: Number.NEGATIVE_INFINITY, ce: 0 };

const FRESH = 120_000;

/** The collections; those read a short while ago will do, unless they are forced. */
export async function k27Cols(force = false): Promise<Collection[]> {
  if (!force && now() - K27.colAt < FRESH) return K27.col;
  try {
    const { collections = [] } = await api<{ collections?: Collection[] }>('GET', 'collections');
    Object.assign(K27, { col: collections, colAt: now() });
  } catch {
    // Those that are known stay.
  }
  return K27.col;
}

/** One listing is no collection. */
const LEAST = 2;

/** Whether it stands on Explore. */
export const isShown = ({ live, items }: Collection): boolean => Boolean(live) && items.length >= LEAST;

/** The address of its photo; empty without one. */
export const k27Pic = ({ photo }: CollectionItem): string => photo && smallPhoto(img(photo));
