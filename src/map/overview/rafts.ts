import type { MapLayer, Pin } from '../pins/overlay';
import type { MapPoint } from '../types';
import { llXY, metres } from '../units';
import { vb, vis } from '../view';
import { v9Raft } from './overview-art';
import { haloText, type OverviewLabel } from './overview-labels';

/** The restaurants that float on the channel. */

const V9_FLOAT: readonly { id: string; n: string; at: MapPoint }[] = [
  { id: 'floatbar', n: 'Floating Bar', at: llXY(-2.2832, 40.915) },
  { id: 'tanvari', n: 'Tanvari', at: llXY(-2.2788, 40.9092) },
];

/** Who stands so near to one of them is on it, metres. */
const ABOARD = 100;

export const raftAt = ([x, y]: Readonly<MapPoint>): (typeof V9_FLOAT)[number] | undefined =>
  V9_FLOAT.find(({ at }) => metres(Math.hypot(at[0] - x, at[1] - y)) < ABOARD);

/** Among the names of the overview. */
export const v9Float = (): OverviewLabel[] =>
  V9_FLOAT.map(({ id, n, at }) => ({
    id,
    at,
    act: `profile:${id}`,
    rank: 3,
    mark: { art: v9Raft(), box: [-15, -17, 15, 6] },
    name: haloText(n, 16, 11, 'town'),
  }));

/** Closer in they are larger, but never as large as a street: pixels per map unit at which they stop growing. */
const FULL_K = 16.7;

const raftPin = ({ id, n, at }: (typeof V9_FLOAT)[number]): Pin => ({
  kind: 'ov',
  id: `profile:${id}`,
  at,
  art: v9Raft(1.4),
  box: [-21, -23, 21, 8],
  name: haloText(n, 22, 12, 'town'),
  always: true,
  size: Math.min(1, vis(vb)[4] / FULL_K),
});

/** On the closer map. */
export const v9Layer = (): MapLayer => ({ name: 'floating places', pins: V9_FLOAT.map(raftPin) });
