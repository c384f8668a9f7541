import { add } from '../../shell/calendar/dates';
import { eachOnce, walkCands } from '../../town/walking/walk-search';
import { atTable, buying, forSale, isCooked, soldOut, v346IsRest } from '../catalogue/buying';
import { v30Item } from '../catalogue/find';
import { servesTonight } from '../catalogue/opening-shown';
import { providerOf } from '../catalogue/providers';
import { isGone } from '../catalogue/start-times';
import { V341_N } from '../categories/category-names';
import { qzfOn, v331Pass } from '../feed/filter';
import { groupBy } from '../feed/group-by';
import { quantityOf, sleepsAll } from '../prices/price';
import type { CatalogueItem, FeedEntry } from '../types';
import { isRaw } from './amounts';
import { askedFor, costsAtMost, costsOver } from './asked-price';
import { groupNames } from './findables';
import { inBoth, plain } from './letters';
import { BEGINS, likeness, meanings, otherWordFor, qzMatch, SAME, unwantedIn, wordsOf } from './match';
import { countedBy } from './pieces';
import { v343Parse } from './query';
import { isSmall } from './small-words';
import { asSuggested } from './suggest';
import { type Sought, soughtIn, type Word } from './typed-words';
import type { FoundEvent, FoundPlace, SearchHits, SearchQuery, SearchSection } from './types';
import {
  ALIKE,
  type AskedKind,
  alsoCalled,
  isAside,
  kindAsked,
  type LikelyKinds,
  likelyKinds,
  OF_KIND,
  OTHER,
  SELLER,
} from './understood';
import { areaScore, leadsElsewhere, leadsTo } from './whereabouts';
import { meantBy, PERHAPS, SURE } from './wished';
import { INDEX, type Indexed, ofIndex } from './word-index';

/** From a text to what it finds. */

// ---- one thing ----

/** Whoever asks for a kind of thing wants one that can be had; a place of such a name comes after it. */
const PLACE = 9;

const WHOLE_NAME = 100;
/** Beside it, what lacks a quality has nothing to say. */
const JUST_THAT = -0.75;

/** Whoever types a name is after that thing, whatever else its words may mean. */
function nameScore({ name }: Indexed, text: string): number {
  if (name === text) return WHOLE_NAME;
  if (text.length < 2 || !name.includes(text)) return 0;
  if (name.startsWith(text) || ` ${name} `.includes(` ${text} `)) return 8;
  return name.includes(` ${text}`) ? 4 : 0;
}

interface Found {
  thing: Indexed;
  score: number;
  /** So much of what was asked it does not answer. */
  lacks: number;
  /** It answers by its name or by what it is, and not only by what is said about it. */
  firm: boolean;
  /** It is called by a word that was said, and is not only of its kind. */
  itself: boolean;
  /** Something else was named first, and as much of what was said is that: three rooms for who moves house. */
  isBehind: boolean;
  /** It is of the kind that was asked for. */
  ofKind: boolean;
  /** It would answer, and goes another way. */
  astray: boolean;
  /** How far it costs more in all than was said. */
  over: number;
}

/** Who comes on a day, or with others, wants to do something before they buy anything. */
const FOR_THEM = 12;
const GOODS = ['shop', 'mkt', 'prop', 'bsale', 'farm'];
/** Whoever stays so many nights rents. */
const MONTH = 28;
const BY_THE_MONTH = 30;

/** Who says when they eat, or how many they are, wants a table, and no dish to take away. */
export const wantsTable = ({ people, time, words }: SearchQuery): boolean =>
  Boolean(people || time) && words.some(word => meanings(otherWordFor(word) ?? word).includes('restaurant'));

/** What can be booked here and holds everybody comes before what else answers; who names nights wants a bed. */
function suits(item: CatalogueItem | undefined, group: string, query: SearchQuery): number {
  const { people = 0, day, nights = 0, until, time } = query;
  if (item && nights >= MONTH && countedBy(item) === 'month') return BY_THE_MONTH;
  if (!item || GOODS.includes(group) || !(people || day || nights)) return 0;
  // A party that is out together has no lunch box brought.
  const isBrought = people > 0 && isCooked(item);
  const canBe = forSale(item) && !isBrought && sleepsAll(item, people) && (!until || group === 'stay');
  // Who names an hour, or how many eat, wants a table, and no café for a juice.
  const sits = atTable(item) && item.k6 !== 'food.cafe' && Boolean(people || time);
  return (canBe ? FOR_THEM : 0) + (sits ? AT_TABLE : 0) + (sits && v346IsRest(item) ? RESTAURANT : 0);
}

