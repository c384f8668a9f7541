/*
 * Buys in a browser page against a test server, spoils something on the way and checks that
 * screen, cart and orders still agree. Each test gets a new `town` and `guest`; `town.fail`,
 * `play` and `tell` set the conditions, and taps go through the app as a person's would. What
 * counts in the end is mostly read through `books`, from the server and not from the app's memory.
 * The app's state is shared between the tests, so some of them put back what they change.
 */
import { beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket, play, put, screen, seen, tell, toPay } from '../../../test/market';
import { cartStore } from '../../places/cart';
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { mergeServerItems } from '../../places/catalogue/merge';
import { recentOrders } from '../../places/orders/my-orders';
import { isBought } from '../../places/orders/states';
import { K26, type SailSeat } from '../../places/seat-cart';
import { V30 } from '../../places/state';
import type { ServerItem } from '../../places/types';
import { sayPeople } from '../../places/visit';
import { forgetPerson } from '../../server/account/account';
import { api } from '../../server/requests/api';
import { townDay } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { after } from '../../shell/hooks';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { go } from '../../shell/views/views';
import { isTicked, setDay, v42CartAdd } from '../cart/cart';
import { v42Checkout } from '../checkout/checkout';
import { readBooked, V337, v337DL } from '../delivery/delivery';
import { V42 } from '../state';
import type { Order, OrderAnswer } from '../types';
import { followOn } from './payment-return';
import { keepTry, ONE, readTry, type Try } from './try';

/** Whatever goes wrong on the way: money, orders and screen agree, and nothing is ordered or paid twice. */

/** The first of them loads most of the market. */
type Buying = Awaited<ReturnType<typeof guestWithCart>>;
let town: Buying['town'];
let guest: Buying['guest'];

beforeAll(openMarket);

beforeEach(async () => {
  ({ town, guest } = await guestWithCart());
});

/** The page is loaded again: only what the phone keeps is left. */
function reload(): void {
  // The cart is read back from its store and the checkout starts at its first step. The kept try
  // is left alone, since the next tap on Pay has to go on from it.
  V30.cart = cartStore.get();
  Object.assign(V42.ck, { step: 0, busy: false, done: null, trouble: null });
}

/** The orders of the guest: how many there are of each status, and what was paid in all. */
async function books(): Promise<[statuses: string, paid: number]> {
  // Asked of the server, so that an order made twice shows up even when the app knows of one only.
  const orders = (await guest.ask('GET', 'orders')) as Order[];
  const paid = orders.filter(({ status }) => status === 'paid').reduce((sum, { amount }) => sum + amount, 0);
  // Sorted, so that the result does not depend on the order of the list: paid, cancelled, paid
  // reads 'cancelled paid paid'.
  return [
    orders
      .map(({ status }) => status)
      .sort()
      .join(' '),
    paid,
  ];
}

/**
 * Two seats at 2,500 each; with the house the cart comes to 24,000.
 */
const SAIL = 5000;
const HOUSE = 19_000;
const NO_ANSWER = 'No answer yet. Tap Pay again: nothing is ordered or charged twice.';

// The faults differ in what the server knows afterwards: with 'before' the request never took
// effect, with 'after' it did and only the answer is missing. The person sees the same message and
// does the same thing in each case.
test.each<[what: string, fault: object]>([
  ['the signal is lost before the payment', { path: 'cart/pay', drop: 'before' }],
  ['the answer to the payment is lost', { path: 'cart/pay', drop: 'after' }],
  ['the answer to an order is lost', { path: 'orders', method: 'POST', drop: 'after' }],
  ['the server is out of order', { path: 'orders', method: 'POST', status: 503 }],
])('%s: the next tap goes on from there', async (_, fault) => {
  await toPay();
  // Set after the checkout is open, so that the tap on Pay is what meets the fault.
  await town.fail(fault);
  // On a small phone it says so above what was read last.
  await page.viewport(360, 500);
  onTestFinished(() => page.viewport(390, 844));
  // Scrolled to the sums first, so that the message has to bring itself into view.
  document.querySelector('#ckSums')!.scrollIntoView();
  await press('Pay KES 24,000');
  await screen(NO_ANSWER);
  await expect.element(page.getByText(NO_ANSWER)).toBeInViewport();
  // Without an answer nothing counts as done, so both lines stay in the cart.
  expect(V30.cart).toHaveLength(2);
  await town.mend();
  reload();
  await toPay();
  await press('Pay KES 24,000');
  await screen('Your Zandrel trip is booked');
  // An order sent a second time as a new one would add a third word here, and a second charge
  // would raise the sum.
  expect(await books()).toEqual(['paid paid', SAIL + HOUSE]);
  expect(V30.cart).toEqual([]);
});

