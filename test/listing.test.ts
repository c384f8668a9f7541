import { expect, test } from 'vitest';
import { ask, openApp, signIn } from './journey';

interface Draft {
  id: number;
  title: string;
  description: string;
  attrs: Record<string, unknown>;
}

test('the signal goes while a sail is described, the app is closed, and the next day every word is there', async () => {
  const app = await openApp();
  await signIn(app, 'captain@zandrel.example');
  await app.run('navigator.serviceWorker.ready.then(() => true)');
  await app.open('qzwOpen', {});
  await app.tap('Sunset sail');
  await app.fill('What is the trip called?', 'Moonrise sail');
  await app.see('Saved ✓');
  await app.offline(true);
  await app.fill('Description', 'Out behind Manda, with chai and fruit.');
  await app.see('No signal — saved on this phone');
  await app.tap('Next');
  await app.tap('2 hours');
  await app.reopen();

  // Still no signal the next morning.
  const [{ id }] = (await app.run(
    `Object.keys(localStorage).filter(key => key.startsWith('qzw-pending-')).map(key => ({ id: Number(key.slice(12)) }))`,
  )) as [{ id: number }];
  await app.open('qzwOpen', { id, step: 2 });
  await app.see('Moonrise sail');
  expect(await app.run(`document.querySelector('#qzwB textarea').value`)).toBe(
    'Out behind Manda, with chai and fruit.',
  );
  await app.offline(false);
  await app.see('Saved ✓');
  expect(await ask<Draft>(app, `api/wiz/items/${id}`)).toMatchObject({
    title: 'Moonrise sail',
    description: 'Out behind Manda, with chai and fruit.',
    attrs: { duration: 120 },
  });
  await app.close();
}, 120_000);
