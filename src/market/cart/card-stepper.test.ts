/*
 * Checks the buy button of a card against the cart behind it, and the limits that stock sets on
 * card and checkout. One paragraph holds the button for all tests; before each the cart is emptied
 * and the button drawn anew from a thing of which there are three. The tests then press buttons or
 * call the cart's functions, and wait where the card is redrawn later. The last test leaves the
 * card aside and checks how long delivery rounds are kept.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { buyButton } from '../../places/card/card-actions';
import { DB } from '../../places/catalogue/db';
import { itemEntry } from '../../places/feed/feed';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { CHOSEN } from '../../places/visit';
import { SV } from '../../server/state';
import { nice, townDay } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { loadWhole } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { $, draw, insert } from '../../shell/page';
import { ckQty } from '../checkout/checkout-changes';
import { v344Rounds } from '../delivery/rounds';
import { installMarket } from '../install';
import { V344 } from '../state';
import { v344Q } from './card-quantity';
import { v30Add } from './cart';

openWith(installMarket);
await loadWhole(() => import('./cart'));

const kikoi = { id: 'kikoi', srvId: 7, name: 'Kikoi', cat: 'shop', price: 900, stock: 3 } as CatalogueItem;
const here = insert($('frame')!, 'append', html`<p></p>`);
/**
 * All white space is dropped, so "Add to cart" reads "Addtocart" and a count of two between its
 * buttons "−2+".
 */
const shown = (): string => here.innerText.replace(/\s+/g, '');

beforeEach(() => {
  DB.items = [kikoi];
  V30.cart = [];
  draw(here, buyButton(itemEntry(kikoi)));
});

test('what is in the cart is counted on its card, up to what there is, and the last one can be put back', async () => {
  expect(shown()).toBe('Addtocart');
  await v30Add('kikoi', 2);
  expect(shown()).toBe('−2+');
  await press('One more');
  await vi.waitFor(() => expect(shown()).toBe('−3+'));
  await press('One more');
  // Three is the whole stock, so the second press changes no number and only brings the message.
  expect([V30.cart[0]!.qty, $('toast')!.textContent]).toEqual([3, 'That is all they have']);
  // Three presses go from 3 to 0, and the last takes the line out. Undo then brings it back with
  // one, not with three.
  for (const _ of [1, 2, 3]) await press('One fewer');
  expect([V30.cart.length, shown()]).toEqual([0, 'Addtocart']);
  await press('Undo');
  await vi.waitFor(() => expect(shown()).toBe('−1+'));
});

test('a card changes the line whose number it shows, and the checkout sells no more than there is', () => {
  const line = { id: 'kikoi', date: '', tick: true, note: '' };
  // Two lines of the same thing, one of which belongs to a trip. The card has to pick the one
  // without.
  V30.cart = [
    { ...line, qty: 1, trip: 'QZ1' },
    { ...line, qty: 2 },
  ];
  // The card takes the second line from 2 to 3, which is all there is. One more at the checkout
  // then leaves it at 3, and the line of the trip is untouched throughout.
  v344Q('kikoi', 1);
  ckQty(1, 1);
  expect(V30.cart.map(({ qty }) => qty)).toEqual([1, 3]);
});

test('what was asked for another day is said to come then, not with the next round', async () => {
  CHOSEN.counted = () => ({ day: townDay(3) });
  await v30Add('kikoi');
  // The message may take longer than the one second waitFor allows by default, hence up to five.
  await vi.waitFor(
    () => expect($('toast')!.textContent).toContain(`It comes on ${nice(townDay(3))}, 09:30`),
    5000,
  );
});

test('a card does not sell what is gone', () => {
  // A copy with no stock, so that `kikoi` keeps its three for other tests. The button has to be
  // drawn again, as the setup drew it from the original.
  DB.items = [{ ...kikoi, stock: 0 }];
  draw(here, buyButton(itemEntry(DB.items[0]!)));
  expect([shown(), here.querySelector('button')!.disabled]).toEqual(['Soldout', true]);
});

test('the rounds of the deliveries are asked for again after ten minutes', async () => {
  Object.assign(SV, { on: true, base: location.origin });
  // Each call builds a new Response, because the body of one can be read only once.
  const asked = vi
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => Response.json({ rounds: ['09:00'] }));
  // The clock stands still until it is told otherwise. Nine minutes after the first request the
  // kept answer still serves, so the count stays at 1; after eleven it is asked for a second time.
  const at = vi.spyOn(clock, 'now').mockReturnValue(1e12);
  await v344Rounds();
  at.mockReturnValue(1e12 + 9 * 60_000);
  await v344Rounds();
  expect([asked.mock.calls.length, V344.rounds?.rounds]).toEqual([1, ['09:00']]);
  at.mockReturnValue(1e12 + 11 * 60_000);
  await v344Rounds();
  expect(asked).toHaveBeenCalledTimes(2);
  vi.restoreAllMocks();
});
