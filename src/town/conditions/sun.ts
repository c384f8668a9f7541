import { CalculationMethod, PrayerTimes as Calculator, Coordinates } from 'adhan';
import { townDay } from '../../shell/calendar/dates';

const TOWN = new Coordinates(-2.27, 40.9);
const NAMES = ['Fajr', 'Sunrise', 'Dhuhr', 'Asr', 'Maghrib', 'Isha'] as const;

/** The day's prayer times as [name, decimal hours of town time]; Maghrib stands for sunset. */
type PrayerTimes = [name: (typeof NAMES)[number], hours: number][];

const TOWN_OFFSET = 3;

/** The last day asked for: screens ask for the same one a hundred times. */
let last: { day: string; rows: PrayerTimes } | undefined;

const hours = (time: Date): number =>
  (time.getUTCHours() + TOWN_OFFSET + time.getUTCMinutes() / 60 + time.getUTCSeconds() / 3600) % 24;

/** The six times of a day in the town, YYYY-MM-DD, always in the same order. */
export function prayerTimes(day: string): PrayerTimes {
  if (last?.day !== day) {
    // The calculator reads the date on the phone's clock.
    const noon = new Date(`${day}T12:00:00`);
    const times = new Calculator(TOWN, noon, CalculationMethod.MuslimWorldLeague());
    last = {
      day,
      rows: NAMES.map(name => [name, hours(times[name.toLowerCase() as Lowercase<typeof name>])]),
    };
  }
  return last.rows.map(([name, at]) => [name, at]);
}

/** Sunrise is no prayer. */
export const prayersOn = (day = townDay()): PrayerTimes =>
  prayerTimes(day).filter(([name]) => name !== 'Sunrise');

/** Sunrise, sunset and the golden hour before it, in decimal hours. */
export function funSunTimes(day = townDay()): { sunrise: number; sunset: number; golden: number } {
  const rows = prayerTimes(day);
  const sunset = rows[4]![1] - 1 / 60;
  return { sunrise: rows[1]![1], sunset, golden: sunset - 1 };
}
