import { AIRPORT } from '../../town/boats/jetty-list';
import { thingsIn } from './sentence/in-english';
import { isAside, languageOf } from './sentence/small-words';
import { alsoCalled, thingMeant } from './sentence/things';
import {
  type Answers,
  answersTo,
  BY_NAME,
  isBeside,
  isFound,
  soughtIn,
  tells,
  type Word,
} from './typed-words';
import type { SearchQuery } from './types';
import { WEIGHTS } from './weights';

/** What somebody is after: what each word finds, and what is to be done with it. */

export interface Wish {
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
  /** Whether any of these things was named, by its first name in `things.ts`; small words count, too. */
  says: (...things: readonly string[]) => boolean;
  isRide: boolean;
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

export function wishOf(query: SearchQuery): Wish {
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
  const things = new Set([
    ...thingsIn(query.text),
    ...query.words.flatMap(word => thingMeant(word)?.name ?? []),
  ]);
  const says = (...names: readonly string[]): boolean => names.some(name => things.has(name));
  return {
    query,
    words,
    main,
    sum: of => words.reduce((all, word, at) => all + weights[at]! * Number(of(word)), 0),
    unheard: telling.filter(word => !isFound(word)).length,
    areThings: main.some(({ is }) => is.includes(BY_NAME)),
    says,
    isRide: isRide(query),
    parts: [...query.parts, ...(isMended({ says }) ? ['fix'] : [])].map(part => answersTo(part)),
  };
}

export const isMended = ({ says }: Pick<Wish, 'says'>): boolean => says('break', 'fix', 'cobbler');
export const isBrought = ({ query, says }: Wish): boolean => query.parts.includes('house') || says('deliver');

/** A boat is to take somebody somewhere; no taxi drives to the airport, either. */
export const isRide = ({ bound, fetched, text }: SearchQuery): boolean =>
  (Boolean(bound || fetched) && thingsIn(text).has('boat')) ||
  ([bound, fetched].includes(AIRPORT) && thingsIn(text).has('taxi'));
