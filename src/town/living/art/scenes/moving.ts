import { type Html, html } from '../../../../shell/markup';

/** Every way in which something in a scene moves, over and over; `scenes.css` says how. */
type Motion =
  | 'swing'
  | 'step'
  | 'drift'
  | 'ball'
  | 'hold'
  | 'glow'
  | 'smoke'
  | 'chip'
  | 'gull'
  | 'jump'
  | 'splash'
  | 'needle';

interface Pace {
  /** Seconds of one round, and how many of them lie behind it at the start. */
  every: number;
  ahead?: number;
  /** From where to where, in the measure of the motion. */
  from?: string;
  to?: string;
}

/** Something that moves by itself around its own (0, 0). */
export const moves = (how: Motion, { every, ahead = 0, from, to }: Pace, ...drawn: Html[]): Html =>
  html`<g class="sce sce-${how}" style="--every:${every}s;--ahead:${-ahead}s${from && `;--from:${from}`}${to && `;--to:${to}`}">${drawn}</g>`;

/** Something at a place of its own. */
export const at = (x: number, y: number, ...drawn: Html[]): Html =>
  html`<g transform="translate(${x} ${y})">${drawn}</g>`;

/** What stands on the ground darkens it a little: so wide to each side. */
export const shade = (...spots: [x: number, y: number, half: number][]): Html =>
  html`<g opacity=".14">${spots.map(([x, y, half]) => html`<ellipse cx="${x}" cy="${y}" rx="${half}" ry="${Math.min(6, half / 4)}"/>`)}</g>`;
