/*
 * Checks ordering food from the first choice of an hour to the hand-over at the door. The first
 * tables call the hour rules directly with a made-up kitchen, dish and clock. The tests after them
 * open the app against a fresh town through hungry, run its operations by name and read the result
 * from the page, from the cart or from the town's answers. The cart, the kitchens in V346, the
 * checkout and the chosen day are module state that one test can leave to the next, so a test sets
 * what it depends on before it acts.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { PHOTO } from '../../../local-server/testing/photo';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { foodWork } from '../../me/page/both-sides';
import { cancelRule } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { installPlaces } from '../../places/install';
import { keepOrders, lookAtOrders, recentOrders } from '../../places/orders/my-orders';
import { priceForAll } from '../../places/prices/how-many';
import { V30 } from '../../places/state';
import { CHOSEN, sayVisit } from '../../places/visit';
import { readAccount, signedIn } from '../../server/account/account';
import { readItems } from '../../server/copies/catalogue-copy';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { moment, nice, townDay } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { addOperations, call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import { money0 } from '../../shell/text/money';
import type { LivePresence } from '../../town/living/presence/types';
import { QZV } from '../../town/living/state';
import * as townOperations from '../../town/operations';
import { takeWishes } from '../booking/typed-wishes';
import { shownLines } from '../cart/cart';
import { orderOf } from '../checkout/line-order';
import { v337Bk, v337Drop } from '../delivery/delivery';
import { installMarket } from '../install';
import { v3Load } from '../offers/offers';
import { readTry } from '../paying/try';
import { V42 } from '../state';
import type { Order, OrderAnswer, Payment } from '../types';
import { settleTime, v346CartDates } from './cart-box';
import { type Meal, slotsOf, tripFoodTime, whyNotAt } from './kitchen-hours';
import { V346 } from './state';
import { v346Rec } from './talk';
import { teamLoad } from './team';
import type { FoodOrder, FoodStaff, KitchenInfo, KitchenLimits } from './types';
import { whenThere } from './when-there';

/**
 * The slug defaults to the opening time, which tells two kitchens with different hours apart. A
 * test that uses a dish of the catalogue passes the slug of that dish's shop instead, so that the
 * kitchen and the dish belong together. The open flag is given and not worked out from the hours,
 * so a kitchen can be shut at noon.
 */
const kitchen = (open_time: string, last_time: string, more: Partial<KitchenInfo> = {}): KitchenInfo => ({
  slug: open_time,
  open: true,
  paused: false,
  open_time,
  last_time,
  ...more,
});
/**
 * The title matters beyond the label: the reasons for a refusal begin with it, as in "Pilau is
 * ordered 48 hours ahead". What is passed in more is spread last and wins over the defaults.
 */
const meal = (of: KitchenInfo, more: Partial<Meal> = {}): Meal => ({
  title: 'Pilau',
  by: 'Halima',
  kitchen: of,
  qty: 1,
  ...more,
});
/**
 * The clock is cut by position, so the hour needs two digits: "13:10" gives 13 * 60 + 10 = 790
 * minutes, and "00:10" gives 10.
 */
const at = (clock: string) => ({
  date: '2026-12-24',
  minutes: Number(clock.slice(0, 2)) * 60 + Number(clock.slice(3)),
});

// The expected values are the first, the second and the last hour on offer. An hour can be chosen
// up to an hour after last_time, so 20:00 ends at 21:00 and 22:00 at 23:00. With several kitchens
// the narrowest span counts: 09:00–19:00 and 10:30–20:30 leave 10:30 to 20:00. Opening at 07:00
// still gives 08:00 as the first hour. One paused kitchen takes today away for the whole cart.
test.each([
  [
    'open since the morning',
    [kitchen('07:00', '20:00')],
    '13:10',
    true,
    ['', '2026-12-24 15:30', '2026-12-25 21:00'],
  ],
  [
    'its own last hour counts, however late',
    [kitchen('07:00', '22:00')],
    '20:40',
    true,
    ['', '2026-12-24 23:00', '2026-12-25 23:00'],
  ],
  [
    'one of two rests',
    [kitchen('07:00', '20:00'), kitchen('07:00', '20:00', { open: false, paused: true })],
    ...(['13:10', false, ['2026-12-25 08:00', '2026-12-25 08:30', '2026-12-25 21:00']] as const),
  ],
  [
    'different hours',
    [kitchen('09:00', '19:00'), kitchen('10:30', '20:30')],
    ...(['21:00', false, ['2026-12-25 10:30', '2026-12-25 11:00', '2026-12-25 20:00']] as const),
  ],
  [
    'after midnight the day is still to come',
    [kitchen('07:00', '20:00', { open: false })],
    ...(['00:10', false, ['2026-12-24 08:00', '2026-12-24 08:30', '2026-12-25 21:00']] as const),
  ],
])('kitchens deliver when all of them can: %s', (_, kitchens, clock, open, [first, second, last]) => {
  // One meal is made per kitchen, so a row with two kitchens stands for a cart with dishes from
  // both.
  const { slots, ...told } = slotsOf(
    (kitchens as KitchenInfo[]).map(one => meal(one)),
    at(clock as string),
  );
  expect(told.open).toBe(open);
  // An empty value at the front stands for as soon as possible and is expected just where open is
  // true. The first named hour is then the second entry: 15:30 when it is 13:10.
  expect([slots[0]!.value, slots[1]!.value, slots.at(-1)!.value]).toEqual([first, second, last]);
});

