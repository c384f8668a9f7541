/*
 * Builds three animated scenes of work: a dhow under construction, a man carving a door and a fish
 * stall. Tools and goods are constants drawn around their own origin, which the scenes then place
 * or put into a hand. Where a tool throws chips, the chips share the period of the worker who
 * makes them, so the two numbers have to change together. Layers run from back to front.
 */
import { type Html, html } from '../../../../shell/markup';
import { at, moves, shade } from './moving';
import { V8_C, V8_SK, v8P } from './person';

/** Work on the shore and in the workshops. */

const WOOD = '#a06c36';
/**
 * The darkest of three tones; it mostly serves as the outline around the other two.
 */
const WOOD_DARK = '#6b4423';
const WOOD_LIGHT = '#c99558';

/** A chip of wood on its way to the ground. */
const chip = (every: number, ahead: number, to: string): Html =>
  moves(
    'chip',
    { every, ahead, to },
    html`<path fill="#ecc98f" stroke="#b5854a" stroke-width=".7" d="M-3.4-1Q0-3 3.6-.6L2.4 1.4Q0 0-2.6 1z"/>`,
  );

// ---- a dhow on the stocks ----

const HAMMER = html`<path stroke="#c99558" stroke-width="2.6" stroke-linecap="round" d="M-3 0H13"/><path fill="#4a545e" stroke="#2b3138" stroke-linejoin="round" d="M10-5.6H16.4V6.6H10z"/>`;

const RIBS = [-78, -52, -26, 0, 26, 52, 78];

/**
 * Ribs lean outwards and grow taller towards the ends: the middle one stops at -76, the one at 78
 * near -85.4 and some 12 units farther out. The shift of -4 is the same on both sides, so the two
 * halves are not exact mirror images.
 */
const rib = (x: number): Html =>
  html`<path d="M${x * 0.96} -24Q${x * 1.06 - 4} -50 ${x * 1.16} ${-76 - Math.abs(x) * 0.12}"/>`;

/**
 * The ribs are drawn twice, 5.6 wide in dark and 3.4 wide in light, which leaves a rim of 1.1 on
 * either side. The planks come afterwards and hide the feet of the ribs.
 */
const HULL = html`<g fill="none" stroke="${WOOD_DARK}" stroke-width="4" stroke-linecap="round"><path d="M-66-22L-80 0M66-22L80 0M-24-18L-34 0M24-18L34 0"/></g><g fill="none" stroke="${WOOD_DARK}" stroke-width="5.6" stroke-linecap="round">${RIBS.map(rib)}</g><g fill="none" stroke="${WOOD_LIGHT}" stroke-width="3.4" stroke-linecap="round">${RIBS.map(rib)}</g><path fill="${WOOD}" stroke="${WOOD_DARK}" stroke-width="1.4" stroke-linejoin="round" d="M-108-62Q0-36 112-66 98-30 72-18H-76Q-98-28-108-62z"/><path fill="#8d5a2b" d="M-99-40Q0-20 99-40 88-24 72-18H-76Q-92-24-99-40z"/><path fill="none" stroke="${WOOD_DARK}" stroke-width="1.2" opacity=".75" d="M-104-51Q0-28 106-54M-99-40Q0-20 99-40M-90-29Q0-14 88-29"/><path fill="none" stroke="${WOOD_DARK}" stroke-width="5" stroke-linecap="round" stroke-linejoin="round" d="M-112-78L-106-56Q-98-28-78-17H74Q100-30 124-96"/>`;

/**
 * The three chips repeat every 0.55, the same as the hammering man's `dur`. They are 0.18 apart
 * and fly 6, 13 and 20 pixels to the left, so they do not look like one chip.
 */
export const dhowyard = (): Html =>
  html`<ellipse cy="1" rx="170" ry="12" fill="#f3e3b8" opacity=".6"/>${shade([0, 0, 92], [-150, 0, 13], [150, 0, 13])}${HULL}${[0, 1, 2].map(i => at(-110, -44, chip(0.55, 0.18 * i, `${-6 - 7 * i}px`)))}${v8P(
    {
      x: -150,
      bot: V8_C.blue,
      skin: V8_SK[3],
      armR: [-40, -120],
      dur: 0.55,
      holdR: HAMMER,
    },
  )}${v8P({ x: 150, flip: true, top: V8_C.red, bot: V8_C.dark, hat: 'kofia', armL: [20, 50], armR: [-20, -50], dur: 1.6 })}`;

// ---- a carved door ----

const CHISEL = html`<g transform="rotate(-4)"><path stroke="#e0b060" stroke-width="3.6" stroke-linecap="round" d="M0-5V3"/><path stroke="#8c99a6" stroke-width="2.6" d="M0 3V10"/></g>`;

/**
 * Stands on y 0 and is 52 wide, its middle at x 0. The two leaves leave 6 units between them where
 * the dark frame shows. The studs there are lines of no length: their round caps alone paint the
 * dots, so without `stroke-linecap` they would disappear.
 */
