import { businessTap } from '../../places/card/card-taps';
import type { FeedEntry } from '../../places/types';
import { api } from '../../server/requests/api';
import { html } from '../../shell/markup';
import { type Action, call, run } from '../../shell/operations-table';
import { notOpened } from '../../shell/sheets/not-opened';
import { toast } from '../../shell/toast';

/** Where the whole page of a thing is. */

export function profile({ t, id }: Pick<FeedEntry, 't' | 'id'>): Action {
  if (t === 'item') return call('xPlace', 'item', id);
  if (t === 'vendor') return businessTap(id);
  return call('v9Prof', id);
}

interface Owner {
  shop?: { slug?: string };
  provider_slug?: string;
  slug_shop?: string;
}

/** A link names a listing that the catalogue does not hold: its business may still be there. */
export async function v339Find(id: string): Promise<void> {
  const item = await api<Owner>('GET', `items/${encodeURIComponent(id)}`).catch((): Owner => ({}));
  const slug = item.shop?.slug || item.provider_slug || item.slug_shop;
  if (!slug) return notOpened(html`That listing is not on Marhalo Zandrel right now`);
  toast(html`Opening the business that lists it`);
  run(businessTap(slug));
}
