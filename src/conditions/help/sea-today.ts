/*
 * Shows a sheet with the day's wind, gusts and waves, and falls back to the last stored forecast
 * when the request fails. Answers are stamped with the town's day on arrival, and that stamp later
 * decides whether the sheet says today or names an older day.
 */
import './sea-today.css';
import { api } from '../../server/requests/api';
import { nice, townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { tellsDay } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { openWaiting } from '../../shell/sheets/sheet-stack';
import { openSheet, stillOpen } from '../../shell/sheets/sheets';
import { storedJson } from '../../shell/storage/stored';
import { tenths } from '../../shell/text/text';
import type { SeaToday } from './types';

/** Wind and waves for whoever goes out today. */

const knots = (wind?: number): Html => (wind === undefined ? html`—` : html`${wind} kn`);
/**
 * Only a missing value becomes a dash; a gust of 0 is shown as 0.
 */
const gusts = (wind?: number): Html => html`gusts ${wind ?? '—'}`;

const box = (when: Html, strength: Html, more?: Html): Html =>
  html`<div><span>${when}</span><b>${strength}</b>${more && html`<small>${more}</small>`}</div>`;

const forecast = (sea: SeaToday): Html =>
  html`<div class="sea-now">${box(html`Morning`, knots(sea.morning_wind), gusts(sea.morning_gust))}${box(
    html`Afternoon`,
    knots(sea.afternoon_wind),
    gusts(sea.afternoon_gust),
  )}${box(html`Waves`, sea.waves_m === undefined ? html`—` : html`${tenths(sea.waves_m)} m`)}</div>`;

/** The last forecast that there was, with its day: it helps without signal, and never passes for today's. */
const kept = storedJson<SeaToday & { day: string }>('qz-sea', { day: '' });

/** How the sea is today, and for whom. */
export async function v315Sea(): Promise<void> {
  const loading = openWaiting();
  // The second handler covers a failed request only. With nothing stored, it yields an empty day.
  const sea = await api<SeaToday>('GET', 'sea/today').then(
    answer => {
      const today = { ...answer, day: townDay() };
      // An answer without a forecast is not stored, so it cannot overwrite the last real one.
      if (!answer.none) kept.set(today);
      return today;
    },
    () => kept.get(),
  );
  // Whoever closed the waiting sheet gets no new one, but the forecast has been stored by then.
  if (!stillOpen(loading)) return;
  const none = sea.none || !sea.day;
  // A copy stored this morning and read offline at noon has the same day and counts as today's;
  // yesterday's gets its date and the notice.
  const old = !none && sea.day !== townDay();
  openSheet(
    html`${sheetHead(old ? html`The sea on ${nice(sea.day)}` : html`The sea today`)}${
      old && html`<p role="status">No connection. This is what your phone saw last.</p>`
    }${
      none ? html`<p class="mut">The forecast is not available right now.</p>` : forecast(sea)
    }<p class="mut" ${tellsDay('v315Sea')}>A forecast model, not a guarantee. Fishermen: text JOIN SEA to get it by SMS at 5 am.</p>`,
  );
}
