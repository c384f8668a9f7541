/*
 * Keeps a raster of the printed area that tells what covers a map point. mcMask draws it and
 * stores a copy of its pixels in MC.mask; mcAt reads that copy and mcMaskHouse writes to it, so
 * mcMask has to run before a house is marked. Marks made later are in the copy alone, not on the
 * canvas.
 */
import { JETTY } from '../../town/state';
import { bbOver, MCM, MCU, outlinePoints, pInPoly } from '../geometry';
import { MC } from '../mc';
import type { CanvasHouse, LandMask, Outline, Ring } from '../types';
import { mcGeo } from './coast';
import { MC_LANE_X } from './lane-width';

type Pen = CanvasRenderingContext2D;

/**
 * Replaces the current path but doesn't fill it: the caller picks colour and fill rule.
 */
function addRings(g: Pen, rings: readonly Outline[]): void {
  const [x0, y0] = MC.vbox;
  g.beginPath();
  for (const ring of rings) {
    outlinePoints(ring).forEach(([x, y], i) => {
      if (i) g.lineTo((x - x0) * MCM, (y - y0) * MCM);
      else g.moveTo((x - x0) * MCM, (y - y0) * MCM);
    });
    g.closePath();
  }
}

/**
 * Draws the area of the printed map, one pixel for a metre: land, lanes and surveyed houses, each in a colour of its own
 * that adds to the others.
 */
export function mcMask(): void {
  const [x0, y0, x1, y1] = MC.vbox;
  const surface = document.createElement('canvas');
  const w = Math.ceil((x1 - x0) * MCM);
  const h = Math.ceil((y1 - y0) * MCM);
  Object.assign(surface, { width: w, height: h });
  const g = surface.getContext('2d', { willReadFrequently: true })!;
  // Opaque black is zero in all colours, and 'lighter' then adds to it. Red holds land and sand,
  // green the lanes and blue the houses, so one pixel can tell of several at once.
  g.fillRect(0, 0, w, h);
  g.globalCompositeOperation = 'lighter';
  const near = (rings: Ring[]): Outline[] =>
    rings.filter(ring => bbOver(ring.bb, MC.vbox)).map(ring => ring.pts);
  addRings(g, near(mcGeo('fine')));
  g.fillStyle = 'rgb(128,0,0)';
  // Even-odd leaves a ring inside another, such as a lake, unfilled.
  g.fill('evenodd');
  addRings(g, near(mcGeo('sandF')));
  g.fillStyle = 'rgb(127,0,0)';
  g.fill('evenodd');
  paintLanes(g);
  for (const house of MC.B) {
    if (!bbOver(house.bb, MC.vbox)) continue;
    addRings(g, [house.pts]);
    g.fillStyle = 'rgb(0,0,255)';
    g.fill();
  }
  MC.mask = { surface, w, h, pixels: g.getImageData(0, 0, w, h).data };
}

function paintLanes(g: Pen): void {
  const [x0, y0] = MC.vbox;
  // A canvas unit is a metre here, so lanes of every kind are 3.6 m wide times the common factor.
  Object.assign(g, {
    strokeStyle: 'rgb(0,255,0)',
    lineWidth: 3.6 * MC_LANE_X,
    lineCap: 'round',
    lineJoin: 'round',
  });
  for (const lane of MC.L) {
    if (lane.k === JETTY || !bbOver(lane.bb, MC.vbox)) continue;
    g.beginPath();
    // On an empty path the first lineTo only sets the starting point, so no moveTo is needed.
    for (const [x, y] of lane.pts) g.lineTo((x - x0) * MCM, (y - y0) * MCM);
    g.stroke();
  }
}

interface Ground {
  land: boolean;
  sand: boolean;
  lane: boolean;
  house: boolean;
}

/** What the mask shows at a map point; nothing outside it. */
export function mcAt(x: number, y: number): Ground | undefined {
  const mask = MC.mask;
  if (!mask) return undefined;
  const [px, py] = [Math.floor((x - MC.vbox[0]) * MCM), Math.floor((y - MC.vbox[1]) * MCM)];
  if (px < 0 || py < 0 || px >= mask.w || py >= mask.h) return undefined;
  const i = 4 * (py * mask.w + px);
  const [red, green, blue] = [mask.pixels[i]!, mask.pixels[i + 1]!, mask.pixels[i + 2]!];
  // Red is 128 on plain land, 127 on sand outside the land rings and 255 where both add up; all
  // three pass as land. For lanes and houses a pixel counts once a little more than a third of it
  // is covered, as 91 of 255 is enough.
  return { land: red >= 100, sand: red === 127 || red >= 250, lane: green > 90, house: blue > 90 };
}

/** Marks a house that was just made, so that the next one keeps off it. */
export function mcMaskHouse(house: CanvasHouse): void {
  const { w, h, pixels } = MC.mask as LandMask;
  const [x0, y0] = MC.vbox;
  const at = (n: number, from: number): number => Math.floor((n - from) * MCM);
  // The range is clamped to the mask, since a house may reach over its edge and a column too far
  // would land in the neighbouring row.
  for (let py = Math.max(0, at(house.bb[1], y0)); py <= Math.min(h - 1, at(house.bb[3], y0)); py++) {
    for (let px = Math.max(0, at(house.bb[0], x0)); px <= Math.min(w - 1, at(house.bb[2], x0)); px++) {
      // The middle of the pixel decides: column 10 is tested 10.5 m from the left edge. Only the
      // blue byte changes, so land and lanes beneath stay known.
      if (pInPoly(x0 + (px + 0.5) * MCU, y0 + (py + 0.5) * MCU, house.pts))
        pixels[4 * (py * w + px) + 2] = 255;
    }
  }
}
