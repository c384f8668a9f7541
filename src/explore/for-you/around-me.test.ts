/*
 * Checks three things the app offers by itself: what to take again, what lies within a walk, and a
 * listing left open earlier. Four made-up items go into the shared database once. Each test then
 * sets the state it needs, such as orders, cart, position or local storage, calls the entry point
 * and reads the texts on the page.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { installMarket } from '../../market/install';
import type { Order, OrderStatus } from '../../market/types';
import { bought } from '../../places/cart';
import { DB } from '../../places/catalogue/db';
import { installPlaces } from '../../places/install';
import { keepOrders } from '../../places/orders/my-orders';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { closeSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { installExplore } from '../install';
import { k37Ensure } from './around-me';
import { startLeftOpen } from './left-open';

openWith(installPlaces, installMarket, installExplore);

/**
 * The server id is the length of the name, so names in this table need different lengths: kikoi is
 * 5, basket 6, sunset sail 11. The orders below point at items by the same number.
 */
const item = (id: string, more: Partial<CatalogueItem>): CatalogueItem =>
  ({
    id,
    srvId: id.length,
    name: id,
    cat: 'shop',
    area: 'Shela',
    tier: 'Basic',
    price: 100,
    desc: '',
    pop: 1,
    ...more,
  }) as CatalogueItem;

DB.items = [
  item('kikoi', { lat: -2.2945, lng: 40.9148 }),
  item('basket', { lat: -2.294, lng: 40.915 }),
  item('sunset sail', { cat: 'experience', lat: -2.3, lng: 40.95 }),
  // As near as the crow flies, but over the channel.
  item('house at Ras Kitau', { cat: 'stay', lat: -2.297, lng: 40.923 }),
];

const texts = (selector: string): string[] =>
  [...document.querySelectorAll<HTMLElement>(selector)].map(found => found.innerText);

afterEach(() => {
  closeSheet();
  S.gps = null;
});

test('what was bought comes again, not what was called off or lies in the cart', async () => {
  const order = (id: string, status: OrderStatus) => ({ item: { id: id.length }, status }) as Order;
  keepOrders([order('sunset sail', 'completed'), order('house at Ras Kitau', 'cancelled')]);
  bought.set(['basket', 'kikoi']);
  V30.cart = [{ id: 'basket' }] as typeof V30.cart;
  k37Ensure();
  // Paid things come first, then chosen ones; basket drops out because it is in the cart. The sail
  // is no cart item, so its button says Book again.
  expect(texts('#k37me article b')).toEqual(['sunset sail', 'kikoi']);
  expect(texts('#k37me article .btn')).toEqual(['Book again', 'Buy again']);
});

test('near me is what one can walk to', async () => {
  S.gps = { lat: -2.2945, lng: 40.9146, acc: 9, at: Date.now() };
  await run(call('k37Near'));
  expect(texts('#sheet .x-row b')).toEqual(['kikoi', 'basket']);
});

test('a listing that was open when the app was left is offered again, until it is closed', async () => {
  const left = () => localStorage.getItem('qz37-resume');
  localStorage.setItem('qz37-resume', JSON.stringify({ id: 'sunset sail', t: Date.now() }));
  history.replaceState(null, '', location.pathname);
  // Only setTimeout is faked, so Date.now stays real and agrees with the time just stored.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  startLeftOpen();
  await vi.advanceTimersByTimeAsync(5000);
  vi.useRealTimers();
  expect($('k37left')!.innerText).toContain('sunset sail');
  await press('Continue');
  await vi.waitFor(() => expect($('itemSheet')!.dataset.item).toBe('sunset sail'));
  // Continue removes the offer but the stored record stays while the sheet is open; closing the
  // sheet clears it.
  expect([$('k37left'), left()]).toEqual([null, expect.stringContaining('sunset sail')]);
  closeSheet();
  expect(left()).toBe(null);
});
