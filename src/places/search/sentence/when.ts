import { add, daysBetween, townClock, townDay, weekdayOf } from '../../../shell/calendar/dates';
import { two } from '../../../shell/text/text';
import { CURRENCY, MONTHS, UNITS, WEEK } from './english-words';
import { type Hours, hoursIn, TONIGHT } from './hours';
import { isThing, type Sentence, take } from './in-english';

/** Days and nights of a sentence. */

export interface When extends Hours {
  /** The day, YYYY-MM-DD; empty when one was named and nobody can know which. */
  day?: string;
  /** The last day, or how many nights there are. */
  until?: string;
  nights?: number;
  /** It lasts so many days, one after the other. */
  days?: number;
  weekend?: boolean;
  /** Something is celebrated on that day. */
  feast?: boolean;
  /** It is for this evening. */
  tonight: boolean;
}

const MONTH = `(?<month>${MONTHS.join('|')})`;
const WEEKDAY = WEEK.join('|');
/** In short some are words of their own, too: "sun cream", "mon ami". */
const SHORT = 'tue|wed|thu|fri|sat';
const SHORTER = 'mon|sun';
const NAMED = `(?:(?<named>${WEEKDAY}|${SHORT}|${SHORTER}) )?`;

const TH = '(?:st|nd|rd|th|er)?';
const DATE = `(?<date>\\d\\d?)${TH}`;
/** What is counted is no day. */
const COUNTED = `(?! (?:${UNITS}|oclock|${CURRENCY})\\b)`;

// ---- one day ----

type Said = Record<string, string | undefined>;
/** None where the words mean something else: "the 2nd floor" is said of a thing. */
type Reading = (said: Said, today: string, isOfThing: boolean) => string | undefined;

const isDay = (day: string): boolean => new Date(`${day}T12:00Z`).toJSON()?.startsWith(day) ?? false;

const isCalled = (day: string, name = ''): boolean => day !== '' && WEEK[weekdayOf(day)]!.startsWith(name);

/** Whoever names a day that is just over means none a year later. */
const JUST = 30;

/** The next day of that date; none when the month has no such day. */
const dateOf = ({ date = '', month = '', year, named }: Said, today: string): string => {
  const at = `${two(MONTHS.indexOf(month) + 1)}-${two(Number.parseInt(date, 10))}`;
  const now = Number(today.slice(0, 4));
  const [first = '', second = ''] = (year ? [year] : [now, now + 1]).map(one => `${one}-${at}`).filter(isDay);
  const next = first >= today ? first : first && daysBetween(first, today) < JUST ? '' : second;
  // Nobody knows which day "Friday 2 January" is when the 2nd is a Saturday.
  return isCalled(next, named) ? next : '';
};

/** "The 30th to 2 January" begins in the month before. */
const firstOf: Reading = ({ date, last, month = '' }, today) => {
  const before = Number(date) > Number(last) ? 11 : 0;
  return dateOf({ date, month: MONTHS[(MONTHS.indexOf(month) + before) % 12] }, today);
};

/** The next day with that number; a 60th is none. */
const nextDate = ({ date, nth }: Said, today: string): string | undefined =>
  Array.from({ length: 62 }, (_, at) => add(today, at)).find(
    day => Number(day.slice(8)) === Number(date ?? nth),
  );

/** "Saturday 9" is that one, but "Saturday 8" is no day. */
const weekdayDate: Reading = (said, today) => {
  const day = nextDate(said, today);
  return isCalled(day ?? '', said.named) ? day : undefined;
};

/** A day of the week is the next one after today. */
const weekdayNext: Reading = ({ day, short }, today) => {
  const at = WEEK.findIndex(name => name.startsWith((day ?? short)!));
  return add(today, ((at - weekdayOf(today) + 6) % 7) + 1);
};

/** It begins on Saturday, and has begun on Sunday. */
const weekend: Reading = (_, today) => add(today, weekdayOf(today) === 6 ? 0 : 5 - weekdayOf(today));

