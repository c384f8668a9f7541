import type { WalletEntry } from '../../../src/me/trips/types';
import { isBought, lastDay } from '../../../src/places/orders/states';
import { townDay } from '../../../src/shell/calendar/dates';
import { type Routes, signedIn } from '../../asking/ask';
import { mySeats } from '../../boats/sails/my-seats';
import type { KeptOrder } from '../../market/orders/kept-order';
import { listingOf } from '../../market/orders/orders';
import { tripWithId } from '../../plan/group-trips/places';
import type { Town } from '../../store/town';
import { toStudio } from '../notes/notes';

export const walletRoutes: Routes = {
  'GET me/wallet': (ask): WalletEntry[] => {
    const { town, base } = ask;
    const { id } = signedIn(ask);
    return [
      ...town.orders
        .filter(order => order.person === id && isShown(town, order))
        .map(order => entry(town, base, order)),
      ...seats(town, id),
      ...places(town, id, base),
    ].sort((a, b) => `${a.date} ${a.time ?? ''}`.localeCompare(`${b.date} ${b.time ?? ''}`));
  },
};

/** Bookings to arrive at. What comes to the guest needs no code. */
function isShown(town: Town, order: KeptOrder): boolean {
  const { date_for, food } = order;
  if (!isBought(order) || !date_for || food || listingOf(town, order)?.more?.to_room) return false;
  return lastDay(order) >= townDay();
}

/** A captain knows a seat by the money service's code for its payment. */
const seats = (town: Town, person: number): WalletEntry[] =>
  mySeats(town, person)
    .filter(({ off, refund, day }) => !off && !refund && day >= townDay())
    .map(({ token, title, captain = '', day: date, at: time, seats: qty }) => {
      const code = town.sail_seats!.find(seat => seat.sail === token && seat.person === person)!.receipt;
      return { qr: code, title, business: captain, date, time, qty, cat: 'experience', code, arrived: false };
    });

/** A place on a trip that people take together opens that trip. */
const places = (town: Town, person: number, base: string): WalletEntry[] =>
  (town.places ?? [])
    .filter(one => one.person === person && !one.back)
    .map(({ trip, people: qty, link }) => ({ trip: tripWithId(town, trip), qty, link }))
    .filter(({ trip }) => trip.starts >= townDay())
    .map(({ trip: { title, starts: date }, qty, link }) => ({
      ...{ qr: `${base}/app/${link}`, title, business: '', date, qty, cat: 'experience', code: '' },
      arrived: false,
    }));

/** The code opens the booking in the studio of its business: any camera can read it. */
function entry(town: Town, base: string, order: KeptOrder): WalletEntry {
  const { code, item, provider, date_for, time, qty, cat = '', status } = order;
  const business = town.businesses.find(({ id }) => id === order.business);
  return {
    qr: business ? `${base}/app/${toStudio(business, 'bookings', code)}` : code,
    title: item.title,
    business: provider?.name ?? '',
    date: date_for ?? '',
    time: time ?? undefined,
    ...{ qty, cat, code, arrived: status === 'completed' },
  };
}
