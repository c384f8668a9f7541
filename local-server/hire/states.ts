import type { HireAsk, HireRate, HireReply, MyHireRequest } from '../../src/hire/types';
import { LASTS } from '../../src/places/orders/states';
import { hoursTyped } from '../../src/places/search/sentence/query';
import { add, momentOf, nice, townDay } from '../../src/shell/calendar/dates';
import { joined } from '../../src/shell/text/text';
import { refuse } from '../asking/ask';
import { isHour } from '../asking/fields';
import { happened, isGuest, tell } from '../concerned/tell';
import { isBusy } from '../concerned/whose-time';
import type { Stretch } from '../market/booking/same-thing';
import { areaNamed } from '../places/named-places';
import type { Person, Town } from '../store/town';
import { STAY } from '../store/waiting';
import { hiresOf, type KeptHire, type KeptWorker, serviceWith, workerWith } from './records';
import { filesOf } from './work/files';

/** How a request looks to those who may see it, and what they are told when it moves on. */

export const OFFICE = 'Marhalo Zandrel HQ';

export const firstName = ({ name }: Pick<KeptWorker, 'name'>): string => name.split(' ')[0]!;

export const serviceName = (town: Town, { service }: KeptHire): string =>
  serviceWith(town, service)?.name ?? service;

/** The job on the rate card that the guest has chosen. */
export const taskOf = (town: Town, { service, rate }: KeptHire): HireRate | undefined =>
  serviceWith(town, service)?.rates.find(({ id }) => id === rate);

/** An answer waits for the guest; one for which the office still looks for a person has been booked already. */
export const canBook = ({ reply, status }: KeptHire): boolean => reply !== null && status === 'new';

/** When they come; `unsaid` is for who has named no hour. */
export const comesAt = (hire: KeptHire, unsaid = '08:00'): number =>
  hoursOf(hire, [hire.date_from])[0]?.from ?? momentOf(`${hire.date_from} ${unsaid}`);

const ENDED: Record<NonNullable<KeptHire['ended']>, string> = {
  'taken back': 'You took it back',
  declined: 'You said no to the answer',
  refused: 'Not possible this time',
  cancelled: 'Cancelled',
  'in vain': 'It did not take place',
};

/** It has not ended. */
export const canCome = ({ status }: KeptHire): boolean => ['new', 'matched', 'confirmed'].includes(status);

function stateOf(town: Town, hire: KeptHire): string {
  const worker = workerWith(town, hire.worker);
  if (hire.status === 'cancelled') return ENDED[hire.ended ?? 'cancelled'];
  if (hire.status === 'confirmed') return 'Confirmed';
  if (hire.status === 'done') return 'Done';
  if (canBook(hire)) return 'Answered: book it or say no';
  if (hire.status === 'matched') return 'Booked: the office sends you the name';
  return worker ? `Waiting for ${firstName(worker)}` : 'The office is looking for somebody';
}

/** Nobody came, and its guest was there: they can say in stars how that was. */
export const isLetDown = ({ ended, reviewed }: KeptHire): boolean => ended === 'in vain' && !reviewed;

/** The numbers are shared once it is settled that somebody comes. */
const shared = ({ status }: KeptHire): boolean => status === 'confirmed' || status === 'done';

export function myHire(town: Town, hire: KeptHire): MyHireRequest {
  const { code, date_from: date, days, place, status, reply, hq_note, reviewed } = hire;
  const worker = workerWith(town, hire.worker);
  const asks_where = hire.where_by !== undefined && canCome(hire) ? true : undefined;
  return {
    code,
    date,
    days,
    place: asks_where ? '' : place,
    status,
    reply,
    hq_note,
    reviewed,
    asks_where,
    let_down: isLetDown(hire) || undefined,
    service_name: serviceName(town, hire),
    task: taskOf(town, hire)?.task,
    state: stateOf(town, hire),
    who: worker?.name ?? null,
    can_book: canBook(hire),
    ...(worker && shared(hire) ? { phone: worker.phone, whatsapp: worker.whatsapp } : {}),
  };
}

/** The guest's name, number and house come with the yes of both, and go once it is over. */
const isMet = (hire: KeptHire): boolean =>
  hire.status === 'confirmed' && add(hire.date_from, hire.days) >= townDay();

