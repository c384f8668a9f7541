import '../cart/cart.css';
import './orders.css';
import { itemBySrv } from '../../places/catalogue/find';
import { V30_DATED } from '../../places/categories/sections';
import { lookAtOrders, myOrders, ordersWith, recentOrders } from '../../places/orders/my-orders';
import { againWord, inPlaceOfState, mealStands, notAsBooked } from '../../places/orders/order-words';
import {
  isBought,
  isOff,
  isSure,
  isToPay,
  isWithSeller,
  mayReview,
  reviewWord,
  stateOf,
  unpaid,
} from '../../places/orders/states';
import { needAccount } from '../../server/account/need-account';
import { SV } from '../../server/state';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet, shownPart } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { mixedText } from '../../shell/text/words';
import { toChosen } from '../../shell/touch/to-chosen';
import type { Word } from '../../words';
import { asksForMoney } from '../paying/to-pay';
import { K27 } from '../state';
import {
  besidesOrders,
  type OtherTrip,
  otherRow,
  someUnread,
  tripsChanged,
  unreadOrders,
} from '../trips/other-trips';
import type { Order, OrderStatus } from '../types';
import {
  bookedFor,
  followFood,
  isAhead,
  isComing,
  orderRow,
  payAction,
  payText,
  payUntil,
  sellerOf,
  watchIt,
} from './order-row';
import { orderSheet } from './order-sheet';
import { BUCKETS, type Bucket, countIn, drawRows, ordersRow } from './orders-row';

/** My orders: what has been bought, sorted by what is to be done about it. */

type Holds = [holds: (order: Order) => boolean, none: Word];

/** What belongs in each, and the words where there is none. */
const HOLDS: Record<Bucket, Holds> = {
  pay: [order => isToPay(order) && !order.gone, 'Nothing is waiting to be paid.'],
  prep: [isPrepared, 'Nothing is being prepared right now.'],
  way: [({ status }) => status === 'on_the_way', 'Nothing is on its way.'],
  rev: [mayReview, 'Nothing to review. When an order is done you can say how it went, here.'],
  back: [order => isOff(order) && Boolean(order.refunded ?? order.due_back), 'No money has been sent back.'],
};

const ALL: Holds = [() => true, 'You have not ordered or booked anything yet.'];

/** Nobody prepares a room or a sail: until its day it stands under My trips. */
function isPrepared(order: Order): boolean {
  const { cat = '', delivers } = order;
  return isWithSeller(order) && (delivers === true || cat === 'food' || !V30_DATED.includes(cat));
}

/** What was booked without an order, such as seats on a sail, stands among all and under "Money back". */
const othersIn = (bucket: string): OtherTrip[] =>
  besidesOrders().filter(({ refunded }) => !bucket || (bucket === 'back' && refunded));

/** The person's orders; asked for again when a minute has passed. */
async function k27Load(force = false): Promise<Order[]> {
  await (force ? lookAtOrders() : recentOrders());
  return K27.ord;
}

/** The row stands under the tabs of the bookings that are ahead, too. */
export function rowOnBookings(): void {
  const bar = $('tripsBody')?.querySelector('.xtabs');
  if (!SV.user || !bar || $('srvOrders')?.dataset.when !== 'ahead') return;
  insert(bar, 'after', ordersRow());
  void k27Row();
}

/** Every row of buckets on the page counts what is there now. */
async function k27Row(): Promise<void> {
  await k27Load();
  countIn.give(bucket => K27.ord.filter(HOLDS[bucket][0]).length + othersIn(bucket).length);
  drawRows();
}

/** The same for the Me tab, and for its button. */
export function countOrders(): void {
  void k27Row();
  tripsChanged();
}

const DELIVERED: Word[] = ['Paid', 'Being prepared', 'On the way', 'Delivered'];
const BOOKED: Word[] = ['Paid', 'Confirmed', 'Done'];

const SAID: Partial<Record<OrderStatus, Word>> = {
  requested: 'Waiting for the host to answer',
  awaiting_payment: 'Not paid yet',
  refunded: 'Money sent back',
  cancelled: 'Cancelled',
  failed: 'Payment did not go through',
};

