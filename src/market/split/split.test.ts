/*
 * Plays the splitting of a booking from the guest's form to the friends' payments, against a town
 * that answers like the server and can be told to fail. Before each test a guest gets a fresh
 * order, and most tests split it with one friend before they go on. Payments end when the town is
 * told to let a beat pass, so a test decides what is on the screen at that moment. The sheet is
 * closed after each test.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { press, shortPauses } from '../../../test/frame';
import { guestWithCart, openMarket, play, put, seen, tell } from '../../../test/market';
import { v30Item } from '../../places/catalogue/find';
import { V30 } from '../../places/state';
import { signedIn } from '../../server/account/account';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { v42Checkout } from '../checkout/checkout';
import { orderSheet } from '../orders/order-sheet';
import { otherTrips } from '../trips/other-trips';
import type { Order, OrderAnswer } from '../types';
import { usualEnd } from './pay-by';
import type { ShareView } from './types';

/** Friends pay together: what each of them sees on the way. */

const BEAT = 60_000;
/**
 * Both are set anew before each test, and the helpers below read them when called. A test that
 * needs another booking puts it into order before it splits.
 */
let town: Awaited<ReturnType<typeof guestWithCart>>['town'];
let order: Order;

beforeAll(() => {
  shortPauses();
  openMarket();
});

// The order is made after the town's play is set. It is for two and nine days ahead, so the day
// before the booking lies well beyond the usual two days to pay.
beforeEach(async () => {
  ({ town } = await guestWithCart());
  await play({ beat: BEAT, host: 'silent' });
  const wish = { item_id: v30Item('stay-fort-house')!.srvId!, qty: 2, date_for: townDay(9) };
  ({ order } = await api<OrderAnswer>('POST', 'orders', wish));
});

afterEach(() => closeSheet());

/**
 * The rows of the form have the same labels, so a field is found by its label and then by its row,
 * counted from 0.
 */
const fields = (name: string): HTMLInputElement[] => [
  ...document.querySelectorAll<HTMLInputElement>(`[aria-label="${name}"]`),
];
const sheet = () => document.querySelector('#sheet');

/**
 * Only the first row is filled in, and without a number. That gives two shares: 0 is the guest's
 * own and 1 is Otieno's.
 */
async function split(): Promise<void> {
  await run(call('v3Split', order));
  fields("Friend's name")[0]!.value = 'Otieno';
  await press('Split and send links');
  await seen('Send each friend their own link');
}

/**
 * Reads the order from the server each time, because the one kept above was made before the split
 * and has no shares.
 */
const token = async (share: number): Promise<string> =>
  (await api<Order>('GET', `orders/${order.code}`)).split!.shares[share]!.token;

// The form starts with two rows, so the added one has index 2. A number without a name there must
// stop the sending and put the cursor into that row's name; once named, the two friends and the
// guest make three shares.
test('a friend with a number needs a name, and each gets a link', async () => {
  await run(call('v3Split', order));
  await press('Add a friend');
  expect(fields('Phone (07…)')).toHaveLength(3);
  fields("Friend's name")[0]!.value = 'Otieno';
  fields('Phone (07…)')[2]!.value = '0712345678';
  await press('Split and send links');
  await seen('What is your friend called?');
  expect(document.activeElement).toBe(fields("Friend's name")[2]);
  fields("Friend's name")[2]!.value = 'Lena';
  await press('Split and send links');
  await seen('Friends with a phone number got an SMS');
  expect(sheet()!.querySelectorAll('.sp-l li')).toHaveLength(3);
});

// The payment for the whole sum is already being waited for when the friends come in. After the
// split that screen must wait for everyone, and no longer offer to pay again.
test('a booking from the cart is split on the screen that waits for its payment', async () => {
  V30.cart = [];
  put('sail-sunset', 2);
  v42Checkout();
  await press('Pay with M-Pesa');
  await seen('Check your phone');
  await press('Split with friends');
  fields("Friend's name")[0]!.value = 'Otieno';
  await press('Split and send links');
  await seen('Send each friend their own link');
  closeSheet();
  await seen('The booking is confirmed when everyone has paid.');
  expect(document.querySelector('.dn')).not.toHaveTextContent('Try paying again');
});

