import type { Done, Refusal, Thing } from './types';
import './checkout-done.css';
import { lookAtOrders, ordersWith } from '../../places/orders/my-orders';
import { ORDER_TXT } from '../../places/orders/order-words';
import { isAsked, isBought, isOff, unpaid } from '../../places/orders/states';
import { sumOf, type Terms, termsOfDelivery } from '../../places/orders/terms';
import { placeText } from '../../places/orders/where-text';
import { V30 } from '../../places/state';
import { isMpesa, NO_MPESA, ownNumber } from '../../server/account/mpesa-number';
import { leaveFor, openExt } from '../../server/link/outside';
import { moment } from '../../shell/calendar/dates';
import { byWhen } from '../../shell/calendar/deadline';
import { dotted, type Html, html, label, type Part } from '../../shell/markup';
import { type Action, call, on, run, self, tap } from '../../shell/operations-table';
import { field, fieldError, typed } from '../../shell/parts/form';
import { callButton, tag } from '../../shell/parts/parts';
import { S } from '../../shell/state';
import { money0 } from '../../shell/text/money';
import { spoken } from '../../shell/text/phone';
import { sign } from '../../shell/text/sign';
import { k29T, serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { backOf } from '../orders/cancelling';
import { moneyOf } from '../orders/follow-orders';
import { payByLine } from '../orders/order-row';
import { type Ended, follow, paidSoFar, tellEnd } from '../paying/follow';
import { type Outcome, pay } from '../paying/pay';
import { problemOf, tellProblem } from '../paying/problems';
import { asksForMoney, termsLeft, termsToPay } from '../paying/to-pay';
import { keepTry, readTry } from '../paying/try';
import { PAY_WAYS, type PaymentRequest, waysFor, wayWith } from '../paying/ways';
import { V42 } from '../state';
import type { Order } from '../types';
import { bill } from './bill';

/** The last screen of a checkout: what was ordered, and what became of its money. */

/** Somebody else has it now, or its day is over or closed. */
const isGone = ({ codes }: Done): boolean => ordersWith(codes).some(({ gone }) => gone);

interface Headline {
  tag?: Word;
  icon: Html;
  title: Word | Html;
}

/** Every booking that still waits for its money is shared with friends. */
function isShared({ again, money }: Done): boolean {
  const open = money === 'paid' ? [] : ordersWith(again?.codes ?? []).filter(unpaid);
  return open.length > 0 && open.every(({ split }) => split);
}

function headline(done: Done): Headline {
  const { money, codes, shop, card, again } = done;
  if (isShared(done)) return { icon: sign('clock', 'wait'), title: 'Waiting for payment' };
  if (money === 'paid')
    return {
      tag: 'PAID',
      icon: sign('check', 'good'),
      title: shop ? 'Your shopping is paid for' : 'Your Zandrel trip is booked',
    };
  if (money === 'part') return { icon: sign('card', 'wait'), title: paidSoFar(again!.codes) };
  if (card && (money === 'waiting' || money === 'late'))
    return { icon: sign('card', 'wait'), title: 'Finish on the card page' };
  if (money === 'waiting') return { icon: sign('phone', 'wait'), title: 'Check your phone' };
  if (money === 'late') return { icon: sign('clock', 'wait'), title: 'No word from M-Pesa yet' };
  if (money === 'failed') return { icon: sign('warn', 'bad'), title: 'The payment did not go through' };
  if (money === 'over') {
    const back = ordersWith(codes).some(({ status }) => status === 'refunded');
    return { icon: sign('close'), title: isGone(done) ? 'Not booked' : back ? 'Refunded' : 'Cancelled' };
  }
  // What could not be paid is sent to nobody.
  if (codes.length) return { tag: 'SENT', icon: sign('mail', 'good'), title: 'Sent to the businesses' };
  return { icon: sign('warn', 'bad'), title: 'Not booked' };
}

export const doneTitle = (done: Done): Html => label(headline(done).title);

/** What the server said, else the app's own words. */
function message(done: Done): Part {
  const { msg, money, test, again, deliver, payable } = done;
  if (isShared(done)) return html`The booking is confirmed when everyone has paid.`;
  if (test) return html`Paid (test mode)`;
  if (msg || money !== 'paid') return serverText(msg);
  if (again && deliver === payable) return html`The sellers confirm it now and get it ready.`;
  return again
    ? html`Your bookings are paid, and the businesses know of them.`
    : html`Nothing has to be paid for it now.`;
}

/** The delivery that was paid with its goods. Money that came late may have paid them without it. */
function delivered({ delivery, deliver = 1, codes }: Done): Html | false {
  const orders = ordersWith(codes);
  if (!delivery || (orders.length > 0 && !orders.some(({ delivers, stage }) => delivers || stage)))
    return false;
  const { code, when_at, drop, drop_code } = delivery;
  return html`<section class="x-rx"><h3>Delivery</h3><p>${placeText(drop.text)}</p><p>By ${moment(when_at)} · delivery ${code}</p><p class="dn-code"><small>Your hand-over code</small><b>${drop_code}</b></p
  ><p class="mut">${
    deliver > 1
      ? html`The Marhalo Zandrel delivery team collects from each shop and brings it. Say your code only when the shopping is in your hands.`
      : html`The Marhalo Zandrel delivery team collects from the shop and brings it. Say your code only when the shopping is in your hands.`
  }</p></section>`;
}

/** Who was asked, by when they say yes or no, and how they are reached sooner. */
const whoAnswers = ({ asked = [] }: Done): Html[] =>
  asked
    .map(order => ordersWith([order.code])[0] ?? order)
    .filter(isAsked)
    .map(({ provider, answer_by: until }) => {
      const phone = spoken(provider?.phone || provider?.whatsapp);
      return html`<section class="x-rx"><h3>${provider?.name}</h3>${
        until !== undefined && html`<p>${html`You have an answer by ${byWhen(until)}`}</p>`
      }${phone && callButton(phone)}</section>`;
    });

const collect = (pick: NonNullable<Done['pick']>): Html =>
  html`<section class="x-rx"><h3>To collect</h3>${pick.map(
    ([shop, code, opens]) =>
      html`<p>${dotted(html`<b>${shop}</b>`, html`show order ${code}`, opens && html`from ${moment(opens)} on`)}</p>`,
  )}<p class="mut">The shop is told now, and gets it ready. Show the order number when you collect.</p></section>`;

const prompted = (): Html =>
  html`<ol class="x-rx dn-w"><li>The M-Pesa prompt opens on your phone</li><li>Enter your PIN there</li><li>Come back: this page says when the money has come</li></ol>`;

/** What a payment page would take next: one order, with those of its package. */
function nextTerms(codes: string[]): Terms[] {
  const next = codes.flatMap(code => ordersWith([code])).find(asksForMoney);
  return next ? termsToPay(next) : [];
}

/** The way to pay it that leads to a page. */
const pageWay = ({ delivery }: Done) =>
  waysFor({ delivery: delivery !== undefined })
    .map(way => PAY_WAYS[way])
    .find(({ page }) => page);

/** The next payment page: it opens by itself where the person is looking, and otherwise from here. */
function onPage(done: Done): Html | false {
  const { again, card } = done;
  const way = pageWay(done);
  if (!again || !way) return false;
  const sum = sumOf(nextTerms(again.codes));
  return html`<button type="button" class="btn ${card && 'gold'} wide" ${tap('ckCard')}>${
    sum ? way.page!.paySum(money0(sum)) : label(way.pay)
  }</button>`;
}

function payAgain(done: Done): Html {
  const { card, again, delivery } = done;
  const left = termsLeft(again?.codes ?? []);
  const terms = !left.length && delivery ? [termsOfDelivery(delivery.fee)] : left;
  const sum = sumOf(terms);
  const until = ordersWith(again?.codes ?? [])
    .map(payByLine)
    .find(Boolean);
  return html`<form class="x-rx" novalidate ${on('submit', 'ckAgain', terms, self)}><p>Your orders are saved. Try paying again here, or later in My orders.</p>${until && html`<p><b>${until}</b></p>`}${
    card && onPage(done)
  }${field('phone', 'phone', html`M-Pesa number`, {
    value: isMpesa(V42.ck.phone) ? V42.ck.phone : ownNumber(),
  })}<button class="btn ${!card && 'gold'} wide">${dotted(html`Try paying again`, sum && money0(sum))}</button>${
    !card && onPage(done)
  }</form>`;
}

const look = (): Html =>
  html`<div class="x-rx"><p>If you have paid, it can take a few minutes to arrive. Nothing is charged twice.</p><button class="btn gold wide" ${tap('ckLook')}>I've paid — check now</button></div>`;

const withFriends = ({ share }: Done): Html | undefined =>
  share &&
  html`<button type="button" class="btn wide" ${tap('v3Split', share)}>👥 ${html`Split with friends`}</button>`;

/** The way to the pot. */
const followFood = ({ meals = [] }: Done): Html | false =>
  meals.length > 0 &&
  html`<button class="btn gold wide" ${meals.length === 1 ? tap('v346Track', meals[0]!) : tap('v346Mine')}>Follow your food</button>`;

export const notHad = (things: readonly Refusal[]): Html | false =>
  things.length > 0 &&
  html`<section class="ck-e">${things.map(([name, why]) => html`<p>${name} — ${why}</p>`)}</section>`;

/** What was refused waits in the cart: another number or another day may do. */
export const toCart = (...opens: Action[]): Html | false =>
  V30.cart.length > 0 && html`<button class="btn gold wide" ${tap(...opens)}>Back to the cart</button>`;

/** So many orders are named: a whole week would push the next step out of sight. */
const NAMED = 3;

const ordered = (codes: string[]): Html =>
  html`<p class="dn-o">${html`Order ${codes.slice(0, NAMED).join(', ')}`}${
    codes.length > NAMED && html` · ${html`${codes.length - NAMED} more`}`
  }</p>`;

/** Which of them a card has paid already; each stands where its order does. */
const withPaid = ({ things, codes }: Done): Thing[] =>
  things.map((thing, at) => ({ ...thing, paid: ordersWith([codes[at]!]).some(isBought) }));

/** What stood beside the button that pays holds on. */
const backLine = (codes: readonly string[]): Html | false => {
  const line = backOf(...ordersWith([...codes]));
  return line && html`<p class="mut">${line}</p>`;
};

export function donePage(done: Done): Html {
  const { money, codes, bad, delivery, pick, card, things, again } = done;
  const { tag: mark, icon, title } = headline(done);
  const paid = money === 'paid';
  const shared = isShared(done);
  const said = message(done);
  const toCard = Boolean(card) && (money === 'waiting' || money === 'late');
  const inTurn = card && (money === 'waiting' || money === 'failed') && again!.codes.length > 1;
  return html`<div class="dn" data-money="${money ?? 'none'}"><div class="dn-h" role="status">${icon}${
    mark && tag(label(mark), paid ? 'good' : 'gold')
  }<h2>${label(title)}</h2>${codes.length > 0 && ordered(codes)}${said && html`<p>${said}</p>`}${
    inTurn && html`<p>${dotted(paidSoFar(again!.codes), html`A card pays one booking at a time`)}</p>`
  }</div>${notHad(
    bad,
  )}${bad.length > 0 && toCart(call('v30Cart'))}${money === 'waiting' && !card && !shared && prompted()}${money === 'failed' && !shared && payAgain(done)}${
    money === 'part' && html`<div class="x-rx">${onPage(done)}</div>`
  }${
    toCard && html`<button class="btn gold wide" ${tap('openExt', card!)}>Open the card page</button>`
  }${money === 'late' && !shared && look()}${money && !paid && money !== 'over' && withFriends(done)}${paid && followFood(done)}${paid && delivered(done)}${
    pick && pick.length > 0 && paid && collect(pick)
  }${whoAnswers(done)}${things.length > 0 && bill(paid ? things : withPaid(done), delivery?.fee, done.total)}${money !== 'over' && backLine(codes)}<button class="btn wide ${money !== 'failed' && !toCard && 'gold'}" ${tap('v42Trips', money === 'over' && !isGone(done) ? 2 : 0)}>See my orders and trips</button>${
    !V30.cart.length &&
    html`<button class="btn wide" ${tap('shopZandrel')}>Start another shopping list</button>`
  }</div>`;
}

// ---- following the payment ----

/** Keeps what the screen says beside the payment, so that a reload finds both. */
export function keepDone(done: Done): void {
  const kept = readTry();
  if (!kept.payment) return;
  const { path, body, codes } = kept.payment;
  // Those that are paid meanwhile still belong to it.
  done.again = { path, body, codes: done.again?.codes ?? codes };
  kept.payment.done = done;
  keepTry(kept);
}

const offOf = (codes: string[]): number => ordersWith(codes).filter(isOff).length;

/** Says on the last screen what has become of its money. */
function say(done: Done, { money, message }: Ended): void {
  const orders = ordersWith(done.again?.codes ?? []);
  const named = done.bad.map(([name]) => name);
  const notes = orders.flatMap(({ item, message }) =>
    message && !named.includes(item.title) ? `${item.title}: ${message}` : [],
  );
  if (money) done.msg = message || notes.join('. ');
  if (money === 'paid') {
    const gone = orders.filter(order => isOff(order) && !order.message);
    const names = gone.map(({ item }) => item.title);
    done.bad = done.bad.filter(([name]) => !names.includes(name));
    done.bad.push(...gone.map(({ item, status }): Refusal => [item.title, k29T(ORDER_TXT[status])]));
  }
  done.money = money ?? 'late';
  done.off = offOf(done.again?.codes ?? []);
}

/** Whether the orders have something new to say about the money: other money may have come, or the same one late. */
export function doneMoved(done: Done): boolean {
  const { money, again } = done;
  if (!again || money === 'over') return false;
  const by = moneyOf(again.codes);
  if (money === 'paid') {
    // A business may still decline what was paid, and the money goes back.
    if (offOf(again.codes) <= (done.off ?? 0)) return false;
    say(done, { money: by });
    return true;
  }
  // While a prompt is open, the failure of the one before says nothing.
  const over = by === 'paid' || by === 'over';
  if (money === 'part' && !over) return true;
  if ((money === 'waiting' && !over) || (by ?? 'late') === money) return false;
  say(done, { money: by });
  return true;
}

/**
 * Follows the payment, and turns the screen into what has become of it. A card that has paid one of several orders
 * `leads` on to the page for the next, where the person is looking.
 */
export async function followDone(followed: Done, leads = true): Promise<void> {
  const { payment, again, card } = followed;
  const end = payment && again ? await follow(payment, again.codes, Boolean(card)) : {};
  // The orders may have told this screen sooner, and its person has gone on since.
  const told = followed.money === end.money;
  // A checkout with nothing to buy has said that this payment is under way.
  if (!V42.ck.done && S.tab === 'k42c' && !V30.cart.length) V42.ck.done = followed;
  const { done } = V42.ck;
  const shown = done?.payment === payment;
  if (done && shown) {
    say(done, end);
    if (done.money === 'part') keepDone(done);
    void run(call('ckDraw'));
  }
  const looking = shown && S.tab === 'k42c';
  if (!looking && !told) tellEnd(end, Boolean(card), again?.codes);
  if (looking && done?.money === 'part' && leads && !document.hidden) await ckCard(leaveFor);
}

export function ckLook(): void {
  const { done } = V42.ck;
  if (!done) return;
  done.money = 'waiting';
  void run(call('ckDraw'));
  void followDone(done);
}

/** "Try paying again": the money of the same orders is asked for on a phone. */
export async function ckAgain(terms: Terms[], form: HTMLFormElement): Promise<void> {
  const { done } = V42.ck;
  const phone = typed(form, 'phone');
  if (!done?.again) return;
  if (wayWith('mpesa', phone, { delivery: done.delivery !== undefined }) !== 'mpesa') return ckCard();
  if (!isMpesa(phone)) return fieldError(form, 'phone', NO_MPESA);
  const button = form.querySelector('button')!;
  button.disabled = true;
  const { path, body } = done.again;
  const out = await askAgain(done, payable => ({
    terms,
    ...onlyFor(payable, path, { ...body, phone }),
  })).finally(() => {
    button.disabled = false;
  });
  if (!out || out.problem) fieldError(form, 'phone', html`${problemOf(out)}`);
}

/** The same on a payment page: the next order that waits for it. */
export async function ckCard(open = openExt): Promise<void> {
  const { done } = V42.ck;
  const page = done && pageWay(done)?.page;
  if (!page) return;
  const terms = nextTerms(done.again!.codes);
  const way = (orders: Order[]) => ({ ...page.ask(orders), ...(terms.length > 0 && { terms }) });
  tellProblem(await askAgain(done, way, open));
}

/** What was paid meanwhile is left out. */
async function askAgain(
  done: Done,
  way: (payable: Order[]) => PaymentRequest,
  open = openExt,
): Promise<Outcome | undefined> {
  const { codes } = done.again!;
  const out = await pay({ items: [], codes, ways: payable => [way(payable)] });
  if (out?.problem === 'other total') {
    await lookAtOrders();
    void run(call('ckDraw'));
  }
  if (!out || out.problem) return out;
  const refused = out.refused.map(([name]) => name);
  done.bad = done.bad.filter(([name, , reason]) => reason !== 'payment' && !refused.includes(name));
  done.bad.push(...out.refused);
  if (out.payment) {
    const { mode, message, code, delivery, redirect_url: card } = out.payment;
    const money = mode === 'mock' ? 'paid' : 'waiting';
    Object.assign(done, { money, msg: message, payment: code, card, delivery });
    keepDone(done);
    if (card) open(card);
    if (money === 'waiting') void followDone(done);
  } else if (!out.payable.length) {
    await lookAtOrders();
    say(done, { money: moneyOf(codes) });
  }
  void run(call('ckDraw'));
  return out;
}

interface Asked {
  codes?: string[];
  deliver?: string[];
  phone?: string;
}

/** The earlier request for the orders that are still unpaid; where a card was refused, mobile money is asked. */
function onlyFor(payable: Order[], path: string, body: Asked): Omit<PaymentRequest, 'terms'> {
  const codes = payable.map(({ code }) => code);
  if (path.endsWith('/card')) return { path: 'cart/pay', body: { codes, phone: body.phone } };
  const deliver = body.deliver?.filter(code => codes.includes(code));
  return { path, body: { ...body, ...(body.codes && { codes }), ...(deliver && { deliver }) } };
}
