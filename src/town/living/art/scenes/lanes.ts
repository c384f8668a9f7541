/*
 * Builds five animated scenes of daily life: coffee on a bench, henna painting, a walk home with a
 * basket, a tailor at work and, within the first, a stove with its smoke. People come from v8P,
 * and what they hold is drawn here around its own origin and handed over as `holdR`. Props that
 * stand in front of someone are drawn after them. Several props are fitted to each other by their
 * coordinates, so moving one means checking its neighbours.
 */
import { type Html, html } from '../../../../shell/markup';
import { at, moves, shade } from './moving';
import { V8_C, V8_SK, v8P } from './person';

/** What people do on doorsteps, benches and lanes. */

const WOOD = '#a06c36';
const WOOD_EDGE = '#6b4423';
const BRASS = '#d9a520';
const BRASS_EDGE = '#94781a';
/**
 * Used for the women's robes in the henna and basket scenes.
 */
const BUIBUI = '#241f2b';

// ---- coffee ----

const CUP = html`<path fill="#fff" stroke="#2b5da0" d="M-3.4-4.6H3.4Q3.2 1 0 1T-3.4-4.6z"/>`;

/** A dele: the brass pot with a long beak, from which coffee is poured. */
const POT = html`<path fill="none" stroke="${BRASS_EDGE}" stroke-width="2.4" stroke-linecap="round" d="M-3.6-13Q-13-14-11-3-10 2-6.6 3"/><path fill="${BRASS}" stroke="${BRASS_EDGE}" stroke-width="1.1" stroke-linejoin="round" d="M4 3Q9 0 10-6 11-13 17-15.6L18.4-13.4Q15-11 14.4-4 13 6 5 8z"/><path fill="${BRASS}" stroke="${BRASS_EDGE}" stroke-width="1.1" stroke-linejoin="round" d="M-4.6-13H4.6Q4.4-7 3-5 8.4 0 8 7 7.6 12 4 12H-4Q-7.6 12-8 7-8.4 0-3-5-4.4-7-4.6-13zM-4.8-13Q-3-18 0-18.6 3-18 4.8-13z"/><path fill="none" stroke="#f7dd8a" stroke-width="1.6" stroke-linecap="round" d="M-4.6 7Q-5 2-2-2"/><circle cy="-20.4" r="1.8" fill="${BRASS_EDGE}"/>`;

/**
 * Reaches from -65 to 5, wide enough for the two guests at -44 and -16; the seat's upper edge is
 * at -26.
 */
const BENCH = html`<path stroke="${WOOD_EDGE}" stroke-width="4.4" stroke-linecap="round" d="M-58-22V-1M-2-22V-1"/><rect x="-65" y="-26" width="70" height="6" rx="1.5" fill="${WOOD}" stroke="${WOOD_EDGE}"/>`;

/**
 * The pulsing ellipse is 2 units narrower on either side than the coals beneath it, so a darker
 * rim stays visible however it glows.
 */
const STOVE = html`<path fill="#6f5c4c" stroke="#3f342b" stroke-width="1.1" stroke-linejoin="round" d="M-13-19H13L8-7Q12-4 11 0H-11Q-12-4-8-7z"/><ellipse cy="-19" rx="13" ry="3.4" fill="#c2410c"/>${moves('glow', { every: 1.4 }, html`<ellipse cy="-19" rx="11" ry="2.6" fill="#ffb347"/>`)}`;

/**
 * Starts at -46, just above the knob of the pot on the stove, and rises to -74. The `t` mirrors
 * the first bend, which turns the line into an S.
 */
const SMOKE = moves(
  'smoke',
  { every: 2.6 },
  html`<path fill="none" stroke="#fff" stroke-width="3" stroke-linecap="round" d="M-1-46q-6-7 0-14t0-14"/>`,
);

