import { between, type Random } from '../town/random';
import { type Light, mix, under } from './light';

export type Point = [x: number, y: number];

/** What every drawing function gets: the canvas, the hand that trembles a little, and the light of the hour. */
export interface Brush {
  g: CanvasRenderingContext2D;
  rnd: Random;
  hour: Light;
}

export const WIDTH = 640;
export const HEIGHT = 480;

export const lit = ({ hour }: Brush, colour: string): string => under(colour, hour.light);
export const dim = ({ hour }: Brush, colour: string): string => under(colour, hour.shadow);
/** Between light and shadow. */
export const half = (b: Brush, colour: string): string => mix(lit(b, colour), dim(b, colour), 0.5);

/** Draws something for each of a list. */
export function each<T>(list: readonly T[], draw: (item: T, index: number) => void): void {
  for (const [index, item] of list.entries()) draw(item, index);
}

/** One of the list, always the same for the same seed. */
export const any = <T>({ rnd }: Brush, list: readonly T[]): T => list[Math.floor(rnd() * list.length)]!;

/** Runs along the points with straight edges that a hand has cut. */
function trace({ g, rnd }: Brush, points: Point[], open = false): void {
  g.beginPath();
  g.moveTo(...points[0]!);
  const ends = open ? points.slice(1) : [...points.slice(1), points[0]!];
  let [x, y] = points[0]!;
  for (const [u, v] of ends) {
    const long = Math.hypot(u - x, v - y);
    const bow = (rnd() - 0.5) * Math.min(2.4, long * 0.03);
    g.quadraticCurveTo(
      (x + u) / 2 + ((y - v) / (long || 1)) * bow,
      (y + v) / 2 + ((u - x) / (long || 1)) * bow,
      u,
      v,
    );
    [x, y] = [u, v];
  }
  if (!open) g.closePath();
}

export function cut(b: Brush, fill: string, points: Point[]): void {
  trace(b, points);
  b.g.fillStyle = fill;
  b.g.fill();
}

export const box = (b: Brush, fill: string, x: number, y: number, w: number, h: number): void =>
  cut(b, fill, [
    [x, y],
    [x + w, y],
    [x + w, y + h],
    [x, y + h],
  ]);

/** A soft closed form that passes near its points. */
export function round(b: Brush, fill: string, points: Point[]): void {
  const { g } = b;
  const middle = (i: number): Point => {
    const [x, y] = points[i % points.length]!;
    const [u, v] = points[(i + 1) % points.length]!;
    return [(x + u) / 2, (y + v) / 2];
  };
  g.beginPath();
  g.moveTo(...middle(0));
  for (let i = 1; i <= points.length; i++) g.quadraticCurveTo(...points[i % points.length]!, ...middle(i));
  g.fillStyle = fill;
  g.fill();
}

export function disc({ g }: Brush, fill: string, x: number, y: number, rx: number, ry = rx, turn = 0): void {
  g.beginPath();
  g.ellipse(x, y, Math.abs(rx), Math.abs(ry), turn, 0, Math.PI * 2);
  g.fillStyle = fill;
  g.fill();
}

export function stroke({ g }: Brush, colour: string, width: number, points: Point[]): void {
  g.beginPath();
  g.moveTo(...points[0]!);
  for (let i = 1; i < points.length - 1; i++) {
    const [x, y] = points[i]!;
    const [u, v] = points[i + 1]!;
    if (i === points.length - 2) g.quadraticCurveTo(x, y, u, v);
    else g.quadraticCurveTo(x, y, (x + u) / 2, (y + v) / 2);
  }
  if (points.length === 2) g.lineTo(...points[1]!);
  g.strokeStyle = colour;
  g.lineWidth = width;
  g.lineCap = 'round';
  g.lineJoin = 'round';
  g.stroke();
}

/** A form written as path data, placed, sized and perhaps mirrored. */
export function form(b: Brush, fill: string, data: string, x = 0, y = 0, size = 1, mirror = false): void {
  at(b, x, y, size, mirror, () => {
    b.g.fillStyle = fill;
    b.g.fill(new Path2D(data));
  });
}

export function at(
  b: Brush,
  x: number,
  y: number,
  size: number,
  mirror: boolean,
  draw: () => void,
  turn = 0,
): void {
  b.g.save();
  b.g.translate(x, y);
  b.g.rotate(turn);
  b.g.scale(mirror ? -size : size, size);
  draw();
  b.g.restore();
}

/** Draws only inside a form. */
export function inside(b: Brush, points: Point[], draw: () => void): void {
  b.g.save();
  trace(b, points);
  b.g.clip();
  draw();
  b.g.restore();
}

/** Lays a shadow over what is there. */
export function shade(b: Brush, strength: number, draw: (colour: string) => void): void {
  b.g.save();
  b.g.globalCompositeOperation = 'multiply';
  b.g.globalAlpha *= strength;
  draw(b.hour.shadow);
  b.g.restore();
}

/** Lays light over what is there. */
export function glow(b: Brush, colour: string, x: number, y: number, r: number, strength = 1): void {
  const { g } = b;
  const light = g.createRadialGradient(x, y, 0, x, y, r);
  light.addColorStop(0, colour);
  light.addColorStop(0.35, `${colour}66`);
  light.addColorStop(1, `${colour}00`);
  g.save();
  g.globalCompositeOperation = 'screen';
  g.globalAlpha *= strength;
  g.fillStyle = light;
  g.fillRect(x - r, y - r, r * 2, r * 2);
  g.restore();
}

export function fade(
  { g }: Brush,
  colours: string[],
  x: number,
  y: number,
  u: number,
  v: number,
): CanvasGradient {
  const to = g.createLinearGradient(x, y, u, v);
  each(colours, (colour, i) => to.addColorStop(i / (colours.length - 1), colour));
  return to;
}

/** Short strokes of a dry brush, which make plaster, sand and thatch of a flat colour. */
export function dabs(
  b: Brush,
  colour: string,
  [x, y, w, h]: [number, number, number, number],
  many: number,
  long: number,
  wide: number,
  turn = 0,
): void {
  const { g, rnd } = b;
  g.save();
  g.strokeStyle = colour;
  g.lineCap = 'round';
  for (let i = 0; i < many; i++) {
    const [u, v] = [x + rnd() * w, y + rnd() * h];
    const length = long * between(rnd, 0.4, 1);
    const angle = turn + between(rnd, -0.12, 0.12);
    g.lineWidth = wide * between(rnd, 0.4, 1);
    g.globalAlpha = between(rnd, 0.25, 0.7);
    g.beginPath();
    g.moveTo(u, v);
    g.lineTo(u + Math.cos(angle) * length, v + Math.sin(angle) * length);
    g.stroke();
  }
  g.restore();
}

/** Points of an arc, for arches and domes. */
export const arc = (
  x: number,
  y: number,
  rx: number,
  ry: number,
  from: number,
  to: number,
  steps = 14,
): Point[] =>
  Array.from({ length: steps + 1 }, (_, i): Point => {
    const angle = from + ((to - from) * i) / steps;
    return [x + Math.cos(angle) * rx, y + Math.sin(angle) * ry];
  });
