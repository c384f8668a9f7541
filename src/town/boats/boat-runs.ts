import { add, today } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import type { BoatClass } from './fares';
import { btJ } from './jetties';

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

/** The timetable that stands in for the server's. */
const TIMETABLE: [from: string, to: string, depart: string, days: 'weekdays' | 'daily', note: string][] = [
  ['shela', 'zandrel-main', '06:45', 'weekdays', 'Workers & school run'],
  ['zandrel-main', 'shela', '07:30', 'weekdays', 'Workers into Shela'],
  ['zandrel-main', 'shela', '17:30', 'weekdays', 'Evening home run'],
  ['shela', 'zandrel-main', '18:00', 'weekdays', 'Evening home run'],
  ['zandrel-main', 'mokowe', '07:00', 'daily', 'Mainland bus connection'],
];

const SEATS = 12;
const WEEK = [0, 1, 2, 3, 4, 5, 6];

const weekend = (day: string): boolean => [0, 6].includes(new Date(`${day}T12:00:00`).getDay());

/** The next departure of every boat between two places; without a place, from or to anywhere. */
export function btDemoRuns(from?: string | null, to?: string | null): SharedRun[] {
  const clock = new Date(now()).toTimeString().slice(0, 5);
  return TIMETABLE.flatMap(([start, end, depart, days, note], i): SharedRun[] => {
    if ((from && from !== start) || (to && to !== end)) return [];
    const leaves = (ahead: number): boolean =>
      !(days === 'weekdays' && weekend(add(today(), ahead))) && !(ahead === 0 && depart < clock);
    const ahead = WEEK.find(leaves)!;
    const id = i + 1;
    return [
      {
        id,
        from: start,
        to: end,
        from_name: btJ(start)?.name ?? start,
        to_name: btJ(end)?.name ?? end,
        depart,
        date: add(today(), ahead),
        days,
        class: 'slow',
        seat: 100,
        seats: SEATS,
        left: SEATS - ((id * 3 + ahead) % 9),
        note,
      },
    ];
  }).sort((a, b) => `${a.date}${a.depart}`.localeCompare(`${b.date}${b.depart}`));
}
