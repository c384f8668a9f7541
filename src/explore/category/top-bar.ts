import './top-bar.css';
import { V343_C } from '../../places/categories/added-categories';
import { V341_N } from '../../places/categories/category-names';
import { V45_ORD } from '../../places/categories/category-tabs';
import { SV } from '../../server/state';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { k29T } from '../../shell/text/words';
import { bell, cartIcon } from '../../shell/views/view-head';
import type { Word } from '../../words';
import { outOfView } from '../home/home';
import { iconOf } from '../home/tabs';
import { V341 } from './state';

/** The bar on top of a category page: the way back, all categories, notifications and the cart. */

const WHOLE = 11;
const PART = 12;

/** A label that fits under an icon: what stands before "&" and the like, else its first word. */
export function k29Short(text: string): string {
  const name = text.trim();
  if (/^all categ/i.test(name)) return 'All';
  if (name.length <= WHOLE) return name;
  const first = name.split(/ & | and | of |,/)[0]!;
  return first.length <= PART ? first : first.split(' ')[0]!;
}

/** Where the short form would read like another category's. */
const SHORT: Record<string, Word> = { bsale: 'Boat parts' };

/** The name of a category where there is little room. */
export const shortName = (key: string): Html =>
  SHORT[key] ? label(SHORT[key]) : html`${k29Short(k29T(V341_N[key]!))}`;

function category(key: string): Html {
  return html`<button data-k="${key}" aria-label="${label(V341_N[key]!)}" ${key === V341.k && html`aria-current="page"`} ${tap(
    'v341Home',
    key,
  )}>${ki(iconOf(key))}<span>${shortName(key)}</span></button>`;
}

const topBar = (): Html =>
  html`<header id="k11top"><button class="v34-bk" aria-label="Back" ${tap('qzBack')}>${ki('back')}</button><nav class="k11ic icon-tabs hscroll k22m" aria-label="Categories">${[
    ...V45_ORD,
    ...Object.keys(V343_C),
  ].map(
    category,
  )}<button aria-label="All categories" ${tap('v343All')}>${ki('grid')}<span>All</span></button></nav><div class="x-icons">${SV.user && bell()}${cartIcon()}</div></header>`;

/** Draws the bar again where something has changed; its icons stay where they were scrolled to. */
export function drawTop(): void {
  redraw($('k11top'), topBar());
}

/** Scrolls a row so that one of its buttons shows whole. */
export function intoView(button: HTMLElement | null): void {
  const left = button && outOfView(button);
  if (typeof left === 'number') button!.parentElement!.scrollLeft = left;
}
