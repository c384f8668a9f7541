import { openingAt } from '../../places/catalogue/opening-at';
import { plain } from '../../places/search/letters';
import { meanings, spoken } from '../../places/search/match';
import { TIE, tie } from '../../places/search/other-words';
import { v343Parse, withoutDay } from '../../places/search/query';
import type { SearchQuery } from '../../places/search/types';
import type { Provider, ServerItem } from '../../places/types';
import { townDay, townMoment } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import type { Word } from '../../words';
import { isFiller, sameWord } from './asked-words';
import type { YavoAnswer, YavoReplyCard } from './types';

/**
 * What of the town fits a wish: by whole words, by kind, price, area and opening hours. What does not fit is not
 * offered. The phone and the town's server both ask here, each with what it knows.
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

// ---- what is wished for ----

interface Want {
  words: string;
  /** They wish for it without naming it, and have to be said of it. */
  also?: string;
  cats: string[];
  /** Not for whom wants to go out. */
  not?: RegExp;
  /** What may be asked next. */
  next?: Word;
  /** Being of that kind is enough; else the word has to be said of it, too. */
  kind?: true;
  /** Those who do it are meant, and not each thing that they sell. */
  shops?: true;
}

const WANTS: Want[] = [
  {
    words: 'restaurant food eat cafe meal',
    also: 'vegetarian halal breakfast',
    next: 'Show all food',
    cats: ['food'],
    kind: true,
    shops: true,
  },
  { words: 'hotel lodging stay villa hostel apartment guesthouse', cats: ['stay'], kind: true },
  {
    words: 'sail dhow sunset fishing snorkel dolphins',
    cats: ['experience', 'transport'],
    not: /cargo/i,
    next: 'Join an open sail (split cost)',
  },
  { words: 'massage spa yoga', cats: ['service', 'experience'] },
];

/** Houses and land are only for those who ask for them. */
const PROPERTY =
  /\b(?:land|plot|rent|rental|mieten|miete|grundstuck|affitto|terreno|louer|loyer|terrain|kodi|kupanga|ardhi|kiwanja)\b/;

/** After this comes what somebody wishes for: "I need a tailor to fix my trousers". */
const WISH =
  /\b(?:need|want|looking for|like to|id like|find|get(?! (?:to|from|out|there|around|rid))|any|somewhere|best|recommend|brauche\w*|suche\w*|mochte\w*|gibt es|beste[nrs]?|bekomme\w*|cerco|vorrei|voglio|c e|miglior\w*|cherche|voudrais|y a t il|meilleure?|nahitaji|natafuta|nataka|kuna)\b/;

/** Who says how they are has wished for nothing yet. */
const I_AM = /^(?:i am|im|ich bin|sono|je suis|niko)\b/;

/** Whoever asks what something is, or what is allowed, wants to buy nothing. */
const TO_KNOW =
  /^(?:what(?: is|s) an?|what(?: is|s) .* like$|what does|why|when|who is|does|did|do (?!you\b)\w+|what (?:should|do) i do (?:if|when|in)|(?:is|are) (?:tomorrow|today|the|they|this|that|it)|ist (?:der|die|das)|how (?:old|tall|big|loud|deep|high|many)|was ist ein\w*|warum|wieso|wann|wer ist|wie (?:alt|hoch|gross|groß|laut)|perche|quando|cos e|chi e|pourquoi|quand|qu est ce qu|c est quoi une?|qui est|kwa nini|lini)\b|\bdo(?:es)? (?:people|they|th\w+|it)\b(?!.*\b(?:cost|sell)\b)|^(?:can|may|could) (?:i|we) (?:bring|drink|eat with|fly|smoke|camp|feed|touch|drive|take my)\b|\b(?:allowed|illegal|legal|banned|forbidden|is it (?:ok|okay|rude|fine) to|erlaubt|verboten|mitbringen|permesso|vietat[oa]|portare il mio|autorise|interdit|amener|emmener|ruhusa|marufuku)\b/;

