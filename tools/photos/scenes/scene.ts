import { type Brush, box, dabs, HEIGHT, half, lit, shade, WIDTH } from '../brush';
import { mix } from '../light';
import { frond } from '../nature';

/** Something small that makes this house the one it is; it gets the ground line of its picture. */
export type Prop = (b: Brush, ground: number) => void;

/** The shadow of a palm that stands outside the picture. */
export function palmShadow(b: Brush, x: number, y: number, long = 240, strength = 0.34): void {
  shade(b, b.hour.lamps ? strength * 0.4 : strength, dark => {
    for (const angle of [0.3, 0.95, 1.6, 2.25, 2.9]) frond(b, dark, x, y, angle, long, 0.22);
  });
}

export function street(b: Brush, top: number, colour = '#dcc49a'): void {
  box(b, lit(b, colour), -200, top, WIDTH + 400, HEIGHT - top + 4);
  dabs(b, half(b, '#c6a676'), [0, top, WIDTH, HEIGHT - top], 22, 80, 3);
  dabs(b, mix(lit(b, colour), '#ffffff', 0.35), [0, top + 6, WIDTH, HEIGHT - top], 14, 70, 3);
  shade(b, 0.45, dark => box(b, dark, -200, top, WIDTH + 400, 7));
}

/** The same picture from the other side. */
export const mirrored =
  (draw: (b: Brush) => void) =>
  (b: Brush): void => {
    b.g.save();
    b.g.translate(WIDTH, 0);
    b.g.scale(-1, 1);
    draw(b);
    b.g.restore();
  };
