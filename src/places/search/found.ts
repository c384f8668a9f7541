import { atTable, forSale } from '../catalogue/buying';
import { eventDays } from '../events';
import { countedBy, sleepsAll } from '../prices/price';
import type { CatalogueItem } from '../types';
import { isRaw, soldAsOne } from './amounts';
import { costsOver } from './asked-price';
import { ENGLISH } from './english-words';
import { thingsIn } from './in-english';
import { isOn } from './open-then';
import { countOf, isGoods, sitsDown } from './pieces';
import { isAside, languageOf } from './small-words';
import { alsoCalled } from './things';
import {
  type Answers,
  answersTo,
  BY_NAME,
  isBeside,
  isFound,
  isItself,
  soughtIn,
  tells,
  type Word,
} from './typed-words';
import type { SearchQuery } from './types';
import { WEIGHTS } from './weights';
import { nightCount } from './when';
import { farFromHere, fartherFor, there } from './whereabouts';
import { INDEX, type Indexed, isWay, itemOf } from './word-index';

/** What answers a text, and how well. */

export interface Found {
  thing: Indexed;
  /** How well it answers in all, whatever it costs. */
  fits: number;
  /** How well its words alone do: 1 for what is called by all that was said. */
  named: number;
  /** Whether it is what one of the words says: 0, `BY_KIND` or `BY_NAME`. */
  isIt: number;
  /** It lies or leads elsewhere, or holds fewer than come. */
  isOff: boolean;
  /** So much of what was said it does not answer, from 0 to 1. */
  lacks: number;
  /** How far it costs more in all than was said. */
  over: number;
}

/** Whoever stays so many nights rents. */
const MONTH = 28;

/** Fish by the kilo is not cooked, and a plate of it is; a room by the month is for no weekend, and a jetty is no boat. */
function isOther(item: CatalogueItem, query: SearchQuery): boolean {
  const { people, time } = query;
  const nights = nightCount(query);
  const raw = isRaw(query);
  const isForLater = item.k6 === 'food.takehome';
  // Who sleeps there buys no bed, and who wants fish tonight does not sleep there.
  if (item.cat === 'shop' && nights && !query.tonight) return true;
  if (item.cat === 'food' && (raw ? !isForLater : (raw === false || people || time) && isForLater))
    return true;
  if ((raw === false && item.k6 === 'store.kitchen') || (item.cat === 'transport' && !forSale(item)))
    return true;
  const isRent = nights >= MONTH || query.beside.some(word => ENGLISH.get(word) === 'month');
  return (
    (nights > 0 || isRent) &&
    (item.cat === 'stay' || countedBy(item) === 'month') &&
    isRent !== (countedBy(item) === 'month')
  );
}

/** Whether all who come find a seat. */
export const holdsAll = ({ maxPeople }: CatalogueItem, { people = 0 }: SearchQuery): boolean =>
  people <= (maxPeople || people);

/** Whether it lasts as long: paid by the hour, slept in at night. */
const lastsSo = (item: CatalogueItem, query: SearchQuery): boolean =>
  (query.hours !== undefined && countedBy(item) === 'hour') || (item.cat === 'stay' && nightCount(query) > 0);

/** A tray of thirty for who wants thirty. */
function isJustSo(item: CatalogueItem, query: SearchQuery): boolean {
  const { pieces = 0, measure } = (isGoods(item) && countOf(item, query)) || {};
  return pieces > 1 && soldAsOne(item.name, measure) === pieces;
}

const BY_GROUP: Partial<Record<Indexed['group'], number>> = WEIGHTS.byGroup;

function byName({ name }: Indexed, text: string): number {
  if (name === text) return WEIGHTS.wholeName;
  if (text.length < 2 || !(name.startsWith(text) || ` ${name} `.includes(` ${text} `))) return 0;
  return name.endsWith(text) ? WEIGHTS.atItsEnd : WEIGHTS.inName;
}

// ---- what was typed ----

interface Wish {
  query: SearchQuery;
  words: readonly Word[];
  /** Those that name the thing: who wants to hire a bicycle is shown nothing else that is hired. */
  main: readonly Word[];
  /** Adds up what the words say, each as far as it tells. */
  sum: (of: (word: Word) => number | boolean) => number;
  /** So many of them name something that the town does not have. */
  unheard: number;
  /** Some thing is called so. */
  areThings: boolean;
  isMended: boolean;
  isBrought: boolean;
  /** How much things say of the time of day, or of the house, that was named. */
  parts: readonly Answers[];
}

/** In these languages a thing stands before what is said of it. */
const FIRST = ['fr', 'it', 'sw'];

/** What is named first is what is asked for: a donkey for ten bags of cement, and "porte en bois" is a door. */
function placeIn({ text, groups }: SearchQuery): (word: Word) => number {
  const isFirst = FIRST.includes(languageOf(text) ?? '');
  return ({ typed }) => {
    const at = groups.findIndex(group => group.includes(typed));
    return at < 0 ? 0 : at + (isFirst ? groups[at]!.indexOf(typed) : 0);
  };
}

