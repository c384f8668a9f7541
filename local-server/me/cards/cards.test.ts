import { expect, test } from 'vitest';
import type { PrepaidCard } from '../../../src/me/cards/types';
import { freshTown } from '../../testing/fresh-town';

const HOUR = 3_600_000;
const BEAT = 10_000;

async function withCard() {
  const { ask, signIn } = freshTown();
  const [guest, captain] = await Promise.all(
    ['runner', 'captain'].map(name => signIn(`${name}@zandrel.example`)),
  );
  await ask('POST api/qcards', { pin: '4711' }, guest);
  const card = async () => (await ask<PrepaidCard[]>('GET api/me/qcards', undefined, guest)).body[0]!;
  const { code } = await card();
  const pay = async (pin: string, amount: number) =>
    (await ask('POST api/provider/qcard-pay', { code, pin, amount }, captain)).status;
  return { ask, guest, card, code, pay };
}

test('money comes onto a card once it is paid, and a business takes what is there', async () => {
  const { ask, guest, card, code, pay } = await withCard();
  await ask('POST test/town', { playing: { prompt: 'twice', beat: BEAT } });
  await ask(`POST api/qcards/${code}/topup`, { amount: 2000, phone: '0712345678' }, guest);
  expect((await card()).balance).toBe(0);
  await ask('POST test/wait', { ms: 2 * BEAT });
  expect((await card()).balance).toBe(2000);
  expect([await pay('4711', 2500), await pay('4711', 1500)]).toEqual([409, 200]);
  expect(await card()).toMatchObject({ balance: 500, tx: [{ amount: -1500 }, { amount: 2000 }] });
});

test('a PIN is kept hashed, and five wrong ones at once lock the card for an hour', async () => {
  const { ask, card, pay } = await withCard();
  expect(JSON.stringify((await ask('GET test/town')).body)).not.toContain('"4711"');
  const tries = await Promise.all(['0000', '1111', '2222', '3333', '4444', '5555'].map(pin => pay(pin, 1)));
  expect(tries.sort()).toEqual([403, 403, 403, 403, 403, 423]);
  expect([await pay('4711', 1), (await card()).status]).toEqual([423, 'Locked for an hour']);
  await ask('POST test/wait', { ms: HOUR });
  expect([await pay('0000', 1), await pay('4711', 1)]).toEqual([403, 409]);
});
