import { openingAt } from '../../places/catalogue/opening';
import { thingsIn } from '../../places/search/in-english';
import { plain } from '../../places/search/letters';
import { calledIn, meanings, spoken, unwantedIn } from '../../places/search/match';
import { v343Parse } from '../../places/search/query';
import type { SearchQuery } from '../../places/search/types';
import { isForAll, nightCount, nightsOf } from '../../places/search/when';
import type { Provider, ServerItem } from '../../places/types';
import { townDay, townMoment } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import type { Word } from '../../words';
import { sameWord } from './same-word';
import { areAlike, belongsTo, isWish, PERHAPS, saysNothing, topicsOf, type WishName } from './topics';
import type { YavoAnswer, YavoReplyCard } from './types';
import { WISHES, type Wish } from './wishes';

/**
 * What of the town fits a wish: what is of the kind that was asked for, or is called so, and has its price, area and
 * opening hours. What is only mentioned somewhere is not offered. The phone and the town's server both ask here, each
 * with what it knows.
 */

type Known = 'title' | 'cat' | 'kind' | 'sub' | 'description' | 'amenities' | 'area' | 'price' | 'unit';
type Shown = 'photos' | 'provider' | 'offer_pct' | 'halal' | 'book_type';
export type Offer = Pick<ServerItem, Known | Shown> & { id: number | string };

export interface Offers {
  items: readonly Offer[];
  shops: readonly Provider[];
}

/** Says a text of the app with its values, in the language of whoever asks. */
export type Say = (text: Word, ...values: (string | number)[]) => string;

/** The words of a question that say what is sought. */
export const soughtIn = (question: string): string[] =>
  v343Parse(question).words.filter(word => !saysNothing(word));

// ---- when ----

/** The usual hours of meals. */
const MEALS = { breakfast: '08:00', lunch: '13:00', dinner: '19:30' };
const NOW = /\b(?:now|sasa|ora|adesso|jetzt|gerade|maintenant)\b/;

/** The moment that is meant, ms; none when any will do. */
function momentOf({ text, day, time, tonight }: SearchQuery): number | undefined {
  if (NOW.test(text)) return now();
  const things = thingsIn(text);
  const meal = Object.entries(MEALS).find(([name]) => things.has(name));
  const at = time ?? (tonight ? MEALS.dinner : meal?.[1]);
  const then = at && day !== '' && townMoment(day ?? townDay(), at);
  // Who asks for lunch in the evening means another day.
  return then ? (then < now() && !tonight ? undefined : Math.max(then, now())) : undefined;
}

const HOUR = 3_600_000;

/** Whether it can be had then; a business without hours may be open. */
export function opensAt({ hours, closed, closed_today }: Provider, at?: number, day?: string): boolean {
  const today = townDay();
  if (closed_today && (day ?? (at && townDay(0, at))) === today) return false;
  if (at) return openingAt(hours, at, closed).open_now !== false;
  if (!day) return true;
  const midnight = townMoment(day);
  return Array.from({ length: 24 }, (_, hour) => midnight + (hour + 0.5) * HOUR).some(
    moment => openingAt(hours, moment, closed).open_now !== false,
  );
}

// ---- what fits ----

interface Candidate {
  card: YavoReplyCard;
  cat: string;
  /** What it is, in plain letters: its category, its kind and its name. */
  is: string;
  /** What it is called: "sun cream" in "Sun cream, factor fifty". */
  called: string[];
  /** All that is said of it. */
  said: string[];
  area: string;
  price: number;
  shop?: Provider;
  bookable?: boolean;
}

export const shopCard = (shop: Provider): YavoReplyCard => ({
  type: 'shop',
  title: shop.name,
  slug: shop.slug,
  kind: shop.kind,
  area: shop.area,
  photo: shop.cover,
  open_now: opensAt(shop, now()) && shop.hours !== undefined,
});

export const itemCard = (item: Offer): YavoReplyCard => ({
  type: 'item',
  id: item.id,
  title: item.title,
  price: item.price,
  unit: item.unit,
  area: item.area,
  photo: item.photos?.[0],
  shop: item.provider?.name,
  offer_pct: item.offer_pct ?? undefined,
});

const plainly = (...parts: (string | undefined)[]): string => plain(parts.join(' '));

const ofItem =
  (shops: ReadonlyMap<string, Provider>) =>
  (item: Offer): Candidate => ({
    card: itemCard(item),
    cat: item.cat,
    is: plainly(item.cat, item.kind ?? '', item.sub, item.title),
    called: calledIn(item.title),
    said: plainly(
      item.title,
      item.sub,
      item.description,
      ...(item.amenities ?? []),
      item.halal ? 'halal' : '',
    ).split(' '),
    area: item.area ?? '',
    price: item.price,
    shop: shops.get(item.provider?.slug ?? ''),
    bookable: item.book_type !== 'info' && item.price > 0,
  });