export function askOf(town: Town, hire: KeptHire, asTeam: boolean): HireAsk {
  const { code, date_from: date, days, hours, place, people, note, est_kes: est, reply } = hire;
  return {
    code,
    date,
    days,
    hours,
    // Whoever names a price knows how far it is.
    place: asTeam || isMet(hire) ? place : areaNamed(town, place),
    people,
    note,
    est,
    service_name: serviceName(town, hire),
    task: taskOf(town, hire)?.task,
    who: asTeam || isMet(hire) ? guestOf(town, hire)?.name : undefined,
    client_phone: isMet(hire) ? `+${hire.phone}` : undefined,
    reply: reply && { kes: reply.kes, time: reply.time },
    over: hire.status === 'done' || hire.status === 'cancelled' || undefined,
  };
}

export const guestOf = (town: Town, { person }: KeptHire): Person | undefined =>
  town.people.find(({ id }) => id === person);

// ---- notes ----

/** Which request it is, in a note: the work, its day and its hours. */
export const whichHire = (town: Town, hire: KeptHire, ...more: string[]): string =>
  joined(serviceName(town, hire), taskOf(town, hire)?.task, nice(hire.date_from), hire.hours, ...more);

export function tellGuest(town: Town, hire: KeptHire, title: string, ...more: string[]): void {
  tell(town, ['hire', hire], one =>
    isGuest(one) ? { title, more: joined(...more), holds: 'now' } : undefined,
  );
}

/** The person asked, when they have an account. */
export function tellWorker(town: Town, hire: KeptHire, title: string, ...more: string[]): void {
  tell(town, ['hire', hire], one =>
    isGuest(one) ? undefined : { title, more: joined(...more), holds: 'now' },
  );
}

/** Hours are typed in any words. All who wait are asked for theirs again and again, so each text is read once. */
const read = new Map<string, ReturnType<typeof hoursTyped>>();

function hoursIn(text: string): ReturnType<typeof hoursTyped> {
  // A booking names its hour as it is; of "at 8" nobody knows whether that is in the morning.
  const known = read.get(text) ?? (isHour(text) ? { time: text } : hoursTyped(text));
  if (read.size > 1000) read.clear();
  read.set(text, known);
  return known;
}

/** How many hours somebody stays who is paid "a night", where nobody has said until when. */
const STAYS: [paid: RegExp, hours: number][] = [
  [/night/, 12],
  [/day/, 10],
  [/morning|evening/, 4],
];
const LATE = /evening|night/;

/** From when until when somebody is hired on each day; nothing where nobody has named an hour. */
export function hoursOf(
  {
    hours: wanted,
    reply,
    paid = '',
  }: Pick<KeptHire, 'hours' | 'paid'> & { reply: Pick<HireReply, 'time'> | null },
  days: readonly string[],
): Pick<Stretch, 'from' | 'until'>[] {
  const [asked, said] = [wanted, reply?.time ?? ''].map(hoursIn) as [Hours, Hours];
  const usual = LATE.test(paid) ? '20:00' : '10:00';
  const first = clockOf(asked, usual);
  const time = clockOf(said, first ?? usual) ?? first;
  if (!time) return [];
  const hours = said.hours ?? asked.hours ?? STAYS.find(([word]) => word.test(paid))?.[1];
  const lasts = (hours ? hours * 60 : LASTS) * 60_000;
  return days.map(day => ({
    from: momentOf(`${day} ${time}`),
    until: momentOf(`${day} ${time}`) + lasts,
  }));
}

type Hours = ReturnType<typeof hoursTyped>;

/** Of "8" in the morning and in the evening the one that is nearer to what it is about. */
function clockOf({ time, early }: Hours, near: string): string | undefined {
  if (time || !early) return time;
  const hour = Number.parseInt(early, 10);
  const away = (one: number): number => Math.abs(one - Number.parseInt(near, 10));
  return away(hour + 12) < away(hour) ? `${hour + 12}${early.slice(2)}` : early;
}