/**
 * Starts from the plain day of 07:00 to 20:00, so that a row of the next table shows the effect of
 * the one limit it adds.
 */
const usual = (more: Partial<KitchenInfo>): KitchenInfo => kitchen('07:00', '20:00', more);

// The first and the last hour that can be chosen, and why an hour of tomorrow cannot.
test.each<[what: string, Meal, first: string, last: string, tomorrow: string, why: string]>([
  [
    'ordered 3 hours ahead',
    meal(usual({ dishes: { 7: { ahead: 180 } } }), { item: 7 }),
    '24 16:30',
    '25 21:00',
    '12:00',
    '',
  ],
  [
    'ordered 2 days ahead',
    meal(usual({ dishes: { 7: { ahead: 2880 } } }), { item: 7 }),
    '26 13:30',
    '27 21:00',
    '12:00',
    'Pilau is ordered 48 hours ahead',
  ],
  [
    'dinner only',
    meal(usual({ dishes: { 7: { served: ['Dinner'] } } }), { item: 7 }),
    '24 17:30',
    '25 21:00',
    '12:00',
    'Pilau is served 17:30–21:00',
  ],
  [
    'closed today and tomorrow',
    meal(usual({ open: false, off: ['2026-12-24', '2026-12-25'] })),
    '26 08:00',
    '27 21:00',
    '12:00',
    'Closed on Fri 25 Dec',
  ],
  [
    'for many',
    meal(usual({ bulk_qty: 10, bulk_hours: 24 }), { qty: 12 }),
    '25 13:30',
    '25 21:00',
    '12:00',
    'needs 24 hours for 10 portions',
  ],
  [
    'few portions tomorrow',
    meal(usual({ day_cap: 40, left: { '2026-12-25': 2 } }), { qty: 3 }),
    'soon',
    '24 21:00',
    '12:00',
    'only 2 portions left',
  ],
  ['none left today', meal(usual({}), { left: 0 }), '25 08:00', '25 21:00', '12:00', ''],
  [
    'takes no orders today',
    meal(usual({ paused: true })),
    '25 08:00',
    '25 21:00',
    '22:00',
    'cooks from 07:00 to 21:00',
  ],
])('only an hour that suits the dish can be chosen: %s', (_, wanted, first, last, time, why) => {
  // It is 13:10 on the 24th in these rows. Waiting times count from there and go up to the next
  // half hour: 180 minutes ahead is 16:10 and becomes 16:30, and 2880 minutes ahead is 13:10 on
  // the 26th and becomes 13:30.
  const { slots } = slotsOf([wanted], at('13:10'));
  // Drops the year and the month, so "2026-12-24 16:30" reads "24 16:30". An empty value has
  // nothing left after the cut and reads "soon".
  const shown = (value = ''): string => value.slice(8) || 'soon';
  expect([shown(slots[0]?.value), shown(slots.at(-1)?.value)]).toEqual([first, last]);
  // The same dish is asked about one hour of the 25th, since a list of hours shows that one is
  // missing but not why. With 2 portions left that day and 3 wanted, the list ends on the 24th at
  // 21:00 and the reason names the 2 portions.
  expect(whyNotAt(wanted, `2026-12-25 ${time}`, at('13:10'))).toContain(why);
  // Every string contains the empty one, so the check above proves nothing for a row without a
  // reason. Here the answer has to be exactly empty.
  if (!why) expect(whyNotAt(wanted, `2026-12-25 ${time}`, at('13:10'))).toBe('');
});

test('food for a trip is there half an hour before it leaves', () => {
  expect(tripFoodTime('2026-12-30', '16:30')).toBe('2026-12-30 16:00');
  // A trip without an hour of its own still needs a time for its food, and gets 15:00.
  expect(tripFoodTime('2026-12-30', null)).toBe('2026-12-30 15:00');
});

// Runs after a failed test too, so a clock that was stopped or a faked position does not reach the
// next one. It puts back spies, not the values that tests write into V30, V346 or CHOSEN.
afterEach(() => void vi.restoreAllMocks());

const SAIL = 'Sunset dhow sail from Shela';
/**
 * A missing element reads as empty text, so a check that something is not there would pass before
 * anything is drawn. That is why such checks follow one that has found text in the same element.
 */
const text = (id: string): string => $(id)?.innerText ?? '';

/** The app with the town's kitchens, and its guest. */
async function hungry() {
  // The town has to stand before the app opens, because the app reads its catalogue from it. The
  // guest's session is handed to the app after svInit, and is also returned, so that a test can
  // ask the town directly, past the app.
  const town = freshTown();
  // The cart outlives a test, and lines left in it would change both the counts and the hours that
  // suit everything in it.
  V30.cart = [];
  openWith(installServer, installPlaces, installMarket);
  const guest = await town.as('guest@zandrel.example');
  await svInit();
  signedIn(guest);
  // The catalogue comes in after the start. Without this wait item would find nothing, and the
  // first use of an id would throw.
  await vi.waitFor(() => expect(DB.items.some(({ name }) => name === 'Friday biryani')).toBe(true));
  return { town, guest, item: (name: string) => DB.items.find(one => one.name === name)! };
}

