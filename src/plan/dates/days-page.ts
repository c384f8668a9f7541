/*
 * Draws the plan as markup: the number of people, the stay, the days, and a foot with the total
 * and the cart button. The lines of a day are gathered once by told and serve twice: day draws
 * them, and faresOf reads them for the boats. The sum takes another path, through datesLines,
 * which also fills the cart.
 */
import { costFor } from '../../places/prices/day-prices';
import type { CalendarPick } from '../../shell/calendar/calendar';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { nightsText, peopleText } from '../../shell/parts/parts';
import { stepper } from '../../shell/parts/stepper';
import { hhmm } from '../../shell/text/text';
import { turnsOf } from '../../town/conditions/shore';
import { prayerTimes } from '../../town/conditions/sun';
import { FUN } from '../../town/conditions/tides';
import type { Word } from '../../words';
import { wxLine } from '../boat-weather';
import { bookedOn, byHour, pickedLine, withBed } from '../booked-days';
import type { Planned } from '../into-cart';
import { orderNote } from '../my-days/lines';
import { planDay, planFoot, planSum, slotLine } from '../parts';
import { party } from '../party';
import { costByRoom, namesByRoom } from '../rooms';
import { faresOf, shown, type ToldLine } from '../way-home';
import { datesLines } from './lines';
import type { PlannedDay, PlannedDays, PlannedSlot } from './types';

/** The chosen days with what is planned for them, and what it comes to. */

const lowTides = (date: string): string =>
  turnsOf(FUN.tides)
    .filter(({ type, at }) => type === 'low' && at.startsWith(date))
    .map(({ at }) => at.slice(11, 16))
    .join(' & ');

function skyAndSea(date: string): Html {
  // Read by position, so the order of prayerTimes matters: 1 is taken as sunrise, 2 as Dhuhr and 4
  // as Maghrib.
  const times = prayerTimes(date).map(([, at]) => hhmm(at));
  const low = lowTides(date);
  return html`${html`Sunrise ${times[1]} · Dhuhr ${times[2]} · Maghrib ${times[4]}`}${low && html` · low tide ${low}`}`;
}

/**
 * The day goes along as its index in the plan, not as a date, since v316Swap keeps its moves by
 * index.
 */
const move = (day: number): Html =>
  html`<button class="link" ${tap('v316Swap', day)}>Move the boat trips to a calmer day</button>`;

/**
 * What orderNote gives stands in place of the price; the cost for the party of that date is worked
 * out only when it gives nothing.
 */
const slot = (date: string, { t, l, e }: PlannedSlot): Html =>
  slotLine({
    when: html`${t} · ${label(l as Word)}`,
    item: e.it,
    title: e.title,
    price: orderNote(e.it, date) ?? costFor(e.it, party(date)),
    open: tap('v42Open', e.key, date),
  });

/** What stands on a day, with the boats between. */
function told(
  its: PlannedDay,
  index: number,
  { mode }: CalendarPick,
  { stay, days }: PlannedDays,
): ToldLine[] {
  const { date, slots, picked } = its;
  // In a range from the 24th to the 26th the last day is the 26th, when people leave, so no bed is
  // added to it. A plan of one day keeps its bed.
  const leaves = mode === 'range' && index > 0 && index === days.length - 1;
  const lines = [
    ...bookedOn(date),
    ...picked.map(one => pickedLine(one)),
    ...slots.map(one => ({ at: one.t, item: one.e.it, markup: slot(date, one) })),
  ];
  // Days chosen one by one get no proposed house, here as in the cart lines.
  const house = mode === 'range' ? stay?.it : undefined;
  return leaves ? lines.sort(byHour) : withBed(date, lines.sort(byHour), party().people, house, index === 0);
}

function day(its: PlannedDay, index: number, lines: readonly ToldLine[]): Html {
  const { date } = its;
  const weather = wxLine(its, index, move);
  return planDay(
    date,
    html`${weather && html`<li class="dp-w">${weather}</li>`}${
      lines.length ? shown(lines) : html`<li class="dp-w mut">A free day — the beach, the lanes, a book.</li>`
    }`,
    { about: skyAndSea(date) },
  );
}

function sleep({ it, key }: NonNullable<PlannedDays['stay']>, { a, nights }: CalendarPick): Html {
  // The same party that datesLines gives to byRoom, so this price and the sum in the foot are for
  // the same nights.
  const who = { ...party(a), nights };
  return html`<ol class="pn-l">${slotLine({
    when: html`Where you sleep`,
    item: it,
    title: namesByRoom(it, who),
    about: nightsText(nights),
    price: costByRoom(it, who),
    open: tap('v42Open', key),
  })}</ol>`;
}

/**
 * Counts with the party of the line itself: a stay brings its nights, a slot its date.
 */
const sum = (lines: readonly Planned[]): number =>
  lines.reduce((total, { item, party }) => total + costFor(item, party), 0);

export function daysPage(plan: PlannedDays, pick: CalendarPick): Html {
  const lines = datesLines(plan, pick);
  const days = plan.days.map((its, i) => told(its, i, pick, plan));
  const { people } = party();
  return html`<div class="pn-q"><b>People</b>${stepper(people, tap('planForPeople', -1), tap('planForPeople', 1))}</div>${plan.stay && pick.mode === 'range' && sleep(plan.stay, pick)}${plan.days.map(
    (its, i) => day(its, i, days[i]!),
  )}<button class="link" ${tap('proposeOthers')}>Other ideas</button>${planFoot(
    planSum(peopleText(people), sum(lines), faresOf(days.flat())),
    html`<button class="btn gold" ${!lines.length && 'disabled'} ${tap('v44PlanAdd')}>Add the whole plan to my cart</button>`,
  )}`;
}
