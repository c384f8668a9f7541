import { bbOver, boxOf } from '../../../map/geometry';
import type { Box, MapPoint } from '../../../map/types';
import { now } from '../../../shell/clock';
import { k22Calm } from '../../../shell/motion';
import { $ } from '../../../shell/page';
import type { Actor } from '../types';
import { drawnAs, makeFigure } from './figure';
import type { Size } from './size';
import { type Stretch, stretchOf } from './stretch';

/** The browser moves each figure along its way, until it turns, rests or leaves the view. */

interface Shown {
  actor: Actor;
  el: HTMLElement;
  size: Size;
  /** What its drawing shows. */
  drawn: string;
  stretch: Stretch;
  /** When that ends. */
  ends: number;
  walk?: Animation;
}

/** Who is on the map, by id. */
export const shown = new Map<string, Shown>();

/** When the app has to do something for a figure. */
export const wakes = new Map<string, { actor: Actor; size: Size; at: number }>();

export const layer = {
  /** Where it begins, in map units, and its pixels for each of them. */
  corner: [0, 0] as MapPoint,
  k: 0,
  /** The stretch of the map on which figures are drawn. */
  area: [0, 0, 0, 0] as Box,
};

export function leave(id: string): void {
  const figure = shown.get(id);
  // On an element that is gone it would go on, and ask the page for every frame.
  figure?.walk?.cancel();
  figure?.el.remove();
  shown.delete(id);
  wakes.delete(id);
}

const MINUTE = 60_000;

/** Who comes or leaves does so with a new minute. */
export const nextMinute = (at = now()): number => (Math.floor(at / MINUTE) + 1) * MINUTE;

const isNear = ({ pts }: Stretch): boolean => bbOver(boxOf(pts), layer.area);

/** Whom `follow` looks after. */
export type Following = [actor: Actor, size: Size];

/** Has a figure go on its way from a moment on; one that is elsewhere is looked after when it comes near. */
export function follow(actor: Actor, size: Size, at = now()): void {
  let begins = at;
  let stretch = stretchOf(actor, at);
  while (stretch && !isNear(stretch) && begins < nextMinute(at)) {
    begins += stretch.ms + 1;
    stretch = begins < nextMinute(at) ? stretchOf(actor, begins) : undefined;
  }
  if (!stretch || begins > at) leave(actor.id);
  else show(actor, size, stretch, at + stretch.ms);
  if (stretch) wakes.set(actor.id, { actor, size, at: begins > at ? begins : at + stretch.ms });
}

/** Nobody sees it when a figure reaches its goal so much sooner or later, ms. */
const SAME_MS = 250;

const goalOf = ({ pts, dir, mv }: Stretch): string => [...pts.at(-1)!, dir, mv].join();

function show(actor: Actor, size: Size, stretch: Stretch, ends: number): void {
  const drawn = drawnAs(actor, size);
  let figure = shown.get(actor.id);
  if (figure && figure.drawn !== drawn) {
    leave(actor.id);
    figure = undefined;
  }
  const isOnWay =
    figure && goalOf(figure.stretch) === goalOf(stretch) && !(Math.abs(figure.ends - ends) > SAME_MS);
  const el = figure?.el ?? makeFigure($('actorLayer')!, actor, size);
  el.style.setProperty('--tall', `${size.tall.toFixed(1)}px`);
  if (isOnWay) return void Object.assign(figure!, { actor, size });
  // Who rests goes on looking where they looked.
  if (!figure || stretch.pts.length > 1) el.classList.toggle('left', stretch.dir < 0);
  el.classList.toggle('go', stretch.mv);
  // Limbs that the moving map has held still heed their style no more: they begin anew.
  if (size.mode === 'detailed' && figure && figure.stretch.mv !== stretch.mv) el.append(...el.childNodes);
  figure?.walk?.cancel();
  shown.set(actor.id, { actor, el, size, drawn, stretch, ends, walk: walkAlong(el, stretch) });
}

const place = ([x, y]: MapPoint): string =>
  `translate(${((x - layer.corner[0]) * layer.k).toFixed(1)}px,${((y - layer.corner[1]) * layer.k).toFixed(1)}px)`;

/** Who holds still, and when their movement began; none while the map rests. */
let held: [movement: Animation, begun: Animation['startTime']][] | undefined;

/** Everybody and all that moves on them holds still. */
export function holdStill(surface: HTMLElement): void {
  if (held) return;
  held = surface
    .getAnimations({ subtree: true })
    // The limbs of who stands rest already, and shall not go on afterwards.
    .filter(({ playState }) => playState === 'running')
    .map(movement => [movement, movement.startTime]);
  for (const [movement] of held) movement.pause();
}

/** All go on, from where they would be by now. */
export function goOn(): void {
  for (const [movement, begun] of held ?? []) {
    // Whoever has left meanwhile stays away.
    if (movement.playState === 'idle') continue;
    if (begun === null) movement.play();
    else movement.startTime = begun;
  }
  held = undefined;
}

/** With reduced motion they stand where they are, and are elsewhere a minute later. */
function walkAlong(el: HTMLElement, { pts, at, ms }: Stretch): Animation | undefined {
  el.style.transform = place(pts[0]!);
  if (pts.length < 2 || k22Calm()) return undefined;
  const frames = pts.map((point, i) => ({ transform: place(point), offset: at[i]! }));
  return el.animate(frames, { duration: ms, fill: 'forwards' });
}

/** The layer has another scale: who is still drawn alike has a new size and way, the others are made anew later. */
export function keepDrawings(there: Map<string, Following>): void {
  for (const [id, { drawn }] of shown) {
    const [actor, size] = there.get(id)!;
    if (drawn === drawnAs(actor, size)) follow(actor, size);
    else leave(id);
  }
}

/** All figures have their way anew: the layer has another scale, or they have rested. */
export function beginAnew(): void {
  for (const figure of shown.values()) figure.ends = Number.NEGATIVE_INFINITY;
}
