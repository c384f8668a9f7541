import type { Pin } from '../../map/pins/overlay';
import { llXY } from '../../map/units';
import { plAll, plKey } from '../../places/catalogue/public-places';
import { html } from '../../shell/markup';
import { apart } from '../streets/distance';
import { HERITAGE, herXY } from './heritage';

/** Mosques, by which people in the lanes find their way, have a drawing of their own: a house with a dome and its minaret. */

const ART = html`<circle cy="-8" r="11.5" fill="#fff" stroke="#173a63" stroke-width="1.6"/><path fill="#173a63" d="M-7-6H3V-1H-7zM4.2-12H6.6V-1H4.2zM5.4-15.2l1.4 2.4H4z"/><path fill="#e0a100" d="M-6-6.6a4 4.6 0 0 1 8 0z"/><path stroke="#e0a100" d="M-2-10.6V-13"/><path fill="#fff" d="M-3.4-1V-3.2a1.4 1.4 0 0 1 2.8 0V-1z"/>`;

/** A heritage pin this near stands for the mosque, metres. */
const SAME = 66;
/** Most small mosques have no name that anybody uses. */
const NAMELESS = 'Mosque ·';

export function withMosques(pins: Pin[]): Pin[] {
  const mosques = new Map(
    plAll()
      .filter(({ cat }) => cat === 'mosque')
      .map(place => [plKey(place), place]),
  );
  const sites = HERITAGE.filter(({ t }) => t === 'mosque').map(herXY);
  return pins.flatMap((pin): Pin | Pin[] => {
    const mosque = mosques.get(pin.id);
    if (!mosque) return pin;
    if (sites.some(site => apart(site, llXY(mosque.lat, mosque.lng)) < SAME)) return [];
    return { ...pin, art: ART, name: mosque.name.startsWith(NAMELESS) ? undefined : pin.name };
  });
}
