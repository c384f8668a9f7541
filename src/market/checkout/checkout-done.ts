import { V30 } from '../../places/card/v30';
import { field, fieldError, typed } from '../../shell/form';
import { type Html, html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { tag } from '../../shell/parts';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { ORDER_TXT } from '../orders/order-words';
import { sign } from '../parts';
import { followed } from '../paying/follow';
import { type PaymentRequest, pay } from '../paying/pay';
import { PROBLEM } from '../paying/problems';
import { keepTry, readTry } from '../paying/try';
import { isMpesa, NO_MPESA, ownNumber } from '../phone';
import { V42 } from '../state';
import type { Delivery, Done, Order } from '../types';
import { bill } from './bill';

/** The last screen of a checkout: what was ordered, and what became of its money. */

interface Headline {
  tag?: string;
  icon: Html;
  title: string;
}

function headline({ money, codes, payable, shop, card }: Done): Headline {
  if (money === 'paid')
    return {
      tag: 'PAID',
      icon: sign('check', 'good'),
      title: shop ? 'Your shopping is paid for' : 'Your Zandrel trip is booked',
    };
  if (card && (money === 'waiting' || money === 'late'))
    return { icon: sign('card', 'wait'), title: 'Finish on the card page' };
  if (money === 'waiting') return { icon: sign('phone', 'wait'), title: 'Check your phone' };
  if (money === 'late') return { icon: sign('clock', 'wait'), title: 'No word from M-Pesa yet' };
  if (money === 'failed') return { icon: sign('warn', 'bad'), title: 'The payment did not go through' };
  if (codes.length || payable)
    return { tag: 'SENT', icon: sign('mail', 'good'), title: 'Sent to the businesses' };
  return { icon: sign('warn', 'bad'), title: 'Not booked' };
}

/** A moment in town time as people say it: Sat 26 Dec, 14:30. */
const moment = (at: string): string =>
  new Date(at.replace(' ', 'T')).toLocaleString('en-GB', {
    weekday: 'short',
    day: 'numeric',
    month: 'short',
    hour: '2-digit',
    minute: '2-digit',
  });

const delivered = ({ code, when_at, drop, drop_code }: Delivery, shops: number): Html =>
  html`<section class="dn-b"><h2>On its way to you</h2><p class="no-sw">${drop.text}</p><p>By ${moment(when_at)} · delivery ${code}</p><p class="dn-code"><small>Your hand-over code</small><b>${drop_code}</b></p
  ><p class="mut">The Marhalo Zandrel delivery team collects from ${shops > 1 ? 'each shop' : 'the shop'} and brings it. Say your code only when the shopping is in your hands.</p></section>`;

const collect = (pick: NonNullable<Done['pick']>): Html =>
  html`<section class="dn-b"><h2>Ready to collect</h2>${pick.map(
    ([shop, code]) => html`<p><b class="no-sw">${shop}</b> · show order ${code}</p>`,
  )}<p class="mut">The shop is told now. Show the order number when you collect.</p></section>`;

const prompted = html`<ol class="dn-w"><li>The M-Pesa prompt opens on your phone</li><li>Enter your PIN there</li><li>Come back: this page says when the money has come</li></ol>`;

const again = (): Html =>
  html`<form class="dn-b" novalidate ${on('submit', 'ckAgain', self)}><p>Your orders are kept. Pay them again here, or later from My orders.</p>${field(
    'phone',
    'phone',
    'M-Pesa number',
    {
      value: V42.ck.phone || ownNumber(),
      placeholder: '07…',
    },
  )}<button class="btn gold wide">Pay again</button></form>`;

const look = html`<div class="dn-b"><p>If you have paid, it can take a few minutes to arrive. Nothing is charged twice.</p><button class="btn gold wide" ${tap('ckLook')}>I've paid — check now</button></div>`;

export function donePage(done: Done): Html {
  const { money, codes, msg, bad, delivery, pick, card, things } = done;
  const { tag: mark, icon, title } = headline(done);
  const paid = money === 'paid';
  return html`<div class="dn" data-money="${money ?? 'none'}"><div class="dn-h" role="status">${icon}${
    mark && tag(mark, paid ? 'good' : 'gold')
  }<h2>${title}</h2>${codes.length > 0 && html`<p class="dn-o">Order ${codes.join(', ')}</p>`}${msg && html`<p>${msg}</p>`}</div>${
    bad.length > 0 &&
    html`<section class="ck-e">${bad.map(parts => html`<p>${parts.join(' — ')}</p>`)}</section>`
  }${money === 'waiting' && !card && prompted}${money === 'failed' && again()}${
    card &&
    money !== 'paid' &&
    money !== 'failed' &&
    html`<button class="btn gold wide" ${tap('openExt', card)}>Open the card page</button>`
  }${money === 'late' && look}${delivery && paid && delivered(delivery, done.deliver ?? 1)}${
    pick && pick.length > 0 && paid && collect(pick)
  }${things.length > 0 && bill(things, delivery?.fee, done.total)}<button class="btn wide ${money === 'failed' && 'plain'}" ${tap('v42Trips', money === 'failed' ? 2 : 0)}>See my orders and trips</button>${
    !V30.cart.length &&
    html`<button class="btn plain wide" ${tap('shopZandrel')}>Start another shopping list</button>`
  }</div>`;
}

// ---- following the payment ----

/** Keeps what the screen says beside the payment, so that a reload finds both. */
export function keepDone(done: Done): void {
  const kept = readTry();
  if (!kept.payment) return;
  const { path, body, codes } = kept.payment;
  done.again = { path, body, codes };
  kept.payment.done = done;
  keepTry(kept);
}

const show = (done: Done): void => {
  if (S.tab === 'k42c' && V42.ck.done === done) run(call('v42Ck'));
};

const SAYS = {
  paid: '✅ Paid — your bookings are confirmed',
  failed: 'M-Pesa did not go through — try again from My bookings',
};

/** Follows the payment, and turns the screen into what has become of it. */
export async function followDone(done: Done): Promise<void> {
  const state = done.payment ? await followed(done.payment) : undefined;
  if (state?.status === 'paid' || state?.status === 'failed') {
    done.money = state.status;
    done.msg =
      state.message ||
      (state.status === 'paid' ? 'Your bookings are paid. The businesses confirm them now.' : '');
    V42.trips.L = null;
    if (S.tab !== 'k42c' || V42.ck.done !== done) toast(html`${SAYS[state.status]}`, 4000);
  } else done.money = 'late';
  show(done);
}

export function ckLook(): void {
  const { done } = V42.ck;
  if (!done) return;
  done.money = 'waiting';
  show(done);
  void followDone(done);
}

/** Asks for the money of the same orders again; what was paid meanwhile is left out. */
export async function ckAgain(form: HTMLFormElement): Promise<void> {
  const { done } = V42.ck;
  const phone = typed(form, 'phone');
  if (!done?.again) return;
  if (!isMpesa(phone)) return fieldError(form, 'phone', NO_MPESA);
  const button = form.querySelector('button')!;
  button.disabled = true;
  const { path, body, codes } = done.again;
  const out = await pay({
    items: [],
    codes,
    ways: payable => [onlyFor(payable, path, { ...body, phone })],
  }).finally(() => {
    button.disabled = false;
  });
  if (!out) return;
  if (out.problem) return fieldError(form, 'phone', PROBLEM[out.problem]);
  done.bad = out.refused;
  if (out.payment) {
    const { mode, message, code, delivery } = out.payment;
    Object.assign(done, {
      money: mode === 'mock' ? 'paid' : 'waiting',
      msg: message,
      payment: code,
      delivery,
    });
    keepDone(done);
    if (done.money === 'waiting') void followDone(done);
  } else if (!out.payable.length) {
    const over = out.placed.filter(({ status }) => status === 'cancelled' || status === 'refunded');
    done.bad.push(...over.map(({ item, status }): [string, string] => [item.title, ORDER_TXT[status]]));
    Object.assign(done, over.length ? { msg: '' } : { money: 'paid', msg: 'The money has come meanwhile.' });
  }
  show(done);
}

interface Asked {
  codes?: string[];
  deliver?: string[];
  phone?: string;
}

/** The earlier request for the orders that are still unpaid; where a card was refused, mobile money is asked. */
function onlyFor(payable: Order[], path: string, body: Asked): PaymentRequest {
  const codes = payable.map(({ code }) => code);
  if (path.endsWith('/card')) return { path: 'cart/pay', body: { codes, phone: body.phone } };
  const deliver = body.deliver?.filter(code => codes.includes(code));
  return { path, body: { ...body, ...(body.codes && { codes }), ...(deliver && { deliver }) } };
}
