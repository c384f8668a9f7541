/*
 * Shows a guest's prepaid cards and lets them get a new one or top one up by M-Pesa. The card data
 * is not kept between calls: the first opening and each later refresh read it from the server and
 * build the same sheet from it. The top-up form lies on a second sheet, so the cards stay open
 * beneath it. A real M-Pesa payment is followed after that form has closed, and the cards are read
 * again once its end is known.
 */
import './card.css';
import type { Payment } from '../../market/types';
import { LEAST_KES } from '../../places/limits';
import { isMpesa, NO_MPESA, ownNumber } from '../../server/account/mpesa-number';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { followMoney } from '../../server/requests/payment-end';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { field, fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { qrCode } from '../../shell/parts/qr-code';
import { closeSheetOf, isOpen, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { grouped } from '../../shell/text/text';
import { serverText, wholeText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import type { CardMove, PrepaidCard } from './types';

/** The Marhalo card: money for visitors without M-Pesa. Its code shows without signal too. */

interface Cards {
  /** New ones can be had. */
  on: boolean;
  cards: PrepaidCard[];
}

/**
 * The two requests run one after the other, and a failure of either rejects the whole read.
 * v321Card leaves that to openPage, while cardsAgain catches it.
 */
const readCards = async (): Promise<Cards> => {
  const { on } = await api<{ on: boolean }>('GET', 'qcard/info');
  return { on, cards: await api<PrepaidCard[]>('GET', 'me/qcards') };
};

/**
 * The server lists the newest first, so cutting the list at five keeps the latest ones.
 */
const MOVES = 5;

/**
 * The year and anything after the minutes are cut off: "2031-04-09 14:20" becomes "04-09 14:20".
 * Only amounts above zero get a plus sign here, and a missing note counts as empty text.
 */
const move = ({ created_at, amount, note = '' }: CardMove): Html =>
  html`<li><span>${created_at.slice(5, 16)} · ${wholeText(note)}</span><b>${amount > 0 && '+'}${money(amount)}</b></li>`;

const card = ({ code, status, balance, tx }: PrepaidCard): Html =>
  html`<section class="mc"><div class="mc-c">${qrCode(code)}<div><b>${code}</b><small>${serverText(status)}</small><strong>${money(
    balance,
  )}</strong><button class="btn gold" ${tap('v321Top', code)}>Top up by M-Pesa</button></div></div>${
    tx.length > 0 && html`<ul>${tx.slice(0, MOVES).map(move)}</ul>`
  }</section>`;

const another = (): Html =>
  html`<form novalidate ${on('submit', 'v321CardNew', self)}>${field(
    'text',
    'pin',
    'New card — choose a 4-digit PIN',
    {
      more: html`id="v321Pin" type="password" inputmode="numeric" maxlength="4" placeholder="••••" autocomplete="new-password"`,
    },
  )}<button class="btn gold wide">Get a card</button><p class="mut mc-n">You can also top up with cash at the airport boat or a partner hotel. What is left can be refunded by Marhalo Zandrel.</p></form>`;

/**
 * Whoever has a card still sees it when no new ones are issued, just without the form for another.
 * The text about what is to come appears only when issuing is off and there are no cards.
 * cardsAgain finds the sheet by the id of the outer element, so the two must agree.
 */
const sheet = ({ on: issued, cards }: Cards): Html =>
  html`<div id="v321">${
    issued || cards.length
      ? html`${sheetHead(html`The Marhalo card`, {
          sub: html`Pay any Marhalo Zandrel business without M-Pesa: show the code, they type the amount, you type your PIN.`,
        })}${cards.map(card)}${issued && another()}`
      : sheetHead(html`The Marhalo card`, {
          sub: html`Coming soon: a prepaid card for visitors without M-Pesa — top up once, then pay any business by showing a code.`,
        })
  }</div>`;

export async function v321Card(): Promise<void> {
  if (needAccount(call('v321Card'))) await openPage(readCards, sheet);
}

/** Shows the cards as they are now, to whoever still looks at them. */
async function cardsAgain(): Promise<void> {
  // A failed read becomes undefined and leaves the old sheet standing. Without the catch it would
  // reject inside the form's sending in v321CardNew, although the card had already been made.
  const now = await readCards().catch(() => undefined);
  // Asked after the read, not before, because the person may close the sheet while the answer is
  // on its way.
  if (now && isOpen('sheet')) redraw($('v321'), sheet(now));
}

export const v321CardNew = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'pin', async () => {
    await oneTap('qcards', { pin: typed(form, 'pin') });
    await cardsAgain();
  });

const USUAL = '2000';

/**
 * Opens on "sheet2", which leaves the cards on "sheet" for cardsAgain to redraw. The card's code
 * travels with the submit operation, so topUpCard knows which card is meant.
 */
export function v321Top(code: string): void {
  if (!SV.on) return void xOffline();
  openSheet(
    html`${sheetHead(html`Top up by M-Pesa`, { sub: code })}<form novalidate ${on('submit', 'topUpCard', code, self)}>${field(
      'whole',
      'amount',
      'Amount (KES)',
      { value: USUAL, enter: 'next' },
    )}${field('phone', 'phone', 'M-Pesa number', { value: ownNumber() })}<button class="btn gold wide">Top up</button></form>`,
    'sheet2',
  );
}

export function topUpCard(code: string, form: HTMLFormElement): Promise<void> | void {
  const [amount, phone] = [Number(typed(form, 'amount')), typed(form, 'phone')];
  // Written as "not at least" so that NaN is refused too: Number('2,000') is NaN, and a plain
  // "less than" would let it through. An empty field counts as 0.
  if (!(amount >= LEAST_KES.card)) return fieldError(form, 'amount', html`KES ${LEAST_KES.card} or more`);
  if (!isMpesa(phone)) return fieldError(form, 'phone', NO_MPESA);
  return sendForm(form, 'amount', async () => {
    const payment = await oneTap<Payment>(
      `qcards/${code}/topup`,
      { amount, phone },
      {
        what: html`KES ${grouped(amount)} for your Marhalo card`,
        pays: null,
      },
    );
    // Without a payment in the answer the form stays open, and there is nothing to follow.
    if (!payment) return;
    closeSheetOf(form);
    // In test mode no money is on its way, so the cards are read again at once instead of waiting
    // for a payment to end.
    if (payment.mode === 'mock') {
      toast(html`Topped up (test mode)`);
      return cardsAgain();
    }
    toast(html`Check your phone for the M-Pesa prompt`, 4000);
    // Deliberately not awaited: the form's sending is finished here, while the payment may take as
    // long as the person needs to answer the prompt. Without a code there is nothing to follow.
    if (payment.code) void toItsEnd(payment.code);
  });
}

/** The money comes, or does not, while the person looks at something else. */
async function toItsEnd(payment: string): Promise<void> {
  const end = await followMoney(payment, {
    paid: html`✅ The money is on your card`,
    unpaid: html`Your card was not topped up.`,
  });
  // Only a truthy end leads to a new read; otherwise the balance stays as it was last drawn.
  if (end) await cardsAgain();
}
