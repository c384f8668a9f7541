import { v30Item } from '../../places/catalogue/find';
import { whyTaken } from '../../places/catalogue/start-times';
import type { CatalogueItem } from '../../places/types';
import { daysBetween, from as daysFrom } from '../../shell/calendar/dates';
import type { Word } from '../../words';
import { beginsIn, hourFits, isHad, isPast, PARTS, partsOf, usualHour } from '../hours';
import { DAY, meet, type Outing, outing } from '../outings';
import type { PartOfDay } from '../types';
import { bedOn, homeFirst } from '../way-home';
import { lastDay } from './plan';
import { type Interest, V30_PRESETS } from './ready-days';
import type { TripDay, TripPlan, TripSlot } from './types';

/** Fills the days of a plan with what suits its guests best. Nothing comes twice. */

const MOST_DAYS = 14;

const LOVES: Record<Interest, RegExp> = {
  beach: /beach|swim|dune/i,
  sailing: /sail(?!fish)|dhow/i,
  fishing: /fish/i,
  culture: /culture|carv|door|henna|museum|fort|old town|walk/i,
  history: /histor|ruin|takwa|fort|museum/i,
  food: /dinner|lunch|food|cook|swahili|seafood|restaurant/i,
  wellbeing: /yoga|massage|spa|wellbe|meditat/i,
  shopping: /craft|shop|market|basket|kikoi/i,
  kids: /donkey|family|kids|beach/i,
  snorkel: /snorkel|reef|manda toto/i,
  nature: /mangrove|nature|bird|takwa/i,
  photo: /photo|sunset|sunrise/i,
};

/** Who has named nothing gets what most people come for. */
const USUAL: Interest[] = ['beach', 'sailing', 'culture', 'food'];

/** Shillings. */
const DEAR = 6000;
const FOR_BUDGET = { simple: -4, comfortable: 0, luxury: 2 };

/** What suits less stays out: the part of the day is left free. */
const ENOUGH = 4;

const textOf = ({ name, desc }: CatalogueItem): string => `${name} ${desc}`;

/** How well a thing suits these guests, whatever the hour. */
function appeal(item: CatalogueItem, { interests, budget }: TripPlan): number {
  const text = textOf(item);
  const loved = (interests.length ? interests : USUAL).filter(key => LOVES[key as Interest]?.test(text));
  return (item.rating || 3) + item.pop / 40 + 5 * loved.length + (item.price > DEAR ? FOR_BUDGET[budget] : 0);
}

/** What a ready-made day promises goes before everything else. */
const PROMISED = 20;

/** The things for each part of a day, the best first; equally good ones keep their order. */
function ranked(plan: TripPlan, items: readonly CatalogueItem[]): Record<PartOfDay, string[]> {
  const ready = V30_PRESETS[plan.preset ?? ''];
  const known = items
    .filter(({ price }) => !ready || price <= DEAR)
    .map(item => ({ item, score: appeal(item, plan) }));
  const promised = (item: CatalogueItem, part: PartOfDay): number =>
    ready?.brings[part]?.test(textOf(item)) ? PROMISED : 0;
  const best = (part: PartOfDay): string[] =>
    known
      .map(({ item, score }) => ({
        id: item.id,
        score: score + hourFits(item, part) + promised(item, part),
      }))
      .filter(({ score }) => score > ENOUGH)
      .sort((a, b) => b.score - a.score)
      .map(({ id }) => id);
  const bed = plan.from ? bedOn(plan.from, v30Item(plan.stay.id ?? ''))?.at : undefined;
  const all = new Map(items.map(item => [item.id, item]));
  // A day ends near the bed where it can.
  const evening = homeFirst(best('evening'), bed, id => all.get(id)!);
  return { morning: best('morning'), afternoon: best('afternoon'), evening };
}

export const FREE: Word = 'Free time — rest, swim or wander';
export const BY_AIR: Word = 'Arrive at Manda — boat to your stay';
export const ARRIVE: Word = 'Arrive and settle in';

/** What stands there before anything is chosen: rest, and the day of arrival. */
function settled({ pace, skip, travel }: TripPlan, first: boolean, part: PartOfDay): TripSlot | undefined {
  if (pace === 'slow' && part === 'afternoon') return { text: FREE };
  if (first && part === 'morning' && !skip.here && travel.mode)
    return { text: travel.mode === 'flight' ? BY_AIR : ARRIVE };
}

export const datesOf = (plan: TripPlan): string[] =>
  plan.from
    ? daysFrom(plan.from, Math.min(MOST_DAYS, Math.max(0, daysBetween(plan.from, lastDay(plan))) + 1))
    : [];

/** A thing that somebody has chosen already; on its own day, where it has one. */
export interface Wish {
  item: CatalogueItem;
  date?: string;
}

const isFree = (slot?: TripSlot | null): boolean => !slot || ('text' in slot && slot.free === true);

