import { add, daysBetween, townDay, weekdayOf } from '../../shell/calendar/dates';
import { two } from '../../shell/text/text';
import { type Sentence, take } from './in-english';

/** Days, nights and hours of a sentence. */

export interface When {
  /** The day, YYYY-MM-DD; empty when one was named and nobody can know which. */
  day?: string;
  /** The last day, or how many nights there are. */
  until?: string;
  nights?: number;
  /** It lasts so many hours, or so many days one after the other. */
  hours?: number;
  days?: number;
  weekend?: boolean;
  /** Something is celebrated on that day. */
  feast?: boolean;
  /** A time of the day, HH:MM. */
  time?: string;
  /** "At 7" may be this one, or in the evening. */
  early?: string;
  /** It is for this evening. */
  tonight: boolean;
}

const MONTHS = 'january february march april may june july august september october november december'.split(
  ' ',
);
const WEEK = 'monday tuesday wednesday thursday friday saturday sunday'.split(' ');
const MONTH = `(?<month>${MONTHS.join('|')})`;
const WEEKDAY = WEEK.join('|');
/** In short some are words of their own, too: "sun cream", "mon ami". */
const SHORT = 'tue|thu|fri|sat';
const SHORTER = 'mon|wed|sun';
const NAMED = `(?:(?:${WEEKDAY}|${SHORT}|${SHORTER}) )?`;

const TH = '(?:st|nd|rd|th|er)?';
const DATE = `(?<date>\\d\\d?)${TH}`;
/** What is counted is no day. */
const COUNTED =
  '(?! (?:people|adult|child|friend|night|day|week|month|year|hour|minute|oclock|kilo|litre|dozen|piece|plate|kes|usd|eur|gbp)\\b)';

// ---- one day ----

type Said = Record<string, string | undefined>;
type Reading = (said: Said, today: string) => string;

const isDay = (day: string): boolean => new Date(`${day}T12:00Z`).toJSON()?.startsWith(day) ?? false;

/** Whoever names a day that is just over means none a year later. */
const JUST = 30;

/** The next day of that date; none when the month has no such day. */
const dateOf: Reading = ({ date = '', month = '', year }, today) => {
  const at = `${two(MONTHS.indexOf(month) + 1)}-${two(Number.parseInt(date, 10))}`;
  const now = Number(today.slice(0, 4));
  const [first = '', second = ''] = (year ? [year] : [now, now + 1]).map(one => `${one}-${at}`).filter(isDay);
  if (first >= today) return first;
  return first && daysBetween(first, today) < JUST ? '' : second;
};

/** "The 30th to 2 January" begins in the month before. */
const firstOf: Reading = ({ date, last, month = '' }, today) => {
  const before = Number(date) > Number(last) ? 11 : 0;
  return dateOf({ date, month: MONTHS[(MONTHS.indexOf(month) + before) % 12] }, today);
};

/** The next day with that number. */
const nextDate: Reading = ({ date, nth }, today) =>
  Array.from({ length: 62 }, (_, at) => add(today, at)).find(
    day => Number(day.slice(8)) === Number(date ?? nth),
  ) ?? '';

/** A day of the week is the next one after today. */
const weekdayNext: Reading = ({ day, short }, today) => {
  const at = WEEK.findIndex(name => name.startsWith((day ?? short)!));
  return add(today, ((at - weekdayOf(today) + 6) % 7) + 1);
};

/** It begins on Saturday, and has begun on Sunday. */
const weekend: Reading = (_, today) => add(today, weekdayOf(today) === 6 ? 0 : 5 - weekdayOf(today));

const later =
  (days: number): Reading =>
  ({ count }, today) =>
    add(today, (Number(count) || 1) * days);

const yearly =
  (date: string, month: string): Reading =>
  (_, today) =>
    dateOf({ date, month }, today);

const unknown: Reading = () => '';

