/*
 * Checks that money goes back the way it came, and that the books still add up afterwards.
 * fullPurse makes a town whose guest owns points, a pass and a gift, and gives helpers to act in
 * it and to measure it. Each entry of CASES tells how something is paid and ended; one shared test
 * gives back parts, ends the purchase and compares the measures with those from before it. Two
 * further tests cover a sail with several guests and a town whose records have an older shape.
 */
import { expect, test } from 'vitest';
import type { Sail } from '../../../src/boats/sails/types';
import type { BoatRide } from '../../../src/boats/taxi/types';
import type { Split } from '../../../src/market/split/types';
import type { OrderAnswer, Payment } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import type { Me } from '../../../src/server/types';
import { momentOf, townDay, weekdayOf } from '../../../src/shell/calendar/dates';
import type { KeptRide } from '../../boats/taxi/rides';
import type { Entry } from '../../business/ledger/entries';
import { memoryStore } from '../../store/store';
import type { Town } from '../../store/town';
import { openTown } from '../../store/towns';
import { missing, sum, unlisted } from '../../testing/books';
import { freshTown } from '../../testing/fresh-town';
import { wayOf } from './kept-payments';

/**
 * Two phones, so that the sums show which of them got its money back.
 */
const [ONE, OTHER] = ['254711000001', '254722000002'];
/** Boats with fixed times stay ashore at weekends. */
const MONDAY = townDay(7 - weekdayOf(townDay()) + 1);

/** A town with somebody who has points, a pass and a gift. */
async function fullPurse() {
  // The sequence matters: as() finds somebody's session by the place of the name here, and refund
  // takes the fourth, the admin.
  const { ask, signIn } = freshTown('paid');
  const names = ['guest', 'field', 'captain', 'admin'] as const;
  const all = await Promise.all(names.map(name => signIn(`${name}@zandrel.example`)));
  const as =
    (name: (typeof names)[number]) =>
    async <T = object>(road: string, body?: object): Promise<T> => {
      // A refused request fails the test at once. Calls that may be refused, such as refund, go
      // past this helper and look at the status.
      const answer = await ask<T>(road, body, all[names.indexOf(name)]);
      expect(answer.body.error).toBeUndefined();
      return answer.body;
    };
  const guest = as('guest');
  const { id: person } = (await guest<Me>('GET api/me')).user;
  await ask('POST test/town', {
    playing: { mode: 'mock', host: 'silent', captains: 'silent' },
    points: [{ person, delta: 500, reason: 'Booking', ref: '', created_at: '2026-01-01 10:00' }],
  });
  // Bought before anything is measured, so that the pass has a balance which can be spent and
  // restored.
  await guest('POST api/boats/pass/buy', { kind: 'month', amount: 5000, phone: ONE });
  const gift = { amount: 2000, to_name: 'Amina', to_phone: '0700000001', phone: ONE };
  const { voucher } = await as('field')<{ voucher: { code: string } }>('POST api/vouchers', gift);
  return {
    as,
    guest,
    gift: voucher.code,
    /** The team gives so much back. */
    refund: async (code: string, amount: number) =>
      (await ask(`POST api/team/orders/${code}/refund`, { amount, reason: 'Late' }, all[3])).status,
    // Parts of a day are allowed; ride() needs them to reach a certain hour.
    wait: (days: number) => ask('POST test/wait', { ms: days * 86_400_000 }),
    set: async (change: (town: Town) => Partial<Town>) =>
      ask('POST test/town', change((await ask<Town>('GET test/town')).body)),
    order: async (title: string, more: object = {}) => {
      const { id: item_id } = (await ask<{ id: number }>('POST test/item', { title })).body;
      // Paid at once on the first phone unless more says otherwise, since it is spread last.
      const wish = { item_id, qty: 1, phone: ONE, pay_now: true, ...more };
      return (await guest<OrderAnswer>('POST api/orders', wish)).order.code;
    },
    /** What the books lack, what went back by which way, and what can be spent again. */
    async now() {
      const { body: town } = await ask<Town>('GET test/town');
      const entries = (await ask<Entry[]>('GET test/ledger')).body;
      const ways: Record<string, number> = {};
      for (const { phone, amount } of town.sent_back ?? [])
        if ([ONE, OTHER, 'card', 'pass'].includes(phone)) ways[phone] = (ways[phone] ?? 0) + amount;
      // Balances and bonuses of the passes, the guest's points and what is left on the gift: if
      // all are as before, what was spent from them has come back.
      const own = [
        ...town.passes!.map(({ balance, bonus }) => [balance, bonus]),
        sum(town.points, one => (one.person === person ? one.delta : 0)),
        town.vouchers!.find(({ code }) => code === voucher.code)!.balance,
      ];
      // Taken as a pair, to be compared with the same pair from the start and not with an empty
      // result.
      return { lacks: [missing(town, entries), unlisted(town, entries)], ways, own };
    },
  };
}

