/*
 * Shows a business its bookings and lets it report a parcel as sent or an order as ready. The list
 * joins orders with the booked parts of shared trips, filters and sorts them by a few light
 * fields, and builds the full rows for one page only. The two reporting routes first learn from
 * orderFor in what role somebody asks, then check the state of the order, change it and tell the
 * guest.
 */
import { inOrder } from '../../src/business/studio/booking-days';
import type { BusinessOrder } from '../../src/business/types';
import { hoursOn, opensNext } from '../../src/places/catalogue/opening';
import { isSent, isWithSeller, lastDay, restOf } from '../../src/places/orders/states';
import { nice, townDay } from '../../src/shell/calendar/dates';
import { money0 } from '../../src/shell/text/money';
import { joined } from '../../src/shell/text/text';
import { ownBusiness, reaches } from '../accounts/rights';
import { type Routes, refuse } from '../asking/ask';
import { text } from '../asking/fields';
import { inTurn } from '../asking/in-turn';
import { marked } from '../asking/mark';
import { pageOf } from '../asking/pages';
import { foreseen } from '../boats/foreseen';
import { boatsOf } from '../concerned/kind';
import { tookOf } from '../concerned/took-place/proof';
import { deliveryWith } from '../market/delivery/kept-deliveries';
import { readByBusiness } from '../market/orders/as-read';
import { isBeingMade, readyFrom, waitsFinished } from '../market/orders/handing-over';
import { countsIn, guestFor, isAgreed, type KeptOrder, listingOf } from '../market/orders/kept-order';
import { isUnsaid } from '../market/orders/kinds/order-waits';
import { credit, sumsBack } from '../market/orders/money-back';
import { tellGuest } from '../market/orders/order-notes';
import { accepted, orderOf } from '../market/orders/orders';
import { orderFor } from '../market/orders/whose-order';
import { sameSail, windOf } from '../market/trips/too-windy';
import { bookedParts } from '../plan/shared-trips/booked-parts';
import { withId } from '../store/lists';
import type { Town } from '../store/town';
import { shareOf } from './ledger/entries';
import { takenBack } from './ledger/ledger';
import { readsWork } from './reads-work';

/** What guests booked with a business, as its owner sees it. */
export const bookingRoutes: Routes = {
  'GET provider/orders': async (ask): Promise<BusinessOrder[]> => {
    const business = ownBusiness(ask, 'bookings');
    readsWork(ask, business);
    const { status, code } = ask.query;
    const taken = takenBack(ask.town, business);
    // Somebody may see the bookings without this right; then provider_amount and taken stay out of
    // the rows.
    const own = reaches(ask, business, 'own');
    const orders = ask.town.orders
      .filter(order => order.business === business.id)
      .sort((a, b) => b.made - a.made)
      .map(order => ({
        ...datesOf(ask.town, order),
        code: order.code,
        // A function, not a finished row: bookingOf looks up guest, wind, delivery and forecast,
        // which would be wasted on orders that are filtered out or lie on another page.
        shown: (): BusinessOrder => ({
          ...bookingOf(ask.town, order),
          ...(own && { provider_amount: shareOf(order), taken: taken.get(order.code) }),
        }),
      }));
    // These are complete already, so shown just hands back the part and both sorts can be treated
    // alike below.
    const parts = bookedParts(ask.town, business, own).map(part => ({ ...part, shown: () => part }));
    // A filter that was not given lets everything through; with both given, both must match.
    const asked = [...parts, ...orders].filter(
      one => (!status || one.status === status) && (!code || one.code === code),
    );
    const sorted = inOrder(asked, one => one);
    const rows: BusinessOrder[] = [];
    // The page is cut from the sorted whole, with the code of a row as its marker, and only the
    // rows on it are built.
    for await (const { shown } of inTurn(pageOf(ask, sorted, (one, before) => one.code === before)))
      rows.push(shown());
    return rows;
  },
  'POST orders/:code/ship': ask => {
    const { order, as } = orderFor(ask);
    if (as !== 'business') refuse(403, 'Only the business can send it');
    // Read before the status changes below. A parcel already sent may be reported again to correct
    // its tracking number.
    const isCorrected = isSent(order);
    if (!order.ship_to || !(isCorrected || isWithSeller(order)))
      refuse(409, 'This order cannot be changed like that now');
    if (order.left) refuse(409, `The guest still has ${money0(order.left)} to pay`);
    const carrier = text(ask.body, 'carrier');
    const tracking = text(ask.body, 'tracking') || refuse(400, 'Type the tracking number');
    // Sending an order that is only paid accepts it as well. This has to come before the status is
    // overwritten, or the test would never hold.
    if (order.status === 'paid') accepted(ask.town, order, Date.now());
    // A correction keeps the time of the first sending.
    const sent = isCorrected ? order.sent : Date.now();
    Object.assign(order, { status: 'on_the_way', carrier, tracking, sent });
    const title = isCorrected ? 'Your parcel has another tracking number' : 'Your parcel is on its way';
    // The carrier may be empty; then the guest reads the tracking number alone, with no blank
    // before it.
    tellGuest(ask.town, order, title, [carrier, tracking].filter(Boolean).join(' '));
    return orderOf(ask.town, order);
  },
  'POST orders/:code/ready': ask => {
    const { order, as } = orderFor(ask);
    if (as !== 'business') refuse(403, 'Only the business can say this');
    if (!isBeingMade(ask.town, order)) refuse(409, 'This order cannot be changed like that now');
    // An order can be in the making and still too fresh: readyFrom gives the earliest moment at
    // which it may be called ready.
    if (readyFrom(order) > Date.now()) refuse(409, 'It cannot be ready yet: it was ordered today');
    order.finished = Date.now();
    tellReady(ask.town, order);
  },
};

