import { otherTrips } from '../../market/trips/other-trips';
import type { Order } from '../../market/types';
import { itemBySrv, v30Item } from '../../places/catalogue/find';
import { myOrders } from '../../places/orders/my-orders';
import { thingKey } from '../../places/sharing/same-thing';
import type { CatalogueItem } from '../../places/types';
import { partySaid, sayParty, sayVisit, visitDays } from '../../places/visit';
import { NOBODY, whose } from '../../server/account/person';
import { k32Team } from '../../server/account/rights';
import { withoutNulls } from '../../server/requests/layers/in-form';
import { SV } from '../../server/state';
import { chosenHour, held, isSame, seatsOn, wantedAs } from '../booked';
import { PARTS } from '../hours';
import { dayPicks, k29Save, listingOf, sailOf } from '../my-days/picks';
import type { DayPick } from '../my-days/types';
import { takingOver } from './cancelled';
import { datesOf } from './fill-days';
import { picksOf } from './lines';
import { alsoAt, entryOf, type Paid, thingOf } from './paid';
import { asPlan, lastDay, thePlan, v30PlanSave } from './plan';
import type { PlanBooking, TripDay, TripPlan, TripSlot } from './types';

/** Two phones with one plan: what each has changed since it saw the plan last stays, and both know what is booked. */

/** What both of them change; the rest belongs to each phone. */
const BOTH = [
  'who',
  'adults',
  'kids',
  'only',
  'kidAges',
  'pace',
  'budget',
  'interests',
  'skip',
  'from',
  'to',
  'travel',
  'stay',
  'extras',
  'title',
  'events',
] as (keyof TripPlan)[];

type Fields<T = unknown> = Record<string, T>;

const same = (one: unknown, other: unknown): boolean => JSON.stringify(one) === JSON.stringify(other);

/** Each value as it was changed; where both have changed one, this phone's stays. */
function joined<T>(seen: Fields<T>, mine: Fields<T>, there: Fields<T>): Fields<T> {
  const names = [...new Set([...Object.keys(there), ...Object.keys(mine)])];
  const its = (name: string): T | undefined => (same(mine[name], seen[name]) ? there[name] : mine[name]);
  return Object.fromEntries(names.flatMap(name => (its(name) === undefined ? [] : [[name, its(name)!]])));
}

/** The parts of the days by their names; a day that comes twice has twice as many. */
function slotsOf({ days = [] }: Partial<TripPlan>): Fields<TripSlot | string[] | null> {
  const nth = (at: number): number => days.slice(0, at).filter(({ date }) => date === days[at]!.date).length;
  return Object.fromEntries(
    days.flatMap(({ date, slots, ev }, at) => [
      ...PARTS.map(part => [`${date} ${nth(at)} ${part}`, slots[part] ?? null]),
      [`${date} ${nth(at)} ev`, ev],
    ]),
  );
}

function daysFrom(slots: ReturnType<typeof slotsOf>): TripDay[] {
  const names = [...new Set(Object.keys(slots).map(name => name.slice(0, name.lastIndexOf(' '))))];
  return names.sort().map(name => ({
    date: name.split(' ')[0]!,
    slots: Object.fromEntries(PARTS.map(part => [part, (slots[`${name} ${part}`] as TripSlot) ?? null])),
    ev: (slots[`${name} ev`] as string[]) ?? [],
  }));
}

const bothOf = (plan: Partial<TripPlan>): Fields => Object.fromEntries(BOTH.map(name => [name, plan[name]]));
const byKey = ({ picks = [] }: Partial<TripPlan>): Fields<DayPick> =>
  Object.fromEntries(picks.map(pick => [pick.k, pick]));

/** The plan as two phones have it together, after one of them has changed it here and the other there. */
export const joinPlans = (
  seen: Partial<TripPlan>,
  mine: Partial<TripPlan>,
  there: Partial<TripPlan>,
): Partial<TripPlan> => ({
  ...joined(bothOf(seen), bothOf(mine), bothOf(there)),
  days: daysFrom(joined(slotsOf(seen), slotsOf(mine), slotsOf(there))),
  picks: Object.values(joined(byKey(seen), byKey(mine), byKey(there))),
  booked: joined(seen.booked ?? {}, mine.booked ?? {}, there.booked ?? {}),
});