/** A dish that is ordered for noon tomorrow, and paid with its way to the door. */
async function brought(guest: Awaited<ReturnType<typeof hungry>>['guest'], item_id?: number, note = '') {
  // Goes straight to the town without touching the cart: first the order, then a payment that
  // names its code twice, once as what is paid and once as what is to be delivered. Noon tomorrow
  // is a day ahead, so the result does not hang on the hour at which the tests run.
  const wish = { item_id, qty: 1, food_slot: `${townDay(1)} 12:00`, note };
  const { code } = ((await guest.ask('POST', 'orders', wish)) as OrderAnswer).order;
  const drop = { kind: 'house', text: 'The blue door', area: 'Shela', when: '' };
  const paid = { codes: [code], deliver: [code], phone: '0700000001', drop };
  // The code is spread in last, so callers get the code of the order together with the total and
  // the delivery of the payment.
  return { ...((await guest.ask('POST', 'shop/pay', paid)) as Payment), code };
}

test('a dinner at home and boxes for a sail keep their own place and time in one cart', async () => {
  const { guest, item } = await hungry();
  // Six days ahead lies well behind the today or tomorrow of a dinner, so the two times in the
  // cart cannot agree by chance.
  const day = townDay(6);
  const ordered = { item_id: item(SAIL).srvId, qty: 2, date_for: day, phone: '0700000001', pay_now: true };
  const { order } = (await guest.ask('POST', 'orders', ordered)) as OrderAnswer;
  await run(call('v30Add', item('Friday biryani').id, 2));
  await run(call('v346Trip'));
  const box = item('Sunset sail box');
  // The fields for the boxes are named by dish id and stand in the sheet that is drawn for the
  // trip. Looked up before the sail shows there, the field could be null.
  await vi.waitFor(() => expect(text('sheetInner')).toContain(SAIL));
  document.querySelector<HTMLInputElement>(`[name="${box.id}"]`)!.value = '4';
  await press('Add to cart for this trip');
  await vi.waitFor(() => expect(text('cartBody')).toContain('Zandrel kitchen delivery'));
  // Lines come in the order in which they were added: the biryani first, the boxes for the sail
  // second.
  const [meal, boxes] = shownLines().map(orderOf('', ''));
  expect(meal!.trip_code).toBeUndefined();
  // A meal without a slot is for as soon as possible and counts as today here, which is not the
  // day of the sail either.
  expect(meal!.food_slot?.slice(0, 10) ?? townDay()).not.toBe(day);
  expect(boxes).toMatchObject({ qty: 4, trip_code: order.code, date_for: day });
  expect(boxes!.food_slot!.slice(0, 10)).toBe(day);
  // The other time of the cart leaves the boxes alone.
  await run(call('foodTime', `${townDay(1)} 12:00`));
  expect(V30.cart.map(({ slot }) => slot)).toEqual([`${townDay(1)} 12:00`, boxes!.food_slot]);
  // Sent to the sail, the meal comes half an hour before that leaves; at another hour it does not go there.
  keepOrders([{ ...order, status: 'paid' }]);
  expect(v337Bk()).toMatchObject([{ title: SAIL, trip: order.code }]);
  await run(call('v42Ck'));
  await run(call('v337DL', 'how', 'later'));
  // A booked place is chosen by the letter o and the code of its order.
  await run(call('v337DL', 'bk', `o${order.code}`));
  const { slot = '' } = V30.cart[0]!;
  expect(slot).toBe(boxes!.food_slot);
  // The cart writes a blank between day and hour and the delivery a T, so "2026-12-30 16:00" has
  // to match "2026-12-30T16:00".
  expect(v337Drop()).toMatchObject({ trip: order.code, when: slot.replace(' ', 'T') });
  await run(call('foodTime', `${townDay(1)} 12:00`));
  expect(v337Drop()).not.toHaveProperty('trip');
  // Whoever has said only the day has it sent to the sail of that day.
  Object.assign(V30.cart[0]!, { date: day, slot: undefined });
  // The place is cleared before "later" is chosen again. The sail then has to be found from the
  // day of the line alone, and its hour is the same half hour before leaving as above.
  await run(call('v337DL', 'bk', ''));
  await run(call('v337DL', 'how', 'later'));
  expect(v337Drop()).toMatchObject({ trip: order.code, when: slot.replace(' ', 'T') });
});

test('a sail that leaves before any kitchen can cook for it stands there with the reason', async () => {
  const { item } = await hungry();
  const dish = item('Friday biryani');
  // The list takes the place of the town's kitchens, and kAt dates it as read just now. The slug
  // has to be that of the dish's shop, or the hours would belong to a kitchen that does not cook
  // this dish.
  Object.assign(V346, { k: [kitchen('09:00', '20:00', { slug: dish.shop!.slug })], kAt: clock.now() });
  const sail = { id: item(SAIL).srvId!, title: SAIL };
  // Food is due half an hour before a sail leaves. For the one at 08:00 that is 07:30, before the
  // kitchen opens at 09:00; for the one at 16:30 it is 16:00, within its hours.
  const booked = { status: 'paid', qty: 2, date_for: townDay(1), cat: 'transport', item: sail } as Order;
  keepOrders([
    { ...booked, code: 'QZEARLY', time: '08:00' },
    { ...booked, code: 'QZLATE', time: '16:30' },
  ]);
  await run(call('v30Add', dish.id, 1));
  V42.ck.step = 1;
  await run(call('v42Ck'));
  await run(call('v337DL', 'how', 'later'));
  const places = (): HTMLButtonElement[] => [
    ...document.querySelectorAll<HTMLButtonElement>('.drop .pick-b'),
  ];
  // The early sail keeps its button, which is disabled and carries the reason. Were it left out of
  // the list, the guest would look for a booking that seems lost.
  await vi.waitFor(() => expect(places().map(({ disabled }) => disabled)).toEqual([false, true, false]));
  expect(places()[1]!.innerText).toContain('cooks from 09:00 to 21:00');
});

