/*
 * Shows the plans that a business can pay for, starts a payment and follows it to its end. v3Tiers
 * reads the plans together with the one that runs now, and draws a card for each; the form on a
 * card hands buyPlan the monthly price that it showed. Once a payment has begun, toItsEnd follows
 * it apart from the form and opens the week when it is paid. orNewPrice is given v3Tiers, so that
 * the plans can be drawn again with other prices.
 */
import type { Payment } from '../../market/types';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { orNewPrice } from '../../server/requests/new-price';
import { oneTap } from '../../server/requests/one-tap';
import { followMoney } from '../../server/requests/payment-end';
import { sendForm } from '../../server/requests/send-form';
import { byWhen } from '../../shell/calendar/deadline';
import { type Html, html } from '../../shell/markup';
import { call, on, self } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { stillOpen } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { ownerTool, toolHead } from './tool';
import type { BusinessWeek, Plan } from './types';
import { v3Week } from './week';

/** What a business can pay for to be seen more. */

export const v3Tiers = (of = workedOn()): Promise<void> | void =>
  ownerTool<{ tiers: Plan[]; now?: Now }>(
    call('v3Tiers'),
    async () => {
      // Both are read side by side, but only the week may fail: the plans are then shown without a
      // word on when they would begin.
      const [plans, week] = await Promise.all([
        api<{ tiers: Plan[] }>('GET', 'tiers'),
        api<BusinessWeek>('GET', ofBusiness(of, 'provider/week')).catch(() => undefined),
      ]);
      return { ...plans, now: week?.tier };
    },
    ({ tiers, now }) =>
      html`${toolHead(of, '⭐', 'Grow with Marhalo Zandrel')}${tiers.map(plan => card(of, plan, whenItRuns(plan, tiers, now)))}`,
  );

type Now = BusinessWeek['tier'];

/** What is paid is never lost: of two plans the better one runs first, and the other after it. */
function whenItRuns({ id, kes }: Plan, tiers: Plan[], now?: Now): Html | false {
  // The running plan is known only by its id, so its name and price are looked up among the plans.
  const paid = tiers.find(one => one.id === now?.tier);
  // Nothing is said for a free plan, or when no paid plan with a known end is running, since
  // nothing then has to wait.
  if (!kes || !paid?.kes || !now?.until) return false;
  const until = byWhen(now.until);
  if (id === paid.id) return html`You have it until ${until}. More months come after that.`;
  // While a plan of 1000 runs, one of 2500 begins at once and one of 500 waits for its end.
  // Another plan of the same price waits too.
  return kes > paid.kes
    ? html`It begins at once. What is left of your ${serverText(paid.name)} plan comes after it.`
    : html`It begins after your ${serverText(paid.name)} plan, which runs until ${until}.`;
}

const MONTHS = [1, 3, 6, 12];

/**
 * A plan that costs 0 reads "Free" and has no form. The price goes into the submit call, so the
 * sum is reckoned from what the owner saw on the card.
 */
const card = (of: string, { id, name, kes, has }: Plan, runs: Html | false): Html =>
  html`<article class="x-box bt-c"><h3>${serverText(name)}</h3><p><b>${
    kes ? html`${money0(kes)} / month` : html`Free`
  }</b></p><ul class="bw-p">${has.map(one => html`<li>${serverText(one)}</li>`)}</ul>${
    runs && html`<p class="mut">${runs}</p>`
  }${
    kes > 0 &&
    html`<form class="bt-2" novalidate ${on('submit', 'buyPlan', of, id, kes, self)}><label class="field">For how long<select name="months">${MONTHS.map(
      count => html`<option value="${count}">${count} [month|months]</option>`,
    )}</select></label><button class="btn gold">Pay with M-Pesa</button></form>`
  }</article>`;

export const buyPlan = (of: string, tier: string, kes: number, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'months', async () => {
    const months = Number(typed(form, 'months'));
    // The body names only the plan and the months. The sum stands apart from it: 3 months at 1500
    // make 4500.
    const payment = await orNewPrice(
      oneTap<Payment>(
        ofBusiness(of, 'provider/tier'),
        { tier, months },
        { what: html`Your plan`, pays: { what: tier, sum: months * kes } },
      ),
      () => v3Tiers(of),
    );
    // No payment has begun, so there is nothing to announce or to follow.
    if (!payment) return;
    toast(html`${serverText(payment.message)}`, 4000);
    // Not awaited, because a payment may take long to end and the form should not count as being
    // sent all that while.
    void toItsEnd(of, payment, form);
  });

/** A server that does not name its payments shows a paid plan in the week; it is read first before anybody can have paid. */
function planChanges(of: string): () => Promise<'paid' | false> {
  // Belongs to the one function returned below, so each payment that is followed has its own
  // starting point.
  let before: string | undefined;
  return async () => {
    const { tier } = await api<BusinessWeek>('GET', ofBusiness(of, 'provider/week'), undefined, inTime());
    // Every answer is a new object, so the plans are compared as text. More months on the same
    // plan count as a change as well, because the end date is part of that text.
    const now = JSON.stringify(tier);
    // The first call only remembers what it finds and so gives false; a later one gives "paid" as
    // soon as the text differs.
    before ??= now;
    return now !== before && 'paid';
  };
}

/** Only whoever still looks at the plans is led on to the week. */
async function toItsEnd(of: string, { code, mode }: Payment, form: HTMLFormElement): Promise<void> {
  const told = { paid: html`✅ Your plan is paid`, unpaid: html`Your plan has not changed.` };
  // A mock payment counts as paid without being followed. A payment without a code is followed by
  // watching the week.
  const end = mode === 'mock' ? 'paid' : await followMoney(code || planChanges(of), told);
  if (end === 'paid' && stillOpen(form)) await v3Week(of);
}
