import { now } from '../clock';
import { S } from '../state';
import { followed, two } from '../text/text';

/** Days are texts, YYYY-MM-DD. What is reckoned with them has nothing to do with the zone in which the phone is. */

const noon = (day: string): Date => new Date(`${day}T12:00:00Z`);

const iso = (moment: Date): string =>
  `${moment.getUTCFullYear()}-${two(moment.getUTCMonth() + 1)}-${two(moment.getUTCDate())}`;

/** The day so many days later. */
export function add(day: string, days: number): string {
  const moment = noon(day);
  moment.setUTCDate(moment.getUTCDate() + days);
  return iso(moment);
}

/** Days from one day to another. */
export const daysBetween = (from: string, to: string): number =>
  Math.round((noon(to).getTime() - noon(from).getTime()) / 86_400_000);

/** So many days, beginning with one. */
export const from = (day: string, count: number): string[] =>
  Array.from({ length: count }, (_, i) => add(day, i));

/** Months are texts, YYYY-MM. */
export function monthAfter(month: string, by: number): string {
  const [year = 0, index = 0] = month.split('-').map(Number);
  const all = year * 12 + index - 1 + by;
  return `${Math.floor(all / 12)}-${two((all % 12) + 1)}`;
}

export const daysOf = (month: string): string[] => {
  const first = `${month}-01`;
  return from(first, daysBetween(first, `${monthAfter(month, 1)}-01`));
};

/** The day of the week, Monday 0. */
export const weekdayOf = (day: string): number => (noon(day).getUTCDay() + 6) % 7;

const EAST_AFRICA = 3 * 3_600_000;

/** The day that it is in the town, wherever the phone is, and so many days after it. */
export function townDay(days = 0, at = now()): string {
  const day = new Date(at + EAST_AFRICA).toISOString().slice(0, 10);
  return days ? add(day, days) : day;
}

/** What the clocks of the town show, HH:MM. */
export const townClock = (at = now()): string => new Date(at + EAST_AFRICA).toISOString().slice(11, 16);

/** Both, YYYY-MM-DD HH:MM. */
export const townTime = (at = now()): string => `${townDay(0, at)} ${townClock(at)}`;

/** Hours since midnight in the town, with their fraction. */
export const townHours = (at = now()): number => ((at + EAST_AFRICA) % 86_400_000) / 3_600_000;

/** A clock time of a day in the town, ms. */
export const townMoment = (day: string, time = '00:00'): number => Date.parse(`${day}T${time}:00+03:00`);

/** A moment that says its zone: 2027-01-02T13:30:00Z. */
export const isZoned = (text: string): boolean =>
  /^\d{4}-\d\d-\d\dT\d\d:\d\d[\d:.]*(Z|[+-]\d\d:?\d\d)$/.test(text);

/** The moment of a town time, YYYY-MM-DD HH:MM; the blank may be a "T", and seconds or a zone may follow. */
export const momentOf = (time: string): number =>
  Date.parse(isZoned(time) ? time : `${time.replace(' ', 'T')}+03:00`);

/** H:MM or HH:MM as minutes since midnight. */
export function v346Hm(text: string): number {
  const [hours = 0, minutes = 0] = text.split(':').map(Number);
  return hours * 60 + minutes;
}

/** Such minutes as HH:MM. */
export const v346Fmt = (minutes: number): string => `${two(Math.floor(minutes / 60))}:${two(minutes % 60)}`;

/** A moment as a date-and-time field holds it, on the town's clocks. */
export const fieldTime = (at = now()): string => `${townDay(0, at)}T${townClock(at)}`;

/** How phones name the languages of the app. */
export const LOCALE: Record<string, string> = {
  en: 'en-GB',
  sw: 'sw-KE',
  it: 'it-IT',
  de: 'de-DE',
  fr: 'fr-FR',
};

type Unit = 'minute' | 'hour' | 'day' | 'week' | 'month' | 'year';

/** A stretch of time in few letters: 5m, 3h, 2d; in Italian 5 min, 3 h, 2 giorni. */
export function inShort(count: number, unit: Unit): string {
  if (S.lang === 'en') return `${count}${unit === 'month' ? 'mo' : unit[0]}`;
  // "Saa 3" is nine o'clock, too.
  if (S.lang === 'sw' && unit === 'hour') return `${count === 1 ? 'lisaa' : 'masaa'} ${count}`;
  const locale = LOCALE[S.lang] ?? 'en-GB';
  return new Intl.NumberFormat(locale, { style: 'unit', unit, unitDisplay: 'short' }).format(count);
}

/** How long ago a moment of town time, YYYY-MM-DD HH:MM, was: 5m, 3h, 2d, 4mo, 1y. What is none counts as now. */
export function ago(time: string): string {
  const minutes = (now() - (momentOf(time) || now())) / 60_000;
  if (minutes < 60) return inShort(Math.max(1, Math.round(minutes)), 'minute');
  const hours = minutes / 60;
  if (hours < 24) return inShort(Math.round(hours), 'hour');
  const days = Math.round(hours / 24);
  if (days < 60) return inShort(days, 'day');
  return days < 365 ? inShort(Math.floor(days / 30), 'month') : inShort(Math.floor(days / 365), 'year');
}

