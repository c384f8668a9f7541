/*
 * Plays through what people do with their accounts by sending requests to a town and comparing the
 * answers and the records left behind. Each test makes its own town, signs people in with `as`,
 * puts records in place with `set` and reads them back with `records`. A refused request comes
 * back as an object with an `error`, so refusals are compared like other answers. Within a test
 * the order counts, since later steps build on what earlier ones changed.
 */
import { expect, test } from 'vitest';
import { townDay } from '../../src/shell/calendar/dates';
import { freshTown } from '../../test/town';
import type { Town } from '../store/town';

/**
 * Looks for a part of the message only, and lets other fields such as `reason` stand beside it.
 */
const error = (text: string) => expect.objectContaining({ error: expect.stringContaining(text) });

test('a claim code opens a business, but nobody’s account', async () => {
  const town = freshTown();
  const visitor = await town.as('visitor@zandrel.example');
  const claim = (phone: string, code = '100001') =>
    visitor.ask('POST', 'auth/claim', { phone, code, password: 'baharini8' });

  // The wrong code comes first, and neither refusal uses up the right one, which still opens the
  // business below.
  expect(await claim('0712345678', '999999')).toEqual(error('not right'));
  // The number of somebody who signs in by code.
  expect(await claim('0700000005')).toEqual(error('has an account already'));

  // The number is typed with a leading 0 and kept with 254 in its place.
  expect(await claim('0712345678')).toMatchObject({ user: { phone: '254712345678', role: 'provider' } });
  // The same code has opened an account by now, so with another number it counts as a wrong one.
  expect(await claim('0712345679')).toEqual(error('not right'));
});

test('the team’s tools stay closed until the second check, where a town asks for it', async () => {
  const town = freshTown();
  await town.set({ two_step: true });
  const admin = await town.as('admin@zandrel.example');
  const approve = () => admin.ask('POST', 'team/users/role', { phone: '0700000001', role: 'agent' });
  // True as long as this session still owes the check; it turns false after the code, though the
  // town goes on asking for it.
  expect(await admin.ask('GET', 'me')).toMatchObject({ two_step: true });
  expect(await approve()).toEqual(error('code from your phone'));

  // The answer carries the code itself, so the test can type it back without a phone.
  const { dev_code: code } = (await admin.ask('POST', 'auth/2fa/send')) as { dev_code: string };
  await admin.ask('POST', 'auth/2fa/verify', { code });
  expect(await admin.ask('GET', 'me')).toMatchObject({ two_step: false });
  expect(await approve()).toMatchObject({ role: 'agent' });
});

test('an account ends once its paid bookings are over, and what it wrote ends with it', async () => {
  const town = freshTown();
  const guest = await town.as('guest@zandrel.example');
  await guest.ask('POST', 'said', { k: 'story:1', body: 'Asante sana' });
  const { name, phone } = guest.user;
  const comes = { name: 'Mama Asha', phone: '254799000222' };
  // Holds the names and numbers of both the guest and whoever comes for them, among words that
  // have to stay.
  const note = {
    id: 1,
    person: 1,
    title: 'New booking',
    body: `Sunset sail · ${name} · +${phone}\n11:00 · ${comes.name} · +${comes.phone}`,
  };
  const end = () => guest.ask('POST', 'me/delete', { confirm: 'DELETE' });
  const order = { code: 'QZ1', person: guest.user.id, comes, item: { id: 0 }, status: 'confirmed' };
  // Without cards no money is left to give up, so tomorrow's booking is the only thing that can
  // hold the guest here.
  await town.set({ qcards: [], orders: [{ ...order, date_for: townDay(1) }] });
  expect(await end()).toEqual(error('finished yet'));
  // Its business need not say that it is over.
  await town.set({ notes: [note], orders: [{ ...order, date_for: townDay(-1) }] });
  expect(await end()).toEqual({});
  const { notes } = (await town.records()) as { notes: { title: string; body: string }[] };
  // Each line loses its name and number: the first keeps `Sunset sail`, the second `11:00`.
  expect(notes.find(({ title }) => title === note.title)?.body).toBe('Sunset sail\n11:00');
  // The sessions went with the account, so the old sign-in opens nothing.
  expect(await guest.ask('GET', 'me')).toEqual(error('Sign in'));
  expect(await guest.ask('GET', 'said?k=story:1')).toMatchObject({ reviews: [] });
});

