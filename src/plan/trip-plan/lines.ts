import { buying } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import type { CatalogueItem } from '../../places/types';
import { daysBetween } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { costFor, type Party, partySize } from '../cost';
import { beginsIn, isPast, PARTS } from '../hours';
import type { PartOfDay, TripPlan, TripSlot } from '../types';
import { lastDay } from './plan';

/** What of a plan can be booked, and what it comes to. */

export interface TripLine {
  it: CatalogueItem;
  date: string;
  /** The place to stay, and for how many nights. */
  stay?: 1;
  qty?: number;
  priv?: boolean;
  note?: string;
  /** When it begins, where that is not left to the guests. */
  time?: string;
}

/** The listing of a slot; one that has left the catalogue is gone from the plan too. */
export const itemIn = (slot?: TripSlot | null): CatalogueItem | undefined =>
  slot && 'id' in slot ? v30Item(slot.id) : undefined;

const nights = (plan: TripPlan): number => Math.max(1, plan.from ? daysBetween(plan.from, lastDay(plan)) : 1);

/** The place to stay, then day by day what stands in the plan and is still to come. */
export function v30PlanItems(plan: TripPlan): TripLine[] {
  const stay = plan.stay.id ? v30Item(plan.stay.id) : undefined;
  const days = plan.days.flatMap(({ date, slots }) =>
    PARTS.flatMap((part): TripLine[] => {
      const [slot, it] = [slots[part], itemIn(slots[part])];
      return it && slot && 'id' in slot && !isPast(date, part)
        ? [{ it, date, priv: slot.priv, note: slot.note, time: beginsIn(it, date, part) }]
        : [];
    }),
  );
  return stay ? [{ it: stay, date: plan.from, stay: 1, qty: nights(plan) }, ...days] : days;
}

export const partyOf = (plan: TripPlan, { date, qty }: Pick<TripLine, 'date' | 'qty'>): Party => ({
  people: partySize(plan),
  nights: qty,
  date,
});

/** A part of a day as both planners call it, with the hour at which its thing begins. */
export function whenIn(name: Html, date: string, part: PartOfDay, item: CatalogueItem): Html {
  const time = beginsIn(item, date, part);
  return time ? html`${name} · ${time}` : name;
}

/** What a slot comes to; nothing more once it is over. */
export const slotCost = (plan: TripPlan, date: string, part: PartOfDay, it: CatalogueItem): number =>
  isPast(date, part) ? 0 : lineCost(plan, { it, date });

export const lineCost = (plan: TripPlan, line: TripLine): number => costFor(line.it, partyOf(plan, line));

export const totalOf = (plan: TripPlan, lines = v30PlanItems(plan)): number =>
  lines.reduce((sum, line) => sum + lineCost(plan, line), 0);

/** What has no price yet: it can only be asked for, on its own page. */
export const askedFor = (lines: TripLine[]): TripLine[] => lines.filter(({ it }) => buying(it) === 'ask');
