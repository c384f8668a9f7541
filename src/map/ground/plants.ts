/*
 * Paints a tile's plants in one of three ways, by their radius on the screen. Those from 0.6 to
 * 2.4 px become dots, gathered by colour and painted first; larger ones go through mcPlant, which
 * copies a kept picture up to 120 px and draws shapes afresh beyond that. Pictures and fresh
 * shapes come from the same drawing functions, fed with a seeded random source, so a plant looks
 * the same on each repaint. The pictures are kept in MC.plantSpr and shared between tiles.
 */
import { mcRnd } from '../../shell/hash';
import { mcLookKey } from '../looks/looks';
import { mcTint, type Palette } from '../looks/palettes';
import { MC } from '../mc';
import { inGroups } from '../tiles/tile';
import type { Plant, PlantType, TileContext } from '../types';

type Pen = CanvasRenderingContext2D;

/** How a plant is drawn: pixels throughout. */
interface Drawing {
  g: Pen;
  x: number;
  y: number;
  r: number;
  /**
   * Seeded, so the order of calls is part of the picture: one call more or less changes the shapes
   * that follow.
   */
  rnd: () => number;
  pal: Palette;
  bloom: string;
}

const TAU = 2 * Math.PI;
const VARIANTS = 6;
/** Width of a plant's picture in radii. */
const SPAN = 2.6;
/** Up to this radius a plant is a dot. */
const DOT = 2.4;
/** Smaller ones are not drawn. */
const LEAST = 0.6;

/**
 * Begins a new path, so a caller's unfinished one is lost.
 */
function disc(g: Pen, x: number, y: number, r: number, colour: string): void {
  g.fillStyle = colour;
  g.beginPath();
  g.arc(x, y, r, 0, TAU);
  g.fill();
}

/**
 * Offsets and size are in radii. It takes no random numbers, so plants keep their shape in a
 * palette without shadows.
 */
function shadow({ g, x, y, r, pal }: Drawing, dx: number, dy: number, size: number): void {
  if (pal.shadow) disc(g, x + dx * r, y + dy * r, size * r, pal.shadow);
}

function drawTree(d: Drawing): void {
  const { g, x, y, r, rnd, pal } = d;
  shadow(d, 0.18, 0.22, 0.95);
  disc(g, x, y, 0.72 * r, pal.tree);
  for (let k = 0; k < 6; k++) {
    const a = (k * Math.PI) / 3 + rnd() * 0.5;
    disc(g, x + Math.cos(a) * 0.42 * r, y + Math.sin(a) * 0.42 * r, r * (0.42 + rnd() * 0.12), pal.tree);
  }
  // Angles from -2.2 to -0.6 point up the screen, where y is smaller, so these patches lie
  // opposite the shadow.
  for (let k = 0; k < 4; k++) {
    const a = -2.2 + rnd() * 1.6;
    const far = r * (0.15 + rnd() * 0.35);
    disc(g, x + Math.cos(a) * far, y + Math.sin(a) * far, r * (0.2 + rnd() * 0.14), pal.tree2);
  }
}

function drawPalm(d: Drawing): void {
  const { g, x, y, r, rnd, pal } = d;
  shadow(d, 0.3, 0.38, 0.62);
  const start = rnd() * TAU;
  for (let k = 0; k < 9; k++) {
    // Nine fronds stand 40° apart, each turned by up to 10° either way.
    const a = start + (k * TAU) / 9 + (rnd() - 0.5) * 0.35;
    const colours: [string, string] = k % 2 ? [pal.palm, pal.palm2] : [pal.palm2, pal.palm];
    drawFrond(d, a, r * (0.8 + rnd() * 0.3), k % 2 ? -0.28 : 0.28, colours);
  }
  disc(g, x, y, Math.max(1, 0.11 * r), pal.trunk);
}

/**
 * A leaf from the plant's centre to its tip and back, bowed towards `bend`. Up to a radius of 16
 * px that is all; above it comes a midrib, and above 44 px leaflets.
 */
