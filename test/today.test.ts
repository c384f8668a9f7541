/*
 * With signal the day is read and a place to stay is set; after a reload without signal both must
 * still serve.
 */
import { test } from 'vitest';
import { openApp } from './journey';

test('at breakfast without signal the day is told, and one tap leads home', async () => {
  const app = await openApp();
  await app.see('Marhalo Zandrel');
  await app.keepApp();
  await app.tap('Today in Zandrel');
  await app.see('Low water about');
  await app.tap('Set where I am staying');
  await app.fill('Where are you staying?', 'Coral');
  await app.tap('This is it');
  await app.see('now walks you to');

  // The signal goes before the reload, so the app has to start without it.
  await app.offline(true);
  await app.reload();
  await app.tap('Today in Zandrel');
  await app.see('Low water about');
  await app.see('Next full moon');
  await app.tap('Walk me back to');
  await app.see('Tap the map where you are');
  await app.close();
});
