import { two } from '../../../shell/text/text';
import { CURRENCY, UNITS, WEEK } from './english-words';
import { countsThings, isThing, type Sentence, take, takeOut, typedAs } from './in-english';
import { meanings } from './match';
import { alsoCalled } from './things';

/** Hours of a sentence. */

export interface Hours {
  /** A time of the day, HH:MM. */
  time?: string;
  /** "At 7" may be this one, or in the evening. */
  early?: string;
  /** It has to be there or done by that day, or by that hour of it. */
  due?: 'day' | 'hour';
  /** Any later hour will do, too. */
  after?: boolean;
  /** It lasts so many hours. */
  hours?: number;
}

const PARTS = 'morning|afternoon|evening|night';
const MORE = '(?: and (?:a )?(?:half|quarter)| less quarter)?';
/** "7", "7h30", "7pm", "half past 7", "saa 3 morning" as it is said in Kiswahili. */
const CLOCK = `(?:saa \\d\\d?(?:h\\d\\d)?${MORE}(?: (?:${PARTS}))?|(?:${PARTS}) saa \\d\\d?${MORE}|(?:(?:half|quarter|(?<=\\bat )(?:5|10|20|25)) (?:to|past|before|after) |(?:5|10|20|25) past |half )?(?:[01]?\\d|2[0-4])(?:h\\d\\dh?|h)?(?: ?[ap]m| oclock)*${MORE}(?:(?: (?:in|of|at)(?: the)?)? (?:morning|afternoon|evening))?|noon)`;
/** What is counted is no hour, but in Kiswahili the number stands behind its word. */
const COUNTED = `(?:(?<=\\D|\\bsaa \\d\\d?)|(?! (?:${UNITS}|${CURRENCY}|hundred|thousand|each|per (?:people|night|day|hour|head|room))\\b))`;
/** "10 Uhr 20", "à 10 heures 20", "alle 10 e 20", "saa nne na dakika ishirini". */
const MINUTES = new RegExp(
  `\\b(?<hour>\\d\\d?)(?<mark>h(?: oclock)?| oclock|(?<=\\b(?:at|a|from|after|before) \\d\\d?) hour|(?<=\\b(?:at|from|after|before|saa) \\d\\d?) and) (?<minutes>[0-5]\\d|5)(?: minute)?\\b${COUNTED}`,
);
/** It says by itself that it is an hour. */
const IS_HOUR = /^(?:half|quarter|noon)| (?:past|after) |\dh|[ap]m|oclock|saa|morning|afternoon|evening/;

const SPAN = new RegExp(
  `(?<!\\b(?:for|per|under|size|with|we are|hundred|thousand|at(?= (?:5|10|20|25) to)) )\\b(?:(?<open>from|between|in) (?:the )?)?(?<first>${CLOCK}) (?<join>to|and|a|at) (?:the )?(?<last>${CLOCK})\\b(?:(?<=\\b(?:1[3-9]|2\\d) to 2\\d)|${COUNTED})`,
);
const ONE = new RegExp(
  `\\b(?:(?:at|(?<!ta(?:ble|volo) )from|after|before|near|(?<!for )(?:about|around)) (?:the )?(?<bare>${CLOCK})|(?:at|a|before) (?<french>\\d\\d?) hour${MORE}|(?<alone>${CLOCK}))\\b${COUNTED}`,
  'g',
);

/**
 * Who wants one at eight comes in the evening, unless it is broken or in a café. Nobody sits down at 23:00, and who counts to
 * 24 ("9h", "9 Uhr") is there at nine.
 */
const TABLE = /^(?!.*\bat (?:11 |(?:9|1\d)h)).*\b(?:table|tavolo|tisch|meza)\b/;

/** In which half of the day it is, as far as the sentence tells. */
function halfOf(english: string, { said }: Sentence): 'early' | 'late' | 'today' | undefined {
  const speaksOf = (...things: string[]): boolean =>
    said.some(([word]) => [...meanings(word), ...alsoCalled(word)].some(one => things.includes(one)));
  if (/\b(?:tonight|evening|afternoon|(?<!(?:a|per|each|the|day and) )nights?)\b/.test(english))
    return 'late';
  if (/\bmorning\b/.test(english) || speaksOf('breakfast')) return 'early';
  if (speaksOf('dinner', 'sunset') || (TABLE.test(english) && !speaksOf('lunch', 'repair', 'cafe')))
    return 'late';
  return /\btoday\b/.test(english) ? 'today' : undefined;
}

