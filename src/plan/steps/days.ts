/*
 * Draws the planned days, or a way to the calendar while there are no dates. For every day,
 * dayLines calls back into `line`, which turns one part of the day into a row. The rows only carry
 * taps with the day's index and the part; changing the plan happens elsewhere.
 */
import { emblem, type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { empty } from '../../shell/parts/parts';
import type { Word } from '../../words';
import { freeSlot, planDay, slotLine } from '../parts';
import { dayLines } from '../trip-plan/day-lines';
import { itemIn, slotCost, whenIn } from '../trip-plan/lines';
import { slotText } from '../trip-plan/slot-text';
import type { TripDay, TripPlan } from '../trip-plan/types';
import type { PartOfDay } from '../types';
import { shown } from '../way-home';

/** What is planned, day by day; every part can be changed without touching the rest. */

const SIGNED: Record<PartOfDay, [sign: string, name: Word]> = {
  morning: ['🌅', 'Morning'],
  afternoon: ['☀️', 'Afternoon'],
  evening: ['🌙', 'Evening'],
};

/**
 * `day` is the index in `plan.days`, not a date: planClear uses it to find the day again.
 */
function line(plan: TripPlan, day: number, its: TripDay, part: PartOfDay): Html {
  const { slots } = its;
  const slot = slots[part];
  const when = label(SIGNED[part][1]);
  const swap = tap('v30Swap', day, part);
  const remove = tap('planClear', day, part);
  const item = itemIn(slot);
  // Text slots come first, as they have no item: such a row can be swapped or removed, but has no
  // price and nothing to open.
  if (slot && 'text' in slot)
    return slotLine({
      when,
      icon: emblem(SIGNED[part][0]),
      title: slotText(slot.text),
      change: swap,
      remove,
    });
  // A slot whose item cannot be found is offered as free, just like an empty one.
  if (!item || !slot) return freeSlot(when, 'Add something', swap);
  // The dot stands only between "Private" and a note, so either one alone has no stray mark.
  return slotLine({
    when: whenIn(when, its, part, item),
    item,
    title: item.name,
    about: html`${slot.priv && html`<b>Private</b>`}${slot.priv && slot.note && ' · '}${slot.note}`,
    price: slotCost(plan, its, part, item),
    open: tap('v30Cust', day, part),
    change: swap,
    remove,
  });
}

const noDays = (): Html =>
  html`<h3>Your days</h3>${empty(
    html`Pick your dates first`,
    html`<button class="btn" ${tap('v30Step', 'when')}>Open the calendar</button>`,
  )}`;

const allDays = (plan: TripPlan): Html =>
  html`<h3>Your days</h3><p class="mut">We’ve filled your days from what you love, the tide and what’s on. Swap, make it private, or remove anything. Tap a part to change it without breaking the rest.</p>${plan.days.map(
    (day, i) =>
      planDay(day.date, shown(dayLines(plan, day, part => line(plan, i, day, part))), {
        about: day.ev.length > 0 && html`🎉 ${day.ev.join(' · ')}`,
      }),
  )}<button class="btn wide" ${tap('planRefill')}>↻ Fill my days again</button>`;

/**
 * The start date alone decides: without it there are no days to draw.
 */
export const daysStep = (plan: TripPlan): Html => (plan.from ? allDays(plan) : noDays());
