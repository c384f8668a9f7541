import { providerOf } from '../../places/catalogue/providers';
import { dotted, type Html, html, label } from '../../shell/markup';
import { type Action, call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { drawAgain } from '../../shell/views/draw-again';
import type { Word } from '../../words';
import { SV } from '../state';
import { readAccount } from './account';
import { chooseShop } from './of-business';
import { meIsTeam } from './rights';

/** On which business tools open: one of the person's own; the team may act for any other. */

/** Makes another of the person's businesses the one for which tools open; false when it is not theirs, which they are told. */
export async function xShopSwitch(slug: string): Promise<boolean> {
  const own = () => SV.shops.find(shop => shop.slug === slug);
  // They may have got it since the account was read.
  if (!own()) await readAccount().catch(() => {});
  const shop = own();
  if (!shop) {
    toast(html`You don’t work for this business any more`);
    return false;
  }
  const before = SV.shop?.slug;
  chooseShop(shop);
  if (slug !== before) toast(html`🛍 Now working on ${shop.name}`);
  drawAgain('mimi', call('renderMimi'));
  return true;
}

/** From here on tools open for this business; false when the person has no part in it, which they are told. */
export async function worksOn(slug: string): Promise<boolean> {
  const own = SV.shops.some(shop => shop.slug === slug);
  if (own || !meIsTeam()) return xShopSwitch(slug);
  SV.as = slug;
  return true;
}

/** Does something for a business, as a note about it wants. */
export async function forBusiness(slug: string, ...then: Action[]): Promise<void> {
  if (await worksOn(slug)) await run(then);
}

/** The name of a business, as far as the phone knows it. */
export const businessName = (slug: string): string =>
  (SV.shops.find(shop => shop.slug === slug) ?? providerOf(slug))?.name ?? '';

/** Which business a screen is about; whoever has only this one knows it. */
export function whichBusiness(slug: string): Html | false {
  const isOnly = SV.shops.length === 1 && SV.shops[0]!.slug === slug;
  const name = !isOnly && businessName(slug);
  return name !== false && name !== '' && html`${name}`;
}

/** The title of a tool, with the business that it changes. */
export const toolOf = (title: Word, slug: string): Html => dotted(label(title), whichBusiness(slug));