/** What most of its things cost, about. */
function usualPrice(sold: readonly Offer[]): number {
  const prices = sold.flatMap(({ price }) => (price > 0 ? price : [])).sort((a, b) => a - b);
  return prices[prices.length >> 1] ?? 0;
}

/** A business is what it says of its kind, and does what it sells. */
const ofShop =
  (items: readonly Offer[]) =>
  (shop: Provider): Candidate => {
    const sold = items.filter(({ provider }) => provider?.slug === shop.slug);
    const kinds = sold.map(({ kind }) => kind ?? '');
    return {
      card: shopCard(shop),
      cat: shop.category ?? '',
      is: plainly(shop.category, shop.kind, shop.subcategory, ...kinds),
      called: plainly(shop.kind).split(' '),
      said: plainly(
        shop.name,
        shop.tagline,
        shop.bio,
        ...(shop.amenities ?? []),
        ...sold.map(({ title }) => title),
      ).split(' '),
      area: shop.area ?? '',
      price: usualPrice(sold),
      shop,
    };
  };

const says = (words: readonly string[], word: string): boolean => {
  const meant = meanings(word);
  return words.some(one => meant.some(like => sameWord(like, one)));
};

/** The whole archipelago is no area of its own. */
const isIn = ({ area }: Candidate, asked: string): boolean =>
  !asked || asked === 'Zandrel' || ` ${plain(area)} `.includes(` ${plain(asked)} `);

/**
 * Whether something is called as the question says: all the words that stand together there, and the last of its own
 * name among them. A "boat licence" is no boat, and "outboard parts" are not what somebody pays in parts.
 */
const isCalled = ({ called }: Candidate, [first = '', ...more]: readonly string[]): boolean =>
  first !== '' &&
  [first, ...more].every(word => says(called, word)) &&
  [first, ...more].some(word => says(called.slice(-1), word));

/** The words that stand together where the question first says what it is about. */
function together(question: string, words: readonly string[]): string[] {
  const all = spoken(question).split(' ');
  const from = all.findIndex(word => words.includes(word));
  const end = all.findIndex((word, at) => at > from && !words.includes(word));
  return from < 0 ? [...words] : all.slice(from, end < 0 ? undefined : end);
}

/** Nobody sends others out into the rain that they speak of. */
export const OUTSIDE =
  /\b(?:sail|sails|dhow|boat|canoe|kayaks?|snorkel\w*|fishing|dolphins|sandbank|beach|mangroves?|island|walk|sunset|turtle|ruins|sanctuary)\b/i;

/** Whoever names a day or the people wants to book something. */
const isForBooking = ({ day, nights, people }: SearchQuery): boolean =>
  day !== undefined || Boolean(nights || people);

interface Found {
  query: SearchQuery;
  /** Nothing has all that was asked for. */
  near: boolean;
  best: Candidate[];
  wish?: Wish;
}

