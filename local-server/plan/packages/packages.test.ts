/*
 * Plays package requests through the routes of a fresh practice town, from asking to paying and
 * calling off. Each test sets up its own town and signs in whom it needs, so none depends on
 * another. Days are taken relative to today, which keeps the requested times ahead whenever the
 * tests run.
 */
import { expect, test } from 'vitest';
import type { Order, Payment } from '../../../src/market/types';
import type { Package, PackageRequest } from '../../../src/plan/packages/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

test('a package that is asked for again with more people, and confirmed again, stands there once', async () => {
  const { ask, signIn } = freshTown('packages');
  await ask('POST test/town', { playing: { host: 'accepts' } });
  const guest = await signIn('guest@zandrel.example');
  const wish = { day: townDay(5), time: '16:45', jetty: 'Shela jetty', servings: 2, menu: '', extras: [] };
  for (const people of [6, 8]) {
    await ask('POST api/packages/sunset-sail-with-dinner/request', { ...wish, people }, guest);
    // The wait lets the practice host answer, so the request for 6 is already confirmed when the
    // one for 8 arrives. As their statuses differ, both stand until the second is confirmed too;
    // only then is the first dropped.
    await ask('POST test/wait', { ms: 60_000 });
  }
  const { requests } = (await ask<{ requests: PackageRequest[] }>('GET api/me/packages', undefined, guest))
    .body;
  expect(requests.map(({ status, choices }) => [status, choices.people])).toEqual([['confirmed', 8]]);
});

test('a confirmed package is paid like any other order, once its guest has said where their house is', async () => {
  const { ask, signIn } = freshTown('packages');
  // A silent host leaves the request open, so that the agent's answers below decide what happens.
  await ask('POST test/town', { playing: { host: 'silent', mode: 'mock' } });
  const [guest, agent] = [await signIn('guest@zandrel.example'), await signIn('agent@zandrel.example')];
  const wish = { day: townDay(5), time: '19:00', jetty: 'Your house', people: 4, servings: 4, menu: 'fish' };
  await ask('POST api/packages/dinner-at-your-house/request', { ...wish, extras: [] }, guest);
  const mine = async () =>
    (await ask<{ requests: PackageRequest[] }>('GET api/me/packages', undefined, guest)).body.requests[0]!;
  const { id } = await mine();
  const answer = (status: string) => ask(`POST api/admin/packages/requests/${id}`, { status }, agent);
  await answer('confirmed');
  // The request has to be read again, because its order code exists only after the confirmation.
  const { order: code } = await mine();
  const see = async () => (await ask<Order>(`GET api/orders/${code}`, undefined, guest)).body;
  expect(await see()).toMatchObject({
    ...{ status: 'awaiting_payment', amount: 7900, date_for: wish.day, time: '19:00' },
    where: { at: 'asked' },
  });
  const pay = () => ask<Payment>(`POST api/orders/${code}/pay`, { phone: '0712345678' }, guest);
  // Paying is refused until the guest has sent a place, although the order already awaits payment.
  expect((await pay()).body.error).toBe('Say where to come');
  const drop = { kind: 'house', text: 'The blue door', area: 'Shela' };
  await ask(`POST api/orders/${code}/where`, { drop }, guest);
  expect((await pay()).body.total).toBe(7900);
  expect(await see()).toMatchObject({ status: 'confirmed', note: expect.stringContaining('The blue door') });

  // The team cannot do it after all.
  await answer('declined');
  // Declining after payment ends the order and gives back the full 7900. The guest then reads
  // 'off' rather than 'declined', because `told` puts the state of the order first.
  expect((await see()).refunded).toBe(7900);
  expect((await mine()).status).toBe('off');
});

test('no more people ask for a package with a boat than its boat takes', async () => {
  const { ask, signIn } = freshTown('packages');
  const guest = await signIn('guest@zandrel.example');
  const { packages } = (await ask<{ packages: Package[] }>('GET api/packages')).body;
  // The limit comes from the offered list, which uses the same calculation as the check on asking,
  // so the test holds no boat size of its own.
  const { most = 0 } = packages.find(({ slug }) => slug === 'sunset-sail-with-dinner')!;
  const wish = { day: townDay(5), time: '16:45', jetty: 'Shela jetty', servings: 2, menu: '', extras: [] };
  const send = async (people: number) =>
    (await ask('POST api/packages/sunset-sail-with-dinner/request', { ...wish, people }, guest)).status;
  // The two requests differ by one person: exactly `most` still goes through, one more is refused
  // with 409.
  expect([await send(most), await send(most + 1)]).toEqual([200, 409]);
});
