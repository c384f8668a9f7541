/*
 * Answers what guests and businesses ask about orders: booking, paying, changing, calling off,
 * receipts and points. A route first finds the order and whose side is asking, then refuses what
 * cannot be, and only then changes something. Everything is kept in the town that comes with the
 * request; nothing is kept here between two requests. What a guest reads is put together by
 * forGuest, which also marks it. When a page sends that mark back with a change, the order must
 * still read the same.
 */
import type { Quote } from '../../../src/market/delivery/types';
import type { Meeting, Order, OrderAnswer, Payment, PaymentState } from '../../../src/market/types';
import { orderFacts } from '../../../src/places/orders/booking-note';
import {
  isAsked,
  isBought,
  isOff,
  isOpen,
  isToPay,
  ORDER_STATES,
  restOf,
  unpaid,
} from '../../../src/places/orders/states';
import { money0 } from '../../../src/shell/text/money';
import { kenyan } from '../../../src/shell/text/phone';
import { admin, may } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { type Fields, flag, oneOf, text } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { foreseen } from '../../boats/foreseen';
import { canGiveBack } from '../../business/ledger/ledger';
import { boatsOf } from '../../concerned/kind';
import type { Concerned } from '../../concerned/people';
import { happened, isGuest } from '../../concerned/tell';
import { maySay, tookOf } from '../../concerned/took-place/proof';
import { say, takeBack } from '../../concerned/took-place/words';
import { reviewedBy } from '../../discover/comments/said';
import { serviceName } from '../../hire/states';
import { cameBy } from '../../me/club/invites';
import { pctOf } from '../../me/club/tiers';
import { recordOf } from '../../places/items';
import { onSale } from '../../places/on-sale';
import { liveItem } from '../../places/places';
import { lateBy } from '../../staff/planning/late-flights';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { isWatched } from '../../town/living/presence';
import { checkoutQuote, dropIn } from '../delivery/delivery';
import { broughtAt, deliveryWith, feesWithout } from '../delivery/kept-deliveries';
import { handoverIn } from '../errands/kept-errands';
import { goesAlong } from '../food/kitchens';
import { handoverOf, isUnanswered } from '../food/work';
import { ownGift } from '../gifts/kept-vouchers';
import { mayAskPhone } from '../paying/asked-phones';
import { closePayment, openPayment } from '../paying/kept-payments';
import { paymentOf } from '../paying/order-payments';
import { paidFor } from '../paying/paid-for';
import { promptState } from '../paying/prompts';
import { receiptBeside } from '../paying/receipts-beside';
import { missedDelivery, payBrought, payMissed, startPayment, withPackages } from '../paying/together';
import { needsFreight } from '../shipping/parcels';
import { splitOf } from '../split/kept-splits';
import { splitFor } from '../split/splits';
import { fewerCome } from '../trips/too-few';
import { moved, movesTo, saysWindy, windyRefund } from '../trips/too-windy';
import { readByBusiness, readByGuest } from './as-read';
import type { Hanging } from './changes';
import { ended, OFF } from './ending';
import { waitsFinished, whyNotDone } from './handing-over';
import { guestOf, isUnsure, type KeptOrder, keptUntil, leavesFrom, sellerOf, wasHad } from './kept-order';
import { isOverdue, orderWaits, takenBack } from './kinds/order-waits';
import { unsureOf } from './lacking';
import { moveBoat, movesBy } from './leaning/late-boat';
import { hangingOn } from './leaning/leans';
import { chooseUntil } from './leaning/losses';
import { whereOf } from './leaning/where-routes';
import { meetingOf } from './meeting';
import { comesBack, credit, creditOf, ownBack, sumsBack, wentBack, wishedBack } from './money-back';
import { hold, newOrder } from './new-order';
import { linkByKey, tellBooker } from './order-notes';
import { accepted, carried, lostPlace, MOVES, orderOf } from './orders';
import { beingPaid, wishSent } from './own-unpaid';
import { pointsOf } from './points';
import { mustGiveBack, orderFor, ownOrder, ownOrders } from './whose-order';

