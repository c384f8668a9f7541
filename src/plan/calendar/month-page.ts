/*
 * Builds the calendar's page for one month as markup and changes nothing itself: taps name
 * operations such as `v30CalPick` and `v30EvPop`, which change the state and draw anew.
 * `monthPage` puts together the header, the grid of days, the legend and the list of events. It
 * takes a month that was read, or the words `coming` and `lost`; for these the grid still appears,
 * without events, and only the list says what is going on. Days are compared as YYYY-MM-DD text,
 * which sorts in the order of time.
 */
import { v9Team } from '../../server/account/rights';
import {
  dayIn,
  daysBetween,
  daysOf,
  monthName,
  nice,
  townDay,
  weekdayOf,
  weekLetters,
} from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { nightsText } from '../../shell/parts/parts';
import type { Word } from '../../words';
import { slotLine } from '../parts';
import type { TripPlan } from '../trip-plan/types';
import { V30_SEASON, V30_WX, v30Moon } from './sky';
import type { CO } from './state';
import type { CalendarEvent, CalendarMonth } from './types';

/** A month of the town calendar. */

export const PARTS: Record<NonNullable<CalendarEvent['part']>, Word> = {
  morning: 'Morning',
  afternoon: 'Afternoon',
  night: 'Night',
  day: 'All day',
};

/** From this wind on a half day is windy. */
const WINDY = 25;
/**
 * A day with more events shows no further dots, but its `aria-label` still names them all.
 */
const MOST_DOTS = 4;

type Days = Pick<TripPlan, 'from' | 'to'>;

/**
 * Stands in for a month that is still coming or was lost, so that its days can be drawn and tapped
 * all the same.
 */
const NONE: CalendarMonth = { events: [], weather: {} };

/**
 * An end on the first day, or none, gives a single date instead of a range.
 */
export const span = ({ starts, ends }: CalendarEvent): string =>
  ends && ends !== starts ? `${dayIn(starts, 'brief')} – ${dayIn(ends, 'brief')}` : nice(starts);

/**
 * A day without a forecast shows the usual sign of its month, marked `usual`; one with a forecast
 * shows a sign for each half.
 */
function sky(day: string, { weather }: CalendarMonth): Html {
  const known = weather[day];
  if (!known) return html`<i class="usual">${V30_SEASON(day.slice(0, 7)).sign}</i>`;
  const halves = [known.am, known.pm];
  // One windy half is enough for the whole day, and a half without data does not count.
  const wind = halves.some(half => half && half[1] > WINDY);
  return html`<i>${halves.map(half => V30_WX(half?.[0])).join('')}${wind && '💨'}</i>`;
}

function dayButton(day: string, month: CalendarMonth, { from, to }: Days): Html {
  // An event without an end lasts one day, so it matches on its first day alone.
  const on = month.events.filter(({ starts, ends }) => starts <= day && day <= (ends || starts));
  // Empty text sorts before every date, so a plan without a first day has to be ruled out before
  // comparing.
  const chosen = from !== '' && from <= day && day <= (to || from);
  return html`<button ${day < townDay() && 'disabled'} ${day === townDay() && html`aria-current="date"`} aria-pressed="${String(chosen)}" aria-label="${[
    nice(day),
    ...on.map(({ title }) => title),
  ].join(', ')}" ${tap('v30CalPick', day)}><b>${Number(day.slice(8))}</b>${sky(day, month)}<span>${on
    .slice(0, MOST_DOTS)
    .map(({ part = 'day' }) => html`<u data-part="${part}"></u>`)}</span><em>${v30Moon(day)}</em></button>`;
}

/** What has been chosen so far. */
function choice({ from, to }: Days): Html {
  if (!from) return html`Tap the day you arrive`;
  const first = dayIn(from, 'brief');
  // One day alone still waits for the second tap, just as `v30CalPick` treats it; from 26 to 29
  // December it reads as 3 nights.
  if (!to || to === from) return html`${first} — now tap your last day (or Done for one day)`;
  return html`${first} → ${dayIn(to, 'brief')} · ${html`<b>${nightsText(daysBetween(from, to))}</b>`}`;
}

const legend = (month: string): Html => {
  const { sign, text } = V30_SEASON(month);
  return html`<p class="cal-k">${Object.entries(PARTS).map(
    ([part, name]) => html`<span><u data-part="${part}"></u>${label(name)}</span>`,
  )}<span>${'🌑🌕'} ${html`big tides`}</span></p><p class="cal-k">${sign} ${html`usual: ${label(text)}`}</p>`;
};

function row(event: CalendarEvent, month: string, index: number): Html {
  const { starts, title, part, approx } = event;
  return slotLine({
    when: span(event),
    icon: html`<b class="cl-n" data-part="${part ?? 'day'}">${Number(starts.slice(8))}</b>`,
    title,
    about: html`${part && label(PARTS[part])}${approx && html` · dates to confirm`}`,
    open: tap('v30EvPop', month, index),
  });
}

function whatsOn(key: string, month: CalendarMonth | 'coming' | 'lost'): Html {
  if (month === 'coming') return html`<p class="mut" role="status">Looking what is on…</p>`;
  if (month === 'lost')
    return html`<p class="mut" role="status">What is on could not be read. Try again when you have signal.</p>`;
  // Events that are over become `false` instead of being filtered out beforehand: each row passes
  // its `index` to `v30EvPop`, which looks it up in the full list.
  const rows = month.events.map((event, index) =>
    (event.ends || event.starts) >= townDay() ? row(event, key, index) : false,
  );
  return rows.some(Boolean)
    ? html`<ol class="pn-l">${rows}</ol>`
    : html`<p class="mut">Nothing listed this month yet.</p>`;
}

export function monthPage(
  { month: key, pick }: typeof CO,
  month: CalendarMonth | 'coming' | 'lost',
  plan: TripPlan | null,
): Html {
  const known = typeof month === 'string' ? NONE : month;
  const days = daysOf(key);
  // Without a plan nothing is chosen, which also keeps the Done button disabled.
  const chosen: Days = plan ?? { from: '', to: '' };
  // Empty cells before the first day push it under its weekday: as many as `weekdayOf` gives for
  // it.
  return html`<header class="cl-h"><button class="x-ib" aria-label="Earlier" ${tap('v30CalMove', -1)}>‹</button><h2 aria-live="polite">${monthName(
    key,
  )}</h2><button class="x-ib" aria-label="Later" ${tap('v30CalMove', 1)}>›</button><button class="x-ib" aria-label="Close" ${tap(
    'v30CalClose',
  )}>${ki('close')}</button></header>${pick && html`<p class="cl-c" role="status">${choice(chosen)}</p>`}<div class="cal-g cl-g">${weekLetters().map(
    letter => html`<i aria-hidden="true">${letter}</i>`,
  )}${Array.from({ length: weekdayOf(days[0]!) }, () => html`<span></span>`)}${days.map(day =>
    dayButton(day, known, chosen),
  )}</div>${legend(key)}<h3>What’s on</h3>${whatsOn(key, month)}${
    v9Team() && html`<button class="btn wide" ${tap('v30CalEdit', 0)}>＋ Add to the calendar (team)</button>`
  }${
    pick &&
    html`<footer class="cl-f"><button class="btn gold wide" ${!chosen.from && 'disabled'} ${tap('v30CalClose')}>${label('Done|button')}</button></footer>`
  }`;
}
