/*
 * Checks that a boat which wind or darkness keeps in can be had by no road: orders, sails,
 * packages, the team's links and confirmations, and the list of boats on call. Each test starts
 * its own town, and `windyTown` gives one with a front on the second day from now and a guest
 * signed in. Two of the tests move the front onto the calm day after something was started there,
 * to show that the forecast is asked again at each later step and not only at the first.
 */
import { expect, test } from 'vitest';
import type { BoatsNow } from '../../src/boats/now/types';
import type { Sail } from '../../src/boats/sails/types';
import type { BasketAnswer } from '../../src/market/basket/types';
import type { Taken } from '../../src/places/catalogue/start-times';
import type { ServerItem } from '../../src/places/types';
import type { PackageRequest } from '../../src/plan/packages/types';
import { from, nice, townDay } from '../../src/shell/calendar/dates';
import { freshTown } from '../testing/fresh-town';

/**
 * Tomorrow is calm and the day after is windy; tests that need a change of weather send a new list
 * of fronts.
 */
const [calm, windy] = [1, 2].map(day => townDay(day)) as [string, string];
const phone = '0700000001';
/**
 * Set anew by `windyTown`; kept out here for the test that needs a second sign-in in the same
 * town.
 */
let town: ReturnType<typeof freshTown>;

/**
 * Answers with an `ask` that already carries the guest's sign-in, so the tests pass only road and
 * body.
 */
async function windyTown() {
  town = freshTown();
  const { ask, signIn } = town;
  await ask('POST test/town', { fronts: [windy], playing: { mode: 'mock' } });
  const guest = await signIn('guest@zandrel.example');
  return <T>(road: string, body?: object) => ask<T>(road, body, guest);
}

test('in strong wind no boat trip and no boat for the open sea can be booked, and it is said when one can', async () => {
  const ask = await windyTown();
  const { body: items } = await ask<ServerItem[]>('GET api/items?limit=500');
  // A title with a pattern must be refused on the windy day for that reason; one without must be
  // bookable in the same wind.
  const cases: [title: string, says?: RegExp][] = [
    ['Sunset dhow sail from Shela', /no dhow sails/],
    ['Overnight sail to Kiwayu', /no boat crosses the open sea/],
    ['Private speedboat to Kiwayu', /no boat crosses the open sea/],
    ['Kayaks in the mangroves', /no boat trip goes out/],
    ['Pate Island in a day', /no boat crosses the open sea/],
    ['The dhow builders of Matondoni'],
    ['Airport boat to Shela'],
    ['Old town alley walk'],
  ];
  for (const [title, says] of cases) {
    const { id: item_id } = items.find(item => item.title === title)!;
    // Gives the text of the refusal, or '' when the order went through, so both outcomes compare
    // as strings.
    const book = async (date_for: string) =>
      (await ask('POST api/orders', { item_id, qty: 1, date_for, phone })).body.error ?? '';
    const why = await book(windy);
    // Finds the day that the refusal itself proposes by writing out each candidate the way the
    // message does.
    const day = from(townDay(3), 7).find(day => why.includes(`It can go on ${nice(day)}.`)) ?? '';
    // Two claims in one: the reason fits, and the proposed day can really be booked, which gives
    // ''.
    if (says) expect([why, await book(day)], title).toEqual([expect.stringMatching(says), '']);
    else expect(why, title).toBe('');
    expect(await book(calm), title).toBe('');
  }
});

test('nobody books a kayak for an evening that is dark by then', async () => {
  const { ask } = freshTown();
  const { body: items } = await ask<ServerItem[]>('GET api/items?limit=500');
  const { id } = items.find(({ title }) => title === 'Kayaks in the mangroves')!;
  // Asks about one kayak trip for today; an empty answer means that nothing stands in its way.
  const why = async () => (await ask<Taken>(`GET api/taken?wishes=1*${id}*${townDay()}`)).body;
  expect(await why()).toEqual({});
  // Nine hours, 32,400,000 ms, bring the town's clock to an evening too late for the trip.
  await ask('POST test/wait', { ms: 9 * 3_600_000 });
  // Only the values are compared, so the test does not depend on how the answer names the wish.
  expect(Object.values(await why())).toEqual([{ '': expect.stringContaining('too late') }]);
});