/** Whether a question is about how things are, and no wish. */
export const wantsToKnow = (question: string): boolean => TO_KNOW.test(spoken(question));

/** Nor does a listing say how something is done. */
const HOW_TO = /^(?:how (?:do|to|can)|comment|come (?:si|faccio|posso)|wie (?:mache|kann)|nawezaje)\b/;

/** Who can't have everything is not helped by what comes near. */
const BOUND =
  /\b(?:pregnant|schwanger|incinta|enceinte|mjamzito|wheelchair|rollstuhl|carrozzina|fauteuil roulant|allerg\w*|mzio|gluten\w*|glutine|celiac\w*|coeliac|celiachia|zoliakie|coeliaque|lactose|laktose\w*|lattosio|nuts?|halal|kosher|vegan\w*|vegetari\w*|vegetarisch\w*|vegetalien\w*)\b/;

/** Nobody rents a bell or a meal. */
const RENTED = /\b(?:rent|hire|mieten|leihen|noleggi\w+|louer|kukodi)\b/;

const BOUGHT = ['shop', 'food', 'realestate'];

/** Who buys a boat does not want to go out with one. */
const SALE = /\b(?:for sale|buy|kaufen|comprare|acheter|a vendre|in vendita|kununua)\b/;

const isOf = (word: string, words = ''): boolean =>
  meanings(word).some(one => words.split(' ').some(want => sameWord(one, want)));

/** "What can we do here?" */
export const asksToDo = (question: string): boolean =>
  tie(spoken(withoutDay(question).text))
    .split(' ')
    .some(word => word.includes(TIE) && meanings(word).includes('experience'));

const RAIN = /\b(?:rain\w*|regen|regnet|piov\w+|pioggia|pleut|pluie|mvua|inanyesha)\b/;
const OUTSIDE =
  /\b(?:sail|sails|dhow|boat|canoe|kayaks?|snorkel|fishing|dolphins|sandbank|beach|mangrove|seedling|island|catch|walk|sunset)\b/i;

/** Nobody sends others out into the rain that they speak of. */
export const suitsWeather = (question: string, title: string): boolean =>
  !RAIN.test(spoken(question)) || !OUTSIDE.test(title);

/** Whoever names an area and nothing else wants to know what there is to do. */
const ANYTHING: Want = { words: '', cats: ['experience', 'history'], kind: true };

export const wantOf = (words: readonly string[]): Want | undefined =>
  WANTS.find(want => words.some(word => isOf(word, want.words) || isOf(word, want.also)));

// ---- when ----

/** The usual hours of meals, and what somebody calls them. */
const MEALS: [words: RegExp, at: string][] = [
  [/\b(?:breakfast|fruhstuck\w*|colazione|petit dejeuner|kifungua kinywa|staftahi)\b/, '08:00'],
  [/\b(?:lunch|mittagessen|pranz\w+|dejeuner|chakula cha mchana)\b/, '13:00'],
  [/\b(?:dinner|supper|abendessen|cena\w*|diner|chajio|chakula cha jioni)\b/, '19:30'],
];
const NOW = /\b(?:now|sasa|ora|adesso|jetzt|gerade|maintenant)\b/;

