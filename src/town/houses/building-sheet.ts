/*
 * Fills the sheets of buildings and lanes, and keeps the mark on the map in step with them. Both
 * take their geometry from the town model in ST and their description from lookFor, and do without
 * the latter where there is none. The mark is shared state in QZV, selB for a building or selSt
 * for a lane; code here changes it through select, which then fires selectionChanged. The sheets
 * carry the marked id as data-id, and releaseSelection compares the two to drop a mark whose sheet
 * is gone.
 */
import './building-sheet.css';
import { metres } from '../../map/units';
import { photoRow } from '../../places/lightbox/photo-row';
import { modAdmin } from '../../server/account/rights';
import { SV } from '../../server/state';
import { hookPoint } from '../../shell/hooks';
import { type Html, html, label, type Part } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { fact, facts, sheetHead, tag, tags } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { grouped } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import type { Word } from '../../words';
import { QZV } from '../living/state';
import { ACRE, SQUARE_FEET } from '../parcels/size';
import { ST } from '../state';
import { bldListed, bldStreet } from '../streets/link';
import type { Building, BuildingLook } from '../types';
import { footprintOf, hasGarden, lookFor } from './looks';

/** What the town knows about a house or a lane. */

/** A footprint as people read it. */
export function areaText(squareMetres: number): string {
  const feet = squareMetres * SQUARE_FEET;
  const whole = grouped(Math.round(feet));
  // The unrounded area decides, and rounding is for print alone: 4046.8 m² is just under an acre
  // and stays in square feet, while 4047 m² reads 1.00 acres.
  return feet < ACRE
    ? k29T('{1} sq ft ({2} m²)', whole, Math.round(squareMetres))
    : k29T('{1} acres ({2} sq ft)', grouped(feet / ACRE, 2), whole);
}

/** The marked building or lane has changed: the map is drawn again. */
export const selectionChanged = hookPoint('selectionChanged', (): void => {});

/**
 * Callers give a building or a lane and null for the other; two nulls clear the mark. An unchanged
 * pair returns early, which spares the map a redraw.
 */
function select(building: string | null, lane: string | null): void {
  if (QZV.selB === building && QZV.selSt === lane) return;
  Object.assign(QZV, { selB: building, selSt: lane });
  selectionChanged();
}

/** Without the link everybody may describe a house, on the own phone; with it admins do, for all. */
const canDescribe = (): boolean => !SV.on || modAdmin();

const badge = (id: string, listed = false): Html =>
  html`<span class="x-square x-no ${listed && 'on'}">${id}</span>`;

/**
 * A garden can follow from the footprint alone, while the other three show only when the look says
 * so.
 */
function features(look: Partial<BuildingLook>, footprint: number): Part {
  return tags(
    hasGarden(look, footprint) && tag(html`Courtyard garden`, 'good'),
    look.pool && tag(html`Pool`),
    look.terrace && tag(html`Roof terrace`),
    look.makuti && tag(html`Makuti roof`),
  );
}

/**
 * The title is the first name found: the described look, the printed-map place, the listing, then
 * the house number.
 */
