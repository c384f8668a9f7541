import { lastDay } from '../../places/orders/states';
import { townDay } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import { friendsOrders, isBooked } from '../booked';

/** Takes over what friends say is booked; what they have cancelled since goes from all lists, and is named. */
export function takingOver(take: () => void): void {
  const before = friendsOrders().filter(order => lastDay(order) >= townDay());
  take();
  const off = before.filter(({ listing, date_for }) => !isBooked(listing, date_for));
  if (off.length)
    toast(html`Your friend has cancelled this: ${off.map(({ listing }) => listing.name).join(', ')}`, 5000);
}
