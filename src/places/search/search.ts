import { eachOnce, walkCands } from '../../town/walking/walk-search';
import { soldOut } from '../catalogue/buying';
import { v30Item } from '../catalogue/find';
import { servesTonight } from '../catalogue/opening-shown';
import { providerOf } from '../catalogue/providers';
import { isGone } from '../catalogue/start-times';
import { qzfOn, v331Pass } from '../feed/filter';
import { groupBy } from '../feed/group-by';
import { quantityOf } from '../prices/price';
import type { CatalogueItem, FeedEntry } from '../types';
import { askedFor, costsAtMost } from './asked-price';
import { calledSo, MUCH, wellCalled } from './called';
import { meanings, otherWordFor, qzMatch, SAME, unwantedIn, wordsOf } from './match';
import { v343Parse } from './query';
import { asSuggested } from './suggest';
import { soughtIn, type Word } from './typed-words';
import type { FoundPlace, SearchHits, SearchQuery, SearchSection } from './types';
import { alsoCalled, isAside, type LikelyKinds, likelyKinds } from './understood';
import { meantBy, PERHAPS, SURE } from './wished';
import { INDEX, type Indexed, isWay, itemOf } from './word-index';

/** From a text to what it finds. */

/** Who says when they eat, or how many they are, wants a table, and no dish to take away. */
export const wantsTable = ({ people, time, words }: SearchQuery): boolean =>
  Boolean(people || time) && words.some(word => meanings(otherWordFor(word) ?? word).includes('restaurant'));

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
function isShut(thing: Indexed): boolean {
  const item = itemOf(thing);
  const shop = providerOf((item ? item.shop?.slug : thing.entry?.id) ?? '');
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
    // What has no price is not cheap.
    if (cheap) things.sort((a, b) => (a.price || Infinity) - (b.price || Infinity));
    if (tonight) things.sort((a, b) => Number(isShut(a)) - Number(isShut(b)));
    const gone = new Set(things.filter(isGone));
    things.sort((a, b) => Number(gone.has(a)) - Number(gone.has(b)));
    if (key === 'places') return { key, places: eachOnce([...houses, ...things.map(({ place }) => place!)]) };
    if (key === 'people') return { key, people: things.map(({ person }) => person!) };
    if (key === 'events') return { key, events: things.map(({ event }) => event!) };
    return { key: key as 'businesses', entries: things.map(({ entry }) => entry!) };
  });
}

/** A thing that answers, how well it and its name do whatever it costs, and how far it costs more in all than was said. */
interface Found {
  thing: Indexed;
  fits: number;
  named: number;
  over: number;
}

/** Whoever can't eat fish is shown none; who has no water in the house still needs a plumber. */
function isSaidOf(thing: Indexed, word: string): boolean {
  const item = itemOf(thing);
  return (
    item !== undefined &&
    item.cat !== 'service' &&
    [word, ...alsoCalled(word)].some(one => qzMatch(wordsOf(item), one))
  );
}

/** What costs three times as much as was said does not even come near. */
const FAR_OVER = 2;
/** A few shillings more are no matter. */
const HARDLY_OVER = 0.05;
/** So much less well does it fit that is as good. */
const ABOUT = 0.05;
const MORE = 0.1;

/** What of it the filter lets pass and, where something as good can be had for the sum, nothing dearer. */
function within(
  wanted: readonly Found[],
  query: SearchQuery,
): Pick<SearchHits, 'held' | 'dear'> & { found: Found[] } {
  const passed = wanted.filter(({ thing: { entry } }) => !qzfOn() || !entry || v331Pass(entry));
  const isOver = ({ over }: Found): boolean => over > HARDLY_OVER;
  const isHere = ({ entry }: Indexed): boolean => entry?.t !== 'item' || !whyGone(entry.id, query);
  const same = passed.filter(one => !isOver(one) && isHere(one.thing));
  // Whoever wants a view of the sea is told that it costs more.
  const isBetter = (one: Found): boolean =>
    same.every(({ fits, named }) => one.fits > fits + ABOUT || one.named > named + MORE);
  const found = passed.filter(one => !isOver(one) || (one.over <= FAR_OVER && isBetter(one)));
  return { found, held: wanted.length - passed.length, dear: found[0] !== undefined && isOver(found[0]) };
}

/** So many are offered where something else may be meant. */
const GUESSES = 6;
/** Of eggs and bread, both are named. */
const JUST_THIS = 0.5;

/** What was asked for in a word or two, and nothing here is called. */
const SHORT = 2;
function unknownIn(query: SearchQuery): string[] {
  const telling = soughtIn(query).words.filter(({ typed }) => !isAside(typed));
  const isCalled = ({ scores }: Word): boolean => scores.some(score => score >= 3 * SAME);
  return telling.length <= SHORT && !telling.some(isCalled) ? telling.map(({ typed }) => typed) : [];
}

