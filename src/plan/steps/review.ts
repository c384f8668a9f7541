/*
 * Draws the last step of the planner: reviewStep lists what is planned, and reviewFoot gives the
 * estimate and the way into the cart. Both take their lines from v30PlanItems, so the rows and the
 * sum rest on the same reading of the plan. After those lines come the picks of the days that no
 * line covers, and then the extras the guest has ticked.
 */
import { v30Item } from '../../places/catalogue/find';
import { startTimes } from '../../places/catalogue/start-times';
import { add, nice } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { money0 } from '../../shell/text/money';
import { pickBooked } from '../booked';
import { kitchenAsked } from '../eats';
import { orderedFrom } from '../into-cart';
import { costText, orderNote } from '../my-days/lines';
import { hourOf, listingOf, nameOfPick, whenAndWhere } from '../my-days/picks';
import type { DayPick } from '../my-days/types';
import { planFoot, planSum } from '../parts';
import { stillToAsk } from '../trip-plan/book';
import { costOrNote, picksOn, type TripLine, totalOf, v30PlanItems } from '../trip-plan/lines';
import { slotText } from '../trip-plan/slot-text';
import type { TripPlan } from '../trip-plan/types';
import { EXTRAS } from './extras';
import { daysText } from './when';

/** The whole plan at a glance, what it comes to, and where it can go from here. */

const guests = ({ adults, kids }: TripPlan): Html =>
  html`${html`${adults} [adult|adults]`}${kids > 0 && html`, ${html`${kids} [child|children]`}`}`;

/**
 * A chosen house goes before a place of one's own. If the catalogue no longer finds the house, the
 * name is undefined and the second test decides; with neither, false leaves the spot empty.
 */
function where({ stay }: TripPlan): Html | false {
  const name = stay.id && v30Item(stay.id)?.name;
  if (name) return html`<span>🏠 ${name}</span>`;
  return stay.own === 1 && html`<span>🏠 Own place</span>`;
}

const row = (plan: TripPlan, line: TripLine): Html => {
  const cost = costOrNote(plan, line);
  // A line with no time of its own shows all the start times of its item, so 09:00 and 14:00
  // become "09:00 / 14:00".
  const time = line.time ?? startTimes(line.it).join(' / ');
  // For a stay, qty counts nights, so the second date is the day of leaving: 3 nights from 24
  // December end on the 27th. A line marked as a stay must therefore have its qty set.
  const days = line.stay ? `${nice(line.date)} – ${nice(add(line.date, line.qty!))}` : nice(line.date);
  // The cost is either a note, which is shown as it is, or a number; a number of 0 means that no
  // price is known, and asks the guest to enquire.
  return html`<li><span><b>${line.it.name}</b><small>${dotted(days, time, line.priv && html`private`)}</small></span><span>${
    typeof cost !== 'number' ? cost : cost ? money0(cost) : html`Ask for a price`
  }</span></li>`;
};

/** Events, places and what cannot be ordered yet. */
const idea = (pick: DayPick): Html => {
  const waits = orderNote(listingOf(pick), pick.d, hourOf(pick));
  // The price is shown when no note holds the order back, or when the pick is booked already;
  // otherwise the note stands alone.
  return html`<li><span><b>${nameOfPick(pick)}</b><small>${dotted(nice(pick.d), whenAndWhere(pick), waits)}</small></span><span class="mut">${
    (!waits || pickBooked(pick)) && costText(pick)
  }</span></li>`;
};

/**
 * A pick is dropped only if a line has both its item and its date. The same trip ordered for
 * Monday and picked again for Tuesday still gets a row for Tuesday.
 */
const ideas = (plan: TripPlan, lines: TripLine[]): DayPick[] =>
  plan.days
    .flatMap(({ date }) => picksOn(plan, date))
    .filter(({ ref, d }) => !lines.some(({ it, date }) => it.id === ref && date === d));

/**
 * A key that the table does not know gives false in place of a row, and never reaches the lookup
 * of its name.
 */
const extra = (key: string): Html | false =>
  EXTRAS[key] !== undefined &&
  html`<li><span><b>${label(EXTRAS[key][1])}</b></span><span class="mut">our team arranges</span></li>`;

export function reviewStep(plan: TripPlan): Html {
  const lines = v30PlanItems(plan);
  const rows = [
    ...lines.map(line => row(plan, line)),
    ...ideas(plan, lines).map(idea),
    ...plan.extras.map(extra),
  ];
  return html`<h3>${plan.title ? slotText(plan.title) : html`Your plan`}</h3><p class="stp-s">${
    plan.from && html`<span>🗓 ${daysText(plan)}</span>`
  }<span>👥 ${guests(plan)}</span>${where(plan)}</p>${kitchenAsked(lines.map(({ it }) => it))}${
    rows.length > 0
      ? html`<ul class="stp-l">${rows}</ul>`
      : html`<p class="mut">Nothing is planned yet. Start with your days.</p>`
  }<label class="field">Name your plan<input value="${slotText(plan.title)}" maxlength="80" ${on('input', 'planType', 'title', value)}></label><div class="x-two"><button class="btn" ${tap('v30PlanStore', true)}>Save</button><button class="btn" ${tap('v30PlanShare')}>Share</button></div><button class="btn wide" ${tap('v30Agent')}>🙋 Send to our team</button>`;
}

export function reviewFoot(plan: TripPlan): Html {
  const lines = v30PlanItems(plan);
  const total = totalOf(plan, lines);
  // The button is disabled when orderedFrom gives something for every line. Since every is true
  // for an empty list, a plan without lines disables it as well.
  return planFoot(
    planSum(html`Estimate`, total),
    html`<button class="btn gold" ${lines.every(({ it, date }) => orderedFrom(it, date)) && 'disabled'} ${tap('v30PlanToCart')}>Put it all in the cart & pay</button>`,
    stillToAsk(lines) ||
      html`Final prices are confirmed at booking. Private versions and extras are priced by the business or our team.`,
  );
}
