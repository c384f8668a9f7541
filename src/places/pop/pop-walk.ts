import type { MapPoint } from '../../map/types';
import { llXY } from '../../map/units';
import { S } from '../../shell/state';
import { k29T } from '../../shell/text/words';
import { apart, walkMinutes } from '../../town/streets/distance';
import { home } from '../../town/walking/staying';
import type { Word } from '../../words';

/** Where the person is, else where they stay, and how the walk from there is told. */
export function k31From(): [at: MapPoint, words: Word] | undefined {
  if (S.gps) return [llXY(S.gps.lat, S.gps.lng), '{1} min walk from you'];
  const stay = home.get();
  return stay ? [[stay.x, stay.y], '{1} min walk from your stay'] : undefined;
}

/** Nobody walks farther, metres. */
const FARTHEST = 3500 / 1.3;

/** How long the walk to a point is. */
export function k31Walk(to: MapPoint | null): string {
  const start = k31From();
  if (!start || !to) return '';
  const [from, words] = start;
  const straight = apart(from, to);
  return straight <= FARTHEST ? k29T(words, walkMinutes(straight)) : '';
}
