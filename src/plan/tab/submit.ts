/*
 * Takes the day in P.plan out of the tab in one of two ways. submitPlan turns it into cart lines
 * and remembers their keys; saveTripPlan posts it as a trip plan, keeps it under the returned
 * token and shares the link. Both stop with a toast when there is nothing planned.
 */
import { qzAppUrl } from '../../places/sharing/links';
import { guestsOf } from '../../places/visit';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { add } from '../../shell/calendar/dates';
import { v3Share } from '../../shell/copy';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { money0 } from '../../shell/text/money';
import { k29T } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { inCartText, intoCart } from '../into-cart';
import { asPlan } from '../trip-plan/plan';
import type { TripDay } from '../trip-plan/types';
import type { PartOfDay } from '../types';
import { dayCost, people, planLines } from './lines';
import { keepPlan } from './saved-plans';
import { P } from './state';
import type { DayPlan } from './types';

/** The planned day is booked, or kept and passed on. */

/** Into the cart with it, and on to paying. */
export async function submitPlan(): Promise<void> {
  const lines = P.plan ? planLines(P.plan) : [];
  if (!lines.length) return toast(html`Build a plan first`);
  // Taken before the wait and asked after it, so checkout opens only if still() holds by then;
  // otherwise a toast tells what went in.
  const still = staying();
  const { keys, booked } = await intoCart(lines, P.inCart);
  P.inCart = keys;
  if (booked.length) toast(html`Already booked: ${booked.join(', ')}.`);
  if (keys.length && still()) run(call('v42Checkout'));
  else if (keys.length) toast(inCartText(keys.length));
}

/**
 * Comparing text works because hours have two digits: 10:00 is morning, 12:00 already afternoon,
 * 17:30 evening.
 */
const partOf = (t: string): PartOfDay => (t < '12:00' ? 'morning' : t < '17:00' ? 'afternoon' : 'evening');

/** A plan has one thing for each part of a day; when there are more, the day comes twice. */
export function asDays({ steps, date }: DayPlan): TripDay[] {
  const days: TripDay[] = [];
  for (const { id, t, what } of steps) {
    if (!id || what === 'stay') continue;
    const part = partOf(t);
    // Breakfast at 08:30 fills the morning, so an activity at 10:00 opens a second entry with the
    // same date.
    let free = days.find(({ slots }) => !slots[part]);
    if (!free) {
      free = { date, slots: {}, ev: [] };
      days.push(free);
    }
    free.slots[part] = { id };
  }
  return days;
}

/** Stores the day as a plan of its own, and gives the party its link. */
export async function saveTripPlan(): Promise<void> {
  const { plan, nights } = P;
  if (!plan?.steps.length) return toast(html`Build a plan first`);
  if (!SV.on) return void xOffline();
  const title = `My Zandrel plan · ${money0(dayCost(plan))}`;
  // `all` includes the children, so they are taken off for the adults: 4 with 2 kids leaves 2.
  const { people: all, kids = 0 } = guestsOf(people());
  const data = asPlan({
    adults: all - kids,
    kids,
    from: plan.date,
    to: add(plan.date, plan.stayId ? nights : 0),
    title,
    days: asDays(plan),
    ...(plan.stayId ? { stay: { id: plan.stayId } } : { skip: { oneday: true } }),
  });
  try {
    const { token } = await api<{ token: string }>('POST', 'plans', { data, title });
    // Kept only once the server has given a token, so a failed request leaves no entry; a failed
    // share comes later and leaves it in place.
    keepPlan({
      id: token,
      name: title,
      kind: 'plan',
      members: [k29T('You')],
      joined: 1,
      seats: all,
    });
    await v3Share(`${qzAppUrl()}?plan=${token}`, title);
  } catch (error) {
    tell(error);
  }
}
