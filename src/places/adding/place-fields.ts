import { type Html, html, label } from '../../shell/markup';
import { draw } from '../../shell/page';
import { stillOpen } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { PL_CAT, PL_EMO } from '../catalogue/place-types';
import type { PublicPlace } from '../types';

/** What everybody fills in who puts a public place on the map, guests and the team alike. */

/** A place that is being written: it may be only begun. */
export type PlaceDraft = Partial<PublicPlace>;

export const option = (value: string, name: Html, chosen = false): Html =>
  html`<option value="${value}" ${chosen && html`selected`}>${name}</option>`;

/** The types of public places to choose from. */
export const typeField = (title: Word, chosen?: string, types = Object.keys(PL_CAT)): Html =>
  html`<label class="field">${label(title)}<select name="cat">${types.map(type =>
    option(type, html`${PL_EMO[type]} ${label(PL_CAT[type]!)}`, type === chosen),
  )}</select></label>`;

export const spotText = ({ lat, lng }: PlaceDraft): Html =>
  lat === undefined || lng === undefined
    ? html`Not pinned yet`
    : html`📌 ${lat.toFixed(6)}, ${lng.toFixed(6)}`;

export const spotLine = (draft: PlaceDraft): Html => html`<p class="pl-at">${spotText(draft)}</p>`;

/** A form that comes back from the map shows what was chosen there. */
export const showSpot = (): void => document.querySelector('.pl-at')?.scrollIntoView({ block: 'center' });

const SEARCH = 15_000;

/** Pins the draft where the phone is; the form stays as it is. A position worse than `rough` metres is told. */
export function pinHere(
  form: HTMLFormElement,
  draft: PlaceDraft,
  { without, failed, rough }: { without: Html; failed: Html; rough?: number },
): void {
  if (!navigator.geolocation) return toast(without);
  toast(html`📡 Finding you…`, SEARCH);
  navigator.geolocation.getCurrentPosition(
    ({ coords: { latitude: lat, longitude: lng, accuracy } }) => {
      if (!stillOpen(form)) return;
      Object.assign(draft, { lat, lng });
      draw(form.querySelector('.pl-at'), spotText(draft));
      if (rough && accuracy > rough)
        toast(html`GPS is rough (±${Math.round(accuracy)} m) — check the pin`, 3500);
      else toast(html`📍 Pinned where you are`);
    },
    () => toast(failed),
    { enableHighAccuracy: true, timeout: SEARCH },
  );
}