/** Whose time is wanted, from one day or town time to another, and by which request. */
interface Wish {
  worker: number;
  from: string;
  until: string;
  hire?: KeptHire;
  /** The hours of it; none where nobody has named them. */
  at: Pick<Stretch, 'from' | 'until'>[];
}

/** Somebody else counts on the same person on these days: a guest, or a business for a shift. */
const isTaken = (town: Town, { hire, worker, from, until }: Wish): boolean =>
  hiresOf(town).some(
    one =>
      one.status === 'confirmed' &&
      one.worker === worker &&
      one.code !== hire?.code &&
      one.date_from < until &&
      from < add(one.date_from, one.days),
  ) ||
  (town.work_jobs ?? []).some(
    ({ starts, ends, apps }) =>
      starts < until && from < ends && apps.some(app => app.worker === worker && app.status === 'picked'),
  );

/** Work that has its hours stands beside other work of the day; without one it may be any of them. */
const isWanted = (town: Town, wish: Wish): boolean =>
  wish.at.length
    ? wish.at.some(when => isBusy(town, `worker ${wish.worker}`, when, `work ${wish.hire?.code}`))
    : isTaken(town, wish);

/** Why a person cannot come; empty when they can. */
function whyNotThen(town: Town, wish: Wish): string {
  const { worker, from, until } = wish;
  if (workerWith(town, worker)?.status !== 'live') return 'This person takes no work now. Choose another one';
  const off = filesOf(town).find(file => file.worker === worker)?.blocked ?? [];
  if (off.some(day => day >= from.slice(0, 10) && day < until))
    return 'This person does not work on that day. Choose another one';
  if (!isWanted(town, wish)) return '';
  return wish.at.length
    ? 'Somebody else has booked this person for that time. Choose another one'
    : 'This person has other work on that day. Name an hour, or choose another one';
}

function wishOf(hire: KeptHire, worker: number): Wish {
  const { date_from: from, days } = hire;
  const each = Array.from({ length: days }, (_, day) => add(from, day));
  return { hire, worker, from, until: add(from, days), at: hoursOf(hire, each) };
}

/** The same for a request, once somebody was chosen for it. */
export const whyNotFree = (town: Town, hire: KeptHire): string =>
  hire.worker === null ? '' : whyNotThen(town, wishOf(hire, hire.worker));

/** Why somebody cannot promise to come as their answer says; empty when they can. */
export function whyNotPromised(town: Town, hire: KeptHire): string {
  const wish = hire.worker !== null && wishOf(hire, hire.worker);
  if (!wish || !isWanted(town, wish)) return '';
  return wish.at.length
    ? 'You have promised something else for that time'
    : 'You have other work on that day: write the hour';
}

export function mustBeFree(town: Town, wish: KeptHire | Wish): void {
  const why = 'days' in wish ? whyNotFree(town, wish) : whyNotThen(town, wish);
  if (why) refuse(409, why);
}

/** Somebody comes: both get the other's number. */
export function confirm(town: Town, hire: KeptHire): void {
  const worker = workerWith(town, hire.worker)!;
  hire.status = 'confirmed';
  const guests = { title: `${firstName(worker)} comes to you`, more: `+${worker.phone}` };
  const more = joined(guestOf(town, hire)?.name, hire.place, `+${hire.phone}`);
  happened(town, ['hire', hire], 'confirmed', { guests, sellers: { title: 'You are booked', more } });
  // Nobody is reminded to book an answer for an hour that is gone.
  for (const one of hiresOf(town))
    if (one.worker === hire.worker && canBook(one) && whyNotFree(town, one))
      takenBack(town, one, who => isGuest(who) || 'knows');
}

/** Who was to come does not: the guest looks for somebody else. */
export function takenBack(town: Town, hire: KeptHire, hearsIt?: Parameters<typeof happened>[4]): void {
  const worker = workerWith(town, hire.worker);
  const guests = worker ? `${firstName(worker)} cannot come` : 'Nobody can come this time';
  happened(town, ['hire', hire], 'off by seller', { guests, sellers: STAY }, hearsIt);
  end(hire, 'refused');
}

export function end(hire: KeptHire, ended: KeptHire['ended']): void {
  Object.assign(hire, { status: 'cancelled', ended, due: undefined });
}
