import { kmApart, llXY } from '../../map/units';
import { areaPoint, nearestArea } from '../../places/catalogue/area-points';
import type { CatalogueItem } from '../../places/types';
import { XS } from '../../shell/explore/explore-state';
import { type Html, html, nothing } from '../../shell/markup';
import { S } from '../../shell/state';
import { k29T } from '../../shell/text/words';
import { afloat, walkMinutes } from '../../town/walking/on-foot';
import { phoneAt } from '../../town/walking/walk-start';
import { V341 } from '../category/state';

/** How far away a listing is, said on its card. */

/** The area that people mean by "here"; empty when none is known. */
export function v341Here(): string {
  const near = S.gps && nearestArea([S.gps.lat, S.gps.lng]);
  return near || V341.area || XS.area;
}

interface Origin {
  at: [lat: number, lng: number];
  /** The area that it lies in; empty far from all of them. */
  area: string;
}

/** Where distances begin: at the phone, else in the middle of the area that is looked at. */
function k27From(): Origin | undefined {
  if (S.gps && phoneAt()) {
    const at: Origin['at'] = [S.gps.lat, S.gps.lng];
    return { at, area: nearestArea(at) };
  }
  const area = v341Here();
  const at = areaPoint(area);
  return at && { at, area };
}

/** Nearer than this it is here; further than that nobody goes on foot, or for a day, km. */
const HERE = 0.12;
const ON_FOOT = 1.6;
const BY_BOAT = 14;

const sailing = (km: number): number => 5 * Math.round(afloat(km) / 5);

/** "about 7 min walk from Shela"; nothing when it is here, far away, or nobody knows. */
export function k27Dist({ lat, lng }: Pick<CatalogueItem, 'lat' | 'lng'>): Html {
  const from = k27From();
  if (!from || lat == null || lng == null) return nothing;
  const km = kmApart(from.at, [lat, lng]);
  const minutes = km <= ON_FOOT && walkMinutes(llXY(...from.at), llXY(lat, lng));
  if (km < HERE || (!minutes && km > BY_BOAT)) return nothing;
  const far = minutes ? html`about ${minutes} min walk` : html`about ${sailing(km)} min by boat`;
  return html`<i>${far}</i>${from.area && html` <i>${k29T('from {1}|area', from.area)}</i>`}`;
}
