/*
 * Takes one visitor in WebKit from choosing a day through sign-in and payment to a paid booking,
 * then opens the app again, first with signal and then without. The steps go through two browser
 * commands, and each relies on what the one before has left.
 */
import { test } from 'vitest';
import { commands } from 'vitest/browser';
import { add, nice, townDay } from '../src/shell/calendar/dates';
import type { WebKitSteps } from './webkit-steps';

declare module 'vitest/browser' {
  interface BrowserCommands {
    openWebKit(query: string): Promise<string | undefined>;
    webKitStep(step: keyof WebKitSteps, args: unknown[]): Promise<unknown>;
  }
}

/**
 * Ties the arguments to the step: the command itself takes unknown[], so only here does a wrong
 * one fail the type check.
 */
const on = <S extends keyof WebKitSteps>(step: S, ...args: Parameters<WebKitSteps[S]>): Promise<unknown> =>
  commands.webKitStep(step, args);

const JOURNEY =
  'on an old iPhone somebody books, signs in and pays, and opens the app again, also without signal';

test(JOURNEY, { retry: 4 }, async ({ skip }) => {
  const missing = await commands.openWebKit('?item=sail-sunset');
  if (missing) skip(`needs the package ${missing}`);
  await on('tap', 'Choose dates');
  // The place names good days, too, as long as it lies open.
  await on('see', 'Tap every day you want');
  // Counted from the town's today, so the day lies ahead whenever the test runs.
  await on('tap', nice(add(townDay(), 5)));
  await on('see', '1 day:');
  await on('tap', 'Book');
  await on('tap', 'I have a place already');
  await on('tap', 'No thanks');
  await on('tap', 'Next: details');
  await on('tap', 'Sign in');
  await on('tap', 'Continue with email');
  await on('fill', 'Your email', 'visitor@zandrel.example');
  await on('tap', 'Email me a code');
  await on('see', 'Code sent to');
  await on('fill', 'Your name (new accounts)', 'Zawadi');
  // The code is filled in by itself, and the keyboard's own key sends it.
  await on('run', `document.querySelector('[name="code"]').form.requestSubmit() ?? true`);
  await on('fill', 'Phone for M-Pesa', '0712 345 678');
  await on('tap', 'Pay with M-Pesa');
  await on('see', 'Check your phone');

  await on('reload');
  await on('see', 'Your bookings are paid');
  await on('tap', 'Explore');
  await on('run', `performance.getEntriesByName('whole map').length`);
  // It comes with a module of its own, which the start asks for.
  await on('see', 'Today in Zandrel');
  await on('tap', 'Boat taxi');
  await on('see', 'Ride now');
  // back() gives undefined; with ?? true the script ends in a true value, as the checks around it
  // do when they hold.
  await on('run', 'history.back() ?? true');
  await on('run', `!document.body.innerText.includes('Ride now')`);

  // The app has to be in the cache before the signal goes, or the reload after that would have
  // nothing to open.
  await on('run', `caches.match('whole').then(whole => !!whole)`);
  await on('signal', false);
  await on('reload');
  await on('tap', 'Me');
  await on('see', 'Offline');
  await on('see', 'Zawadi');
  await on('close');
});
