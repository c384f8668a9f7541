import type { CatalogueItem } from '../../places/types';
import { type Html, html, label } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { planFoot, slotLine } from '../parts';
import { planIntoCart } from '../trip-plan/book';
import { forGuests } from '../trip-plan/for-guests';
import { itemIn, lineCost } from '../trip-plan/lines';
import { changePlan, thePlan } from '../trip-plan/plan';
import type { PartOfDay, TripPlan, TripSlot } from '../types';
import { V342_SLOT } from './plan-screen';
import { v342Draw } from './wizard';

/** One part of a day is filled with something else, or left free. */

const V342_RX: Record<PartOfDay, RegExp> = {
  morning: /fish|snorkel|walk|yoga|museum|fort|ruin|takwa|tour|dune|sunrise|donkey/i,
  afternoon: /lunch|cook|craft|henna|massage|spa|museum|carv|shop|beach/i,
  evening: /sunset|dinner|music|night|sail/i,
};

const MOST = 12;

const score = ({ name, desc, rating, cat }: CatalogueItem, part: PartOfDay): number =>
  (V342_RX[part].test(`${name} ${desc}`) ? 5 : 0) +
  (rating || 3) +
  (part === 'evening' && cat === 'food' ? 2 : 0);

/** What fits a part of the day and is not in the plan yet, the best first. */
function fitting({ days }: TripPlan, part: PartOfDay, items = forGuests()): CatalogueItem[] {
  const used = new Set(days.flatMap(({ slots }) => Object.values(slots).map(slot => itemIn(slot)?.id)));
  return items
    .filter(({ id }) => !used.has(id))
    .map(item => ({ item, score: score(item, part) }))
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

export function v342Swap(day: number, part: PartOfDay): void {
  const plan = thePlan();
  if (!plan?.days[day]) return;
  const now = itemIn(plan.days[day].slots[part]);
  const found = fitting(plan, part);
  openSheet(
    html`${sheetHead(html`${label(V342_SLOT[part])}: choose`)}${
      now &&
      html`<button class="link" ${tap(call('closeSheet'), call('xPlace', 'item', now.id))}>Look at ${now.name} ›</button>`
    }${
      found.length
        ? html`<ol class="pn-l">${found.map(item => choice(plan, day, part, item))}</ol>`
        : html`<p class="mut">Nothing else fits this part of the day yet.</p>`
    }${planFoot(false, html`<button class="btn plain" ${tap(call('closeSheet'), call('v342Free', day, part))}>Keep it free</button>`)}`,
  );
}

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

export const v342Free = (day: number, part: PartOfDay): void => put(day, part, { text: 'Free time' });

/** Into the cart with it, and on to paying. */
export async function v342Book(): Promise<void> {
  if (await planIntoCart()) run(call('v42Checkout'));
}
