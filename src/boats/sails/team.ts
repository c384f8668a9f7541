import type { RefundState, SailRefund, SailRefunds } from './types';
import './sails.css';
import { answeredFirst } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { notLoaded, sheetHead } from '../../shell/parts/parts';
import { greyLines } from '../../shell/parts/skeleton';
import { sure } from '../../shell/parts/sure';
import { closeSheet, isOpen, openSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { mixedText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { seatsText } from '../taxi/ride-words';
import { reloadSails } from './list';

/** What the team does when a sail does not go. */

export async function k26Off(token: string, why: 'weather' | 'team', button?: HTMLElement): Promise<void> {
  if (!sure(button, 'Tap again: guests will be told')) return;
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

const BEHIND: Record<RefundState, (id: number) => Html> = {
  due: id => html`<button class="btn" ${tap('k26Sent', id, self)}>Sent</button>`,
  offer: () => html`<small>Choosing</small>`,
  done: () => html`<small class="good">Sent</small>`,
};

const row = ({ id, who, amount, sail, seats, phone, receipt, state }: SailRefund): Html =>
  html`<li class="so"><div><b>${who && html`${who} · `}${money0(amount)}</b><small>${mixedText(sail)}${seats && html` · ${seatsText(seats)}`}</small><small>${
    phone || html`no number`
  }${receipt && html` · ${html`paid with ${receipt}`}`}</small></div>${BEHIND[state](id)}</li>`;

const SENT = 20;

function list({ refunds, due_kes, mode }: SailRefunds): Html {
  const [due, offer, done] = (['due', 'offer', 'done'] as const).map(state =>
    refunds.filter(refund => refund.state === state),
  );
  const rows = (some: SailRefund[]): Html => html`<ul class="so-l">${some.map(row)}</ul>`;
  const [ofSails, others] = [true, false].map(isSail => due!.filter(({ seats }) => !seats !== isSail));
  return html`${
    mode === 'mock' &&
    html`<p class="mut">Payments are in test mode: these are test seats, no money moved.</p>`
  }<h3>To send: ${money0(due_kes)}</h3>${due!.length ? rows(ofSails!) : html`<p class="sl-none">Nothing to send right now.</p>`}${
    others!.length > 0 && html`<h3>Other money to send back</h3>${rows(others!)}`
  }${
    offer!.length > 0 && html`<h3>Guests still choosing</h3>${rows(offer!)}`
  }${done!.length > 0 && html`<h3>Sent</h3>${rows(done!.slice(0, SENT))}`}`;
}

/** The team's list of sail money to send back. */
export async function k26Refunds(): Promise<void> {
  if (!isOpen('sheet') || !$('k26r'))
    openSheet(
      html`${sheetHead(html`Sail money to send back`, {
        sub: html`The app does not send money. Send each one by M-Pesa to the number shown, then tap Sent.`,
      })}<div id="k26r">${greyLines()}</div>`,
    );
  follow();
  try {
    shown = list(await readRefunds());
    draw($('k26r'), shown);
  } catch (error) {
    draw($('k26r'), notLoaded(error));
  }
}

const readRefunds = (): Promise<SailRefunds> => api<SailRefunds>('GET', 'admin/sails/refunds');

const EVERY = 10_000;
let following = false;
let shown: Html | undefined;

/** Two of the team must not send the same money: the open list knows what the other has sent. */
function follow(): void {
  if (following) return;
  following = true;
  const again = async (): Promise<void> => {
    if (document.hidden || !isOpen('sheet') || !$('k26r')) return;
    const now = await readRefunds().then(list, () => shown);
    // A button that asks goes on asking while nothing has changed.
    if (now?.text === shown?.text) return;
    shown = now;
    draw($('k26r'), now!);
  };
  setInterval(again, EVERY);
  document.addEventListener('visibilitychange', again);
}

export async function k26Sent(id: number, button?: HTMLElement): Promise<void> {
  if (!sure(button, 'Tap again')) return;
  try {
    await api('POST', `admin/sails/refunds/${id}`, {}).catch(answeredFirst);
    await k26Refunds();
  } catch (error) {
    tell(error);
  }
}
