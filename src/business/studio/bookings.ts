import { isSure } from '../../shell/parts/ask';
import '../../shell/parts/steps.css';
import './bookings.css';
import type { Order, OrderStatus } from '../../market/types';
import { forecastLine } from '../../places/orders/boat-forecast';
import { orderFacts } from '../../places/orders/booking-note';
import { sumsOf } from '../../places/orders/gives-back';
import { SELLER_TXT } from '../../places/orders/order-words';
import { daySheet, promisedList, saidOf } from '../../places/orders/promised';
import { canBeDone, isOpen, isSent, isWithSeller } from '../../places/orders/states';
import { aboutOf, wordsSaid } from '../../places/orders/took-place-shown';
import { countedText } from '../../places/prices/counted';
import { comingTo, howManyCome } from '../../places/who-comes';
import { ofBusiness } from '../../server/account/of-business';
import { changedMeanwhile } from '../../server/changed/changed';
import { ifTold } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { pagesOf } from '../../server/requests/pages';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { nice, niceThen } from '../../shell/calendar/dates';
import { dayWord } from '../../shell/calendar/day-text';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { type ButtonRow, buttonsFor } from '../../shell/parts/button-rows';
import { field, typed } from '../../shell/parts/form';
import { drawnOf, goesOn, type Row, TEXTS } from '../../shell/parts/long-list';
import { dial, empty, notLoaded, sheetHead, tag } from '../../shell/parts/parts';
import { closeSheetOf, openSheet, panelOf } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { asWritten, joined } from '../../shell/text/text';
import { k29T, serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { notOnSale } from '../first-listing';
import type { DaySheet } from '../owner/types';
import type { BusinessOrder } from '../types';
import { dayOf, inOrder, isToMove, toAnswer } from './booking-days';
import { closedDays } from './closed-days';
import { fromNext } from './pay';
import { STU } from './state';
import { tripPart } from './trip-part';

/** What guests have booked, and what the business says to it. */

const FILTERS: [status: OrderStatus | '', name: Word][] = [
  ['', 'All'],
  ['requested', 'Requests'],
  ['paid', 'To confirm'],
  ['confirmed', 'Upcoming'],
  ['completed', 'Done'],
];

type Step = [to: OrderStatus, name: Word];
const CANCEL: Step = ['cancelled', 'Cancel|booking'];

/** A parcel was called delivered by mistake. */
const NOT_YET: Step[] = [['on_the_way', 'Not delivered yet']];

/** What a business may do next with an order. */
const STU_NEXT: Partial<Record<OrderStatus, Step[]>> = {
  requested: [
    ['awaiting_payment', 'Accept'],
    ['cancelled', 'Decline'],
  ],
  awaiting_payment: [CANCEL],
  paid: [['confirmed', 'Confirm'], CANCEL],
  confirmed: [['completed', 'Completed'], CANCEL],
  on_the_way: [['completed', 'Delivered']],
  completed: [['confirmed', 'Not completed yet']],
};

/**
 * Nothing is done before its day or before it has been brought, nothing accepted after it, nothing confirmed while its guest
 * chooses another day, and only what has a day can be ahead again.
 */
const stepsOf = (order: BusinessOrder): Step[] =>
  (order.ship_to && order.status === 'completed' ? NOT_YET : (STU_NEXT[order.status] ?? [])).filter(
    ([to]) =>
      (to !== 'completed' || (canBeDone(order) && !order.brought && !order.took?.says)) &&
      (to !== 'awaiting_payment' || toAnswer(order)) &&
      (to !== 'confirmed' || (order.status === 'completed' ? canBeAhead(order) : !isToMove(order))),
  );

/** Once both sides say different things the team decides. */
const canBeAhead = ({ date_for, took }: BusinessOrder): boolean =>
  date_for != null && !(took?.says && !took.until);

export const stuBookings = (): Html =>
  html`${(STU.p!.reach?.includes('run') ?? true) && daysOff()}<div class="chip-row hscroll" role="group" aria-label="Which bookings">${FILTERS.map(
    ([status, name]) =>
      html`<button aria-pressed="${String(status === STU.of)}" ${tap('stuOf', status)}>${label(name)}</button>`,
  )}</div><div id="stuBk">${known.of === keyOf() ? known.markup?.(false) : html`<p class="mut" role="status">Loading…</p>`}</div>`;

/** The list below has no end: what is sought less often stands folded above it. */
const daysOff = (): Html =>
  html`<button class="btn wide stu-days" aria-expanded="${String(STU.days)}" ${tap('stuDays')}>🗓 Month and closed days</button>${STU.days && closedDays()}`;

export function stuDays(): void {
  STU.days = !STU.days;
  void run(call('stuAgain'));
}

/** The bookings as they were last read, so that they stay while the studio is drawn anew. */
let known: { of: string; orders: BusinessOrder[]; markup?: (anew: boolean) => Html } = { of: '', orders: [] };
const keyOf = (): string => `${STU.p!.slug} ${STU.of}`;

/** What is asked for among them: one by its code, or the first that waits. */
let wanted = '';
const WAITS = 'waits';
/** One that was asked for stands before all others, as long as the studio stays open. */
let linked: { code: string; p: typeof STU.p } | undefined;

/** Opens the bookings at one of them, or at the first that waits for an answer. */
export function stuBooking(as?: string, code = WAITS): unknown {
  wanted = code;
  STU.of = '';
  return run(call('studioOpen', as, 'bookings'));
}

export function stuOf(status: OrderStatus | ''): void {
  STU.of = status;
  linked = undefined;
  void run(call('stuAgain'));
}

const LIST = 'stuBkL';
const ordersPath = (asked: string): string => ofBusiness(STU.p!.slug, `provider/orders${asked}`);

let reading = 0;

export async function stuBookingsLoad(): Promise<void> {
  const turn = ++reading;
  const box = $('stuBk');
  const shown = STU.of;
  const of = keyOf();
  if (wanted && wanted !== WAITS) linked = { code: wanted, p: STU.p };
  const orders = pagesOf<BusinessOrder>(ordersPath(shown && `?status=${shown}`), ({ code }) => code);
  const [besides, first, error] = await Promise.all([
    !shown && besidesToday(),
    linked?.p === STU.p && bookingWith(linked!.code),
    orders.next(known.of === of ? known.orders.length : 0).then(
      () => undefined,
      (error: Error) => error,
    ),
  ]);
  // The answer for another tab may come after the one that is shown, or an older one after a newer.
  if (turn !== reading) return;
  const all = inOrder(orders.all, order => order).filter(({ code }) => !first || code !== first.code);
  orders.all = first ? [first, ...all] : all;
  const rows = rowsOf(orders.all);
  const markup = (anew: boolean): Html => {
    if (error) return notLoaded(error, call('stuOf', shown));
    if (!rows.length && !besides) return empty(html`No bookings here yet.`, nothingToBook());
    return html`${besides}${drawnOf(LIST, rows, anew, { look: 'stu-bk', part: TEXTS })}`;
  };
  const anew = known.of !== of;
  known = { of, orders: orders.all, markup };
  draw(box, markup(anew));
  goesOn(LIST, panelOf('sheet'), async () => {
    const last = orders.all.at(-1);
    rows.push(...rowsOf(await orders.next(), last));
  });
  if (!wanted) return;
  const sought = wanted === WAITS ? '[data-waits]' : `[data-code="${CSS.escape(wanted)}"]`;
  box?.querySelector(sought)?.scrollIntoView({ block: 'center' });
  wanted = '';
}

const nothingToBook = (): Html | false =>
  notOnSale(STU.p!.slug, (STU.p!.reach?.includes('run') ?? true) ? [call('stuTab', 'items')] : []);

/** One of them, however long ago it was. */
const bookingWith = (code: string): Promise<BusinessOrder | undefined> =>
  api<BusinessOrder[]>('GET', ordersPath(`?code=${code}`)).then(
    found => found.find(one => one.code === code),
    () => undefined,
  );

/** Sails, rides and work of today: nobody books them with the business, and guests wait for it all the same. */
async function besidesToday(): Promise<Html | false> {
  const day = await ifTold(api<DaySheet>('GET', daySheet(STU.p!.slug))).catch(() => null);
  if (day === null)
    return html`<p class="ck-e" role="status">Today’s sails, rides and work could not be read. <button class="link" ${tap('stuOf', '')}>Try again</button></p>`;
  const apart = day?.list.filter(({ apart }) => apart) ?? [];
  return apart.length > 0 && html`<h3>Today’s sails, rides and work</h3>${promisedList(apart, STU.p!.slug)}`;
}

/** Their cards, the first of each day under its name; `before` is the booking above them. */
const rowsOf = (orders: readonly BusinessOrder[], before?: BusinessOrder): Row[] =>
  orders.map((order, at) => {
    const above = orders[at - 1] ?? before;
    const begins = !above || partOf(above) !== partOf(order);
    return () => html`${begins && html`<h3>${partName(order)}</h3>`}${card(order)}`;
  });

const partOf = (order: BusinessOrder): string => (toAnswer(order) ? WAITS : dayOf(order));

function partName(order: BusinessOrder): Html {
  if (toAnswer(order)) return html`To answer`;
  const day = dayOf(order);
  return day ? dayWord(day) : html`Earlier`;
}

const plain = (name: string): string => name.replaceAll("'", '');

function card(order: BusinessOrder): Html {
  if (order.trip) return tripPart(order, order.trip);
  const { code, status, item, client, qty, amount, provider_amount, date_for, custom, deposit } = order;
  return html`<article class="x-box" data-code="${code}" ${toAnswer(order) && html`data-waits`}><header><h3>${item.title}</h3>${order.lacks ? tag(html`Not sure yet`, 'gold') : order.ready ? tag(html`Ready`, 'good') : tag(label(SELLER_TXT[status] ?? status), LOOK[status])}</header><p>${dotted(
    code,
    client.name,
    client.phone && dial(`+${client.phone}`, undefined, client.name),
    order.last_day ? html`${qty} [night|nights]` : countedText(order) || `${qty}×`,
    provider_amount === undefined
      ? money0(amount)
      : html`${money0(amount)} (${html`you get ${money0(provider_amount)}`})`,
    order.left !== undefined && html`<b>${html`${money0(order.left)} still to collect`}</b>`,
    order.cash_back !== undefined
      ? html`<b>${html`Give your guest ${money0(order.cash_back)} in cash back`}</b>`
      : order.cash !== undefined && html`${money0(order.cash)} paid in cash`,
    order.ship_fee !== undefined && html`${money0(order.ship_fee)} of it for the freight`,
    order.donation !== undefined && html`${money0(order.donation)} of it for a good cause`,
    date_for && order.last_day ? `${nice(date_for)} – ${nice(order.last_day)}` : niceThen(date_for ?? ''),
    order.time,
    order.picked_up && html`The guest picks it up`,
    sumsOf(order) &&
      (order.due_back
        ? html`${sumsOf(order)} goes back to the guest`
        : html`${sumsOf(order)} was sent back to the guest`),
    order.taken && fromNext(order.taken),
    order.wind === 'told' && html`<b>Too windy: the guest chooses another day</b>`,
    order.wind === 'asked' && html`<b>The guest chooses another day</b>`,
  )}</p>${order.forecast && html`<p>${forecastLine(order.forecast)} ${html`Your guests hear it then, too.`}</p>`}${client.about && html`<p class="mut">${client.name}: “${client.about}”</p>`}${saidOf(order)}${
    order.unsaid && html`<p><b>Was your guest there? Confirm it, and the money comes to you</b></p>`
  }${
    custom && html`<p>${dotted(html`🪚 Custom: “${custom}”`, deposit && html`deposit paid`)}</p>`
  }${parcel(order)}${wordsSaid({ ...order, about: aboutOf(order.picked_up ? 'shop' : ''), side: 'seller', again: call('stuOf', STU.of) })}<div class="x-buttons">${buttonsFor(BUTTONS, order)}</div></article>`;
}

/** What is sent has one next step: first a yes, then the parcel. */
const ships = ({ ship_to, status }: BusinessOrder): boolean => Boolean(ship_to) && status === 'confirmed';

const hello = ({ client, code }: BusinessOrder): string =>
  `Hello ${plain(client.name)}, this is ${plain(STU.p!.name)} about your Marhalo Zandrel booking ${code}.`;

/** The wind is the same for everybody on a sail. */
const allOfIt = (bookings: number): Html => html`Too windy: all ${bookings} bookings`;

/** All that a business can do with an order. */
const BUTTONS: ButtonRow<BusinessOrder>[] = [
  [
    order => order.ship_to && isWithSeller(order),
    () => html`✈ Add tracking`,
    ({ code }) => tap('stuShip', code),
    order => ships(order) && 'gold',
  ],
  [
    order => order.ship_to && !isWithSeller(order) && isSent(order),
    () => html`Correct the tracking number`,
    ({ code }) => tap('stuShip', code),
  ],
  [
    ({ being_made }) => being_made,
    () => html`It is ready`,
    ({ code }) => tap('stuReady', self, code),
    'gold',
  ],
  [
    ({ brought, status }) => brought && status === 'confirmed',
    () => html`Orders to pack`,
    () => tap('v343Pack'),
  ],
  [
    order => order.cooked && isOpen(order),
    () => html`My kitchen`,
    () => tap(call('closeSheet'), call('v346Kitchen', 'orders')),
  ],
  order =>
    !order.cooked &&
    stepsOf(order).map(
      ([to, name]) =>
        html`<button class="btn ${!(ships(order) || to === 'cancelled' || order.status === 'completed') && 'gold'}" ${tap('stuOrd', self, order.code, to, order.status)}>${label(name)}</button>`,
    ),
  // The same question as Cancel: it says what becomes of the money.
  [
    order => canMiss(order),
    () => html`The guest did not come`,
    ({ code, status }) => tap('stuOrd', self, code, 'cancelled', status),
  ],
  [
    ({ left, ship_to }) => left !== undefined && !ship_to,
    ({ left }) => html`${money0(left!)} paid in cash`,
    ({ code, left }) => tap('stuCash', self, code, left!),
  ],
  [
    ({ wind }) => wind === 'can tell',
    ({ together }) => (together ? allOfIt(together) : html`Too windy`),
    ({ code, mark }) => tap('stuWindy', code, self, mark),
  ],
  [
    ({ wind }) => wind === 'told',
    ({ together }) =>
      together ? html`All ${together} bookings take place after all` : html`It takes place after all`,
    ({ code, mark }) => tap('stuSails', code, self, mark),
  ],
  [
    ({ client }) => client.phone,
    () => html`💬 WhatsApp`,
    order => tap('waTo', order.client.phone, hello(order)),
  ],
  // They have asked something with it, perhaps, and their number is known only once it is agreed.
  [
    ({ client, by_phone }) => !client.phone && !by_phone,
    () => html`💬 Message`,
    ({ code, client }) => tap('chatGuest', code, client.name),
  ],
];

const LOOK: Partial<Record<OrderStatus, 'good' | 'bad' | 'gold'>> = {
  requested: 'gold',
  paid: 'gold',
  confirmed: 'good',
  completed: 'good',
  failed: 'bad',
};

function parcel({ ship_to, carrier, tracking }: BusinessOrder): Html | false {
  if (!ship_to) return false;
  const { name, address, country, phone, kg } = ship_to;
  return html`<p>✈ ${dotted(
    [name, address, country].filter(Boolean).join(', '),
    // As it was typed; digits alone begin with their country.
    phone && (/^[+0]/.test(phone) ? phone : `+${phone}`),
    kg && `${asWritten(kg)} kg`,
    tracking && html`<b>${carrier} ${tracking}</b>`,
  )}</p>`;
}

// ---- the answers ----

/** `from` is how it stood when it was drawn. */
export async function stuOrd(
  button: HTMLButtonElement,
  code: string,
  status: OrderStatus,
  from: OrderStatus,
): Promise<void> {
  const order = known.orders.find(one => one.code === code)!;
  if (status === 'cancelled') {
    if (order.by_rule !== undefined || canMiss(order) || order.wind === 'can tell') return whoCancels(order);
    if (!(await isCalledOff(order, from))) return;
  }
  await sendOnce(button, async () => {
    const answer = { status, mark: order.mark };
    const { status: now, message } = await api<Order>('POST', `orders/${code}/status`, answer).catch(
      changedMeanwhile(stuBookingsLoad),
    );
    // Its place may have gone since it was asked for.
    const isLost = now === 'cancelled' && status !== now;
    toast(isLost ? dotted(label(SELLER_TXT[now]), message && serverText(message)) : html`Updated`);
    await stuBookingsLoad();
  });
}

/** What was made for a guest is ready. */
export const stuReady = (button: HTMLButtonElement, code: string): Promise<boolean> =>
  sendOnce(button, async () => {
    await api('POST', `orders/${code}/ready`, {}).finally(stuBookingsLoad);
    toast(html`The guest is told`);
  });

/** The guest has given the rest from hand to hand. */
export const stuCash = (button: HTMLButtonElement, code: string, sum: number): Promise<boolean> =>
  sendOnce(button, () => api('POST', `orders/${code}/cash`, { sum }).finally(stuBookingsLoad));

/** Which booking it is: what, whose, when and for how many. */
function whichOf(order: BusinessOrder): string {
  const { item, client, date_for, time, last_day, qty } = order;
  const people = orderFacts(order).people && howManyCome({ cat: '' }, comingTo(order));
  const many = last_day
    ? k29T('{1} [night|nights]', qty)
    : joined(countedText(order), people && k29T('{1} [person|people]', people)) || `${qty}×`;
  return joined(item.title, client.name, nice(date_for ?? ''), time, many);
}

function isCalledOff(order: BusinessOrder, from: OrderStatus): Promise<boolean | undefined> {
  const { all_back: back, cash } = order;
  if (from === 'requested')
    return isSure(html`Decline this request?`, { says: [whichOf(order)], yes: html`Decline it` });
  const told =
    back === 0
      ? html`The guest is told. Nothing has been paid yet.`
      : back
        ? html`The guest is told, and ${money0(back)} goes back.`
        : html`The guest is told, and what was paid goes back.`;
  const byHand = cash ? [html`You give ${money0(cash)} in cash back yourself.`] : [];
  return isSure(html`Cancel this booking?`, {
    says: [whichOf(order), told, ...byHand],
    yes: html`Cancel the booking`,
  });
}

/** The guest can be missing by now. */
const canMiss = ({ took }: BusinessOrder): boolean => took?.may?.includes('absent') === true;

/**
 * A guest who does not come gets what the rule says, unless they say that they were there; and only guests cancel for
 * themselves. When the business cannot do it, everything goes back. A trip that the wind stops need not end: the guest can
 * choose another day.
 */
const whoCancels = (order: BusinessOrder): void =>
  openSheet(
    html`${sheetHead(html`Cancel this booking`, { sub: whichOf(order) })}<p>Why does it not take place?</p><div class="x-stack">${
      order.wind === 'can tell' &&
      html`<button class="btn gold wide" ${tap('stuWindy', order.code, self, order.mark)}>${order.together ? allOfIt(order.together) : html`The wind: the guest chooses another day`}</button>`
    }${
      canMiss(order) &&
      html`<button class="btn wide" ${tap('stuCancel', order.code, true, self, order.mark)}>The guest did not come: ask them</button>`
    }${
      !canMiss(order) &&
      order.by_rule !== undefined &&
      html`<button class="btn wide" ${tap('stuCancel', order.code, true, self, order.mark)}>The guest does not want it: ask them to cancel (${money0(order.by_rule)} goes back)</button>`
    }<button class="btn wide" ${tap('stuCancel', order.code, false, self, order.mark)}>${
      order.all_back
        ? html`We cannot do it: ${money0(order.all_back)} goes back`
        : html`We cannot do it: everything goes back`
    }</button></div>${
      canMiss(order) &&
      html`<p class="mut">Guests have a day to say that they were there. If they say nothing, the rule holds that they have read, and the money is yours.</p>`
    }`,
    'sheet2',
  );

/** Closes the question that was answered. A button of the booking itself leaves its list open. */
const leaveQuestion = (button: HTMLButtonElement): unknown =>
  $('stuBk')?.contains(button) || closeSheetOf(button);

/** What the sheet says of the booking is not so any more: its list shows it as it is now. */
const asItIsNow = (button: HTMLButtonElement) =>
  changedMeanwhile(() => {
    leaveQuestion(button);
    return stuBookingsLoad();
  });

export const stuWindy = (code: string, button: HTMLButtonElement, mark?: string): Promise<boolean> =>
  sendOnce(button, async () => {
    await api('POST', `orders/${code}/windy`, { mark }).catch(asItIsNow(button));
    leaveQuestion(button);
    toast(html`The guest is asked for another day`);
    await stuBookingsLoad();
  });

/** It was said of the wrong booking, or the wind has gone: as long as the guest has not chosen. */
export const stuSails = (code: string, button: HTMLButtonElement, mark?: string): Promise<boolean> =>
  sendOnce(button, async () => {
    await api('POST', `orders/${code}/windy`, { off: true, mark }).catch(asItIsNow(button));
    toast(html`The guest is told`);
    await stuBookingsLoad();
  });

export async function stuCancel(
  code: string,
  by_rule: boolean,
  button: HTMLButtonElement,
  mark?: string,
): Promise<void> {
  await sendOnce(button, async () => {
    const wish = { status: 'cancelled', by_rule, mark };
    await api('POST', `orders/${code}/status`, wish).catch(asItIsNow(button));
    leaveQuestion(button);
    toast(by_rule ? html`The guest is asked` : html`Updated`);
    await stuBookingsLoad();
  });
}

const COURIERS = ['Posta EMS', 'DHL Express', 'G4S Courier', 'Aramex', 'Fargo Courier'];

export function stuShip(code: string): void {
  const { carrier, tracking } = known.orders.find(order => order.code === code) ?? {};
  openSheet(
    html`${sheetHead(html`✈ Shipped — add tracking`)}<form novalidate ${on('submit', 'stuShipGo', code, self)}>${field(
      'text',
      'carrier',
      'Courier',
      {
        value: carrier,
        placeholder: html`Posta EMS, DHL, G4S…`,
        enter: 'next',
        more: html`list="stuCour" maxlength="60"`,
      },
    )}<datalist id="stuCour">${COURIERS.map(one => html`<option>${one}</option>`)}</datalist>${field(
      'text',
      'tracking',
      'Tracking number',
      { value: tracking, more: html`maxlength="60" autocapitalize="characters"` },
    )}<button class="btn gold wide">Save — SMS the buyer</button><p class="mut">Pack well; keep the receipt. The buyer sees the tracking number in the app.</p></form>`,
    'sheet2',
  );
}

export const stuShipGo = (code: string, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'tracking', async () => {
    const parcel = { carrier: typed(form, 'carrier'), tracking: typed(form, 'tracking') };
    await api('POST', `orders/${code}/ship`, parcel);
    closeSheetOf(form);
    toast(html`✈ Saved — the buyer has the tracking number`);
    await stuBookingsLoad();
  });
