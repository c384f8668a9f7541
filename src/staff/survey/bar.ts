/*
 * Draws the bar of the survey from the shared state SVY. A head shows how good the GPS is, what
 * waits for upload and whether the map follows; below it comes a body chosen by the current mode.
 * The bar keeps no state but the progress text, so whoever changes SVY has to call for a redraw.
 * The buttons only name actions, which are carried out elsewhere.
 */
import { renderMap } from '../../map/commit';
import { type Html, html, label, nothing } from '../../shell/markup';
import { on, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { v347Len } from './geometry';
import { SVY } from './state';
import { v347Left } from './to-place';
import type { LatLng } from './types';

/** The bar over the foot of the map: what can be recorded here, or the line that is being drawn. */

/** What the surveyor is waiting for. */
let progress = nothing;

/**
 * The text is kept as well as drawn, because each redraw of the bar builds the line anew from
 * `progress`. Called without a text, it clears the line. The body for `point` has no such line, so
 * a text set then shows up with the next body that has one.
 */
export function say(text = nothing): void {
  progress = text;
  draw($('svyWait'), text);
}

/** What has been drawn has changed. */
export function redrawSurvey(): void {
  // The bar and the map both show the corners, so they are redrawn together.
  svyBar();
  renderMap();
}

/**
 * Does nothing while no bar is on the page. A missing mode shows the body `none`.
 */
export function svyBar(): void {
  const bar = $('svyBar');
  if (bar) draw(bar, html`${head()}${BODY[SVY.mode ?? 'none']()}`);
}

const button = (text: Html, action: Html, look = 'btn'): Html =>
  html`<button class="${look}" ${action}>${text}</button>`;

/**
 * Metres of GPS error, and each limit still belongs to the better grade: 6 is good, 15 is fair, 16
 * is poor.
 */
const GOOD = 6;
const FAIR = 15;

function gps(): Html {
  const { fix, gpsErr } = SVY;
  if (!fix)
    return html`<span class="svy-g">${gpsErr ? html`⚠ ${label('No GPS now')}` : html`📡 Finding GPS…`}</span>`;
  // The grade is taken from the exact value and the text from the rounded one, so 6.4 reads as ±6
  // m but is graded fair.
  const grade = fix.acc <= GOOD ? 'good' : fix.acc <= FAIR ? 'fair' : 'poor';
  return html`<span class="svy-g ${grade}">📡 ±${Math.round(fix.acc)} m</span>`;
}

/**
 * While anything waits for upload, its count takes the place of the number recorded.
 */
const head = (): Html =>
  html`<div class="svy-h">${gps()}${
    SVY.pend > 0
      ? html`<button class="svy-p" ${tap('svySync', true)}>⏳ ${SVY.pend} to upload</button>`
      : html`<span class="mut">${SVY.list.length} recorded</span>`
  }<label class="check"><input type="checkbox" ${SVY.follow && html`checked`} ${on('change', 'svyFollow')}>follow me</label><button class="x-close" aria-label="Close" ${tap('svyStop')}>✕</button></div>`;

const waits = (): Html => html`<p id="svyWait" class="mut" role="status">${progress}</p>`;

const MORE = (): Html =>
  html`${button(html`📍 Point here`, tap('svyPoint'))}${button(html`⬛ Walk the outline`, tap('svyOutline'))}${button(
    html`🏠 Pick on map`,
    tap('svyPickBuilding'),
  )}${button(html`👆 Tap a spot`, tap('svyPointTap'))}`;

/**
 * Undo needs at least one corner, and finishing needs `least` of them: 3 for an outline, 2 for a
 * lane. With 2 corners an outline can be undone but not finished.
 */
const undo = (text: Html, least: number): Html =>
  html`<button class="btn" ${!SVY.corners.length && html`disabled`} ${tap('svyUndo')}>↶ Undo</button>${button(
    html`Cancel`,
    tap('v347LineOff'),
  )}<button class="btn" ${SVY.corners.length < least && html`disabled`} ${tap('svyFinish')}>${text}</button>`;

/**
 * Only the first two entries of a corner are handed to the measuring, as bare pairs of latitude
 * and longitude.
 */
const line = (): LatLng[] => SVY.corners.map(([lat, lng]) => [lat, lng]);

/**
 * These are functions so that each redraw reads SVY afresh. The key type demands a body for every
 * mode, so a new mode does not compile without one.
 */
const BODY: Record<'none' | NonNullable<typeof SVY.mode>, () => Html> = {
  point: () =>
    html`<b>👆 Tap the right spot</b><div class="svy-b">${button(html`Cancel`, tap('v347LineOff'))}</div>`,
  none: () =>
    html`${waits()}<div class="svy-b">${button(html`🏠 Name a building`, tap('v347Name'), 'btn')}${button(
      html`📍 I’m inside it`,
      tap('v347Inside'),
      'btn',
    )}${button(html`🛣 Street`, tap('v347Street'))}${button(html`📝 Note`, tap('v347Note'))}${button(
      html`📋 My list`,
      tap('svyList'),
    )}${button(html`Names to place · ${v347Left().length}`, tap('v347Todo'))}${SVY.more && MORE()}${button(
      SVY.more ? html`Fewer tools` : html`More tools`,
      tap('svyMore'),
    )}</div>`,
  outline: () => {
    const { length } = SVY.corners;
    return html`<b>Outline · ${length} [corner|corners]</b>${waits()}<div class="svy-b">${button(
      html`＋ Corner here (GPS)`,
      tap('svyCorner'),
    )}${button(html`👆 Tap corner`, tap('svyCornerTap'))}${undo(html`✓ Done`, 3)}</div>`;
  },
  line: () => {
    const { length } = SVY.corners;
    // A length that rounds to 0 is left out of the heading, so a lane of 0.4 m shows just its
    // points.
    const metres = Math.round(v347Len(line()));
    return html`<b>${html`Lane · ${length} [point|points]`}${
      metres > 0 && html` · ${metres} m`
    }${SVY.rec && html` · ● recording your walk`}</b>${waits()}<div class="svy-b">${button(
      html`👆 Tap along it`,
      tap('v347LineTap'),
    )}${button(html`＋ Point here (GPS)`, tap('svyCorner'))}${button(
      SVY.rec ? html`■ Stop` : html`● Record my walk`,
      tap('v347Rec'),
    )}${undo(html`✓ Done`, 2)}</div>`;
  },
};
