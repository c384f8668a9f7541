import type { ProductOption, SavedOptions } from '../../../src/wizard/types';
import { Refusal, type Routes, refuse } from '../../asking/ask';
import { type Fields, records, text } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { keptFor, stockLeft } from '../../market/booking/stock';
import { type Listing, nextId, type Town } from '../../store/town';
import { ownListing, ownListingToChange } from '../drafts';

declare module '../../store/town' {
  interface Details {
    variants?: Variant[];
  }
}

export interface Variant {
  id: number;
  name: string;
  price_delta?: number;
  stock?: number;
  /** The path of one of the listing's photos. */
  photo?: string;
}

/** The options of a product. Those that stay keep their numbers: carts and orders know them. */
export const optionRoutes: Routes = {
  'GET wiz/items/:id/variants': (ask): ProductOption[] => {
    const variants = optionsOf(ask.town, ownListing(ask));
    const { mark } = marked({}, written(variants));
    return variants.map(one => ({ ...one, mark }));
  },
  'POST wiz/items/:id/variants': (ask): SavedOptions => {
    const item = ownListingToChange(ask);
    const now = optionsOf(ask.town, item);
    stillAs(ask.body, { variants: now }, written(now));
    const stock = setOptions(ask.town, item, ask.body.variants);
    item.changed = Date.now();
    const variants = optionsOf(ask.town, item);
    return marked({ variants, stock }, written(variants));
  },
};

/** What their owner writes; what is left of them changes with each sale. */
const written = (options: ProductOption[]): object => options.map(({ stock, ...rest }) => rest);

const MOST = 80;

/** Gives a product its options, and tells how many pieces are left of them all; none when they are not all counted. */
export function setOptions(town: Town, item: Listing, sent: unknown): number | undefined {
  const options = records({ options: sent }, 'options', MOST, `A product has ${MOST} options at most`);
  const variants = options.map(one => optionIn(town, item, one));
  // Options that are counted are the stock; the last of them leaves its pieces to the product.
  const counted = variants.some(({ stock }) => stock !== undefined);
  const stock = variants.length ? item.more?.stock : keptFor(town, item, stockLeft(town, item));
  item.more = { ...item.more, variants, stock: counted ? undefined : stock };
  return stockLeft(town, item);
}

const leftOf = (town: Town, item: Listing, { id, stock }: Variant): number | undefined =>
  stock === undefined ? undefined : stockLeft(town, item, id);

const optionsOf = (town: Town, item: Listing): ProductOption[] =>
  (item.more?.variants ?? []).map(one => {
    const { id, name, price_delta = 0, photo } = one;
    return { id, name, price_delta, photo, stock: leftOf(town, item, one) ?? null };
  });

/** It takes more off than the product costs. */
export const costsNothing = (
  { price }: Listing,
  { price_delta = 0 }: Pick<Variant, 'price_delta'>,
): boolean => price > 0 && price + price_delta <= 0;

function optionIn(town: Town, item: Listing, one: Fields): Variant {
  const known = item.more?.variants?.find(({ id }) => id === one.id);
  const id = known?.id ?? nextId(town);
  const photo = item.photos?.find(path => path === one.photo);
  const price_delta = numberIn(one.price_delta) ?? 0;
  if (costsNothing(item, { price_delta })) refuse(400, 'An option costs something, too');
  return {
    id,
    name: text(one, 'name') || refuse(400, 'Give each option a name'),
    price_delta,
    stock: keptFor(town, item, stockIn(town, item, one), id),
    photo,
  };
}

/** Pieces may have been sold since the options were read: a count that was typed over another number does not hold. */
function stockIn(town: Town, item: Listing, { id, stock, was }: Fields): number | undefined {
  const known = item.more?.variants?.find(one => one.id === id);
  const left = known && leftOf(town, item, known);
  if (!known || was === undefined || numberIn(was) === left) return numberIn(stock);
  if (stock === was) return left;
  const text = `${known.name}: ${left ?? 'not counted'} now. Look at its stock again`;
  throw new Refusal(409, text, { reason: 'counted', now: optionsOf(town, item) });
}

function numberIn(value: unknown): number | undefined {
  if (value === null || value === undefined) return undefined;
  return typeof value === 'number' && Number.isInteger(value) && Math.abs(value) < 10_000_000
    ? value
    : refuse(400, 'Type a whole number');
}
