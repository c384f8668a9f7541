/*
 * Plays checkouts in a real browser, mostly from a filled cart to the last screen, and compares
 * what the page says with what the town received and which orders it keeps. Before each test
 * `guestWithCart` hands over a town and a guest whose cart holds a sail for two and a room for two
 * nights; many tests empty that cart and put in their own things. `V30.cart`, `V42.ck`, `V337.dl`
 * and the clock are shared by the whole program, so tests set what they need and some put it back
 * at their end. Payments and drawings run on their own, which is why most expectations wait for a
 * text first.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { press } from '../../../test/frame';
import { allOpenOn, guestWithCart, openMarket, play, put, seen, tell, toPay } from '../../../test/market';
import { v34Done } from '../../me/sign-in/signed-in';
import { DB } from '../../places/catalogue/db';
import { forgetRecords } from '../../places/catalogue/item-record';
import { keepOrders, lookAtOrders, readOrders } from '../../places/orders/my-orders';
import { setPackageCart } from '../../places/package-cart';
import { readCosts } from '../../places/prices/day-prices';
import { V30 } from '../../places/state';
import type { PackageLine } from '../../plan/packages/types';
import { api, request } from '../../server/requests/api';
import { SV } from '../../server/state';
import { qzBack } from '../../shell/back/back';
import { nice, townDay } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { type Action, call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { closeSheet } from '../../shell/sheets/sheets';
import { airportBoat } from '../arriving/flight';
import { learnOptions } from '../cart/card-quantity';
import { cartTimes, redrawCart, v42CartAdd } from '../cart/cart';
import { V337, v337Quote } from '../delivery/delivery';
import { v30Checkout } from '../paying/pay-at-once';
import { termsToPay } from '../paying/to-pay';
import { V42 } from '../state';
import type { Order } from '../types';
import { v42Checkout } from './checkout';
import { ckSet } from './checkout-changes';
import { doneTitle } from './checkout-done';
import { ckDraw } from './checkout-view';
import type { Done } from './types';

/** What a checkout offers and what it tells in the end. */

let town: Awaited<ReturnType<typeof guestWithCart>>['town'];
beforeAll(openMarket);
beforeEach(async () => {
  // Assigned to the variable outside, so that `asked()` and the tests read the town that belongs
  // to the running test.
  ({ town } = await guestWithCart());
});

/** Requests by which money was asked for. */
const asked = async (): Promise<string[]> =>
  (await town.received())
    .map(({ path }) => path.replace(/QZ\w+/, '…'))
    .filter(path => /pay$|card$/.test(path));

// The three lines meet three fates: the tailor is sent as a request, the room is withdrawn, and
// the sail is paid for.
test('a sold-out thing, a paid one and one that is asked for all stand on the last screen', async () => {
  v42CartAdd(DB.items.find(({ name }) => name === 'Tailor by tomorrow')!, 1, townDay(9));
  await toPay();
  // With its hour the sail would be another order.
  await cartTimes();
  // The room is hidden after the pay step has been opened, so the first press still counts it.
  // That press must end in a new total and not in a payment of the old one.
  await tell('item', { title: 'Fort Lane House', status: 'hidden' });
  await press('Pay KES');
  await seen('The total is now');
  await seen('Tailor by tomorrow has been sent');
  // Once the catalogue has heard of it, one thing is left, which has a page and a button of its own.
  await press('KES 5,000');
  // The sail alone remains: two people at KES 2,500 make the 5,000 on the button pressed before.
  await seen('Your Zandrel trip is booked');
  // The dash after the room belongs to the check: its name has to be followed by the reason it was
  // left out.
  const last = document.querySelector('.dn')!;
  for (const name of ['Sunset dhow sail', 'Fort Lane House —', 'Tailor by tomorrow'])
    expect(last).toHaveTextContent(name);
});

