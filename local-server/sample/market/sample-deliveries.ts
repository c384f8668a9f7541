/*
 * Gives the first business of a sample town parcels to pack. Each row makes an order and a
 * delivery that belong together: the delivery carries the order's code, and both go into the town
 * in the same step. A parcel travels either with a round or alone by a set time, and that choice
 * also decides the time shown to the guest.
 */
import { townDay, townTime } from '../../../src/shell/calendar/dates';
import { reference } from '../../asking/codes';
import type { KeptDelivery } from '../../market/delivery/kept-deliveries';
import { roundFor } from '../../market/delivery/rounds';
import type { KeptOrder } from '../../market/orders/kept-order';
import type { Town } from '../../store/town';

const HOUR = 3_600_000;

/** What the sample captain's shop has to pack: two bags for the next round, and one that goes by itself. */
const PARCELS: [guest: string, phone: string, to: string, qty: number, note: string, alone?: true][] = [
  [
    'Lena Hoffmann',
    '4915112345678',
    'Upepo Guest House, Shela',
    2,
    'Gift wrap · For my sister, no price on it',
  ],
  ['Otieno Odhiambo', '254700000311', 'The blue door, Zandrel Town', 1, ''],
  ['Priya Shah', '254700000313', 'Shela jetty, Shela', 1, '', true],
];

export function fillRounds(town: Town): void {
  const { id: business, slug, name } = town.businesses[0]!;
  // The business needs at least one listing in the category 'shop', or the next use of `item`
  // throws.
  const item = town.items.find(one => one.business === business && one.cat === 'shop')!;
  const at = Date.now();
  for (const [guest, phone, to, qty, note, alone] of PARCELS) {
    const order: KeptOrder = {
      code: reference('QZ', 7),
      status: 'confirmed',
      item: { id: item.id, title: item.title, photo: item.photos?.[0] },
      qty,
      amount: qty * item.price,
      date_for: null,
      provider: { slug, name },
      cat: 'shop',
      person: 0,
      business,
      made: at - HOUR,
      held: 0,
      guest,
      phone,
      note,
      delivers: true,
    };
    const round = alone ? undefined : roundFor(undefined, at);
    // Exactly one of `round` and `by` is set, which `when_at` relies on below. A lone parcel is
    // due tomorrow at 10:00 in the town's time, which is 07:00 UTC.
    const by = alone ? Date.parse(`${townDay(1)}T10:00:00+03:00`) : undefined;
    const delivery: KeptDelivery = {
      code: reference('DL', 6),
      fee: 150,
      when_at: townTime(round ?? by!),
      drop: { text: to },
      drop_code: '0000',
      to,
      round,
      by,
      person: 0,
      made: at,
      kg: qty,
      orders: [order.code],
      packed: [],
      status: 'packing',
    };
    town.orders.push(order);
    town.deliveries = [...(town.deliveries ?? []), delivery];
  }
}
