/*
 * Follows one prepaid card from its opening to its first top-up, through the routes and the town's
 * own clock.
 */
import { expect, test } from 'vitest';
import type { PrepaidCard } from '../../../src/me/cards/types';
import { freshTown } from '../../testing/fresh-town';

const BEAT = 10_000;

test('money comes onto a card once it is paid; nobody keeps its PIN', async () => {
  const { ask, signIn } = freshTown();
  const guest = await signIn('runner@zandrel.example');
  await ask('POST api/qcards', { pin: '4711' }, guest);
  // The whole stored town is searched, so a PIN kept as text in any field would show up.
  expect(JSON.stringify((await ask('GET test/town')).body)).not.toContain('"4711"');
  const card = async () => (await ask<PrepaidCard[]>('GET api/me/qcards', undefined, guest)).body[0]!;
  const { code } = await card();
  await ask('POST test/town', { playing: { prompt: 'twice', beat: BEAT } });
  await ask(`POST api/qcards/${code}/topup`, { amount: 2000, phone: '0712345678' }, guest);
  expect((await card()).balance).toBe(0);
  await ask('POST test/wait', { ms: 2 * BEAT });
  // The list must match in length, too: the payment is booked as one move, not two.
  expect(await card()).toMatchObject({ balance: 2000, tx: [{ amount: 2000 }] });
});
