import type { MapPoint } from '../../map/types';
import { hookPoint } from '../../shell/hooks';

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

/** Marks a place on the map; none takes the mark away. */
export function showPlace(id: string | null): void {
  smState.sel = id;
  placeMarked();
}
