/** A point in map units: x grows east, y grows south, 2,500 units to a degree, 44.13 m to a unit. */
export type MapPoint = [x: number, y: number];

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
