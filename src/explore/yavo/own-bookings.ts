/*
 * Tells guests what they have booked, how to cancel it, whom to call and what is in their cart.
 * Bookings come from two sources: orders, fetched and narrowed to those still ahead, and other
 * trips, which carry a title and an action but no order. `bookings` and `cancel` join the two,
 * show a few and leave the rest to My trips. Orders are read only for somebody signed in, which
 * the callers check before they ask. The cart is read straight from the app's state and needs no
 * account.
 */
import { besidesOrders, type OtherTrip } from '../../market/trips/other-trips';
import type { Order } from '../../market/types';
import { v30Item } from '../../places/catalogue/find';
import { ordersSeen, recentOrders } from '../../places/orders/my-orders';
import { notAsBooked } from '../../places/orders/order-words';
import { isHad, isOpen, lastDay, mayCancel } from '../../places/orders/states';
import { plain } from '../../places/search/letters';
import { V30 } from '../../places/state';
import { SV } from '../../server/state';
import { nice, townDay } from '../../shell/calendar/dates';
import { wait } from '../../shell/clock';
import { type Action, call } from '../../shell/operations-table';
import { money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { k29T, wholeText } from '../../shell/text/words';
import { type Reply, saying, type Way } from './reply';
import { sameWord } from './same-word';

/** What somebody has booked, and what lies in their cart. */

const MY_TRIPS: Way = ['My trips', call('v42Trips', 0)];

/**
 * Days are compared as text, so they must be written in a form that sorts like the calendar. An
 * order without a last day counts as today's and stays, and one that ends today is still ahead.
 * Those without a date come first.
 */
const ahead = async (): Promise<Order[]> =>
  (await recentOrders())
    .filter(order => isOpen(order) && !isHad(order) && (lastDay(order) || townDay()) >= townDay())
    .sort((a, b) => (a.date_for ?? '').localeCompare(b.date_for ?? ''));

export const SIGN_IN: Way = ['Sign in', call('openAccount')];

/**
 * Undefined means signed in, so a caller can return this reply early or go on with `??`.
 */
const signIn = (): Reply | undefined =>
  SV.user ? undefined : { says: k29T('Sign in to see your bookings.'), ways: [SIGN_IN] };

/**
 * Limits both the bookings named in a sentence and the buttons for cancelling.
 */
const MOST = 3;

/** Seats, rides, shared trips and hired help have no order. */
const others = (): OtherTrip[] => besidesOrders().filter(({ tab }) => tab === 0);

/**
 * Empty parts are dropped before joining, so a booking without a time leaves no stray space and
 * one without day and time no comma.
 */
const lineOf = (title: string, day: string, at = ''): string =>
  [title, [nice(day), at].filter(Boolean).join(' ')].filter(Boolean).join(', ');

export async function bookings(): Promise<Reply> {
  const out = signIn();
  if (out) return out;
  // Sorted anew, since two lists are put together. Day and time form one text: on the same day, a
  // booking without a time stands before one at a set hour.
  const all = [
    ...(await ahead()).map(order => {
      const { item, date_for, time } = order;
      // Where an order is no longer as booked, the word for it stands beside the title.
      const word = notAsBooked(order);
      return {
        title: joined(wholeText(item.title), word && k29T(word)),
        day: date_for ?? '',
        at: time ?? '',
      };
    }),
    ...others(),
  ].sort((a, b) => `${a.day}${a.at ?? ''}`.localeCompare(`${b.day}${b.at ?? ''}`));
  const shown = all.slice(0, MOST).map(({ title, day, at }) => lineOf(title, day, at));
  // With five bookings three are named and `more` is 2; with three it is 0 and the second sentence
  // falls away.
  const more = all.length - shown.length;
  return {
    says: shown.length
      ? saying(
          k29T('You have booked: {1}.', shown.join(' · ')),
          more > 0 && k29T('{1} more [stands|stand] under My trips.', more),
        )
      : k29T('Everything that you book stands under My trips.'),
    ways: [MY_TRIPS],
  };
}

/** The number of whoever answers for a booking, to be dialled. */
export const callTo = (name: string, phone?: string): Way[] =>
  phone ? [[`${k29T('Call {1}', name)} · +${phone}`, call('openExt', `tel:+${phone}`)]] : [];

/** Nobody waits long to be heard, ms. */
export const SOON = 4000;

/** The house in which somebody sleeps tonight: before a closed door they call, for at night nobody reads what is written. */
export async function callsHost(): Promise<Way[]> {
  // Only the waiting matters here, not its result: after four seconds at the latest, the orders
  // seen so far are used.
  await Promise.race([recentOrders(), wait(SOON)]);
  const today = townDay();
  // "~" sorts after digits, so a stay without a first day never counts as begun. The last day
  // itself still counts.
  const stays = (SV.user ? ordersSeen() : []).filter(
    order =>
      order.cat === 'stay' && isOpen(order) && (order.date_for ?? '~') <= today && today <= lastDay(order),
  );
  // The WhatsApp number stands in for a missing phone; with neither, `callTo` gives no button.
  return stays.flatMap(({ provider }) => callTo(provider?.name ?? '', provider?.phone || provider?.whatsapp));
}

/** Another day, a receipt, a host who does not answer: all of it stands with the booking. */
export const aboutBooking = async (askTeam: Way): Promise<Reply> =>
  signIn() ?? {
    says: k29T('Open the booking under My trips. There you find its receipt and can write to the business.'),
    ways: [...(await callsHost()), MY_TRIPS, askTeam],
  };

/** Those that the question names, else all. */
export function meant<T extends { title: string }>(all: T[], question: string): T[] {
  // Title words of up to three letters are too common to tell bookings apart. "Cancel my sunset
  // sail" picks "Sunset sail" and leaves "Garden room" out; a question that names none gets the
  // whole list.
  const asked = plain(question).split(' ');
  const named = all.filter(({ title }) =>
    plain(title)
      .split(' ')
      .some(word => word.length > 3 && asked.some(one => sameWord(one, word))),
  );
  return named.length ? named : all;
}

/** What comes back, or whom to write to. */
function onCancelling(order: Order): string | false {
  // A known sum is said even when it is 0, hence the comparison with undefined. An order that may
  // be cancelled but has no sum yet adds nothing, as the general sentence in `cancel` covers it.
  const { comes_back, item, provider } = order;
  if (comes_back !== undefined) return k29T('{1}: you are refunded {2}.', item.title, money0(comes_back));
  return (
    !mayCancel(order) &&
    provider !== undefined &&
    `${item.title}: ${k29T('To cancel, write to {1}', provider.name)}.`
  );
}

const MY_SEATS = call('k26Mine');

/**
 * `order` is missing for trips from the other source; they get a button but no sentence about
 * money.
 */
interface Booked {
  title: string;
  opens: Action;
  order?: Order;
}

/**
 * Whoever is signed out has an empty list here and gets the general advice with My trips and the
 * sail seats, not a request to sign in.
 */
export async function cancel(question: string): Promise<Reply> {
  const all: Booked[] = SV.user
    ? [
        ...(await ahead()).map(order => ({
          title: wholeText(order.item.title),
          opens: call('v42Trips', 0, order.code),
          order,
        })),
        // Seats on a sail are given back where they are listed.
        ...others().map(({ title, sail, action }) => ({
          title,
          opens: sail ? MY_SEATS : action,
        })),
      ]
    : [];
  // Names are matched before the list is cut, so a booking that is named is found even if it is
  // the tenth.
  const booked = meant(all, question).slice(0, MOST);
  const orders = booked.flatMap(({ order }) => order ?? []);
  // The way through My trips is explained when no order is concerned or at least one can be
  // cancelled there. If none can, only the sentences for the single orders remain.
  return {
    says: saying(
      (!orders.length || orders.some(mayCancel)) &&
        k29T('Open the booking under My trips and tap Cancel. You read what comes back before you confirm.'),
      ...orders.map(onCancelling),
    ),
    ways: booked.length
      ? booked.map(({ title, opens }): Way => [title, opens])
      : [MY_TRIPS, ['My sail seats', MY_SEATS]],
  };
}

export function cart(): Reply {
  // Ids for which no item is found add no name, and an item that lies there twice is named twice.
  const names = V30.cart.flatMap(({ id }) => v30Item(id)?.name ?? []);
  return {
    says: names.length ? k29T('In your cart: {1}.', joined(...names)) : `${k29T('Your cart is empty')}.`,
    ways: [['Your cart', call('v30Cart')]],
  };
}
