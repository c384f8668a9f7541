import { isBought, isToPay, lastDay } from '../../../src/places/orders/states';
import { townDay } from '../../../src/shell/calendar/dates';
import { sailsOf, seatsIn } from '../../boats/sails/kept-sails';
import type { Town } from '../../store/town';

/** What food and shopping are brought to, and go along with: a booking by its code, a shared sail by its token. */
export interface ItsTrip {
  code: string;
  title: string;
  date: string;
  time?: string | null;
  /** It is a house: what comes there has an hour of its own. */
  isHouse?: boolean;
}

/** That of a person, while it goes and is still ahead. */
export function tripWith(town: Town, person: number, code: string): ItsTrip | undefined {
  const order = town.orders.find(one => one.code === code && one.person === person);
  if (order) {
    const { date_for: date, time, item, food } = order;
    const goes = date && lastDay(order) >= townDay() && !food && (isBought(order) || isToPay(order));
    return goes ? { code, title: item.title, date, time, isHouse: order.cat === 'stay' } : undefined;
  }
  const sail = sailsOf(town).find(({ token, off, day }) => token === code && !off && day >= townDay());
  const seats = seatsIn(town).filter(one => one.sail === code && one.person === person);
  return sail && seats.some(({ paid, refund }) => paid && !refund)
    ? { code, title: 'Your sail', date: sail.day, time: sail.at }
    : undefined;
}
