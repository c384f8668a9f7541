/*
 * Plays whole payments against a pretend town, from the pay button through the server's answer to
 * what the page then says, and checks that the open screens follow. Each test starts with a new
 * guest and a filled cart, sets with play() how prompts and hosts behave, and lets the server's
 * time pass with beats() before it looks for the new text. The page, its toast, the language and
 * the visit's dates are shared by all tests, so what a test changes there has to be put back, or
 * is cleared between tests.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { answering, press, shortPauses } from '../../../test/frame';
import { guestWithCart, openMarket, play, put, screen, seen, tell, toPay } from '../../../test/market';
import { setLang } from '../../lang/choice';
import { installMe } from '../../me/install';
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { keepOrders } from '../../places/orders/my-orders';
import { V30 } from '../../places/state';
import { api } from '../../server/requests/api';
import { tellPrompts } from '../../server/requests/left-open';
import { oneTap } from '../../server/requests/one-tap';
import { openPrompts } from '../../server/requests/prompts';
import { add, nice, townDay } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { type Action, call, run } from '../../shell/operations-table';
import { sheetsBehind, V338 } from '../../shell/sheets/sheet-stack';
import { closeSheet } from '../../shell/sheets/sheets';
import { goOutOn } from '../booking/day-out';
import { v42Checkout } from '../checkout/checkout';
import { orderRedraw, orderSheet } from '../orders/order-sheet';
import { V42 } from '../state';
import type { Order } from '../types';
import { payOrder } from './pay-order';
import { readTry } from './try';

/** Whoever moves an order on, every screen that shows it says so. */

let town: Awaited<ReturnType<typeof guestWithCart>>['town'];

/** Time runs ten times faster: nobody waits here for the next look. */
beforeAll(() => {
  shortPauses();
  openMarket();
  installMe();
});

// A new guest for each test, so orders and payments of one test are not found by the next. `town`
// is assigned anew here and can be read only inside a test, not while the tests are being
// declared.
beforeEach(async () => {
  ({ town } = await guestWithCart());
  // The toast's element outlives a test, so its last words would too. Without emptying it, a check
  // on its text could pass or fail because of an earlier payment.
  document.querySelector('#toast')!.replaceChildren();
});

afterEach(() => closeSheet());

const BEAT = 60_000;
/**
 * Passes time on the server instead of waiting for it: beats(2) asks for 2 × 60,000 = 120,000 ms.
 * Tests that play with `beat: BEAT` stand still until this is called, which leaves room to look at
 * the screen in between.
 */
const beats = (count: number): Promise<Response> => tell('wait', { ms: count * BEAT });
/**
 * Asks the server itself, so what is checked is the order as it was kept there and not what a
 * screen shows of it.
 */
const orders = (): Promise<Order[]> => api<Order[]>('GET', 'orders');
const toast = () => document.querySelector('#toast');

test.each<[where: string, opens: Action, before: string, after: string]>([
  ['My trips are', call('v42Trips', 0), 'Waiting for payment', 'Booked'],
  ['the bookings are', call('openBookings'), 'Pay to confirm', 'Paid'],
  ['My orders are', call('k27Orders', ''), 'Not paid yet', 'Confirmed'],
])('the money comes while %s open: they say so, and so does the checkout under them', async (...row) => {
  // The first column is left out because only the title of the test uses it.
  const [, opens, before, after] = row;
  await play({ beat: BEAT, host: 'silent' });
  await toPay();
  await press('Pay KES 24,000');
  // The prompt has to be out before time moves on or another screen opens; otherwise there is no
  // payment yet whose end could be told.
  await seen('Check your phone');
  await run(opens);
  await seen(before);
  await beats(1);
  await seen(after);
  await screen('Your Zandrel trip is booked');
});

test('a second tab hears what the first has paid: it neither asks for the money again nor goes on waiting', async () => {
  // A browser sends the storage event to the other documents of the same origin, not to the one
  // that wrote. Writing through the storage of an iframe therefore reaches the page as if a second
  // tab had done it.
  const tab = document.body.appendChild(document.createElement('iframe'));
  const there = tab.contentWindow!.localStorage;
  // Stored names carry something in front, so a key is found by its ending. It must exist already:
  // the cart's is looked up after toPay(), that of the orders once they have been placed.
  const placeOf = (name: string): string => Object.keys(there).find(key => key.endsWith(name))!;
  // Nobody looks at the orders in a tab that lies behind.
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  await play({ beat: BEAT, host: 'silent' });
  await toPay();
  const cart = there.getItem(placeOf('qz30-cart'))!;
  // Emptying the cart and putting it back first shows that the page listens to the other tab at
  // all, and leaves the same cart to be paid.
  there.setItem(placeOf('qz30-cart'), '[]');
  await seen('Your cart is empty');
  there.setItem(placeOf('qz30-cart'), cart);
  await press('Pay KES 24,000');
  await seen('Check your phone');
  // Only the browser's copy is marked as paid. No beats() is called in this test, so the booked
  // page has to come from what the other tab wrote.
  const paid = (await orders()).map(order => ({ ...order, status: 'paid' }));
  there.setItem(placeOf(':orders'), JSON.stringify(paid));
  await seen('Your Zandrel trip is booked');
  hidden.mockRestore();
  tab.remove();
});