/** What days are called, the longer names first, and which ones they are. */
const DAYS = (
  [
    ['new years eve', yearly('31', 'december'), true],
    ['new years day', yearly('1', 'january'), true],
    ['christmas eve', yearly('24', 'december'), true],
    ['boxing day', yearly('26', 'december'), true],
    ['christmas', yearly('25', 'december'), true],
    ['valentines day', yearly('14', 'february'), true],
    ['easter', unknown],
    // "For 2, January 5" names its month first.
    [`(?<=\\b(?:for|per) \\d\\d? )${MONTH} (?:the )?${DATE}${COUNTED}`, dateOf],
    [`${DATE}(?= (?:to|au|and) (?:the )?(?<last>\\d\\d?)${TH} (?:of )?${MONTH})`, firstOf],
    [`(?<=\\b${MONTH} (?:the )?\\d\\d?${TH} to (?:the )?)${DATE}${COUNTED}`, dateOf],
    [`${NAMED}(?:the )?${DATE} (?:of )?${MONTH}(?: (?<year>20\\d\\d))?`, dateOf],
    [`${NAMED}${MONTH} (?:the )?${DATE}${COUNTED}(?: (?<year>20\\d\\d))?`, dateOf],
    ['overmorrow', later(2)],
    ['(?:today )?in (?<count>\\d+|a) day(?: time)?', later(1)],
    ['in day (?<count>\\d+)', later(1)],
    ['(?<count>\\d+|a) day from (?:now|today)', later(1)],
    ['(?:today )?in (?<count>\\d+|a) week(?: time)?', later(7)],
    ['in week (?<count>\\d+)', later(7)],
    ['(?<count>\\d+|a) week from (?:now|today)', later(7)],
    [
      `(?<day>${WEEKDAY}) (?:of )?(?:next week|week next)|(?:next week|week next) (?:on )?(?<then>${WEEKDAY})`,
      ({ day, then }, today) => add(today, 7 - weekdayOf(today) + WEEK.indexOf((day ?? then)!)),
    ],
    [`(?:${WEEKDAY}|weekend) (?:week|after next)|last (?:${WEEKDAY}|week|weekend|month|year|night)`, unknown],
    ['tonight|today|this morning|this afternoon', (_, today) => today],
    [`(?:(?:next|this) )?(?<day>${WEEKDAY}|${SHORT})(?: tomorrow| next)?`, weekdayNext],
    [`(?<=\\b(?:on|next|this|from|to|and|or) )(?<short>${SHORTER})(?: next)?`, weekdayNext],
    ['tomorrow', later(1)],
    ['(?:(?:next|this) )?weekend(?: next)?', weekend],
    [`(?:the )?(?<nth>\\d\\d?)(?:st|nd|rd|th)|on ${DATE}${COUNTED}`, nextDate],
    // Which day of it, nobody has said.
    [`(?:next|this) (?:week|month)|(?:week|month) next|(?:in|next|of|for) ${MONTH}`, unknown],
    [MONTHS.filter(name => name.length > 5 || name.startsWith('j')).join('|'), unknown],
  ] satisfies [words: string, day: Reading, feast?: true][]
).map(([words, day, feast]) => ({ words: new RegExp(`\\b(?:${words})\\b`), day, feast }));

// ---- all days ----

interface Named {
  day: string;
  weekly: boolean;
  from: number;
  to: number;
  feast?: boolean;
}

function daysIn(sentence: Sentence, today: string): Named[] {
  const named: Named[] = [];
  for (const { words, day, feast } of DAYS)
    for (let found = take(sentence, words); found; found = take(sentence, words)) {
      const from = found.index;
      named.push({
        day: day(found.groups ?? {}, today),
        weekly: day === weekdayNext,
        from,
        to: from + found[0].length,
        feast,
      });
    }
  return named
    .sort((a, b) => a.from - b.from)
    .filter(({ day }, at, all) => all.findIndex(one => one.day === day) === at);
}

const JOINED = /(?:^| )(?:to|au)(?: the| on)* $|\bleave\b/;

/** "5000 a night" is a price. */
const ONE = '(?<!(?:\\d|thousand|million|kes|usd|eur|gbp) )a';
const NIGHTS: [count: RegExp, nights: (count: number) => number][] = [
  [new RegExp(`\\b(?:(?<!(?<!\\d )people )(\\d+)|${ONE}) night\\b|\\bnight (\\d+)\\b`), count => count],
  [new RegExp(`\\b(?:(\\d+)|${ONE}) week\\b|\\bweek (\\d+)\\b`), count => 7 * count],
  [new RegExp(`\\b(?:(\\d+)|${ONE}) month\\b|\\bmonth (\\d+)\\b`), count => 30 * count],
];
const LASTING =
  /\b(?:\d+|(?<!(?:\d|thousand|million|kes|usd|eur|gbp) )a|half(?: a)?) (?:hour|minute|day)\b|\b(?:hour|minute|day) \d+\b/;
const DAYS_LONG = /\b(?<for>for |per )?(?:(?<!people )(\d+) day|day (\d+))\b(?<from> from\b)?/;
const HOURS_LONG = /\b(\d\d?) hour\b|\bfor hour (\d+)\b/;

const counted = (found: RegExpExecArray | null): number => Number(found?.slice(1).find(Number)) || 1;
const several = (count: number): number | undefined => (count > 1 ? count : undefined);

/** So long somebody stays; whoever stays five days sleeps here four times. */
function nightsIn(sentence: Sentence): Pick<When, 'nights' | 'days'> {
  for (const [count, nights] of NIGHTS) {
    const found = take(sentence, count);
    if (found) return { nights: nights(counted(found)) };
  }
  const found = take(sentence, DAYS_LONG);
  const days = several(counted(found));
  const { for: before, from } = found?.groups ?? {};
  return { days: before || from ? days : undefined, nights: days && days - 1 };
}

// ---- hours ----

const CLOCK = new RegExp(
  `\\b(?:(?:at|a|from|to) )?(?:(?<sure>\\d\\d?)(?:h(?<minutes>\\d\\d)?|(?<part>am|pm)| oclock)(?: ?(?<other>am|pm)| oclock)?|(?<=\\b(?:at|a) )(?<french>\\d\\d?) hour|(?<=\\b(?:at|from) )(?<bare>\\d\\d?)${COUNTED}|half (?<way>to|past) (?<near>\\d\\d?)|(?<noon>noon))(?<half> and half)?\\b`,
);
/** In Kiswahili the first hour begins at seven. */
const SAA =
  /\bhour (?<hour>\d\d?)(?<half> and half)? (?<part>morning|afternoon|evening|night)\b|\b(?<first>morning|afternoon|evening|night) hour (?<then>\d\d?)\b(?<too> and half)?/;
