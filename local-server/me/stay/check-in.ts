/*
 * Serves a small web page on which a guest checks in to a booked stay. Both routes look the stay
 * up by the code in the address and answer 404 alike when none fits. Posting notes the code on the
 * town, tells the business, saves and sends the browser back to the page, which then shows the
 * other text.
 */
import type { Context } from 'hono';
import { html } from 'hono/html';
import { isUnderWay, lastDay } from '../../../src/places/orders/states';
import { nice } from '../../../src/shell/calendar/dates';
import type { Pages } from '../../asking/folder';
import { page } from '../../asking/page';
import { type KeptOrder, wasHad } from '../../market/orders/kept-order';
import { tellBusiness } from '../../market/orders/order-notes';
import type { Town } from '../../store/town';
import { isCheckedIn, whereOf } from './stay';

/** Checking in before anybody stands at a desk. The code of the booking opens the page. */
export const checkInPages: Pages = {
  'GET /trips/': (c, { town }) => {
    const order = bookedStay(c, town);
    return order ? c.html(page('Check in online', form(town, order))) : c.html(NOTHING, 404);
  },
  'POST /trips/': async (c, open) => {
    const { town } = open;
    const order = bookedStay(c, town);
    if (!order) return c.html(NOTHING, 404);
    // A second press still redirects, but neither adds the code again nor tells the business
    // twice.
    if (!isCheckedIn(town, order)) {
      town.checked_in = [...(town.checked_in ?? []), order.code];
      tellBusiness(town, order, 'Your guest has checked in online');
      await open.save();
    }
    // With 303 the browser fetches the page by GET, so reloading it does not post again.
    return c.redirect(`?ci=${order.code}`, 303);
  },
};

const bookedStay = (c: Context, { orders }: Town): KeptOrder | undefined =>
  orders.find(
    order => order.code === c.req.query('ci') && order.cat === 'stay' && isUnderWay(order) && !wasHad(order),
  );

const NOTHING = page(
  'No such stay',
  html`<p>Open this page from your stay in the app.</p><a class="button main" href="/">Open Marhalo Zandrel</a>`,
);

function form(town: Town, order: KeptOrder) {
  const { place, room } = whereOf(town, order);
  const stay = html`<p>${place} · ${room}<br>${nice(order.date_for!)} – ${nice(lastDay(order))}</p>`;
  if (isCheckedIn(town, order))
    return html`${stay}<p>✓ You have checked in. Go back to the app: your stay is there.</p>`;
  // The form names no action, so it posts to the page's own address and the code in the query
  // comes along.
  return html`${stay}<p>The house hears that you are coming, and has your key ready.</p>
    <form method="post"><button class="main">Check in</button></form>`;
}
