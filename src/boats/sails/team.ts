import type { RefundState, SailRefund, SailRefunds } from './types';
import './sails.css';
import type { LastAt } from '../../server/account/desks';
import { answeredFirst } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { sendOnce, tell } from '../../server/requests/send-form';
import { moment, townTime } from '../../shell/calendar/dates';
import { copied } from '../../shell/copy';
import { type Html, html } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { notLoaded, sheetHead } from '../../shell/parts/parts';
import { greyLines } from '../../shell/parts/skeleton';
import { sure } from '../../shell/parts/sure';
import { k26Undo } from '../../shell/parts/undo-bar';
import { closeSheet, isOpen, openSheet } from '../../shell/sheets/sheets';
import { whileShown } from '../../shell/sheets/while-shown';
import { money0 } from '../../shell/text/money';
import { mixedText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { seatsText } from '../taxi/ride-words';
import { reloadSails } from './list';

/** What the team does when a sail does not go. */

/** It was the wrong one, or the wind has gone: whoever heard that it is off hears this, too. */
export const sailsAfterAll = (token: string, button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, async () => {
    await api('POST', `admin/sails/${token}/on`);
    toast(html`The guests are told`);
    await reloadSails();
    closeSheet('sheet2');
  });

export async function k26Off(token: string, why: 'weather' | 'team'): Promise<void> {
  try {
    const { to_refund: guests } = await api<{ to_refund: number }>('POST', `admin/sails/${token}/off`, {
      why,
    });
    if (guests === 1) toast(html`Taken off. 1 guest offered another sail or money back.`, 4000);
    else if (guests) toast(html`Taken off. ${guests} guests offered another sail or money back.`, 4000);
    else toast(html`Taken off`);
    await reloadSails();
    closeSheet('sheet2');
    closeSheet();
  } catch (error) {
    tell(error);
  }
}

const BEHIND: Record<RefundState, (refund: SailRefund) => Html> = {
  due: ({ id, by }) =>
    by
      ? html`<small><b>${by} is sending this now</b></small>`
      : html`<button class="btn" ${tap('k26Sent', id, self)}>Sent</button>`,
  offer: () => html`<small>Choosing</small>`,
  done: () => html`<small class="good">Sent</small>`,
};

/** Whoever copies the number is about to send the money: the others read so. */
const number = ({ id, phone = '', state, by, last }: SailRefund): Html =>
  state === 'due' && !by && /\d/.test(phone)
    ? html`<button class="link" ${tap('sendsMoney', id, phone, last !== undefined, self)}>${html`Copy ${phone}`}</button>`
    : html`${phone || html`no number`}`;

/** Whoever sends the money reads whether it comes out of somebody's next payout, or has to come from them first. */
const paidAlready = ({ name, lacks }: NonNullable<SailRefund['had']>): Html =>
  lacks
    ? html`${name} was paid for it already, and has ${money0(lacks)} too much: ask for it`
    : html`${name} was paid for it already: it comes off their next payout`;

/** It may have been sent long ago, and only "Sent" was never tapped. */
const begun = ({ by, at }: LastAt): Html =>
  html`<small><b>${by} has begun to send this: ${moment(townTime(at))}. Was it sent?</b></small>`;

const row = (refund: SailRefund): Html => {
  const { id, who, amount, sail, seats, receipt, state, had, by, last } = refund;
  return html`<li class="x-box so" data-code="${id}"><div><b>${who && html`${who} · `}${money0(amount)}</b><small>${mixedText(sail)}${seats && html` · ${seatsText(seats)}`}</small><small>${number(
    refund,
  )}${receipt && html` · ${html`paid with ${receipt}`}`}</small>${had && html`<small><b>${paidAlready(had)}</b></small>`}${!by && last && begun(last)}</div>${BEHIND[state](refund)}</li>`;
};

export async function sendsMoney(
  id: number,
  phone: string,
  isBegun: boolean,
  button: HTMLElement,
): Promise<void> {
  if (isBegun && !sure(button, 'Tap again: it was not sent')) return;
  const copies = copied(phone, html`Copied`);
  try {
    const { by } = await api<{ by?: string }>('POST', `team/waits/refunds/${id}`, {});
    const isCopied = await copies;
    if (by || isCopied)
      toast(
        by ? html`${by} is sending this now` : html`Copied: your colleagues read that you are sending it`,
        4000,
      );
    await k26Refunds();
  } catch (error) {
    // "Copied" would take the place of what went wrong.
    await copies;
    tell(error);
  }
}

const SENT = 20;

function list({ refunds, due_kes, mode }: SailRefunds): Html {
  const [due, offer, done] = (['due', 'offer', 'done'] as const).map(state =>
    refunds.filter(refund => refund.state === state),
  );
  const rows = (some: SailRefund[]): Html => html`<ul class="so-l">${some.map(row)}</ul>`;
  return html`${
    mode === 'mock' &&
    html`<p class="mut">Payments are in test mode: these are test seats, no money moved.</p>`
  }<h3>To send: ${money0(due_kes)}</h3>${due!.length ? rows(due!) : html`<p class="sl-none">Nothing to send right now.</p>`}${
    offer!.length > 0 && html`<h3>Guests still choosing</h3>${rows(offer!)}`
  }${done!.length > 0 && html`<h3>Sent</h3>${rows(done!.slice(0, SENT))}`}`;
}

/** The team's list of money to send back, whatever it was paid for. */
export async function k26Refunds(): Promise<void> {
  if (!isOpen('sheet') || !$('k26r'))
    openSheet(
      html`${sheetHead(html`Money to send back`, {
        sub: html`The app does not send money. Send each one by M-Pesa to the number shown, then tap Sent.`,
      })}<div id="k26r">${greyLines()}</div>`,
    );
  // Two of the team must not send the same money: the open list knows what the other has sent.
  whileShown('k26r', refundsAgain);
  try {
    shown = list(await readRefunds());
    draw($('k26r'), shown);
  } catch (error) {
    draw($('k26r'), notLoaded(error));
  }
}

const readRefunds = (): Promise<SailRefunds> => api<SailRefunds>('GET', 'admin/sails/refunds');

let shown: Html | undefined;

/** A button that asks goes on asking while nothing has changed. */
async function refundsAgain(): Promise<void> {
  const now = await readRefunds().then(list, () => shown);
  if (now?.text === shown?.text) return;
  shown = now;
  draw($('k26r'), now!);
}

export async function k26Sent(id: number, button?: HTMLElement): Promise<void> {
  if (!sure(button, 'Tap again')) return;
  if (await saySent(id, true)) k26Undo(html`Marked as sent`, () => void saySent(id, false));
}

/** Says that this money was sent, or that it was not, and gives whether that was taken. */
async function saySent(id: number, sent: boolean): Promise<boolean> {
  try {
    const taken = await api('POST', `admin/sails/refunds/${id}`, { sent }).then(
      () => true,
      error => answeredFirst(error) ?? false,
    );
    await k26Refunds();
    return taken;
  } catch (error) {
    tell(error);
    return false;
  }
}
