/*
 * Draws the pass with its balance and runs the two ways money moves through it: paying in with
 * M-Pesa, and paying a boat from what it holds. Both send one `oneTap` request and hand the answer
 * to `paid`, which stores the new pass in BT.pass, says what happened and draws the tab again for
 * somebody who is still there. Paying in may go on after that: when the answer names a payment in
 * `asked`, `toItsEnd` follows it in the background.
 */
import { ownNumber } from '../../server/account/mpesa-number';
import { needAccount } from '../../server/account/need-account';
import { RequestFailure } from '../../server/requests/failure';
import { oneTap } from '../../server/requests/one-tap';
import { followMoney } from '../../server/requests/payment-end';
import { sendForm, tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { byWhen } from '../../shell/calendar/deadline';
import { type Html, html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { field, input, typed, WHOLE } from '../../shell/parts/form';
import { notLoaded, sheetHead } from '../../shell/parts/parts';
import { closeSheet, isOpen, openSheet } from '../../shell/sheets/sheets';
import { putIn } from '../../shell/sheets/unsent';
import { money, money0 } from '../../shell/text/money';
import { grouped } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { BT } from '../../town/boats/boat-quote';
import { btPass, readPass } from './pass-read';
import { MONTH_PASS } from './pass-rules';
import type { BoatPass, PassKind } from './types';

/** Prepaid money for boats: the tab "Boat Pass". */

function card(pass: BoatPass | null): Html {
  // No pass and one that has run out look alike here, except for the money: an inactive pass still
  // shows its balance, and without a pass it is 0.
  const valid = pass?.active;
  return html`<section class="bt-pass ${valid && 'on'}"><b>Boat Pass</b><strong>${money(pass?.balance ?? 0)}</strong><small>${
    valid
      ? html`${pass.kind === 'day' ? html`Day pass` : html`Month pass`} · ${html`valid until ${byWhen(pass.expires_at)}`}`
      : html`No active pass`
  } · ${html`works on every Marhalo Zandrel boat`}</small></section>`;
}

/**
 * `btPayBoat` reads these fields by their names `boat`, `amount` and `phone`, so the names here
 * and there have to change together.
 */
const payAny = (): Html =>
  html`<form class="bt-any" ${on('submit', 'btPayBoat', self)}><h3>💸 Pay any boat</h3><p class="mut">Type the number painted on the boat (or its MZ code) — the money goes straight to the owner’s Marhalo Zandrel account. The captain doesn’t need to ask.</p><div class="bt-two"><label class="field">Boat number<input id="payB" name="boat" autocapitalize="characters" autocomplete="off" maxlength="20" placeholder="Boat number e.g. ZNU 214"></label><label class="field">Amount<input id="payA" name="amount" ${WHOLE()} placeholder="KES"></label></div><label class="field">Captain’s phone<input id="payP" name="phone" type="tel" inputmode="tel" maxlength="20" placeholder="Not on Marhalo Zandrel? Captain’s M-Pesa number"></label><button class="btn gold wide">Pay from my Boat Pass</button></form>`;

export async function btPassHTML(): Promise<Html> {
  // A pass that can't be read replaces only the card, with a way to try again. The buttons and the
  // form below are drawn all the same.
  return html`${await btPass().then(card, error => notLoaded(error, call('btTab', 'pass')))}<div class="x-two"><button class="btn gold bt-two-l" ${tap('btBuy', 'month')}><span>Month pass<small>+${MONTH_PASS.bonus}% credit</small></span></button><button class="btn bt-two-l" ${tap(
    'btBuy',
    'day',
  )}><span>Day pass<small>from KES 200</small></span></button></div>${payAny()}<p class="mut">Monthly passes are for regulars — workers, school runs, guests staying a while. Unused credit carries over when you renew.</p>`;
}

/**
 * Where both payments lead back to when `needAccount` stops them: the boat sheet, on this tab.
 */
const back = call('openBoat', undefined, undefined, { tab: 'pass' });

/**
 * `start` already stands in the field when the form opens, and the chips are shortcuts into the
 * same field. A day pass starts with 300, which is not among its chips.
 */
const AMOUNTS: Record<PassKind, [start: number, chips: number[]]> = {
  month: [3000, [1000, 3000, 5000, 10_000]],
  day: [300, [200, 500, 1000]],
};

/**
 * Opens in "sheet2", above the sheet with the tab, and `btBuyGo` closes it by the same name. The
 * connection is looked at before the account.
 */
export function btBuy(kind: PassKind): void {
  if (!SV.on) return void xOffline();
  if (!needAccount(back)) return;
  const [start, chips] = AMOUNTS[kind];
  openSheet(
    html`${
      kind === 'month'
        ? sheetHead(html`Month Boat Pass`, {
            sub: html`Valid ${MONTH_PASS.days} days, +${MONTH_PASS.bonus}% extra credit for rides and seats. What you pay in also pays any boat.`,
          })
        : sheetHead(html`Day Boat Pass`, { sub: html`Valid until midnight. Use it on any boat.` })
    }<form ${on('submit', 'btBuyGo', kind, self)}><fieldset class="chooser"><legend>Amount (KES)</legend>${chips.map(
      amount =>
        html`<button type="button" ${tap('btAmount', amount)}>${money0(amount).replace('KES ', '')}</button>`,
    )}</fieldset><label class="field">Another amount<input id="bpA" name="amount" ${WHOLE()} value="${start}"></label>${field(
      'phone',
      'phone',
      'M-Pesa number',
      { value: ownNumber(), more: html`id="bpP"` },
    )}<button class="btn gold wide">Pay with M-Pesa</button></form>`,
    'sheet2',
  );
}

/**
 * The chips are drawn in the same form as `#bpA`, so the field is there whenever one of them is
 * tapped.
 */
export const btAmount = (amount: number): void =>
  putIn(document.querySelector<HTMLInputElement>('#bpA')!, String(amount));

/**
 * Both requests answer in this shape, but `asked` is looked at only after paying in.
 */
interface Paid {
  message: string;
  pass: BoatPass;
  /** The payment that somebody has to answer on their phone. */
  asked?: string;
}

/** Says what became of the money, and shows the pass as it is now to whoever is still there. */
function paid({ message, pass }: Paid, ms: number, still: boolean): void {
  // Stored before the tab is drawn again: if the pass can't be read anew then, `btPass` falls back
  // on this one.
  BT.pass = pass;
  toast(html`${serverText(message)}`, ms);
  if (still) run(call('btTab', 'pass'));
}

export const btBuyGo = (kind: PassKind, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'amount', async () => {
    const body = { kind, amount: Number(typed(form, 'amount')), phone: typed(form, 'phone') };
    // Taken before the request, so that `still()` can tell afterwards whether the person has gone
    // elsewhere in the meantime.
    const still = staying();
    const answer = await oneTap<Paid>('boats/pass/buy', body, {
      what: html`KES ${grouped(body.amount)} for your Boat Pass`,
      pays: null,
    });
    // Without an answer the form stays open, with the amount and the number still in it.
    if (!answer) return;
    // Asked once, before the sheet closes, because closing it changes what is on the screen. The
    // same answer then decides whether the tab is drawn.
    const there = still();
    if (there) closeSheet('sheet2');
    paid(answer, 4000, there);
    // Not waited for, so the form is done with while the person still answers on their phone.
    if (answer.asked) void toItsEnd(answer.asked);
  });

/** The money comes, or does not, while the person looks at something else. */
async function toItsEnd(payment: string): Promise<void> {
  // The balance is read only after the money has come. When that reading fails, the message leaves
  // the sum out but still says that the pass is paid.
  const end = await followMoney(payment, {
    paid: () =>
      readPass().then(
        ({ balance }) => html`Your Boat Pass is paid. It holds ${money(balance)}.`,
        () => html`Your Boat Pass is paid.`,
      ),
    unpaid: html`Your Boat Pass is not paid.`,
  });
  // Draws the tab again only if it is the one in view; on another tab this would take the person
  // away from what they are doing.
  if (end && isOpen('sheet') && $('btBody')?.dataset.tab === 'pass') run(call('btTab', 'pass'));
}

export async function btPayBoat(form: HTMLFormElement): Promise<void> {
  if (!SV.on) return void xOffline();
  const [boat, amount] = [typed(form, 'boat'), Number(typed(form, 'amount'))];
  // An empty amount becomes 0 and one that is no number becomes NaN. Both count as missing, so
  // nothing is sent.
  if (!boat || !amount) return toast(html`Boat number and amount`);
  if (!needAccount(back)) return;
  const body = { boat, amount, captain_phone: typed(form, 'phone') };
  const still = staying();
  try {
    const answer = await oneTap<Paid>('boats/pay', body, {
      what: html`KES ${grouped(amount)} to ${boat}`,
      pays: null,
    });
    if (answer) paid(answer, 5000, still());
  } catch (error) {
    tell(error);
    // For this one reason the captain's phone number is what helps, so the cursor goes there once
    // `tell` has said what is wrong.
    if (error instanceof RequestFailure && error.reason === 'no captain') input(form, 'phone').focus();
  }
}
