/*
 * Draws a date picker into a container and keeps its state beside that element, not in the markup.
 * One click listener per container reads the data attributes of the tapped button, changes the
 * state, draws everything again and then tells onChange. What callers get is worked out afresh
 * from the state by calSel, which the summary line uses too. Days are YYYY-MM-DD strings and
 * months YYYY-MM, so comparing them as text compares them in time. What lies in the past is
 * measured against townDay at each drawing.
 */
import './calendar.css';
import type { Word } from '../../words';
import { type Html, html, label } from '../markup';
import { tellsDay } from '../operations-table';
import { draw } from '../page';
import { nightsText } from '../parts/parts';
import { stillOpen } from '../sheets/sheets';
import {
  add,
  daysBetween,
  daysOf,
  from,
  monthAfter,
  monthName,
  nice,
  townDay,
  weekdayOf,
  weekLetters,
} from './dates';

/** The one date picker: a range of nights, any days, or whole months. */

type CalMode = 'range' | 'days' | 'months';

/**
 * Lives as long as its container and is changed in place; cal returns this very object.
 */
export interface CalState {
  /**
   * With more than one, buttons to switch between them are drawn; the first is the mode at the
   * start.
   */
  modes: CalMode[];
  mode: CalMode;
  /** First and last day of the range; empty when not chosen. */
  a: string;
  /**
   * The range's nights end on this day, so it is not among the picked dates.
   */
  b: string;
  /**
   * In the order of the taps; sorted only when picked.
   */
  days: string[];
  /** The only day on comes from an earlier choice: another one takes its place. */
  carried: boolean;
  /** YYYY-MM */
  months: string[];
  /** An amount under a day. */
  prices: Record<string, number> | null;
  /** Days that cannot be chosen. */
  avail: Record<string, string>;
  /** Those that are full can be tapped all the same: who opens it lets people wait for a place. */
  waits: boolean;
  /** The first month shown, as months after this one. */
  off: number;
  /**
   * Writes the amounts of `prices`; by default in thousands, so 12500 gives KES 13k.
   */
  money: (amount: number) => string;
  /** What stands under the days counts what is on, and is no price. */
  counts: boolean;
  /**
   * Shows two months whatever the width.
   */
  two: boolean;
  /**
   * Called after the drawing, for every tap on a button but paging, and by calAgain when dates
   * have fallen away.
   */
  onChange: (chosen: CalendarPick) => void;
}

/** What is chosen. */
export interface CalendarPick {
  mode: CalMode;
  a: string;
  b: string;
  /**
   * Nights of a range, the number of days for whole months, and 0 for single days.
   */
  nights: number;
  dates: string[];
  months?: string[];
}

/** How many months after this one a day lies. */
function monthsTo(day: string): number {
  // Months are counted as year * 12 + month: from December 2026 (24324) to February 2027 (24326)
  // is 2. Past days give 0, far ones the last page.
  const [now, then] = [townDay(), day].map(text => Number(text.slice(0, 4)) * 12 + Number(text.slice(5, 7)));
  return Math.min(LAST_PAGE, Math.max(0, then! - now!));
}

type Chosen = Pick<CalState, 'mode' | 'a' | 'b' | 'days' | 'months'>;

const PICK: Record<CalMode, (chosen: Chosen) => CalendarPick> = {
  range({ a, b }) {
    // From 20 to 23 is 3 nights and gives the dates 20, 21 and 22. Without a last day the count is
    // 0, and `|| 1` below still gives the first day.
    const nights = a && b ? daysBetween(a, b) : 0;
    return { mode: 'range', a, b, nights, dates: a ? from(a, nights || 1) : [] };
  },
  days({ days }) {
    // Copied first, because sort would reorder the list held in the state.
    const dates = [...days].sort();
    return { mode: 'days', a: dates[0] ?? '', b: '', nights: 0, dates };
  },
  months({ months }) {
    const sorted = [...months].sort();
    // The current month counts from today on, so its days over are neither dates nor nights.
    const dates = sorted.flatMap(daysOf).filter(day => day >= townDay());
    const last = dates.at(-1);
    return {
      mode: 'months',
      a: dates[0] ?? '',
      b: last ? add(last, 1) : '',
      nights: dates.length,
      dates,
      months: sorted,
    };
  },
};

export const calSel = (chosen: Chosen): CalendarPick => PICK[chosen.mode](chosen);

/**
 * Keyed by the element, so that a state does not outlive a container that is gone.
 */
