/*
 * Shows where a business is on the map and lets its owner set that, by GPS or by a tap on the map.
 * Both ways pass their point through at(), which adds the area and the building, and then hand it
 * to stuSave without waiting for the tab's own button. The map picker is reached by name through
 * the operations table and answers through a callback.
 */
import { pInPoly } from '../../map/geometry';
import { around } from '../../map/moving/home';
import { animateVB } from '../../map/moving/transitions';
import type { MapPoint } from '../../map/types';
import { llXY } from '../../map/units';
import { areaOfPin } from '../../places/catalogue/area-points';
import { type Html, html } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { go } from '../../shell/views/views';
import { ST } from '../../town/state';
import { stInit } from '../../town/streets/model';
import type { ProviderProfile } from '../types';
import { shown } from './fields';
import { stuSave } from './save';
import { STU } from './state';

/** The pin of a business: it is saved as soon as it is chosen. */

export const pinned = ({ lat, lng, building }: ProviderProfile): Html =>
  html`<h3>Where guests find you</h3><p>${
    lat == null || lng == null
      ? html`<b>No pin yet</b> — guests cannot get “Walk me” directions to you.`
      : html`${html`📍 Pinned at ${`${lat.toFixed(5)}, ${lng.toFixed(5)}`}`}${building && html` · building ${building}`}`
  }</p><div class="x-buttons"><button class="btn" ${tap('stuPickMap')}>Pick on the map</button><button class="btn" ${tap('stuGps', self)}>📍 Use my GPS</button>${
    lat != null && html`<button class="btn" ${tap('stuSeePin')}>See my pin on the map</button>`
  }</div>`;

const PIN_W = 1.6;

/**
 * The coordinates are there because the button is drawn only for a business with a pin. The sheet
 * is closed and the map view opened before the movement starts.
 */
export function stuSeePin(): void {
  const { lat, lng } = STU.p!;
  closeSheet();
  go('ramani');
  animateVB(around(llXY(lat!, lng!), PIN_W), 700);
}

/** The number of the building under a point; empty when the first one there has none. */
function stuBldAt([x, y]: MapPoint): string {
  // Without the street model there is nothing to search, and the pin is saved with no building
  // number.
  if (!stInit()) return '';
  // The four comparisons with the bounding box come first, so the costlier polygon test runs only
  // for houses whose box holds the point.
  const house = ST.b.find(
    ({ bb, pts }) => x >= bb[0] && y >= bb[1] && x <= bb[2] && y <= bb[3] && pInPoly(x, y, pts),
  );
  // Only an id of S or L with one to five digits counts as a number: S123 passes, any other form
  // gives an empty string.
  return house && /^[SL]\d{1,5}$/.test(house.id) ? house.id : '';
}

/**
 * Six decimals are about 11 cm of latitude: -2.27123456 becomes -2.271235.
 */
const six = (degrees: number): number => Number(degrees.toFixed(6));

/** The pin with its area, and the number of the building under it. A pin beside all houses leaves the number as it is. */
function at(lat: number, lng: number): { lat: number; lng: number; area?: string; building?: string } {
  // The lookups use the full point, and only the result is rounded. An area equal to the one shown
  // is left out, and so is an empty building, so that neither is sent as a change.
  const building = stuBldAt(llXY(lat, lng));
  const said = shown('area', STU.p!.area);
  const area = areaOfPin(said, [lat, lng]);
  return { lat: six(lat), lng: six(lng), ...(area !== said && { area }), ...(building && { building }) };
}

/**
 * The edges count as inside: latitude -2.3 with longitude 40.9 passes, latitude 0.5 does not.
 */
const inZandrel = (lat: number, lng: number): boolean => lat <= -1 && lat >= -3.5 && lng >= 40 && lng <= 42;

export function stuGps(button: HTMLButtonElement): void {
  const { geolocation } = navigator;
  if (!geolocation) return toast(html`This phone cannot share its location`);
  button.disabled = true;
  toast(html`Finding you…`);
  // A position up to 30 seconds old is accepted, and the search ends after 15 seconds. A refusal,
  // a missing position and a timeout all arrive in the second callback.
  geolocation.getCurrentPosition(
    ({ coords: { latitude, longitude, accuracy } }) => {
      // Freed before the check, so that a point outside leaves the button usable; stuSave disables
      // it again while it sends.
      button.disabled = false;
      if (!inZandrel(latitude, longitude))
        return toast(html`You seem to be outside Zandrel — tap your door on the map instead`);
      const pin = at(latitude, longitude);
      const metres = Math.round(accuracy);
      void stuSave(
        pin,
        button,
        pin.building
          ? html`📍 Pinned (±${metres} m) · building ${pin.building} — check it on the map`
          : html`📍 Pinned (±${metres} m) — check it on the map`,
      );
    },
    () => {
      button.disabled = false;
      toast(html`Location is off — allow it, or tap your door on the map`);
    },
    { enableHighAccuracy: true, maximumAge: 30_000, timeout: 15_000 },
  );
}

export function stuPickMap(): void {
  const { lat, lng, name: title } = STU.p!;
  // Runs with a point or without one. Either way the place tab is drawn again; only a chosen point
  // is saved.
  const done = (chosen?: [lat: number, lng: number]): void => {
    STU.tab = 'place';
    void run(call('stuDraw'));
    const isOpen = STU.p!.status === 'live';
    const said = isOpen ? html`📍 Location saved — guests can walk to you` : html`📍 Location saved`;
    if (chosen) void stuSave(at(...chosen), null, said);
  };
  void run(call('QZPICK', { lat, lng, title }, done));
}