function wishOf(query: SearchQuery): Wish {
  const words = soughtIn(query);
  const place = placeIn(query);
  const weights = words.map(word => tells(word, query) * WEIGHTS.later ** place(word));
  const telling = words.filter(
    word =>
      !isAside(word.typed) &&
      !isBeside(word.typed, query) &&
      (isFound(word) || alsoCalled(word.typed).length > 0),
  );
  const main = telling.length ? telling : words;
  const things = thingsIn(query.text);
  return {
    query,
    words,
    main,
    sum: of => words.reduce((all, word, at) => all + weights[at]! * Number(of(word)), 0),
    unheard: telling.filter(word => !isFound(word)).length,
    areThings: main.some(({ is }) => is.includes(BY_NAME)),
    isMended: things.has('break') || things.has('fix'),
    isBrought: query.parts.includes('house') || things.has('deliver'),
    parts: query.parts.map(part => answersTo(part)),
  };
}

// ---- what answers it ----

/** All that speaks for or against a listing, whatever it is called. */
function suits(item: CatalogueItem, at: number, wish: Wish): number {
  const { query, main, parts, isMended, isBrought } = wish;
  const { people = 0 } = query;
  const reasons: [isSo: boolean, weighs: number][] = [
    [!sleepsAll(item, people) || !holdsAll(item, query), -WEIGHTS.tooSmall],
    [isOther(item, query), -WEIGHTS.ofOtherKind],
    [!forSale(item), -WEIGHTS.notHere],
    // Whoever wants something mended buys none.
    [isMended && isGoods(item), -WEIGHTS.ofOtherKind],
    [parts.some(({ how }) => how[at]) || lastsSo(item, query), WEIGHTS.asSaid],
    [sitsDown(query) && !isBrought && atTable(item), WEIGHTS.table],
    [isItself(main, at) && isJustSo(item, query), WEIGHTS.justSo],
  ];
  return reasons.reduce((sum, [isSo, weighs]) => sum + (isSo ? weighs : 0), 0);
}

/** All that answers a text, the best first. */
export function foundFor(query: SearchQuery): Found[] {
  const { text, max, cheap, around } = query;
  const wish = wishOf(query);
  const { words, main, sum, unheard, areThings, isBrought } = wish;
  const said = sum(() => 1) + unheard || 1;
  const heard = sum(isFound) || 1;
  const isWish = Boolean(max || query.people || query.counts.length || nightCount(query));
  const farther = fartherFor(query);

  function found(thing: Indexed, at: number): (Found & { how: number }) | [] {
    const { event, price, group } = thing;
    const item = itemOf(thing);
    if (!isOn(event?.days ?? (item && eventDays(item)), query)) return [];
    // A category has neither a price nor a place.
    if ((max || cheap) && !isWay(thing) && !(price > 0)) return [];
    const near = isWay(thing) || (isBrought && isGoods(item)) ? 0 : there(thing, query);
    // Where only a place or a sum was named, all that is there, or has a price, answers.
    const named = words.length
      ? sum(({ how }) => how[at]!) / heard
      : Number(near > 0 || (!query.area && (max > 0 || cheap) && !isWay(thing)));
    const whole = byName(thing, text);
    // "Dinner" is no wish for what only has it in its name.
    const more = whole === WEIGHTS.wholeName || isItself(words, at) ? whole : 0;
    // What only tells of it is none; but whoever does something tells what.
    const least = item?.cat === 'service' && !query.counts.length ? 0 : WEIGHTS.saidWell;
    if (!more && !(named && (!words.length || main.some(({ how }) => how[at]! > least)))) return [];
    const isIt = Math.max(0, ...main.map(({ is }) => is[at]!));
    const isAnother = areThings && isGoods(item) && !isIt && !more;
    const answered = main.filter(({ how }) => how[at]! > WEIGHTS.saidWell).length;
    const fits =
      (isAnother ? WEIGHTS.anotherThing : 1) * named +
      WEIGHTS.each * Math.max(0, answered - 1) +
      near +
      (item ? suits(item, at, wish) : 0) -
      farther(thing);
    if (!more && fits <= 0) return [];
    const isMissed = ({ typed, how }: Word): boolean =>
      how[at]! <= WEIGHTS.saidWell && !(near > 0 && around.includes(typed));
    return {
      thing,
      fits: more === WEIGHTS.wholeName ? Math.max(1, fits) : fits,
      named,
      isIt,
      isOff:
        (item && !holdsAll(item, query)) ||
        (!more && (near < 0 || (query.bound !== undefined && group === 'boats' && !near))),
      lacks: more ? 0 : (unheard + sum(isMissed)) / said,
      over: item ? costsOver(item, query) : 0,
      how: fits + more + (BY_GROUP[group] ?? 0) - (item || isWay(thing) || !isWish ? 0 : WEIGHTS.bySomebody),
    };
  }

  const far = farFromHere();
  return INDEX.things
    .flatMap(found)
    .sort((a, b) => b.how - a.how || far(a.thing) - far(b.thing) || b.thing.s - a.thing.s);
}

/** Beside the best, what hardly answers has nothing to say. */
export const wellCalled = ([first, ...others]: readonly Found[]): Found[] =>
  first
    ? [
        first,
        ...others.filter(
          one =>
            one.fits >= first.fits * WEIGHTS.half &&
            one.named >= first.named * WEIGHTS.half &&
            one.lacks <= first.lacks + WEIGHTS.much,
        ),
      ]
    : [];
