import { add, townDay } from '../../shell/calendar/dates';
import { V36_AREAS } from '../catalogue/area-names';
import { plain } from './letters';
import { spoken, telling } from './match';
import type { SearchQuery } from './types';

/** Reads a text as visitors and residents write it: "stay in Shela under 5,000", "samaki leo", "sail for 4 tomorrow". */

/** An amount: its thousands may stand apart, with exactly three digits each. */
const PRICE =
  /\b(?:under|below|max|chini ya|sotto(?: i)?|meno di|fino a|unter|bis|moins de|sous)\s+(?:kes\s*)?(\d{1,3}(?:[ ,.]\d{3}(?!\d))+|\d+)(k\b)?/i;

const CHEAP =
  /\b(?:cheap(?:est)?|budget|lowest|rahisi|bei nafuu|economic[oaie]|billige?[nrs]?|gunstige?[nrs]?|bon marche|(?:not|non|nicht|pas|si)(?: (?:too|so|very|troppo|zu|sehr|trop))? (?:expensive|car[oaie]|teuer|cher|ghali))\b/;

/** Whoever speaks has numbers in words: from one on, in each language. */
const COUNTED = [
  'one two three four five six seven eight nine ten',
  'mmoja wawili watatu wanne watano sita saba wanane tisa kumi',
  'uno due tre quattro cinque sei sette otto nove dieci',
  'eins zwei drei vier funf sechs sieben acht neun zehn',
  'un deux trois quatre cinq six sept huit neuf dix',
].flatMap(words => words.split(' '));
const NUMBER = `\\d{1,2}|${COUNTED.join('|')}`;
const numberOf = (said: string): number => Number(said) || (COUNTED.indexOf(said) % 10) + 1;

const COUNT = `\\d+|${COUNTED.join('|')}`;
const WEEKS = 'weeks?|months?|wiki|mwezi|miezi|settiman[ae]|mes[ei]|wochen?|monate?|semaines?|mois';
const NIGHTS = 'nights?|usiku|nott[ei]|nachte?|nuits?';
/** So long somebody sleeps here: "3 nights", "a week", "wiki mbili". */
const OVERNIGHT = new RegExp(
  `\\b(?:(?:${COUNT}) (?:${NIGHTS}|${WEEKS})|(?:an?|una?|eine?n?|une) (?:${NIGHTS}|${WEEKS})|(?:wiki|mwezi|miezi) (?:\\d+|moja|mmoja|mbili|miwili|tatu|mitatu))\\b`,
);

/** Days and hours are no people. */
const LASTING = new RegExp(
  `\\b(?:${COUNT}) (?:days?|hours?|siku|saa|giorn[oi]|or[ae]|tage?n?|stunden?|jours?|heures?)\\b`,
);

const DAYS = new RegExp(
  `\\b(?:${COUNT}) (?:days|siku|giorni|tagen?|jours)\\b|\\bsiku (?:mbili|tatu|nne|tano|sita|saba)\\b`,
);

/** Whether a text speaks of more than one day in town: "three days", "siku tatu", "a week". */
export const forDays = (typed: string): boolean =>
  [DAYS, OVERNIGHT].some(pattern => pattern.test(spoken(typed)));

/** They come along with the adults who were counted. */
const WITH_ADULTS = new RegExp(`adults.*?\\b(${NUMBER}) (?:kids?|child|children)\\b`);

const PERSONS = 'people|pax|persons?|watu|guests|adults|person[ea]|personen|leute|personnes?';
const PEOPLE = new RegExp(
  `\\b(?:kwa watu|for|kwa|watu|people|pax|of us|x|per|fur|pour) ?(${NUMBER})\\b(?: (?:${PERSONS})\\b)?|\\b(${NUMBER}) ?(?:${PERSONS})\\b`,
);

const TONIGHT = 'tonight|leo (?:usiku|jioni)|stasera|stanotte|heute (?:abend|nacht)|ce soir|cette nuit';
const TODAY = 'today|now|leo|oggi|heute|aujourdhui';
const TOMORROW = 'tomorrow|kesho|domani|morgen|demain';
/** The days of the week from Sunday on, in each language. */
const WEEK = [
  'sunday monday tuesday wednesday thursday friday saturday',
  'jumapili jumatatu jumanne jumatano alhamisi ijumaa jumamosi',
  'domenica lunedi martedi mercoledi giovedi venerdi sabato',
  'sonntag montag dienstag mittwoch donnerstag freitag samstag',
  'dimanche lundi mardi mercredi jeudi vendredi samedi',
].flatMap(days => days.split(' '));
const WEEKEND = 'weekend|wochenende|fine settimana|wikendi';
const DAY = new RegExp(`\\b(?:(${TONIGHT})|(${TODAY})|(${TOMORROW})|(${WEEK.join('|')}|${WEEKEND}))\\b`);

