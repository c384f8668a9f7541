import { outlineBox, outlinePoints, polyArea, polyCentroid } from '../../map/geometry';
import { wait } from '../../shell/clock';
import { provider } from '../../shell/hooks';
import { inSlices } from '../../shell/slices';
import { FILES, ST } from '../state';
import type { Building, Lane, PoolShape, StreetFile, TreeMark, WalkGraph } from '../types';
import { walkGraph } from '../walking/walk-graph';
import { stDecode } from './decode';
import { applySmFix, stLink } from './link';

/** Merges what surveyors have drawn into the lanes, buildings and trees of `ST`. */
export const svApplyShapes = provider((): void => {});

/** The model is made in steps that a slow phone takes between two frames. */
let work: Generator<void> | undefined;

/** True when the street model is ready; makes it when the town file is there. Everybody who reads `ST` asks first. */
export function stInit(): boolean {
  while (!ST.ready && advance());
  return ST.ready;
}

/** Makes the street model and links it, without holding the page up. */
export async function stPrepare(): Promise<void> {
  await inSlices(() => !ST.ready && advance());
  applySmFix();
  stLink();
  await wait(0);
}

/** The network to walk on, made when it is first asked for; none until the streets are ready. */
export function walkNet(): WalkGraph | undefined {
  while (ST.ready && !ST.walk && advance());
  return ST.walk;
}

/** The same ahead of time, without holding the page up: the map stands without it. */
export const walkNetSoon = (): Promise<void> => inSlices(() => ST.ready && !ST.walk && advance());

/** Does one step; false when there is none left. */
function advance(): boolean {
  if (!FILES.QZ_STREET) return false;
  work ??= streets(FILES.QZ_STREET);
  return !work.next().done;
}

/** The town's shapes have changed: the model is made afresh when it is next used. */
export function stReset(): void {
  work = undefined;
  Object.assign(ST, { ready: false, linked: false, walk: undefined });
}

/** The town of the file with what surveyors have measured, in steps. */
export function* streets(file: StreetFile): Generator<void> {
  const paths: Lane[] = [];
  for (const record of file.paths) {
    paths.push(laneOf(record, file.sid?.[paths.length] || `P${paths.length}`));
    yield;
  }
  const b: Building[] = [];
  for (const record of file.b) {
    b.push(buildingOf(record, file.bid?.[b.length] || `B${b.length}`));
    if (b.length % 50 === 0) yield;
  }
  const trees = treesOf(file.trees);
  Object.assign(ST, {
    paths,
    b,
    trees,
    byId: new Map(b.map(building => [building.id, building])),
    sById: new Map(paths.map(lane => [lane.id, lane])),
    green: file.green?.map(([k, ...points]) => ({ k, ...shape(points) })) ?? [],
    pools: file.pools?.map(points => shape(points)) ?? [],
    _k0: `${b.length}|${paths.length}|${trees.length}|`,
    _k1: b
      .filter((_, i) => i % 97 === 0)
      .map(({ c }) => c[0].toFixed(4))
      .join(''),
  });
  yield;
  svApplyShapes();
  ST.ready = true;
  yield;
  ST.walk = yield* walkGraph(ST.paths);
}

function shape(record: readonly number[], from = 0): PoolShape {
  const pts = stDecode(record, from);
  return { pts, bb: outlineBox(pts) };
}

function laneOf(record: readonly number[], id: string): Lane {
  const line = shape(record, 1);
  const pts = outlinePoints(line.pts);
  let len = 0;
  for (let i = 1; i < pts.length; i++)
    len += Math.hypot(pts[i]![0] - pts[i - 1]![0], pts[i]![1] - pts[i - 1]![1]);
  return { k: record[0]!, pts, bb: line.bb, id, len };
}

function buildingOf(record: readonly number[], id: string): Building {
  const { pts, bb } = shape(record, 2);
  return { k: record[1]!, pts, bb, id, c: polyCentroid(pts), area: Math.abs(polyArea(pts)) };
}

function treesOf(flat: readonly number[] = []): TreeMark[] {
  const trees: TreeMark[] = [];
  for (let i = 2; i < flat.length; i += 3) trees.push([flat[i - 2]! / 1000, flat[i - 1]! / 1000, flat[i]!]);
  return trees;
}