const FORMAT = {
  day: { weekday: 'short', day: 'numeric', month: 'short' },
  long: { month: 'long', year: 'numeric' },
  short: { month: 'short', year: 'numeric' },
  month: { month: 'short' },
  letter: { weekday: 'narrow' },
  weekday: { weekday: 'short' },
  full: { weekday: 'long', day: 'numeric', month: 'long' },
  row: { weekday: 'short', day: 'numeric' },
  brief: { day: 'numeric', month: 'short' },
  dated: { day: 'numeric', month: 'short', year: 'numeric' },
  written: { day: 'numeric', month: 'long', year: 'numeric' },
} satisfies Record<string, Intl.DateTimeFormatOptions>;

/** Making a format costs more than a hundred days written with it. */
const formats = new Map<string, Intl.DateTimeFormat>();

function written(day: string, style: keyof typeof FORMAT): string {
  const locale = LOCALE[S.lang] ?? 'en-GB';
  const key = `${locale} ${style}`;
  const format = formats.get(key) ?? new Intl.DateTimeFormat(locale, { ...FORMAT[style], timeZone: 'UTC' });
  formats.set(key, format);
  const moment = noon(day);
  // What came as a day may be none.
  return Number.isNaN(moment.getTime()) ? '' : format.format(moment);
}

/** A day as people say it: Sun 20 Dec. */
export const nice = (day: string): string => (day ? written(day, 'day').replace(',', '') : '');

/** The same in a list that goes back for years: Fri 8 Jan 2027, once that is no day of the last months. */
export const niceThen = (day: string): string =>
  day && day < townDay(-300) ? `${nice(day)} ${day.slice(0, 4)}` : nice(day);

/** A day in figures: 25/12, in German 25.12. */
export const dayMonth = (day: string): string => {
  const [, month, date] = day.slice(0, 10).split('-');
  return S.lang === 'de' ? `${date}.${month}.` : `${date}/${month}`;
};

const MONTHS = 'JanFebMarAprMayJunJulAugSepOctNovDec';

/** A day that a server has written out. Without its year, it is as well said with any in which it falls on that weekday. */
function saidAnew(text: string, weekday: string, date: string, month: string): string {
  const at = WEEK.indexOf(weekday.toLowerCase());
  for (let year = 2000; year < 2028; year++) {
    const day = `${year}-${two(MONTHS.indexOf(month) / 3 + 1)}-${two(Number(date))}`;
    if (weekdayOf(day) === at && add(day, 0) === day) return nice(day);
  }
  return text;
}

/** A text of a server with its days, 2026-12-26 or Sat 26 Dec, as people say them in the app's language. */
export const withDays = (text: string): string =>
  text
    .replace(/\b(\d{4}-\d\d-\d\d)\b(\.?)/g, (_, day: string, dot: string) => followed(nice(day), dot))
    .replace(
      /\b((Mon|Tue|Wed|Thu|Fri|Sat|Sun),? (\d{1,2}) (Jan|Feb|Mar|Apr|May|Jun|Jul|Aug|Sep|Oct|Nov|Dec)t?)\b(\.?)/g,
      (_, text: string, weekday: string, date: string, month: string, dot: string) =>
        followed(saidAnew(text, weekday, date, month), dot),
    );

/** A moment in town time, YYYY-MM-DD HH:MM, as people say it: Sat 26 Dec, 14:30. */
export const moment = (time: string): string => `${nice(time.slice(0, 10))}, ${time.slice(11, 16)}`;

/** The hour of a moment, with its day when that is over. */
export const hourOf = (at: number): string =>
  townDay(0, at) === townDay() ? townClock(at) : moment(townTime(at));

/** A day written out: Sunday 20 December; as the head of a row: Sun 20; in a span of days: 20 Dec; with its year: 20 Dec 2026 or 20 December 2026; in short: Sun. */
export const dayIn = (
  day: string,
  style: 'full' | 'row' | 'brief' | 'dated' | 'written' | 'weekday',
): string =>
  S.lang === 'sw' && (style === 'weekday' || style === 'row')
    ? `${weekCell(weekdayOf(day))}${style === 'row' ? ` ${Number(day.slice(8))}` : ''}`
    : written(day, style).replace(',', '');

export const monthName = (month: string, style: 'long' | 'short' = 'long'): string =>
  written(`${month}-01`, style);

/** A month of every year, 1 for January: Jan. */
export const monthOfYear = (month: number): string => written(`2024-${two(month)}-01`, 'month');

/** What Kiswahili calendars write; phones know only the English letters. */
const KISWAHILI_WEEK = ['J3', 'J4', 'J5', 'Al', 'Ij', 'J1', 'J2'];

/** The days of the week by their first letters, from Monday on. */
export const weekLetters = (): string[] =>
  S.lang === 'sw'
    ? KISWAHILI_WEEK
    : Array.from({ length: 7 }, (_, i) => written(`2024-01-0${i + 1}`, 'letter'));

/** A day of the week, 0 from Monday on, where a calendar's column is all the room it has. */
export const weekCell = (at: number): string =>
  S.lang === 'sw' ? KISWAHILI_WEEK[at]! : written(`2024-01-0${at + 1}`, 'weekday');

/** The days of the week by their English letters, from Monday on. */
export const WEEK = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'];

/** A day of the week in short, by its English letters: "mon" gives "Mon". */
export const weekday = (day: string): string =>
  written(`2024-01-0${WEEK.indexOf(day.toLowerCase()) + 1}`, 'weekday');

/** Splits days into runs, each the day after the one before. */
export function runs(days: readonly string[]): string[][] {
  const all: string[][] = [];
  for (const day of [...days].sort()) {
    const run = all.at(-1);
    if (run && add(run.at(-1)!, 1) === day) run.push(day);
    else all.push([day]);
  }
  return all;
}