test('boxes go along on every boat that is booked, whatever it is called, and on nothing else', async () => {
  const { town, guest, item } = await hungry();
  const boats = ['Deep-sea fishing charter', 'Speedboat hire, whole day'];
  // The title doubles as the code of the order, so the values in the list of trips can be compared
  // with the titles directly.
  const orders = [...boats, 'Doctor at your door'].map(title => ({
    ...{ code: title, person: guest.user.id, item: { id: item(title).srvId, title } },
    ...{ status: 'paid', qty: 1, date_for: townDay(6), time: '14:00' },
  }));
  await town.set({ orders });
  await run(call('v346Trip'));
  // Until the list is drawn the lookup gives null and reading its options throws, which makes
  // waitFor try again.
  const trips = await vi.waitFor(() => [
    ...document.querySelector<HTMLSelectElement>('[name="trip"]')!.options,
  ]);
  // Sorting removes the order in which the town sends them; boats is already written in
  // alphabetical order. The doctor's visit is paid and on the same day, and still has to be
  // absent.
  expect(trips.map(({ value }) => value).sort()).toEqual(boats);
});

test('a dish that goes to a booked house comes on one of its days, and to nobody who comes to the guest', async () => {
  const { item } = await hungry();
  // With an amount of 1 the stay covers the day it begins and the day after, here 3 and 4 days
  // from now.
  const [from, until] = [townDay(3), townDay(4)];
  const booked = { status: 'paid', qty: 2, amount: 1, date_for: from } as Order;
  const [house, doctor] = ['Tower house for six', 'Doctor at your door'].map(title => ({
    id: item(title).srvId!,
    title,
  }));
  keepOrders([
    { ...booked, code: 'QZHOUSE', cat: 'stay', item: house! },
    { ...booked, code: 'QZDOCTR', cat: 'service', item: doctor!, note: 'Come to: Tower house' },
  ]);
  await run(call('v30Add', item('Friday biryani').id, 1));
  // Noon tomorrow lies before the stay. It is set first so that the choice of the house has an
  // hour to reject.
  await run(call('foodTime', `${townDay(1)} 12:00`));
  V42.ck.step = 1;
  await run(call('v42Ck'));
  await run(call('v337DL', 'how', 'later'));
  expect(v337Bk().map(({ title }) => title)).toEqual([house!.title]);
  await run(call('v337DL', 'bk', 'oQZHOUSE'));
  const field = await vi.waitFor(() => document.querySelector<HTMLSelectElement>('.drop [name="slot"]')!);
  // The empty option, which asks for a choice, is no time and is taken out.
  const times = [...field.options].map(({ value }) => value).filter(Boolean);
  expect([...new Set(times.map(time => time.slice(0, 10)))]).toEqual([from, until]);
  // On the day of arrival the hours begin at 15:00, while noon is accepted on the second day
  // further down.
  expect(times[0]).toBe(`${from} 15:00`);
  // The hour chosen before does not fall on a day of the stay, so the field goes back to asking
  // and does not pick a new hour by itself.
  expect(field.value).toBe('');
  await run(call('foodTime', `${until} 12:00`));
  expect(v337Drop()).toMatchObject({ trip: 'QZHOUSE', when: `${until}T12:00` });
});

test('whoever books a dish is asked in the cart when it comes, and not for any day of the year', async () => {
  const { item } = await hungry();
  await run(call('v42Book', item('Friday biryani').id, townDay(12)));
  await vi.waitFor(() => expect(text('cartBody')).toContain('Zandrel kitchen delivery'));
  expect(V30.cart).toMatchObject([{ qty: 1 }]);
  // Looked up after the cart is drawn. Earlier it would be missing simply because nothing had
  // happened yet.
  expect($('k42b')).toBeNull();
});

test.each([
  ['in 3 days', 3],
  ['tomorrow', 1],
])('a dish that cannot be had %s says when it can, and is ordered for then', async (said, days) => {
  const { item, guest } = await hungry();
  const dish = item('Friday biryani');
  const [day, next] = [townDay(days), townDay(days + 1)];
  // Just the wished day is closed. The day after is open from 07:00, so it is the first one the
  // message can name.
  Object.assign(V346, {
    k: [kitchen('07:00', '20:00', { slug: dish.shop!.slug, off: [day] })],
    kAt: clock.now(),
  });
  takeWishes(`biryani ${said}`, false);
  await run(call('v344Add', dish.id));
  const told = `Not on ${nice(day)}: it can be with you from ${nice(next)}`;
  await vi.waitFor(() => expect(text('toast')).toContain(told));
  await run(call('v30Cart'));
  const field = await vi.waitFor(() => document.querySelector<HTMLSelectElement>('#cartBody [name="slot"]')!);
  expect([...field.options].map(({ value }) => value)).toContain(`${next} 12:00`);
  await run(call('foodTime', `${next} 12:00`));
  const wish = orderOf('', '')(shownLines()[0]!);
  // The day shown in the cart has to hold in the town as well, so the line is ordered and paid as
  // the cart would send it. The delivery comes back with a blank where the T was.
  const { order } = (await guest.ask('POST', 'orders', wish)) as OrderAnswer;
  const drop = { kind: 'house', text: 'The blue door', area: 'Shela', when: `${next}T12:00` };
  const paid = { codes: [order.code], deliver: [order.code], phone: '0700000001', drop };
  const { delivery } = (await guest.ask('POST', 'shop/pay', paid)) as Payment;
  expect(delivery).toMatchObject({ when_at: `${next} 12:00` });
  // CHOSEN is shared by the tests and hungry does not reset it, so the day is cleared here for
  // those that follow.
  CHOSEN.out = null;
});

