import { DB } from '../../places/catalogue/db';
import { k31From, k31Walk } from '../../places/pop/pop-walk';
import type { DuringStay, NextSail } from '../../plan/trip/types';
import { api } from '../../server/requests/api';
import { townClock, townDay } from '../../shell/calendar/dates';
import { type Html, html, nothing } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty, sheetHead } from '../../shell/parts/parts';
import { greyLines } from '../../shell/parts/skeleton';
import { openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { mixedText, wholeText } from '../../shell/text/words';
import { xXY } from '../../town/streets/distance';
import { withinWalk } from '../../town/walking/on-foot';

/** What somebody can do in the next two hours, from where they are. */

const row = (title: string | Html, line: string | Html, ...open: Action[]): Html =>
  html`<button class="x-row" ${tap(...open)}><span class="x-row-t"><b>${title}</b><small>${line}</small></span><span class="btn plain">Go</span></button>`;

const FAR = 20;
const MOST = 6;

/** Food and things to do within a short walk, the nearest first. */
function near(): Html[] {
  const [from] = k31From() ?? [];
  if (!from) return [];
  const open = DB.items.filter(
    ({ srvId, cat }) => srvId !== undefined && (cat === 'food' || cat === 'experience'),
  );
  return withinWalk(open, from, FAR)
    .slice(0, MOST)
    .map(({ one: item }) =>
      row(
        item.name,
        joined(k31Walk(xXY(item)), item.price > 0 && money(item.price)),
        call('closeSheet'),
        call('k30Pop', 'item', item.id),
      ),
    );
}

/** What the town has on today; nothing without signal. */
async function today(): Promise<Html[]> {
  const day = townDay();
  const [sail, during] = await Promise.all([
    api<NextSail>('GET', `sails-next?kind=sunset&day=${day}`).catch((): NextSail => ({})),
    api<DuringStay>('GET', `events-during?from=${day}&to=${day}`).catch(() => undefined),
  ]);
  const { token, taken = 0, cap = 0 } = sail;
  return [
    ...(token
      ? [row(html`Sunset sail tonight`, html`${taken} of ${cap} seats taken`, call('k23Open', token))]
      : []),
    ...(during?.events ?? []).map(({ title, time, venue }) =>
      row(wholeText(title), joined(mixedText(time), venue), call('k32Trip')),
    ),
  ];
}

export async function k35Free(): Promise<void> {
  const walks = near();
  openSheet(
    html`${sheetHead(html`I’m free now`, {
      sub: html`What fits the next two hours from where you are · ${townClock()}`,
    })}<div id="k35f">${greyLines()}${card(walks)}</div>`,
  );
  const place = $('k35f');
  const rows = [...(await today()), ...walks];
  draw(place, rows.length ? card(rows) : empty(html`Turn on your location to see what is near you.`, false));
}

const card = (rows: Html[]): Html => (rows.length ? html`<div class="x-card">${rows}</div>` : nothing);
