/*
 * Tests the app with its signal cut and restored, and when a phone notification opens it. The
 * order within each test matters: whatever should be at hand offline has to be loaded or kept
 * before offline(true). The tests differ in what the phone holds: a kept app, nothing kept beyond
 * the running page, or a search whose files were forgotten.
 */
import { expect, test } from 'vitest';
import { openApp } from './journey';

test('a notification of the phone opens the app at what it is about, also while it starts', async () => {
  const app = await openApp();
  await app.keepApp();
  await app.reload();
  // No text is awaited between the reload and this tap, so the app may still be starting when it
  // comes.
  await app.tapPhoneNote('?event=1');
  await app.see('Mats are there');
  await app.close();
});

test('the second visit opens without signal, in the language that was chosen; no other one takes up data', async () => {
  const app = await openApp();
  await app.see('Marhalo Zandrel');
  await app.tap('Me');
  await app.tap('Settings');
  await app.tap('Kiswahili');
  await app.see('Gundua');
  await app.keepApp();
  await app.offline(true);
  await app.reload();
  await app.see('Gundua');
  // Takes the language code out of each cached file's address: one containing "/sw-" gives "sw",
  // while files of no listed language give undefined and are filtered out. The Set leaves each
  // code once.
  const languages = await app.run(`(async () => {
    const app = await caches.open((await caches.keys()).find(name => name.startsWith('qz-app-')));
    const files = (await app.keys()).map(({ url }) => /\\/(it|de|fr|sw)-/.exec(url)?.[1]);
    return [...new Set(files)].filter(Boolean);
  })()`);
  expect(languages).toEqual(['sw']);
  await app.offline(false);
  // The words that the last start has kept are of no use to another build, nor when they are broken.
  for (const spoilt of [`replace('"mark":"', '"mark":"old').replace('Gundua', 'Zamani')`, 'slice(9)']) {
    // The first change alters the mark and puts "Zamani" where "Gundua" stood, so using the kept
    // words would show the wrong one. The second cuts off the first nine characters, which leaves
    // them unreadable.
    await app.run(`localStorage['qz-first'] = localStorage['qz-first'].${spoilt}`);
    await app.reload();
    await app.see('Gundua');
  }
  await app.close();
});

test('who walks out of reach of the signal opens what is tapped first, also on a phone that keeps nothing', async () => {
  const app = await openApp();
  await app.keepNothing();
  // It comes with the last of them.
  const isHere = `performance.getEntriesByType('resource').some(({ name }) => name.includes('/prayer-'))`;
  await expect.poll(() => app.run(isHere)).toBe(true);
  await app.arrived();
  await app.offline(true);
  for (const [tab, shown] of [
    ['Discover', 'Reels'],
    ['Quick', 'Quick actions'],
    ['Community', 'own page: news'],
    ['Me', 'Upcoming, past, cancelled'],
  ] as const) {
    await app.tap(tab);
    await app.see(shown);
  }
  for (const [opens, shown] of [
    ['v30Cart', 'Your cart is empty'],
    ['openBoat', 'I run boats'],
    ['xDir', 'Where to?'],
    ['openPrayer', 'Fajr'],
    ['openTide', 'Tide today'],
    ['v30Plan', 'Start from a ready-made day'],
    ['v335Health', 'Doctor & hospital'],
  ] as const) {
    await app.open(opens);
    await app.see(shown);
  }
  expect(await app.text()).not.toContain('No signal');
  await app.close();
});

test('what was typed without signal is answered as soon as it is back', async () => {
  const app = await openApp();
  // The field is here, and nothing else of the search.
  await app.open('xSearchClose');
  await app.forgetFiles();
  await app.offline(true);
  await app.open('xSearchOpen');
  await app.type('boat');
  await app.see('No signal');
  await app.offline(false);
  // Nothing is typed again after the signal returns, so the result must come from the earlier
  // input.
  await app.see('Boats & engines');
  await app.close();
});
