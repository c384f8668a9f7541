import { atTable, forSale } from '../catalogue/buying';
import { eventDays } from '../events';
import { countedBy, isBed, sleepsAll, v42Person } from '../prices/price';
import type { CatalogueItem } from '../types';
import { isRaw, soldAsOne } from './amounts';
import { costsAtMost, costsOver } from './asked-price';
import { ENGLISH } from './english-words';
import { thingsIn } from './in-english';
import { isOn } from './open-then';
import { countOf, isGoods, piecesOf, sitsDown } from './pieces';
import { isAside, languageOf } from './small-words';
import { languagesIn, speaks } from './speaks';
import { alsoCalled, thingMeant } from './things';
import { BY_NAME, isBeside, isFound, isItself, names, soughtIn, tells, type Word } from './typed-words';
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
  // Who sleeps there buys no bed.
  if (item.cat === 'shop' && nights) return true;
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

/** What has no price may be had for any sum. */
function tooDear(item: CatalogueItem, query: SearchQuery): number {
  const over = item.price ? costsOver(item, query) : 0;
  const alone = costsAtMost(item, query) ? 0 : 1;
  return (
    over && WEIGHTS.tooDear * Math.min(1, over * (countedBy(item) === 'hour' ? WEIGHTS.byTheHour : 1) + alone)
  );
}

/** A kilo of nails is for no hands. */
const isDoneTo = (item: CatalogueItem): boolean => item.cat === 'service' && v42Person(item);

/** Whether all who come find a seat. */
export const holdsAll = ({ maxPeople }: CatalogueItem, { people = 0 }: SearchQuery): boolean =>
  people <= (maxPeople || people);

/** It cannot be had by all who come, or as it was asked for. */
function misfits(item: CatalogueItem, query: SearchQuery): number {
  const { people = 0 } = query;
  const isTooSmall = !sleepsAll(item, people) || !holdsAll(item, query);
  const isTooLarge = people > 0 && (item.guests ?? 0) > 2 * people && !isBed(item);
  return (
    (isTooSmall ? WEIGHTS.tooSmall : isTooLarge ? WEIGHTS.tooLarge : 0) +
    (isOther(item, query) ? WEIGHTS.ofOtherKind : 0) +
    (forSale(item) ? 0 : WEIGHTS.notHere)
  );
}

const lastsSo = (item: CatalogueItem, query: SearchQuery): boolean =>
  (query.hours !== undefined && countedBy(item) === 'hour') || (item.cat === 'stay' && nightCount(query) > 0);

function asCounted(item: CatalogueItem, query: SearchQuery): number {
  const count = isGoods(item) ? countOf(item, query) : undefined;
  if (!count) return 0;
  if (count.pieces > 1 && soldAsOne(item.name, count.measure) === count.pieces) return WEIGHTS.justSo;
  return piecesOf(item, count) === 0 ? -WEIGHTS.notCounted : 0;
}

/** Who names an hour sits down to eat; fifty samosas are fetched. */
const asEaten = (item: CatalogueItem, query: SearchQuery, isBrought: boolean): number =>
  isBrought && atTable(item)
    ? -WEIGHTS.onlyThere
    : !atTable(item) || !forSale(item)
      ? 0
      : sitsDown(query)
        ? WEIGHTS.table
        : query.counts.length
          ? -WEIGHTS.onlyThere
          : 0;

const inTheirs = (speaks?: boolean): number =>
  speaks === undefined ? 0 : speaks ? WEIGHTS.inTheirs : -WEIGHTS.inTheirs;

const BY_GROUP: Partial<Record<Indexed['group'], number>> = WEIGHTS.byGroup;

function byName({ name }: Indexed, text: string): number {
  if (name === text) return WEIGHTS.wholeName;
  if (text.length < 2 || !(name.startsWith(text) || ` ${name} `.includes(` ${text} `))) return 0;
  return name.endsWith(text) ? WEIGHTS.atItsEnd : WEIGHTS.inName;
}

/** In these languages a thing stands before what is said of it. */
const FIRST = ['fr', 'it', 'sw'];

/** Whoever wants something mended buys none. */
const MENDED = ['break', 'fix'];

