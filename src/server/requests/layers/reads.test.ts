/*
 * Sends requests through all layers of `api` to a sample town and checks which of them reach it,
 * what a phone still knows without signal, and whose data it shows. Each test begins with a fresh
 * town. Reads are told apart by counting what the town received, or by making the line fail, so a
 * test must first empty the short read cache or move the clock past it if it is after the kept
 * copies.
 */
import { expect, test, vi } from 'vitest';
import { readPage } from '../../../../test/frame';
import { freshTown } from '../../../../test/town';
import { PL, plRefresh } from '../../../places/catalogue/public-places';
import { townDay } from '../../../shell/calendar/dates';
import { clock } from '../../../shell/clock';
import { XS } from '../../../shell/explore/explore-state';
import { html } from '../../../shell/markup';
import { draw } from '../../../shell/page';
import { forgetPerson, signedIn } from '../../account/account';
import { installServer } from '../../install';
import { svInit } from '../../link/start';
import { SV } from '../../state';
import { api } from '../api';
import { paymentEnd } from '../payment-end';

readPage();
installServer();

/** A listing of the sample town that takes bookings. */
const SAIL = 1107;

test('the same question of a moment is asked once; a write, another person or business asks anew', async () => {
  const town = freshTown();
  const [guest, agent] = [await town.as('guest@zandrel.example'), await town.as('agent@zandrel.example')];
  const asked = async () => (await town.received()).filter(({ path }) => path.startsWith('events')).length;
  // With the clock held still no read outlives the 2500 ms of the cache, so only a new key or a
  // cleared cache can cause another request.
  const moment = vi.spyOn(clock, 'now').mockReturnValue(Date.now());

  const [one, two] = await Promise.all([api<object[]>('GET', 'events'), api<object[]>('GET', 'events')]);
  // Shortening one answer must leave the other whole: both come from one request, but each caller
  // gets a copy.
  one.pop();
  expect(two.length).toBe(one.length + 1);
  // `untimed` cuts "?t=1" off, so the key is that of plain "events". The write after it begins
  // with "view", which counts as changing nothing, and leaves the cache alone.
  await api('GET', 'events?t=1');
  await api('POST', 'views', { k: ['item:1'] });
  expect(await api('GET', 'events')).toEqual(two);
  expect(await asked()).toBe(1);

  // This write is not among the counting ones, so it clears the cache.
  await api('POST', 'feedback', { kind: 'idea', text: 'More shade' });
  await api('GET', 'events');
  expect(await asked()).toBe(2);
  signedIn(guest);
  await api('GET', 'events');
  signedIn(agent);
  await api('GET', 'events');
  // The business is part of the key, as the token is: after the two people this makes the fifth
  // request.
  SV.as = 'pwani';
  await api('GET', 'events');
  expect(await asked()).toBe(5);
  moment.mockRestore();
});

test.each([
  ['half an answer', '[{"id": 1, "tit'],
  ['the page of a Wi-Fi that asks to sign in', '<!doctype html><p>Welcome to our hotel</p>'],
])('%s is no answer', async (_, text) => {
  freshTown();
  // A bare `Response` has status 200, so only the text can give it away: it does not parse, yet
  // opens with "[" or "<". Each call makes a new one, since a body can be read only once.
  const answers = vi.spyOn(window, 'fetch').mockImplementation(async () => new Response(text));
  await expect(api('GET', 'requests')).rejects.toMatchObject({ kind: 'no network' });
  answers.mockRestore();
});

test('a phone that lies open is sent the places of the town once, as long as they stay the same', async () => {
  const town = freshTown();
  await svInit();
  const moment = vi.spyOn(clock, 'now');
  // Two minutes lie between the refreshes, far more than the read cache lasts, so the second has
  // to ask the town.
  for (const minutes of [10, 12]) {
    moment.mockReturnValue(Date.now() + minutes * 60_000);
    await plRefresh();
  }
  const asked = (await town.received()).filter(({ path }) => path.startsWith('places'));
  expect(asked.map(({ status }) => status)).toEqual([200, 304]);
  // A 304 carries no body, so the list has to outlast it.
  expect(PL.list).not.toHaveLength(0);
  moment.mockRestore();
});

