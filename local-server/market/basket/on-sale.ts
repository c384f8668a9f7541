import type { BasketItem, BasketLine } from '../../../src/market/basket/types';
import { atTable } from '../../../src/places/catalogue/buying';
import { v30Item } from '../../../src/places/catalogue/find';
import { countedBy, quantityOf } from '../../../src/places/prices/price';
import { search } from '../../../src/places/search/search';
import { alsoCalled } from '../../../src/places/search/sentence/things';
import { townDay } from '../../../src/shell/calendar/dates';
import { type Known, lookThrough } from '../../explore/look-through';
import { onSale } from '../../places/on-sale';
import type { Listing, Town } from '../../store/town';
import { bookTypeOf } from '../booking/asked-first';
import { oneOn } from '../booking/day-price';
import { stockLeft } from '../booking/stock';
import { kitchenOf, soldAs } from '../food/kitchens';
import { counted, type Want } from './wants';

/** Finds who sells what somebody wants. */

const plain = (text: string): string => text.toLowerCase().normalize('NFD').replace(/\p{M}/gu, '');
const root = (word: string): string => (word.length > 3 ? word.replace(/(?<!s)s$/, '') : word);
const wordsOf = (text: string): string[] =>
  plain(text)
    .match(/[\p{L}\d]+/gu)
    ?.map(root) ?? [];

const named = (title: readonly string[], word: string): boolean =>
  [word, ...alsoCalled(word).map(root)].some(name => title.includes(name));

/** What a runner can bring, and what the care team also plans for a caller. */
const BROUGHT = ['food', 'shop'];
const PLANNED = [...BROUGHT, 'experience', 'service', 'transport'];

const buyable = (town: Town, item: Listing, cats: string[]): boolean =>
  cats.includes(item.cat) &&
  item.price > 0 &&
  !item.demo &&
  bookTypeOf(town, item) === 'instant' &&
  !item.more?.attrs?.rx &&
  onSale(town, item);

/** A kitchen that rests, and a pot that is empty, are there again on another day. */
const isThere = (town: Town, item: Listing, day = townDay()): boolean =>
  (item.cat === 'food' && day !== townDay()) ||
  (!kitchenOf(town, item)?.limits.paused && stockLeft(town, item) !== 0);

export const forSale = (town: Town, planned = false): Listing[] =>
  town.items.filter(item => buyable(town, item, planned ? PLANNED : BROUGHT));

export const isNameOf = (items: readonly Listing[]) => {
  const names = new Set(items.map(({ title }) => plain(title)));
  return (words: string): boolean => names.has(plain(words));
};

/** So many of the thing come as one: "Samosas, six with lime". */
function packOf(title: string): number {
  const [, count = ''] = /(?:,|\bfor|\bby the)\s+(?:a tray of\s+)?(.+)$/.exec(title) ?? [];
  const { qty } = counted(`${count} `);
  return qty;
}

const inPacks = (qty: number, { title }: Listing): number => Math.ceil(qty / packOf(title));

/** What the search finds of it, in its order; what is only eaten where it is cooked comes after what is brought. */
function inOrder(
  known: Known,
  items: readonly Listing[],
  said: string,
  isCalled: (title: string) => boolean,
): Listing[] {
  // Of what nobody sells the search needs to know nothing.
  if (!items.length) return [];
  lookThrough(known);
  const { asksKitchen, sections } = search(said);
  // Nobody fetches what may harm who asked for it.
  if (asksKitchen) return [];
  // What is called like a dish and stands behind another one is something else, such as its spice.
  const found = sections.flatMap(section => {
    const entries = 'entries' in section ? section.entries : [];
    const first = entries.findIndex(({ title }) => isCalled(title));
    const other =
      section.key === 'food' ? entries.findIndex(({ title }, at) => at > first && !isCalled(title)) : -1;
    return other < 0 ? entries : entries.slice(0, other);
  });
  const ids = found.map(({ id }) => v30Item(id)?.srvId);
  const there = (item: Listing): number => Number(atTable(soldAs(item)));
  return items
    .filter(({ id }) => ids.includes(id))
    .sort((a, b) => there(a) - there(b) || ids.indexOf(a.id) - ids.indexOf(b.id));
}

/** The best of each seller for one wish; the last word is the thing, the others only say which. */
export function found(
  town: Town,
  known: Known,
  items: readonly Listing[],
  { qty, people = 1, words, said = words, day, time, hours = 1 }: Want,
): BasketLine | undefined {
  const thing = wordsOf(words).at(-1);
  if (!thing) return undefined;
  const isCalled = (title: string): boolean => named(wordsOf(title), thing);
  const called = items.filter(item => isCalled(item.title) && isThere(town, item, day));
  const sellers = new Map<number, Listing>();
  for (const item of inOrder(known, called, said, isCalled))
    if (!sellers.has(item.business)) sellers.set(item.business, item);
  const [best, ...others] = sellers.values();
  if (!best) return undefined;
  const shown = (item: Listing): BasketItem => ({
    id: item.id,
    title: item.title,
    by: town.businesses.find(({ id }) => id === item.business)!.name,
    price: oneOn(town, item, townDay()),
    unit: item.unit ?? '',
    pack: packOf(item.title),
  });
  // "For four" are four seats, but one boat; who is paid by the hour is paid for all of them.
  const each = countedBy({ unit: best.unit ?? '' }) === 'hour' ? hours : 1;
  const pieces = each * (qty > 1 ? qty : quantityOf({ ...best, k6: best.kind ?? undefined }, { people }));
  return { want: words, day, time, qty: inPacks(pieces, best), item: shown(best), others: others.map(shown) };
}