/** Its guest reads where and when it can be fetched, or that it is sent once the rest is paid. */
function tellReady(town: Town, order: KeptOrder): void {
  // Empty when nothing is left to pay, which also chooses the title for collecting further down.
  const rest = order.left ? money0(order.left) : '';
  // A parcel needs neither place nor opening hours, so its message ends here.
  if (order.ship_to) return tellGuest(town, order, 'It is ready: pay the rest, and it is sent', rest);
  const { hours, closed } = withId(town.businesses, order.business) ?? {};
  // The day on which the business opens next, which need not be today; the hours named to the
  // guest are those of that day.
  const day = townDay(0, opensNext({ hours, closed }, Date.now()));
  const open = hoursOn(hours, day);
  // Only an array holds times that can be named. Otherwise this is false, and no day is named
  // either.
  const when = Array.isArray(open) && joined(nice(day), open.join('–'));
  const title = rest ? 'It is ready: collect it and pay the rest' : 'It is ready: collect it';
  tellGuest(town, order, title, joined(listingOf(town, order)?.area, when, rest));
}

/**
 * Used for the light row and again for the full one, so the status that was filtered by is the
 * status that is shown. A last day is given only for a stay with a date, and wind only for an
 * order that was blown off.
 */
const datesOf = (
  town: Town,
  order: KeptOrder,
): Pick<BusinessOrder, 'status' | 'date_for' | 'last_day' | 'time' | 'wind'> => ({
  status: order.status,
  time: order.time,
  date_for: order.date_for ?? null,
  last_day: order.cat === 'stay' && order.date_for ? lastDay(order) : undefined,
  wind: order.blown_off ? windOf(town, order) : undefined,
});

function bookingOf(town: Town, order: KeptOrder): BusinessOrder {
  const { code, item, amount, custom, deposit, ship_to, kg } = order;
  const { client, facts, note } = guestFor(town, order);
  // Until this holds, the business sees neither what the guest wrote about themselves nor the
  // address for the parcel.
  const agreed = isAgreed(order);
  const { cat, delivers, food } = order;
  // Undefined when nobody among the people of the town has this id; the row then says by_phone.
  const guest = withId(town.people, order.person);
  const read = readByBusiness(town, order);
  // Counted only once the wind has an answer beyond 'asked'. The row shows it from 2 upwards: a
  // count of 1 is this order alone and is left out.
  const together = read.wind && read.wind !== 'asked' ? sameSail(town, order).length : 0;
  // Later keys win: read can replace what datesOf gave, and the keys written out below replace
  // both. Many end in || undefined so that false and 0 drop out of the JSON.
  const shown: BusinessOrder = {
    ...datesOf(town, order),
    ...read,
    code,
    item,
    counts: countsIn(town, order),
    amount: amount + credit(order),
    note,
    facts,
    custom,
    deposit,
    being_made: isBeingMade(town, order) || undefined,
    ready: waitsFinished(order) || undefined,
    unsaid: isUnsaid(order) || undefined,
    left: restOf(order) || undefined,
    cash: order.cash,
    cash_back: order.cash_back,
    picked_up: cat === 'shop' && !delivers && !ship_to ? true : undefined,
    brought: deliveryWith(town, order) && true,
    cooked: food && true,
    took: tookOf(town, ['order', order], 'seller'),
    lacks: (order.lacks && isWithSeller(order)) || undefined,
    together: together > 1 ? together : undefined,
    forecast: foreseen(boatsOf(town, 'order', order)),
    client: { ...client, about: (agreed && guest?.bio) || undefined },
    by_phone: guest ? undefined : true,
    ...sumsBack(order),
    due_back: order.due_back,
    ship_to: agreed && ship_to ? { ...ship_to, kg } : undefined,
    ship_fee: order.ship_fee || undefined,
    donation: order.donation,
    carrier: order.carrier ?? undefined,
    tracking: order.tracking ?? undefined,
  };
  return marked(shown, read);
}
