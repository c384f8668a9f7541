/*
 * Takes a guest from a ready-made day plan through the cart to payment, and books the same plan
 * again both before and after paying, to show that nothing is counted twice.
 */
import { expect, test } from 'vitest';
import { townDay } from '../src/shell/calendar/dates';
import { openApp, signIn } from './journey';

test('a guest takes a ready-made day, moves it, swaps the evening, adds a house and pays each thing once', async () => {
  const app = await openApp();
  await signIn(app, 'guest@zandrel.example');
  await app.tap('Me');
  await app.tap('Plans');
  await app.tap('Old Town & culture');
  await app.see('Start again');
  // By the afternoon it is too late for some of today's trips.
  await app.open('v30Step', 'when');
  await app.fill('The day', townDay(5));
  await app.open('v30Step', 'days');
  // Moving the day comes first, so that the plan is filled for the new date, five days ahead.
  await app.tap('Fill my days again');
  await app.open('v30Plan');
  await app.tap('Sunset & evening');
  await app.tap('Sunset dhow sail from Shela');
  await app.tap('Add travel, a place to stay or extras');
  await app.tap('Stay');
  await app.tap('Long Tide Villas');
  await app.tap('Review & pay');
  await app.tap('Put it all in the cart');
  await app.see('Total (4 items)');
  await app.back();
  await app.see('Put it all in the cart');
  // The plan is already in the cart when Book is tapped. The sail's title must still occur once,
  // which splits the page's text into two pieces; a second line for it would make three.
  await app.open('v30Plan');
  await app.tap('Book');
  await app.see('Your selection');
  // Its lines come into sight a frame later.
  await expect.poll(async () => (await app.text()).split('Sunset dhow sail from Shela').length).toBe(2);
  await app.tap('Next: details');
  await app.fill('Phone for M-Pesa and WhatsApp', '0712 345 678');
  await app.tap('Next: pay');
  await app.tap('Pay KES');
  await app.see('Your Zandrel trip is booked');

  await app.open('v30Plan');
  await app.tap('Book');
  await app.see('Already booked: Long Tide Villas');
  await app.close();
});
