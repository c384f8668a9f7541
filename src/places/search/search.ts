import { add } from '../../shell/calendar/dates';
import { eachOnce, walkCands } from '../../town/walking/walk-search';
import { atTable, forSale, isCooked, soldOut } from '../catalogue/buying';
import { v30Item } from '../catalogue/find';
import { servesTonight } from '../catalogue/opening-shown';
import { providerOf } from '../catalogue/providers';
import { isGone } from '../catalogue/start-times';
import { V341_N } from '../categories/category-names';
import { inArea, qzfOn, v331Pass } from '../feed/filter';
import { groupBy } from '../feed/group-by';
import { quantityOf, sleepsAll } from '../prices/price';
import type { CatalogueItem, FeedEntry } from '../types';
import { askedFor, costsAtMost, costsOver } from './asked-price';
import { groupNames } from './findables';
import { landingCalled } from './landings';
import { inBoth, plain } from './letters';
import { BEGINS, isForm, type Likeness, likeness, meanings, otherWordFor, SAME, SLIP, slips } from './match';
import { OTHER_WORDS } from './other-words';
import { v343Parse } from './query';
import { isSmall } from './small-words';
import { asSuggested } from './suggest';
import type { FoundEvent, FoundPlace, SearchHits, SearchQuery, SearchSection } from './types';
import { INDEX, type Indexed, ofIndex } from './word-index';

/** From a text to what it finds. */

// ---- one word ----

/** How well each thing answers a typed word, and what was searched when nothing answers it as it stands. */
interface Answers {
  scores: Uint8Array;
  meant?: string;
}

/** A text grows by a letter at a time: its other words have been looked up before. */
const known = new Map<string, Answers>();
let turn = -1;
const MOST_KNOWN = 40;

function answersTo(typed: string): Answers {
  if (turn !== INDEX.turn || known.size > MOST_KNOWN) known.clear();
  turn = INDEX.turn;
  let answers = known.get(typed);
  if (!answers) {
    const { fits, meant } = lookUp(typed);
    answers = { scores: Uint8Array.from(INDEX.things, thing => wordScore(thing, fits)), meant };
    known.set(typed, answers);
  }
  return answers;
}

/** How well each word of the index answers the typed one. */
interface Fits {
  fits: Uint8Array;
  meant?: string;
}

function lookUp(typed: string): Fits {
  const english = OTHER_WORDS.get(typed) ?? OTHER_WORDS.get(typed.replace(/s$/, ''));
  // A word of another language is whole: "choo" is not the beginning of "choose".
  if (english?.length) return { fits: fitsOf(english, BEGINS, fitsOf([typed], SAME)) };
  const fits = fitsOf([typed]);
  if (english || fits.some(one => one >= BEGINS)) return { fits };
  const meant = otherWordFor(typed);
  if (!meant) return forgiving(typed, fits);
  return { ...lookUp(meant), meant: isForm(typed, meant) ? undefined : meant };
}

/** What the town has a word of its own for: whoever wants fish does not want to go fishing. */
const isOwn = (word: string): boolean => OTHER_WORDS.get(word)?.length === 0;

/** The best that each word of the index answers some words, where that is at least so well. */
function fitsOf(
  words: readonly string[],
  least: Likeness = SLIP,
  fits: Uint8Array = new Uint8Array(INDEX.words.length),
): Uint8Array {
  for (const typed of words)
    for (let at = 0; at < fits.length; at++) {
      const fit = INDEX.said[at] ? likeness(typed, INDEX.words[at]!) : 0;
      if (fit < least || fit <= fits[at]!) continue;
      if (fit === SAME || !isOwn(typed) || !isOwn(INDEX.words[at]!)) fits[at] = fit;
    }
  return fits;
}

