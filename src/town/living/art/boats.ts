/*
 * Draws the three boats with figure, each with its water line near y 0. Foam is drawn first and
 * outside the part called hull, so the water stays where it is while the boat rocks. Everything
 * that belongs to the boat goes inside that part and rocks with it.
 */
import { type Html, html } from '../../../shell/markup';
import type { Drawn } from './pieces';
import { figure } from './pieces';

/** Boats from the side, their bow to the right. */

/** Foam that runs along a boat, from a point on. */
const wake = (x: number, y: number, width: number, opacity: number, dashes: string): Html =>
  html`<svg x="${x}" y="${y}" width="40" height="8"><path class="wake" fill="none" stroke="#fff" stroke-width="${width}" opacity="${opacity}" stroke-dasharray="${dashes}" d="M-48 4q12-4 24 0t24 0 24 0 24 0"/></svg>`;

// ---- a dhow under sail ----

const [SPAR, SAIL_EDGE, KEEL] = ['#6b4423', '#d8cfb8', '#5f3c1c'];

/**
 * The bottom reaches down to y 8, so the dhow sits in the water and not on top of it.
 */
const DHOW_HULL = html`<path fill="#8d5a2b" stroke="${KEEL}" stroke-width="1.4" stroke-linejoin="round" d="M-46-.4Q0 5 46-.4 38 8 22 8H-24Q-40 8-46-.4z"/><path fill="#a06c36" d="M-30-4.4Q0-7 30-4.4L29 1.6Q0 4-29 1.6z"/>`;

const JIB = html`<path fill="#efe7d4" stroke="${SAIL_EDGE}" stroke-width="1.2" stroke-linejoin="round" d="M-6-80Q-26-46-40-14-22-20-6.6-14z"/>`;

/**
 * The spar comes last and runs about one unit outside the sail's curved edge, covering its
 * outline. The seams are only for near by.
 */
const mainSail = (detail: boolean): Html =>
  html`<path fill="#f4efe2" stroke="${SAIL_EDGE}" stroke-width="1.4" stroke-linejoin="round" d="M-4-94Q34-62 52-18 24-27-5-18z"/>${detail && html`<path fill="none" stroke="#ddd3ba" stroke-width="1.2" d="M-4.6-64Q16-58 33-50M-5-40Q22-42 45-33"/>`}<path fill="none" stroke="${SPAR}" stroke-width="2" stroke-linecap="round" d="M-5-95Q34-62 53-16"/>`;

/**
 * Two groups on purpose: the outer one holds the place at the masthead, the inner one is there for
 * the style sheet. A CSS transform replaces the transform attribute of the same element, so on a
 * single group the pennant would jump to (0, 0).
 */
const PENNANT = html`<g transform="translate(-4 -96)"><g class="pen"><path fill="#c1272d" d="M0-3Q8-4.6 16 0 8 1 0 3z"/></g></g>`;

/**
 * Each wake is a window 40 wide onto a line that runs from -48 to 48, so there is spare foam to
 * slide in. The one at -86 ends at the stern, -46, and the one at 44 begins at the bow. Foam and
 * pennant are left out of the still picture.
 */
const dhow = figure(
  ({ detail, moving, part }) =>
    html`${moving && [wake(-86, 0, 2, 0.7, '8 4'), wake(44, 0, 2, 0.7, '8 4')]}${part(
      'hull',
      DHOW_HULL,
      detail && html`<path fill="none" stroke="${KEEL}" stroke-width="1.2" d="M-42 3Q0 7.4 42 3"/>`,
      html`<path stroke="${SPAR}" stroke-width="3" stroke-linecap="round" d="M-8-2-4-94.6"/>`,
      part('jib', JIB),
      part('sail', mainSail(detail)),
      moving && PENNANT,
    )}`,
);

// ---- a speedboat ----

const speedboat = figure(
  ({ moving, part }) =>
    html`${moving ? [wake(-60, -2, 2.4, 0.85, '10 6'), wake(-90, 0, 2.4, 0.85, '10 6')] : html`<path fill="none" stroke="#fff" stroke-width="2" stroke-linecap="round" opacity=".8" d="M-92 1q10-4 20 0t20 0M46 1q10-4 20 0t20 0"/>`}${part(
      'hull',
      html`<path fill="#f4f6f8" stroke="#8c99a6" stroke-width="2" stroke-linejoin="round" d="M-50-14Q10-12 54-16 52-4 44 0H-46Q-50-3-50-14z"/><path fill="#2b5da0" d="M-50-20Q10-17 57-22L54-15Q10-11-50-14z"/><path fill="#dbe7f3" stroke="#8c99a6" stroke-width="2" stroke-linejoin="round" d="M-14-19V-40Q-14-44-10-44H2Q7-44 9-40L16-19z"/><path fill="#8fb4cf" d="M3-40Q6-40 7-37.6L12-25H3zM-10-40H-1v15H-10z"/><path fill="#555" d="M-47-12h9q2 0 2 2V4h-7V-1h-4z"/>`,
    )}`,
);

// ---- the water taxi ----

const WINDOWS = html`<path fill="#3f5d78" d="M-41-32V-41q0-3 3-3h4q3 0 3 3v9zM-25-32V-41q0-3 3-3h4q3 0 3 3v9zM-9-32V-41q0-3 3-3h4q3 0 3 3v9zM7-32V-41q0-3 3-3h4q3 0 3 3v9zM23-32V-41q0-3 3-3h4q3 0 3 3v9z"/>`;

/**
 * A single wake is enough: its foam lies between y 0 and 4, just below the flat bottom of the
 * hull, and shows beneath it as well as behind the stern. The picture ignores detail, so it looks
 * the same from near and far when still.
 */
const ferry = figure(
  ({ moving, part }) =>
    html`${moving && wake(-70, -2, 2.4, 0.8, '10 6')}${part(
      'hull',
      html`<path fill="#fbfaf5" stroke="#8c7f66" stroke-width="2" stroke-linejoin="round" d="M-44-50H36V-16H-44z"/><path fill="#f2efe6" stroke="#8c7f66" stroke-width="2" stroke-linejoin="round" d="M-60-18Q4-15 64-21 62-6 56 0H-55Q-60-5-60-18z"/><path fill="none" stroke="#2b5da0" stroke-width="3" d="M-58.6-11Q4-8 61-13.6"/><path fill="#c1272d" d="M-50-50Q-49-56-44-59.4-4-61 36-59.4 41-56 42-50-4-51.6-50-50z"/>`,
      WINDOWS,
    )}`,
);

/**
 * The keys stay exact, and each entry is checked to be a Drawn.
 */
export const BOATS = { dhow, speedboat, ferry } satisfies Record<string, Drawn>;
