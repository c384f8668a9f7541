import { v30Item } from '../../places/catalogue/find';
import { myOrders, recentOrders } from '../../places/orders/my-orders';
import { readCosts } from '../../places/prices/day-prices';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import { bookedAhead, isTaken, outingsOn } from '../booked-days';
import { knownMonth, v30CalLoad } from '../calendar/months';
import { isPast, isProposed, isSecondCook, PARTS, readHours } from '../hours';
import { dayPicks, hourOf, listingOf, partOfPick } from '../my-days/picks';
import { movedTo } from '../other-dates';
import { outing } from '../outings';
import { partySize } from '../party';
import type { PartOfDay } from '../types';
import { datesOf, filledDays, type Taken } from './fill-days';
import { forGuests } from './for-guests';
import { wishesOf } from './from-cart';
import { itemIn, partyOf, v30PlanItems } from './lines';
import { changePlan, contentOf, thePlan } from './plan';
import type { TripPlan, TripSlot } from './types';

/** What the town celebrates on a day, as far as it is known. */
function celebrated(date: string): string[] {
  const all = knownMonth(date.slice(0, 7))?.events ?? [];
  return [
    ...new Set(
      all.filter(({ starts, ends }) => starts <= date && date <= (ends || starts)).map(({ title }) => title),
    ),
  ];
}

/** What only has to be asked for can be chosen by hand; a filled plan is there to be booked. */
function toFillWith(plan: TripPlan): CatalogueItem[] {
  const house = v30Item(plan.stay.id ?? '');
  return forGuests().filter(
    item =>
      item.cat === 'event' ||
      (item.price > 0 &&
        isProposed(item, partySize(plan), plan.budget === 'luxury') &&
        !isSecondCook(item, plan.from, house)),
  );
}

/** What is booked comes no second time, and nothing stands beside it, or before somebody is ashore. */
const booked = (dates: readonly string[]): Taken[] => [
  ...bookedAhead().map(id => ({ id, date: '' })),
  ...dates.flatMap(date => [
    ...PARTS.filter(part => isTaken(date, part)).map(part => ({ id: '', date, part })),
    ...outingsOn(date).map(out => ({ id: '', date, out })),
  ]),
];

const picked = (): Taken[] =>
  dayPicks().map(pick => {
    const [item, hour] = [listingOf(pick), hourOf(pick)];
    const out = item && hour ? outing(item, hour) : undefined;
    return { id: String(pick.ref), date: pick.d, part: partOfPick(pick), out };
  });

/** What the days were filled with last, to tell whether somebody has changed it. */
let filled = '';

interface Chosen {
  date: string;
  part: PartOfDay;
  slot: TripSlot;
}

/** What somebody has put into the days themselves. */
const byHand = ({ days, filled = '' }: TripPlan): Chosen[] =>
  days.flatMap(({ date, slots }) =>
    PARTS.flatMap(part => {
      const slot = slots[part];
      return slot && !filled.includes(JSON.stringify(slot)) ? [{ date, part, slot }] : [];
    }),
  );

/** The same on other dates: what has its day among them keeps it, the rest takes one that is left. */
function moved(plan: TripPlan, dates: string[]): { placed: Chosen[]; left: Chosen[] } {
  const before = plan.days.map(({ date }) => date);
  const [placed, left]: [Chosen[], Chosen[]] = [[], []];
  const stays = ({ date }: Chosen): number => (dates.includes(date) ? 0 : 1);
  for (const one of byHand(plan).sort((a, b) => stays(a) - stays(b))) {
    const item = itemIn(one.slot);
    const isOpen = (date = ''): boolean =>
      !placed.some(other => other.date === date && other.part === one.part) &&
      !isPast(date, one.part) &&
      (item?.cat !== 'event' || date === one.date);
    const date = [movedTo(one.date, before, dates), ...dates].find(isOpen);
    if (date) placed.push({ ...one, date });
    else left.push(one);
  }
  return { placed, left };
}

/** A friend's plan has the days that the friend gave it, until other dates are chosen here. */
const isTheirs = ({ lent, seen, from, to }: TripPlan): boolean =>
  lent === true && seen?.from === from && seen.to === to;

/**
 * Fills the days of the plan. Days that are there already stay, unless they are to be filled again. With other dates the
 * days are others, too: what was put there by hand comes along, and what cannot is named.
 */
export function v30AutoDays(again = false): void {
  const plan = thePlan();
  if (!plan?.from) return;
  const dates = datesOf(plan);
  const isSame = plan.days.map(({ date }) => date).join() === dates.join();
  if (plan.days.length && !again && (isSame || isTheirs(plan))) return;
  const { placed, left } = again ? { placed: [], left: [] } : moved(plan, dates);
  const held = placed.map(({ date, part, slot }) => ({ id: itemIn(slot)?.id ?? '', date, part }));
  changePlan(one => {
    one.days = filledDays(one, toFillWith(one), celebrated, wishesOf(one), [
      ...booked(dates),
      ...picked(),
      ...held,
    ]);
    filled = contentOf(one);
    one.filled = filled;
    for (const { date, part, slot } of placed) one.days.find(day => day.date === date)!.slots[part] = slot;
  });
  const names = left.flatMap(({ slot }) => itemIn(slot)?.name ?? []);
  if (names.length) toast(html`Not on your days: ${names.join(', ')}`);
}

const monthsOf = (plan: TripPlan): string[] => [...new Set(datesOf(plan).map(date => date.slice(0, 7)))];

/** Reads what the days are made of; `redraw` is called when they have more to tell than before. */
export const readDays = (redraw: () => void): Promise<unknown> =>
  Promise.all([readCelebrations(redraw), readFree(redraw), readPrices(redraw), readBooked(redraw)]);

/** Reads what is booked. Days that were filled before anybody knew it are filled around it. */
async function readBooked(redraw: () => void): Promise<void> {
  const before = myOrders();
  await recentOrders();
  if (myOrders() === before) return;
  if (!before && contentOf(thePlan()!) === filled) v30AutoDays(true);
  redraw();
}

const linesOf = (plan: TripPlan) =>
  v30PlanItems(plan).map(line => ({ item: line.it, party: partyOf(plan, line) }));

/** Reads when the things of the plan can be had. What was filled in and begins at another hour, or is full, makes way. */
async function readFree(redraw: () => void): Promise<void> {
  if (!(await readHours(linesOf(thePlan()!)))) return;
  const plan = thePlan();
  if (plan && contentOf(plan) === filled) {
    v30AutoDays(true);
    await readFree(redraw);
  }
  redraw();
}

/** Days have prices of their own. */
async function readPrices(redraw: () => void): Promise<void> {
  if (await readCosts(linesOf(thePlan()!))) redraw();
}

async function readCelebrations(redraw: () => void): Promise<void> {
  const plan = thePlan();
  const unread = plan ? monthsOf(plan).filter(month => !V30.cal[month]) : [];
  if (!unread.length) return;
  await Promise.all(unread.map(month => v30CalLoad(Number(month.slice(0, 4)), Number(month.slice(5)) - 1)));
  const before = JSON.stringify(thePlan()?.days);
  // What could not be read leaves the days as they were: friends with the same plan would lose it, too.
  const { days } = changePlan(one => {
    for (const day of one.days) if (V30.cal[day.date.slice(0, 7)]) day.ev = celebrated(day.date);
  });
  if (JSON.stringify(days) !== before) redraw();
}
