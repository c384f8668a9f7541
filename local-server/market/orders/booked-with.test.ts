/*
 * Checks what becomes of the rest of an occasion when one part of it is cancelled. The bookings
 * are for tomorrow, when the rule alone gives nothing back, so money that does come back shows
 * that the orders were seen as belonging together. It matters who cancels: a seller's side frees
 * the rest, a guest's own wish does not.
 */
import { expect, test } from 'vitest';
import type { Bundle, BundleBooked } from '../../../src/market/offers/types';
import type { Order, OrderAnswer } from '../../../src/market/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/** So near that by its rule nothing comes back. */
const EVE = townDay(1);

async function eve() {
  const { ask, signIn } = freshTown('together');
  await ask('POST test/town', { playing: { host: 'silent', mode: 'mock' } });
  const [guest, admin] = [await signIn('guest@zandrel.example'), await signIn('admin@zandrel.example')];
  const { items } = (await ask<Town>('GET test/town?items')).body;
  const book = async ([title, facts, qty = 1]: readonly [string, object?, number?]) => {
    const item_id = items.find(item => item.title === title)!.id;
    const wish = { item_id, qty, date_for: EVE, facts, phone: '0712345678', pay_now: true };
    return (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order.code;
  };
  const read = async (code: string) => (await ask<Order>(`GET api/orders/${code}`, undefined, guest)).body;
  // The admin cancels unless another is named, so by default the order ends without its guest's
  // wish.
  const off = (code: string, who = admin) =>
    ask<Order>(`POST api/orders/${code}/status`, { status: 'cancelled' }, who);
  // Reads the notes of the whole town and keeps those that `breaks` and `forgotten` send.
  const told = async () => {
    const { notes = [] } = (await ask<Town>('GET test/town?notes')).body;
    return notes.filter(({ title }) => title === 'Do you still want this?').map(({ link }) => link);
  };
  return { ask, guest, book, read, off, told };
}

/**
 * `sameLanding` compares `lands` and the day, so boat and porter may have different times of their
 * own.
 */
const LANDING = { flight: 'F540', lands: '14:30' };
const SUITE = ['Zandrel House: Harbour Suite', {}, 3] as const;

test.each([
  ['the other room of a family', SUITE, ['Zandrel House: Roof Room', {}, 3]],
  [
    'the porter who waits for a boat',
    ['Airport speedboat', { ...LANDING, time: '15:00' }],
    ['Porter from the jetty', { ...LANDING, time: '15:30', place: 'the airport boat' }],
  ],
] as const)(
  'on the eve a guest gives back %s, whole, when its seller has called the first off',
  async (_, first, second) => {
    const { book, read, off, told, guest } = await eve();
    // The third booking is the control: same guest, same day, but no part of the occasion.
    const [one, other, else_] = [await book(first), await book(second), await book(['Two Lanes Banda'])];
    expect((await read(other)).comes_back).toBeUndefined();
    await off(one);
    const { amount, comes_back, part_off } = await read(other);
    // `chooseUntil` gives a day, or less if the order begins sooner. Called off at 10:00 today, a
    // porter for 15:30 tomorrow can be given back until 10:00 tomorrow; called off at 16:00, until
    // 15:30.
    expect([comes_back, part_off?.why, await told()]).toEqual([
      amount,
      `${first[0]} is off`,
      [`?order=${other}`],
    ]);
    expect((await read(else_)).comes_back).toBeUndefined();
    expect((await off(other, guest)).body.refunded).toBe(amount);
  },
);

test('whoever was to come to a house that is off can be given back, too', async () => {
  const { book, read, off } = await eve();
  const house = await book(SUITE);
  // No flight is given here; the porter names the suite as the place.
  const porter = await book(['Porter from the jetty', { time: '15:30', place: SUITE[0] }]);
  await off(house);
  expect(await read(porter)).toMatchObject({ where: { at: 'asked' }, comes_back: 300 });
});

test('a package that its seller breaks costs its guest nothing, and a guest who breaks it pays its discount', async () => {
  const { ask, guest, read, off } = await eve();
  const [bundle] = (await ask<Bundle[]>('GET api/bundles')).body;
  const book = async (date_for: string) => {
    const wish = { date_for, place: 'The blue door', times: {} };
    const { orders } = (await ask<BundleBooked>(`POST api/bundles/${bundle!.id}/book`, wish, guest)).body;
    return orders as [string, string, string];
  };
  // `breaks` deletes `alone` from what is left, so the dinner comes back whole, without the
  // discount being held back.
  const [sail, dinner] = await book(EVE);
  await off(sail);
  const { amount } = await read(dinner);
  expect((await off(dinner, guest)).body.refunded).toBe(amount);

  // Nine days ahead the guest cancels a part themselves: they get less than they paid, and the
  // meal is not marked as broken.
  const [later, meal] = await book(townDay(9));
  const own = await read(later);
  expect((await off(later, guest)).body.refunded).toBeLessThan(own.amount);
  expect((await read(meal)).part_off).toBeUndefined();
});
