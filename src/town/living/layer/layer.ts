import './layer.css';
import { growBox } from '../../../map/geometry';
import { MC } from '../../../map/mc';
import { putSurface, vb, vis, zoomLevel } from '../../../map/view';
import { now, wait } from '../../../shell/clock';
import { html } from '../../../shell/markup';
import { $, insert } from '../../../shell/page';
import { kindOf } from '../kinds';
import { actorsAll } from '../model/actors';
import { actorActive, qzNow } from '../model/schedule';
import { QZV } from '../state';
import type { Actor } from '../types';
import { awake } from './awake';
import {
  beginAnew,
  type Following,
  follow,
  goOn,
  holdStill,
  keepDrawings,
  layer,
  leave,
  nextMinute,
  shown,
  wakes,
} from './moving';
import { actorsPrep } from './prepare';
import { sizeOf } from './size';

/** The figures on the map. The app acts only when one comes, leaves, turns, rests or is drawn in another way. */

/** They are hidden once the scale of a moving map has changed by more, as a logarithm. */
const MOST = 0.5;

const off = (k: number): number => Math.abs(Math.log(k / layer.k));

function hideFar(surface: HTMLElement): void {
  const far = off(vis(vb)[4]) > MOST;
  if (surface.classList.contains('far') !== far) surface.classList.toggle('far', far);
}

/** On a moving map everybody holds still in their place: else they would cost each of its frames. */
export function hold(): void {
  const surface = $('actorLayer');
  if (!surface || surface.hidden) return;
  holdStill(surface);
  hideFar(surface);
}

/** Puts the layer where it belongs in the view last written. */
export function putLayer(): void {
  const surface = $('actorLayer');
  if (surface) putSurface(surface, layer.corner, layer.k);
}

function makeSurface(): void {
  const above = document.querySelector('#mapmove > .maplabels') ?? $('mapsvg')!;
  insert(above, 'before', html`<div id="actorLayer" aria-hidden="true"></div>`);
}

let asked = false;
let working = false;

/** What is shown has changed. Figures that stay are kept as they are. */
export function actRefresh(): void {
  asked = true;
  if (!working) void work();
}

async function work(): Promise<void> {
  working = true;
  // Several changes at once are one, and the map comes first.
  await wait(0);
  while (asked) {
    asked = false;
    await actorsPrep();
    await refresh();
  }
  working = false;
}

/** Figures so far beside the view, as a share of its size, walk into it by themselves. */
const AROUND = 0.4;

/** A view that differs by less, as a logarithm, leaves them as tall as they are. */
const SAME = 0.04;

/** New figures are made for so long before the page has its turn, ms. */
const SLICE_MS = 5;

async function refresh(): Promise<void> {
  // After the movement there is another one.
  if (MC.moving) return;
  goOn();
  if (!awake()) return rest();
  if (!$('actorLayer')) makeSurface();
  const [x, y, w, h, k] = vis(vb);
  layer.area = growBox([x, y, x + w, y + h], AROUND * Math.max(w, h));
  const there = whoIsThere(k);
  for (const id of shown.keys()) if (!there.has(id)) leave(id);
  wakes.clear();
  if (resting) beginAnew();
  resting = $('actorLayer')!.hidden = false;
  if (!(off(k) < SAME)) {
    // All at once, or some would stand in the wrong place for a moment.
    Object.assign(layer, { corner: [x, y], k });
    beginAnew();
    putLayer();
    keepDrawings(there);
  }
  // Also when the map is back where it was, or has come there without a movement.
  hideFar($('actorLayer')!);
  let until = performance.now() + SLICE_MS;
  for (const figure of there.values()) {
    follow(...figure);
    if (performance.now() < until) continue;
    await wait(0);
    if (asked || MC.moving) return;
    until = performance.now() + SLICE_MS;
  }
  waitForNext();
}

const isOut = (actor: Actor, at: number): boolean =>
  !!actor._r && (!!kindOf(actor).fixed || QZV.hold === actor.id || actorActive(actor, at));

/** Who is out and large enough to be seen, wherever they are. */
function whoIsThere(k: number): Map<string, Following> {
  const at = qzNow();
  const there = new Map<string, Following>();
  if (zoomLevel() < 4) return there;
  for (const actor of actorsAll()) {
    const size = isOut(actor, at) && sizeOf(actor, vb[2], k);
    if (size) there.set(actor.id, [actor, size]);
  }
  return there;
}

// ---- when something happens by itself ----

let timer: ReturnType<typeof setTimeout> | undefined;
/** When others may be out. */
let changes = 0;

/** What happens within so many milliseconds happens together. */
const TOGETHER = 120;

function waitForNext(): void {
  clearTimeout(timer);
  const at = now();
  changes = Math.min(nextMinute(at), ...[...QZV.sim.values()].filter(end => end > at));
  const next = Math.min(changes, ...[...wakes.values()].map(wake => wake.at));
  timer = setTimeout(() => turn(next), Math.max(next - at, TOGETHER));
}

/** Somebody has come to where they turn, rest or come into view, or others are out. */
function turn(due: number): void {
  if (MC.moving) return;
  if (!awake()) return rest();
  const at = Math.max(now(), due) + 1;
  if (at > changes) return actRefresh();
  for (const wake of [...wakes.values()]) if (wake.at <= at) follow(wake.actor, wake.size, at);
  waitForNext();
}

let resting = false;

/** Nobody sees them: they stand still until somebody does. */
function rest(): void {
  clearTimeout(timer);
  resting = true;
  for (const { walk } of shown.values()) walk?.pause();
  const surface = $('actorLayer');
  if (surface) surface.hidden = true;
}
