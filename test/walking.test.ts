/*
 * Once the app is kept, the signal is cut, and search, pin and directions must all work from the
 * phone alone.
 */
import { expect, test } from 'vitest';
import { MAP_PART, openApp } from './journey';

test('without signal and without GPS somebody is led through the lanes', async () => {
  const app = await openApp();
  await app.see('Walk me there');
  await app.keepApp();
  await app.offline(true);
  await app.reload();
  await app.tap('Walk me there');
  await app.fill('Where to?', 'siwa');
  await app.tap('Siwa Guesthouse');
  await app.tap('Tap the map where I am');
  await app.see('Tap the map where you are');
  // The click goes straight to the map's element at a fixed point, whatever lies over it.
  const tapMap = (): Promise<unknown> =>
    app.run(
      `document.getElementById('mapwrap').dispatchEvent(new MouseEvent('click', { clientX: 195, clientY: 300, bubbles: true }))`,
    );
  // From afar the first tap brings the quarter nearer.
  await tapMap();
  await app.see('Now tap the lane where you stand');
  await app.rests(MAP_PART);
  // The same point again, but nearer now, so this tap sets the pin.
  await tapMap();
  await app.see('Pin set on the nearest lane');
  await app.tap('Start walking');
  await expect.poll(() => app.text()).toMatch(/In \d+ m turn/);
  await app.back();
  await expect.poll(() => app.text()).not.toMatch(/In \d+ m turn/);
  await app.close();
});
