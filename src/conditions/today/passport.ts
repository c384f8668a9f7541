import type { MapPoint } from '../../map/types';
import { llXY } from '../../map/units';
import { plAll, plKey } from '../../places/catalogue/public-places';
import { shelaPlaces } from '../../places/village/printed-map';
import { guard } from '../../shell/fault';

/** A place that can be stamped. */
export interface PassportStamp {
  /** "pl:" and the key of a public place, or "sm:" and the id of one on the printed map. */
  id: string;
  n: string;
  /** What it is, or where. */
  s: string;
  x: number;
  y: number;
}

const KINDS = ['sight', 'beach', 'market', 'view'];
const MOST = 40;

/** Nobody is sent to a mosque to collect it. */
const MOSQUE = /mosque|msikiti/i;

function* candidates(): Generator<Omit<PassportStamp, 'x' | 'y'> & { at: MapPoint }> {
  for (const place of plAll())
    if (place.lat != null && KINDS.includes(place.cat))
      yield {
        id: `pl:${plKey(place)}`,
        n: place.name,
        s: place.kind || 'Place',
        at: llXY(place.lat, place.lng),
      };
  for (const { id, name, cat, approx, x, y } of shelaPlaces())
    if (cat === 'landmark' && !approx) yield { id: `sm:${id}`, n: name, s: 'Shela', at: [x, y] };
}

/** The places of the passport, in the order in which it lists them. */
export function v349Stamps(): PassportStamp[] {
  const all = new Map<string, PassportStamp>();
  guard('passport places', () => {
    for (const { at, ...place } of candidates())
      if (!all.has(place.n) && !MOSQUE.test(place.n)) all.set(place.n, { ...place, x: at[0], y: at[1] });
  });
  return [...all.values()].slice(0, MOST);
}
