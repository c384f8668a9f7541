import type { SentenceRead } from '../../../src/plan/trip/types';
import { add, daysBetween, weekdayOf } from '../../../src/shell/calendar/dates';

/** Reads from one sentence when somebody comes, with whom and for what. What it does not say is left out. */

const WORDS = 'one two three four five six seven eight nine ten eleven twelve'.split(' ');
const N = `(\\d+|an?|${WORDS.join('|')})`;

const number = (word = ''): number =>
  /^an?$/i.test(word) ? 1 : WORDS.indexOf(word.toLowerCase()) + 1 || Number(word);

/** The number that a pattern finds; `#` stands for it there. */
function count(text: string, ...patterns: string[]): number | undefined {
  for (const pattern of patterns) {
    const found = new RegExp(pattern.replace('#', N), 'i').exec(text)?.[1];
    if (found) return number(found);
  }
  return undefined;
}

// ---- who ----

const KIDS =
  '(?:small |little |young )?(?:kids?|child(?:ren)?|bab(?:y|ies)|toddlers?|bambini|kinder|enfants|watoto)';

function party(text: string): Pick<SentenceRead, 'people' | 'kids'> {
  const kids = count(text, `\\b# ${KIDS}\\b`);
  const adults = count(text, '\\b# (?:adults?|grown-ups?)\\b');
  const all = count(
    text,
    "\\b(?:we are|we’re|we're|we will be|party of|group of|family of|siamo|wir sind|nous sommes|tuko) #\\b(?! nights?| days?)",
    '\\b# (?:people|persons?|friends|guests|of us|persone|personen|personnes|watu)\\b',
  );
  // "We are two adults and two kids" are four.
  const people = Math.max(all ?? 0, adults ? adults + (kids ?? 0) : 0);
  if (people) return { people, kids };
  if (/\b(couple|honeymoon|my (wife|husband|girlfriend|boyfriend|partner) and (i|me))\b/i.test(text))
    return { people: 2 + (kids ?? 0), kids };
  return { people: /\b(alone|by myself|solo|just me)\b/i.test(text) ? 1 : undefined, kids };
}

// ---- money ----

const TIMES: Record<string, number> = { k: 1000, m: 1_000_000 };

function budget(text: string): number | undefined {
  const [, before, sign, after, other] =
    /(?:kes|ksh|kshs|shillings?)\.? ?([\d.,]*\d) ?([km]\b)?|([\d.,]*\d) ?([km]\b)? ?(?:kes|ksh|kshs|shillings?|bob)\b/i.exec(
      text,
    ) ?? [];
  const digits = before ?? after;
  if (!digits) return undefined;
  const times = TIMES[(sign ?? other)?.toLowerCase() ?? ''] ?? 1;
  // 1.5m is one and a half; in 80,000 and 80.000 the mark only groups.
  const amount = Number(digits.replace(/[.,](?=\d{3}\b)/g, '').replace(',', '.'));
  return Math.round(amount * times) || undefined;
}

// ---- when ----

const MONTHS = 'jan feb mar apr may jun jul aug sep oct nov dec'.split(' ');
const MONTH = `(${MONTHS.join('|')})[a-z]*`;
const DAY = '(\\d{1,2})(?:st|nd|rd|th)?';

/** The next time that a day of the year comes. */
function next(today: string, month: number, day: number): string {
  const date = `${String(month).padStart(2, '0')}-${String(day).padStart(2, '0')}`;
  const year = Number(today.slice(0, 4));
  const soon = `${year}-${date}`;
  return soon >= today ? soon : `${year + 1}-${date}`;
}

const monthOf = (name: string): number => MONTHS.indexOf(name.slice(0, 3).toLowerCase()) + 1;

/** Days as they are written: 2027-01-03, "3 January", "January 3rd", "28 to 31 December". */
function written(text: string, today: string): string[] {
  const exact = text.match(/\b20\d\d-\d\d-\d\d\b/g);
  if (exact) return exact;
  const span = new RegExp(`\\b${DAY} ?(?:-|–|to|until|till) ?${DAY} (?:of )?${MONTH}\\b`, 'i').exec(text);
  if (span) {
    const first = next(today, monthOf(span[3]!), Number(span[1]));
    return [first, next(first, monthOf(span[3]!), Number(span[2]))];
  }
  const each = new RegExp(`\\b${DAY} (?:of )?${MONTH}\\b|\\b${MONTH} ${DAY}\\b`, 'gi');
  const days: string[] = [];
  for (const [, day, month, other, late] of text.matchAll(each))
    days.push(next(days.at(-1) ?? today, monthOf(month ?? other!), Number(day ?? late)));
  return days;
}

/** Something that is celebrated: one comes a day before and leaves a day after it. */
interface Feast {
  title: string;
  starts: string;
  ends?: string;
}