test('two boats of one day stand on the last screen with the hour of each', async () => {
  V30.cart = [];
  // The same boat on the same day, differing in nothing but the hour. If lines were told apart by
  // thing and day alone, one of the two would be lost.
  for (const time of ['12:00', '15:30']) v42CartAdd(airportBoat()!, 1, townDay(9), '', { time, people: 1 });
  await toPay();
  await press('Pay KES');
  await seen('Your Zandrel trip is booked');
  for (const time of ['12:00', '15:30'])
    expect(document.querySelector('.dn')).toHaveTextContent(`Time ${time}`);
});

test('what is only asked for is sent without a payment, and its note goes to nobody else', async () => {
  V30.cart = [];
  v42CartAdd(DB.items.find(({ name }) => name === 'Tailor by tomorrow')!, 1, townDay(9));
  // Setting the property is enough to have it stored, as the next check reads the storage without
  // any wait.
  V42.ck.note = 'No peanuts';
  // A call may end the page before it is sent.
  expect(JSON.stringify(localStorage)).toContain('No peanuts');
  ckSet('phone', '0711222333');
  // Emptied after `ckSet` has noted the number, so that opening the checkout has to bring it back
  // from what was typed before.
  V42.ck.phone = '';
  v42Checkout();
  expect(V42.ck.phone).toBe('0711222333');
  await press('Send request');
  await seen('Sent to the businesses');
  const [order] = await readOrders();
  expect(order!.note).toContain('No peanuts');
  // The note went out with this order. Were it left in `ck`, it would be sent with the next one,
  // to other businesses.
  expect(V42.ck.note).toBe('');
  V42.ck.phone = '';
});

test('nights of different prices are not written as so many times one price', async () => {
  V30.cart = [];
  const [title, date] = ['Fort Lane House', townDay(9)];
  // From and to are the same day, so one night of three costs ten per cent more: 10,450 and twice
  // 9,500 make 29,450. No single price times three gives an honest line, hence no "×" in it.
  const festival = { from: date, to: date, pct: 10 };
  await tell('item', { title, price: 9500, more: { seasons: { festival } } });
  const item = DB.items.find(({ name }) => name === title)!;
  // The costs of these three nights are read before the checkout opens, so its sum can already
  // contain the dearer night.
  await readCosts([{ item, party: { people: 1, nights: 3, date } }]);
  v42CartAdd(item, 3, date);
  v42Checkout();
  await seen('KES 29,450');
  expect(document.querySelector('.ct.one small')).not.toHaveTextContent('×');
});

test('who comes to the guest is asked for with a place and an hour, and the town takes no request without', async () => {
  const nurse = DB.items.find(({ name }) => name === 'Nurse at your bedside')!;
  const wish = { item_id: nurse.srvId, qty: 1, date_for: allOpenOn() };
  // The town checks in turn: first the time, then the place. The wish below has the time and is
  // refused for the place alone.
  await expect(api('POST', 'orders', wish)).rejects.toThrow('Pick a time first');
  // A page that was opened before it was asked for has no field for it.
  await expect(request('POST', 'orders', wish)).rejects.toThrow('The app has been renewed');
  const timed = { ...wish, note: 'Time 10:00' };
  await expect(api('POST', 'orders', timed)).rejects.toThrow('Say where they are to come');
  V30.cart = [];
  // The same two answers are now given through the page. Booking with an hour but no place stops
  // at the field for it, and the request goes out once that is filled.
  await run(call('v42Book', nurse.id, allOpenOn()));
  await page.getByLabelText('Time').fill('10:00');
  await press('Book');
  await seen('Say where to come');
  await page.getByLabelText('Where Nurse at your bedside comes to').fill('Roof House, blue door');
  await press('Send request');
  await seen('Sent to the businesses');
  const [order] = await readOrders();
  // The hour comes back as a field of its own, and the note holds just the place.
  expect(order).toMatchObject({ time: '10:00', note: 'Come to: Roof House, blue door' });
  // Whoever waits for a nurse reads who was asked, until when, and can call.
  await seen(`${order!.provider!.name}`);
  await seen('You have an answer by');
  // The link begins with Kenya's country code, so the number can be dialled from a foreign phone
  // too.
  expect(document.querySelector('.dn a[href^="tel:+254"]')).toBeVisible();
});