const states = new WeakMap<Element, CalState>();

/** Draws a calendar into a container; call again with other options to change it. */
export function cal(container: Element, options: Partial<CalState>): CalState {
  let state = states.get(container);
  if (!state) {
    state = {
      modes: ['range'],
      mode: options.modes?.[0] ?? 'range',
      a: '',
      b: '',
      days: [],
      carried: false,
      months: [],
      prices: null,
      avail: {},
      waits: false,
      off: options.a ? monthsTo(options.a) : 0,
      money: amount => `KES ${Math.round(amount / 1000)}k`,
      counts: false,
      two: false,
      onChange: () => {},
    };
    states.set(container, state);
    // Added only together with a new state: a second cal on the same container must not make each
    // tap count twice. It sits on the container, so it serves buttons drawn later.
    container.addEventListener('click', event => tapped(container, event));
  }
  // Only the options given are replaced; an earlier choice stays. `off` follows `a` only when the
  // state is made, so later calls must pass it to turn the page.
  Object.assign(state, options);
  drawCal(container, state);
  return state;
}

/** Another day has begun: what is over can no longer be chosen, and is not chosen any more. */
export function calAgain(): void {
  for (const drawn of [...document.querySelectorAll('.cal')].filter(stillOpen)) {
    const container = drawn.parentElement!;
    const state = states.get(container);
    if (!state) continue;
    const before = calSel(state);
    const today = townDay();
    // On the 21st a range from 20 to 23 becomes 21 to 23. One that ends on the 21st, or has no
    // last day yet, is cleared.
    if (state.a && state.a < today) Object.assign(state, state.b > today ? { a: today } : { a: '', b: '' });
    state.days = state.days.filter(day => day >= today);
    drawCal(container, state);
    const left = calSel(state);
    if (left.dates.join() !== before.dates.join()) state.onChange(left);
  }
}

/**
 * Two months from here reach 11 months ahead, the last one that the mode for whole months lists.
 */
const LAST_PAGE = 10;

/** The other month stands beside the first where there is room, or when the first is nearly over. */
function pages(container: Element, state: CalState): number {
  const now = townDay();
  // Days left in this month after today: 11 on 20 December, which is under 13, so January is shown
  // as well. Once paged on, this no longer matters.
  const left = daysBetween(now, `${monthAfter(now.slice(0, 7), 1)}-01`) - 1;
  return state.two || container.clientWidth > 560 || (!state.off && left < 13) ? 2 : 1;
}

const MODES: Record<CalMode, Word> = { range: 'Range', days: 'Pick days', months: 'Whole months' };

function drawCal(container: Element, state: CalState): void {
  const { modes, mode, off, prices, counts } = state;
  const first = monthAfter(townDay().slice(0, 7), off);
  const body =
    mode === 'months'
      ? html`<div class="cal-ms">${Array.from({ length: 12 }, (_, i) => monthButton(monthAfter(townDay().slice(0, 7), i), state))}</div>`
      : html`<div class="cal-pages"><button type="button" data-page="-1" aria-label="Earlier" ${off === 0 && 'disabled'}><i aria-hidden="true">‹</i></button><button
          type="button" data-page="1" aria-label="Later" ${off >= LAST_PAGE && 'disabled'}><i aria-hidden="true">›</i></button>${Array.from(
            { length: pages(container, state) },
            (_, i) => page(monthAfter(first, i), state),
          )}</div>`;
  draw(
    container,
    html`<div class="cal" ${tellsDay('calAgain')}>${
      modes.length > 1 &&
      html`<div class="seg">${modes.map(
        key =>
          html`<button type="button" data-mode="${key}" aria-pressed="${String(key === mode)}">${label(MODES[key])}</button>`,
      )}</div>`
    }${body}<p class="cal-sum" role="status">${summary(state)}</p>${
      prices &&
      html`<p class="mut cal-note">${counts ? html`Days with a number have something on` : html`Lowest price still free that day`}</p>`
    }</div>`,
  );
}

const monthButton = (month: string, { months }: CalState): Html =>
  html`<button type="button" data-month="${month}" aria-pressed="${String(months.includes(month))}"><b>${monthName(month, 'short').split(' ')[0]}</b><small>${month.slice(
    0,
    4,
  )} · ${daysOf(month).length} [day|days]</small></button>`;

