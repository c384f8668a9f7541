/*
 * Plays through the life of events as a user would: the list, a page, reminders, and the team's
 * form. Buttons are pressed by the words on them, and the text of the sheet or the toast is
 * compared, with vi.waitFor wherever the result arrives later. Each test gets a new town, and
 * signedIn switches the account where rights matter. Where the interface offers no way to a state,
 * a test sets it directly, as with EVENTS.all.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { EVENTS, eventOf } from '../../places/events';
import { signedIn } from '../../server/account/account';
import { keepWords } from '../../server/account/kept-words';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { forgetReads } from '../../server/requests/layers/read-cache';
import { qzBack } from '../../shell/back/back';
import { townDay } from '../../shell/calendar/dates';
import { closeSheet, isOpen } from '../../shell/sheets/sheets';
import { installCommunity } from '../install';
import { evOpen } from './event';
import { evDate, openEvents } from './events';
import { canRemind, remindOfTomorrow } from './reminders';

openWith(installServer, installCommunity, keepWords);

/**
 * Reads the sheet unless another element is named; the tests pass 'toast' for messages. A missing
 * element throws, which vi.waitFor treats as not ready yet.
 */
const text = (id = 'sheetInner'): string => document.getElementById(id)!.innerText;

let town: ReturnType<typeof freshTown>;
// The town is made before svInit runs, so that the start already meets the new one and not that of
// the previous test.
beforeEach(async () => {
  town = freshTown();
  await svInit();
});

// No end and an end equal to the start both print a single day. The third case crosses the new
// year, the only one in which the first day needs its own year.
test.each([
  ['2026-11-20', '', '20 Nov 2026'],
  ['2026-11-20', '2026-11-20', '20 Nov 2026'],
  ['2026-12-30', '2027-01-02', '30 Dec 2026 – 2 Jan 2027'],
])('An event from %s to “%s” is on %s', (starts, ends, said) => expect(evDate(starts, ends)).toBe(said));

// No list holds this id, so evOpen has to ask the server. The single qzBack at the end closes the
// list, which shows that the failed attempt left no step behind to go back through.
test('An event that is gone says so and leaves nothing open; after the list, back leads out', async () => {
  await evOpen(99_999);
  await vi.waitFor(() => expect(text('toast')).toContain('This event is not here any more'));
  expect(isOpen('sheet')).toBe(false);
  await openEvents();
  qzBack();
  expect(isOpen('sheet')).toBe(false);
});

test('A festival shows its passes, and tells on the day before that it begins', async () => {
  // The `s` flag in the pattern below lets the dot run across line breaks, since name and price
  // stand on different lines of the card.
  await openEvents();
  // The cheapest pass counts, whatever the event itself costs.
  expect(text()).toMatch(/Zandrel Cultural Festival.*Tickets from KES 1,000/s);
  await press('Evening market');
  await press('Remind me');
  await vi.waitFor(() => expect(text()).toContain('Reminder on'));
  // Called by hand here. It tells only of events that start on townDay(1), so the market has to
  // begin tomorrow for the toast to appear.
  await remindOfTomorrow();
  expect(text('toast')).toContain('Tomorrow: Evening market');
  await press('Reminder on');
  await vi.waitFor(() => expect(text()).toContain('Remind me'));
  // The comparison is strict: an event that starts today can no longer be reminded of, one that
  // starts tomorrow can.
  expect([townDay(), townDay(1)].map(starts => canRemind({ starts }))).toEqual([false, true]);
});

test('an event of the calendar alone reminds like any other, and is not changed as one of the list', async () => {
  const admin = await town.as('admin@zandrel.example');
  const day = {
    title: 'Day of doors',
    starts: townDay(1),
    ends: '',
    part: 'day',
    kind: 'culture',
    body: '',
    link: '',
  };
  const { id } = (await admin.ask('POST', 'team/calendar', day)) as { id: number };
  signedIn(admin);
  // The calendar entry is opened under its negated id, which keeps it apart from the ids of listed
  // events.
  await evOpen(-id);
  await vi.waitFor(() => expect(text()).toContain('Day of doors'));
  // What the app brings itself never stands in its place.
  expect([-1, -2].map(eventOf)).toEqual([undefined, undefined]);
  // The account signed in here could add to the team's calendar, so the button is missing because
  // of the negative id and not for lack of rights.
  expect(text()).not.toContain('Edit event');
  await press('Remind me');
  // The event is in no list, so the reminder has to fetch it singly by its negative id.
  await remindOfTomorrow();
  expect(text('toast')).toContain('Tomorrow: Day of doors');
});

