import { provider } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { mixedText } from '../../shell/text/words';
import { isDoneSo, workGroup } from '../manner';
import type { CatalogueItem } from '../types';

/**
 * Whether a listing can be bought here, and how: not at all, by asking for a price, from the shelf into the cart, or
 * as a booking. Every button that sells asks this, and so does the cart.
 */
export type Buying = 'no' | 'ask' | 'cart' | 'book';

/** What is shown first of all; some of it sells tickets. */
const SHOWN = ['history', 'info', 'classified'];
const SHELVES = ['shop', 'food'];

/** Made by the team to show businesses what a listing looks like. */
export const v322Sample = ({ demo, shop }: { demo?: boolean; shop?: { slug?: string } }): boolean =>
  demo === true || shop?.slug?.startsWith('sample-') === true;

export function buying(item: CatalogueItem): Buying {
  if (item.bookType === 'info' || item.rx || v322Sample(item)) return 'no';
  if (!item.price) return SHOWN.includes(item.cat) ? 'no' : 'ask';
  return item.srvId && SHELVES.includes(item.cat) ? 'cart' : 'book';
}

// ---- how it comes: carried from a shop, cooked and brought, or eaten at a table ----

type Sold = Partial<Pick<CatalogueItem, 'cat' | 'k6' | 'price' | 'maxPeople'>>;

/** Things from a shop, also what a baker sells: they are carried to their buyers, or fetched. */
export const v344IsShop = ({ cat, k6 = '' }: Sold): boolean =>
  cat === 'shop' || /^(shop|store|pharm)\./.test(k6);

/** What a restaurant cooks is eaten there, or paid there and collected by a runner. */
export const v346IsRest = ({ k6 = '' }: Sold): boolean => /^food\.(restaurant|cafe|street)$/.test(k6);

/**
 * It is eaten where it is cooked, at an hour: in a restaurant, with a cook who has seats, and where nobody has said that a
 * kitchen cooks it for the town.
 */
export const atTable = (item: Sold): boolean =>
  v346IsRest(item) ||
  (item.cat === 'food' && !item.k6) ||
  (item.k6 === 'food.home' && Boolean(item.maxPeople));

/** The business at whose table it is eaten; whoever sells on the street has none. */
export const tableAt = (item: Pick<CatalogueItem, 'shop'> & Sold): string | undefined =>
  atTable(item) && item.k6 !== 'food.street' ? item.shop?.name : undefined;

/** A kitchen cooks it and has it brought. */
export const isCooked = (item: Sold): boolean =>
  item.k6?.startsWith('food.') === true && Boolean(item.price) && !atTable(item);

/** It is put into the cart and comes to its buyer: from a shop, or from a kitchen. */
export const isBrought = (item: CatalogueItem): boolean => buying(item) === 'cart' && !atTable(item);

/** What its owner has answered. */
interface Answers {
  attrs?: Record<string, unknown>;
}

/** Somebody comes to the guest for it: they have to know where to. */
export const comesToYou = ({ attrs }: Answers): boolean => attrs?.comes === true;

/** It takes something from one place to another, and somebody has to be there. */
export const isParcel = ({ k6 }: Sold): boolean => k6 === 'services.delivery';

/** Who is called when something is wrong: with somebody, with an engine, with a pipe. */
export const isHelp = (item: Sold): boolean =>
  item.k6?.startsWith('care.') === true || isDoneSo(item, 'urgent');

/** Somebody who helps comes, or receives, while their business is open; who carries people and bags goes by the boat that they meet. */
export const keepsHours = (item: Sold): boolean => item.cat === 'service' && workGroup(item) !== 'move';

/** Whoever comes for whole days needs no hour. */
export const comesAtHour = (record: Answers, unit = ''): boolean =>
  comesToYou(record) && !/day|night|month/i.test(unit);

/** It has a price and can be had for it. */
export const forSale = (item: CatalogueItem): boolean => ['cart', 'book'].includes(buying(item));

/** The last piece is gone; where nobody counts, there is always one more. */
export const soldOut = ({ stock }: { stock?: number | null }): boolean => stock != null && stock < 1;

/** What a price is for, behind it: "per person", also where a business wrote the "per" itself. */
export const unitText = (unit?: string): string => mixedText(unit && `per ${unit.replace(/^per /i, '')}`);

/** Its own page takes the booking or the question; heritage and notices are only shown there. */
export const bookable = (item: CatalogueItem): boolean => !SHOWN.includes(item.cat) && buying(item) !== 'no';

/** What the button says that books and pays. */
export const bookNow = provider((): Html => html`Book now`);

/** What guests get back when they cancel; empty while nobody knows. */
export const cancelRule = provider((_item: CatalogueItem): string => '');

/** Its page is a sheet over what is there; that of other listings stands on the map. */
export const isProduct = (item?: CatalogueItem): boolean => item?.cat === 'shop' && item.srvId !== undefined;