/**
 * The same pot appears twice. On the stove it is scaled by .8 and raised by 28, so its bottom, at
 * 12, comes to -28 + 9.6 = -18.4 and rests on the coals at -19. In the hand it is smaller and
 * turned by 72 degrees, which tips the beak downwards to pour. The two guests differ in `dur`, and
 * one has a `beg` as well, so they do not drink in unison.
 */
export const kahawa = (): Html =>
  html`${shade([-30, 0, 42], [40, 0, 13], [66, 0, 15])}${BENCH}${v8P({ x: -44, sit: true, robe: true, hat: 'kofia', beard: '#f1eee8', armR: [-20, -70], dur: 3.5, holdR: html`<g transform="rotate(50)">${CUP}</g>` })}${v8P(
    {
      x: -16,
      sit: true,
      robe: true,
      hat: 'kofia',
      skin: V8_SK[1],
      armR: [-15, -60],
      dur: 4.2,
      beg: 1.3,
      holdR: html`<g transform="rotate(40)">${CUP}</g>`,
    },
  )}${at(66, 0, STOVE, html`<g transform="translate(0 -28) scale(.8)">${POT}</g>`, SMOKE)}${v8P({
    x: 40,
    flip: true,
    robe: true,
    hat: 'kofia',
    skin: V8_SK[3],
    armR: [-40, -95],
    dur: 2.2,
    holdR: html`<g transform="rotate(72) translate(3.5 5) scale(.56)">${POT}</g>`,
  })}`;

// ---- henna ----

/** A bare arm with its pattern. */
const PAINTED = html`<path stroke="${V8_SK[2]}" stroke-width="5.4" stroke-linecap="round" d="M-.6-12 0-1"/><path fill="none" stroke="#7a2e12" stroke-width="1.1" stroke-linecap="round" d="M-2-11.4l1.4 1.6 1.4-1.6M-2-8l1.6 1.6L1.2-8M-2-4.6l1.8 1.6 1.6-1.6"/>`;

const STICK = html`<path stroke="#5a3a1e" stroke-width="1.6" stroke-linecap="round" d="M-3-2 9 5"/>`;

/**
 * The rim is at -6 and the dark ellipse on it shows the paste inside.
 */
const BOWL = html`<path fill="#e9e3d2" stroke="#8c7f66" d="M-7-6H7Q6 1 0 1T-7-6z"/><ellipse cy="-6" rx="7" ry="1.8" fill="#5d6b2a"/>`;

/**
 * The painted arm is a prop in the hand of the woman on the right. It is drawn in V8_SK[2], the
 * skin she is given, so both have to change together. The mat comes first and the bowl last, in
 * front of the two.
 */
export const henna = (): Html =>
  html`<path fill="${V8_C.red}" stroke="#8f1d22" stroke-linejoin="round" d="M-40-3H52L58 6H-46z"/><path fill="none" stroke="${V8_C.yellow}" stroke-width="1.4" d="M-41-.2H53M-44 3.4H56"/>${v8P(
    {
      x: 42,
      flip: true,
      sit: true,
      robe: true,
      top: V8_C.blue,
      hat: 'scarf',
      scarf: V8_C.yellow,
      skin: V8_SK[2],
      armR: [-80, -80],
      holdR: PAINTED,
    },
  )}${v8P({ x: -20, sit: true, robe: true, top: BUIBUI, hat: 'scarf', armR: [-60, -75], dur: 1.1, holdR: STICK })}${at(12, 3, BOWL)}`;

// ---- home from the market ----

const FRUIT: [x: number, y: number, r: number, fill: string][] = [
  [-10, -11, 4.6, '#e67e22'],
  [-2, -13, 5, '#c1272d'],
  [6.4, -12, 4.6, '#2ead4b'],
  [12, -10, 3.6, '#f9c200'],
];

/**
 * The leaves and the fruit come before the wickerwork, whose upper edge at -9 cuts off their lower
 * parts, so they seem to lie inside. An orange at -11 with a radius of 4.6 would otherwise reach
 * down to -6.4. The zigzag takes eight steps of 4, from -16 to 16.
 */
