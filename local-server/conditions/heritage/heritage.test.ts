/*
 * Runs the heritage routes against a fresh town in each test, through the same requests that the
 * app sends. Sample sites and tours are checked against each other, then plans and suggestions,
 * then the limits of a day trip and its price. The sign-in headers decide who asks, so the tests
 * can set a guest, a member of the team and a stranger against each other on the same data.
 */
import { expect, test } from 'vitest';
import type { ServerNote } from '../../../src/me/types';
import type { HeritageSite, HeritageTours, OwnDayTrip, SitePage } from '../../../src/places/heritage/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

test('the book holds sites in every zone, full and thin ones, and walks through most of them', async () => {
  const { ask } = freshTown();
  const { sites } = (await ask<{ sites: HeritageSite[] }>('GET api/heritage-sites')).body;
  // Exactly five zones: a site in a new zone, or the last site of a zone taken away, fails here.
  expect(new Set(sites.map(({ zone }) => zone)).size).toBe(5);
  const pages = await Promise.all(
    sites.map(async ({ slug }) => (await ask<SitePage>(`GET api/heritage-sites/${slug}`)).body),
  );
  expect(pages.filter(({ thin }) => thin).length).toBeGreaterThan(1);
  expect(pages.find(({ slug }) => slug === 'zandrel-old-town')).toMatchObject({
    in_plan: false,
    book: [{ by: 'The Alley Walkers' }, {}, {}],
    eras: expect.arrayContaining([expect.objectContaining({ when: '2001' })]),
  });
  const { tours } = (await ask<HeritageTours>('GET api/heritage-tours')).body;
  // Collects tours whose slug matches no site, so a failure names the wrong slugs instead of
  // giving a bare false.
  expect(Object.keys(tours).filter(slug => !sites.some(site => site.slug === slug))).toEqual([]);
  expect((await ask('GET api/heritage-sites/atlantis')).status).toBe(404);
});

test('a plan belongs to one person, and what somebody suggests reaches the team', async () => {
  const { ask, signIn } = freshTown();
  const [guest, agent] = await Promise.all(['guest', 'agent'].map(name => signIn(`${name}@zandrel.example`)));
  // Without "who" the request carries no sign-in, which is how the 401 below comes about.
  const plan = (on: boolean, who?: Record<string, string>) =>
    ask('POST api/heritage-sites/siyu-fort/plan', { on }, who);
  expect((await plan(true)).status).toBe(401);
  expect((await plan(true, guest)).body).toEqual({ in_plan: true, list: 'My Zandrel trip' });
  const planned = async (who?: Record<string, string>) =>
    (await ask('GET api/me/heritage-sites', undefined, who)).body;
  // The agent's empty list shows that the guest's plan is stored by person and not for the whole
  // town.
  expect([await planned(guest), await planned(agent)]).toEqual([
    [{ slug: 'siyu-fort', name: 'Siyu Fort' }],
    [],
  ]);
  await plan(false, guest);
  expect(await planned(guest)).toEqual([]);

  const suggest = (text: string) =>
    ask('POST api/heritage-sites/siyu-fort/suggest', { text, source: 'My aunt' });
  // A lone space counts as no text.
  expect((await suggest(' ')).status).toBe(400);
  expect((await suggest('The cannon came later')).status).toBe(200);
  const { feedback } = (await ask<{ feedback: object[] }>('GET test/town?feedback')).body;
  expect(feedback.at(-1)).toMatchObject({ site: 'siyu-fort', source: 'My aunt' });
});

// Each row spoils one field of a valid day, so the refusal can come from that field alone.
test.each([
  ['a place that nobody knows', { sites: ['atlantis'] }],
  ['no place', { sites: [] }],
  ['yesterday', { date: townDay(-1) }],
  ['nobody', { people: 0 }],
  ['a raft', { boat: 'raft' }],
])('a heritage day with %s is refused', async (_, wrong) => {
  const { ask, signIn } = freshTown();
  const day = { sites: ['takwa-ruins'], boat: '', date: townDay(), people: 2, kind: 'shared', note: '' };
  const guest = await signIn('guest@zandrel.example');
  expect((await ask('POST api/heritage-trip', { ...day, ...wrong }, guest)).status).toBe(400);
  // The unspoilt day passes in the same run, which proves that the 400 above was due to the change
  // and not to the base.
  expect((await ask('POST api/heritage-trip', day, guest)).body).toEqual({
    estimate: { hours: 2.5, boat: 'Any licensed boat' },
  });
});

test('the price of a heritage day is answered with yes or no, and a yes can be taken back', async () => {
  const { ask, signIn } = freshTown();
  const [guest, agent] = await Promise.all(['guest', 'agent'].map(name => signIn(`${name}@zandrel.example`)));
  // A silent host leaves the request without a due time. Otherwise the timer could name a price
  // first, and both the 409 before the price and the team's 9000 would depend on timing.
  await ask('POST test/town', { playing: { mode: 'mock', host: 'silent' } });
  const wish = { sites: ['takwa-ruins'], boat: '', date: townDay(3), people: 2, kind: 'shared', note: '' };
  await ask('POST api/heritage-trip', wish, guest);
  const own = async () =>
    (await ask<{ days: OwnDayTrip[] }>('GET api/me/heritage-days', undefined, guest)).body.days[0]!;
  const { id, phone } = await own();
  expect(phone).toMatch(/^\d+$/);
  const say = async (yes: boolean, who = guest) =>
    (await ask(`POST api/me/heritage-days/${id}`, { yes }, who)).status;
  expect(await say(true)).toBe(409);
  await ask(`POST api/team/heritage-days/${id}`, { price: 9000 }, agent);
  // The calls in the list run one after the other. The agent gets 404 because the request is not
  // theirs, though they have just priced it.
  expect([await say(true, agent), await say(true)]).toEqual([404, 200]);
  expect(await own()).toMatchObject({ price: 9000, agreed: true });
  const notes = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, agent)).body.notes;
  expect(notes[0]!.title).toBe('A heritage day is agreed');
  // The order matters: the no takes back the earlier yes, and after that no the guest cannot agree
  // again.
  expect([await say(false), await say(true)]).toEqual([200, 409]);
});
