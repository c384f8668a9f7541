/** Where the explore sheet rests. */
export type SheetPosition = 'full' | 'half' | 'peek' | 'low' | 'hide';

export interface OpenPlace {
  kind: string;
  id: string;
}

/** What the sheet showed before a place was opened. */
export interface EarlierSheet {
  mode: 'home' | 'list' | 'place';
  cat: string | null;
  place: OpenPlace | null;
  /** The map and the sheet as they stood, to return to. */
  snap?: { box: [number, number, number, number]; y: number; state: SheetPosition };
}

/** The explore sheet: the panel that lies over the lower part of the map. */
export const XS = {
  state: 'peek' as SheetPosition,
  mode: 'home' as 'home' | 'list' | 'place',
  /** The category whose list is shown. */
  cat: null as string | null,
  /** Offset from the top of the map view, px. */
  y: 0,
  area: '',
  dragging: false,
  /** Height of what stays visible at "low", px; 0 until it could be measured. */
  lowH: 0,
  /** What it showed before, newest last, at most 20. */
  hist: [] as EarlierSheet[],
  place: null as OpenPlace | null,
  /** Open orders of the signed-in person, and when they were last counted. */
  orders: 0,
  ordAt: 0,
  /** What else they have booked, joined or hired and is ahead. */
  others: 0,
};