type Purse = Awaited<ReturnType<typeof fullPurse>>;

/**
 * In the shared test pays gives the code, parts go back next, paysRest follows if there is one,
 * and ends closes the purchase.
 */
interface Case {
  pays(purse: Purse): Promise<string>;
  /** What the team gives back first, in two steps. */
  parts?: number[];
  /** After that. */
  paysRest?(purse: Purse, code: string): Promise<unknown>;
  ends(purse: Purse, code: string): Promise<unknown>;
  /** What they read then, in the answer or in their bell. */
  reads: string;
  /** What has gone back in the end, by each way. */
  ways: Record<string, number>;
}

const DAY = { date_for: townDay(9) };
const called = ({ as }: Purse, code: string) =>
  as('admin')(`POST api/orders/${code}/status`, { status: 'cancelled' });

/**
 * Sends the form of the card page itself, as a browser would, and so passes through cardAnswered.
 * The order must still be unpaid.
 */
async function byCard({ guest }: Purse, code: string): Promise<string> {
  const { redirect_url } = await guest<Payment>(`POST api/orders/${code}/card`, {});
  await fetch(redirect_url!, { method: 'POST', body: new URLSearchParams({ choice: 'pay' }) });
  return code;
}

/**
 * Gives a function, so that a case can name the phone now and the purse and code come later.
 */
const restBy = (phone: string) => (purse: Purse, code: string) =>
  purse.guest(`POST api/orders/${code}/rest`, { phone });

const chest = (purse: Purse, more?: object) =>
  purse.order('Carved chest with brass studs', { custom: 'Our initials', ...more });

async function ride({ guest, wait }: Purse, pay: 'pass' | 'mpesa'): Promise<string> {
  // By night it costs more.
  await wait((momentOf(`${townDay(1)} 10:00`) - Date.now()) / 86_400_000);
  // The wait above has brought the town to ten in the morning of the next day: from 22:00 that
  // would be 0.5 days.
  const way = { from: 'shela', to: 'zandrel-main', class: 'speed', kind: 'private', seats: 1, pay };
  const { code } = await guest<BoatRide>('POST api/boats/rides', way);
  if (pay === 'mpesa') await guest(`POST api/boats/rides/${code}/pay`, { pay, phone: ONE });
  return code;
}

/**
 * Gives the token of the sail, which the refund takes where others have an order code.
 */
async function sail({ guest }: Purse, seats: number): Promise<string> {
  const wish = { kind: 'sunset', day: townDay(9), at: '16:30', jetty: 'Shela jetty', mode: 'shared' };
  const { token } = await guest<Sail>('POST api/sails', wish);
  await guest('POST api/sails/pay', { lines: [{ token, seats, care: 0 }], phone: ONE });
  return token;
}

/** As an older version has kept it. */
const older = ({ from_pass, ...ride }: KeptRide) => ({ ...ride, bonus: from_pass?.bonus });

const cancelled = ({ guest }: Purse, code: string) => guest(`POST api/boats/rides/${code}/cancel`, {});

/**
 * One wish serves both kinds of trip, and more adds what only one of them needs. The code is read
 * afterwards from the guest's own place on the trip.
 */
async function joined({ guest }: Purse, road: string, more: object): Promise<string> {
  const wish = { party: 1, people: 1, kind: 'friends', private: [], needs: '', group: '', phone: ONE };
  await guest(`POST api/${road}/join`, { ...wish, ...more });
  return (await guest<{ mine: { code: string } }>(`GET api/${road}`)).mine.code;
}