const LATE = /\b(?:evening|night|afternoon)\b/;

function saaIn(sentence: Sentence): string | undefined {
  const { groups: saa } = take(sentence, SAA) ?? {};
  if (!saa) return undefined;
  const hour = (Number(saa.hour ?? saa.then) % 12) + 6;
  const isMorning = (saa.part ?? saa.first) === 'morning';
  return `${two(hour < 12 && !isMorning ? hour + 12 : hour)}:${saa.half || saa.too ? '30' : '00'}`;
}

function timeIn(sentence: Sentence, tonight: boolean): Pick<When, 'time' | 'early'> {
  const { groups: clock } = take(sentence, CLOCK) ?? {};
  if (!clock) return {};
  const { noon, french, way, part = clock.other } = clock;
  const sure = clock.sure ?? french ?? (noon && '12');
  const minutes = clock.half || way ? '30' : (clock.minutes ?? '00');
  // "Halb acht" is half an hour before eight.
  const hour = (Number(sure ?? clock.bare ?? clock.near) - (way === 'to' ? 1 : 0)) % 24;
  const isLate = part === 'pm' || (!part && (tonight || LATE.test(sentence.english)));
  if (hour < 12 && isLate) return { time: `${two(hour + 12)}:${minutes}` };
  const early = `${two(hour)}:${minutes}`;
  // Hardly anybody begins at ten at night.
  return hour >= 10 || sure ? { time: early } : { early };
}

const MARK = '(?:h\\d\\d|h|am|pm| oclock)?';
const HOURS = new RegExp(`(?<=\\bfrom (\\d\\d?)${MARK}) (?:to|at|and|a) (\\d\\d?)${MARK}\\b${COUNTED}`);

/** "From 7 to 11" begins at seven, and lasts four hours. */
function lastingIn(sentence: Sentence): number | undefined {
  const [, from, to] = take(sentence, HOURS) ?? [];
  // "From 7 to midnight" begins in the evening.
  const hours = Number(to) - Number(from) - (to === '24' && Number(from) < 12 ? 12 : 0);
  // "From 10 to 2", and "from 20 to 1".
  return from ? (hours > 0 ? hours : (hours + 24) % 12) || undefined : undefined;
}

// ---- together ----

/** Of which month, nobody has said. */
const DATES = /\bfrom \d\d? to \d\d?(?= ?$)/;

/** From the first to the last of two days; "Friday to Tuesday" ends in the week after. */
function untilOf(first: Named, last: Named): string {
  const until = last.weekly && last.day <= first.day ? add(last.day, 7) : last.day;
  return until > first.day ? until : '';
}

export function whenIn(sentence: Sentence, today: string): When {
  const { english } = sentence;
  const tonight = /\btonight\b/.test(english);
  const [first, second, ...more] = daysIn(sentence, today);
  // "Saa mbili usiku" is eight in the evening, and no two nights.
  const saa = saaIn(sentence);
  const stays = nightsIn(sentence);
  const isUnknown = !first && take(sentence, DATES) !== null;
  const lasts = lastingIn(sentence);
  const { time, early }: Partial<When> = saa ? { time: saa } : timeIn(sentence, tonight);
  const hours = lasts ?? several(counted(take(sentence, HOURS_LONG)));
  while (take(sentence, LASTING));
  const said = { ...stays, time, early, hours, tonight, weekend: /\bweekend\b/.test(english) };
  if (isUnknown) return { day: '', ...said };
  if (!first || !second) return { day: first?.day, feast: first?.feast, ...said };
  const isSpan = !more.length && first.day && JOINED.test(english.slice(first.to, second.from));
  const until = isSpan ? untilOf(first, second) : '';
  // Of several days nobody can know which one is meant.
  return { day: until && first.day, until: until || undefined, ...said };
}

/** The nights that somebody wants to sleep here, as far as they were said. */
export function nightsOf({ day, until, nights, tonight, weekend }: When): {
  arrive?: string;
  leave?: string;
} {
  if (!day) return { arrive: nights ? '' : day };
  // The weekend begins on Friday evening.
  if (weekend && !nights && !until && day > townDay()) return { arrive: add(day, -1), leave: add(day, 1) };
  const count = nights ?? (tonight ? 1 : 0);
  return { arrive: day, leave: until ?? (count ? add(day, count) : undefined) };
}

/** How many they are; 0 where nobody has said it. */
export function nightCount(when: When): number {
  const { arrive, leave } = nightsOf(when);
  return when.nights ?? (arrive && leave ? daysBetween(arrive, leave) : 0);
}

/** Whoever names several nights has a sum for all of them, unless they say that it is for one. */
export const isForAll = (query: When & { each?: boolean }, { cat }: { cat: string }): boolean =>
  cat === 'stay' && !query.each && nightCount(query) > 1;
