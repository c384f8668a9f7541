import { SV } from '../state';
import type { OwnShop } from '../types';
import { kept } from './kept';

/** Which business a screen is about. The town keeps none for a person: each request names the one that stands on its screen. */

/** The one of their own that somebody works on, on this phone. */
const chosen = kept('qz-shop', '');

/** Takes over the businesses of the person, and which of them they have chosen here. */
export function takeShops(shops: OwnShop[], first: OwnShop | null): void {
  SV.shops = shops;
  SV.shop = shops.find(({ slug }) => slug === chosen.get()) ?? first;
}

/** From here on tools open for this one of the person's own businesses. */
export function chooseShop(shop: OwnShop): void {
  SV.shops = [shop, ...SV.shops.filter(({ slug }) => slug !== shop.slug)];
  SV.shop = shop;
  SV.as = '';
  chosen.set(shop.slug);
}

/** The business that a tool opens for: the one that a team member acts for, else the person's own; empty for none. */
export const workedOn = (): string => SV.as || (SV.shop?.slug ?? '');

/** The path of a request that is about a business. */
export const ofBusiness = (business: string, path: string): string =>
  business ? `${path}${path.includes('?') ? '&' : '?'}as=${encodeURIComponent(business)}` : path;
