/*
 * Takes a boat through its life by way of the routes: made, manned, given papers, sent in,
 * approved, changed, paused and given up. Most tests begin with a shared helper that makes a boat
 * complete enough to send in and hands back ways to look at it as a guest, as its owner and as the
 * team. Approval and the checking of papers are two separate things, and time has to be moved on
 * for the second, so the order of approving, waiting and looking is part of what is tested.
 */
import { expect, test } from 'vitest';
import type { ActivitySaved, BoatSent, FleetData, FleetMade } from '../../../src/boats/fleet/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { DraftCheck } from '../../../src/wizard/types';
import type { Listing, Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';
import { PHOTO } from '../../testing/photo';

/**
 * The numbers are strings, as a form sends them. It has no photo, paper or crew, so on its own it
 * is not ready to be sent in.
 */
const BOAT = {
  kind: 'Speedboat',
  name: 'Upesi',
  number: 'znu 400',
  capacity: '8',
  lifejackets: '8',
  home_jetty: 'shela',
  comfort: ['shade'],
  about: 'Fast, and in no hurry to prove it.',
  taxi_on: false,
};
/**
 * The id of a person who can be put aboard, not of the account that signs in as captain.
 */
const CAPTAIN = 1;

const file = () => new File([PHOTO], 'paper.jpg');
/**
 * Papers and photos travel as form data because they carry a file; other requests here send plain
 * objects.
 */
const formOf = (fields: Record<string, string | File>) => {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) form.set(name, value);
  return form;
};

