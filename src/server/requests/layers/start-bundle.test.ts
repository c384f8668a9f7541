/*
 * Checks that the reads at the start of the app are answered from one request to start, and when
 * they must go out by themselves instead. Time is moved by setting age, and the list of paths the
 * town was asked for shows which reads cost a request. The limits come from the layer: 10 seconds
 * for giving an answer again, 25 for the start as a whole.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { readPage } from '../../../../test/frame';
import { freshTown } from '../../../../test/town';
import { signedIn } from '../../account/account';
import { installServer, startServerLater } from '../../install';
import { SV } from '../../state';
import { api } from '../api';

readPage();
installServer();
startServerLater();

/** Seconds since the page began to load. */
let age = 0;
beforeEach(() => {
  age = 3;
  // Reads age at each call, so a test can move on in the middle of its run.
  vi.spyOn(performance, 'now').mockImplementation(() => age * 1000);
});
afterEach(() => {
  vi.restoreAllMocks();
});

/** A town where somebody has just signed in, and what the app has asked it since. */
async function startedTown() {
  const town = freshTown();
  const guest = await town.as('guest@zandrel.example');
  signedIn(guest);
  const asked = async (): Promise<string[]> =>
    (await town.received()).map(({ path }) => path).filter(path => !path.startsWith('auth'));
  return { town, guest, asked };
}

test('one request answers the reads of the start, each caller for itself; later each asks anew', async () => {
  const { guest, asked } = await startedTown();
  const [events, tides, me] = await Promise.all([
    api<object[]>('GET', 'events?t=1'),
    api('GET', 'tides'),
    api('GET', 'me'),
  ]);
  expect([tides, me]).toMatchObject([{}, { user: { id: guest.user.id } }]);
  const many = events.length;
  // Spoils the list of one caller; the next one must still get it whole, from a copy of its own.
  events.pop();
  // Within the 10 seconds, so a second read of events still costs nothing.
  age = 9;
  expect(await api('GET', 'events')).toHaveLength(many);
  expect(await asked()).toEqual(['start']);
  // Past 10 seconds events is asked anew, but tags, not read before, still comes from the bundle.
  // At 26 the start is over, and even a first read goes out alone.
  age = 12;
  await api('GET', 'events');
  await api('GET', 'tags');
  age = 26;
  await api('GET', 'looks');
  expect(await asked()).toEqual(['start', 'events', 'looks']);
});

test('a write, another person and another business each need new answers; counting does not', async () => {
  const { town, asked } = await startedTown();
  const followed = async (): Promise<number> => (await api<object[]>('GET', 'me/vendors')).length;
  expect(await followed()).toBe(0);
  await api('POST', 'views', { k: ['item:1'] });
  await api('GET', 'events');
  expect(await asked()).toEqual(['start', 'views']);

  await town.fail({ path: 'me/vendors', method: 'POST', delay: 400, times: 1 });
  const write = api('POST', 'me/vendors', { slug: 'makaa-grill' });
  // Read while the write is still under way, this fetches a bundle that may lack the new follow.
  // The bundle is therefore dropped after the write as well as before it.
  await api('GET', 'events');
  await write;
  expect(await followed()).toBe(1);

  const before = (await asked()).length;
  SV.as = 'makaa-grill';
  await api('GET', 'events');
  SV.as = '';
  signedIn(await town.as('captain@zandrel.example'));
  expect(await followed()).toBe(0);
  // Acting for a business and signing in as somebody else each cost one new start.
  expect((await asked()).slice(before)).toEqual(['start', 'start']);
});

test.each([
  ['fails', { status: 500 }],
  ['is slow', { delay: 6000 }],
])('a start request that %s holds nobody up for long', async (_, fault) => {
  const { town, asked } = await startedTown();
  await town.fail({ path: 'start', ...fault });
  const began = Date.now();
  expect(await api('GET', 'events')).not.toEqual([]);
  // Patience ends after 3.5 seconds and the slow answer takes 6, so staying below 5.5 proves that
  // the read went out by itself.
  expect(Date.now() - began).toBeLessThan(5500);
  await api('GET', 'tides');
  expect(await asked()).toEqual(expect.arrayContaining(['events', 'tides']));
  expect((await asked()).filter(path => path === 'start').length).toBeLessThan(2);
});

test('what the start has brought opens without signal, though nobody has looked at it', async () => {
  const { town } = await startedTown();
  await api('GET', 'tides');
  await town.fail({ drop: 'before' });
  // The start is over, so these reads can be answered only from the copies kept when the bundle
  // came.
  age = 40;
  expect(await api('GET', 'hire/services')).toHaveProperty('services');
  expect(await api('GET', `events?t=${age}`)).not.toEqual([]);
});

test('everybody gets what they may see, and no more', async () => {
  const { guest } = await startedTown();
  const own = (await guest.ask('GET', 'start')) as { answers: Record<string, unknown> };
  const nobody = await fetch(`${SV.base}/api/start`).then(answer => answer.json());
  expect([Object.keys(own.answers).includes('orders'), own.answers.me]).toEqual([
    true,
    await guest.ask('GET', 'me'),
  ]);
  expect(Object.keys(nobody.answers)).toContain('events');
  // Without a sign-in the bundle must not even name the personal reads.
  expect(Object.keys(nobody.answers).filter(path => /^(me|orders)/.test(path))).toEqual([]);
});
