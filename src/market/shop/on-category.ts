/*
 * Adds two blocks to the shop's category page, chips for needs and things to buy again. Each
 * function takes the page's blocks and gives back a longer copy, or undefined when it has nothing
 * to add.
 */
import type { PageBlock } from '../../explore/category/page-block';
import { V341 } from '../../explore/category/state';
import { forSale, v344IsShop } from '../../places/catalogue/buying';
import { itemBySrv } from '../../places/catalogue/find';
import { recentOrders } from '../../places/orders/my-orders';
import type { CatalogueItem } from '../../places/types';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { v341H } from '../../shell/parts/section-head';
import { K27 } from '../state';
import { needChips, v337Card } from './tiles';

/** What the shop's page of the explore sheet has beside its shelves. */

/** Stands under the search line and the shelves. */
function below(blocks: PageBlock[], block: PageBlock): PageBlock[] {
  // A missing name counts as −1. With places 0, 2 and −1 the block goes in at 3; with none of them
  // found, at the very front.
  const at = Math.max(
    ...['search form', 'groups', 'jump chips'].map(name => blocks.findIndex(one => one.name === name)),
  );
  return [...blocks.slice(0, at + 1), block, ...blocks.slice(at + 1)];
}

export const needBlock = (blocks: PageBlock[], category: string): PageBlock[] | undefined =>
  category === 'shop' && !V341.sub ? below(blocks, { name: 'shop by need', markup: needChips() }) : undefined;

const MOST = 10;

/** What the person has bought and can buy again, each thing once. */
function boughtBefore(): CatalogueItem[] {
  // Ordered things that the catalogue no longer finds become empty lists and drop out.
  const things = K27.ord.flatMap(({ item }) => itemBySrv(item.id) ?? []);
  return [...new Set(things)].filter(item => v344IsShop(item) && forSale(item)).slice(0, MOST);
}

export function againBlock(blocks: PageBlock[], category: string): PageBlock[] | undefined {
  if (category !== 'shop' || V341.sub || !SV.user) return undefined;
  const before = K27.ord;
  // The page is drawn at once from the orders already held. A redraw follows just when another
  // list arrives and holds something to show; without the comparison an unchanged list would cause
  // one too.
  void recentOrders().then(orders => {
    if (orders !== before && boughtBefore().length) run(call('v341Refresh'));
  });
  const things = boughtBefore();
  if (!things.length) return undefined;
  const markup = html`${v341H('Buy again')}<div class="pr-row hscroll">${things.map(v337Card)}</div>`;
  return below(blocks, { name: 'buy again', markup });
}
