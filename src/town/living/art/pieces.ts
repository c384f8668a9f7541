import { type Html, html, type Part } from '../../../shell/markup';

/** What several figures are made of. Heights are measured upwards from the ground. */

export const SKIN = '#8d5524';
export const DARK = '#2b1c10';
const MOUTH = '#5a3a1e';

/**
 * How a figure is drawn: 100 units to the height of its kind, its feet or its water line at (0, 0), up is negative y,
 * facing right.
 */
export interface Drawn {
  /** With detail it has a face, seams and folds. */
  still(detail: boolean): Html;
  /** Its parts move by themselves; left out, it is drawn still. */
  moving?(): Html;
}

/** How a figure is drawn this time. */
interface Pose {
  detail: boolean;
  moving: boolean;
  /** What moves by itself, by the names of `moving.css`; in a still drawing it is like all the rest. */
  part(name: string, ...drawn: Part[]): Html;
}

const still = (detail: boolean): Pose => ({
  detail,
  moving: false,
  part: (_, ...drawn) => html`${drawn}`,
});

const MOVING: Pose = {
  detail: true,
  moving: true,
  part: (name, ...drawn) => html`<g class="${name}">${drawn}</g>`,
};

/** One drawing for who stands and who moves. */
export const figure = (draw: (pose: Pose) => Html): Drawn => ({
  still: detail => draw(still(detail)),
  moving: () => draw(MOVING),
});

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
  const [[x1, y1], [x2, y2]] = [from, to];
  const path = `M${side * x1} ${-y1}Q${side * short((x1 + x2) / 2 + 1.8)} ${short(1 - (y1 + y2) / 2)} ${side * x2} ${-y2}`;
  return html`<g fill="none" stroke-linecap="round"><path stroke="${edge}" stroke-width="${width + 1.6}" d="${path}"/><path stroke="${sleeve}" stroke-width="${width}" d="${path}"/></g>${hand && html`<circle cx="${side * hand[0]}" cy="${-hand[1]}" r="${hand[2]}" fill="${skin}"/>`}`;
}

/** Two eyes, so far from the middle. */
export const eyes = (apart: number, height: number, radius: number, colour = DARK): Html =>
  html`<path fill="none" stroke="${colour}" stroke-width="${2 * radius}" stroke-linecap="round" d="M${-apart} ${-height}h0M${apart} ${-height}h0"/>`;

export const brows = (apart: number, height: number): Html =>
  html`<path fill="none" stroke="${DARK}" stroke-width=".9" stroke-linecap="round" d="M${-apart - 1.7} ${-height}q1.7-1.5 3.4-.3M${apart + 1.7} ${-height}q-1.7-1.5-3.4-.3"/>`;

export const smile = (wide: number, height: number, colour = MOUTH): Html =>
  html`<path fill="none" stroke="${colour}" stroke-width="1.2" stroke-linecap="round" d="M${-wide / 2} ${-height}q${wide / 2} ${short(wide * 0.5)} ${wide} 0"/>`;

/** An egg of cloth around a face, from the shoulders to over the crown. */
export const hood = (colour: string, edge: string, skin: string): Html =>
  html`<path fill="${colour}" stroke="${edge}" stroke-width=".9" d="M0-83C7.4-83 11.5-76.4 11.5-69.4 11.5-62.6 7.2-58 0-58S-11.5-62.6-11.5-69.4C-11.5-76.4-7.4-83 0-83z"/><ellipse cy="-72.5" rx="7.4" ry="8.4" fill="${skin}"/>`;

/** Legs under a hem, so far apart, and what they wear. */
interface Legs {
  x: number;
  wide: number;
  from: number;
  to: number;
  shoe: { x: number; height: number; rx: number; ry: number; colour: string };
}

export const leg = (side: 1 | -1, { x, wide, from, to, shoe }: Legs): Html =>
  html`<rect x="${short(side * x - wide / 2)}" y="${-from}" width="${wide}" height="${from - to}" rx="2.2" fill="${SKIN}"/><ellipse cx="${side * shoe.x}" cy="${-shoe.height}" rx="${shoe.rx}" ry="${shoe.ry}" fill="${shoe.colour}"/>`;
