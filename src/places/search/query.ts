import { add, townDay } from '../../shell/calendar/dates';
import { V36_AREAS } from '../catalogue/area-names';
import { plain } from './letters';
import { telling } from './match';
import type { SearchQuery } from './types';

/** Reads a text as visitors and residents write it: "stay in Shela under 5,000", "samaki leo", "sail for 4 tomorrow". */

/** An amount: its thousands may stand apart, with exactly three digits each. */
const PRICE = /\b(?:under|below|max|chini ya)\s+(?:kes\s*)?(\d{1,3}(?:[ ,.]\d{3}(?!\d))+|\d+)(k\b)?/i;

const CHEAP = /\b(?:cheap(?:est)?|budget|lowest|rahisi|bei nafuu)\b/;

/** Nights, days and hours are no people. */
const LASTING = /\b\d+ (?:nights?|days?|hours?|siku|usiku|saa)\b/;
const PEOPLE =
  /\b(?:for|kwa|watu|people|pax|of us|x) ?(\d{1,2})\b(?: (?:people|pax|persons|watu|guests|adults)\b)?|\b(\d{1,2}) ?(?:people|pax|persons|watu|guests|adults)\b/;

const WEEK = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'];
const DAY = new RegExp(`\\b(?:(today|tonight|now|leo)|(tomorrow|kesho)|(${WEEK.join('|')}))\\b`);

/** The day that a match of `DAY` means; a day of the week is the next one after today. */
function dayOf([, today, tomorrow, weekday]: RegExpExecArray): string {
  if (today) return townDay();
  if (tomorrow) return townDay(1);
  const from = new Date(`${townDay()}T12:00:00`).getDay();
  return add(townDay(), ((WEEK.indexOf(weekday!) - from + 6) % 7) + 1);
}

const AREAS = [...V36_AREAS, 'Mpeketoni', 'Hindi', 'Witu'].map(name => [name, plain(name)] as const);

export function v343Parse(typed: string): SearchQuery {
  const price = PRICE.exec(typed);
  const max = price ? Number(price[1]!.replace(/\D/g, '')) * (price[2] ? 1000 : 1) : 0;
  let rest = plain(price ? typed.replace(price[0], ' ') : typed);
  const take = (pattern: RegExp): RegExpExecArray | null => {
    const found = pattern.exec(rest);
    rest = rest.replace(pattern, ' ');
    return found;
  };
  const cheap = take(CHEAP) !== null;
  take(LASTING);
  const people = take(PEOPLE);
  const day = take(DAY);
  const [area = '', words] = AREAS.find(([, name]) => ` ${rest} `.includes(` ${name} `)) ?? [];
  if (words) rest = ` ${rest} `.replace(` ${words} `, ' ');
  return {
    text: plain(typed),
    words: telling(rest).filter(word => !/^\d+$/.test(word)),
    max,
    area,
    cheap,
    people: people ? Number(people[1] ?? people[2]) : undefined,
    day: day ? dayOf(day) : undefined,
  };
}
