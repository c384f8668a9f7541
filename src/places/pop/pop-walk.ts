import type { MapPoint } from '../../map/types';
import { k29T } from '../../shell/text/words';
import { walkMinutes } from '../../town/walking/on-foot';
import { phoneAt } from '../../town/walking/walk-start';
import type { Word } from '../../words';
import { backTo } from '../the-stay';

/** Where the person is, else where they stay, and how the walk from there is told. */
export function k31From(): [at: MapPoint, words: Word] | undefined {
  const here = phoneAt();
  if (here) return [here, '{1} min walk from you'];
  const stay = backTo();
  return stay ? [[stay.x, stay.y], '{1} min walk from your stay'] : undefined;
}

/** How long the walk to a point is; nothing where there is none. */
export function k31Walk(to: MapPoint | null): string {
  const start = k31From();
  if (!start || !to) return '';
  const [from, words] = start;
  const minutes = walkMinutes(from, to);
  return minutes ? k29T(words, minutes) : '';
}
