import { expect, test } from 'vitest';
import { openApp } from './journey';

/** Where the name of a town is on the screen. */
const nameOf = (town: string): string => `(() => {
  const name = document.querySelector('[data-ov="profile:${town}"] text')?.getBoundingClientRect();
  return name?.width ? [name.x + name.width / 2, name.y + name.height / 2] : null;
})()`;

test('from the wide map to a village, on to the next one, which is kept and found again, and by boat there', async () => {
  const app = await openApp();
  await app.see('Search Zandrel');
  await app.open('v343Map');
  await app.open('setLevel', 'section');
  const [x, y] = (await app.rests(nameOf('shela'))) as [number, number];
  await app.touch(x, y);
  await app.tap('Open');
  await app.see('Walk the shore path only near low tide');
  await app.tap('Next');
  await app.tap('Next');
  await app.tap('Save Takwa Ruins');
  await app.see('Find it under Me, Saved');
  // Who leafed on goes back in one step.
  await app.back();
  await app.see('White houses, bougainvillea');
  await app.back();
  await app.tap('Me');
  await app.tap('Saved');
  await app.tap('National monument');
  await app.tap('Boat taxi');
  // Whether a boat can go there now, the tide says.
  await app.see('Ride now');
  expect(await app.run(`document.querySelector('#btTo').value`)).toBe('takwa');
  await app.close();
});
