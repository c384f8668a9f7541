import { beforeAll, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installExplore } from '../../explore/install';
import { setLang } from '../../lang/choice';
import { installMe } from '../../me/install';
import { DB } from '../../places/catalogue/db';
import { installPlaces } from '../../places/install';
import { lookAtOrders } from '../../places/orders/my-orders';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { xsRender } from '../../shell/explore/explore-sheet';
import { btJ, jettyXY } from '../../town/boats/jetties';
import { AIRPORT } from '../../town/boats/jetty-list';
import { installMarket } from '../install';
import { v37TripCard } from './trip-card';

const town = freshTown();
let person: number;

const order = (id: number, title: string, time?: string) => ({
  code: `QZ${id}`,
  status: 'paid',
  item: { id, title },
  qty: 1,
  amount: 1,
  date_for: townDay(),
  time,
  person,
  business: 1,
  made: 0,
  held: 0,
  phone: '',
  note: '',
});

beforeAll(async () => {
  openWith(installServer, installPlaces, installMarket, installExplore, installMe);
  const guest = await town.as('guest@zandrel.example');
  person = guest.user.id;
  const meal = { ...order(3, 'Biryani'), food: { stage: 'cooking', wrong: 0 } };
  const noon = Date.parse(`${townDay()}T12:00:00+03:00`);
  clock.now = () => noon;
  const sails = [order(1, 'Night sail', '20:00'), order(2, 'Sunset sail', '16:30')];
  await town.set({
    orders: [meal, ...sails, order(4, 'Morning sail', '08:00'), order(5, 'Airport boat', '11:58')],
  });
  SV.token = guest.token;
  await svInit();
});

test('the next trip of today stands first, and each that was closed stays closed', async () => {
  const card = (): string => document.querySelector<HTMLElement>('.trip')?.innerText ?? '';
  await vi.waitFor(() => expect(SV.user).toBeTruthy());
  await v37TripCard();
  await vi.waitFor(() => expect(card()).toContain('Your trip today'));
  // It speaks the language of the day, not the one in which it came.
  await setLang('sw');
  xsRender();
  expect(card()).toContain('Safari yako leo');
  for (const title of ['Airport boat', 'Sunset sail', 'Night sail', 'Morning sail']) {
    await vi.waitFor(() => expect(card()).toContain(title));
    await press('Funga');
  }
  await vi.waitFor(() => expect(card()).toBe(''));
});

test('the way to a boat that fetches somebody from the airport does not lead over the water', async () => {
  const title = 'Airport speedboat';
  const boat = await vi.waitFor(() => DB.items.find(({ name }) => name === title)!.srvId!);
  await town.set({ orders: [order(boat, title, '12:00')] });
  await lookAtOrders();
  await v37TripCard();
  const way = document.querySelector<HTMLElement>('.trip [aria-label="Nionyeshe njia"]')!;
  const [x, y] = jettyXY(btJ(AIRPORT)!);
  expect(way.dataset.tap).toContain(`${Number(x.toFixed(2))},${Number(y.toFixed(2))}`);
});