test('what cannot be had any more before the payment is named where it is paid, and at the end', async () => {
  const [day, time] = [townDay(8), '16:30'];
  // The sail gets the very day and hour that the town closes below. The room in the cart stays
  // untouched, so there is still something to pay for.
  Object.assign(V30.cart[0]!, { date: day, time });
  // Nobody on this phone has read yet when it sails.
  forgetRecords();
  const title = 'Sunset dhow sail from Shela';
  await tell('item', { title, more: { times: [time], closed_days: [day] } });
  await toPay();
  const named = `${title} — Closed on ${nice(day)}`;
  // Expected before Pay is pressed: the guest learns of it while they can still choose another
  // day.
  await seen(named);
  await press('Pay KES');
  await seen('Your Zandrel trip is booked');
  expect(document.querySelector('.dn')).toHaveTextContent(named);
});

test('a delivery is priced for what is paid now, not for what its shop confirms first', async () => {
  const goods = DB.items.filter(({ cat, srvId, price, rx }) => cat === 'shop' && srvId && price && !rx);
  // One thing that is booked at once and one that its shop has to confirm. Both lie in the cart,
  // so leaving one out of the quote has to be the work of the code.
  const [now, asked] = ['instant', 'request'].map(how => goods.find(({ bookType }) => bookType === how)!);
  V30.cart = [];
  for (const item of [now!, asked!]) v42CartAdd(item, 1, '');
  Object.assign(V337.dl, { how: 'here', text: 'Fort Lane House', area: 'Shela' });
  await v337Quote();
  // The last quote counts, because filling the cart may already have led to earlier ones.
  const quote = (await town.received()).findLast(({ path }) => path === 'shop/quote');
  // The whole list is compared: the fee must not include goods that may yet be declined.
  expect(JSON.parse(quote!.body!).items).toEqual([now!.srvId]);
});

test('who goes from the checkout to the cart, and back, pays for what lies there now', async () => {
  await toPay();
  const pays = (): string => $('ckFoot')!.innerText;
  const before = pays();
  await run(call('v30Cart'));
  // The line is taken out behind the back of the checkout, without any redraw being asked for.
  V30.cart.pop();
  qzBack();
  // Nothing is waited for here, so going back has to draw the foot anew by itself.
  expect(pays()).not.toBe(before);
});

/** The card pages that the app opens: waits for so many of them and decides on the last. */
function cardPages() {
  // Addresses are collected in the order they come, whether a window is opened with its address or
  // opened empty and sent there later through `href`.
  const pages: string[] = [];
  const page = {
    set href(address: string) {
      pages.push(address);
    },
  };
  // An empty address is not counted, otherwise a window that is opened first and filled later
  // would count twice.
  vi.spyOn(window, 'open').mockImplementation((address = '') => {
    if (address) pages.push(String(address));
    return { location: page } as unknown as Window;
  });
  return async (count: number, choice: string): Promise<void> => {
    // The count is of all pages since the test began, not of new ones, so calls go up: 1, 2, 3. A
    // page too many makes the wait fail as well.
    await vi.waitFor(() => expect(pages).toHaveLength(count), 10_000);
    // Sends the choice as the form on the card page would. The redirect that follows is not taken,
    // as the app is to learn of the result by itself.
    await fetch(pages.at(-1)!, { method: 'POST', body: new URLSearchParams({ choice }), redirect: 'manual' });
  };
}