/** Orders and their payments. */
export const orderRoutes: Routes = {
  'GET orders': ask => myOrders(ask),
  'GET me/orders': ask => ({ orders: myOrders(ask) }),
  'POST orders': (ask): OrderAnswer => {
    const person = signedIn(ask);
    // A wish to reserve wins over a wish to pay: with both flags set, no payment is started and no
    // phone is needed.
    const payNow = flag(ask.body, 'pay_now') && !flag(ask.body, 'reserve');
    // The number is settled before anything is booked, so a bad one is refused without leaving an
    // order behind.
    const phone = payNow ? phoneIn(ask.body, person.phone) : '';
    if (payNow) mayAskPhone(ask.town, { person: person.id, phone });
    cameBy(ask.town, person, text(ask.body, 'ref'));
    const wish = wishSent(ask.body);
    // A page that sends no to_pay is held to the sum it has shown.
    const { shown, to_pay = shown } = ask.body;
    // Sending the same wish again takes up the unpaid order instead of booking twice, as long as
    // the sum agrees: one of 4000 is not taken up for a to_pay of 4500, and a new one is made.
    // Where no sum was sent, the amount is compared with itself and the first one found will do.
    const order =
      beingPaid(ask.town, person.id, wish).find(({ amount }) => amount === (to_pay ?? amount)) ??
      Object.assign(newOrder(ask, person), { wish });
    // That was compared before it was booked.
    const agreed = { ...ask, body: { shown: order.amount } };
    // An order that its business must agree to first is not awaiting payment yet, so even with
    // pay_now the answer holds the order and null for its payment.
    const payment = payNow && order.status === 'awaiting_payment' && startPayment(agreed, [order], { phone });
    return { order: forGuest(ask, order), payment: payment ? paymentOf(payment) : null };
  },
  'GET orders/:code': ask => seenBy(ask, orderFor(ask)),
  'POST orders/:code/pay': (ask): Payment => {
    const order = ownOrder(ask);
    // The number sent now comes first, then the one the order was booked with, then the one of the
    // account.
    const phone = phoneIn(ask.body, order.phone, signedIn(ask).phone);
    const missed = missedDelivery(ask.town, order);
    // An order whose delivery was missed is paid together with that delivery, by another road than
    // a plain one.
    const payment = missed
      ? payMissed(ask, [order], missed, { phone })
      : startPayment(ask, [order], { phone });
    // The order is read after the payment has started, so that the page sees what has changed by
    // it.
    return { ...paymentOf(payment), order: forGuest(ask, order) };
  },
  'POST orders/:code/card': (ask): Payment => {
    if (!ask.town.health.card) refuse(409, 'Cards are not taken here yet — pay with M-Pesa');
    const payment = startPayment(ask, [ownOrder(ask)], { page: 'card' });
    return { ...paymentOf(payment), redirect_url: `${ask.base}/card/${payment.secret}` };
  },
  'POST orders/:code/check': (ask): { status: Order['status']; message: string } => {
    const { code, status, message } = ownOrder(ask);
    // One order may have been tried several times, and one payment may cover several orders: the
    // last payment that names this code counts. Its message is used only where the order has none
    // itself.
    const last = ask.town.payments.findLast(({ orders }) => orders.includes(code));
    return { status, message: message || last?.message || '' };
  },
  'POST orders/:code/status': ask => {
    // Either side may ask for a new status here. The checks run from the general to the
    // particular, and the order is changed only after them.
    const { order, as } = orderFor(ask);
    const status = oneOf(ask.body, 'status', ORDER_STATES);
    if (order.food && as === 'business') refuse(409, 'Food moves in My kitchen, from stage to stage');
    // It has ended while somebody looked at it.
    if (isOff(order) && order.message) refuse(409, order.message);
    // This comes before the moves are looked up, so that somebody with an old page hears that it
    // has changed, not merely that the move is impossible.
    mustBeAsRead(ask, order, as);
    // What has waited too long is taken back by its own road, past the table of moves and the
    // usual sums of a cancellation.
    if (as === 'guest' && status === 'cancelled' && isOverdue(ask.town, order)) {
      takenBack(ask.town, order);
      return forGuest(ask, order);
    }
    // A status that this side has no move for is refused with 403; one that it has, but not from
    // where the order stands now, with 409.
    if (!MOVES[as][status]?.(order))
      refuse(MOVES[as][status] ? 409 : 403, 'This order cannot be changed like that now');
    if (status === 'awaiting_payment' && needsFreight(order)) refuse(409, 'The freight is not quoted yet');
    if (status === 'cancelled') {
      // Must come before the payment is closed: it refuses where the balance does not cover the
      // sum, and then nothing may have changed yet.
      if (as === 'business' && !isToPay(order)) givesOwnBack(ask, order);
      closePayment(ask.town, order.code, 'The order was cancelled');
      cancel(ask, order, as);
    } else if (status === 'awaiting_payment' || order.status === 'paid')
      accepted(ask.town, order, Date.now());
    else {
      // Holds the reason why it cannot be called done, or false for another status.
      const why = status === 'completed' && whyNotDone(ask.town, order);
      if (why) refuse(409, why);
      // Calling it done is also the seller's word that the guest had it. Each other move that
      // comes this way takes such a word back.
      if (status === 'completed') say(ask.town, ['order', order], 'had', 'seller');
      else takeBack(ask.town, 'order', order.code);
      carried(order, status);
      // It was called done by mistake, and may be over all the same.
      if (status === 'confirmed')
        happened(ask.town, ['order', order], 'confirmed', { guests: 'It is not marked as done any more' });
    }
    return seenBy(ask, { order, as });
  },
  'POST orders/:code/reserve': ask => {
    const order = ownOrder(ask);
    // The time to pay is read from the order only after hold has run.
    hold(ask.town, order);
    return { pay_by: order.pay_by };
  },
  /** The flight is late: what was booked for it waits as long. */
  'POST orders/:code/time': (ask): Order => {
    const order = ownOrder(ask);
    moveBoat(ask, order);
    return forGuest(ask, order);
  },
  'POST orders/:code/weather': ask => {
    const order = ownOrder(ask);
    // Only these two answers are taken, so what is not a move is a refund.
    const moves = oneOf(ask.body, 'action', ['move', 'refund']) === 'move';
    return { message: moves ? moved(ask, order) : windyRefund(ask, order) };
  },
  'POST orders/:code/windy': ask => {
    const { order, as } = orderFor(ask);
    if (as !== 'business') refuse(403, 'Only the business can say this');
    // Both checks come before the word about the wind, so a refusal here leaves the order as it
    // was.
    mustGiveBack(ask, order);
    mustBeAsRead(ask, order, as);
    saysWindy(ask, order, Boolean(ask.body.off));
  },
  'GET orders/:code/meeter': (ask): Meeting => {
    const order = ownOrder(ask);
    // The seller may be gone from the town: then the name is empty and the phone is missing. An
    // empty phone gives way to the WhatsApp number.
    const { name = '', phone, whatsapp } = sellerOf(ask.town, order) ?? {};
    return { ...meetingOf(order), business: { name, phone: phone || whatsapp }, share: sharedBy(ask, order) };
  },
  'GET me/receipt/:code': ask => {
    // The code may be that of a receipt kept beside the orders, so this is asked before an order
    // is looked for.
    const beside = receiptBeside(ask.town, signedIn(ask), ask.params.code!);
    if (beside) return beside;
    const order = ownOrder(ask);
    const { item, date_for, qty, amount, receipt, code, status } = order;
    const business = sellerOf(ask.town, order)?.name ?? '';
    return {
      title: item.title,
      business,
      guest: guestOf(ask.town, order).name || undefined,
      date: date_for,
      qty,
      amount,
      mpesa: receipt,
      code,
      status,
      ...paidFor(ask.town, order),
      ...ownBack(ask.town, order),
      left: restOf(order) || undefined,
      cash: order.cash,
      cash_back: order.cash_back,
      where: whereOf(ask.town, order),
    };
  },

  'GET payments/:code': (ask): PaymentState => {
    // The code may belong to a prompt, which answers for itself. Otherwise it must be a payment of
    // whoever asks: somebody else's gets the same 404 as one that does not exist.
    const asked = promptState(ask);
    if (asked) return asked;
    const { id } = signedIn(ask);
    const payment = ask.town.payments.find(one => one.code === ask.params.code && one.person === id);
    const { status, message } = payment ?? refuse(404, 'There is no such payment');
    return { status, message };
  },
  'POST cart/pay': (ask): Payment => {
    const phone = phoneIn(ask.body, signedIn(ask).phone);
    // All the orders in the cart go into one payment.
    return paymentOf(startPayment(ask, ownOrders(ask, 'codes'), { phone }));
  },
  'POST shop/quote': ({ town, body }): Quote => {
    const { items } = body;
    // Between 1 and 100 items, checked before each is looked up.
    if (!Array.isArray(items) || !items.length || items.length > 100)
      refuse(400, 'Tick what should be brought');
    return checkoutQuote(
      town,
      items.map(id => liveItem(town, id)),
      dropIn(body),
    );
  },
  'POST shop/pay': (ask): Payment => {
    const phone = phoneIn(ask.body, signedIn(ask).phone);
    const orders = ownOrders(ask, 'codes');
    const brought = ownOrders(ask, 'deliver');
    // What is to be brought must be among what is paid, and of a kind that is brought: with A and
    // B to pay, a wish to have C delivered is refused.
    if (brought.some(order => !isBrought(order) || !orders.includes(order)))
      refuse(400, 'Only shopping that is paid with it can be brought');
    return paymentOf(payBrought(ask, orders, brought, dropIn(ask.body), { phone }));
  },

  'GET me/points': ask => {
    const { id } = signedIn(ask);
    // The filter makes a new list, so turning it round leaves the town's own log in its order.
    const log = ask.town.points.filter(({ person }) => person === id).reverse();
    return {
      balance: pointsOf(ask.town, id),
      pct: pctOf(ask.town, id),
      log: log.map(({ person: _, ...entry }) => entry),
    };
  },
};