/** How far an order has come. */
function k27Steps(order: Order): Html {
  const meal = mealStands(order);
  const instead = meal ? notAsBooked(order) : inPlaceOfState(order);
  if (instead) return html`<p class="k27s">${label(instead)}</p>`;
  const { delivers, stage } = order;
  const status = stateOf(order);
  // A kitchen's food is always brought.
  const brought = delivers || stage !== undefined;
  const steps = brought ? DELIVERED : BOOKED;
  const reached: Partial<Record<OrderStatus, number>> = {
    paid: isSure(order) ? 2 : 1,
    confirmed: 2,
    on_the_way: brought ? 3 : 2,
    completed: steps.length,
  };
  const at = reached[status];
  if (!at) {
    const by = payUntil(order);
    const said = isOff(order) && order.due_back ? 'Money goes back to you' : SAID[status];
    return html`<p class="k27s">${said && label(said)}${by && html` · ${html`pay by ${by}`}`}</p>`;
  }
  return html`<ol class="k27s">${steps.map((step, i) => html`<li class="${i < at && 'on'}">${label(meal && i === 1 ? meal : step)}</li>`)}</ol>`;
}

function mainAction(order: Order): Html | false {
  const { code, item, qty, option, cat = '' } = order;
  if (unpaid(order) && !order.gone)
    return (
      asksForMoney(order) &&
      html`<button class="btn gold" ${tap(call('closeSheet'), payAction(order))}>${payText(order)}</button>`
    );
  return html`${isComing(order) && watchIt(code)}${followFood(order)}${
    mayReview(order) &&
    html`<button class="btn" ${tap('k27Review', code)}>${label(reviewWord(order, 'Say how it went'))}</button>`
  }${
    (isBought(order) || order.gone) &&
    itemBySrv(item.id) &&
    html`<button class="btn" ${tap(call('closeSheet'), call('v5Re', item.id, qty, option))}>${label(againWord(cat))}</button>`
  }`;
}

const row = (order: Order): Html => {
  const { code, qty, amount, cat, people, fish, counts } = order;
  const pieces = qty > 1 && cat !== 'stay' && !people && !fish && !counts && `${qty} ×`;
  return orderRow(order, {
    open: tap('k27Open', code),
    lines: [
      dotted(pieces, money(amount), bookedFor(order), sellerOf(order)),
      notAsBooked(order) && mixedText(order.message ?? ''),
    ],
    more: k27Steps(order),
    tools: html`${mainAction(order)}${
      isAhead(order) && html`<button class="btn" ${tap('k27Cal', 'o', code)}>Add to calendar</button>`
    }`,
  });
};

const sheet = (bucket: string, body: Html): Html =>
  html`${sheetHead(label(BUCKETS.find(([key]) => key === bucket)?.[1] ?? 'My orders'))}<div class="chip-row hscroll">${[
    ['', 'All'] as const,
    ...BUCKETS,
  ].map(
    ([key, name]) =>
      html`<button aria-pressed="${String(key === bucket)}" ${tap('k27Orders', String(key))}>${label(name)}</button>`,
  )}</div><div id="k27o" data-bucket="${bucket}">${body}</div>`;

const waiting = (): Html =>
  html`<div class="v38-sk" role="status" aria-busy="true"><i class="v38-line"></i><i class="v38-line"></i><i class="v38-line"></i></div>`;

/** The sheet with the orders of one bucket, or with all. */
export async function k27Orders(bucket = ''): Promise<void> {
  if (!needAccount(call('k27Orders', bucket))) return;
  // Another tab of the open sheet is no further step on the way back.
  const open = shownPart('k27s');
  if (open) draw(open, sheet(bucket, waiting()));
  else openSheet(html`<div id="k27s">${sheet(bucket, waiting())}</div>`);
  toChosen(document.querySelector('#sheetInner .chip-row')!);
  await k27Load(true);
  drawBucket();
}

/** Draws the open sheet again out of what is known. */
function drawBucket(): void {
  const list = $('k27o');
  const { bucket = '' } = list?.dataset ?? {};
  if (!myOrders()) return draw(list, unreadOrders(call('k27Orders', bucket)));
  const all = K27.ord;
  const [holds, none] = HOLDS[bucket as Bucket] ?? ALL;
  const orders = all.filter(holds);
  const rows = [...orders.map(row), ...othersIn(bucket).map(otherRow)];
  draw(
    list,
    rows.length
      ? html`${someUnread()}<ul class="ords">${rows}</ul>`
      : someUnread() ||
          empty(
            label(none),
            html`<button class="btn" ${tap(call('closeSheet'), call('go', 'ramani'))}>Look around Zandrel</button>`,
          ),
  );
}

/** Orders have changed: the rows and the open sheet follow them. */
export async function redrawMyOrders(): Promise<void> {
  await k27Row();
  drawBucket();
}

export function k27Open(code: string): void {
  const [order] = ordersWith([code]);
  if (order) orderSheet(order);
}
