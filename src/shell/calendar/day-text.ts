import { k29T } from '../text/words';
import { nice, townDay } from './dates';

/** A day of the town as people say it. */
export function dayText(day: string): string {
  if (day === townDay()) return k29T('Today');
  return day === townDay(1) ? k29T('Tomorrow') : nice(day);
}
