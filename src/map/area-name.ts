import { S } from '../shell/state';
import { areaOf } from './areas';
import { v8Ov } from './overview/overview';
import type { MapPoint } from './types';
import { ctr, xyLL } from './units';
import { vb } from './view';

/** The village stands for the overview, and for the fields beside it as long as nobody is known to be there. */
const VILLAGE = 'Shela';
const FIELDS = 'Mararani';

const ALL = 'Zandrel archipelago';
/** The name of the area around a point; none far from everything. */
export const areaAt = (point: Readonly<MapPoint>): string | undefined => areaOf(...xyLL(point));

/** The name of the area in the middle of the map. */
export function areaName(): string {
  if (v8Ov()) return VILLAGE;
  const name = areaAt(ctr(vb)) ?? ALL;
  return name === FIELDS && !S.gps ? VILLAGE : name;
}
