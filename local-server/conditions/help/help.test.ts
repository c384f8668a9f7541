/*
 * These tests follow help from the first request to its end: who is listed nearest, a guest's walk
 * home that the host can watch, and a call to boat mechanics. Each uses a fresh town, changes its
 * stored data through 'test/town' and moves its time on with 'test/wait', so hours pass without
 * waiting. Notes are the main evidence: the tests read them for each person and look at `urgent`,
 * which changes or goes away as somebody answers, arrives or gives up. The order of the steps
 * matters, because later expectations build on the notes and calls left by earlier ones.
 */
import { expect, test } from 'vitest';
import type { HealthNow, HomeWalk, MechanicCall } from '../../../src/conditions/help/types';
import type { ServerNote } from '../../../src/me/types';
import type { TeamWaits } from '../../../src/server/account/desks';
import { tappedText } from '../../me/notes/help-calls';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

test('whoever is nearest comes first; without a position whoever is in the same village', async () => {
  const { ask } = freshTown();
  const names = async (query: string) =>
    (await ask<HealthNow>(`GET api/health/now?${query}`)).body.hospitals.map(({ name, km }) => [
      name,
      km !== undefined,
    ]);
  const [shela, clinic, hospital] = ['Daktari Neema', 'Afya Bora Clinic', 'Zandrel Hospital'];
  // The query names the other village as well, yet the clinic in Shela comes first: with a
  // position the area is not used.
  expect(await names('area=Zandrel%20Town&lat=-2.295&lng=40.914')).toEqual([
    [shela, true],
    [hospital, true],
    [clinic, true],
  ]);
  expect((await names('area=Shela')).map(([name]) => name)[0]).toBe(shela);
  // Without a position no distance is known, so `km` is missing from the answer and the second
  // value is false.
  expect((await names('area=Zandrel%20Town')).at(-1)).toEqual([shela, false]);
});

