/*
 * Drives the places routes as guest, captain, agent and admin, and judges mostly by what the
 * public list then shows. Places come into it by a guest's proposal, a team decision on a
 * suggestion, or a survey record. Each test calls `town()` for its own start, then sends its
 * requests one after another, because each step builds on the state the last one left.
 */
import { expect, test } from 'vitest';
import { shelaMap } from '../../../src/data/shela-map';
import type { PlaceSuggestion, PublicPlace } from '../../../src/places/types';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

const BEACH = { name: 'Kibandani Cove', cat: 'beach', note: 'Shade until ten', lat: -2.31, lng: 40.9 };

async function town() {
  const { ask, signIn } = freshTown();
  // The order of names must match the variables on the left: the captain becomes `other`, a
  // signed-in person who did not write the guest's places.
  const [guest, other, agent, admin] = await Promise.all(
    ['guest', 'captain', 'agent', 'admin'].map(name => signIn(`${name}@zandrel.example`)),
  );
  // Without `who` the request carries no sign-in, so `named` finds only what everybody sees, and
  // undefined means that the public list lacks the name.
  const places = async (who = {}) => (await ask<PublicPlace[]>('GET api/places', undefined, who)).body;
  const named = async (name: string) => (await places()).find(place => place.name === name);
  return { ask, guest, other, agent, admin, places, named };
}

test('what waits is seen by its author and the team; changed words wait again', async () => {
  const { ask, guest, other, agent, named } = await town();
  const { id } = (await ask<PublicPlace>('POST api/places', BEACH, guest)).body;
  expect(await named(BEACH.name)).toBeUndefined();
  const mine = async (who = guest) =>
    (await ask<PublicPlace[]>('GET api/me/places', undefined, who)).body.some(one => one.id === id);
  expect(await Promise.all([mine(guest), mine(other)])).toEqual([true, false]);
  expect((await ask(`PATCH api/places/${id}`, BEACH, other)).status).toBe(404);
  const { places } = (await ask<{ places: PublicPlace[] }>('GET api/team/pending', undefined, agent)).body;
  expect(places.find(one => one.id === id)).toMatchObject({ added_by: 'Amina Yusuf', status: 'pending' });

  await ask(`PATCH api/team/places/${id}`, { status: 'live' }, agent);
  expect(await named(BEACH.name)).toMatchObject({ id, emoji: '🏖' });
  // The place is live by now, so the new name would show at once if an author's edit did not send
  // it back to wait.
  await ask(`PATCH api/places/${id}`, { ...BEACH, name: 'Buy my shirts' }, guest);
  expect(await named('Buy my shirts')).toBeUndefined();
});

test('a place that breaks the rules is hidden, deleted and put back as any other content', async () => {
  const { ask, guest, admin, named } = await town();
  const { id } = (await ask<PublicPlace>('POST api/places', BEACH, guest)).body;
  // `row` is the place's id except when restoring: the trash entry goes by its own `trash_id`.
  const does = (action: string, row = id) =>
    ask(`POST api/team/content/place/${row}`, { action, reason: 'Spam' }, admin);
  await does('show');
  expect(await named(BEACH.name)).toBeDefined();
  await does('delete');
  expect(await named(BEACH.name)).toBeUndefined();
  const { trash } = (
    await ask<{ trash: { trash_id: number }[] }>('GET api/team/content?show=trash', undefined, admin)
  ).body;
  await does('restore_trash', trash[0]!.trash_id);
  expect(await named(BEACH.name)).toBeDefined();
});

