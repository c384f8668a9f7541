import '../../shell/parts/bubble.css';
import './chat.css';
import { LETTERS } from '../../places/limits';
import { writer } from '../../server/account/person';
import { copyKey, keepOfflineCopy } from '../../server/copies/offline-copies';
import { inTime, isUnclear } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { v310Flush } from '../../server/requests/resend';
import { tell } from '../../server/requests/send-form';
import { trBtn } from '../../server/translate-button';
import { whenNear } from '../../shell/ahead';
import { moment } from '../../shell/calendar/dates';
import { wait } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, insert, say } from '../../shell/page';
import { input, typed } from '../../shell/parts/form';
import { officeMark, sheetHead } from '../../shell/parts/parts';
import { shownPart, stillOpen } from '../../shell/sheets/sheets';
import { formReturns, formSent, putIn } from '../../shell/sheets/unsent';
import { k29T } from '../../shell/text/words';
import type { Chat, ChatMessage } from '../types';
import { CH, pathOf, sayThere, toSay, type Unseen, unseen, waitingFor } from './state';

/** One conversation between a guest and a business. */

// ---- what it shows ----

const PAY = /\s*\[pay:(PR[A-Z\d]+)\]$/;

/** Others see by its side who speaks. */
const speaker = (name?: string): Html => html`<b class="unseen">${name ?? html`You`}</b>`;

/** What people wrote stays as it is; a request for a payment has its button below it. */
function message(chat: number, who: string, { body, at, mine }: ChatMessage): Html {
  const asked = PAY.exec(body)?.[1];
  return html`<li class="bubble ch-m ${mine && 'me'}" data-tr>${speaker(mine ? undefined : who)}<p class="tr-src no-sw" dir="auto">${body.replace(PAY, '')}</p>${
    asked && html`<button class="btn ${!mine && 'gold'}" ${tap('v3PayReq', asked, chat)}>💳 Open</button>`
  }<footer><small>${moment(at)}</small>${!mine && trBtn()}</footer></li>`;
}

const onItsWay = ({ body, waits, why }: Unseen): Html =>
  html`<li class="bubble ch-m me ch-w">${speaker()}<p class="no-sw" dir="auto">${body}</p><footer><small>${
    why ? html`Not taken: ${why}` : waits ? html`Waits for signal` : html`Sending…`
  }</small></footer></li>`;

function sheet(chat: number, { with: name, official, as_biz, shop }: Chat): Html {
  const toShop = html`<button class="btn" ${tap(call('closeSheet'), call('openShop', shop))}>Shop</button>`;
  return html`<div id="chS" class="ch">${sheetHead(html`💬 ${name || html`Guest`}${officeMark(official)}`, {
    tools: !as_biz && toShop,
  })}<ol id="chMsgs" class="ch-msgs" data-chat="${chat}" data-with="${name}" tabindex="0" aria-label="Messages"><li class="ch-0">Say habari 👋</li></ol><form class="ch-in" novalidate ${on(
    'submit',
    'chatSend',
    chat,
    self,
  )}><input id="chTxt" name="body" aria-label="Message" maxlength="${LETTERS.message}" autocomplete="off" enterkeyhint="send" placeholder="Write a message…"><button class="btn gold">Send</button></form>${
    as_biz && html`<button class="btn wide" ${tap('v3AskPay', chat)}>💳 Ask for a payment</button>`
  }<small class="mut">Keep payments on Marhalo Zandrel (M-Pesa in the app) — never send money to a number someone gives you in a chat.</small></div>`;
}

const boxOf = (chat: number): HTMLElement | false => {
  const box = $('chMsgs');
  return box?.dataset.chat === String(chat) && stillOpen(box) && box;
};

/** Closer to the end than this, somebody reads the newest, px. */
const AT_END = 30;

/** Adds what is new below what stands there; whoever reads further up is not disturbed. */
function show(chat: number, ownWords = false): void {
  const box = boxOf(chat);
  if (!box) return;
  const { from, messages } = CH.known.get(chat)!;
  const end = from + messages.length;
  box.dataset.from ??= String(from);
  const drawn = Number(box.dataset.n ?? from);
  const fresh = messages.slice(Math.max(0, drawn - from));
  const own = unseen(chat, messages);
  const marks = own.map(({ ref, waits, why }) => `${ref}${waits}${why}`).join();
  if (!fresh.length && marks === (box.dataset.own ?? '')) return;
  const follows = ownWords || box.scrollHeight - box.scrollTop - box.clientHeight < AT_END;
  const who = box.dataset.with || k29T('Guest');
  const opens = !box.querySelector('[data-tr]');
  for (const old of box.querySelectorAll('.ch-w, .ch-0')) old.remove();
  insert(box, 'append', html`${fresh.map(one => message(chat, who, one))}${own.map(onItsWay)}`);
  Object.assign(box.dataset, { n: Math.max(end, drawn), own: marks });
  // What stood there when the chat was opened is read, not told.
  if (!opens) for (const { mine, body } of fresh) if (!mine) say(html`${who}: ${body.replace(PAY, '')}`);
  if (follows) box.scrollTop = box.scrollHeight;
}

