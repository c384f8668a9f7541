import type { Box, CoastFile, LayoutFile } from '../map/types';
import type { Building, GreenArea, Lane, PoolShape, StreetFile, TreeMark, WalkGraph } from './types';

/** The packaged files as they arrive, and when, in milliseconds since the page started. */
export const FILES: {
  QZ_STREET?: StreetFile;
  QZ_LAYOUT?: LayoutFile;
  QZ_TOWN_AT?: number;
  QZ_GEO_FULL?: CoastFile;
  QZ_GEO_AT?: number;
} = {};

/** The kind of lanes that are drawn, never walked. */
export const JETTY = 5;

/** The streets: lanes, buildings, green, and the network to walk on. Ask `stInit` before reading it. */
export const ST = {
  ready: false,
  /** Places and listings have been linked to buildings. */
  linked: false,
  paths: [] as Lane[],
  b: [] as Building[],
  byId: new Map<string, Building>(),
  sById: new Map<string, Lane>(),
  green: [] as GreenArea[],
  pools: [] as PoolShape[],
  trees: [] as TreeMark[],
  /** Where surveyors have changed it: pictures drawn in advance don't show that. */
  surveyed: [] as Box[],
  /** Comes after the rest: `walkNet` gives it. */
  walk: undefined as WalkGraph | undefined,
  /** What tells one packaged town from another: its counts, and the positions of some buildings. */
  _k0: undefined as string | undefined,
  _k1: undefined as string | undefined,
};
