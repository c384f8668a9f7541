import { tripsMoved } from '../../market/trips/other-trips';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { tell } from '../../server/requests/send-form';
import { dotted, type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { joined } from '../../shell/text/text';
import { k29T, serverText, wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { k27Up } from './coming-up';
import { k23M, k23Nice } from './days';
import { reloadSails } from './list';
import { k26Mine } from './my-seats';
import type { Sail, SailList } from './types';

/**
 * A paid seat is given up, or moves on, or its money comes back. Who may do it says the server; the practice town's rule
 * stands in its file of this name.
 */

/** Does one of these, says what the server said, and shows the seats as they are then. */
async function change(path: string, body: object, done: Html): Promise<void> {
  const still = staying();
  try {
    const answer = await oneTap<{ message?: string }>(path, body);
    if (!answer) return;
    tripsMoved();
    void k27Up();
    toast(answer.message ? html`${serverText(answer.message)}` : done, 4000);
    if (!still()) return;
    closeSheet('sheet2');
    void k26Mine();
  } catch (error) {
    tell(error);
  }
}

/** Gives up so many seats, or all of them; `amount` is what those have cost. */
export async function k26GiveUp(
  token: string,
  button?: HTMLElement,
  amount?: number,
  seats?: number,
): Promise<void> {
  const asks = dotted(html`Tap again to give it up`, amount && html`${k23M(amount)} comes back to you`);
  if (!sure(button, asks)) return;
  await change(`sails/${token}/giveup`, { seats }, html`Done`);
  await reloadSails();
}

export const k26Back = (token: string): Promise<void> => change(`sails/${token}/refund`, {}, html`Asked`);

export const k26Move = (token: string, to: string): Promise<void> =>
  change(`sails/${token}/move`, { to }, html`Moved. Your seat is secure on the new sail.`);

const left = (count: number): string => k29T('{1} [seat|seats] left', count);

const row = (from: string, sail: Sail): Html =>
  html`<li class="x-box so"><div><b>${k23Nice(sail.day)} · ${sail.at}</b><small>${joined(
    wholeText(sail.jetty),
    sail.captain,
    left(sail.left),
  )}</small></div><button class="btn" ${tap('k26Move', from, sail.token)}>Move here</button></li>`;

/** The sails to which paid seats can move. */
export async function k26Others(token: string): Promise<void> {
  const still = staying();
  try {
    const { sails } = await api<SailList>('GET', `sails/${token}/others`);
    if (!still()) return;
    openSheet(
      html`${sheetHead(html`Choose another sail`, {
        sub: html`Same kind and same price. Your payment moves with you.`,
      })}${
        sails.length
          ? html`<ul class="so-l">${sails.map(sail => row(token, sail))}</ul>`
          : html`<p class="sl-none">There is no other sail at this price right now.</p>`
      }<button class="link" ${tap('k26Back', token)}>${label('Money back|button')}</button>`,
      'sheet2',
    );
  } catch (error) {
    tell(error);
  }
}