test('the sheet of the cart’s own pay button says when the money has come', async () => {
  await play({ beat: BEAT, host: 'silent' });
  await run(call('v30Cart'));
  await press('Pay KES 24,000 with M-Pesa');
  await seen('Check your phone');
  await beats(1);
  await vi.waitFor(() =>
    expect(document.querySelector('#sheet')).toHaveTextContent('Paid — the businesses know of it'),
  );
});

test('what fails there is paid again in one go', async () => {
  await play({ beat: BEAT, host: 'silent', prompt: 'cancelled' });
  await run(call('go', 'ramani'));
  await run(call('v30Cart'));
  await seen('Time 16:30');
  await press('Pay KES 24,000 with M-Pesa');
  await seen('Check your phone');
  await beats(1);
  await press('Try paying again · KES 24,000');
  await seen('Your orders are saved');
  // Their place is kept for half an hour.
  await seen('Pay by');
  // From here on prompts are no longer cancelled and no time has to be passed by hand, so the
  // second try can succeed.
  await play({ beat: 0, host: 'silent' });
  document.querySelector<HTMLElement>('.dn form .gold')!.click();
  await seen('Your Zandrel trip is booked');
  // Two orders, still the same two: paying again must settle those that were saved, not place new
  // ones beside them.
  expect((await orders()).map(({ status }) => status)).toEqual(['paid', 'paid']);
});

test('a payment that was asked for before the app was closed is told, and leaves a note', async () => {
  await play({ beat: BEAT, prompt: 'failed' });
  const wish = { kind: 'day', amount: 300, phone: '0700000001' };
  await oneTap('boats/pass/buy', wish, { what: html`KES 300 for your Boat Pass`, pays: null });
  await beats(1);
  // Takes up what is still listed as open, as a fresh start of the app would. Once its end was
  // told, the prompt must be gone from the list, or it would be told again.
  await tellPrompts(openPrompts());
  expect(toast()).toHaveTextContent('KES 300 for your Boat Pass: not paid');
  expect(openPrompts()).toEqual([]);
  // The note stays, whatever language is spoken later.
  await setLang('de');
  await run(call('openAlerts'));
  await seen('KES 300 für deinen Bootspass · Nicht bezahlt');
  await setLang('en');
});

test('a full day offers the waiting list in every language', async () => {
  const house = v30Item('stay-fort-house')!;
  const other = await town.as('captain@zandrel.example');
  await setLang('it');
  await run(call('svBook', house.id, 1, townDay(9), '0700000001'));
  await seen('Come preferisci pagare');
  // Somebody else takes the day after the guest's sheet has opened and before the guest pays. In
  // the other order the sheet would meet a day that was full from the start, which is a different
  // case.
  await other.ask('POST', 'orders', { item_id: house.srvId, qty: 1, date_for: townDay(9) });
  document.querySelector<HTMLElement>('#sheet form .gold')!.click();
  await seen('Avvisami se si libera un posto');
  await setLang('en');
});

test('money that comes after its prompt ran out is seen, also while a second prompt is open', async () => {
  await play({ beat: BEAT, host: 'silent', prompt: 'late' });
  await toPay();
  await press('Pay KES 24,000');
  await seen('Check your phone');
  await beats(2);
  await seen('The payment did not go through');
  // The second prompt is played as silent, so the money that turns up below belongs to the first
  // one, which had already been shown as failed.
  await play({ beat: BEAT, host: 'silent', prompt: 'silent' });
  await press('Try paying again');
  await seen('Check your phone');
  await beats(2);
  await seen('Your Zandrel trip is booked');
});

test('the page that says a payment failed goes on looking', async () => {
  await play({ beat: BEAT, host: 'silent', prompt: 'late' });
  await toPay();
  await press('Pay KES 24,000');
  await seen('Check your phone');
  await beats(2);
  await seen('The payment did not go through');
  await beats(2);
  await seen('Your Zandrel trip is booked');
});

