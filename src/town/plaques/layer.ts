/*
 * Adds three groups of pins to the map: the plaques, the hidden things not yet found, and the spot
 * of the plaque scanned last. They are worked out from the switches, the zoom, the stored hunt and
 * `S.myPos` whenever the `mapLayers` hook runs, so a change shows with the next drawing. Taps on
 * pins are handed to operations by name.
 */
import './layer.css';
import { markTaps } from '../../map/moving/map-taps';
import type { MapLayer } from '../../map/pins/overlay';
import { zoomLevel } from '../../map/view';
import { after } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { FINDS, hunt, PLAQUES } from './table';

/** Plaques and hidden things are a trial: the map shows them while their switches are on. */
function plaqueLayers(layers: MapLayer[]): MapLayer[] {
  const { streetCodes, treasure } = S.flags;
  const level = zoomLevel();
  // The hunt is read only when finds can show. The same condition empties the list of pins below,
  // so an empty `found` never brings back something already found.
  const found = treasure && level >= 5 ? hunt().finds : [];
  // The position pin asks for no switch: it shows after a scan even with both trials off.
  return [
    ...layers,
    {
      name: 'plaques',
      pins: (streetCodes && level >= 4 ? PLAQUES : []).map(({ id, xy }) => ({
        kind: 'plaque',
        id,
        at: xy,
        art: html`<rect class="pq-m" x="-8" y="-8" width="16" height="16" rx="3"/><path class="pq-g" d="M-5-5h4v4h-4zM1-5h4v4H1zM-5 1h4v4h-4zM2 2h2v2H2z"/>${
          level > 4 && html`<text class="pq-i" y="19">${id}</text>`
        }`,
      })),
    },
    {
      name: 'finds',
      pins: (treasure && level >= 5 ? FINDS : [])
        .filter(({ id }) => !found.includes(id))
        .map(({ id, xy, emoji }) => ({
          kind: 'find',
          id,
          at: xy,
          art: html`<text class="pq-f" y="6">${emoji}</text>`,
        })),
    },
    {
      name: 'scanned plaque',
      pins: S.myPos
        ? [
            {
              kind: 'here',
              id: S.myPos.anchor,
              at: [S.myPos.x, S.myPos.y],
              always: true,
              art: html`<circle class="pq-h" r="9"/><text class="pq-f" y="-8">🧍</text>`,
            },
          ]
        : [],
    },
  ];
}

let drawn = false;

/** From now on the map shows what is switched on. */
export function drawPlaques(): void {
  // `scanCode` comes here with each known code; without this the layers would be hooked in again
  // every time.
  if (drawn) return;
  drawn = true;
  // Called by name, because `plaques.ts` imports this module and importing it back would make a
  // circle.
  markTaps.plaque = id => call('plaqueCard', id);
  markTaps.find = id => call('hiddenFound', id);
  after('mapLayers', 'plaques', plaqueLayers);
}
