import { buying } from '../../places/catalogue/buying';
import { BEGINS, likeness, meanings, otherWordFor, SAME, spoken } from '../../places/search/match';
import { TIE } from '../../places/search/other-words';
import { v343Parse } from '../../places/search/query';
import { isSmall } from '../../places/search/small-words';
import type { SearchQuery } from '../../places/search/types';
import { isAside, kindAsked } from '../../places/search/understood';
import type { CatalogueItem } from '../../places/types';

const CLAUSE = /[,;!?()\n]|(?<=\p{L})\.(?= |$)/u;

/** A "cot" is no cotton. */
const SURE = 4;

function saying(...texts: (string | undefined)[]): (typed: string) => boolean {
  const words = spoken(texts.join(' ')).split(' ');
  const isIn = (meant: string): boolean =>
    words.some(word => likeness(meant, word) >= (meant.length < SURE ? SAME : BEGINS));
  return typed => [typed, ...meanings(otherWordFor(typed) ?? typed)].some(isIn);
}

/** Tells of a word of the sentence whether it is one of some. */
function among(words: readonly string[]): (said: string) => boolean {
  const all = new Set(words.flatMap(word => word.split(TIE)));
  return said =>
    spoken(said)
      .split(' ')
      .some(word => all.has(word));
}

/**
 * What a sentence wants of a listing that it doesn't tell of itself, in the person's own words: "with a cot", "without
 * onions", "4 bags", "one of us is vegan". Its number stands in a field where it was `counted` by that word.
 */
export function specialWishes(
  typed: string,
  { words, groups, counts, things, beside }: SearchQuery,
  item: CatalogueItem,
  counted?: string,
): string[] {
  const { name, desc, amenities, sub, k6, shop } = item;
  const kind = kindAsked(typed);
  const asks = (word: string): boolean => ((kind?.answers(word) ?? 0) & (kind?.of(item) ?? 0)) > 0;
  // "Lunch", and not "stairs", though people ask for both where they eat.
  const called = words.find(asks);
  const isNamed = saying(name, k6, sub);
  const isCalled = (word: string): boolean => word === called || isNamed(word);
  const isTold = saying(desc, amenities, shop?.name);
  // Another thing that is bought has its own number.
  const isAnother = (group: readonly string[]): boolean =>
    buying(item) === 'cart' && !group.some(isCalled) && counts.some(({ noun }) => group.includes(noun));
  const own = groups.filter(group => !isAnother(group)).flat();
  const wanted = own.filter(word => !isAside(word) && !isCalled(word) && word !== counted);
  const inField = counted === undefined ? undefined : things.findLast(thing => thing.includes(counted));
  // A number alone tells nobody anything.
  const tells = (thing: string): boolean => thing.split(' ').some(word => !/\d/.test(word) && !isSmall(word));
  const also = things.filter(
    thing =>
      thing !== inField && tells(thing) && (groups.length < 2 || own.some(word => thing.includes(word))),
  );
  const isThing = among(own.filter(isCalled));
  const isFirst = among(own.filter(isCalled).slice(0, 1));
  const isOpen = among(wanted.filter(word => !isTold(word)));
  const isCounted = among(also.flatMap(thing => thing.split(' ')));
  const isSaid = (said: string): boolean => isCounted(said) || among(wanted)(said);
  const isRead = among(beside.filter(word => !isSmall(word)));
  const wishes = typed.split(CLAUSE).flatMap(clause => {
    const said = clause.trim().split(/\s+/);
    if (!said.some(isOpen)) return [];
    const { day, time, max } = v343Parse(clause);
    if (day === undefined && !time && !max && !said.some(isFirst)) return clause.trim();
    // The words around it belong to it ("can't eat"), up to what has a field of its own.
    const parts: string[][] = [[]];
    for (const word of said) {
      if (!isSaid(word) && (isThing(word) || isRead(word) || /\d/.test(word))) parts.push([]);
      else parts.at(-1)!.push(word);
    }
    return parts
      .filter(part => part.some(isOpen))
      .map(part => part.slice(0, part.findLastIndex(isSaid) + 1).join(' '));
  });
  return [...also.filter(thing => !wishes.some(wish => spoken(wish).includes(thing))), ...wishes];
}