test('who adds a dish for two has read that it is two', async () => {
  const { item } = await hungry();
  const dish = item('Friday biryani');
  takeWishes('biryani for 2', false);
  // The label shows the count and the price of one portion, not their sum, so that the two cannot
  // be overlooked before the dish is added.
  expect(priceForAll(dish)).toBe(`2 × ${money0(dish.price)}`);
  await run(call('v344Add', dish.id));
  await vi.waitFor(() => expect(V30.cart).toMatchObject([{ qty: 2 }]));
});

test('the cart asks for another time only until one is chosen', async () => {
  const { item } = await hungry();
  const { id, srvId, shop } = item('Friday biryani');
  const dishes = { [srvId!]: { served: ['Dinner'] } };
  // The dish is served as dinner from 17:30, and a last_time of 17:00 lets food arrive until
  // 18:00. What both allow is 17:30–18:00, the span that the cart names. Limits of a dish are
  // found under the id the server gives it, not the one of the catalogue.
  Object.assign(V346, { k: [kitchen('07:00', '17:00', { slug: shop!.slug, dishes })], kAt: clock.now() });
  await run(call('v30Add', id, 1));
  await run(call('v30Cart'));
  await vi.waitFor(() => expect(text('cartBody')).toContain('17:30–18:00 — choose another time'));
  await run(call('foodTime', `${townDay(1)} 17:30`));
  await vi.waitFor(() => expect(text('cartBody')).not.toContain('choose another time'));
});

test('breakfast for tomorrow is asked for its hour, and not cooked today', async () => {
  const { item } = await hungry();
  const dish = item('Friday biryani');
  await run(call('goOutOn', townDay(1)));
  await run(call('v337Product', dish.id));
  await press('Add to cart');
  expect(text('sheetInner')).toContain('In your cart ✓');
  // The dish is in the cart already, and booking it from there must not add a second portion: the
  // quantity stays 1.
  await run(call('v42Book', dish.id));
  expect(V30.cart).toMatchObject([{ date: townDay(1), qty: 1 }]);
  // The hour is given with its offset from UTC, so it is 13:00 in the town wherever the tests run,
  // and the kitchen would be cooking.
  vi.spyOn(clock, 'now').mockReturnValue(Date.parse(`${townDay()}T13:00:00+03:00`));
  V346.k = [kitchen('07:00', '20:00', { slug: dish.shop!.slug })];
  // No answer means that the guest still has to be asked. An empty string would mean as soon as
  // possible, and breakfast for tomorrow would be cooked this afternoon.
  expect([settleTime(), V30.cart[0]!.date]).toEqual([undefined, townDay(1)]);
  CHOSEN.out = null;
});

test('a dish says when it can come on the day that was picked, and that day stands behind today and tomorrow', async () => {
  const { item } = await hungry();
  const dish = item('Friday biryani');
  const day = townDay(3);
  Object.assign(V346, { k: [kitchen('07:00', '20:00', { slug: dish.shop!.slug })], kAt: clock.now() });
  await run(call('goOutOn', day));
  expect(String(whenThere(dish))).toContain(moment(`${day} 08:00`));
  await run(call('v344Add', dish.id));
  await run(call('v30Cart'));
  await vi.waitFor(() => expect(text('cartBody')).toContain('Zandrel kitchen delivery'));
  const field = document.querySelector<HTMLSelectElement>('#cartBody [name="slot"]')!;
  const times = [...field.options].map(({ value }) => value).filter(Boolean);
  expect(times).toContain(`${day} 12:00`);
  // Times written as year, month, day and hour sort as text in the order in which they happen, so
  // the picked day has to stand behind today and tomorrow.
  expect(times).toEqual([...times].sort());
  CHOSEN.out = null;
});

test('only what is booked for a day says until when it can be cancelled', async () => {
  const { item } = await hungry();
  await v3Load();
  // A dish, a thing to buy and a sail are asked in turn; the sail, which is booked for a day, is
  // the one that gives a rule.
  const promises = ['Friday biryani', 'Carved spoon rest', SAIL].filter(name => cancelRule(item(name)));
  expect(promises).toEqual([SAIL]);
});

