import { from, townDay } from '../../shell/calendar/dates';

/** When the team takes video calls at which people show who they are: Monday to Saturday, 8 am to 6 pm. */

const SUNDAY = 0;

/** `slot` is YYYY-MM-DD HH:MM in the town. */
export function takesCalls(slot: string): boolean {
  const [day = '', hour = ''] = slot.split(' ');
  return new Date(day).getUTCDay() !== SUNDAY && hour >= '08:00' && hour <= '18:00';
}

/** The next morning on which somebody can be called. */
export const nextCall = (): string =>
  from(townDay(1), 2)
    .map(day => `${day} 10:00`)
    .find(takesCalls)!;
