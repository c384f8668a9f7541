/*
 * Draws the step for the dates and puts the days of a plan into words, which the review step uses
 * too. The days can be picked on the calendar, which is given a call back to this step for when it
 * is done, or in the date fields, which send their value to planDay.
 */
import { dayIn, daysBetween, townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { call, on, tap, value } from '../../shell/operations-table';
import { nightsText } from '../../shell/parts/parts';
import { dayField } from '../parts';
import { lastDay } from '../trip-plan/plan';
import type { TripPlan } from '../trip-plan/types';

/** The days of a plan as people say them: 24 Dec → 2 Jan · 9 nights. */
export function daysText(plan: TripPlan): Html {
  const [first, last] = [plan.from, lastDay(plan)];
  if (first === last) return html`${dayIn(first, 'brief')} · one day`;
  // Nights are counted, not days: 24 to 26 December are three days but two nights.
  return html`${dayIn(first, 'brief')} → ${dayIn(last, 'brief')} · ${nightsText(daysBetween(first, last))}`;
}

/** The town's own calendar tells what is on while the days are chosen. */
const calendar = (plan: TripPlan): Html =>
  html`<p class="mut">Pick your days on the Zandrel calendar — you’ll see festivals, Maulidi, races, the weather and the big-tide days as you choose.</p><button class="btn gold wide stp-b" ${tap(
    'v30CalOpen',
    { pick: 1, done: call('v30Step', 'when') },
  )}>${plan.from ? html`🗓 ${daysText(plan)}` : html`🗓 Open the calendar`}</button>`;

/**
 * A plan for just one day has a single field. Otherwise the second field shows the first day until
 * an end is chosen.
 */
export const whenStep = (plan: TripPlan): Html =>
  html`<h3>When are you coming?</h3>${calendar(plan)}${dayField(
    plan.skip.oneday ? 'The day' : 'From',
    plan.from,
    on('change', 'planDay', 'from', value),
    townDay(),
  )}${
    !plan.skip.oneday &&
    dayField('To', plan.to || plan.from, on('change', 'planDay', 'to', value), plan.from || townDay())
  }${Boolean(plan.events?.length) && html`<p>Planned around: ${html`<b>${plan.events!.join(', ')}</b>`}</p>`}`;