test('dinner is for today as soon as the kitchens cook, unless another time was chosen', async () => {
  const { item } = await hungry();
  // What settleTime decides depends on the hour, so the clock stands at 13:00 in the town for the
  // whole test.
  vi.spyOn(clock, 'now').mockReturnValue(Date.parse(`${townDay()}T13:00:00+03:00`));
  const dish = item('Friday biryani');
  const { slug } = dish.shop!;
  // It gives one of three answers: undefined while the guest has to choose, an empty string for as
  // soon as possible, or the chosen time. It can also change the line in the cart, so the calls
  // below build on each other and cannot be reordered.
  const timeWith = (open: boolean): string | undefined => {
    V346.k = [kitchen('07:00', '20:00', { slug, open })];
    return settleTime();
  };
  // Kitchens that have not been read yet are not the same as closed ones: the line is left as it
  // is until something is known about them.
  V346.k = null;
  V30.cart = [{ id: dish.id, sid: dish.srvId!, qty: 1, date: '', note: '' }];
  settleTime();
  expect(V30.cart[0]!.slot).toBeUndefined();
  expect([timeWith(false), timeWith(true)]).toEqual([undefined, '']);
  // The kitchen closes while somebody is still looking: nobody gets breakfast in place of dinner.
  expect([timeWith(false), V30.cart[0]!.date]).toEqual([undefined, '']);
  // What is planned for tomorrow is not cooked today.
  V30.cart[0]!.date = townDay(1);
  expect([timeWith(true), V30.cart[0]!.date]).toEqual([undefined, townDay(1)]);
  v346CartDates(`${townDay(1)} 12:00`, true);
  expect(timeWith(true)).toBe(`${townDay(1)} 12:00`);
  // Another dish is asked for another time: neither takes that of the other unasked.
  const noon = `${townDay(1)} 12:00`;
  // Two lines disagree once through their hour and once through their day. Each time the first
  // line loses its noon as well, so after the other dish is taken out noon has to be set again for
  // the next round.
  for (const other of [{ slot: `${townDay(1)} 13:00` }, { date: townDay(2) }]) {
    V30.cart.push({ ...V30.cart[0]!, slot: undefined, ...other });
    expect([timeWith(true), V30.cart[0]!.slot]).toEqual([undefined, undefined]);
    V30.cart.pop();
    v346CartDates(noon, true);
  }
  expect(timeWith(true)).toBe(noon);
  // A chosen hour that does not fit any more is asked anew, and no other one takes its place.
  v346CartDates(`${townDay(1)} 20:30`, true);
  V346.k = [kitchen('07:00', '17:00', { slug })];
  // With a last_time of 17:00 food arrives until 18:00, so 20:30 is dropped. The last call opens
  // the kitchen until 20:00 again, where 20:30 would fit, and still gets no time: a dropped choice
  // does not come back.
  expect([settleTime(), V30.cart[0]!.slot, timeWith(true)]).toEqual([undefined, undefined, undefined]);
  Object.assign(V30.cart[0]!, { date: '', slot: undefined, timed: false });
  // Nor for people who come the day after.
  sayVisit({ from: townDay(1), to: townDay(4) });
  // The kitchen is open and the line is bare again, which gave an empty string above. That the
  // visit begins tomorrow is what makes the difference.
  expect(settleTime()).toBeUndefined();
  // The browser's storage outlasts the test, and a visit left there would change the times of
  // later ones.
  localStorage.removeItem('qz-days');
});

test('the guest follows an order, reads why the kitchen declines, and has the money back', async () => {
  const { town, guest, item } = await hungry();
  // The order is held at its first stage, so that it is still there for the team to decline.
  await town.set({ playing: { stops: 'new' } });
  const { code, delivery, total } = await brought(guest, item('Friday biryani').srvId);
  expect(total).toBe(650 + delivery!.fee);
  await town.wait(4000);
  const { drop_code } = (await guest.ask('GET', `food/${code}`)) as FoodOrder;
  // The operation is not awaited here; the test waits for what it draws.
  void run(call('v346Track', code));
  await vi.waitFor(() => expect(text('foodT')).toContain(drop_code!));
  expect(text('foodT')).toContain('The blue door, Shela');
  const team = await town.as('agent@zandrel.example');
  await team.ask('POST', `food/${code}/stage`, { to: 'declined', note: 'No saffron today' });
  void run(call('trackAgain'));
  await vi.waitFor(() => expect(text('foodT')).toContain('No saffron today'));
  expect(text('foodT')).toContain(`${money0(total!)} is on its way back`);
  // A declined meal is not handed over, so its code has to go. The check comes after the reason
  // has appeared and so reads the page as drawn anew.
  expect(text('foodT')).not.toContain(drop_code!);
});

test('of a question with an order its guest reads that it is open, and its kitchen how to answer', async () => {
  const { town, guest, item } = await hungry();
  const { code } = await brought(guest, item('Chicken biryani').srvId, 'Are there nuts in it?');
  await town.wait(4000);
  void run(call('v346Track', code));
  await vi.waitFor(() => expect(text('foodT')).toContain('The kitchen has not answered this yet'));
  // Another person takes over the same open app. The one order is then read from the side of the
  // kitchen, where the same open question asks for an answer.
  signedIn(await town.as('kitchen@zandrel.example'));
  const asks = 'The guest waits for your answer: write a message';
  void run(call('v346Kitchen', 'orders'));
  await vi.waitFor(() => expect(text('foodK')).toContain(asks));
  void run(call('v346Track', code));
  await vi.waitFor(() => expect(text('foodT')).toContain(asks));
  expect(text('foodT')).not.toContain('The kitchen has not answered');
});

test('where the town says no to whoever opens an order, another try is not offered', async () => {
  await hungry();
  void run(call('v346Track', 'GONE'));
  await vi.waitFor(() => expect(text('foodOrderBody')).toContain('There is no such order'));
  // An order that does not exist will not be found at a second try either, so the message stands
  // without the button.
  expect(text('foodOrderBody')).not.toContain('Try again');
});

