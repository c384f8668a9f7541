import type { MapPoint } from '../../map/types';
import { FILES } from '../state';
import type { StreetFile } from '../types';
import { stInit, stReset } from './model';

/** Points as the town file holds them. */
export const packed = (points: MapPoint[]): number[] =>
  points.flatMap(([x, y], i) => {
    const [lastX, lastY] = points[i - 1] ?? [0, 0];
    return [Math.round((x - lastX) * 1000), Math.round((y - lastY) * 1000)];
  });

/** A town of its own for a test. */
export function useTown(town: Partial<StreetFile>): void {
  FILES.QZ_STREET = { v: 2, src: '', scale: 1000, paths: [], b: [], ...town };
  stReset();
  stInit();
}

export const useLanes = (...lanes: MapPoint[][]): void =>
  useTown({ paths: lanes.map(points => [1, ...packed(points)]) });
