import { forSale } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { providerOf } from '../../places/catalogue/providers';
import { beforeOffer } from '../../places/prices/price';
import { spoken } from '../../places/search/match';
import { opensAt } from '../../places/search/open-then';
import { v343Parse } from '../../places/search/query';
import { comesShort, search, tableOf, whyGone } from '../../places/search/search';
import type { SearchHits, SearchQuery } from '../../places/search/types';
import { nightsOf } from '../../places/search/when';
import type { CatalogueItem, FeedEntry, Provider } from '../../places/types';
import { now } from '../../shell/clock';
import type { Word } from '../../words';
import { isWish, saysNothing, topicsOf, type WishName } from './topics';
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

const entriesOf = ({ sections }: SearchHits, most = SHOWN): FeedEntry[] =>
  sections.flatMap(section => ('entries' in section ? section.entries : [])).slice(0, most);

/** Islands, villages and ruins have a page, and no card. */
export const placesIn = (hits: SearchHits): FeedEntry[] => entriesOf(hits).filter(({ t }) => t === 'place');

/** A dish that is eaten there is a table. */
function titleOf({ t, id, title }: FeedEntry, query: SearchQuery, say: Say): string {
  const item = t === 'item' ? v30Item(id) : undefined;
  const table = item && tableOf(item, query);
  return table ? say('Table at {1}', table) : title;
}

/** What the first rows of the search are called. */
const namesIn = ({ sections, query }: SearchHits, say: Say): string[] =>
  sections
    .flatMap(section => {
      if ('people' in section) return section.people.map(({ name }) => name);
      return 'entries' in section ? section.entries.map(entry => titleOf(entry, query, say)) : [];
    })
    .slice(0, SHOWN);

/** The best of what was found, or that it only comes near. */
export function saysFound(hits: SearchHits, names: readonly string[], say: Say): string {
  const short = comesShort(hits);
  if (short && hits.asksKitchen) return say(...short);
  return short ? `${say(...short)} ${names.join(', ')}.` : say('{1} fits best.', names[0]!);
}

/** What the search shows first, in its order. */
export const cardsOf = (hits: SearchHits, say: Say, most?: number): YavoReplyCard[] =>
  entriesOf(hits, most).flatMap((entry): YavoReplyCard | [] => {
    const { t, id } = entry;
    const shop = t === 'vendor' ? providerOf(id) : undefined;
    if (shop) return shopCard(shop);
    const item = t === 'item' ? v30Item(id) : undefined;
    if (!item) return [];
    const title = titleOf(entry, hits.query, say);
    return title === entry.title ? itemCard(item) : { ...itemCard(item), title, shop: item.name };
  });

/** The best one comes as a booking when a day or the people are known. */
function asBooking(query: SearchQuery, [first, ...others]: YavoReplyCard[]): YavoReplyCard[] {
  if (!first) return [];
  const item = first.type === 'item' ? v30Item(first.id!) : undefined;
  if (!item || !isForBooking(query) || !forSale(item) || typeof whyGone(item.id, query) === 'string')
    return [first, ...others];
  const { day, people, time } = query;
  const { arrive, leave } = nightsOf(query);
  const said = item.cat === 'stay' ? { date: arrive, until: leave } : { date: day, time };
  return [{ ...first, ...said, people, type: 'book' }, ...others];
}

const names = (cards: readonly YavoReplyCard[]): string => cards.map(({ title }) => title).join(', ');

/** The best for each of several wishes; nothing when one of them stays open. */
function each(wishes: readonly string[], question: string, say: Say): YavoReplyCard[] | undefined {
  const { day, people } = v343Parse(question);
  const found = wishes.map(wish => {
    const hits = search(wish);
    const { query } = hits;
    const asked = { ...query, day: query.day ?? day, people: query.people ?? people };
    return asBooking(asked, cardsOf(hits, say, 1));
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

/** What the search finds for a wish, said as it says it; nothing when that was hardly meant. */
export function offersFor(question: string, say: Say): YavoAnswer | undefined {
  const [topic] = topicsOf(question);
  // A sail, a meal and a stay make a day for two; who cooks in general says nothing.
  if (topic === 'surprise') {
    const cards = each(['sunset sail', 'swahili feast', 'room'], question, say) ?? [];
    return { reply: say('Your day: {1}. Choose what you like.', names(cards)), cards };
  }
  if (wantsToKnow(question)) return undefined;
  const wishes = wishesIn(question);
  const all = wishes.length > 1 && each(wishes, question, say);
  if (all) return { reply: say('These fit: {1}.', names(all)), cards: all };
  const hits = search(question);
  const [first] = hits.sections;
  // A place or an event is nothing to have.
  if (!first || 'places' in first || 'events' in first) return undefined;
  const cards = hits.asksKitchen ? cardsOf(hits, say) : asBooking(hits.query, cardsOf(hits, say));
  const found = namesIn(hits, say);
  if (!found[0]) return undefined;
  const { next }: Partial<Wish> = isWish(topic) ? WISHES[topic] : {};
  const reply = saysFound(hits, found, say);
  return { reply, found: reply, cards, chips: next && [next] };
}