function drawFrond(
  { g, x, y, r }: Drawing,
  angle: number,
  length: number,
  bend: number,
  [leaf, other]: [string, string],
): void {
  const half = 0.16 * length;
  const tip: [number, number] = [x + Math.cos(angle) * length, y + Math.sin(angle) * length];
  const middle = angle + bend;
  const [mx, my] = [x + Math.cos(middle) * 0.55 * length, y + Math.sin(middle) * 0.55 * length];
  const [nx, ny] = [-Math.sin(middle) * half, Math.cos(middle) * half];
  g.fillStyle = leaf;
  g.beginPath();
  g.moveTo(x, y);
  // A quadratic curve goes only halfway to its control point, so the leaf is about `half` wide at
  // its widest, not twice that.
  g.quadraticCurveTo(mx + nx, my + ny, ...tip);
  g.quadraticCurveTo(mx - nx, my - ny, x, y);
  g.fill();
  if (r <= 16) return;
  g.strokeStyle = 'rgba(20,60,25,.45)';
  g.lineWidth = Math.max(0.7, 0.018 * r);
  g.beginPath();
  g.moveTo(x, y);
  g.quadraticCurveTo(mx, my, ...tip);
  g.stroke();
  if (r <= 44) return;
  g.strokeStyle = other;
  g.lineWidth = Math.max(0.8, 0.012 * r);
  g.beginPath();
  for (let tenth = 2; tenth <= 9; tenth++) {
    const t = tenth / 10;
    // The point on the midrib, and the directions along and across the frond there.
    const [px, py] = [0, 1].map(
      i => (1 - t) ** 2 * [x, y][i]! + 2 * t * (1 - t) * [mx, my][i]! + t * t * tip[i]!,
    ) as [number, number];
    // Leaflets shorten towards the tip, from 0.88 of their full length at t = 0.2 to 0.46 at t =
    // 0.9.
    const long = 1.5 * half * (1 - 0.6 * t);
    for (const side of [1, -1]) {
      g.moveTo(px, py);
      g.lineTo(
        px + long * (0.6 * Math.cos(angle) - side * Math.sin(angle)),
        py + long * (0.6 * Math.sin(angle) + side * Math.cos(angle)),
      );
    }
  }
  g.stroke();
}

function drawShrub({ g, x, y, r, rnd, pal }: Drawing): void {
  // The second disc has the other colour and is partly covered by the two that follow.
  for (const colour of [pal.shrub, pal.shrub2, pal.shrub, pal.shrub]) {
    const [dx, dy] = [(rnd() - 0.5) * 0.9 * r, (rnd() - 0.5) * 0.9 * r];
    disc(g, x + dx, y + dy, r * (0.45 + rnd() * 0.3), colour);
  }
}

function drawBougainvillea({ g, x, y, r, rnd, pal, bloom }: Drawing): void {
  const large = r > 30;
  disc(g, x, y, 0.9 * r, pal.bgLeaf);
  const light = mcTint(bloom, 0.35);
  for (let k = 0; k < (large ? 26 : r > 8 ? 14 : 8); k++) {
    const a = rnd() * TAU;
    // The square root spreads the flowers evenly over the disc; a plain random distance would
    // crowd them in the middle.
    const far = Math.sqrt(rnd()) * 0.85 * r;
    const size = r * (large ? 0.1 : 0.17) * (0.8 + rnd() * 0.5);
    const [fx, fy] = [x + Math.cos(a) * far, y + Math.sin(a) * far];
    const colour = k % 4 === 3 ? light : bloom;
    if (!large) {
      disc(g, fx, fy, size, colour);
      continue;
    }
    const turn = rnd() * TAU;
    for (const petal of [0, 1, 2].map(i => turn + (i * TAU) / 3))
      disc(g, fx + Math.cos(petal) * 0.7 * size, fy + Math.sin(petal) * 0.7 * size, size, colour);
    disc(g, fx, fy, 0.3 * size, '#fff6d8');
  }
}

const DRAW: Record<PlantType, (d: Drawing) => void> = {
  tree: drawTree,
  palm: drawPalm,
  shrub: drawShrub,
  bg: drawBougainvillea,
};

/**
 * A colour number the palette doesn't have falls back to its first bloom, so a palette needs at
 * least one.
 */
const bloomOf = (plant: Plant, pal: Palette): string => pal.bloom[plant.ci ?? 0] ?? pal.bloom[0]!;

/**
 * The other plant types are themselves names of palette colours.
 */
const dotColour = (plant: Plant, pal: Palette): string =>
  plant.t === 'bg' ? bloomOf(plant, pal) : pal[plant.t];

