import { v346IsRest } from '../../places/catalogue/buying';
import type { CatalogueItem } from '../../places/types';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { townClock, townDay, v346Hm } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import type { TownNow } from './kitchen-hours';
import { V346 } from './state';
import type { KitchenInfo } from './types';

/** Which food comes from a kitchen of the town, and which kitchens cook now. */

const v346K6 = (item?: CatalogueItem): string => item?.k6 ?? '';

export const v346KOf = (item?: CatalogueItem): KitchenInfo | undefined =>
  V346.k?.find(({ slug }) => slug === item?.shop?.slug);

/** As long as the kitchens are not known, everybody who sells dishes counts as one. */
export const v346IsKitchen = (item?: CatalogueItem): boolean =>
  item !== undefined &&
  v346K6(item).startsWith('food.') &&
  !v346IsRest(item) &&
  item.srvId !== undefined &&
  item.price > 0 &&
  (!item.shop?.slug || !V346.k || v346KOf(item) !== undefined);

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
