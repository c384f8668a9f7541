import type { Building } from './houses';
import { Lanes } from './lanes';
import { type Settled, settle } from './settlement';

const HOUSES: Building = { plot: [420, 1100], inner: 0.2, gaps: 0.14, back: 4, apart: 6, deep: 12 };

/** Villages too far for a walk, by their edges, and how many ways lead through them. */
const VILLAGES: [edge: string, ways: number][] = [
  // Matondoni, where the dhows are built.
  [
    `714.8,922.2 716.6,921 719.9,920.2 724,919.6 728.4,919.7 729.2,921.8 727.6,924 727.4,926.6 723.4,928 719.4,927.4
    716.4,927.8 714.9,925.2`,
    15,
  ],
  // Kipungani, behind its beach.
  [
    `667.9,1016.4 669.6,1016 671.4,1017 672.2,1020.4 671,1023.6 669,1026 667.8,1024.6 667.9,1020.4
    667.5,1018`,
    8,
  ],
  // Mokowe, from its jetty to where the buses turn.
  [
    `797.6,855.2 795.4,856 790.4,853.6 786.2,849.4 781.4,846.6 778.6,842.4 780.4,838.6 784.8,838.4 789.2,841.6
    794.2,846.6 796.8,851.4`,
    17,
  ],
  // Pate, Siyu and Faza on the northern island.
  ['1117.6,600 1121,597.4 1125.4,595 1129.4,594.4 1130,598 1126.6,600.8 1122.6,602', 8],
  ['1269.6,501.6 1273,500 1276.4,501.6 1280,504.4 1280,507.6 1275.6,509 1271,507.6 1268.8,504', 10],
  ['1400.6,393 1405,392 1410,392.8 1411.6,396.4 1409.4,400.2 1404.4,401 1400.4,398.6', 9],
  // Kiwayu, under its palms.
  ['1851,224.4 1853.4,221.6 1856,219.4 1857,221.4 1854.6,224 1852,226.2', 2],
];

/** Their ways are bare sand between the houses: they are no lanes of the map. */
export const farVillages = (): Settled[] =>
  VILLAGES.map(([edge, ways], i) =>
    settle(
      {
        seed: 500 + i,
        around: [[undefined, 1.6, `${edge} ${edge.trim().split(/\s/)[0]}`]],
        streets: [],
        lanes: ways,
        kind: 0,
        half: 2.2,
        block: () => 5000,
        houses: () => HOUSES,
        open: [],
        fields: [],
      },
      new Lanes(),
    ),
  );
