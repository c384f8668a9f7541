import { forSale, soldOut } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { providerOf } from '../../places/catalogue/providers';
import { beforeOffer } from '../../places/prices/price';
import { spoken } from '../../places/search/match';
import { momentOf, NOW, opensAt } from '../../places/search/open-then';
import { v343Parse } from '../../places/search/query';
import { search } from '../../places/search/search';
import type { SearchHits, SearchQuery } from '../../places/search/types';
import { nightsOf } from '../../places/search/when';
import type { CatalogueItem, FeedEntry, Provider } from '../../places/types';
import { now } from '../../shell/clock';
import type { Word } from '../../words';
import { isHaving, isWish, PERHAPS, saysNothing, topicsOf, type WishName } from './topics';
import type { YavoAnswer, YavoReplyCard } from './types';
import { WISHES, type Wish } from './wishes';

/** How Yavo says what the search finds for a wish, on the phone and in the town. */

/** Says a text of the app with its values, in the language of whoever asks. */
export type Say = (text: Word, ...values: (string | number)[]) => string;

/** The words of a question that say what is sought. */
export const soughtIn = (question: string): string[] =>
  v343Parse(question).words.filter(word => !saysNothing(word));

export const shopCard = (shop: Provider): YavoReplyCard => ({
  type: 'shop',
  title: shop.name,
  slug: shop.slug,
  kind: shop.kind,
  area: shop.area,
  photo: shop.cover,
  open_now: opensAt(shop, now()) && shop.hours !== undefined,
});

export const itemCard = (item: CatalogueItem): YavoReplyCard => ({
  type: 'item',
  id: item.srvId ?? item.id,
  title: item.name,
  price: beforeOffer(item),
  unit: item.unit,
  area: item.area,
  photo: item.photos?.[0] ?? item.img,
  shop: item.shop?.name,
  offer_pct: item.offer || undefined,
});

/** Whoever names a day or the people wants to book something. */
const isForBooking = ({ day, nights, people }: SearchQuery): boolean =>
  day !== undefined || Boolean(nights || people);

/** The kind of thing that a question wishes for, when that is what it is about. */
function wishIn(question: string): WishName | undefined {
  const [topic] = topicsOf(question);
  return isWish(topic) ? topic : undefined;
}

const SHOWN = 3;

/** What the search shows first, each once; where no dish or sum was named, those who cook it or do it. */
function cardsOf({ query, sections }: SearchHits, most: number, wish?: Wish): YavoReplyCard[] {
  const found = sections.find(section => 'entries' in section);
  const isNamed =
    query.max > 0 || query.words.some(word => !query.around.includes(word) && isHaving(wish, word));
  const cardOf = ({ t, id }: FeedEntry): YavoReplyCard | undefined => {
    const item = t === 'item' ? v30Item(id) : undefined;
    const shop = providerOf(item ? (item.shop?.slug ?? '') : id);
    return shop && (!item || (wish?.shops && !isNamed)) ? shopCard(shop) : item && itemCard(item);
  };
  const cards = new Map<string, YavoReplyCard>();
  for (const entry of found && 'entries' in found ? found.entries : []) {
    const isGone = entry.t === 'item' && soldOut(v30Item(entry.id) ?? {});
    const card = cards.size < most && !isGone ? cardOf(entry) : undefined;
    if (card && !cards.has(card.title)) cards.set(card.title, card);
  }
  return [...cards.values()];
}

/** The best one comes as a booking when a day or the people are known. */
function asBooking(query: SearchQuery, [first, ...others]: YavoReplyCard[]): YavoReplyCard[] {
  if (!first) return [];
  const item = first.type === 'item' ? v30Item(first.id!) : undefined;
  if (!item || !isForBooking(query) || !forSale(item)) return [first, ...others];
  const { day, people, time } = query;
  const { arrive, leave } = nightsOf(query);
  const said = item.cat === 'stay' ? { date: arrive, until: leave } : { date: day, time };
  return [{ ...first, ...said, people, type: 'book' }, ...others];
}