// The order has to be made before it can be split, so the form takes a while to come. At the end
// the cart is empty, yet no request whose path ends in "pay" has reached the town.
test('friends are asked for their parts before anybody is asked for the whole sum', async () => {
  V30.cart = [];
  put('sail-sunset', 2);
  v42Checkout();
  await press('Split with friends');
  await vi.waitFor(() => expect(fields("Friend's name")).not.toEqual([]), 20_000);
  fields("Friend's name")[0]!.value = 'Otieno';
  await press('Split and send links');
  await seen('Send each friend their own link');
  expect(V30.cart).toEqual([]);
  expect((await town.received()).filter(({ path }) => /pay$/.test(path))).toEqual([]);
});

test.each([
  ['', '2026-12-26T01:30'],
  ['2026-12-31', '2026-12-26T01:30'],
  ['2026-12-25', '2026-12-24T23:59'],
])('a booking for "%s" is to be paid by %s, on the town’s clocks', (day, end) => {
  // The clock stands at 22:30 UTC on the 23rd, and two days later it is 01:30 on the 26th in town,
  // three hours ahead. For the 31st the limit would be the 30th at 23:59, which is later, so the
  // usual time holds. For the 25th the limit is the 24th at 23:59, which is earlier and wins.
  expect(usualEnd(day, Date.parse('2026-12-23T22:30:00Z'))).toBe(end);
});

// Only the request for the time fails; the split itself has gone through. So the sheet with the
// links stands, and trying again sends just the time.
test('a time that could not be set says which one holds, and is tried again', async () => {
  await town.fail({ path: `orders/${order.code}/pot`, status: 503 });
  await split();
  await seen('Your time could not be set');
  await town.mend();
  await press('Try again');
  await vi.waitFor(() => expect(sheet()).not.toHaveTextContent('could not be set'));
  expect(sheet()).toHaveTextContent('Everyone pays by');
});

// Two equal shares of 9,500 make the 19,000 of the whole order, which the guest may still pay
// alone by card.
test('beside the own share the card says that it pays those of the friends, too', async () => {
  await split();
  orderSheet(await api<Order>('GET', `orders/${order.code}`));
  await seen('Pay my share · KES 9,500');
  await seen('Pay all that is open by card · KES 19,000');
});

test('a share is paid without an account, and the guest sees who has paid', async () => {
  await split();
  const [mine, friends] = [await token(0), await token(1)];
  const { user, token: signedIn } = SV;
  // Signed out, to show that the link alone is enough. The account is put back below, before the
  // guest looks at the order.
  Object.assign(SV, { user: null, token: '' });
  await run(call('v3SplitOpen', friends));
  await seen('share for Otieno');
  document.querySelector<HTMLInputElement>('#splitP [name=phone]')!.value = '0712345678';
  await press('Pay KES');
  await seen('Check your phone');
  await tell('wait', { ms: BEAT });
  await seen('Your share is paid. Asante!');

  Object.assign(SV, { user, token: signedIn });
  await run(call('v3Split', await api<Order>('GET', `orders/${order.code}`)));
  await seen('✓ Paid');
  // What is left is the own share: one button for it is enough.
  expect(sheet()).not.toHaveTextContent('Pay the rest');
  await press('Pay my share');
  await press('Pay KES');
  await seen('Check your phone');
  // Somebody who does something else by then is not led away.
  openSheet(html`<h2>Tides</h2>`);
  // The payment ends while another sheet is open: the news comes as a toast and the sheet about
  // tides stays.
  await tell('wait', { ms: BEAT });
  await vi.waitFor(() => expect(document.querySelector('#toast')).toHaveTextContent('Your share is paid'));
  expect(sheet()).toHaveTextContent('Tides');
  expect((await api<Order>('GET', `orders/${order.code}`)).status).toBe('paid');
  expect(mine).not.toBe(friends);
});

