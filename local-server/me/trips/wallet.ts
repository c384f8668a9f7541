/*
 * Gathers what a signed-in person can show on arrival, and changes nothing in the town. One part
 * comes from the person's orders that pass `isShown`, the other from the steps that `stepsOf`
 * gives and that have something to say. Both are held against `townDay()`, so what ended before
 * today drops out. Both are brought into the same shape, then merged and sorted by day and time.
 */
import type { WalletEntry } from '../../../src/me/trips/types';
import { isBought, lastDay } from '../../../src/places/orders/states';
import { townDay } from '../../../src/shell/calendar/dates';
import { type Routes, signedIn } from '../../asking/ask';
import { countsIn, type KeptOrder, listingOf, sellerOf } from '../../market/orders/kept-order';
import { comeTo } from '../../market/orders/kinds/order-kind';
import { unsureOf } from '../../market/orders/lacking';
import type { Town } from '../../store/town';
import { toStudio } from '../notes/notes';
import { endOf, stepsOf } from './steps';

export const walletRoutes: Routes = {
  'GET me/wallet': (ask): WalletEntry[] => {
    const { town, base } = ask;
    const { id } = signedIn(ask);
    // An entry without a time sorts before the timed ones of its day, as "2030-05-01 " comes
    // before "2030-05-01 09:00".
    return [
      ...town.orders
        .filter(order => order.person === id && isShown(town, order))
        .map(order => entry(town, base, order)),
      ...besides(town, id, base),
    ].sort((a, b) => `${a.date} ${a.time ?? ''}`.localeCompare(`${b.date} ${b.time ?? ''}`));
  },
};

/** Bookings to arrive at. What comes to the guest needs no code. */
function isShown(town: Town, order: KeptOrder): boolean {
  const { date_for, food } = order;
  // A listing that cannot be found does not hide its order: `?.` then gives undefined, and the
  // order stays in the wallet.
  if (!isBought(order) || !date_for || food || listingOf(town, order)?.more?.to_room) return false;
  return lastDay(order) >= townDay();
}

/** Whoever expects the guest reads the code of what is no order. */
const besides = (town: Town, person: number, base: string): WalletEntry[] =>
  stepsOf(town, person)
    .filter(step => step.says && endOf(step) >= townDay())
    .map(({ says = '', title, who: business = '', at, time_known, qty: people, ref = '' }) => ({
      qr: says.startsWith('?') ? `${base}/app/${says}` : says,
      title,
      business,
      date: at.slice(0, 10),
      time: time_known === false ? undefined : at.slice(11),
      qty: people ?? 1,
      people,
      code: ref,
      cat: 'experience',
      arrived: false,
    }));

/** The code opens the booking in the studio of its business: any camera can read it. */
function entry(town: Town, base: string, order: KeptOrder): WalletEntry {
  const { code, item, date_for, time, qty, cat = '', status } = order;
  const business = town.businesses.find(({ id }) => id === order.business);
  // Without its business there is no studio to open, so `qr` falls back to the bare code.
  // `isShown` has already dropped orders without a day, so the empty `date` here only satisfies
  // the type.
  return {
    qr: business ? `${base}/app/${toStudio(business, 'bookings', code)}` : code,
    title: item.title,
    business: sellerOf(town, order)?.name ?? '',
    date: date_for ?? '',
    time: time ?? undefined,
    qty,
    counts: countsIn(town, order),
    people: comeTo(town, order),
    cat,
    code,
    arrived: status === 'completed',
    unsure: unsureOf(order)?.unsure,
  };
}
