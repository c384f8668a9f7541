import './orders.css';
import { SV } from '../../server/state';
import type { Block } from '../../shell/explore/explore-sheet';
import { provider } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { countBadge } from '../../shell/parts/count-badge';
import type { Word } from '../../words';

/** The row of My orders on other pages: what there is to do about them, with how many. */

export type Bucket = 'pay' | 'prep' | 'way' | 'rev' | 'back';

export const BUCKETS: readonly [key: Bucket, name: Word, icon: string][] = [
  ['pay', 'To pay', 'card'],
  ['prep', 'Being prepared', 'clock'],
  ['way', 'On the way', 'box'],
  ['rev', 'To review', 'star'],
  ['back', 'Money back', 'coin'],
];

/** How many stand in each. What knows of orders, and of all beside them, comes after the row: it has its place by then. */
export const countIn = provider((_bucket: Bucket): number => 0);

export const ordersRow = (): Html =>
  html`<section class="x-card k27r"><header><h3>My orders</h3><button class="link" ${tap('k27Orders')}>View all</button></header><div>${BUCKETS.map(
    ([key, name, icon]) =>
      html`<button ${tap('k27Orders', key)}><span>${ki(icon)}${countBadge(countIn(key))}</span>${label(name)}</button>`,
  )}</div></section>`;

/** Draws every such row on the page again. */
export function drawRows(): void {
  for (const row of document.querySelectorAll('.k27r')) {
    const box = document.createElement('div');
    draw(box, ordersRow());
    row.replaceWith(...box.childNodes);
  }
}

/** It stands over the groups of the Me tab. Under Business its orders would be taken for those of its guests. */
export function rowOnMe(blocks: Block[], business: boolean): Block[] | undefined {
  if (!SV.user || business) return undefined;
  setTimeout(() => void run(call('countOrders')));
  const at = blocks.findIndex(({ name }) => name === 'groups');
  return blocks.toSpliced(at, 0, { name: 'my orders', markup: ordersRow() });
}