test('seats on sails are neither sold, held nor offered for a day on which no dhow sails', async () => {
  const ask = await windyTown();
  const says = expect.stringContaining('no dhow sails');
  const sailsOn = async (day: string) =>
    (await ask<{ sails: Sail[] }>(`GET api/sails?day=${day}`)).body.sails;
  const wish = { kind: 'sunset', at: '16:30', jetty: 'Shela jetty' };
  // Starts a sail with one seat for the guest; mode and day are what the cases differ in.
  const start = (mode: string, day: string) =>
    ask<Sail>('POST api/sails', { ...wish, mode, day, my_seats: 1 });
  expect((await start('shared', windy)).body.error).toEqual(says);
  // Both are started while the day is still calm, so that there is something to sell and to join
  // when the wind turns.
  const [shared, own] = [(await start('shared', calm)).body, (await start('private', calm)).body];
  expect((await sailsOn(calm)).find(({ token }) => token === shared.token)).toMatchObject({ left: 8 });
  // The forecast has changed since.
  await ask('POST test/town', { fronts: [calm] });
  // The sail stays listed, but with no seats left and the reason beside it, instead of vanishing.
  expect((await sailsOn(calm)).find(({ token }) => token === shared.token)).toMatchObject({
    left: 0,
    stays_in: says,
  });
  const line = { token: shared.token, seats: 1, care: 0 };
  expect((await ask('POST api/sails/pay', { phone, lines: [line] })).body.error).toEqual(says);
  // The private sail is reached by its token, and joining it has to be refused like paying for a
  // shared one.
  expect((await ask(`POST api/sails/${own.token}/join`, { seats: 2 })).body.error).toEqual(says);
});

test('a package on the water is asked for only on a day on which its boat goes', async () => {
  const ask = await windyTown();
  const wish = { time: '16:45', jetty: 'Shela jetty', people: 2, servings: 2, menu: '', extras: [] };
  // Undefined means that the request was accepted, as an answer without a refusal has no `error`.
  const request = async (day: string) =>
    (await ask('POST api/packages/sunset-sail-with-dinner/request', { ...wish, day })).body.error;
  expect(await request(windy)).toContain('no dhow sails');
  expect(await request(calm)).toBeUndefined();
});

test('the team promises no boat either that the wind keeps in', async () => {
  const ask = await windyTown();
  // `any` is the town's plain `ask`, which takes the sign-in as its third argument; `work` fills
  // in the team's.
  const { signIn, ask: any } = town;
  const team = await signIn('agent@zandrel.example');
  const says = expect.stringContaining('no dhow sails');
  const work = async <T>(road: string, body?: object) => (await any<T>(road, body, team)).body;
  const text = `sunset sail for 2 on ${windy}`;
  const found = await work<BasketAnswer>('POST api/basket/parse', { text, planned: true });
  // The words are understood, yet no line is offered: the reason stands in `kept_in` instead.
  expect(found).toMatchObject({ lines: [], kept_in: [says] });
  // Without a date the same words do find a listing; its id is needed to try a link for the windy
  // day.
  const { lines } = await work<BasketAnswer>('POST api/basket/parse', { text: 'sunset sail', planned: true });
  const line = { item_id: lines[0]!.item.id, qty: 2, date_for: windy };
  expect((await work('POST api/care/links', { phone, lines: [line] })).error).toEqual(says);

  const wish = { time: '16:45', jetty: 'Shela jetty', people: 2, servings: 2, menu: '', extras: [] };
  await ask('POST api/packages/sunset-sail-with-dinner/request', { ...wish, day: calm });
  const start = { kind: 'sunset', at: '16:30', jetty: 'Shela jetty', mode: 'shared', day: calm, my_seats: 1 };
  const { token } = (await ask<Sail>('POST api/sails', start)).body;
  // The sail has to be off before the team can try to put it on again under the new front.
  await work(`POST api/admin/sails/${token}/off`, { why: 'weather' });
  await any('POST test/town', { fronts: [calm] });
  expect((await work(`POST api/admin/sails/${token}/on`)).error).toEqual(says);
  const { requests } = await work<{ requests: PackageRequest[] }>('GET api/admin/packages/requests');
  // Picks the guest's request by its day, as the list may hold others.
  const { id } = requests.find(({ choices }) => choices.day === calm)!;
  expect((await work(`POST api/admin/packages/requests/${id}`, { status: 'confirmed' })).error).toEqual(says);
});

test('at night no boat is on call for the open sea, and none whose people sleep', async () => {
  const { ask } = freshTown();
  const onCall = async () =>
    (await ask<BoatsNow>('GET api/boats/now')).body.on_call.map(({ title }) => title);
  // First shows that the ferry is on call when the town starts, so its absence later means
  // something.
  expect(await onCall()).toContain('Ferry to Pate and Faza');
  const { businesses } = (await ask<{ businesses: { name: string }[] }>('GET test/town?businesses')).body;
  // All businesses but Channel Boats are open round the clock, so closing hours cannot be what
  // keeps another's boat off the list; for the ferry that leaves the dark.
  const awake = businesses.map(one => (one.name === 'Channel Boats' ? one : { ...one, hours: '24 hours' }));
  await ask('POST test/town', { businesses: awake });
  await ask('POST test/wait', { ms: 13 * 3_600_000 });
  const [shared, ferry] = ['Shared boat, town to Shela', 'Ferry to Pate and Faza'];
  const titles = await onCall();
  // Shows that the list is not simply empty at night, which would let the next check pass for
  // nothing.
  expect(titles).toContain('Airport boat to Shela');
  expect([shared, ferry].filter(title => titles.includes(title!))).toEqual([]);
});
