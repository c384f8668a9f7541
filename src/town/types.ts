import type { Box, LayoutFile, MapPoint, Outline } from '../map/types';
import type { CatalogueItem, ShelaPlace } from '../places/types';

/**
 * The town file. Points are whole thousandths of a map unit, the first absolute and each further one as the
 * difference from the one before: x0, y0, dx1, dy1, …
 */
export interface StreetFile {
  v: 2;
  /** What the data was made from. */
  src: string;
  scale: 1000;
  /** Lanes: kind, then the points. */
  paths: number[][];
  /** Lane ids, such as "S-95". */
  sid?: string[];
  /** Buildings: an unread number, kind, then the outline. */
  b: number[][];
  /** Building ids, such as "S173": never a hyphen. */
  bid?: string[];
  /** Green areas: kind 0 to 4, then the outline. */
  green?: number[][];
  pools?: number[][];
  /** x, y, kind (0 broad-leaved, else palm) over and over; x and y absolute. */
  trees?: number[];
  /** Buildings traced from pictures taken from above. */
  gob?: string[];
}

/** What the packaged town file holds. */
export interface TownFile {
  street: StreetFile;
  layout?: LayoutFile;
}

/** 0 footpath, 1 footway, 2 pedestrian street, 3 track, 5 jetty (drawn, never walked). */
type LaneKind = number;

export interface Lane {
  k: LaneKind;
  pts: MapPoint[];
  bb: Box;
  id: string;
  /** Map units. */
  len: number;
  surveyed?: boolean;
  /** Measured width in metres, 0 for none. */
  wm?: number;
}

export interface Building {
  /** 2 is a mosque. */
  k: number;
  pts: Outline;
  bb: Box;
  id: string;
  /** Centroid. */
  c: MapPoint;
  /** Square map units; one is 1,947 m². */
  area: number;
  /** The printed-map place and the listing that stand here. */
  sm?: ShelaPlace;
  item?: CatalogueItem;
  surveyed?: boolean;
}

export interface GreenArea {
  k: number;
  pts: Outline;
  bb: Box;
}

export interface PoolShape {
  pts: Outline;
  bb: Box;
}

export type TreeMark = [x: number, y: number, kind: number];

/** What the town knows about a building or a lane beyond its shape. */
export interface BuildingLook {
  name?: string;
  desc?: string;
  mood?: string;
  /** "#" and six hex digits; empty for the default. */
  roof?: string;
  wall?: string;
  /** Left out, the size of the house decides. */
  garden?: boolean;
  pool?: boolean;
  terrace?: boolean;
  makuti?: boolean;
  photos?: string[];
  mark?: string;
}

/**
 * The lanes as a network to walk on. A node is a number, in the order in which the lanes met it; the ways from node n
 * stand in `to` and `len` from `first[n]` up to `first[n + 1]`.
 */
export interface WalkGraph {
  nodes: MapPoint[];
  first: Int32Array;
  to: Int32Array;
  /** Map units. */
  len: Float64Array;
  /** The part of the network that a node belongs to: there is a way between two nodes of one part, and only then. */
  comp: Int32Array;
  /** The points that lie on the shore path alone, which the sea covers. */
  shore: ReadonlySet<MapPoint>;
}
