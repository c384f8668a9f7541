import type { PackingRow, TeamRound } from '../../../src/market/delivery/types';
import { isOff } from '../../../src/places/orders/states';
import { townTime } from '../../../src/shell/calendar/dates';
import { allowed, ownBusiness, team } from '../../accounts/rights';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { flag } from '../../asking/fields';
import type { Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';
import { deliveriesOf, deliveryWith, isOpen, type KeptDelivery } from './kept-deliveries';
import { broughtBy, carrierOf, leaves, pack } from './under-way';

/** What businesses pack, and what the team sees of the rounds. */
export const packingRoutes: Routes = {
  'GET provider/packing': (ask): PackingRow[] => {
    const business = ownBusiness(ask);
    if (business.owners.includes(signedIn(ask).id)) business.bookings_opened = true;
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
    const business = ownBusiness(ask);
    const order = ask.town.orders.find(one => one.code === ask.params.id && one.business === business.id);
    const delivery = order && deliveryWith(ask.town, order);
    if (!order || !delivery) return refuse(404, 'There is nothing to pack for this order');
    if (isOff(order)) refuse(409, 'The guest has cancelled');
    if (delivery.status !== 'packing') refuse(409, 'The carrier has collected it already');
    pack(ask.town, delivery, order, flag(ask.body, 'packed'), Date.now());
  },
  'GET team/rounds-full': (ask): TeamRound[] => {
    allowed(ask, team);
    // What goes by itself stands there under its own hour.
    const open = deliveriesOf(ask.town).filter(one => isOpen(one) && one.status !== 'awaiting_payment');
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

function packingRow({ substitutes }: Town, delivery: KeptDelivery, order: KeptOrder): PackingRow {
  const { round, status, kg } = delivery;
  const start = townTime(leaves(delivery));
  return {
    id: order.code,
    qty: order.qty,
    title: order.item.title,
    note: order.note,
    order: order.code,
    to: delivery.to,
    ready_by: townTime(Math.max(leaves(delivery) - READY, delivery.made + READY)),
    carrier: carrierOf(kg),
    if_out: substitutes?.[order.person] ?? '',
    picked: status !== 'packing',
    packed: delivery.packed.includes(order.code),
    round: round === undefined ? null : start,
    when: delivery.when_at,
  };
}

/** Carriers collect what is packed so long before they start; to pack it takes as long. */
const READY = 15 * 60_000;

function teamRound(town: Town, round: number, parcels: KeptDelivery[]): TeamRound {
  const list = parcels.map(delivery => {
    const { code, to, kg, status, packed, cash } = delivery;
    const brought = broughtBy(town, delivery);
    const taken = status === 'on_the_way';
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
  return {
    at: townTime(round),
    parcels: parcels.length,
    kg: parcels.reduce((sum, { kg }) => sum + kg, 0),
    packed: list.filter(({ packed, of }) => packed >= of).length,
    stops: parcels.length,
    list,
  };
}
