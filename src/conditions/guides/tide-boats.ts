import './guides.css';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { townDay, townTime } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import type { SharedRun } from '../../town/boats/boat-runs';
import { wayText } from '../../town/boats/jetties';
import { SHORE_DRY } from '../../town/conditions/shore';
import { FUN, type TideTable } from '../../town/conditions/tides';
import { v3Need } from './need';

/** When the water comes, when the path along the shore is dry, and when the last boats leave. */

const TIDES = 4;
const HOURS = 18;

const nextTide = ({ type, at }: TideTable['extremes'][number]): Html => {
  const [day, time] = at.split(' ');
  return html`<li><b>${type === 'high' ? html`↑ High tide` : html`↓ Low tide`}</b><span>${time}${
    day !== townDay() && html` <small>(tomorrow)</small>`
  }</span></li>`;
};

function hour([at, metres]: TideTable['hours'][number], highest: number): Html {
  const dry = metres <= highest;
  const time = at.slice(11, 16);
  const says = dry ? html`${time}: dry` : html`${time}: under water`;
  return html`<li class="${dry ? 'dry' : 'wet'}"><span role="img" title="${time}" aria-label="${says}">${time.slice(0, 2)}</span></li>`;
}

function tides(table: TideTable | null): Html {
  const now = townTime();
  const hours = table?.hours?.filter(([at]) => at.slice(0, 13) >= now.slice(0, 13)).slice(0, HOURS);
  // What the phone has kept may end before today.
  if (!table?.ok || !hours?.length)
    return html`<p>${table?.message ? serverText(table.message) : html`No tide data`}</p>`;
  return html`<h3>Next tides</h3><ul class="gd-tides">${table.extremes
    .filter(({ at }) => at >= now)
    .slice(0, TIDES)
    .map(nextTide)}</ul><h3>Zandrel–Shela shore walk</h3><ol class="gd-hours">${hours.map(one =>
    hour(one, table.walk_max ?? SHORE_DRY),
  )}</ol><p class="mut">Green hours: the shore path is above water. Red: walk inland or take a boat.</p>`;
}

/** The last boat of each route that still leaves today. */
export function lastBoats(runs: readonly SharedRun[]): [route: string, depart: string][] {
  const last = new Map<string, string>();
  for (const { from_name, from, to_name, to, depart, date } of runs) {
    const route = wayText(from_name || from, to_name || to);
    if ((!date || date === townDay()) && depart > (last.get(route) ?? '')) last.set(route, depart);
  }
  return [...last].map(([route, depart]) => [route, depart.slice(0, 5)]);
}

function boats(runs?: readonly SharedRun[]): Html {
  if (!runs) return html`<p>The last boats of today could not be read. Ask at the jetty.</p>`;
  const last = lastBoats(runs);
  return last.length
    ? html`<ul class="gd-tides">${last.map(([route, depart]) => html`<li><b>${route}</b><span>${depart}</span></li>`)}</ul>`
    : html`<p>No scheduled runs listed today — book a boat taxi any time.</p>`;
}

/** None when they could not be read: without signal the phone gives those of an earlier day. */
async function readRuns(): Promise<SharedRun[] | undefined> {
  const answer = await api<SharedRun[] | { runs?: SharedRun[] }>('GET', 'boats/runs').catch(() => undefined);
  const runs = Array.isArray(answer) ? answer : answer?.runs;
  return runs?.some(({ date }) => date && date < townDay()) ? undefined : runs;
}

async function read(): Promise<{ table: TideTable | null; runs?: SharedRun[] }> {
  const runs = readRuns();
  const table = await api<TideTable>('GET', 'tides').catch(error => FUN.tides ?? Promise.reject(error));
  return { table, runs: await runs };
}

/** Today's tides, and the last boats. */
export function v3Tide(): Promise<void> | void {
  if (!v3Need()) return;
  return openPage(
    read,
    ({ table, runs }) =>
      html`${sheetHead(html`🌊 Tide & boats today`)}${tides(table)}<h3>Last scheduled boats today</h3>${boats(
        runs,
      )}<div class="x-two gd-end"><button class="btn" ${tap('v3Remind')}>⏰ Remind me</button><button class="btn" ${tap(
        call('closeSheet'),
        call('openBoat'),
      )}>Book a boat</button></div>${table?.credit && html`<p class="mut gd-small">${serverText(table.credit)}</p>`}`,
  );
}
