import { mcMeasure } from '../../map/labels/measure';
import { type Room, take } from '../../map/labels/room';
import type { MapLayer, Pin } from '../../map/pins/overlay';
import { placed, type Standing } from '../../map/pins/pin-room';
import type { Box, MapPoint } from '../../map/types';
import { clamp } from '../../map/units';
import { fx, vb, vis } from '../../map/view';
import { type Html, html } from '../../shell/markup';
import { S } from '../../shell/state';
import type { Trail, TrailLeg } from '../heritage/trail';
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
  html`<circle class="wk-pulse swells" r="14"/><path class="wk-want" d="M0 0C-3-9-9-12-9-19A9 9 0 0 1 9-19C9-12 3-9 0 0Z"/><circle class="wk-eye" cy="-19" r="3.4"/><text class="wk-wname" y="14">${name}</text>`;

const pin = (id: string, at: Readonly<MapPoint>, art: Html): Pin => ({ kind: 'walk', id, at, art });

const FONT = '700 12px system-ui';
const DROP: Box = [-10, -29, 10, 1];

/** A pin with what it and its name cover. */
type Mark = [pin: Pin, ...boxes: Box[]];

/** The start, the destination and the place that was asked for. */
function marks(): Mark[] {
  const all: Mark[] = [];
  const to = (WALK.on || WALK.picking) && WALK.to;
  const there = to && to[0] === walkPin.at?.x;
  if (walkPin.at && !there) {
    const { x, y, n } = walkPin.at;
    const half = mcMeasure(n, FONT) / 2 + 3;
    all.push([pin('want', [x, y], wanted(n)), DROP, [-half, 2, half, 18]]);
  }
  if (WALK.pin) all.push([pin('start', WALK.pin, startPin()), DROP]);
  if (to)
    all.push([
      pin('to', to, flag(WALK.name)),
      [-5, -35, 23, 5],
      [1, -53, mcMeasure(WALK.name, FONT) + 8, -36],
    ]);
  return all;
}

export const walkPins = (): MapLayer => ({ name: 'walk', pins: marks().map(([one]) => one) });

/** Other pins and names keep clear of these. */
export const walkRoom = (): Standing[] =>
  [...stopMarks(), ...marks()].flatMap(([one, ...boxes]) => boxes.map((box): Standing => [one, box]));

// ---- the trail ----

const trailNow = (): Trail | null => S.trail as Trail | null;

const STOP_FONT = 'italic 600 12.5px Georgia, serif';
/** The old chart has a dark frame, px. */
const FRAME = 10;
const SEAL: Box = [-13, -13, 13, 13];
const CROSS: Box = [-9, -34, 9, -13];
/** The feet of a name under its seal, and of one that finds its room above. */
const FEET = [25, -17];

const seal = (n: number): Html =>
  html`<circle class="tl-seal" r="11"/><circle class="tl-ring" r="8"/><text class="tl-n" y="4">${n}</text>`;
const cross = (): Html => html`<path class="tl-x" d="M-7-32 7-18M7-32-7-18"/>`;

/** The stops as seals, the last with an X. Their names are whole on the screen, and none lies on another stop. */
function stopMarks(): Mark[] {
  const [left, , width, , k] = vis(vb);
  const stops: Mark[] = (trailNow()?.stops ?? []).map(({ x, y, n }, i, { length }) =>
    i < length - 1
      ? [pin(`stop${n}`, [x, y], seal(n)), SEAL]
      : [pin(`stop${n}`, [x, y], html`${seal(n)}${cross()}`), SEAL, CROSS],
  );
  const room: Room = stops.flatMap(([one, ...boxes]) => boxes.map(box => placed([one, box], k)));
  return stops.map(([one, ...boxes], i): Mark => {
    const { name } = trailNow()!.stops[i]!;
    const half = mcMeasure(name, STOP_FONT) / 2 + 3;
    const at = (one.at[0] - left) * k;
    const seen = at > 0 && at < width * k;
    const x = seen ? clamp(0, FRAME + half - at, width * k - FRAME - half - at) : 0;
    const foot = FEET.find(y => take(room, placed([one, [x - half, y - 11, x + half, y + 3]], k)));
    if (foot === undefined) return [one, ...boxes];
    const art = html`${one.art}<text class="tl-name" x="${fx(x)}" y="${foot}">${name}</text>`;
    return [{ ...one, art }, ...boxes, [x - half, foot - 11, x + half, foot + 3]];
  });
}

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

export function trailLayers(): MapLayer[] {
  const trail = trailNow();
  if (!trail) return [];
  const { segs } = trail;
  const sails = segs.flatMap(({ pts: [from, to], mode }, i) =>
    mode === 'boat'
      ? pin(
          `sail${i}`,
          bend(from!, to!),
          html`<path class="tl-sail" d="M-10 2H10L6 8H-6ZM-2 0V-13C4-11 8-6 9 0Z"/>`,
        )
      : [],
  );
  return [
    { name: 'trail', art: html`${segs.map(leg)}` },
    { name: 'stops', pins: [...sails, ...stopMarks().map(([one]) => one)] },
  ];
}