test('who has to sign in again on the way finds place, gift code and sum as they were', async () => {
  V30.cart = [];
  v42CartAdd(DB.items.find(({ name }) => name === 'Bag cut from an old sail')!, 1);
  Object.assign(V337.dl, { how: 'here', text: 'Blue door', area: 'Shela' });
  await run(call('v42Checkout', 2));
  const pays = (): string => document.querySelector<HTMLElement>('#ckFoot .btn')!.innerText;
  // The sum is remembered once the delivery has its price; read sooner, it would differ from the
  // later one for that reason alone.
  await vi.waitFor(() => expect(V337.quote?.fee).toBeGreaterThan(0));
  const before = pays();
  await page.viewport(360, 640);
  const foot = document.getElementById('ckFoot')!;
  // At a height of 640 the foot has to stay under 160 pixels.
  expect(foot.offsetHeight, 'a small phone shows what is being paid').toBeLessThan(innerHeight / 4);
  // The form on the page was drawn without the code and its field is still empty. The redraw must
  // keep "GIFT" from the state and not take over the empty field.
  ckSet('voucher', 'GIFT');
  ckDraw();
  // The session ends in the town while the page still thinks the guest is signed in. The press on
  // Pay is the first to find out.
  await api('POST', 'auth/logout');
  await press('Pay KES');
  // The place has to be gone first: this shows that signing out cleared it, and that what is found
  // below was brought back and not simply left there.
  await vi.waitFor(() => expect(V337.dl.text).toBe(''));
  await seen('You were signed out');
  // The same guest signs in again. Place, code and sum are then compared with what they were
  // before Pay was pressed.
  await v34Done(await town.as('guest@zandrel.example'));
  await vi.waitFor(() => expect(pays()).toBe(before));
  expect([V337.dl.text, V42.ck.voucher]).toEqual(['Blue door', 'GIFT']);
  await seen('Your sign-in had ended');
  await seen('A delivery is paid with its goods, by M-Pesa');
});

test('a card pays the whole cart: one page leads to the next, and the one that is refused is tried again', async () => {
  const answer = cardPages();
  SV.user!.phone = '393331234567';
  // A third thing beside the sail and the room, so three orders are to be paid one after another.
  v42CartAdd(DB.items.find(({ name }) => name === 'Henna and stories')!, 1, townDay(9));
  await toPay();
  await press('Pay KES');
  await answer(1, 'pay');
  // No button is pressed between the first page and the second: a paid card page opens the next by
  // itself. After a refusal it waits for the guest.
  await seen('1 of 3 paid');
  await answer(2, 'refuse');
  await seen('The payment did not go through');
  // One order was paid before the refusal, and the bill must go on saying so for that one alone.
  expect(document.querySelector('.bill')!.textContent.match(/ · Paid/g)).toHaveLength(1);
  await press('by card');
  await answer(3, 'pay');
  await answer(4, 'pay');
  await seen('Your Zandrel trip is booked');
  expect(new Set((await readOrders()).map(({ status }) => status))).toEqual(new Set(['paid']));
  // Three orders need four pages, since the refused one is asked for twice. The codes are written
  // as "…", so the paths can be compared, and no M-Pesa request may be among them.
  expect(await asked()).toEqual(Array(4).fill('orders/…/card'));
});

// With cards, an empty or a foreign number is let through, but "12" is not, as it is neither empty
// nor a number. Without cards the same foreign number is stopped.
test.each([
  [true, '12', 'Add a Kenyan phone number for M-Pesa, or leave it empty to pay by card'],
  [true, '', 'How you pay'],
  [true, '+39 333 123 4567', 'How you pay'],
  [false, '+39 333 123 4567', 'Add a Kenyan phone number for M-Pesa'],
])(
  'who can pay without a Kenyan number needs none; cards taken: %s, typed: "%s"',
  async (card, phone, says) => {
    SV.cfg!.card = card;
    v42Checkout();
    await press('Next: details');
    // Set after the details have been drawn, which may fill in the number of the account.
    V42.ck.phone = phone;
    await press('Next: pay');
    await seen(says);
  },
);

test('from a booking that a card has paid in My trips the way leads on to the next', async () => {
  const answer = cardPages();
  SV.user!.phone = '393331234567';
  await toPay();
  await press('Pay KES');
  await answer(1, 'refuse');
  await seen('The payment did not go through');
  const [first, last] = await readOrders();
  // The refused order is paid outside the checkout, with the terms worked out from the order
  // itself.
  await run(call('payCard', first!.code, termsToPay(first!)));
  await answer(2, 'pay');
  await seen('1 of 2 paid');
  // The button has to name the amount of the order that is left, not the sum of both.
  await press(`Pay KES ${last!.amount.toLocaleString('en')} by card`);
  await answer(3, 'pay');
  await seen('Your Zandrel trip is booked');
  // The cart lines have become orders by now, and the bill must still know their hour, people and
  // nights.
  for (const told of ['16:30 · 2 people', '2 nights'])
    expect(document.querySelector('.bill')).toHaveTextContent(told);
});

