/*
 * Gives a business its list of orders to pack, lets it mark one as packed or run out, and gives
 * the team a list of parcels by the time they leave. Deliveries are read from the town, with the
 * unpaid ones left out of both lists, and turned into rows that hold times as text. The POST route
 * changes the order and delivery objects of the town in place, so the next GET shows the new
 * state. What may replace a sold-out thing is worked out by one function, both when it is offered
 * and when it is chosen.
 */
import type { PackingRow, TeamRound } from '../../../src/market/delivery/types';
import { isOff } from '../../../src/places/orders/states';
import { townTime } from '../../../src/shell/calendar/dates';
import { allowed, ownBusiness, team } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { flag } from '../../asking/fields';
import { readsWork } from '../../business/reads-work';
import { onSale } from '../../places/on-sale';
import type { Listing, Town } from '../../store/town';
import { whyNot } from '../booking/rooms';
import { ranOut } from '../booking/stock';
import { ended } from '../orders/ending';
import { guestOf, type KeptOrder, listingOf } from '../orders/kept-order';
import { tellGuest } from '../orders/order-notes';
import { wishOf } from '../orders/orders';
import { deliveriesOf, deliveryWith, isOpen, type KeptDelivery } from './kept-deliveries';
import { broughtBy, carrierOf, leaves, pack, readyBy } from './under-way';

/** What businesses pack, and what the team sees of the rounds. */
export const packingRoutes: Routes = {
  'GET provider/packing': (ask): PackingRow[] => {
    const business = ownBusiness(ask, 'bookings');
    readsWork(ask, business);
    // The filter makes a new array, so the sort does not reorder the town's own deliveries. A
    // delivery from two shops gives each of them only its own orders, one row per order.
    return deliveriesOf(ask.town)
      .filter(one => isOpen(one) && one.status !== 'awaiting_payment')
      .sort((a, b) => leaves(a) - leaves(b))
      .flatMap(delivery =>
        broughtBy(ask.town, delivery)
          .filter(order => order.business === business.id)
          .map(order => packingRow(ask.town, delivery, order)),
      );
  },
  'POST provider/packing/:id': ask => {
    const business = ownBusiness(ask, 'bookings');
    // The business is part of the search, so the code of another shop's order gets the same 404 as
    // an unknown one.
    const order = ask.town.orders.find(one => one.code === ask.params.id && one.business === business.id);
    const delivery = order && deliveryWith(ask.town, order);
    if (!order || !delivery) return refuse(404, 'There is nothing to pack for this order');
    if (isOff(order)) refuse(409, 'The guest has cancelled');
    if (delivery.status !== 'packing') refuse(409, 'The carrier has collected it already');
    // Only one of the three answers is acted on: a replacement comes before a refund, and a refund
    // before the packed flag. An id that is no number becomes NaN, equals no listing and is
    // refused in swap.
    if (ask.body.instead !== undefined) return swap(ask.town, order, Number(ask.body.instead));
    if (flag(ask.body, 'refund')) {
      order.let_down = true;
      ended(ask.town, order, Date.now(), 'It is out of stock');
      return ranOut(ask.town, listingOf(ask.town, order), order);
    }
    pack(ask.town, delivery, order, flag(ask.body, 'packed'), Date.now());
  },
  'GET team/rounds-full': (ask): TeamRound[] => {
    allowed(ask, team);
    // What goes by itself stands there under its own hour.
    const open = deliveriesOf(ask.town).filter(one => isOpen(one) && one.status !== 'awaiting_payment');
    // One entry for each distinct time of leaving. Two parcels of the 10:00 round and one without
    // a round that is due by 12:00 give 10:00 and 11:30, since the last leaves half an hour before
    // its time.
    return [...new Set(open.map(leaves))]
      .sort((a, b) => a - b)
      .map(round =>
        teamRound(
          ask.town,
          round,
          open.filter(one => leaves(one) === round),
        ),
      );
  },
};

/** What a shop can give for something that has run out: it costs the same, so that nobody owes anything. */
function insteadOf(town: Town, order: KeptOrder): Listing[] {
  const sold = listingOf(town, order);
  return town.items.filter(
    item =>
      item.id !== sold?.id &&
      item.business === order.business &&
      item.price === sold?.price &&
      item.cat === sold.cat &&
      !item.more?.variants?.length &&
      onSale(town, item) &&
      !whyNot(town, item, { ...wishOf(order), variant: undefined }, Date.now()),
  );
}

/** Its guest would rather have something like it than nothing. */
function swap(town: Town, order: KeptOrder, id: number): void {
  // The choices are worked out anew, so a listing that was offered earlier but is gone by now is
  // refused, as is an id of another shop or price.
  const other =
    insteadOf(town, order).find(item => item.id === id) ?? refuse(409, 'This is not there any more either');
  const {
    item: { title },
    variant,
  } = order;
  // Looked up before order.item is replaced, because afterwards the order names the new listing.
  const sold = listingOf(town, order);
  order.item = { id, title: other.title, photo: other.photos?.[0] };
  delete order.variant;
  // What is sold is counted by listing.
  town.orders = [...town.orders];
  // This gets the old variant and quantity, not the order, which by now stands for the
  // replacement.
  ranOut(town, sold, { variant, qty: order.qty });
  tellGuest(town, order, 'Something else comes instead', `${title} is out of stock`);
}

/**
 * The carrier goes by the weight of the whole delivery: an order of 1 kg in a delivery of 13 kg
 * shows a donkey.
 */
function packingRow(town: Town, delivery: KeptDelivery, order: KeptOrder): PackingRow {
  // This wish is kept for each guest, not for each order. Replacements are looked up only when it
  // is 'swap'.
  const if_out = town.substitutes?.[order.person] ?? '';
  const { round, status, kg } = delivery;
  const start = townTime(leaves(delivery));
  return {
    id: order.code,
    qty: order.qty,
    title: order.item.title,
    note: order.note,
    facts: order.facts,
    order: order.code,
    to: delivery.to,
    ready_by: townTime(readyBy(delivery)),
    carrier: carrierOf(kg),
    if_out,
    client: guestOf(town, order),
    instead: if_out === 'swap' ? insteadOf(town, order).map(({ id, title }) => ({ id, title })) : undefined,
    picked: status !== 'packing',
    packed: delivery.packed.includes(order.code),
    round: round === undefined ? null : start,
    when: delivery.when_at,
  };
}

function teamRound(town: Town, round: number, parcels: KeptDelivery[]): TeamRound {
  const list = parcels.map(delivery => {
    const { code, to, kg, status, packed, cash } = delivery;
    const brought = broughtBy(town, delivery);
    const taken = status === 'on_the_way';
    // Once the carrier has the parcel, no shop is listed as late, even if it never said that it
    // had packed.
    const late = brought.filter(order => !taken && !packed.includes(order.code));
    return {
      code,
      to,
      carrier: carrierOf(kg),
      taken,
      packed: packed.length,
      of: brought.length,
      cash: !!cash,
      status,
      shops: town.businesses
        .filter(({ id }) => late.some(({ business }) => business === id))
        .map(({ name, phone, whatsapp }) => ({ name, phone: phone || whatsapp })),
    };
  });
  // The weight adds up kilos that were rounded up for each delivery: 2.2 and 3.1 kg count as 3 + 4
  // = 7.
  return {
    at: townTime(round),
    parcels: parcels.length,
    kg: parcels.reduce((sum, { kg }) => sum + kg, 0),
    packed: list.filter(({ packed, of }) => packed >= of).length,
    stops: parcels.length,
    list,
  };
}
