import type { CalendarPick } from '../../shell/calendar/calendar';
import { wait } from '../../shell/clock';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { beginsAt } from '../hours';
import { inCartText, intoCart, type Planned } from '../into-cart';
import { pickedLines, toBookApart } from '../my-days/picked-lines';
import { party } from '../party';
import { byRoom } from '../rooms';
import { V44P } from './state';
import type { PlannedDays, PlannedSlot } from './types';

/** The planned days as lines of the cart. */

const line = (date: string, { t, l, e }: PlannedSlot): Planned => ({
  item: e.it,
  party: party(date),
  note: `Plan: ${l} about ${t}`,
  time: beginsAt(e.it, date, t),
});

export function datesLines({ stay, days }: PlannedDays, { mode, a, nights }: CalendarPick): Planned[] {
  const slots = days.flatMap(({ date, slots, picked }) => [
    ...pickedLines(picked),
    ...slots.map(slot => line(date, slot)),
  ]);
  return stay && mode === 'range'
    ? [...byRoom({ item: stay.it, party: { ...party(a), nights } }), ...slots]
    : slots;
}

/** So long the plan may still change by itself before it goes into the cart as it is, ms. */
const PATIENCE = 20_000;

/** The whole plan goes into the cart, and on to paying. */
export async function v44PlanAdd(): Promise<void> {
  const still = staying();
  await Promise.race([V44P.stands, wait(PATIENCE)]);
  const { plan, pick, inCart } = V44P;
  if (!plan || !pick) return;
  const { keys, booked } = await intoCart(datesLines(plan, pick), inCart);
  V44P.inCart = keys;
  const had = booked.length > 0 && html`Already booked: ${booked.join(', ')}.`;
  if (!keys.length) return void (had && toast(had));
  toast(html`${inCartText(keys.length)}. ${had}`);
  if (!still()) return;
  const apart = plan.days.some(({ picked }) => toBookApart(picked).length > 0);
  void run(apart ? call('k29Rest', keys.length) : call('v42Checkout'));
}
