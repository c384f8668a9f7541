import { expect, test } from 'vitest';
import { add, townDay } from '../../src/shell/calendar/dates';
import type { ListingDraft, OutsideCalendar } from '../../src/wizard/types';
import { freshTown } from '../testing/fresh-town';

const compact = (day: string): string => day.replaceAll('-', '');
const event = (start: string, end: string, more = ''): string =>
  `BEGIN:VEVENT\r\nDTSTART${start}\r\nDTEND${end}\r\n${more}SUMMARY:Taken by some\r\n body\r\nEND:VEVENT\r\n`;
const calendar = (...events: string[]): string => `BEGIN:VCALENDAR\r\n${events.join('')}END:VCALENDAR\r\n`;

const LINK = 'https://letting.example/cal.ics';
const [soon, later] = [townDay(5), townDay(8)];

async function listing() {
  const { base, ask, signIn } = freshTown();
  const headers = await signIn('captain@zandrel.example');
  const { body } = await ask<ListingDraft>('POST api/wiz/items', { kind: 'stay.villa' }, headers);
  const road = `api/provider/items/${body.id}/calendar`;
  const sync = async (import_url: string) => ask<OutsideCalendar>(`POST ${road}`, { import_url }, headers);
  return { base, ask, signIn, headers, road, sync };
}

test('the periods of another site’s calendar are read, again every hour, and forgotten with its link', async () => {
  const { ask, headers, road, sync } = await listing();
  const days = event(`;VALUE=DATE:${compact(soon)}`, `;VALUE=DATE:${compact(later)}`);
  const hours = event(`:${compact(later)}T220000Z`, `:${compact(later)}T230000Z`);
  const gone = event(`:${compact(soon)}`, `:${compact(later)}`, 'STATUS:CANCELLED\r\n');
  await ask('POST test/town', { calendars: { [LINK]: calendar(hours, days, gone) } });
  const next = add(later, 1);
  expect((await sync(LINK.replace('https', 'webcal'))).body.busy).toEqual([
    [soon, later],
    [next, add(next, 1)],
  ]);

  await ask('POST test/town', { calendars: { [LINK]: calendar(days) } });
  const busy = async () => (await ask<OutsideCalendar>(`GET ${road}`, undefined, headers)).body.busy;
  expect(await busy()).toHaveLength(2);
  await ask('POST test/wait', { ms: 3_700_000 });
  expect(await busy()).toHaveLength(1);
  expect((await sync('')).body).toMatchObject({ import_url: null, busy: [] });
});

test.each([
  'http://localhost:4173/ical/1.ics',
  'http://127.1/cal.ics',
  'http://[::ffff:10.0.0.1]/cal.ics',
  'http://192.168.1.1/cal.ics',
])('nothing is fetched from the machine’s own network: %s', async address => {
  const { sync } = await listing();
  expect((await sync(address)).body).toMatchObject({
    import_url: address,
    error: 'This address cannot be reached',
  });
});

test('only its owners see and change the calendars of a listing', async () => {
  const { ask, signIn, road, sync } = await listing();
  const guest = await signIn('guest@zandrel.example');
  expect((await ask(`GET ${road}`, undefined, guest)).status).toBe(404);
  expect((await sync('file:///etc/passwd')).status).toBe(400);
});