// ---- reading ----

/** The latest messages come first. */
const PAGE = 50;
const latest = (chat: number): string => `${pathOf(chat)}?limit=${PAGE}`;

export async function chatOpen(chat: number): Promise<void> {
  await openPage(
    async () => {
      const read = await api<Chat>('GET', latest(chat));
      CH.known.set(chat, { from: 0, ...read });
      arrived(read);
      return read;
    },
    read => sheet(chat, read),
  );
  show(chat, true);
  goUp(chat);
  void run(call('v38Load', true));
  void follow(chat);
}

/** A chat that back has brought back goes on. */
export function chatAgain(): void {
  const box = $('chMsgs')!;
  const chat = Number(box.dataset.chat);
  box.scrollTop = box.scrollHeight;
  goUp(chat);
  void readOn(chat);
  void follow(chat);
}

const EVERY = 8000;

/** Looks for news while the chat is open and in view, however often the signal is lost. */
async function follow(chat: number): Promise<void> {
  const box = boxOf(chat);
  while (box && boxOf(chat) === box) {
    await wait(EVERY);
    if (!document.hidden && boxOf(chat) === box) await readOn(chat);
  }
}

/** Reads what has been written since; without signal what stands there still holds. */
async function readOn(chat: number): Promise<void> {
  if (waitingFor(pathOf(chat)).length) await v310Flush();
  const { from, messages } = CH.known.get(chat)!;
  const news = `${pathOf(chat)}?from=${from + messages.length}`;
  const read = await api<Chat>('GET', news, undefined, inTime()).catch(() => undefined);
  if (read) {
    learn(chat, read);
    arrived(read);
  }
  show(chat);
}

/** What is read back is no longer on its way. */
function arrived({ messages }: Chat): void {
  CH.sent = CH.sent.filter(({ ref }) => !messages.some(one => one.ref === ref));
}

/** What waited on the phone has gone out: it stands among the messages at once. */
export function chatNews(): void {
  const box = shownPart('chMsgs');
  if (box && !document.hidden) void readOn(Number(box.dataset.chat));
}

/** Puts what is new to what is known, and keeps the latest: with them the chat opens without signal. */
function learn(chat: number, { from: start = 0, messages: news, ...read }: Chat): void {
  const { from, messages } = CH.known.get(chat)!;
  const all = [...messages.slice(0, Math.max(0, start - from)), ...news];
  const known = { from: Math.min(start, from), messages: all };
  CH.known.set(chat, known);
  const copy = copyKey(latest(chat));
  if (copy && news.length) keepOfflineCopy(copy, { ...read, ...known });
}

/** Older messages are asked for when the first that stands there is so near, px. */
const NEAR = 600;

/** The chat goes on upwards, while there is more. */
function goUp(chat: number): void {
  const box = boxOf(chat);
  if (!box || !Number(box.dataset.from)) return;
  whenNear(box, NEAR, () => void older(chat, box)).observe(box.querySelector('[data-tr]')!);
}

async function older(chat: number, box: HTMLElement): Promise<void> {
  const path = `${latest(chat)}&before=${box.dataset.from}`;
  const read = await api<Chat>('GET', path).catch(() => undefined);
  // Without signal it is tried again when somebody scrolls on.
  if (!read) return box.addEventListener('scroll', () => goUp(chat), { once: true });
  const below = box.scrollHeight - box.scrollTop;
  const who = box.dataset.with || k29T('Guest');
  insert(box, 'prepend', html`${read.messages.map(one => message(chat, who, one))}`);
  box.dataset.from = String(read.from ?? 0);
  box.scrollTop = box.scrollHeight - below;
  goUp(chat);
}

// ---- writing ----

export async function chatSend(chat: number, form: HTMLFormElement): Promise<void> {
  const body = typed(form, 'body');
  const field = input(form, 'body');
  field.focus();
  if (!body) return;
  const said = toSay(pathOf(chat), body);
  const sent = { ...said, chat, who: writer() };
  field.value = '';
  // It stands among the messages from now on, also while it waits for a signal.
  formSent(form);
  CH.sent.push(sent);
  show(chat, true);
  try {
    await sayThere(pathOf(chat), said);
    await readOn(chat);
  } catch (error) {
    CH.sent = CH.sent.filter(one => one !== sent);
    putIn(field, field.value || body);
    formReturns(form, isUnclear(error));
    show(chat);
    tell(error);
  }
}
