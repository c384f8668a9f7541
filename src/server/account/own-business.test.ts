/*
 * Checks that a sheet goes on changing the business it was opened for after another was chosen,
 * and that switching works without signal. The captain is made an owner on the server first, then
 * signs in, opens the rules for one business, switches to the other and presses a choice.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installBusiness } from '../../business/install';
import { installMarket } from '../../market/install';
import type { CancelRules } from '../../market/offers/types';
import { call, run } from '../../shell/operations-table';
import { installServer } from '../install';
import { svInit } from '../link/start';
import { SV } from '../state';
import { enter } from './account';
import { worksOn } from './own-business';

openWith(installServer, installMarket, installBusiness);

const [KIKOI, SALIM] = ['kikoi-kona', 'salim-and-brothers'];

test('a screen changes the business whose name stands on it, whichever was chosen since; without signal, too', async () => {
  const town = freshTown();
  const captain = await town.as('captain@zandrel.example');
  const { businesses } = (await town.records()) as { businesses: { slug: string; owners: number[] }[] };
  businesses.find(({ slug }) => slug === KIKOI)!.owners.push(captain.user.id);
  // This has to come before the sign-in, so that the captain enters as an owner of Kikoi Kona.
  await town.set({ businesses });
  await svInit();
  await enter(captain);
  expect(await worksOn(KIKOI)).toBe(true);
  await run(call('v5Pol'));
  const sheet = () => document.querySelector<HTMLElement>('#sheetInner')!.innerText;
  await vi.waitFor(() => expect(sheet()).toContain('Kikoi Kona'));
  expect(await worksOn(SALIM)).toBe(true);
  const rules = async () => ((await captain.ask('GET', 'cancel-rules')) as CancelRules).shops;
  const before = await rules();
  await press('No refund after payment');
  // Comparing all the rules also shows that those of the business chosen last stayed as they were.
  await vi.waitFor(async () => expect(await rules()).toEqual({ ...before, [KIKOI]: 'none' }));

  await town.fail({ drop: 'before' });
  expect([await worksOn(KIKOI), await worksOn('fort-lane-house')]).toEqual([true, false]);
  // The refused business came after Kikoi Kona, and must not have replaced it.
  expect(SV.shop?.slug).toBe(KIKOI);
});
