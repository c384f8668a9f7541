import './waits.css';
import type { TeamWait, TeamWaits } from '../server/account/desks';
import { DESKS, readWaits, whatWaits } from '../server/account/team-waits';
import { api } from '../server/requests/api';
import { openPage } from '../server/requests/open-page';
import { nice, townClock, townDay } from '../shell/calendar/dates';
import type { Block } from '../shell/explore/explore-sheet';
import { ki } from '../shell/icons/icons';
import { dotted, type Html, html, label } from '../shell/markup';
import { call, run, tap } from '../shell/operations-table';
import { redraw } from '../shell/page';
import { dial, empty, sheetHead } from '../shell/parts/parts';
import { xRow } from '../shell/parts/rows';
import { shownPart } from '../shell/sheets/sheets';

/** One list of all who wait for the team: it is worked off from its top. */

/** The hour of today, else the day. */
const timeOf = (at: number): string => (townDay(0, at) === townDay() ? townClock(at) : nice(townDay(0, at)));

function row(one: TeamWait): Html {
  const { desk, what, who, phone, since, until } = one;
  const [name, icon, opens] = DESKS[desk];
  return html`<div class="tw-r">${xRow(
    ki(icon),
    html`${what || label(name)}`,
    opens(one),
    dotted(
      what && label(name),
      who,
      since && html`waits since ${timeOf(since)}`,
      until && html`ends ${timeOf(until)}`,
    ),
  )}${phone && dial(phone, ki('phone'), html`Call ${who}`)}</div>`;
}

/** The first of those who wait, and the way to all of them. */
export const firstWaits = (waits: readonly TeamWait[], most: number): Html | false =>
  waits.length > 0 &&
  html`<section class="x-group"><h3>Waits for the team</h3><div class="x-card">${waits.slice(0, most).map(row)}${
    waits.length > most &&
    html`<button class="tw-all" ${tap('teamWaits')}>All ${waits.length} that wait</button>`
  }</div></section>`;

const page = ({ waits }: TeamWaits): Html =>
  html`<div id="teamWaits">${sheetHead(html`Waits for the team`, { sub: html`Begin at the top.` })}${
    waits.length ? html`<div class="x-card">${waits.map(row)}</div>` : empty(html`Nobody waits.`, false)
  }</div>`;

export const teamWaits = (): Promise<void> => openPage<TeamWaits>('team/waits', page);

/** Whoever comes back to the list has dealt with some of it meanwhile. */
export async function waitsAgain(): Promise<void> {
  const now = await api<TeamWaits>('GET', 'team/waits').catch(() => undefined);
  if (now) redraw(shownPart('teamWaits') ?? null, page(now));
}

/** The Me page begins with what waits for whoever is of the team. */
export function waitsOnMe(blocks: Block[]): Block[] {
  const markup = firstWaits(whatWaits(), ON_ME);
  return markup ? [{ name: 'what waits', markup }, ...blocks] : blocks;
}

const ON_ME = 3;

/** Closing the last sheet leads back to Me. */
export const meAgain = async (): Promise<void> => {
  if (await readWaits()) await run(call('renderMimi'));
};
