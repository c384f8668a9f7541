import { expect, test } from 'vitest';
import { openApp } from './journey';

test('without signal and without GPS somebody is led through the lanes', async () => {
  const app = await openApp();
  await app.see('Walk me there');
  await app.run('navigator.serviceWorker.ready.then(() => true)');
  await app.offline(true);
  await app.reload();
  await app.tap('Walk me there');
  await app.fill('Where to?', 'siwa');
  await app.tap('Siwa Guesthouse');
  await app.tap('Start walking');
  await app.see('Tap the map where you are');
  await app.run(
    `document.getElementById('mapwrap').dispatchEvent(new MouseEvent('click', { clientX: 195, clientY: 300, bubbles: true }))`,
  );
  await app.see('Pin set on the nearest lane');
  await expect.poll(() => app.text()).toMatch(/In \d+ m turn/);
  await app.back();
  await expect.poll(() => app.text()).not.toMatch(/In \d+ m turn/);
  await app.close();
}, 60_000);
