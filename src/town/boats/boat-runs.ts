import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { daysBetween, townClock, townDay } from '../../shell/calendar/dates';
import type { BoatClass } from './fares';
import { btJ } from './jetties';
import { nextAhead, SEAT, SEATS, stillLeaves, TIMETABLE } from './timetable';

/** One departure of a boat that leaves at a fixed time and is shared. */
export interface SharedRun {
  id: number;
  /** Jetty ids, and their names. */
  from: string;
  to: string;
  from_name: string;
  to_name: string;
  /** HH:MM on a day. */
  depart: string;
  date: string;
  /** "weekdays", "daily", or day words with commas. */
  days: string;
  class: BoatClass;
  /** Shillings for a seat; seats on the boat and those still free. */
  seat: number;
  seats: number;
  left: number;
  note: string;
}

/** The next departure of every boat between two places, or that of a day; without a place, from or to anywhere. */
export function btDemoRuns(from?: string | null, to?: string | null, day = ''): SharedRun[] {
  const clock = townClock();
  return TIMETABLE.filter(run => (!from || from === run.from) && (!to || to === run.to))
    .filter(run => !day || stillLeaves(run, day, clock))
    .map((run): SharedRun => {
      const ahead = day ? daysBetween(townDay(), day) : nextAhead(run, townDay(), clock);
      return {
        ...run,
        from_name: btJ(run.from)?.name ?? run.from,
        to_name: btJ(run.to)?.name ?? run.to,
        date: townDay(ahead),
        class: 'slow',
        seat: SEAT,
        seats: SEATS,
        left: SEATS - ((run.id * 3 + ahead) % 9),
      };
    })
    .sort(soonest);
}

/** Those that leave a place, or lead to one, as the town knows them; none when it could not be asked. */
export const townRuns = async (
  from: string | null,
  asked: { to?: string; date?: string } = {},
): Promise<SharedRun[] | undefined> => {
  const ways = Object.entries({ from, ...asked }).flatMap(([name, value]) =>
    value ? `${name}=${value}` : [],
  );
  return SV.on ? api<SharedRun[]>('GET', `boats/runs?${ways.join('&')}`).catch(() => undefined) : undefined;
};

/** The same for who only asks when they leave: without an answer as the timetable has them. */
export const runsFrom = async (from: string | null): Promise<SharedRun[]> =>
  (await townRuns(from)) ?? btDemoRuns(from);

const soonest = (a: SharedRun, b: SharedRun): number =>
  `${a.date}${a.depart}`.localeCompare(`${b.date}${b.depart}`);
