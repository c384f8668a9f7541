/*
 * Serves the practice card page of a payment, which is found by the secret in its address. GET
 * shows the form while the payment is waiting and otherwise leads back to its first order; POST
 * hands the choice to cardAnswered, saves the town and leads back the same way. Where no payment
 * matches, both answer 404 with one fixed page.
 */
import type { Context } from 'hono';
import { html } from 'hono/html';
import { money0 } from '../../../src/shell/text/money';
import type { Pages } from '../../asking/folder';
import { page } from '../../asking/page';
import type { Town } from '../../store/town';
import type { KeptPayment } from './kept-payments';
import { cardAnswered } from './order-payments';

/** Stands for the page of a card service: it pays or refuses, and leads back to the app. */
export const cardPages: Pages = {
  'GET /card/:secret': (c, open) => {
    const payment = paymentAt(c, open.town);
    if (!payment) return c.html(GONE, 404);
    return payment.status === 'waiting' ? c.html(ask(payment, open.town)) : c.redirect(backTo(payment), 303);
  },
  'POST /card/:secret': async (c, open) => {
    const { choice } = await c.req.parseBody();
    const payment = paymentAt(c, open.town);
    if (!payment) return c.html(GONE, 404);
    // Whatever is not "pay" counts as a refusal, a missing field too.
    cardAnswered(open.town, payment, choice === 'pay');
    await open.save();
    // With 303 the browser fetches the order by GET, so a reload there does not send the form
    // again.
    return c.redirect(backTo(payment), 303);
  },
};

function paymentAt(c: Context, town: Town): KeptPayment | undefined {
  // Phone payments have no secret; without the first check, an undefined parameter would match
  // them.
  return town.payments.find(({ secret }) => secret && secret === c.req.param('secret'));
}

const backTo = ({ orders }: KeptPayment): string => `/?order=${orders[0]}`;

const GONE = page('This page has run out', html`<p>Go back to the app and start again.</p>`);

function ask({ orders, total }: KeptPayment, town: Town) {
  const { item, provider } = town.orders.find(({ code }) => code === orders[0])!;
  return page(
    item.title,
    html`<p>${provider?.name} · Ref ${orders.join(', ')}</p>
      <strong>${money0(total)}</strong>
      <p>A practice page: it asks for no card, and no money moves.</p>
      <form method="post">
        <button class="main" name="choice" value="pay">Pay ${money0(total)}</button>
        <button name="choice" value="refuse">Refuse the card</button>
      </form>`,
  );
}