test('whoever pays a second time reads that this money went back', async () => {
  await split();
  const friends = await token(1);
  const { share: shown } = await api<ShareView>('GET', `split/${friends}`);
  // The first payment is sent past the sheet and has not ended yet when the sheet opens, so the
  // form is still there for a second one. After the beat both have ended, and one of them goes
  // back.
  await api('POST', `split/${friends}/pay`, { phone: '0712345678', shown });
  await run(call('v3SplitOpen', friends));
  await press('Pay KES');
  await seen('Check your phone');
  await tell('wait', { ms: BEAT });
  await seen('goes back to you');
  // It stays while the app looks whether the friends have paid.
  const looks = async () =>
    (await town.received()).filter(({ path }) => path.startsWith(`split/${friends}`)).length;
  const before = await looks();
  // More than one further request means that the loop has looked again, and so has had the chance
  // to draw over the message.
  await vi.waitFor(async () => expect(await looks()).toBeGreaterThan(before + 1));
  await seen('goes back to you');
  expect(sheet()).toHaveTextContent('Your share is paid. Asante!');
});

test('once a booking is off, nobody stands there as if they still had to pay', async () => {
  await split();
  await api('POST', `orders/${order.code}/status`, { status: 'cancelled' });
  // The token is read after the booking was cancelled, and its link still opens, with an ending in
  // place of the form.
  await run(call('v3SplitOpen', await token(1)));
  await seen('Nobody has to pay this share any more');
  expect(sheet()).not.toHaveTextContent('… Otieno');
});

test('a lost answer is asked for again: the same tap never pays twice', async () => {
  await split();
  const friends = await token(1);
  await run(call('v3SplitOpen', friends));
  // The request arrives and its answer is lost, once. The second tap must send the same key, so
  // the set of keys has one member although more than one request was sent.
  await town.fail({ path: `split/${friends}/pay`, drop: 'after', times: 1 });
  await press('Pay KES');
  await vi.waitFor(() => expect(document.querySelector('#toast')).toHaveTextContent('it counts only once'));
  await press('Pay KES');
  await seen('Check your phone');
  const sent = (await town.received()).filter(({ path }) => path === `split/${friends}/pay`);
  expect(new Set(sent.map(({ key }) => key)).size).toBe(1);
});

test('a friend who has paid a share reads when it is: on its page, among their trips and in a note', async () => {
  const wish = { item_id: v30Item('sail-sunset')!.srvId!, qty: 2, date_for: townDay(9), time: '16:30' };
  // Takes the place of the order made before the test, as split and token work with whatever
  // stands in order.
  ({ order } = await api<OrderAnswer>('POST', 'orders', wish));
  await split();
  await run(call('v3SplitOpen', await token(1)));
  await seen('16:30 · Shela');
  const friend = await town.as('captain@zandrel.example');
  // The payers take the shares crosswise: the friend, i = 0, pays share 1 from a number ending in
  // 0, and the guest, i = 1, pays share 0 from one ending in 1.
  for (const [i, payer] of [friend, await town.as('guest@zandrel.example')].entries())
    await payer.ask('POST', `split/${await token(1 - i)}/pay`, { phone: `071234567${i}` });
  await tell('wait', { ms: BEAT });
  const about = expect.stringContaining('16:30');
  expect(await friend.ask('GET', 'me/notes')).toMatchObject({
    notes: expect.arrayContaining([expect.objectContaining({ body: about })]),
  });
  // From here the app acts for the friend, whose trips must now hold the share. Its day is nine
  // days ahead, hence tab 0.
  SV.token = friend.token;
  signedIn(friend);
  await vi.waitFor(() =>
    expect(otherTrips()).toContainEqual(expect.objectContaining({ day: townDay(9), at: '16:30', tab: 0 })),
  );
});
