/*
 * Draws a business's closed days twice, as a list of ranges and as a month grid that also counts
 * bookings, and saves each change to them. Both views read STU.cl, the working copy: adding,
 * removing or tapping a day changes it first, then save redraws both and sends a snapshot. Drawing
 * the markup only leaves empty places for the list and the month, so drawClosedDays has to run
 * once they are on the page. The month waits for its bookings from the server, and module
 * variables remember which month shows.
 */
import '../../shell/calendar/calendar.css';
import { hoursOn } from '../../places/catalogue/opening';
import type { ClosedDays } from '../../places/types';
import { ofBusiness } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import {
  add,
  daysOf,
  monthAfter,
  monthName,
  nice,
  townDay,
  weekdayOf,
  weekLetters,
} from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { toast } from '../../shell/toast';
import type { ProviderMonth } from '../types';
import { keeping, shown } from './fields';
import { stuSave } from './save';
import { STU } from './state';

/** Days on which a business is closed: as a list, and in the month with its bookings. */

export const closedDays = (): Html =>
  html`<h3>Closed days</h3><p class="mut">Then the whole business is closed, with all that it offers. <button class="link" ${tap('v7Days', undefined, STU.p!.slug)}>Close only one room or listing</button></p><div id="stuCl"></div><div class="stu-2"><label class="field">First day<input type="date" name="clFrom" value="${shown(
    'clFrom',
    '',
  )}" ${keeping('clFrom')}></label><label class="field">Last day<input type="date" name="clTo" value="${shown(
    'clTo',
    '',
  )}" ${keeping('clTo')}></label></div><div class="stu-add"><input name="clNote" maxlength="80" aria-label="Why" placeholder="Eid, holiday…" value="${shown(
    'clNote',
    '',
  )}" ${keeping('clNote')}><button class="btn" ${tap('stuClAdd')}>Add</button></div><h3>This month</h3><div id="stuMo" class="cal"></div>`;

export function drawClosedDays(): void {
  drawList();
  // Where somebody leafs through the months, they stay.
  const now = townDay().slice(0, 7);
  // Months are compared as text, which works for the YYYY-MM form. The empty month of the first
  // call sorts before any real one, so the current month is drawn; a month that has passed gives
  // way to the current one too.
  void stuMonth(month > now ? month : now);
}

function drawList(): void {
  const row = ({ from, to, note }: ClosedDays, at: number): Html =>
    html`<li><span>🚫 ${nice(from)}${to !== from && html` → ${nice(to)}`}${note && html` <small>${note}</small>`}</span><button class="link" ${tap(
      'stuClDel',
      at,
      self,
    )}>Remove</button></li>`;
  draw(
    $('stuCl'),
    STU.cl.length
      ? html`<ul class="stu-cl">${STU.cl.map(row)}</ul>`
      : html`<p class="mut">None coming up.</p>`,
  );
}

/**
 * Sorts the given array in place, so callers pass a new one. Dates written year first sort
 * correctly as text.
 */
const sorted = (days: ClosedDays[]): ClosedDays[] => days.sort((a, b) => a.from.localeCompare(b.from));

export function stuClAdd(): void {
  if (!STU.typed.clFrom) return toast(html`Pick the first closed day`);
  takeTypedDays();
  save(html`Closed days saved`);
}

/** The days that stand in the fields join the others. */
export function takeTypedDays(): void {
  const { clFrom = '', clTo = '', clNote = '' } = STU.typed;
  if (!clFrom && !clTo) return;
  // One date alone counts for both ends, and two in the wrong order are swapped: first day
  // 2025-05-09 with last day 2025-05-07 becomes 7 to 9 May. The rest of the code relies on from
  // never being after to.
  const [from = '', to = ''] = [clFrom || clTo, clTo || clFrom].sort();
  STU.cl = sorted([...STU.cl, { from, to, note: clNote.trim() }]);
  for (const name of ['clFrom', 'clTo', 'clNote']) {
    // The typed value and the visible field are both emptied; a value left in STU.typed would be
    // added again by the next call.
    delete STU.typed[name];
    const field = document.querySelector<HTMLInputElement>(`#stu [name="${name}"]`);
    if (field) field.value = '';
  }
}

/** Guests can book these days at once. */
export function stuClDel(at: number, button?: HTMLElement): void {
  if (!sure(button, 'Tap again to remove')) return;
  // The index is the row's place in STU.cl when the list was drawn, so every change to the array
  // needs a redraw before the next tap.
  STU.cl.splice(at, 1);
  save(html`Closed days saved`);
}

let saving: Promise<unknown> = Promise.resolve();

/** Guests see it at once: there is no day that was tapped and got lost. Changes arrive in their order. */
function save(said: Html): void {
  again();
  // The copy is taken now, not when the request's turn comes, so each queued save sends the days
  // as they stood at its own tap.
  const closures = structuredClone(STU.cl);
  saving = saving.then(async () => {
    if (await stuSave({ closures }, null, said)) return;
    // When the save does not succeed, the working copy goes back to the closed days of the profile
    // and both views are drawn again.
    STU.cl = structuredClone(STU.p!.closed);
    again();
  });
}

