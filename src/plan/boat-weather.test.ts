/*
 * Takes a week of identical days through wxApply and calmest, with a forecast that fails at first
 * and is asked for again once the town is mended. Wind and rain mark the rough days, calmest picks
 * where their boat trips go, and a second run with that move rewrites the slots. As wxApply
 * changes the days it is given, each case starts from a fresh plan.
 */
import { expect, test, vi } from 'vitest';
import { freshTown } from '../../test/town';
import { add, townDay } from '../shell/calendar/dates';
import { forecast } from '../town/conditions/weather';
import { calmest, type PlanDay, wxApply } from './boat-weather';

const planned = () => ({
  days: Array.from(
    { length: 7 },
    (_, i): PlanDay => ({
      date: add(townDay(), i),
      slots: [
        { t: '08:30', l: 'Morning' },
        { t: '10:30', l: 'Out on the water' },
      ],
    }),
  ),
});

test('a rough day gives its boat trips to the calmest one', async () => {
  const town = freshTown();
  await town.set({ fronts: [townDay(3)] });
  // The plan could not have the weather in time, and another screen has it later.
  await town.fail({ path: 'forecast', status: 503 });
  wxApply(planned());
  await vi.waitFor(async () =>
    expect(await town.received()).toContainEqual(expect.objectContaining({ status: 503 })),
  );
  await town.mend();
  await forecast();
  const { days } = planned();
  wxApply({ days });
  const rough = days.findIndex(({ bad }) => bad);
  expect(days.filter(({ bad }) => bad).length).toBeGreaterThan(0);
  const calm = calmest({ days }, rough);
  expect(days[calm]!.wx!.wind).toBeLessThan(30);

  const again = planned();
  // Without its own boat trip the calm day has nothing at 10:30 to give back, so the rough day
  // keeps just its morning.
  again.days[calm]!.slots.pop();
  wxApply(again, { [rough]: calm });
  expect(again.days[rough]).toMatchObject({ bad: false, moved: days[calm]!.date, slots: [{ l: 'Morning' }] });
  expect(again.days[calm]!.slots.map(({ l }) => l)).toEqual(['Morning', 'Out on the water']);

  // A boat trip of the calm day does not go out into the storm for it.
  const both = planned();
  wxApply(both, { [rough]: calm });
  expect([rough, calm].map(day => both.days[day]!.slots.map(({ l }) => l))).toEqual([
    ['Morning'],
    ['Morning', 'Out on the water'],
  ]);
});
