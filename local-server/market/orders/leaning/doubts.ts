import { townDay } from '../../../../src/shell/calendar/dates';
import { type KeptSailSeat, sailsOf, sailWith, seatsFor, seatsIn } from '../../../boats/sails/kept-sails';
import { goes, isOpen, nameOf } from '../../../boats/sails/sails';
import type { Town } from '../../../store/town';
import type { Booking } from '../changes';
import { isUnsure } from '../kept-order';
import { openOrders } from '../open-orders';

/** What is paid and may not take place, or whose guest has still to choose another one or their money. */

interface Doubt extends Booking {
  title: string;
  since: number;
}

const chooses = ({ refund }: KeptSailSeat): boolean => refund === 'offer';

export const doubts = (town: Town): Doubt[] => [
  ...openOrders(town)
    .filter(isUnsure)
    .map(({ code, person, time, item: { title }, blown_off = 0, lacks }) => ({
      code,
      person,
      time,
      title,
      since: Math.max(blown_off, lacks?.since ?? 0),
    })),
  ...seatsIn(town)
    .filter(chooses)
    .map(({ sail: token, person }) => {
      const sail = sailWith(town, token);
      return { code: token, person, time: sail.at, title: nameOf(sail), since: sail.off_at ?? 0 };
    }),
];

/** The same of one booking. Guests' sails may still lack a captain, or people, an hour before they leave. */
export function isInDoubt(town: Town, { code, person }: Booking): boolean {
  if (town.orders.some(order => order.code === code && isUnsure(order))) return true;
  const sail = sailsOf(town).find(({ token }) => token === code);
  if (!sail) return false;
  const isOpenYet = isOpen(sail) && sail.day <= townDay() && !goes(town, sail);
  return isOpenYet || seatsFor(town, sail).some(seat => seat.person === person && chooses(seat));
}
