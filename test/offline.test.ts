import { expect, test } from 'vitest';
import { openApp } from './journey';

test('a notification of the phone opens the app at what it is about, also while it starts', async () => {
  const app = await openApp();
  await app.keepApp();
  await app.reload();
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
  const languages = await app.run(`(async () => {
    const app = await caches.open((await caches.keys()).find(name => name.startsWith('qz-app-')));
    const files = (await app.keys()).map(({ url }) => /\\/(it|de|fr|sw)-/.exec(url)?.[1]);
    return [...new Set(files)].filter(Boolean);
  })()`);
  expect(languages).toEqual(['sw']);
  await app.offline(false);
  // The words that the last start has kept are of no use to another build, nor when they are broken.
  for (const spoilt of [`replace('"mark":"', '"mark":"old').replace('Gundua', 'Zamani')`, 'slice(9)']) {
    await app.run(`localStorage['qz-first'] = localStorage['qz-first'].${spoilt}`);
    await app.reload();
    await app.see('Gundua');
  }
  await app.close();
});
