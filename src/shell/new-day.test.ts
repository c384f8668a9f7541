/*
 * Moves a made-up clock and tells the app that it is seen again, then reads from one list what was
 * drawn. Plain entries come from the `newDay` hook, those with "told" from the operations that
 * marked parts name. The tests go forward through one December and share the app's memory of when
 * it was last seen, so their order counts.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSamples } from '../../test/frame';
import { dayWord } from './calendar/day-text';
import { clock } from './clock';
import { after } from './hooks';
import { html } from './markup';
import { startDays } from './new-day';
import { addOperations, ready, tellsDay, tellsHour } from './operations-table';
import { closeSheet, openSheet } from './sheets/sheets';

const real = clock.now;
const drawn: string[] = [];
let time = '';

beforeAll(async () => {
  clock.now = () => Date.parse(`${time}:00+03:00`);
  time = '2026-12-26T21:30';
  openSamples();
  startDays();
  after('newDay', 'test', () => void drawn.push(time.slice(8)));
  const tell = (): number => drawn.push(`told ${time.slice(8)}`);
  addOperations({ test: ready({ openPrayer: tell, calAgain: tell }) });
});
afterAll(() => {
  clock.now = real;
  closeSheet();
});

/** The app stands in front at this moment. */
function seenAt(moment: string): void {
  time = `2026-12-${moment}`;
  document.dispatchEvent(new Event('visibilitychange'));
}

test('what stands on the screen is drawn anew on another day and after an hour away, but not under who writes', () => {
  for (const moment of ['26T21:31', '26T22:00', '26T23:10', '26T23:59', '27T00:00', '27T00:01'])
    seenAt(moment);
  // 23:10 is 70 minutes after 22:00, more than the hour allowed; 23:59 is only 49 minutes later,
  // and midnight changes the day.
  expect(drawn.splice(0)).toEqual(['26T23:10', '27T00:00']);
  openSheet(html`<form>${dayWord('2026-12-28')}<textarea>Dear host</textarea></form>`);
  const letter = document.querySelector('textarea')!;
  // Set without an input event, so only the difference from the default value holds the drawing
  // back. The day word is renewed all the same, and the drawing stays due until the text is as it
  // was.
  letter.value = 'Dear host, we are late';
  for (const moment of ['28T08:00', '28T08:01']) seenAt(moment);
  expect(drawn).toEqual([]);
  expect(letter.previousSibling).toHaveTextContent('Today');
  letter.value = 'Dear host';
  seenAt('28T08:02');
  expect(drawn).toEqual(['28T08:02']);
});

test('what tells the hour is drawn again with each quarter, what tells the day with the next one, neither under a finger', async () => {
  const told = (moment: string): string[] => {
    seenAt(moment);
    return drawn.splice(0);
  };
  told('28T09:01');
  openSheet(html`<p ${tellsHour('openPrayer')}>Open now</p>`);
  expect(told('28T09:14')).toEqual([]);
  expect(told('28T09:15')).toEqual(['told 28T09:15']);
  // A tap at 09:30 holds the new quarter back for more than a minute. It is not marked as shown,
  // so 09:32 still draws it.
  time = '2026-12-28T09:30';
  document.body.click();
  expect(told('28T09:30')).toEqual([]);
  expect(told('28T09:32')).toEqual(['told 28T09:32']);
  openSheet(html`<p ${tellsDay('calAgain')}>Tomorrow</p>`);
  expect(told('28T09:46')).toEqual([]);
  // The marked part is drawn within `newDay` itself, before the hook that comes after it.
  expect(told('29T00:00')).toEqual(['told 29T00:00', '29T00:00']);
});
