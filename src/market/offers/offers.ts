import { bookable, cancelRule } from '../../places/catalogue/buying';
import type { CatalogueItem } from '../../places/types';
import { api } from '../../server/requests/api';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { v346IsKitchen } from '../food/kitchens';
import { ruleOf } from './rules';
import { V3, V5 } from './state';
import type { BusinessTier, CancelRules, Deal } from './types';

/** Reads what businesses offer; each answer counts by itself, and one that fails leaves what was there. */
export async function v3Load(): Promise<void> {
  const read = <T>(path: string, take: (answer: T) => void): Promise<void> =>
    api<T>('GET', path).then(take, () => {});
  await Promise.all([
    read<{ slug: string; tier: BusinessTier }[]>('featured', list => {
      V3.feat = Object.fromEntries(list.map(({ slug, tier }) => [slug, tier]));
    }),
    read('deals', sortDeals),
    read<{ to?: string }>('donations/total', ({ to }) => {
      V3.don = to || V3.don;
    }),
    read<CancelRules>('cancel-rules', rules => {
      V5.cancel = rules;
      // What a kitchen cooks, or a shop hands over, has no day until which it can be cancelled, nor has what nobody books.
      cancelRule.give(item =>
        item.cat === 'shop' || v346IsKitchen(item) || !bookable(item) ? '' : ruleOf(item),
      );
      // The first booking sheet may be open already, without its line about cancelling.
      if ($('k42c1')) run(call('v42BRe'));
    }),
    read<typeof V5.reply>('reply-times', times => {
      V5.reply = times;
    }),
  ]);
}

function sortDeals(list: readonly Deal[]): void {
  V3.deal = { item: {}, prov: {} };
  for (const deal of list)
    if (deal.item_id) V3.deal.item[deal.item_id] = deal;
    else if (deal.provider_id) V3.deal.prov[deal.provider_id] = deal;
}

/** The deal of a listing, else the one for all that its business sells. */
export const v3Deal = ({ srvId, shop }: CatalogueItem): Deal | undefined =>
  V3.deal.item[srvId ?? 0] ?? V3.deal.prov[shop?.id ?? 0];

/** A change of price with its sign: "+20", "−15". */
export const signed = (pct: number): string => (pct > 0 ? `+${pct}` : String(pct).replace('-', '−'));
