/*
 * Checks the way from a trip plan into the cart and back, by changing the plan, calling
 * planIntoCart or v30PlanFromCart, and comparing V30.cart, the toast or the rendered step with
 * what a guest should find. Plan, cart, catalogue and page are shared module state, so beforeEach
 * sets them anew and each test then changes only what it needs. Most tests book more than once,
 * because the keys that the plan keeps from one run decide which cart lines the next run may
 * replace.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { readPage } from '../../../test/frame';
import { packed, unpacked } from '../../market/cart/shared-cart';
import { orderOf } from '../../market/checkout/line-order';
import * as marketOperations from '../../market/operations';
import type { Order } from '../../market/types';
import { DB } from '../../places/catalogue/db';
import { noteOf } from '../../places/orders/booking-note';
import { keepOrders } from '../../places/orders/my-orders';
import { readOwnCart, V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { townMoment } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { addOperations } from '../../shell/operations-table';
import { intoCart } from '../into-cart';
import * as operations from '../operations';
import { reviewStep } from '../steps/review';
import { planIntoCart, v30PlanFromCart } from './book';
import { changePlan, thePlan, v30PlanNew } from './plan';
import { replacing } from './replace';
import type { TripDay } from './types';

/**
 * The server id is the length of the name, so "dinner" is 6 and "ferry" is 5; the cart line and
 * the paid order written by hand below rely on that. "walk" and "sail" share 4.
 */
const thing = (id: string, cat: string, price: number, unit = ''): CatalogueItem =>
  ({ id, srvId: id.length, name: id, desc: '', cat, unit, price, area: '' }) as CatalogueItem;

/**
 * The first id becomes the morning and the second the evening. Only the evening is private and has
 * a note, so "Private, please · 12 people" in a cart line shows that it came from there.
 */
const day = (date: string, ...ids: string[]): TripDay => ({
  date,
  slots: { morning: { id: ids[0]! }, evening: { id: ids[1]!, priv: true, note: '12 people' } },
  ev: [],
});

/**
 * Reads V30.cart afresh at each call, since planIntoCart puts a new array there. The last entry is
 * the composed text of noteOf, with people, hour and check-out, not the bare note of the line.
 */
const cart = (): unknown[] => V30.cart.map(line => [line.id, line.qty, line.date, noteOf(line)]);

beforeEach(() => {
  // The clock stands early on the day most plans begin, so none of their parts has passed,
  // whatever the real date is.
  vi.spyOn(clock, 'now').mockReturnValue(townMoment('2026-12-24', '06:00'));
  localStorage.clear();
  readPage();
  // Steps are run by name through the operations table, such as v30Step at the end of
  // v30PlanFromCart, so both sets have to be registered before a test.
  addOperations(marketOperations);
  addOperations(operations);
  DB.items = [
    thing('villa', 'stay', 5000, 'night'),
    thing('walk', 'experience', 0, 'person'),
    thing('dinner', 'experience', 2000, 'person'),
    thing('sail', 'experience', 9000, 'boat'),
  ];
  V30.cart = [];
  v30PlanNew();
});

test('a plan that goes into the cart again is there once, as it is now', async () => {
  changePlan(plan =>
    Object.assign(plan, {
      kids: 1,
      from: '2026-12-24',
      to: '2026-12-27',
      stay: { id: 'villa' },
      days: [day('2026-12-24', 'walk', 'dinner')],
    }),
  );
  await planIntoCart();
  // The two threes differ in origin: the villa is sold by the night, and the 24th to the 27th are
  // three nights, while the dinner is sold by the person, for three people.
  const villa = ['villa', 3, '2026-12-24', '3 people · check-out 2026-12-27'];
  const dinner = ['dinner', 3, '2026-12-24', '3 people · Private, please · 12 people'];
  // What was typed stays as it is when the app is opened again.
  readOwnCart();
  expect(cart()).toEqual([villa, dinner]);
  // The walk costs 0, which counts as having no price yet, so it is named here instead of becoming
  // a cart line.
  expect(document.querySelector('#toast')).toHaveTextContent('Still to ask for: walk');

  await planIntoCart();
  expect(cart()).toEqual([villa, dinner]);
  // Now the dinner has left the plan and the day has moved. Its line still goes, because
  // plan.inCart holds its key. The sail is priced by the boat, so its quantity is 1 though three
  // people come.
  changePlan(plan => {
    plan.days = [day('2026-12-25', 'walk', 'sail')];
  });
  await planIntoCart();
  expect(cart()).toEqual([villa, ['sail', 1, '2026-12-25', '3 people · Private, please · 12 people']]);
});

