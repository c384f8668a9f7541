import { isUnderWay } from '../../places/orders/states';
import { townTime } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import type { SharedSeats } from '../seats/types';
import type { Order } from '../types';
import { ownList } from './other-trips';

/** Outings that only take place when enough people come. */

type Company = ReturnType<typeof ownList<SharedSeats>>;

const asked = new Map<string, Company>();

function companyOf(path: string): SharedSeats | undefined {
  const company = asked.get(path) ?? ownList<SharedSeats>(path, false);
  asked.set(path, company);
  return company.get();
}

/** How many are still missing, as far as it is known; nothing once it goes ahead. */
export function stillMissing(order: Order): Html | false {
  const { cat = '', item, date_for: day, time, flight } = order;
  const isOuting = ['experience', 'transport'].includes(cat) && !flight;
  if (!isOuting || !isUnderWay(order) || !day || `${day} ${time ?? '24:00'}` < townTime()) return false;
  const { min = 0, taken = 0 } = companyOf(`items/${item.id}/shared?date=${day}`) ?? {};
  return taken < min && html`👥 ${html`${min - taken} more and it goes ahead`}`;
}
