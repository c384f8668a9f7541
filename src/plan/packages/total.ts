import type { Package, PackageWish } from './types';

/** What a package costs. The local server works it out the same way. */

type Chosen = Pick<PackageWish, 'people' | 'servings' | 'menu' | 'extras'>;

/** What a package costs, as it was chosen. */
export function k25Total(
  { people, servings, menu, extras }: Chosen,
  { price, unit, menus = [], extras: offered = [] }: Package,
): number {
  const each = (per?: string): number => (per === 'person' ? people : 1);
  const meal = menus.find(({ k }) => k === menu)?.price ?? 0;
  return offered
    .filter(({ k }) => extras.includes(k))
    .reduce((sum, extra) => sum + (extra.price ?? 0) * each(extra.per), price * each(unit) + meal * servings);
}

/** The least that it can cost: for one guest, or for the group. */
export const k25From = ({ price, menus = [] }: Package): number =>
  price + (menus.length ? Math.min(...menus.map(menu => menu.price ?? 0)) : 0);
