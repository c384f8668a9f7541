/*
 * Checks that people cannot hire themselves, book with themselves or rate a rival in their own
 * trade. Each test reads lists from a fresh town, changes who owns which account and number, and
 * writes them back before the guest asks. The outcome then hangs only on those ties, which the
 * rows of each table vary.
 */
import { expect, test } from 'vitest';
import { townDay } from '../../src/shell/calendar/dates';
import type { Town } from '../store/town';
import { freshTown } from '../testing/fresh-town';

const [MINE, OTHER] = ['254711000111', '254711000222'];

/** A babysitter with a house, each known by her account or only by her number; she or somebody else asks. */
test.each([
  ['her own account', { account: true, phone: OTHER }, 409],
  ['a second account on her number', { account: false, phone: MINE }, 409],
  ['somebody else', { account: false, phone: OTHER }, 200],
])('%s hires her and books with her', async (_, { account, phone }, status) => {
  const { ask, signIn } = freshTown('one person');
  const {
    people,
    hire_workers: workers = [],
    businesses,
    items,
  } = (await ask<Town>('GET test/town?people&hire_workers&businesses&items')).body;
  const { id } = people.find(({ email }) => email === 'guest@zandrel.example')!;
  const item = items.find(({ title }) => title === 'Sunset dhow sail from Shela')!;
  const sitter = workers.find(one => one.status === 'live' && one.service === 'babysitter' && !one.demo)!;
  // The guest gets the number MINE. The sitter and the owner of the sail are then tied to her by
  // account, by that number or not at all; the lists go back whole, so the others in them are
  // kept.
  await ask('POST test/town', {
    people: people.map(one => (one.id === id ? { ...one, phone: MINE } : one)),
    hire_workers: workers.map(one =>
      one === sitter ? { ...one, account: account ? id : undefined, phone, whatsapp: phone } : one,
    ),
    businesses: businesses.map(one =>
      one.id === item.business ? { ...one, owners: account ? [id] : [], phone, whatsapp: phone } : one,
    ),
  });
  const guest = await signIn('guest@zandrel.example');
  const wish = { service: 'babysitter', worker_id: sitter.id, date_from: townDay(9), days: 1, hours: '' };
  // The number typed here belongs to neither side, so a refusal must come from the account that
  // asks and its own number.
  const hires = ask('POST api/hire', { ...wish, place: 'Shela', phone: '0799 000 000' }, guest);
  const order = { item_id: item.id, qty: 1, date_for: townDay(9), phone: '0799 000 000' };
  const books = ask('POST api/orders', order, guest);
  // Hiring and booking keep the same rule, so one status is expected of both.
  expect([(await hires).status, (await books).status]).toEqual([status, status]);
});

test.each([
  ['somebody of the same trade', true, 403],
  ['a guest', false, 200],
])('%s gives stars to a babysitter who came', async (_, isRival, status) => {
  const { ask, signIn } = freshTown('stars for work');
  const { people, hire_workers: workers = [] } = (await ask<Town>('GET test/town?people&hire_workers')).body;
  const { id: person } = people.find(({ email }) => email === 'guest@zandrel.example')!;
  // The first sitter did the work; the second becomes the guest's own entry in the trade when the
  // row asks for a rival.
  const [sitter, other] = workers.filter(one => one.service === 'babysitter');
  const hire = {
    code: 'H1',
    person,
    service: 'babysitter',
    worker: sitter!.id,
    status: 'done',
    phone: OTHER,
  };
  // The hire is the guest's own, done and dated yesterday, in both rows. Only the account on the
  // second sitter differs, so that alone decides between 403 and 200. Should the town have one
  // babysitter, a copy of her under id 1 takes that place.
  await ask('POST test/town', {
    hires: [{ ...hire, date_from: townDay(-1), days: 1, hours: '', made: 0, reply: null }],
    hire_workers: [
      sitter,
      { ...(other ?? sitter), id: 1, phone: MINE, account: isRival ? person : undefined },
    ],
  });
  const review = await ask('POST api/hire/H1/review', { stars: 1 }, await signIn('guest@zandrel.example'));
  expect(review.status).toBe(status);
});
