import { add, townClock, townDay } from '../../shell/calendar/dates';

/** Who flies out leaves the town so long before the flight, and who lands waits so long for their bags; minutes. */
export const BEFORE_FLIGHT = 90;
export const AFTER_LANDING = 15;

/** Who flies to the town's airport. Names stay as they are. */
export const AIRLINES = ['Jambojet', 'Safarilink', 'Skyward Express'];

/** A boat that leaves at a fixed time and is shared. */
export interface Departure {
  id: number;
  /** Jetty ids. */
  from: string;
  to: string;
  /** HH:MM */
  depart: string;
  days: 'weekdays' | 'daily';
  note: string;
}

export const TIMETABLE: readonly Departure[] = (
  [
    ['shela', 'zandrel-main', '06:45', 'weekdays', 'Workers & school run'],
    ['zandrel-main', 'shela', '07:30', 'weekdays', 'Workers into Shela'],
    ['zandrel-main', 'shela', '17:30', 'weekdays', 'Evening home run'],
    ['shela', 'zandrel-main', '18:00', 'weekdays', 'Evening home run'],
    ['zandrel-main', 'mokowe', '07:00', 'daily', 'Mainland bus connection'],
  ] as const
).map(([from, to, depart, days, note], place) => ({ id: place + 1, from, to, depart, days, note }));

/** What all of them have: seats, and shillings for one. */
export const SEATS = 12;
export const SEAT = 100;

/** 0 for Sunday. */
export const weekday = (day: string): number => new Date(`${day}T12:00:00`).getDay();
const weekend = (day: string): boolean => [0, 6].includes(weekday(day));

export const leavesOn = ({ days }: Pick<Departure, 'days'>, day: string): boolean =>
  days === 'daily' || !weekend(day);

/** Whether a boat still leaves on a day. */
export const stillLeaves = (run: Departure, day: string, clock = townClock()): boolean =>
  leavesOn(run, day) && (day > townDay() || (day === townDay() && run.depart >= clock));

const WEEK = [0, 1, 2, 3, 4, 5, 6];

/** How many days ahead a boat leaves next, counted from a moment: a day and HH:MM. */
export const nextAhead = (run: Departure, today: string, clock: string): number =>
  WEEK.find(ahead => leavesOn(run, add(today, ahead)) && !(ahead === 0 && run.depart < clock))!;
