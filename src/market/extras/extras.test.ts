/*
 * Follows extras from a listing's card or the cart until they lie in the cart, in a town with two
 * businesses and seven listings. Town and page are set up once and shared by the tests, as is
 * V30.cart. The first test expects an empty cart without clearing it, so it has to stay ahead of
 * those that fill it; the later ones that look at the cart clear it themselves.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installMap } from '../../map/install';
import { v30Item } from '../../places/catalogue/find';
import { installPlaces } from '../../places/install';
import { V30 } from '../../places/state';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { townDay } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { tickedLines, v42CartAdd } from '../cart/cart';
import { rulesRead } from '../cart/good-to-know';
import { orderOf } from '../checkout/line-order';
import { installMarket } from '../install';

/** What goes with a house and with a trip, from the card to the cart. */

const listing = (id: number, title: string, more = {}) => ({
  id,
  title,
  business: 1,
  status: 'live',
  changed: 0,
  area: 'Shela',
  price: 9500,
  unit: 'night',
  cat: 'stay',
  book_type: 'instant',
  lat: -2.29,
  lng: 40.91,
  ...more,
});
/**
 * Spread after the title, these values replace the defaults of a house: another business, and 900
 * per person instead of 9500 a night.
 */
const service = { business: 2, cat: 'service', price: 900, unit: 'person' };
/**
 * A cancellation rule makes the "Good to know" sheet come before the cook is added. The lunch has
 * none and goes straight into the cart.
 */
const rules = { more: { attrs: { pol_cancel: 'free until the evening before' } } };

const town = freshTown();
/**
 * The real clock is kept here because the first test replaces clock.now, and afterEach puts this
 * one back.
 */
const { now } = clock;

beforeAll(async () => {
  await town.set({
    businesses: [1, 2].map(id => ({
      id,
      slug: `b${id}`,
      name: `Business ${id}`,
      status: 'live',
      owners: [1],
    })),
    items: [
      listing(1, 'White house', { kind: 'stay.villa' }),
      listing(2, 'Villa with staff', { amenities: ['Cook'], price: 11_300 }),
      listing(3, 'A cook for your house', { ...service, ...rules }),
      listing(4, 'House help for the morning', service),
      listing(5, 'Lunch basket for the boat', service),
      listing(6, 'Reef sail', { cat: 'experience', unit: 'person', boat_id: 13 }),
      listing(7, 'Henna for two', {
        ...service,
        more: { attrs: { pol_cancel: 'Free until the day before' } },
      }),
    ],
  });
  openWith(installServer, installMap, installPlaces, installMarket);
  // Awaited because later tests look up listings such as srv-7 at once, without waiting for them.
  await svInit();
});

afterEach(() => {
  clock.now = now;
  closeSheet();
  run(call('k30PopClose'));
});

/**
 * Repeats the check until it stops throwing, for ten seconds at most.
 */
const soon = (check: () => void) => vi.waitFor(check, 10_000);
/**
 * A missing element reads as an empty text, so a check can wait for something that is not drawn
 * yet.
 */
const text = (selector: string): string => document.querySelector<HTMLElement>(selector)?.textContent ?? '';

test('a house tells what it costs with staff, and an extra is added once its rules are read', async () => {
  run(call('k30Pop', 'item', 'srv-1'));
  await soon(() => expect(text('#k30pk')).toContain('Make it yours'));
  // 9,500 for the house, 900 for the cook and 900 for the help make 11,300. Word and sum touch
  // because textContent puts nothing between elements.
  expect(text('#k30pk')).toContain('TogetherKES 11,300');
  expect(text('#k30pk')).toContain('the staffed house costs less');
  // Ten minutes is more than the five for which extrasNow keeps an answer, so opening the cook has
  // to read the extras again.
  clock.now = () => now() + 600_000;
  await press('Cook');
  await press('Add A cook for your house');
  await soon(() => expect(text('#sheet2.on')).toContain('Good to know'));
  // Closes the rules alone; the sheet with the cook stays open beneath for the second press.
  closeSheet('sheet2');
  await press('Add A cook for your house');
  await soon(() => expect(text('#sheet2.on')).toContain('Good to know'));
  // The rules were closed unread: nothing lies in the cart, and nothing says so.
  expect([V30.cart.length, text('#toast')]).toEqual([0, '']);
  // The gold button stays disabled until the box is ticked, hence the wait before pressing it.
  document.querySelector<HTMLInputElement>('#sheet2 input')!.click();
  await soon(() =>
    expect(document.querySelector<HTMLButtonElement>('#sheet2 .btn.gold')!.disabled).toBe(false),
  );
  await press('Add to cart');
  await soon(() => expect(text('#toast')).toContain('Added: A cook for your house'));
  // A cook is not priced by the person, so one is added and nobody is asked for how many.
  expect(V30.cart).toMatchObject([{ id: 'srv-3', qty: 1 }]);
});

test('the rules that are read before a booking say that nothing comes back of one for today', async () => {
  // Not awaited, as the sheet is looked at while it is open. The rule is free until the day
  // before, which for today has passed.
  void rulesRead(v30Item('srv-7')!, html`Book`, townDay());
  await soon(() => expect(text('#sheet2.on')).toContain('No money back if you cancel'));
});

test('the cart asks what else a trip needs, adds it for the group and the day, and takes a no', async () => {
  V30.cart = [];
  v42CartAdd(v30Item('srv-6')!, 4, townDay(5));
  run(call('v30Cart'));
  await soon(() => expect(text('#cartBody')).toContain('Anything else for these?'));
  await press('Lunch');
  await press('My group');
  await press('Add Lunch');
  // The trip was added for 4, which "My group" takes over, and the lunch gets the day of the trip.
  await soon(() => expect(V30.cart[1]).toMatchObject({ id: 'srv-5', qty: 4, date: townDay(5) }));
  expect(text('#toast')).toContain('Added: Lunch basket for the boat × 4');
  // The town knows with what it is wanted, too.
  expect(tickedLines().map(orderOf())).toMatchObject([{ item_id: 6 }, { item_id: 5, beside: 6 }]);
  closeSheet();
  await press('No thanks');
  await soon(() => expect(text('#cartBody')).not.toContain('Anything else'));
  // The house changes the key of the cart, so the earlier no does not cover it.
  v42CartAdd(v30Item('srv-1')!, 2, townDay(5));
  run(call('v30Cart'));
  await soon(() => expect(text('#cartBody')).toContain('Anything else for these?'));
});

test('lunch that was added before its trip is for the day of the trip', async () => {
  V30.cart = [];
  // With an empty cart there is no line to take a day from, so the lunch goes in with an empty
  // date, tied to listing 6.
  await run(call('k32ExOpen', 6, 'lunch'));
  await press('My group');
  await press('Add Lunch');
  await soon(() => expect(V30.cart).toMatchObject([{ id: 'srv-5', date: '' }]));
  v42CartAdd(v30Item('srv-6')!, 2, townDay(5));
  // Checked without waiting: adding the trip has to date the lunch in the same call.
  expect(V30.cart[0]!.date).toBe(townDay(5));
});
