/*
 * Runs `walkInPractice` and `trackOrder` against the town's own operations, with just the alert
 * mocked. Figures are read from `QZV.temp` and the followed one from `QZV.follow`. It is one
 * story: each step builds on the state that the step before has left.
 */
import { expect, test, vi } from 'vitest';
import { openWith } from '../../../test/frame';
import { installMap } from '../../map/install';
import { DB } from '../../places/catalogue/db';
import type { CatalogueItem } from '../../places/types';
import { addOperations, ready } from '../../shell/operations-table';
import { QZV } from '../../town/living/state';
import * as town from '../../town/operations';
import type { Order } from '../types';
import { trackOrder, walkInPractice } from './track';

/**
 * Its calls are not cleared in between, so the counts below are totals.
 */
const pushAlert = vi.fn();

openWith(
  installMap,
  () => addOperations(town),
  () => addOperations({ notes: ready({ pushAlert }) }),
);
DB.items.push({ id: 'pilau', srvId: 7, name: 'Pilau', lat: -2.2931, lng: 40.9144 } as CatalogueItem);

const order = (code: string, more: Partial<Order> = {}): Order =>
  ({ code, status: 'on_the_way', item: { id: 7, title: 'Pilau' }, test: true, ...more }) as Order;

const walking = (...codes: string[]): Promise<unknown> =>
  vi.waitFor(() => expect(QZV.temp.map(({ order: carried }) => carried)).toEqual(codes));

test('a figure walks for each order of the test mode while it is on its way, and Track follows its own', async () => {
  // QZPAID is on its way too, but without `test` no figure may walk for it.
  const all = [order('QZONE'), order('QZTWO'), order('QZPAID', { test: undefined })];
  walkInPractice([...all, order('QZCOOKS', { status: 'confirmed' })]);
  await walking('QZONE', 'QZTWO');
  expect(pushAlert).toHaveBeenCalledTimes(2);
  await trackOrder('QZTWO');
  await vi.waitFor(() => expect(QZV.follow).toBe('dlv-QZTWO'));
  await trackOrder('QZPAID');
  expect(document.querySelector('#toast')).toHaveTextContent('not sharing their location');
  const path: [number, number][] = [[-2.29, 40.91]];
  const runner = { id: 'live-3', kind: 'avatar', name: 'Juma', live: true, role: 'courier', path };
  // A courier may carry several orders in one comma-separated text; QZPAID stands second to prove
  // that it is found there.
  QZV.live = [{ ...runner, order: 'QZOTHER,QZPAID' }];
  await trackOrder('QZPAID');
  await vi.waitFor(() => expect(QZV.follow).toBe('live-3'));

  walkInPractice([order('QZONE', { status: 'completed' }), order('QZTWO')]);
  await walking('QZTWO');
  // The app begins anew.
  QZV.temp = [];
  // QZTWO gets its figure again, yet the total stays at 2: nobody is alerted twice.
  walkInPractice([order('QZTWO')]);
  await walking('QZTWO');
  expect(pushAlert).toHaveBeenCalledTimes(2);
});