// ---- on the way ----

/** What a booking tells friends, so that they read the same as who has paid for it. */
function asTold({
  time,
  line,
  qty,
  people,
  kids,
  helpers,
  amount,
  unsure,
  ...order
}: Partial<Order> = {}): PlanBooking {
  const [by = ''] = (SV.user?.name ?? '').split(' ');
  const day = (order.moved_from && order.date_for) || undefined;
  return { by, time: time ?? undefined, line, qty, people, kids, helpers, amount, unsure, day };
}

const ownEntry = (thing: string): string => entryOf(thing, whose() ?? NOBODY);

const sum = (one?: number, other?: number): number | undefined => (other ? (one ?? 0) + other : one);

/** Who has booked a thing twice has booked it for as many as both say. A stay counts its nights. */
const bothTold = (one: PlanBooking, other: PlanBooking, { cat }: Order): PlanBooking => ({
  ...one,
  // Two lines of a cart are told as one thing.
  line: one.line === other.line ? one.line : undefined,
  qty: cat === 'stay' ? one.qty : sum(one.qty, other.qty),
  people: sum(one.people, other.people),
  kids: sum(one.kids, other.kids),
  helpers: sum(one.helpers, other.helpers),
  amount: sum(one.amount, other.amount),
});

/** What this phone's person has booked of what is wanted; until they and their orders are known, what friends were told of it. */
export function ordersOf(wanted: (order: Order) => boolean, told: Paid = {}): Paid {
  if (!myOrders() || whose() === undefined) return told;
  const all: Paid = {};
  for (const order of held().filter(wanted)) {
    const usual = ownEntry(thingKey(order.item.id, order.moved_from ?? order.date_for));
    const told = asTold(order);
    const isAnother = told.time !== undefined && all[usual] && all[usual].time !== told.time;
    const entry = isAnother ? alsoAt(usual, told.time!) : usual;
    all[entry] = all[entry] ? bothTold(all[entry], told, order) : told;
  }
  return all;
}

/** Until the own seats are read, friends know what they were told of them; one that is given up stays in that list. */
const unreadSeat = (told?: PlanBooking): PlanBooking | undefined =>
  told && !otherTrips().some(({ sail }) => sail) ? told : undefined;

/** What this phone's person has booked of the plan. Friends know of it as long as it holds, also once it left the plan. */
export function bookedHere(plan: TripPlan): Paid {
  const [days, picks] = [datesOf(plan), picksOf(plan)];
  const told = Object.keys(plan.told ?? {}).map(thingOf);
  const slots = plan.days.flatMap(day => Object.values(day.slots));
  const planned = [
    plan.stay.id,
    ...slots.map(slot => slot && 'id' in slot && slot.id),
    ...picks.map(({ ref }) => ref),
  ];
  const seats = [...picks.map(({ k }) => k), ...told].flatMap(k => {
    const sail = sailOf(k);
    const seat = sail && seatsOn(sail);
    const said = seat ? asTold({ time: seat.at, people: seat.people }) : unreadSeat(plan.told?.[ownEntry(k)]);
    return sail && said ? [[ownEntry(k), said] as const] : [];
  });
  return {
    ...ordersOf(
      order =>
        told.some(thing => isSame(thing, wantedAs(order))) ||
        ([order.date_for, order.moved_from].some(day => days.includes(day ?? '')) &&
          planned.includes(itemBySrv(order.item.id)?.id)),
      plan.told,
    ),
    ...Object.fromEntries(seats),
  };
}

const hour = (item: CatalogueItem | undefined, day: string, time?: string): string | undefined =>
  (item && chosenHour(item, day)) ?? time;

