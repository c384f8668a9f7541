import { llXY } from '../../map/units';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { serverText } from '../../shell/words';
import { areaPictures, V9_P } from './areas';
import { k30Pop } from './pop-card';
import type { PopArea } from './pop-data';

const areaOf = (text: string): PopArea => {
  if (/zandrel|langoni|mkomani/i.test(text)) return 'Zandrel Town';
  return /manda|airport|takwa/i.test(text) ? 'Manda' : 'Shela';
};

/** The small card of an area; false when there is no such area. */
export function k30V9Pop(id: string): boolean {
  const area = V9_P[id];
  if (!area) return false;
  const airport = id === 'airport';
  return k30Pop('v9', id, {
    name: area.n,
    sub: serverText(area.kind),
    pics: areaPictures(area),
    emo: airport ? '✈️' : '🏝',
    xy: llXY(...area.at),
    area: areaOf(`${id} ${area.n}`),
    line: html`${serverText(area.about)}`,
    share: call('shareThing', 'place', `v9-${id}`, area.n),
    main: {
      label: airport ? 'Flights and the airport boat' : 'Open',
      action: call('k30Open', 'v9', id),
    },
  });
}