const NAMED: [name: RegExp, month: number, day: number][] = [
  [/\bnew year|capodanno|silvester|neujahr|nouvel an|mwaka mpya/i, 12, 31],
  [/\bchristmas|\bxmas|natale|weihnacht|\bnoël|krismasi/i, 12, 25],
];

function celebrated(text: string, today: string, feasts: readonly Feast[]): Feast | undefined {
  const named = NAMED.find(([name]) => name.test(text));
  if (named) return { title: '', starts: next(today, named[1], named[2]) };
  return feasts.find(({ title }) => text.toLowerCase().includes(title.toLowerCase()));
}

const WEEKDAYS = 'mon tue wed thu fri sat sun'.split(' ');

/** Days of the week, each the next one after the one before: "from Monday", "Friday to Tuesday". */
function weekdays(text: string, today: string): string[] {
  const days: string[] = [];
  for (const [, name] of text.matchAll(/\b(mon|tues|wednes|thurs|fri|satur|sun)day\b/gi)) {
    const after = days.at(-1) ?? today;
    const ahead = (WEEKDAYS.indexOf(name!.slice(0, 3).toLowerCase()) - weekdayOf(after) + 7) % 7;
    days.push(add(after, ahead || 7));
  }
  return days;
}

const later = (a: string, b: string): string => (a > b ? a : b);

function nights(text: string): number | undefined {
  const weeks = count(text, '\\b# weeks?\\b');
  if (weeks) return weeks * 7;
  const days = count(text, '\\b# days?\\b');
  return count(text, '\\b# nights?\\b') ?? (days && Math.max(1, days - 1));
}

function dates(text: string, today: string, feasts: readonly Feast[]): Partial<SentenceRead> {
  const stay = nights(text);
  const [arrive, leave] = written(text, today);
  if (arrive) return { arrive, leave: leave && leave > arrive ? leave : undefined, nights: stay };
  const feast = celebrated(text, today, feasts);
  if (feast) {
    const from = later(today, add(feast.starts, -1));
    const until = add(feast.ends || feast.starts, 1);
    return { arrive: from, nights: stay ?? daysBetween(from, until) };
  }
  if (/\btomorrow\b/i.test(text)) return { arrive: add(today, 1), nights: stay };
  if (/\b(today|tonight)\b/i.test(text)) return { arrive: today, nights: stay };
  const [first, last] = weekdays(text, today);
  if (first) return { arrive: first, leave: last, nights: stay };
  const [monday, friday] = [7 - weekdayOf(today), (4 - weekdayOf(today) + 7) % 7];
  if (/\bnext week\b/i.test(text)) return { arrive: add(today, monday), nights: stay };
  if (/\bweekend\b/i.test(text)) return { arrive: add(today, friday), nights: stay ?? 2 };
  return { nights: stay };
}

// ---- where, how and what for ----

const first = <T>(text: string, table: readonly (readonly [RegExp, T])[]): T | undefined =>
  table.find(([words]) => words.test(text))?.[1];

const AREAS = [
  [/\bshela\b/i, 'Shela'],
  [/\bold town\b|\bzandrel town\b/i, 'Zandrel Old Town'],
  [/\bmanda\b(?! airport)/i, 'Manda'],
] as const;

const WAYS = [
  [/\b(mokowe|by road|by car|by bus|driving|drive)\b/i, 'road'],
  [/\b(fly|flying|flight|plane|airport)\b/i, 'fly'],
] as const;

const INTERESTS = [
  [/seafood|lobster|prawn/i, 'seafood'],
  [/\b(food|eat|cook|cooking)\b/i, 'food'],
  [/snorkel|diving|\breef/i, 'snorkelling'],
  [/\bsail|dhow/i, 'sailing'],
  [/\bfishing\b/i, 'fishing'],
  [/beach|swim/i, 'beach'],
  [/histor|cultur|museum|old town|heritage/i, 'history'],
  [/yoga|massage|\bspa\b|quiet/i, 'rest'],
  [/music|taarab|party|dancing/i, 'music'],
  [/\bshop|craft|basket/i, 'crafts'],
] as const;

export function readSentence(text: string, today: string, feasts: readonly Feast[] = []): SentenceRead {
  const interests = INTERESTS.filter(([words]) => words.test(text)).map(([, interest]) => interest);
  return {
    ...party(text),
    older:
      /\b((grand)?parents|grand(mother|father|ma|pa)|elderly|older people|seniors)\b/i.test(text) ||
      undefined,
    wheelchair: /wheelchair/i.test(text) || undefined,
    budget: budget(text),
    area: first(text, AREAS),
    by: first(text, WAYS),
    ...dates(text, today, feasts),
    interests: interests.length ? interests : undefined,
  };
}
