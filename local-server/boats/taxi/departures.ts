import { from as days, momentOf, townDay } from '../../../src/shell/calendar/dates';
import { type Departure, leavesOn, TIMETABLE } from '../../../src/town/boats/timetable';
import type { Town } from '../../store/town';

/** What leaves at fixed times, and with which boat. */

/** Which boat of the fleet sails a run. */
const BOAT_OF: Record<number, number> = { 1: 20, 2: 17, 3: 17, 4: 17, 5: 16 };

export const boatOfRun = ({ id }: Pick<Departure, 'id'>): number => BOAT_OF[id]!;

export const isOff = (town: Town, run: number, date: string): boolean =>
  town.departed?.[`${run} ${date}`] === 'off';

/** The boat that sails a run, as long as it carries people across. */
export const sails = (town: Town, { id }: Pick<Departure, 'id'>): boolean =>
  town.boats.some(boat => boat.id === BOAT_OF[id] && boat.status === 'live' && !boat.no_rides);

interface Leaves {
  run: number;
  day: string;
  at: number;
}

/** So far ahead somebody may book, days. */
const YEAR = 400;

/** All that leaves at fixed times: the same for every town, and long to find. */
let ahead: { today: string; leaves: Leaves[] } | undefined;

function allLeaves(): readonly Leaves[] {
  const today = townDay();
  if (ahead?.today !== today) {
    const leaves = days(today, YEAR).flatMap(day =>
      TIMETABLE.filter(run => leavesOn(run, day)).map(({ id, depart }) => {
        return { run: id, day, at: momentOf(`${day} ${depart}`) };
      }),
    );
    ahead = { today, leaves };
  }
  return ahead.leaves;
}

/** When a boat leaves at fixed times from today on. */
export function departures(town: Town, boat: number): Leaves[] {
  const runs = TIMETABLE.filter(run => BOAT_OF[run.id] === boat && sails(town, run)).map(({ id }) => id);
  return runs.length
    ? allLeaves().filter(({ run, day }) => runs.includes(run) && !isOff(town, run, day))
    : [];
}
