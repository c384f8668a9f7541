/*
 * Builds one sheet that answers whether someone can go along the shore or by boat today: the
 * coming tides, an hour-by-hour strip for the shore walk, and the last departure of each route.
 * Two requests run side by side, and each may fall short in its own way: tides can come from an
 * earlier answer, while boat runs that look old are dropped and said to be unreadable. Times are
 * compared as text throughout, which works because they are written with the largest unit first
 * and with leading zeros.
 */
import './guides.css';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { momentOf, townDay, townTime } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import type { SharedRun } from '../../town/boats/boat-runs';
import { wayText } from '../../town/boats/jetties';
import { shoreHours } from '../../town/conditions/conditions';
import { turnsOf } from '../../town/conditions/shore';
import { BEACH_WALK, type ShoreClosed, shoreClosed } from '../../town/conditions/shore-walk';
import { FUN, type TideTable, takeTides } from '../../town/conditions/tides';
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

const HOUR = 60;

/**
 * An hour nobody can judge shares the look of a covered path, so missing data is not mistaken for
 * a dry way. The spoken text still tells the two apart.
 */
const LOOKS: Record<ShoreClosed | 'open', [look: string, says: (time: string) => Html]> = {
  open: ['dry', time => html`${time}: dry all the way`],
  sea: ['wet', time => html`${time}: the sea covers the path`],
  dark: ['dark', time => html`${time}: dark`],
  unknown: ['wet', time => html`${time}: not known`],
};

/** Whoever sets out in the last minute of a green hour still gets there. */
function hour([at]: TideTable['hours'][number]): Html {
  const time = at.slice(11, 16);
  // The span tested is the 60 minutes of the hour plus the length of the walk: for the hour of
  // 14:00 it must also hold for someone who leaves at 14:59. A null answer means that nothing
  // closes the path, and so becomes 'open'.
  const [look, tells] = LOOKS[shoreClosed(HOUR + BEACH_WALK, momentOf(at)) ?? 'open'];
  const says = tells(time);
  return html`<li class="${look}"><span role="img" title="${time}" aria-label="${says}">${time.slice(0, 2)}</span></li>`;
}

function tides(table: TideTable | null): Html {
  const now = townTime();
  // Only the date and the hour are compared, the first 13 characters, so the running hour stays in
  // the strip: at 14:35 the entry of 14:00 is still shown. Comparing the minutes too would drop
  // it.
  const hours = table?.hours?.filter(([at]) => at.slice(0, 13) >= now.slice(0, 13)).slice(0, HOURS);
  // What the phone has kept may end before today.
  if (!table?.ok || !hours?.length)
    return html`<p>${table?.message ? serverText(table.message) : html`No tide data`}</p>`;
  return html`<h3>Next tides</h3><ul class="gd-tides">${turnsOf(table)
    .filter(({ at }) => at >= now)
    .slice(0, TIDES)
    .map(nextTide)}</ul><h3>Zandrel–Shela shore walk</h3><ol class="gd-hours">${hours.map(
    hour,
  )}</ol><p>${shoreHours()}</p><p class="mut">Green: whoever sets out in that hour walks dry and in daylight. Red: the sea covers the path. Grey: it is dark. Then walk inland or take a boat.</p>`;
}

/** The last boat of each route that still leaves today. */
export function lastBoats(runs: readonly SharedRun[]): [route: string, depart: string][] {
  // Keeps the latest departure seen so far for each route, in whatever order the runs arrive. With
  // 16:30, 17:15 and 09:00 on one route, 17:15 remains. A run without a date counts as one of
  // today's, and routes keep the order in which they first turned up.
  const last = new Map<string, string>();
  for (const { from_name, from, to_name, to, depart, date } of runs) {
    const route = wayText(from_name || from, to_name || to);
    if ((!date || date === townDay()) && depart > (last.get(route) ?? '')) last.set(route, depart);
  }
  return [...last].map(([route, depart]) => [route, depart.slice(0, 5)]);
}

function boats(runs?: readonly SharedRun[]): Html {
  // No runs at all means that they could not be read, and an empty list means that none are
  // planned. The two need different words, since the first must not sound as if no boat leaves.
  if (!runs) return html`<p>The last boats of today could not be read. Ask at the jetty.</p>`;
  const last = lastBoats(runs);
  return last.length
    ? html`<ul class="gd-tides">${last.map(([route, depart]) => html`<li><b>${route}</b><span>${depart}</span></li>`)}</ul>`
    : html`<p>No scheduled runs listed today — book a boat taxi any time.</p>`;
}

/** None when they could not be read: without signal the phone gives those of an earlier day. */
async function readRuns(): Promise<SharedRun[] | undefined> {
  // A failed request becomes undefined here instead of an error, so the tides can still be shown.
  // The list may come bare or wrapped in an object; both are accepted.
  const answer = await api<SharedRun[] | { runs?: SharedRun[] }>('GET', 'boats/runs').catch(() => undefined);
  const runs = Array.isArray(answer) ? answer : answer?.runs;
  // One run dated before today is enough to discard the whole answer.
  return runs?.some(({ date }) => date && date < townDay()) ? undefined : runs;
}

async function read(): Promise<{ table: TideTable | null; runs?: SharedRun[] }> {
  // Started before the tides are awaited, so the two requests overlap. Its failure is caught
  // inside, so nothing is left unhandled if the tides throw first.
  const runs = readRuns();
  // Without an answer the table held from before is used; if there is none, the first error is
  // passed on and the sheet fails to load.
  const table = await api<TideTable>('GET', 'tides').catch(error => FUN.tides ?? Promise.reject(error));
  takeTides(table);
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