test('what a captain suggests stands there, whatever the trip is called', async () => {
  const { town, guest, item } = await hungry();
  const trip = item('Snorkel the coral garden').srvId;
  const wish = { item_id: trip, qty: 1, date_for: townDay(3), pay_now: true, phone: '0700000001' };
  const { order } = (await guest.ask('POST', 'orders', wish)) as { order: Order };
  await town.wait(4000);
  const captain = await town.as('captain@zandrel.example');
  await captain.ask('POST', `food/${order.code}/asks`, { item_id: item('Sunset sail box').srvId, qty: 2 });
  // The order was made by asking the town directly, so the app reads its orders before it draws
  // the page.
  await recentOrders(0);
  void run(call('v346Mine'));
  await vi.waitFor(() => expect(text('foodMy')).toContain('2 × Sunset sail box'));

  // Of two kitchens the second refuses, and says so beside its own box.
  signedIn(captain);
  await readAccount();
  await run(call('v346Captain'));
  // At least two fields are needed to tell the box that is refused from the one that is accepted.
  // Until they are there, expect.fail makes waitFor go on.
  const boxes = await vi.waitFor(() => {
    const fields = document.querySelectorAll<HTMLInputElement>('#sheetInner .fo-d input');
    return fields.length > 1 ? [...fields].slice(0, 2) : expect.fail('no boxes');
  });
  for (const box of boxes) box.value = '1';
  const asks = `food/${order.code}/asks`;
  await town.fail({ path: asks, status: 409, error: 'Closed', every: 2, met: { [`POST ${asks}`]: 1 } });
  await press('Send to the guest');
  // The accepted box carries no mark and the refused one does, so the captain can see which of the
  // two to send again.
  await vi.waitFor(() => expect(boxes.map(box => box.ariaInvalid)).toEqual([null, 'true']));
  await town.mend();
});

test('a meal on its way is called so, and its runner shows the guest where they are until the hand-over', async () => {
  const { town, guest, item } = await hungry();
  // hungry installs the server, the places and the market. The operations of the town are added
  // here for the runner, who shows where they are.
  addOperations(townOperations);
  await town.set({ playing: { stops: 'new' } });
  const { code } = await brought(guest, item('Friday biryani').srvId);
  await town.wait(4000);
  const team = await town.as('agent@zandrel.example');
  const staff = (await team.ask('GET', 'team/staff')) as FoodStaff[];
  // Staff can be listed without an account. The runner signs in further down, so one with a user
  // is taken.
  const hamisi = staff.find(({ user_id }) => user_id)!;
  await team.ask('POST', `team/food/${code}/runner`, { staff_id: hamisi.id });
  const form = new FormData();
  form.append(
    'photo',
    new File([PHOTO], 'food.png', {
      type: 'image/png',
    }),
  );
  // The photo goes up as a form. No content type is set, because fetch writes it itself together
  // with the boundary between the parts.
  const sent = { method: 'POST', body: form, headers: { 'X-QZ-Token': team.token } };
  const { url: photo } = await (await fetch(`${localStorage.getItem('qz-server')}/api/upload`, sent)).json();
  // The town stops at the first stage, so the team takes the order through the others one after
  // the other, and the photo goes along with every step.
  for (const to of ['accepted', 'cooking', 'ready', 'checked', 'packed', 'onway'])
    await team.ask('POST', `food/${code}/stage`, { to, photo });
  await run(call('k27Orders'));
  const steps = (): string[] =>
    [...document.querySelectorAll(`[data-code="${code}"] .k27s .on`)].map(one => one.textContent!);
  // Six stages were passed, but the guest reads them as three steps.
  await vi.waitFor(() => expect(steps()).toEqual(['Paid', 'Being prepared', 'On the way']));
  const { drop_code } = (await guest.ask('GET', `food/${code}`)) as FoodOrder;

  vi.spyOn(navigator.geolocation, 'watchPosition').mockImplementation(found => {
    const coords = { latitude: -2.2945, longitude: 40.9156, accuracy: 8 };
    // The position is reported a moment later, as a browser does it, so the number of the watch
    // has been returned before the first position arrives.
    setTimeout(() => found({ coords } as GeolocationPosition));
    return 1;
  });
  signedIn(await town.as('runner@zandrel.example'));
  await readAccount();
  await run(call('closeSheet'));
  void run(call('v346Jobs'));
  await press('Show the guest where I am');
  const couriers = async () =>
    ((await guest.ask('GET', 'presence')) as LivePresence[]).map(({ role, order }) => [role, order]);
  await vi.waitFor(async () => expect(await couriers()).toEqual([['courier', code]]));
  await press('Delivered — enter the code');
  const handOver = await vi.waitFor(() => document.querySelector<HTMLInputElement>('[name="words"]')!.form!);
  // The code was read by the guest, who tells it to the runner at the door; the runner types it in
  // to prove the hand-over.
  handOver.words.value = drop_code!;
  handOver.requestSubmit();
  // Sharing has to end on both sides: first in the app of the runner, then in what the town tells
  // a newly signed-in session.
  await vi.waitFor(() => expect(QZV.me).toBeNull());
  const runner = await town.as('runner@zandrel.example');
  await vi.waitFor(async () => expect(await runner.ask('GET', 'presence')).toEqual([]));
});

test('whoever is not on the delivery team is not told that they can work', async () => {
  const { town } = await hungry();
  signedIn(await town.as('host@zandrel.example'));
  await run(call('v346Jobs'));
  await vi.waitFor(() => expect(text('foodJ')).toContain('You are not on the delivery team'));
  expect(text('foodJ')).not.toContain('You can work now');
});

