import { dotted, type Html, html, label } from '../../shell/markup';
import { type Action, call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { drawAgain } from '../../shell/views/draw-again';
import type { Word } from '../../words';
import { api } from '../requests/api';
import { noNetwork } from '../requests/failure';
import { tell } from '../requests/send-form';
import { SV } from '../state';
import type { ShopSwitched } from '../types';
import { meIsTeam } from './rights';

/** Which business all tools work on: one of the person's own; the team may act for any other. */

/** Makes another of the person's businesses the current one; false when it is not theirs, which they are told. */
export async function xShopSwitch(slug: string): Promise<boolean> {
  const before = SV.shop?.slug;
  try {
    const { provider, shops } = await api<ShopSwitched>('POST', 'me/shop', { slug });
    Object.assign(SV, { shop: provider, shops, as: '' });
    if (slug !== before) toast(html`🛍 Now working on ${provider.name}`);
    drawAgain('mimi', call('renderMimi'));
    return true;
  } catch (error) {
    // Without signal the phone goes on with the one that it knows as the current one.
    if (noNetwork(error) && slug === before) {
      SV.as = '';
      return true;
    }
    tell(error);
    return false;
  }
}

/** From here on the tools work on this business; false when the person has no part in it, which they are told. */
export async function worksOn(slug: string): Promise<boolean> {
  const own = SV.shops.some(shop => shop.slug === slug);
  if (!own && meIsTeam()) SV.as = slug;
  else if (own && SV.shops.length === 1) SV.as = '';
  else return xShopSwitch(slug);
  return true;
}

/** Does something for a business, as a note about it wants. */
export async function forBusiness(slug: string, ...then: Action[]): Promise<void> {
  if (await worksOn(slug)) await run(then);
}

/** Whoever has several businesses reads which one a tool works on. */
export const whichBusiness = (): Html | false =>
  SV.shops.length > 1 && !SV.as && SV.shop !== null && html`${SV.shop.name}`;

/** The title of a tool, with the business that it changes. */
export const toolOf = (title: Word): Html => dotted(label(title), whichBusiness());
