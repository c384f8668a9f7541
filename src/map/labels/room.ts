import type { Box } from '../types';

/** Keeps names and badges on the map apart: each takes its place on the screen, first come, first served. */
export type Room = Box[];

const overlaps = (a: Readonly<Box>, b: Readonly<Box>): boolean =>
  a[0] < b[2] && a[2] > b[0] && a[1] < b[3] && a[3] > b[1];

export const isFree = (room: Room, box: Readonly<Box>): boolean => !room.some(taken => overlaps(taken, box));

/** Names stay so far from the sides of the screen, px. */
export const SIDE = 3;

/** Whether a side of a screen that wide cuts through the box. */
export const isCut = ([x0, , x1]: Readonly<Box>, width: number): boolean =>
  (x0 < SIDE && x1 > SIDE) || (x0 < width - SIDE && x1 > width - SIDE);

/** Takes the box if it is free. */
export function take(room: Room, box: Box): boolean {
  const free = isFree(room, box);
  if (free) room.push(box);
  return free;
}
