import { providerOf } from '../../places/catalogue/providers';
import { plain } from '../../places/search/letters';
import { meanings, spoken } from '../../places/search/match';
import { TIE } from '../../places/search/other-words';
import {
  ALIKE,
  type AskedKind,
  alsoCalled,
  isAside,
  isSpoken,
  kindAsked,
  OF_KIND,
  OTHER,
  SELLER,
} from '../../places/search/understood';
import { INDEX, ofIndex } from '../../places/search/word-index';
import type { CatalogueItem } from '../../places/types';
import { sameRow } from './alike';
import {
  areAlike,
  belongsTo,
  clearPart,
  isHeard,
  isWish,
  PERHAPS,
  readAhead,
  rowOf,
  saysNothing,
  topicsOf,
  type WishName,
} from './topics';
import { WISHES, type Wish } from './wishes';

/** The search finds what Yavo understands: the kind of thing that a sentence asks for, and what else it is called. */

const described = ({ cat, k6 = '', sub = '', name }: CatalogueItem): string =>
  plain(`${cat} ${k6} ${sub} ${name}`);

/** What a business is, its things are: a silversmith sells silver. */
function shopOf({ shop }: CatalogueItem): string {
  const { category = '', kind = '', subcategory = '' } = providerOf(shop?.slug ?? '') ?? {};
  return plain(`${category} ${kind} ${subcategory}`);
}

const othersFor = (word: string): readonly string[] => sameRow(rowOf(word.replaceAll(TIE, '_')));

/** Of which listings a wish was asked before. */
const asked = ofIndex(() => new Map<string, number>());

function nearness(topic: WishName, item: CatalogueItem): number {
  const key = `${topic} ${item.id}`;
  const known = asked().get(key);
  if (known !== undefined) return known;
  const { cats, is }: Wish = WISHES[topic];
  const near = !cats.split(' ').includes(item.cat)
    ? OTHER
    : !is || is.test(described(item))
      ? OF_KIND
      : is.test(shopOf(item))
        ? SELLER
        : ALIKE;
  asked().set(key, near);
  return near;
}

/** What only some of that kind have, they have to say themselves. */
function isQuality(topic: WishName, word: string): boolean {
  const { having = '' }: Wish = WISHES[topic];
  return (
    having !== '' &&
    spoken(having)
      .split(' ')
      .some(one => areAlike(one, word))
  );
}

function isName(topic: WishName, word: string): boolean {
  const { is }: Wish = WISHES[topic];
  const called = [...meanings(word), ...othersFor(word)];
  return is !== undefined && called.some(one => is.test(one) || topic.toLowerCase().startsWith(one));
}

function kindIn(typed: string): AskedKind | undefined {
  const text = clearPart(typed);
  const [first, ...others] = topicsOf(text, PERHAPS);
  if (!isWish(first)) return undefined;
  const topics = [first, ...others.filter(isWish)];
  const bits = (is: (topic: WishName) => boolean): number =>
    topics.reduce((all, topic, at) => all + (is(topic) ? 2 ** at : 0), 0);
  return {
    isClear: topicsOf(text).length > 0,
    cat: (WISHES[first] as Wish).cats.split(' ')[0]!,
    near: item => Math.max(...topics.map(topic => nearness(topic, item))),
    hires: service => topics.some(topic => (WISHES[topic] as Wish).hire === service),
    of: item => bits(topic => nearness(topic, item) === OF_KIND),
    asks: word => bits(topic => belongsTo(topic, word)),
    answers: word => bits(topic => belongsTo(topic, word) && !isQuality(topic, word)),
    called: word => bits(topic => isName(topic, word)),
  };
}

/** From now on the search understands as much as Yavo does. */
export async function teachSearch(): Promise<void> {
  await readAhead();
  kindAsked.give(kindIn);
  alsoCalled.give(othersFor);
  isSpoken.give(isHeard);
  isAside.give(saysNothing);
  INDEX.turn++;
}
