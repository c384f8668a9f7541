import './cart-box.css';
import { cartStore } from '../../places/cart';
import { groupBy } from '../../places/feed/group-by';
import { myOrders } from '../../places/orders/my-orders';
import { isBought } from '../../places/orders/states';
import { V30 } from '../../places/state';
import { visitDays } from '../../places/visit';
import { add, moment, momentOf, nice, townTime } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import type { Block } from '../../shell/explore/explore-sheet';
import { type Html, html } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { redraw } from '../../shell/page';
import { k29T, serverText } from '../../shell/text/words';
import {
  amountOf,
  isMeal,
  isTicked,
  redrawCart,
  type Shown,
  saveCart,
  setTick,
  shownLines,
} from '../cart/cart';
import { broughtNow } from '../cart/paid-now';
import { handedOverFrom, sellerOf } from '../delivery/rounds';
import {
  type FoodSlot,
  isWithin,
  type Meal,
  priceOf,
  slotsOf,
  type There,
  takesOrders,
  whyNotAt,
  whyTooLittle,
} from './kitchen-hours';
import { kitchensDue, mealOf, v346Kitchens, v346Lt } from './kitchens';
import { V346 } from './state';

/** When the meals in the cart are brought: one time for all of them. Food for a trip has its own. */

const meals = (): Shown[] => shownLines().filter(isMeal);

const asMeal = ({ line, item }: Shown): Meal => mealOf(item, line.qty);

/** The times at which the meals in the cart can be there together: those of their kitchens. */
function v346Slots(lines = meals(), there?: There): ReturnType<typeof slotsOf> {
  const ticked = lines.filter(({ line }) => isTicked(line));
  const days = lines.map(({ line }) => line.date).sort();
  return slotsOf((ticked.length ? ticked : lines).map(asMeal), v346Lt(), days.at(-1), there);
}

/** A shop packs, and somebody carries it: ms after it has opened. */
const PACKED = 60 * 60_000;

/** Why a thing from a shop cannot come along with the food: its shop opens only later. Empty when it can. */
function whyNotAlong({ item }: Shown, slot: string): string {
  const opens = handedOverFrom([item]);
  if (opens <= Math.max(now(), slot ? momentOf(slot) - PACKED : 0)) return '';
  const [day = '', hour = ''] = townTime(opens).split(' ');
  const shop = sellerOf(item)!.name;
  return day === (slot || v346Lt().date).slice(0, 10)
    ? k29T('{1} opens at {2} — choose a later time', shop, hour)
    : k29T('{1} opens again on {2}', shop, nice(day));
}

/** What is to come with the food and cannot, with the reason. */
export function notAlong(): { shown: Shown; why: string }[] {
  const lines = broughtNow();
  const slot = lines.find(isMeal)?.line.slot;
  if (slot === undefined) return [];
  return lines
    .filter(shown => !isMeal(shown))
    .map(shown => ({ shown, why: whyNotAlong(shown, slot) }))
    .filter(({ why }) => why);
}

/** The same beside the thing, or for all of them, with the way on: it stays in the cart, unticked. */
export const leaveOut = (at?: number): Html =>
  html`${notAlong()
    .filter(({ shown }) => at === undefined || shown.at === at)
    .map(
      ({ shown, why }) =>
        html`<div class="x-aside">${at === undefined && html`<b>${shown.item.name}</b>`}<p class="bad">${why}</p><button type="button" class="btn" ${tap('orderLater', shown.at)}>Leave it for another order</button></div>`,
    )}`;

export function orderLater(at: number): void {
  setTick(at, false);
  redrawCart();
}

/** Why not all the meals can be there at a time that stands in no list, half an hour before a boat leaves; empty when they can. */
export const whyNoMeals = (slot: string): string =>
  meals()
    .filter(({ line }) => isTicked(line))
    .map(shown => whyNotAt(asMeal(shown), slot, v346Lt()))
    .find(Boolean) ?? '';

/** Writes a time, and its day, onto the meals. */
export function v346CartDates(slot: string, timed = false): void {
  const date = slot.slice(0, 10) || v346Lt().date;
  for (const { line } of meals()) Object.assign(line, { slot, date, timed });
  cartStore.set(V30.cart);
}

/** One of them was asked for another time than the others have by now: nobody but the person says which holds. */
function areApart(lines: readonly Shown[]): boolean {
  const slots = new Set(lines.flatMap(({ line }) => line.slot ?? []));
  const settled = lines.find(({ line }) => line.slot !== undefined)?.line.date;
  const isOther = ({ line: { slot, timed, date } }: Shown): boolean =>
    slot === undefined && timed === true && date !== '' && date !== settled;
  return slots.size > 1 || (slots.size === 1 && lines.some(isOther));
}

/**
 * Every meal gets the chosen time, and comes as soon as it is ready where nobody has chosen any. Nobody is given another
 * hour unasked: what was chosen and does not fit any more, what is planned for tomorrow, and while the kitchens are
 * closed or the guests not in town yet, it is asked. Nothing is settled before the kitchens are known.
 */
