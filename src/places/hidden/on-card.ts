import { ownsShop } from '../../server/account/rights';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import type { OpenCard, PopBlock } from '../pop/pop-card';

/** On the small card of a listing: to see it no more, or nothing of its seller for a while. */
export function notForMe(blocks: PopBlock[], { kind, d: { it } }: OpenCard): PopBlock[] {
  if (kind !== 'item') return blocks;
  const shop = it?.shop;
  const seller = SV.user && shop?.id && !ownsShop(shop.slug) ? shop : undefined;
  const links = html`<div class="k30rl"><button ${tap('k30NotFor')}>Not interested</button>${
    seller && html`<button ${tap('k33Mute', seller.id, seller.name)}>Not from this seller for now</button>`
  }</div>`;
  return blocks.map(block =>
    block.name === 'more' ? { ...block, markup: html`<div>${block.markup}${links}</div>` } : block,
  );
}
