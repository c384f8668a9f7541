import { nice } from '../../../src/shell/calendar/dates';
import { noteTo, tellOwners, toStudio } from '../../me/notes/notes';
import type { Town } from '../../store/town';
import type { KeptOrder } from './kept-order';

/** What becomes of an order while the guest or the business looks elsewhere. */

const about = ({ item, date_for }: KeptOrder, ...more: (string | null | undefined)[]): string =>
  [item.title, date_for && nice(date_for), ...more].filter(Boolean).join(' · ');

export const tellGuest = (
  town: Town,
  order: KeptOrder,
  title: string,
  more: string | null = null,
  link = `?${order.food ? 'food' : 'order'}=${order.code}`,
): void =>
  noteTo(
    town,
    { id: order.person },
    {
      grp: 'bookings',
      title,
      body: about(order, more),
      link,
    },
  );

export function tellBusiness(town: Town, order: KeptOrder, title: string): void {
  const business = town.businesses.find(({ id }) => id === order.business);
  if (!business) return;
  const link = order.food ? `?food=${order.code}` : toStudio(business, 'bookings', order.code);
  const time = order.time ?? order.food?.slot?.slice(11);
  tellOwners(town, business, title, about(order, time, order.code), link);
}
