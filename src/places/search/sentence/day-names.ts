import { ENGLISH, MONTHS, WEEK } from './english-words';
import { slips } from './match';
import { isSmall } from './small-words';
import { THINGS } from './things';

/** Days as people type them in a hurry: "thurday", "sab sera", "mo-fr". */

/** What days are called, in full. */
const CALLED = [...ENGLISH].filter(
  ([word, day]) =>
    word.length > 5 && !word.includes(' ') && [...WEEK, ...MONTHS, 'tomorrow', 'tonight'].includes(day),
);

/** "Thurday" is a day, too; one that may be two of them is none that anybody can know. */
export function dayMeant(word: string): string | undefined {
  // "Freitags", "fridays".
  const one = ENGLISH.get(word.replace(/s$/, ''));
  if (one && WEEK.includes(one)) return one;
  if (word.length < 5 || THINGS.has(word) || isSmall(word)) return undefined;
  // Hardly anybody mistakes the ends of a word, and "montage" is no Monday.
  const days = CALLED.filter(
    ([day]) => day[0] === word[0] && day.at(-1) === word.at(-1) && slips(word, day) === 1,
  ).map(([, day]) => day);
  return new Set(days).size > 1 ? 'someday' : days[0];
}

const short = (before: string, letters: string, after = ''): RegExp =>
  new RegExp(`${before}\\b(${letters})\\b${after}`, 'g');
/** "Do" and "mi" are days in German only. */
const GERMAN = 'mo|di|mi|do|fr|sa';
const PART = 'morning|afternoon|evening|mattina|pomeriggio|sera|matin|midi|soir|apres|next|pross|proch';
/** Where a day stands in short: beside an hour or a time of the day, or after "from" and "until". */
const IN_SHORT = [
  // "So um 8" is "at about 8".
  short(
    '',
    GERMAN,
    '(?=\\.?(?:(?: um| ab| gegen)? \\d\\d?(?:[:.h]\\d\\d)?(?: ?[-–] ?\\d\\d?)? ?uhr| (?:fruh|vormittag|mittag|nachmittag|abend)))',
  ),
  short('(?<=\\b(?:ab|bis|nachsten|kommenden) )', `${GERMAN}|so`),
  short(
    '(?<!\\b(?:vue|de|la|en|al|sul) )',
    // Behind its day it is March.
    '(?!(?<=\\d(?:st|nd|rd|th|\\.)? )mar\\b)[a-z]{3,4}',
    `(?=\\.? (?:(?:at|alle|a|ore|h) ?\\d|\\d\\d? ?(?:h|am|pm)|\\d\\d?[:h]\\d|(?:${PART})))`,
  ),
  short('(?<=\\b(?:partir de|des|da|entro|by|until|till) )', '[a-z]{3,4}'),
];

/** "Merc" and "sam" stand for a day; "mit" and "con" are words of their own. */
const inFull = (short: string): string => FULL.get(short) ?? short;
const FULL = new Map<string, string>();
for (const [name, day] of ENGLISH)
  for (let length = 2; WEEK.includes(day) && length <= name.length; length++) {
    const short = name.slice(0, length);
    const own = ENGLISH.get(short) ?? '';
    const isDay = own === '' || MONTHS.includes(own) || WEEK.some(one => one.startsWith(own));
    if (!FULL.has(short) && (length > 2 ? isDay : /(?:tag|woch)$/.test(name))) FULL.set(short, day);
  }

/** "Fri-sun", "mo bis mi": two days beside each other are hardly anything else. */
const TWO_DAYS =
  /\b([a-z]{2,10})\.?( ?[-–/+&] ?| (?:to|till|a|au|bis|e|et|and|und|o|ou|or|oder) )([a-z]{2,10})\b/g;

function bothInFull(all: string, first: string, between: string, second: string): string {
  const days = [inFull(first), inFull(second)];
  // "Jeudi et mon mari", "donner à mon fils".
  const isMine = second === 'mon' && !/^(?:tue|wed|thu|fri|sat|sun)/.test(first);
  const isDays = !isMine && days.every(day => WEEK.includes(day));
  // In Kiswahili "au" is "or".
  const isFrench = between === ' au ' && first.endsWith('di');
  return isDays ? days.join(isFrench || /[-–]| a /.test(between) ? ' to ' : between) : all;
}

/** The text with whole English names for the days that stand in it in short. */
export const daysInFull = (text: string): string =>
  IN_SHORT.reduce((all, short) => all.replace(short, inFull), text.replace(TWO_DAYS, bothInFull));
