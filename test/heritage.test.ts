/*
 * Two journeys through the app: one plans a day at heritage sites, signs in midway, sends the
 * request and waits for its price; the other goes from the map down to one village and back. Each
 * step needs the screen that the step before has left, so their order counts.
 */
import { expect, test } from 'vitest';
import { ask, openApp } from './journey';

test('a day among the ruins is put together, survives the sign-in, is sent, and gets its price', async () => {
  const app = await openApp();
  await app.tap('History & Heritage');
  await app.tap('Plan a heritage day');
  await app.tap('Takwa Ruins');
  await app.tap('Siyu Fort');
  await app.see('2 places · about 8.5 hours');
  await app.tap('Sailing dhow');
  await app.see('more than one day');
  await app.fill('Day', '2031-01-04');
  await app.fill('Anything to know?', 'One of us is afraid of goats');
  await app.tap('Ask Marhalo Zandrel to arrange it');

  await app.tap('Continue with email');
  await app.fill('Your email', 'guest@zandrel.example');
  await app.tap('Email me a code');
  await app.see('Code sent to');
  await app.run(`document.querySelector('[name="code"]').form.requestSubmit()`);
  // It was 8.5 hours before the boat was chosen; 12.5 for the same two places shows that the
  // sailing dhow has outlasted the sign-in, too.
  await app.see('2 places · about 12.5 hours');
  expect(await app.run(`document.querySelector('#heDay [name=note]').value`)).toContain('goats');
  await app.tap('Ask Marhalo Zandrel to arrange it');
  await app.see('Sent ✓ — about 12.5 hours, a sailing dhow, as a long day.');

  await ask(app, 'test/wait', { ms: 60_000 });
  const { notes } = await ask<{ notes: { title: string; body: string }[] }>(app, 'api/me/notes');
  // The amount may vary, currency and number of people may not. Without such a note undefined
  // reaches toMatch, and the test fails.
  expect(notes.find(({ title }) => title === 'The price of your heritage day')?.body).toMatch(
    /^KES [\d,]+ for 2 people/,
  );
  await app.close();
});

test('from the fort on the map to its whole story, to all sites, and back layer by layer', async () => {
  const app = await openApp();
  await app.see('Search Zandrel');
  await app.open('xPlace', 'item', 'hist-fort');
  await app.see('Three governors needed eight years');
  await app.tap('Read more: the full history');
  await app.see('The last battlement is plastered');
  await app.tap('All heritage sites');
  await app.tap('Matondoni Village of dhow builders');
  await app.see('a donkey takes its time');
  // Two layers lie over the full history, the list of sites and one village, so two steps back
  // uncover it.
  await app.back();
  await app.see('they are and how they came to be');
  await app.back();
  await app.see('The last battlement is plastered');
  await app.close();
});