test.each<[road: string, opens: Action, taps: string[]]>([
  ['the page for one thing', call('v42Checkout'), ['Pay by card']],
  ['the three steps', call('v42Checkout'), ['Change', 'Next: details', 'Next: pay', 'Pay KES 5,000']],
  ['the booking sheet', call('bookFlow', 'stay-fort-house'), ['Next: pay', 'Continue']],
])(
  'a guest without a Kenyan number comes to the card page by %s, and nobody gets a prompt',
  async (_, opens, taps) => {
    // Stands in for the window of the card page: the app writes the address into it, and nothing
    // is really loaded.
    const page = { location: { href: '' } };
    vi.spyOn(window, 'open').mockReturnValue(page as Window);
    SV.user!.phone = '393331234567';
    V30.cart = [];
    put('sail-sunset', 2);
    await run(opens);
    for (const text of taps) await press(text);
    await vi.waitFor(() => expect(page.location.href).toContain('/card/'));
    await seen('Finish on the card page');
    // Exactly one request for money, and by card. A path that ends in `pay` would be a prompt on a
    // phone that cannot take it.
    expect(await asked()).toEqual(['orders/…/card']);
  },
);

const ABROAD = '+39 333 123 4567';

test.each<[road: string, opens: Action, taps: string[]]>([
  ['the page for one thing', call('v42Checkout'), ['Pay by card']],
  ['the booking sheet', call('bookFlow', 'stay-fort-house'), ['Next: pay', 'Continue']],
  ['the cart', call('v30Cart'), ['with M-Pesa', 'Pay by card']],
])(
  'a number from abroad, typed in %s, leads to the card and stays with the booking',
  async (_, opens, taps) => {
    const page = { location: { href: '' } };
    vi.spyOn(window, 'open').mockReturnValue(page as Window);
    V30.cart = [];
    put('sail-sunset', 2);
    closeSheet();
    await run(opens);
    // The one of the screen before may still be going.
    await vi.waitFor(() => {
      // Screens that are on their way out may still hold a phone field. The last visible one is
      // taken, and looked up anew on each attempt; the short limit on filling leaves time for
      // another.
      const fields = [...document.querySelectorAll<HTMLInputElement>('[name="phone"]')];
      const shown = fields.findLast(one => one.checkVisibility({ visibilityProperty: true }));
      return userEvent.fill(shown!, ABROAD, { timeout: 1000 });
    });
    for (const text of taps) await press(text);
    await vi.waitFor(() => expect(page.location.href).toContain('/card/'), 10_000);
    const order = (await town.received()).find(({ method, path }) => method === 'POST' && path === 'orders');
    // The number has to arrive as it was typed, with its plus sign and spaces.
    expect(order!.body).toContain(ABROAD);
  },
);

test('a cart that is drawn anew while its payment begins keeps the number that was typed', async () => {
  V30.cart = [];
  put('sail-sunset', 2);
  await run(call('v30Cart'));
  // Looked up at each call, because a redraw may put another input in its place.
  const field = (): HTMLInputElement => $('ctPay')!.querySelector('input')!;
  // The screen before may still be going, and the cart may be drawn once more.
  await vi.waitFor(async () => {
    await userEvent.fill(field(), '12', { timeout: 1000 });
    expect(field()).toHaveValue('12');
  });
  // The form is taken before the redraw and handed to the payment after it, as happens when the
  // cart changes just after a tap.
  const { form } = field();
  redrawCart();
  await v30Checkout(form!);
  // "12" cannot be paid with, so the attempt ends at the field. What is checked is that the field
  // marked as wrong still holds what was typed.
  expect($('ctPay')!.querySelector('[aria-invalid="true"]')).toHaveValue('12');
});

