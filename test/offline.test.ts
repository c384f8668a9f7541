import { test } from 'vitest';
import { openApp } from './journey';

test('the second visit opens without signal', async () => {
  const app = await openApp();
  await app.see('Marhalo Zandrel');
  await app.run('navigator.serviceWorker.ready.then(() => true)');
  await app.offline(true);
  await app.reload();
  await app.see('Marhalo Zandrel');
  await app.offline(false);
  await app.close();
}, 120_000);
