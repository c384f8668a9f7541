import './boats-on-map.css';
import { mcMeasure } from '../../map/labels/measure';
import { overlayOn } from '../../map/looks/looks';
import { markTaps } from '../../map/moving/map-taps';
import { type Drawing, type MapLayer, type Pin, putUnder } from '../../map/pins/overlay';
import { vb, zoomLevel } from '../../map/view';
import { after } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { wholeText } from '../../shell/text/words';
import { jetties, jettyXY } from '../../town/boats/jetties';

/** Where boats stop, on the map from the start. What sails between them is drawn by live-boats.ts, once it is loaded. */

const FROM_LEVEL = 3;
const NAMES_W = 60;
const FONT = '700 10px system-ui';

const ANCHOR = html`<circle class="bt-jetty" r="9"/><text class="emo bt-anchor" y="3.8">⚓</text>`;

function nameOver(name: string): Drawing {
  const half = mcMeasure(name, FONT) / 2 + 3;
  return { art: html`<text class="bt-name" y="-13">${name}</text>`, box: [-half, -22, half, -10] };
}

const jettyPins = (wide: boolean): Pin[] =>
  jetties().map(jetty => ({
    kind: 'jetty',
    id: jetty.id,
    at: jettyXY(jetty),
    art: ANCHOR,
    says: wholeText(jetty.name),
    box: wide ? undefined : [-11, -11, 11, 11],
    name: vb[2] < NAMES_W ? nameOver(wholeText(jetty.name)) : undefined,
    always: true,
  }));

/** Boats have a group of their own: a new position redraws nothing else. */
const BOATS: MapLayer = { name: 'boats', art: html`<g id="boatLayer"></g>` };

export function installJettyPins(): void {
  markTaps.jetty = id => call('btJettyTap', id);
  markTaps.boat = number => call('btBoatTap', number);
  after('mapLayers', 'boats', layers => {
    if (!overlayOn('boats') || zoomLevel() < FROM_LEVEL) return layers;
    // On the overview other boats travel for show.
    const wide = layers.some(({ name }) => name === 'overview names');
    const above = wide ? 'overview names' : 'position';
    // On the wide map the names of the towns come first: jetties claim no room there.
    const jettyLayer = { name: wide ? 'wide jetties' : 'jetties', pins: jettyPins(wide) };
    return putUnder(putUnder(layers, above, jettyLayer), above, BOATS);
  });
}
