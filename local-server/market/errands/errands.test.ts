/*
 * Plays errands through the server's routes in a fresh practice town, from the guest's booking to
 * the delivery. The guest books, the agent picks a runner, and the runner moves the errand on,
 * each signed in separately. Time is moved on by POST test/wait, so the steps of a test depend on
 * their order. The tests also cover an errand that changes hands, one that nobody is given, and
 * gifts to runners.
 */
import { expect, test } from 'vitest';
import type { Errand, ErrandPrice, RunnerJobs, RunnerProfile } from '../../../src/market/errands/types';
import type { FoodStaff } from '../../../src/market/food/types';
import type { Order, OrderAnswer } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

/**
 * Long enough for a gift to be counted in the last test.
 */
const BEAT = 4000;

async function town() {
  const { ask, signIn } = freshTown('errands');
  await ask('POST test/town', { playing: { mode: 'mock' } });
  const [guest, agent] = await Promise.all(['guest', 'agent'].map(name => signIn(`${name}@zandrel.example`)));
  const staff = (await ask<FoodStaff[]>('GET api/team/staff', undefined, agent)).body;
  const { people } = (await ask<{ people: { id: number; email: string }[] }>('GET test/town')).body;
  // The runner signs in as the first staff member who has an account. The tests give the errand to
  // that same one, so the jobs they read are this runner's.
  const account = people.find(({ id }) => id === staff.find(({ user_id }) => user_id)!.user_id)!;
  return { ask, guest, agent, staff, runner: await signIn(account.email) };
}

/**
 * A day ahead, so that the pickup still lies in the future whenever the test runs.
 */
const at = (time: string) => `${townDay(1)} ${time}`;
const ERRAND = { place: 'Makaa Grill', name_on: 'Amina', drop_text: 'Blue door, Shela' };

test('an errand is paid, given to somebody who may go, collected and delivered', async () => {
  const { ask, guest, agent, staff, runner } = await town();
  const book = (pickup_at: string) => ask<OrderAnswer>('POST api/errands', { ...ERRAND, pickup_at }, guest);
  // The hour decides here: the same errand is refused for 05:00 and taken for 17:45.
  expect((await book(at('05:00'))).status).toBe(409);
  const { order } = (await book(at('17:45'))).body;
  const { price } = (await ask<ErrandPrice>('GET api/errands/price')).body;
  expect(order).toMatchObject({ status: 'paid', amount: price, item: { title: 'Runner: Makaa Grill' } });

  const [errand] = (await ask<Errand[]>('GET api/team/errands', undefined, agent)).body;
  const give = (staff_id: number) => ask(`POST api/team/errands/${errand!.id}`, { staff_id }, agent);
  const trainee = staff.find(({ age_band }) => age_band === 'u16')!;
  // A runner under 16 is refused for this errand, and it stays free for the next one.
  expect((await give(trainee.id)).status).toBe(409);
  expect((await give(staff.find(({ user_id }) => user_id)!.id)).status).toBe(200);

  const jobs = () => ask<RunnerJobs>('GET api/runner/jobs', undefined, runner);
  expect((await jobs()).body.errands).toMatchObject([{ status: 'assigned', drop: 'Blue door, Shela' }]);
  const step = (status: string, who = runner, code = '') =>
    ask(`POST api/runner/errands/${errand!.id}`, { status, code }, who);
  // A guest who is no runner does not even learn that the errand exists.
  expect((await step('picked', guest)).status).toBe(404);
  // An errand cannot be delivered before it is picked up.
  expect((await step('delivered')).status).toBe(409);
  // It lies there an hour before its time at the earliest, and arrives with the word of its guest.
  expect((await step('picked')).status).toBe(409);
  // 17:00 is 45 minutes before the pickup, so within the hour in which it may be collected.
  await ask('POST test/wait', { ms: momentOf(at('17:00')) - Date.now() });
  expect((await step('picked')).status).toBe(200);
  const { handover } = (await ask<Order>(`GET api/orders/${order.code}`, undefined, guest)).body;
  // Without the code from the guest's order the delivery is refused, and the errand stays with the
  // runner.
  expect((await step('delivered')).status).toBe(409);
  expect((await step('delivered', runner, handover!.code)).status).toBe(200);
  expect((await jobs()).body.errands).toEqual([]);
  const done = await ask<Order>(`GET api/orders/${order.code}`, undefined, guest);
  expect(done.body.status).toBe('completed');
  expect((await ask<RunnerJobs>('GET api/runner/jobs', undefined, guest)).body.me).toBeNull();
});

test('whoever an errand is taken from is asked nothing about it any more', async () => {
  const { ask, guest, agent, staff, runner } = await town();
  await ask('POST api/errands', { ...ERRAND, pickup_at: at('11:00') }, guest);
  const [errand] = (await ask<Errand[]>('GET api/team/errands', undefined, agent)).body;
  const give = (staff_id: number) => ask(`POST api/team/errands/${errand!.id}`, { staff_id }, agent);
  // Reads the notes anew at each call, so the same note can be compared before and after the
  // change of runner.
  const asked = async () =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, runner)).body.notes.find(
      ({ title }) => title === 'A guest still waits for this',
    )!;
  expect((await give(staff.find(({ user_id }) => user_id)!.id)).status).toBe(200);
  // An hour and a half after the pickup time, when the runner has been asked about the errand that
  // is still open.
  await ask('POST test/wait', { ms: momentOf(at('12:30')) - Date.now() });
  expect((await asked()).since).toBeUndefined();
  // Somebody without an account takes over, so the runner who is signed in is surely not the one
  // chosen again.
  const other = staff.find(one => !one.user_id && one.age_band === '18+' && one.role !== 'night')!;
  expect((await give(other.id)).status).toBe(200);
  // The note is not removed: it stays in the list and now says why it no longer holds.
  expect((await asked()).since).toBe('This request is off: you need not go');
});

test('the practice town’s runners go by themselves; a gift brings a runner nearer to college', async () => {
  const { ask, guest } = await town();
  await ask('POST api/errands', { ...ERRAND, pickup_at: at('17:00') }, guest);
  // Tomorrow at 17:00 is at most 41 hours away, so 48 hours go past it at any time of day. Nobody
  // was given the errand by hand.
  await ask('POST test/wait', { ms: 48 * 3_600_000 });
  const [errand] = (await ask<Errand[]>('GET api/errands/mine', undefined, guest)).body;
  expect(errand!.status).toBe('delivered');

  const runners = async () => (await ask<{ runners: RunnerProfile[] }>('GET api/runners')).body.runners;
  // The first runner can still take a gift, while the third is refused one below.
  const [first, , full] = await runners();
  const give = (id: number) =>
    ask<{ mode: string }>(`POST api/runners/${id}/give`, { amount: 500, show_name: false }, guest);
  expect((await give(first!.id)).body.mode).toBe('mock');
  expect((await give(full!.id)).status).toBe(409);
  // The gift is taken at once, but what is left to collect is read only after a beat has passed.
  await ask('POST test/wait', { ms: BEAT });
  expect((await runners())[0]!.left).toBe(first!.left - 500);
});
