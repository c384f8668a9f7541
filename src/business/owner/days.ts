/*
 * Shows a calendar for one listing, where the owner closes and opens days. `v7Days` picks the
 * listing and draws the tool; a tap on a day runs `v7Day`, and "Later days" runs `laterDays`. Both
 * get the days from the server and draw the whole grid again from that answer, so nothing is
 * worked out on the phone. How far the grid reaches is kept in `ahead`, which the three share, and
 * `data-item` on the grid tells whose days are on the screen.
 */
import '../../shell/calendar/calendar.css';
import { DB } from '../../places/catalogue/db';
import type { CatalogueItem } from '../../places/types';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { dayIn, from, monthOfYear, nice, townDay } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { call, on, self, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { ownerTool, toolHead } from './tool';
import type { OpenDays } from './types';

/** On which days guests can book each listing. */

const AHEAD = 42;
/** A house that is to be painted in spring is closed today. */
let ahead = AHEAD;

/**
 * Items without a server id are left out, since the requests for days are addressed by that id.
 */
const listingsOf = (business: string): CatalogueItem[] =>
  DB.items.filter(({ srvId, shop }) => srvId && shop?.slug === business);

/** Opens the days of a listing, given by its server id; without one, of the first. */
export function v7Days(listing?: number | string, of = workedOn()): Promise<void> | void {
  const own = listingsOf(of);
  // The select hands over text, so "17" has to become 17. Without a listing the number is NaN,
  // which equals nothing, and the first listing is taken.
  const item = own.find(({ srvId }) => srvId === Number(listing)) ?? own[0];
  if (!item) return toast(html`Add a listing first`);
  const id = item.srvId!;
  // Opening the tool or changing the listing goes back to 42 days, however far the last calendar
  // had grown.
  ahead = AHEAD;
  return ownerTool<OpenDays>(
    call('v7Days', id),
    ofBusiness(of, `provider/items/${id}/days`),
    days =>
      html`${toolHead(of, '🗓', 'Days open')}${
        own.length > 1
          ? html`<label class="field">Listing<select ${on('change', 'v7Days', value, of)}>${own.map(
              one =>
                html`<option value="${one.srvId}" ${one === item && html`selected`}>${one.name}</option>`,
            )}</select></label>`
          : html`<h3>${item.name}</h3>`
      }<div id="v7G" class="cal-g" data-item="${id}">${grid(of, id, days)}</div><button class="link" ${tap('laterDays', of, id, self)}>Later days</button><p class="cal-k">${Object.values(
        STATES,
      ).map(
        ([name, look]) => html`<span><i class="${look}"></i>${label(name)}</span>`,
      )}</p><p class="mut">Tap a day to close or open it. Booked days can’t be closed here — talk to the guest first.</p>${
        days.shut?.some(day => day < townDay(AHEAD)) &&
        html`<p class="mut">On some days your whole business is closed. <button class="link" ${tap('studioOpen', of, 'bookings')}>Change that</button></p>`
      }`,
  );
}

/**
 * The name is read out and shown in the key; the look is the class that colours the day, empty for
 * an open one.
 */
const STATES: Record<'open' | 'closed' | 'booked', [name: Word, look: string]> = {
  open: ['open', ''],
  closed: ['closed', 'shut'],
  booked: ['booked', 'in'],
};

/**
 * A booking outweighs a closure: a day that is in both lists shows as booked. Booked days and days
 * on which the whole business is shut cannot be tapped; a day closed for this listing alone can.
 */
const grid = (of: string, id: number, { closed, booked, shut = [] }: OpenDays): Html =>
  html`${from(townDay(), ahead).map(day => {
    const isShut = shut.includes(day);
    const state = booked.includes(day) ? 'booked' : isShut || closed.includes(day) ? 'closed' : 'open';
    const [name, look] = STATES[state];
    // Weeks on, nobody knows any more whose Monday the 1st it is.
    const over = day.endsWith('-01')
      ? html`<b>${monthOfYear(Number(day.slice(5, 7)))}</b>`
      : dayIn(day, 'weekday');
    return html`<button class="${look}" aria-label="${nice(day)}: ${label(name)}" ${
      (state === 'booked' || isShut) && html`disabled`
    } ${tap('v7Day', of, id, day, state === 'open', self)}><small>${over}</small>${Number(day.slice(8))}</button>`;
  })}`;

/** Shows as many days more. */
export async function laterDays(of: string, id: number, button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, async () => {
    const days = await api<OpenDays>('GET', ofBusiness(of, `provider/items/${id}/days`));
    // Raised after the answer has come, so a failed request leaves the length as it was. One tap
    // makes 42 days 84, drawn anew from today.
    ahead += AHEAD;
    if ($('v7G')?.dataset.item === String(id)) draw($('v7G'), grid(of, id, days));
  });
}

/**
 * `closed` is the state wanted, not the present one: an open day sends true, a closed day false.
 */
export async function v7Day(
  of: string,
  id: number,
  date: string,
  closed: boolean,
  button: HTMLButtonElement,
): Promise<void> {
  await sendOnce(button, async () => {
    const days = await api<OpenDays>('POST', ofBusiness(of, `provider/items/${id}/days`), { date, closed });
    // By then another listing may be shown.
    if ($('v7G')?.dataset.item === String(id)) draw($('v7G'), grid(of, id, days));
  });
}