function building(one: Building, look: Partial<BuildingLook>): Html {
  const lane = bldStreet(one);
  // A hidden printed-map place gives neither a name nor a button, even though the building is
  // still linked to it.
  const place = one.sm?._hide ? undefined : one.sm;
  const listed = bldListed(one);
  const footprint = footprintOf(one);
  return html`<div id="bldSheet" data-id="${one.id}">${sheetHead(
    look.name || place?.name || one.item?.name || html`House ${one.id}`,
    {
      picture: badge(one.id, listed),
      sub: html`${listed ? html`Listed on Marhalo Zandrel` : html`Private home`} · on lane ${lane?.id ?? '—'}`,
    },
  )}${photoRow(look.photos)}${look.desc && html`<p class="x-text">${look.desc}</p>`}${facts(
    fact('Footprint', areaText(footprint)),
    look.mood && fact('Style', look.mood),
  )}${features(look, footprint)}<div class="x-stack">${
    place &&
    html`<button class="btn gold wide" ${tap(call('closeSheet'), call('openShelaPlace', place.id))}>Open ${place.name}</button>`
  }${
    one.item &&
    html`<button class="btn gold wide" ${tap(call('closeSheet'), call('openDetail', one.item.id))}>${one.item.name}</button>`
  }</div><div class="x-buttons"><button class="btn" ${tap('xRoute', ...one.c, k29T('House {1}', one.id))}>🚶 Directions</button><button class="btn" ${tap('copyLink', one.id)}>Copy number ${one.id}</button>${
    lane && html`<button class="btn" ${tap('laneOf', one.id)}>Show the lane</button>`
  }${canDescribe() && html`<button class="btn" ${tap('lookEdit', one.id)}>✎ Describe / look</button>`}${
    modAdmin() && html`<button class="btn" ${tap('k21Plate', one.id)}>QR door plate</button>`
  }</div></div>`;
}

/** The sheet of a building; the map marks it while the sheet is open. */
export const buildingCard = hookPoint('buildingCard', (id: string): void => {
  // An unknown id leaves the mark and any open sheet as they are.
  const one = ST.byId.get(id);
  if (!one) return;
  select(id, null);
  openSheet(building(one, lookFor(id) ?? {}));
});

/** Marks the lane of a building, and shows the map. */
export function laneOf(id: string): void {
  const one = ST.byId.get(id);
  const lane = one && bldStreet(one);
  select(null, null);
  closeSheet();
  // The lane is marked last because it has no sheet of its own here: releaseSelection, running
  // after this with no sheet open, would clear the mark.
  select(null, lane?.id ?? null);
}

/**
 * A kind without an entry, such as 4, reads 'lane'.
 */
const KINDS: Record<number, Word> = {
  0: 'footpath',
  1: 'footway',
  2: 'pedestrian street',
  3: 'track',
  5: 'jetty',
};
const ALONG = 12;
const MOST = 40;

/** The sheet of a lane, with the houses along it. */
export function streetCard(id: string): void {
  const lane = ST.sById.get(id);
  if (!lane) return;
  select(null, id);
  const look = lookFor(id) ?? {};
  // A house counts when its point c is at most ALONG metres from one of the lane's points; the
  // distance comes out in map units and is converted first. Past MOST houses the list is cut in
  // the order of ST.b, not by nearness.
  const houses = ST.b
    .filter(({ c: [x, y] }) => lane.pts.some(([px, py]) => metres(Math.hypot(px - x, py - y)) <= ALONG))
    .slice(0, MOST);
  openSheet(
    html`<div id="laneSheet" data-id="${id}">${sheetHead(look.name || html`Lane ${id}`, {
      picture: badge(id),
      sub: html`${Math.round(metres(lane.len))} m · ${label(KINDS[lane.k] ?? 'lane')}`,
    })}${look.desc && html`<p class="x-text">${look.desc}</p>`}${
      houses.length > 0 &&
      html`<h3>Houses along it</h3><div class="x-tags">${houses.map(
        house => html`<button class="x-tag" ${tap('buildingCard', house.id)}>${house.id}</button>`,
      )}</div>`
    }<div class="x-buttons"><button class="btn" ${tap('copyLink', id)}>Copy number ${id}</button>${
      canDescribe() && html`<button class="btn" ${tap('lookEdit', id)}>✎ Name / describe</button>`
    }</div></div>`,
  );
}

/** A mark lasts as long as its sheet is open. */
export function releaseSelection(): void {
  const open = document.querySelector<HTMLElement>('.sheet.on #bldSheet, .sheet.on #laneSheet')?.dataset.id;
  // With no sheet open and nothing marked, undefined still differs from null, but select finds no
  // change and returns.
  if (open !== (QZV.selB ?? QZV.selSt)) select(null, null);
}
