import { isToPay, isWithSeller } from '../../../src/places/orders/states';
import type { CountsOn, Way } from '../../../src/server/taken-away/types';
import { may, staffOnly } from '../../accounts/rights';
import type { Ask } from '../../asking/ask';
import type { Party } from '../../concerned/kind';
import { guestOf, type KeptOrder, wasHad } from '../../market/orders/kept-order';
import { lackOf } from '../../market/orders/lacking';
import { comesBack } from '../../market/orders/money-back';
import { openOrders } from '../../market/orders/open-orders';
import { whichOrder } from '../../market/orders/order-notes';
import { notOffered } from '../../market/orders/orders';
import type { Business, Town } from '../../store/town';
import { allOwed } from '../owner/all-promises';
import { asksAbout, named } from './taken-away';

/** Before the town's team stops somebody it reads what ends with them, and who has paid for what is not sure then. */
export function teamAsksFirst(ask: Ask, gone: Party, status: Business['status'] = 'suspended'): void {
  const { town } = ask;
  const later = without(town, gone, status);
  const orders = openOrders(town).flatMap((order): CountsOn[] => {
    const way = wayWithout(town, later, order);
    if (!way) return [];
    const { name, phone } = guestOf(town, order);
    const { back } = comesBack(town, order);
    return [{ code: order.code, what: whichOrder(order), who: name, phone, back, ways: [way] }];
  });
  // A business that only waits for the team keeps its advert and its plan.
  const ends = status === 'suspended' || gone.startsWith('boat');
  const others = allOwed(later).flatMap(({ called, needs, to }): CountsOn[] =>
    ends && called && needs.includes(gone)
      ? [{ ...named(town, called, to), ways: [called.ends ? 'off' : 'others'] }]
      : [],
  );
  // Who is not staff learns how many there are, and of nobody who it is.
  const nobody = may(ask, staffOnly) ? {} : { who: '', phone: '' };
  asksAbout(
    ask,
    [...orders, ...others].map(one => ({ ...one, ...nobody, goes: () => undefined })),
  );
}

/** The town once the team has stopped somebody. */
function without(town: Town, gone: Party, status: Business['status']): Town {
  const [kind, id] = gone.split(' ');
  const changed = <T extends { id: number }>(all: readonly T[], change: (one: T) => Partial<T>): T[] =>
    all.map(one => (one.id === Number(id) ? { ...one, ...change(one) } : one));
  if (kind === 'boat') return { ...town, boats: changed(town.boats, () => ({ status })) };
  if (kind === 'listing')
    return {
      ...town,
      items: changed(town.items, ({ more }) => ({ status: 'hidden', more: { ...more, approved: false } })),
    };
  if (kind !== 'business') return town;
  const stopped = status === 'suspended' || undefined;
  return { ...town, businesses: changed(town.businesses, () => ({ status, stopped })) };
}

/** What is only reserved ends at once, and what is paid when nothing changes: orders/not-offered.ts and orders/lacking.ts. */
function wayWithout(town: Town, later: Town, order: KeptOrder): Way | undefined {
  if (isToPay(order)) return notOffered(later, order) && !notOffered(town, order) ? 'off' : undefined;
  const isAhead = isWithSeller(order) && !wasHad(order) && !order.lacks;
  return isAhead && lackOf(later, order) ? 'unsure' : undefined;
}