test('without signal a phone has the history of the town, however many places were opened after it', async () => {
  freshTown();
  const line = vi.spyOn(window, 'fetch').mockImplementation(async url => Response.json({ url }));
  await api('GET', 'history');
  // The 41st item pushes out the first: items/2 is still kept, and so is the history, though it
  // was read before them all.
  for (let id = 1; id <= 41; id++) await api('GET', `items/${id}`);
  line.mockRejectedValue(new TypeError('Failed to fetch'));
  // What was read a moment ago is not asked for again.
  const later = vi.spyOn(clock, 'now').mockReturnValue(Date.now() + 10_000);
  const kept = ['history', 'items/41', 'items/2', 'items/1'].map(path =>
    api('GET', path).then(Boolean, () => false),
  );
  expect(await Promise.all(kept)).toEqual([true, true, true, false]);
  line.mockRestore();
  later.mockRestore();
});

test('what was read before a payment has ended is read anew', async () => {
  const town = freshTown();
  signedIn(await town.as('guest@zandrel.example'));
  const pass = async () => ((await api('GET', 'boats/pass')) as { balance: number }).balance;
  const wish = { kind: 'day', amount: 300, phone: '0700000001' };
  const { asked } = (await api('POST', 'boats/pass/buy', wish)) as { asked: string };
  // This read puts the 0 into the cache after the purchase has cleared it. Unless the end of the
  // payment clears it again, that 0 could come back below.
  expect(await pass()).toBe(0);
  await town.wait(60_000);
  await paymentEnd(asked);
  expect(await pass()).toBe(300);
});

test('without signal a person sees their own last orders, and nobody else does', async () => {
  const town = freshTown();
  const [guest, captain] = [await town.as('guest@zandrel.example'), await town.as('captain@zandrel.example')];
  const lastSeen = (): Promise<unknown> => {
    // As after a start without signal: the account has not been read.
    SV.user = null;
    return api('GET', 'orders');
  };
  signedIn(guest);
  const orders = await api('GET', 'orders');
  // Empties the read cache, so that the orders below can only come from what the phone has kept.
  await api('POST', 'feedback', { kind: 'idea', text: 'More shade' });
  await town.fail({ drop: 'before' });
  expect(await lastSeen()).toEqual(orders);

  const nothing = 'this needs the internet';
  signedIn(captain);
  await expect(lastSeen()).rejects.toThrow(nothing);
  signedIn(guest);
  // Signing in again does not bring the orders back: what was kept goes when the person is
  // forgotten.
  forgetPerson();
  signedIn(guest);
  await expect(lastSeen()).rejects.toThrow(nothing);
});

test('a start without signal knows who is signed in, and what they have booked', async () => {
  const town = freshTown();
  const guest = await town.as('guest@zandrel.example');
  signedIn(guest);
  await guest.ask('POST', 'orders', { item_id: SAIL, qty: 2, date_for: townDay(3) });
  await api('GET', 'orders');
  // Reset, so that the 1 expected below has to come from the start without signal.
  Object.assign(XS, { orders: 0, ordAt: 0 });
  SV.user = null;
  await town.fail({ drop: 'before' });
  await svInit();
  expect(SV.user).toEqual(guest.user);
  // The count may arrive after `svInit` has finished.
  await vi.waitFor(() => expect(XS.orders).toBe(1), 5000);
  forgetPerson();
  await svInit();
  expect(SV.user).toBeNull();
});

test('a refused token signs out only the person who holds it', async () => {
  const town = freshTown();
  const [guest, captain] = [await town.as('guest@zandrel.example'), await town.as('captain@zandrel.example')];
  // The delay lets the captain sign in before the guest's refusal arrives. `request` then compares
  // the token it sent with the one now held, and ends the session only if they are the same.
  await town.fail({ path: 'orders', status: 401, delay: 100 });
  signedIn(guest);
  const late = api('GET', 'orders');
  signedIn(captain);
  await expect(late).rejects.toThrow();
  expect(SV.token).toBe(captain.token);
  await expect(api('GET', 'orders')).rejects.toThrow();
  expect([SV.token, SV.user]).toEqual(['', null]);
});

test('the offline notice stays until an answer really comes', async () => {
  const town = freshTown();
  draw(document.body, html`<main id="frame"></main>`);
  const notice = () => document.querySelector('#k37off')?.textContent;
  for (const path of ['items/1060', 'tides']) await api('GET', path);
  // Clears the read cache: otherwise the two reads below would be answered from it and never
  // notice the lost signal.
  await api('POST', 'feedback', { kind: 'idea', text: 'More shade' });
  await town.fail({ drop: 'before' });
  for (const path of ['items/1060', 'tides']) await api('GET', path);
  expect(notice()).toContain('Offline');
  await town.mend();
  // Not read earlier in this test, so no copy from it can stand in for a real answer.
  await api('GET', 'events');
  expect(notice()).toBeUndefined();
});
