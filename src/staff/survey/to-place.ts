/*
 * Compares the estimated names of the printed map with the links of the recorded buildings and
 * lists the names still unclaimed in a sheet, nearest first. SVY supplies both the records and the
 * surveyor's position, and everything is worked out anew at each opening. A tapped row hands its
 * id to v347TodoGo.
 */
import { ctr, xyLL } from '../../map/units';
import { vb } from '../../map/view';
import { DB } from '../../places/catalogue/db';
import type { ShelaPlace } from '../../places/types';
import { shelaPlaces } from '../../places/village/printed-map';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { tenths } from '../../shell/text/text';
import { v347M } from './geometry';
import { SVY } from './state';
import type { LatLng } from './types';

/** Names of the printed map that nobody has found on the ground yet. */
export function v347Left(): ShelaPlace[] {
  // One building may link several names, so every id in its text is collected. A record with
  // public set to false settles nothing, and its names stay on the list.
  const found = new Set(
    SVY.list
      .filter(({ kind, public: shown }) => kind === 'building' && shown !== false)
      .flatMap(({ props }) => String(props.links ?? '').match(/sm:[a-z]{2}-\d+/g) ?? []),
  );
  // Ids carry no "sm:" of their own, so it is added here to match the form used in links.
  return shelaPlaces().filter(({ id, approx, _pin }) => approx && !_pin && !found.has(`sm:${id}`));
}

/** Where the surveyor is, else what the map shows. */
const v347Here = (): LatLng => (SVY.fix ? [SVY.fix.lat, SVY.fix.lng] : xyLL(ctr(vb)));

/**
 * Below a kilometre the figure is rounded to tens, so 347 reads "350 m"; from 1000 on it turns to
 * kilometres.
 */
const distance = (metres: number): string =>
  metres < 1000 ? `${Math.round(metres / 10) * 10} m` : `${tenths(metres / 1000)} km`;

export function v347Todo(): void {
  const here = v347Here();
  // Each distance is measured once, from the same point, before sorting.
  const rows = v347Left()
    .map(({ id, no, name, lat, lng }) => ({ id, no, name, away: v347M(here, [lat, lng]) }))
    .sort((a, b) => a.away - b.away);
  // Names that were never estimated, or have a _pin, count as placed too: with 100 names and 30
  // rows the sheet says 70 of 100.
  const all = DB.shelaMap.length;
  openSheet(
    html`${sheetHead(html`Names to place · ${rows.length}`, {
      sub: html`${all - rows.length} of ${all} printed-map names stand on a checked building. These ${rows.length} were only estimated (about ±100 m). Tap a name, then tap its building.`,
    })}${
      rows.length
        ? html`<div class="x-card">${rows.map(
            ({ id, no, name, away }) =>
              html`<button class="x-row" ${tap('v347TodoGo', id)}><span class="x-row-t"><b class="no-sw">${name}</b><small>${
                SVY.fix
                  ? html`No. ${no} · drawn ${distance(away)} from you`
                  : html`No. ${no} · drawn ${distance(away)} from here`
              }</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`,
          )}</div>`
        : empty(html`Every printed-map name is placed.`, false)
    }`,
  );
}
