import type { Order } from '../../market/types';
import { v30Item } from '../../places/catalogue/find';
import { recentOrders } from '../../places/orders/my-orders';
import { isOpen, lastDay, mayCancel } from '../../places/orders/states';
import { plain } from '../../places/search/letters';
import { V30 } from '../../places/state';
import { SV } from '../../server/state';
import { nice, townDay } from '../../shell/calendar/dates';
import { XS } from '../../shell/explore/explore-state';
import { call } from '../../shell/operations-table';
import { joined, money0 } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { sameWord } from './offers';
import { type Reply, saying, type Way } from './reply';

/** What somebody has booked, and what lies in their cart. */

const MY_TRIPS: Way = ['My trips', call('v42Trips', 0)];

const ahead = async (): Promise<Order[]> =>
  (await recentOrders())
    .filter(order => isOpen(order) && (lastDay(order) || townDay()) >= townDay())
    .sort((a, b) => (a.date_for ?? '').localeCompare(b.date_for ?? ''));

const signIn = (): Reply | undefined =>
  SV.user
    ? undefined
    : { says: k29T('Sign in to see your bookings.'), ways: [['Sign in', call('openAccount')]] };

const MOST = 3;

const lineOf = ({ item, date_for, time }: Order): string =>
  [item.title, [nice(date_for ?? ''), time].filter(Boolean).join(' ')].filter(Boolean).join(', ');

export async function bookings(): Promise<Reply> {
  const out = signIn();
  if (out) return out;
  const all = await ahead();
  const shown = all.slice(0, MOST).map(lineOf);
  // Seats, rides and hired help have no order; their list is under My trips, too.
  const more = all.length + XS.others - shown.length;
  if (!shown.length && !more)
    return { says: k29T('Everything that you book stands under My trips.'), ways: [MY_TRIPS] };
  return {
    says: saying(
      shown.length > 0 && `${k29T('You have booked: {1}.', shown.join(' · '))}`,
      more > 0 && k29T('{1} more [stands|stand] under My trips.', more),
    ),
    ways: [MY_TRIPS],
  };
}

/** Another day, a receipt, a host who does not answer: all of it stands with the booking. */
export const aboutBooking = (askTeam: Way): Reply =>
  signIn() ?? {
    says: k29T('Open the booking under My trips. There you find its receipt and can write to the business.'),
    ways: [MY_TRIPS, askTeam],
  };

/** Those that the question names, else all. */
function meant(orders: Order[], question: string): Order[] {
  const asked = plain(question).split(' ');
  const named = orders.filter(({ item }) =>
    plain(item.title)
      .split(' ')
      .some(word => word.length > 3 && asked.some(one => sameWord(one, word))),
  );
  return named.length ? named : orders;
}

export async function cancel(question: string): Promise<Reply> {
  const orders = SV.user ? meant(await ahead(), question).slice(0, MOST) : [];
  const lines = orders.map(order => {
    const { comes_back, item, provider } = order;
    if (comes_back !== undefined) return k29T('{1}: you are refunded {2}.', item.title, money0(comes_back));
    return (
      !mayCancel(order) &&
      provider !== undefined &&
      `${item.title}: ${k29T('To cancel, write to {1}', provider.name)}.`
    );
  });
  return {
    says: saying(
      (!orders.length || orders.some(mayCancel)) &&
        k29T('Open the booking under My trips and tap Cancel. You read what comes back before you confirm.'),
      ...lines,
    ),
    ways: [
      ...orders.map(({ code, item }): Way => [item.title, call('v42Trips', 0, code)]),
      ...(orders.length ? [] : [MY_TRIPS]),
      ['My sail seats', call('k26Mine')],
    ],
  };
}

export function cart(): Reply {
  const names = V30.cart.flatMap(({ id }) => v30Item(id)?.name ?? []);
  return {
    says: names.length ? k29T('In your cart: {1}.', joined(...names)) : `${k29T('Your cart is empty')}.`,
    ways: [['Your cart', call('v30Cart')]],
  };
}
