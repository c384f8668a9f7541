import { random } from '../town/random';
import { type Brush, HEIGHT, lit, WIDTH } from './brush';
import { LIGHTS, type Hour } from './light';

/** Drawn twice as large and made smaller: the edges come out as on paper. */
const SCALE = 2;

export function picture(seed: number, hour: Hour, draw: (b: Brush) => void): HTMLCanvasElement {
  const large = new OffscreenCanvas(WIDTH * SCALE, HEIGHT * SCALE);
  const g = large.getContext('2d') as unknown as CanvasRenderingContext2D;
  g.scale(SCALE, SCALE);
  const b: Brush = { g, rnd: random(seed), hour: LIGHTS[hour] };
  g.fillStyle = lit(b, '#e2cba2');
  g.fillRect(0, 0, WIDTH, HEIGHT);
  draw(b);
  const small = document.createElement('canvas');
  small.width = WIDTH;
  small.height = HEIGHT;
  const paper = small.getContext('2d')!;
  paper.imageSmoothingQuality = 'high';
  paper.drawImage(large, 0, 0, WIDTH, HEIGHT);
  return small;
}
