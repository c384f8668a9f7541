import { joined } from '../../../src/shell/text/text';
import type { StockRow } from '../../../src/wizard/stock/types';
import { ownBusiness } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { type Fields, records, typedWhole } from '../../asking/fields';
import { inTurn } from '../../asking/in-turn';
import { marked, stillAs } from '../../asking/mark';
import { pageOf } from '../../asking/pages';
import { keptFor, stockLeft } from '../../market/booking/stock';
import { tellOwners } from '../../me/notes/notes';
import type { Happening } from '../../store/happenings';
import type { Business, Listing, Town } from '../../store/town';
import { priceIn } from '../fields';
import { noOptions } from '../publishing';

declare module '../../store/town' {
  interface Details {
    /** When this few are left its owner hears of it. */
    low_at?: number;
    /** What of it they have heard of: its options by their id, 0 for all of it. */
    told_low?: number[];
  }
}

/** What a shop has, counted while it sells. */
export const stockRoutes: Routes = {
  'GET wiz/stock': (ask): StockRow[] => {
    const words = (ask.query.q ?? '').trim().toLowerCase();
    const found = productsOf(ask).filter(({ title, more }) =>
      `${title} ${more?.attrs?.sku ?? ''}`.toLowerCase().includes(words),
    );
    // Whoever comes to fill up what runs low finds it first.
    const low = new Set(found.filter(item => runsLow(ask.town, item).length));
    const all = [...low, ...found.filter(item => !low.has(item))];
    return pageOf(ask, all, ({ id }, before) => id === Number(before)).map(rowIn(ask.town));
  },
  'POST wiz/stock': async (ask): Promise<StockRow[]> => {
    const changes = records(ask.body, 'changes', 1000);
    if (!changes.length) refuse(400, 'Say what has changed');
    const products = productsOf(ask);
    const rows: StockRow[] = [];
    for await (const change of inTurn(changes)) {
      const item =
        products.find(({ id }) => id === change.id) ?? refuse(404, 'This product is not here any more');
      const now = rowIn(ask.town)(item);
      stillAs(change, now, typed(now));
      apply(ask.town, item, change);
      item.changed = Date.now();
      rows.push(rowIn(ask.town)(item));
    }
    return rows;
  },
};

export const isProduct = ({ cat, kind }: Listing): boolean =>
  cat === 'shop' || kind?.startsWith('pharm.') === true;

/** The shop's own products, or those of the one that a team member acts for. */
function productsOf(ask: Ask): Listing[] {
  const { as } = ask.query;
  return productsIn(ask.town, ownBusiness(as ? { ...ask, as } : ask, 'till'));
}

export const productsIn = (town: Town, { id }: Business): Listing[] =>
  town.items.filter(item => item.business === id && isProduct(item) && item.status !== 'draft');

const MOST = 100_000;

function apply(town: Town, item: Listing, change: Fields): void {
  item.more ??= {};
  if ('delta' in change) {
    noOptions(item);
    item.more.stock = keptFor(town, item, after(stockLeft(town, item), change.delta));
  }
  if ('price' in change) item.price = priceIn(change);
  if ('low_at' in change)
    item.more.low_at = change.low_at === '' ? undefined : typedWhole(change, 'low_at', 0, MOST);
  for (const { id, delta } of change.variants ? records(change, 'variants', 100) : []) {
    const option =
      item.more.variants?.find(one => one.id === id) ?? refuse(404, 'This option is not here any more');
    const left = option.stock === undefined ? undefined : stockLeft(town, item, option.id);
    const now = after(left, delta);
    option.stock = keptFor(town, item, now, option.id);
    if (item.more.stock !== undefined) item.more.stock += (now ?? 0) - (left ?? 0);
  }
}

/** What nobody has counted begins with what comes in. */
function after(left: number | undefined, delta: unknown): number | undefined {
  if (typeof delta !== 'number' || !Number.isInteger(delta) || Math.abs(delta) > MOST)
    return refuse(400, 'Type a whole number');
  return left === undefined && delta <= 0 ? undefined : Math.max(0, (left ?? 0) + delta);
}

/** What is typed; what is counted says by how much it changes. */
const typed = ({ price, low_at }: StockRow): object => ({ price, low_at });

const rowIn =
  (town: Town) =>
  (item: Listing): StockRow => {
    const { id, title, photos = [], status, price, more = {} } = item;
    const { sku, expiry: expires } = (more.attrs ?? {}) as Record<string, string | undefined>;
    const row: StockRow = {
      id,
      title,
      photo: photos[0],
      sku,
      status,
      expires,
      price,
      stock: stockLeft(town, item),
      low_at: more.low_at,
      variants: (more.variants ?? []).map(({ id: option, name, price_delta = 0 }) => ({
        id: option,
        name,
        price_delta,
        stock: stockLeft(town, item, option),
      })),
    };
    return marked(row, typed(row));
  };

const FEW = 2;

interface Low {
  /** 0 for all of it. */
  option: number;
  name?: string;
  left: number;
}

/** What of a product runs low: all of it, and options of which none is left while there are others. */
export function runsLow(town: Town, item: Listing): Low[] {
  const { variants = [], low_at = FEW } = item.more ?? {};
  const left = stockLeft(town, item);
  const all = left !== undefined && left <= low_at ? [{ option: 0, left }] : [];
  if (left === 0) return all;
  const gone = variants.filter(({ id }) => stockLeft(town, item, id) === 0);
  return [...all, ...gone.map(({ id, name }) => ({ option: id, name, left: 0 }))];
}

/** Owners hear once that something runs low, and again after it was filled up. */
export const lowStock: Happening = {
  tend(town) {
    for (const item of town.items) {
      const { low_at, told_low = [] } = item.more ?? {};
      if (low_at === undefined) continue;
      const low = runsLow(town, item);
      const business = town.businesses.find(({ id }) => id === item.business);
      for (const { option, name, left } of low)
        if (business && !told_low.includes(option)) {
          const says = joined(name, left ? `Only ${left} left` : 'Sold out');
          tellOwners(town, business, item.title, says, '?go=stock');
        }
      item.more!.told_low = low.map(({ option }) => option);
    }
  },
};
