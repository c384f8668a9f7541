/*
 * Turns a confirmed package request into an order that the town's own office provides. It makes an
 * item for the order to point at, fills in the order from the guest's choices, files it with the
 * town and then opens it for payment. The caller keeps the returned code on the request, which is
 * its link to the order.
 */
import type { Package, PackageRequest } from '../../../src/plan/packages/types';
import { joined } from '../../../src/shell/text/text';
import { reference } from '../../asking/codes';
import { officeOf } from '../../business/town-office';
import { ruleFor } from '../../market/offers/deals';
import { addUnlisted, type KeptOrder, reached } from '../../market/orders/kept-order';
import { toOwnHouse } from '../../market/orders/leaning/where-to';
import { holdsNow } from '../../market/orders/order-facts';
import { awaitPayment } from '../../market/orders/orders';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { YOUR_HOUSE } from './town-packages';

/** Once the team has confirmed a package, it is an order like any other: its guest pays it, reads where it is, or cancels it. */

const DAY = 86_400_000;

export function orderPackage(
  town: Town,
  request: Pick<PackageRequest, 'choices' | 'total'> & { person: number },
  { title, menus, extras, minutes }: Package,
): KeptOrder {
  const { person, choices, total: price } = request;
  const { day, time, jetty, people, servings, menu } = choices;
  // The team finds who provides it, and stands for them.
  const business = officeOf(town);
  const item = addUnlisted(town, { business: business.id, title, price, cat: 'experience' });
  const dish = menus?.find(({ k }) => k === menu);
  const added = extras?.filter(({ k }) => choices.extras.includes(k)).map(({ n }) => n) ?? [];
  // Four servings of a dish named Fish read as "Fish × 4", followed by the names of the chosen
  // extras. If no dish matches `menu`, only the extras remain.
  const words = joined(dish && `${dish.n} × ${servings}`, ...added);
  // `qty` stays 1 because `amount` is the total for the whole request. The number of people goes
  // to `holdsNow` instead.
  const order: KeptOrder = {
    code: reference('QZ', 7),
    status: 'requested',
    item: { id: item.id, title },
    qty: 1,
    amount: price,
    date_for: day,
    time,
    minutes,
    provider: reached(business),
    cat: item.cat,
    person,
    business: business.id,
    made: Date.now(),
    held: 0,
    phone: withId(town.people, person)?.phone ?? '',
    note: '',
    cancel_rule: ruleFor(town, item),
    agreed: true,
  };
  holdsNow(order, { place: jetty, people, note: words });
  town.orders.push(order);
  awaitPayment(town, order, Date.now(), DAY);
  // "Your house" names no real place yet, so the guest still has to say where it is before paying.
  if (jetty === YOUR_HOUSE) toOwnHouse(town, order);
  return order;
}
