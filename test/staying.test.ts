/*
 * Goes through the day of a guest who has a stay: checking in, ordering to the room, packing,
 * using the wallet without signal and sharing the day. What is needed offline is opened or ticked
 * before the line is cut, and looked for again after a reload. The code of the stay joins the
 * steps: it checks the guest in, has to show in the wallet, and must be absent from the shared
 * page.
 */
import { expect, test } from 'vitest';
import type { CurrentStay } from '../src/me/stay/types';
import { ask, openApp, signIn } from './journey';

test('a guest checks in, orders to the room, packs, shows a code without signal and shares the day', async () => {
  const app = await openApp('', 'stay');
  await signIn(app, 'guest@zandrel.example');
  await app.keepApp();
  await app.tap('Me');
  await app.tap('Everything else');
  await app.fill('Find a setting or tool', 'your stay');
  await app.tap('Your stay at Zandrel House');
  await app.see('Check in online');

  // The town's own page does it, and the guest comes back from there.
  const { stay } = await ask<CurrentStay>(app, 'api/me/stay');
  // The script ends in true, because an answer of fetch can't be handed from the page to the test
  // as a plain value.
  await app.run(`fetch('${app.server}/trips/?ci=${stay!.code}', { method: 'POST' }).then(() => true)`);
  // Stands for the guest's return to the app, which is when the page is to learn of the check-in.
  await app.run(`document.dispatchEvent(new Event('visibilitychange'))`);
  await app.see('You have checked in online');
  await app.tap('Order');
  await app.open('v30Cart');
  await app.see('To my room');
  await app.tap('Pay KES 400 with M-Pesa');
  await app.see('Paid — the businesses know of it');
  await app.open('v42Trips', 0);
  await app.see('Coffee and dates at sunset');

  await app.open('v330Pack');
  await app.see('Something warm for the way back');
  await app.run(`document.querySelector('#sheet input').click()`);
  await app.open('v314Wallet');
  await app.see('Show the code when you arrive');
  // The reload without signal empties the page's memory, so what shows from here on comes from
  // what the phone has kept.
  await app.offline(true);
  await app.reload();
  await app.open('v42Trips', 0);
  await app.see('Henna artist');
  await app.tap('Me');
  await app.open('v314Wallet');
  await app.see(stay!.code);
  await app.open('v330Pack');
  await app.see('Something warm for the way back');
  // Exactly the one tick made before the line was cut, no more and no less.
  expect(await app.run(`document.querySelectorAll('#sheet :checked').length`)).toBe(1);
  await app.offline(false);

  await app.open('v317Timeline');
  await app.see('Coffee and dates at sunset');
  // A test can't use the phone's own share sheet. This puts the shared text into the page's title,
  // where the test can read it.
  await app.run(
    `Object.assign(navigator, { share: async ({ text }) => { document.title = text; } }) && true`,
  );
  await app.tap('Share my day');
  await expect.poll(() => app.run('document.title')).toContain('/day/');
  const link = String(await app.run('document.title')).match(/http\S+/)![0];
  const day = await app.run(`fetch('${link}').then(answer => answer.text())`);
  expect(day).toContain('Coffee and dates at sunset');
  // Whoever gets the link may see the plan of the day, but not the code of the stay.
  expect(day).not.toContain(stay!.code);
  await app.close();
});
