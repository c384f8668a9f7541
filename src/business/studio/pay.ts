/*
 * Builds the payments tab: the choice between four ways to be paid, the fields that the chosen one
 * needs, and the earnings so far. One table of ways drives nearly all of it. The rows of a way
 * give the fields to draw, the details beside the confirmation tag, the typed entries to drop on a
 * switch and the values to send. STU.pm holds the chosen way and STU.p the open business, and both
 * must be set before the rows are read. stuPay leaves a box that says "Loading…", so stuLedger can
 * run only once that markup is on the page.
 */
import { monthSums } from '../../places/orders/months';
import { ofBusiness } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { nice } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty, fact, facts, tag } from '../../shell/parts/parts';
import { money, money0 } from '../../shell/text/money';
import { stuLocal } from '../../shell/text/phone';
import type { Word } from '../../words';
import type { Ledger, Payout, ProviderProfile } from '../types';
import { fieldText, saveButton, shown, stuKeep, textField } from './fields';
import { STU } from './state';

/** How a business gets its money, and how much there is. */

type Method = NonNullable<Payout['method']>;

/** A detail of an account: its name in what is sent, its title, and what is known. */
type Detail = [name: string, title: Word, known: string | undefined, placeholder?: Html];

/**
 * The name in a row is both the name of the form field and the key under which its text is sent. A
 * dot marks a part of a nested object: payout_bank.branch is sent as branch inside payout_bank.
 * The rows are made from a payout on demand, so the saved way and the chosen way can both be read.
 * The order of the keys is the order of the buttons.
 */
const METHODS: Record<Method, { title: Word; details(payout: Payout): Detail[] }> = {
  mpesa: {
    title: 'M-Pesa number',
    // The number is put into its local form here, so that form is what the field, the confirmation
    // line and payFields all work with.
    details: ({ phone }) => [['payout_phone', 'M-Pesa number', stuLocal(phone), html`07…`]],
  },
  till: {
    title: 'M-Pesa Till (Buy Goods)',
    details: ({ till }) => [['payout_till', 'Till number', till]],
  },
  paybill: {
    title: 'M-Pesa Paybill',
    details: ({ paybill, account }) => [
      ['payout_paybill', 'Paybill', paybill],
      ['payout_account', 'Account no.', account],
    ],
  },
  bank: {
    title: 'Bank account',
    // Without the default, a payout with no bank yet would throw at bank.bank; with it the four
    // rows come out with undefined texts.
    details: ({ bank = {} }) => [
      ['payout_bank.bank', 'Bank', bank.bank, html`KCB, Equity…`],
      ['payout_bank.branch', 'Branch', bank.branch],
      ['payout_bank.account_name', 'Account name', bank.account_name],
      ['payout_bank.account_no', 'Account number', bank.account_no],
    ],
  },
};

export function stuPay({ payout, commission_pct }: ProviderProfile): Html {
  // This must come before the template, because way() reads STU.pm to press a button and to pick
  // the fields. A business that has saved no way starts from mpesa.
  STU.pm = shown('payout_method', payout.method ?? 'mpesa') as Method;
  return html`<p>Guests pay Marhalo Zandrel by M-Pesa. Your earnings (minus ${commission_pct}% commission) are sent here.</p>${confirmed(payout)}<div id="stuPm">${way()}</div>${textField(
    'payout_name',
    'Name on the account',
    payout.name ?? '',
    {
      longest: 80,
      placeholder: html`as registered with Safaricom / the bank`,
    },
  )}<p class="mut">🔒 New payout details are confirmed by a call from Marhalo Zandrel to your sign-in number before any money is sent to them.</p><h3>Earnings</h3><div id="stuLed"><p class="mut" role="status">Loading…</p></div>${saveButton(
    tap('stuSaveAll', self),
    html`Save payment details`,
  )}`;
}

/** How far the team is, with what it is about: another number may be typed below. */
function confirmed(payout: Payout): Html | false {
  // Goes by the saved way and not by STU.pm, and stands outside the stuPm box, so a tap on another
  // way leaves it as it is. Confirmed wins over waiting; with neither verified nor changed_at the
  // result is false.
  const { method = 'mpesa', verified, changed_at } = payout;
  const known = METHODS[method].details(payout).map(([, , text]) => text);
  if (verified) return html`${tag(html`Confirmed ✓`, 'good')} ${dotted(...known)}`;
  return (
    Boolean(changed_at) &&
    html`${tag(html`Waiting for Marhalo Zandrel to confirm by phone`, 'gold')} ${dotted(...known)}`
  );
}

