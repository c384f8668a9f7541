import type { FoodStaff, WorkPhone } from '../../../src/market/food/types';
import type { WhoComes } from '../../../src/places/orders/somebody-else';
import { momentOf, townTime, weekdayOf } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { prayerTimes } from '../../../src/town/conditions/sun';
import type { Concerned } from '../../concerned/people';
import { except, tellEach } from '../../concerned/tell';
import type { Person, Town } from '../../store/town';
import { STAY } from '../../store/waiting';

/** A phone of the team; `holder` is the member who has it. */
export type KeptPhone = Omit<WorkPhone, 'staff'> & { holder?: number; abstract_photo?: string };

declare module '../../store/town' {
  interface Town {
    /** The food and runner team, and its phones. */
    food_staff?: KeptStaff[];
    work_phones?: KeptPhone[];
  }
}

/** A member of the food and runner team, as they are kept; why they cannot work now is found out when asked. */
export type KeptStaff = Omit<FoodStaff, 'phone' | 'now'> & {
  /** When they last looked for shopping to carry. */
  looked?: number;
};

export const staffWith = (town: Town, { id }: Pick<Person, 'id'>): KeptStaff | undefined =>
  town.food_staff?.find(({ user_id, status }) => user_id === id && status === 'active');

/** The night begins with Isha and ends at dawn, in decimal hours. */
function isNight(hour: number, day: string): boolean {
  const times = new Map(prayerTimes(day));
  return hour >= times.get('Isha')! || hour < times.get('Fajr')!;
}

const isSchool = (day: string, hour: number): boolean => weekdayOf(day) < 5 && hour < 16;

/** Why somebody is not to work at all, and gets no phone either; empty when they may. */
export function whyNoWorker({ status, age_band, ...signed }: KeptStaff): string {
  if (status === 'left') return 'Has left the team';
  if (!signed.policy_signed) return 'Has not signed the phone and conduct policy';
  if (age_band === 'u16') return 'Under 16: a trainee, not a worker';
  return age_band === '16-17' && !signed.parent_signed ? 'Under 18: a parent has not signed yet' : '';
}

/** The rules by which the town lets people carry food: why somebody may not at a moment; empty when they may. */
export function whyNotWork(one: KeptStaff, at: number): string {
  const never = whyNoWorker(one);
  if (never) return never;
  const [day = '', clock = ''] = townTime(at).split(' ');
  const hour = (at - momentOf(`${day} 00:00`)) / 3_600_000;
  if (one.age_band === '16-17') {
    if (clock < '08:00' || clock >= '18:30') return 'Under 18: works from 8:00 am to 6:30 pm only';
    if (isSchool(day, hour)) return 'Under 18: is at school until 4:00 pm';
  }
  return isNight(hour, day) && one.role !== 'night' ? 'After Isha only the night unit delivers' : '';
}

/** Of two of the team who choose a runner the later one reads this, and whom the other has chosen. */
export const ANOTHER = 'A colleague has chosen a runner already';

/** The account of a member of the team; some have none. */
export const staffAccount = ({ food_staff }: Town, staff: number | undefined): number | undefined =>
  food_staff?.find(({ id }) => id === staff)?.user_id ?? undefined;

/** Under which number others reach somebody of the team; nobody is given the one of a young person. */
const staffNumber = ({ people }: Town, { user_id, call = '', age_band }: KeptStaff): string =>
  age_band === '18+' ? people.find(({ id }) => id === user_id)?.phone || call : '';

/** Somebody of the team who carries something; whom the office calls when they have no account. */
export function carrierAs(town: Town, staff: number | undefined, link = '?go=runs'): Concerned[] {
  const one = town.food_staff?.find(({ id }) => id === staff);
  return one
    ? [{ as: 'brings', person: one.user_id ?? 0, name: one.name, phone: staffNumber(town, one), link }]
    : [];
}

/** Whoever carries something reads this about it, unless it is their own doing; `about` is the code of what they carry. */
export const tellCarrier = (
  town: Town,
  staff: number | undefined,
  about: string,
  title: string,
  body: string,
  link?: string,
): void =>
  void tellEach(
    town,
    carrierAs(town, staff, link)
      .filter(one => except()(one) === true)
      .map(one => [one, title, body, { about, holds: 'now' }]),
  );

/** Opens what somebody carries. */
const CARRIED = ['?go=runs', '?go=carry'];

/** Somebody else brings it now: what they were asked of it as its carrier is over for them, by what those notes are `about`. */
export function relieved(town: Town, staff: number | undefined, ...all: string[]): void {
  const person = staffAccount(town, staff);
  for (const note of town.notes ?? [])
    if (note.person === person && note.asks && all.includes(note.about ?? '') && CARRIED.includes(note.link))
      note.since = STAY;
}

export const BACK = 'Bring it back to where you have collected it';

/** Whoever has in their hands what somebody else brings now gives it to them, and does not go on. */
export function handsOver(
  town: Town,
  from: number | undefined,
  about: string,
  what: string,
  next?: KeptStaff,
  link?: string,
): void {
  const phone = next && staffNumber(town, next);
  const body = joined(what, next?.name, phone && `+${phone}`);
  tellCarrier(town, from, about, 'Hand it over to whoever brings it now', body, link);
}

/** Who has it, for the one who brings it now. */
export function whoHas(town: Town, from: number | undefined): WhoComes | undefined {
  const one = town.food_staff?.find(({ id }) => id === from);
  return one && { name: one.name, phone: staffNumber(town, one) };
}

/** Whoever is chosen to carry something hears of it, and whoever no longer is, too. */
export function handTo(
  town: Town,
  was: number | undefined,
  now: number,
  about: string,
  title: string,
  body: string,
): void {
  if (was !== now) {
    relieved(town, was, about);
    tellCarrier(town, was, about, STAY, body);
  }
  tellCarrier(town, now, about, title, body);
}

export const staffOf =
  (town: Town, at = Date.now()) =>
  (one: KeptStaff): FoodStaff => {
    const phone = town.work_phones?.find(({ holder, status }) => holder === one.id && status === 'issued');
    return { ...one, phone: phone ? { serial: phone.serial } : null, now: whyNotWork(one, at) };
  };
