import { llXY } from '../../map/units';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { serverText } from '../../shell/words';
import { areaPictures, V9_P } from './areas';
import type { PopArea, PopCardData } from './pop-data';

const areaOf = (text: string): PopArea => {
  if (/zandrel|langoni|mkomani/i.test(text)) return 'Zandrel Town';
  return /manda|airport|takwa/i.test(text) ? 'Manda' : 'Shela';
};

/** What stands for an area without photos; the others lie on the sea. */
const SIGNS: Record<string, string> = { airport: '✈️', floatbar: '🍽', tanvari: '🍽' };

/** What the small card of an area shows. */
export function areaData(id: string): PopCardData | null {
  const area = V9_P[id];
  if (!area) return null;
  return {
    name: area.n,
    sub: serverText(area.kind),
    pics: areaPictures(area),
    emo: SIGNS[id] ?? '🏝',
    xy: llXY(...area.at),
    area: areaOf(`${id} ${area.n}`),
    line: html`${serverText(area.about)}`,
    share: call('shareThing', 'place', `v9-${id}`, area.n),
    main: {
      label: id === 'airport' ? 'Flights and the airport boat' : 'Open',
      action: call('k30Open', 'v9', id),
    },
  };
}