test('a plan with a meal says that its kitchen has to be asked when somebody cannot eat all', () => {
  changePlan(plan =>
    Object.assign(plan, { from: '2026-12-24', days: [day('2026-12-24', 'walk', 'dinner')] }),
  );
  expect(`${reviewStep(thePlan()!)}`).not.toContain('Ask the kitchen');
  changePlan(plan => Object.assign(plan, { needs: { notes: 'No peanuts' } }));
  expect(`${reviewStep(thePlan()!)}`).toContain('Ask the kitchen');
});

test('what guests need reaches those who look after them, and no friend with the same cart', async () => {
  changePlan(plan =>
    Object.assign(plan, {
      from: '2026-12-24',
      days: [day('2026-12-24', 'walk', 'dinner')],
      needs: { halal: true, notes: 'No peanuts' },
      more: 'A cake',
      extras: ['cook'],
    }),
  );
  // The walk has no price, so the dinner is the only line. A plan with extras also starts a
  // message to the team that planIntoCart does not wait for, which is why the toast is polled
  // further down.
  await planIntoCart();
  const [line] = V30.cart;
  const { note } = orderOf()({ line: line!, item: DB.items[2]!, at: 0 });
  expect(note).toContain('Halal food · No peanuts · A cake');
  // The needs lie in a field of their own on the line, so the order can add them to its note while
  // the cart packed for friends leaves them out.
  expect(unpacked(packed([line!], 'Ali'))!.lines[0]!.note).not.toContain('peanuts');
  // Without signal the team has heard nothing of the cook, and nobody is told otherwise.
  await expect
    .poll(() => document.querySelector('#toast'))
    .toHaveTextContent('The team has not heard of your extras yet');
});

test('what lies in the cart for more people, at an hour that was chosen, stays so', async () => {
  // This line was put there by hand, not by the plan: five people, an hour and a note. The plan
  // wants the same dinner on the same day with its own note, and none of that may overwrite what
  // the guest chose.
  V30.cart = [
    { id: 'dinner', sid: 6, qty: 5, people: 5, date: '2026-12-24', time: '19:00', note: 'By the window' },
  ];
  changePlan(plan =>
    Object.assign(plan, { from: '2026-12-24', days: [day('2026-12-24', 'walk', 'dinner')] }),
  );
  await planIntoCart();
  expect(cart()).toEqual([['dinner', 5, '2026-12-24', 'Time 19:00 · 5 people · By the window']]);
});

test('what a plan has in the cart goes along to its new hour', async () => {
  const sailAt = (time: string) => [{ item: DB.items[3]!, party: { people: 2, date: '2026-12-24' }, time }];
  const { keys } = await intoCart(sailAt('08:00'));
  // The keys of the first call name the 08:00 line as the plan's own, so the second call takes it
  // out while adding the one at 10:00.
  await intoCart(sailAt('10:00'), keys);
  expect(V30.cart.map(({ time }) => time)).toEqual(['10:00']);
});