const DOOR = html`<path fill="${WOOD_DARK}" stroke="#4a2e16" stroke-width="1.4" d="M-26-118H26V0H-26z"/><path fill="#8d5a2b" d="M-22-114H22V-97H-22z"/><path fill="none" stroke="#e0b060" stroke-width="1.5" stroke-linecap="round" d="M-20-99a6.6 6.6 0 0 1 13.3 0M-6.7-99a6.6 6.6 0 0 1 13.4 0M6.7-99a6.6 6.6 0 0 1 13.3 0M-20-109Q-13-113-6.7-109T6.7-109 20-109"/><path fill="${WOOD}" stroke="#4a2e16" d="M-21-93H-3V-3H-21zM3-93H21V-3H3z"/><path fill="none" stroke="${WOOD_LIGHT}" stroke-width="1.3" stroke-linejoin="round" d="M-18-89H-6V-51H-18zM-18-45H-6V-7H-18zM6-89H18V-51H6zM6-45H18V-7H6z"/><path fill="none" stroke="#e0b060" stroke-width="1.3" stroke-linecap="round" d="M-16-70a4 4 0 0 1 8 0 4 4 0 0 1-8 0M8-70a4 4 0 0 1 8 0 4 4 0 0 1-8 0M-16-26a4 4 0 0 1 8 0 4 4 0 0 1-8 0M8-26a4 4 0 0 1 8 0 4 4 0 0 1-8 0"/><path stroke="#e9b21a" stroke-width="5" stroke-linecap="round" d="M0-78h0M0-50h0M0-22h0"/>`;

/**
 * The door reaches from -56 to -4, so the chip at -5 springs from the edge that faces the carver.
 * Its period of 0.7 matches his `dur`.
 */
export const carver = (): Html =>
  html`${shade([-30, 0, 30], [28, 0, 16])}${at(-30, 0, DOOR)}${at(-5, -40, chip(0.7, 0, '5px'))}${v8P({
    x: 30,
    flip: true,
    sit: true,
    robe: true,
    hat: 'kofia',
    skin: V8_SK[1],
    armR: [-70, -95],
    dur: 0.7,
    holdR: CHISEL,
  })}`;

// ---- the catch ----

/** A fish some 26 long that looks to the right. */
const fish = (back: string, belly: string): Html =>
  html`<path fill="${back}" stroke="rgb(0 0 0 / 30%)" stroke-width=".9" stroke-linejoin="round" d="M-8 0L-14-5Q-12 0-14 5zM-9 0Q0-8 12 0 0 8-9 0z"/><path fill="${belly}" d="M-6 1.4Q1 5.6 10 .8 1 2.6-6 1.4z"/><circle cx="7.6" cy="-.9" r="1" fill="#1a1508"/>`;

/**
 * Back and belly colours, in the order in which the fish lie on the table; the first pair also
 * colours the fish held up by the seller.
 */
const CATCH: [back: string, belly: string][] = [
  ['#8c99a6', '#e8edf2'],
  ['#c8453a', '#f3c0a8'],
  ['#d9a520', '#f7e3a0'],
  ['#76838f', '#dfe6ec'],
];

const TABLE = html`<path stroke="${WOOD_DARK}" stroke-width="4.4" stroke-linecap="round" d="M-48-28V0M48-28V0"/><path fill="#e8dcc0" stroke="${WOOD_DARK}" stroke-linejoin="round" d="M-49-42H49L55-30H-55z"/><path fill="${WOOD}" stroke="${WOOD_DARK}" d="M-55-30H55V-23H-55z"/>`;

/**
 * The wings swing through mirrored angles in the same half second, so they rise and fall together.
 * The body comes after them and covers the joints.
 */
const GULL = html`<g fill="#f2f4f6" stroke="#c3ccd4" stroke-width="1.1" stroke-linejoin="round">${moves('swing', { every: 0.5, from: '14deg', to: '-18deg' }, html`<path d="M1 1Q-8-9-20-3-10-3-3 3z"/>`)}${moves('swing', { every: 0.5, from: '-14deg', to: '18deg' }, html`<path d="M-1 1Q8-9 20-3 10-3 3 3z"/>`)}<path d="M-8 1Q0-3 8 0 3 5-8 1z"/></g><path fill="#e0a020" d="M8-.8 12 .8 8 1.6z"/>`;

/**
 * Transforms apply from right to left: the fish is enlarged, moved 6 along its length and then
 * turned by 80 degrees, so it hangs almost straight down, nose first. CATCH has to be declared
 * above, since this runs at load.
 */
const HELD = html`<g transform="rotate(80) translate(6 0) scale(1.25)">${fish(...CATCH[0]!)}</g>`;

/**
 * The people come before the table, so it hides the legs of the man behind it. The fish lie at
 * -36, halfway up a top that spans -42 to -30. They are 25 apart and 26 long, so neighbours just
 * touch, and the row from -51 to 50 fits on the table.
 */
export const fishmarket = (): Html =>
  html`${shade([0, 0, 56], [84, 0, 13])}${v8P({ x: 55, y: -2, flip: true, robe: true, top: '#241f2b', hat: 'scarf', armR: [-30, -50], dur: 2 })}${v8P(
    { x: 85, flip: true, robe: true, hat: 'kofia', skin: V8_SK[4] },
  )}${v8P({ x: -20, y: -4, top: V8_C.blue, bot: V8_C.dark, hat: 'kofia', skin: V8_SK[3], armR: [-20, -150], dur: 2.4, holdR: HELD })}${TABLE}${CATCH.map(
    ([back, belly], i) => at(-37 + 25 * i, -36, fish(back, belly)),
  )}${at(0, -122, moves('gull', { every: 7 }, GULL))}`;