/** From Friday on, that is the one after. */
const weekendNext: Reading = (_, today) => add(today, (weekdayOf(today) < 4 ? 5 : 12) - weekdayOf(today));

/** "Saturday in two weeks" is the first one from then on; who says 15 days means two weeks, too. */
const weekdayIn: Reading = ({ day, count, unit }, today) => {
  const days = (Number(count) || 1) * (unit === 'week' ? 7 : 1);
  return weekdayNext({ day }, add(today, days - (days % 7) - 1), false);
};

const weekAfter =
  (next: Reading): Reading =>
  (said, today) =>
    add(next(said, today, false)!, 7);

const later =
  (days: number): Reading =>
  ({ count }, today) =>
    add(today, (Number(count) || 1) * days);

const yearly =
  (date: string, month: string): Reading =>
  (_, today) =>
    dateOf({ date, month }, today);

const unknown: Reading = () => '';
const now: Reading = (_, today) => today;

const WEEKS_ON = '(?:in|after) (?<count>\\d+|a) (?<unit>day|week)(?: time)?';

/** What days are called, the longer names first, and which ones they are. */
const DAYS = (
  [
    // It is celebrated on the evening before, and that day is still before it.
    ['(?<=\\b(?:before|after) (?:the )*)(?:new year|year end)', yearly('1', 'january')],
    ['(?:in|nel) (?:the )?new year', unknown],
    ['new years eve|new year', yearly('31', 'december'), true],
    ['year end', yearly('31', 'december')],
    ['new years day', yearly('1', 'january'), true],
    ['christmas eve', yearly('24', 'december'), true],
    ['boxing day', yearly('26', 'december'), true],
    ['christmas', yearly('25', 'december'), true],
    ['valentines day', yearly('14', 'february'), true],
    ['easter', unknown],
    // "For 2, January 5" names its month first.
    [`(?<=\\b(?:for|per) \\d\\d? )${MONTH} (?:the )?${DATE}${COUNTED}`, dateOf],
    [`${DATE}(?= (?:to|au|and) (?:the )?(?<last>\\d\\d?)${TH} (?:of )?${MONTH})`, firstOf],
    [
      `(?<=\\b${MONTH}(?:(?<!\\d${TH} (?:of )?[a-z]+) (?:the )?\\d\\d?${TH})? to (?:the )?)${DATE}(?! (?:of )?(?:${MONTHS.join('|')}))${COUNTED}`,
      dateOf,
    ],
    [`${NAMED}(?:the )?${DATE} (?:of )?${MONTH}(?: (?<year>20\\d\\d))?`, dateOf],
    [`${NAMED}${MONTH} (?:the )?${DATE}${COUNTED}(?: (?<year>20\\d\\d))?`, dateOf],
    ['overmorrow|(?:the )?day after tomorrow', later(2)],
    ['(?:in|after) (?:(?:\\d+|a) )?hour', (_, today) => today],
    [`(?<day>${WEEKDAY}|${SHORT}) ${WEEKS_ON}`, weekdayIn],
    [`${WEEKS_ON} (?:on )?(?<day>${WEEKDAY})`, weekdayIn],
    ['(?:today )?(?:in|after) (?<count>\\d+|a) day(?: time)?', later(1)],
    ['(?:in|after) day (?<count>\\d+)', later(1)],
    ['(?<count>\\d+|a) day from (?:now|today)', later(1)],
    ['(?:today )?(?:in|after) (?<count>\\d+|a) week(?: time)?', later(7)],
    ['(?:in|after) week (?<count>\\d+)', later(7)],
    ['(?<count>\\d+|a) week from (?:now|today)', later(7)],
    [
      `(?<day>${WEEKDAY}) (?:of )?(?:next week|week next)|(?:next week|week next) (?:on )?(?<then>${WEEKDAY})`,
      ({ day, then }, today) => add(today, 7 - weekdayOf(today) + WEEK.indexOf((day ?? then)!)),
    ],
    [`next next (?<day>${WEEKDAY})`, weekAfter(weekdayNext)],
    [`(?<day>${WEEKDAY}) after next(?! week)`, weekAfter(weekdayNext)],
    ['next next weekend|weekend after next', weekAfter(weekendNext)],
    [`(?:${WEEKDAY}|weekend) week`, unknown],
    ['tonight|this night|today|this morning|this afternoon|this(?= noon)', (_, today) => today],
    ['now', now],
    [
      `(?<named>${WEEKDAY}|${SHORT}|${SHORTER}) (?:on |of |the )*${DATE}(?! (?:to|and) )${COUNTED}`,
      weekdayDate,
    ],
    [`(?:(?:next|this) )?(?<day>${WEEKDAY}|${SHORT})(?: tomorrow| next| this)?`, weekdayNext],
    [`(?<=\\b(?:on|next|this|from|to) )(?<short>${SHORTER})(?: next)?`, weekdayNext],
    ['tomorrow', later(1)],
    ['(?<=\\bafter (?:the )*)weekend', (_, today) => add(today, 6 - weekdayOf(today))],
    ['(?<!\\bthis )next weekend|weekend next', weekendNext],
    ['(?:(?:next|this) )*weekend(?: this)?', weekend],
    [`on (?:the )?${DATE}(?:(?<=[a-z])|${COUNTED})`, nextDate],
    [
      `(?<=\\b(?:from|to|before|after|under) )(?:the )?(?<nth>\\d\\d?)(?:st|nd|rd|th)(?! (?:${UNITS})\\b)`,
      nextDate,
    ],
    [
      `(?:the )?(?<nth>\\d\\d?)(?:st|nd|rd|th)(?! (?:${UNITS})\\b)`,
      (said, today, isOfThing) => (isOfThing ? undefined : nextDate(said, today)),
    ],
    // Which day of it, nobody has said.
    ['(?:next |this )+(?:week|month)|(?:week|month) (?:next|this)', unknown],
    [
      `(?:in|next|of|for|a) ${MONTH}|(?<only>${MONTHS.filter(name => name.length > 5 || name.startsWith('j')).join('|')})`,
      unknown,
    ],
  ] satisfies [words: string, day: Reading, feast?: true][]
).map(([words, day, feast]) => ({ words: new RegExp(`\\b(?:${words})\\b`), day, feast }));

