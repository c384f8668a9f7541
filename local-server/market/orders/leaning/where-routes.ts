import { kmApart } from '../../../../src/map/units';
import type { Drop } from '../../../../src/market/delivery/types';
import { atTable } from '../../../../src/places/catalogue/buying';
import { comesBy } from '../../../../src/places/catalogue/ways-to-get';
import { orderFacts } from '../../../../src/places/orders/booking-note';
import { isOff, isOpen, unpaid } from '../../../../src/places/orders/states';
import type { WhereTo } from '../../../../src/places/orders/where-to';
import { momentOf } from '../../../../src/shell/calendar/dates';
import { joined } from '../../../../src/shell/text/text';
import { type Ask, type Routes, refuse } from '../../../asking/ask';
import { flag, text } from '../../../asking/fields';
import { withId } from '../../../store/lists';
import type { Town } from '../../../store/town';
import { checkoutQuote, dropIn } from '../../delivery/delivery';
import { deliveriesOf } from '../../delivery/kept-deliveries';
import { goesAlong, soldAs } from '../../food/kitchens';
import { closePayment } from '../../paying/kept-payments';
import { missedDelivery } from '../../paying/together';
import { madeToOrder } from '../../shop/goods';
import { type KeptOrder, listingOf, startsIn } from '../kept-order';
import { ownOrder } from '../whose-order';
import { collected, sendTo } from './where-to';

/** Where an order goes, as its guest reads it, and as they say it. */
export const whereRoutes: Routes = {
  /** For what its business has said yes to, before it is paid; and for what has lost its place. */
  'POST orders/:code/where': ask => {
    const { town, body } = ask;
    const order = ownOrder(ask);
    const drop = flag(body, 'collect') ? undefined : dropIn(body);
    if (order.where_by) return drop ? sendTo(town, order, drop) : collected(town, order);
    if (whereOf(town, order)?.at === undefined || !unpaid(order)) refuse(409, 'It is on its way already');
    const { fee, note = '' } = drop ? checkoutQuote(town, [listingOf(town, order)!], drop) : { fee: 0 };
    if (fee === null) refuse(409, note);
    closePayment(town, order.code, 'It goes to another place');
    order.bring_to = drop ?? 'collected';
    if (!drop) Object.assign(order, fetchedAt(ask));
  },
};

/** When its guest comes for it; pages of earlier days do not ask. */
function fetchedAt({ body }: Ask): Partial<Pick<KeptOrder, 'date_for' | 'time'>> {
  const when = text(body, 'when').replace('T', ' ');
  if (!when) return {};
  if (!(momentOf(when) > Date.now())) refuse(400, 'Choose a time that is still to come');
  const [date_for, time] = when.split(' ');
  return { date_for, time };
}

/** A place that leans on a booking goes by that. */
const placeOf = (town: Town, { text, trip }: Pick<Drop, 'text' | 'trip'>): WhereTo => {
  const isHouse = town.orders.some(({ code, cat }) => code === trip && cat === 'stay');
  return trip ? { at: isHouse ? 'house' : 'trip', text, booking: trip } : { at: 'place', text };
};

/** Where an order comes to its guest, or they to it; nothing for what has a place of its own, such as a sail. */
export function whereOf(town: Town, order: KeptOrder): WhereTo | undefined {
  const { food, where_by, house, provider, fish, cat, code, ship_to } = order;
  if (where_by && isOpen(order)) return { at: 'asked' };
  if (food?.to) return placeOf(town, { text: food.to, trip: house ?? food.trip });
  if (food) return goesAlong(food) || !unpaid(order) ? undefined : { at: 'asked' };
  const delivery = deliveriesOf(town).findLast(({ orders, returned }) => orders.includes(code) && !returned);
  if (delivery) return placeOf(town, { text: delivery.drop.text, trip: delivery.trip });
  const errand = town.errands?.find(one => one.code === code);
  if (errand) return placeOf(town, { text: errand.drop });
  const item = listingOf(town, order);
  if (fish) return { at: 'shop', text: fish.landing };
  if (!item || ship_to) return undefined;
  const { lat, lng } = withId(town.businesses, order.business) ?? {};
  const there = { text: joined(provider?.name, startsIn(town, order)), lat, lng };
  if (atTable(soldAs(item)) && item.price) return { at: 'table', ...there };
  if (cat !== 'shop') return undefined;
  const missed = missedDelivery(town, order);
  if (missed) return placeOf(town, missed.drop);
  // Nobody fetches what was called off.
  if (isOff(order)) return undefined;
  // What is made first is brought once it is ready.
  const isCarried = comesBy(item.more?.goods ?? {}, 'carried') && !madeToOrder(item);
  return isToSay(town, order, isCarried) ? { at: 'asked' } : { at: 'shop', ...there };
}

/** The place to which its guest goes for it; nothing where it comes to them. */
export function guestGoesTo(town: Town, order: KeptOrder): Spot | undefined {
  const where = whereOf(town, order);
  if (where?.at === 'shop' || where?.at === 'table') return where;
  if (where || order.food || order.ship_to || orderFacts(order).place) return undefined;
  const village = startsIn(town, order);
  const { area, lat, lng } = listingOf(town, order) ?? {};
  // The pin of a boat that leaves from elsewhere is not where it is boarded.
  return { text: village ?? '', ...(area === village && { lat, lng }) };
}

type Spot = Pick<Extract<WhereTo, { at: 'shop' | 'table' }>, 'text' | 'lat' | 'lng'>;

/** Whoever stands at a place sees others so far around it, km. */
const IN_SIGHT = 0.05;

/** They have to go elsewhere; a pin that was put right is the same place. */
export const isElsewhere = (one?: Spot, other?: Spot): boolean =>
  one?.text !== other?.text ||
  (one?.lat != null &&
    other?.lat != null &&
    kmApart([one.lat, one.lng!], [other.lat, other.lng!]) > IN_SIGHT);

/** Somebody could bring it, and its guest has neither said where to nor that they collect it. */
function isToSay(town: Town, order: KeptOrder, isCarried: boolean): boolean {
  const { code, bring_to, left } = order;
  const last = town.payments.findLast(({ orders }) => orders.includes(code));
  const isSaid = bring_to === 'collected' || (last && !last.delivery);
  return unpaid(order) && isCarried && !left && !isSaid;
}
