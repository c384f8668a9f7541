/*
 * Drives the group trip sheets in the page as a guest or one of the team, with a played town as
 * the server, and checks both what the page shows and what the town has stored. Payments are
 * answered after a set beat, so each paying test presses the button, sees the phone prompt, lets
 * the beat pass and then looks for the outcome. The last test needs no page: it checks how the
 * team's typed lines are turned back into days and parts.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { press, shortPauses } from '../../../test/frame';
import { guestWithCart, openMarket, play, seen, tell } from '../../../test/market';
import { installBoats } from '../../boats/install';
import { signedIn } from '../../server/account/account';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { typedIn } from '../../shell/sheets/unsent';
import { installPlan } from '../install';
import { TRIPS } from './state';
import { daysFrom, partsFrom } from './team';

/**
 * Milliseconds. The same value sets the beat of the payment and the length of the wait, so that
 * one wait is enough to bring the answer.
 */
const BEAT = 60_000;
let town: Awaited<ReturnType<typeof guestWithCart>>['town'];

beforeAll(() => {
  shortPauses();
  openMarket();
  installBoats();
  installPlan();
});

// Each test gets a town of its own, and the sheet that the test before left open is closed, since
// all share one document.
beforeEach(async () => {
  ({ town } = await guestWithCart());
  closeSheet();
});

test('nobody is on a trip before the money has come', async () => {
  await play({ beat: BEAT, prompt: 'failed' });
  await run(call('openAnyTrip', 'festival-from-nairobi'));
  await seen('4 of 6 needed so far');
  const people = document.querySelector<HTMLInputElement>('#v30tf [name=party]')!;
  people.value = '3';
  // Setting a value by script fires no event, so one is sent by hand; it bubbles to reach
  // listeners further up.
  people.dispatchEvent(new Event('input', { bubbles: true }));
  document.querySelector<HTMLInputElement>('.gt-p input')!.click();
  await seen('KES 121,500');
  // A call that ends the page takes neither away.
  expect(typedIn(people.form!, true)).toMatchObject({ party: '3', 'private-p1': 'true' });
  await press('Pay in full');
  await seen('Check your phone');
  await tell('wait', { ms: BEAT });
  await seen('There was not enough money in the account');
  // The form stands as it was filled in.
  expect(document.querySelector('#v30ts')).toHaveTextContent('Total for 3 people');

  // Playing again without the failing prompt lets the second payment through, from the form that
  // is still open.
  await play({ beat: BEAT });
  await press('Pay in full');
  await seen('Check your phone');
  expect(document.querySelector('#sheet')).not.toHaveTextContent('You’re in');
  await tell('wait', { ms: BEAT });
  await seen("You're in!");
  // 4 had joined and 3 come now, which makes 7 and passes the 6 needed. Had the failed try
  // counted, it would be 10.
  await seen('Going ahead · 7 joined');
  // The failed try and the paid one each sent a request of their own.
  const joins = (await town.received()).filter(({ path }) => path.endsWith('/join'));
  expect(joins).toHaveLength(2);
});

test('a trip with a deposit stands in My trips, where the rest is paid', async () => {
  await play({ beat: BEAT });
  await run(call('openAnyTrip', 'festival-from-nairobi'));
  await press('Pay deposit (30%)');
  await seen('Check your phone');
  await tell('wait', { ms: BEAT });
  await seen("You're in!");
  closeSheet();
  await run(call('v42Trips', 0));
  // Looks the row up anew at each call, so that the waits below also see a list that was drawn
  // again.
  const row = () =>
    [...document.querySelectorAll<HTMLElement>('#k42tBody .ords li')].find(one =>
      one.innerText.includes('Nairobi'),
    );
  // 30% of 77,000 is 23,100, which leaves 53,900.
  await vi.waitFor(() => expect(row()).toHaveTextContent(/Deposit paid.* – .*KES 53,900 left to pay here/));
  row()!.querySelector('button')!.click();
  await press('Pay the rest');
  await seen('Check your phone');
  await tell('wait', { ms: BEAT });
  await seen('KES 77,000 of KES 77,000 paid');
  await vi.waitFor(() => expect(row()).toHaveTextContent('Paid in full'));
});

test('a link of the same form opens a shared trip, which is booked once it is paid', async () => {
  await play({ beat: BEAT });
  await run(call('openAnyTrip', 'islands-together'));
  await press('Join and pay KES 12,600');
  await seen('Check your phone');
  await tell('wait', { ms: BEAT });
  await seen('You are on this trip: 1 person');
});

test('two of the team who change a trip both keep their changes', async () => {
  type Trips = { group_trips: { id: number; title: string; line: string }[] };
  const trips = async () => ((await town.records()) as Trips).group_trips;
  signedIn(await town.as('admin@zandrel.example'));
  await run(call('openAnyTrip', 'festival-from-nairobi'));
  await seen('needed so far');
  // The trip is there to read once its sheet is seen, hence the wait before.
  const { id } = TRIPS.trip!;
  await run(call('v30TripEdit', id));
  await seen('Edit open trip');
  const line = 'With a donkey race';
  // Stands for a colleague who saves while the edit sheet is open. It must come after the sheet is
  // seen: a form opened later would already hold the new line, and the test would prove nothing.
  await town.set({ group_trips: (await trips()).map(trip => (trip.id === id ? { ...trip, line } : trip)) });
  const title = 'Festival in four days';
  document.querySelector<HTMLInputElement>('#sheet [name=title]')!.value = title;
  await press('Save');
  await vi.waitFor(async () =>
    expect((await trips()).find(one => one.id === id)).toMatchObject({ title, line }),
  );
});

test('days keep their texts and parts their keys when the team changes a trip', () => {
  const days = [{ title: 'Arrive', text: 'Boat to Shela' }, 'Sail', { title: 'Home', text: 'By noon' }];
  // The renamed first day keeps its text, Home keeps its own although it moved up, and a day that
  // was a bare string stays one. Blank lines and outer spaces drop out.
  expect(daysFrom('Arrive late\n\n Home \nSail', days)).toEqual([
    { title: 'Arrive late', text: 'Boat to Shela' },
    { title: 'Home', text: 'By noon' },
    'Sail',
  ]);
  const parts = [
    { key: 'p1', name: 'Sunset sail', private_add: 6000 },
    { key: 'p2', name: 'Dinner', private_add: 0 },
  ];
  // Joins name private parts by key, so known names keep theirs in whatever order they are typed,
  // and the new one gets the next, p3. A sum that is no number comes out as NaN, which toEqual
  // takes as equal to itself.
  expect(partsFrom('Henna | many\nDinner | 2,500\nSunset sail | 6000', parts)).toEqual([
    { key: 'p3', name: 'Henna', private_add: Number.NaN },
    { key: 'p2', name: 'Dinner', private_add: 2500 },
    { key: 'p1', name: 'Sunset sail', private_add: 6000 },
  ]);
});
