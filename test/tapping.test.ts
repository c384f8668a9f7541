import { expect, test } from 'vitest';
import { openApp } from './journey';

test('a quick tap counts, however long the page was busy with something else', async () => {
  const app = await openApp();
  await app.see('The soul of the Swahili coast');
  await app.run(`addEventListener('pointerdown', () => {
    const end = performance.now() + 900;
    while (performance.now() < end);
  }, { once: true })`);
  await app.tap('Me');
  await app.see('Marhalo, guest');
  expect(await app.text()).toContain('My trips');
  await app.close();
}, 90_000);