const CASES: Record<string, Case> = {
  'a booking paid on one phone': {
    // The team gives back 200 and 300 first, so 2,000 of the 2,500 is left when the booking is
    // cancelled.
    pays: purse => purse.order('Sunset dhow sail from Shela', DAY),
    ends: called,
    reads: 'KES 200 + KES 300 + KES 2,000 goes back to you',
    ways: { [ONE]: 2500 },
  },
  'one paid by points, a gift and a phone': {
    // Two places cost 5,000: 500 in points, 2,000 from the gift and 2,500 from the phone. The
    // early parts come out of the phone's money, so points and gift return whole.
    pays: purse =>
      purse.order('Sunset dhow sail from Shela', { ...DAY, qty: 2, use_points: 500, voucher: purse.gift }),
    ends: called,
    reads:
      'KES 200 + KES 300 + KES 2,000 goes back to you · KES 500 in points can be used again · KES 2,000 is on your gift again',
    ways: { [ONE]: 2500 },
  },
  'shopping that is brought': {
    async pays(purse) {
      // Left unpaid here, because the next request pays for the honey and its delivery together:
      // 1,350, of which 850 remains after the two parts.
      const code = await purse.order('Mangrove honey', { pay_now: false });
      const drop = { kind: 'room', text: 'Blue room', area: 'Shela', mode: 'direct' };
      await purse.guest('POST api/shop/pay', { codes: [code], deliver: [code], drop, phone: ONE });
      return code;
    },
    ends: called,
    reads: 'KES 200 + KES 300 + KES 850 goes back to you',
    // The way to the door with it.
    ways: { [ONE]: 1350 },
  },
  'a deposit from one phone, and the rest from another': {
    pays: chest,
    paysRest: restBy(OTHER),
    ends: called,
    reads: 'KES 200 + KES 300 + KES 28,000 goes back to you',
    ways: { [ONE]: 11_400, [OTHER]: 17_100 },
  },
  'a deposit by card, and the rest from a phone': {
    // The early 500 comes off the deposit, so the card gets 11,400 in all and the phone its
    // 17,100. The guest reads 200 + 300 + 28,000 = 28,500.
    pays: async purse => byCard(purse, await chest(purse, { pay_now: false })),
    paysRest: restBy(OTHER),
    ends: called,
    reads: 'KES 200 + KES 300 + KES 28,000 goes back to you',
    ways: { card: 11_400, [OTHER]: 17_100 },
  },
  'a booking that two friends share': {
    // The index picks both the account and the phone, so each share comes from a different person
    // and number.
    async pays(purse) {
      const code = await purse.order('Fort Lane House', { ...DAY, qty: 2, pay_now: false });
      const people = [{ name: 'Lena', phone: '' }];
      const { shares } = await purse.guest<Split>(`POST api/orders/${code}/split`, { people });
      for (const [at, { token }] of shares.entries())
        await purse.as(at ? 'field' : 'guest')(`POST api/split/${token}/pay`, { phone: [ONE, OTHER][at] });
      return code;
    },
    ends: called,
    reads: 'Everybody gets back what they paid',
    ways: { [ONE]: 9500, [OTHER]: 9500 },
  },
  'a ride paid on a phone': {
    pays: purse => ride(purse, 'mpesa'),
    ends: cancelled,
    reads: 'KES 1,000 goes back to you',
    ways: { [ONE]: 1500 },
  },
  'a ride paid by a pass': {
    pays: purse => ride(purse, 'pass'),
    ends: cancelled,
    reads: 'KES 1,000 is back on your Boat Pass',
    ways: { pass: 1500 },
  },
  'seats on a timed boat': {
    // Two seats cost 200 in all, less than the usual parts together. Hence 40 and 60, which leave
    // 100 for the end.
    async pays({ guest }) {
      const wish = { date: MONDAY, seats: 2, pay: 'pass' };
      return (await guest<{ code: string }>('POST api/boats/runs/1/book', wish)).code;
    },
    parts: [40, 60],
    async ends({ as, wait }) {
      // Both texts are plain days, read as midnight UTC, so the difference is a whole number of
      // days.
      await wait((Date.parse(MONDAY) - Date.parse(townDay())) / 86_400_000);
      await as('captain')('POST api/boats/runs/1/depart', { status: 'off' });
    },
    reads: 'KES 100 is back on your Boat Pass',
    ways: { pass: 200 },
  },
  'seats on a shared sail': {
    pays: purse => sail(purse, 2),
    ends: ({ guest }, token) => guest(`POST api/sails/${token}/giveup`, {}),
    reads: 'KES 2,500 comes back to 0711000001',
    ways: { [ONE]: 3000 },
  },
  'a deposit for a group trip, and its rest from another phone': {
    // The deposit of 11,550 and the rest of 26,950 make 38,500, and each phone must get back its
    // own part.
    pays: purse => joined(purse, 'trips/festival-from-nairobi', { pay: 'deposit' }),
    paysRest: ({ guest }) => guest('POST api/trips/festival-from-nairobi/rest', { phone: OTHER }),
    ends: ({ wait }) => wait(40),
    reads: 'Your trip did not fill: your money goes back to you',
    ways: { [ONE]: 11_550, [OTHER]: 26_950 },
  },
  'a trip of several businesses': {
    async pays(purse) {
      const code = await joined(purse, 'shared-trips/islands-together', {});
      // With 99 people needed the trip cannot fill, so its money has to go back once the wait is
      // over.
      await purse.set(({ partner_trips }) => ({
        partner_trips: partner_trips!.map(one => ({ ...one, min: 99 })),
      }));
      return code;
    },
    ends: ({ wait }) => wait(40),
    reads: 'Your trip did not fill: your money goes back to you',
    ways: { [ONE]: 12_600 },
  },
};

