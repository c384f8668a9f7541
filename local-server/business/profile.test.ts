/*
 * Checks through the routes who reaches the profile of a business, and how a change to it is taken
 * over. Each test starts a town of its own and signs in the people it needs; in the second one the
 * steps build on what was saved before.
 */
import { expect, test } from 'vitest';
import type { ProviderProfile } from '../../src/business/types';
import type { Provider } from '../../src/places/types';
import { freshTown } from '../testing/fresh-town';

const PROFILE = 'api/provider/profile';

test('only its owner and the team see and change a business', async () => {
  const { ask, signIn } = freshTown();
  const [guest, captain, agent] = await Promise.all(
    ['guest', 'captain', 'agent'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const as = '?as=jiko-la-majirani';
  for (const road of ['profile', 'items', 'calendar?month=2027-01'])
    expect((await ask(`GET api/provider/${road}`, undefined, guest)).status, road).toBe(404);
  // The captain has a business, but not this one, and gets the same 404 as a guest who has none.
  expect((await ask(`GET ${PROFILE}${as}`, undefined, captain)).status).toBe(404);
  expect((await ask(`PATCH ${PROFILE}${as}`, { name: 'Mine' }, captain)).status).toBe(404);
  expect((await ask<ProviderProfile>(`GET ${PROFILE}${as}`, undefined, agent)).body.name).toBe(
    'Jiko la Majirani',
  );
});

test('a change is whole or none, new payout details wait for the team, and guests see neither', async () => {
  const { ask, signIn } = freshTown();
  const captain = await signIn('captain@zandrel.example');
  const change = (body: object) => ask<ProviderProfile>(`PATCH ${PROFILE}`, body, captain);
  const paid = { payout_method: 'mpesa', payout_phone: '0712 345 678' };
  // The saved names come in the order of the server's own fields, so the tagline is first although
  // it was sent last.
  expect((await change({ ...paid, tagline: 'Two dhows' })).body).toMatchObject({
    saved: ['tagline', 'payout_method', 'payout_phone'],
    payout: { phone: '254712345678', verified: false, changed_at: expect.any(String) },
  });
  // The typed number is brought to its stored form before it is compared, so the same details
  // count as no change.
  expect((await change(paid)).body.saved).toEqual([]);
  expect((await change({ payout_method: 'till', payout_till: '' })).status).toBe(400);
  // The tagline alone would pass. The refused photo has to stop it too, which the guests' list
  // below confirms.
  expect((await change({ tagline: 'Three dhows', gallery: ['/uploads/not-mine.jpg'] })).status).toBe(400);

  const { body: shops } = await ask<Provider[]>('GET api/providers');
  const salim = shops.find(({ slug }) => slug === 'salim-and-brothers')!;
  expect(salim).toMatchObject({ tagline: 'Two dhows' });
  for (const own of ['payout', 'email', 'owners', 'check']) expect(salim).not.toHaveProperty(own);
});