const names = (cards: readonly YavoReplyCard[]): string => cards.map(({ title }) => title).join(', ');

/** The best for each of several wishes; nothing when one of them stays open. */
function each(wishes: readonly string[], question: string, isShop = true): YavoReplyCard[] | undefined {
  const { day, people } = v343Parse(question);
  const found = wishes.map(wish => {
    const hits = search(wish);
    const { query } = hits;
    const asked = { ...query, day: query.day ?? day, people: query.people ?? people };
    return asBooking(asked, cardsOf(hits, 1, isShop ? WISHES[wishIn(wish)!] : undefined));
  });
  return found.every(({ length }) => length) ? found.flat() : undefined;
}

const THEN = /;|(?<!\p{L})(?:then|poi|dann|puis|ensuite|kisha|halafu)(?!\p{L})/giu;

/** The wishes of a question: "snorkelling tomorrow and then dinner by the sea" has two. */
function wishesIn(question: string): string[] {
  const wishes = question.split(THEN).filter(text => wishIn(text));
  return new Set(wishes.map(wishIn)).size === wishes.length ? wishes : [];
}

/** Whoever asks what something is, why, when or whether one may, wants to have nothing. */
const TO_KNOW =
  /^(?:is it (?:ok|okay|allowed|normal|legal|rude|true)|are \w+ allowed|darf (?:man|frau|ich)|ist es (?:ok|erlaubt|normal)|e (?:permesso|vietato|normale)|est ce (?:permis|autorise|interdit|normal)|what(?: is|s) an?(?! (?:good|fair|nice|normal))|what time|what does|why|how come|when|who (?:is|was|won|owns)|did|do (?:the|they|people)(?! (?:have|sell|serve))|does(?! (?:any|some)(?:one|body))|is (?:the|this|that|it)|are (?:the|they)|how (?:old|tall|big|loud|deep|high|many|do|to|can)|was ist ein\w*|warum|wieso|wann|wer (?:ist|war|hat)|wie (?:alt|hoch|groß|viele)|perche|quando|cos e|chi (?:e|era)|pourquoi|quand|c est quoi|qui (?:est|etait)|kwa nini)\b/;

export const wantsToKnow = (question: string): boolean => TO_KNOW.test(spoken(question));

/** What the town offers for a wish; nothing when nothing fits. */
export function offersFor(question: string, say: Say, [topic] = topicsOf(question)): YavoAnswer | undefined {
  // A sail, a meal and a stay make a day for two; who cooks in general says nothing.
  if (topic === 'surprise') {
    const cards = each(['sunset sail', 'swahili feast', 'room'], question, false) ?? [];
    return { reply: say('Your day: {1}. Choose what you like.', names(cards)), cards };
  }
  if ((topic && !isWish(topic)) || wantsToKnow(question)) return undefined;
  const wishes = wishesIn(question);
  const all = wishes.length > 1 && each(wishes, question);
  if (all) return { reply: say('These fit: {1}.', names(all)), cards: all };
  // What is only called so is not offered where something else may be meant.
  if (!topic && topicsOf(question, PERHAPS).length) return undefined;
  const hits = search(question);
  const { query, near, dear, isGuess, isOther } = hits;
  const wish: Wish | undefined = topic && WISHES[topic];
  if (isOther || (!wish && (near || isGuess))) return undefined;
  const cards = asBooking(query, cardsOf(hits, SHOWN, wish));
  const [first] = cards;
  if (!first) return undefined;
  const answer = (text: Word, what: string): YavoAnswer => ({
    reply: say(text, what),
    cards,
    chips: wish?.next && [wish.next],
  });
  if (near || dear || isGuess) return answer('Nothing has all of that. This comes near: {1}.', first.title);
  if (first.type !== 'shop') return answer('{1} fits best.', first.title);
  if (NOW.test(query.text)) return answer('Open now: {1}.', names(cards));
  return answer(momentOf(query) ? 'Open then: {1}.' : 'These fit: {1}.', names(cards));
}