export const TONIGHT = /\b(?:tonight|this night)\b/;
const NIGHT_NAMED = new RegExp(`\\b(?:tonight|(?:tomorrow|${WEEK.join('|')}) night)\\b`);
/** "At 3 at night", "um 3 nachts", "di notte alle 3"; "two nights from 3" and "5000 a night" say nothing of the hour. */
const NIGHT_BEHIND = /^(?: (?:in|of|at|the))* nights?\b/;
const NIGHT_BEFORE = /(?<!(?:\d|a|per|each|for the|day and) )\bnights? (?:a )?$/;

/** Until which hour it is night there, if it is: "tonight at 5" is in the evening, "at 5 at night" is not. */
function dawnOf(whole: string, before = '', behind = ''): number {
  if (/\bthis night\b/.test(whole) || NIGHT_BEHIND.test(behind) || NIGHT_BEFORE.test(before)) return 6;
  return NIGHT_NAMED.test(whole) ? 5 : 0;
}

const DAY = 24 * 60;
const NOON = DAY / 2;
const SHIFTS = { 'half to': -30, 'quarter to': -15, 'less quarter': -15, half: 30, quarter: 15 };

interface Moment {
  /** Since midnight. */
  at: number;
  /** It is in no other half of the day. */
  sure: boolean;
}

/** In Kiswahili the first hour begins at seven. */
function saaOf(hour: number, text: string): number {
  const at = (hour % 12) + 6;
  if (/night|evening|afternoon/.test(text)) return text.includes('night') || at < 12 ? at + 12 : at;
  return text.includes('morning') ? at % 12 : at;
}

function momentOf(text: string, half: ReturnType<typeof halfOf>, dawn = 0): Moment {
  const [, hour = '12', minutes = '0'] =
    /(\d\d?)(?!\d)(?:h(\d\d))?(?! (?:to|past|before|after)\b)/.exec(text) ?? [];
  const [, few = 0, way] = /^(\d+) (to|past|before|after) /.exec(text) ?? [];
  const more = Object.entries(SHIFTS).find(([words]) => text.includes(words))?.[1] ?? 0;
  const shift = more + (way === 'to' || way === 'before' ? -few : Number(few));
  const moment = (hours: number, sure: boolean): Moment => ({
    at: (hours * 60 + Number(minutes) + shift + DAY) % DAY,
    sure,
  });
  if (text.includes('saa')) {
    const late = dawn === 6 ? 'night' : 'evening';
    const part = half === 'late' && !text.includes('morning') ? `${text} ${late}` : text;
    const saa = saaOf(Number(hour), part);
    const at = half === 'today' && saa < 7 && !/[a-z]{5}/.test(text) ? saa + 12 : saa;
    return moment(at, half !== undefined || at > 12 || /[a-z]{5}/.test(text));
  }
  const said = Number(hour) % 24;
  const isNight = said < dawn || (dawn > 0 && said === 12);
  if (hour === '24' || (isNight && !/[ap]m|noon|morning|evening/.test(text))) return moment(said % 12, true);
  const isMorning = /am|morning/.test(text) || (half === 'early' && !/pm|noon|evening/.test(text));
  const isLate = !isMorning && (half === 'late' || /pm|afternoon|evening/.test(text));
  if (isLate && said < 12) return moment(said + 12, true);
  // Nobody begins at two at night, hardly anybody at ten, and today the early hours are over.
  if (!isMorning && said > 0 && said < (half === 'today' ? 7 : 4)) return moment(said + 12, true);
  // "À 4h" may be in the afternoon, too.
  return moment(said, isMorning || said >= 9 || said === 0 || (said > 5 && /\dh(?!\d)/.test(text)));
}

const clock = (at: number): string => `${two(Math.floor(at / 60))}:${two(at % 60)}`;
const begins = ({ at, sure }: Moment): Hours => (sure ? { time: clock(at) } : { early: clock(at) });

/** "From 7 to 11" begins at seven, and lasts four hours. */
function lasting(first: Moment, last: Moment): Hours {
  const end = last.at === 0 || (last.at === NOON && first.at >= NOON) ? DAY : last.at;
  // "7 to midnight" and "6 to 10pm" begin in the evening, "10 to 2" ends after noon.
  const isLate = !first.sure && last.sure && first.at < NOON && first.at + NOON < end;
  const from = isLate ? first.at + NOON : first.at;
  const next = end > from ? end : end + (last.sure && first.sure ? DAY : NOON);
  // "22:00–06:00" ends in the morning.
  const later = next > from ? next : next + NOON;
  // "From 20 to 2" ends at night.
  const until = later - from > 14 * 60 ? later - NOON : later;
  // Hardly anybody stays from eight in the evening until four.
  const isLong = until - from >= 8 * 60 && until <= 20 * 60;
  const sure = first.sure || isLong || (last.sure && (isLate || end > NOON || from >= 8 * 60));
  return { ...begins({ at: from, sure }), hours: Math.ceil((until - from) / 60) % 24 || undefined };
}

