import { type Html, html } from '../../../shell/markup';

/** What several figures are made of. Heights are measured upwards from the ground. */

export const SKIN = '#8d5524';
export const DARK = '#2b1c10';
const MOUTH = '#5a3a1e';

/** A part that moves by itself; `moving.css` says how. */
export const part = (name: string, ...drawn: Html[]): Html => html`<g class="${name}">${drawn}</g>`;

const short = (value: number): number => Math.round(value * 10) / 10;

interface Cut {
  /** How wide it is at its hem and at its top. */
  hem: number;
  top: number;
  /** From where it falls, and where it ends. */
  from: number;
  to?: number;
}

/** The outline of cloth that falls from the shoulders or the hip and swings out at its hem. */
export function fall({ hem, top, from, to = 0 }: Cut): string {
  const [h, t, long] = [hem / 2, top / 2, from - to];
  const [waist, knee] = [short(-from + long * 0.42), short(-from + long * 0.72)];
  return `M${-t} ${-from}C${-t} ${waist} ${short(1.1 - h)} ${knee} ${-h} ${-to}Q${short(-h / 2)} ${1.7 - to} 0 ${0.4 - to}T${h} ${-to}C${short(h - 1.1)} ${knee} ${t} ${waist} ${t} ${-from}z`;
}

interface Arm {
  side: 1 | -1;
  from: [x: number, height: number];
  to: [x: number, height: number];
  sleeve: string;
  edge: string;
  width?: number;
  hand?: [x: number, height: number, radius: number];
  skin?: string;
}

/** A sleeve, bent a little at the elbow, and its hand; measured for the right of the picture. */
export function arm({ side, from, to, sleeve, edge, width = 6.5, hand, skin = SKIN }: Arm): Html {
  const [x1, y1, x2, y2] = [side * from[0], -from[1], side * to[0], -to[1]];
  const path = `M${x1} ${y1}Q${short((x1 + x2) / 2 + side * 1.8)} ${short((y1 + y2) / 2 - 1)} ${x2} ${y2}`;
  return html`<g fill="none" stroke-linecap="round"><path stroke="${edge}" stroke-width="${width + 1.6}" d="${path}"/><path stroke="${sleeve}" stroke-width="${width}" d="${path}"/></g>${hand && html`<circle cx="${side * hand[0]}" cy="${-hand[1]}" r="${hand[2]}" fill="${skin}"/>`}`;
}

/** Two eyes, so far from the middle. */
export const eyes = (apart: number, height: number, radius: number): Html =>
  html`<path fill="none" stroke="${DARK}" stroke-width="${2 * radius}" stroke-linecap="round" d="M${-apart} ${-height}h0M${apart} ${-height}h0"/>`;

export const brows = (apart: number, height: number): Html =>
  html`<path fill="none" stroke="${DARK}" stroke-width=".9" stroke-linecap="round" d="M${-apart - 1.7} ${-height}q1.7-1.5 3.4-.3M${apart + 1.7} ${-height}q-1.7-1.5-3.4-.3"/>`;

export const smile = (wide: number, height: number, colour = MOUTH): Html =>
  html`<path fill="none" stroke="${colour}" stroke-width="1.2" stroke-linecap="round" d="M${-wide / 2} ${-height}q${wide / 2} ${short(wide * 0.5)} ${wide} 0"/>`;

/** An egg around the face, from the shoulders to over the crown. */
export const hood = (colour: string, edge: string): Html =>
  html`<path fill="${colour}" stroke="${edge}" stroke-width=".9" d="M0-83C7.4-83 11.5-76.4 11.5-69.4 11.5-62.6 7.2-58 0-58S-11.5-62.6-11.5-69.4C-11.5-76.4-7.4-83 0-83z"/>`;
