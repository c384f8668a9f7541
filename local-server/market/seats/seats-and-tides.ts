import { seatRows } from '../../../src/market/seats/seat-labels';
import type { SeatPlan } from '../../../src/market/seats/types';
import { momentOf } from '../../../src/shell/calendar/dates';
import type { Listing } from '../../store/town';
import { seaLevel } from '../../town/conditions/tides';

declare module '../../store/town' {
  interface Details {
    /** Boats: the plan of the seats, and how high the sea must stand to leave, metres above its middle. */
    seats?: SeatPlan;
    tide_from?: number;
  }
}

/** What a boat trip depends on beside its day: how high the sea stands, and who sits where. */

/** Whether the sea stands high enough to leave. */
export const canLeave = ({ more }: Listing, day: string, time: string): boolean =>
  more?.tide_from === undefined || seaLevel(momentOf(`${day} ${time}`)) >= more.tide_from;

/** Why a boat cannot leave at a time; empty when it can. */
export const againstTide = (item: Listing, day: string, time?: string | null): string =>
  day && time && !canLeave(item, day, time)
    ? `The tide does not allow ${time} that day — pick another time`
    : '';

/** Those of some seats that the boat has. */
export const seatsIn = ({ more }: Listing, wanted: string[] = []): string[] =>
  more?.seats
    ? seatRows(more.seats)
        .flat()
        .filter(seat => wanted.includes(seat))
    : [];
