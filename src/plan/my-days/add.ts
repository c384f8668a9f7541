import { visitDays } from '../../places/visit';
import type { DayPick } from './types';
import './my-days.css';
import { v30Item } from '../../places/catalogue/find';
import { K30, pickedAs } from '../../places/pop/pop-card';
import { dayIn, from, nice, townDay } from '../../shell/calendar/dates';
import { dotted, type Html, html } from '../../shell/markup';
import { type Action, call, on, run, tap, value } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, isOpen, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { isAhead, readHours } from '../hours';
import { dayField } from '../parts';
import { party } from '../party';
import { leaveOtherDays } from '../trip-plan/plan';
import { orderNote } from './lines';
import { dayPicks, k29Has, k29Save, listingOf } from './picks';

/** "Add to my plan" on cards, pages and pictures: it asks for the day, and the thing stands in My days. */

/** A listing ("it"), a site of the town's history ("her"), or what the map calls such a place. */
interface Wanted extends Pick<DayPick, 'kind' | 'ref' | 't'> {
  /** Shows what became of it where it was asked. */
  then?: Action;
}
let wanted: Wanted | undefined;

function pickOf({ kind, ref, t }: Wanted, d: string): DayPick {
  const { area = '', price = 0, unit = '' } = (kind === 'it' && v30Item(ref)) || {};
  return { k: `${kind}:${ref}@${d}`, kind, ref, d, t, s: area, p: price, unit, free: false };
}

const WEEK = 7;
const MOST = 14;

/** The days of the visit that are still to come, else those of the next week. */
function daysFor({ kind, ref }: Wanted): string[] {
  const { from: first = townDay(), to = townDay(WEEK - 1) } = visitDays() ?? {};
  const item = kind === 'it' ? v30Item(ref) : undefined;
  return from(first, MOST).filter(day => day <= to && (!item || isAhead(item, day)));
}

const dayButton = (one: Wanted, day: string): Html => {
  const there = k29Has(pickOf(one, day).k);
  return html`<button type="button" aria-pressed="${String(there)}" ${tap('pickOn', day)}>${
    day === townDay() ? html`Today` : dayIn(day, 'row')
  }</button>`;
};

const days = (one: Wanted): Html =>
  html`<div id="askDays" class="chooser md-d">${daysFor(one).map(day => dayButton(one, day))}</div>`;

function ask(one: Wanted): void {
  wanted = one;
  // What has sailed for today, or is full on a day, is known once that has been read.
  const item = one.kind === 'it' && v30Item(one.ref);
  if (item && item.cat !== 'stay')
    void readHours(daysFor(one).map(day => ({ item, party: party(day) }))).then(isNew => {
      if (isNew && wanted === one) redraw($('askDays'), days(one));
    });
  openSheet(
    html`${sheetHead(html`Which day?`, { sub: one.t })}${days(one)}${dayField('Another day', '', on('change', 'pickOn', value), townDay())}`,
    // A card of the map comes back after a sheet; a page stays under it.
    isOpen('sheet') ? 'sheet2' : 'sheet',
  );
}

export const askDay = (kind: string, ref: DayPick['ref'], title: string, then?: Action): void =>
  ask({ kind, ref, t: title, then });

/** The same for what the open card of the map shows. */
export function k30AddPlan(): void {
  const card = K30.pop!;
  askDay(...pickedAs(card), card.d.name, call('k30Pop', card.kind, card.id));
}

/** Puts it on that day, or takes it off again. */
export function pickOn(day: string): void {
  if (!wanted || !day) return;
  const pick = pickOf(wanted, day);
  const others = dayPicks().filter(({ k }) => k !== pick.k);
  const there = k29Has(pick.k);
  k29Save(there ? others : [...others, pick]);
  if (!there) leaveOtherDays(String(pick.ref), day);
  closeSheet(isOpen('sheet2') ? 'sheet2' : 'sheet');
  toast(
    there
      ? html`Taken off your plan`
      : dotted(html`Added to My days · ${nice(day)}`, orderNote(listingOf(pick), day)),
    4000,
  );
  if (wanted.then) void run(wanted.then);
}
