import { QZ_ART } from '../data/map-art';
import type {
  Box,
  CanvasHouse,
  CanvasLane,
  CoastFile,
  LandMask,
  LaneSegment,
  LookKey,
  MapHit,
  MapPoint,
  PlaceLabel,
  Ring,
  SpatialGrid,
  Sprite,
  TileContext,
  TileEntry,
  TileLayer,
  TileRequest,
} from './types';

type Rect = [x: number, y: number, w: number, h: number, k: number];

/** The state of the canvas map: the surface, the last draw, the tiles, and the town as it is painted. */
export const MC = {
  // The surface.
  /** The surface exists. */
  on: false,
  /** The last picture is moved during gestures, not drawn again. */
  comp: true,
  W: 0,
  H: 0,
  dpr: 1,
  /** Margin around the frame, as a share of its size. */
  f: 0,
  sizeDirty: true,

  // The last draw.
  Rd: [0, 0, 1, 1, 1] as Rect,
  /** Rd with the margin on every side. */
  R: [0, 0, 1, 1, 1] as Rect,
  drawnAt: 0,
  moving: false,
  /** Where a tap meets a label, in screen pixels from the frame's corner. */
  hits: [] as [Box, MapHit, at: Readonly<MapPoint>][],
  sea: '',

  // The look that was last given to the map, and the painters' one, remembered for a moment.
  look: '',
  lk: undefined as LookKey | undefined,
  lkAt: 0,

  // Tiles: the cache in use order, spare surfaces, and what is wanted.
  ver: 0,
  cache: new Map<string, TileEntry>(),
  pool: [] as HTMLCanvasElement[],
  want: [] as TileRequest[],

  // The coast, and its ring sets as far as they have been read.
  GEO: undefined as CoastFile | undefined,
  geo: undefined as Record<string, Ring[]> | undefined,

  // The town as it is painted.
  ready: false,
  /** Paints it on a tile; comes with the town. */
  paint: undefined as ((layer: TileLayer, t: TileContext) => Generator<void, void>) | undefined,
  L: [] as CanvasLane[],
  /** The segments of the lanes, once somebody has asked for one. */
  LG: undefined as SpatialGrid<LaneSegment> | undefined,
  /** The area of the printed map, where houses and plants are made up. */
  vbox: [0, 0, 0, 0] as Box,
  B: [] as CanvasHouse[],
  BG: new Map() as SpatialGrid<CanvasHouse>,
  byId: new Map<string, CanvasHouse>(),
  byPlace: new Map<string, CanvasHouse>(),
  /** Plants and their names, as the layout file has them. */
  plants: [] as number[],
  pid: [] as string[],
  layoutUsed: false,
  /** Drawings by hand, and those among them that take the place of nothing. */
  art: QZ_ART,
  extraArt: [] as string[],
  mask: undefined as LandMask | undefined,

  // Labels and small pictures.
  pl: [] as PlaceLabel[],
  placeItems: new Set<string>(),
  fade: new Map<string, number>(),
  sprites: new Map<string, Sprite>(),
  plantSpr: new Map<string, HTMLCanvasElement>(),
};
