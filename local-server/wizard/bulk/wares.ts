/*
 * Makes the products of a bulk upload and shows them as rows. `newWare` gives a draft without
 * adding it to the town, and `rowOf` and `rowStill` both go through `shownRow` and `typedOf`, so
 * that the mark sent out and the one compared later cover the same values.
 */
import { own } from '../../../src/shell/own';
import type { BulkRow, WareDetail } from '../../../src/wizard/bulk/types';
import type { Ask } from '../../asking/ask';
import type { Fields } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { standsAt } from '../../business/stands';
import { stockLeft } from '../../market/booking/stock';
import type { Listing, Town } from '../../store/town';
import { applyAnswers } from '../answers';
import { checkOf } from '../check';
import { businessOf } from '../drafts';
import { FIELDS } from '../fields';
import { becomes, kindOf } from '../kinds';
import { newListing } from '../listings';

/** Products that are made many at a time. */

export function newWare(ask: Ask, fields: Fields, kind = ''): Listing {
  const item = inShop(ask.town, { ...newListing(ask), cat: 'shop', unit: 'piece' });
  // Names that `FIELDS` doesn't know are passed over.
  for (const name of Object.keys(fields)) own(FIELDS, name)?.({ ...ask, body: fields }, item, item.more!);
  if (kind) becomes(item, kind);
  // Comes last, because the kind decides which questions there are, and so which answers become
  // fields.
  applyAnswers(item);
  return item;
}

/** Goods stand where their shop is; those that were made before anybody knew it, too. */
export const inShop = (town: Town, item: Listing): Listing =>
  item.lat == null ? { ...item, ...standsAt(town, businessOf(town, item)) } : item;

const WANTED: WareDetail[] = ['expiry', 'batch', 'pack'];

/** With the mark of what is typed in it. */
export function rowOf(town: Town, item: Listing): BulkRow {
  const row = shownRow(town, item);
  return marked(row, typedOf(row));
}

/**
 * Just what can be typed counts for the mark. A new status or a change in what is missing doesn't
 * end a colleague's edit.
 */
const typedOf = ({ title, photo, price, stock, kind, a }: BulkRow) => [title, photo, price, stock, kind, a];

/** Ends a change to a product that a colleague has changed since. */
export function rowStill(town: Town, item: Listing, body: Fields): void {
  const row = shownRow(town, item);
  stillAs(body, row, typedOf(row));
}

function shownRow(town: Town, item: Listing): BulkRow {
  const { id, title, photos = [], price, kind, status, more = {} } = item;
  const { expiry, batch, pack, sku } = (more.attrs ?? {}) as BulkRow['a'];
  // Checked with the shop's pin but without storing it, so showing a row changes nothing.
  const { ok, missing } = checkOf(inShop(town, item));
  const asked = kindOf(kind ?? '')?.fields ?? [];
  return {
    id,
    title,
    photo: photos[0],
    price: price || undefined,
    stock: stockLeft(town, item),
    kind: kind ?? undefined,
    status,
    ai_price: more.ai_price,
    wants: WANTED.filter(detail => asked.some(({ k }) => k === detail)),
    a: { expiry, batch, pack, sku },
    dup: status === 'draft' && sku ? sameCode(town, item, sku) : undefined,
    ok,
    missing: missing.map(({ l }) => ({ l })),
  };
}

/**
 * Drafts are not compared, so two drafts with one code don't warn of each other; the title of the
 * first other match is given.
 */
const sameCode = ({ items }: Town, { business }: Listing, sku: string): string | undefined =>
  items.find(one => one.business === business && one.status !== 'draft' && one.more?.attrs?.sku === sku)
    ?.title;
