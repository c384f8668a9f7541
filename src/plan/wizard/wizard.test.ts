/*
 * Runs the operations of the wizard by name, as its buttons do, in a page with a town server made
 * for the test. Only the first test installs the server and the plan, and the later ones work on
 * in that page, so their order matters. Much is read without being awaited, so results are waited
 * for with `vi.waitFor`.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { DB } from '../../places/catalogue/db';
import { V30 } from '../../places/state';
import { partySaid, sayFlight, sayVisit } from '../../places/visit';
import { keepWords } from '../../server/account/kept-words';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { townDay } from '../../shell/calendar/dates';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { putIn } from '../../shell/sheets/unsent';
import { S } from '../../shell/state';
import { installPlan } from '../install';
import { changePlan, contentOf, lastDay, thePlan } from '../trip-plan/plan';

test('what comes late for a plan leaves whoever has gone on where they are', async () => {
  const town = freshTown();
  const today = townDay();
  await town.set({
    events: [{ id: 5, title: 'Island regatta', kind: 'race', starts: today, time: '14:00' }],
  });
  openWith(installServer, installPlan);
  await svInit();
  // The calendar answers late on purpose, so that it arrives when the person has already gone on
  // from the wizard.
  await town.fail({ path: 'calendar', delay: 500 });
  await run(call('v342Plan', 4));
  await run(call('v30Step', 'when'));
  await vi.waitFor(() => expect(V30.cal[today.slice(0, 7)]).toBeDefined());
  await vi.waitFor(() => expect(thePlan()!.days[0]!.ev).toContain('Island regatta'));
  // Says something only after both waits: before them the late answer could still have pulled the
  // page back to the wizard.
  expect(S.tab).toBe('plan');
});

test('a plan that was changed by hand and is made anew can be had back', async () => {
  // An emptied evening makes the content differ from what was filled in, and only then does
  // `v342Make` offer the old plan back.
  changePlan(plan => {
    plan.days[0]!.slots.evening = null;
  });
  const before = contentOf(thePlan()!);
  await run(call('v342Go', 3));
  await press('Show my plan');
  // Without this wait the last comparison could hold before "Undo" had done anything.
  await vi.waitFor(() => expect(contentOf(thePlan()!)).not.toBe(before));
  await press('Undo');
  await vi.waitFor(() => expect(contentOf(thePlan()!)).toBe(before));
});

test('a note that was not saved waits for its thing, and stands at no other that takes its place', async () => {
  keepWords();
  const [first, other] = DB.items.filter(({ cat }) => cat === 'experience');
  // Both things are put into the same slot in turn, so only the item tells their notes apart.
  const noteOf = async ({ id } = first!) => {
    changePlan(plan => {
      plan.days[0]!.slots.morning = { id };
    });
    await run(call('v30Cust', 0, 'morning'));
    // Words come back a moment after their form was drawn.
    await new Promise(done => setTimeout(done, 400));
    return document.querySelector<HTMLInputElement>('#sheet [name="note"]')!;
  };
  putIn(await noteOf(), 'By the window');
  closeSheet();
  // `noteOf` has given kept words time to return, so an empty field means that none were put here.
  expect((await noteOf(other)).value).toBe('');
  closeSheet();
  const note = await noteOf();
  await vi.waitFor(() => expect(note.value).toBe('By the window'));
  closeSheet();
});

test('a plan whose days are over asks for new ones', async () => {
  const over = { from: townDay(-9), to: townDay(-9) };
  const old = () =>
    changePlan(plan => {
      plan.days = [{ date: over.from, slots: {}, ev: [] }];
      Object.assign(plan, over, { skip: {} });
    });
  old();
  await run(call('v30Step', 'days'));
  await vi.waitFor(() =>
    expect(document.querySelector('#v-plan')).toHaveTextContent('Pick your dates first'),
  );
  // Set up afresh, as the step opened before may have changed the plan.
  old();
  await run(call('v342Plan', 4));
  await vi.waitFor(() => expect(thePlan()!.days[0]!.date).toBe(townDay()));
});

test('whoever comes for several days after all finds the last one again', async () => {
  const days = { from: townDay(2), to: townDay(4) };
  changePlan(plan => Object.assign(plan, days, { skip: {} }));
  await run(call('planOneDay', true));
  // `planOneDay` only sets the flag and leaves `to` alone, which is how the last day can come back
  // below.
  expect(lastDay(thePlan()!)).toBe(days.from);
  await run(call('planOneDay', false));
  expect(lastDay(thePlan()!)).toBe(days.to);
});

test('a ready-made day is for the visit, and begins once they have landed', async () => {
  const ready = async (): Promise<string | undefined> => {
    await run(call('v342Ready', 'sun'));
    return thePlan()?.from;
  };
  // No party may be remembered from before, or the last check would find that one.
  localStorage.removeItem('qz-party');
  sayVisit({ from: townDay(5), to: townDay(8) });
  expect(await ready()).toBe(townDay(5));
  sayFlight('arrive', { flight: 'JM 8150', at: `${townDay(5)}T10:20` });
  // After landing at 10:20 the day of arrival begins too late for this ready-made day, so it moves
  // from day 5 to day 6.
  expect(await ready()).toBe(townDay(6));
  // Its two people are the plan's own.
  expect(partySaid()).toBeUndefined();
});
