/*
 * Takes the boats through whole journeys in the opened app: a ride asked for and paid, a ride
 * followed by its link, and payments from a pass on a bad line. The tests steer the town beside
 * the app: test/town sets or reads its state, test/wait lets time go by, and test/fault loses
 * answers. What the screen says is checked first, and where money or a booking is at stake the
 * town's own records are checked after it.
 */
import { expect, test } from 'vitest';
import type { BoatRide } from '../src/boats/taxi/types';
import { ask, openApp, signIn } from './journey';

const MINUTE = 60_000;

test('a guest asks for a boat, loses the signal, finds the ride again, pays and gives stars', async () => {
  const app = await openApp();
  await signIn(app, 'guest@zandrel.example');
  // Nothing happens by itself while the test is at work.
  await ask(app, 'test/town', { playing: { beat: MINUTE } });
  // Counts in beats of the length just set, so pass(2) asks for 120,000 ms to go by.
  const pass = (beats: number) => ask(app, 'test/wait', { ms: beats * MINUTE });
  await app.open('openBoat', 'shela', 'zandrel-main');
  await app.tap('Speed boat');
  await app.run("[...document.querySelectorAll('.bt-answer summary')].at(-1).click()");
  await app.tap('M-Pesa');
  // The answer is lost on its way: the next tap asks for the same boat.
  await ask(app, 'test/fault', { path: 'boats/rides', drop: 'after' });
  await app.tap('Request speed boat');
  await app.see('it counts only once');
  await app.tap('Request speed boat');
  await app.see('Finding your boat');
  const { rides } = await ask<{ rides: { code: string }[] }>(app, 'test/town');
  // Two taps sent two requests, and the town must still hold a single ride.
  expect(rides).toHaveLength(1);
  const [{ code }] = rides as [(typeof rides)[0]];

  await pass(2);
  await app.offline(true);
  // Opening without a line may fail, and that is let pass; the reload after it, with the line
  // back, has to succeed.
  await app.reopen().catch(() => {});
  await app.offline(false);
  await app.reload();
  // No jetties are given this time, so the app has to find the ride under way by itself.
  await app.open('openBoat');
  await app.see('Your boat is coming');

  // With the 2 beats before, this makes 12 since the boat was asked for; the ride sets out by 15
  // and has arrived by 27.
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
});

test('who follows a ride by its link sees it move and can touch nothing', async () => {
  const app = await openApp();
  await signIn(app, 'guest@zandrel.example');
  const wish = { from: 'shela', to: 'matondoni', class: 'slow', kind: 'private', seats: 1, pay: 'cash' };
  const ride = await ask<BoatRide>(app, 'api/boats/rides', wish);
  const token = new URL(ride.share_url!).searchParams.get('trip')!;
  // Without the token, and after the reload, the app is a stranger's and has only the link to go
  // by.
  await app.run(`localStorage.removeItem('qz-token')`);
  await app.reload();
  await app.open('btFollowTrip', token);
  await app.see('Following a boat trip');
  await ask(app, 'test/wait', { ms: 8000 });
  await app.see('The boat is coming');
  expect(await app.text()).not.toMatch(/Cancel ride|SOS|Pay KES/);
  await app.close();
});

test('on a line that loses each second answer, two boats are paid once each, and what became of the first is told', async () => {
  const app = await openApp();
  await signIn(app, 'guest@zandrel.example');
  const { user } = await ask<{ user: { id: number } }>(app, 'api/me');
  const { boats } = await ask<{ boats: { id: number; number: string }[] }>(app, 'test/town');
  const [first, second] = boats as [(typeof boats)[0], (typeof boats)[0]];
  // Good for an hour and holding 2,000, more than enough for the 300 and 50 paid below, so no
  // payment fails for want of money.
  const pass = { person: user.id, kind: 'month', balance: 2000, until: Date.now() + 60 * MINUTE };
  await ask(app, 'test/town', { passes: [pass], boat_money: [] });
  /** All that stood on the screen: what became of a payment is told once, for some seconds. */
  let told = '';
  /** Does something again while that has not been told. */
  const until = async (news: RegExp, deed: () => Promise<unknown>, looks = 40) => {
    // Looks up to 349 times with 300 ms between, so it gives up after some 105 seconds at the
    // earliest. The deed is repeated at every 40th look, about 12 seconds apart, or at every 120th
    // where 120 is given. The text gathered is not cleared between calls, so news that has already
    // gone by still counts.
    for (let look = 1; look < 350; look++) {
      told += await app.run('document.body.innerText');
      if (news.test(told)) return;
      if (look % looks === 0) await deed();
      await app.wait(300);
    }
    throw new Error(`The screen never says ${news}`);
  };
  const fill = async (boat: string, amount: string) => {
    await app.fill('Boat number', boat);
    await app.fill('Amount', amount);
  };
  const pay = () => app.tap('Pay from my Boat Pass');

  await app.open('openBoat', null, null, { tab: 'pass' });
  await fill(first.number, '300');
  // This fault is for the first payment alone; the next one then takes every second answer,
  // whatever its path.
  await ask(app, 'test/fault', { path: 'boats/pay', drop: 'after' });
  await ask(app, 'test/fault', { drop: 'after', every: 2, times: 999 });
  await pay();
  await app.see('it counts only once');
  await fill(second.number, '50');
  await pay();
  // When its answer is lost, this one is told of like the first.
  await until(new RegExp(`KES 50 (paid to|to ${second.number}: paid)`), pay);
  // The app asks what became of it soon after it was opened.
  await app.reload();
  await until(new RegExp(`KES 300 to ${first.number}: paid`), app.reload, 120);
  const { boat_money: paid } = await ask<{ boat_money: object[] }>(app, 'test/town');
  // toMatchObject holds a list to its exact length, so a payment made twice would fail here,
  // however often the button was tapped.
  expect(paid).toMatchObject([
    { boat: first.id, amount: 300 },
    { boat: second.id, amount: 50 },
  ]);
  await app.close();
});
