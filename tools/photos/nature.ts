/*
 * Paints the outdoor parts of a scene, from sky and water to trees, sand and birds, straight onto
 * the canvas held by the Brush. Later paint covers earlier paint, so a scene has to call these
 * functions from back to front. Colours come from the hour's palette or pass through the dim, half
 * and lit helpers. All chance comes from the one sequence in b.rnd, so an added or removed draw
 * changes everything painted after it.
 */
import { between } from '../town/random';
import {
  any,
  type Brush,
  cut,
  dabs,
  dim,
  disc,
  fade,
  glow,
  HEIGHT,
  half,
  lit,
  type Point,
  round,
  stroke,
  WIDTH,
} from './brush';
import { mix } from './light';

/** The sky down to the horizon, with the sun or the moon where the hour has it. */
export function sky(b: Brush, horizon: number, sun = 0.68, clouds = 3): void {
  const { g, rnd, hour } = b;
  g.fillStyle = fade(b, hour.sky, 0, 0, 0, horizon);
  g.fillRect(0, 0, WIDTH, horizon + 2);
  // Night is known only by this first sky colour. If the palette's colour changes without this
  // string, the stars, the smaller disc and the crescent all disappear.
  const night = hour.sky[0] === '#101a40';
  if (night)
    for (let i = 0; i < 46; i++)
      disc(b, '#e8eefc', rnd() * WIDTH, rnd() * horizon * 0.8, between(rnd, 0.5, 1.5));
  if (hour.low !== undefined) {
    // The hour's low is a share of the horizon's height: with a horizon of 200 and a low of 0.25,
    // the disc sits at y 150.
    const [x, y] = [sun * WIDTH, horizon * (1 - hour.low)];
    glow(b, hour.sun, x, y, night ? 90 : 210, night ? 0.4 : 0.75);
    disc(b, hour.sun, x, y, night ? 17 : 27);
    // A slightly smaller disc in a sky colour, shifted right and up, covers part of the moon and
    // leaves a crescent.
    if (night) disc(b, mix(hour.sky[0]!, hour.sky[1]!, 0.6), x + 8, y - 4, 15);
  }
  const white = mix(hour.sky.at(-1)!, '#ffffff', night ? 0.06 : 0.42);
  for (let i = 0; i < clouds; i++) {
    const [x, y, w] = [rnd() * WIDTH, between(rnd, 0.12, 0.74) * horizon, between(rnd, 70, 190)];
    g.globalAlpha = between(rnd, 0.4, 0.75);
    round(b, white, [
      [x - w, y],
      [x - w * 0.45, y - w * 0.06],
      [x - w * 0.1, y - w * between(rnd, 0.1, 0.17)],
      [x + w * 0.35, y - w * 0.07],
      [x + w, y],
      [x + w * 0.3, y + w * 0.035],
      [x - w * 0.5, y + w * 0.03],
    ]);
    g.globalAlpha = 1;
  }
}

/** Water from the horizon to a lower edge, with the light lying on it. */
export function sea(b: Brush, top: number, bottom = HEIGHT, sun = 0.68): void {
  const { g, rnd, hour } = b;
  g.fillStyle = fade(b, hour.sea, 0, top, 0, bottom);
  g.fillRect(0, top, WIDTH, bottom - top);
  const deep = bottom - top;
  for (let i = 0; i < 34; i++) {
    // The power pulls values towards 0, so 0.25 becomes 0.125. More strokes gather near the
    // horizon, where they are also shorter and thinner.
    const near = rnd() ** 1.5;
    const [y, w] = [top + 4 + near * deep, 14 + near * 90 * rnd()];
    g.globalAlpha = 0.16 + rnd() * 0.2;
    stroke(
      b,
      rnd() < 0.5 ? hour.glint : mix(hour.sea[1], '#06233f', 0.4),
      0.8 + near * 2.6,
      wave(rnd() * WIDTH, y, w),
    );
  }
  g.globalAlpha = 1;
  // Without a low there is no sun or moon in the sky, so no path of light either. Callers should
  // give sky and sea the same sun, or the path will not lie under the disc.
  if (hour.low === undefined) return;
  for (let i = 0; i < 30; i++) {
    const near = i / 30;
    const w = (6 + near * 46) * between(rnd, 0.5, 1.1);
    g.globalAlpha = 0.75 - near * 0.45;
    stroke(
      b,
      hour.glint,
      1 + near * 3.2,
      wave(sun * WIDTH - w / 2 + (rnd() - 0.5) * near * 50, top + 3 + near ** 1.3 * deep, w),
    );
  }
  g.globalAlpha = 1;
}

