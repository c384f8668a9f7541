import './trail.css';
import { applyLook } from '../../map/looks/apply-look';
import { around, fitAll } from '../../map/moving/home';
import { animateVB } from '../../map/moving/transitions';
import type { MapPoint } from '../../map/types';
import { HOME_W } from '../../map/units';
import { v30Item } from '../../places/catalogue/find';
import { xsSnap } from '../../shell/explore/explore-sheet';
import { provider } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { go } from '../../shell/views/views';
import type { Word } from '../../words';
import { apart, xXY } from '../streets/distance';
import { stInit } from '../streets/model';
import { wayOnFoot } from '../walking/route';
import { walkChanged } from '../walking/walk';

/** The day plan on the map: its stops as numbered seals, joined by walks and boats. */

interface TrailStop {
  x: number;
  y: number;
  name: string;
  t: string;
  /** When somebody is to be there, ms; now where that is not known. */
  at?: number;
  n: number;
}

/** Joins one stop with the next. */
export interface TrailLeg {
  pts: MapPoint[];
  mode: 'walk' | 'boat';
}

export interface Trail {
  stops: TrailStop[];
  segs: TrailLeg[];
}

/** A listing to go to, and its hour when it has one. */
interface TrailStep {
  t: string;
  id: string;
  /** The same as a moment, ms. */
  at?: number;
}

/** The steps of the day plan. */
export const dayPlan = provider((): TrailStep[] => []);

/** Farther than this, or by such a detour, nobody walks. */
const WALKED = 3500;
const DETOUR = 2.6;

function legBetween(a: TrailStop, b: TrailStop): TrailLeg {
  const [from, to]: [MapPoint, MapPoint] = [
    [a.x, a.y],
    [b.x, b.y],
  ];
  const straight = apart(from, to);
  const { pts = [], m = 0, wet } = (straight < WALKED && stInit() && wayOnFoot(from, to, b.at)) || {};
  const walked = pts.length > 2 && !wet && m < DETOUR * straight;
  return walked ? { pts, mode: 'walk' } : { pts: [from, to], mode: 'boat' };
}

function stops(steps: readonly TrailStep[]): TrailStop[] {
  return steps
    .flatMap(({ t, id, at: when }) => {
      const item = v30Item(id);
      const at = item && xXY(item);
      return at ? [{ x: at[0], y: at[1], name: item.name, t: t.replace('*', ''), at: when }] : [];
    })
    .map((stop, i) => ({ ...stop, n: i + 1 }));
}

/** Shows all stops in the part of the map that the card leaves free. */
function frameAll(all: readonly TrailStop[]): void {
  const points = all.map(({ x, y }): MapPoint => [x, y]);
  animateVB(fitAll(points, $('trailCard')!.offsetTop), 700);
}

/** Shows the day plan as a trail on an old chart. */
export function planTrail(): void {
  if (showTrail(dayPlan())) return;
  toast(html`Build a plan first (Plan tab) — then see it as a trail`, 3500);
  go('mpango');
}

/** Shows steps as a trail; false when fewer than two of them have a place on the map. */
export function showTrail(steps: readonly TrailStep[]): boolean {
  const all = stops(steps);
  if (all.length < 2) return false;
  S.trail = { stops: all, segs: all.slice(1).map((stop, i) => legBetween(all[i]!, stop)) } satisfies Trail;
  S.lookTemp = 'old';
  applyLook();
  go('ramani');
  xsSnap('hide');
  drawCard(S.trail as Trail);
  frameAll(all);
  walkChanged();
  return true;
}

const WAYS: Record<TrailLeg['mode'], Word> = { walk: '🚶 walk', boat: '⛵ by boat' };

function drawCard({ stops: all, segs }: Trail): void {
  const card =
    $('trailCard') ??
    insert($('v-ramani')!, 'append', html`<section id="trailCard" aria-label="Your trail"></section>`);
  const leg = ({ mode }: TrailLeg): Html => html`<small>${label(WAYS[mode])}</small>`;
  draw(
    card,
    html`<header><h2>Your trail · ${all.length} stops</h2><button class="x-ib" aria-label="Close" ${tap('endTrail')}>${ki('close')}</button></header><ol>${all.map(
      (stop, i) =>
        html`<li><button ${tap('trailStop', i)}><span class="seal">${stop.n}</span><span>${stop.t && `${stop.t} · `}<b>${stop.name}</b>${
          segs[i] && leg(segs[i])
        }</span></button></li>`,
    )}</ol><button class="btn gold wide" ${tap('xRoute', all[0]!.x, all[0]!.y, all[0]!.name)}>🚶 Walk me to stop 1</button>`,
  );
  card.classList.add('on');
  $('v-ramani')!.toggleAttribute('data-trail', true);
}

export function trailStop(i: number): void {
  const stop = (S.trail as Trail | null)?.stops[i];
  if (stop) animateVB(around([stop.x, stop.y], HOME_W, $('trailCard')!.offsetTop), 600);
}

export function endTrail(): void {
  S.trail = null;
  S.lookTemp = null;
  applyLook();
  $('trailCard')?.classList.remove('on');
  $('v-ramani')!.removeAttribute('data-trail');
  xsSnap('peek');
  walkChanged();
}