test('an answer is lost, the page reloaded and the cart changed: the old order goes, the new one is paid', async () => {
  await toPay();
  // The server has the order for two seats, but the app never heard of it.
  await town.fail({ path: 'orders', method: 'POST', drop: 'after' });
  await press('Pay KES 24,000');
  await screen(NO_ANSWER);
  await town.mend();
  reload();
  // Three seats at 2,500 make 7,500, and 26,500 with the house. The order for two no longer fits
  // the cart and has to be cancelled, not paid beside the new one.
  put('sail-sunset', 3);
  await toPay();
  await press('Pay KES 26,500');
  await screen('Your Zandrel trip is booked');
  expect(await books()).toEqual(['cancelled paid paid', 7500 + HOUSE]);
});

test('the server restarts between two orders of a cart', async () => {
  await toPay();
  // This first fault is spent on the first order, which it merely delays; the second order then
  // meets the dropped request.
  await town.fail({ path: 'orders', method: 'POST', times: 1, delay: 1 });
  await town.fail({ path: 'orders', method: 'POST', drop: 'before' });
  await press('Pay KES 24,000');
  await screen(NO_ANSWER);
  // Proves that the stop came between the two: one order exists, and nothing is paid.
  expect(await books()).toEqual(['awaiting_payment', 0]);
  await town.restart();
  await town.mend();
  await press('Pay KES 24,000');
  await screen('Your Zandrel trip is booked');
  expect(await books()).toEqual(['paid paid', SAIL + HOUSE]);
});

test('the page is reloaded while the prompt is on the phone: the payment is followed, and none is started', async () => {
  // With so long a beat the prompt stays unanswered until the test itself lets the time pass.
  await play({ beat: 60_000, host: 'silent' });
  await toPay();
  await press('Pay KES 24,000');
  await screen('Check your phone');
  reload();
  await tell('wait', { ms: 60_000 });
  await followOn();
  expect(document.querySelector('.dn')).toHaveTextContent('Your Zandrel trip is booked');
  // Counted at the server, since a second start would not have to show on the screen.
  const starts = (await town.received()).filter(({ path }) => path === 'cart/pay');
  expect(starts).toHaveLength(1);
});

test('the money comes while the page is loaded again: whoever comes back is told, also when the orders were read first', async () => {
  await play({ beat: 60_000, host: 'silent' });
  await toPay();
  await press('Pay KES 24,000');
  await screen('Check your phone');
  // What the phone has when it learns that they are paid, and nobody has been told.
  let payment: Try['payment'];
  // Catches the payment at the first moment when the orders read as bought; `??=` keeps that first
  // one, because the kept try loses it soon after.
  after('ordersChanged', 'page left', (_, orders) => {
    if (orders.some(isBought)) payment ??= readTry().payment;
  });
  await tell('wait', { ms: 60_000 });
  await vi.waitFor(() => expect(payment).toBeDefined(), 20_000);
  reload();
  await run(call('go', 'ramani'));
  // From here the kept try holds no payment, so `followOn` can know of it only through its second
  // argument.
  await vi.waitFor(() => expect(readTry().payment).toBeUndefined());
  // `false` says that nobody asked for it; the end is still shown, because the person is on the
  // tab 'ramani'.
  await followOn(false, payment);
  await screen('Your Zandrel trip is booked');
});

test('taps on Pay that come twice count once', async () => {
  await toPay();
  const button = document.querySelector<HTMLElement>('#ckFoot .gold')!;
  // Both clicks come in one go, with no time for a redraw between them. `pay` gives nothing while
  // another try is at work.
  button.click();
  button.click();
  await screen('Your Zandrel trip is booked');
  expect(await books()).toEqual(['paid paid', SAIL + HOUSE]);
});

test('who leaves while it pays is told what came of it, and not led back', async () => {
  await toPay();
  // The delay leaves time to go elsewhere before the payment has started.
  await town.fail({ path: 'cart/pay', delay: 500 });
  await press('Pay KES 24,000');
  go('ramani');
  await vi.waitFor(() => expect(V42.ck.done).toBeTruthy(), 10_000);
  // The checkout has its result, yet the person stays where they went and learns of it by a toast.
  expect(S.tab).toBe('ramani');
  expect(document.querySelector('#toast')).toHaveTextContent('Check your phone');
});