/** The day that a match of `DAY` means; a day of the week is the next one after today. */
function dayOf([, tonight, today, tomorrow, weekday]: RegExpExecArray): string {
  if (tonight || today) return townDay();
  if (tomorrow) return townDay(1);
  const from = new Date(`${townDay()}T12:00:00`).getDay();
  // The weekend begins on Saturday, and has begun on Sunday.
  if (!WEEK.includes(weekday!)) return add(townDay(), from ? 6 - from : 0);
  return add(townDay(), (((WEEK.indexOf(weekday!) % 7) - from + 6) % 7) + 1);
}

/** The months from January on, in each language; "May" is also a question. */
const MONTHS = [
  'january february march april may june july august september october november december',
  'januari februari machi aprili mei juni julai agosti septemba oktoba novemba desemba',
  'gennaio febbraio marzo aprile maggio giugno luglio agosto settembre ottobre novembre dicembre',
  'januar februar marz april mai juni juli august september oktober november dezember',
  'janvier fevrier mars avril mai juin juillet aout septembre octobre novembre decembre',
].flatMap(months => months.split(' '));
/** Whether a text in plain letters speaks of a month. */
export const namesMonth = (text: string): boolean => text.split(' ').some(word => MONTHS.includes(word));

const TH = '(?:st|nd|rd|th|er)?';
/** "3 January", "from the 3rd to the 6th of January", "January 3". */
const DATE = new RegExp(
  `\\b(\\d{1,2})${TH}(?: (?:[a-z]{1,5} ){0,2}\\d{1,2}${TH})? (?:of )?(${MONTHS.join('|')})\\b|\\b(${MONTHS.join('|')}) (\\d{1,2})${TH}(?: (?:to )?\\d{1,2}${TH})?\\b`,
);

/** The next day of that date; none when the month has no such day. */
function dateOf([, before, month, monthFirst, after]: RegExpExecArray): string | undefined {
  const year = Number(townDay().slice(0, 4));
  const two = (count: number): string => String(count).padStart(2, '0');
  const at = `${two((MONTHS.indexOf((month ?? monthFirst)!) % 12) + 1)}-${two(Number(before ?? after))}`;
  return [year, year + 1]
    .map(one => `${one}-${at}`)
    .find(day => day >= townDay() && new Date(`${day}T12:00Z`).toJSON()?.startsWith(day));
}

const WHEN = new RegExp(`(?:^|\\s+)(?:(?:on|this|next)\\s+)?${DAY.source}(?=\\s|$)`, 'i');

/** The day that stands in a text, and the text without it: "sail for 4 tomorrow". */
export function withoutDay(text: string): { text: string; day?: string } {
  const found = WHEN.exec(text);
  if (!found) return { text };
  const said = found.map(part => part?.toLowerCase()) as unknown as RegExpExecArray;
  return { text: text.replace(found[0], ''), day: dayOf(said) };
}

const AREAS = [...V36_AREAS, 'Mpeketoni', 'Hindi', 'Witu'].map(name => [name, plain(name)] as const);

export function v343Parse(typed: string): SearchQuery {
  const date = DATE.exec(spoken(typed));
  // "From the 3rd until the 6th" is no price.
  const price = date ? null : PRICE.exec(typed);
  const max = price ? Number(price[1]!.replace(/\D/g, '')) * (price[2] ? 1000 : 1) : 0;
  let rest = spoken(price ? typed.replace(price[0], ' ') : typed);
  const take = (pattern: RegExp): RegExpExecArray | null => {
    const found = pattern.exec(rest);
    rest = rest.replace(pattern, ' ').replace(/ +/g, ' ');
    return found;
  };
  const cheap = take(CHEAP) !== null;
  take(DATE);
  const overnight = take(OVERNIGHT) !== null;
  take(LASTING);
  const kids = WITH_ADULTS.exec(rest)?.[1];
  const people = take(PEOPLE);
  const day = take(DAY);
  const [area = '', named] = AREAS.find(([, name]) => ` ${rest} `.includes(` ${name} `)) ?? [];
  if (named) rest = ` ${rest} `.replace(` ${named} `, ' ');
  const words = telling(rest).filter(word => !/^\d+(?:am|pm|h|uhr)?$/.test(word));
  return {
    text: plain(typed),
    // Whoever says only how long they stay looks for a bed.
    words: overnight && !words.length ? ['stay'] : words,
    max,
    area,
    cheap,
    people: people ? numberOf((people[1] ?? people[2])!) + (kids ? numberOf(kids) : 0) : undefined,
    day: (date && dateOf(date)) ?? (day ? dayOf(day) : undefined),
    tonight: Boolean(day?.[1]),
  };
}
