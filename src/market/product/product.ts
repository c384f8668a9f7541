import { clamp } from '../../map/units';
import { v30Item } from '../../places/catalogue/find';
import { MOST_PIECES } from '../../places/limits';
import { askedOf, forAll } from '../../places/prices/how-many';
import type { CatalogueItem } from '../../places/types';
import { CHOSEN } from '../../places/visit';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { dotted, html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { backToSheet } from '../../shell/sheets/sheet-stack';
import { openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { alsoSaid, countedOff, optionFor } from '../booking/asked-of';
import { comesOn, lineOf, mealAsked, redrawCart, setOption, setQty, v42CartAdd } from '../cart/cart';
import { loadReviews } from '../reviews/review-box';
import { V316, type Variant } from '../state';
import { page } from './product-view';
import { sizeChart } from './size-chart';
import { OPENED, type OpenProduct, type ProductDetail, type ProductRecord } from './state';

/** The page of a product: opening it, choosing, and putting it into the cart. */

/** So many can be had of a thing and of its option. */
const mostOf = ({ stock }: CatalogueItem, option: Variant | null): number =>
  Math.min(MOST_PIECES, stock || MOST_PIECES, option?.stock || MOST_PIECES);

/** What was had of it before. */
interface Had {
  qty: number;
  option?: string;
}

/** Opens the page of a product; whoever buys it `again` finds the number and the option of last time. */
export function v337Product(id: string, again?: Had): void {
  const item = v30Item(id);
  if (!item) return;
  const open: OpenProduct = {
    id: item.id,
    q: Math.min(again?.qty || (askedOf(item) ?? forAll(item).qty), mostOf(item, null)),
    v: null,
    D: {},
    P: { variants: [] },
  };
  OPENED.set(item.id, open);
  openSheet(page(item, open));
  void readProduct(item, open, again?.option);
  if (item.srvId) void loadReviews(item);
}

/** What only the server knows; without it the page stays as the catalogue has it. */
async function readProduct(item: CatalogueItem, open: OpenProduct, before?: string): Promise<void> {
  if (!SV.on || !item.srvId) return;
  const read = <T extends object>(path = ''): Promise<Partial<T>> =>
    api<T>('GET', `items/${item.srvId}${path}`).catch(() => ({}));
  const [D, P] = await Promise.all([read<ProductRecord>(), read<ProductDetail>('/product')]);
  if (OPENED.get(item.id) !== open) return;
  if ('stock' in D) item.stock = D.stock ?? undefined;
  const { variants = [], returns, size_guide } = P;
  const bought = lineOf(item.id);
  const chosen = variants.find(({ id }) => id === bought?.line.variant);
  const v = chosen ?? optionFor(variants, before ?? CHOSEN.counted(item).typed) ?? null;
  Object.assign(open, { D, P: { variants, returns, size_guide }, v });
  // Of this size there may be fewer.
  open.q = Math.min(open.q, mostOf(item, v));
  // It was put into the cart before its options were known.
  if (bought && v && !chosen) setOption(bought.at, v);
  v337PrRe();
}

/** Draws the open page again; what is the same stays. */
export function v337PrRe(): void {
  const { open, item } = opened() ?? {};
  if (item) redraw($('k7p'), page(item, open!));
}

/** The product on the screen, and its line once it lies in the cart: then the page changes that. */
function opened() {
  const open = OPENED.get($('k7p')?.dataset.id ?? '');
  const item = open && v30Item(open.id);
  return item ? { open, item, bought: lineOf(item.id), most: mostOf(item, open.v) } : undefined;
}

function changed(): void {
  redrawCart();
  v337PrRe();
}

export function v337PQ(by: number): void {
  const { open, bought, most } = opened() ?? {};
  if (!open || !most) return;
  if (by > 0 && (bought?.line.qty ?? open.q) >= most && most < MOST_PIECES)
    toast(html`That is all they have`);
  if (bought) setQty(bought.at, by, most);
  else open.q = clamp(open.q + by, 1, most);
  changed();
}

export function chooseOption(id: number): void {
  const { open, item, bought } = opened() ?? {};
  const option = open?.P.variants.find(one => one.id === id);
  if (!open || !item || !option) return;
  const most = mostOf(item, option);
  open.v = option;
  open.q = Math.min(open.q, most);
  if (bought) {
    setOption(bought.at, option);
    setQty(bought.at, 0, most);
  }
  changed();
  if (option.photo) showPhoto(option.photo);
}

/** The chart of its sizes, over the page. */
export function showSizeChart(): void {
  const guide = opened()?.open.P.size_guide;
  if (guide) openSheet(sizeChart(guide), 'sheet2');
}

/** Leafs to the photo of what was chosen. */
function showPhoto(path: string): void {
  const name = path
    .split('/')
    .at(-1)!
    .replace(/\.\w+$/, '');
  const photo = [...document.querySelectorAll<HTMLImageElement>('#k7p .pr-ps img')].find(({ src }) =>
    src.includes(name),
  );
  photo?.parentElement?.scrollTo({ left: photo.offsetLeft, behavior: 'smooth' });
}

export function v337PAdd(): void {
  const { open, item, most } = opened() ?? {};
  if (!open || !item || !most) return;
  V316.var = open.v && { ...open.v, item: item.id };
  const qty = Math.min(open.q, most);
  const { date, ...meal } = mealAsked(item, qty);
  v42CartAdd(item, qty, date, '', { ...meal, asked: alsoSaid(item) || undefined });
  V316.var = null;
  countedOff(item);
  toast(dotted(html`In your cart`, comesOn(item.id)));
  changed();
}

/** Back to where the shop was left. */
export const v337ShopBack = (): void => {
  if (!backToSheet('k7shop')) run(call('shopZandrel'));
};
