/*
 * Drives a fresh town through its own routes and checks what the two sides of a booking can read.
 * Each test sets up its own town, adds an item and books it as the guest. After that the steps run
 * in order, since what is read depends on how far the booking has come. The notes, the order and a
 * friend's share are read back over the same routes that pages use.
 */
import { expect, test } from 'vitest';
import type { Split } from '../../../src/market/split/types';
import type { OrderAnswer } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { nice, townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

test('a note says by itself which booking it is, when and where, what it costs and whom to call', async () => {
  const { ask, signIn } = freshTown('notes');
  await ask('POST test/town', { playing: { host: 'silent', mode: 'mock' } });
  const guest = await signIn('guest@zandrel.example');
  const captain = await signIn('captain@zandrel.example');
  const title = 'Sunset dhow sail from Shela';
  const { id: item_id } = (await ask<{ id: number }>('POST test/item', { title })).body;
  // The hour stands both in its own field and in the note, while the people and the child stand in
  // the note alone.
  const when = { date_for: townDay(9), time: '16:30', note: 'Time 16:30 · 3 people · 1 child under 12' };
  const wish = { item_id, qty: 3, ...when, pay_now: true, phone: '0712345678' };
  const { code } = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  // The first note in the list counts as the newest, so each check comes right after the step that
  // sends it.
  const newest = async (who: typeof guest) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes[0];

  // The same words must open the note of either side. The people are told from the note, so the
  // quantity is not put before the title as "3 ×".
  const which = `${title} · ${nice(when.date_for)} · 16:30 · 3 people · 1 child under 12`;
  expect(await newest(captain)).toMatchObject({
    title: 'New booking',
    body: expect.stringMatching(new RegExp(`^${which} · KES [\\d,]+ · Amina Yusuf · \\+254\\d+ · ${code}$`)),
  });
  // The yes of the captain sends the guest a note with the place and whom to call, this time
  // without price or code.
  await ask(`POST api/orders/${code}/status`, { status: 'confirmed' }, captain);
  expect(await newest(guest)).toMatchObject({
    title: 'Your booking is confirmed',
    body: expect.stringMatching(new RegExp(`^${which} · Shela · Salim & Brothers · \\+254\\d+$`)),
  });
});

test('a sail to a sandbank is told with the village that its boat leaves from', async () => {
  const { ask, signIn } = freshTown('notes');
  await ask('POST test/town', { playing: { host: 'silent', mode: 'mock' } });
  const guest = await signIn('guest@zandrel.example');
  const { id: item_id } = (await ask<{ id: number }>('POST test/item', { title: 'Manda sandbank sail' }))
    .body;
  const wish = { item_id, qty: 6, date_for: townDay(9), note: 'Time 08:00 · 6 people', phone: '0712345678' };
  const { code } = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  expect((await ask(`GET api/orders/${code}`, undefined, guest)).body).toMatchObject({
    leaves_from: 'Shela',
  });
  // The share belongs to somebody with a name and no phone, who has nothing but its token to open
  // it.
  const { shares } = (
    await ask<Split>(`POST api/orders/${code}/split`, { people: [{ name: 'Paul', phone: '' }] }, guest)
  ).body;
  // Nobody is signed in here: the token alone must show the village.
  expect((await ask(`GET api/split/${shares[0]!.token}`)).body).toMatchObject({ area: 'Shela' });
});

test('a business reads the number and the house of a guest from its yes until it is over, also in its notes', async () => {
  const { ask, signIn } = freshTown('notes');
  await ask('POST test/town', { playing: { host: 'silent', mode: 'mock' } });
  const [guest, captain] = [await signIn('guest@zandrel.example'), await signIn('captain@zandrel.example')];
  const { id: item_id } = (
    await ask<{ id: number }>('POST test/item', {
      title: 'Sunset dhow sail from Shela',
      book_type: 'request',
    })
  ).body;
  const wish = { item_id, qty: 1, date_for: townDay(1), time: '16:30', phone: '0712345678' };
  const note = 'Time 16:30 · Come to: Blue door, room 4';
  const { code } = (await ask<OrderAnswer>('POST api/orders', { ...wish, note, pay_now: false }, guest)).body
    .order;
  // Gives two answers, for the list of orders and for the notes that link to this one. Either the
  // number or the house is enough for true, so false means that neither is there.
  const reads = async () => {
    const [orders, { notes }] = (await Promise.all(
      ['provider/orders', 'me/notes'].map(
        async road => (await ask(`GET api/${road}`, undefined, captain)).body,
      ),
    )) as unknown as [{ code: string }[], { notes: ServerNote[] }];
    const said = [orders.find(one => one.code === code), notes.filter(({ link }) => link?.includes(code))];
    return said.map(one => /2547\d{8}|Blue door/.test(JSON.stringify(one)));
  };
  // The guest has only asked so far.
  expect(await reads()).toEqual([false, false]);
  await ask(`POST api/orders/${code}/status`, { status: 'awaiting_payment' }, captain);
  await ask(`POST api/orders/${code}/pay`, { phone: wish.phone }, guest);
  expect(await reads()).toEqual([true, true]);
  // The trip is tomorrow, so three days later it is over.
  await ask('POST test/wait', { ms: 3 * 24 * 3_600_000 });
  expect(await reads()).toEqual([false, false]);
});