test('the second tap of a double tap on "Next" does not pay', async () => {
  await toPay();
  const button = document.querySelector('#ckFoot .gold')!;
  const { x, y, width, height } = button.getBoundingClientRect();
  // Finds which button a tap on the middle of the gold one would really reach. Right after the
  // step has opened it is none, and a moment later it is the button itself.
  const hit = () => document.elementFromPoint(x + width / 2, y + height / 2)?.closest('button');
  expect(hit()).toBeNull();
  await vi.waitFor(() => expect(hit()).toBe(button));
});

test('a price that has changed is shown and asked about before anything is paid', async () => {
  await toPay();
  // The old sum must be on the screen before the price changes, or the new one might be shown from
  // the start.
  await seen('Pay KES 24,000');
  // Two seats at 3,000 make 6,000, which with the house gives the 25,000 below.
  await tell('item', { title: v30Item('sail-sunset')!.name, price: 3000 });
  await press('Pay KES 24,000');
  await screen('The total is now KES 25,000. Nothing has been paid yet.');
  // Just the paid sum is checked: orders may well exist by now, but no money has moved.
  expect((await books())[1]).toBe(0);
  await press('Pay KES 25,000');
  await screen('Your Zandrel trip is booked');
  expect(await books()).toEqual(['paid paid', 6000 + HOUSE]);
});

test('the last room goes to somebody else: the rest is paid only when it was agreed to', async () => {
  await toPay();
  const other = await town.as('captain@zandrel.example');
  const room = { item_id: v30Item('stay-fort-house')!.srvId, qty: 2, date_for: townDay(9) };
  // Booked after the guest's checkout has opened, so the app still offers the house until the
  // server refuses it.
  await other.ask('POST', 'orders', room);
  await press('Pay KES 24,000');
  await screen('it is already booked');
  // The smaller sum needs a tap of its own; the agreement to 24,000 does not cover it.
  await press('Pay KES 5,000');
  await screen('Your Zandrel trip is booked');
  expect(await books()).toEqual(['paid', SAIL]);
  // The sail was paid and has left the cart, while the refused house stays.
  expect(V30.cart.map(({ id }) => id)).toEqual(['stay-fort-house']);
  // The cart says why the house is still there, and counts it again once another day is chosen.
  await run(call('v30Cart'));
  await seen('it is already booked');
  // The house is still listed but not ticked, so it adds nothing to the total.
  expect(document.querySelector('#ctFoot')).toHaveTextContent('KES 0');
  setDay(0, townDay(20));
  expect(isTicked(V30.cart[0]!)).toBe(true);
});

test('after a failed payment somebody else takes the place: nobody is asked for its money any more', async () => {
  // The prompt is turned down, and the place is held for a short time only.
  await play({ beat: 0, hold: 1000, host: 'silent', prompt: 'cancelled' });
  V30.cart = V30.cart.filter(({ id }) => id === 'stay-fort-house');
  v42Checkout();
  await press('Pay with M-Pesa');
  await screen('The payment did not go through');
  // An hour goes by so that the hold has ended; else the other person could not take the house.
  await tell('wait', { ms: 3_600_000 });
  await play({ beat: 0, host: 'silent', prompt: 'paid' });
  const other = await town.as('captain@zandrel.example');
  const room = { item_id: v30Item('stay-fort-house')!.srvId, qty: 2, date_for: townDay(9), pay_now: true };
  await other.ask('POST', 'orders', { ...room, phone: '0700000001' });
  await press('Try paying again');
  await screen('Not booked');
  expect(document.querySelector('.dn')).toHaveTextContent('it is already booked');
  await run(call('v42Trips', 0));
  await seen('Book again');
  expect(document.querySelector('#k42tBody')).not.toHaveTextContent('Pay KES');
  // The second try ends at the refused order, before any payment is started, so the one request is
  // that of the first try.
  expect((await town.received()).filter(({ path }) => path === 'cart/pay')).toHaveLength(1);
});

test('a payment that fails is said to have failed, and the same orders can be paid again', async () => {
  await play({ beat: 0, host: 'silent', prompt: 'cancelled' });
  await toPay();
  await press('Pay KES 24,000');
  await screen('The payment did not go through');
  // From now on the prompt is no longer turned down. Two orders in all at the end show that the
  // second payment took up the same ones.
  await play({ beat: 0, host: 'silent' });
  await press('Try paying again');
  await screen('Your Zandrel trip is booked');
  expect(await books()).toEqual(['paid paid', SAIL + HOUSE]);
});

