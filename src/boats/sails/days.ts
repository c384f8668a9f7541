import { add, nice, today } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { money } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';

/** The day so many days from now. */
export const k23D = (days: number): string => add(today(), days);

/** A day as people say it. */
export function dayText(day: string): string {
  if (day === k23D(0)) return k29T('Today');
  return day === k23D(1) ? k29T('Tomorrow') : nice(day);
}

export const k23Nice = (day: string): Html => html`${dayText(day)}`;

export const k23M = money;
