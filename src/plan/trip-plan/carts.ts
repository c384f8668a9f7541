import { keepShared, type SharedCart, sharedCarts } from '../../places/sharing/shared-carts';
import { isSame, wantedAs } from '../booked';
import { takingOver } from './cancelled';
import { readThere, tellThere } from './on-server';
import type { Paid } from './paid';
import { asBooked } from './plan';
import { ordersOf } from './together';

/** Friends who share a cart: each learns what the others have paid of it. */

const paidOf = ({ things, before, told }: SharedCart): Paid =>
  ordersOf(
    order =>
      things.some(thing => isSame(thing, wantedAs(order))) &&
      (Boolean(order.date_for) || !before.includes(order.code)),
    told,
  );

/** What is paid here of all shared carts. */
export const paidOfCarts = (): Paid => Object.assign({}, ...sharedCarts().map(paidOf));

/** Something is paid here that friends have not heard of. */
export const isUntold = (): boolean =>
  sharedCarts().some(cart => JSON.stringify(paidOf(cart)) !== JSON.stringify(cart.told));

/** If it fails, they are told with the next look. Gives whether there was anything to tell. */
export async function tellPaid(): Promise<boolean> {
  let isNew = false;
  for (const cart of sharedCarts()) {
    const told = await tellThere(cart.token, paidOf(cart), cart.told).catch(() => undefined);
    if (told) keepShared(cart.token, { told });
    isNew ||= told !== undefined;
  }
  return isNew;
}

/** What was told and is gone there, since a friend's phone wrote over it, is told again. */
function stillThere(told: Paid, paid: Paid): Paid {
  const left = Object.entries(told).filter(([entry]) => entry in paid);
  return left.length === Object.keys(told).length ? told : Object.fromEntries(left);
}

/** Reads what friends have paid; tells whether there is anything new. */
export async function readPaid(): Promise<boolean> {
  const news = await Promise.all(
    sharedCarts().map(async cart => {
      const there = await readThere(cart.token).catch(() => undefined);
      if (!there) return false;
      const [own, paid] = [paidOf(cart), asBooked(there.data.booked)];
      const theirs = Object.entries(paid).filter(([entry]) => !(entry in own || entry in cart.told));
      const [booked, told] = [Object.fromEntries(theirs), stillThere(cart.told, paid)];
      if (told !== cart.told) keepShared(cart.token, { told });
      if (JSON.stringify(booked) === JSON.stringify(cart.booked)) return false;
      takingOver(() => keepShared(cart.token, { booked }), own);
      return true;
    }),
  );
  return news.includes(true);
}
