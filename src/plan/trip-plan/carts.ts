import { keepShared, type SharedCart, sharedCarts, thingKey } from '../../places/sharing/shared-carts';
import { takingOver } from './cancelled';
import { readThere, tellThere } from './on-server';
import { asBooked } from './plan';
import { ordersOf } from './together';
import type { PlanBooking } from './types';

/** Friends who share a cart: each learns what the others have paid of it. */

const paidOf = ({ things, before, told }: SharedCart): Record<string, PlanBooking> =>
  ordersOf(
    ({ item, date_for, code }) =>
      things.includes(thingKey(item.id, date_for)) && (Boolean(date_for) || !before.includes(code)),
    told,
  );

/** If it fails, they are told with the next booking. */
export async function tellPaid(): Promise<void> {
  for (const cart of sharedCarts()) {
    const told = await tellThere(cart.token, paidOf(cart), cart.told).catch(() => undefined);
    if (told) keepShared(cart.token, { told });
  }
}

/** Reads what friends have paid; tells whether there is anything new. */
export async function readPaid(): Promise<boolean> {
  const news = await Promise.all(
    sharedCarts().map(async cart => {
      const there = await readThere(cart.token).catch(() => undefined);
      const own = paidOf(cart);
      const theirs = Object.entries(asBooked(there?.data.booked)).filter(([key]) => !(key in own));
      const booked = Object.fromEntries(theirs);
      if (!there || JSON.stringify(booked) === JSON.stringify(cart.booked)) return false;
      takingOver(() => keepShared(cart.token, { booked }));
      return true;
    }),
  );
  return news.includes(true);
}