const BASKET = html`<path fill="none" stroke="#2f7d3a" stroke-width="2.4" stroke-linecap="round" d="M-12-10Q-20-17-19-22M-11-12Q-14-20-11-25M-13-9Q-21-11-23-14"/>${FRUIT.map(([x, y, r, fill]) => html`<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}" stroke="rgb(0 0 0 / 16%)"/>`)}<path fill="#d2a45c" stroke="#8d6b34" stroke-width="1.1" stroke-linejoin="round" d="M-17-9H17Q15 2 9 3H-9Q-15 2-17-9z"/><path fill="none" stroke="#b5452c" stroke-width="1.8" d="M-16-5.4l4 3 4-3 4 3 4-3 4 3 4-3 4 3 4-3"/>`;

/**
 * The basket is not passed as something held but drawn after the woman, so it lies over her head
 * and raised arm. Its height of -84 is fitted to her size by hand.
 */
export const basket = (): Html =>
  html`${v8P({ robe: true, run: true, top: BUIBUI, hat: 'scarf', armL: [150, 150], armR: [-10, 10], dur: 1.1 })}${at(-2, -84, BASKET)}`;

// ---- the tailor ----

const TABLE = html`<path fill="none" stroke="#3f4750" stroke-width="2.6" stroke-linecap="round" stroke-linejoin="round" d="M-42-28L-47 0M-42-28L-37 0M14-28L9 0M14-28L19 0M-40-7H12"/><rect x="-52" y="-31" width="76" height="5" rx="1" fill="${WOOD}" stroke="${WOOD_EDGE}"/>`;

/**
 * Lies just above the table top at -31 and hangs over the left edge, which is at -52, almost to
 * the ground. It goes on to the right as far as 6, so that it passes under the needle.
 */
const CLOTH = html`<path fill="${V8_C.purple}" stroke="#5e2d75" stroke-linejoin="round" d="M-22-33.4Q-34-36-46-33.4L-56-31Q-60-20-57-6-52-3-48-7-44-3-39-6-41-20-38-30.6L6-31V-33.4z"/><path fill="none" stroke="#5e2d75" stroke-linecap="round" opacity=".7" d="M-51-28Q-53-18-51-9M-44-28Q-46-18-45-10"/>`;

/**
 * The needle comes first, so the head of the machine hides its upper end: it reaches from -42 to
 * -34 and shows below -41 only. Drawn later it would lie on top of the casing.
 */
const MACHINE = html`${at(-21, -42, moves('needle', { every: 0.25 }, html`<path stroke="#e8edf2" stroke-width="1.6" stroke-linecap="round" d="M0 0V8"/>`))}<path fill="${V8_C.dark}" stroke="#0c1016" stroke-linejoin="round" d="M-26-33V-35H-2V-46H-17V-41H-25V-53Q-25-56-22-56H2Q8-56 8-50V-33z"/><path fill="none" stroke="${BRASS}" stroke-width="1.3" stroke-linecap="round" d="M-17-51H0Q3-51 3-47V-38"/><path stroke="#8c99a6" stroke-width="2" d="M-14-56V-61"/><path stroke="${V8_C.red}" stroke-width="5" d="M-14-58V-64"/><circle cx="10" cy="-47" r="6" fill="none" stroke="#59636e" stroke-width="2.4"/>`;

/**
 * The table, the cloth and the machine are stacked in that order, each resting on the one before.
 * The needle's period of 0.25 is half the tailor's `dur` of 0.5, so it goes through two rounds in
 * that time. The arm pairs are each other's reverse, so the hands work against one another.
 */
export const tailor = (): Html =>
  html`${shade([-14, 0, 44], [40, 0, 16])}${TABLE}${CLOTH}${MACHINE}${v8P({
    x: 44,
    flip: true,
    sit: true,
    robe: true,
    hat: 'kofia',
    skin: V8_SK[3],
    armL: [-60, -70],
    armR: [-70, -60],
    dur: 0.5,
  })}`;
