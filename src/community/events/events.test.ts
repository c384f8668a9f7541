import { beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { qzBack } from '../../shell/back/back';
import { isOpen } from '../../shell/sheets/sheets';
import { installCommunity } from '../install';
import { evOpen } from './event';
import { EV, evDate, openEvents } from './events';
import { remindOfTomorrow } from './reminders';

openWith(installServer, installCommunity);

const text = (id = 'sheetInner'): string => document.getElementById(id)!.innerText;

beforeEach(async () => {
  EV.all = undefined;
  freshTown();
  await svInit();
});

test.each([
  ['2026-11-20', '', '20 Nov 2026'],
  ['2026-11-20', '2026-11-20', '20 Nov 2026'],
  ['2026-12-30', '2027-01-02', '30 Dec – 2 Jan 2026'],
])('An event from %s to “%s” is on %s', (starts, ends, said) => expect(evDate(starts, ends)).toBe(said));

test('An event that is gone says so and leaves nothing open; after the list, back leads out', async () => {
  await evOpen(99_999);
  await vi.waitFor(() => expect(text('toast')).toContain('This event is not here any more'));
  expect(isOpen('sheet')).toBe(false);
  await openEvents();
  qzBack();
  expect(isOpen('sheet')).toBe(false);
});

test('A festival shows its passes, and tells on the day before that it begins', async () => {
  await openEvents();
  // The cheapest pass counts, whatever the event itself costs.
  expect(text()).toMatch(/Zandrel Cultural Festival.*Tickets from KES 1,000/s);
  await press('Evening market');
  await press('Remind me');
  await vi.waitFor(() => expect(text()).toContain('Reminder on'));
  await remindOfTomorrow();
  expect(text('toast')).toContain('Tomorrow: Evening market');
  await press('Reminder on');
  await vi.waitFor(() => expect(text()).toContain('Remind me'));
});
