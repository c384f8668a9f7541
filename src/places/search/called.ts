import { eventDays } from '../events';
import { costsOver } from './asked-price';
import { SAME } from './letters';
import { isOn } from './open-then';
import { isGoods } from './pieces';
import { alsoCalled } from './things';
import { isItself, names, tells, type Word } from './typed-words';
import type { SearchQuery } from './types';
import type { LikelyKinds } from './understood';
import { WEIGHTS } from './weights';
import { farFromHere, fartherFor, there } from './whereabouts';
import { INDEX, type Indexed, isWay, itemOf } from './word-index';

/** What is called as somebody types who says no more: a name, a thing, a kind, a screen. */

export interface Called {
  thing: Indexed;
  /** How well it answers: 1 for a name that has all the words, and as much again for its kind. */
  fits: number;
  /** How well its words alone answer. */
  named: number;
  /** So much of what was said it does not answer, from 0 to 1. */
  lacks: number;
  /** How far it costs more in all than was said. */
  over: number;
}

const BY_GROUP: Partial<Record<Indexed['group'], number>> = WEIGHTS.byGroup;

function byName({ name }: Indexed, text: string): number {
  if (name === text) return WEIGHTS.wholeName;
  return text.length > 1 && (name.startsWith(text) || ` ${name} `.includes(` ${text} `)) ? WEIGHTS.inName : 0;
}

/** All that answers a text, the best first. */
export function calledSo(
  query: SearchQuery,
  words: readonly Word[],
  kinds?: LikelyKinds,
  only: (thing: Indexed) => boolean = () => true,
): Called[] {
  const { text, max, cheap } = query;
  const telling = words.map(word => tells(word, query));
  const sum = (of: (word: Word) => number | boolean): number =>
    words.reduce((all, word, at) => all + telling[at]! * Number(of(word)), 0);
  const said = sum(() => 1) || 1;
  // Who wants to dive wants no other lesson, also where nobody dives.
  const heard = sum(({ typed, scores }) => scores.some(Boolean) || alsoCalled(typed).length > 0) || 1;
  const farther = fartherFor(query);
  const found = INDEX.things.flatMap((thing, at): (Called & { how: number })[] => {
    if (!only(thing)) return [];
    const { event, person, price, group } = thing;
    const item = itemOf(thing);
    if (!isOn(event?.days ?? (item && eventDays(item)), query)) return [];
    // A category has neither a price nor a place.
    if ((max || cheap) && !isWay(thing) && !(price > 0)) return [];
    const kind = (item ? kinds?.of(item) : person && kinds?.doneBy(person.service)) ?? 0;
    const near = isWay(thing) ? 0 : there(thing, query);
    // Where only a place or a sum was named, all that is there, or has a price, answers.
    const named = words.length
      ? sum(word => names(word, at, query)) / heard
      : Number(near > 0 || (!query.area && (max > 0 || cheap) && !isWay(thing)));
    const more = byName(thing, text);
    const fits = kind + named + near;
    if (!more && (fits <= 0 || (!named && kind < WEIGHTS.perhaps))) return [];
    // Who wants ice cream wants no other dish.
    const isOther = !named && !more && words.length > 0 && isGoods(item);
    const isUnsaid = (): number =>
      kind < WEIGHTS.half ? sum(({ scores }) => scores[at]! <= SAME) / said : 0;
    return [
      {
        thing,
        fits: more === WEIGHTS.wholeName ? Math.max(1, fits) : fits,
        named,
        lacks: more ? 0 : near < 0 || isOther ? 1 : isUnsaid(),
        over: item ? costsOver(item, query) : 0,
        how:
          fits +
          more +
          (BY_GROUP[group] ?? 0) +
          (group === 'places' && isItself(words, at) ? WEIGHTS.justThat : 0) -
          (named ? 0 : WEIGHTS.onlyAlike) -
          farther(thing),
      },
    ];
  });
  const far = farFromHere();
  return found.sort((a, b) => b.how - a.how || far(a.thing) - far(b.thing) || b.thing.s - a.thing.s);
}

/** Beside the best, what hardly answers has nothing to say. */
export const wellCalled = ([first, ...others]: readonly Called[]): Called[] =>
  first
    ? [
        first,
        ...others.filter(
          one => one.fits >= first.fits * WEIGHTS.half && one.named >= first.named * WEIGHTS.half,
        ),
      ]
    : [];