test('two boats of a day are two in the cart, also the second time; the one that is paid is not sold again', async () => {
  DB.items = [thing('ferry', 'transport', 2000, 'boat')];
  const date = '2026-12-24';
  const slots = { morning: { id: 'ferry', time: '09:00' }, evening: { id: 'ferry', time: '17:00' } };
  changePlan(plan => Object.assign(plan, { from: date, days: [{ date, slots, ev: [] }] }));
  const hours = async (): Promise<unknown> => {
    await planIntoCart();
    return V30.cart.map(({ time }) => time);
  };
  // The entries are awaited one after the other, so the second booking starts from the cart and
  // the keys that the first one left.
  expect([await hours(), await hours()]).toEqual([
    ['09:00', '17:00'],
    ['09:00', '17:00'],
  ]);
  V30.cart = [];
  // The paid order says 09:15 and the plan 09:00, yet they count as the same trip. Item 5 is the
  // ferry by its server id, so only the boat at 17:00 is left to buy.
  keepOrders([{ code: 'A', date_for: date, time: '09:15', status: 'paid', item: { id: 5 } } as Order]);
  expect(await hours()).toEqual(['17:00']);
  // beforeEach does not call keepOrders, so the paid ferry is taken away here, before the next
  // test plans one for the same day.
  keepOrders([]);
});

test('out and home by one ferry without hours are two ways in the cart, and one that is no longer planned leaves it', async () => {
  DB.items = [thing('ferry', 'transport', 700, 'boat')];
  const date = '2026-12-24';
  const inCart = async (...parts: string[]): Promise<number> => {
    const slots = Object.fromEntries(parts.map(part => [part, { id: 'ferry' }]));
    changePlan(plan => Object.assign(plan, { from: date, days: [{ date, slots, ev: [] }] }));
    await planIntoCart();
    return V30.cart.length;
  };
  expect([await inCart('morning', 'evening'), await inCart('morning', 'evening')]).toEqual([2, 2]);
  // An hour chosen in the cart afterwards must not cut the line off from the plan: it still has to
  // be found as the way home, and to leave once nothing is planned.
  V30.cart[1]!.time = '17:00';
  expect([await inCart('evening'), await inCart()]).toEqual([1, 0]);
});

test('another plan for the same day takes the place of the first in the cart', async () => {
  const planned = (id: string): void =>
    void changePlan(plan => {
      Object.assign(plan, { from: '2026-12-24', days: [day('2026-12-24', id, id)] });
    });
  planned('dinner');
  await planIntoCart();
  // The dinner belongs to the plan that is given up here. planIntoCart takes out lines of an
  // earlier plan through cartBefore, and only for dates that the new plan covers; both plans are
  // for the 24th.
  await replacing(
    () => void v30PlanNew(),
    () => {},
  );
  planned('sail');
  await planIntoCart();
  expect(V30.cart.map(({ id }) => id)).toEqual(['sail']);
});

test('what lay in the cart is planned and stays one line of it; what finds no place stays as it was', async () => {
  const line = { tick: true, note: '', qty: 2 };
  V30.cart = [
    { id: 'dinner', date: '', ...line },
    { id: 'sail', date: '2026-12-30', ...line },
  ];
  // Morning and afternoon are taken by text, so the evening is the only free place for the dinner,
  // which has no date. The sail is for the 30th, a day this plan does not have.
  changePlan(plan => {
    plan.from = '2026-12-24';
    plan.days = [
      { date: '2026-12-24', slots: { morning: { text: 'Sleep' }, afternoon: { text: 'Read' } }, ev: [] },
    ];
  });
  v30PlanFromCart();
  expect(thePlan()!.days[0]!.slots.evening).toEqual({ id: 'dinner' });
  // v30PlanFromCart starts the next step without waiting for it, so the page may show it a moment
  // later.
  await vi.waitFor(() => expect(document.querySelector('#v-plan')).toHaveTextContent('When are you coming?'));
  await planIntoCart();
  // The undated dinner is replaced by a dated line, not joined by one, because its key was kept in
  // plan.wished. The new line comes last, so the untouched sail now stands first.
  expect(cart()).toEqual([
    ['sail', 2, '2026-12-30', ''],
    ['dinner', 2, '2026-12-24', '2 people'],
  ]);
});