/** It has no room for all who come. */
const isTooSmall = (item: CatalogueItem, { people = 0 }: SearchQuery): boolean =>
  !sleepsAll(item, people) || people > (item.maxPeople || people);

/** So much less does it answer that costs twice as much as was said, and as much again where even one is too dear. */
const TWICE = 24;
const DEARER = 8;

/** What speaks of the time of day that was named comes before what else answers. */
const ITS_TIME = 2;
/** What is sold by the kilo answers who has five of them. */
const ITS_MEASURE = 16;
const AT_TABLE = 8;
const RESTAURANT = 5;

/** An event has days of its own; the weekend has two. */
function isOn({ days: [first, last] }: FoundEvent, { day, until, weekend }: SearchQuery): boolean {
  return !day || (first <= (until ?? (weekend ? add(day, 1) : day)) && last >= day);
}

/** What is only mentioned somewhere is hardly there. */
const HARDLY = 0.9;
const ONLY_SO = 12;

/** What lacks a quality comes after what has it. */
const LACKING = 120;

/** A boat that leads where somebody wants to go. */
const LEADS_THERE = 40;

const NAMED_FIRST = 15;

/** A thing of the kind that was asked for comes before one that only shares a word. */
const ITS_KIND = 40;
const ITS_SELLER = 10;
/** Whoever does it comes before one of the things that are done. */
const DOES_IT = 1;
/** Its kind answers the words with which people ask for it as well as a name of that kind. */
const BY_KIND = 12;

/** What a thing scores, given its place in the index. */
function rated(
  at: number,
  query: SearchQuery,
  { words, kind, isKind, toHire, toBuy, toMend, parts, measures }: Sought,
): Found | undefined {
  const thing = INDEX.things[at]!;
  const { text, max, area, cheap } = query;
  const { entry } = thing;
  if ((max || cheap) && !(thing.price > 0)) return undefined;
  const item = entry?.t === 'item' ? v30Item(entry.id) : undefined;
  // Nothing is of a kind that nobody has asked for.
  const isHired = thing.person && kind?.hires(thing.person.service);
  const near = item && kind ? kind.near(item) : isHired ? OF_KIND : ALIKE;
  const ofKind = near === OF_KIND;
  const kindsOf = (item && kind?.of(item)) ?? 0;
  if (item && toHire && buying(item) === 'cart') return undefined;
  if (item && toMend && item.cat !== 'service') return undefined;
  let score = area ? areaScore(thing, area) : 0;
  let lacks = area && !score ? 1 : 0;
  if (thing.event && !isOn(thing.event, query)) lacks++;
  const astray = leadsElsewhere(thing, query.bound);
  if (astray) lacks++;
  if (item && isTooSmall(item, query)) lacks++;
  // A dish is not sold by the kilo, nor rice by the plate.
  const raw = isRaw(query);
  const isForLater = item?.k6 === 'food.takehome';
  if (isForLater && (query.people || query.time)) lacks++;
  const isDish = item && !isForLater && (isCooked(item) || atTable(item));
  if (item && raw !== undefined && raw === isDish) lacks++;
  let firm = true;
  // A restaurant without a word of its tables, and a sandbank with a view, are no dinner.
  if (wantsTable(query) && !(item && forSale(item))) lacks++;
  // Nobody buys three of a shop.
  if (entry?.t === 'vendor' && query.counts.length) lacks++;
  const isMended = toBuy && item?.cat === 'service';
  if (isMended) lacks++;
  // Whoever asks for a bed has one there, whatever the house is called.
  let itself = !words.length || (ofKind && thing.group === 'stay');
  let [before, answered] = [0, 0];
  const first = words.find(({ weight }) => weight === 1)?.typed;
  for (const { typed, scores, is, isNoun, byKind, kinds, called, isHow, weight } of words) {
    // What one does is no thing to buy: "bowling" is no bowl.
    const isDone = typed.endsWith('ing') && GOODS.includes(thing.group) && is[at] === BEGINS;
    const own = isDone ? 0 : scores[at]!;
    const isCalled = (called & kindsOf) > 0;
    const how = Math.max(
      own,
      kinds & kindsOf && (byKind || isCalled || (own && isKind && weight === 1)) ? BY_KIND : 0,
    );
    score += weight < 1 ? how / 2 : how;
    // What is named first is what is asked for: a donkey for ten bags of cement.
    if (typed === first && own > SAME) score += NAMED_FIRST;
    const isIt = (own > SAME && !isHow && (is[at]! >= BEGINS || ofKind)) || (ofKind && isCalled);
    itself ||= !isMended && isIt;
    if (how > SAME) answered += weight;
    else if (!answered && weight === 1 && (isNoun || byKind)) before++;
    firm &&= how > SAME || !weight;
    // A boat "to the beach" leads there.
    if (own > SAME && query.around.includes(typed) && leadsTo(thing, typed)) score += LEADS_THERE;
    // "Boat" in "boat box" is no boat.
    if (isNoun && weight === 1 && is[at]! < BEGINS && !ofKind) score -= ONLY_SO;
    if (how <= SAME) lacks += how ? weight * HARDLY : weight;
  }
  if (near === OTHER && isKind) lacks++;
  // Nights without a word for what they are for are spent in a bed.
  if (!kind && query.until && thing.group !== 'stay') lacks++;
  const asked = words.length + Number(area !== '');
  const named = nameScore(thing, text);
  if (!named && near < SELLER && (asked ? !score : !max && !cheap)) return undefined;
  // What costs a little more than was said still comes near; twice as much, hardly.
  if (max && thing.price >= 2 * max) {
    if (!ofKind && !firm) return undefined;
    lacks++;
  }
  score += ofKind && isKind ? ITS_KIND : near >= SELLER ? ITS_SELLER : 0;
  if (isHired) score += DOES_IT;
  if (parts.some(({ scores }) => scores[at])) score += ITS_TIME;
  if (measures.some(({ scores }) => scores[at])) score += ITS_MEASURE;
  const over = item ? costsOver(item, query) : 0;
  const oneOver = item && !costsAtMost(item, query) ? 1 : 0;
  score += suits(item, thing.group, query) - TWICE * (Math.min(1, over) + oneOver) - (over ? DEARER : 0);
  const capped = (thing.place || thing.event) && named < WHOLE_NAME;
  return {
    thing,
    score: capped ? Math.min(score + named, PLACE * asked) : score + named,
    lacks: named >= WHOLE_NAME ? JUST_THAT : named ? 0 : lacks,
    firm: firm || named > 0,
    itself: itself || named > 0 || ` ${thing.name} `.includes(` ${query.words.join(' ')} `),
    isBehind: !ofKind && !named && before > 0 && before >= answered,
    ofKind,
    astray,
    over,
  };
}

