/*
 * Plays through requests that nobody answers, and call-outs that are taken, called off or given
 * up. Each test starts from silentTown, acts through the routes as guest or staff, and then reads
 * the notes each of them got. The first test lets time pass until the request ends by itself; the
 * second moves it along by hand.
 */
import { expect, test } from 'vitest';
import type { Order } from '../../src/market/types';
import type { ServerNote } from '../../src/me/types';
import { townDay } from '../../src/shell/calendar/dates';
import type { TownToday } from '../../src/staff/reports/types';
import { freshTown } from '../testing/fresh-town';
import type { Town } from './town';

const HOUR = 3_600_000;

/**
 * Hosts and captains are set to silent, so that a request stays open until the test itself acts.
 * The helpers it returns all work on this one town; notes reads the guest's unless told otherwise.
 */
async function silentTown() {
  const { ask, signIn } = freshTown('untaken');
  const { food_staff } = (await ask<Pick<Town, 'food_staff'>>('GET test/town?food_staff')).body;
  await ask('POST test/town', {
    playing: { host: 'silent', captains: 'silent', mode: 'mock' },
    // None of the practice town's runners, who go by themselves.
    food_staff: food_staff?.map(one => ({ ...one, user_id: one.user_id ?? 1 })),
  });
  const [guest, agent, plumber, electrician] = await Promise.all(
    ['guest', 'agent', 'plumber', 'electrician'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const notes = async (who = guest) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes;
  const wait = (ms: number) => ask('POST test/wait', { ms });
  return { ask, guest, agent, plumber, electrician, notes, wait };
}

const CALL = { role: 'plumber', area: 'Shela', place: 'Blue door', note: '', phone: '0712345678' };

test.each([
  [
    'boats/rides',
    { from: 'zandrel-main', to: 'shela', class: 'slow', kind: 'private', seats: 2, pay: 'cash' },
    'Shela',
  ],
  ['callouts', CALL, 'Blue door'],
  ['hire', { service: 'babysitter', date_from: townDay(), days: 1, phone: '0712345678' }, 'sitter'],
  [
    'errands',
    { place: 'Pharmacy', drop_text: 'Blue door', pickup_at: `${townDay(1)} 17:45` },
    'goes back to you',
  ],
])(
  'what nobody takes ends with one word to the guest and one to the office: %s',
  async (path, wish, about) => {
    const { ask, guest, agent, notes, wait } = await silentTown();
    const { status, body } = await ask<{ order?: Order }>(`POST api/${path}`, wish, guest);
    expect(status).toBe(200);
    const waiting = async () =>
      (await ask<TownToday>('GET api/team/today', undefined, agent)).body.waits!.filter(
        ({ desk }) => desk === 'errands',
      ).length;
    // Of the four, only the errand waits at this desk from the start; later it has to be gone from
    // there too.
    expect(await waiting()).toBe(path === 'errands' ? 1 : 0);
    await wait(48 * HOUR);
    // Another hour after the end: the lists below must still hold exactly one note each, so a
    // second telling would fail here.
    await wait(HOUR);
    const told = (await notes()).filter(({ title }) => title === 'Nobody can come this time');
    expect(told.map(({ body }) => body)).toEqual([expect.stringContaining(about)]);
    const office = (await notes(agent)).filter(
      ({ title, body }) => title === 'A guest has waited, and nobody has come' && body.includes('Amina'),
    );
    // The link carries the number in its international form, with the plus encoded: 0712345678
    // becomes %2B254712345678. The ride sends no phone, yet its link must have one as well.
    expect(office.map(({ link }) => link)).toEqual([
      expect.stringMatching(/desk=calls&.*&call=%2B2547\d{8}$/),
    ]);
    expect(await waiting()).toBe(0);
    // Not every answer brings an order. Where one does, its whole amount has to be given back.
    if (body.order)
      expect((await ask<Order>(`GET api/orders/${body.order.code}`, undefined, guest)).body).toMatchObject({
        status: 'cancelled',
        refunded: body.order.amount,
      });
  },
);

test('a guest calls a call-out off, and reads that others are asked only when there are some', async () => {
  const { ask, guest, plumber, electrician, notes } = await silentTown();
  const begin = async () => (await ask<{ id: number }>('POST api/callouts', CALL, guest)).body.id;
  const act = (id: number, what: string, who = guest) => ask(`POST api/callouts/${id}/${what}`, {}, who);
  const first = await begin();
  // Only a refusal for want of rights gives 403; the later 409 means that the state of the
  // call-out no longer allows it.
  expect((await act(first, 'cancel', plumber)).status).toBe(403);
  expect((await act(first, 'cancel')).status).toBe(200);
  expect((await notes(plumber))[0]!.title).toBe('This request is off: you need not go');
  expect((await act(first, 'take', plumber)).status).toBe(409);

  const second = await begin();
  // Opened before the plumber takes the second, so that both are there when he tries to have two
  // at once.
  const third = await begin();
  await act(second, 'take', plumber);
  // Nobody is at two places at once.
  expect((await act(third, 'take', plumber)).status).toBe(409);
  await act(third, 'cancel');
  await act(second, 'cannot', plumber);
  // The electrician has not declined yet, so there is still somebody to ask. Once he cannot
  // either, nobody is left and the guest gets the final word instead.
  expect((await notes())[0]!.body).toContain('Everybody who is free now is asked again');
  await act(second, 'take', electrician);
  await act(second, 'cannot', electrician);
  expect((await notes())[0]!.title).toBe('Nobody can come this time');
});
