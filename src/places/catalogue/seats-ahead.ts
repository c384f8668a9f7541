import type { MySailSeat } from '../../boats/types';
import { townDay } from '../../shell/calendar/dates';

/** The paid seats on sails that are still to come, the next one first. */
export const seatsAhead = (seats: readonly MySailSeat[]): MySailSeat[] =>
  seats
    .filter(({ paid, off, refund, day }) => paid && !off && !refund && day >= townDay())
    .sort((a, b) => `${a.day} ${a.at}`.localeCompare(`${b.day} ${b.at}`));
