import { test } from 'vitest';
import { openApp } from './journey';

test('a notification of the phone opens the app at what it is about', async () => {
  const app = await openApp();
  await app.keepApp();
  await app.tapPhoneNote('?event=1');
  await app.see('Mats are there');
  await app.close();
});

test('the second visit opens without signal, in the language that was chosen', async () => {
  const app = await openApp();
  await app.see('Marhalo Zandrel');
  await app.keepApp();
  await app.tap('Me');
  await app.tap('Settings');
  await app.offline(true);
  await app.tap('Kiswahili');
  await app.see('Gundua');
  await app.reload();
  await app.see('Gundua');
  await app.offline(false);
  // The words that the last start has kept are of no use to another build, nor when they are broken.
  for (const spoilt of [`replace('"mark":"', '"mark":"old').replace('Gundua', 'Zamani')`, 'slice(9)']) {
    await app.run(`localStorage['qz-first'] = localStorage['qz-first'].${spoilt}`);
    await app.reload();
    await app.see('Gundua');
  }
  await app.close();
});
