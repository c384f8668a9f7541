type LatLng = [lat: number, lng: number];

/** What surveyors have measured, as every phone gets it. */
export interface SurveyShapes {
  /** The version: the same one changes nothing. */
  v: number | string;
  b: { id: string; ring: LatLng[]; mosque?: boolean }[];
  /** `st` "gone" takes a lane off the map; `w` is its real width in metres. */
  l?: { id: string; st?: string; pts: LatLng[]; w?: number }[];
  t?: [lat: number, lng: number, kind: number][];
  /** Which places of the printed map are in which building, and what else is in it. */
  n?: [building: string, lat: number, lng: number, places: string[], more?: string[]][];
  /** Doors whose owners agreed to show them to who arrives. */
  d?: [building: string, lat: number, lng: number, photo: string][];
}