// ---- all days ----

interface Named {
  day: string;
  read: Reading;
  from: number;
  to: number;
  feast?: boolean;
}

/** What was, says nothing of when something is wanted. */
const PAST = new RegExp(
  [
    'since (?:(?:about|last|the|this|on|at) )*[^ |]+(?: (?:day|week|month|year|hour|morning|evening|night)\\b)?',
    `(?:from )?(?:yesterday|last (?:${WEEKDAY}|week|weekend|month|year|night))(?: (?:morning|afternoon|evening|night))?\\b`,
    '(?:\\d+|a) (?:minute|hour|day|week|month|year) (?:ago|fa)\\b',
    '(?:before|y a) (?:\\d+|a) (?:day|week|month|year)\\b',
  ]
    .map(one => `\\b${one}`)
    .join('|'),
);

function daysIn(sentence: Sentence, today: string): Named[] {
  while (take(sentence, PAST));
  const named: Named[] = [];
  for (const { words, day: read, feast } of DAYS)
    for (let before = sentence.english, found = take(sentence, words); found; found = take(sentence, words)) {
      const from = found.index;
      const day = read(found.groups ?? {}, today, isThing(sentence, found));
      if (day === undefined) {
        sentence.english = before;
        break;
      }
      const { month, only = month } = found.groups ?? {};
      // "In January from the 10th on" names one day.
      const isNamed = !day && named.some(one => one.day && MONTHS[Number(one.day.slice(5, 7)) - 1] === only);
      if (!isNamed) named.push({ day, read, from, to: from + found[0].length, feast });
      before = sentence.english;
    }
  // "Now" and "the weekend" say little beside another day, unless something lasts from or to then.
  const isVague = ({ read }: Named): boolean => [now, weekend, weekendNext].includes(read);
  const isEnd = ({ from, to }: Named): boolean =>
    /\b(?:from|to)(?: the)* $/.test(sentence.english.slice(0, from)) ||
    /^ to /.test(sentence.english.slice(to));
  const isTold = (one: Named): boolean => !isVague(one) || isEnd(one) || named.every(isVague);
  return named
    .filter(isTold)
    .sort((a, b) => a.from - b.from)
    .filter(({ day }, at, all) => all.findIndex(one => one.day === day) === at);
}

