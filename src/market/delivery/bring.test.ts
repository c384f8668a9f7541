/*
 * Walks through one delivery in a mock town, from two paid orders to the finished request. It
 * checks that the booked sail fills in place and hour, that the first tap after a change only
 * fetches a price, and that the second one sends.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { openMarket, seen } from '../../../test/market';
import { freshTown } from '../../../test/town';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import type { OrderAnswer } from '../types';
import type { MyDelivery } from './types';

beforeAll(openMarket, 60_000);

/**
 * Looks inside the delivery form alone, so a field of the same name elsewhere on the page can't
 * match.
 */
const field = <T extends Element>(name: string): T => document.querySelector<T>(`#v316f [name="${name}"]`)!;

/** What the sums of a text come to. */
const shillings = (id: string): number =>
  [
    ...$(id)!
      .textContent.replaceAll(',', '')
      .matchAll(/(−?)KES\s(\d+)/g),
  ].reduce((sum, [, less, kes]) => sum + (less ? -1 : 1) * Number(kes), 0);

test('what is paid is brought to the sail of tomorrow: the first tap tells the price, the second asks for it', async () => {
  const town = freshTown();
  await town.set({ playing: { mode: 'mock', beat: 0 } });
  const guest = await town.as('guest@zandrel.example');
  SV.token = guest.token;
  await svInit();
  const items = (await guest.ask('GET', 'items')) as { id: number; title: string }[];
  const buy = (title: string, more: object = {}): Promise<unknown> =>
    guest.ask('POST', 'orders', {
      item_id: items.find(one => one.title === title)!.id,
      qty: 1,
      pay_now: true,
      ...more,
    }) as Promise<OrderAnswer>;
  // The torch is a thing to bring; the sail can't be brought but gives the place and the hour.
  await buy('Torch for dark lanes');
  await buy('Sunset dhow sail from Shela', { date_for: townDay(1) });

  await run(call('v42Trips'));
  await press('Have it brought to you');
  await seen('Things you paid for');
  expect(document.querySelector('#v316os')!.textContent).not.toContain('Sunset');
  expect(field<HTMLInputElement>('orders').checked).toBe(true);
  const kind = field<HTMLSelectElement>('kind');
  kind.value = 'boat';
  // Setting the value fires nothing by itself, and the event has to bubble to reach a handler on
  // the form.
  kind.dispatchEvent(new Event('change', { bubbles: true }));
  await vi.waitFor(() => expect(field<HTMLInputElement>('place').value).toContain('Sunset dhow sail'));
  expect(field<HTMLInputElement>('when').value).toBe(`${townDay(1)}T16:00`);
  await seen('With the 13:00 round');

  // Counts only the POST, since asking for a price is a GET to a longer path.
  const sent = async () =>
    (await town.received()).filter(({ path, method }) => method === 'POST' && path === 'deliveries');
  // A changed question has no price yet.
  field<HTMLSelectElement>('area').value = 'Manda';
  // No change event follows the new village, so the price on the screen is out of date and this
  // tap must fetch another.
  await press('Bring it');
  await seen('To Manda');
  expect(await sent()).toEqual([]);
  // The parts, less the saving of a round, must come to the sum on the button.
  expect(shillings('v333s')).toBe(shillings('v316b'));
  await press('Bring it');
  await seen('Your code when it arrives');
  const [first] = (await guest.ask('GET', 'me/deliveries')) as MyDelivery[];
  expect(first!.when_at).toBe(`${townDay(1)} 16:00`);
  // The ordered torch leaves the list once bringAgain has read the orders anew, hence the wait.
  await vi.waitFor(() => expect(document.querySelector('#v316os')).toHaveTextContent('No paid orders yet.'));
});
