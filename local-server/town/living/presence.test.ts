/*
 * Plays out who sees whom on the map, by requests from several signed-in people. The helper town
 * wraps the requests, and its seen reduces the answer to roles, so an empty list means that nobody
 * is visible. People share a position before anyone looks, because GET presence lists only current
 * shares. Orders, errands and suspended businesses are written straight into the town by
 * test/town.
 */
import { expect, test } from 'vitest';
import type { FriendEntry, LiveMe, LivePresence } from '../../../src/town/living/presence/types';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

type Headers = Record<string, string>;

/**
 * 120 minutes is the longest share that is accepted; 121 would get a 400.
 */
const SHELA = { lat: -2.2945, lng: 40.9156, acc: 8, visibility: 'friends', minutes: 120 };

/** A town, and what people do in it to be seen. */
function town() {
  const { ask, signIn } = freshTown();
  const person = (name: string): Promise<Headers> => signIn(`${name}@zandrel.example`);
  const seen = async (who: Headers) =>
    (await ask<LivePresence[]>('GET api/presence', undefined, who)).body.map(({ role }) => role);
  const share = (who: Headers, more: object = {}) => ask('POST api/presence', { ...SHELA, ...more }, who);
  // GET me/live makes the code if the person has none yet, so a friend can use it right away.
  const code = async (who: Headers) =>
    (await ask<LiveMe>('GET api/me/live', undefined, who)).body.friend_code;
  const friends = async (who: Headers) => (await ask<FriendEntry[]>('GET api/friends', undefined, who)).body;
  const add = async (who: Headers, typed: string) =>
    ask<FriendEntry>('POST api/friends', { code: typed }, who);
  return { ask, person, seen, share, code, friends, add };
}

test('only who said yes sees a friend, until either takes it back, the two hours are over, or they sign out', async () => {
  const { ask, person, seen, share, code, friends, add } = town();
  const [guest, asha, stranger] = await Promise.all([person('guest'), person('asha'), person('stranger')]);
  await share(asha);
  // The route turns what was typed into upper case, so a code in lower case still finds Asha.
  // Until she says yes, her position stays hidden from the guest.
  expect((await add(guest, (await code(asha)).toLowerCase())).body.status).toBe('sent');
  expect(await seen(guest)).toEqual([]);
  const [asked] = await friends(asha);
  expect(asked!.status).toBe('asks_you');
  // Nobody says yes for somebody else.
  const [sent] = await friends(guest);
  // The entry carries Asha's id, but the friendship behind it names her as the one who was asked,
  // so the guest's own yes is refused.
  expect((await ask(`POST api/friends/${sent!.id}/accept`, undefined, guest)).status).toBe(403);

  await ask(`POST api/friends/${asked!.id}/accept`, undefined, asha);
  // Friendship works both ways, yet Asha sees only herself, because the guest shares no position.
  expect([await seen(guest), await seen(asha), await seen(stranger)]).toEqual([['friend'], ['me'], []]);
  await ask(`DELETE api/friends/${asked!.id}`, undefined, asha);
  expect([await seen(guest), await friends(guest)]).toEqual([[], []]);

  // Two who ask each other are friends.
  await add(guest, await code(asha));
  // The old friendship was deleted, so the guest's request is new. Asha's request finds it with
  // her as the one asked, which accepts it.
  expect((await add(asha, await code(guest))).body.status).toBe('friends');
  expect(await seen(guest)).toEqual(['friend']);
  // 120 × 60,000 ms is the full length of the share, and a share is over as soon as its end is
  // reached.
  await ask('POST test/wait', { ms: 120 * 60_000 });
  expect(await seen(guest)).toEqual([]);
  await share(asha);
  // A share holds the session that made it and goes when that session ends, although these two
  // hours have just begun.
  await ask('POST api/auth/logout', {}, asha);
  expect(await seen(guest)).toEqual([]);
});

test('one’s own code and an unknown one are refused', async () => {
  const { person, code, add } = town();
  const [guest] = await Promise.all([person('guest')]);
  expect((await add(guest, await code(guest))).body.error).toContain('your own code');
  expect((await add(guest, 'NOBODY')).status).toBe(404);
});

test('everyone sees a business that is live, and nobody else', async () => {
  const { ask, person, seen, share } = town();
  const [captain, guest] = await Promise.all([person('captain'), person('guest')]);
  expect((await share(guest, { visibility: 'public' })).status).toBe(403);
  expect((await share(captain, { visibility: 'public' })).status).toBe(200);
  expect(await seen(guest)).toEqual(['provider']);
  const { businesses } = (await ask<Town>('GET test/town?businesses')).body;
  // The business is checked again at every look, so a suspension hides a share that is still
  // running. These two are not friends, so no other role remains.
  for (const one of businesses) one.status = 'suspended';
  await ask('POST test/town', { businesses });
  expect(await seen(guest)).toEqual([]);
});

test('a guest sees the runner with their order from pick-up to hand-over', async () => {
  const { ask, person, seen, share } = town();
  const [runner, guest, asha] = await Promise.all([person('runner'), person('guest'), person('asha')]);
  await share(runner);
  const { people, food_staff } = (await ask<Town>('GET test/town?people&food_staff')).body;
  const { id } = people.find(({ email }) => email.startsWith('guest'))!;
  // This has to be the staff entry of the signed-in runner, or no order below would count as
  // carried by them.
  const staff = food_staff!.find(({ user_id }) => user_id)!;
  const stages = [];
  for (const stage of ['packed', 'onway', 'delivered']) {
    // The runner here is the id of the staff entry, not that of the person.
    const food = { stage, runner: staff.id, drop_code: '1234' };
    const order = { code: 'QZ1', person: id, status: 'on_the_way', item: { title: 'Biryani' }, food };
    await ask('POST test/town', { orders: [order] });
    stages.push([await seen(guest), await seen(asha)]);
  }
  // One row for each stage, the guest first and Asha second: the runner shows only while the food
  // is on its way, and only to whoever ordered it.
  expect(stages).toEqual([
    [[], []],
    [['courier'], []],
    [[], []],
  ]);

  // Without food in it, this order can count only through the errand with the same code.
  const order = { code: 'QZ2', person: id, status: 'on_the_way', item: { title: 'Runner' } };
  const errands = [];
  for (const status of ['assigned', 'picked', 'delivered']) {
    const errand = { id: 1, code: 'QZ2', person: id, status, staff: staff.id };
    await ask('POST test/town', { orders: [order], errands: [errand] });
    errands.push([await seen(guest), await seen(asha)]);
  }
  expect(errands).toEqual(stages);
});
