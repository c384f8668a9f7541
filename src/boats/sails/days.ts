import { add, nice, today } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { money } from '../../shell/text';

/** The day so many days from now. */
export const k23D = (days: number): string => add(today(), days);

/** A day as people say it. */
export function k23Nice(day: string): Html {
  if (day === k23D(0)) return html`Today`;
  return day === k23D(1) ? html`Tomorrow` : html`${nice(day)}`;
}

export const k23M = money;