test.each(Object.entries(CASES))(
  '%s: parts of it go back, then the rest and no more, each sum as it came, and the books add up',
  async (_, { pays, parts = [200, 300], paysRest, ends, reads, ways }) => {
    const purse = await fullPurse();
    // Measured after the pass and the gift were bought, so only what the case itself does can make
    // a difference.
    const before = await purse.now();
    const code = await pays(purse);
    for (const amount of parts) expect(await purse.refund(code, amount)).toBe(200);
    // Checked between the steps too: a partial return must not leave a gap that the final one
    // would hide.
    expect((await purse.now()).lacks).toEqual(before.lacks);
    // Comes after the parts, so the rest is paid on a purchase of which some money has gone back
    // already.
    await paysRest?.(purse, code);
    const answer = await ends(purse, code);
    // The books and what the guest owns must be as at the start; only the sums that went back may
    // differ.
    expect(await purse.now()).toEqual({ ...before, ways });
    const { notes } = await purse.guest<{ notes: ServerNote[] }>('GET api/me/notes');
    expect(JSON.stringify([answer, notes])).toContain(reads);
    // All has gone back by now, so even one shilling more must be refused.
    expect(await purse.refund(code, 1)).not.toBe(200);
  },
);

// Three guests with a seat each share 100 shillings: 33 each makes 99, and the last one must not
// be lost. All three paid from one phone, so the sum shows under one number.
test('what goes back of a sail is divided among its guests to the last shilling', async () => {
  const purse = await fullPurse();
  const token = await sail(purse, 1);
  for (const who of ['field', 'captain'] as const)
    await purse.as(who)('POST api/sails/pay', { lines: [{ token, seats: 1, care: 0 }], phone: ONE });
  expect(await purse.refund(token, 100)).toBe(200);
  expect((await purse.now()).ways).toEqual({ [ONE]: 100 });
});

test('a town of an older version gives the same back', async () => {
  const purse = await fullPurse();
  const before = await purse.now();
  const code = await ride(purse, 'pass');
  const unpaid = { ...DAY, pay_now: false };
  const booking = await byCard(purse, await purse.order('Sunset dhow sail from Shela', unpaid));
  // Rewrites the kept data into the older shape, with the way to pay as one text, and lets
  // openTown read it as if from a file. What it makes of that replaces the running town.
  await purse.set(town => {
    const payments = town.payments.map(one => ({ ...one, by: wayOf(one.by) }));
    const text = JSON.stringify({ ...town, rides: town.rides!.map(older), payments });
    return openTown({ ...memoryStore(), read: () => text }, '').town;
  });
  await cancelled(purse, code);
  await called(purse, booking);
  const { own, ways } = await purse.now();
  // The pass gets its 1,500 and the card its 2,500, although neither was ended before the records
  // were read anew.
  expect([own, ways]).toEqual([before.own, { pass: 1500, card: 2500 }]);
});
