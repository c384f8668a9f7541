/*
 * Drives the listing page and the order sheets against a server whose reviews, orders and failures
 * are set through `town`. The first test checks the heading and the length of the list; the second
 * follows one order through a failed and then a successful review, and finally reads the stored
 * review back from the server. Each test starts with the second sheet closed and a new guest.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket, seen } from '../../../test/market';
import { v30Item } from '../../places/catalogue/find';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import type { Review } from './types';

/** Guests say how it was, and everybody who opens the listing reads it. */

let town: Awaited<ReturnType<typeof guestWithCart>>['town'];

beforeAll(openMarket);
beforeEach(async () => {
  closeSheet('sheet2');
  ({ town } = await guestWithCart());
});

const sail = () => v30Item('sail-sunset')!;
const box = (): HTMLElement => document.querySelector('#revBox')!;
/**
 * Makes `count` reviews of the same listing; `stars` gets the index from 0, while ids and names
 * count from 1.
 */
const said = (count: number, stars: (at: number) => number) =>
  Array.from({ length: count }, (_, at) => ({
    id: at + 1,
    k: `item:${sail().srvId}`,
    person: 0,
    name: `Guest ${at + 1}`,
    stars: stars(at),
    body: `Words ${at + 1}`,
    created_at: '2026-12-01 10:00:00',
  }));

// Twelve reviews alternate between 4 and 5 stars: 54 / 12 gives 4.5, and only the first 8 become
// rows. With none, the heading has no mean.
test.each<[count: number, title: string, rows: number]>([
  [0, 'Reviews', 0],
  [12, 'Reviews · 4.5 ★', 8],
])('of %i reviews the listing shows the mean and the first ones', async (count, title, rows) => {
  await town.set({ said: said(count, at => 4 + (at % 2)) });
  run(call('openDetail', 'sail-sunset'));
  // The box stays empty until the reviews have been read, so its button shows that the answer has
  // arrived.
  await vi.waitFor(() => expect(box().innerText).toContain('Write a review'));
  expect(box().querySelector('h3')!.innerText).toBe(title);
  expect(box().querySelectorAll('li')).toHaveLength(rows);
});

test('a finished order is reviewed once; nothing that was typed is lost when sending fails', async () => {
  await town.set({
    said: [],
    orders: [
      {
        code: 'QZREVIEW1',
        status: 'completed',
        item: { id: sail().srvId, title: sail().name },
        qty: 1,
        amount: 5000,
        person: SV.user!.id,
        business: 1,
        made: 1,
        held: 0,
        phone: '',
        note: '',
      },
    ],
  });
  await run(call('openOrder', 'QZREVIEW1'));
  await seen('Say how it went');
  await run(call('k27Orders', 'rev'));
  await press('Say how it went');
  await seen('How was it?');
  const form = document.querySelector<HTMLFormElement>('#sheet2 form')!;
  // Four differs from the five that the form would otherwise start with, so the rating sent below
  // proves that the choice counted.
  form.querySelector<HTMLInputElement>('[value="4"]')!.click();
  form.querySelector('textarea')!.value = ' Red sail, no hurry. ';
  await town.fail({ path: 'reviews', status: 503 });
  await press('Send review');
  // The button can be pressed again once the failed attempt is over; only then is it fair to look
  // at the form.
  await vi.waitFor(() => expect(form.querySelector<HTMLButtonElement>('.btn.wide')!.disabled).toBe(false));
  // If the form had left the page, this would be `false` instead of text and the check would fail.
  expect(form.isConnected && form.querySelector('textarea')!.value).toContain('Red sail');
  await town.mend();
  await press('Send review');
  await seen('Nothing to review.');
  // The newest POST is the one that went through, not the failed attempt before it. Its body has
  // lost the spaces around the text.
  const { body } = (await town.received()).findLast(({ method }) => method === 'POST')!;
  expect(JSON.parse(body!)).toEqual({ item_id: sail().srvId, rating: 4, body: 'Red sail, no hurry.' });
  const reviews = (await (await fetch(`${SV.base}/api/items/${sail().srvId}/reviews`)).json()) as Review[];
  expect(reviews).toMatchObject([{ rating: 4, verified: true }]);
});