const wave = (x: number, y: number, w: number): Point[] => [
  [x, y],
  [x + w * 0.3, y - 1.2],
  [x + w * 0.7, y + 1.2],
  [x + w, y],
];

/** A far shore as a low strip. */
export function shore(b: Brush, y: number, from: number, to: number, high: number, colour = '#5f8a63'): void {
  const points: Point[] = [[from, y + 1]];
  for (let x = from; x <= to; x += 9) {
    // Height rises over the first 60 units and falls over the last 60. From 100 to 400, x 130
    // gives 0.5; a strip shorter than 120 never reaches full height.
    const edge = Math.min(1, (x - from) / 60, (to - x) / 60);
    points.push([x, y - Math.max(0, edge) * high * between(b.rnd, 0.6, 1)]);
  }
  round(b, mix(half(b, colour), b.hour.sky.at(-1)!, 0.35), [...points, [to, y + 1]]);
}

/** One leaf of a palm: a bent rib with a comb of leaflets hanging from it. */
export function frond(
  b: Brush,
  colour: string,
  x: number,
  y: number,
  angle: number,
  long: number,
  droop = 0.5,
): void {
  const { g, rnd } = b;
  const steps = 15;
  // Since y grows downwards, a leaf pointing right must turn by growing angles and one pointing
  // left by shrinking ones for both to sag.
  const side = Math.cos(angle) >= 0 ? 1 : -1;
  let [u, v, way] = [x, y, angle];
  const rib: Point[] = [[x, y]];
  g.fillStyle = colour;
  g.beginPath();
  for (let i = 1; i <= steps; i++) {
    const t = i / steps;
    const [p, q] = [u, v];
    u += (Math.cos(way) * long) / steps;
    v += (Math.sin(way) * long) / steps;
    way += side * ((droop * 1.9) / steps) * (0.4 + t);
    rib.push([u, v]);
    // Leaflets are longest a little before the middle of the rib, at about 0.4 of the leaf, and
    // shrink to 0.1 at the tip. The cap at 1 keeps the sine from turning negative, which the
    // fractional power would make NaN.
    const leaflet =
      long * (0.1 + 0.3 * Math.sin(Math.min(1, t * 0.9 + 0.1) * Math.PI) ** 0.8) * between(rnd, 0.85, 1.1);
    for (const out of [0.75, -0.75]) {
      const turn = way + out;
      const [dx, dy] = [Math.cos(turn) * leaflet, Math.sin(turn) * leaflet + leaflet * 0.32];
      g.moveTo(p, q);
      g.quadraticCurveTo(p + dx * 0.45, q + dy * 0.3, p + dx, q + dy);
      g.quadraticCurveTo(u + dx * 0.45, v + dy * 0.45, u, v);
      g.closePath();
    }
  }
  g.fill();
  stroke(b, colour, Math.max(1, long * 0.022), rib);
}

const LEAF = '#4f8f4d';

