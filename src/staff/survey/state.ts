import type { LatLng, SurveyRecord } from './types';

export interface SurveyFix {
  lat: number;
  lng: number;
  /** Metres. */
  acc: number;
  t: number;
}

/** A corner or a point of a line; one that was tapped has no accuracy. */
export type Corner = [lat: number, lng: number, acc: number | null];

/** Survey mode. Records, fixes and what waits stay when it is left. */
export const SVY = {
  on: false,
  fix: null as SurveyFix | null,
  /** The latest ones. */
  fixes: [] as SurveyFix[],
  gpsErr: false,
  /** An outline or a line that is being drawn, or a point that moves. */
  corners: [] as Corner[],
  mode: null as 'outline' | 'line' | 'point' | null,
  /** The record that is placed again. */
  editing: null as SurveyRecord | null,
  /** Who waits for a tap on the map. */
  tap: null as ((place: LatLng) => void) | null,
  list: [] as SurveyRecord[],
  /** Records on the phone that the server lacks. */
  pend: 0,
  follow: true,
  more: false,
  /** The building or lane that is marked on the map. */
  sel: '',
  /** A walk is being recorded. */
  rec: false,
};

export const seven = (degrees: number): number => Number(degrees.toFixed(7));
