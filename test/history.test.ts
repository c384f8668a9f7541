/*
 * One journey follows links through the history book and counts its way back; in the other a
 * signed-in agent changes a story and a second app, signed in as somebody else, approves it. What
 * guests get is read before and after the approval, to show that the new title reaches them only
 * with it.
 */
import { expect, test } from 'vitest';
import { ask, openApp, signIn } from './journey';

test('from the fort on the map into the history book, on to a cap made today, and back layer by layer', async () => {
  const app = await openApp();
  await app.see('Search Zandrel');
  await app.open('xPlace', 'item', 'hist-fort');
  await app.tap('History of Zandrel');
  await app.see('Thirteen centuries of Zandrel');
  await app.tap('View all');
  await app.tap('The fort on the square');
  await app.see('Kofia, stitched by hand');
  await app.tap('mkunguni');
  await app.see('named after its Indian almond trees');
  await app.back();
  await app.tap('Kofia, stitched by hand');
  await app.see('The history behind this');
  // One step leaves the cap, the next the story, and the book shows again: "View all" has added no
  // layer.
  await app.back();
  await app.back();
  await app.see('Thirteen centuries of Zandrel');
  await app.back();
  await app.see('Three governors needed eight years');
  await app.open('k36Open', 'a-story-that-is-gone');
  await app.see('This story is not here any more');
  await app.close();
});

test('an agent corrects a story; guests read it once it is approved', async () => {
  const app = await openApp();
  await signIn(app, 'agent@zandrel.example');
  await app.see('Search Zandrel');
  await app.open('k36Open', 'oldest-mosque');
  await app.see('It stands low, white');
  // Clicks by exact text inside this one story. Unlike tap it does not wait: a missing button
  // throws at once, so the story has to be on the screen first.
  const button = (name: string, by = app) =>
    by.run(
      `[...document.querySelectorAll('#k36-oldest-mosque button')].find(one => one.textContent === '${name}').click()`,
    );
  await button('Edit');
  await app.fill('Title', 'The mosque by the sea');
  await app.tap('Save');
  await app.see('The mosque by the sea');
  // Sends no token, unlike ask, so the answer is the one for people who are not signed in,
  // although an agent is.
  const guest = async () =>
    JSON.stringify(await app.run(`fetch('${app.server}/api/history').then(answer => answer.json())`));
  expect(await guest()).toContain('The mosque beside the fort');
  // Nobody approves their own words.
  const other = await openApp('', 'journey', app);
  await signIn(other, 'admin@zandrel.example');
  await other.see('Search Zandrel');
  await other.open('k36Open', 'oldest-mosque');
  await other.see('The mosque by the sea');
  await button('Approve', other);
  await other.see('Approved: the public can see it now');
  await other.close();
  expect(await guest()).toContain('The mosque by the sea');
  expect(await ask<{ pending: number }>(app, 'api/history')).toMatchObject({ team: true, pending: 3 });
  await app.close();
});