const JOINED = /(?:^| )(?:to|near)(?: the| on)* $|\bleave\b/;
/** "Du vendredi au lundi", "von Samstag auf Montag", "de demain à samedi", "between the 3rd and the 8th". */
const OPENED = /\b(?:from|of) (?:the )?· (?:au|auf|a) $|\bbetween (?:the )?· and (?:the )?$/;

/** "5000 a night" is a price. */
const ONE = `(?<!(?:\\d|thousand|million|${CURRENCY}) )a`;
const NIGHTS: [count: RegExp, nights: (count: number) => number][] = [
  [new RegExp(`\\b(?:(?<!(?<!\\d )people )(\\d+)|${ONE}) night\\b`), count => count],
  [new RegExp(`\\b(?:(\\d+)|${ONE}) week\\b`), count => 7 * count],
  [new RegExp(`\\b(?:(\\d+)|${ONE}) month\\b`), count => 30 * count],
];
const LASTING = new RegExp(
  `\\b(?:\\d+|${ONE}|half(?: a)?) (?:hour|minute|day|times|mornings|afternoons|evenings)\\b|\\b(?:saa|minute|day) \\d+\\b`,
);
/** "A drill for 3 days", "Friday, 3 days"; "we are here 5 days" says nothing of the drill. */
const DAYS_LONG = /(?:\b(?:for|per) |· (?:\| )?)(\d+) day\b|\b(\d+) day (?:from|in a row)\b/;
const HOURS_LONG = /\b(\d\d?) hour\b|\bfor saa (\d+)\b/;

const counted = (found: RegExpExecArray | null): number => Number(found?.slice(1).find(Number)) || 1;
const several = (count: number): number | undefined => (count > 1 ? count : undefined);

/** So long somebody stays; whoever is here for five days sleeps here four times. */
function nightsIn(sentence: Sentence): Pick<When, 'nights' | 'days'> {
  for (const [count, nights] of NIGHTS) {
    const found = take(sentence, count);
    if (!found) continue;
    while (take(sentence, count));
    return { nights: nights(counted(found)) };
  }
  const days = several(counted(take(sentence, DAYS_LONG)));
  const stays = days ?? several(counted(take(sentence, /\b(\d+) day\b/)));
  return { days, nights: stays && stays - 1 };
}

// ---- together ----

/** "By Friday", "entro venerdì"; "before Friday" is the day before, and "after Friday" the next one. */
const LIMIT = /\b(to|under|near|before|after)(?: the| on)* $/;
const BESIDE: Partial<Record<string, number>> = { before: -1, after: 1 };

/** Of which month, nobody has said. */
const DATES = /\bfrom \d\d? to \d\d?(?= ?(?:\||$))/;

const isJoined = (english: string, first: Named, last: Named): boolean =>
  JOINED.test(english.slice(first.to, last.from)) ||
  // "There on the 1st, and on the 3rd back".
  /^[^|]* leave\b/.test(english.slice(last.to)) ||
  OPENED.test(`${english.slice(0, first.from)}·${english.slice(first.to, last.from)}`);

/** From the first to the last of two days; "Friday to Tuesday" ends in the week after, "the 27th to the 2nd" in the next month. */
function untilOf(first: Named, { day, read }: Named): string {
  if (day > first.day) return day;
  if (read === weekdayNext) return add(day, 7);
  return (read === nextDate && nextDate({ date: day.slice(8) }, first.day)) || '';
}

/** "Saturday and Sunday", "Monday, Tuesday and Wednesday". */
const AND = /^(?: (?:and|on|the|\|))* $/;
const isRow = (english: string, days: readonly Named[]): boolean =>
  days.every((one, at) => {
    const before = days[at - 1];
    if (!before) return true;
    const isNext = before.day !== '' && untilOf(before, one) === add(before.day, 1);
    return isNext && AND.test(english.slice(before.to, one.from));
  });

