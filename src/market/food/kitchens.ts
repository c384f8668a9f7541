import { isCooked } from '../../places/catalogue/buying';
import type { CatalogueItem } from '../../places/types';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { townClock, townDay, v346Hm } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import type { Meal, TownNow } from './kitchen-hours';
import { V346 } from './state';
import type { KitchenInfo } from './types';

/** Which food comes from a kitchen of the town, and which kitchens cook now. */

export const v346KOf = (item?: CatalogueItem): KitchenInfo | undefined =>
  V346.k?.find(({ slug }) => slug === item?.shop?.slug);

/** As long as the kitchens are not known, everybody who sells dishes counts as one. */
export const v346IsKitchen = (item?: CatalogueItem): boolean =>
  item !== undefined &&
  isCooked(item) &&
  item.srvId !== undefined &&
  (!item.shop?.slug || !V346.k || v346KOf(item) !== undefined);

/** A kitchen that has not said otherwise. */
const USUAL: KitchenInfo = { slug: '', open: false, paused: false, open_time: '08:00', last_time: '20:00' };

/** So many of a dish, as its kitchen is asked for them. */
export const mealOf = (item: CatalogueItem, qty = 1): Meal => ({
  title: item.name,
  by: item.shop?.name ?? '',
  kitchen: v346KOf(item) ?? USUAL,
  item: item.srvId,
  qty,
  left: item.stock,
});

const FRESH = 300_000;

export const kitchensDue = (): boolean => SV.on && (!V346.k || now() - V346.kAt >= FRESH);

/** The kitchens; asked for again after five minutes. Until they could be read once, nobody knows who is none. */
export async function v346Kitchens(force = false): Promise<KitchenInfo[]> {
  if (SV.on && (force || kitchensDue())) {
    V346.kAt = now();
    V346.k = await api<KitchenInfo[]>('GET', 'food/kitchens').catch(() => V346.k);
  }
  return V346.k ?? [];
}

/** The clock of the town. */
export const v346Lt = (): TownNow => ({ date: townDay(), minutes: v346Hm(townClock()) });
