import './my-days.css';
import type { Block } from '../../shell/explore/explore-sheet';
import { type Html, html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { xRow } from '../../shell/parts/rows';
import type { QuickSection } from '../../shell/quick/sections';
import type { Word } from '../../words';

/** "Plan my day" on the screens from which people set out. */

const button = (line: Word): Html =>
  html`<div class="x-card md-in">${xRow('🗓', 'Plan my day', call('k30Plan'), line)}</div>`;

export const onToday = (body: Html, tab: string): Html | undefined =>
  tab === 'today' ? html`${body}${button('Pick your days')}` : undefined;

export const onQuick = (sections: QuickSection[]): QuickSection[] => [
  { tiles: [], more: button('Pick your days'), place: 'top' },
  ...sections,
];

/** At the end of the cart, over the sum that stands at the foot. */
export function onCart(blocks: Block[]): Block[] {
  const foot = blocks.findIndex(({ name }) => name === 'foot');
  const at = foot < 0 ? blocks.length : foot;
  const markup = button('Fit what is in your cart into your days');
  return [...blocks.slice(0, at), { name: 'plan my day', markup }, ...blocks.slice(at)];
}
