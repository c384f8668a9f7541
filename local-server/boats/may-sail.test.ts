/*
 * Books a trip in a fresh town, then swaps the papers of its boat and captain and tries to book
 * again in two ways: as an order and as a paid seat on a shared sail. Both must go through or be
 * refused together, while the first booking stays paid. That booking has to come before the swap,
 * and the town is read in between so that its lists can be changed and sent back.
 */
import { expect, test } from 'vitest';
import type { SailPaid } from '../../src/boats/sails/types';
import type { Order, OrderAnswer } from '../../src/market/types';
import { townDay } from '../../src/shell/calendar/dates';
import type { KeptPaper } from '../server/papers';
import type { Town } from '../store/town';
import { freshTown } from '../testing/fresh-town';

const phone = '0712345678';
/**
 * The status is still ok here: the date alone, a day before today, makes this paper run out.
 */
const old = { expires: townDay(-1), status: 'ok' } as KeptPaper;
const good = { ...old, expires: townDay(90) };
/**
 * A renewal dated 90 days ahead that still waits, on top of a paper that ran out yesterday: the
 * later date must not count yet.
 */
const sent: KeptPaper = { ...good, status: 'waiting', renews: old };

test.each<[what: string, boat: KeptPaper, captain: KeptPaper, takes: boolean]>([
  ['whose papers all count', good, good, true],
  ['whose registration has run out', old, good, false],
  ['whose new registration is not checked yet', sent, good, false],
  ['whose captain has no licence any more', good, old, false],
])('a boat %s takes new guests, or says why not; who has booked before sails', async (_, ...now) => {
  const [registration, licence, takes] = now;
  const { ask, signIn } = freshTown('may-sail');
  const guest = await signIn('guest@zandrel.example');
  const title = 'Sunset dhow sail from Shela';
  const { id: item_id } = (await ask<{ id: number }>('POST test/item', { title })).body;
  const order = async (ahead: number) => {
    const wish = { item_id, qty: 1, date_for: townDay(ahead), pay_now: true, phone };
    return (await ask<OrderAnswer>('POST api/orders', wish, guest)).body;
  };
  await ask('POST test/town', { playing: { mode: 'mock', host: 'silent', office: 'silent' } });
  const before = (await order(8)).order;

  const {
    boats,
    sailors,
    items,
    sails = [],
  } = (await ask<Town>('GET test/town?boats&sailors&items&sails')).body;
  const { boat_id, business } = items.find(({ id }) => id === item_id)!;
  const boat = boats.find(({ id }) => id === boat_id)!;
  const shared = sails.find(({ day, mode, sample }) => day > townDay() && mode === 'shared' && !sample)!;
  const { token } = shared;
  // The whole list of papers is replaced, so no other paper of the boat or its captain can decide
  // the case. The shared sail gets the same boat and business, or paying a seat on it would not
  // test these papers.
  await ask('POST test/town', {
    boats: boats.map(one =>
      one === boat ? { ...one, papers: [{ ...registration, kind: 'boat_reg' }] } : one,
    ),
    sailors: sailors.map(one =>
      one.id === boat.captain ? { ...one, papers: [{ ...licence, kind: 'licence' }] } : one,
    ),
    sails: sails.map(one => (one === shared ? { ...one, captain: business, boat: boat_id } : one)),
  });
  const seat = { lines: [{ token, seats: 1, care: 0 }], phone };
  const why = [(await order(9)).error, (await ask<SailPaid>('POST api/sails/pay', seat, guest)).body.error];
  expect(why).toEqual(
    takes
      ? [undefined, undefined]
      : [
          'The papers of its boat have run out: until it has new ones it takes no new guests',
          expect.stringContaining('This sail takes nobody else'),
        ],
  );
  // Read after the swap: the order from before must still be paid and not unsure, even in the
  // three cases that refuse new guests.
  const { status, unsure } = (await ask<Order>(`GET api/orders/${before.code}`, undefined, guest)).body;
  expect([status, unsure]).toEqual(['paid', undefined]);
});
