/*
 * Paints three kinds of boat with a brush. Each function hands its drawing to `at`, which moves
 * the origin to the given point, then scales and perhaps mirrors, so the numbers inside are local:
 * y is about zero at the water and negative above it. Later shapes cover earlier ones, so the
 * order of calls is the order of depth. Colours go through `lit`, `half` or `dim` to follow the
 * hour, except the white wash.
 */
import { at, type Brush, cut, dim, form, half, lit, type Point, stroke } from './brush';
import { mix } from './light';

const SAIL = 'M52,-15 Q14,-62 -27,-128 Q-25,-62 -43,-13 Q2,-25 52,-15 Z';
/**
 * Its end points recur in the belly paths and rail strokes below, which must change with it.
 */
const HULL = 'M-50,-10 C-44,10 26,15 46,3 L66,-14 C50,-7 10,-4 -50,-10 Z';

/** A dhow under sail, 110 wide at size 1, its waterline at y. */
export function dhow(
  b: Brush,
  x: number,
  y: number,
  size: number,
  mirror = false,
  cloth = '#fbf3df',
  hull = '#7d4a2f',
): void {
  at(b, x, y, size, mirror, () => {
    // The reflection: the negative scale turns sail and hull over and flattens them. The shift
    // acts before the scale, so the stern at y -10 lands at (-10 - 8) * -0.55 = 9.9, below the
    // water.
    b.g.save();
    b.g.globalAlpha = 0.3;
    b.g.scale(1, -0.55);
    b.g.translate(0, -8);
    form(b, lit(b, cloth), SAIL);
    b.g.globalAlpha = 0.45;
    form(b, dim(b, hull), HULL);
    b.g.restore();
    stroke(b, dim(b, '#6b4a35'), 3, [
      [6, 2],
      [13, -78],
    ]);
    form(b, lit(b, cloth), SAIL);
    // Shade and seams run past the sail's edge and are clipped to it; without the restore, yard
    // and hull would be clipped too.
    b.g.save();
    b.g.clip(new Path2D(SAIL));
    form(b, mix(lit(b, cloth), dim(b, cloth), 0.32), 'M-27,-128 Q-2,-60 -6,-10 L-50,-5 L-50,-128 Z');
    for (const [u, v] of [
      [-38, -30],
      [-24, -66],
    ] as Point[])
      stroke(b, half(b, cloth), 0.9, [
        [u, v],
        [u + 40, v + 6],
        [u + 80, v + 22],
      ]);
    b.g.restore();
    // Of three points the middle one only pulls the curve, which passes (13.5, -67.5) here, not
    // (14, -62).
    stroke(b, dim(b, '#5d3a26'), 2.4, [
      [56, -12],
      [14, -62],
      [-30, -134],
    ]);
    form(b, half(b, hull), HULL);
    form(b, dim(b, hull), 'M-48,-3 C-40,10 26,15 46,3 L56,-5 C40,5 0,8 -48,-3 Z');
    stroke(b, lit(b, '#f0d9a8'), 1.8, [
      [-50, -10],
      [0, -4],
      [40, -7],
      [64, -14],
    ]);
    for (const [u, robe] of [
      [-34, '#f6efe0'],
      [-24, '#c94f3d'],
    ] as const) {
      form(b, lit(b, robe), `M${u - 4},-8 Q${u - 4},-18 ${u},-18 Q${u + 4},-18 ${u + 4},-8 Z`);
      form(b, dim(b, '#6b4028'), `M${u - 2.6},-20 a2.6,2.6 0 1,0 5.2,0 a2.6,2.6 0 1,0 -5.2,0 Z`);
    }
  });
}

/** A boat lying at its rope, without sail. */
export function moored(b: Brush, x: number, y: number, size: number, hull: string, mirror = false): void {
  at(b, x, y, size, mirror, () => {
    b.g.save();
    b.g.globalAlpha = 0.35;
    b.g.scale(1, -0.7);
    b.g.translate(0, -6);
    form(b, dim(b, hull), HULL);
    b.g.restore();
    stroke(b, dim(b, '#6b4a35'), 2.6, [
      [4, 0],
      [10, -82],
    ]);
    stroke(b, dim(b, '#8a6546'), 4, [
      [50, -18],
      [10, -52],
      [-26, -84],
    ]);
    stroke(b, lit(b, '#efe3c8'), 3.4, [
      [44, -19],
      [8, -51],
      [-20, -78],
    ]);
    form(b, lit(b, hull), HULL);
    form(b, dim(b, hull), 'M-48,-3 C-40,10 26,15 46,3 L56,-5 C40,5 0,8 -48,-3 Z');
    stroke(b, lit(b, '#fff4d8'), 2, [
      [-50, -10],
      [0, -4],
      [40, -7],
      [64, -14],
    ]);
  });
}

/** A motor boat with its bow out of the water. */
export function speedboat(
  b: Brush,
  x: number,
  y: number,
  size: number,
  stripe: string,
  mirror = false,
): void {
  at(b, x, y, size, mirror, () => {
    form(b, '#ffffffcc', 'M-150,6 C-110,-4 -80,-2 -50,0 L60,6 C20,14 -90,18 -150,6 Z');
    form(b, lit(b, '#fdfaf2'), 'M-60,-22 L20,-20 C50,-22 74,-34 92,-42 C84,-16 62,4 36,8 L-54,6 Z');
    form(b, lit(b, stripe), 'M-59,-14 L20,-12 C48,-14 70,-25 87,-33 L83,-23 C64,-14 44,-5 20,-3 L-57,-5 Z');
    form(b, dim(b, '#fdfaf2'), 'M-56,-2 L30,0 C54,-2 68,-12 78,-20 C70,-4 56,6 36,8 L-54,6 Z');
    form(b, half(b, '#7d98a6'), 'M4,-21 L18,-40 L24,-40 L26,-21 Z');
    form(b, lit(b, '#e9dcc0'), 'M-44,-58 L30,-58 L34,-52 L-46,-52 Z');
    for (const u of [-40, -4, 26])
      stroke(b, dim(b, '#8a7a68'), 2, [
        [u, -52],
        [u, -21],
      ]);
    for (const [u, robe] of [
      [-30, '#d94f3d'],
      [-14, '#f4ead6'],
      [-50, '#2f6f8f'],
    ] as const) {
      form(b, lit(b, robe), `M${u - 6},-20 Q${u - 7},-36 ${u},-36 Q${u + 7},-36 ${u + 6},-20 Z`);
      // Heads reach up to y -44.4, clear of the roof's lower edge at -52.
      form(b, dim(b, '#6b4028'), `M${u - 4},-40 a4,4.4 0 1,0 8,0 a4,4.4 0 1,0 -8,0 Z`);
    }
    // `cut` takes a number from `b.rnd` for each of the four edges, so adding or removing one
    // changes later random shapes of the same brush.
    cut(b, dim(b, '#3b4048'), [
      [-74, -26],
      [-61, -26],
      [-60, 4],
      [-68, 4],
    ]);
  });
}
