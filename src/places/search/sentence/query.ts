import { townDay } from '../../../shell/calendar/dates';
import { V36_AREAS } from '../../catalogue/area-names';
import type { SearchQuery } from '../types';
import { amountIn, holdsFormer, strange } from './amounts';
import { phrasesIn, sentenceOf, take, taken, unread } from './in-english';
import { boundFor, fetchedAt, landingCalled } from './landings';
import { plain } from './letters';
import { qzMatch, telling } from './match';
import { agesIn, companyIn, partyIn } from './party';
import { asksForSomething, isAside, isSmall } from './small-words';
import { clauseOf, sumIn } from './sums';
import { TIE, thingMeant } from './things';
import { nightCount, type When, whenIn } from './when';

/**
 * Reads a sentence as visitors and residents write it: "stay in Shela under 5,000", "samaki leo", "sail for 4 on 2 Jan".
 * Whatever takes typed sentences asks here before it looks for anything.
 */

const CHEAP =
  /\b(?:cheap(?:er|est)?|budget|low cost|affordable|lowest|rahisi|economic[oaie]|billige?[nrs]?|gunstige?[nrs]?|preiswert\w*|bon marche|(?:not|non|nicht|pas|si)(?: (?:too|so|very|troppo|zu|sehr|trop))? (?:expensive|car[oaie]|teuer|cher(?:es?|s)?|ghali))\b/;

/** For how much a price is. */
const FOR_EACH = /\b(?:a|per|each|near the) (?:hour|day|night|week|month)\b/;

/** Times of the day say which of the things that answer comes first. */
const PART = /\b(?:morning|afternoon|evening|night)(?=s?\b)/;

/** So long nobody has said: only a trip with a night in it will do. */
const SEVERAL = /\bseveral days\b/;

const AREAS = [...V36_AREAS, 'Mpeketoni', 'Hindi', 'Witu'].map(
  // Whoever comes from there looks for nothing there.
  name => [name, new RegExp(`(?<!\\bfrom )\\b${plain(name)}\\b`)] as const,
);

/** Whether a word means one of these things, by its first name in `things.ts`. */
const calls = (word: string, ...things: readonly string[]): boolean =>
  things.includes(thingMeant(word)?.name ?? '');

/** What takes people and things somewhere. */
const takes = (word: string): boolean => calls(word, 'boat', 'taxi', 'carry', 'deliver');

const callsBed = (word: string): boolean => word !== '' && qzMatch('bed', word);

/** "What to do when it rains" asks for something to do, "what to do about a fever" for a doctor. */
function named(words: readonly string[], isParty: boolean): string[] {
  const isFree = (word: string): boolean => isAside(word) || calls(word, 'rain', 'alone');
  const others = words.filter(word => !calls(word, 'activity'));
  if (others.every(isFree) && others.some(word => calls(word, 'children', 'family'))) {
    // To do with children is what there is for them; in the rain that is too little, and "Kinder Regen" wants no roofer.
    if (!others.some(word => calls(word, 'rain'))) return others;
    return others.length < words.length ? [...words] : ['activity', ...words];
  }
  const things = words.filter(word => !asksForSomething(word));
  if (!things.every(isFree)) return things;
  // "Rainy day with two children": who they are has been read already, and "rain" by itself is the weather.
  const isWet = (isParty || words.length > 1) && words.some(word => calls(word, 'rain'));
  return isWet && others.length === words.length ? ['activity', ...words] : [...words];
}

/** When a text says that something is to be, and the text without that: "babysitter tomorrow 18:00 to 22:00". */
export function withoutTime(text: string): Pick<When, 'day' | 'time' | 'hours'> & { text: string } {
  const sentence = sentenceOf(text);
  const { day, time, early, hours } = whenIn(sentence, townDay());
  const isSaid = [day, time, early, hours].some(one => one !== undefined);
  return { text: isSaid ? unread(sentence).replaceAll(TIE, ' ') : text, day, time, hours };
}

