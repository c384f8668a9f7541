import { mcMeasure } from '../../map/labels/measure';
import type { MapLayer, Pin } from '../../map/pins/overlay';
import type { Standing } from '../../map/pins/pin-room';
import type { Box, MapPoint } from '../../map/types';
import { fx } from '../../map/view';
import { type Html, html } from '../../shell/markup';
import { k22Calm } from '../../shell/motion';
import { S } from '../../shell/state';
import type { Trail, TrailLeg, TrailStop } from '../heritage/trail';
import { walkPin } from './panel-state';
import { WALK } from './walk-state';

/** The walk and the trail as they lie over the map. Lines keep their width on the screen. */

const line = (way: readonly MapPoint[]): string =>
  way.map(([x, y], i) => `${i ? 'L' : 'M'}${fx(x)} ${fx(y)}`).join('');

const startPin = (): Html =>
  html`<path class="wk-pin" d="M0 0C-3-9-9-12-9-19A9 9 0 0 1 9-19C9-12 3-9 0 0Z"/>`;

const flag = (name: string): Html =>
  html`<path class="wk-pole" d="M0 0V-34"/><path class="wk-flag" d="M0-34L22-27L0-20Z"/><circle class="wk-foot" r="4"/><text class="wk-name" x="4" y="-40">${name}</text>`;

const wanted = (name: string): Html =>
  html`<circle class="wk-pulse" r="${k22Calm() ? 14 : 8}">${
    !k22Calm() && html`<animate attributeName="r" values="8;20;8" dur="2.2s" repeatCount="indefinite"/>`
  }</circle><path
    class="wk-want" d="M0 0C-3-9-9-12-9-19A9 9 0 0 1 9-19C9-12 3-9 0 0Z"/><circle class="wk-eye" cy="-19" r="3.4"/><text class="wk-wname" y="14">${name}</text>`;

const pin = (id: string, at: Readonly<MapPoint>, art: Html): Pin => ({ kind: 'walk', id, at, art });

const FONT = '700 12px system-ui';
const DROP: Box = [-10, -29, 10, 1];

/** The start, the destination and the place that was asked for, with what they and their names cover. */
function marks(): [pin: Pin, ...boxes: Box[]][] {
  const all: [pin: Pin, ...boxes: Box[]][] = [];
  const there = WALK.on && WALK.to?.[0] === walkPin.at?.x;
  if (walkPin.at && !there) {
    const { x, y, n } = walkPin.at;
    const half = mcMeasure(n, FONT) / 2 + 3;
    all.push([pin('want', [x, y], wanted(n)), DROP, [-half, 2, half, 18]]);
  }
  if (WALK.pin) all.push([pin('start', WALK.pin, startPin()), DROP]);
  if (WALK.on && WALK.to)
    all.push([
      pin('to', WALK.to, flag(WALK.name)),
      [-5, -35, 23, 5],
      [1, -53, mcMeasure(WALK.name, FONT) + 8, -36],
    ]);
  return all;
}

export const walkPins = (): MapLayer => ({ name: 'walk', pins: marks().map(([one]) => one) });

/** Other pins and names keep clear of these. */
export const walkRoom = (): Standing[] =>
  marks().flatMap(([one, ...boxes]) => boxes.map((box): Standing => [one, box]));

const seal = ({ n, name }: TrailStop, last: boolean): Html =>
  html`<circle class="tl-seal" r="11"/><circle class="tl-ring" r="8"/><text class="tl-n" y="4">${n}</text><text class="tl-name" x="15" y="4">${name}</text>${
    last && html`<path class="tl-x" d="M-7-32 7-18M7-32-7-18"/>`
  }`;

/** Boats sail in a bow: the point towards which it bends. */
const bend = ([ax, ay]: MapPoint, [bx, by]: MapPoint): MapPoint => [
  (ax + bx) / 2 + 0.18 * (by - ay),
  (ay + by) / 2 - 0.18 * (bx - ax),
];

function leg({ pts, mode }: TrailLeg): Html {
  const [from, to] = [pts[0]!, pts.at(-1)!];
  const path = mode === 'walk' ? line(pts) : `M${from.map(fx)}Q${bend(from, to).map(fx)} ${to.map(fx)}`;
  return html`<path class="tl-${mode}" d="${path}"/>`;
}

/** The legs of the trail, and its stops as seals; an X marks the last. */
export function trailLayers(): MapLayer[] {
  const trail = S.trail as Trail | null;
  if (!trail) return [];
  const { stops, segs } = trail;
  const sails = segs.flatMap(({ pts: [from, to], mode }, i) =>
    mode === 'boat'
      ? pin(
          `sail${i}`,
          bend(from!, to!),
          html`<path class="tl-sail" d="M-10 2H10L6 8H-6ZM-2 0V-13C4-11 8-6 9 0Z"/>`,
        )
      : [],
  );
  const seals = stops.map((stop, i) =>
    pin(`stop${stop.n}`, [stop.x, stop.y], seal(stop, i === stops.length - 1)),
  );
  return [
    { name: 'trail', art: html`${segs.map(leg)}` },
    { name: 'stops', pins: [...sails, ...seals] },
  ];
}