/** The ways to be paid, and the details that the chosen one needs. */
const way = (): Html =>
  html`<div class="stu-ways" role="group" aria-label="How you get paid">${Object.entries(METHODS).map(
    ([key, { title }]) =>
      html`<button class="pick-b" aria-pressed="${String(key === STU.pm)}" ${tap('stuPayM', key)}><b>${label(title)}</b></button>`,
  )}</div>${stuPayF()}`;

/**
 * The rows of the chosen way, filled from the saved payout. After a switch from till to bank these
 * are the bank rows, even while the saved method is still till.
 */
const details = (): Detail[] => METHODS[STU.pm].details(STU.p!.payout);

const stuPayF = (): Html =>
  html`<div class="stu-2">${details().map(([name, title, known = '', placeholder]) =>
    textField(name, title, known, {
      longest: 60,
      placeholder,
      kind: name === 'payout_phone' ? 'phone' : 'text',
    }),
  )}</div>${ownNumber()}`;

/** Most people are paid on the number with which they sign in. */
const ownNumber = (): Html | false => {
  // The button is offered only for mpesa, and only while no number is saved and none is typed, so
  // it cannot replace a number that is already there.
  const { phone } = SV.user ?? {};
  const isOpen = STU.pm === 'mpesa' && !STU.p!.payout.phone && !STU.typed.payout_phone;
  return (
    Boolean(phone && isOpen) &&
    html`<button class="link" ${tap('stuPayMine')}>Use ${stuLocal(phone)}</button>`
  );
};

export function stuPayMine(): void {
  // The number is kept before the draw, since the fields are built anew from what is kept. SV.user
  // is there because the button is drawn only for a person with a phone.
  stuKeep('payout_phone', stuLocal(SV.user!.phone));
  draw($('stuPm'), way());
}

/** Another way begins with what is known of it. */
export function stuPayM(method: string): void {
  // This has to run before STU.pm changes, because details() reads it. From till to bank it drops
  // the typed payout_till; after the change it would drop the bank entries instead. The name on
  // the account is not in the rows, so it stays.
  for (const [name] of details()) delete STU.typed[name];
  stuKeep('payout_method', method);
  STU.pm = method as Method;
  draw($('stuPm'), way());
}

/**
 * Only the fields of the chosen way are sent, with the method and the name. The details of the
 * other ways are left out, not sent as empty.
 */
export function payFields({ payout }: ProviderProfile): Record<string, unknown> {
  const fields: Record<string, unknown> = {
    payout_method: STU.pm,
    payout_name: fieldText('payout_name', payout.name),
  };
  for (const [name, , known] of details()) {
    // "payout_till" gives a field and no part, while "payout_bank.branch" gives payout_bank and
    // branch.
    const [field = '', part] = name.split('.');
    const text = fieldText(name, known);
    // Parts of one object gather over the rounds: the first gives { bank }, the next { bank,
    // branch }, and so on. On the first round fields[field] is still undefined, and spreading that
    // adds nothing.
    fields[field] = part ? { ...(fields[field] as object), [part]: text } : text;
  }
  return fields;
}

export const paySaved = (): Html => html`🔒 Saved — Marhalo Zandrel will call to confirm before paying to it`;

/** Guests have got money back that the business had already. */
export const fromNext = (taken: number): Html => html`${money0(taken)} to be taken from your next payout`;

export async function stuLedger(): Promise<void> {
  // The box is looked up before the wait, so the answer goes into the element that was on the page
  // when the request began.
  const box = $('stuLed');
  // A failed request becomes text in the box, in place of "Loading…". A balance below zero is
  // shown as 0, and the line for held money comes only when there is some.
  const lines = await api<Ledger>('GET', ofBusiness(STU.p!.slug, 'provider/ledger')).then(
    ({ earned, paid_out, balance, held, taken, left, next, months }) =>
      html`${facts(
        fact('Earned (after commission)', money(earned)),
        fact('Paid to you', money(paid_out)),
        fact('Balance owed to you', money(Math.max(0, balance))),
        held > 0 && fact('Of it still ahead or being checked', money(held)),
        left !== undefined && fact('Still to collect from guests', money(left)),
      )}${next && html`<p class="mut">${html`The next ${money0(next.kes)} can be sent from ${nice(next.day)} on.`}</p>`}${taken && html`<p class="mut">${fromNext(taken)}</p>`}${monthSums(months)}`,
    (error: Error) => empty(error.message),
  );
  draw(box, lines);
}