function again(): void {
  drawList();
  drawMonth();
}

// ---- the month ----

/** The month that shows, and what was booked in it. */
let month = '';
let booked: ProviderMonth | undefined;

export async function stuMonth(of: string): Promise<void> {
  // Bookings of another month are dropped at once, so their counts can't appear under the new
  // days. For the same month the old counts stay visible while fresh ones load.
  if (of !== month) booked = undefined;
  month = of;
  if (booked) drawMonth();
  try {
    const answer = await api<ProviderMonth>('GET', ofBusiness(STU.p!.slug, `provider/calendar?month=${of}`));
    // Somebody may have leafed on during the request; a late answer for a month no longer shown is
    // ignored, and so is its error.
    if (of !== month) return;
    booked = answer;
    drawMonth();
  } catch (error) {
    if (of === month) draw($('stuMo'), empty((error as Error).message));
  }
}

/** The opening hours leave it out: nobody has to close it. A house has guests on all days. */
const rests = (day: string): boolean => STU.p!.category !== 'stay' && hoursOn(STU.p!.hours, day) === 'rests';

const isClosed = (day: string): boolean => STU.cl.some(({ from, to }) => day >= from && day <= to);

/**
 * An order counts on its one date. A block counts from its start up to, but not including, its
 * end: one from the 10th to the 12th counts on the 10th and 11th.
 */
const countOn = (day: string, { orders, blocks }: ProviderMonth): number =>
  orders.filter(({ date_for }) => date_for === day).length +
  blocks.filter(({ start, end }) => day >= start && day < end).length;

function drawMonth(): void {
  // Day cells need the bookings, so nothing is drawn before they arrive; the first answer draws
  // the month itself.
  if (!booked) return;
  const days = daysOf(month);
  // Empty cells push the first day under its weekday letter: a weekdayOf of 3 gives three of them.
  const blank = Array.from({ length: weekdayOf(days[0]!) }, () => html`<span></span>`);
  draw(
    $('stuMo'),
    html`<div class="stu-mh"><button class="x-ib" aria-label="Earlier" ${tap(
      'stuMonth',
      monthAfter(month, -1),
    )}><i aria-hidden="true">‹</i></button><h4>${monthName(month)}</h4><button class="x-ib" aria-label="Later" ${tap(
      'stuMonth',
      monthAfter(month, 1),
    )}><i aria-hidden="true">›</i></button></div><div class="cal-g stu-g">${weekLetters().map(
      letter => html`<i aria-hidden="true">${letter}</i>`,
    )}${blank}${days.map(dayCell)}</div><p class="mut">Green number = bookings that day · red = closed · tap a day to close / open it.</p>${days.some(rests) && html`<p class="mut">Struck out = outside your opening hours.</p>`}`,
  );
}

function dayCell(day: string): Html {
  const count = countOn(day, booked!);
  const closed = isClosed(day);
  // Closed wins over outside opening hours, so a day never carries both looks or both spoken
  // labels.
  const isOff = !closed && rests(day);
  const look = [closed && 'shut', isOff && 'rests', count > 0 && 'busy'].filter(Boolean).join(' ');
  return html`<button class="${look}" ${day === townDay() && html`aria-current="date"`} data-day="${day}" aria-pressed="${String(closed)}" aria-label="${nice(day)}${
    count > 0 && html`, ${count} booked`
  }${closed && html`, closed`}${isOff && html`, outside your opening hours`}" ${tap('stuDayTog', day)}>${Number(day.slice(8))}${count > 0 && `·${count}`}</button>`;
}

/** Closed days after a tap on one: it closes, or opens again, and the days around it stay closed. */
export function tapped(closed: readonly ClosedDays[], day: string): ClosedDays[] {
  const known = closed.find(({ from, to }) => day >= from && day <= to);
  if (!known) return sorted([...closed, { from: day, to: day, note: 'Closed' }]);
  // The range is split around the day and both parts keep its note. Tapping the 12th in 10 to 14
  // leaves 10 to 11 and 13 to 14. Tapping the 10th gives 10 to 9, which the filter below drops,
  // and 11 to 14. A range of a single day disappears entirely.
  const around = [
    { ...known, to: add(day, -1) },
    { ...known, from: add(day, 1) },
  ];
  return sorted([...closed.filter(one => one !== known), ...around.filter(({ from, to }) => from <= to)]);
}

export function stuDayTog(day: string): void {
  STU.cl = tapped(STU.cl, day);
  // The message is chosen after the change: a day that is no longer closed may still lie outside
  // the opening hours, and then it isn't announced as open.
  save(
    isClosed(day)
      ? html`Closed on ${nice(day)}`
      : rests(day)
        ? html`Outside your opening hours`
        : html`Open on ${nice(day)}`,
  );
}
