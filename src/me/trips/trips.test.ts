/*
 * Tries the Me tab in a browser against a test town: the currency converter, the saved tab,
 * exchange rates, alerts and the reel row. The town is set up once for all tests, so storage, `S`
 * and the sign-in carry over from one to the next. A test that changes rates therefore puts them
 * back, and the signed-out check of the alerts has to come before its own sign-in.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { keep } from '../../places/card/saved';
import { readAccount, signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { call, run } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { installMe } from '../install';
import { inSecondCurrency, readRates, secondCurrency, useRates } from '../settings/second-currency';
import { readReel, V321 } from '../zandrel/more';
import { converted } from './currency';

let town: ReturnType<typeof freshTown>;

beforeAll(async () => {
  openWith(installServer, installMe);
  town = freshTown();
  await svInit();
});

// The dollar rate behind these rows is 0.0077: 2,500 shillings give 19.25, and 10 dollars give
// 1298.7, rounded to 1299. "1.050" is read as 1050 and "10,50" as ten and a half, which gives
// 0.08. No number and zero both give an empty text.
test.each([
  ['2,500', false, '19.25'],
  ['1.050', false, '8.09'],
  ['10,50', false, '0.08'],
  ['10', true, '1299'],
  ['KES', false, ''],
  ['0', true, ''],
])('a typed amount in the other currency: %s', (typed, toShillings, other) => {
  expect(converted(typed, toShillings)).toBe(other);
});

test('the converter keeps the amount when another currency is chosen', async () => {
  await run(call('openBookings'));
  await press('Currency');
  await page.getByLabelText('Kenya shillings').fill('1000');
  await press('EUR');
  // 1000 × 0.0067, the euro rate of the test town.
  await expect.element(page.getByLabelText('EUR', { exact: true })).toHaveValue('6.70');
  await run(call('closeSheet'));
});

// The row for businesses and places is enough to keep the empty message away, even with no listing
// saved.
test('whoever has saved a business or a place finds it from their bookings', async () => {
  keep('vendor', 'makaa-grill');
  await run(call('tripsTab', 'saved'));
  await expect.element(page.getByText('Places, listings and businesses')).toBeVisible();
  await expect.element(page.getByText('Nothing saved yet')).not.toBeInTheDocument();
});

test('what a shilling is worth the town has said last, and each currency says of which day that is', async () => {
  // Kept to be put back at the end, as later tests use the same `S`.
  const { curRates, curDay } = S;
  // There was no signal at first.
  await town.fail({ path: 'config/public', status: 503 });
  // This reading meets the 503 and must not throw; the one after `mend` is what fills the stored
  // rates.
  await readRates();
  await town.mend();
  await readRates();
  expect(JSON.parse(localStorage.getItem('qz-rates')!)).toMatchObject({ day: curDay, EUR: curRates.EUR });
  localStorage.setItem('qz-rates', '{"day":"2027-03-04","USD":0.01,"EUR":0.02,"GBP":0.03}');
  // A copy, so that the object kept for the end stays as it is should `useRates` write into the
  // current one. The stored euro rate of 0.02 then turns 1000 shillings into 20.00.
  S.curRates = { ...curRates };
  useRates();
  await run(call('openBookings'));
  await press('Currency');
  await press('EUR');
  await expect.element(page.getByLabelText('EUR', { exact: true })).toHaveValue('20.00');
  await expect.element(page.getByText('Rates of 4 Mar 2027.')).toBeVisible();
  await run(call('closeSheet'));
  Object.assign(S, { curRates, curDay });
  localStorage.setItem('qz-cur', 'KES');
  // With shillings chosen as the second currency there is nothing to add, and the text comes back
  // unchanged.
  expect(inSecondCurrency('KES 5,000', 5000)).toBe('KES 5,000');
  secondCurrency.remove();
});

test('alerts are chosen by who has a phone number, and a refused change is taken back', async () => {
  const list = (): string => document.querySelector<HTMLElement>('#smsList')!.innerText;
  await run(call('v42Settings'));
  expect(list()).toContain('Sign in to choose alerts.');

  const guest = await town.as('guest@zandrel.example');
  signedIn(guest);
  await readAccount();
  await run(call('v42Settings'));
  await press('Events');
  const events = page.getByRole('switch', { name: 'Events' });
  await expect.element(events).toBeChecked();
  expect(await guest.ask('GET', 'me/alerts')).toMatchObject({
    topics: expect.arrayContaining([expect.objectContaining({ key: 'events', on: true })]),
  });
  // Refuses one change only. The press would turn Events off, so a switch that is still on after
  // the toast shows that the refusal was taken back.
  await town.fail({ path: 'me/alerts', method: 'POST', status: 400, times: 1 });
  await press('Events');
  await vi.waitFor(() => expect(document.querySelector('#toast')).toHaveClass('on'));
  await expect.element(events).toBeChecked();
});

test('the reel of the week has a row only when there is one', async () => {
  const row = page.getByText('The reel of the week');
  localStorage.setItem('qz322-all', '1');
  localStorage.setItem('qz331-mg', 'More in Zandrel');
  V321.reel = undefined;
  await run(call('go', 'mimi'));
  // Asked at once, before `readReel` runs; the row then has to appear without opening the view
  // again.
  expect(row.elements()).toEqual([]);
  await readReel();
  await expect.element(row).toBeInTheDocument();
});
