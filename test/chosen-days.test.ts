/*
 * Checks two ways to a plan. One starts from picked dates and puts the plan into the cart twice;
 * the other builds today's plan without signal, then changes and books it. The first reads its
 * counts from the page's text and from the stored cart.
 */
import { expect, test } from 'vitest';
import { nice, townDay } from '../src/shell/calendar/dates';
import { ask, openApp } from './journey';

test('a guest picks a week whose windy day has no sail, and has the plan in the cart once', async () => {
  const app = await openApp('?go=plan');
  await ask(app, 'test/town', { fronts: [townDay(3)] });
  const inCart = () => app.run(`JSON.parse(localStorage.getItem('qz30-cart')).length`);
  await app.tap(nice(townDay(1)));
  await app.tap(nice(townDay(7)));
  await app.see('Where you sleep');
  // Splitting gives one part more than there are matches, hence the 1 taken off. Days 1 to 7 are
  // seven days and the windy day 3 has no sail, so 6 are expected.
  const sails = () => app.run(`document.body.innerText.split('· Sunset sail').length - 1`);
  await expect.poll(sails).toBe(6);
  await app.tap('Add the whole plan to my cart');
  await app.see('Your selection');
  const before = await inCart();
  expect(before).toBeGreaterThan(20);
  await app.back();
  await app.tap('Add the whole plan to my cart');
  await app.see('Your selection');
  expect(await inCart()).toBe(before);
  await app.close();
});

test('the Plan tab plans today without signal, and its day can be changed and booked', async () => {
  const app = await openApp();
  // Screens are fetched ahead while nothing else is done.
  await app.open('go', 'mpango');
  await app.see('What kind of trip?');
  await app.offline(true);
  await app.tap('Activities only');
  await app.tap('Build my plan');
  await app.see('Day runs: 08:30 → 19:30');
  await app.tap('Change Sunset dhow sail from Shela');
  await app.see('Shared fishing boat');
  await app.offline(false);
  await app.tap('Submit & pay');
  await app.see('Your selection');
  await app.close();
});