/** A boat with a sunset sail, ready to be sent for checking. */
async function boatyard() {
  // The steps build on each other: the photo has to be uploaded before the boat can name it, and
  // photo, captain and registration have to be there before the sail is added.
  const { ask, signIn } = freshTown();
  const [captain, agent, guest] = await Promise.all(
    ['captain', 'agent', 'guest'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const { id } = (await ask<FleetMade>('POST api/fleet/boats', BOAT, captain)).body;
  // Kept without method and 'api/', so that each test can put its own in front and its own ending
  // behind.
  const road = `fleet/boats/${id}`;
  const photo = (await ask<{ url: string }>('POST api/upload', formOf({ photo: file() }), captain)).body.url;
  await ask(`PATCH api/${road}`, { photos: [photo] }, captain);
  await ask(`POST api/${road}/crew`, { person_id: CAPTAIN, role: 'captain' }, captain);
  const paper = { kind: 'boat_reg', number: 'KMA-1', expires: townDay(90), file: file() };
  await ask(`POST api/${road}/docs`, formOf(paper), captain);
  const trip = { act: 'sunset', title: 'Sunset on Upesi', price: '2000', per: 'person', times: '16:30' };
  const { status } = (await ask<ActivitySaved>(`POST api/${road}/activities`, trip, captain)).body;
  // Checked here already, so that a boat that is not complete fails at this point and not later in
  // a test about something else.
  expect(status).toBe('pending');
  // Gives a pair, the boat first and its sail second, as somebody who is not signed in finds them.
  // The high limit keeps the sail from falling off the end of the list.
  const seen = async () => {
    const boats = (await ask<{ id: number }[]>('GET api/boats/fleet')).body;
    const items = (await ask<{ id: number; title: string }[]>('GET api/items?limit=9999')).body;
    return [boats.some(boat => boat.id === id), items.some(({ title }) => title === trip.title)];
  };
  // Reads the fleet anew at each call, so a test sees what the last request has left.
  const own = async () =>
    (await ask<FleetData>('GET api/fleet', undefined, captain)).body.boats.find(boat => boat.id === id);
  const approve = () => ask(`POST api/team/boats/${id}/status`, { status: 'live' }, agent);
  return { ask, captain, guest, road, seen, own, approve };
}

test('a new date of the insurance goes out alone, and a first registration needs its photo', async () => {
  const { ask, captain, road, own } = await boatyard();
  const send = async (paper: Record<string, string | File>) =>
    (await ask(`POST api/${road}/docs`, formOf(paper), captain)).status;
  await send({ kind: 'insurance', number: 'IN-7', expires: townDay(3), file: file() });
  // No file this time: the paper sent just before already has one, so the new date alone is
  // enough, but the paper waits to be checked again.
  expect(await send({ kind: 'insurance', number: 'IN-7', expires: townDay(400) })).toBe(200);
  expect((await own())!.docs).toContainEqual(
    expect.objectContaining({ kind: 'insurance', expires: townDay(400), status: 'waiting' }),
  );
  // A second boat needs a number of its own, since 'znu 400' is taken by the first.
  const { id } = (await ask<FleetMade>('POST api/fleet/boats', { ...BOAT, number: 'znu 401' }, captain)).body;
  const bare = formOf({ kind: 'boat_reg', number: 'KMA-2', expires: townDay(90) });
  expect((await ask(`POST api/fleet/boats/${id}/docs`, bare, captain)).status).toBe(400);
});

test('a boat and its trips are live once its papers are checked and the team has approved it', async () => {
  const { ask, captain, guest, road, seen, own, approve } = await boatyard();
  expect((await ask<BoatSent>(`POST api/${road}/submit`, {}, captain)).body.ok).toBe(true);
  await approve();
  // The team has said yes, yet the registration still waits, so neither the boat nor its sail is
  // seen.
  expect([await own(), await seen()]).toMatchObject([{ papers: 'waiting', live: false }, [false, false]]);
  // Moves on by a minute, after which the papers count as checked and the approved boat goes live
  // without another request.
  await ask('POST test/wait', { ms: 60_000 });
  expect([await own(), await seen()]).toMatchObject([
    { papers: 'ok', live: true, badges: ['Licensed boat', 'Life-jackets for all'] },
    [true, true],
  ]);
  // It has left for guests: from now on somebody has to sail it.
  expect((await ask(`DELETE api/${road}/crew/${CAPTAIN}`, undefined, captain)).status).toBe(409);

  const { activities } = (await own())!;
  // This order is what keeps the boat from being removed: deleting it then only pauses it, and it
  // answers with off_instead.
  const order = { item_id: activities[0]!.id, qty: 2, date_for: townDay(3), phone: '0700000001' };
  expect((await ask('POST api/orders', order, guest)).status).toBe(200);
  expect((await ask(`DELETE api/${road}`, undefined, captain)).body).toMatchObject({ off_instead: true });
  expect([(await own())!.active, ...(await seen())]).toEqual([false, false, false]);
  // Coming back restores the status from before the pause, here live, and so the sail is seen
  // again without a new approval.
  await ask(`PATCH api/${road}`, { ...BOAT, active: true }, captain);
  expect(await seen()).toEqual([true, true]);
});

test('only the people of its business keep a boat, and nobody reads a paper', async () => {
  const { ask, guest, captain, road } = await boatyard();
  // The guest gets a business of their own, so that the refusals below come from the boat
  // belonging to others and not from having no business.
  const other = await ask<{ slug: string }>(
    'POST api/provider',
    { name: 'Others', category: 'transport' },
    guest,
  );
  const roads: [string, object][] = [
    [`PATCH api/${road}`, BOAT],
    [`POST api/${road}/submit`, {}],
    [`POST api/${road}/crew`, { person_id: CAPTAIN, role: 'crew' }],
    [`DELETE api/${road}`, {}],
  ];
  expect(other.status).toBe(200);
  // The answer is 404, as for a boat that does not exist. The road is given to expect so that a
  // failure names it.
  for (const [to, body] of roads) expect((await ask(to, body, guest)).status, to).toBe(404);
  const { body } = await ask('GET api/fleet', undefined, captain);
  // Even the captain, whose papers they are, gets no field of these names back.
  expect(JSON.stringify(body)).not.toMatch(/"(file|key|phone)"/);
});

test('an activity says what is included though it is copied, and fewer people pay for the fewest', async () => {
  const { ask, captain, road, own } = await boatyard();
  const { id } = (await own())!.activities[0]!;
  // Five people at 3000 make the fewest that is charged, 15,000, also when fewer come.
  const dinner = { act: 'sunset', title: 'Dinner', price: '3000', per: 'person', times: '19:00', min: '5' };
  await ask(`POST api/${road}/activities`, { ...dinner, includes: 'A live band', copy_from: id }, captain);
  const { items } = (await ask<{ items: Listing[] }>('GET test/town?items')).body;
  // The new listing stands last. Its one photo comes from the copied sail, while the description
  // has the words sent with this request.
  expect(items.at(-1)).toMatchObject({
    description: expect.stringContaining('A live band'),
    photos: [expect.any(String)],
    min_charge: 15_000,
  });
});

test('an activity leaves from where its boat lies, and a draft names all that publishing asks', async () => {
  const { ask, signIn } = freshTown();
  const captain = await signIn('captain@zandrel.example');
  // Without photo, paper or crew, so the activity stays a draft and its answer says what it still
  // needs.
  const { id } = (await ask<FleetMade>('POST api/fleet/boats', BOAT, captain)).body;
  const trip = { act: 'sunset', title: 'Sunset', price: '2000', per: 'person', times: '16:30' };
  const road = `POST api/fleet/boats/${id}/activities`;
  const { missing, boats } = (await ask<ActivitySaved>(road, trip, captain)).body;
  const draft = boats.find(boat => boat.id === id)!.activities[0]!.id;
  const asked = await ask<DraftCheck>(`POST api/wiz/items/${draft}/publish`, {}, captain);
  // Both roads have to give the same labels in the same order, or the owner would read one list
  // when saving and another when publishing.
  expect(missing).toEqual(asked.body.missing.map(({ l }) => l));
  expect(missing).toContain('A photo');
  expect(missing).not.toContain('Where it leaves from');
});

test('what the team has checked of a boat stands until it has looked at the new numbers, or at a new captain’s licence', async () => {
  const { ask, captain, road, own, approve } = await boatyard();
  await ask(`POST api/${road}/submit`, {}, captain);
  await approve();
  await ask('POST test/wait', { ms: 60_000 });
  // Reads the capacity that stands in the town, while own() tells the one that the owner has
  // written; the two differ as long as the team has not looked.
  const read = async () => {
    const { boats } = (await ask<Town>('GET test/town?boats')).body;
    return boats.find(({ name }) => name === BOAT.name)!.capacity;
  };
  // Raising 8 to 60 waits for the team, so 8 still stands. Lowering to 6 further down holds at
  // once, without an approval.
  await ask(`PATCH api/${road}`, { ...BOAT, capacity: '60', lifejackets: '60' }, captain);
  expect([await read(), await own()]).toMatchObject([8, { capacity: 60, checked: { capacity: 8 } }]);
  await approve();
  expect([await read(), (await own())!.checked]).toEqual([60, undefined]);
  await ask(`PATCH api/${road}`, { ...BOAT, capacity: '6' }, captain);
  expect(await read()).toBe(6);

  const crew = { name: 'Juma Kwanza', phone: '0700000999' };
  const { id } = (await ask<FleetMade>('POST api/fleet/people', crew, captain)).body;
  const main = async () =>
    (await ask(`POST api/${road}/crew`, { person_id: id, role: 'captain', main: true }, captain)).status;
  // A person without a checked licence cannot become the main captain. The same request passes
  // once the licence is there and the minute for checking is over.
  expect(await main()).toBe(409);
  const licence = { kind: 'licence', number: 'L-1', expires: townDay(90), file: file() };
  await ask(`POST api/fleet/people/${id}/docs`, formOf(licence), captain);
  await ask('POST test/wait', { ms: 60_000 });
  expect(await main()).toBe(200);
});

test('a boat that was registered for rides can be paused, and says what kind it is only once it tells of trips', async () => {
  const { ask, captain } = await boatyard();
  // Registered by the road for rides, with a class but no kind, so this boat has no page.
  const taxi = { number: 'ZNU 7', class: 'speed', capacity: '9', lifejackets: '9', home_jetty: 'shela' };
  const { id } = (await ask<FleetMade>('POST api/boats', taxi, captain)).body;
  const change = async (more: object) => {
    const body = { ...taxi, name: 'Haraka', comfort: [], taxi_on: true, ...more };
    return (await ask(`PATCH api/fleet/boats/${id}`, body, captain)).status;
  };
  // Pausing passes without a kind. As soon as the form tells something about the boat, here
  // 'Fast', the kind is asked for and the change is refused.
  expect([await change({ active: false }), await change({ about: 'Fast' })]).toEqual([200, 400]);
  const boat = (await ask<Town>('GET test/town?boats')).body.boats.find(one => one.id === id)!;
  expect(boat).toMatchObject({ status: 'resting', class: 'speed' });
  // A form without a kind leaves class and page as they were, so pausing has not made an empty
  // page.
  expect(boat.page).toBeUndefined();
});

test('a boat that its owner has given up can be registered by whoever has bought it, and by nobody before', async () => {
  const { ask, signIn } = freshTown();
  const [seller, buyer, agent] = await Promise.all(
    ['captain', 'sailor', 'agent'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const { boats, items } = (await ask<Town>('GET test/town?boats&items')).body;
  const trip = items.find(({ title }) => title === 'Sunset dhow sail from Shela')!;
  const { id, number, home_jetty } = boats.find(boat => boat.id === trip.boat_id)!;
  // What it has once earned stays in the books, and the boat with it.
  await ask(
    'POST api/orders',
    { item_id: trip.id, qty: 1, date_for: townDay(2), pay_now: true, phone: '0712345678' },
    buyer,
  );
  const buy = (painted = number) =>
    ask('POST api/boats', { number: painted, class: 'sail', capacity: 8, lifejackets: 8, home_jetty }, buyer);
  // A body with photos takes the short way through the change route, which does not ask for the
  // rest of the form.
  const again = () => ask(`PATCH api/fleet/boats/${id}`, { photos: [], active: true }, seller);
  // The same number with a dash in place of the space counts as the same boat, so another way of
  // writing it does not get round the refusal.
  expect([(await buy()).status, (await buy(number.replace(' ', '-'))).status]).toEqual([409, 409]);
  expect((await ask(`DELETE api/fleet/boats/${id}`, undefined, seller)).body).toMatchObject({
    off_instead: true,
  });
  // The seller comes first here and takes the boat back, which ends the giving up, so the buyer is
  // refused once more.
  expect([(await again()).status, (await buy()).status]).toEqual([200, 409]);
  await ask(`DELETE api/fleet/boats/${id}`, undefined, seller);
  // While it is given up the team cannot bring it back either.
  expect((await ask(`POST api/team/boats/${id}/status`, { status: 'live' }, agent)).status).toBe(409);
  // This time the buyer comes first. The number is then taken, and the seller can no longer return
  // with the old boat.
  expect([(await buy()).status, (await again()).status]).toEqual([200, 409]);
});