export function palm(b: Brush, x: number, y: number, high: number, lean = 0.12): void {
  // The top moves further sideways than the middle, which bends the trunk: 200 high with a lean of
  // 0.12 shifts the top by 38.4 and the middle by only 8.4.
  const top: Point = [x + high * lean * 1.6, y - high];
  const wide = high * 0.034 + 1;
  const bark = '#a07c5c';
  cut(b, dim(b, bark), [
    [x - wide * 1.3, y],
    [x + high * lean * 0.35 - wide * 0.7, y - high * 0.5],
    [top[0] - wide * 0.5, top[1]],
    [top[0] + wide * 0.5, top[1]],
    [x + high * lean * 0.35 + wide * 0.7, y - high * 0.5],
    [x + wide * 1.3, y],
  ]);
  stroke(b, lit(b, bark), wide * 0.7, [
    [x + wide * 0.3, y],
    [x + high * lean * 0.35 + wide * 0.2, y - high * 0.5],
    [top[0] + wide * 0.1, top[1]],
  ]);
  const long = Math.max(26, high * 0.42);
  // Dark leaves go first and lit ones last, so the crown gets its depth from the painting order.
  for (const [colour, angles] of [
    [dim(b, '#3c7a4b'), [-2.9, -2.2, -1.5, -0.9, -0.2]],
    [half(b, LEAF), [-2.5, -0.6, 0.15, 3.0]],
    [lit(b, '#6aa653'), [-1.9, -1.15, -3.3, 0.3]],
  ] as const)
    for (const angle of angles)
      frond(
        b,
        colour,
        top[0],
        top[1],
        angle + between(b.rnd, -0.15, 0.15),
        long * between(b.rnd, 0.85, 1.1),
        0.75,
      );
  for (let i = 0; i < 4; i++)
    disc(b, lit(b, '#b5762f'), top[0] - 4 + i * 3, top[1] + 4 + (i % 2) * 3, long * 0.05 + 1);
}

/** A heap of leaves, perhaps in bloom. */
export function bush(b: Brush, x: number, y: number, w: number, h: number, bloom?: string): void {
  const { rnd } = b;
  for (const [colour, many, size] of [
    [dim(b, '#2f6b45'), 12, 0.34],
    [half(b, LEAF), 11, 0.25],
    [lit(b, '#77ab58'), 9, 0.15],
  ] as const)
    for (let i = 0; i < many; i++) {
      const turn = rnd() * Math.PI * 2;
      // The square root spreads the leaves evenly over the oval; a plain random radius would crowd
      // them at the centre.
      const far = Math.sqrt(rnd()) * 0.72;
      disc(
        b,
        colour,
        x + Math.cos(turn) * w * 0.5 * far,
        y - h * 0.5 + Math.sin(turn) * h * 0.5 * far,
        w * size * between(rnd, 0.5, 0.9),
        h * size * between(rnd, 0.5, 0.9),
      );
    }
  if (!bloom) return;
  for (let i = 0; i < 34; i++) {
    const turn = rnd() * Math.PI * 2;
    const far = Math.sqrt(rnd()) * 0.98;
    const colour = any(b, [lit(b, bloom), half(b, bloom), lit(b, mix(bloom, '#ffffff', 0.25))]);
    disc(
      b,
      colour,
      x + Math.cos(turn) * w * 0.5 * far,
      y - h * 0.5 + Math.sin(turn) * h * 0.5 * far,
      between(rnd, 2.2, 5) * (w / 90 + 0.3),
    );
  }
}

