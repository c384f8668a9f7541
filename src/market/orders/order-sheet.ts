import '../checkout/checkout-done.css';
import { itemBySrv } from '../../places/catalogue/find';
import { knownRecord } from '../../places/catalogue/item-record';
import { hoursText } from '../../places/catalogue/opening-shown';
import { forecastLine } from '../../places/orders/boat-forecast';
import { comesToGuest } from '../../places/orders/booking-note';
import { backText, sumsOf } from '../../places/orders/gives-back';
import { lookAtOrders, ordersWith } from '../../places/orders/my-orders';
import { tabOf } from '../../places/orders/order-tabs';
import { againWord, inPlaceOfState, mealStands, notAsBooked } from '../../places/orders/order-words';
import { reach } from '../../places/orders/reach';
import {
  isAsked,
  isBought,
  isHad,
  isOff,
  isSure,
  mayCancel,
  mayChoose,
  mayMove,
  mayReview,
  reviewWord,
  stateOf,
  unpaid,
} from '../../places/orders/states';
import { aboutOf, wordsSaid, wordsToSay } from '../../places/orders/took-place-shown';
import { openExt } from '../../server/link/outside';
import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { noNetwork } from '../../server/requests/failure';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { moment, townTime } from '../../shell/calendar/dates';
import { byWhen } from '../../shell/calendar/deadline';
import { wait } from '../../shell/clock';
import { dotted, type Html, html, label, type Part } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { type ButtonRow, buttonsFor } from '../../shell/parts/button-rows';
import { fact, facts, tag, tags } from '../../shell/parts/parts';
import { openOutcome } from '../../shell/sheets/sheet-stack';
import { closeSheet, stillOpen } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { money, money0 } from '../../shell/text/money';
import { sign } from '../../shell/text/sign';
import { joined } from '../../shell/text/text';
import { k29T, mixedText, serverText, wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { besideMoney } from '../gifts/gift-code';
import { nextByCard } from '../paying/next-by-card';
import { paidShares, termsToPay, toPay } from '../paying/to-pay';
import { keepPayment, readTry, settled } from '../paying/try';
import { PAY_WAYS, waysFor } from '../paying/ways';
import { restButton } from '../shipping/rest';
import { v37Steps } from '../step-bar';
import { meetingPoint } from '../trips/meeting-point';
import type { Order, OrderStatus, Payment } from '../types';
import { amountIn, cancelling, readRule } from './cancelling';
import { followOrders } from './follow-orders';
import {
  bookedFor,
  followFood,
  isAhead,
  isComing,
  mayShare,
  paidTogether,
  payAction,
  payText,
  payUntil,
  restText,
  saidWith,
  sellerOf,
  watchIt,
  whereNow,
} from './order-row';

/** What became of one order, as a sheet. */

const HOST: Word = 'The host will confirm — then you pay with M-Pesa.';

/** How each status is told; what is booked is called so, and nothing else. */
const STATUS = (): Record<OrderStatus, [sign: Html, title: Word, line?: Word]> => ({
  requested: [sign('clock', 'wait'), 'Request sent', HOST],
  awaiting_payment: [sign('card', 'wait'), 'Waiting for payment', 'It is yours once it is paid.'],
  paid: [sign('check', 'good'), 'Booked!', 'The host will confirm.'],
  confirmed: [sign('check', 'good'), 'Booked!', 'The host has confirmed.'],
  on_the_way: [sign('box', 'good'), 'Booked!', 'It is on its way to you.'],
  completed: [sign('check', 'good'), 'Completed'],
  cancelled: [sign('close'), 'Cancelled'],
  refunded: [sign('refresh'), 'Refunded', 'Your money was sent back.'],
  failed: [sign('warn', 'bad'), 'Payment failed', 'Payment did not go through. You can try again.'],
});

const isLate = (handover: Order['handover']): boolean => handover !== undefined && handover.at < townTime();

/** What is brought to the guest is told by how far it has come. */
const BROUGHT = ({
  handover,
  status = 'paid',
  stage,
}: Partial<Order> = {}): Partial<ReturnType<typeof STATUS>> => ({
  paid: [
    sign('check', 'good'),
    'Paid',
    isLate(handover)
      ? undefined
      : handover?.fetched
        ? 'A runner collects it and brings it to you.'
        : 'The sellers confirm it now and get it ready.',
  ],
  confirmed: [sign('box', 'good'), mealStands({ status, stage }) ?? 'Being prepared'],
  on_the_way: [sign('box', 'good'), 'On the way'],
  completed: [sign('check', 'good'), 'Delivered'],
});

/** What the guest fetches from the shop is bought, not booked. */
const FETCHED = (): Partial<ReturnType<typeof STATUS>> => {
  const { paid, confirmed, on_the_way } = BROUGHT();
  return { paid, confirmed, on_the_way };
};

/** When a piece that is made for its guest can be fetched. */
const readyLine = ({ ready, ship_to }: Order): Part =>
  !ship_to &&
  (ready
    ? ready.hours && html`Open: ${hoursText(ready.hours)}`
    : html`You read when it is ready to be fetched or brought`);

const isBooked = (order: Order, payment?: Payment | null): boolean =>
  isBought(order) || payment?.mode === 'mock';

const prompted = ({ status }: Order, payment?: Payment | null): boolean =>
  Boolean(payment && payment.mode !== 'mock' && status === 'awaiting_payment');

function told(order: Order, payment?: Payment | null): [sign: Html, title: Html, line: Part] {
  if (payment && prompted(order, payment))
    return payment.mode === 'card'
      ? [sign('card', 'wait'), html`Finish on the card page`, serverText(payment.message)]
      : [sign('phone', 'wait'), html`Check your phone`, serverText(payment.message)];
  const brought = order.delivers || order.stage;
  const all = {
    ...STATUS(),
    ...(brought ? BROUGHT(order) : (order.cat === 'shop' || order.fish) && FETCHED()),
  };
  if (payment?.mode === 'mock' && unpaid(order))
    return [all.paid[0], html`Booked!`, serverText(payment.message)];
  const instead = notAsBooked(order);
  const made = (order.ready || order.making) && inPlaceOfState(order);
  if (made && !instead) return [sign(order.ready ? 'check' : 'box', 'good'), label(made), readyLine(order)];
  const state = stateOf(order);
  // A town may have states that the app doesn't know: those are shown as they come.
  const [icon, title, line]: [Html, Word | Html, Word?] = instead
    ? [order.gone ? sign('close') : sign('clock', 'wait'), instead]
    : (all[state] ?? [sign('clock', 'wait'), html`${serverText(state)}`]);
  if (order.message) return [icon, label(title), mixedText(order.message)];
  const paid = order.status === 'paid' && order.receipt && html`Paid — M-Pesa ${order.receipt}.`;
  const more = payment?.mode === 'mock' ? serverText(payment.message) : !isSure(order) && line && label(line);
  return [icon, label(title), paid ? html`${paid} ${more}` : more];
}

const heading = (order: Order, payment?: Payment | null): Html => told(order, payment)[1];

function shipping({ ship_to, ship_fee, carrier, tracking }: Order): Html | false {
  return (
    ship_to != null &&
    html`<p>${html`✈ To ${ship_to.country}`} · ${ship_fee ? html`shipping ${money(ship_fee)}` : html`HQ quotes the freight`}${
      tracking && html`<br>📦 ${carrier} ${tracking}`
    }</p>`
  );
}

/** How much it is; fish is fetched by whoever reads it. */
function shared(order: Order): string {
  const { cat = '', qty, people = qty, fish, counts } = order;
  if (cat === 'stay') return k29T('Nights: {1}', qty);
  if (fish) return joined(amountIn(order), wholeText(fish.landing), moment(fish.ready_at));
  return counts || ['shop', 'food'].includes(cat) ? amountIn(order) : k29T('People: {1}', people);
}

function shareText(order: Order): string {
  const { item, provider, date_for, time, code } = order;
  const phone = provider?.whatsapp || provider?.phone;
  return [
    k29T('Marhalo Zandrel booking ✅'),
    item.title + (provider?.name ? ` — ${provider.name}` : ''),
    date_for && k29T('Date: {1}', [date_for, time].filter(Boolean).join(' ')),
    shared(order),
    k29T('Ref: {1}', code),
    phone && k29T('Host: {1}', `+${phone}`),
    order.share ?? `${SV.base}/app/`,
  ]
    .filter(Boolean)
    .join('\n');
}

/** What is said at the door, and when. */
const handOver = ({ handover }: Order): Html | false =>
  handover !== undefined &&
  html`<p>${isLate(handover) ? html`This should have been with you by now.` : html`By ${moment(handover.at)}`}</p><p class="dn-code"><small>Your hand-over code</small><b>${handover.code}</b><small>Say it only when it is in your hands.</small></p>`;

/** Nobody walks to what comes home, is not made yet, or may not take place. */
const goesThere = (order: Order): boolean =>
  !order.ship_to && !order.delivers && !order.unsure && !order.making && !comesToGuest(order);

/** Where it is, and what its owner tells those who come, as far as it has been read. */
function toKnow(order: Order): Html | false {
  const { item, off_sale } = order;
  const { meet_point: meet, bring } = (off_sale ?? knownRecord({ srvId: item.id })).attrs ?? {};
  const place = goesThere(order) && meetingPoint(order);
  const rows = [
    place ? fact('Where', wholeText(place.name)) : [],
    meet ? fact('How to find it', String(meet)) : [],
    bring ? fact('What to bring', String(bring)) : [],
  ].flat();
  return rows.length > 0 && facts(rows);
}

/** What to know for it, and how to get to it and to its business. */
function reached(order: Order): Html {
  const { item, provider, code } = order;
  const spot = goesThere(order) && meetingPoint(order)?.spot;
  const hello = `Hello, about my Marhalo Zandrel booking ${code}`;
  return html`<div id="ordK">${toKnow(order)}</div>${reach(provider, hello, spot && { spot, name: item.title })}`;
}

/** The pages that take the money as well, but for the one that was opened. */
const payPages = (order: Order, payment?: Payment | null): Html[] =>
  waysFor({ delivery: order.brings !== undefined }).flatMap(way => {
    const { page, askForOne } = PAY_WAYS[way];
    return page && payment?.mode !== way
      ? html`<button class="btn wide" ${tap(askForOne(order.code, termsToPay(order)))}>${order.split ? page.forOpen(money0(toPay(order))) : page.instead()}</button>`
      : [];
  });

/** Whether it took place, as far as somebody has said so. */
const wordsOf = ({ code, took, cat }: Order) => ({ code, took, about: aboutOf(cat), side: 'guest' }) as const;

/** An order as its sheet shows it. */
interface Seen {
  order: Order;
  payment?: Payment | null;
  booked: boolean;
  /** Its money can still come. */
  waits: boolean;
}

/** All that can be done with an order. */
const BUTTONS: ButtonRow<Seen>[] = [
  [
    ({ order }) => mayChoose(order),
    () => html`Choose another day or your money`,
    ({ order }) => tap('v312Weather', order.code),
    'main',
  ],
  [
    ({ order }) => mayMove(order),
    () => html`Choose another day`,
    ({ order }) => tap('v312Weather', order.code),
  ],
  [
    ({ order }) => mayReview(order),
    ({ order }) => label(reviewWord(order, 'Say how it went')),
    ({ order }) => tap('k27Review', order.code),
    ({ order }) => isHad(order) && 'main',
  ],
  ({ order }) => wordsToSay(wordsOf(order)),
  ({ order }) => nextByCard(order),
  ({ order }) => restButton(order),
  ({ order }) => whereNow(order),
  ({ order }) => isComing(order) && watchIt(order.code),
  ({ order }) => followFood(order),
  ({ order, booked }) => booked && !order.stage && !isHad(order) && reached(order),
  [
    ({ order, booked }) => booked && !order.unsure,
    ({ order: { comes } }) =>
      comes ? html`Send it to ${comes.name} by WhatsApp` : html`Send it to my WhatsApp`,
    ({ order }) => tap('orderShare', shareText(order), order.comes?.phone),
  ],
  [
    ({ order, payment }) =>
      unpaid(order) &&
      !order.gone &&
      payment?.mode !== 'mock' &&
      !prompted(order, payment) &&
      !whereNow(order),
    ({ order }) => html`${payText(order)}`,
    ({ order }) => tap(payAction(order)),
    'main',
  ],
  [
    ({ order }) => order.gone && itemBySrv(order.item.id),
    ({ order }) => label(againWord(order.cat)),
    ({ order }) => tap(call('closeSheet'), call('v5Re', order.item.id, order.qty, order.option)),
    'gold',
  ],
  [
    ({ order, waits }) => waits && mayShare(order),
    () => html`👥 ${html`Split with friends`}`,
    ({ order }) => tap('v3Split', order),
  ],
  [
    ({ order, waits }) => waits && order.split,
    () => html`👥 ${html`Send the links again`}`,
    ({ order }) => tap('v3Split', order),
  ],
  [
    ({ payment, waits }) => waits && payment?.redirect_url,
    () => html`Open the card page`,
    ({ payment }) => tap('openExt', payment!.redirect_url!),
    'gold',
  ],
  ({ order, payment, waits }) => waits && order.where?.at !== 'asked' && payPages(order, payment),
  [
    ({ waits }) => waits && SV.on,
    () => html`I've paid — check now`,
    ({ order }) => tap('v7Check', order.code),
  ],
  [({ order }) => order.moves, () => html`Change the time`, ({ order }) => tap('boatTime', order.code)],
  [
    ({ order }) => isBought(order) && isAhead(order) && !order.unsure,
    () => html`Add to calendar`,
    ({ order }) => tap('k27Cal', 'o', order.code),
  ],
  [
    ({ order }) => isBought(order) || order.refunded,
    () => html`Receipt`,
    ({ order }) => tap('v330Receipt', order.code),
  ],
  [
    ({ order }) => mayCancel(order),
    () => label('Cancel|booking'),
    ({ order }) => tap('v42TCancel', order.code),
  ],
  [
    () => true,
    () => (S.tab === 'k42t' ? label('Done|button') : html`View in My Zandrel`),
    ({ order }) => tap(call('closeSheet'), call('v42Trips', tabOf(order), order.code)),
  ],
];

function buttons(order: Order, payment?: Payment | null): Html {
  const waits = order.status === 'awaiting_payment' && !order.gone && payment?.mode !== 'mock';
  return buttonsFor(BUTTONS, { order, payment, booked: isBooked(order, payment), waits }, 'wide');
}

/** Friends share it: who has paid, and who has not. */
const whoPaid = (order: Order): Html | false =>
  unpaid(order) &&
  order.split !== undefined &&
  tags(
    ...order.split.shares.map(({ name, paid }) =>
      paid ? tag(html`✓ ${name}`, 'good') : tag(html`… ${name}`),
    ),
  );

/** What is reserved keeps its place until then. */
const payBy = (order: Order): Html | false =>
  payUntil(order) !== '' && html`<p><b>${html`📌 Held for you — pay by ${payUntil(order)}`}</b></p>`;

/** Nobody is left waiting for a host. */
const answerBy = ({ answer_by: until }: Order): Html | false =>
  until !== undefined && html`<p>${html`You have an answer by ${byWhen(until)}`}</p>`;

/** A part of the money of an order that goes on. */
const wentBack = (order: Order): Html | false =>
  isBought(order) && sumsOf(order) !== '' && html`<p>${mixedText(backText(order))}</p>`;

/** Nobody has sent the money yet of an order that has ended. */
const stillToSend = (order: Order): Html | false =>
  isOff(order) && Boolean(order.due_back) && html`<p class="mut">You get a message when it is sent.</p>`;

function content(order: Order, payment?: Payment | null): Html {
  const [icon, title, line] = told(order, payment);
  const { item, code } = order;
  // What its seller still has to say yes to is paid, and not confirmed.
  const step = isBooked(order, payment) && (order.status !== 'paid' || isSure(order)) ? 3 : 2;
  const together = paidTogether(order);
  return html`${order.cat !== 'shop' && !isOff(order) && !order.unsure && v37Steps(step)}<div class="dn-h" role="status">${icon}<h2>${title}</h2
  ><p>${html`<b>${item.title}</b>`} · Ref ${code}</p><p class="mut">${dotted(bookedFor(order), order.seats && html`Seats ${order.seats.join(', ')}`, sellerOf(order))}</p>${saidWith(order)}${
    order.comes && html`<p>For <b>${order.comes.name}</b></p>`
  }${
    line && html`<p>${line}</p>`
  }${order.forecast && html`<p>${forecastLine(order.forecast)}</p>`}${stillToSend(order)}${whoPaid(order)}${payBy(order)}${answerBy(order)}${wentBack(order)}${besideMoney(order) && html`<p>${besideMoney(order)}</p>`}${!order.unsure && cancelling(order)}${restText(order) && html`<p>${restText(order)}</p>`}${payment?.mode !== 'mock' && together && html`<p>${together}</p>`}${shipping(order)}${handOver(order)}</div>${wordsSaid(wordsOf(order))}<div class="x-stack">${buttons(order, payment)}</div>`;
}

/** What the sheet follows: how the order stands and for when, how many friends have paid their part, what comes back, what is left, what it costs by now. */
const standsAt = (order: Order, told = stateOf(order)): string => {
  const { split, comes_back, left, date_for, time, gone, unsure, due_back } = order;
  const sum = unpaid(order) && toPay(order);
  return [
    told,
    order.stage,
    split && paidShares(split),
    comes_back,
    left,
    date_for,
    time,
    sum,
    gone,
    unsure,
    order.forecast?.why,
    due_back,
    order.where?.at,
    order.ready && 'ready',
    JSON.stringify(order.took),
  ].join(' ');
};

/** A note for the notifications. */
function note(order: Order, payment: Payment | null): void {
  const { code, item } = order;
  const link = `/app/?order=${code}`;
  if (isAsked(order)) run(call('pushAlert', k29T('⏳ Request {1} — {2}', code, item.title), link));
  else if (isBooked(order, payment))
    run(call('pushAlert', k29T('✅ Booking {1} — {2}', code, item.title), link));
}

/**
 * Shows an order. `payment` is what the order has just started, null for none; it is left out when the order is
 * only looked at.
 */
export function orderSheet(order: Order, payment?: Payment | null): void {
  const asked = payment === undefined ? underWay(order) : payment;
  const told = isBooked(order, asked) && unpaid(order) ? 'paid' : stateOf(order);
  openOutcome(
    html`<div id="ordS" data-about="${order.code}" data-code="${order.code}" data-stands="${standsAt(order, told)}">${content(order, asked)}</div>`,
    // What was ordered a moment ago would be ordered once more.
    payment !== undefined,
  );
  begun(order, payment);
  void readRule(order).then(() => {
    if ($('ordS')?.dataset.code === order.code) draw($('ordK'), html`${toKnow(order)}`);
  });
  followOrders();
}

function begun(order: Order, payment?: Payment | null): void {
  if (payment !== undefined) note(order, payment);
  if (!payment || !prompted(order, payment)) return;
  keepPayment(order, payment);
  void pollOrder(order.code);
}

/** Shows the order that a sheet has asked for. Who has left that sheet meanwhile is told, and not led back. */
export function orderAnswer(asked: Element, order: Order, payment?: Payment | null): void {
  if (stillOpen(asked)) return orderSheet(order, payment);
  toast(heading(order, payment), 4000);
  begun(order, payment);
}

/** What has asked for its money and has not ended yet. */
function underWay({ code }: Order): Payment | undefined {
  const { payment } = readTry();
  return payment?.codes.includes(code) ? payment.answer : undefined;
}

/** The order of the sheet may have moved on, and the sheet may be gone by now. */
export function orderRedraw(): void {
  const sheet = $('ordS');
  if (!sheet) return;
  const [order] = ordersWith([sheet.dataset.code!]);
  if (!order || standsAt(order) === sheet.dataset.stands) return;
  sheet.dataset.stands = standsAt(order);
  draw(sheet, content(order, underWay(order)));
}

const EVERY = 4000;
const LOOKS = 21;

/** Follows an order whose payment has been asked for on the phone. */
async function pollOrder(code: string): Promise<void> {
  const payment = readTry().payment?.answer?.code;
  for (let look = 0; look < LOOKS; look++) {
    await wait(EVERY);
    const order = await api<Order>('GET', `orders/${code}`, undefined, inTime()).catch(() => undefined);
    if (!order || order.status === 'awaiting_payment') continue;
    settled(payment);
    if (isBought(order)) {
      toast(html`✅ Payment received`);
      note(order, null);
    } else if (order.status === 'failed') toast(label(CHECKED.failed!), 4000);
    return lookAtOrders(order);
  }
}

const CHECKED: Partial<Record<OrderStatus, Word>> = {
  paid: '✅ Payment received',
  failed: 'The payment did not go through — try again',
};

const NOT_LOOKED: Word = 'No signal — we could not look. If you have paid, that holds.';

/** "I've paid — check now". */
export async function v7Check(code: string): Promise<void> {
  try {
    const { status, message } = await api<{ status: OrderStatus; message?: string }>(
      'POST',
      `orders/${code}/check`,
    );
    const said = CHECKED[status] ?? (!message && 'Still waiting for M-Pesa');
    toast(said ? label(said) : html`${serverText(message)}`, 4000);
    if (status === 'awaiting_payment') return;
    void lookAtOrders();
    if ($('ordS')?.dataset.code === code) closeSheet();
  } catch (error) {
    // They have paid, and only ask.
    tell(error, why => toast(noNetwork(error) ? html`${label(NOT_LOOKED)}` : why, 4000));
  }
}

export const orderShare = (text: string, phone = ''): void =>
  openExt(`https://wa.me/${phone}?text=${encodeURIComponent(text)}`);
