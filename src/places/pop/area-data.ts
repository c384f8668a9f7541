import { llXY } from '../../map/units';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { serverText } from '../../shell/text/words';
import { isAfloat } from './afloat';
import { areaPictures, V9_P } from './areas';
import type { PopArea, PopCardData } from './pop-data';

const areaOf = (text: string): PopArea => {
  if (/zandrel|langoni|mkomani/i.test(text)) return 'Zandrel Town';
  return /manda|airport|takwa/i.test(text) ? 'Manda' : 'Shela';
};

/** What stands for an area without photos. */
function signOf(id: string, afloat: boolean): string {
  if (id === 'airport') return '✈️';
  return afloat ? '🍽' : '🏝';
}

/** What the small card of an area shows. */
export function areaData(id: string): PopCardData | null {
  const area = V9_P[id];
  if (!area) return null;
  const afloat = isAfloat(area);
  return {
    name: area.n,
    sub: serverText(area.kind),
    pics: areaPictures(area),
    emo: signOf(id, afloat),
    // Nobody walks to a house on the water: its page has the boat.
    xy: afloat ? null : llXY(...area.at),
    area: areaOf(`${id} ${area.n}`),
    line: html`${serverText(area.about)}`,
    share: call('shareThing', 'place', `v9-${id}`, area.n),
    main: {
      label: id === 'airport' ? 'Flights and the airport boat' : 'Open',
      action: call('k30Open', 'v9', id),
    },
  };
}