/** Nobody answers or cancels what the other side has changed, or paid, since they read it. */
function mustBeAsRead(ask: Ask, order: KeptOrder, as: 'guest' | 'business'): void {
  // Without a mark there is nothing to compare, and the change goes on.
  if (!ask.body.mark) return;
  // Reads the order afresh in the way this side has read it, so a difference from the mark means a
  // change since then. A guest's reading goes through forGuest, as it did for the page.
  const read = as === 'guest' ? readByGuest(forGuest(ask, order)) : readByBusiness(ask.town, order);
  stillAs(ask.body, {}, read, 'It has changed since you looked at it');
}

/** A business that was paid for it already gives it back out of its own balance; the rest is for the town's team. */
function givesOwnBack(ask: Ask, order: KeptOrder): void {
  mustGiveBack(ask, order);
  // The town's own team is not held to the balance of the business.
  if (!may(ask, admin) && !canGiveBack(ask.town, order.code, order.business))
    refuse(409, 'You were paid for this already, and your balance does not cover it: write to our team');
}

/** The guest takes it back; or the business does, which gives everything back, or its part at the guest's wish. */
function cancel({ town, body }: Ask, order: KeptOrder, as: 'guest' | 'business'): void {
  // Kept before anything ends: the order changes below, and later steps still ask how it stood.
  const wasToPay = isToPay(order);
  // A share in percent. Where nothing was due yet it is simply 100.
  const wished = wasToPay ? 100 : wishedBack(order);
  // The business has let its guest down in two cases: the guest leaves while something is lacking,
  // or the business calls off what is past its time to pay without going by the rule.
  if (as === 'guest' ? order.lacks : !wasToPay && !flag(body, 'by_rule')) order.let_down = true;
  if (as === 'guest') {
    // An order that is unsure is ended without a share, as the guest's own rule does not count
    // there.
    ended(town, order, Date.now(), null, isUnsure(order) ? undefined : wished);
    // A business knows only of what was paid or reserved.
    const money = wentBack(order);
    // The booker hears of it only when money went back, the other guests in any case, and the
    // business only if the order was past its time to pay or was held with a time to pay by.
    const hears = (one: Concerned): boolean =>
      one.person === order.person
        ? one.as === 'pays' && money !== ''
        : isGuest(one) || !wasToPay || Boolean(order.pay_by);
    const own = { title: 'Cancelled', money };
    const says = { guests: own, comes: OFF, follows: OFF, sellers: 'The guest has cancelled' };
    happened(town, ['order', order], 'off by guest', says, one => hears(one) || 'knows');
    // An order that nobody had paid for leaves the number of those who come as it was.
    if (!wasToPay) fewerCome(town, order);
    return;
  }
  // Without by_rule the business ends it at once, and the rest below is not reached.
  if (!flag(body, 'by_rule')) return ended(town, order, Date.now(), 'The business cancelled it');
  // Where the seller may say that the guest did not come, by_rule means just that.
  if (maySay(town, ['order', order], 'seller').includes('absent'))
    return say(town, ['order', order], 'absent', 'seller');
  // That its guest does not want it any more, only its guest says.
  if (!wished) return refuse(409, 'Only the guest can say this: give everything back, or let it stand');
  // The order is not ended here. The booker is told what would come back and decides.
  const more = money0(comesBack(town, order, wished).back);
  tellBooker(town, order, 'Do you wish to cancel it? Only you can say so', more);
}

