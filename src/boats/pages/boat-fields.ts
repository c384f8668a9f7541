import { itemBySrv } from '../../places/catalogue/find';
import type { CatalogueItem, ServerItem } from '../../places/types';
import { xsRender } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';

const fieldsOf = (sent: ServerItem): Partial<CatalogueItem> => ({
  boat: sent.boat!,
  minutes: sent.minutes ?? undefined,
  shared: sent.shared,
  helpersFree: sent.helpers_free,
  food: sent.food,
  maxPeople: sent.max_people ?? undefined,
  minCharge: sent.min_charge ?? 0,
});

/** Trips that the server ties to a boat know it. An open one that hears of its boat only now is drawn again. */
export function boatFields(_: unknown, list: readonly ServerItem[]): void {
  let openOne = false;
  for (const sent of Array.isArray(list) ? list : []) {
    const item = sent.boat && itemBySrv(sent.id);
    if (!item) continue;
    openOne ||= !item.boat && XS.mode === 'place' && XS.place?.id === item.id;
    Object.assign(item, fieldsOf(sent));
  }
  if (openOne) xsRender();
}
