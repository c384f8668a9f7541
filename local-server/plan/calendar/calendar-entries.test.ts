/*
 * Follows one entry of the town calendar through its life: refused, written, changed and taken
 * out. The team writes through its own routes, and each result is read back from the public
 * calendar by month.
 */
import { expect, test } from 'vitest';
import type { CalendarEvent, CalendarMonth } from '../../../src/plan/calendar/types';
import { freshTown } from '../../testing/fresh-town';

const entry = {
  title: 'Festival of doors',
  starts: '2027-03-05',
  ends: '2027-03-07',
  part: 'day',
  kind: 'culture',
  body: 'All of them open.',
  link: '',
  annual: true,
  approx: false,
};

test('the team writes the town calendar; what is yearly comes again', async () => {
  const { ask, signIn } = freshTown();
  const team = await signIn('admin@zandrel.example');
  const guest = await signIn('guest@zandrel.example');
  const month = async (first: string, last: string): Promise<CalendarEvent[]> =>
    (await ask<CalendarMonth>(`GET api/calendar?from=${first}&to=${last}`)).body.events;

  expect((await ask('POST api/team/calendar', entry, guest)).status).toBe(403);
  // Each of these spoils one field of a good entry: a blank title, an end before the start, a link
  // that is not http, no first day.
  for (const wrong of [
    { title: ' ' },
    { ends: '2027-03-01' },
    { link: 'javascript:alert(1)' },
    { starts: '' },
  ])
    expect((await ask('POST api/team/calendar', { ...entry, ...wrong }, team)).status).toBe(400);

  const { body } = await ask<{ id: number }>('POST api/team/calendar', entry, team);
  // Written for 2027 and yearly, it shows up in 2028 on the same days.
  expect(await month('2028-03-01', '2028-03-31')).toContainEqual(
    expect.objectContaining({ id: body.id, starts: '2028-03-05', ends: '2028-03-07', src: 'cal' }),
  );
  await ask(`PATCH api/team/calendar/${body.id}`, { ...entry, title: 'Day of doors', annual: false }, team);
  const march = await month('2027-03-01', '2027-03-31');
  // One title is left, so the change has replaced the old entry and not added a second.
  expect(march.filter(({ title }) => /doors/.test(title)).map(({ title }) => title)).toEqual([
    'Day of doors',
  ]);

  // One market of the usual year falls out, the others stay.
  const market = march.find(({ title }) => title === 'Farmers’ market')!;
  // A market that comes again has another id on each date, so taking out the one in March leaves
  // that of 3 April.
  await ask(`DELETE api/team/calendar/${market.id}`, undefined, team);
  await ask(`DELETE api/team/calendar/${body.id}`, undefined, team);
  const left = [...(await month('2027-03-01', '2027-03-31')), ...(await month('2027-04-01', '2027-04-30'))];
  expect(left.filter(({ title }) => /doors|Farmers/.test(title)).map(({ starts }) => starts)).toEqual([
    '2027-04-03',
  ]);
});
