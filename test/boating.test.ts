import { expect, test } from 'vitest';
import type { BoatRide } from '../src/boats/types';
import { ask, openApp, signIn } from './journey';

const MINUTE = 60_000;

test('a guest asks for a boat, loses the signal, finds the ride again, pays and gives stars', async () => {
  const app = await openApp();
  await signIn(app, 'guest@zandrel.example');
  // Nothing happens by itself while the test is at work.
  await ask(app, 'test/town', { playing: { beat: MINUTE } });
  const pass = (beats: number) => ask(app, 'test/wait', { ms: beats * MINUTE });
  await app.open('openBoat', 'shela', 'zandrel-main');
  await app.tap('Speed boat');
  await app.tap('M-Pesa');
  // The answer is lost on its way: the next tap asks for the same boat.
  await ask(app, 'test/fault', { path: 'boats/rides', drop: 'after' });
  await app.tap('Request speed boat');
  await app.see('it counts only once');
  await app.tap('Request speed boat');
  await app.see('Finding your boat');
  const { rides } = await ask<{ rides: { code: string }[] }>(app, 'test/town');
  expect(rides).toHaveLength(1);
  const [{ code }] = rides as [(typeof rides)[0]];

  await pass(2);
  await app.offline(true);
  await app.reopen().catch(() => {});
  await app.offline(false);
  await app.reload();
  await app.open('openBoat');
  await app.see('Your boat is coming');

  await pass(10);
  await app.see('Boat at the jetty');
  await pass(3);
  await app.see('On the way to Zandrel main jetty');
  await pass(12);
  await app.see('You have arrived');
  await app.tap('Pay KES');
  await app.see('Check your phone');
  await pass(1);
  await app.see('M-Pesa ✓');
  await app.tap('4 stars');
  await app.see('Asante! ★ 4');
  expect(await ask(app, `api/boats/rides/${code}`)).toMatchObject({ paid: true, rating: 4 });
  await app.close();
}, 180_000);

test('who follows a ride by its link sees it move and can touch nothing', async () => {
  const app = await openApp();
  await signIn(app, 'guest@zandrel.example');
  const wish = { from: 'shela', to: 'takwa', class: 'slow', kind: 'private', seats: 1, pay: 'cash' };
  const ride = await ask<BoatRide>(app, 'api/boats/rides', wish);
  const token = new URL(ride.share_url!).searchParams.get('trip')!;
  await app.run(`localStorage.removeItem('qz-token')`);
  await app.reload();
  await app.open('btFollowTrip', token);
  await app.see('Following a boat trip');
  await ask(app, 'test/wait', { ms: 8000 });
  await app.see('Your boat is coming');
  expect(await app.text()).not.toMatch(/Cancel ride|SOS|Pay KES/);
  await app.close();
}, 90_000);
