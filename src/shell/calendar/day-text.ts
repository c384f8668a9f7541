import { k29T } from '../text/words';
import { nice, townDay } from './dates';

/** A day of the town as people say it. */
export function dayText(day: string): string {
  if (day === townDay()) return k29T('Today');
  return day === townDay(1) ? k29T('Tomorrow') : nice(day);
}

/** A text of the server with its days as people say them. */
export const withDays = (text: string): string => text.replace(/\b\d{4}-\d\d-\d\d\b/g, nice);
