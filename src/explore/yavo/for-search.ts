/*
 * Lends Yavo's understanding of sentences to the search. teachSearch waits for the topics, then
 * understand hands the search one function for each thing it may ask of a text. For the kind of
 * thing wanted, likelyIn turns a text into weighted wishes, and answers scores each listing
 * against them. Those scores are kept per wish and listing.
 */
import { providerOf } from '../../places/catalogue/providers';
import { plain } from '../../places/search/letters';
import { spoken } from '../../places/search/match';
import { thingMeant } from '../../places/search/things';
import {
  isAside,
  isSpoken,
  isTold,
  isWorried,
  type LikelyKinds,
  likelyKinds,
} from '../../places/search/understood';
import { WEIGHTS } from '../../places/search/weights';
import { INDEX, ofIndex } from '../../places/search/word-index';
import type { CatalogueItem } from '../../places/types';
import { readTopics } from './about';
import { isHaving, isHeard, isWish, SURE, saysNothing, type Topic, topicsOf, topicsWithHow } from './topics';
import { BESIDE, OUTSIDE, WISHES, type Wish } from './wishes';
import { asksWhether, likelyWorry, worryIn } from './worries';

/** The search finds what Yavo understands: the kind of thing that a sentence asks for, and what else it is called. */

const described = ({ cat, k6 = '', sub = '', name }: CatalogueItem): string =>
  plain(`${cat} ${k6} ${sub} ${name}`);

/** What a business is, its things are: a silversmith sells silver. */
function shopOf({ shop }: CatalogueItem): string {
  const { category = '', kind = '', subcategory = '' } = providerOf(shop?.slug ?? '') ?? {};
  return plain(`${category} ${kind} ${subcategory}`);
}

/** How well listings answer each wish: it is asked again with every letter. */
const asked = ofIndex(() => new Map<Wish, Map<CatalogueItem, number>>());

/** How well a listing answers a wish, from 0 to 1. */
export function answers(wish: Wish, item: CatalogueItem): number {
  // Scores are kept in a map per wish. The check below is for undefined and not for falsiness,
  // because 0 is a valid score worth keeping.
  const ofWish = asked().get(wish) ?? new Map<CatalogueItem, number>();
  asked().set(wish, ofWish);
  const known = ofWish.get(item);
  if (known !== undefined) return known;
  const { cats, is, various } = wish;
  const isOne = !is || is.test(described(item));
  const at = cats.split(' ').indexOf(item.cat);
  const isHere = at >= 0 && (isOne || is.test(shopOf(item)));
  const isCalled = item.cat !== 'service' || !is || is.test(plain(item.name));
  // Starts at 1 when the listing itself fits, or at soldThere when only its shop does, and is
  // multiplied by a weight for each reservation. With cats "stay food", a "food" listing stands at
  // index 1 and so also gets the weight "second". A category that is not in cats gives 0.
  const how = isHere
    ? (isOne ? 1 : WEIGHTS.soldThere) *
      (various ? WEIGHTS.various : 1) *
      (at ? WEIGHTS.second : 1) *
      (isCalled ? 1 : WEIGHTS.unsaid)
    : 0;
  ofWish.set(item, how);
  return how;
}

function likelyIn(text: string): LikelyKinds | undefined {
  const { near, brought } = topicsWithHow(text);
  const likely = near.filter(([, how]) => how >= WEIGHTS.hardly);
  const wishFor = (topic: Topic): Wish | undefined => (isWish(topic) ? WISHES[topic] : BESIDE[topic]);
  // Topics without a wish, or whose wish names no categories, drop out here; the strength of the
  // first of them is reported as "none" below.
  const kinds = likely.flatMap(([topic, how]): [Wish, number][] => {
    const wish = wishFor(topic);
    return wish?.cats ? [[wish, how]] : [];
  });
  // The best single wish counts, not the sum. The leading 0 keeps the result from being -Infinity
  // when there are no kinds.
  const most = (fits: (wish: Wish) => number): number =>
    Math.max(0, ...kinds.map(([wish, how]) => how * fits(wish)));
  const rains = spoken(text)
    .split(' ')
    .some(word => thingMeant(word)?.name === 'rain');
  // A category is named only if the first wish is as strong as the first topic of all. With topics
  // at 0.9 and 0.7 of which only the second has a wish, it stays undefined.
  return {
    cat: kinds[0] && kinds[0][1] === likely[0]![1] ? kinds[0][0].cats.split(' ')[0] : undefined,
    of: item => (rains && OUTSIDE.test(item.name) ? 0 : most(wish => answers(wish, item))),
    having: word => isHaving(kinds[0]?.[0], word),
    doneBy: service => most(({ hire }) => (hire === service ? 1 : 0)),
    brought,
    none: likely.find(([topic]) => !wishFor(topic)?.cats)?.[1] ?? 0,
  };
}

/**
 * Compared with the first sure topic of a text only; a text without one gives undefined, which is
 * not in the list.
 */
const ABOUT_ONESELF: readonly Topic[] = [
  'breastfeeding',
  'drugs',
  'emergency',
  'health',
  'noise',
  'roomAnimals',
  'safety',
  'smoking',
];

/** From now on the search understands as much as Yavo does. */
export async function teachSearch(): Promise<void> {
  // Has to be finished first, as the functions handed over below work on the topics.
  await readTopics();
  understand();
}

/** The same once the topics are known. */
export function understand(): void {
  likelyKinds.give(likelyIn);
  isSpoken.give(isHeard);
  isAside.give(saysNothing);
  isTold.give(
    text =>
      ABOUT_ONESELF.includes(topicsOf(text, SURE)[0]!) ||
      asksWhether(text) ||
      likelyWorry(text) !== undefined,
  );
  isWorried.give(text => worryIn(text) !== undefined);
  // Moves on last, when all five functions are in place.
  INDEX.turn++;
}