/**
 * Something here is called as was said, and nothing that is shown says so: bowls for who wants a chest. What somebody does
 * is called in many ways.
 */
const lacks = (found: readonly Found[], query: SearchQuery): boolean =>
  found[0] !== undefined &&
  itemOf(found[0].thing)?.cat !== 'service' &&
  soughtIn(query).words.some(
    ({ typed, scores }) =>
      !isAside(typed) &&
      scores.some(score => score >= 4 * SAME) &&
      !found.some(({ thing }) => scores[INDEX.things.indexOf(thing)]),
  );

function wishHits(query: SearchQuery, kinds: LikelyKinds, isWanted: (thing: Indexed) => boolean): SearchHits {
  const all = meantBy(query, kinds).filter(({ thing }) => isWanted(thing));
  const best = all[0]?.how ?? 0;
  const isSure = best >= SURE;
  const meant = all.filter(
    ({ fits, how, named }) => fits >= PERHAPS && (how >= best / 2 || named >= JUST_THIS),
  );
  const { found, held, dear } = within(isSure ? meant : meant.slice(0, GUESSES), query);
  return {
    query,
    cats: [],
    screens: [],
    sections: sectionsOf(found, [], query),
    fixed: soughtIn(query).words.flatMap(({ typed, meant }) => (meant ? [[typed, meant]] : [])),
    held,
    near: !isSure || lacks(found, query),
    isOther: best < PERHAPS,
    isGuess: !isSure,
    // What somebody does is called in many ways.
    missing: isSure || (kinds.cat && kinds.cat !== 'shop') ? [] : unknownIn(query),
    cat: kinds.cat ?? (found[0] && itemOf(found[0].thing)?.cat),
    dear,
    named: false,
  };
}

/** Everything that a text finds, in sections. */
export function search(typed: string): SearchHits {
  const asked = v343Parse(asSuggested(typed));
  const { text, beside } = asked;
  const houses = numbered(text);
  // What is said of a house that is found is looked for nowhere else.
  const said = houses.length ? NUMBER.exec(text)![0].split(' ') : [];
  const unwanted = unwantedIn(typed);
  const isWanted = (thing: Indexed): boolean => !unwanted.some(word => isSaidOf(thing, word));
  const query = {
    ...asked,
    words: asked.words.filter(word => !said.includes(word) && !unwanted.includes(word)),
  };
  const kinds = asked.words.length ? likelyKinds(typed) : undefined;
  const isName = INDEX.things.some(({ name }) => name.length > 3 && ` ${name} `.includes(` ${text} `));
  const { words } = soughtIn(query);
  const wished = beside.length && !houses.length && !isName ? kinds : undefined;
  // Of what is called so, only the ways on stand beside a wish.
  const all = calledSo(query, words, kinds, wished && isWay);
  const ways = wellCalled(all.filter(({ thing }) => isWay(thing))).filter(({ lacks }) => lacks <= MUCH);
  const leadsOn = {
    cats: ways.flatMap(({ thing: { category } }) => category ?? []),
    screens: ways.flatMap(({ thing: { screen } }) => (screen ? [screen] : [])),
  };
  if (wished) return { ...wishHits(query, wished, isWanted), ...leadsOn };
  const things = wellCalled(all).filter(({ thing }) => !isWay(thing) && isWanted(thing));
  const near = things.length > 0 && things[0]!.lacks > MUCH;
  // Whoever names a day or a sum wants the thing itself.
  const { found, held, dear } = within(near && beside.length ? [] : things, query);
  const first = found[0]?.thing;
  const isTitle = text.includes(' ') && ` ${first?.name} `.includes(` ${text} `);
  return {
    query,
    ...leadsOn,
    sections: sectionsOf(found, houses, query),
    fixed: words.flatMap(({ typed, meant }) => (meant ? [[typed, meant]] : [])),
    held,
    near,
    isOther: false,
    isGuess: false,
    missing: [],
    cat: first && itemOf(first)?.cat,
    dear,
    named: first?.name === text || isTitle || (houses.length > 0 && !query.words.length),
  };
}

type Known = Pick<FeedEntry, 't' | 'id' | 'expKey' | 'expArea'>;

/** Tells which entries of a list answer a text; one that stands for several boats, when any of them does. */
export function answering(typed: string): (entry: Known) => boolean {
  const query = v343Parse(asSuggested(typed));
  const keys = new Set<string>();
  for (const { thing, lacks } of calledSo(query, soughtIn(query).words)) {
    const { entry, trip } = thing;
    const item = itemOf(thing);
    if (!entry || lacks > 0 || (item && !costsAtMost(item, query))) continue;
    keys.add(`${entry.t}:${entry.id}`);
    if (trip) keys.add(trip);
  }
  return ({ t, id, expKey, expArea }) => keys.has(`${t}:${id}`) || keys.has(`${expKey}|${expArea}`);
}
