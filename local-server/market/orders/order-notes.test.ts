import { expect, test } from 'vitest';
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
  const when = { date_for: townDay(9), time: '16:30', note: 'Time 16:30 · 3 people' };
  const wish = { item_id, qty: 3, ...when, pay_now: true, phone: '0712345678' };
  const { code } = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  const newest = async (who: typeof guest) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes[0];

  const which = `${title} · ${nice(when.date_for)} · 16:30 · 3 people`;
  expect(await newest(captain)).toMatchObject({
    title: 'New booking',
    body: expect.stringMatching(new RegExp(`^${which} · KES [\\d,]+ · Amina Yusuf · \\+254\\d+ · ${code}$`)),
  });
  await ask(`POST api/orders/${code}/status`, { status: 'confirmed' }, captain);
  expect(await newest(guest)).toMatchObject({
    title: 'Your booking is confirmed',
    body: expect.stringMatching(new RegExp(`^${which} · Shela · Salim & Brothers · \\+254\\d+$`)),
  });
});
