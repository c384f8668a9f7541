/*
 * Presents the runners with how far their college fees are covered, and takes gifts for them. A
 * gift goes from the form to the server, and then its payment is followed in the background until
 * it has ended. Two things bring the list up to date: closing the form, and the arrival of the
 * money. Where the answer has no payment code, arrival is judged from the runner's total, which is
 * read repeatedly through the same request that fills the page.
 */
import type { RunnerProfile } from './types';
import './runners.css';
import { inTime } from '../../server/requests/answer';
import { api, img } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { followMoney } from '../../server/requests/payment-end';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { dotted, type Html, html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { field, input, typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { grouped } from '../../shell/text/text';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import type { Payment } from '../types';

/** The people who carry things, and what they save for. */

/** How much of the fees is there, in percent. */
const feesPaid = ({ fee_paid, fee_total }: Pick<RunnerProfile, 'fee_paid' | 'fee_total'>): number =>
  Math.min(100, Math.round((fee_paid * 100) / Math.max(1, fee_total)));

/**
 * The bar and its spoken label share one percentage, kept at 100 or less; a total of 0 is divided
 * as 1, so it gives no error. Whether gifts are still taken depends on what is left, not on the
 * bar: 199 of 200 is 99.5, which rounds to 100%, yet 1 is left and the button stays.
 */
function runner(one: RunnerProfile): Html {
  const { id, name, village, photo, course, college, goal, fee_paid, fee_total, left } = one;
  return html`<li class="x-box rn">${
    photo && html`<img src="${img(photo)}" alt="" width="72" height="72" loading="lazy" data-lost="remove">`
  }<div><h3>${dotted(name, village)}</h3><p class="mut">${dotted(course, college, goal)}</p><div class="rn-b" role="img" aria-label="${html`${feesPaid(one)}% of the fees`}"><i style="width:${feesPaid(one)}%"></i></div><p>${html`${money0(fee_paid)} of ${money0(fee_total)}`} · ${html`${money0(left)} to go`}</p>${
    left > 0
      ? html`<button class="link" ${tap('k33Give', id, name)}>Support ${name} ›</button>`
      : html`<p class="good"><b>Goal reached. Thank you!</b></p>`
  }</div></li>`;
}

/**
 * Both the page and the check for an arrived gift read this answer, so a change to it touches
 * both.
 */
interface Runners {
  runners: RunnerProfile[];
  holder: string;
}

/** The runners, and who they are. */
export const k33Runners = (): Promise<void> =>
  openPage<Runners>(
    'runners',
    ({ runners, holder }) =>
      html`${sheetHead(html`Marhalo Zandrel runners`, {
        sub: html`Young people from Zandrel, 18 and over, between school and college. They deliver for us and save for their fees. Gifts go straight to the college, never in cash.`,
      })}${
        runners.length
          ? html`<ul class="rn-l">${runners.map(runner)}</ul>`
          : empty(
              html`Runner profiles appear here once their college letter is in and they agree to share.`,
              false,
            )
      }${holder && html`<p class="mut">Held by: ${holder}. Every giver gets the college’s receipt with their own amount.</p>`}`,
  );

const USUAL = '1000';

export function k33Give(id: number, name: string): void {
  // Signing in comes before the form, and nothing of the gift is passed on to it: the guest taps
  // Support again afterwards.
  if (!SV.user) {
    toast(html`Sign in first, so your receipt reaches you`);
    return void run(call('openAccount', 'in'));
  }
  openSheet(
    html`${sheetHead(html`Support ${name}`)}<form novalidate ${on('submit', 'giveGo', id, self)}>${field(
      'whole',
      'amount',
      html`How much (KES) for ${name}?`,
      { value: USUAL },
    )}<label class="check"><input type="checkbox" name="show">Show your first name on the receipt others see?</label><button class="btn gold wide">Give</button></form>`,
    'sheet2',
  );
}

export const giveGo = (id: number, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'amount', async () => {
    // The amount must be a number, because hasCome adds it to the total so far. As text, 5000 and
    // 1000 would join into 50001000 and the gift would never seem to arrive.
    const gift = { amount: Number(typed(form, 'amount')), show_name: input(form, 'show').checked };
    const answer = await oneTap<Payment>(`runners/${id}/give`, gift, {
      what: html`KES ${grouped(gift.amount)} for a runner`,
      pays: null,
    });
    // Without an answer no gift was made, so the form stays open and no payment is followed.
    if (!answer) return;
    const stays = closeSheetOf(form);
    toast(
      answer.mode === 'mock'
        ? html`Test mode: marked as given, no money moved`
        : html`Check your phone and enter your M-Pesa PIN`,
      4000,
    );
    if (stays) await k33Runners();
    // Not awaited, so the form is done with while the guest still enters their PIN. In test mode
    // no money moves, and there is nothing to follow.
    if (answer.mode !== 'mock') void toItsEnd(id, gift.amount, answer.code);
  });

/** Whether a gift is among the fees of a runner: they are read first before anybody can have paid. */
function hasCome(id: number, amount: number): () => Promise<'paid' | false> {
  let before: number | undefined;
  return async () => {
    const { runners } = await api<Runners>('GET', 'runners', undefined, inTime());
    const paid = runners.find(one => one.id === id)?.fee_paid ?? 0;
    // Only the first reading sets the starting point; a total of 0 counts as set too. With 5000 at
    // first and a gift of 1000, readings below 6000 give false and 6000 gives paid.
    before ??= paid;
    return paid >= before + amount && 'paid';
  };
}

/** Thanks are said once the money has come. */
async function toItsEnd(runner: number, amount: number, payment?: string): Promise<void> {
  // Taken before the wait, so that afterwards it can tell whether the guest has stayed on the same
  // view.
  const still = staying();
  // A payment code is followed directly; a missing or empty one falls back to watching the
  // runner's total.
  const end = await followMoney(payment || hasCome(runner, amount), {
    paid: html`Thank you! Your gift of ${money0(amount)} has arrived.`,
    unpaid: html`Your gift did not go through.`,
  });
  // The page is opened again only where its list is still on the screen. Otherwise a late payment
  // would pull the guest away from what they are doing by then.
  if (end === 'paid' && still() && document.querySelector('.rn-l')) await k33Runners();
}