test('a question about the payment that is never answered does not end the following', async () => {
  await play({ beat: BEAT, host: 'silent', prompt: 'cancelled' });
  await toPay();
  await press('Pay KES 24,000');
  await seen('Check your phone');
  // Holds back one single answer about this payment, and the next question gets through again. The
  // code is known only once the prompt is out, so this cannot be set up any earlier.
  await town.fail({ path: `payments/${readTry().payment!.answer!.code}`, delay: 60_000, times: 1 });
  await beats(1);
  await seen('The payment did not go through');
});

/**
 * Places an order straight at the server and starts no payment for it, which leaves it unpaid
 * without going through any sheet.
 */
async function unpaidOrder(): Promise<Order> {
  const { srvId } = v30Item('stay-fort-house')!;
  const body = { item_id: srvId, qty: 1, date_for: townDay(9) };
  return (await api<{ order: Order }>('POST', 'orders', body)).order;
}

test('a message that leads to an order whose payment has not begun asks for the money', async () => {
  const order = await unpaidOrder();
  await run(call('cardReturn', order.code));
  await seen('Waiting for payment');
  await seen(`Pay KES ${order.amount.toLocaleString('en')}`);
});

test('an order that waits for a prompt can be paid by card instead', async () => {
  // Stands in for the window that the browser would open. The app writes the address of the card
  // page into its `location.href`, where the test can read it.
  const page = { location: { href: '' } };
  vi.spyOn(window, 'open').mockReturnValue(page as Window);
  orderSheet({ ...(await unpaidOrder()), status: 'awaiting_payment' });
  await press('No M-Pesa? Pay by card');
  await seen('Finish on the card page');
  expect(page.location.href).toContain('/card/');
  expect(document.querySelector('#ordS')).not.toHaveTextContent('No M-Pesa?');
});

test('with nothing in the cart the checkout leads to the payment that is under way', async () => {
  await play({ beat: BEAT, host: 'silent' });
  await toPay();
  await press('Pay KES 24,000');
  await seen('Check your phone');
  v42Checkout();
  await seen('A payment is under way');
  await press('See the payment');
  await seen('Check your phone');
  await beats(1);
  await seen('Your Zandrel trip is booked');
});

test('a card order that is cancelled has not failed', async () => {
  vi.spyOn(window, 'open').mockReturnValue({ location: {} } as Window);
  V30.cart = [];
  put('sail-sunset', 2);
  v42Checkout();
  await press('Card');
  await press('Pay by card');
  await seen('Finish on the card page');
  const [order] = await orders();
  await run(call('v42Trips', 0));
  // The answer to the question whether to cancel has to be ready before the button is pressed.
  answering(true);
  await press('Cancel');
  await vi.waitFor(() => expect(document.querySelector('#v-k42c')).toHaveTextContent('Cancelled'));
  expect(order!.amount).toBe(5000);
  // Both failure messages of tellEnd(), for card and for M-Pesa, contain these words, so one check
  // rules out either.
  expect(toast()).not.toHaveTextContent('did not go through');
});

test('one thing is paid by card where it is booked, and where its order waits', async () => {
  // Earlier tests have spied on `window.open` too. Their calls are cleared, since this test counts
  // them: one for the booking and one for the waiting order make two.
  const open = vi.spyOn(window, 'open').mockClear();
  open.mockReturnValue({ location: {} } as Window);
  await run(call('svBook', 'sail-sunset', 2, townDay(9), ''));
  await seen('Visa or Mastercard');
  await press('Continue');
  await seen('Finish on the card page');
  const [order] = await orders();
  await run(call('payOrder', order!.code));
  await press('Card (Visa, Mastercard)');
  await vi.waitFor(() => expect(open).toHaveBeenCalledTimes(2));
  // The second way to the card page pays the order that is there already; a second order would
  // mean the day is booked twice.
  expect(await orders()).toHaveLength(1);
});

test('an order whose payment failed is still ahead: it can be paid again, or cancelled', async () => {
  await play({ beat: 0, host: 'silent', prompt: 'failed' });
  await toPay();
  await press('Pay KES 24,000');
  await seen('The payment did not go through');
  await run(call('v42Trips', 0));
  answering(true);
  // The tab "Cancelled" stands there before the bookings.
  const cancels = () => [...document.querySelectorAll('button')].filter(one => one.innerText === 'Cancel');
  // Clicking inside waitFor tries again until the button exists, because a click on nothing
  // throws. Only the first of the two orders is cancelled; the other stays failed.
  await vi.waitFor(() => cancels()[0]!.click());
  await vi.waitFor(async () =>
    expect((await orders()).map(({ status }) => status).sort()).toEqual(['cancelled', 'failed']),
  );
});

const soon = townDay(11);

test('the sheet of a booking that was just paid leads to it', async () => {
  await run(call('go', 'ramani'));
  await run(call('svBook', 'sail-sunset', 2, soon, '0700000001'));
  await press('Continue');
  await seen('Booked!');
  await press('View in My Zandrel');
  await seen('Booked');
});

