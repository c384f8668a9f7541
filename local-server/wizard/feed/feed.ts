/*
 * Lets an owner share the shop's products as a CSV file and serves that file. The PATCH route
 * stores a key and a switch on the business, and the page finds the business by that key as long
 * as the switch is on. Both the count shown to the owner and the rows of the file start from
 * goodsOf, so they cover the same products, though a product with options gives several rows.
 */
import type { CatalogueFeed } from '../../../src/wizard/feed/types';
import { ownBusiness } from '../../accounts/rights';
import type { Ask, Routes } from '../../asking/ask';
import { secret } from '../../asking/codes';
import { flag } from '../../asking/fields';
import type { Pages } from '../../asking/folder';
import { csvOf } from '../../business/owner/csv';
import { costOf } from '../../market/booking/day-price';
import { stockLeft } from '../../market/booking/stock';
import { live } from '../../places/on-sale';
import type { Business, Listing, Town } from '../../store/town';
import type { Variant } from '../options/options';
import { isProduct } from '../stock/stock';

declare module '../../store/town' {
  interface Business {
    /** Its products can be read under this key while it is on. */
    feed?: { key: string; on: boolean };
  }
}

/** One link keeps the shop's catalogues in social networks like the app's own. */
export const feedRoutes: Routes = {
  'GET provider/feed': (ask): CatalogueFeed => answerOf(ask, ownBusiness(ask)),
  'PATCH provider/feed': (ask): CatalogueFeed => {
    const business = ownBusiness(ask);
    // Who has left the shop may know the old address.
    const key = business.feed?.on ? business.feed.key : secret();
    // The key survives only if the feed was on before this request: sending "on" twice leaves the
    // link as it was, while off and then on again gives a new one.
    business.feed = { key, on: flag(ask.body, 'on') };
    return answerOf(ask, business);
  },
};

/**
 * A price of 0 means that nobody has set one yet, so such products stay out.
 */
const goodsOf = (town: Town, { id }: Business): Listing[] =>
  live(town).filter(item => item.business === id && isProduct(item) && item.price > 0);

const answerOf = ({ town, base }: Ask, business: Business): CatalogueFeed => {
  const { key, on = false } = business.feed ?? {};
  return { on, url: on ? `${base}/feed/${key}.csv` : undefined, count: goodsOf(town, business).length };
};

/**
 * Rows are plain lists without names, so this order must match the order of the values that rowOf
 * returns.
 */
const COLUMNS = [
  'id',
  'title',
  'description',
  'availability',
  'condition',
  'price',
  'sale_price',
  'link',
  'image_link',
  'additional_image_link',
  'brand',
  'item_group_id',
  'color',
  'size',
  'quantity_to_sell_on_facebook',
];

export const feedPages: Pages = {
  'GET /feed/:file{[\\w-]+\\.csv}': (c, { town }) => {
    const key = c.req.param('file')?.slice(0, -'.csv'.length);
    const business = town.businesses.find(({ feed }) => feed?.on && feed.key === key);
    if (!business) return c.notFound();
    const base = c.req.url.split('/feed/')[0]!;
    // A product without options, or with an empty list of them, still needs one row, hence the
    // list with a single undefined.
    const rows = goodsOf(town, business).flatMap(item =>
      (item.more?.variants?.length ? item.more.variants : [undefined]).map(option =>
        rowOf(town, item, business, base, option),
      ),
    );
    return c.body(csvOf(COLUMNS, rows), 200, { 'Content-Type': 'text/csv; charset=utf-8' });
  },
};

const money = (shillings: number): string => `${shillings} KES`;

/** Each option of a product is a row of its own; the number of the product holds them together. */
function rowOf(
  town: Town,
  item: Listing,
  { name }: Business,
  base: string,
  option?: Variant,
): (string | number)[] {
  const { id, title, description, photos = [], more } = item;
  const { brand = name, condition = '' } = (more?.attrs ?? {}) as Record<string, string>;
  const left = stockLeft(town, item, option?.id);
  const delta = option?.price_delta ?? 0;
  const full = item.price + delta;
  // The sale price is filled only if one piece now costs less than the full price: with 2000 in
  // full and 1800 now, the row says 2000 KES and 1800 KES.
  const now = costOf(town, item, { qty: 1, delta });
  // The option's own photo comes first, and the Set keeps it from appearing twice when the product
  // has it too. Without photos the undefined entry is dropped.
  const [first, ...others] = [...new Set([option?.photo ?? photos[0], ...photos])].flatMap(path =>
    path ? `${base}${path}` : [],
  );
  // "Blue / M" gives Blue and M. A name of one part, such as "Large", has no size, and then the
  // colour cell stays empty too.
  const [color = '', size = ''] = option?.name.split(' / ') ?? [];
  return [
    option ? `${id}-${option.id}` : String(id),
    option ? `${title}, ${option.name}` : title,
    description || title,
    left === 0 ? 'out of stock' : 'in stock',
    /used|second/i.test(condition) ? 'used' : 'new',
    money(full),
    now < full ? money(now) : '',
    `${base}/i/${id}`,
    first ?? '',
    others.join(','),
    brand,
    option ? String(id) : '',
    size && color,
    size,
    left ?? '',
  ];
}
