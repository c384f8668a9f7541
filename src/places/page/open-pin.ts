import './open-pin.css';
import type { MapLayer, Pin } from '../../map/pins/overlay';
import { nameUnder } from '../../map/pins/pin-names';
import { guiding } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { after } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { type PlaceData, xPlaceData } from './place-data';

/** The place whose page is open stands out on the map; other pins make room for it. */

function openPin({ name, emo, xy }: PlaceData): Pin[] {
  const art = html`<path class="xp-drop" d="M0 0C-4-10-13-14-13-24A13 13 0 0 1 13-24C13-14 4-10 0 0Z"/><circle cy="-24" r="9.5" fill="#fff"/><text class="emo" y="-19.6" font-size="12">${emo}</text>`;
  const words = nameUnder(name.slice(0, 32), 'xp-drop-name', 14);
  return xy ? [{ kind: 'open', id: name, at: xy, art, box: [-14, -38, 14, 2], name: words }] : [];
}

function openPlaceLayer(layers: MapLayer[]): MapLayer[] | undefined {
  // Somebody who is led elsewhere looks for one place only.
  const place = !guiding() && XS.mode === 'place' && XS.place && xPlaceData(XS.place.kind, XS.place.id);
  return place ? [...layers, { name: 'open place', pins: openPin(place) }] : undefined;
}

export const installOpenPin = (): void => after('mapLayers', 'open place', openPlaceLayer);