export function settleTime(there?: There): string | undefined {
  if (!V346.k) return undefined;
  const lines = meals();
  const { slots, open } = v346Slots(lines, there);
  const chosen = lines.find(({ line }) => line.timed);
  const { date: today } = v346Lt();
  const isLater =
    chosen !== undefined ||
    (visitDays()?.from ?? '') > today ||
    lines.some(({ line }) => line.slot === undefined && line.date > today);
  const asked = chosen?.line.slot;
  const fits =
    !areApart(lines) &&
    asked !== undefined &&
    (slots.some(one => one.value === asked) ||
      (asked !== '' && (!there || isWithin(there, asked)) && !whyNoMeals(asked)));
  const time = fits ? asked : open && !isLater ? '' : undefined;
  if (time !== undefined) v346CartDates(time, fits);
  else
    for (const { line } of lines)
      if (line.slot !== undefined)
        Object.assign(line, { slot: undefined, date: '', timed: chosen !== undefined });
  return time;
}

/** What a kitchen still misses before it cooks: its smallest order. */
export function tooLittle(): string {
  const ticked = meals().filter(({ line }) => isTicked(line));
  const kitchens = groupBy(ticked, ({ item }) => item.shop?.slug ?? '');
  for (const [slug, lines] of kitchens) {
    const [{ item, line }] = lines as [Shown];
    const ordered = (myOrders() ?? [])
      .filter(one => one.stage && one.stage !== 'declined' && isBought(one))
      .filter(one => one.provider?.slug === slug && one.date_for === line.date);
    const sum = [...lines.map(amountOf), ...ordered.map(priceOf)].reduce((all, one) => all + one, 0);
    const { by, kitchen } = mealOf(item);
    const why = whyTooLittle(by, sum, kitchen.min_order);
    if (why) return why;
  }
  return '';
}

/** Somebody still has to say when the meals are to come. */
export const mealsUntimed = (): boolean =>
  V346.k !== null && meals().some(({ line }) => isTicked(line) && line.slot === undefined);

function timeText({ value: slot, day }: FoodSlot): Html {
  const time = slot.slice(11);
  if (day === 'soon') return html`As soon as it is ready (about 1 to 1½ hours)`;
  if (day === 'today') return html`Today ${time}`;
  if (day === 'later') return html`${moment(slot)}`;
  return time === '08:00' ? html`Tomorrow ${time} (breakfast)` : html`Tomorrow ${time}`;
}

/** The field in which the time is chosen, in the cart and where the food goes. */
export function mealTime(there?: There): Html {
  const chosen = settleTime(there);
  const { slots } = v346Slots(meals(), there);
  const isOwn = Boolean(chosen) && !slots.some(({ value: time }) => time === chosen);
  return html`<label class="field">When<select name="slot" ${on('change', 'foodTime', value)}>${
    chosen === undefined && html`<option value="" disabled selected>Choose the day and time</option>`
  }${isOwn && html`<option value="${chosen}" selected>${moment(chosen!)}</option>`}${slots.map(
    slot =>
      html`<option value="${slot.value}" ${slot.value === chosen && 'selected'}>${timeText(slot)}</option>`,
  )}</select></label>`;
}

/** When it can be cooked, or why not now. */
function cooked(lines: Shown[]): Html {
  const { slots, open } = v346Slots(lines);
  if (open) return html`Cooked now or at the time you choose.`;
  const asked = lines.filter(({ line }) => isTicked(line)).map(asMeal);
  if (!slots.length) {
    const noon = `${add(v346Lt().date, 1)} 12:00`;
    const why = asked.map(meal =>
      slotsOf([meal], v346Lt()).slots.length ? '' : whyNotAt(meal, noon, v346Lt()),
    );
    return html`${serverText(why.find(Boolean)) || html`There is no hour at which all of it can be cooked: order it in two goes.`}`;
  }
  const isClosed = asked.every(({ kitchen }) => !takesOrders(kitchen, v346Lt().minutes));
  const isTimed = lines.some(({ line }) => line.slot);
  const why = isClosed || isTimed ? '' : asked.map(meal => whyNotAt(meal, '', v346Lt())).find(Boolean);
  if (why || !isClosed) return html`${serverText(why) || html`Cooked for the time you choose.`}`;
  return slots.every(({ day }) => day === 'tomorrow')
    ? html`The kitchens are closed now — your order is cooked for the time you choose tomorrow.`
    : html`The kitchens are closed now — your order is cooked for the time you choose.`;
}

function box(lines: Shown[]): Html {
  // It settles the time, which is part of what is said above it.
  const time = mealTime();
  return html`<section class="x-aside kb"><h2>Zandrel kitchen delivery</h2><p>${cooked(lines)}</p>${time}<small>Packed in paper or a kiondo; please give the paper back to the runner. You get two photos: the food when it is ready, and the sealed package.</small></section>`;
}

/** Another number, or another dish, may need another time: then every meal says so. */
export function drawMealBox(): void {
  const [shown, lines] = [document.querySelector('.kb'), meals()];
  if (!shown || !lines.length) return;
  const before = lines[0]!.line.slot;
  redraw(shown, box(lines));
  if (lines[0]!.line.slot !== before) redrawCart();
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
  // What could not be had at the other time is wanted again.
  for (const { line } of meals()) if (line.why) Object.assign(line, { why: undefined, tick: true });
  saveCart();
  redrawCart();
}