test('a host follows a paid guest home, and reads the truth at every turn', async () => {
  const { ask, signIn, base } = freshTown('stay');
  const [guest, host] = await Promise.all(
    ['guest', 'captain'].map(name => signIn(`${name}@zandrel.example`)),
  );
  expect((await ask('POST api/walk/home', {}, host)).status).toBe(409);
  const { businesses, people } = (await ask<Town>('GET test/town?businesses&people')).body;
  const owner = people.find(({ email }) => email === 'captain@zandrel.example')!.id;
  const start = async () => (await ask<HomeWalk>('POST api/walk/home', {}, guest)).body;
  // No house belongs to an account of the host yet, so the walk is only practice and its note says
  // so.
  expect((await start()).note).toContain('practice house');
  // From here the house has an owner who can be told. Emptying the trips in the same request
  // clears the practice walk away.
  for (const house of businesses) if (house.slug === 'zandrel-house') house.owners = [owner];
  await ask('POST test/town', { businesses, trips: [] });

  const { token, note } = await start();
  expect(note).toBeUndefined();
  // Starting again while the walk is on gives the same token, so a second tap does not open a
  // second walk.
  expect((await start()).token).toBe(token);
  // Fetched without any sign-in: the token in the address is all that the page needs.
  const page = async (of = token) => (await fetch(`${base}/trip/${of}/`)).text();
  const at = (who: typeof guest) =>
    ask(`POST api/trips/share/${token}/pos`, { lat: -2.2662, lng: 40.9012, acc: 9 }, who);
  expect(await page()).toContain('not sent a position');
  // Only the walker may send positions. The host gets 404 for the same token, and the position
  // that counts for the page is the guest's.
  expect([(await at(host)).status, (await at(guest)).status]).toEqual([404, 200]);
  expect(await page()).toContain('33 m to go');
  // Filtering by the link of this walk keeps notes about other walks out of the comparison.
  const told = async () => {
    const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, host)).body;
    return notes
      .filter(({ link }) => link === `?escort=${token}`)
      .map(({ title, urgent }) => [title, urgent]);
  };
  expect(await told()).toEqual([['Amina Yusuf walks home', 'work']]);
  // Arriving twice must not tell the host twice: the list below has a single note of arrival.
  for (const _ of [1, 2]) await ask(`POST api/walk/home/${token}/arrived`, {}, guest);
  expect(await page()).toContain('is home');
  expect((await at(guest)).status).toBe(409);
  // Newest first. The earlier note stays in the list but is no longer urgent once the guest is
  // home.
  expect(await told()).toEqual([
    ['Amina Yusuf is home', undefined],
    ['Amina Yusuf walks home', undefined],
  ]);

  // The next time the phone dies on the way.
  const later = await start();
  // A finished walk is not taken up again, so its old page keeps saying that the guest is home.
  expect(later.token).not.toBe(token);
  await ask(`POST api/trips/share/${later.token}/pos`, { lat: -2.2662, lng: 40.9012, acc: 9 }, guest);
  // Eleven minutes without a new position are enough for the host to be told.
  await ask('POST test/wait', { ms: 11 * 60_000 });
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, host)).body;
  expect(notes[0]).toMatchObject({
    title: 'Nothing comes from Amina Yusuf',
    body: expect.stringContaining('The last position came at'),
    link: `?escort=${later.token}`,
    urgent: 'work',
  });
  // The host sleeps: others are called, until somebody answers or the guest is home.
  const agent = await signIn('agent@zandrel.example');
  const called = async () =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, agent)).body.notes
      .filter(({ urgent }) => urgent === 'call')
      .map(({ title }) => title);
  // After eleven minutes the matter is still with the host alone; the agent is called only after
  // the further two hours.
  expect(await called()).toEqual([]);
  await ask('POST test/wait', { ms: 2 * 3_600_000 });
  const [first] = (await ask<TeamWaits>('GET api/team/waits', undefined, agent)).body.waits;
  expect([await called(), first]).toMatchObject([
    ['Nothing comes from Amina Yusuf'],
    { what: 'Nothing comes from Amina Yusuf', link: `?escort=${later.token}` },
  ]);
  const ended = await page(later.token);
  // With the walk unresolved the page offers what helps a search: the last position, its latitude
  // written with five decimals, and a way to call the guest.
  for (const text of ['Nobody has said', 'The phone was here at', 'geo:-2.26620', 'Call Amina Yusuf'])
    expect(ended).toContain(text);
  // Nobody looks for them a month later.
  await ask('POST test/wait', { ms: 30 * 86_400_000 });
  // Thirty days later neither the position nor a phone number may be left on the page.
  expect(await page(later.token)).not.toMatch(/geo:|tel:\+/);
  await ask(`POST api/walk/home/${later.token}/arrived`, {}, guest);
  // An arrival reported this late still ends the call to the agent.
  expect(await called()).toEqual([]);
});

test('two people with one account each have their own way home', async () => {
  const { ask, signIn, base } = freshTown('stay');
  const one = await signIn('guest@zandrel.example');
  // The same account signs in a second time, as two people sharing it would; the walks must follow
  // the sign-in, not the account.
  const other = await signIn('guest@zandrel.example');
  const host = await signIn('captain@zandrel.example');
  const { businesses, people } = (await ask<Town>('GET test/town?businesses&people')).body;
  const owners = [people.find(({ email }) => email === 'captain@zandrel.example')!.id];
  // Every house gets the host as owner, so the notes reach them whichever house a walk leads to.
  await ask('POST test/town', { businesses: businesses.map(house => ({ ...house, owners })), trips: [] });
  const start = async (who: typeof one) => (await ask<HomeWalk>('POST api/walk/home', {}, who)).body.token;
  // The starts are awaited one after the other, which decides who is shown with "(2)" below.
  const [first, second] = [await start(one), await start(other)];
  expect(first).not.toBe(second);
  await ask(`POST api/walk/home/${second}/arrived`, {}, other);
  const page = async (token: string) => (await fetch(`${base}/trip/${token}/`)).text();
  expect(await page(first)).toContain('Amina Yusuf walks home');
  expect(await page(second)).toContain('Amina Yusuf (2) is home');
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, host)).body;
  expect(notes[0]).toMatchObject({
    title: 'Amina Yusuf (2) is home',
    body: expect.stringContaining('still on'),
  });
  // The second walk has ended, so only the first may still be urgent.
  expect(notes.filter(({ urgent }) => urgent).map(({ link }) => link)).toEqual([`?escort=${first}`]);
});

