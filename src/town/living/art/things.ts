/*
 * Draws four pieces of scenery as SVG with the ground near y = 0, so whatever stands there has
 * negative y. The drawings are put together once, when the module loads, and the functions in
 * THINGS hand out that same markup at every call. Within a drawing the order of the shapes is the
 * order of painting: a shadow or a back part has to come before what covers it.
 */
import { type Html, html } from '../../../shell/markup';
import type { Drawn } from './pieces';

/** What stands where it stands: trees, a stall, a well. */

const shadow = (x: number, rx: number, ry: number): Html =>
  html`<ellipse cx="${x}" rx="${rx}" ry="${ry}" fill="#3b2a12" opacity=".16"/>`;

/** A leaf from the crown to its tip; it hangs over a point above the middle. */
function frond([x, height]: readonly [number, number], i: number): Html {
  // The two edges of a leaf bend through different points, and the lean sets these apart. For
  // [-48, 78] the way out bends at (-20, -100) and the way back at (-28, -88). The template writes
  // the minus before each height itself, so heights have to be positive.
  const lean = x < 0 ? -4 : 4;
  return html`<path fill="${i % 2 ? '#3f8a4a' : '#37793f'}" d="M3-92Q${x / 2 - lean}-${height + 22} ${x}-${height}Q${x / 2 + lean}-${height + 10} 3-92z"/>`;
}

/**
 * Tips as x and height above the ground. The place in the list also picks one of two greens, and
 * later leaves lie over earlier ones.
 */
const TIPS = [
  [-48, 78],
  [46, 80],
  [-34, 108],
  [36, 108],
  [0, 116],
  [-50, 96],
  [50, 96],
] as const;

const palm = html`${shadow(0, 34, 8)}<path fill="#8a6a42" d="M-4 0Q-14-46 2-92L6-92Q-4-46 4 0z"/>${TIPS.map(frond)}<circle cy="-90" r="6" fill="#6b4f2a"/><circle cx="7" cy="-87" r="4.4" fill="#5a4022"/>`;

const tree = html`${shadow(6, 40, 10)}<path fill="#7a5a36" d="M-7 0Q-4-10-5-40H5Q4-10 7 0 0-2-7 0z"/><circle cy="-62" r="34" fill="#4f8a4a"/><circle cx="-18" cy="-50" r="20" fill="#5c9a55"/><circle cx="18" cy="-72" r="20" fill="#467d41"/>`;

const FRUIT = ['#f9c200', '#e67e22', '#2ead4b', '#c1272d'];

/**
 * The fruit sits at x = -26, -8, 10 and 28. It reaches down to y = -32, and the counter, painted
 * afterwards, hides its lower part.
 */
const stall = html`${shadow(0, 46, 8)}<path fill="#c1272d" d="M-46-36L-38-62H38L46-36z"/><path fill="#fdf3dc" d="M-27-36L-22-62H-8L-10-36zM10-36L8-62H22L27-36z"/><path fill="#4b2a18" d="M-38-36V-48H38V-36z"/><path fill="none" stroke="#f9c200" stroke-width="4" stroke-dasharray="10 10" d="M-42-48H42"/>${FRUIT.map((colour, i) => html`<circle cx="${18 * i - 26}" cy="-39" r="7" fill="${colour}"/>`)}<path fill="#a06c36" d="M-40-36H40V0H-40z"/><path fill="#bd8748" d="M-43-37H43V-32H-43z"/><path stroke="#7f5328" stroke-width="1.4" d="M-40-21H40M-40-10H40"/>`;

const well = html`<path fill="#b5a27c" stroke="#9e8a63" stroke-width="3" d="M-40-3V4A40 12 0 0 0 40 4V-3z"/><ellipse cy="-3" rx="40" ry="12" fill="#cdbb96" stroke="#9e8a63" stroke-width="3"/><ellipse cy="-4" rx="26" ry="7.4" fill="#2a3a4a"/><path stroke="#9e8a63" stroke-width="2" d="M-24 7v7M0 10v6M24 7v7"/><path fill="none" stroke="#6b4423" stroke-width="5" stroke-linecap="round" d="M-30-4V-62M30-4V-62M-34-62H34"/><path stroke="#999" stroke-width="2" d="M0-60V-34"/><path fill="#2b5da0" d="M-7-36H7L5.6-24H-5.6z"/><path fill="none" stroke="#1d3b6a" stroke-width="1.4" d="M-6.6-33H6.6"/>`;

export const THINGS: Record<string, Drawn> = {
  palm: { still: () => palm },
  tree: { still: () => tree },
  stall: { still: () => stall },
  well: { still: () => well },
};