test('the team adds an event, is told what cannot be right, and hides it again', async () => {
  signedIn(await town.as('agent@zandrel.example'));
  await openEvents();
  await press('Add an event');
  // Sets the value without an input event; that is enough, because evSave reads the fields only
  // when the form is submitted.
  const type = (name: string, value: string): void => {
    document.querySelector<HTMLInputElement>(`#sheetInner [name="${name}"]`)!.value = value;
  };
  // Each call saves a form with one more thing put right, so the reasons come up in the order of
  // the checks.
  const refused = async (why: string): Promise<void> => {
    await press('Save');
    await vi.waitFor(() => expect(text()).toContain(why));
  };
  await vi.waitFor(() => expect(text()).toContain('New event'));
  await refused('Give the event a title');
  type('title', 'Full moon drums');
  await refused('Choose the day');
  type('starts', '2999-05-02');
  type('ends', '2999-05-01');
  await refused('It cannot end before it starts');
  type('ends', '');
  // wrongIn does not look at the price, so this reason has another source than those around it.
  type('price', 'a little');
  await refused('whole shillings');
  // A comma between the thousands is accepted: the list later shows KES 1,500.
  type('price', '1,500');
  type('link', 'javascript:alert(1)');
  await refused('A link begins with');
  type('link', '');
  await press('Save');
  await vi.waitFor(() => expect(text()).toMatch(/Full moon drums.*KES 1,500/s));

  // A link that stands in the town all the same does not open.
  const event = { id: 7, title: 'Full moon drums', starts: '2999-05-02', price: 0, link: 'tel:999' };
  // Written straight into the list, past the check in the form. The price of 0 matters: with a
  // usable link the page would then offer "More about it", the words looked for below.
  EVENTS.all = [{ ...event, kind: 'music' }];
  await evOpen(7);
  expect(text()).not.toContain('More about it');
  // Opening the list again puts the server's events in place of the single one set above.
  await openEvents();

  await press('Full moon drums');
  await press('Edit event');
  await press('Hide');
  // The first tap on Hide only changes the words on the button; the second one sends.
  await press('Tap again to hide it');
  await vi.waitFor(() => expect(text()).toContain('Add an event'));
  expect(text()).not.toContain('Full moon drums');
});

test('what was typed into an event is there again, and asks before it replaces what a colleague has written', async () => {
  signedIn(await town.as('agent@zandrel.example'));
  // Goes the whole way from the list to the form, so that each call draws it anew from the current
  // record.
  const about = async (): Promise<HTMLTextAreaElement> => {
    await openEvents();
    await press('Evening market');
    await press('Edit event');
    return vi.waitFor(() => document.querySelector<HTMLFormElement>('#sheetInner form')!.body);
  };
  const field = await about();
  // Two inputs in a row, so that the later text has to win: the form must bring back the one with
  // the full stop.
  for (const text of ['Bring a torch', 'Bring a torch.']) {
    field.value = text;
    field.dispatchEvent(new Event('input', { bubbles: true }));
  }
  closeSheet();
  const { id } = EVENTS.all.find(({ title }) => title.startsWith('Evening market'))!;
  const colleague = await town.as('admin@zandrel.example');
  await colleague.ask('PATCH', `team/events/${id}`, { body: 'Now below the fort.' });
  // Without this the next opening could be served from earlier reads and miss the colleague's
  // text.
  forgetReads();
  const again = await about();
  // defaultValue is the text the form was drawn with, here the colleague's; value is what stands
  // in the field, here the unsaved words. Both have to be right for the comparison on saving.
  expect(again.defaultValue).toBe('Now below the fort.');
  await vi.waitFor(() => expect(again.value).toBe('Bring a torch.'));
  await press('Save');
  await vi.waitFor(() => expect(document.querySelector('#qzchg')).toHaveTextContent('Now below the fort.'));
  document.querySelector<HTMLElement>('#qzchg [type="button"]')!.click();
});
