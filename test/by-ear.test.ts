/*
 * Walks a guest through a booking with the keyboard and takes what is announced as the sign of
 * most steps. An observer put into the page gathers each text that is added as an alert or
 * directly under the element with the id said, and the test compares that list. The town is told
 * first to have the payment prompt cancelled and later to have it paid, so one journey meets both
 * ends.
 */
import { expect, test } from 'vitest';
import { nice, townDay } from '../src/shell/calendar/dates';
import { ask, openApp, signIn } from './journey';

/** What a screen reader speaks by itself. */
const LISTEN = `
  window.heard = [];
  const spoken = node => node.parentElement?.id === 'said' || (node.matches?.('[role="alert"]') && node.innerText);
  new MutationObserver(changes => {
    for (const { addedNodes } of changes)
      for (const added of addedNodes)
        for (const node of [added, ...(added.querySelectorAll?.('*') ?? [])])
          if (spoken(node)) heard.push(node.textContent);
  }).observe(document.body, { childList: true, subtree: true });`;

test('by keyboard and ear alone a guest books, fails to pay, pays, writes to the host and cancels', async () => {
  const app = await openApp();
  // The whole list is compared, in order, so an announcement too many fails the step as much as a
  // missing one. It is emptied after a match, so no text can serve two steps.
  const hears = (...texts: string[]) =>
    expect
      .poll(() => app.run('heard'))
      .toEqual(texts.map(text => expect.stringContaining(text)))
      .then(() => app.run('heard.length = 0'));
  const press = async (name: string): Promise<void> => {
    await app.reach(name);
    await app.keys('Enter');
  };
  await signIn(app, 'guest@zandrel.example');
  await ask(app, 'test/town', { playing: { beat: 1000, prompt: 'cancelled' } });
  await app.open('xPlace', 'item', 'stay-fort-house');
  await app.see('Choose dates');
  await app.run(LISTEN);

  await press('Choose dates');
  await hears('Tap the first day');
  await app.reach(nice(townDay()).split(' ').at(-1)!);
  await app.keys('ArrowDown', 'Enter');
  await hears('now tap the last day');
  // Two steps to the right of the first day give the 2 nights heard next.
  await app.keys('ArrowRight', 'ArrowRight', 'Enter');
  await hears('2 nights');
  await press('Book');
  await app.see('One page · check and pay');
  await press('Pay with M-Pesa');
  await hears('Check your phone', 'The payment did not go through');

  await ask(app, 'test/town', { playing: { beat: 1000, prompt: 'paid' } });
  await press('Try paying again');
  await hears('Check your phone', 'Your Zandrel trip is booked');
  await press('See my orders and trips');
  await press('Message');
  await app.reach('Your message');
  await app.type('Is there a fan?');
  await press('Send');
  await hears('Fort Lane House: Karibu');
  await app.keys('Escape');
  await press('Cancel');
  await app.see('Cancel this booking?');
  await press('Cancel the booking');
  await hears('Cancelled');
  await app.close();
});
