import { startsOn, startTimes, whyTaken } from '../../places/catalogue/start-times';
import type { CatalogueItem } from '../../places/types';
import { townClock, townDay } from '../../shell/calendar/dates';
import { usualDay } from '../trip-plan/plan';
import { bedOn, nearBed } from '../way-home';
import type { P } from './state';
import type { DayPlan, DayStep } from './types';

/** Plans one day within a budget: a bed, breakfast or work, up to four activities, and dinner. */

export interface DayWish extends Pick<typeof P, 'style' | 'min' | 'max' | 'area'> {
  /** What was ticked or saved: it comes when it fits the budget and the area. */
  picks: readonly CatalogueItem[];
}

export const perfScore = ({ littleWins, pop }: CatalogueItem): number => 4 * littleWins + pop;
const byScore = (a: CatalogueItem, b: CatalogueItem): number => perfScore(b) - perfScore(a);

type Bounds = Pick<DayWish, 'max' | 'area'>;

export const inBudget = ({ price, cat, area: its }: CatalogueItem, { max, area }: Bounds): boolean =>
  (!max || price <= max) && (cat === 'stay' || its.includes(area));

const DESK = /wi-fi|desk|ac/i;

/** The best place to stay within the budget, else the cheapest that is above it; who works needs a desk. */
function pickStay(
  items: readonly CatalogueItem[],
  { style, min, max }: Pick<DayWish, 'style' | 'min' | 'max'>,
): CatalogueItem | undefined {
  const priced = items.filter(({ cat, price }) => cat === 'stay' && price > 0);
  const within = priced.filter(({ price }) => price >= min && (!max || price <= max));
  const works = ({ amenities = '' }: CatalogueItem): number =>
    Number(style === 'business' && DESK.test(amenities));
  if (max && !within.length) return priced.sort((a, b) => a.price - b.price)[0];
  return (within.length ? within : priced).sort((a, b) => works(b) - works(a) || byScore(a, b))[0];
}

const SLOTS = ['10:00', '12:30', '16:00', '17:30'];
const AFTER_WORK = ['16:00', '18:00'];
const AT_SUNSET = /sunset|sail/i;

const step = (t: string, what: DayStep['what'], item?: CatalogueItem): DayStep => ({
  t,
  what,
  id: item?.id,
  swaps: 0,
});

/** What was asked for, each once; without any the two best. */
function activities(items: readonly CatalogueItem[], { picks, ...bounds }: DayWish): CatalogueItem[] {
  const fits = (item: CatalogueItem): boolean => item.cat === 'experience' && inBudget(item, bounds);
  const chosen = [...new Set(picks.filter(fits))];
  return chosen.length ? chosen : items.filter(fits).sort(byScore).slice(0, 2);
}

/** What leaves at hours of its own has done so for today. */
const hasLeft = (item?: CatalogueItem): boolean =>
  item !== undefined && startTimes(item).length > 0 && !startsOn(item, townDay()).length;

/**
 * A day is for the first one of the visit; in town it is for tomorrow once its first hour is over, or a boat of it has left. A
 * bed alone can still be had today.
 */
function dayOf(steps: readonly DayStep[], items: readonly CatalogueItem[]): string {
  const isOver = ({ what, t, id }: DayStep): boolean =>
    what !== 'stay' && (t <= townClock() || hasLeft(items.find(item => item.id === id)));
  const day = usualDay();
  return day > townDay() ? day : townDay(steps.some(isOver) ? 1 : 0);
}

export function makeDay(items: readonly CatalogueItem[], wish: DayWish): DayPlan {
  const { style } = wish;
  const steps: DayStep[] = [];
  const stay = style === 'activities' ? undefined : pickStay(items, wish);
  if (stay) steps.push(step('14:00*', 'stay', stay));
  if (style !== 'stay') {
    const meals = items.filter(item => item.cat === 'food' && inBudget(item, wish)).sort(byScore);
    if (style === 'business') steps.push(step('08:00', 'work'));
    else if (meals[0]) steps.push(step('08:30', 'breakfast', meals[0]));
    const slots = style === 'business' ? AFTER_WORK : SLOTS;
    const chosen = activities(items, wish).slice(0, slots.length);
    steps.push(
      ...chosen.map((item, i) => step(AT_SUNSET.test(item.name) ? '16:00' : slots[i]!, 'activity', item)),
    );
    // The day ends near the bed: it may be on another island than the rest.
    const late = nearBed(meals, bedOn(townDay(), stay)?.at, meal => meal);
    const dinner = late.find(meal => meal !== meals[0]) ?? late[0];
    if (dinner) steps.push(step('19:30', 'dinner', dinner));
  }
  return { date: dayOf(steps, items), steps: steps.sort((a, b) => a.t.localeCompare(b.t)), stayId: stay?.id };
}

/** What could be had there instead and is not in the plan, the best first; each swap takes the next. */
export function swapped(
  items: readonly CatalogueItem[],
  { steps, date, stayId }: DayPlan,
  index: number,
  bounds: Bounds,
): CatalogueItem | undefined {
  const { id: now, swaps, what } = steps[index]!;
  const cat = items.find(({ id }) => id === now)?.cat;
  const free = items
    .filter(item => item.cat === cat && inBudget(item, bounds) && !steps.some(({ id }) => id === item.id))
    .filter(item => !whyTaken(item, date))
    .sort(byScore);
  const house = items.find(({ id }) => id === stayId);
  const others = what === 'dinner' ? nearBed(free, bedOn(date, house)?.at, meal => meal) : free;
  return others[swaps % others.length];
}
