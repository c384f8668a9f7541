import { PL_EMO } from '../../places/catalogue/place-types';
import { plAll, plKey } from '../../places/catalogue/public-places';
import type { PublicPlace } from '../../places/types';
import { shelaPlaces } from '../../places/village/printed-map';
import { after, hookPoint } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { wholeText } from '../../shell/text/words';
import { HERITAGE } from '../../town/heritage/heritage';
import { overlayOn } from '../looks/looks';
import { MC } from '../mc';
import type { Rect } from '../rect';
import { llXY } from '../units';
import { vb, vis } from '../view';
import { isLandmark } from './culling';
import { type Pin, putUnder, within } from './overlay';
import { nameUnder } from './pin-names';

/** The public places on the map: pharmacies, jetties, mosques, water taps. */

/** Widest views, in map units, with pins at all, with stays, food and shops, and with names. */
const WIDEST = 420;
const BUSINESS_W = 30;
const NAMES_W = 60;
const LABELLED_W = 250;
const BUSINESS = ['stay', 'food', 'shop'];

const RING: Record<string, string> = { health: '#c0392b', money: '#1e7b4a' };

const drawing = ({ cat, emoji }: PublicPlace): Html =>
  html`<circle cy="-9" r="11" fill="#fff" stroke="${RING[cat] ?? '#1a5d8a'}" stroke-width="1.6"/><text class="emo" y="-4.8" font-size="12">${
    emoji || PL_EMO[cat] || '📍'
  }</text>`;

/** Names that stand on the map already: heritage sites, and places that the canvas writes. */
function named(): Set<string> {
  const sites = overlayOn('heritage') ? HERITAGE.map(({ n }) => n) : [];
  const places = MC.on && vb[2] <= LABELLED_W ? shelaPlaces().map(({ name }) => name) : [];
  return new Set([...sites, ...places].map(name => name.toLowerCase()));
}

/** So far around the view there are pins, map units. */
const AROUND = 30;

/** The pins of the public places in and around the view, as far as a part of the map has them. */
export const placesSVG = hookPoint(
  'placesSVG',
  (part?: Rect): Pin[] => {
    if (vb[2] > WIDEST) return [];
    const [x, y, w, h, k] = vis(vb);
    const near: Rect = [x - AROUND, y - AROUND, w + 2 * AROUND, h + 2 * AROUND, k];
    const shown = named();
    return plAll().flatMap((place): Pin[] => {
      const at = llXY(place.lat, place.lng);
      if (!within(near, at) || (part && !within(part, at)) || shown.has(place.name.toLowerCase())) return [];
      if (vb[2] > BUSINESS_W && BUSINESS.includes(place.cat)) return [];
      return [
        {
          kind: 'plc',
          id: plKey(place),
          at,
          art: drawing(place),
          size: vb[2] < BUSINESS_W ? 1.15 : 1,
          box: [-14, -24, 14, 3.5],
          name: vb[2] < NAMES_W ? nameUnder(wholeText(place.name), 'plc-name', 13) : undefined,
          always: isLandmark(place),
        },
      ];
    });
  },
  ['overview', 'interests', 'boards'],
);

export function installPlacePins(): void {
  after('mapLayers', 'places', (layers, part) =>
    putUnder(layers, 'position', { name: 'places', pins: placesSVG(part) }),
  );
}