test('who types a Kenyan number in place of one from abroad can choose M-Pesa again', async () => {
  V30.cart = [];
  put('sail-sunset', 2);
  // Starting with a foreign number, M-Pesa is barred. Typing a Kenyan one has to free its button
  // without leaving the page.
  V42.ck.phone = ABROAD;
  v42Checkout();
  await press('Card');
  await seen('Add a Kenyan phone number for M-Pesa');
  await userEvent.fill(document.querySelector('#ckForm [name="phone"]')!, '0712 345 678');
  await press('M-Pesa');
  await seen('Pay with M-Pesa');
});

test('who has typed no number is led back to it by M-Pesa, and pays with it then', async () => {
  SV.cfg!.card = true;
  v42Checkout();
  await press('Next: details');
  // Whoever uses a keyboard or a screen reader lands on the line that names the step, once the
  // step has changed.
  expect(document.activeElement).toHaveTextContent('Step 2 of 3 · Your details');
  V42.ck.phone = '';
  // With cards accepted, the empty number does not hold up "Next: pay". The tap on M-Pesa then
  // leads back to the details, where the field is.
  for (const way of ['Next: pay', 'M-Pesa']) await press(way);
  await seen('Phone for M-Pesa');
  await userEvent.fill(document.querySelector('#ckForm [name="phone"]')!, '0712 345 678');
  await press('Next: pay');
  await seen('A prompt comes to');
  // The tap that led back had also chosen M-Pesa, so after the number is typed it need not be
  // chosen again.
  expect(document.querySelector('#ckForm [aria-pressed="true"]')).toHaveTextContent('M-Pesa');
});

test('a checkout knows how long the room is for, that a boat fetches its guests, and that they have a bed', async () => {
  const offer = 'Arriving by plane? Add the airport boat';
  // Another airport boat than the one the market offers, so the offer has to disappear by what the
  // boat is for and not by its being that one item.
  const boat = DB.items.find(item => /airport/i.test(item.name) && item !== airportBoat())!;
  v42Checkout();
  await seen(offer);
  expect(document.querySelector('#ckForm')).toHaveTextContent('2 nights');
  v42CartAdd(boat, 1, townDay(9));
  v42Checkout();
  await vi.waitFor(() => expect(document.querySelector('#ckForm')).not.toHaveTextContent(offer));
  V30.cart.pop();
  const item = { id: boat.srvId!, title: boat.name };
  const booked = { code: 'QZBOAT', status: 'paid', item, qty: 1, amount: 1, cat: 'transport' } as const;
  // A paid booking for day 8 leaves the offer standing, and the same one for day 9 takes it away.
  // The day of the boat has to fit the trip.
  keepOrders([{ ...booked, date_for: townDay(8) }]);
  v42Checkout();
  await seen(offer);
  keepOrders([{ ...booked, date_for: townDay(9) }]);
  v42Checkout();
  await vi.waitFor(() => expect(document.querySelector('#ckForm')).not.toHaveTextContent(offer));
  await press('Keep shopping');
  await seen('What would you like?');
  closeSheet();
});

