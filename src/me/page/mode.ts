import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { drawAgain } from '../../shell/views/draw-again';
import { go, viewOf } from '../../shell/views/views';
import { mode } from '../business-mode';
import type { ShopSwitched } from '../types';

export function xSetMode(business: 0 | 1): void {
  mode.set(business ? 'biz' : 'guest');
  go('mimi');
  const view = viewOf('mimi');
  view.scrollTop = 0;
  // What a business does starts at the switch; all over it stays as it was.
  if (business) view.querySelector('.me-mode')?.scrollIntoView();
}

/** Makes another of the person's businesses the current one. */
export async function xShopSwitch(slug: string): Promise<void> {
  try {
    const { provider, shops } = await api<ShopSwitched>('POST', 'me/shop', { slug });
    Object.assign(SV, { shop: provider, shops, as: '' });
    toast(html`🛍 Now working on ${provider.name}`);
    drawAgain('mimi', call('renderMimi'));
  } catch (error) {
    tell(error);
  }
}