/** Shopping, and food that does not go along on a trip. */
const isBrought = ({ cat, food }: KeptOrder): boolean =>
  cat === 'shop' || (food !== undefined && !goesAlong(food));

/** Why an order that waits for its money cannot be paid, nor what is paid with it; empty while it can. */
function whyGone(town: Town, order: KeptOrder): string {
  // What was asked for is still answered: then its money goes back.
  if (!unpaid(order) || openPayment(town, order.code)) return '';
  // One moment for the whole round, so that all orders are judged by the same time.
  const at = Date.now();
  // The order fails with whatever is paid along with it. The first one that is lost gives the
  // reason, with its title in front when it is not the order that was asked about.
  for (const one of withPackages(town, [order])) {
    const lost = lostPlace(town, one, at);
    if (lost) return one === order ? lost : `${one.item.title}: ${lost}`;
  }
  return '';
}

/** Whoever has booked it still has to find it, though nobody else can book it by now. */
function offSaleFor(town: Town, order: KeptOrder): Order['off_sale'] {
  // An item that is no longer in the list gives nothing, like one that is still on sale.
  const item = withId(town.items, order.item.id);
  return item && !isOff(order) && !wasHad(order) && !onSale(town, item) ? recordOf(town, item) : undefined;
}

/** What is said at the door; nothing once nobody comes there any more. */
function handoverFor(town: Town, order: KeptOrder): Order['handover'] {
  if (isOff(order) || order.food?.stage === 'declined') return undefined;
  const coming = order.delivers ? deliveryWith(town, order) : undefined;
  // A delivery comes first with its own code, then the handover of the food, then that of an
  // errand.
  return coming
    ? { code: coming.drop_code, at: coming.when_at, to: coming.drop.text }
    : (handoverOf(order) ?? handoverIn(town, order));
}

