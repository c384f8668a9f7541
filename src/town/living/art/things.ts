import { type Html, html } from '../../../shell/markup';
import type { Drawn } from './drawings';

/** What stands where it stands: trees, a stall, a well. */

const shadow = (x: number, rx: number, ry: number): Html =>
  html`<ellipse cx="${x}" rx="${rx}" ry="${ry}" fill="#3b2a12" opacity=".16"/>`;

/** A leaf from the crown to its tip; it hangs over a point above the middle. */
const frond = ([x, height]: readonly [number, number], i: number): Html =>
  html`<path fill="${i % 2 ? '#3f8a4a' : '#37793f'}" d="M3-92Q${x / 2}-${height + 25} ${x}-${height}Q${x / 2}-${height + 9} 3-92z"/>`;

const TIPS = [
  [-48, 78],
  [46, 80],
  [-34, 108],
  [36, 108],
  [0, 116],
  [-50, 96],
  [50, 96],
] as const;

const palm = html`${shadow(0, 34, 8)}<path fill="#8a6a42" d="M-4 0Q-14-46 2-92L6-92Q-4-46 4 0z"/>${TIPS.map(frond)}<circle cy="-90" r="6" fill="#6b4f2a"/>`;

const tree = html`${shadow(6, 40, 10)}<path fill="#7a5a36" d="M-7 0Q-4-10-5-40H5Q4-10 7 0 0-2-7 0z"/><circle cy="-62" r="34" fill="#4f8a4a"/><circle cx="-18" cy="-50" r="20" fill="#5c9a55"/><circle cx="18" cy="-72" r="20" fill="#467d41"/>`;

const stall = html`${shadow(0, 46, 8)}<path fill="#a06c36" d="M-40-36H40V0H-40z"/><path fill="#c1272d" d="M-46-36L-38-62H38L46-36z"/><path stroke="#f9c200" stroke-width="4" stroke-dasharray="10 10" d="M-46-36H46"/><circle cx="-26" cy="-40" r="7" fill="#f9c200"/><circle cx="-8" cy="-40" r="7" fill="#e67e22"/><circle cx="10" cy="-40" r="7" fill="#2ead4b"/><circle cx="28" cy="-40" r="7" fill="#c1272d"/>`;

const well = html`<ellipse rx="40" ry="14" fill="#cdbb96" stroke="#9e8a63" stroke-width="3"/><ellipse cy="-4" rx="26" ry="8" fill="#2a3a4a"/><path fill="none" stroke="#6b4423" stroke-width="5" stroke-linecap="round" d="M-30-4V-64M30-4V-64M-34-64H34"/><path stroke="#999" stroke-width="2" d="M0-64V-34"/><path fill="#2b5da0" d="M-7-36H7L5.6-24H-5.6z"/>`;

export const THINGS: Record<string, Drawn> = {
  palm: { still: () => palm },
  tree: { still: () => tree },
  stall: { still: () => stall },
  well: { still: () => well },
};
