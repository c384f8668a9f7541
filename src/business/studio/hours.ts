import { WEEK, weekday } from '../../shell/calendar/dates';
import { type HoursRow, hoursOf, hoursRows } from '../../shell/calendar/opening-hours';
import { type Html, html, label } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import type { Word } from '../../words';
import { markUnsent, STU } from './state';

/** The opening hours as rows: on which days, from when, until when. */

const SETS = ['daily', 'mon-fri', 'mon-sat', 'sat-thu', 'sat-sun'];
const NAMED: Record<string, Word> = { daily: 'Every day', 'sat-sun': 'Weekend' };

const dayNames = (set: string): Html =>
  NAMED[set]
    ? label(NAMED[set])
    : html`${set
        .split('-')
        .map(day => (WEEK.includes(day) ? weekday(day) : day))
        .join('–')}`;

const USUAL: HoursRow = ['daily', '08:00', '18:00'];

/** The rows to show: those that were changed, else those of the profile; none when its text cannot be read. */
function rowsOf(known: string): HoursRow[] | undefined {
  if (STU.hrs) return STU.hrs;
  const rows = hoursRows(known);
  return rows?.length === 0 ? [USUAL] : rows;
}

/** What is sent of the hours: a text that cannot be read stays until somebody writes rows instead. */
export function sentHours(known: string): { hours?: string } {
  const rows = rowsOf(known);
  return rows ? { hours: hoursOf(rows) } : {};
}

export const openingHours = (known: string): Html =>
  html`<h3>Opening hours</h3><div id="stuHrs">${list(known)}</div><button class="btn" ${tap(
    'stuHrAdd',
  )}>＋ Add hours</button>`;

const list = (known: string): Html => html`${rowsOf(known)?.map(row) ?? html`<p>${known}</p>`}`;

const row = ([days, from, to]: HoursRow, at: number): Html =>
  html`<div class="stu-hr"><select aria-label="Days" ${on('change', 'stuHrSet', at, 0, value)}>${[
    ...new Set([...SETS, ...WEEK, days]),
  ].map(
    set => html`<option value="${set}" ${set === days && 'selected'}>${dayNames(set)}</option>`,
  )}</select><input type="time" aria-label="Opens" value="${from}" ${on(
    'change',
    'stuHrSet',
    at,
    1,
    value,
  )}><input type="time" aria-label="Closes" value="${to}" ${on(
    'change',
    'stuHrSet',
    at,
    2,
    value,
  )}><button class="x-ib" aria-label="Remove" ${tap('stuHrDel', at)}>×</button></div>`;

/** From now on the rows are the owner's own. */
const changed = (): HoursRow[] => {
  STU.hrs ??= (rowsOf(STU.p!.hours) ?? []).map(one => [...one]);
  return STU.hrs;
};

const again = (): void => {
  draw($('stuHrs'), list(STU.p!.hours));
  markUnsent();
};

export function stuHrSet(at: number, part: number, text: string): void {
  changed()[at]![part] = text;
  markUnsent();
}

export function stuHrAdd(): void {
  changed().push(['fri', '14:00', '22:00']);
  again();
}

export function stuHrDel(at: number): void {
  changed().splice(at, 1);
  again();
}
