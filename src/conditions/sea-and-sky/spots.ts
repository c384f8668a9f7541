/*
 * Picks the viewpoints and beaches from the public places, measures how far they are from the
 * phone and shows them as rows, nearest first. The list is built anew on each call, so it follows
 * the phone and the catalogue without any state of its own. funSpotsHTML gives just the card, cut
 * to a length, so that another sheet can hold it; funSpots puts the whole card into a sheet under
 * today's golden hour.
 */
import './sea.css';
import { whereNow } from '../../map/gps/gps-dot';
import { llXY } from '../../map/units';
import { plAll, plKey } from '../../places/catalogue/public-places';
import type { PublicPlace } from '../../places/types';
import { SV } from '../../server/state';
import { emblem, type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { hhmm, joined, tenths } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { funSunTimes } from '../../town/conditions/sun';
import { apart } from '../../town/streets/distance';

/** Where the light is worth the walk. */

interface Spot {
  p: PublicPlace;
  /** Metres; none while nobody knows where the phone is. */
  d?: number;
}

const SCENIC = ['view', 'beach'];

/** All of them, the nearest first. */
function funSpotsList(): Spot[] {
  // Read once, so that the whole list is measured from the same point.
  const here = whereNow();
  // Filtering makes a new array, so sorting in place leaves the catalogue's order alone. Without a
  // position both sides are Infinity and their difference is NaN; "|| 0" turns that into a tie,
  // and the places keep the catalogue's order.
  return plAll()
    .filter(({ cat }) => SCENIC.includes(cat))
    .map(p => ({ p, d: here ? apart([here.x, here.y], llXY(p.lat, p.lng)) : undefined }))
    .sort((a, b) => (a.d ?? Number.POSITIVE_INFINITY) - (b.d ?? Number.POSITIVE_INFINITY) || 0);
}

/**
 * Rounding comes before the comparison: 999.6 rounds to 1000 and goes to kilometres, where a plain
 * comparison would print "1000 m".
 */
export const awayIn = (metres: number): string =>
  Math.round(metres) < 1000 ? `${Math.round(metres)} m` : `${tenths(metres / 1000)} km`;

/**
 * A tap closes the sheet before the place opens. The distance is tested against undefined, so
 * somebody standing at the spot still reads "0 m".
 */
const row = ({ p, d }: Spot): Html =>
  html`<button class="x-row" ${tap(call('closeSheet'), call('xPlace', 'plc', plKey(p)))}><span class="x-row-i">${emblem(
    p.emoji || '📸',
  )}</span><span class="x-row-t"><b>${p.name}</b><small>${joined(
    p.note || serverText(p.kind),
    d !== undefined && awayIn(d),
  )}</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`;

/** The first of them as rows. */
export function funSpotsHTML(most = 99): Html {
  // Cut after sorting, so a small number keeps the nearest.
  const spots = funSpotsList().slice(0, most);
  return spots.length
    ? html`<div class="x-card">${spots.map(row)}</div>`
    : empty(html`No photo spots yet — the team adds them in Edit the map (type: Viewpoint).`, false);
}

/**
 * The button to suggest a spot is there only when SV.user is set.
 */
export function funSpots(): void {
  const { golden, sunset } = funSunTimes();
  openSheet(
    html`${sheetHead(html`📸 Photo spots`, {
      sub: html`Golden hour today ${hhmm(golden)}–${hhmm(sunset)}. Ask before photographing people, and never inside a home without being invited.`,
    })}${funSpotsHTML()}${
      SV.user &&
      html`<div class="x-stack"><button class="btn" ${tap('meAdd', { cat: 'view' })}>＋ Suggest a photo spot</button></div>`
    }`,
  );
}
