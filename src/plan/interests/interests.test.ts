/*
 * Drives the voyage sheet and the ready list in a real browser page against a test town. One guest
 * is created and the server link started once for all tests; each test then signs that guest in
 * and leaves its sheets closed. The tests check both what the screen says and what the town
 * received or remembers.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installMe } from '../../me/install';
import { signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { closeSheet } from '../../shell/sheets/sheets';
import { installPlan } from '../install';

const town = freshTown();
let guest: Awaited<ReturnType<typeof town.as>>;

beforeAll(async () => {
  guest = await town.as('guest@zandrel.example');
  openWith(installServer, installMe, installPlan);
  await svInit();
});
// Needed before each test, since one of them sets SV.user to null.
beforeEach(() => signedIn(guest));
afterEach(() => {
  closeSheet('sheet2');
  closeSheet();
});

/**
 * A function, so that every retry of waitFor reads the text as it is then.
 */
const sheet = (): string => $('sheetInner')!.innerText;

test('who counts in is counted once for a month, with what was chosen', async () => {
  await run(call('k33Plans', 'kiwayu'));
  await vi.waitFor(() => expect(sheet()).toContain('6 people interested · sharing a boat'));
  // An emptied field is sent as its fallback: '' becomes 1 for people and, below, 0 for children,
  // as the body further down shows.
  await page.getByRole('textbox', { name: 'People' }).fill('');
  await page.getByLabelText('Children with you').fill('');
  await press('Our own boat');
  await press('Time to fish');
  // Joining twice must not add up: the list at the end still says 1 person.
  for (let time = 0; time < 2; time++) {
    // Cleared first, or the second round would pass at once on the answer left by the first.
    $('k33r')!.textContent = '';
    await press('Count me in');
    await vi.waitFor(() =>
      expect($('k33r')!.textContent).toBe(
        '6 others are interested that month. 1 shared group would welcome you.',
      ),
    );
  }
  // The newest POST is the second round's; the method is compared because the list is read from
  // the same path.
  const sent = (await town.received()).findLast(
    ({ path, method }) => path === 'interests' && method === 'POST',
  );
  expect(JSON.parse(sent!.body!)).toEqual({
    topic: 'kiwayu',
    month: townDay().slice(0, 7),
    mode: 'own',
    people: 1,
    kids: 0,
    prefs: ['fish'],
  });
  await run(call('k33Plans', 'kiwayu'));
  await vi.waitFor(() => expect(sheet()).toMatch(/1 person interested · own boat\s+Time to fish/));
});

test('nobody is counted without an account', async () => {
  SV.user = null;
  await run(call('k33Plans'));
  await press('Count me in');
  await vi.waitFor(() => expect($('sheet2Inner')!.innerText).toContain('Sign in'));
});

test('what is ticked for a sail stays ticked, and what the town knows is done cannot be unticked', async () => {
  // Today's may have left.
  const { sails } = (await guest.ask('GET', `sails?day=${townDay(1)}`)) as {
    sails: { token: string; sample?: boolean; left?: number | null; mode: string }[];
  };
  // `left` may be null or absent, and such a sail still qualifies; only 0 rules it out.
  const { token } = sails.find(({ sample, left, mode }) => !sample && left !== 0 && mode === 'shared')!;
  await guest.ask('POST', 'sails/pay', { phone: '0712345678', lines: [{ token, seats: 1, care: 0 }] });
  await town.wait(60_000);
  await run(call('k33Ready', token));
  await expect.element(page.getByLabelText('Pay for your seat')).toBeDisabled();
  await page.getByLabelText('A bottle of water').click();
  // Opens the list afresh, so the tick has to come from storage and not from the old checkbox.
  await run(call('k33Ready', token));
  await expect.element(page.getByLabelText('A bottle of water')).toBeChecked();
});
