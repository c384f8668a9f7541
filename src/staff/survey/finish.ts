/*
 * Ends a drawing: a line goes on to the lane code, an outline of three or more corners opens the
 * record form.
 */
import { drawnOff, leastExact } from './capture';
import { svyForm } from './form';
import { svyArea, svyBuildingAt } from './geometry';
import { v347LineDone } from './lanes';
import { SVY } from './state';
import type { LatLng } from './types';

/** Larger than this, in square metres, nobody builds here. */
const LARGEST_HOUSE = 400;

export function svyFinish(): void {
  if (SVY.mode === 'line') return v347LineDone();
  const { corners, editing } = SVY;
  if (corners.length < 3) return;
  const ring = corners.map(([lat, lng]): LatLng => [lat, lng]);
  const acc_m = leastExact(corners);
  const middle = (side: 0 | 1): number => ring.reduce((sum, corner) => sum + corner[side], 0) / ring.length;
  // Empties `SVY`, so corners and record are read out before.
  drawnOff();
  if (editing) return svyForm({ ...editing, ring, acc_m, lat: null, lng: null });
  const ref = svyBuildingAt([middle(0), middle(1)]) ?? '';
  // A plot of 20 by 15 m (300 m²) starts as a building, 30 by 20 m as land, unless its middle lies
  // in a known building.
  const kind = ref || svyArea(ring) < LARGEST_HOUSE ? 'building' : 'land';
  svyForm({ kind, ring, acc_m, ref });
}
