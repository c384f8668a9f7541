import type { CatalogueItem, ShelaPlace } from '../places/types';
import type { Building, Lane } from '../town/types';

/** A point in map units: x grows east, y grows south, 2,500 units to a degree, 44.13 m to a unit. */
export type MapPoint = [x: number, y: number];

/**
 * A closed outline: x and y of one point after the other, x0, y0, x1, y1, … Of all that the map holds most are outlines:
 * a pair for each of their points would be a hundred thousand small records, through which the browser looks whenever
 * it frees memory, and the map would stand still meanwhile.
 */
export type Outline = readonly number[];

/** [smallest x, smallest y, largest x, largest y] in map units. */
export type Box = [x0: number, y0: number, x1: number, y1: number];

/** The map view: left and top edge, width and height in map units. */
export type ViewBox = [x: number, y: number, w: number, h: number];

/**
 * The coast file. Every key holds path text of closed rings in absolute map units ("M" starts a ring, "Z" closes it);
 * all rings of one set are filled together, even-odd.
 */
export interface CoastFile {
  /** Coarse land, beaches and mangroves, for views of whole islands. */
  land: string;
  sand: string;
  mang: string;
  /** Fine land: the far coasts, then the coasts around the town. */
  landOut?: string;
  landCore?: string;
  /** Detail added to the coarse beaches and mangroves. */
  sandCore?: string;
  mangCore?: string;
  /** Set when the fine land is the coarse land. */
  lite?: 1;
}

/** Layout made in advance: houses for places without a surveyed building, and plants. Whole numbers throughout. */
export interface LayoutFile {
  /** Fits only the town file and places it was made from. */
  key: string;
  made: string;
  moved: [id: string, corners: number[]][];
  /** Place, four corners × 100,000, the lane it stands by. */
  gen: [place: string, corners: number[], lane: string][];
  /** Records of seven: type, x × 100,000, y × 100,000, radius × 1,000,000, seed × 10,000, colour index, 0. */
  plants: number[];
  pid: string[];
}

export type LookKey = 'flat' | 'old' | 'clean' | 'night';

// ---- the town as it is painted ----

/** What a spatial grid holds: each item remembers the last query that visited it. */
export interface GridItem {
  seen?: number;
}

/** Cell key to the items registered there. */
export type SpatialGrid<T extends GridItem> = Map<number, T[]>;

export interface CanvasLane {
  id: string;
  k: number;
  pts: MapPoint[];
  bb: Box;
  lane: Lane;
  /** Painted width in map units. */
  w: number;
}

export interface LaneSegment extends GridItem {
  a: MapPoint;
  b: MapPoint;
  lane: CanvasLane;
}

/** A surveyed building, drawn a little smaller so that lanes show between, or a house made for a printed-map place. */
export interface CanvasHouse extends GridItem {
  id: string;
  k: number;
  pts: Outline;
  c: MapPoint;
  /** Square map units. */
  area: number;
  bb: Box;
  b?: Building;
  place?: ShelaPlace;
  /** Made for its place; stands by the lane `lane`, its first edge at the angle `angle`. */
  gen?: boolean;
  lane?: string;
  angle?: number;
  /** Made for a place whose position is an estimate: never drawn. */
  ghost?: boolean;
  listed?: boolean;
}

export type PlantType = 'tree' | 'palm' | 'shrub' | 'bg';

export interface Plant {
  id: string;
  t: PlantType;
  x: number;
  y: number;
  r: number;
  /** Decides its shape, 0 to 1. */
  seed?: number;
  /** Which of the palette's blooms a bougainvillea has. */
  ci?: number;
  bb: Box;
}

/** A drawing by hand: vector markup, and the box of the map that it fills. */
export interface MapArt {
  bb: Box;
  svg: string;
}

/** A closed coast line. */
export interface Ring {
  pts: Outline;
  bb: Box;
}

/** One pixel per metre over the work area: land, lanes and houses in the three colours. */
export interface LandMask {
  surface: HTMLCanvasElement;
  w: number;
  h: number;
  pixels: Uint8ClampedArray;
}

// ---- tiles ----

/** g: ground; o: town on a clear background; m: both. */
export type TileLayer = 'g' | 'm';

/** One tile as its painters see it. */
export interface TileContext {
  g: CanvasRenderingContext2D;
  /** Device pixels per map unit. */
  s: number;
  /** Its top left corner, and its box, in map units. */
  ox: number;
  oy: number;
  bb: Box;
  /** Things drawn so far. */
  n: number;
  /** Screen pixels per map unit. */
  css: number;
  /** A picture that it needs is still loading. */
  pending: boolean;
}

/** What the cache holds for a tile; without a picture the tile is empty. */
export interface TileEntry {
  cv?: HTMLCanvasElement;
  /** What was asked for, when it was drawn in advance. */
  ahead?: TileRequest;
  empty?: boolean;
  pending?: boolean;
}

export interface TileRequest {
  l: TileLayer;
  z: number;
  tx: number;
  ty: number;
  key: string;
  /** Lower is made first. */
  pri: number;
}

// ---- labels ----

/** What a tap on the map found. */
export type MapHit = { sm: string } | { item: string } | { shop: string } | { bld: string } | { st: string };

/** A label of a printed-map place. */
export interface PlaceLabel {
  p: ShelaPlace;
  h?: CanvasHouse;
  /** The listing of the same name. */
  it?: CatalogueItem;
  /** The position is an estimate. */
  ap: boolean;
  /** Emphasised. */
  em: boolean;
  col: string;
  emo: string;
  x: number;
  y: number;
  nm: string;
  dupe?: boolean;
}

/** A small picture kept for reuse; its size in screen pixels. */
export interface Sprite {
  cv: HTMLCanvasElement;
  w: number;
  h: number;
}