test('with something to do it is asked once for a bed and a meal, unless the cart holds them', async () => {
  closeSheet();
  // Answers to the two questions are remembered on the phone; without clearing them, an earlier
  // one could keep a question away.
  localStorage.removeItem('qz-xsell');
  const BOTH = ['Where are you staying?', 'Add a lunch or dinner?'];
  const questions = (): string[] =>
    [...document.querySelectorAll('.ck-else > b')].map(({ textContent }) => textContent);
  // Compares the whole list of questions in their order, so a question too many fails as much as
  // one that is not asked.
  const checkout = async (things: string[], asks: string[]): Promise<void> => {
    V30.cart = [];
    for (const id of things) put(id, 1);
    await run(call('v42Checkout'));
    await vi.waitFor(() => expect(questions()).toEqual(asks));
  };
  await checkout(['stay-fort-house'], []);
  await checkout(['sail-sunset', 'stay-fort-house'], BOTH.slice(1));
  // A dinner in a package counts as a meal, although it lies outside the cart that is paid here.
  setPackageCart([{ title: 'Dinner at your house', day: townDay(2) } as PackageLine]);
  await checkout(['sail-sunset', 'stay-fort-house'], []);
  await seen('not in this payment: Dinner at your house');
  setPackageCart([]);
  await checkout(['sail-sunset'], BOTH);
  // A room that is already booked and paid answers the question about a bed just as one in the
  // cart does; once the orders are emptied the question returns.
  const bed = { id: 0, title: 'Roof Room' };
  keepOrders([
    { code: 'QZBED', status: 'paid', item: bed, qty: 2, amount: 1, date_for: townDay(), cat: 'stay' },
  ]);
  await checkout(['sail-sunset'], BOTH.slice(1));
  keepOrders([]);
  await checkout(['sail-sunset'], BOTH);
  await press('I have a place already');
  await vi.waitFor(() => expect(questions()).toEqual(BOTH.slice(1)));
  await press('Show me places to eat');
  await seen('Food & cooking');
  // To have looked is no answer.
  await checkout(['sail-sunset'], BOTH.slice(1));
  // The last button of the remaining question is taken as its answer, and after that none is left.
  document.querySelector<HTMLElement>('.ck-else .x-buttons button:last-child')!.click();
  await vi.waitFor(() => expect(questions()).toEqual([]));
  // The old function is held on to: the new one calls it, and the clock is given it back at the
  // end for the tests that follow.
  const { now } = clock;
  // Three weeks and a day later, both questions are asked again, so an answer does not hold for
  // good.
  clock.now = () => now() + 22 * 86_400_000;
  await checkout(['sail-sunset'], BOTH);
  clock.now = now;
});

test('who wants dinner when the kitchens have closed chooses another time, and reads it where they pay', async () => {
  await play({ beat: 0, stops: 'new' });
  // Nine in the evening by the town's clock, three hours ahead of UTC, when the kitchen no longer
  // delivers the same day.
  vi.spyOn(clock, 'now').mockReturnValue(Date.parse(`${townDay()}T21:00:00+03:00`));
  V30.cart = [];
  const { id } = DB.items.find(({ name }) => name === 'Friday biryani')!;
  await run(call('v337Product', id));
  await seen('It can be with you from');
  closeSheet();
  await run(call('bookFlow', id));
  await seen('Choose the day and time');
  await run(call('v42Checkout'));
  // The step cannot be left without a time for the food. Tomorrow at 19:00 is chosen, and the pay
  // step has to repeat it.
  await press('Next: where it goes');
  await seen('Choose when your food is to come');
  await run(call('foodTime', `${townDay(1)} 19:00`));
  await run(call('v337DL', 'area', 'Shela'));
  await run(call('dropText', 'The blue door'));
  await seen('Total · fees included');
  await press('Next: pay');
  await seen(`Your food comes: ${nice(townDay(1))}, 19:00`);
  await press('Pay KES');
  await seen('Your shopping is paid for');
  // What the kitchen declines is told where it was paid.
  const [{ code }] = (await readOrders()) as [Order];
  // The kitchen declines after the payment, while the guest still has the last screen open.
  const team = await town.as('agent@zandrel.example');
  await team.ask('POST', `food/${code}/stage`, { to: 'declined', note: 'No saffron today' });
  // Reading the orders again is enough: the finished screen has to take up the reason without
  // being opened anew.
  await lookAtOrders();
  await seen('No saffron today');
  // Gives the clock back, as the mocked one would keep it nine in the evening for later tests.
  vi.restoreAllMocks();
});

