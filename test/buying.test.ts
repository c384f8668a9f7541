/*
 * Follows two purchases from the first tap to the paid order. A visitor without an account fills a
 * cart from several listings, signs in on the way and pays once; a family takes a house and what
 * goes with it. Dates, number of people and destination are chosen early and have to travel along
 * to the later bookings, which the second test reads from the orders that the server gives.
 */
import { expect, test } from 'vitest';
import type { Order } from '../src/market/types';
import type { ServerItem } from '../src/places/types';
import { add, nice, townDay } from '../src/shell/calendar/dates';
import { type App, ask, openApp, signIn } from './journey';

/** Opens a listing as its pin on the map does. */
async function openPlace(app: App, name: string): Promise<void> {
  // Asked of the server by the test itself, not through the app. The title must match exactly and
  // be among the 500 asked for, or the next line throws.
  const items = (await (await fetch(`${app.server}/api/items?limit=500`)).json()) as ServerItem[];
  const { id, ref } = items.find(({ title }) => title === name)!;
  // A listing without a ref is opened by its number: id 12 becomes 'srv-12'.
  await app.open('xPlace', 'item', ref || `srv-${id}`);
}

/**
 * Reckoned once for both tests. If townDay is the 10th, guests come on the 15th and leave on the
 * 17th, which makes the 2 nights they read.
 */
const day = add(townDay(), 5);

test('a visitor books a house and a sail, adds a kikoi, signs in, pays once and finds it all under Me', async () => {
  const app = await openApp('?item=stay-fort-house');
  await app.tap('Choose dates');
  await app.tap(nice(day));
  await app.tap(nice(add(day, 2)));
  await app.see('2 nights');
  await app.tap('Book');

  await app.tap('Next: details');
  await app.tap('Sign in');
  await app.tap('Continue with email');
  await app.fill('Your email', 'visitor@zandrel.example');
  await app.tap('Email me a code');
  await app.see('Code sent to');
  // The hosts have to know who comes.
  await app.fill('Your name (new accounts)', 'Zawadi');
  // The code is filled in by itself, and the keyboard's own key sends it.
  await app.run(`document.querySelector('[name="code"]').form.requestSubmit()`);
  // The checkout has to go on where the sign-in broke into it.
  await app.see('One page · check and pay');

  await openPlace(app, 'Sunset dhow sail from Shela');
  await app.tap('Choose dates');
  await app.see('16:30');
  await app.tap('Book');
  await openPlace(app, 'Striped kikoi');
  await app.tap('Add to cart');
  await app.see('In your cart');
  await app.back();

  await app.tap('Me');
  await app.tap('Cart');
  // The house, the sail and the kikoi: what was booked before and after signing in lies in one
  // cart.
  await app.see('Total (3 items)');
  await app.tap('Check out: dates, where it goes, pay');
  await app.tap('Next: where it goes');
  await app.fill('The place', 'The blue door, room 4');
  await app.tap('Zandrel Town');
  await app.fill('Phone for M-Pesa and WhatsApp', '0712 345 678');
  await app.tap('Next: pay');
  await app.see('A prompt comes to 0712 345 678');
  await app.tap('Pay KES');
  await app.see('Check your phone');
  // Reloads while the payment is still awaited, so the app has to find out by itself that it went
  // through.
  await app.reload();
  await app.see('Your shopping is paid for');
  await app.see('Your hand-over code');

  await app.tap('Me');
  await app.tap('View all');
  await app.see('Fort Lane House');
  // The order matters: the kikoi, added last, stands first and the house last. [\s\S]* is used
  // because a dot would stop at a line break.
  expect(await app.text()).toMatch(/Striped kikoi[\s\S]*Sunset dhow sail[\s\S]*Fort Lane House/);
  await app.tap('Open order');
  await app.tap('Receipt');
  await app.see('Print or save as PDF');
  await app.close();
});

test('a family pays for a house, the boat from the airport and a cook as the app proposes them', async () => {
  const app = await openApp();
  await signIn(app, 'field@zandrel.example');
  await app.open('v31Biz', 'three-sisters-villa');
  await app.tap('Book');
  await app.tap(nice(day));
  await app.tap(nice(add(day, 2)));
  // Three taps bring one guest to four, the number that the house and the boat must carry in the
  // orders.
  for (let more = 0; more < 3; more++) await app.tap('One more');
  await app.see('Garden house for four · 2 nights');
  await app.tap('Book');
  await app.see('Garden house for four');
  await app.open('v44Flight');
  await app.tap('Add to cart');
  await openPlace(app, 'A cook for your house');
  // No day is tapped for the cook; the order must still have the day on which the house begins.
  await app.tap('Choose dates');
  await app.tap('Book');
  await app.tap('Next: details');
  await app.fill('Phone for M-Pesa and WhatsApp', '0712 345 678');
  await app.tap('Next: pay');
  await app.tap('Pay KES');
  await app.see('Your Zandrel trip is booked');
  const orders = await ask<Order[]>(app, 'api/orders');
  const house = 'Garden house for four';
  // Pairs of title and details, made into an object below, so the order in which the server lists
  // them does not matter.
  const told = orders.map(({ item, date_for, people, to, comes_to }) => [
    item.title,
    { date_for, people, to, comes_to },
  ]);
  // The boat must go to the house and the cook must come to it, though neither was typed in.
  expect(Object.fromEntries(told)).toMatchObject({
    [house]: { date_for: day, people: 4 },
    'Airport speedboat': { date_for: day, people: 4, to: house },
    'A cook for your house': { date_for: day, comes_to: house },
  });
  await app.close();
});