const withHour = (slot: TripSlot | null | undefined, day: string): TripSlot | null =>
  slot && 'id' in slot ? { ...slot, time: hour(v30Item(slot.id), day, slot.time) } : (slot ?? null);

/** What a phone remembers of a plan for itself neither leaves it nor comes from another one. */
export function ofBoth(plan: TripPlan): TripPlan {
  const { inCart, cartBefore, wished, lent, seen, told, brought, own, ...shared } = plan;
  return shared;
}

/** The plan as it goes to the other phone, with what was picked for its days and the hours that were chosen. */
export function toSend(plan: TripPlan): TripPlan {
  return {
    ...ofBoth(plan),
    days: plan.days.map(day => ({
      ...day,
      slots: Object.fromEntries(PARTS.map(part => [part, withHour(day.slots[part], day.date)])),
    })),
    picks: picksOf(plan).map(pick => ({ ...pick, time: hour(listingOf(pick), pick.d, pick.time) })),
    booked: { ...plan.booked, ...bookedHere(plan) },
  };
}

/** As it comes back from there. */
export function asSeen({ needs, more, ...sent }: TripPlan): TripPlan | null {
  return asPlan(withoutNulls(JSON.parse(JSON.stringify(sent))));
}

/** What both phones have in a plan, to tell whether it differs. Each has its own hours until something is booked. */
const contentFor = (plan: Partial<TripPlan>): string =>
  JSON.stringify(
    [bothOf(plan), ...[slotsOf(plan), byKey(plan)].map(fields => Object.entries<unknown>(fields).sort())],
    (key, value) => (key === 'time' ? undefined : value),
  );

/** Whether something was changed here that the other phone does not have yet. */
export const isChangedHere = (plan: TripPlan): boolean =>
  plan.seen !== undefined && contentFor({ ...plan, picks: picksOf(plan) }) !== contentFor(plan.seen);

/** Keeps a plan, and what was picked for its days where its person looks for it. */
function keep({ picks = [], ...plan }: TripPlan): void {
  const days = datesOf(plan);
  if (k32Team()) return v30PlanSave({ ...plan, picks });
  const had = dayPicks();
  k29Save([...had.filter(({ d }) => !days.includes(d)), ...picks]);
  const came = picks.flatMap(({ k }) => (had.some(pick => pick.k === k) ? [] : [k]));
  v30PlanSave(plan.lent ? { ...plan, brought: [...(plan.brought ?? []), ...came] } : plan);
}

/** Takes over what the other phone has changed since; tells whether there was anything. */
export function takeOver(there: TripPlan): boolean {
  const plan = thePlan();
  if (!plan || same(plan.seen, there)) return false;
  const after = {
    ...plan,
    only: undefined,
    ...joinPlans(plan.seen ?? there, toSend(plan), there),
    seen: there,
  };
  for (const entry of Object.keys({ ...plan.told, ...bookedHere(plan) })) delete after.booked?.[entry];
  const said = partySaid();
  if (!said || same([said.adults, said.kids], [plan.adults, plan.kids])) sayParty(after, after.only);
  const visit = visitDays();
  if (!visit || same([visit.from, visit.to], [plan.from, lastDay(plan)])) sayDaysOf(after);
  takingOver(() => keep(after), bookedHere(plan));
  return true;
}

const sayDaysOf = (plan: TripPlan): void => sayVisit({ from: plan.from, to: lastDay(plan) });

/** A friend's plan comes for the first time; who has not said yet when they come, and with whom, comes with them. */
export function takeIn(there: TripPlan, token: string): void {
  const own = dayPicks().filter(({ k }) => !there.picks?.some(pick => pick.k === k));
  const days = datesOf(there);
  if (!partySaid() && !k32Team()) sayParty(there, there.only);
  if (!visitDays() && !k32Team()) sayDaysOf(there);
  keep({
    ...there,
    lent: true,
    token,
    seen: there,
    picks: [...(there.picks ?? []), ...(k32Team() ? [] : own.filter(({ d }) => days.includes(d)))],
  });
}
