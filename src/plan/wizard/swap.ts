/*
 * Changes one part of a day through a sheet of alternatives, and takes the finished plan to the
 * checkout. `v342Swap` opens the sheet; a choice in it runs `v342Set` or `v342Free`, which both
 * write through `put`, and that draws the wizard again. The list is drawn at once from the hours
 * known so far, and once more if reading them brings news.
 */
import { takesAll } from '../../places/proposed';
import type { CatalogueItem } from '../../places/types';
import { type Html, html, label } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { staying } from '../../shell/views/staying';
import { hourFits, isAhead, isHad, isPast, readHours } from '../hours';
import { planFoot, slotLine } from '../parts';
import { planGuests } from '../party';
import { planIntoCart } from '../trip-plan/book';
import { forGuests } from '../trip-plan/for-guests';
import { itemIn, lineCost, partyOf } from '../trip-plan/lines';
import { changePlan, thePlan } from '../trip-plan/plan';
import type { TripPlan, TripSlot } from '../trip-plan/types';
import type { PartOfDay } from '../types';
import { V342_SLOT } from './plan-screen';
import { v342Draw } from './wizard';

/** One part of a day is filled with something else, or left free. */

const MOST = 12;

/** What fits a part of the day and all of them, is still to come and is not in the plan yet, the best first. */
function fitting(plan: TripPlan, day: number, part: PartOfDay): CatalogueItem[] {
  const { days } = plan;
  const { date } = days[day]!;
  const who = planGuests(plan);
  if (isPast(date, part)) return [];
  // Ids come from all days, so a thing planned for one day is not offered on another, nor the
  // present one as its own alternative.
  const used = new Set(days.flatMap(({ slots }) => Object.values(slots).map(slot => itemIn(slot)?.id)));
  // An item without a rating counts as 3. With an hour score of 1, a rating of 4.5 gives 5.5 and
  // goes before an unrated one with 4; a sum of 0 or less drops out. The cut to `MOST` has to
  // follow the sorting.
  return forGuests()
    .filter(
      item => !used.has(item.id) && takesAll(item, who) && isAhead(item, date) && isHad(item, date, part),
    )
    .map(item => ({ item, score: hourFits(item, part) + (item.rating || 3) }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score)
    .slice(0, MOST)
    .map(({ item }) => item);
}

const choice = (plan: TripPlan, day: number, part: PartOfDay, item: CatalogueItem): Html =>
  slotLine({
    when: item.area,
    item,
    title: item.name,
    price: lineCost(plan, { it: item, date: plan.days[day]!.date }),
    open: tap('v342Set', day, part, item.id),
  });

/**
 * Both branches carry the id `wzSwap`, so the later redraw finds its place even when the list was
 * empty or becomes so.
 */
const choices = (plan: TripPlan, day: number, part: PartOfDay, found = fitting(plan, day, part)): Html =>
  found.length
    ? html`<ol class="pn-l" id="wzSwap">${found.map(item => choice(plan, day, part, item))}</ol>`
    : html`<p class="mut" id="wzSwap">Nothing else fits this part of the day yet.</p>`;

export async function v342Swap(day: number, part: PartOfDay): Promise<void> {
  const plan = thePlan();
  // The index comes from a button drawn earlier, and the plan may have fewer days by now.
  if (!plan?.days[day]) return;
  const now = itemIn(plan.days[day].slots[part]);
  const found = fitting(plan, day, part);
  openSheet(
    html`${sheetHead(html`${label(V342_SLOT[part])}: choose`)}${
      now &&
      html`<button class="link" ${tap(call('closeSheet'), call('goOutOn', plan.days[day].date), call('xPlace', 'item', now.id))}>Look at ${now.name} ›</button>`
    }${choices(plan, day, part, found)}${planFoot(false, html`<button class="btn" ${tap(call('closeSheet'), call('v342Free', day, part))}>Keep it free</button>`)}`,
  );
  // What turns out to begin at another hour, or to be full, makes way for the next.
  const still = staying();
  const wanted = found.map(item => ({ item, party: partyOf(plan, plan.days[day]!) }));
  // `still()` is asked after the wait, when the sheet may be closed. `found` is left out here so
  // that `fitting` runs again with the new hours.
  if ((await readHours(wanted)) && still()) redraw($('wzSwap'), choices(plan, day, part));
}

/**
 * The slot is replaced whole, so nothing of the former choice stays behind in it.
 */
function put(day: number, part: PartOfDay, slot: TripSlot): void {
  if (!thePlan()?.days[day]) return;
  changePlan(plan => {
    plan.days[day]!.slots[part] = slot;
  });
  v342Draw();
}

export function v342Set(day: number, part: PartOfDay, id: string): void {
  closeSheet();
  put(day, part, { id });
}

/**
 * Does not close a sheet itself: the button in the sheet does that first, and the one on a line of
 * the plan has none open.
 */
export const v342Free = (day: number, part: PartOfDay): void =>
  put(day, part, { text: 'Free time', free: true });

/** Into the cart with it, and on to paying. */
export async function v342Book(): Promise<void> {
  // If nothing went into the cart, the person stays at the plan.
  if (await planIntoCart()) run(call('v42Checkout'));
}