/** What people name things by is the fewest slips away; the one that is said most was meant. */
function forgiving(typed: string, fits: Uint8Array): Fits {
  const far = INDEX.words.map((word, at) =>
    INDEX.called[at] && !isSmall(word) ? slips(typed, word) : undefined,
  );
  const fewest = Math.min(...far.flatMap(count => count ?? []));
  const nearest = far.flatMap((count, at) => (count === fewest ? at : []));
  for (const at of nearest) fits[at] ||= SLIP;
  const [most] = nearest.sort((a, b) => INDEX.said[b]! - INDEX.said[a]!);
  if (most === undefined) return { fits };
  const meant = INDEX.words[most]!;
  const alike = fitsOf([meant]);
  return { fits: fits.map((fit, at) => Math.max(fit, alike[at]!)), meant };
}

/** "Goat pilau" is pilau, and "Pilau masala" is not. */
const ITSELF = 4;

/** A word weighs most in a name, hardly less in what the thing is, and little in what is said about it. */
function wordScore({ words, ends: [name, kind], itself }: Indexed, fits: Uint8Array): number {
  const best = [0, 0, 0];
  for (let at = 0; at < words.length; at++) {
    const fit = fits[words[at]!]!;
    const part = at < name ? 0 : at < kind ? 1 : 2;
    if (fit > best[part]!) best[part] = fit;
  }
  return 4 * best[0]! + 3 * best[1]! + best[2]! + (fits[itself]! >= BEGINS ? ITSELF : 0);
}

// ---- one thing ----

/** Whoever asks for a kind of thing wants one that can be had; a place of such a name comes after it. */
const PLACE = 9;

const WHOLE_NAME = 100;

/** Whoever types a name is after that thing, whatever else its words may mean. */
function nameScore({ name }: Indexed, text: string): number {
  if (name === text) return WHOLE_NAME;
  if (text.length < 2 || !name.includes(text)) return 0;
  if (name.startsWith(text) || ` ${name} `.includes(` ${text} `)) return 8;
  return name.includes(` ${text}`) ? 4 : 0;
}

const IN_AREA = 12;

/** Whether one area lies in another, by both names. */
const lies = new Map<string, boolean>();

function areaScore({ area, name }: Indexed, asked: string): number {
  const both = `${area} in ${asked}`;
  let here = lies.get(both);
  if (here === undefined) {
    here = inArea(area, asked) || ` ${plain(area)} `.includes(` ${plain(asked)} `);
    lies.set(both, here);
  }
  // A boat "to Shela" leads there, wherever it starts.
  if (here || name.includes(`to ${plain(asked)}`)) return IN_AREA;
  return name.includes(plain(asked)) ? IN_AREA / 3 : 0;
}

interface Found {
  thing: Indexed;
  score: number;
  /** So much of what was asked it does not answer. */
  lacks: number;
  /** It answers by its name or by what it is, and not only by what is said about it. */
  firm: boolean;
  /** It would answer, and goes another way. */
  astray: boolean;
  /** How far it costs more in all than was said. */
  over: number;
}

/** Who comes on a day, or with others, wants to do something before they buy anything. */
const FOR_THEM = 12;
const GOODS = ['shop', 'mkt', 'prop', 'bsale', 'farm'];

/** What can be booked here and holds everybody comes before what else answers; who names nights wants a bed. */
function suits(item: CatalogueItem | undefined, group: string, query: SearchQuery): number {
  const { people = 0, day, nights, until, time } = query;
  if (!item || GOODS.includes(group) || !(people || day || nights)) return 0;
  // A party that is out together has no lunch box brought.
  const isBrought = people > 0 && isCooked(item);
  const canBe = forSale(item) && !isBrought && sleepsAll(item, people) && (!until || group === 'stay');
  // Who names an hour, or how many eat, wants a table, and no café for a juice.
  const sits = atTable(item) && item.k6 !== 'food.cafe' && Boolean(people || time);
  return (canBe ? FOR_THEM : 0) + (sits ? ITS_TIME : 0);
}

/** So much less does it answer that costs twice as much as was said, and as much again where even one is too dear. */
const TWICE = 24;

