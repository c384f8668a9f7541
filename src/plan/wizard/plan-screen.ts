/*
 * Shows the finished plan, step 4 of the wizard. `readPlan` prepares the stored plan first, and
 * the wizard fetches the plan only after that call, so what `planScreen` gets already has its
 * start and its days. `planScreen` makes the lines of each day once, through the callback given to
 * `dayLines`, and uses them twice: for the blocks of the days and for the fares in the foot.
 * Buttons name their operation and carry the index of the day and the part of it.
 */
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { nightsText, peopleText } from '../../shell/parts/parts';
import { hhmm } from '../../shell/text/text';
import { funSunTimes } from '../../town/conditions/sun';
import type { Word } from '../../words';
import { freeSlot, planDay, planFoot, planSum, slotLine } from '../parts';
import { partySize } from '../party';
import { readDays, v30AutoDays } from '../trip-plan/auto-days';
import { stillToAsk } from '../trip-plan/book';
import { dayLines } from '../trip-plan/day-lines';
import { costOrNote, isPaidNow, itemIn, slotCost, totalOf, v30PlanItems, whenIn } from '../trip-plan/lines';
import { changePlan, forgetOldDays, thePlan, usualDay } from '../trip-plan/plan';
import { slotText } from '../trip-plan/slot-text';
import { planFriends } from '../trip-plan/stored';
import type { TripDay, TripPlan } from '../trip-plan/types';
import type { PartOfDay } from '../types';
import { faresOf, shown } from '../way-home';

/** The plan itself: day by day what is in it, what it costs, and the way into the cart. */

export const V342_SLOT: Record<PartOfDay, Word> = {
  morning: 'Morning',
  afternoon: 'Afternoon',
  evening: 'Sunset & evening',
};

/** A plan without days gets some; what the town celebrates on them comes later. */
export function readPlan(redraw: () => void): void {
  // Days that are over have to go before `isNew` is worked out, or a plan left from last week
  // would count as one that has its days.
  forgetOldDays();
  const isNew = !thePlan()?.days.length;
  if (!thePlan()?.from)
    changePlan(plan => {
      plan.from = usualDay();
    });
  v30AutoDays(isNew);
  // Neither read is awaited, so the screen is drawn at once. A later `redraw` at this step runs
  // `readPlan` again, so all of it must bear being repeated.
  void readDays(redraw);
  void planFriends(redraw);
}

function line(plan: TripPlan, day: number, its: TripDay, part: PartOfDay): Html {
  const { slots } = its;
  const slot = slots[part];
  const item = itemIn(slot);
  const swap = tap('v342Swap', day, part);
  const when = label(V342_SLOT[part]);
  // Without an item, a slot shows its own text. An empty slot, or an id that leads to no item,
  // reads "Free time"; the test for `slot` comes first because `in` throws on null.
  if (!item) return freeSlot(when, slot && 'text' in slot ? slotText(slot.text) : 'Free time', swap);
  const price = slotCost(plan, its, part, item);
  return slotLine({
    when: whenIn(when, its, part, item),
    item,
    title: item.name,
    about: !price && !item.price && item.cat !== 'event' && html`Ask for a price`,
    price,
    open: swap,
    remove: tap('v342Free', day, part),
  });
}

/** A place to stay that was chosen in the step planner goes into the cart with the days, and is counted apart. */
function whereTheySleep(plan: TripPlan): Html | undefined {
  const rooms = v30PlanItems(plan).filter(({ stay }) => stay && plan.stay.id);
  return rooms.length
    ? html`<ol class="pn-l">${rooms.map(room =>
        slotLine({
          when: html`Where you sleep`,
          item: room.it,
          title: room.it.name,
          about: nightsText(room.qty!),
          price: costOrNote(plan, room),
          open: tap('v30Step', 'stay'),
        }),
      )}</ol>`
    : undefined;
}

const onThatDay = ({ ev }: TripDay): Html | false =>
  ev.length > 0 && html`On that day: ${ev.slice(0, 2).join(', ')}`;

/** What is still to be booked, and what it comes to; the place to stay is counted apart. */
function foot(plan: TripPlan, boats: number): Html {
  // The total covers the stay too, only the count leaves it out. Three open lines with one stay
  // give n = 2, "2 things and your stay"; a stay alone gives n = 0, "Your stay".
  const all = v30PlanItems(plan);
  const open = all.filter(isPaidNow);
  const n = open.filter(({ stay }) => !stay).length;
  const things = html`${n} [thing|things]`;
  const stays = open.length > n;
  return planFoot(
    planSum(
      stays ? (n ? html`${things} and your stay` : html`Your stay`) : things,
      totalOf(plan, open) || html`Nothing to pay yet`,
      boats,
    ),
    html`<button class="btn gold" ${!all.length && 'disabled'} ${tap('v342Book')}>Book</button>`,
    stillToAsk(all),
  );
}

export function planScreen(plan: TripPlan): Html {
  // `days` runs parallel to `plan.days`, which is why `days[i]!` holds below.
  const days = plan.days.map((day, i) => dayLines(plan, day, part => line(plan, i, day, part)));
  // One sunset, that of the first day, stands for the whole plan.
  const sunset = hhmm(funSunTimes(plan.from || undefined).sunset);
  return html`<h3>${plan.preset && plan.title ? slotText(plan.title) : html`Your plan`}</h3><p class="mut">${peopleText(
    partySize(plan),
  )} · sunset about ${sunset}, so the evening starts before it. Tap a line to change it.</p>${whereTheySleep(plan)}${plan.days.map(
    (day, i) => planDay(day.date, shown(days[i]!), { about: onThatDay(day) }),
  )}<div class="wz-l"><button class="link" ${tap('v342Go', 0)}>Start again ›</button><button class="link" ${tap(
    'v30Step',
    'review',
  )}>Add travel, a place to stay or extras ›</button></div><p class="wz-k mut"><span>Saved on this phone.</span><button class="btn" ${tap('v30PlanShare')}>Share the plan</button></p>${foot(plan, faresOf(days.flat()))}`;
}