// Each row gives the wait as counted, the wait by the phone's clock, and the text expected. 600
// and 620 agree closely enough for a plain time, while 60 against 7200 names the phone's clock as
// the source. A difference that is far too large or negative leaves only "before".
test.each([
  ['at once', 5, 5, /^$/],
  ['waited, right clock', 600, 620, /^Tapped at \d\d:\d\d$/],
  ['closed meanwhile', 60, 7200, /^By the phone’s clock tapped at/],
  ['began in 2020', 60, 200_000_000, /^Tapped before/],
  ['clock set back', 600, -3600, /^Tapped before/],
])('a call that comes late says when it was made, as far as that is known: %s', (_, ago, by_clock, says) => {
  expect(tappedText({ ago, by_clock })).toMatch(says);
});

test('a mechanic is called only under a number, and nobody claims a call that reached none', async () => {
  const { ask, signIn } = freshTown();
  const call = { phone: '0712345678', engine: 'Yamaha 40', problem: 'Smoke', share: 1, lat: null, lng: null };
  expect((await ask('POST api/sos/mechanic', { ...call, phone: '' })).status).toBe(400);
  // The number is fine now, but no worker has an account yet, so there is nobody to reach.
  expect((await ask('POST api/sos/mechanic', call)).body.error).toContain('nobody was called');
  const mechanic = await signIn('captain@zandrel.example');
  const { hire_workers: workers = [], people } = (await ask<Town>('GET test/town?hire_workers&people')).body;
  const account = people.find(({ email }) => email === 'captain@zandrel.example')!.id;
  await ask('POST test/town', { hire_workers: workers.map(worker => ({ ...worker, account })) });
  // All workers now share the account of the caller, and a call does not go to whoever made it.
  expect((await ask('POST api/sos/mechanic', call, mechanic)).body.error).toContain('nobody was called');
  const guest = await signIn('guest@zandrel.example');
  expect((await ask('POST api/sos/mechanic', call, guest)).status).toBe(200);
  const newest = async (who: typeof guest) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes[0]!;
  const called = await newest(mechanic);
  // The local number is turned into its international form, and without a position the body ends
  // after the problem.
  expect(called).toMatchObject({
    title: 'Boat breakdown: call +254712345678',
    body: 'Yamaha 40 · Smoke',
    urgent: 'call',
  });

  // Whoever called hears it from the first to answer.
  const answer = () => ask(`POST api/me/notes/${called.id}/answer`, {}, mechanic);
  // The first answer claims the call; the second finds it taken and gets 409, even from the same
  // mechanic.
  expect([(await answer()).status, (await answer()).status]).toEqual([200, 409]);
  expect((await newest(mechanic)).urgent).toBe('mine');
  expect(await newest(guest)).toMatchObject({
    title: expect.stringContaining('has answered your call for help'),
    body: expect.stringMatching(/^\+254/),
    urgent: 'answer',
  });
});

