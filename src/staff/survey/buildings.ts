/*
 * Finds the building that a name belongs to and opens the form for it. The building comes from a
 * tap on the map or from the GPS position, and every way ends in v347Bld, which decides between
 * editing a recorded building and beginning a new record. Names chosen beforehand wait in
 * `pending` until a building is tapped. A tap that misses leaves them there, so that trying again
 * carries them along.
 */
import { renderMap } from '../../map/commit';
import { animateVB } from '../../map/moving/transitions';
import { llXY, M_PER_UNIT, xyLL } from '../../map/units';
import { mk, vb } from '../../map/view';
import { smById } from '../../places/village/printed-map';
import { type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { ST } from '../../town/state';
import { stInit } from '../../town/streets/model';
import { holdStill, once } from './capture';
import { svyForm } from './form';
import { buildingNear, svyBuildingAt } from './geometry';
import { type BuildingName, v347Cands, v347Norm, v347Parse } from './names';
import { SVY, seven } from './state';

/** Which names belong in a building: the surveyor stands in it, or taps it. */

/** Names that are to be put into the building that is tapped next. */
let pending: BuildingName[] = [];

/**
 * Replaces whatever was pending, also with an empty list, so that names from an earlier try do not
 * land in this building.
 */
export function v347Name(names: BuildingName[] = []): void {
  pending = names;
  toast(names.length ? html`👆 Tap the building of ${names[0]!.n}` : html`👆 Tap the building`, 3000);
  waitForBuilding();
}

const waitForBuilding = (): void =>
  once(place => {
    // `pending` is read when the tap comes, not when the waiting begins, so it has to be set by
    // then.
    const id = svyBuildingAt(place);
    if (id) v347Bld(id, pending);
    else v347NoBld();
  });

const v347NoBld = (): void =>
  openSheet(
    html`${sheetHead(html`No building is drawn there`, {
      sub: html`Zoom in and tap inside its outline. If the map has no outline for it, draw one: stand at each corner, or tap the corners.`,
    })}<div class="x-two"><button class="btn" ${tap(call('closeSheet'), call('nameBuildingAgain'))}>Tap again</button><button class="btn" ${tap(
      call('closeSheet'),
      call('svyOutline'),
    )}>Draw the building</button></div>`,
  );

export const nameBuildingAgain = (): void => v347Name(pending);

/** The widest view, in metres, in which one tells a house from the next. */
const HOUSES = 60;

/**
 * Without a fix this ends with a toast and waits for no tap. With a fix but no building near, it
 * empties `pending` and waits for a tap, so the building tapped next gets no leftover names.
 */
export async function v347Inside(): Promise<void> {
  const at = await holdStill(5);
  if (!at) return toast(html`No GPS fix yet. Tap the building on the map instead.`, 4000);
  const found = buildingNear([at.lat, at.lng]);
  const acc = Math.round(at.acc);
  if (!found) {
    toast(html`GPS puts you outside any building (±${acc} m). Tap the building instead.`, 4500);
    pending = [];
    return waitForBuilding();
  }
  const { id } = found.building;
  // HOUSES is in metres and the view in map units, hence the division. The smaller width wins, so
  // this only zooms in: a view 200 m wide shrinks to 60 m, and one of 40 m keeps its width.
  animateVB(mk(...llXY(at.lat, at.lng), Math.min(vb[2], HOUSES / M_PER_UNIT)), 400);
  const other = html`<button type="button" class="link" ${tap(call('closeSheet'), call('v347Name'))}>Not this one? Tap the right building</button>`;
  v347Bld(
    id,
    [],
    found.inside
      ? html`GPS puts you in ${id} (±${acc} m). ${other}`
      : html`GPS puts you beside ${id} (±${acc} m). ${other}`,
  );
}

/** Opens the record of a building, with further names for it. */
function v347Bld(id: string, names: BuildingName[] = [], hint?: Html): void {
  // The selection is set before the map is drawn, so that this drawing can already show it.
  SVY.sel = id;
  renderMap();
  const known = SVY.list.find(({ kind, ref }) => kind === 'building' && ref === id);
  // Only a record with a number as its id is opened for editing; with any other id the building is
  // treated as new.
  if (typeof known?.id === 'number') {
    const own = v347Parse(known);
    // Names are compared in their v347Norm form, and those on record come first. With A and B on
    // record and B and C given, the form gets A, B, C.
    const there = new Set(own.map(({ n }) => v347Norm(n)));
    return svyForm({ ...known, hint, names: [...own, ...names.filter(({ n }) => !there.has(v347Norm(n)))] });
  }
  const building = stInit() ? ST.byId.get(id) : undefined;
  if (!building) return toast(html`That building could not be read: zoom in and tap it again`);
  const [lat, lng] = xyLL(building.c).map(seven) as [number, number];
  // The printed name is used only where its link to the building is not marked `approx`.
  const printed =
    building.sm && !building.sm.approx ? v347Cands().get(v347Norm(building.sm.name)) : undefined;
  // Names that were handed in win. The printed one fills the form only when there are none.
  const begun = names.length || !printed ? names : [{ n: printed.n, l: printed.l }];
  svyForm({ kind: 'building', ref: id, lat, lng, names: begun, hint });
}

/**
 * Unlike v347Name this brings no names and leaves `pending` alone, and a tap that misses gives a
 * toast without waiting for another.
 */
export function svyPickBuilding(): void {
  toast(html`👆 Tap a building`, 2500);
  once(place => {
    const id = svyBuildingAt(place);
    if (id) v347Bld(id);
    else toast(html`No building there — zoom in and tap inside its outline`, 3000);
  });
}

/** Begins to place a name of the printed map. */
export function v347TodoGo(id: string): void {
  const place = smById(id);
  if (!place) return;
  closeSheet();
  // If the printed name is not among the candidates, the place's own name is used, with `sm:` and
  // its id as the only entry of `l`.
  const { n, l } = v347Cands().get(v347Norm(place.name)) ?? { n: place.name, l: [`sm:${id}`] };
  v347Name([{ n, l }]);
}
