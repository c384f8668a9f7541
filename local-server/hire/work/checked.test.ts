/*
 * Follows one worker, Juma Athman, and in the last test a business too, through saving a profile,
 * having it checked and being found by guests. Each test starts a town of its own and acts through
 * requests as a signed-in person. Where a state cannot be reached that way, it reads a stored list
 * from test/town, sends it back with one record changed, and then lets time pass with test/wait so
 * that the timed work reacts.
 */
import { expect, test } from 'vitest';
import type { ProviderProfile } from '../../../src/business/types';
import type { OfficeHire } from '../../../src/hire/office/state';
import type { HireWorker } from '../../../src/hire/types';
import type { WorkProfile } from '../../../src/hire/work/profile-types';
import type { ServerNote } from '../../../src/me/types';
import type { Provider } from '../../../src/places/types';
import type { TeamWaits } from '../../../src/server/account/desks';
import { townDay } from '../../../src/shell/calendar/dates';
import type { PendingWork } from '../../../src/staff/types';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

test('a trade that needs papers, and being a woman, show once the team has seen them; what needs none shows at once', async () => {
  const { ask, signIn } = freshTown('hire');
  const fundi = await signIn('plumber@zandrel.example');
  // Gives undefined when the search for that service does not list him, which is how the test sees
  // that a trade is hidden.
  const found = async (service: string) => {
    const people = (await ask<HireWorker[]>(`GET api/hire/workers?service=${service}`)).body;
    return people.find(({ name }) => name === 'Juma Athman');
  };
  const save = (roles: string[]) => ask<WorkProfile>('POST api/me/work', { roles }, fundi);

  // Arrays are compared in full here, so this also shows that plumber and porter, which need no
  // papers, were not held back.
  expect((await save(['plumber', 'porter', 'babysitter'])).body).toMatchObject({ unchecked: ['babysitter'] });
  expect((await ask('POST api/me/work/prefs', { women_only: 1 }, fundi)).body).toMatchObject({
    woman_waits: true,
  });
  // He is listed as a porter at once, but women_only stays false while the team has yet to look.
  expect(await found('porter')).toMatchObject({ women_only: false });
  expect(await found('babysitter')).toBeUndefined();

  const { hire_workers: workers = [] } = (
    await ask<{ hire_workers: HireWorker[] }>('GET test/town?hire_workers')
  ).body;
  // The check is put on the worker directly, without a paper. The timed work rewrites only checks
  // for which the file holds a paper, so one added by hand stays when none is filed.
  await ask('POST test/town', {
    hire_workers: workers.map(one =>
      one.name === 'Juma Athman' ? { ...one, checks: [...one.checks, 'good_conduct'] } : one,
    ),
  });
  // The wait has to do two things: let tradesChecked move babysitter from the unchecked trades to
  // the page, and let the team's look at her wish fall due.
  await ask('POST test/wait', { ms: 60_000 });
  expect(await found('babysitter')).toMatchObject({ women_only: true });
});

test('whose paper has run out is found for other work only, until there is a new one', async () => {
  const { ask, signIn } = freshTown('hire');
  const fundi = await signIn('plumber@zandrel.example');
  await ask('POST api/me/work', { roles: ['porter', 'babysitter'] }, fundi);
  const { hire_workers = [] } = (await ask<Town>('GET test/town?hire_workers')).body;
  const { id } = hire_workers.find(({ name }) => name === 'Juma Athman')!;
  // Puts in a paper with the given last day, lets the timed work run and returns the services
  // found, the main one first.
  const foundWith = async (expires: string) => {
    const paper = { id: 1, kind: 'good_conduct', status: 'ok', note: '', number: '', expires };
    const { work_files = [] } = (await ask<Town>('GET test/town?work_files')).body;
    // The list of papers is replaced, not added to, so no earlier paper can keep the badge alive.
    await ask('POST test/town', {
      work_files: work_files.map(one => (one.worker === id ? { ...one, docs: [paper] } : one)),
    });
    // Within the timed work badges comes before tradesEnded and tradesChecked, as both decide by
    // the checks it has just set.
    await ask('POST test/wait', { ms: 1000 });
    const people = (await ask<HireWorker[]>('GET api/hire/workers')).body;
    const { service, also } = people.find(({ name }) => name === 'Juma Athman')!;
    return [service, ...also];
  };
  expect(await foundWith(townDay(90))).toEqual(['porter', 'babysitter']);
  // The paper still has the status ok, so only its date takes the trade away.
  expect(await foundWith(townDay(-1))).toEqual(['porter']);
  // Nothing is saved again in between: the ended trade was kept among the unchecked ones, and the
  // new paper brings it back from there.
  expect(await foundWith(townDay(90))).toEqual(['porter', 'babysitter']);
});

test('whoever is still filling in their profile hears once that a paper has run out', async () => {
  const { ask, signIn } = freshTown('hire');
  const fundi = await signIn('plumber@zandrel.example');
  await ask('POST api/me/work', { roles: ['babysitter'] }, fundi);
  const { hire_workers = [], work_files = [] } = (await ask<Town>('GET test/town?hire_workers&work_files'))
    .body;
  const { id } = hire_workers.find(({ name }) => name === 'Juma Athman')!;
  const paper = { id: 1, kind: 'good_conduct', status: 'ok', note: '', number: '', expires: townDay(-1) };
  // A draft without checks whose paper ran out yesterday. For drafts tradesEnded does nothing, so
  // the only word about it should come from the paper itself.
  await ask('POST test/town', {
    hire_workers: hire_workers.map(one => (one.id === id ? { ...one, status: 'draft', checks: [] } : one)),
    work_files: work_files.map(one => (one.worker === id ? { ...one, docs: [paper] } : one)),
  });
  await ask('POST api/me/work', { roles: ['babysitter'] }, fundi);
  // Five separate waits give the timed work several turns, so a note that is sent again on each
  // turn would show up as a second one.
  for (let minute = 0; minute < 5; minute++) await ask('POST test/wait', { ms: 60_000 });
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, fundi)).body;
  // The pattern also catches the note of tradesEnded, whose title speaks of renewing a paper.
  // Exactly one match therefore means that the draft did not get that one as well.
  expect(notes.filter(({ title }) => /paper|^Ran out/.test(title))).toMatchObject([
    { title: expect.stringContaining('Ran out') },
  ]);
});