test('who has paid at the second try goes back to where they booked from, not to what they have done', async () => {
  // The sheet of the test before is gone for good.
  await vi.waitFor(() => expect(V338.pend).toBeNull());
  await play({ beat: 0, host: 'silent', prompt: 'failed' });
  await run(call('go', 'ramani'));
  await run(call('svBook', 'sail-sunset', 2, soon, '0700000001'));
  await press('Continue');
  await seen('Payment failed');
  await play({ beat: 0, host: 'silent' });
  // The buttons follow each other on separate steps, so each press has to wait for the one before:
  // the sum, then the way to pay, then the request.
  for (const button of ['Pay KES 5,000', 'M-Pesa', 'Send M-Pesa request']) await press(button);
  await seen('Booked!');
  expect(sheetsBehind()).toBe(0);
});

test('a booked stay says until when and how to reach its host, and nobody prepares it', async () => {
  await run(call('svBook', 'stay-fort-house', 2, soon, '0700000001'));
  await press('Continue');
  await seen('Booked!');
  // For a stay the quantity counts nights: 2 nights from day 11 end on day 13, the day of leaving.
  await seen(`${nice(soon)} – ${nice(add(soon, 2))} · 2 nights`);
  await seen('Call');
  await run(call('k27Orders', 'prep'));
  await seen('Nothing is being prepared right now.');
});

test('an open order says that a friend has paid a part', async () => {
  const order = await unpaidOrder();
  const share = (name: string, paid: boolean) => ({
    name,
    amount: 100,
    share: 0,
    paid,
    token: name,
    link: '',
  });
  const split = (paid: boolean) => ({ until: '', shares: [share('Otieno', paid), share('Lena', false)] });
  orderSheet({ ...order, split: split(false) });
  await seen('… Otieno');
  // The sheet is already open with the old shares. The kept order is replaced first and the redraw
  // comes after it, since orderRedraw() is handed no order of its own.
  keepOrders([{ ...order, split: split(true) }]);
  orderRedraw();
  await seen('✓ Otieno');
});

test('a meal whose payment failed is paid with its delivery, and not by card', async () => {
  const order = await unpaidOrder();
  // With nothing to pay for delivery the guest may choose how to pay; with 250 for it, the sheet
  // goes straight to M-Pesa.
  for (const [brings, asked] of [
    [undefined, 'How do you want to pay?'],
    [250, 'Pay with M-Pesa'],
  ] as const) {
    keepOrders([{ ...order, status: 'failed', brings }]);
    payOrder(order.code);
    await seen(asked);
  }
});

test('one payment for several bookings names all of them', async () => {
  const order = await unpaidOrder();
  const boat = { ...order, code: 'QZBOAT', item: { ...order.item, title: 'Boat home' } };
  const together = [order.code, boat.code];
  // Each order carries the codes of both, so opening either one leads to the whole payment. The
  // sheet is opened from the second, yet the names keep the order of the codes and the sum is
  // twice one amount.
  const both = [order, boat].map(one => ({ ...one, together }));
  keepOrders(both);
  const sum = `KES ${(2 * order.amount).toLocaleString('en')}`;
  orderSheet(both[1]!);
  await seen(`Paid together: ${order.item.title}, Boat home`);
  await seen(`Pay ${sum}`);
  payOrder(order.code);
  await seen(`${order.item.title}, Boat home · ${sum}`);
});

test('what is fetched from a shop is paid for, not booked', async () => {
  await run(call('svBook', 'sail-sunset', 2, soon, '0700000001'));
  await press('Continue');
  await seen('Booked!');
  const [order] = await orders();
  orderSheet({ ...order!, status: 'paid', cat: 'shop' });
  // The pattern asks for the whole heading, as a plain string would also be content with "Paid"
  // inside a longer one.
  await vi.waitFor(() => expect(document.querySelector('.sheet.on h2')).toHaveTextContent(/^Paid$/));
  expect(document.querySelector('.sheet.on')!.textContent).not.toContain('When & who');
});

test('the small booking sheet begins with the day out that was chosen last, also within a longer visit', async () => {
  // The visit runs from day 2 to day 9 and the day out is day 5. The date field asks for the day
  // out before the first day of the visit, so 5 is expected and not 2.
  Object.assign(V42, { a: townDay(2), b: townDay(9) });
  goOutOn(townDay(5));
  const { id } = DB.items.find(({ name }) => name === 'Kayaks in the mangroves')!;
  await run(call('bookFlow', id));
  expect(document.querySelector<HTMLInputElement>('#bkDate')!.value).toBe(townDay(5));
  // The visit's dates are shared state and are emptied again, or they would reach whatever runs
  // next.
  Object.assign(V42, { a: '', b: '' });
});
