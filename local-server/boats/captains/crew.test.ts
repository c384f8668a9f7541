/*
 * Follows one crew trip through a running server, from who may start it, through four silent hours
 * and a new position, to its end. The steps build on each other: the token from the start is used
 * by each later request for the trip.
 */
import { expect, test } from 'vitest';
import type { CrewBoats, CrewTrip } from '../../../src/boats/captains/types';
import type { ServerNote } from '../../../src/me/types';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

test('a crew shares its trip with the owner of the boat until somebody ends it; who falls silent is not over', async () => {
  const { ask, signIn, base } = freshTown();
  const [owner, sailor, guest] = await Promise.all(
    ['captain', 'sailor', 'guest'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const { people, boats } = (await ask<Town>('GET test/town?people&boats')).body;
  const mate = people.find(({ email }) => email === 'sailor@zandrel.example')!;
  mate.phone = '254711000111';
  const [boat] = boats.filter(one => one.owner === people.find(({ role }) => role === 'provider')!.id);
  // The same number on the sailor's account and on the boat is what puts the sailor on its crew;
  // the guest has no such link and gets 403 below.
  boat!.captain_phone = mate.phone;
  await ask('POST test/town', { people, boats });

  const crewed = async (who: typeof owner) => (await ask<CrewBoats>('GET api/me/boats', undefined, who)).body;
  expect((await crewed(guest)).boats).toEqual([]);
  expect((await crewed(sailor)).boats).toEqual([{ id: boat!.id, name: boat!.name }]);
  const start = (who: typeof owner) =>
    ask<CrewTrip>(`POST api/boats/${boat!.id}/trip`, { what: 'Sunset sail' }, who);
  expect((await start(guest)).status).toBe(403);
  const { token } = (await start(sailor)).body;
  expect((await crewed(sailor)).trip).toMatchObject({ token });
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, owner)).body;
  expect(notes[0]).toMatchObject({ title: `${boat!.name} has left`, link: `?escort=${token}` });

  const page = async () => (await fetch(`${base}/trip/${token}/`)).text();
  const say = () => ask(`POST api/trips/share/${token}/pos`, { lat: -2.28, lng: 40.91, acc: 9 }, sailor);
  // Moves the server's clock on instead of waiting.
  const hours = (n: number) => ask('POST test/wait', { ms: n * 3_600_000 });
  await say();
  await hours(4);
  expect(await page()).toMatch(/, 4 hours ago, the boat was here.*Nothing has come since then/s);
  const told = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, owner)).body.notes;
  // Matching against a list of one also checks its length, so the silence must have been told
  // exactly once.
  expect(told.filter(({ title }) => title.startsWith('Nothing comes from'))).toMatchObject([
    { link: `?escort=${token}`, body: expect.stringContaining('last position') },
  ]);
  // Silence has not closed the trip: a new position is accepted and takes the warning off the
  // page.
  expect((await say()).status).toBe(200);
  expect(await page()).not.toContain('Nothing has come');
  await ask(`POST api/trips/share/${token}/end`, {}, sailor);
  // Only ending it does: the same request now gets 409, and the sailor has no open trip.
  expect([(await say()).status, (await crewed(sailor)).trip]).toEqual([409, undefined]);
  expect(await page()).toContain('The trip is over');
});
