import './cart-box.css';
import { cartStore } from '../../places/cart';
import { V30 } from '../../places/state';
import { visitDays } from '../../places/visit';
import type { Block } from '../../shell/explore/explore-sheet';
import { type Html, html } from '../../shell/markup';
import { on, value } from '../../shell/operations-table';
import { isMeal, isTicked, redrawCart, type Shown, saveCart, shownLines } from '../cart/cart';
import { type FoodSlot, slotsOf } from './kitchen-hours';
import { kitchensDue, v346Kitchens, v346KOf, v346Lt } from './kitchens';
import { V346 } from './state';

/** When the meals in the cart are brought: one time for all of them. Food for a trip has its own. */

const meals = (): Shown[] => shownLines().filter(isMeal);

/** The times at which the kitchens in the cart can deliver, and whether they cook now. */
const v346Slots = (lines = meals()): ReturnType<typeof slotsOf> =>
  slotsOf(
    lines.flatMap(({ item }) => v346KOf(item) ?? []),
    v346Lt(),
  );

/** Writes a time, and its day, onto the meals. */
export function v346CartDates(slot: string, timed = false): void {
  const date = slot.slice(0, 10) || v346Lt().date;
  for (const { line } of meals()) Object.assign(line, { slot, date, timed });
  cartStore.set(V30.cart);
}

/**
 * Every meal gets the chosen time, else it comes as soon as it is ready. While the kitchens are closed, when a meal is
 * planned for tomorrow or its people are not in town yet, nobody is given another hour unasked: they choose it. Nothing
 * is settled before the kitchens are known.
 */
export function settleTime(): string | undefined {
  if (!V346.k) return undefined;
  const lines = meals();
  const { slots } = v346Slots(lines);
  const chosen = lines.find(({ line }) => line.timed)?.line.slot;
  const slot = slots.find(({ value: time }) => time === chosen);
  const { date: today } = v346Lt();
  const isLater =
    (visitDays()?.from ?? '') > today ||
    lines.some(({ line }) => line.slot === undefined && line.date > today);
  const time = slot ?? (isLater ? undefined : slots.find(({ day }) => day === 'soon'));
  if (time) v346CartDates(time.value, slot !== undefined);
  else
    for (const { line } of lines)
      if (line.slot !== undefined) Object.assign(line, { slot: undefined, date: '', timed: false });
  return time?.value;
}

/** Somebody still has to say when the meals are to come. */
export const mealsUntimed = (): boolean =>
  V346.k !== null && meals().some(({ line }) => isTicked(line) && line.slot === undefined);

function timeText({ value: slot, day }: FoodSlot): Html {
  const time = slot.slice(11);
  if (day === 'soon') return html`As soon as it is ready (about 1 to 1½ hours)`;
  if (day === 'today') return html`Today ${time}`;
  return time === '08:00' ? html`Tomorrow ${time} (breakfast)` : html`Tomorrow ${time}`;
}

/** The field in which the time is chosen, in the cart and where the food goes. */
export function mealTime(): Html {
  const chosen = settleTime();
  return html`<label class="field">When<select name="slot" ${on('change', 'foodTime', value)}>${
    chosen === undefined && html`<option value="" disabled selected>Choose the day and time</option>`
  }${v346Slots().slots.map(
    slot =>
      html`<option value="${slot.value}" ${slot.value === chosen && 'selected'}>${timeText(slot)}</option>`,
  )}</select></label>`;
}

function box(lines: Shown[]): Html {
  const { slots, open } = v346Slots(lines);
  return html`<section class="kb"><h2>Zandrel kitchen delivery</h2><p>${
    open
      ? html`Cooked now or at the time you choose.`
      : slots[0]?.day === 'today'
        ? html`The kitchens are closed now — your order is cooked for the time you choose.`
        : html`The kitchens are closed now — your order is cooked for the time you choose tomorrow.`
  }</p>${mealTime()}<small>Packed in paper or a kiondo; please give the paper back to the runner. You get two photos: the food when it is ready, and the sealed package.</small></section>`;
}

/** The step on the cart: the box stands on top of it. */
export function v346CartBox(blocks: Block[], shown: Shown[]): Block[] | undefined {
  const lines = shown.filter(isMeal);
  if (!lines.length) return undefined;
  if (kitchensDue()) void v346Kitchens().then(() => V346.k && redrawCart());
  if (!V346.k) return undefined;
  return [{ name: 'kitchen delivery', markup: box(lines) }, ...blocks];
}

export function foodTime(slot: string): void {
  v346CartDates(slot, true);
  saveCart();
  redrawCart();
}
