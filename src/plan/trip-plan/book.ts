import { cartStore } from '../../places/cart';
import { v30Item } from '../../places/catalogue/find';
import { V30 } from '../../places/state';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { joined } from '../../shell/text/text';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { dayOfEntry, inCartText, intoCart, isIn, lineKey } from '../into-cart';
import { toBookApart } from '../my-days/picked-lines';
import { nameOfPick } from '../my-days/picks';
import { datesOf, placeWishes } from './fill-days';
import { hasDay } from './for-guests';
import { wishesOf } from './from-cart';
import { handOver } from './hand-over';
import { askedFor, partyOf, picksOf, type TripLine, v30PlanItems } from './lines';
import { needsIn } from './needs';
import { agreeToParty, changePlan, thePlan } from './plan';
import type { TripPlan } from './types';

/** From the plan into the cart. */

/** What has no price yet, by name. */
export const stillToAsk = (lines: TripLine[]): Html | false => {
  const names = askedFor(lines).map(({ it }) => it.name);
  return names.length > 0 && html`Still to ask for: ${names.join(', ')}`;
};

/** Seats on a sail and tickets, which no cart takes, by name. */
function paidApart(plan: TripPlan): Html | false {
  const picks = toBookApart(picksOf(plan)).filter(
    ({ kind, free, d }) => kind !== 'it' && !free && d >= townDay(),
  );
  return picks.length > 0 && html`Paid separately: ${picks.map(nameOfPick).join(', ')}`;
}

/** Lines that lay in the cart before they were planned. */
const planned = (wished: string[], lines: TripLine[]): string[] =>
  wished.filter(key => lines.some(({ it }) => key.startsWith(lineKey(it.id))));

/** Whoever is booked with these lines learns what their guests need; friends with the same cart do not. */
function needsGoAlong(keys: string[], needs: string): void {
  V30.cart = V30.cart.map(line =>
    line.date && isIn(keys, line) ? { ...line, needs: needs || undefined } : line,
  );
  cartStore.set(V30.cart);
}

/** Nobody sells the extras of a plan in the cart: the team arranges them. The guest does not wait for its answer. */
async function askTeam(): Promise<void> {
  const { link } = await handOver();
  if (!link) toast(html`The team has not heard of your extras yet: send them your plan.`, 5000);
}

/**
 * Puts what can be bought into the cart and says what is left. True when something lies there now and the guest is
 * still here to be led on to it.
 */
export async function planIntoCart(): Promise<boolean> {
  const plan = thePlan();
  if (!plan) return false;
  agreeToParty(plan);
  const still = staying();
  const lines = v30PlanItems(plan);
  const dates = datesOf(plan);
  const { cartBefore = [] } = plan;
  const sameDays = cartBefore.filter(key => dates.includes(dayOfEntry(key)));
  const { keys, booked } = await intoCart(
    lines.map(line => ({
      item: line.it,
      party: partyOf(plan, line),
      sharing: line.sharing,
      note: joined(line.priv && 'Private, please', line.note),
      time: line.time,
    })),
    [...(plan.inCart ?? []), ...sameDays, ...planned(plan.wished ?? [], lines)],
  );
  needsGoAlong(keys, needsIn(plan));
  changePlan(one =>
    Object.assign(one, {
      inCart: keys,
      cartBefore: cartBefore.filter(key => !sameDays.includes(key)),
      wished: [],
    }),
  );
  const left = stillToAsk(lines);
  const apart = paidApart(plan);
  const had = booked.length > 0 && html`Already booked: ${booked.join(', ')}.`;
  const here = still();
  const unseen = !here && keys.length > 0 && html`${inCartText(keys.length)}.`;
  if (left || apart || had || unseen) toast(html`${unseen} ${had} ${left} ${apart}`, 5000);
  if (plan.extras.length) void askTeam();
  return here && keys.length > 0;
}

export async function v30PlanToCart(): Promise<void> {
  if (await planIntoCart()) run(call('v30Cart'));
}

/** What lies in the cart is planned: a place to stay is chosen, everything else gets its part of a day. */
export function v30PlanFromCart(): void {
  const lines = V30.cart.flatMap(({ id, date, trip }) => {
    const item = trip ? undefined : v30Item(id);
    return item && hasDay(item) ? [{ item, date }] : [];
  });
  const stay = lines.find(({ item }) => item.cat === 'stay');
  changePlan(plan => {
    plan.wished = lines.map(({ item, date }) => lineKey(item.id, date));
    if (stay) plan.stay = { id: stay.item.id };
    placeWishes(plan.days, wishesOf(plan));
  });
  run(call('v30Step', 'when'));
}
