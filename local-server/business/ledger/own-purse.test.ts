/*
 * Checks that a business gives a booking back by itself when its balance covers what it was sent
 * for it, while the team can do so regardless. paidOut writes a town in which 4,500 has already
 * been sent for a booking of 5,000, then returns the two ways to give it back and a reader of what
 * is to be sent to guests.
 */
import { expect, test } from 'vitest';
import type { SailRefunds } from '../../../src/boats/sails/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

const NAME = 'Salim & Brothers';

/** A business has had its 4,500 of a sail for 5,000, and has earned so much more since. */
async function paidOut(since: number) {
  const { ask, signIn } = freshTown('own purse');
  const { people, businesses, items } = (await ask<Town>('GET test/town?people&businesses&items')).body;
  const { id: business } = businesses.find(({ name }) => name === NAME)!;
  const item = items.find(one => one.business === business)!;
  const person = people.find(({ email }) => email === 'guest@zandrel.example')!.id;
  // Both bookings are paid, two days past and not held, so their money counts in the balance at
  // once.
  const order = (code: string, amount: number) => ({
    ...{ code, status: 'confirmed', item: { id: item.id, title: item.title }, qty: 1, amount, note: '' },
    ...{ person, business, made: 0, paid_at: 1, date_for: townDay(-2), held: 0, phone: '254712345678' },
  });
  // The lists are replaced whole, so the balance comes from these bookings and this payout, and
  // the refunds read later from the test's own steps.
  await ask('POST test/town', {
    orders: [order('QZHAD', 5000), ...(since ? [order('QZNEXT', since)] : [])],
    sails: [],
    sail_seats: [],
    sent_back: [],
    paid_out: [{ to: `business ${business}`, amount: 4500, at: 2, of: { QZHAD: 4500 } }],
  });
  const [captain, admin] = await Promise.all(
    ['captain', 'admin'].map(name => signIn(`${name}@zandrel.example`)),
  );
  return {
    back: async () =>
      (await ask('POST api/orders/QZHAD/status', { status: 'cancelled' }, captain)).status === 200,
    teamBack: () =>
      ask('POST api/team/orders/QZHAD/refund', { amount: 5000, reason: 'Nobody sailed' }, admin),
    toSend: async () =>
      (await ask<SailRefunds>('GET api/admin/sails/refunds', undefined, admin)).body.refunds.map(
        ({ amount, had }) => [amount, had],
      ),
  };
}

// A further 5,000 brings 4,500, just what was sent; 4,999 brings less, and the business is
// refused.
test.each([
  [0, false],
  [4999, false],
  [5000, true],
])(
  'a business that was paid for a booking, and has earned %i since, gives it back by itself: %s',
  async (since, gives) => {
    const { back, toSend } = await paidOut(since);
    expect(await back()).toBe(gives);
    // A refusal leaves no sum to send. Otherwise the balance falls from 4,500 to 0, so nothing is
    // lacking.
    expect(await toSend()).toEqual(gives ? [[5000, { name: NAME, lacks: 0 }]] : []);
  },
);

test('whoever sends money back reads who has had it, and what they have to give first', async () => {
  const { teamBack, toSend } = await paidOut(1000);
  expect((await teamBack()).status).toBe(200);
  // The 1,000 earned since brings 900, and 4,500 was sent for what is no longer earned, so 3,600
  // is lacking.
  expect(await toSend()).toEqual([[5000, { name: NAME, lacks: 3600 }]]);
});
