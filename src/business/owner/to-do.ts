import './to-do.css';
import { daySheet, promisedList } from '../../places/orders/promised';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { shopMay } from '../../server/account/rights';
import { ifTold } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { hourOf, momentOf, townDay, townTime } from '../../shell/calendar/dates';
import type { Block } from '../../shell/explore/explore-sheet';
import { type Html, html } from '../../shell/markup';
import { type Action, call, run, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty, sheetHead } from '../../shell/parts/parts';
import { mixedText, serverText } from '../../shell/text/words';
import { notOnSale } from '../first-listing';
import type { ToDo } from './extras-types';
import { ownerTool } from './tool';
import type { DaySheet } from './types';

/** What waits in a business today. */

/** Where each kind of thing is done; any other is only told. */
const ACTIONS: Record<string, (of: string) => Action> = {
  bookings: of => call('stuBooking', of),
  stock: of => call('qzwStock', of),
  papers: of => call('qzwPapers', of),
  fleet: of => call('qzwFleet', of),
  pay: of => call('studioOpen', of, 'pay'),
  questions: of => call('v311Dash', 'questions', of),
  messages: () => call('chatList'),
  kitchen: () => call('v346Kitchen', 'orders'),
};

const LISTED = 5;

/** Here guests speak. */
const SAID = ['messages', 'questions', 'kitchen'];

type Today = ToDo & { promised?: DaySheet };

/** What waits, and all that is promised for today; a town that does not tell that still says what waits. */
async function today(of: string): Promise<Today> {
  const [toDo, promised] = await Promise.all([
    api<ToDo>('GET', ofBusiness(of, 'provider/todo')),
    ifTold(api<DaySheet>('GET', daySheet(of))),
  ]);
  return { ...toDo, promised };
}

const page = (of: string, day: Today): Html =>
  html`${sheetHead(html`To do today`, { sub: day.business })}<div id="tdL" data-of="${of}">${list(of, day)}</div>`;

/**
 * By their time: what is late, what is for today, and what can wait. What still needs a yes, or has to be packed, is no
 * promise: it stands with what waits.
 */
function list(of: string, { all_clear, items, promised }: Today): Html {
  const agreed =
    promised?.list.filter(
      ({ status, code, packed }) =>
        status !== 'requested' && packed !== false && !items.some(one => one.code && one.code === code),
    ) ?? [];
  const tomorrow = townDay(1);
  const now = items.filter(({ at }) => at && at < tomorrow);
  const later = items.filter(({ at }) => at && at >= tomorrow);
  const besides = items.filter(({ at }) => !at);
  return html`${now.length > 0 && html`<h3>Somebody waits for this</h3>${waitingList(now)}`}${
    agreed.length > 0 && html`<h3>Promised for today</h3>${promisedList(agreed, of)}`
  }${later.length > 0 && html`<h3>Later</h3>${waitingList(later)}`}${
    besides.length > 0 && html`<h3>To answer and to see to</h3>${besides.map(one => item(of, one))}`
  }${all_clear && clear(of)}`;
}

const waitingList = (items: Item[]): Html => html`<ol class="pr-l">${items.map(waiting)}</ol>`;

/** Its hour first, and a tap on it leads to where it is done. */
function waiting({ title, list, at = '', link = '' }: Item): Html {
  const isLate = at < townTime();
  const when = hourOf(momentOf(at));
  return html`<li><button ${tap('v38Go', link)}><small><b class="${isLate && 'bad'}">${isLate ? html`Late: ${when}` : when}</b></small><b>${serverText(title)}</b>${list.map(one => html`<small>${mixedText(one)}</small>`)}</button><span class="x-row-go" aria-hidden="true">›</span></li>`;
}

function clear(of: string): Html {
  const lead = notOnSale(of);
  const text = html`✓ Nothing waiting. Have a good day.`;
  return lead ? empty(text, lead) : html`<p class="x-text">${text}</p>`;
}

type Item = ToDo['items'][number];

function item(of: string, { title, go, list }: Item): Html {
  const action = ACTIONS[go]?.(of);
  const name = html`<b>${serverText(title)}</b>`;
  return html`<section class="x-card td">${
    action
      ? html`<button class="x-row" ${tap(call('closeSheet'), action)}><span class="x-row-t">${name}</span><span class="x-row-go" aria-hidden="true">›</span></button>`
      : html`<p class="x-row">${name}</p>`
  }<ul>${list.slice(0, LISTED).map(one => html`<li>${SAID.includes(go) ? one : mixedText(one)}</li>`)}</ul></section>`;
}

export const v331Today = (of = workedOn()): Promise<void> | void =>
  ownerTool(
    call('v331Today'),
    () => today(of),
    day => page(of, day),
  );

/** Whoever comes back to the list finds only what still waits. */
export async function showToDoAgain(): Promise<void> {
  const of = $('tdL')?.dataset.of ?? '';
  const day = await today(of).catch(() => undefined);
  if (day) draw($('tdL'), list(of, day));
}

/** Lets the page stand before its count is asked for, ms. */
const SETTLES = 300;

/** The first thing on the page of a business. */
export function toDoToday(blocks: Block[], business: boolean): Block[] | undefined {
  if (!business || !SV.on || !SV.user || !shopMay('bookings')) return undefined;
  setTimeout(() => void run(call('v331TodayBadge')), SETTLES);
  const markup = html`<button id="tdB" class="x-new" ${tap('v331Today')}><span><b>To do today</b><small>Bookings to answer, stock, papers, questions, messages</small></span><em id="tdN"></em></button>`;
  const at = blocks.findIndex(({ name }) => name === 'add a listing');
  return blocks.toSpliced(at, 0, { name: 'to do today', markup });
}

/** Counts on its row what an owner has to do today. */
export async function v331TodayBadge(): Promise<void> {
  if (!$('tdN')) return;
  const { items } = await api<ToDo>('GET', ofBusiness(workedOn(), 'provider/todo')).catch(() => ({
    items: undefined,
  }));
  if (!items) return;
  const count = items.reduce((sum, { n }) => sum + n, 0);
  draw($('tdN'), html`${count || '✓'}`);
  $('tdN')?.classList.toggle('on', count > 0);
}
