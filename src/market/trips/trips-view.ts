/*
 * Draws a signed-in guest's bookings in three tabs and starts what can be done with them. v42Trips
 * stores the chosen tab in V42.trips, opens the view, and rereads the orders when that is due.
 * page and tripsRedraw work from the list kept in V42.trips.L, where null means that nothing has
 * been read yet. page sorts orders and other trips by tab number and hands the chosen tab to
 * byDay, which draws orders through row and actions. Paying from a row goes through v42TPay, which
 * lets one request per order run at a time.
 */
import { itemBySrv } from '../../places/catalogue/find';
import { qzExp } from '../../places/categories/sea-trips';
import { bookedItem } from '../../places/orders/booked-item';
import { ordersWith, readOrders } from '../../places/orders/my-orders';
import { tabOf } from '../../places/orders/order-tabs';
import { againWord, inPlaceOfState, notAsBooked } from '../../places/orders/order-words';
import {
  dayAndHour,
  isBought,
  isHad,
  isSure,
  mayCancel,
  mayChoose,
  mayMove,
  mayReview,
  reviewWord,
  stateOf,
  unpaid,
} from '../../places/orders/states';
import { tripsTop } from '../../places/orders/trips-top';
import { accountNumber } from '../../server/account/mpesa-number';
import { needAccount } from '../../server/account/need-account';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty } from '../../shell/parts/parts';
import { loadingLine } from '../../shell/parts/skeleton';
import { S } from '../../shell/state';
import { money } from '../../shell/text/money';
import { mixedText, serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { v30View } from '../../shell/views/view-head';
import type { Word } from '../../words';
import { partOff } from '../orders/cancelling';
import { followOrders } from '../orders/follow-orders';
import {
  bookedFor,
  haveItBrought,
  ofOrder,
  orderRow,
  payAction,
  payByLine,
  payText,
  sellerOf,
  shareWithFriends,
  small,
  whereNow,
} from '../orders/order-row';
import { v30Poll } from '../paying/follow';
import { payOne, payOrder } from '../paying/pay-order';
import { tellProblem } from '../paying/problems';
import { asksForMoney, paidShares, termsToPay } from '../paying/to-pay';
import { forWhom, V42 } from '../state';
import type { Order, OrderStatus } from '../types';
import { byDay } from './by-day';
import { stillMissing } from './company';
import { checkInText, landsLater } from './hours';
import { sharedNow } from './live-share';
import { besidesOrders, type OtherTrip, someUnread } from './other-trips';

/** My trips: everything that was booked, in three tabs. */

const WORDS: Record<OrderStatus, Word> = {
  requested: 'Waiting for the business',
  awaiting_payment: 'Waiting for payment',
  paid: 'Paid — confirming',
  confirmed: 'Confirmed',
  on_the_way: 'On the way',
  completed: 'Completed',
  cancelled: 'Cancelled',
  refunded: 'Refunded',
  failed: 'Payment failed',
};

/**
 * Matches anywhere in the title and in either case, so "Airport boat" and "Speedboat" both pass.
 * That is loose, which is why isBoat asks it only for transport and experiences.
 */
const AT_SEA = /sail|dhow|boat|fishing|snorkel|transfer|taxi/i;

/** Lunch for the boat is none. */
function isBoat(order: Order): boolean {
  const { item, cat = '' } = order;
  // An order whose item is not found is judged by its own title and category. Without a category
  // that is '', which is not in the list below, so only qzExp can then make it a boat.
  const sorted = bookedItem(order) ?? { name: item.title, cat };
  return (
    qzExp(sorted) !== '' || (['transport', 'experience'].includes(sorted.cat) && AT_SEA.test(item.title))
  );
}

/** The guest lives there now: what the house does for them is one tap away. */
const livesThere = (order: Order): boolean =>
  order.cat === 'stay' && tabOf(order) === 0 && isBought(order) && (order.date_for ?? '') <= townDay();

/**
 * The buttons under one order. They stand or fall by their own conditions, so several can show
 * together, and their order here is their order on the screen.
 */
function actions(order: Order): Html {
  const { code, item, provider } = order;
  const tab = tabOf(order);
  // Booking again is offered once the order has left the upcoming tab or is gone, and only if the
  // catalogue still finds its item: the button needs the id found here, not the one in the order.
  const known = (tab > 0 || order.gone) && itemBySrv(item.id);
  // A split order pays through payAction, any other through v42TPay. The calendar needs an
  // upcoming, bought order that is not unsure and has a day. Of the boats, the one whose code
  // sharedNow returns gets the button to stop, the others the one to start.
  return html`${asksForMoney(order) && html`<button class="btn gold" ${ofOrder(code)} ${tap(order.split ? payAction(order) : call('v42TPay', code))}>${payText(order)}</button>`}${whereNow(order)}${shareWithFriends(order)}${livesThere(order) && small(order, 'Your stay', tap('v313StaySheet', code))}${haveItBrought(order)}${
    provider && small(order, 'Message', tap('chatStart', provider.slug, provider.name))
  }${order.moves && small(order, 'Change the time', tap('boatTime', code))}${(mayChoose(order) || mayMove(order)) && small(order, 'Choose another day', tap('v312Weather', code))}${mayCancel(order) && small(order, 'Cancel|booking', tap('v42TCancel', code))}${
    mayReview(order) && small(order, reviewWord(order, 'Write a review'), tap('k27Review', code))
  }${
    isHad(order) && small(order, 'Leave a tip', tap('v311Tip', code, provider?.name ?? ''))
  }${tab === 0 && isBought(order) && !order.unsure && dayAndHour(order)[0] && small(order, 'Add to calendar', tap('k27Cal', 'o', code))}${known && small(order, againWord(order.cat), tap('v42Open', known.id))}${
    tab === 0 &&
    !notAsBooked(order) &&
    isBoat(order) &&
    (sharedNow() === code
      ? small(order, 'Stop sharing live', tap('endLiveShare'))
      : small(order, 'Share live', tap('v312Share', code)))
  }`;
}

/**
 * What inPlaceOfState says wins over the state. After that an order that is sure and still ahead
 * reads "Booked", whatever its exact state; WORDS serves those that are over or not yet sure.
 */
const row = (order: Order): Html =>
  orderRow(order, {
    open: tap('orderSheet', order),
    status: label(
      inPlaceOfState(order) ?? (isHad(order) || !isSure(order) ? WORDS[stateOf(order)] : 'Booked'),
    ),
    lines: [
      dotted(sellerOf(order), bookedFor(order), order.code, money(order.amount)),
      checkInText(order),
      landsLater(order),
      stillMissing(order),
      mixedText(order.message ?? ''),
      payByLine(order),
      partOff(order),
      order.split &&
        unpaid(order) &&
        html`👥 ${html`${paidShares(order.split)} of ${order.split.shares.length} have paid`}`,
    ],
    tools: actions(order),
  });

/**
 * The position is the tab number that tabOf, the other trips and V42.trips.tab use: 0, 1, 2.
 * Reordering the names alone would put them over the wrong lists.
 */
const TABS: Word[] = ['Upcoming', 'Past', 'Cancelled|tab'];

function page(orders: Order[]): Html {
  const { tab } = V42.trips;
  const inTab = (at: number): Order[] => orders.filter(order => tabOf(order) === at);
  // Fetched once, since both the rows and the counts of all three tabs are taken from it.
  const others = besidesOrders();
  const othersIn = (at: number): OtherTrip[] => others.filter(trip => trip.tab === at);
  // The last argument turns the order round: upcoming trips run from the nearest day on, past and
  // cancelled ones from the latest back.
  const rows = byDay(inTab(tab), row, othersIn(tab), tab > 0);
  const top = tab === 0 ? tripsTop('upcoming') : [];
  const missing = someUnread();
  // The counts add both kinds, so two orders and one other trip show (3). "Nothing here yet"
  // appears only if no row, no top part and no notice of unread bookings stands there: with
  // something unread, an empty list proves nothing.
  return html`<div class="seg ord-tabs">${TABS.map(
    (name, at) =>
      html`<button aria-pressed="${String(at === tab)}" ${tap('v42Trips', at)}>${label(name)} <small>(${inTab(at).length + othersIn(at).length})</small></button>`,
  )}</div>${missing}${
    rows.length
      ? rows
      : !top.length &&
        !missing &&
        empty(
          html`Nothing here yet.`,
          html`<button class="btn" ${tap('go', 'ramani')}>Look around Zandrel</button>`,
        )
  }${top}${
    tab === 0 &&
    html`<div class="x-stack"><button class="btn" ${tap('k26Mine')}>My sail seats</button><button class="btn" ${tap('k26Reqs')}>My service requests</button><button class="btn" ${tap('k25Mine')}>My package requests</button></div>`
  }`;
}

/** Opens My trips; with a code at that order. */
export async function v42Trips(tab = V42.trips.tab as number, code = ''): Promise<void> {
  forWhom();
  followOrders();
  // Has to be taken before v30View opens the view. It tells a fresh visit from a tap on another
  // tab, which keeps the scroll position and, with a list at hand, reads nothing.
  const opens = S.tab !== 'k42t';
  V42.trips.tab = tab as 0 | 1 | 2;
  const body = v30View('k42t', 'My trips');
  // Back leads to where it was left; whoever comes anew begins at the top.
  if (opens) $('v-k42t')!.scrollTop = 0;
  if (!SV.user)
    return draw(
      body,
      html`${tripsTop('upcoming')}<div class="xt-empty"><p>Sign in to see your bookings.</p><button class="btn gold" ${tap('tripsSignIn')}>Sign in</button></div>`,
    );
  // A list read earlier is shown at once and stays usable while the new answer is on its way.
  const known = V42.trips.L !== null;
  if (known) tripsRedraw();
  else draw(body, loadingLine());
  try {
    // Businesses have answered since the orders were last looked at.
    if (opens || !known) await readOrders();
  } catch (error) {
    // With an older list on the screen a failed read stays silent and the list remains; otherwise
    // the message replaces the loading line.
    if (!known) return draw(body, empty((error as Error).message, false));
  }
  // Looked up after the read, when a new order can have its row. The code is escaped because it
  // goes into a selector; no code or no such row means no scrolling.
  const order = code && body.querySelector(`[data-code="${CSS.escape(code)}"]`);
  if (order) order.scrollIntoView({ block: 'center' });
}

/**
 * Does nothing for somebody signed out or before the first read, so it may be called at any time
 * without wiping the sign-in text or the loading line.
 */
export function tripsRedraw(): void {
  if (SV.user && V42.trips.L) draw($('k42tBody'), page(V42.trips.L));
}

export const tripsSignIn = (): void => void needAccount(call('v42Trips'));

/** Orders whose money is being asked for: a second tap asks nothing. */
const asking = new Set<string>();

export async function v42TPay(code: string): Promise<void> {
  const [order] = ordersWith([code]);
  // Without an account number to ask, or with the place still at 'asked', the direct request is
  // skipped and payOrder takes over.
  if (!accountNumber() || order?.where?.at === 'asked') return payOrder(code);
  if (asking.has(code)) return;
  // Marked before the first await, so a second tap cannot slip in between the check and the mark.
  asking.add(code);
  // The mark goes even when the request throws, or the order could not be paid for until the page
  // is loaded again.
  const out = await payOne(code, 'pay', order && termsToPay(order)).finally(() => asking.delete(code));
  if (out?.payment) {
    const { mode, message, code: payment } = out.payment;
    toast(
      mode === 'mock' ? html`Paid (test mode)` : html`${serverText(message) || html`Check your phone`}`,
      4000,
    );
    // A test payment is complete at once, and without a payment code there is nothing to ask
    // after. The polling is not awaited: the button's work ends here.
    if (mode !== 'mock' && payment) void v30Poll(payment, [code]);
  } else tellProblem(out);
}
