import { beforeAll, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installExplore } from '../../explore/install';
import { setLang } from '../../lang/choice';
import { installMe } from '../../me/install';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { xsRender } from '../../shell/explore/explore-sheet';
import { installMarket } from '../install';
import { v37TripCard } from './trip-card';

const town = freshTown();

beforeAll(async () => {
  openWith(installServer, installPlaces, installMarket, installExplore, installMe);
  const guest = await town.as('guest@zandrel.example');
  const order = (id: number, title: string) => ({
    ...{ code: `QZ${id}`, status: 'paid', item: { id, title }, qty: 1, amount: 1, date_for: townDay() },
    ...{ person: guest.user.id, business: 1, made: 0, held: 0, phone: '', note: '' },
  });
  const meal = { ...order(3, 'Biryani'), food: { stage: 'cooking', wrong: 0 } };
  await town.set({ orders: [meal, order(1, 'Morning sail'), order(2, 'Evening sail')] });
  SV.token = guest.token;
  await svInit();
});

test('each trip of today that was closed stays closed', async () => {
  const card = (): string => document.querySelector<HTMLElement>('.trip')?.innerText ?? '';
  await vi.waitFor(() => expect(SV.user).toBeTruthy());
  await v37TripCard();
  await vi.waitFor(() => expect(card()).toContain('Your trip today'));
  // It speaks the language of the day, not the one in which it came.
  await setLang('sw');
  xsRender();
  expect(card()).toContain('Safari yako leo');
  const first = card();
  await press('Funga');
  await vi.waitFor(() => expect([first, '']).not.toContain(card()));
  await press('Funga');
  await vi.waitFor(() => expect(card()).toBe(''));
});