/** What speaks of the time of day that was named comes before what else answers. */
const ITS_TIME = 2;

/** What says where it leads leads nowhere else; a boat that is called by a jetty, or lies there, comes from it. */
function leadsElsewhere({ name, group, area }: Indexed, bound?: string): boolean {
  if (!bound) return false;
  const [from, to] = name.split(' to ');
  const named = (text: string): boolean => text.split(' ').some(word => landingCalled(word) === bound);
  return to ? !named(to) : group === 'boats' && named(`${from} ${plain(area)}`);
}

/** An event has days of its own; the weekend has two. */
function isOn({ days: [first, last] }: FoundEvent, { day, until, weekend }: SearchQuery): boolean {
  return !day || (first <= (until ?? (weekend ? add(day, 1) : day)) && last >= day);
}

/** What a thing scores, given its place in the index. */
function rated(
  at: number,
  query: SearchQuery,
  answers: readonly Answers[],
  parts: readonly Answers[] = [],
): Found | undefined {
  const thing = INDEX.things[at]!;
  const { text, max, area, cheap } = query;
  const { entry } = thing;
  // What costs a little more than was said still comes near, and twice as much does not.
  if ((max || cheap) && !(thing.price > 0 && thing.price < (2 * max || Number.POSITIVE_INFINITY)))
    return undefined;
  const item = entry?.t === 'item' ? v30Item(entry.id) : undefined;
  let score = area ? areaScore(thing, area) : 0;
  let lacks = area && !score ? 1 : 0;
  if (thing.event && !isOn(thing.event, query)) lacks++;
  const astray = leadsElsewhere(thing, query.bound);
  if (astray) lacks++;
  // A dish is not sold by the kilo.
  if (/kilo|litre/.test(query.measure ?? '') && item && (isCooked(item) || atTable(item))) lacks++;
  let firm = true;
  for (const { scores } of answers) {
    score += scores[at]!;
    firm &&= scores[at]! > SAME;
    if (!scores[at]) lacks++;
  }
  const asked = answers.length + Number(area !== '');
  const named = nameScore(thing, text);
  if (!named && (asked ? !score : !max && !cheap)) return undefined;
  if (parts.some(({ scores }) => scores[at])) score += ITS_TIME;
  const over = item ? costsOver(item, query) : 0;
  const oneOver = item && !costsAtMost(item, query) ? 1 : 0;
  score += suits(item, thing.group, query) - TWICE * (Math.min(1, over) + oneOver);
  const capped = (thing.place || thing.event) && named < WHOLE_NAME;
  return {
    thing,
    score: capped ? Math.min(score + named, PLACE * asked) : score + named,
    lacks: named ? 0 : lacks,
    firm: firm || named > 0,
    astray,
    over,
  };
}

// ---- all of it ----

const passes = ({ thing: { entry } }: Found): boolean => !entry || v331Pass(entry);

/** What answers a text, the best first; when nothing answers all of it, what answers most. */
function bestFirst(some: readonly Found[]): Found[] {
  const least = Math.min(...some.map(({ lacks }) => lacks));
  return some
    .filter(({ lacks }) => lacks === least)
    .sort((a, b) => b.score - a.score || b.thing.s - a.thing.s);
}

const shareThing = ({ scores: a }: Answers, { scores: b }: Answers): boolean =>
  a.some((score, at) => score && b[at]);

/** What each word finds. A correction that leads away from the words that were found as typed is none. */
function answersOf(query: SearchQuery): Answers[] {
  const all = query.words.map(answersTo);
  const sure = all.filter(({ meant, scores }) => !meant && scores.some(Boolean));
  return all.map(one =>
    one.meant && sure.length && !sure.some(other => shareThing(one, other))
      ? { scores: new Uint8Array(INDEX.things.length) }
      : one,
  );
}

