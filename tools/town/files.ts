/*
 * Turns the finished shapes into two compact records: coasts as SVG path text, streets and
 * buildings as rows of whole numbers. Coast rings are weeded by area and simplified first, mostly
 * with a tolerance that grows away from the places seen closely, and rounded last.
 */
import type { CoastFile, MapPoint } from '../../src/map/types';
import type { StreetFile } from '../../src/town/types';
import type { Coast } from './coast';
import { detail } from './detail';
import { area, simplifyRing, type Tolerance } from './shape';
import type { Town } from './town';

/**
 * The leading + drops the trailing zeros that toFixed leaves: 12.50 becomes 12.5.
 */
const pathText = (rings: MapPoint[][], decimals: number): string =>
  rings
    .map(ring => `M${ring.map(([x, y]) => `${+x.toFixed(decimals)},${+y.toFixed(decimals)}`).join(' ')}Z`)
    .join('');

/** Leaves out rings too small to see and points too fine to see. */
const drawn = (rings: MapPoint[][], tolerance: Tolerance, least: number): MapPoint[][] =>
  rings
    .filter(ring => Math.abs(area(ring)) > least)
    .map(ring => simplifyRing(ring, tolerance))
    .filter(ring => ring.length > 3);

const larger = (rings: MapPoint[][], than: number): MapPoint[][] =>
  rings.filter(ring => Math.abs(area(ring)) >= than);
const smaller = (rings: MapPoint[][], than: number): MapPoint[][] =>
  rings.filter(ring => Math.abs(area(ring)) < than);

export function coastFile({ near, far }: Coast): CoastFile {
  // Simplified once and then split by area at 2, so a ring lands in either sand or sandCore, not
  // both; the near forest is split at 6 likewise.
  const sand = drawn([...near.sand, ...far.sand], detail(0.03, 0.18), 0.15);
  const forest = drawn(near.mangrove, detail(0.05, 0.13), 0.7);
  return {
    land: pathText(drawn([...far.land, ...near.land], detail(0.25, 0.42), 3), 1),
    sand: pathText(larger(sand, 2), 2),
    mang: pathText(larger(forest, 6), 2) + pathText(drawn(far.mangrove, 0.22, 3), 1),
    landOut: pathText(drawn(far.land, detail(0.16, 0.18), 2.5), 2),
    landCore: pathText(drawn(near.land, detail(0.018, 0.1), 1.2), 3),
    sandCore: pathText(smaller(sand, 2), 2),
    mangCore: pathText(smaller(forest, 6), 2),
  };
}

/** Whole thousandths, the first point as it is and the others as steps. */
function steps(line: MapPoint[]): number[] {
  // Steps are taken between rounded points, so rounding errors do not add up along a line:
  // [1.2344, 2] and [1.2351, 2.5] give 1234, 2000, 1, 500.
  let last: MapPoint = [0, 0];
  return line.flatMap(p => {
    const next: MapPoint = [Math.round(p[0] * 1000), Math.round(p[1] * 1000)];
    const step = [next[0] - last[0], next[1] - last[1]];
    last = next;
    return step;
  });
}

export function streetFile({ lanes, houses, greens, pools, trees }: Town): StreetFile {
  // Rows and ids share their order: sid[i] belongs to paths[i], bid[i] to b[i]. Trees are full
  // positions, not steps, with three numbers each.
  return {
    v: 2,
    src: 'Shores partly after Natural Earth; streets, buildings and places drawn for this app.',
    scale: 1000,
    paths: lanes.map(({ kind, line }) => [kind, ...steps(line)]),
    sid: lanes.map(({ id }) => id),
    b: houses.map(({ kind, ring }) => [0, kind, ...steps(ring)]),
    bid: houses.map(({ id }) => id),
    green: greens.map(({ kind, ring }) => [kind, ...steps(ring)]),
    pools: pools.map(steps),
    trees: trees.flatMap(([x, y, kind]) => [Math.round(x * 1000), Math.round(y * 1000), kind]),
    gob: [],
  };
}
