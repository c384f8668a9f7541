/*
 * Lets a business ask for money in a chat and the guest pay it there. The request and its order
 * are kept apart, joined by the order's code, and whether it is open, paid or cancelled is worked
 * out from both on each reading. Who may do what follows from the asker's side in the chat, so
 * every route goes through the chat first.
 */
import type { PayRequest } from '../../../src/market/pay-requests/types';
import type { Payment } from '../../../src/market/types';
import { isBought, isOff, unpaid } from '../../../src/places/orders/states';
import { money0 } from '../../../src/shell/text/money';
import { kenyan } from '../../../src/shell/text/phone';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { reference } from '../../asking/codes';
import { text, typedWhole } from '../../asking/fields';
import { chatFor, type Side, write } from '../../community/chat/chats';
import { answeredByHand } from '../../server/practice-answers';
import type { Town } from '../../store/town';
import { ended } from '../orders/ending';
import { addUnlisted, type KeptOrder } from '../orders/kept-order';
import { newOrder } from '../orders/new-order';
import { closePayment } from '../paying/kept-payments';
import { paymentOf } from '../paying/order-payments';
import { startPayment } from '../paying/together';

declare module '../../store/town' {
  interface Town {
    /**
     * Absent until the first request is made, so readers have to allow for that.
     */
    pay_requests?: KeptPayRequest[];
  }
}

/**
 * A business asks its guest for an amount in their chat. From the first try to pay on it is an order like any other, so
 * its money counts once.
 */
interface KeptPayRequest {
  /**
   * Also the `:code` in the paths and what the chat message points to.
   */
  id: string;
  chat: number;
  /** The guest. */
  person: number;
  title: string;
  amount: number;
  /** The code of its order. */
  order?: string;
  /**
   * Not the whole answer: an order that has ended makes the request cancelled without this, and a
   * paid one outweighs it.
   */
  cancelled?: true;
}

export const payRequestRoutes: Routes = {
  'POST chats/:id/payreq': (ask): PayRequest => {
    const { town, body } = ask;
    const { chat, sides } = chatFor(ask);
    if (sides.own !== 'business') refuse(403, 'Only the business can ask for a payment');
    const title = text(body, 'title') || refuse(400, 'Write what the payment is for');
    // Whole amounts from 1 to 1,000,000.
    const amount = typedWhole(body, 'amount', 1, 1_000_000);
    const request = { id: reference('PR', 8), chat: chat.id, person: chat.person, title, amount };
    town.pay_requests = [...(town.pay_requests ?? []), request];
    answeredByHand(chat);
    // The message carries the id of the request, which is already kept by now, so it can be looked
    // up from the chat.
    write(town, chat, { by: 'business', body: `${title} · ${money0(amount)}`, pays: request.id });
    return answerTo(ask, request, sides.own);
  },
  'GET payreq/:code': (ask): PayRequest => {
    const { request, side } = requestFor(ask);
    return answerTo(ask, request, side);
  },
  'POST payreq/:code/pay': (ask): Payment => {
    const { request, side } = requestFor(ask);
    if (side !== 'guest') refuse(403, 'Only the guest can pay this');
    const status = statusOf(ask.town, request);
    if (status !== 'open') refuse(409, status === 'paid' ? 'This is paid already' : 'This was cancelled');
    // Checked before anything is booked, so a wrong number leaves no order behind.
    const phone = kenyan(text(ask.body, 'phone')) || refuse(400, 'Add a Kenyan phone number for M-Pesa');
    // A second try after a failed payment takes the order of the first. Booking anew each time
    // would count the same request twice.
    return paymentOf(startPayment(ask, [orderOf(ask.town, request) ?? booked(ask, request)], { phone }));
  },
  'POST payreq/:code/cancel': ask => {
    const { request, side } = requestFor(ask);
    const { town } = ask;
    if (side !== 'business') refuse(403, 'Only the business can cancel this');
    if (statusOf(town, request) === 'paid') refuse(409, 'This is paid already');
    request.cancelled = true;
    const order = orderOf(town, request);
    // Without an order nobody has tried to pay, and the flag above is enough. Otherwise an unpaid
    // order has to be ended too, along with its payment.
    if (!order || !unpaid(order)) return;
    closePayment(town, order.code, 'The business cancelled it');
    ended(town, order, Date.now(), 'The business cancelled it');
  },
};

/** Its chat's two sides see it. */
function requestFor(ask: Ask): { request: KeptPayRequest; side: Side } {
  const request = ask.town.pay_requests?.find(({ id }) => id === ask.params.code);
  if (!request) return refuse(404, 'There is no such request');
  // The side is looked up in the request's own chat, so knowing a code does not by itself decide
  // what somebody may do.
  return { request, side: chatFor(ask, request.chat).sides.own };
}

/**
 * Before the first try to pay, `order` is undefined and matches no code, so nothing is found.
 */
const orderOf = (town: Town, { order }: KeptPayRequest): KeptOrder | undefined =>
  town.orders.find(({ code }) => code === order);

function statusOf(town: Town, request: KeptPayRequest): PayRequest['status'] {
  const order = orderOf(town, request);
  // Money comes first: a request that is marked as cancelled but whose order is bought still reads
  // as paid.
  if (order && isBought(order)) return 'paid';
  return request.cancelled || (order && isOff(order)) ? 'cancelled' : 'open';
}

const answerTo = ({ town }: Ask, request: KeptPayRequest, side: Side): PayRequest => {
  const { id, title, amount } = request;
  return { id, title, amount, status: statusOf(town, request), mine: side === 'guest' };
};

/** Enters what the guest is asked for into the books. */
function booked(ask: Ask, request: KeptPayRequest): KeptOrder {
  const { town } = ask;
  const { title, amount: price } = request;
  const { business } = chatFor(ask, request.chat).chat;
  // An order needs a listing, so an unlisted one is made with the title and amount of the request,
  // under the business of the chat.
  const item = addUnlisted(town, { business, title, price, cat: 'service' });
  // The request's body holds a phone number, not a wish, so it is replaced by a quantity of one.
  const order = newOrder({ ...ask, body: { qty: 1 } }, signedIn(ask), item);
  // This link lets later tries find the order, and from here on its state counts towards the
  // status of the request.
  request.order = order.code;
  return order;
}
