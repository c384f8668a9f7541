/*
 * Builds the two sheets for one part of a day: v30Swap offers other things to put there, and
 * v30Cust takes wishes for the thing that is there already. The answers come back through planPut,
 * planWrite and planFit, which all go through put, where the slot is written, the sheet closed and
 * the step drawn again. A slot holds either the id of a catalogue item or the guest's own text.
 * The buttons carry the index of the day and the part, and the plan is looked up afresh when they
 * are used.
 */
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { type Html, html, label } from '../../shell/markup';
import { call, on, self, tap, value } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { someWords } from '../../shell/parts/ask';
import { input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { searchField } from '../../shell/parts/search-field';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { putIn } from '../../shell/sheets/unsent';
import type { Word } from '../../words';
import { hourFits, isAhead, isPast } from '../hours';
import { planFoot, slotLine } from '../parts';
import { forGuests } from '../trip-plan/for-guests';
import { itemIn, lineCost } from '../trip-plan/lines';
import { changePlan, thePlan } from '../trip-plan/plan';
import type { TripPlan, TripSlot } from '../trip-plan/types';
import type { PartOfDay } from '../types';
import { chip, tick } from './choices';
import { drawStep } from './steps';

/** One part of a day: something else in its place, or the same thing made to fit. */

const MOST = 80;

const CHOOSE: Record<PartOfDay, Word> = {
  morning: 'Choose for the morning',
  afternoon: 'Choose for the afternoon',
  evening: 'Choose for the evening',
};

/**
 * A saved id that the catalogue no longer finds becomes an empty list, which flatMap leaves out,
 * as it does with saved things of other kinds.
 */
const saved = (): CatalogueItem[] =>
  V30.saved.flatMap(({ t, id }) => (t === 'item' ? (v30Item(id) ?? []) : []));

/** What the guest has saved, then whatever can fill a part of a day, boats too: what suits it goes first. */
const offered = (part: PartOfDay): CatalogueItem[] => {
  const boats = DB.items.filter(({ cat, srvId }) => cat === 'transport' && srvId);
  // Only 1 or 0, so the sort below makes two groups and, being stable, keeps the order of
  // forGuests and then boats within each.
  const suits = (item: CatalogueItem): number => Number(hourFits(item, part) > 0);
  const others = [...forGuests(), ...boats].sort((a, b) => suits(b) - suits(a));
  // The cut applies to the others alone: 5 saved things and 200 others give at most 85. The Set
  // drops a second mention of the same object and keeps the first, so a saved thing stays at the
  // top.
  return [...new Set([...saved(), ...others.slice(0, MOST)])];
};

export function v30Swap(day: number, part: PartOfDay): void {
  const plan = thePlan();
  const date = plan?.days[day]?.date;
  // The date is needed for the prices and for telling what is past, so an index without a day
  // opens nothing.
  if (!plan || !date) return;
  // Holds the objects themselves, so the mark for saved things appears only if offered passes on
  // the same objects that the catalogue gives here.
  const mine = new Set(saved());
  const row = (item: CatalogueItem): Html =>
    slotLine({
      when: item.area,
      item,
      title: item.name,
      about: mine.has(item) && html`🔖 Saved`,
      price: lineCost(plan, { it: item, date }),
      open: tap('planPut', day, part, item.id),
    });
  // What is past or not ahead is taken out after the cut in offered, so fewer rows may remain. The
  // row for one's own words has to stay last in the list, because planFind spares the last one by
  // its position.
  openSheet(
    html`${sheetHead(label(CHOOSE[part]))}${searchField('Search', on('input', 'planFind', value))}<ol class="pn-l" id="planAll">${offered(
      part,
    )
      .filter(item => !isPast(date, part) && isAhead(item, date))
      .map(
        row,
      )}<li class="pn-s"><button class="pn-o" ${tap('planWrite', day, part)}><span class="pn-p">✍️</span><span class="pn-n"><b>Something else…</b></span></button></li></ol>`,
  );
}

/** Leaves of the choices those that say what is typed; writing something of one's own always stays. */
export function planFind(text: string): void {
  // Capitals and outer spaces do not count. An emptied search is contained in every text, so all
  // rows come back.
  const sought = text.trim().toLowerCase();
  for (const row of $('planAll')?.querySelectorAll<HTMLElement>('li:not(:last-child)') ?? [])
    row.hidden = !row.textContent.toLowerCase().includes(sought);
}

function put(day: number, part: PartOfDay, slot: TripSlot): void {
  closeSheet();
  // The whole slot is replaced, not merged: another thing put here starts without the note and the
  // private mark of the one before. A day that is no longer in the plan is left alone.
  changePlan((plan: TripPlan) => {
    if (plan.days[day]) plan.days[day].slots[part] = slot;
  });
  drawStep();
}

export const planPut = (day: number, part: PartOfDay, id: string): void => put(day, part, { id });

export async function planWrite(day: number, part: PartOfDay): Promise<void> {
  const text = await someWords(html`Write your own plan for this slot`, html`Save`);
  // An empty answer leaves the slot as it was.
  if (text) put(day, part, { text });
}

// ---- the same thing, made to fit ----

const WISHES: Word[] = [
  'Family dhow',
  'Couples only',
  'With kids',
  'Birthday',
  'Halal food on board',
  'Quiet, no music',
];

export function v30Cust(day: number, part: PartOfDay): void {
  const { slots, date } = thePlan()?.days[day] ?? {};
  const slot = slots?.[part];
  const item = itemIn(slot);
  // Only a catalogue item can be made to fit; a slot with the guest's own text, an empty one or an
  // unknown item opens no sheet. The test for id also tells the compiler that note and priv may be
  // read below.
  if (!item || !slot || !('id' in slot)) return;
  // The id of the item goes into the submit call, so that planFit can compare it with what the
  // slot holds by then.
  openSheet(
    html`<form ${on('submit', 'planFit', day, part, item.id, self)}>${sheetHead(item.name, {
      sub: html`Change this part without changing the rest of your plan. The price may change — the business or our team confirms it.`,
    })}<button type="button" class="link" ${tap(call('goOutOn', date), call('xPlace', 'item', item.id))}>Look at ${item.name} ›</button>${tick(
      'Make it private (just us)',
      slot.priv === true,
      html`name="priv"`,
    )}<div class="chooser">${WISHES.map(wish => chip(wish, false, tap('planWish', wish, self)))}</div><label class="field">Anything else for this part<input name="note" value="${slot.note}" maxlength="300" autocomplete="off"></label>${planFoot(
      false,
      html`<button class="btn gold">Save</button>`,
    )}</form>`,
  );
}

/** Notes go to the business, so a wish is written in English. */
export function planWish(wish: string, button: HTMLButtonElement): void {
  const note = input(button.form!, 'note');
  // Each tap adds to the note: "With kids" and then "Birthday" give "With kids, Birthday". That is
  // why the chips are never drawn as chosen.
  putIn(note, note.value ? `${note.value}, ${wish}` : wish);
}

/** What is noted belongs to this thing, and to no other that has taken its part of the day since. */
export function planFit(day: number, part: PartOfDay, id: string, form: HTMLFormElement): void {
  const slot = thePlan()?.days[day]?.slots[part];
  // Without a match put is not called, so nothing is written and the sheet stays open.
  if (slot && 'id' in slot && slot.id === id)
    put(day, part, { id, priv: input(form, 'priv').checked, note: typed(form, 'note') });
}
