import { townTime } from '../../../src/shell/calendar/dates';
import { type Fields, whole } from '../../asking/fields';
import type { Town } from '../../store/town';

/** Points earned or spent. */
interface PointsEntry {
  person: number;
  delta: number;
  reason: string;
  ref: string;
  /** YYYY-MM-DD HH:MM */
  created_at: string;
}

declare module '../../store/town' {
  interface Town {
    points: PointsEntry[];
  }
}

/** Percent of a booking that comes back as points, once it was had; a point is a shilling off. */
export const POINTS_PCT = 2;

export const pointsOf = (town: Town, person: number): number =>
  town.points.reduce((sum, entry) => sum + (entry.person === person ? entry.delta : 0), 0);

/** How many of somebody's points pay a part of a price: never more than it, or than they have. */
export function pointsIn(town: Town, person: number, body: Fields, price: number): number {
  const wanted = body.use_points == null ? 0 : whole(body, 'use_points', 0, 10_000_000);
  return Math.max(0, Math.min(wanted, pointsOf(town, person), price));
}

export function addPoints(
  town: Town,
  person: number,
  delta: number,
  reason: string,
  ref: string,
  at: number,
): void {
  if (delta && person) town.points.push({ person, delta, reason, ref, created_at: townTime(at) });
}
