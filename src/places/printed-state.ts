import type { MapPoint } from '../map/types';
import { now } from '../shell/clock';
import { hookPoint } from '../shell/hooks';

/** Which printed-map places the map shows and marks. */
export const smState = {
  /** The marked place. */
  sel: null as string | null,
  /** The industry that the map and the directory show. */
  filter: 'all',
  /** The directory's last search text. */
  q: '',
  /** A place that a search has just led to. */
  hit: null as { kind: string; id: string; at: MapPoint; until: number } | null,
};

/** The marked place has changed: the map is drawn again. */
export const placeMarked = hookPoint('placeMarked', (): void => {});

const HIT = 8000;

/** Marks a place on the map; with its position also as what was searched for, for a while. */
export function showPlace(id: string | null, at?: MapPoint): void {
  smState.sel = id;
  if (id && at) {
    smState.hit = { kind: 'sm', id, at, until: now() + HIT };
    setTimeout(() => {
      smState.hit = null;
      placeMarked();
    }, HIT + 200);
  }
  placeMarked();
}
