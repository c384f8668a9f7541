import './sea-today.css';
import { api } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import { sheetHead } from '../../shell/parts/parts';
import { openWaiting } from '../../shell/sheets/sheet-stack';
import { openSheet, stillOpen } from '../../shell/sheets/sheets';
import { tenths } from '../../shell/text/text';
import type { SeaToday } from './types';

/** Wind and waves for whoever goes out today. */

const knots = (wind?: number): Html => (wind === undefined ? html`—` : html`${wind} kn`);
const gusts = (wind?: number): Html => html`gusts ${wind ?? '—'}`;

const box = (when: Html, strength: Html, more?: Html): Html =>
  html`<div><span>${when}</span><b>${strength}</b>${more && html`<small>${more}</small>`}</div>`;

const forecast = (sea: SeaToday): Html =>
  html`<div class="sea-now">${box(html`Morning`, knots(sea.morning_wind), gusts(sea.morning_gust))}${box(
    html`Afternoon`,
    knots(sea.afternoon_wind),
    gusts(sea.afternoon_gust),
  )}${box(html`Waves`, sea.waves_m === undefined ? html`—` : html`${tenths(sea.waves_m)} m`)}</div>`;

export async function v315Sea(): Promise<void> {
  const loading = openWaiting();
  const sea = await api<SeaToday>('GET', 'sea/today').catch((): SeaToday => ({ none: true }));
  if (!stillOpen(loading)) return;
  openSheet(
    html`${sheetHead(html`The sea today`)}${
      sea.none ? html`<p class="mut">The forecast is not available right now.</p>` : forecast(sea)
    }<p class="mut">A forecast model, not a guarantee. Fishermen: text JOIN SEA to get it by SMS at 5 am.</p>`,
  );
}