/** What fits a wish best: of its kind, else what is called so; first those of which the other words are said, too. */
export function fitting(question: string, { items, shops }: Offers, topic = wishIn(question)): Found {
  const query = v343Parse(question);
  const { max, area, day, cheap } = query;
  const wish: Wish | undefined = topic && WISHES[topic];
  const sought = soughtIn(question);
  const name = together(question, sought);
  const unwanted = unwantedIn(question);
  const having = spoken(wish?.having ?? '').split(' ');
  // By some words a kind is asked for; all others have to be said of what is offered.
  const others = sought.filter(
    word =>
      !unwanted.includes(word) &&
      !(wish?.shops && areAlike(word, 'shop')) &&
      (topic ? !belongsTo(topic, word) || having.some(one => areAlike(one, word)) : !name.includes(word)),
  );
  const rains = sought.some(word => belongsTo('weather', word));
  const at = momentOf(query);
  const bySlug = new Map(shops.map(shop => [shop.slug, shop]));
  const cats = wish?.cats.split(' ');
  const one = (fits: Candidate): boolean =>
    cats ? cats.includes(fits.cat) && (!wish!.is || wish!.is.test(fits.is)) : isCalled(fits, name);
  // Several nights have one sum.
  const costOf = (one: Candidate): number => one.price * (isForAll(query, one) ? nightCount(query) : 1);
  const whole = wish?.shops && shops.length > 0 && !max;
  const all = [
    ...(whole || !wish ? shops.map(ofShop(items)) : []),
    ...(whole && !others.length ? [] : items.map(ofItem(bySlug))),
  ];
  const some = all
    .filter(one)
    .filter(({ cat, card, bookable }) => cat !== 'experience' || card.type === 'shop' || bookable)
    .filter(({ card }) => topic !== 'todo' || !rains || !OUTSIDE.test(card.title))
    .filter(({ said }) => !unwanted.some(word => says(said, word)))
    .filter(fits => !(max || cheap) || (fits.price > 0 && costOf(fits) <= (max || Number.POSITIVE_INFINITY)));
  const openAt = (when?: number): Candidate[] =>
    some.filter(
      ({ shop, cat }) => !shop || cat === 'stay' || opensAt(shop, cat === 'food' ? when : undefined, day),
    );
  const open = openAt(at);
  // At night no kitchen is open: those are named that open again.
  const rated = (open.length ? open : openAt()).map(fits => ({
    fits,
    lacks: others.filter(word => !says(fits.said, word)).length,
    has: sought.filter(word => says(fits.said, word)).length,
    here: isIn(fits, area),
  }));
  // What is only called so has to be all that the question speaks of.
  const least = topic ? Math.min(...rated.map(({ lacks }) => lacks)) : 0;
  const best = rated
    .filter(({ lacks }) => lacks === least)
    // A dish alone is no place for a dinner.
    .filter(({ fits, lacks }) => !whole || !lacks || fits.card.type === 'shop')
    .sort(
      (a, b) =>
        Number(b.here) - Number(a.here) ||
        (isForBooking(query) &&
          !whole &&
          Number(b.fits.bookable ?? false) - Number(a.fits.bookable ?? false)) ||
        (cheap ? a.fits.price - b.fits.price : b.has - a.has),
    )
    .map(({ fits }) => fits)
    // A house that is one listing stands once.
    .filter(({ card }, place, found) => found.findIndex(other => other.card.title === card.title) === place);
  return {
    query,
    near: !open.length || least > 0 || (best[0] !== undefined && !isIn(best[0], area)),
    best,
    wish,
  };
}

/** The kind of thing that a question wishes for, when that is what it is about. */
function wishIn(question: string): WishName | undefined {
  const [topic] = topicsOf(question);
  return isWish(topic) ? topic : undefined;
}

// ---- the answer ----

const SHOWN = 3;

/** The best one comes as a booking when a day or the people are known. */
function cardsOf(query: SearchQuery, best: readonly Candidate[], most: number): YavoReplyCard[] {
  const cards = best.slice(0, most).map(({ card }) => card);
  const { day, people, time } = query;
  const [first] = best;
  if (!isForBooking(query) || first?.card.type !== 'item' || !first.bookable) return cards;
  const { arrive, leave } = nightsOf(query);
  const said = first.cat === 'stay' ? { date: arrive, until: leave } : { date: day, time };
  return [{ ...cards[0]!, ...said, people, type: 'book' }, ...cards.slice(1)];
}

const names = (cards: readonly YavoReplyCard[]): string => cards.map(({ title }) => title).join(', ');

/** The best for each of several wishes; nothing when one of them stays open. */
function each(wishes: readonly string[], question: string, offers: Offers): YavoReplyCard[] | undefined {
  const { day, people } = v343Parse(question);
  const found = wishes.map(wish => {
    const { query, best } = fitting(wish, offers);
    return cardsOf({ ...query, day: query.day ?? day, people: query.people ?? people }, best, 1);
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
export function offersFor(
  question: string,
  offers: Offers,
  say: Say,
  [topic] = topicsOf(question),
): YavoAnswer | undefined {
  // A sail, a meal and a stay make a day for two; who cooks in general says nothing.
  if (topic === 'surprise') {
    const cards = each(['sunset sail', 'swahili feast', 'room'], question, { ...offers, shops: [] }) ?? [];
    return { reply: say('Your day: {1}. Choose what you like.', names(cards)), cards };
  }
  if ((topic && !isWish(topic)) || wantsToKnow(question)) return undefined;
  const wishes = wishesIn(question);
  const all = wishes.length > 1 && each(wishes, question, offers);
  if (all) return { reply: say('These fit: {1}.', names(all)), cards: all };
  // What is only called so is not offered where something else may be meant.
  if (!topic && topicsOf(question, PERHAPS).length) return undefined;
  const { query, near, best, wish } = fitting(question, offers, topic);
  const cards = cardsOf(query, best, SHOWN);
  const [first] = cards;
  if (!first) return undefined;
  const answer = (text: Word, what: string): YavoAnswer => ({
    reply: say(text, what),
    cards,
    chips: wish?.next && [wish.next],
  });
  if (near) return answer('Nothing has all of that. This comes near: {1}.', first.title);
  if (first.type !== 'shop') return answer('{1} fits best.', first.title);
  if (NOW.test(query.text)) return answer('Open now: {1}.', names(cards));
  return answer(momentOf(query) ? 'Open then: {1}.' : 'These fit: {1}.', names(cards));
}