function page(month: string, state: CalState): Html {
  const days = daysOf(month);
  const before = weekdayOf(days[0]!);
  const cells = [
    ...Array.from({ length: before }, () => html`<span></span>`),
    ...days.map(day => dayButton(day, state)),
  ];
  // Weeks that are over would only push what follows off the screen.
  const over =
    month === townDay().slice(0, 7) ? Math.floor((before + Number(townDay().slice(8)) - 1) / 7) : 0;
  // The blank cells before the first day count as part of its week. December 2026 has one: on the
  // 20th, (1 + 20 - 1) / 7 gives 2 weeks to cut, on the 21st it gives 3.
  return html`<div class="cal-m"><h3>${monthName(month)}</h3><div class="cal-g">${weekLetters().map(
    letter => html`<i aria-hidden="true">${letter}</i>`,
  )}${cells.slice(7 * over)}</div></div>`;
}

const SHUT: Record<string, Word> = { full: 'full', closed: 'shut', late: 'too late' };

function dayButton(day: string, { mode, a, b, days, prices, avail, waits, money, counts }: CalState): Html {
  // A value that SHUT does not know leaves the day open.
  const shut = SHUT[avail[day] ?? ''];
  const price = prices?.[day];
  const chosen = mode === 'range' ? day === a || day === b : days.includes(day);
  // Only days strictly between the ends are `in`. A single night has none, so its first day gets
  // no `from` either.
  const band = day === a ? daysBetween(a, b) > 1 && 'from' : day > a && day < b && 'in';
  // In the cell a price goes before the reason why a day is shut; the spoken name below puts the
  // reason first.
  const under = price !== undefined ? money(price) : shut && label(shut);
  const known = shut
    ? html`, ${label(shut)}`
    : price !== undefined && (counts ? html`, ${money(price)}` : html`, from ${money(price)}`);
  // Waiting opens full days only: those that are closed, too late or over stay disabled, and so
  // send no click.
  return html`<button type="button" data-day="${day}" class="${mode === 'range' && a && b && band}" aria-label="${nice(day)}${known}" aria-pressed="${String(chosen)}" ${
    (day < townDay() || (shut && !(waits && avail[day] === 'full'))) && 'disabled'
  }>${Number(day.slice(8))}${under && html`<small>${under}</small>`}</button>`;
}

const listed = (days: readonly string[], write: (day: string) => string): string =>
  days.map(write).join(', ');

const SUMMARY: Record<CalMode, (pick: CalendarPick) => Html> = {
  range: ({ a, b, nights: count }) =>
    a && b
      ? html`${nice(a)} – ${nice(b)} · ${nightsText(count)}`
      : a
        ? html`${nice(a)} · now tap the last day`
        : html`Tap the first day, then the last`,
  days: ({ dates }) =>
    dates.length === 0
      ? html`Tap every day you want — as many as you like`
      : html`${dates.length} [day|days]: ${listed(dates, nice)}`,
  months: ({ months = [] }) => {
    const names = listed(months, month => monthName(month, 'short'));
    if (!names) return html`Tap the months you want`;
    return html`${months.length} [month|months]: ${names}`;
  },
};

const summary = (state: CalState): Html => SUMMARY[state.mode](calSel(state));

const toggled = (list: readonly string[], one: string): string[] =>
  list.includes(one) ? list.filter(other => other !== one) : [...list, one];

/**
 * With 22 to 28 chosen, a tap on the 30th begins a new range. With only the 22nd, a tap on the
 * 22nd or earlier moves the first day, so a range has at least one night.
 */
function tapDay(state: CalState, day: string): void {
  const { mode, a, b } = state;
  if (mode === 'days')
    state.days = state.carried && state.days.length === 1 ? [day] : toggled(state.days, day);
  else if (!a || b || day <= a) Object.assign(state, { a: day, b: '' });
  else state.b = day;
  // Any tap on a day makes the choice the user's own, and from then on days add up.
  state.carried = false;
}

function tapped(container: Element, event: Event): void {
  const button = (event.target as Element).closest<HTMLButtonElement>('button');
  const state = states.get(container);
  if (!button || !state) return;
  const { mode, page: by, month, day } = button.dataset;
  // The choices of the other modes are kept, so switching back finds them again.
  if (mode) state.mode = mode as CalMode;
  if (by) state.off = Math.min(LAST_PAGE, Math.max(0, state.off + Number(by)));
  if (month) state.months = toggled(state.months, month);
  if (day) tapDay(state, day);
  drawCal(container, state);
  // Turning the page changes nothing that is chosen.
  if (!by) state.onChange(calSel(state));
}
