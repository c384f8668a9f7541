/*
 * Pairs an hour of the day with a scene for each named door and donkey. The scenes are built by
 * front, lane and stable, and the entries differ in the options they pass.
 */
import type { Picture } from './pictures';
import { front, lane } from './scenes/houses';
import * as p from './scenes/props';
import { stable } from './scenes/trades';

/** Doors that people of the sample town have found: near enough to see the carving. */
export const DOORS: Record<string, Picture> = {
  chain: ['gold', front({ wall: 'lime', at: 0.5, near: 1.4, door: '#7b4a2c' })],
  arch: ['morning', front({ wall: 'rose', at: 0.5, near: 1.25, arch: true, door: '#8a4b2c' })],
  dark: ['noon', front({ wall: 'ochre', at: 0.5, near: 1.4, door: '#4f3428' })],
  sea: ['dusk', front({ wall: 'cream', at: 0.5, near: 1.4, door: '#2f6f7a' })],
  green: [
    'morning',
    front({ wall: 'coral', at: 0.5, near: 1.4, door: '#5f7f5a', props: [p.kitty(420, 44, '#e09a4c')] }),
  ],
  open: ['gold', front({ wall: 'sky', at: 0.5, near: 1.35, open: true, door: '#8a5a3a' })],
};

const inLane = (load: 'baskets' | 'blocks' | 'rider' | undefined): ReturnType<typeof lane> =>
  lane({
    walls: ['cream', 'coral'],
    end: 'palms',
    // The lane gives a position as x, y and scale, known only while drawing, so the donkey is
    // built anew from at(0, 1.5) on each call and shown at 0.8 of the scale there.
    who: (b, at) => p.punda(at(0, 1.5)[0], load, at(0, 1.5)[2] * 0.8, false, 0)(b, at(0, 1.5)[1]),
  });

/** Donkeys of the sample town. */
export const DONKEYS: Record<string, Picture> = {
  baraka: ['morning', inLane('blocks')],
  asali: ['gold', inLane('baskets')],
  mzee: ['noon', stable({ many: 1 })],
};
