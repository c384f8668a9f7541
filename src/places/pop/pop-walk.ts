import type { MapPoint } from '../../map/types';
import { llXY } from '../../map/units';
import { S } from '../../shell/state';
import { storedJson } from '../../shell/storage/stored';
import { apart, walkMinutes } from '../../town/streets/distance';

/** Where the person sleeps, as map units. */
const home = storedJson<{ x: number; y: number } | null>('qz-home', null);

/** Where the person is, else where they stay. */
function k31From(): [at: MapPoint, words: string] | undefined {
  if (S.gps) return [llXY(S.gps.lat, S.gps.lng), 'from you'];
  const stay = home.get();
  return stay ? [[stay.x, stay.y], 'from your stay'] : undefined;
}

/** Nobody walks farther, metres. */
const FARTHEST = 3500 / 1.3;

/** How long the walk to a point is. */
export function k31Walk(to: MapPoint | null): string {
  const [from, words] = k31From() ?? [];
  const straight = from && to ? apart(from, to) : Number.POSITIVE_INFINITY;
  return straight <= FARTHEST ? `${walkMinutes(straight)} min walk ${words}` : '';
}
