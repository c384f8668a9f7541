import { expect, test } from 'vitest';
import { openWith } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installServer } from '../install';
import { svInit } from '../link/start';
import { SV } from '../state';
import { signedIn } from './account';
import { worksOn } from './own-business';

openWith(installServer);

test('without signal the tools of the current business open, also for whoever has several; no other does', async () => {
  const town = freshTown();
  const captain = await town.as('captain@zandrel.example');
  const { businesses } = (await town.records()) as { businesses: { slug: string; owners: number[] }[] };
  businesses.find(({ slug }) => slug === 'kikoi-kona')!.owners.push(captain.user.id);
  await town.set({ businesses });
  await svInit();
  signedIn(await town.as('captain@zandrel.example'));
  expect(await worksOn('kikoi-kona')).toBe(true);
  await town.fail({ path: 'me/shop', drop: 'before' });
  expect([await worksOn('kikoi-kona'), await worksOn('salim-and-brothers')]).toEqual([true, false]);
  expect(SV.shop?.slug).toBe('kikoi-kona');
});
