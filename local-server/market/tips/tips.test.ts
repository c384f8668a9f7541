/*
 * Runs tips from the booking to the notes that people read, against a fresh town for each test. An
 * order is booked through the API, set to completed through the test routes, and tipped after
 * that, because a tip is refused before the order is done. The tests then look at who was told,
 * which sums were kept, and whether the money is meant for a person or for the business.
 */
import { expect, test } from 'vitest';
import type { CrewMember } from '../../../src/market/tips/types';
import type { OrderAnswer, Payment } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { nice, townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

const phone = '0712345678';

test('a guest thanks somebody of the crew by name, once it is done', async () => {
  const { ask, signIn } = freshTown('tips');
  await ask('POST test/town', { playing: { host: 'silent', mode: 'mock' } });
  const guest = await signIn('guest@zandrel.example');
  const captain = await signIn('captain@zandrel.example');
  const title = 'Evening dhow from the town steps';
  const { id } = (await ask<{ id: number }>('POST test/item', { title })).body;
  const wish = { item_id: id, qty: 1, date_for: townDay(9), pay_now: true, phone };
  const { code } = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;

  // Both tip routes take the same phone and guest, so only the last part of the path and the body
  // differ.
  const tip = (road: string, body: object) =>
    ask<Payment>(`POST api/orders/${code}/${road}`, { phone, ...body }, guest);
  // The order is booked but not done yet, so `wasHad` refuses the tip with a 409.
  expect((await tip('tip', { amount: 200 })).status).toBe(409);
  const { orders } = (await ask<{ orders: object[] }>('GET test/town?orders')).body;
  // The order just booked is taken to be the last in the list. Completing it opens the way for the
  // tips below.
  await ask('POST test/town', { orders: [{ ...orders.at(-1), status: 'completed' }] });

  const crew = (await ask<CrewMember[]>(`GET api/orders/${code}/crew`, undefined, guest)).body;
  // `crewOf` puts at most one sailor in front, so index 1 is a row of `CREW` and has no account.
  // That is why this tip is told to the owners, with the name in the text.
  expect((await tip('crew-tip', { amount: 500, crew_id: crew[1]!.id })).body.mode).toBe('mock');
  // Id 4 exists in `CREW` but belongs to another business, so the search within this crew does not
  // find it.
  expect((await tip('crew-tip', { amount: 500, crew_id: 4 })).status).toBe(404);
  expect((await tip('tip', { amount: 200, note: 'Asante sana!' })).body.total).toBe(200);

  // The newest note comes first: the tip of 200 was sent last and is expected on top. It names
  // nobody, so its text starts with the sum, while the one of 500 starts with the name.
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, captain)).body;
  expect(notes.slice(0, 2).map(({ body }) => body)).toEqual([
    `KES 200 · ${title} · ${nice(townDay(9))} · 19:00 · Asante sana!`,
    `${crew[1]!.name} · KES 500 · ${title} · ${nice(townDay(9))} · 19:00`,
  ]);
});

test('of two sums for the same thanks the last one counts, and the other goes back', async () => {
  const { ask, signIn } = freshTown('two tips');
  await ask('POST test/town', { playing: { host: 'silent', mode: 'mock' } });
  const guest = await signIn('guest@zandrel.example');
  const { id } = (await ask<{ id: number }>('POST test/item', { title: 'Evening dhow from the town steps' }))
    .body;
  const wish = { item_id: id, qty: 1, date_for: townDay(9), pay_now: true, phone };
  const { code } = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  const { orders } = (await ask<{ orders: object[] }>('GET test/town?orders')).body;
  // The booking was made in mock mode. `playing` is emptied in the same call that completes the
  // order, before either tip is asked for.
  await ask('POST test/town', { orders: [{ ...orders.at(-1), status: 'completed' }], playing: {} });

  // The loop waits for each request, so 500 is certainly the later of the two.
  for (const amount of [200, 500]) await ask(`POST api/orders/${code}/tip`, { phone, amount }, guest);
  await ask('POST test/wait', { ms: 60_000 });
  const { tips } = (await ask<{ tips: { amount: number }[] }>('GET test/town?tips')).body;
  // Only the later sum may end up among the tips. The 200 shows up as a note to the guest about
  // money going back.
  expect(tips.map(({ amount }) => amount)).toEqual([500]);
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, guest)).body;
  expect(notes.map(({ body }) => body)).toContain('Your payment came too late · KES 200 goes back to you');
});

test('thanks for whoever has really sailed go to them, and not to their boss', async () => {
  const { ask, signIn } = freshTown('tip for a cousin');
  await ask('POST test/town', { playing: { host: 'silent', mode: 'mock' } });
  const [guest, captain, cousin] = await Promise.all(
    ['guest', 'captain', 'field'].map(name => signIn(`${name}@zandrel.example`)),
  );
  type Kept = {
    boats: { id: number; captain: number }[];
    sailors: { id: number; name: string }[];
    orders: object[];
  };
  const { boats, sailors } = (await ask<Kept>('GET test/town?boats&sailors')).body;
  const [boat] = boats;
  // The boat gets another phone and its sailor a name that is not in `CREW`. With a name from the
  // crew, `crewOf` would return the plain list and no account would be tied to the thanks.
  await ask('POST test/town', {
    boats: boats.map(one => (one === boat ? { ...one, captain_phone: '254700000003' } : one)),
    sailors: sailors.map(one => (one.id === boat!.captain ? { ...one, name: 'Cousin Bakari' } : one)),
  });
  const title = 'Evening dhow from the town steps';
  // The listing has to point at this boat, since `crewOf` finds the sailor through its `boat_id`.
  const { id } = (await ask<{ id: number }>('POST test/item', { title, boat_id: boat!.id })).body;
  const wish = { item_id: id, qty: 1, date_for: townDay(9), pay_now: true, phone };
  const { code } = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  const { orders } = (await ask<Kept>('GET test/town?orders')).body;
  await ask('POST test/town', { orders: [{ ...orders.at(-1), status: 'completed' }] });

  const crew = (await ask<CrewMember[]>(`GET api/orders/${code}/crew`, undefined, guest)).body;
  expect(crew[0]!.name).toBe('Cousin Bakari');
  // The id of an added sailor is negative, so sailor 3 would be -3 here, and it goes back to the
  // server just as it came.
  await ask(`POST api/orders/${code}/crew-tip`, { phone, amount: 500, crew_id: crew[0]!.id }, guest);
  const told = async (who: typeof guest) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes.map(
      note => note.title,
    );
  // The two titles differ by one word: "left you a tip" goes to the person thanked, "left a tip"
  // to the owners. Both checks together show that the money was announced to the cousin alone.
  expect(await told(cousin)).toContain('A guest left you a tip');
  expect(await told(captain)).not.toContain('A guest left a tip');
});