test('whoever leaves for the prompt of an extra dish and comes back still reads that it waits for them there', async () => {
  const { town, guest, item } = await hungry();
  const { code } = await brought(guest, item('Chicken biryani').srvId);
  await town.wait(4000);
  // The long beat leaves the payment undecided while the sheet is drawn again. Moving the town on
  // by the same 60,000 further down brings the decision.
  await town.set({ playing: { beat: 60_000 } });
  const extra = { item_id: item('Baobab juice').srvId, qty: 1 };
  const { id } = (await guest.ask('POST', `food/${code}/asks`, extra)) as { id: number };
  await run(call('v346Approve', id, code, 150));
  const sheet = (): string => text('ordS');
  // The prompt may take longer than the second for which waitFor tries by default.
  await vi.waitFor(() => expect(sheet()).toContain('Check your phone'), 10_000);
  // The sheet is drawn again with what has become of the order.
  $('ordS')!.dataset.stands = '';
  await lookAtOrders();
  await run(call('orderRedraw'));
  expect(sheet()).toContain('Check your phone');
  await town.wait(60_000);
  await lookAtOrders();
  await vi.waitFor(() => expect(sheet()).not.toContain('Check your phone'));
  // The payment that was waited for is forgotten once it is decided, or the sheet would go on
  // asking for a look at the phone.
  expect(readTry().payment).toBeUndefined();
});

test('who cooks their first dish is led to their kitchen as soon as it is approved', async () => {
  const { town } = await hungry();
  signedIn(await town.as('kitchen@zandrel.example'));
  await readAccount();
  // The kitchens were read a moment before.
  Object.assign(V346, { k: [], kAt: clock.now() });
  await vi.waitFor(() => expect(foodWork()).toMatchObject({ kitchen: false }));
  await town.change({ title: 'Friday biryani', price: 900 });
  // The list of kitchens was empty and dated as just read, so its age gives no reason to read it
  // again. The way to the kitchen has to open because the changed dish arrives.
  await readItems(true);
  await vi.waitFor(() => expect(foodWork()).toMatchObject({ kitchen: true }));
});

test('of a dish only what its cook has changed is sent, and never a price of nothing', async () => {
  const { town } = await hungry();
  signedIn(await town.as('kitchen@zandrel.example'));
  await run(call('v346Kitchen', 'menu'));
  const dish = await vi.waitFor(() => document.querySelector<HTMLFormElement>('.fo-m')!.elements);
  const price = dish.namedItem('price') as HTMLInputElement;
  // Collects what really left the app, so that a field sent without having been changed would show
  // up.
  const sent = async () =>
    (await town.received()).filter(({ method }) => method === 'PATCH').map(({ body }) => JSON.parse(body!));
  price.value = '';
  price.form!.requestSubmit();
  await vi.waitFor(() => expect(text('foodK')).toContain('Type the price in whole shillings'));
  price.value = '777/-';
  price.form!.requestSubmit();
  // One request for two attempts: the empty price was stopped in the form. "777/-" is read as 777,
  // and besides the mark no other field of the dish goes along.
  await vi.waitFor(async () => expect(await sent()).toEqual([{ price: 777, mark: expect.any(String) }]));
});

test('saving the limits of a kitchen keeps what a colleague has changed, and shows it', async () => {
  const { town } = await hungry();
  const cook = await town.as('kitchen@zandrel.example');
  signedIn(cook);
  await run(call('v346Kitchen', 'limits'));
  const shown = (name: string) => document.querySelector<HTMLInputElement>(`#foodK [name="${name}"]`)!;
  await vi.waitFor(() => expect(shown('villages')).not.toBeNull());
  const { limits } = (await cook.ask('GET', 'kitchen/orders')) as { limits: KitchenLimits };
  // Saved past the app, so the open form still holds the old cap. If saving villages sent that
  // along, the 34 of the colleague would be lost.
  await cook.ask('POST', 'kitchen/limits', { ...limits, day_cap: 34 });
  shown('villages').value = 'Shela';
  shown('villages').form!.requestSubmit();
  // Both values have to stand in the form: 34 from the colleague and the village typed here.
  await vi.waitFor(() => expect([shown('day_cap').value, shown('villages').value]).toEqual(['34', 'Shela']));
});

test('the work of the team stays in sight without signal, until it can be read again', async () => {
  const { town, guest, item } = await hungry();
  await brought(guest, item('Friday biryani').srvId);
  await town.wait(4000);
  signedIn(await town.as('agent@zandrel.example'));
  await run(call('v346Team', 'board'));
  await vi.waitFor(() => expect(text('foodB')).toContain('The blue door'));
  await town.fail({ path: 'team/food', drop: 'before' });
  // The next reading happens half a minute later, with the connection cut, so the board on the
  // screen is older than the failure.
  const later = clock.now() + 30_000;
  vi.spyOn(clock, 'now').mockReturnValue(later);
  await teamLoad();
  // The s flag lets the dot run over line breaks: the notice comes first, and the order read
  // earlier still stands below it.
  expect(text('foodB')).toMatch(/No connection since.*The blue door/s);
  await town.mend();
  await teamLoad();
  expect(text('foodB')).toContain('The blue door');
  expect(text('foodB')).not.toContain('No connection');
});

test('nobody is recorded who has left before the phone gives its microphone', async () => {
  const stop = vi.fn();
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockImplementation(async () => {
    // The tab changes while the phone is still asking for the microphone, so the permission
    // arrives when the guest is already on another page.
    S.tab = 'mimi';
    return { getTracks: () => [{ stop }] } as unknown as MediaStream;
  });
  S.tab = 'foodOrder';
  await v346Rec();
  // The stream is open by then even though nothing will be recorded. Its track has to be stopped,
  // or the microphone would stay on.
  expect(stop).toHaveBeenCalled();
});
