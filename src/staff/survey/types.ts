import type { SurveyKind } from './kinds';

export type LatLng = [lat: number, lng: number];

/** What an admin has recorded in the lanes. */
export interface SurveyRecord {
  /** "local-…" until the server has it. */
  id: number | string;
  kind: SurveyKind;
  name: string;
  /** The map number of the building or lane that it is about, such as "S123" or "S-95". */
  ref: string;
  note: string;
  /** The fields of its kind; `links` holds the names in a building, `door_ok` the consent to show its door. */
  props: Record<string, string | number>;
  public: boolean;
  /** Accuracy of the position in metres; null when it was tapped. */
  acc_m: number | null;
  /** The outline of a building or plot, or the line of a lane. */
  ring?: LatLng[];
  lat: number | null;
  lng: number | null;
  photos: SurveyPhoto[];
  /** Who recorded it. */
  by?: string;
  mark?: string;
}

interface SurveyPhoto {
  tag: string;
  /** Address of a small copy. */
  thumb: string;
}