// Each row holds a label, the place's reference, what the guest tells, and the changed places as
// reference, name, status and type. `p2` is the place with id 2. It keeps its pharmacy name
// although the request says “Zafarani House”, so `place_name` alone renames nothing.
test.each([
  ['a name', 'sm:sh-022', { name: 'Zafarani Rooms' }, [['sm:sh-022', 'Zafarani Rooms', 'live', 'other']]],
  // The paper can't be changed: the place is hidden there and stands anew where it is.
  [
    'another spot',
    'sm:sh-022',
    { lat: -2.3, lng: 40.91 },
    [
      ['sm:sh-022', 'Zafarani House', 'hidden', 'other'],
      ['was sm:sh-022', 'Zafarani House', 'live', 'stay'],
    ],
  ],
  [
    'a type',
    'p2',
    { cat: 'shop' },
    [['qz-mwarobaini-pharmacy-shela', 'Mwarobaini Pharmacy', 'live', 'shop']],
  ],
])('the team applies %s', async (_, ref, told, expected) => {
  const { ask, guest, agent, places } = await town();
  // The whole list is kept as one string, so that a place whose JSON still occurs in it counts as
  // unchanged. What remains below is both the altered places and the new ones.
  const before = JSON.stringify(await places());
  await ask('POST api/places/suggest', { ref, place_name: 'Zafarani House', ...told }, guest);
  // The suggestion just sent is taken to be the last in the team's list.
  const { body: fixes } = await ask<PlaceSuggestion[]>('GET api/team/suggestions', undefined, agent);
  const body = { action: 'apply', lat: -2.294, lng: 40.915 };
  await ask(`POST api/team/suggestions/${fixes.at(-1)!.id}`, body, agent);
  const changed = (await places()).filter(place => !before.includes(JSON.stringify(place)));
  // A place that stands anew has no `ref`, so it is told by `was`, the reference it had on the
  // printed map.
  expect(
    changed.map(({ was, ...place }) => [
      place.ref ?? (was && `was ${was}`),
      place.name,
      place.status,
      place.cat,
    ]),
  ).toEqual(expected);
});

test('a listing stands where its place of the printed map is by now, however often the team moves that', async () => {
  const { ask, guest, agent, places } = await town();
  const title = 'Kasa Beach Hotel';
  const ref = `sm:${shelaMap.find(({ name }) => name === title)!.id}`;
  const moves = async (ref: string, to: { lat: number; lng: number }) => {
    await ask('POST api/places/suggest', { ref, place_name: title, ...to }, guest);
    const { body: fixes } = await ask<PlaceSuggestion[]>('GET api/team/suggestions', undefined, agent);
    await ask(
      `POST api/team/suggestions/${fixes.at(-1)!.id}`,
      { action: 'apply', lat: -2.294, lng: 40.915 },
      agent,
    );
    const { items } = (await ask<Town>('GET test/town?items')).body;
    // The listing must land on the guest's spot, such as -2.3, and not on the -2.294 that the
    // agent's request carries.
    expect(items.find(item => item.title === title)).toMatchObject(to);
  };
  await moves(ref, { lat: -2.3, lng: 40.91 });
  // The first move made a new place that remembers the printed reference. The second move names
  // that place by its number, the third names the printed reference again, and the listing must
  // follow both.
  const { id } = (await places()).find(({ was }) => was === ref)!;
  await moves(`p${id}`, { lat: -2.31, lng: 40.92 });
  await moves(ref, { lat: -2.3, lng: 40.91 });
});

test('a business that surveyors mark as public is on everybody’s map, as they last recorded it', async () => {
  const { ask, admin, named } = await town();
  const record = { kind: 'business', name: 'Fundi Saa', lat: -2.294, lng: 40.915, public: true };
  const { id } = (await ask<{ id: number }>('POST api/survey', record, admin)).body;
  // The record has no `props.cat`, so the type falls back to “shop”.
  expect(await named('Fundi Saa')).toMatchObject({ cat: 'shop' });
  await ask(`PATCH api/survey/${id}`, { ...record, name: 'Fundi Saa na Simu' }, admin);
  expect(await named('Fundi Saa na Simu')).toBeDefined();
  // This sends the first name again, so a place that wrongly stayed would be found under the name
  // looked up next.
  await ask(`PATCH api/survey/${id}`, { ...record, public: false }, admin);
  expect(await named('Fundi Saa')).toBeUndefined();
});
