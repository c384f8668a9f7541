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
  type LikelyKinds,
  likelyKinds,
  OF_KIND,
  OTHER,
  SELLER,
} from '../../places/search/understood';
import { INDEX, ofIndex } from '../../places/search/word-index';
import type { CatalogueItem } from '../../places/types';
import { readTopics } from './about';
import { sameRow } from './alike';
import {
  areAlike,
  belongsTo,
  isHeard,
  isWish,
  PERHAPS,
  rowOf,
  saysNothing,
  topicsOf,
  topicsWithHow,
  type WishName,
} from './topics';
import { BESIDE, WISHES, type Wish } from './wishes';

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
const asked = ofIndex(() => new Map<Wish, Map<CatalogueItem, number>>());

function nearness(wish: Wish, item: CatalogueItem): number {
  const ofWish = asked().get(wish) ?? new Map<CatalogueItem, number>();
  asked().set(wish, ofWish);
  const known = ofWish.get(item);
  if (known !== undefined) return known;
  const { cats, is } = wish;
  const near = !cats.split(' ').includes(item.cat)
    ? OTHER
    : !is || is.test(described(item))
      ? OF_KIND
      : is.test(shopOf(item))
        ? SELLER
        : ALIKE;
  ofWish.set(item, near);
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

function kindIn(text: string): AskedKind | undefined {
  const [first, ...others] = topicsOf(text, PERHAPS);
  if (!isWish(first)) return undefined;
  const topics = [first, ...others.filter(isWish)];
  const bits = (is: (topic: WishName) => boolean): number =>
    topics.reduce((all, topic, at) => all + (is(topic) ? 2 ** at : 0), 0);
  return {
    isClear: topicsOf(text).length > 0,
    cat: (WISHES[first] as Wish).cats.split(' ')[0]!,
    near: item => Math.max(...topics.map(topic => nearness(WISHES[topic], item))),
    hires: service => topics.some(topic => (WISHES[topic] as Wish).hire === service),
    of: item => bits(topic => nearness(WISHES[topic], item) === OF_KIND),
    asks: word => bits(topic => belongsTo(topic, word)),
    answers: word => bits(topic => belongsTo(topic, word) && !isQuality(topic, word)),
    called: word => bits(topic => isName(topic, word)),
  };
}

/** Kinds that are less likely are not thought of. */
const HARDLY = 0.02;
/** Who buys a torch wants no net: it has to be named. */
const VARIOUS = 0.4;
/** Who sells such things may have it. */
const SOLD_THERE = 0.6;

function likelyIn(text: string): LikelyKinds | undefined {
  const [clear] = topicsOf(text);
  // Who has a question is told, and shown no goods.
  if (clear && !isWish(clear) && !BESIDE[clear]) return undefined;
  const likely = topicsWithHow(text).filter(([, how]) => how >= HARDLY);
  const kinds = likely.flatMap(([topic, how]): [Wish, number][] => {
    const wish: Wish | undefined = isWish(topic) ? WISHES[topic] : BESIDE[topic];
    return wish?.cats ? [[wish, how]] : [];
  });
  const most = (fits: (wish: Wish) => number): number =>
    Math.max(0, ...kinds.map(([wish, how]) => how * fits(wish)));
  return {
    cat: kinds[0]?.[1] === likely[0]?.[1] ? kinds[0]![0].cats.split(' ')[0] : undefined,
    of: item =>
      most(wish => {
        const near = nearness(wish, item);
        return (near === OF_KIND ? 1 : near === SELLER ? SOLD_THERE : 0) * (wish.various ? VARIOUS : 1);
      }),
    doneBy: service => most(({ hire }) => (hire === service ? 1 : 0)),
    none: likely.reduce((all, [, how]) => all + how, 0) - kinds.reduce((all, [, how]) => all + how, 0),
  };
}

/** From now on the search understands as much as Yavo does. */
export async function teachSearch(): Promise<void> {
  await readTopics();
  kindAsked.give(kindIn);
  likelyKinds.give(likelyIn);
  alsoCalled.give(othersFor);
  isSpoken.give(isHeard);
  isAside.give(saysNothing);
  INDEX.turn++;
}
