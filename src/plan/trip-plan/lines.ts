import { buying } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { costFor } from '../../places/prices/day-prices';
import type { Guests } from '../../places/prices/price';
import type { CatalogueItem } from '../../places/types';
import { daysBetween, townDay } from '../../shell/calendar/dates';
import { dotted, type Html } from '../../shell/markup';
import { bookedText, chosenHour, isBooked, stillFor } from '../booked';
import { beginsIn, isPast, PARTS } from '../hours';
import { orderedFrom } from '../into-cart';
import { orderNote } from '../my-days/lines';
import { dayPicks, hourOf, listingOf, partyFor } from '../my-days/picks';
import type { DayPick } from '../my-days/types';
import { planGuests } from '../party';
import { byRoom, type InRoom } from '../rooms';
import type { PartOfDay } from '../types';
import { datesOf } from './fill-days';
import { lastDay } from './plan';
import type { TripDay, TripPlan, TripSlot } from './types';

/** What of a plan can be booked, and what it comes to. */

export interface TripLine {
  it: CatalogueItem;
  date: string;
  /** The place to stay, and for how many nights. */
  stay?: 1;
  qty?: number;
  /** For those who sleep in it, where it is one of several rooms, and so many share these. */
  people?: number;
  sharing?: number;
  priv?: boolean;
  note?: string;
  /** When it begins, where that is not left to the guests. */
  time?: string;
}

/** The listing of a slot; one that has left the catalogue is gone from the plan too. */
export const itemIn = (slot?: TripSlot | null): CatalogueItem | undefined =>
  slot && 'id' in slot ? v30Item(slot.id) : undefined;

export const nightsIn = (plan: TripPlan): number =>
  Math.max(1, plan.from ? daysBetween(plan.from, lastDay(plan)) : 1);

/** What was picked for its days: it stands in My days. Who looks after the guests has theirs in the plan alone. */
export const picksOf = (plan: TripPlan): DayPick[] => {
  const days = datesOf(plan);
  return [...dayPicks(), ...(plan.picks ?? [])].filter(({ d }) => days.includes(d));
};

/** The same for one day, by the hour, without what the plan itself holds there. */
export function picksOn(plan: TripPlan, day: string): DayPick[] {
  const { days, stay } = plan;
  const slots = days.flatMap(({ date, slots }) => (date === day ? Object.values(slots) : []));
  const planned = [stay.id, ...slots.map(slot => slot && 'id' in slot && slot.id)];
  return picksOf(plan)
    .filter(({ d, ref }) => d === day && !planned.includes(String(ref)))
    .sort((a, b) => (hourOf(a) ?? '99').localeCompare(hourOf(b) ?? '99'));
}

/** Where everybody sleeps, in as many rooms as they need there. */
const nightsAt = (plan: TripPlan, house: CatalogueItem, date: string, qty = 1): TripLine[] =>
  byRoom<InRoom>({ item: house, party: partyOf(plan, { date, qty }) }).map(
    ({ item: it, party, sharing }) => ({
      it,
      date,
      stay: 1,
      qty,
      ...(sharing && { people: party.people, sharing }),
    }),
  );

/** The same as lines. A second house is none, and a dish whose kitchen takes no order yet waits in My days. */
const pickedLines = (plan: TripPlan, day: string): TripLine[] =>
  picksOn(plan, day).flatMap((pick): TripLine[] => {
    const it = listingOf(pick);
    if (!it || day < townDay() || orderedFrom(it, day)) return [];
    if (it.cat !== 'stay') return [{ it, date: day, time: hourOf(pick) }];
    return plan.stay.id ? [] : nightsAt(plan, it, day, partyFor(pick).nights);
  });

/** The place to stay, then day by day what stands in the plan and is still to come. */
export function v30PlanItems(plan: TripPlan): TripLine[] {
  const stay = plan.stay.id ? v30Item(plan.stay.id) : undefined;
  const days = plan.days.flatMap(({ date, slots }) => [
    ...PARTS.flatMap((part): TripLine[] => {
      const [slot, it] = [slots[part], itemIn(slots[part])];
      return it && slot && 'id' in slot && !isPast(date, part)
        ? [{ it, date, priv: slot.priv, note: slot.note, time: hourIn(date, part, it, slot) }]
        : [];
    }),
    ...pickedLines(plan, date),
  ]);
  return stay ? [...nightsAt(plan, stay, plan.from, nightsIn(plan)), ...days] : days;
}

/** When something of a day begins: at the hour that was chosen for it, else at the best one of its part of the day. */
export function hourIn(
  date: string,
  part: PartOfDay,
  it: CatalogueItem,
  slot?: TripSlot | null,
): string | undefined {
  const planned = (slot && 'id' in slot && slot.time) || beginsIn(it, date, part);
  return chosenHour(it, date, planned) ?? planned;
}

export const partyOf = (
  plan: TripPlan,
  { date, qty, people }: Pick<TripLine, 'date' | 'qty' | 'people'>,
): Guests => ({
  ...planGuests(plan),
  ...(people && { people }),
  nights: qty,
  date,
});

/** A part of a day as both planners call it, with the hour at which its thing begins. */
export const whenIn = (name: Html, { date, slots }: TripDay, part: PartOfDay, item: CatalogueItem): Html =>
  dotted(name, hourIn(date, part, item, slots[part]));

/** What a line comes to, or who has booked it, or why it cannot be bought now. */
export const costOrNote = (plan: TripPlan, line: TripLine): number | Html =>
  bookedText(line.it, line.date, line.time) ??
  orderNote(line.it, line.date, line.time) ??
  lineCost(plan, line);

/** The same for a slot; nothing more once it is over. */
export function slotCost(plan: TripPlan, { date, slots }: TripDay, part: PartOfDay, it: CatalogueItem) {
  const time = hourIn(date, part, it, slots[part]);
  return isPast(date, part) ? (bookedText(it, date, time) ?? 0) : costOrNote(plan, { it, date, time });
}

/** It is paid when the plan is: nobody has booked it yet, and it can be had. */
export const isPaidNow = ({ it, date, time }: TripLine): boolean =>
  !isBooked(it, date, time) && !orderNote(it, date, time);

export const lineCost = (plan: TripPlan, line: TripLine): number =>
  costFor(line.it, stillFor(line.it, partyOf(plan, line), line.time));

/** What is still to be paid for them. */
export const totalOf = (plan: TripPlan, lines = v30PlanItems(plan)): number =>
  lines.reduce((sum, line) => sum + (isPaidNow(line) ? lineCost(plan, line) : 0), 0);

/** What has no price yet: it can only be asked for, on its own page. */
export const askedFor = (lines: TripLine[]): TripLine[] => lines.filter(({ it }) => buying(it) === 'ask');