/** The moment that is meant, ms; none when any will do. */
function momentOf({ text, day, tonight }: SearchQuery): number | undefined {
  if (NOW.test(text)) return now();
  const at = tonight ? '19:30' : MEALS.find(([words]) => words.test(text))?.[1];
  const then = at && townMoment(day ?? townDay(), at);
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

// ---- how well something fits ----

type Said = readonly [words: string[], worth: number];

interface Candidate {
  card: YavoReplyCard;
  cat: string;
  /** Its words, and what a hit among them is worth: its name, what it is, what is said about it. */
  said: [name: Said, kind: Said, more: Said];
  area: string;
  price: number;
  shop?: Provider;
  bookable?: boolean;
}

const wordsOf = (...parts: (string | undefined)[]): string[] => plain(parts.join(' ')).split(' ');

export const shopCard = (shop: Provider): YavoReplyCard => ({
  ...{ type: 'shop', title: shop.name, slug: shop.slug, kind: shop.kind, area: shop.area, photo: shop.cover },
  open_now: opensAt(shop, now()) && shop.hours !== undefined,
});

/** What most of its things cost, about. */
function usualPrice(items: readonly Offer[], { slug }: Provider): number {
  const prices = items.flatMap(({ provider, price }) => (provider?.slug === slug && price > 0 ? price : []));
  return prices.sort((a, b) => a - b)[prices.length >> 1] ?? 0;
}

const TRADE = 5;

const ofShop =
  (items: readonly Offer[]) =>
  (shop: Provider): Candidate => ({
    card: shopCard(shop),
    cat: shop.category ?? '',
    said: [
      [wordsOf(shop.name), 3],
      // A bakery is one before what stands above it.
      [wordsOf(shop.kind, shop.subcategory), TRADE],
      [wordsOf(shop.tagline, shop.bio, ...(shop.amenities ?? [])), 1],
    ],
    area: shop.area ?? '',
    price: usualPrice(items, shop),
    shop,
  });

export const itemCard = (item: Offer): YavoReplyCard => ({
  ...{ type: 'item', id: item.id, title: item.title, price: item.price, unit: item.unit, area: item.area },
  ...{ photo: item.photos?.[0], shop: item.provider?.name, offer_pct: item.offer_pct ?? undefined },
});

const ofItem =
  (shops: ReadonlyMap<string, Provider>) =>
  (item: Offer): Candidate => ({
    card: itemCard(item),
    cat: item.cat,
    said: [
      [wordsOf(item.title), 3],
      [wordsOf(item.kind ?? '', item.sub), 2],
      [wordsOf(item.description, ...(item.amenities ?? []), item.halal ? 'halal' : ''), 1],
    ],
    area: item.area ?? '',
    price: item.price,
    shop: shops.get(item.provider?.slug ?? ''),
    bookable: item.book_type !== 'info' && item.price > 0,
  });

function worth({ said }: Candidate, word: string): number {
  const meant = meanings(word);
  return said.find(([words]) => words.some(one => meant.some(like => sameWord(like, one))))?.[1] ?? 0;
}

/** Whose name begins with the word, and says little else, is just that. */
function named({ said: [[name]] }: Candidate, words: readonly string[]): number {
  const at = name.findIndex(one => words.some(word => meanings(word).some(like => sameWord(like, one))));
  return at < 0 ? 0 : Number(at === 0) + 1 / name.length;
}

/** The whole archipelago is no area of its own. */
const isIn = ({ area }: Candidate, asked: string): boolean =>
  !asked || asked === 'Zandrel' || ` ${plain(area)} `.includes(` ${plain(asked)} `);

/** Houses are named after sights, and not the other way round. */
const WEIGHT: Record<string, number> = { shop: 0, history: 2 };

interface Rated extends Candidate {
  score: number;
  lacks: number;
  /** They do the very work that was wished for. */
  wished: boolean;
}

/**
 * The words that carry a wish: "boat licence" in "how do I get a boat licence". Who can't have everything is not helped
 * by what has only those.
 */
function wishedIn(question: string, words: readonly string[]): string[] {
  if (BOUND.test(spoken(question))) return [];
  const parts = question.split(/[,;.!?]\s/).map(part => tie(spoken(part)));
  const text = parts.find(part => WISH.test(part)) ?? parts[0]!;
  const [before = '', after = ''] = text.split(WISH);
  const says = (word: string): boolean => words.includes(word);
  // "Massage for my back, tonight" needs no verb.
  const said = (says(before.split(' ')[0]!) ? before : after).split(' ');
  const from = said.findIndex(says);
  const end = said.findIndex((word, at) => at > from && !says(word));
  return from < 0 ? [] : said.slice(from, end < 0 ? undefined : end);
}

/**
 * What fits a wish best: all its words are said of it. Where nothing has them all, those come near who do the work
 * that was wished for, or whatever is of that kind.
 */
export function fitting(
  question: string,
  { items, shops }: Offers,
  ofKind = false,
): { query: SearchQuery; near: boolean; best: Rated[]; next?: Word } {
  const query = v343Parse(question);
  const { max, area, day, cheap, text } = query;
  const words = query.words.filter(word => !isFiller(word));
  const sale = SALE.test(text);
  const carries = wishedIn(question, words);
  const want = sale
    ? undefined
    : (wantOf(carries) ??
      wantOf(words) ??
      (asksToDo(question) || (area && !words.length) ? ANYTHING : undefined));
  const main = want && carries.length ? words.filter(word => isOf(word, want.words)) : carries;
  const [first] = main;
  const others = ofKind ? [] : want?.kind ? words.filter(word => !isOf(word, want.words)) : words;
  if (!want && (!words.length || (!carries.length && I_AM.test(text))))
    return { query, near: false, best: [] };
  const at = momentOf(query);
  const bySlug = new Map(shops.map(shop => [shop.slug, shop]));
  const sold = items
    .filter(({ kind = '', cat }) => !(want?.shops && cat === 'food' && kind?.startsWith('store.')))
    .map(ofItem(bySlug));
  // Who wants to eat is shown where; dishes when one is named, or a price.
  const all = [
    ...(max || (cheap && !want?.shops) || (want && !want.shops) ? [] : shops.map(ofShop(items))),
    ...(want?.shops && shops.length && !others.length && !max ? [] : sold),
  ];
  const rated = all
    .filter(({ cat, card }) => !want || (want.cats.includes(cat) && !want.not?.test(card.title)))
    .filter(one => want !== ANYTHING || (suitsWeather(question, one.card.title) && isIn(one, area)))
    .filter(({ cat }) => !sale || BOUGHT.includes(cat))
    .filter(({ cat }) => !RENTED.test(text) || !['shop', 'food'].includes(cat))
    .filter(({ cat }) => cat !== 'realestate' || sale || PROPERTY.test(text))
    .filter(({ price }) => !(max || cheap) || (price > 0 && price <= (max || Number.POSITIVE_INFINITY)))
    .filter(({ shop, cat }) => !shop || cat === 'stay' || opensAt(shop, cat === 'food' ? at : undefined, day))
    .map((one): Rated => {
      const fits = others.map(word => worth(one, word));
      const lacks = fits.filter(fit => !fit).length;
      // Something is what it is called; nobody looks for what is only mentioned somewhere.
      const firm = want?.kind || fits.some(fit => fit > 1);
      const score = fits.reduce(
        (sum, fit) => sum + fit,
        Number(isIn(one, area)) + named(one, others) + (WEIGHT[one.cat] ?? 1),
      );
      return {
        ...one,
        wished:
          first !== undefined &&
          main.every(word => fits[others.indexOf(word)]) &&
          fits[others.indexOf(first)]! > (want ? 1 : TRADE - 1),
        lacks: firm ? lacks : Number.POSITIVE_INFINITY,
        score,
      };
    });
  const whole = rated.filter(({ lacks }) => !lacks);
  const best = (whole.length ? whole : rated.filter(({ wished }) => wished))
    .sort((a, b) => (cheap ? a.price - b.price : b.score - a.score))
    // What only mentions it has nothing to say beside what is called so.
    .filter(({ score }, _, [first]) => score * 2 > first!.score)
    // Who wants a lesson in cooking wants no pot.
    .filter(({ cat }, _, [first]) => cat !== 'shop' || first!.cat === 'shop')
    // A house that is one listing stands once.
    .filter(({ card }, at, all) => all.findIndex(one => one.card.title === card.title) === at);
  if (!best.length && want?.kind && WISH.test(text) && !BOUND.test(text) && !ofKind)
    return { ...fitting(question, { items, shops }, true), near: true };
  const near = !whole.length || (best[0] !== undefined && !isIn(best[0], area));
  return { query, near, best, next: want?.next };
}

// ---- the answer ----

const SHOWN = 3;

/** The best one comes as a booking when a day or the people are known. */
function cardsOf({ day, people }: SearchQuery, best: readonly Rated[], most: number): YavoReplyCard[] {
  const cards = best.slice(0, most).map(({ card }) => card);
  const dated = (day || people) && best[0]?.card.type === 'item' && best[0].bookable;
  return dated ? [{ ...cards[0]!, type: 'book', date: day ?? townDay(), people }, ...cards.slice(1)] : cards;
}

const names = (cards: readonly YavoReplyCard[]): string => cards.map(({ title }) => title).join(', ');

const SURPRISE = /\b(?:surprise|uberraschung|sorpresa|mshangao)\b/;

/** A sail, a meal and a stay make a day for two. */
function wholeDay(question: string, offers: Offers, say: Say): YavoAnswer {
  const { people, day } = v343Parse(question);
  const cards = ['sunset sail', 'feast', 'room'].flatMap(wish => {
    const { query, best } = fitting(wish, offers);
    return cardsOf({ ...query, people, day }, best, 1);
  });
  return { reply: say('Your day: {1}. Choose what you like.', names(cards)), cards };
}

const AND = /[,;]|(?<!\p{L})(?:and|then|e|poi|und|dann|et|puis|ensuite|na|kisha|halafu)(?!\p{L})/giu;

/** The wishes of a question: "snorkelling tomorrow and then dinner by the sea" has two, "rice and fish" one. */
function wishesIn(question: string): string[] {
  const wishes: { want?: Want; text: string }[] = [];
  for (const text of question.split(AND)) {
    const want = wantOf(v343Parse(text).words.filter(word => !isFiller(word)));
    const last = wishes.at(-1);
    if (last && (!want || !last.want || want === last.want))
      Object.assign(last, { want: last.want ?? want, text: `${last.text} ${text}` });
    else wishes.push({ want, text });
  }
  return wishes.map(({ text }) => text);
}

/** The best for each of several wishes; nothing when one of them stays open. */
function each(wishes: readonly string[], question: string, offers: Offers, say: Say): YavoAnswer | undefined {
  const { day, people } = v343Parse(question);
  const found = wishes.map(wish => {
    const { query, best } = fitting(wish, offers);
    return cardsOf({ ...query, day: query.day ?? day, people: query.people ?? people }, best, 1);
  });
  const cards = found.flat();
  return found.every(({ length }) => length)
    ? { reply: say('These fit: {1}.', names(cards)), cards }
    : undefined;
}

/** What the town offers for a wish; nothing when nothing fits. */
export function offersFor(question: string, offers: Offers, say: Say): YavoAnswer | undefined {
  if (wantsToKnow(question) || HOW_TO.test(spoken(question))) return undefined;
  if (SURPRISE.test(plain(question))) return wholeDay(question, offers, say);
  const wishes = wishesIn(question);
  const all = wishes.length > 1 && each(wishes, question, offers, say);
  if (all) return all;
  const { query, near, best, next } = fitting(question, offers);
  const cards = cardsOf(query, best, SHOWN);
  const [first] = cards;
  if (!first) return undefined;
  const answer = (text: Word, what: string): YavoAnswer => ({
    reply: say(text, what),
    cards,
    chips: next && [next],
  });
  if (near) return answer('Nothing has all of that. This comes near: {1}.', first.title);
  if (first.type !== 'shop') return answer('{1} fits best.', first.title);
  if (NOW.test(query.text)) return answer('Open now: {1}.', names(cards));
  return answer(momentOf(query) ? 'Open then: {1}.' : 'These fit: {1}.', names(cards));
}