/** Whoever comes before that comes at night. */
const DAWN = '06:00';
const NIGHT_OF = new RegExp(`\\b(?:tomorrow|${WEEKDAY}) night\\b`);

/** "Saturday night at 2" is on Sunday; an hour of the night that is over today comes tomorrow. */
function dayOfNight(english: string, time: string, today: string, day?: string): string | undefined {
  if (day && NIGHT_OF.test(english)) return add(day, 1);
  return (day ?? today) === today && time <= townClock() ? add(today, 1) : day;
}

export function whenIn(sentence: Sentence, today: string): When {
  const { english } = sentence;
  const tonight = TONIGHT.test(english);
  const [first, second, ...more] = daysIn(sentence, today);
  const isUnknown = !first && take(sentence, DATES) !== null;
  // "Saa mbili usiku" is eight in the evening, and no two nights.
  const { time, early, due, after, ...lasts } = hoursIn(sentence, english, first !== undefined);
  const hours = lasts.hours ?? several(counted(take(sentence, HOURS_LONG)));
  const stays = nightsIn(sentence);
  while (take(sentence, LASTING));
  const said = { ...stays, time, early, hours, due, after, tonight, weekend: /\bweekend\b/.test(english) };
  if (isUnknown) return { day: '', ...said };
  if (!first || !second) {
    const limit = first && LIMIT.exec(english.slice(0, first.from));
    // "Nguo mbili kabla ya ijumaa": two garments, and no two of "before".
    if (limit) take(sentence, new RegExp(`(?<=^.{${limit.index}})${limit[1]}`));
    // "Before noon tomorrow" is tomorrow.
    const beside = (!time && !early && BESIDE[limit?.[1] ?? '']) || 0;
    const named = first?.day && add(first.day, beside);
    const day = time && time < DAWN && !due && !limit ? dayOfNight(english, time, today, named) : named;
    const isDue = limit && limit[1] !== 'after';
    return { day, feast: first?.feast, ...said, due: isDue ? (time || early ? 'hour' : 'day') : due };
  }
  if (isRow(english, [first, second, ...more])) return { day: first.day, ...said, days: 2 + more.length };
  const isSpan = !more.length && first.day && isJoined(english, first, second);
  const until = isSpan ? untilOf(first, second) : '';
  // Of several days nobody can know which one is meant.
  return { day: until && first.day, until: until || undefined, ...said };
}

/** The nights that somebody wants to sleep here, as far as they were said. */
export function nightsOf(when: When): { arrive?: string; leave?: string } {
  const { until, tonight, weekend, due, time, early } = when;
  // Whoever comes tonight at two needs the bed of today.
  const isLate = tonight && time && time < DAWN && when.day && when.day > townDay();
  const day = isLate ? add(when.day!, -1) : when.day;
  // A room for three days is let for three nights.
  const nights = when.days ?? when.nights;
  if (!day) return { arrive: nights ? '' : day };
  // "Until Sunday" says when somebody leaves, "before 6 pm" when they arrive.
  if (due && !time && !early) return { arrive: nights ? add(day, -nights) : '', leave: day };
  // The weekend begins on Friday evening.
  if (weekend && (nights ?? 2) === 2 && !until && day > townDay())
    return { arrive: add(day, -1), leave: add(day, 1) };
  const count = nights ?? (tonight ? 1 : 0);
  return { arrive: day, leave: until ?? (count ? add(day, count) : undefined) };
}

/** How many they are; 0 where nobody has said it. */
export function nightCount(when: When): number {
  const { arrive, leave } = nightsOf(when);
  return when.days ?? when.nights ?? (arrive && leave ? daysBetween(arrive, leave) : 0);
}

/** On so many days, one after the other, something is needed that is lent by the day. */
export const dayCount = ({ days, day, until }: When): number =>
  days ?? (day && until ? daysBetween(day, until) + 1 : 1);
