import { DB } from '../../places/catalogue/db';
import { opensAt } from '../../places/catalogue/opening-shown';
import { providerOf } from '../../places/catalogue/providers';
import { readStarts } from '../../places/catalogue/start-times';
import { k31From, k31Walk } from '../../places/pop/pop-walk';
import { sumLine } from '../../places/prices/first-sum';
import type { CatalogueItem } from '../../places/types';
import { beginsSoon, isSoon } from '../../plan/hours';
import type { DuringStay, NextSail } from '../../plan/trip/types';
import { api } from '../../server/requests/api';
import { townClock, townDay, townHours } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { dotted, type Html, html, nothing } from '../../shell/markup';
import { type Action, call, tap, tellsHour } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty, sheetHead } from '../../shell/parts/parts';
import { greyLines } from '../../shell/parts/skeleton';
import { openSheet } from '../../shell/sheets/sheets';
import { joined } from '../../shell/text/text';
import { mixedText, wholeText } from '../../shell/text/words';
import { funSunTimes } from '../../town/conditions/sun';
import { xXY } from '../../town/streets/distance';
import { withinWalk } from '../../town/walking/on-foot';

/** What somebody can do in the next two hours, from where they are. */

const row = (title: string | Html, line: string | Html, ...open: Action[]): Html =>
  html`<button class="x-row" ${tap(...open)}><span class="x-row-t"><b>${title}</b><small>${line}</small></span><span class="btn">Go</span></button>`;

const FAR = 20;
const MOST = 6;

const isOpen = ({ shop }: CatalogueItem): boolean => opensAt(shop && providerOf(shop.slug)) <= now();

/** Food and things to do within a short walk that can be had now, the nearest first. */
function near(): CatalogueItem[] {
  const [from] = k31From() ?? [];
  if (!from) return [];
  const sold = DB.items.filter(
    item =>
      item.srvId !== undefined &&
      ['food', 'experience'].includes(item.cat) &&
      isOpen(item) &&
      beginsSoon(item),
  );
  return withinWalk(sold, from, FAR)
    .slice(0, MOST)
    .map(({ one }) => one);
}

/** What turns out to begin at another hour makes way for the next. */
async function hoursRead(): Promise<void> {
  while (await readStarts(near()));
}

const nearRow = (item: CatalogueItem): Html =>
  row(
    item.name,
    dotted(k31Walk(xXY(item)), item.price > 0 && sumLine(item, true)),
    call('closeSheet'),
    call('k30Pop', 'item', item.id),
  );

/** Sails for the sunset leave one to two and a half hours before it: one does so in the next two. */
function sunsetIsNear(): boolean {
  const left = funSunTimes().sunset - townHours();
  return left > 1 && left < 4.5;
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
    ...(token && sunsetIsNear()
      ? [row(html`Sunset sail tonight`, html`${taken} of ${cap} seats taken`, call('k23Open', token))]
      : []),
    ...(during?.events ?? [])
      .filter(({ time }) => !time || isSoon(time))
      .map(({ title, time, venue }) =>
        row(wholeText(title), joined(mixedText(time), wholeText(venue)), call('k32Trip')),
      ),
  ];
}

/** What fits into the next two hours nearby. */
export async function k35Free(): Promise<void> {
  openSheet(
    html`${sheetHead(html`I’m free now`, {
      sub: html`What fits the next two hours from where you are · ${townClock()}`,
    })}<div id="k35f" ${tellsHour('k35Free')}>${greyLines()}${card(near().map(nearRow))}</div>`,
  );
  const place = $('k35f');
  const [on] = await Promise.all([today(), hoursRead()]);
  const rows = [...on, ...near().map(nearRow)];
  const nothing = k31From()
    ? html`Nothing begins near you in the next two hours.`
    : html`Turn on your location to see what is near you.`;
  draw(place, rows.length ? card(rows) : empty(nothing, false));
}

const card = (rows: Html[]): Html => (rows.length ? html`<div class="x-card">${rows}</div>` : nothing);