const CALLED = 'house|lane|no|number|nyumba|casa|vicolo|haus|gasse|maison|ruelle';
/** The number of a house or lane, with what is said before it: "S123", "house s 123", "no. 12". */
const NUMBER = new RegExp(`\\b(?:(?:${CALLED}) )*(?:([a-z]{1,2}) ?)?(\\d{1,5})\\b`);

/** Houses and lanes by their numbers; a number without a letter is one only by itself. */
function numbered(text: string): FoundPlace[] {
  const [said, letters, digits] = NUMBER.exec(text) ?? [];
  if (letters) return walkCands(letters + digits, 4);
  if (!digits || said !== text) return [];
  const printed = INDEX.things.flatMap(({ place }) => (place?.no === Number(digits) ? place : []));
  return [...walkCands(`s${digits}`, 4), ...walkCands(`l${digits}`, 4), ...printed];
}

/** Its business has closed before the evening. */
function isShut({ entry }: Indexed): boolean {
  const slug = entry?.t === 'item' ? v30Item(entry.id)?.shop?.slug : entry?.id;
  const shop = providerOf(slug ?? '');
  return shop !== undefined && !servesTonight(shop);
}

/** What was asked for of a listing: so many, on that day. */
export function wishedFor(item: CatalogueItem, query: SearchQuery) {
  const { date: day = '', ...party } = askedFor(query, item);
  return { item, day, qty: quantityOf(item, party), time: item.cat === 'stay' ? undefined : query.time };
}

/** Why it cannot be had then, as far as the town has said; nothing when it can. */
export function whyGone(id: string, query?: SearchQuery): 'sold out' | 'taken' | undefined {
  const item = v30Item(id);
  if (!item) return undefined;
  if (soldOut(item)) return 'sold out';
  if (!query?.day) return undefined;
  const { day, time, qty } = wishedFor(item, query);
  return day && isGone(item, day, time, qty) ? 'taken' : undefined;
}

function sectionsOf(found: readonly Found[], houses: FoundPlace[], query: SearchQuery): SearchSection[] {
  const { cheap, tonight } = query;
  const isGone = ({ entry }: Indexed): boolean =>
    entry?.t === 'item' && whyGone(entry.id, query) !== undefined;
  const groups = groupBy(found, ({ thing }) => thing.group);
  const places = houses.length ? [['places', groups.get('places') ?? []] as const] : [];
  return [...new Map([...places, ...groups])].map(([key, members]): SearchSection => {
    const things = members.map(({ thing }) => thing);
    if (cheap) things.sort((a, b) => a.price - b.price);
    if (tonight) things.sort((a, b) => Number(isShut(a)) - Number(isShut(b)));
    const gone = new Set(things.filter(isGone));
    things.sort((a, b) => Number(gone.has(a)) - Number(gone.has(b)));
    if (key === 'places') return { key, places: eachOnce([...houses, ...things.map(({ place }) => place!)]) };
    if (key === 'people') return { key, people: things.map(({ person }) => person!) };
    if (key === 'events') return { key, events: things.map(({ event }) => event!) };
    return { key: key as 'businesses', entries: things.map(({ entry }) => entry!) };
  });
}

/** Categories and screens that fit well; a group of that name in another category is not worth leaving for. */
function waysOf(found: readonly Found[]): Found[] {
  const best = Math.max(...found.map(({ score }) => score));
  return found.filter(({ score }) => score * 2 > best).sort((a, b) => b.score - a.score);
}

const isWay = ({ category, screen }: Indexed): boolean => Boolean(category || screen);

/** Whoever names a category or one of its groups wants what it holds before what only speaks of it. */
const ITS_CATEGORY = 26;
const ITS_GROUP = 18;

const categoryWords = ofIndex(() =>
  Object.entries(V341_N).map(([key, name]) => ({
    key,
    name: plain(inBoth(name)).split(' '),
    // The shelves of the shop are called as its sellers are: whoever asks for a pharmacy wants to go there.
    groups: key === 'shop' ? [] : plain(groupNames(key)).split(' '),
  })),
);

