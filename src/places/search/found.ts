import { eventDays } from '../events';
import { costsOver } from './asked-price';
import { isOn } from './open-then';
import { isGoods } from './pieces';
import { thingCalled, thingMeant } from './sentence/things';
import { nightCount } from './sentence/when';
import { holdsAll, suits } from './suits';
import { BY_NAME, isFound, isItself, type Word } from './typed-words';
import type { SearchQuery } from './types';
import { WEIGHTS } from './weights';
import { farFromHere, fartherFor, there } from './whereabouts';
import { isBrought, type Wish, wishOf } from './wish';
import { INDEX, type Indexed, isWay, itemOf } from './word-index';

/** What answers a text, and how well: how it is called, where it is, and what else speaks for it. */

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

/** All that answers a text, the best first. */
export function foundFor(query: SearchQuery): Found[] {
  const wish = wishOf(query);
  const [far, farther] = [farFromHere(), fartherFor(query)];
  return INDEX.things
    .flatMap((thing, at) => (isThen(thing, query) ? answerOf(thing, at, wish, farther(thing)) : []))
    .sort((a, b) => b.how - a.how || far(a.thing) - far(b.thing) || b.thing.s - a.thing.s);
}

/** It is there on the day that was named and, for whoever named a sum, has a price; a category has neither. */
function isThen(thing: Indexed, query: SearchQuery): boolean {
  const item = itemOf(thing);
  const isPriced = isWay(thing) || thing.price > 0 || !(query.max || query.cheap);
  return isPriced && isOn(thing.event?.days ?? (item && eventDays(item)), query);
}

/** A thing as it answers; `how` well in all, beside things of other groups. */
function answerOf(thing: Indexed, at: number, wish: Wish, farther: number): (Found & { how: number }) | [] {
  const { query, main } = wish;
  const item = itemOf(thing);
  const near = isWay(thing) || (isBrought(wish) && isGoods(item)) ? 0 : there(thing, query);
  const named = namedBy(thing, at, wish, near);
  const whole = inItsName(thing, at, wish);
  if (!whole && !(named && isMeant(thing, at, wish))) return [];
  const isIt = whole === WEIGHTS.wholeName ? BY_NAME : Math.max(0, ...main.map(({ is }) => is[at]!));
  const isAnother = wish.areThings && isGoods(item) && !isIt && !whole;
  const fits =
    named * (isAnother ? WEIGHTS.anotherThing : 1) +
    WEIGHTS.each * Math.max(0, main.filter(word => answers(word, at)).length - 1) +
    (item ? suits(item, at, wish, near) : 0) +
    near -
    farther;
  if (!whole && fits <= 0) return [];
  const isElsewhere = near < 0 || (query.bound !== undefined && thing.group === 'boats' && !near);
  return {
    thing,
    fits: whole === WEIGHTS.wholeName ? Math.max(1, fits) : fits,
    named,
    isIt,
    isOff: (item && !holdsAll(item, query)) || (!whole && isElsewhere),
    lacks: whole ? 0 : lacking(at, wish, near),
    over: item ? costsOver(item, query) : 0,
    how: fits + whole + ofItsGroup(thing, wish),
  };
}

const answers = ({ how }: Word, at: number): boolean => how[at]! > WEIGHTS.saidWell;

/** How well its words answer; where only a place or a sum was named, all that is there, or has a price, does. */
function namedBy(thing: Indexed, at: number, { query, words, sum }: Wish, near: number): number {
  if (words.length) return sum(({ how }) => how[at]!) / (sum(isFound) || 1);
  return Number(near > 0 || (!query.area && (query.max > 0 || query.cheap) && !isWay(thing)));
}

/**
 * What it tells that the text stands in its name, where that is all that it says ("friday", "mama") or several words. "Dinner"
 * is no wish for what only has it there.
 */
function inItsName({ name }: Indexed, at: number, { query: { text }, words }: Wish): number {
  if (name === text) return WEIGHTS.wholeName;
  const isIn = text.length > 1 && (name.startsWith(text) || ` ${name} `.includes(` ${text} `));
  if (isIn && text.includes(' ')) return WEIGHTS.phraseInName;
  return isIn && (!words.length || isItself(words, at)) ? WEIGHTS.inName : 0;
}

const heals = (word: string): boolean => thingMeant(word)?.listed.some(one => HEALERS.includes(one)) ?? false;
const HEALERS = ['doctor', 'hospital'];

/** "Engine Doctor" and "Phone Clinic" mend things: nobody who is ill is sent there. */
const isMender = ({ group, kinds }: Indexed): boolean =>
  group === 'businesses' &&
  kinds.some(word => ['fix', 'mechanic'].includes(thingCalled(INDEX.words[word]!)?.name ?? ''));

/** What only tells of a thing is none; but of whoever does something a sentence may say what. */
function isMeant(thing: Indexed, at: number, { query, words, main }: Wish): boolean {
  const isDone = words.length > 1 && itemOf(thing)?.cat === 'service' && !query.counts.length;
  if (!words.length) return true;
  if (main.every(({ typed }) => heals(typed)) && isMender(thing)) return false;
  return main.some(word => answers(word, at) || (isDone && word.how[at]! > 0));
}

/** So much of what was said it does not answer; what lies there need not say so, nor a fish that it is fresh. */
function lacking(at: number, { query, sum, unheard }: Wish, near: number): number {
  const isEaten = ['food', 'mkt', 'businesses'].includes(INDEX.things[at]!.group);
  const isMissed = (word: Word): boolean =>
    !answers(word, at) &&
    !(near > 0 && query.around.includes(word.typed)) &&
    !(isEaten && thingMeant(word.typed)?.name === 'fresh');
  return (unheard + sum(isMissed)) / (sum(() => 1) + unheard || 1);
}

const BY_GROUP: Partial<Record<Indexed['group'], number>> = WEIGHTS.byGroup;

/** What the group tells; a listing has a price and a day, and whoever does it has to be asked. */
function ofItsGroup(thing: Indexed, { query, says, isRide }: Wish): number {
  const { max, people, counts } = query;
  const isWish = isRide || max || people || counts.length || nightCount(query) || says('buy', 'sell');
  const isAsked = isWish && !itemOf(thing) && !isWay(thing);
  return (BY_GROUP[thing.group] ?? 0) - (isAsked ? WEIGHTS.bySomebody : 0);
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