/** Gives every wish the first free part of a day that suits it, else any free one, else one that suits. */
export function placeWishes(days: TripDay[], wishes: readonly Wish[]): void {
  const places = days.flatMap(day => PARTS.map(part => ({ day, part })));
  const taken = new Set<string>();
  for (const { item, date } of wishes) {
    if (
      days.some(({ slots }) => Object.values(slots).some(slot => slot && 'id' in slot && slot.id === item.id))
    )
      continue;
    const own = places.filter(({ day }) => day.date === date);
    const had = places.filter(({ day }) => !whyTaken(item, day.date));
    const open = (own.length ? own : had).filter(({ day, part }) => !taken.has(day.date + part));
    const parts = partsOf(item);
    const suits = open.filter(({ part }) => parts.includes(part));
    const free = ({ day, part }: (typeof places)[number]): boolean => isFree(day.slots[part]);
    const place = suits.find(free) ?? open.find(free) ?? suits[0];
    if (!place) continue;
    place.day.slots[place.part] = { id: item.id };
    taken.add(place.day.date + place.part);
  }
}

/** What was picked or booked for a day: it takes its part of it, and comes on no other. */
export interface Taken {
  id: string;
  date: string;
  part?: PartOfDay;
  /** When people are out with it, where that is known. */
  out?: Outing;
}

/** What a plan may take, and what it has taken. */
interface Stock {
  plan: TripPlan;
  /** By its id. */
  all: ReadonlyMap<string, CatalogueItem>;
  /** For each part of a day, the best first. */
  best: Record<PartOfDay, string[]>;
  used: Set<string>;
}

/** When people would be out with a thing; a ready-made day begins at its own hour. */
function planned({ plan }: Stock, item: CatalogueItem, date: string, part: PartOfDay): Outing {
  const begins = part === 'morning' && V30_PRESETS[plan.preset ?? '']?.begins;
  return outing(item, beginsIn(item, date, part) ?? (begins || usualHour(part)));
}

/** When people are out on a day with what stands there already, also since the day before. */
function outThen(stock: Stock, { date, slots }: TripDay, there: readonly Taken[], over: Outing[]): Outing[] {
  const chosen = PARTS.flatMap(part => {
    const slot = slots[part];
    const item = slot && 'id' in slot && stock.all.get(slot.id);
    return item ? [planned(stock, item, date, part)] : [];
  });
  return [...over, ...there.flatMap(one => one.out ?? []), ...chosen];
}

/** An event is a part of the day on which the town has it. */
const isOn = ({ cat, name }: CatalogueItem, { ev }: TripDay): boolean => cat !== 'event' || ev.includes(name);

/** Fills what is free of a day, and says when people are out then. */
function fillDay(stock: Stock, day: TripDay, there: readonly Taken[], over: Outing[]): Outing[] {
  const { date, slots } = day;
  const { all, best, used, plan } = stock;
  const out = outThen(stock, day, there, over);
  const isOpen = (part: PartOfDay): boolean =>
    !slots[part] && !isPast(date, part) && !there.some(one => one.part === part);
  const fits = (item: CatalogueItem, part: PartOfDay): boolean =>
    isOn(item, day) &&
    isHad(item, date, part) &&
    !out.some(one => meet(one, planned(stock, item, date, part)));
  const fill = (part: PartOfDay, promised?: RegExp): void => {
    const suits = (id: string): boolean =>
      !used.has(id) && promised?.test(textOf(all.get(id)!)) !== false && fits(all.get(id)!, part);
    const id = isOpen(part) && best[part].find(suits);
    if (!id) return;
    used.add(id);
    slots[part] = { id };
    out.push(planned(stock, all.get(id)!, date, part));
  };
  // What the line of a ready-made day promises comes before what fills the rest.
  const { brings = {}, free = {} } = V30_PRESETS[plan.preset ?? ''] ?? {};
  for (const part of PARTS) {
    if (brings[part]) fill(part, brings[part]);
    if (free[part] && isOpen(part)) slots[part] = { text: free[part], free: true };
  }
  for (const part of PARTS) fill(part);
  return out;
}

/** The days of a plan. `celebrated` names what the town celebrates on a day. */
export function filledDays(
  plan: TripPlan,
  items: readonly CatalogueItem[],
  celebrated: (date: string) => string[],
  wishes: readonly Wish[] = [],
  picked: readonly Taken[] = [],
): TripDay[] {
  const days = datesOf(plan).map(
    (date, i): TripDay => ({
      date,
      slots: Object.fromEntries(PARTS.map(part => [part, settled(plan, i === 0, part) ?? null])),
      ev: celebrated(date),
    }),
  );
  placeWishes(days, wishes);
  const wished = wishes.map(({ item }) => item);
  const stock: Stock = {
    plan,
    all: new Map([...items, ...wished].map(item => [item.id, item])),
    best: ranked(plan, items),
    used: new Set([...wished, ...picked].map(({ id }) => id)),
  };
  /** What lasts into the next day. */
  let over: Outing[] = [];
  for (const day of days) {
    const there = picked.filter(({ date }) => date === day.date);
    const out = fillDay(stock, day, there, over);
    over = out.filter(({ ends }) => ends > DAY).map(one => ({ ...one, begins: 0, ends: one.ends - DAY }));
  }
  return days;
}