/**
 * Adds the fees that go back along with these orders: 1000 with fees of 150 and 100 makes 1250.
 */
const withFees = (town: Town, back: number, ...orders: KeptOrder[]): number =>
  feesWithout(town, ...orders).reduce((sum, { fee }) => sum + fee, back);

/** Food ends with its trip, and is given back whole. */
function foodOff(town: Town, food: readonly KeptOrder[]): Order['food_with'] {
  if (!food.length) return undefined;
  // An order without the number counts as 0, so one gap does not spoil the sum.
  const sumOf = (part: (order: KeptOrder) => number | undefined): number =>
    food.reduce((sum, one) => sum + (part(one) ?? 0), 0);
  // The fees are asked for once, for all the food together, and not order by order.
  return {
    titles: food.map(({ item }) => item.title),
    comes_back: withFees(
      town,
      sumOf(one => comesBack(town, one).back),
      ...food,
    ),
    credit_back: { points: sumOf(({ points }) => points), gifted: sumOf(one => ownGift(town, one)) },
  };
}

/** What its guest has still booked without it. */
function stayBooked(town: Town, hanging: readonly Hanging[]): Pick<Order, 'only_with' | 'hired_with'> {
  // An entry may hold orders, a hire or both. Empty lists become undefined, so that the page gets
  // no empty heading.
  const codes = hanging.flatMap(({ orders }) => orders.map(({ code }) => code));
  const hired = hanging.flatMap(({ hire }) => (hire ? serviceName(town, hire) : []));
  return { only_with: codes.length ? codes : undefined, hired_with: hired.length ? hired : undefined };
}

