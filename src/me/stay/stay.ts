import './stay.css';
import { unitText } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { webBase } from '../../places/sharing/links';
import { needAccount } from '../../server/account/need-account';
import { openExt } from '../../server/link/outside';
import { inTime } from '../../server/requests/answer';
import { api, type RequestExtras } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { SV } from '../../server/state';
import { nice, townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { empty, sheetHead } from '../../shell/parts/parts';
import { closeSheet, isOpen, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { toast } from '../../shell/toast';
import { drawAgain } from '../../shell/views/draw-again';
import { V313 } from './state';
import type { CurrentStay, RoomMenuItem } from './types';

/** The house that the guest lives in now: checking in, and what it brings to the room. */

/** Reads it once for each sign-in; its row stands on the Me tab from then on. */
export async function v313Stay(): Promise<void> {
  if (!SV.on || !SV.user || V313.now) return;
  if ((await readStay())?.stay) drawAgain('mimi', call('renderMimi'));
}

async function readStay(code = '', fresh?: RequestExtras): Promise<CurrentStay | undefined> {
  const by = SV.token;
  const answer = await api<CurrentStay>('GET', pathOf(code), undefined, fresh).catch(() => undefined);
  return answer && by === SV.token ? known(answer, code) : undefined;
}

const pathOf = (code: string): string => `me/stay${code && `?code=${code}`}`;

/** The Me tab tells of one house: with two at once, the other one stands on its own sheet alone. */
function known(answer: CurrentStay, code: string): CurrentStay {
  if (!code || code === V313.now?.stay?.code) V313.now = answer;
  return answer;
}

/** The house in which the person stays now; with two at once, the one of that booking. */
export async function v313StaySheet(code = ''): Promise<void> {
  if (!needAccount(call('v313StaySheet', code))) return;
  const { now } = V313;
  if (now && (!code || code === now.stay?.code)) openSheet(sheet(now));
  else await openPage<CurrentStay>(pathOf(code), answer => sheet(known(answer, code)));
  document.addEventListener('visibilitychange', lookAgain);
  lookAgain();
}

/** Whoever checks in does it in the browser, and comes back to this sheet. */
function lookAgain(): void {
  const open = (): HTMLElement | null => (isOpen('sheet') ? $('v313') : null);
  const code = open()?.dataset.code;
  if (code === undefined) document.removeEventListener('visibilitychange', lookAgain);
  else if (!document.hidden)
    void readStay(code, inTime()).then(
      stay => stay && open()?.dataset.code === code && redraw(open(), sheet(stay)),
    );
}

function sheet({ stay, menu = [], checked_in }: CurrentStay): Html {
  if (!stay)
    return html`<div id="v313" data-code="">${empty(
      html`While you live in a house that you booked here, it stands here with what it brings to your room.`,
      html`<button class="btn" ${tap(call('closeSheet'), call('v42Trips', 0))}>My trips</button>`,
    )}</div>`;
  const { place, room, to, code } = stay;
  return html`<div id="v313" data-code="${code}">${sheetHead(place, {
    sub: html`${room} · until ${nice(to)} · booking ${code}`,
  })}${
    checked_in
      ? html`<p class="good">✓ You have checked in online.</p>`
      : html`<button class="btn gold wide" ${tap('openExt', `${webBase()}/trips/?ci=${code}`)}>Check in online</button>`
  }<div class="x-stack"><button class="btn" ${tap('openOrder', code)}>How to find it</button></div>${
    menu.length
      ? html`<h3>To your room</h3><div class="x-card">${menu.map(one => row(one, code))}</div>`
      : html`<p class="mut">Your host has not added room orders yet — message them from My trips.</p>`
  }</div>`;
}

const row = ({ id, title, price, unit }: RoomMenuItem, code: string): Html =>
  html`<div class="x-row"><span class="x-row-t"><b>${title}</b><small>${money(price)} ${unitText(unit)}</small></span><button class="btn gold" ${tap(
    'v313Order',
    id,
    code,
  )}>Order</button></div>`;

/** Puts something into the cart, for today and for the room; what the phone doesn't know has a page of its own. */
export async function v313Order(id: number, code: string): Promise<void> {
  const item = v30Item(id);
  if (!item) return openExt(`${webBase()}/i/${id}`);
  await run(call('v42CartAdd', item, 1, townDay(), `To my room · booking ${code}`));
  closeSheet();
  toast(html`Added to your cart`);
}
