/*
 * Follows somebody who waits from the tap on their row to a list without them, and checks the
 * short list with entries that lack a known desk or a phone. In the first test the guest's request
 * has to come before signedIn, which makes the agent the one who reads the list and answers. The
 * admin's account shows what colleagues are told.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../test/frame';
import { freshTown } from '../../test/town';
import { signedIn } from '../server/account/account';
import type { TeamWait, TeamWaits } from '../server/account/desks';
import { installServer } from '../server/install';
import { svInit } from '../server/link/start';
import { townDay } from '../shell/calendar/dates';
import { now } from '../shell/clock';
import { closeSheet } from '../shell/sheets/sheets';
import { installStaff } from './install';
import { firstWaits, teamWaits } from './waits';

openWith(installServer, installStaff);

const list = (): HTMLElement => document.getElementById('sheetInner')!;

test('the team taps somebody who waits, answers, and comes back to a list without them', async () => {
  const town = freshTown();
  await town.set({ playing: { host: 'silent' } });
  await svInit();
  const guest = await town.as('guest@zandrel.example');
  const day = { sites: ['takwa-ruins'], boat: '', date: townDay(1), people: 2, kind: 'private', note: '' };
  await guest.ask('POST', 'heritage-trip', day);
  signedIn(await town.as('agent@zandrel.example'));

  await teamWaits();
  // Looked up anew at each call, because the list is redrawn and an element kept from before may
  // no longer be the one shown.
  const row = () =>
    [...list().querySelectorAll<HTMLElement>('.tw-r')].find(one => one.innerText.includes('Takwa'));
  expect(row()!.innerText).toMatch(/Heritage day · Amina Yusuf\n.* · waits since \d\d:\d\d/);
  expect(row()!.querySelector('a')!.href).toBe('tel:+254700000001');
  row()!.querySelector('button')!.click();
  await vi.waitFor(() => expect(list().innerText).toContain('usually about KES'), 5000);
  // beginWait adds this class only once the card with the code can be seen, which may be later
  // than the sheet's text.
  await vi.waitFor(() => expect(list().querySelector('.tw-meant')).toHaveTextContent('Takwa'), 5000);
  const admin = await town.as('admin@zandrel.example');
  // beginWait does not wait for its own request, so the name is asked for until it is there.
  await vi.waitFor(async () => {
    const { waits } = (await admin.ask('GET', 'team/waits')) as TeamWaits;
    expect(waits.find(({ desk }) => desk === 'days')!.by).toBe('Fatma Shee');
  }, 5000);
  await press('Give a price');
  await press('Send');
  await vi.waitFor(() => expect(list().innerText).not.toContain('usually about KES'), 5000);
  history.back();
  await vi.waitFor(() => expect(list().innerText).toContain('Begin at the top.'), 5000);
  // The list can be back before it has been read again, so the old row is given time to go.
  await vi.waitFor(() => expect(row()).toBeUndefined(), 5000);
  closeSheet();
});

test('somebody waits at a desk that this page does not know yet: the list stands, and they can be called', () => {
  const one = { code: '1', who: 'Amina', what: '', due: now() };
  const waits = [
    { ...one, desk: 'lost dogs', phone: '+254700000001' },
    { ...one, desk: 'days', phone: '' },
  ] as unknown as TeamWait[];
  // Two entries fit into three places, so both get a row. The s flag lets the pattern run across
  // line breaks. The heading's words must come once more after k33Care, now as the name of the
  // unknown desk.
  expect(firstWaits(waits, 3)).toMatchObject({
    text: expect.stringMatching(/k33Care.*Waits for the team.*Heritage day/s),
  });
});