/** An order as its guest sees it: with the friends who pay it too, and with who brings it. */
export function forGuest({ town, base }: Ask, order: KeptOrder): Order {
  const split = splitOf(town, order);
  const missed = missedDelivery(town, order);
  // What its seller has let down ends by no rule.
  const late = isOverdue(town, order);
  // With either of these, the sum that comes back is worked out without a share. What is overdue
  // shows 100 percent all the same.
  const letDown = late || isUnsure(order);
  const back = late ? 100 : wishedBack(order);
  const why = whyGone(town, order);
  const cancelled = comesBack(town, order, letDown ? undefined : back);
  const chooses = chooseUntil(order);
  // What a friend has booked to go along with it they are asked about themselves.
  const isOwn = ({ orders: [one], hire }: Hanging): boolean => (one ?? hire)?.person === order.person;
  // What is over has nothing hanging on it any more.
  const hanging = isOpen(order) ? hangingOn(town, order).filter(isOwn) : [];
  // What hangs on the order falls into three groups: what ends with it, what loses its place, and
  // what simply stays. The page tells them apart.
  const ending = hanging.flatMap(({ orders, ends_too }) => (ends_too ? orders : []));
  const placeless = hanging.filter(({ asks_where }) => asks_where);
  const isNamed = (one: KeptOrder): boolean => placeless.some(({ orders }) => orders.includes(one));
  // An order may turn up in two entries, one of them asking for a new place. It is told there and
  // left out here, so the guest reads of it once.
  const staying = hanging.filter(
    ({ orders, ends_too, asks_where }) => !ends_too && !asks_where && !orders.some(isNamed),
  );
  // Later fields win over earlier ones: the reason why it is gone must follow orderOf, or the
  // order's own message would stand in its place.
  const shown: Order = {
    ...orderOf(town, order),
    ...(why && { gone: true, message: why }),
    ...unsureOf(order),
    forecast: foreseen(boatsOf(town, 'order', order)),
    moves_to: movesTo(town, order),
    ...(missed && { together: missed.orders.map(({ code }) => code), brings: missed.fee }),
    paid_with: paidFor(town, order).paid.find(({ delivery }) => delivery),
    split: split && splitFor(town, split, base),
    ...sumsBack(order, order.fee_back),
    ...stayBooked(town, staying),
    placeless: placeless.length ? stayBooked(town, placeless) : undefined,
    food_with: foodOff(town, ending),
    part_off: chooses ? { why: order.losses!.at(-1)!.why, until: chooses } : undefined,
    comes_back: back ? withFees(town, cancelled.back, order) : undefined,
    credit_back:
      credit(order) && (back || isToPay(order))
        ? creditOf({ ...order, gifted: ownGift(town, order) }, cancelled.pct)
        : undefined,
    in_parts: order.deposit === false || undefined,
    handover: handoverFor(town, order),
    brought: broughtAt(town, order),
    pay_until: unpaid(order) ? keptUntil(order) : undefined,
    answer_by: isAsked(order) ? orderWaits(town, order)?.until : undefined,
    where: whereOf(town, order),
    ready: waitsFinished(order)
      ? { hours: withId(town.businesses, order.business)?.hours || undefined }
      : undefined,
    watched: order.status === 'on_the_way' && isWatched(town, order),
    moves: movesBy(town, order),
    flight_late: lateBy(
      town,
      order.person,
      (order.planned ?? order.date_for ?? '').slice(0, 10),
      orderFacts(order).flight,
    ),
    off_sale: offSaleFor(town, order),
    leaves_from: leavesFrom(town, order),
    took: tookOf(town, ['order', order], 'guest'),
    unanswered: isUnanswered(town, order),
    share: sharedBy({ base }, order),
  };
  // The mark is made last, from the finished answer, since mustBeAsRead builds the same answer
  // again to compare. A field that changes what readByGuest gives also changes which old pages are
  // refused.
  return marked(shown, readByGuest(shown));
}

/**
 * The business gets the order without what forGuest adds for its guest.
 */
const seenBy = (ask: Ask, { order, as }: ReturnType<typeof orderFor>): Order =>
  as === 'guest' ? forGuest(ask, order) : orderOf(ask.town, order);

/** Nobody comes along to what is not paid, or was called off. */
const sharedBy = ({ base }: Pick<Ask, 'base'>, order: KeptOrder): string | undefined =>
  order.key && isBought(order) ? `${base}/app/${linkByKey(order)}` : undefined;

/**
 * The last order in the town's list comes first. What was said about each is added after the mark,
 * so a new review does not make a page out of date.
 */
const myOrders = (ask: Ask): Order[] => {
  const { id } = signedIn(ask);
  // Asked once for the person, then used for each order.
  const reviewed = reviewedBy(ask.town, id);
  return ask.town.orders
    .filter(({ person }) => person === id)
    .map(order => ({ ...forGuest(ask, order), reviewed: reviewed(order) }))
    .reverse();
};

/** The number to ask for the money: the one that was sent, else the first good one of those known. */
function phoneIn(body: Fields, ...known: string[]): string {
  // A number that was sent but is no good is refused; it does not fall back on a known one, or the
  // request for money would go to a phone that the guest did not choose.
  const sent = text(body, 'phone');
  const number = sent ? kenyan(sent) : known.map(kenyan).find(Boolean);
  return number || refuse(400, 'Add a Kenyan phone number for M-Pesa');
}