/** A baobab: a trunk like a bottle and a crown like roots. */
export function baobab(b: Brush, x: number, y: number, size: number): void {
  const bark = '#b39a86';
  const branch = (u: number, v: number, angle: number, long: number, wide: number, left: number): void => {
    const [p, q] = [u + Math.cos(angle) * long, v + Math.sin(angle) * long];
    stroke(b, left > 1 ? half(b, bark) : dim(b, bark), wide, [
      [u, v],
      [(u + p) / 2 + (b.rnd() - 0.5) * long * 0.3, (v + q) / 2],
      [p, q],
    ]);
    if (left === 0) {
      disc(
        b,
        any(b, [half(b, LEAF), dim(b, '#3c7a4b'), lit(b, '#77ab58')]),
        p,
        q,
        size * between(b.rnd, 0.07, 0.13),
        size * 0.06,
      );
      return;
    }
    // Each limb starts with left at 2 and splits in three twice, giving 9 tufts a limb and 45 for
    // the five. Left reaching 0 is what ends the recursion.
    for (const turn of [-0.55, 0.1, 0.6])
      branch(p, q, angle + turn + between(b.rnd, -0.15, 0.15), long * 0.66, wide * 0.56, left - 1);
  };
  for (const angle of [-2.7, -2.1, -1.5, -0.95, -0.4])
    branch(x + Math.cos(angle) * size * 0.12, y - size * 0.62, angle, size * 0.26, size * 0.1, 2);
  // The trunk comes after the branches so that it hides where they start, at 0.62 of the size,
  // below its top at 0.72.
  round(b, half(b, bark), [
    [x - size * 0.3, y + 2],
    [x - size * 0.24, y - size * 0.1],
    [x - size * 0.22, y - size * 0.45],
    [x - size * 0.2, y - size * 0.72],
    [x + size * 0.2, y - size * 0.72],
    [x + size * 0.22, y - size * 0.45],
    [x + size * 0.25, y - size * 0.1],
    [x + size * 0.32, y + 2],
  ]);
  dabs(
    b,
    lit(b, '#cdb7a2'),
    [x - size * 0.02, y - size * 0.62, size * 0.16, size * 0.5],
    9,
    size * 0.22,
    size * 0.035,
    1.55,
  );
  dabs(
    b,
    dim(b, bark),
    [x - size * 0.18, y - size * 0.6, size * 0.12, size * 0.5],
    8,
    size * 0.2,
    size * 0.03,
    1.55,
  );
}

/** Sand with the wind's lines on it; the first points are its upper edge. */
export function sand(b: Brush, edge: Point[], colour = '#f2d9a6'): void {
  // The edge needs at least one point, since the minimum of nothing is Infinity and the gradient
  // could not be made.
  const low = Math.min(...edge.map(([, y]) => y));
  const shape: Point[] = [...edge, [WIDTH + 4, HEIGHT + 4], [-4, HEIGHT + 4]];
  const { g } = b;
  g.save();
  g.beginPath();
  // On an empty path the first lineTo acts as a moveTo, so no separate start is needed.
  for (const point of shape) g.lineTo(...point);
  g.closePath();
  g.fillStyle = fade(b, [lit(b, colour), mix(lit(b, colour), half(b, '#d9a968'), 0.6)], 0, low, 0, HEIGHT);
  g.fill();
  // The clip keeps the wind lines inside the sand, and the restore below lifts it again for
  // whatever is drawn next.
  g.clip();
  dabs(b, mix(lit(b, colour), '#ffffff', 0.4), [0, low, WIDTH, HEIGHT - low], 26, 90, 2.5, 0.03);
  dabs(b, half(b, '#d0a066'), [0, low, WIDTH, HEIGHT - low], 30, 70, 2, 0.05);
  g.restore();
}

/**
 * Each bird is two strokes, one a wing, that meet at the same point.
 */
export function birds(b: Brush, x: number, y: number, many: number, colour = '#3b4660'): void {
  for (let i = 0; i < many; i++) {
    const [u, v, w] = [x + between(b.rnd, -60, 60), y + between(b.rnd, -24, 24), between(b.rnd, 5, 10)];
    stroke(b, half(b, colour), 1.6, [
      [u - w, v - w * 0.35],
      [u - w * 0.4, v - w * 0.5],
      [u, v],
    ]);
    stroke(b, half(b, colour), 1.6, [
      [u, v],
      [u + w * 0.4, v - w * 0.5],
      [u + w, v - w * 0.3],
    ]);
  }
}
