import { orderFacts } from '../../../../src/places/orders/booking-note';
import { isOff, isUnderWay, unpaid } from '../../../../src/places/orders/states';
import { untilWhen } from '../../../../src/shell/calendar/deadline';
import { money0 } from '../../../../src/shell/text/money';
import { joined } from '../../../../src/shell/text/text';
import { sailorOf } from '../../../boats/captains/sailors';
import { type Concerned, peopleOf, teamFor } from '../../../concerned/people';
import { whoComes } from '../../../concerned/who-comes';
import { toDesk, toPromised } from '../../../me/notes/notes';
import { withId } from '../../../store/lists';
import type { Town } from '../../../store/town';
import { carriersOf as bringsIt } from '../../delivery/carriers';
import { deliveryWith } from '../../delivery/kept-deliveries';
import { carrierAs } from '../../food/staff';
import { linkTo as linkToShare, returnedOf, splitOf } from '../../split/kept-splits';
import {
  guestFor,
  guestOf,
  isAgreed,
  type KeptOrder,
  keptUntil,
  listingOf,
  sellerOf,
  startsIn,
  toPay,
} from '../kept-order';
import { moneyBack } from '../money-back';
import { linkByKey, linkTo, whichOrder, workOn } from '../order-notes';

/** Who is concerned by an order, and what each of them reads of it. */

export function orderPeople(town: Town, order: KeptOrder): Concerned[] {
  const { person, comes, cat, date_for } = order;
  const business = withId(town.businesses, order.business);
  const link = linkTo(order);
  // The team has found who provides it, and tells them.
  const isPackage = town.package_requests?.some(request => request.order === order.code);
  const boat = cat === 'shop' ? undefined : listingOf(town, order)?.boat_id;
  return [
    { as: 'pays', person, ...guestOf(town, order), through: business?.owners, link, owes: owes(town, order) },
    ...friendsOf(town, order),
    ...whoComes(town, comes, person, linkByKey(order)),
    ...(business ? peopleOf(business, workOn(order, business)) : []),
    ...(isPackage ? teamFor(town, toDesk('cases', order.code)) : []),
    ...sailorOf(
      town,
      boat ? withId(town.boats, boat) : undefined,
      date_for ? toPromised(date_for) : undefined,
    ).map(one => ({ ...one, others_say: true }) as const),
    ...carriersOf(town, order),
  ];
}

/** Who carries it: its own runner, or whoever brings the delivery that it comes with. */
function carriersOf(town: Town, order: KeptOrder): Concerned[] {
  const delivery = deliveryWith(town, order);
  if (delivery) return bringsIt(town, delivery);
  const errand = town.errands?.find(({ code }) => code === order.code);
  return carrierAs(town, order.food?.runner ?? errand?.staff);
}

/** The friends who pay a share. Whose money is back has read of it with the money. */
const friendsOf = (town: Town, order: KeptOrder): Concerned[] => {
  const { shares = [], until = 0 } = splitOf(town, order) ?? {};
  return shares
    .slice(1)
    .filter(share => !(isOff(order) && returnedOf(town, share)))
    .map(({ by, asked, name, phone, share, token }) => ({
      as: 'pays',
      person: by || asked,
      name,
      phone,
      through: [order.person],
      pass: linkTo(order),
      link: linkToShare(token),
      others_say: true,
      owes: by === undefined && unpaid(order) ? joined(money0(share), untilWhen(until)) : undefined,
    }));
};

/** What its guest still has to pay for it, and until when its place is kept. */
function owes(town: Town, order: KeptOrder): string | undefined {
  if (!unpaid(order)) return undefined;
  const until = keptUntil(order);
  const own = splitOf(town, order)?.shares[0];
  if (own?.by !== undefined) return undefined;
  return joined(money0(own?.share ?? toPay(order)), until && untilWhen(until));
}

/** Where its guest has to be, and whom they call. */
function whereAndWho(town: Town, order: KeptOrder): string {
  const { date_for, delivers, food, fish } = order;
  const provider = sellerOf(town, order);
  const phone = provider?.phone || provider?.whatsapp;
  const comes = isUnderWay(order) && date_for && !delivers && !food && !orderFacts(order).place;
  return joined(fish?.landing ?? (comes && startsIn(town, order)), provider?.name, phone && `+${phone}`);
}

export function orderNeeds(town: Town, order: KeptOrder, { as, owes }: Concerned, more: string): string {
  if (as === 'pays' || as === 'comes' || as === 'follows')
    return joined(whichOrder(order), owes, more, whereAndWho(town, order));
  const { name, phone } = guestFor(town, order).client;
  const place = isAgreed(order) && orderFacts(order).place;
  // Kitchens do not see the number of who eats.
  const caller = !order.food && phone && `+${phone}`;
  const back = as === 'provides' && isOff(order) && moneyBack(order);
  return joined(whichOrder(order), place, more, back && money0(back), name, caller, order.code);
}