type Own = Partial<Record<'business' | 'boat', number>>;

const RIDE = { code: 'BT1', from: 'shela', to: 'zandrel-main', made: Date.now() };

// Each row has who signs in, a part of the refusal, and the records that cause it. Those are made
// by a function because the ids are known only once the town exists.
test.each<[string, why: string, holds: (person: number, own: Own) => object]>([
  [
    'captain',
    'Guests have paid',
    (_, { business }) => ({ orders: [{ code: 'QZ1', business, item: { id: 0 }, status: 'paid' }] }),
  ],
  ['guest', 'boat', person => ({ rides: [{ ...RIDE, person, status: 'accepted' }] })],
  ['captain', 'your boat', (_, { boat }) => ({ rides: [{ ...RIDE, boat, status: 'onboard' }] })],
])('a %s on whom others count hears what has to be ended first: %s', async (who, why, holds) => {
  const town = freshTown();
  const person = await town.as(`${who}@zandrel.example`);
  const { id } = person.user;
  const { businesses, boats } = (await town.records()) as Pick<Town, 'businesses' | 'boats'>;
  const own = {
    business: businesses.find(({ owners }) => owners.includes(id))?.id,
    boat: boats.find(({ owner }) => owner === id)?.id,
  };
  // Orders and rides are emptied first, so that only what the row puts in can be the reason.
  await town.set({ orders: [], rides: [], ...holds(id, own) });
  expect(await person.ask('POST', 'me/delete', { confirm: 'DELETE' })).toEqual(error(why));
  // A refusal leaves the account and its session as they were.
  expect(await person.ask('GET', 'me')).toMatchObject({ user: { id: person.user.id } });
});

test('who leaves money behind hears of each sum, and leaves once they have given up all of it', async () => {
  const town = freshTown();
  const { ask, user } = await town.as('guest@zandrel.example');
  const person = user.id;
  // Three sums in three places: 300 on a pass, 700 less 100 on a card, which makes 600, and 900
  // paid for a trip that is still to come.
  await town.set({
    orders: [],
    passes: [{ person, balance: 300, until: 1 }],
    qcards: [{ code: 'MC1', person, tx: [{ amount: 700 }, { amount: -100 }] }],
    places: [{ trip: 1, person, paid: 900 }],
    partner_trips: [{ id: 1, title: 'Pate', starts: '2099-01-01', parts: [] }],
  });
  const gives_up: string[] = [];
  // The list grows by one in each round: nothing given up names 300, then 600 is named, then 900.
  // The fourth request, with all three, goes through.
  for (const sum of ['KES 300', 'KES 600', 'KES 900']) {
    const refused = (await ask('POST', 'me/delete', { confirm: 'DELETE', gives_up })) as { error: string };
    expect(refused).toMatchObject({ reason: 'unspent', error: expect.stringContaining(sum) });
    // The refusal's own words are what has to be sent back.
    gives_up.push(refused.error);
  }
  expect(await ask('POST', 'me/delete', { confirm: 'DELETE', gives_up })).toEqual({});
});

test('who leaves before they have chosen another sail has the money of the one that was called off', async () => {
  const town = freshTown();
  const { ask, user } = await town.as('guest@zandrel.example');
  await ask('GET', 'sails');
  const [sail] = ((await town.records()) as Pick<Town, 'sails'>).sails!;
  const seat = { id: 1, sail: sail!.token, person: user.id, seats: 1, amount: 800, paid: true };
  const phone = '254712345678';
  // The refund is still an offer: the guest has not yet chosen between the money and another sail.
  await town.set({ orders: [], qcards: [], sail_seats: [{ ...seat, phone, refund: 'offer' }] });
  // Goes through with nothing given up, since this money is sent back and not lost.
  expect(await ask('POST', 'me/delete', { confirm: 'DELETE' })).toEqual({});
  const { sent_back, sail_seats } = (await town.records()) as Pick<Town, 'sent_back' | 'sail_seats'>;
  // The number moves to the entry for the money, which needs it, and is emptied on the seat.
  expect([sent_back, sail_seats]).toMatchObject([[{ phone, amount: 800 }], [{ phone: '' }]]);
});