test('whoever has answered a call for help can say that they cannot come: the others are called again', async () => {
  const { ask, signIn } = freshTown();
  const [guest, one, other] = await Promise.all(
    ['guest', 'captain', 'host'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const { hire_workers: workers = [], people } = (await ask<Town>('GET test/town?hire_workers&people')).body;
  const idOf = (name: string) => people.find(({ email }) => email === `${name}@zandrel.example`)!.id;
  const accounts = [idOf('captain'), idOf('host')];
  // The accounts alternate: workers 0 and 2 go to the first, worker 1 to the second, so both are
  // called.
  await ask('POST test/town', {
    hire_workers: workers.map((worker, at) => ({ ...worker, account: accounts[at % 2] })),
  });
  const urgent = async (who: typeof guest) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes.filter(
      note => note.urgent,
    );
  const call = { phone: '0712345678', engine: 'Yamaha 40', problem: 'Smoke', share: 1, lat: null, lng: null };
  await ask('POST api/sos/mechanic', call, guest);
  // Acts on the newest urgent note of that person, so it needs one to be there when it is called.
  const says = async (who: typeof guest, what: string) =>
    (await ask(`POST api/me/notes/${(await urgent(who))[0]!.id}/${what}`, {}, who)).status;

  // As soon as one has answered, the call is no longer urgent for the other.
  expect([await says(one, 'answer'), await urgent(other)]).toEqual([200, []]);
  expect(await says(one, 'cannot')).toBe(200);
  expect(await urgent(one)).toEqual([]);
  // Giving up hands the call back: the other is called again, with the caller's number to dial.
  expect(await urgent(other)).toMatchObject([{ urgent: 'call', link: 'tel:+254712345678' }]);
  expect(await urgent(guest)).toMatchObject([{ title: expect.stringContaining('cannot come') }]);

  // When the last of them cannot either, nobody is left waiting for somebody.
  expect([await says(other, 'answer'), await says(other, 'cannot')]).toEqual([200, 200]);
  // Both have given up, so after six minutes the caller must be told to look for help elsewhere.
  await ask('POST test/wait', { ms: 6 * 60_000 });
  expect((await urgent(guest)).map(({ title }) => title)).toContain(
    'Nobody has answered: call 999 or sea rescue',
  );
});

test('when no mechanic answers, the caller reads whom to call, and the team has their number', async () => {
  const { ask, signIn } = freshTown();
  const { hire_workers: workers = [], people } = (await ask<Town>('GET test/town?hire_workers&people')).body;
  const account = people.find(({ email }) => email === 'captain@zandrel.example')!.id;
  await ask('POST test/town', { hire_workers: workers.map(worker => ({ ...worker, account })) });
  const [guest, mechanic, agent] = await Promise.all(
    ['guest', 'captain', 'agent'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const notesOf = async (who: typeof guest) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes;
  const newest = async (who: typeof guest) => (await notesOf(who))[0]!;
  const urgent = async (who: typeof guest) =>
    (await notesOf(who)).filter(one => one.urgent).map(({ title }) => title);
  const place = { lat: -2.27, lng: 40.9, acc: 2500 };
  const body = { phone: '0712345678', engine: '', problem: 'Smoke', share: 1, ...place };
  // Without `who` the call is made without an account; the code that comes back is then the only
  // hold on it.
  const call = async (who?: typeof guest) =>
    (await ask<MechanicCall>('POST api/sos/mechanic', body, who)).body.code;
  const stands = async (code: string) => (await ask<MechanicCall>(`GET api/sos/mechanic/${code}`)).body;

  const code = await call(guest);
  // The empty engine leaves no gap or stray dot, and the accuracy of 2500 becomes "within 2500 m".
  expect((await newest(mechanic)).body).toBe('Smoke · -2.27, 40.9 · within 2500 m');
  await ask('POST test/wait', { ms: 6 * 60_000 });
  const alone = 'Nobody has answered: call 999 or sea rescue';
  expect(await newest(guest)).toMatchObject({ title: alone, urgent: 'answer' });
  expect(await newest(agent)).toMatchObject({ link: 'tel:+254712345678' });
  // The code alone shows how the call stands, so a caller without an account learns this too.
  expect(await stands(code)).toMatchObject({ message: alone, late: true });
  // A mechanic who comes late is still wanted.
  await ask(`POST api/me/notes/${(await newest(mechanic)).id}/answer`, {}, mechanic);
  expect(await stands(code)).toMatchObject({ answered: true });
  // The late answer replaces the advice to call elsewhere, which must no longer be urgent beside
  // it.
  expect(await urgent(guest)).toEqual([expect.stringContaining('has answered your call')]);

  // Without an account the call can be taken back as well.
  const other = await call();
  // Taking a call back twice is answered with 200 both times, so a repeated tap does no harm.
  for (const _ of [1, 2]) expect((await ask(`POST api/sos/mechanic/${other}/off`, {})).status).toBe(200);
  expect(await newest(mechanic)).toMatchObject({ title: 'This request is off: you need not go' });
  expect(await urgent(mechanic)).toEqual([]);
});