test('a long cart is asked for together, and does not read what the phone keeps for each line', async () => {
  forgetRecords();
  const goods = DB.items.filter(({ cat, srvId, price, rx }) => cat === 'shop' && srvId && price && !rx);
  V30.cart = [];
  for (const item of goods.slice(0, 30)) v42CartAdd(item, 1, '');
  v42Checkout();
  // Both want something about the same goods. Started together, they have to share one request,
  // and that one has to cover all lines.
  await Promise.all([cartTimes(), learnOptions()]);
  const asked = (await town.received()).filter(({ path }) => /^item(s\/|-records)/.test(path));
  expect(asked).toHaveLength(1);

  // The last step with a gift code is drawn, where sums, ways to pay and earlier tries are all
  // looked up.
  Object.assign(V42.ck, { step: 2, voucher: 'GIFT' });
  // Put on the prototype, so it sees the reads of every storage object of the page, wherever the
  // code makes them.
  const reads = vi.spyOn(Storage.prototype, 'getItem');
  ckDraw(true);
  // With thirty lines, one read for each would already make 30. The bound therefore fails as soon
  // as the reading happens line by line.
  expect(reads.mock.calls.filter(([key]) => key.startsWith('qz-try')).length).toBeLessThan(30);
  reads.mockRestore();
});

test('the bill says how many of a thing are bought, before it is paid and after', async () => {
  await toPay();
  const bill = (): string => document.querySelector<HTMLElement>('.bill')!.innerText;
  // Two people at one price are written as a multiplication. The bill before payment is made from
  // the cart and the later one from what was bought, and both have to say the same.
  expect(bill()).toContain('2 × KES 2,500');
  await press('Pay KES');
  await seen('Your Zandrel trip is booked');
  expect(bill()).toContain('2 × KES 2,500');
});

test('what could not be paid was sent to nobody', () => {
  // Something was payable, yet no order code came of it. The title must not speak of a booking or
  // of a request that was sent.
  const done: Done = {
    things: [],
    codes: [],
    payable: 1,
    bad: [['Payment', 'Cooks from KES 300', 'payment']],
  };
  expect(doneTitle(done).text).toBe('Not booked');
});

test('who comes in the place of whoever pays is asked once, with a number to call', async () => {
  V30.cart = [];
  put('sail-sunset', 2);
  v42Checkout();
  const field = (name: string) => document.querySelector<HTMLInputElement>(`#ckForm [name=${name}]`)!;
  // The guest's own name is filled in, and as long as it stands there no second number is asked
  // for. Another name brings the field into view.
  expect(field('who').value).toBe(SV.user!.name);
  expect(field('who_phone').checkVisibility()).toBe(false);
  await userEvent.fill(field('who'), 'Halima');
  await vi.waitFor(() => expect(field('who_phone').checkVisibility()).toBe(true));
  // Pressed without the number, which has to stop the payment and say what is needed.
  await press('Pay with M-Pesa');
  await seen('Type a number to call them');
  await userEvent.fill(field('who_phone'), '0799 111 222');
  await press('Pay with M-Pesa');
  await seen('Your Zandrel trip is booked');
  const [order] = await readOrders();
  // The number is kept in its international form: 0799 111 222 becomes 254799111222.
  expect(order!.comes).toEqual({ name: 'Halima', phone: '254799111222' });
  // Halima came for this one order; the next checkout must start with the guest again.
  expect(V42.ck.comes).toBeUndefined();
});

test('who is new here says their name once, and comes themselves', async () => {
  // An account without a name, so that signing in has to ask for one.
  SV.user!.name = '';
  V30.cart = [];
  put('sail-sunset', 2);
  v42Checkout();
  await run(call('ckSignIn'));
  await seen('What is your name?');
  await userEvent.fill(page.getByRole('textbox', { name: 'Your name' }), 'Marta');
  await press('Go on');
  const field = (name: string) => document.querySelector<HTMLInputElement>(`#ckForm [name=${name}]`)!;
  // The name just given must reach the form without being typed again. It equals the one in the
  // account, so no number of another person is asked for.
  await vi.waitFor(() => expect(field('who').value).toBe('Marta'));
  expect(field('who_phone').checkVisibility()).toBe(false);
  await userEvent.fill(field('phone'), '0799 111 222');
  await press('Pay with M-Pesa');
  await seen('Your Zandrel trip is booked');
  // Whoever comes themselves is not written into the order as somebody else.
  expect((await readOrders())[0]!.comes).toBeUndefined();
});
