import './chat.css';
import { LETTERS } from '../../places/limits';
import { needAccount, needName } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { v310Flush } from '../../server/requests/resend';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { wait } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { countBadge } from '../../shell/parts/count-badge';
import { fieldError, typed } from '../../shell/parts/form';
import { empty, notLoaded, officeMark, sheetHead } from '../../shell/parts/parts';
import { openWaiting } from '../../shell/sheets/sheet-stack';
import { closeSheet, openSheet, stillOpen } from '../../shell/sheets/sheets';
import { xOffline } from '../../shell/toast';
import { k30Av } from '../feed/card';
import type { ChatThread } from '../types';
import { chatOpen } from './chat';
import { type Said, sayThere, toSay, waitingFor } from './state';

/** The first message to a business, and all chats of a person. */

// ---- the first message ----

/** With `words` the letter begins: which booking it is about, and what is wished. */
export function chatStart(slug: string, name: string, words = ''): void {
  if (!SV.on) return void xOffline();
  if (!needName(call('chatStart', slug, name, words))) return;
  writeTo(
    { shop: slug, name },
    html`Ask about dates, prices, food, a pickup… They answer here — your phone number stays private.`,
    html`placeholder="Habari! Is there space for 2 on Saturday?"`,
    words,
  );
}

/** A business writes to the guest of a booking, who has perhaps asked something with it. */
export const chatGuest = (order: string, name: string): void => writeTo({ order, name });

const writeTo = (to: To, sub?: Html, more?: Html, words = ''): void =>
  openSheet(
    html`${sheetHead(html`💬 Message ${to.name}`, { sub })}<form novalidate ${on(
      'submit',
      'chatFirst',
      to,
      self,
    )}><label class="field">Your message<textarea id="chFirst" name="body" rows="3" maxlength="${LETTERS.message}" ${more}>${words}</textarea></label><button id="chGo" class="btn gold wide">Send</button></form>`,
    'sheet2',
  );

/** A business, or the guest of an order. */
interface To {
  shop?: string;
  order?: string;
  name: string;
}

/** A first message that waits for a signal. */
type First = Said & To;

/** Sends it and opens its chat; one that waits on the phone stands among the chats. */
export function chatFirst(to: To, form: HTMLFormElement): Promise<void> | void {
  const body = typed(form, 'body');
  if (!body) return fieldError(form, 'body', 'Write a message');
  return sendForm(form, 'body', async () => {
    const first: First = { ...to, ...toSay('chats', body) };
    const { id } = await sayThere<{ id?: number }>('chats', first);
    closeSheet('sheet2');
    void (id ? chatOpen(id) : chatList());
  });
}

// ---- the list ----

function row({ id, pic, with: name, official, as_biz, shop_name, last, unread }: ChatThread): Html {
  return html`<button class="x-row ch-r" ${tap('chatOpen', id)}>${k30Av({ avatar: pic, name })}<span class="x-row-t"><b class="no-sw">${
    name || html`Guest`
  }${officeMark(official)}${as_biz && html`<i> · ${html`for ${shop_name}`}</i>`}</b><small class="no-sw">${last}</small></span>${countBadge(unread)}</button>`;
}

const waitingRow = ({ name = '', body }: First): Html =>
  html`<article class="x-row ch-r">${k30Av({ avatar: '', name })}<span class="x-row-t"><b class="no-sw">${name}</b><small class="no-sw">${body}</small><small>Waits for signal</small></span></article>`;

const none = (): Html => empty(html`No messages yet. Open a business and tap 💬 Message.`);

async function content(): Promise<Html> {
  if (waitingFor('chats').length) await v310Flush();
  const chats = await api<ChatThread[]>('GET', 'chats').catch((error: Error) => error);
  const rows = [
    ...waitingFor<First>('chats').map(waitingRow),
    ...(chats instanceof Error ? [] : chats.map(row)),
  ];
  return html`<div id="chL">${sheetHead(html`💬 Messages`)}${rows.length > 0 && html`<div class="x-card">${rows}</div>`}${
    chats instanceof Error ? notLoaded(chats) : !rows.length && none()
  }</div>`;
}

export async function chatList(): Promise<void> {
  if (!needAccount(call('chatList'))) return;
  const loading = openWaiting();
  const list = await content();
  if (!stillOpen(loading)) return;
  openSheet(list);
  void untilSent();
}

const LOOK = 2000;

/** A first message that waits becomes a chat under the eyes of whoever waits with it. */
async function untilSent(): Promise<void> {
  if (!waitingFor('chats').length) return;
  const list = $('chL')!;
  while (waitingFor('chats').length && stillOpen(list)) await wait(LOOK);
  if (stillOpen(list)) await chatListAgain();
}

/** Whoever comes back to the list has read a chat meanwhile. */
export const chatListAgain = async (): Promise<void> => redraw($('chL'), await content());