/** "9:00 hrs", "0900 hours". */
const CLOCK_HOURS = /\b(\d\d?)[:.]?(\d\d) ?h(?:ou)?rs?\b/i;
/** It may be in the other half of the day. */
const BARE = /^\d\d?(?: ?[-–] ?\d\d?)?$/;

/** The hours in a field that asks for them: there "9" is one, and "9-11" are two. `early` may be in the evening, too. */
export function hoursTyped(typed: string): Pick<When, 'time' | 'early' | 'hours'> {
  const text = typed.trim().replace(CLOCK_HOURS, '$1:$2');
  // Beside a day numbers are hours.
  const read = (words: string): When => whenIn(sentenceOf(`tomorrow ${words}`), townDay());
  const found = read(text);
  const { time, early, hours } = found.time || found.early || found.hours ? found : read(`at ${text}`);
  if (BARE.test(text) && time && time < '12:00') return { early: time, hours };
  // "8:00" is in the morning, as the field shows it.
  return /\d:\d/.test(text) ? { time: time ?? early, hours } : { time, early, hours };
}

/** What a typed sentence asks for. */
export function v343Parse(typed: string, today = townDay()): SearchQuery {
  const sentence = sentenceOf(typed);
  // "Good evening" is no evening.
  take(sentence, /\bhello\b/);
  const ages = agesIn(sentence);
  const when = whenIn(sentence, today);
  const sum = sumIn(sentence);
  const sumFor = take(sentence, FOR_EACH) ? 'each' : sum.sumFor;
  const cheap = take(sentence, CHEAP) !== null;
  const party = partyIn(sentence, ages);
  const isLong = take(sentence, SEVERAL) !== null;
  const isHome = take(sentence, /\bhome\b/) !== null;
  const amount = amountIn(sentence);
  // "6 beds for 5 nights" are for six.
  if (!party.people && nightCount(when))
    party.people = amount.counts.find(({ noun }) => callsBed(noun))?.pieces;
  const unsure = party.people ? [] : [...strange(amount), ...companyIn(sentence)];
  const beside = taken(sentence);
  const [area = ''] = AREAS.find(([, name]) => take(sentence, name)) ?? [];
  const whole = telling(unread(sentence));
  const parts = isHome ? ['house'] : [];
  if (isLong || nightCount(when)) parts.push('overnight');
  for (let part = take(sentence, PART); part; part = take(sentence, PART)) parts.push(part[0]);
  const { groups, around } = phrasesIn(
    sentence,
    amount.counts.flatMap(({ noun, begins = noun }) => (holdsFormer(sentence, noun) ? [] : begins)),
  );
  const words = named([...new Set(telling(unread(sentence)))], party.people !== undefined).filter(
    word => !/^\d+(?:am|pm|h\d*|uhr)?$/.test(word),
  );
  // "À Shela" leads there where a boat is named, or nothing else.
  const isWay = !area || words.every(isAside) || words.some(takes);
  // "Boot zum Flughafen" is a boat: the airport says where it leads.
  const [bound, fetched] = [boundFor(typed, isWay), fetchedAt(typed)];
  const ends = new Set([bound, fetched].filter(Boolean));
  // Whoever says only how long they stay, and where, looks for a bed.
  const isBed = when.nights !== undefined && words.every(word => isSmall(word) || around.includes(word));
  return {
    ...when,
    ...party,
    ...amount,
    things: [...ages.told, ...amount.things],
    typed,
    text: plain(typed),
    words: isBed ? ['stay', ...around] : words.length ? words : whole,
    groups: groups
      .map(group => group.filter(word => !asksForSomething(word) || words.includes(word)))
      .filter(({ length }) => length),
    around: [...around, ...words.filter(word => ends.has(landingCalled(word)))],
    beside,
    unsure,
    parts,
    max: sum.max,
    sumAt: clauseOf(sentence, sum),
    sumFor,
    area,
    cheap,
    bound,
    fetched,
  };
}