/** Alone, two numbers are hours only where they are put so, or beside a day. */
function isSpan(sentence: Sentence, found: RegExpExecArray, isDayNamed: boolean): boolean {
  const { open, first = '', join, last = '' } = found.groups!;
  if (join === 'and' && (!open || open === 'from')) return false;
  if (join === 'a' && !open && !IS_HOUR.test(last)) return false;
  if (IS_HOUR.test(first) || IS_HOUR.test(last)) return true;
  return isDayNamed && (open !== undefined || (join === 'to' && !countsThings(sentence, found)));
}

const PART_BEFORE = /\b(?:tonight|this night|morning|afternoon|evening) $/;
/** Numbers behind these are no hours. */
const COUNTS = /\b(?:for|per|we are|we|with|litre|kilo|dozen|people|child|adult) $/;

/** The minutes behind an hour belong to it, unless they count something: "at 9 and 10" are two hours, in Italian it is one. */
function joinMinutes(sentence: Sentence): void {
  const found = MINUTES.exec(sentence.english);
  if (!found || isThing(sentence, found)) return;
  const { hour, mark = '', minutes } = found.groups!;
  if (mark.endsWith('and') && !/ e | dakika /.test(typedAs(sentence, found))) return;
  const clock = `${hour}h${minutes!.padStart(2, '0')}${mark.endsWith('and') ? '' : 'h'}`;
  const { index, 0: read, input } = found;
  sentence.english = `${input.slice(0, index)}${clock.padEnd(read.length, '·').slice(0, read.length)}${input.slice(index + read.length)}`;
}

/** When it begins, and how long it lasts. */
export function hoursIn(sentence: Sentence, whole: string, isDayNamed: boolean): Hours {
  if (!/\d|noon/.test(sentence.english)) return {};
  joinMinutes(sentence);
  const half = halfOf(whole, sentence);
  const span = SPAN.exec(sentence.english);
  if (span && isSpan(sentence, span, isDayNamed)) {
    take(sentence, SPAN);
    const dawn = dawnOf(whole);
    const last = momentOf(span.groups!.last!, half, dawn);
    // "Tonight from 4 to 8" begins in the afternoon.
    const isNight = last.at > 0 && last.at < dawn * 60;
    return lasting(momentOf(span.groups!.first!, half, isNight ? dawn : 0), last);
  }
  const moments: Moment[] = [];
  let due = false;
  let after = false;
  for (const found of sentence.english.matchAll(ONE)) {
    const { 0: all, index, groups } = found;
    const { bare, french, alone = '' } = groups!;
    const before = whole.slice(0, index);
    const isMarked = bare || french || IS_HOUR.test(alone);
    // "Tonight 8".
    if (!isMarked && !PART_BEFORE.test(before)) continue;
    // "From 3 friends", "tomorrow morning 6 eggs".
    if ((/^(?!at|saa)[a-z]+ \d+$/.test(all) || /^\d+$/.test(alone)) && isThing(sentence, found)) continue;
    // "Sail for 2 in the morning".
    if (/^\d+(?: (?!oclock)[a-z ]{5,})?$/.test(alone) && COUNTS.test(before)) continue;
    // "One morning".
    if (/^1 [a-z]{5,}$/.test(alone)) continue;
    // "Massage ya saa moja" lasts so long.
    if (/^saa \d+$/.test(alone) && (moments.length || before.endsWith('of '))) continue;
    due ||= /^(?:near|before) /.test(all) || /\b(?:to|under) $/.test(before);
    takeOut(sentence, found);
    after ||= /^(?:after|from) /.test(all);
    // Whoever is free after five is so in the evening.
    const by = half ?? (/^(?:after|before) /.test(all) ? 'today' : undefined);
    const text = bare ?? (french ? all.replace(' hour', 'h').replace(/^at? /, '') : alone);
    moments.push(momentOf(text, by, dawnOf(whole, before, whole.slice(index + all.length))));
  }
  const [first] = moments;
  // Of several hours nobody can know which one is meant.
  return first && moments.every(({ at }) => at === first.at)
    ? { ...begins(first), due: due ? 'hour' : undefined, after: after || undefined }
    : {};
}