test('the number that has paid for a trip stays until the trip is over, and no longer than the money', async () => {
  const town = freshTown();
  const { ask, user } = await town.as('guest@zandrel.example');
  const phone = '254712345678';
  const trip = { id: 1, title: 'Pate', starts: '2099-01-01', parts: [] };
  const pays = { places: { trip: 1, person: user.id } };
  const prompt = { person: user.id, phone, total: 900, status: 'paid', message: '', steps: [], pays };
  // Two payments that differ only in whether the money has gone back.
  const prompts = [prompt, { ...prompt, returned: true }];
  await town.set({ orders: [], qcards: [], partner_trips: [trip], prompts });
  expect(await ask('POST', 'me/delete', { confirm: 'DELETE' })).toEqual({});
  const numbers = async () =>
    ((await town.records()) as Pick<Town, 'prompts'>).prompts!.map(({ phone }) => phone);
  // The returned one loses its number at once. The other keeps it, as its trip is still ahead.
  expect(await numbers()).toEqual([phone, '']);
  await town.set({ partner_trips: [{ ...trip, starts: '2020-01-01' }] });
  // Time has to pass in the town before the number of a trip that is over is cleared.
  await town.wait(1);
  expect(await numbers()).toEqual(['', '']);
});

test('an email address that was only typed reaches somebody, and is nobody’s way into the account', async () => {
  const town = freshTown();
  const guest = await town.as('guest@zandrel.example');
  expect(await guest.ask('PATCH', 'me', { email: 'nobody' })).toEqual(error('email'));
  // Capitals are typed, small letters are kept.
  expect(await guest.ask('PATCH', 'me', { email: 'Aunt@Zandrel.example' })).toEqual({
    user: { email: 'aunt@zandrel.example' },
  });
  expect(await guest.ask('GET', 'me')).toMatchObject({
    user: { email: 'aunt@zandrel.example', name: 'Amina Yusuf' },
  });
  // The typed address is kept only for reaching the guest, so signing in with it leads to another
  // account.
  expect((await town.as('aunt@zandrel.example')).user.id).not.toBe(guest.user.id);
  expect((await town.as('guest@zandrel.example')).user.id).toBe(guest.user.id);
});

test('a business writes to its subscribers three times a day', async () => {
  const town = freshTown();
  const captain = await town.as('captain@zandrel.example');
  const write = () => captain.ask('POST', 'provider/alert', { text: 'Changu fresh now' });
  await town.set({ catches: [] });
  // Reaches nobody, yet counts as the first of the three.
  expect(await write()).toEqual({ sent: 0 });
  const guest = await town.as('guest@zandrel.example');
  await guest.ask('POST', 'me/alerts', { topic: 'offers', on: true });
  expect(await write()).toEqual({ sent: 1 });
  expect(await guest.ask('GET', 'me/notes')).toMatchObject({
    notes: expect.arrayContaining([
      expect.objectContaining({ body: expect.stringMatching(/^Changu fresh now · \+254\d+$/) }),
    ]),
  });
  await write();
  // The fourth message: one went to nobody, two to the guest.
  expect(await write()).toEqual(error('tomorrow'));
});

test('a business gets no address of the town’s own pages', async () => {
  const guest = await freshTown().as('guest@zandrel.example');
  const business = { name: 'Cargo', category: 'service' };
  // The plain `cargo` is not given out, so the name gets a number behind it.
  expect(await guest.ask('POST', 'provider', business)).toMatchObject({ slug: 'cargo-2' });
});