test('an order that was paid elsewhere leaves the cart without being paid again', async () => {
  await toPay();
  // Both orders are made before this fault strikes, so they exist and wait for their money.
  await town.fail({ path: 'cart/pay', drop: 'before' });
  await press('Pay KES 24,000');
  await screen(NO_ANSWER);
  await town.mend();
  const [sail] = ((await guest.ask('GET', 'orders')) as Order[]).filter(({ amount }) => amount === SAIL);
  // Paid straight at the server, behind the app's back; the sail is picked out by its amount.
  await guest.ask('POST', `orders/${sail!.code}/pay`, {});
  await toPay();
  await press('Pay KES 24,000');
  // 24,000 less the 5,000 already paid. The sum on the button no longer matches what is open, so
  // `pay` stops with 'other total' instead of charging the rest unasked.
  await screen('The total is now KES 19,000');
  await press('KES 19,000');
  await screen('Your Zandrel trip is booked');
  expect(await books()).toEqual(['paid paid', SAIL + HOUSE]);
});

test.each(['openOrder', 'cardReturn'] as const)(
  'an order that was made elsewhere a moment ago is paid from its link (%s)',
  async opens => {
    // The app reads its orders before the new one is made, so its list does not hold the order
    // that the link names.
    await recentOrders();
    const wish = { item_id: v30Item('sail-sunset')!.srvId!, qty: 2, date_for: townDay(9) };
    const { order } = (await guest.ask('POST', 'orders', wish)) as OrderAnswer;
    await run(call(opens, order.code));
    await press('Pay KES 5,000');
    // This order can be paid in more than one way, so the choice comes before the phone form.
    await seen('How do you want to pay?');
    await press('M-Pesa');
    await press('Send M-Pesa request · KES 5,000');
    await vi.waitFor(async () => expect(await books()).toEqual(['paid', SAIL]));
    closeSheet();
  },
);

test('an order of the cart that is paid from My trips leaves the cart, and is not ordered again', async () => {
  await toPay();
  // A refusal with a reason, not a lost answer: the orders stand unpaid, and the server's own
  // words are shown.
  await town.fail({ path: 'cart/pay', status: 409, error: 'M-Pesa did not start' });
  await press('Pay KES 24,000');
  await screen('M-Pesa did not start');
  await town.mend();
  await run(call('v42Trips', 0));
  await press('Pay KES 5,000');
  // Paying from the trips has to clear the sail's line too, or the checkout below would order it
  // again.
  await vi.waitFor(() => expect(V30.cart).toHaveLength(1));
  v42Checkout();
  await press('Pay with M-Pesa');
  await screen('Your Zandrel trip is booked');
  expect(await books()).toEqual(['paid paid', SAIL + HOUSE]);
});

test('a cart that is opened before its listings have come fills when they are here', async () => {
  // Cart lines need their listings to be shown; without them the cart looks empty though its lines
  // are still kept.
  DB.items = [];
  await run(call('v30Cart'));
  await screen('Your cart is empty');
  // The open cart has to fill by itself: nothing opens it a second time.
  mergeServerItems((await guest.ask('GET', 'items?limit=500')) as ServerItem[]);
  await screen('Total (2 items)KES 24,000');
});

test('the next person on this phone does not learn where the one before lives and will be', async () => {
  // Leaves something of each kind behind: an order, a delivery address, chosen seats and the days
  // already booked.
  await guest.ask('POST', 'orders', { item_id: v30Item('sail-sunset')!.srvId, qty: 1, date_for: townDay(3) });
  v337DL('text', 'The blue door');
  K26.seats = [{ token: 'sunset' } as SailSeat];
  await readBooked();
  expect(V337.orders).toHaveLength(1);
  forgetPerson();
  // The seats are gone at once, while the delivery state may take a moment and is waited for.
  expect(K26.seats).toEqual([]);
  await vi.waitFor(() => expect([V337.dl.text, V337.orders]).toEqual(['', null]));
  // Clearing the memory alone would let the address come back with the next load.
  expect(localStorage.getItem('qz337dl')).toBeNull();
});

