/*
 * Keeps the calendar events of this month and the next, and makes a block of the first few still
 * ahead. `comingUp` asks for the months while the page is being drawn; each answer arrives through
 * `monthCame`, which stores it and asks for a refresh, so that a later drawing finds it. Until
 * both months are there the block is a waiting place, or absent without a connection.
 */
import type { CalendarEvent, CalendarMonth } from '../../../plan/calendar/types';
import { SV } from '../../../server/state';
import { nice, townDay } from '../../../shell/calendar/dates';
import { now } from '../../../shell/clock';
import { type Html, html } from '../../../shell/markup';
import { call, run, tap } from '../../../shell/operations-table';
import { v341H } from '../../../shell/parts/section-head';
import type { PageBlock } from '../page-block';
import { place } from './place';

/** The next events of the town calendar. */

type Month = [year: number, month: number];

/** This month and the next; months count from 0. */
function monthsAhead(): Month[] {
  // `townDay` counts months from 1. In December, month 12 gives 11 of this year and, as 12 % 12 is
  // 0, January of the next; June gives 5 and 6.
  const [year = 0, month = 0] = townDay().split('-').map(Number);
  return [
    [year, month - 1],
    [month === 12 ? year + 1 : year, month % 12],
  ];
}

const came = new Map<string, CalendarEvent[]>();
let asked = Number.NEGATIVE_INFINITY;

/** The months are asked for again after so long, ms. */
const FRESH = 600_000;

function askForMonths(): void {
  if (!SV.on || now() - asked < FRESH) return;
  // Set before the answers come, so that the refresh each month causes does not ask again; after a
  // failure, too, the full time has to pass.
  asked = now();
  for (const month of monthsAhead()) void run(call('v30CalLoad', ...month));
}

/** A month of the calendar has been read. */
export function monthCame({ events }: CalendarMonth, ...month: Month): void {
  came.set(String(month), events);
  void run(call('v341Refresh'));
}

const MOST = 4;

/** What is on today or later, each title once, the next first. */
export function nextEvents(events: readonly CalendarEvent[], today = townDay()): CalendarEvent[] {
  const ahead = events
    .filter(({ starts, ends }) => (ends || starts) >= today)
    .sort((a, b) => a.starts.localeCompare(b.starts));
  // The list is sorted by now, so the first of several with one title is the earliest.
  return ahead
    .filter(({ title }, at) => ahead.findIndex(other => other.title === title) === at)
    .slice(0, MOST);
}

const tile = ({ starts, ends, title }: CalendarEvent): Html =>
  html`<li><button ${tap('v30CalOpen')}><small>${nice(starts)}${ends && ends !== starts && html`&nbsp;— ${nice(ends)}`}</small><b>${title}</b></button></li>`;

export function comingUp(category: string): PageBlock | false {
  askForMonths();
  const months = monthsAhead().map(month => came.get(String(month)));
  const known = months.every(month => month !== undefined);
  return (
    (known || SV.on) &&
    place({
      name: 'coming up',
      category,
      heading: v341H('Coming up in Zandrel', html`<button ${tap('v30CalOpen')}>Calendar</button>`),
      parts: known ? nextEvents(months.flat()).map(tile) : undefined,
      list: tiles => html`<ul class="k11ev">${tiles}</ul>`,
    })
  );
}
