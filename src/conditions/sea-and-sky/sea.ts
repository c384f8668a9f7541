/*
 * Draws a week of moon and tides, with the catch on offer and the seasons below. funSea gives
 * openPage a loader and a drawing function, which meet in the shared FUN state: seaLoad writes
 * FUN.sea and page reads it. The tides are also read from FUN but are not loaded here, while the
 * moon is calculated and needs no server.
 */
import './sea.css';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { SV } from '../../server/state';
import { dayIn, moment, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { serverText, wholeText } from '../../shell/text/words';
import { FUN } from '../culture/state';
import type { SeaInfo } from '../culture/types';
import { funMoon, moonDisc } from './moon';

/** A week of moon and tides, and what the sea gives. */

/** Reads what the sea gives; without an answer it is what was known before. */
export async function seaLoad(): Promise<void> {
  // With the server off nothing is asked and FUN.sea stays as it is.
  if (SV.on) FUN.sea = await api<SeaInfo>('GET', 'sea').catch(() => FUN.sea);
}

const DAY = 86_400_000;

/** The highest and lowest water of a day. */
function tides(day: string): Html {
  // The times are text and are matched by their first characters, so day must be written as they
  // begin. Characters 11 to 15 are the clock: an ending of T14:20:00 shows as 14:20. A day without
  // known tides gets a dash.
  const turns = (FUN.tides?.extremes ?? []).filter(({ at }) => at.startsWith(day));
  return turns.length
    ? html`${turns.map(
        ({ type, at }) =>
          html`<span><i aria-label="${type === 'high' ? html`High` : html`Low`}">${type === 'high' ? '⬆' : '⬇'}</i>${at.slice(11, 16)}</span> `,
      )}`
    : html`—`;
}

/**
 * 0 is today. The moon is taken at the present hour of that day, the tides for the whole of it.
 */
function row(ahead: number): Html {
  const at = now() + ahead * DAY;
  const day = townDay(ahead);
  return html`<tr><th scope="row">${dayIn(day, 'row')}</th><td>${moonDisc(funMoon(at))}</td><td>${tides(day)}</td></tr>`;
}

/**
 * Gives false when nothing is landed, so that no heading stands over an empty list.
 */
const landed = ({ fish }: SeaInfo): Html | false =>
  fish.length > 0 &&
  html`<h3>🐟 Landed & on offer</h3><ul class="cu-fish">${fish.map(
    ({ text, created_at }) => html`<li><small>${moment(created_at)}</small>${wholeText(text)}</li>`,
  )}</ul>`;

/**
 * Until the sea has been read once, the fish and seasons are left out and the rest still shows.
 * The share lit is rounded but the age is cut: 0.496 and 14.8 give 50% and day 14.
 */
function page(): Html {
  const moon = funMoon(now());
  const { sea } = FUN;
  const lit = Math.round(moon.ill * 100);
  return html`${sheetHead(html`🌙 Sea calendar`)}<section class="cu-sky">${moonDisc(moon)}<p><b>${label(moon.name)}</b><small>${html`${lit}% lit · day ${Math.floor(moon.age)} of the moon.`}</small></p></section><p class="mut">Spring tides (the biggest highs and lows) come a day or two after new and full moon.</p><table class="cu-week">${Array.from(
    { length: 7 },
    (_, ahead) => row(ahead),
  )}</table>${sea && landed(sea)}${
    sea && html`<h3>Seasons</h3><div class="cu-seasons">${sea.seasons.split('\n').map(season)}</div>`
  }<div class="x-stack"><button class="btn" ${tap('xAlerts')}>📲 Fish landed by SMS</button></div><p class="mut">${serverText(FUN.tides?.credit)} ${html`Moon phase is calculated; times are Zandrel time.`}</p>`;
}

/** What stands before the first colon is its name. */
function season(line: string): Html {
  // Splits at a colon followed by a space and joins the rest again, so "Octopus: best at low tide:
  // mornings" keeps its second colon. A line without one becomes a plain paragraph.
  const [name, ...rest] = serverText(line).split(': ');
  return rest.length ? html`<p><b>${name}</b>${rest.join(': ')}</p>` : html`<p>${name}</p>`;
}

export const funSea = (): Promise<void> => openPage(seaLoad, page);
