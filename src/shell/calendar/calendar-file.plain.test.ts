/*
 * Checks the begin, end and text lines of a calendar file, each looked for whole among the lines
 * split at CRLF.
 */
import { expect, test } from 'vitest';
import { icsOf } from './calendar-file';

const entry = { uid: 'qz-7@zandrel.example', from: '2026-12-31', title: 'Sail', place: 'Shela' };

// Town time here is three hours ahead of UTC: 22:00 becomes 19:00Z, and 150 minutes later it is
// 21:30Z.
test.each([
  ['a whole day ends on the next', {}, 'DTSTART;VALUE=DATE:20261231', 'DTEND;VALUE=DATE:20270101'],
  ['several days', { to: '2027-01-02' }, 'DTSTART;VALUE=DATE:20261231', 'DTEND;VALUE=DATE:20270103'],
  [
    'a sail past midnight',
    { at: '22:00', minutes: 150 },
    'DTSTART:20261231T190000Z',
    'DTEND:20261231T213000Z',
  ],
  ['two hours unless it is said', { at: '7:30' }, 'DTSTART:20261231T043000Z', 'DTEND:20261231T063000Z'],
])('a calendar reads begin and end: %s', (_, when, begin, end) => {
  // Other lines and their order are not compared, so DTSTAMP may follow the clock.
  expect(icsOf({ ...entry, ...when }).split('\r\n')).toEqual(expect.arrayContaining([begin, end]));
});

test('commas, semicolons and lines of a text stay text', () => {
  const file = icsOf({ ...entry, title: 'Boats, poems; henna', place: 'Fort\nsquare', note: 'Bring a hat' });
  expect(file.split('\r\n')).toEqual(
    expect.arrayContaining([
      'SUMMARY:Boats\\, poems\\; henna',
      'LOCATION:Fort\\nsquare',
      'DESCRIPTION:Bring a hat',
    ]),
  );
});
