/*
 * Knocks at the sign-in, claim and sign-up roads more often than their limits allow, and checks
 * when 429 begins and when it ends. The tests start a town of their own with freshTown and send
 * many requests at once, so that a count taken too late would show. The hour is passed with
 * test/wait instead of real time.
 */
import { expect, test } from 'vitest';
import type { NewVendor } from '../../src/business/agents/types';
import { freshTown } from '../testing/fresh-town';

const HOUR = 3_600_000;
const password = 'baharini8';
const login = '0712000222';

const DOORS = {
  'a password': {
    first: { 'POST api/auth/register': { login, password, agree: true } },
    road: 'POST api/auth/login',
    body: (right: boolean) => ({ login, password: right ? password : 'a guess of eight' }),
  },
  'a code that was sent': {
    first: {},
    road: 'POST api/auth/otp/verify',
    body: () => ({ phone: login, code: 'wrong' }),
  },
  'a claim code': {
    first: {},
    road: 'POST api/auth/claim',
    body: (right: boolean) => ({ phone: login, password, code: right ? '100001' : '999999' }),
  },
};

test.each(Object.entries(DOORS))('%s cannot be guessed: the door closes for an hour', async (_, door) => {
  const { ask } = freshTown('tries');
  for (const [road, body] of Object.entries(door.first)) await ask(road, body);
  const knock = async (right = false) => (await ask(door.road, door.body(right))).status;
  const guesses = await Promise.all(Array.from({ length: 30 }, () => knock()));
  // Thirty is above the largest limit of these three doors, 20 for claim codes, so two answers
  // have to turn up: the one for a wrong guess and 429.
  expect(new Set(guesses).size).toBe(2);
  // Being right does not help now: a closed door refuses before the password or code is looked at.
  expect(await knock(true)).toBe(429);
  await ask('POST test/wait', { ms: HOUR });
  expect(await knock(true)).not.toBe(429);
});

test('of those who claim a shop at the same moment, one has it', async () => {
  const { ask, signIn } = freshTown('tries');
  const field = await signIn('field@zandrel.example');
  const shop = { owner_name: 'Zuhura', phone: '0712000111', name: 'Chakula', category: 'food' };
  const { claim_code: code } = (await ask<NewVendor>('POST api/agent/vendors', shop, field)).body;
  const claims = ['0712000331', '0712000332', '0712000333'].map(phone =>
    ask('POST api/auth/claim', { phone, code, password }),
  );
  expect((await Promise.all(claims)).map(({ status }) => status).sort()).toEqual([200, 400, 400]);
});

test('signing up tells for a few numbers an hour that somebody has them, and goes on for new ones before that', async () => {
  const { ask } = freshTown('tries');
  await ask('POST api/auth/register', { login, password, agree: true });
  const joins = async (number: string) =>
    (await ask('POST api/auth/register', { login: number, password, agree: true })).status;
  expect(await joins('0712000223')).toBe(200);
  const told = await Promise.all(Array.from({ length: 30 }, () => joins(login)));
  // The door takes 20 tries, so 20 answers are 409 and the other 10 are 429. The two sign-ups that
  // worked before have used up none of them.
  expect([409, 429].map(status => told.filter(one => one === status).length)).toEqual([20, 10]);
  expect(await joins('0712000224')).toBe(429);
});
