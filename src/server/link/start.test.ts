/*
 * Runs `svInit` twice on the same `SV`; the second test relies on settings stored by an earlier
 * answer.
 */
import { expect, test, vi } from 'vitest';
import { readPage } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { signedIn } from '../account/account';
import { installServer } from '../install';
import { SV } from '../state';
import { svInit } from './start';

readPage();
installServer();

test('on a bad line who is signed in stays signed in, and has their business back as soon as it is read', async () => {
  const town = freshTown();
  signedIn(await town.as('captain@zandrel.example'));
  SV.user = null;
  await town.fail({ path: 'me', drop: 'before', delay: 1000, times: 2 });
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const started = svInit();
  await vi.waitFor(() => expect(SV.on).toBe(true));
  // The server has answered, the account is still on its way.
  await vi.advanceTimersByTimeAsync(7000);
  // `SV.on` is true when the first 7000 ms end, so `patience` waits another 7000 and the reading
  // stays open.
  expect(SV.reading).not.toBeNull();
  vi.useRealTimers();
  await started;
  expect([SV.user, SV.shop]).toMatchObject([{ email: 'captain@zandrel.example' }, null]);
  await vi.waitFor(() => expect(SV.shop).not.toBeNull());
});

test('until the server answers, it offers what it offered last', async () => {
  // `svInit` fills `SV.cfg` only when it is null.
  Object.assign(SV, { on: false, cfg: null });
  const again = svInit();
  // Checked before the await: the stored settings are in place before the request is answered.
  expect(SV.cfg).toMatchObject({ card: true });
  await again;
});