// ---- all of it ----

const passes = ({ thing: { entry } }: Pick<Found, 'thing'>): boolean => !entry || v331Pass(entry);

const worth = ({ score, lacks }: Found): number => score - LACKING * lacks;
const byWorth = (a: Found, b: Found): number => worth(b) - worth(a) || b.thing.s - a.thing.s;

/** What answers a text, the best first; when nothing answers all of it, what answers most. */
function bestFirst(some: readonly Found[]): Found[] {
  const least = Math.min(...some.map(({ lacks }) => lacks));
  return some.filter(({ lacks }) => lacks < least + HARDLY).sort(byWorth);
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

function sectionsOf(
  found: readonly Pick<Found, 'thing'>[],
  houses: FoundPlace[],
  query: SearchQuery,
): SearchSection[] {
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

/** What a text finds: things, the best first, and what leads on to others. */
interface Looked {
  query: SearchQuery;
  words: Word[];
  things: Found[];
  ways: Found[];
  /** A boat would answer, and goes another way. */
  astray?: Found;
}

function lookFor(query: SearchQuery, kind: AskedKind | undefined): Looked {
  const sought = soughtIn(query, kind);
  // A category has neither a price nor a place.
  const plainly = { ...query, max: 0, area: '', cheap: false };
  const some: Found[] = [];
  for (let at = 0; at < INDEX.things.length; at++) {
    const one = rated(at, isWay(INDEX.things[at]!) ? plainly : query, sought);
    if (one) some.push(one);
  }
  preferNamed(some, query.words);
  const ways = waysOf(some.filter(({ thing, lacks }) => isWay(thing) && lacks <= 0));
  const things = bestFirst(some.filter(({ thing }) => !isWay(thing)));
  // Beside a screen that answers, what only speaks of it in passing has nothing to say; nor does a screen that does so.
  const answered = !query.beside.length && ways.some(({ thing, firm }) => thing.screen && firm);
  // Whoever names a day or a sum wants the thing itself, and none that speaks of it.
  const isThere = !query.beside.length || things.some(({ itself, ofKind }) => itself || ofKind);
  return {
    query,
    words: sought.words,
    things: !isThere
      ? kind?.isClear
        ? some.filter(({ ofKind }) => ofKind).sort(byWorth)
        : []
      : answered
        ? things.filter(({ firm, lacks }) => firm && lacks <= 0)
        : things,
    ways,
    astray: some.filter(({ thing, astray }) => astray && thing.group === 'boats').sort(byWorth)[0],
  };
}

/** Whoever can't eat fish is shown none; who has no water in the house still needs a plumber. */
const isSaidOf = ({ thing: { entry } }: Pick<Found, 'thing'>, word: string): boolean => {
  const item = entry?.t === 'item' ? v30Item(entry.id) : undefined;
  return (
    item !== undefined &&
    item.cat !== 'service' &&
    [word, ...alsoCalled(word)].some(one => qzMatch(wordsOf(item), one))
  );
};

/** It is carried home. */
const isBought = ({ thing: { entry } }: Found): boolean =>
  entry?.t === 'item' && buying(v30Item(entry.id)!) === 'cart';

/** "Eggs and bread" are two things, where nothing is both: the best of each, then the next ones; and what there is not. */
function severalIn({ query, things: [first] }: Looked): { things: Found[]; missing: string[] } | undefined {
  const areCounted = query.counts.length > 1;
  const isAnswered = first !== undefined && first.lacks < HARDLY;
  if (query.groups.length < 2 || (isAnswered && !areCounted)) return undefined;
  const each = query.groups.map(words => {
    const counts = query.counts.filter(({ noun }) => words.includes(noun));
    const nouns = counts.flatMap(({ noun }) => noun || []);
    const counted = counts.map(({ pieces, measure = '' }) => `${pieces} ${measure}`);
    const found = [words, nouns].map(some => {
      if (!some.length) return [];
      const asked = kindAsked([...counted, ...some].join(' '));
      const { things } = lookFor({ ...query, words: some, counts, text: '' }, asked);
      return things[0]?.itself && things[0].lacks < HARDLY ? things : [];
    });
    return { nouns, things: found.find(({ length }) => length) ?? [] };
  });
  const some = each.flatMap(({ things }) => (things.length ? [things] : []));
  // Bags that come with a boat are not for sale.
  const areBought = some.map(([best]) => isBought(best!));
  const isLuggage = areBought[0] === false && areBought.includes(true);
  // "A cake, 8 parts": where what was named first is not here, its number finds nothing else.
  const isFirst = areCounted || each[0]!.things.length > 0;
  if (!some.length || isLuggage || (some.length < 2 && (isAnswered || !areBought[0] || !isFirst)))
    return undefined;
  const most = Math.max(...some.map(({ length }) => length));
  const inTurn = Array.from({ length: most }, (_, at) => some.flatMap(found => found[at] ?? []));
  return {
    things: [...new Map(inTurn.flat().map(one => [one.thing, one])).values()],
    missing: each.flatMap(({ nouns, things }) => (things.length ? [] : nouns)),
  };
}

/** So many are offered where something else may be meant. */
const GUESSES = 6;
/** What hardly anything speaks for is not shown. */
const HARDLY_MEANT = 0.15;
/** Of eggs and bread, both are named. */
const JUST_THIS = 0.5;

/** What was asked for in a word or two, and nothing here is called. */
const SHORT = 2;
function unknownIn(query: SearchQuery): string[] {
  const telling = soughtIn(query).words.filter(({ typed }) => !isAside(typed));
  const isCalled = ({ scores }: Word): boolean => scores.some(score => score >= 3 * SAME);
  return telling.length <= SHORT && !telling.some(isCalled) ? telling.map(({ typed }) => typed) : [];
}

function wishHits(query: SearchQuery, typed: string, kinds: LikelyKinds): SearchHits {
  const unwanted = unwantedIn(typed);
  const all = meantBy(query, kinds).filter(one => !unwanted.some(word => isSaidOf(one, word)));
  const [{ how: best } = { how: 0 }] = all;
  const isSure = best >= SURE;
  const meant = all.filter(
    ({ how, named }) => how >= HARDLY_MEANT && (how >= best / 2 || named >= JUST_THIS),
  );
  const wanted = isSure ? meant : meant.slice(0, GUESSES);
  const passed = qzfOn() ? wanted.filter(passes) : wanted;
  const [first] = passed;
  // Where something can be had for the sum, nothing dearer is shown.
  const found = first?.over ? passed : passed.filter(({ over }) => !over);
  return {
    query,
    cats: [],
    screens: [],
    sections: sectionsOf(found, [], query),
    fixed: [],
    held: wanted.length - passed.length,
    near: !isSure,
    isOther: best < PERHAPS,
    isGuess: !isSure,
    missing: isSure ? [] : unknownIn(query),
    cat: kinds.cat ?? (first && v30Item(first.thing.entry?.id ?? '')?.cat),
    dear: Boolean(first?.over),
    named: false,
  };
}

/** Everything that a text finds, in sections. */
export function search(typed: string): SearchHits {
  const asked = v343Parse(asSuggested(typed));
  const houses = numbered(asked.text);
  // What is said of a house that is found is looked for nowhere else.
  const said = houses.length ? NUMBER.exec(asked.text)![0].split(' ') : [];
  const unwanted = unwantedIn(typed);
  const query = {
    ...asked,
    words: asked.words.filter(word => !said.includes(word) && !unwanted.includes(word)),
  };
  const isCalledSo = INDEX.things.some(
    ({ name }) => name.length > 3 && ` ${name} `.includes(` ${asked.text} `),
  );
  const kinds = asked.beside.length && !houses.length && !isCalledSo ? likelyKinds(typed) : undefined;
  if (kinds) return wishHits(query, typed, kinds);
  const kind = kindAsked(typed);
  // "Somebody to look after our kids" has no word for it.
  if (kind && query.words.every(isSmall)) query.words = [];
  const looked = lookFor(query, kind);
  const { words, ways, astray } = looked;
  const several = houses.length ? undefined : severalIn(looked);
  const all = several?.things ?? looked.things;
  const wanted = unwanted.length ? all.filter(one => !unwanted.some(word => isSaidOf(one, word))) : all;
  const passed = qzfOn() ? wanted.filter(passes) : wanted;
  const [first] = passed;
  // Where something can be had for the sum, nothing dearer is shown.
  const found = first?.over ? passed : passed.filter(({ over }) => !over);
  const isNone = first !== undefined && (!first.itself || (first.isBehind && !several));
  // What there is under any of its words is here, if not so.
  const isHere = words.some(({ isNoun, weight }) => isNoun && weight === 1);
  // Where boats only come from there, there may be another way.
  const isAstray = first && astray && first.thing.group !== 'boats' && astray.score > first.score;
  const isTitle = query.text.includes(' ') && ` ${found[0]?.thing.name} `.includes(` ${query.text} `);
  return {
    query,
    cats: ways.flatMap(({ thing: { category } }) => category ?? []),
    screens: ways.flatMap(({ thing: { screen } }) => (screen ? [screen] : [])),
    sections: sectionsOf(found, houses, query),
    fixed: words.flatMap(({ typed, meant }) => (meant ? [[typed, meant]] : [])),
    held: wanted.length - passed.length,
    near: Boolean(isAstray || isNone || (!several && first && first.lacks > 0)),
    isOther: isNone,
    isGuess: false,
    missing:
      isNone && !isHere && query.beside.length
        ? query.words.filter(word => !isAside(word) && !query.around.includes(word))
        : (several?.missing ?? []),
    cat: kind?.isClear ? kind.cat : first && v30Item(first.thing.entry?.id ?? '')?.cat,
    dear: Boolean(first?.over),
    named: found[0]?.thing.name === query.text || isTitle || (houses.length > 0 && !query.words.length),
  };
}

type Known = Pick<FeedEntry, 't' | 'id' | 'expKey' | 'expArea'>;

/** Tells which entries of a list answer a text; one that stands for several boats, when any of them does. */
export function answering(typed: string): (entry: Known) => boolean {
  const query = v343Parse(asSuggested(typed));
  const sought = soughtIn(query);
  const keys = new Set<string>();
  for (const [at, { entry, trip }] of INDEX.things.entries()) {
    const found = entry && rated(at, query, sought);
    const item = entry?.t === 'item' ? v30Item(entry.id) : undefined;
    if (!found || found.lacks > 0 || (item && !costsAtMost(item, query))) continue;
    keys.add(`${entry.t}:${entry.id}`);
    if (trip) keys.add(trip);
  }
  return ({ t, id, expKey, expArea }) => keys.has(`${t}:${id}`) || keys.has(`${expKey}|${expArea}`);
}