test('days off and crew that two phones change in turn stay, and a page that sends its whole list still can', async () => {
  const { ask, signIn } = freshTown('hire');
  const fundi = await signIn('plumber@zandrel.example');
  await ask('POST api/me/work', { roles: ['porter'] }, fundi);
  const days = async (sent: object) =>
    (await ask<WorkProfile>('POST api/me/work/days', sent, fundi)).body.blocked;
  const [one, other] = ['2027-03-01', '2027-03-02'];
  // Without a day of its own, the request sets the whole list.
  await days({ blocked: [one] });
  // The second phone does not know of the first day, and its list leaves it out. The single day
  // and its off decide, so both days stay.
  expect(await days({ day: other, off: true, blocked: [other] })).toEqual([one, other]);
  // The empty list sent along would clear everything, yet only the named day is taken out.
  expect(await days({ day: one, off: false, blocked: [] })).toEqual([other]);
  const mates = (await ask<WorkProfile['crew']>('GET api/work/find?q=an', undefined, fundi)).body;
  const join = async (id: number) =>
    (await ask<WorkProfile>('POST api/me/work/crew', { id, joins: true, crew: [id] }, fundi)).body.crew;
  // The search has to find at least two people, or second is undefined despite the cast.
  const [first, second] = mates.map(({ id }) => id) as [number, number];
  await join(first);
  // The second request lists only the second mate, and the first must still be there. Both sides
  // are sorted because the order does not matter.
  expect((await join(second)).map(({ id }) => id).sort()).toEqual([first, second].sort());
});

test('another name or face of somebody checked, and another name of a vetted business, wait for the team', async () => {
  const { ask, signIn } = freshTown('hire');
  const [fundi, captain, agent] = await Promise.all(
    ['plumber', 'captain', 'agent'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const people = async () =>
    (await ask<HireWorker[]>('GET api/hire/workers?service=fundi')).body.map(({ name }) => name);
  const shops = async () => (await ask<Provider[]>('GET api/providers')).body.map(({ name }) => name);
  // Kept to the two old names, so other things waiting in the sample town do not disturb the
  // count.
  const waits = async () =>
    (await ask<TeamWaits>('GET api/team/waits', undefined, agent)).body.waits.filter(({ what }) =>
      ['Juma Athman', 'Salim & Brothers'].includes(what),
    );

  // What guests read of somebody who never wrote a profile stands in it.
  const own = (await ask<WorkProfile>('GET api/me/work', undefined, fundi)).body;
  expect(own).toMatchObject({ name: 'Juma Athman', roles: expect.arrayContaining(['plumber']) });
  const saved = await ask<WorkProfile>('POST api/me/work', { name: 'Doctor Ali', bio: 'New words' }, fundi);
  // He reads his new name at once. The list of changes has exactly one entry, the name, so the new
  // bio is not held back.
  expect(saved.body).toMatchObject({
    name: 'Doctor Ali',
    bio: 'New words',
    changes: [{ was: 'Juma Athman' }],
  });
  const shop = await ask<ProviderProfile>(
    'PATCH api/provider/profile',
    { name: 'Zandrel Hospital', tagline: 'We heal' },
    captain,
  );
  // The name counts as saved for the owner although guests do not see it yet.
  expect(shop.body).toMatchObject({ name: 'Zandrel Hospital', saved: ['name', 'tagline'] });
  // Guests still find both under their old names.
  expect([await people(), await shops()]).toEqual([
    expect.arrayContaining(['Juma Athman']),
    expect.arrayContaining(['Salim & Brothers']),
  ]);
  // One wait for each of the two, on different desks.
  expect((await waits()).map(({ desk }) => desk).sort()).toEqual(['approvals', 'people']);

  const { workers } = (await ask<OfficeHire>('GET api/team/hire', undefined, agent)).body;
  // The mark is read together with the record and goes back with the decision, as it does for the
  // business below.
  const { id, mark } = workers.find(({ name }) => name === 'Juma Athman')!;
  await ask(`POST api/team/workers/${id}/changes`, { yes: true, mark }, agent);
  const { shops: asked } = (await ask<PendingWork>('GET api/team/pending', undefined, agent)).body;
  const salim = asked.find(({ name }) => name === 'Salim & Brothers')!;
  expect(salim.changes).toEqual([{ was: 'Salim & Brothers', now: 'Zandrel Hospital' }]);
  await ask(`POST api/team/providers/${salim.id}/status`, { status: 'suspended', mark: salim.mark }, agent);
  // The accepted name reaches guests, the business is still listed under its old one, and nothing
  // of either waits any more.
  expect([await people(), await shops(), await waits()]).toEqual([
    expect.arrayContaining(['Doctor Ali']),
    expect.arrayContaining(['Salim & Brothers']),
    [],
  ]);
});