/** All that answers a text, the best first. */
export function foundFor(query: SearchQuery, isWanted: (thing: Indexed) => boolean = () => true): Found[] {
  const { text, max, cheap, around, groups } = query;
  const { words, parts, measures } = soughtIn(query);
  // What is named first is what is asked for: a donkey for ten bags of cement, and "porte en bois" is a door.
  const isFirst = FIRST.includes(languageOf(text) ?? '');
  const place = ({ typed }: Word): number => {
    const at = groups.findIndex(group => group.includes(typed));
    return Math.max(0, at) + (isFirst ? Math.max(0, groups[at]?.indexOf(typed) ?? 0) : 0);
  };
  const weights = words.map(word => tells(word, query) * WEIGHTS.later ** place(word));
  const sum = (of: (word: Word) => number | boolean): number =>
    words.reduce((all, word, at) => all + weights[at]! * Number(of(word)), 0);
  // What the town has nothing of was asked for, too.
  const unheard = words.filter(
    word =>
      !isFound(word) &&
      alsoCalled(word.typed).length > 0 &&
      !isAside(word.typed) &&
      !isBeside(word.typed, query),
  ).length;
  const said = sum(() => 1) + unheard || 1;
  const heard = sum(isFound) || 1;
  // Who wants to hire a bicycle is shown nothing else that is hired.
  const telling = words.filter(
    word =>
      !isAside(word.typed) &&
      !isBeside(word.typed, query) &&
      (isFound(word) || alsoCalled(word.typed).length > 0),
  );
  const main = telling.length ? telling : words;
  const areThings = main.some(({ is }) => is.includes(BY_NAME));
  const isMended = words.some(({ typed }) => MENDED.includes(thingMeant(typed)?.name ?? ''));
  const isWeighed = isRaw(query);
  const isBrought = query.parts.includes('house') || thingsIn(text).has('deliver');
  const isWish = Boolean(max || query.people || query.counts.length || nightCount(query));
  const farther = fartherFor(query);
  const languages = languagesIn(query);

  function found(thing: Indexed, at: number): (Found & { how: number }) | [] {
    const { event, price, group } = thing;
    const item = itemOf(thing);
    if (!isWanted(thing) || !isOn(event?.days ?? (item && eventDays(item)), query)) return [];
    // A category has neither a price nor a place.
    if ((max || cheap) && !isWay(thing) && !(price > 0)) return [];
    const near = isWay(thing) || (isBrought && isGoods(item)) ? 0 : there(thing, query);
    // Where only a place or a sum was named, all that is there, or has a price, answers.
    const named = words.length
      ? sum(word => names(word, at, query)) / heard
      : Number(near > 0 || (!query.area && (max > 0 || cheap) && !isWay(thing)));
    const whole = byName(thing, text);
    // "Dinner" is no wish for what only has it in its name.
    const more = whole === WEIGHTS.wholeName || isItself(words, at) ? whole : 0;
    // What only tells of it is none; but whoever does something tells what.
    const least = item?.cat === 'service' && !query.counts.length ? 0 : WEIGHTS.saidWell;
    if (!more && !(named && (!words.length || main.some(({ how }) => how[at]! > least)))) return [];
    const isIt = Math.max(0, ...main.map(({ is }) => is[at]!));
    const isAnother = areThings && isGoods(item) && !isIt;
    // Three kilos of prawns are no other dish.
    if (isWeighed && item && ((isAnother && item.cat === 'food') || isDoneTo(item))) return [];
    const spoken = speaks(thing, languages);
    const isSaidSo = [...parts, ...measures].some(({ how }) => how[at]) || (item && lastsSo(item, query));
    const answered = main.filter(({ how }) => how[at]! > WEIGHTS.saidWell).length;
    const fits =
      (isAnother && !more ? WEIGHTS.anotherThing : 1) * named +
      WEIGHTS.each * Math.max(0, answered - 1) +
      near +
      (item ? asEaten(item, query, isBrought) - misfits(item, query) : 0) +
      (item && isItself(main, at) ? asCounted(item, query) : 0) +
      (isSaidSo ? WEIGHTS.asSaid : 0) +
      named * inTheirs(spoken) -
      farther(thing) -
      (isMended && isGoods(item) ? WEIGHTS.ofOtherKind : 0) -
      (isBrought && group === 'exp' ? WEIGHTS.onlyThere : 0);
    if (!more && fits <= 0) return [];
    const isMissed = ({ typed, how }: Word): boolean =>
      how[at]! <= WEIGHTS.saidWell &&
      !(near > 0 && around.includes(typed)) &&
      !(spoken && languages.includes(thingMeant(typed)?.name ?? ''));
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
      how:
        fits +
        more +
        (BY_GROUP[group] ?? 0) +
        (group === 'places' && isItself(words, at) ? WEIGHTS.justThat : 0) -
        (item || isWay(thing) || !isWish ? 0 : WEIGHTS.bySomebody) -
        (item ? tooDear(item, query) : 0),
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