function preferNamed(some: readonly Found[], words: readonly string[]): void {
  const meant = words.flatMap(meanings);
  const names = (parts: string[]): boolean =>
    parts.some(part => meant.some(word => likeness(word, part) === SAME));
  const more = new Map(
    categoryWords().map(({ key, name, groups }) => [
      key as string,
      names(name) ? ITS_CATEGORY : names(groups) ? ITS_GROUP : 0,
    ]),
  );
  for (const one of some) one.score += more.get(one.thing.group) ?? 0;
}

/** Everything that a text finds, in sections. */
export function search(typed: string): SearchHits {
  const asked = v343Parse(asSuggested(typed));
  const houses = numbered(asked.text);
  // What is said of a house that is found is looked for nowhere else.
  const said = houses.length ? NUMBER.exec(asked.text)![0].split(' ') : [];
  const query = { ...asked, words: asked.words.filter(word => !said.includes(word)) };
  const answers = answersOf(query);
  const parts = [...query.parts, ...(query.along ?? []), query.measure ?? []].flat().map(answersTo);
  // A category has neither a price nor a place.
  const plainly = { ...query, max: 0, area: '', cheap: false };
  const some: Found[] = [];
  for (let at = 0; at < INDEX.things.length; at++) {
    const one = rated(at, isWay(INDEX.things[at]!) ? plainly : query, answers, parts);
    if (one) some.push(one);
  }
  preferNamed(some, query.words);
  const ways = waysOf(some.filter(({ thing, lacks }) => isWay(thing) && !lacks));
  const things = bestFirst(some.filter(({ thing }) => !isWay(thing)));
  // Beside a screen that answers, what only speaks of it in passing has nothing to say; nor does a screen that does so.
  const answered = ways.some(({ thing, firm }) => thing.screen && firm);
  const all = answered ? things.filter(({ firm, lacks }) => firm && !lacks) : things;
  const passed = qzfOn() ? all.filter(passes) : all;
  const [first] = passed;
  // Where something can be had for the sum, nothing dearer is shown.
  const found = first?.over ? passed : passed.filter(({ over }) => !over);
  // Where boats only come from there, there may be another way.
  const isBoat = ({ thing }: Found): boolean => thing.group === 'boats';
  const astray =
    first && !isBoat(first) && some.some(one => one.astray && isBoat(one) && one.score > first.score);
  const isTitle = query.text.includes(' ') && ` ${found[0]?.thing.name} `.includes(` ${query.text} `);
  return {
    query,
    cats: ways.flatMap(({ thing: { category } }) => category ?? []),
    screens: ways.flatMap(({ thing: { screen } }) => (screen ? [screen] : [])),
    sections: sectionsOf(found, houses, query),
    fixed: answers.flatMap(({ meant }, at) => (meant ? [[query.words[at]!, meant]] : [])),
    held: all.length - passed.length,
    near: Boolean(astray || first?.lacks),
    dear: Boolean(first?.over),
    named: found[0]?.thing.name === query.text || isTitle || (houses.length > 0 && !query.words.length),
  };
}

type Known = Pick<FeedEntry, 't' | 'id' | 'expKey' | 'expArea'>;

/** Tells which entries of a list answer a text; one that stands for several boats, when any of them does. */
export function answering(typed: string): (entry: Known) => boolean {
  const query = v343Parse(asSuggested(typed));
  const answers = answersOf(query);
  const keys = new Set<string>();
  for (const [at, { entry, trip }] of INDEX.things.entries()) {
    const found = entry && rated(at, query, answers);
    const item = entry?.t === 'item' ? v30Item(entry.id) : undefined;
    if (!found || found.lacks || (item && !costsAtMost(item, query))) continue;
    keys.add(`${entry.t}:${entry.id}`);
    if (trip) keys.add(trip);
  }
  return ({ t, id, expKey, expArea }) => keys.has(`${t}:${id}`) || keys.has(`${expKey}|${expArea}`);
}
