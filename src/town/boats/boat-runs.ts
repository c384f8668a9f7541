import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { daysBetween, townClock, townDay, v346Hm } from '../../shell/calendar/dates';
import { k29T, wholeText } from '../../shell/text/words';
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
  /** Why it stays in that day, and when it can go. */
  stays_in?: string;
  /** Whoever asks has a seat that is booked by itself. */
  kept?: boolean;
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
const townRuns = async (
  from: string | null,
  asked: { to?: string; date?: string } = {},
): Promise<SharedRun[] | undefined> => {
  const ways = Object.entries({ from, ...asked }).flatMap(([name, value]) =>
    value ? `${name}=${value}` : [],
  );
  return SV.on ? api<SharedRun[]>('GET', `boats/runs?${ways.join('&')}`).catch(() => undefined) : undefined;
};

/** Town and village lie on one shore: another jetty may be near enough. */
export const ON_ONE_SHORE = ['zandrel-main', 'zandrel-mkomani', 'shela'];

interface RunsThere {
  there: SharedRun[];
  /** Those that leave from the same jetty for elsewhere. */
  others: SharedRun[];
  /** Whether the town has said so; else it is the usual timetable. */
  told: boolean;
}

/** The shared boats that lead somewhere, on a day or the next of each. */
export async function runsThere(from: string, to: string, date = ''): Promise<RunsThere> {
  const near = await townRuns(from, { date });
  const runs = near ?? btDemoRuns(from, null, date);
  const there = runs.filter(run => run.to === to);
  const found = { there, others: runs.filter(run => run.to !== to), told: near !== undefined };
  if (there.length || !date || !ON_ONE_SHORE.includes(from)) return found;
  const far = await townRuns(null, { to, date });
  const elsewhere = (far ?? btDemoRuns(null, to, date)).filter(run => ON_ONE_SHORE.includes(run.from));
  return { ...found, there: elsewhere, told: found.told && far !== undefined };
}

/** A boat that leaves so much earlier or later will do as well, minutes. */
const ABOUT = 120;

/** Those that leave at about that hour, the nearest first. */
export function runsAbout(runs: readonly SharedRun[], time: string): SharedRun[] {
  const off = ({ depart }: SharedRun): number => (time ? Math.abs(v346Hm(depart) - v346Hm(time)) : 0);
  return runs.filter(run => off(run) <= ABOUT).sort((a, b) => off(a) - off(b));
}

/** Neither a seat nor an airport boat is booked with a note. */
const notTold = (): string => k29T('Nobody tells the captain what else you bring: ask first.');

/** Why somebody finds no seat among the shared boats of a day; nothing when there is one, and nothing comes along. */
export function noSeat(
  { there, told }: RunsThere,
  { to, people, time, load }: { to: string; people: number; time: string; load: boolean },
): string | undefined {
  if (!there.length) return k29T('No shared boat goes to {1} that day.', wholeText(btJ(to)?.name));
  const then = runsAbout(there, time);
  if (!then.length) return k29T('No shared boat leaves at about {1}.', time);
  const left = Math.max(...then.map(run => run.left));
  if (!told || left >= people) return load ? notTold() : undefined;
  const why = left ? `${k29T('Only {1} [seat is|seats are] left', left)}.` : k29T('No seat is left.');
  return time ? `${then.map(({ depart }) => depart).join(', ')}: ${why}` : why;
}

const soonest = (a: SharedRun, b: SharedRun): number =>
  `${a.date}${a.depart}`.localeCompare(`${b.date}${b.depart}`);
