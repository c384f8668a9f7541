import { add, today } from '../../shell/calendar/dates';
import { dayText } from '../../shell/calendar/day-text';
import { type Html, html } from '../../shell/markup';
import { money } from '../../shell/text/text';

/** The day so many days from now. */
export const k23D = (days: number): string => add(today(), days);

export const k23Nice = (day: string): Html => html`${dayText(day)}`;

export const k23M = money;
