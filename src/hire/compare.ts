/*
 * Puts the people ticked for comparison next to each other, one column for each person and one row
 * for each thing compared. openPage gets two steps: read fetches the services and everybody named
 * in V4H.cmp, and table draws them. Nobody is counted here, so there are as many columns as
 * V4H.cmp has ids.
 */
import './hire.css';
import { api } from '../server/requests/api';
import { openPage } from '../server/requests/open-page';
import { type Html, html, label, type Part } from '../shell/markup';
import { tap } from '../shell/operations-table';
import { sheetHead } from '../shell/parts/parts';
import { wholeList } from '../shell/text/words';
import type { Word } from '../words';
import { face } from './service';
import { lcServices } from './services';
import { V4H } from './state';
import type { HireService, HireWorker } from './types';

/** Up to three people side by side. */

interface Page {
  services: HireService[];
  people: HireWorker[];
}

/**
 * The loose comparison with null keeps 0 years as a number; only a missing value becomes a dash.
 */
const ROWS: [name: Word, value: (worker: HireWorker) => Part][] = [
  ['Experience', ({ years }) => (years == null ? '—' : html`${years} [yr|yrs]`)],
  ['Languages', ({ languages }) => wholeList(languages) || '—'],
  ['Area', ({ area }) => area || '—'],
  ['Jobs here', ({ jobs }) => jobs],
  ['Checks', ({ checks }) => `${checks.length} ✔`],
];

function table({ services, people }: Page): Html {
  // Those compared may belong to different services, so each emoji is looked up by the person's
  // own service.
  const emoji = ({ service }: HireWorker): string => services.find(({ id }) => id === service)?.emoji ?? '🧑';
  const row = (name: Word, value: (worker: HireWorker) => Part): Html =>
    html`<tr><th scope="row">${label(name)}</th>${people.map(worker => html`<td>${value(worker)}</td>`)}</tr>`;
  return html`${sheetHead(html`Compare`, { back: tap('hireService', V4H.svc) })}<table class="hi-t"><thead><tr><td></td>${people.map(
    worker =>
      html`<th scope="col"><button ${tap('hireWorker', worker.id)}>${face(worker, emoji(worker))}${worker.name}</button></th>`,
  )}</tr></thead><tbody>${ROWS.map(([name, value]) => row(name, value))}<tr><td></td>${people.map(
    ({ id, name, service }) =>
      html`<td><button class="btn gold" aria-label="Request ${name}" ${tap('hireForm', service, id, { asks: true })}>Request this</button></td>`,
  )}</tr></tbody></table>`;
}

async function read(): Promise<Page> {
  // The reads run side by side, yet Promise.all keeps their order, so the columns follow V4H.cmp.
  // One failed read fails them all.
  const [{ services }, ...people] = await Promise.all([
    lcServices(),
    ...V4H.cmp.map(id => api<HireWorker>('GET', `hire/workers/${id}`)),
  ]);
  return { services, people };
}

export const v4Compare = (): Promise<void> => openPage(read, table);
