/*
 * Tests who may make an offer to a request and how many businesses hear of one, with the sample
 * people signed in to fresh towns. The expected status often depends on the order of the checks in
 * the offers route, so moving a check there can change a result here.
 */
import { expect, test } from 'vitest';
import type { HelpRequest, RequestSent } from '../../../src/community/requests/types';
import type { Me } from '../../../src/server/types';
import { freshTown } from '../../testing/fresh-town';

/** The captain's business takes people out. */
const NEED = { cat: 'experience', sub: '', body: 'Thirty kilos of tuna', area: '', when: '', budget: '' };

test('only live businesses make an offer, one each, and never to themselves', async () => {
  const { ask, signIn } = freshTown();
  await ask('POST test/town', { playing: { host: 'silent' } });
  const [guest, captain, cook, agent] = await Promise.all(
    ['guest', 'captain', 'kitchen', 'agent'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const need = async (who = guest) => (await ask<{ id: number }>('POST api/requests', NEED, who)).body.id;
  const offer = async (id: number, who = captain, body: object = { note: 'From my boat' }) =>
    (await ask(`POST api/requests/${id}/offers`, body, who)).status;
  const [open, own] = [await need(), await need(captain)];
  // The guest has no business to offer from, which gives 404 and not 403.
  expect(await offer(open, guest)).toBe(404);
  expect(await offer(own)).toBe(403);
  // An offer needs a note or a price; this one has neither.
  expect(await offer(open, captain, {})).toBe(400);
  expect([await offer(open), await offer(open)]).toEqual([200, 409]);

  const shop = (await ask<{ provider: { id: number } }>('GET api/me', undefined, cook)).body.provider;
  const turn = (status: string) => ask(`POST api/team/providers/${shop.id}/status`, { status }, agent);
  await turn('suspended');
  // The status of the business is checked first, so a suspended one is refused although the
  // request is open.
  expect(await offer(open, cook)).toBe(403);
  await turn('live');
  await ask(`POST api/requests/${open}/close`, {}, guest);
  // The business is live again, so what stops it now is that the request is closed. That is
  // checked before whether the request was meant for it.
  expect(await offer(open, cook)).toBe(409);
  // The category has to be a key of the category table.
  expect((await ask('POST api/requests', { ...NEED, cat: 'fish' }, guest)).status).toBe(400);
});

test('who owns one business and stands at the till of another reads the requests all the same', async () => {
  const { ask, signIn } = freshTown();
  const [captain, cook] = [await signIn('captain@zandrel.example'), await signIn('kitchen@zandrel.example')];
  const { body: me } = await ask<Me>('GET api/me', undefined, captain);
  const work = { name: 'Salim', phone: `+${me.user.phone}`, role: 'cashier' };
  expect((await ask('POST api/provider/staff', work, cook)).status).toBe(200);
  const { asked = [] } = (await ask<Me>('GET api/me', undefined, captain)).body;
  // The captain has to say yes to the job before it counts.
  await ask(`POST api/me/work/${asked[0]!.id}`, { yes: true }, captain);
  const { slug } = (await ask<Me>('GET api/me', undefined, cook)).body.provider!;
  // Naming the other business in "as" is the point of the test: the captain is only a cashier
  // there.
  expect((await ask(`GET api/requests?mine=1&as=${slug}`, undefined, captain)).status).toBe(200);
});

test('who asks for what nobody offers does not read that businesses were told', async () => {
  const { ask, signIn } = freshTown();
  const guest = await signIn('guest@zandrel.example');
  const told = async (cat: string) => {
    const { id, notified } = (await ask<RequestSent>('POST api/requests', { ...NEED, cat }, guest)).body;
    const read = await ask<HelpRequest>(`GET api/requests/${id}`, undefined, guest);
    // The number given when asking and the one read later have to agree.
    expect(read.body.told).toBe(notified);
    return notified > 0;
  };
  expect([await told('food'), await told('property')]).toEqual([true, false]);
});
