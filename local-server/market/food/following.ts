/*
 * Lets guests, kitchens, captains and runners follow a food order, move it through its stages and
 * add to it. What somebody may see or do comes from the roles that foodFor or askedFor finds, and
 * the first role decides how the order is shown. Adding goes in two steps: a suggestion is kept in
 * town.food_asks with the status asked, and only the guest of the order can answer it. A yes runs
 * through approved, which makes a separate order and starts its payment, so the first order keeps
 * its own amount. The stage is checked both when something is suggested and when it is approved,
 * because the food may leave in between.
 */
import { V346_STAGE } from '../../../src/market/food/stages';
import type { FoodAsk, FoodOrder, FoodStage, KitchenInfo } from '../../../src/market/food/types';
import type { OrderAnswer } from '../../../src/market/types';
import { MOST_PIECES } from '../../../src/places/limits';
import { orderFacts } from '../../../src/places/orders/booking-note';
import { isUnderWay } from '../../../src/places/orders/states';
import { kenyan } from '../../../src/shell/text/phone';
import { joined } from '../../../src/shell/text/text';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf, text, whole } from '../../asking/fields';
import { tookOf } from '../../concerned/took-place/proof';
import { ownUpload } from '../../media/uploads';
import { liveItem } from '../../places/places';
import { withId } from '../../store/lists';
import { nextId, type Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';
import { isMissing, isOverdue } from '../orders/kinds/order-waits';
import { newOrder } from '../orders/new-order';
import { tellBooker, tellBusiness } from '../orders/order-notes';
import { orderOf } from '../orders/orders';
import { paymentOf } from '../paying/order-payments';
import { startPayment } from '../paying/together';
import { kitchenInfo, kitchenOf, limitsOf } from './kitchens';
import { staffWith } from './staff';
import { foodHandedOn, moveBy } from './stages';
import { asksOn, costOfAsk, foodFor, foodOf, isWork, type KeptAsk, rolesIn } from './work';

/** A kitchen's order on its way, for everybody who has to do with it. */
export const foodRoutes: Routes = {
  'GET food/kitchens': ({ town }): KitchenInfo[] =>
    town.businesses.flatMap(business => {
      // False for a business that is not live, and empty for one without limits; both drop out of
      // the list through the empty array below.
      const limits = business.status === 'live' && limitsOf(town, business);
      return limits ? kitchenInfo(town, { ...business, limits }) : [];
    }),
  'GET food/mine': (ask): FoodOrder[] => {
    const { id } = signedIn(ask);
    return ask.town.orders
      .filter(({ person }) => person === id)
      .filter(isWork)
      .map(order => foodOf(ask.town, order, 'guest'))
      .reverse();
  },
  'GET food/:code': (ask): FoodOrder => {
    const { order, roles } = foodFor(ask);
    const kitchen = ask.town.businesses.find(({ id }) => id === order.business)!;
    const side = roles[0] === 'guest' ? 'guest' : 'seller';
    // Undefined instead of false, so that the field is set only when it says something.
    const left = isMissing(ask.town, order) || undefined;
    // Worked out for the guest alone: the selling side gets no late part, and so no number to
    // call. Spreading a false value below adds nothing.
    const late = side === 'guest' && (left || isOverdue(ask.town, order));
    return {
      ...foodOf(ask.town, order, roles[0]!),
      ...(late && { late: { phone: kitchen.phone || kitchen.whatsapp, left } }),
      took: tookOf(ask.town, ['order', order], side),
    };
  },
  'GET trip-food/:code': (ask): { asks: FoodAsk[] } => ({ asks: asksOn(ask.town, askedFor(ask).order.code) }),
  'POST food/:code/stage': (ask): FoodOrder => {
    const { order, roles } = foodFor(ask);
    const { photo } = ask.body;
    // The photo and the stage are checked while the arguments are put together, so a refusal there
    // leaves the order where it was.
    moveBy(ask.town, order, roles, oneOf(ask.body, 'to', STAGES), {
      photo: photo ? ownUpload(ask, photo, 'photo') : '',
      note: text(ask.body, 'note'),
      code: text(ask.body, 'code'),
    });
    return foodOf(ask.town, order, roles[0]!);
  },
  /** Its runner cannot go on: the team finds the next one. */
  'POST food/:code/cannot': ask => {
    const { order } = foodFor(ask);
    // The order names its runner by staff id, not by person id. The check for an empty runner is
    // needed: somebody who is no staff would otherwise equal an order that has no runner yet.
    const runner = staffWith(ask.town, signedIn(ask))?.id;
    if (!runner || order.food.runner !== runner || !isUnderWay(order))
      refuse(404, 'You do not carry this any more');
    foodHandedOn(ask.town, order);
  },
  'POST food/:code/asks': (ask): { id: number } => {
    const { order, roles } = askedFor(ask);
    const item = liveItem(ask.town, ask.body.item_id);
    const kitchen = kitchenOf(ask.town, item) ?? refuse(409, 'No kitchen cooks this');
    // An order for food takes additions from its own kitchen only. A trip has no food part, so any
    // kitchen will do for it.
    if (order.food && order.business !== kitchen.id) refuse(409, 'This comes from another kitchen');
    if (order.food && GONE.includes(order.food.stage)) refuse(409, 'This order is over — make a new one');
    // On a trip, captain wins over whatever role comes first, since it decides the wording of the
    // note and who hears the answer. On a food order the first role counts.
    const by = roles.includes('captain') && !order.food ? 'captain' : roles[0]!;
    // Only the guest's own account can approve, so without one the suggestion would stay open for
    // good. A guest who asks for something needs no such check.
    if (by !== 'guest' && !withId(ask.town.people, order.person))
      refuse(409, 'This guest has no account, so they cannot approve it here: call them');
    const qty = whole(ask.body, 'qty', 1, MOST_PIECES);
    const wish = { order: order.code, item: item.id, qty };
    const kept: KeptAsk = {
      ...wish,
      id: nextId(ask.town),
      title: item.title,
      amount: costOfAsk(ask.town, wish)!,
      by,
      status: 'asked',
      note: text(ask.body, 'note'),
    };
    ask.town.food_asks = [...(ask.town.food_asks ?? []), kept];
    // A guest is not told of their own wish.
    if (by !== 'guest') tellOfAsk(ask, order, kept);
    return { id: kept.id };
  },
  'POST food/asks/:id': (ask): Partial<OrderAnswer> => {
    const { id: person } = signedIn(ask);
    const kept = ask.town.food_asks?.find(({ id }) => id === Number(ask.params.id));
    const order = ask.town.orders.find(({ code }) => code === kept?.order);
    // The same answer for a number that does not exist and for a suggestion to another guest, so
    // nobody learns which of them it was.
    if (!kept || order?.person !== person) return refuse(404, 'There is no such suggestion');
    // One answer for each suggestion; a second yes would make and charge a second order.
    if (kept.status !== 'asked') refuse(409, 'You have answered this already');
    if (oneOf(ask.body, 'action', ['approve', 'decline']) === 'approve') return approved(ask, kept, order);
    kept.status = 'declined';
    tellAsker(ask.town, order, kept, 'Your guest does not want this');
    return {};
  },
};

/** Nothing can be added any more. */
const GONE: FoodStage[] = ['onway', 'delivered', 'declined'];

/**
 * Declined is added by hand, as it comes on top of the stages in the list.
 */
const STAGES = [...V346_STAGE.map(([key]) => key), 'declined' as const];

/** The food or the trip to which something may be added, by whom. */
function askedFor(ask: Ask): { order: KeptOrder; roles: ReturnType<typeof rolesIn> } {
  // Comes first, so that somebody without an account is told to sign in before any order is looked
  // up.
  signedIn(ask);
  const order = ask.town.orders.find(({ code }) => code === ask.params.code);
  const roles = order ? rolesIn(ask, order) : [];
  // A trip passes without a food part, but an order that has one must also count as work. Somebody
  // with no role gets the same 404 as for an unknown code.
  if (!order || !roles.length || (order.food && !isWork(order))) refuse(404, 'There is no such order');
  return { order, roles };
}

const whichAsk = ({ qty, title, note }: KeptAsk): string => joined(`${qty} × ${title}`, note);

/** The business that has suggested it hears what its guest says. */
function tellAsker(town: Town, order: KeptOrder, kept: KeptAsk, says: string): void {
  // A wish of the guest's own is left out, as no business waits for its answer.
  if (kept.by === 'captain' || kept.by === 'kitchen') tellBusiness(town, order, says, whichAsk(kept));
}

function tellOfAsk({ town }: Ask, order: KeptOrder, kept: KeptAsk): void {
  const asks =
    kept.by === 'captain' ? 'Your captain suggests food for your trip' : 'Something to add to your food?';
  // Only a suggestion for a trip brings the link to the food page.
  tellBooker(town, order, asks, whichAsk(kept), order.food ? {} : { link: '?go=food' });
}

/** What the guest says yes to becomes an order of its own, and is paid at once. */
function approved(ask: Ask, kept: KeptAsk, to: KeptOrder): OrderAnswer {
  const person = signedIn(ask);
  if (to.food && GONE.includes(to.food.stage))
    refuse(409, 'Your food has left already: order this by itself');
  // The number of the account goes before that of the order, and the first that kenyan accepts is
  // used. This comes before newOrder, so that no order is made for which payment cannot be asked.
  const phone = [person.phone, to.phone].map(kenyan).find(Boolean);
  if (!phone) return refuse(400, 'Add a Kenyan phone number for M-Pesa');
  // Food that belongs to a trip passes that trip on, and a trip gives its own code. Without a
  // trip, the slot of the first order is used, so that both come together.
  const trip = to.food ? to.food.trip : to.code;
  const body = {
    item_id: kept.item,
    qty: kept.qty,
    trip_code: trip,
    food_slot: trip ? '' : to.food?.slot,
    date_for: to.date_for,
    // An allergy counts for what is added, too.
    facts: { note: joined(kept.note, orderFacts(to).note) },
    shown: ask.body.shown,
    comes: to.comes,
    pay_now: true,
  };
  // Added to food, the new order takes over its place and points back to it with extra_of. Added
  // to a trip, there is no food to copy from, and trip_code alone ties the two.
  const order = newOrder(
    { ...ask, body },
    person,
    undefined,
    to.food && { ...place(to.food), extra_of: to.code },
  );
  const payment = startPayment(ask, [order], { phone });
  // Changed only after the order and its payment have gone through: if either is refused, the
  // suggestion is still open and can be answered again. The amount becomes that of the real order,
  // which may differ from what was worked out when it was suggested.
  Object.assign(kept, { status: 'approved', amount: order.amount });
  tellAsker(ask.town, to, kept, 'Your guest says yes, and is asked to pay');
  return { order: orderOf(ask.town, order), payment: paymentOf(payment) };
}

/** It comes with what it is added to. */
const place = ({ to, village, drop_code }: NonNullable<KeptOrder['food']>) => ({ to, village, drop_code });