test('what is booked beside the cart is ordered, whatever has become of the thing before it', async () => {
  const body = { item_id: v30Item('sail-sunset')!.srvId!, qty: 1, date_for: townDay(3) };
  const { order } = (await guest.ask('POST', 'orders', { ...body, pay_now: true })) as OrderAnswer;
  // The order has to be paid before it is put into the kept try, since the case is about something
  // already finished.
  await vi.waitFor(async () =>
    expect(await guest.ask('GET', `orders/${order.code}`)).toMatchObject({ status: 'paid' }),
  );
  // The app was closed while it was being sent.
  keepTry({ orders: [{ line: ONE, body, key: 'before', sent: true, order }] });
  // The house uses the same line, `ONE`, as the sail left in the kept try. Were that entry taken
  // for this wish, the house would never be ordered.
  await run(call('svBook', 'stay-fort-house', 1, townDay(5), '0700000001'));
  await press('Continue');
  // Two orders: the sail from before and the house.
  await vi.waitFor(async () => expect(await guest.ask('GET', 'orders')).toHaveLength(2), 10_000);
  await vi.waitFor(() => expect(document.querySelector('#ordS')).toHaveTextContent('Fort Lane House'));
  closeSheet();
});

test('a house is free when all its nights are', async () => {
  const other = await town.as('new@zandrel.example');
  const house = v30Item('stay-fort-house')!;
  // One night in the middle of what the guest is about to be offered.
  await other.ask('POST', 'orders', { item_id: house.srvId, qty: 1, date_for: townDay(2) });
  // No days are chosen, so the flow proposes its own. Those take in the booked night, and with one
  // night less they no longer do.
  Object.assign(V42, { a: '', b: '', nSet: false });
  await run(call('bookFlow', house.id));
  await screen('Full on that day');
  await run(call('bkN', -1));
  await screen('Free that day');
  closeSheet();
});

test('a house for a known number of people can be reserved, and reads how many come', async () => {
  sayPeople(3);
  Object.assign(V42, { a: townDay(9), b: townDay(11) });
  await run(call('bookFlow', 'stay-fort-house'));
  // One more than the three people already named, which gives the 4 in the order.
  await run(call('bkN', 1, 'people'));
  await press('Next: pay');
  await screen('Reserve now, pay later');
  document.querySelector<HTMLInputElement>('[name="way"][value="later"]')!.click();
  await press('Continue');
  // Day 9 to day 11 is two nights, hence `qty: 2`; the money is due on day 6, three days before
  // the stay.
  await vi.waitFor(async () =>
    expect(await guest.ask('GET', 'orders')).toMatchObject([{ qty: 2, people: 4, pay_by: townDay(6) }]),
  );
  // The chosen days outlive the test and would otherwise be offered in the next one.
  Object.assign(V42, { a: '', b: '' });
});

test('what has no price is asked for with its day', async () => {
  const board = DB.items.find(({ name }) => name === "Tonight's catch board")!;
  await run(call('requestFlow', board.id));
  await press('Send request');
  await screen('Request sent');
  // No day was picked in the flow, yet the request has to carry one: tomorrow.
  expect(await guest.ask('GET', 'orders')).toMatchObject([{ status: 'requested', date_for: townDay(1) }]);
  closeSheet();
});

test('what a business has answered meanwhile stands in My trips when they are opened again', async () => {
  const tailor = DB.items.find(({ name }) => name === 'Tailor by tomorrow')!;
  await play({ beat: 60_000, host: 'accepts' });
  await api('POST', 'orders', { item_id: tailor.srvId, qty: 1, date_for: townDay(3) });
  await run(call('v42Trips'));
  await screen('Waiting for the business');
  // Two beats pass, enough for the business to accept while the list on the screen still shows the
  // old state.
  await tell('wait', { ms: 120_000 });
  go('mimi');
  // The old function is taken out first, as the new one calls it; calling `clock.now` inside would
  // never end. The clock runs five seconds ahead only while the trips are opened again, and is
  // then put back for the other tests.
  const { now } = clock;
  clock.now = () => now() + 5000;
  await run(call('v42Trips'));
  clock.now = now;
  await screen('Waiting for payment');
});

test('a delivery price that was lost on the way is asked for again', async () => {
  V30.cart = [];
  v42CartAdd(DB.items.find(({ name }) => name === 'Apple mangoes, five')!, 1);
  // The cart holds just something to be delivered, so the lost quote is all that stands in the way
  // of paying.
  await town.fail({ path: 'shop/quote', drop: 'before' });
  v42Checkout();
  await press('Next: where it goes');
  v337DL('text', 'The blue door');
  v337DL('area', 'Shela');
  await screen('The delivery price could not be worked out');
  await town.mend();
  // Nobody taps anything here: the app has to ask again by itself. A fee of 0 is a price as well,
  // so the check is for a number from 0 up, not for a truthy value.
  await vi.waitFor(() => expect(V337.quote?.fee).toBeGreaterThanOrEqual(0));
  expect(document.querySelector('#ckFoot .gold')).toBeEnabled();
});