/** One plant as vector shapes. */
function mcPlantVec(t: TileContext, plant: Plant, pal: Palette): void {
  const r = plant.r * t.s;
  const [x, y] = [(plant.x - t.ox) * t.s, (plant.y - t.oy) * t.s];
  if (r < DOT) disc(t.g, x, y, Math.max(r, 0.8), dotColour(plant, pal));
  else
    DRAW[plant.t]({
      g: t.g,
      x,
      y,
      r,
      rnd: mcRnd(plant.seed ?? 0.5),
      pal,
      bloom: bloomOf(plant, pal),
    });
  t.n++;
}

/**
 * How many pictures are kept at once, over all looks, kinds and sizes.
 */
const MOST = 80;

/** The picture of a kind of plant: six shapes of each stand for all. */
function plantSprite(plant: Plant, r: number, pal: Palette): HTMLCanvasElement {
  // Rounding up to a power of two lets nearby scales share a picture: a radius of 10 px needs 26
  // px and gets 32, which is then drawn smaller. Shapes must stay within 1.3 radii of the centre
  // or the canvas cuts them off.
  const size = 2 ** Math.ceil(Math.log2(SPAN * r));
  // A seed of 1, which rounding in the plant list can produce, would give a seventh variant; the
  // remainder turns it into 0.
  const variant = Math.floor((plant.seed ?? 0.5) * VARIANTS) % VARIANTS;
  // Only bougainvillea depends on the bloom, so other kinds don't get needless copies.
  const ci = plant.t === 'bg' ? (plant.ci ?? 0) : 0;
  const key = [mcLookKey(), plant.t, ci, variant, size].join('|');
  const known = MC.plantSpr.get(key);
  if (known) return known;
  const surface = document.createElement('canvas');
  surface.width = surface.height = size;
  // The seed is the middle of the variant's range, not the plant's own, so it doesn't matter which
  // plant asks first: variant 3 has 3.5 / 6.
  DRAW[plant.t]({
    g: surface.getContext('2d')!,
    x: size / 2,
    y: size / 2,
    r: size / SPAN,
    rnd: mcRnd((variant + 0.5) / VARIANTS),
    pal,
    bloom: bloomOf(plant, pal),
  });
  MC.plantSpr.set(key, surface);
  // A Map keeps the order of insertion, so the picture made earliest goes, even if it was used
  // just now.
  if (MC.plantSpr.size > MOST) MC.plantSpr.delete(MC.plantSpr.keys().next().value!);
  return surface;
}

/** One plant: a kept picture of it at ordinary sizes. */
export function mcPlant(t: TileContext, plant: Plant, pal: Palette): void {
  const r = plant.r * t.s;
  if (r < LEAST) return;
  if (r < DOT || r > 120) {
    mcPlantVec(t, plant, pal);
    return;
  }
  const wide = SPAN * r;
  const sprite = plantSprite(plant, r, pal);
  t.g.drawImage(sprite, (plant.x - t.ox) * t.s - wide / 2, (plant.y - t.oy) * t.s - wide / 2, wide, wide);
  t.n++;
}

/** Shrubs first, then bougainvillea, then trees and palms; southern crowns cover northern ones. */
const LAYER: Record<PlantType, number> = { shrub: 0, bg: 1, tree: 2, palm: 2 };

export function* paintPlants(t: TileContext, plants: Plant[], pal: Palette): Generator<void, void> {
  const seen = plants.filter(plant => plant.r * t.s >= LEAST);
  // Sorts the filtered copy, so the caller's list keeps its order.
  seen.sort((a, b) => LAYER[a.t] - LAYER[b.t] || a.y - b.y);
  yield* inGroups(
    t,
    seen.filter(plant => plant.r * t.s < DOT),
    plant => dotColour(plant, pal),
    plant => {
      const [x, y] = [(plant.x - t.ox) * t.s, (plant.y - t.oy) * t.s];
      const r = Math.max(plant.r * t.s, 0.8);
      // Without this move, arc would join each dot to the one before it by a line, and the fill
      // would take in the space between.
      t.g.moveTo(x + r, y);
      t.g.arc(x, y, r, 0, TAU);
    },
    colour => {
      t.g.fillStyle = colour;
      t.g.fill();
    },
  );
  let drawn = 0;
  for (const plant of seen) {
    if (plant.r * t.s < DOT) continue;
    mcPlant(t, plant, pal);
    // Lets the caller pause after every 25 larger plants; skipped dots don't count.
    if (++drawn % 25 === 0) yield;
  }
}
