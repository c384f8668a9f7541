import type { CarriedDelivery, CarryWork } from '../../../src/market/delivery/types';
import { joined } from '../../../src/shell/text/text';
import { tryAt } from '../../accounts/tries';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { text } from '../../asking/fields';
import { accountsOf, dueOn } from '../../business/ledger/ledger';
import type { Town } from '../../store/town';
import { STAY } from '../../store/waiting';
import { type KeptStaff, staffWith, tellCarrier, whyNotWork } from '../food/staff';
import { deliveriesOf, isOpen, type KeptDelivery, thereBy } from './kept-deliveries';
import { broughtBy, handedOn, handOver, whichDelivery } from './under-way';

/** The delivery team carries paid shopping: the first who takes it has it. */
export const carryRoutes: Routes = {
  'GET work/deliveries': (ask): CarryWork => {
    const { town } = ask;
    const runner = staffWith(town, signedIn(ask));
    if (!runner) return { member: false, done: 0, owed: 0, mine: [], open: [] };
    runner.looked = Date.now();
    const own = deliveriesOf(town).filter(delivery => delivery.runner === runner.id);
    const done = own.filter(delivery => !isOpen(delivery));
    const { lines = [] } = accountsOf(town).get(`person ${signedIn(ask).id}`) ?? {};
    return {
      member: true,
      done: done.length,
      owed: dueOn(lines.filter(({ entry }) => entry.what === 'delivery')),
      mine: own.filter(isOpen).map(carriedIn(town)),
      open: deliveriesOf(town)
        .filter(one => isFree(one) && !own.includes(one))
        .map(carriedIn(town)),
    };
  },
  'POST work/deliveries/:code/take': ask => {
    const runner = runnerOf(ask);
    const why = whyNotWork(runner, Date.now());
    if (why) refuse(403, why);
    const delivery = deliveryIn(ask);
    if (delivery.runner === runner.id) return;
    if (!isFree(delivery)) refuse(409, 'Somebody else was first');
    if (delivery.runner !== undefined) takenOver(ask.town, delivery);
    delivery.runner = runner.id;
  },
  'POST deliveries/:code/drop': ask => {
    const runner = runnerOf(ask);
    const delivery = deliveryIn(ask);
    if (delivery.runner !== runner.id) refuse(403, 'Somebody else carries this');
    if (delivery.status === 'delivered') return;
    if (delivery.status !== 'on_the_way') refuse(409, 'It is not packed yet');
    const right = tryAt(ask.town, 'delivery', delivery.code);
    if (text(ask.body, 'code', 8) !== delivery.drop_code) refuse(400, 'This is not the guest’s code');
    right();
    handOver(ask.town, delivery);
  },
};

const HOUR = 3_600_000;

/** Paid, not on its way, and nobody has it; what comes too late others may bring. */
const isFree = (delivery: KeptDelivery): boolean => {
  const { status, runner, ride } = delivery;
  const isLate = isOpen(delivery) && runner !== undefined && thereBy(delivery) + HOUR < Date.now();
  return isLate || (status === 'packing' && runner === undefined && !ride);
};

/** Whoever had it before need not go. */
function takenOver(town: Town, delivery: KeptDelivery): void {
  const work = joined(whichDelivery(town, delivery), delivery.drop.text);
  tellCarrier(town, delivery.runner, STAY, work, '?go=carry');
  handedOn(town, delivery);
}

const runnerOf = (ask: Ask): KeptStaff =>
  staffWith(ask.town, signedIn(ask)) ?? refuse(403, 'This is for the delivery team');

const deliveryIn = ({ town, params }: Ask): KeptDelivery =>
  deliveriesOf(town).find(({ code }) => code === params.code) ??
  refuse(404, 'This delivery is not here any more');

const carriedIn =
  (town: Town) =>
  (delivery: KeptDelivery): CarriedDelivery => {
    const { code, fee, to, drop, when_at: when, packed } = delivery;
    const orders = broughtBy(town, delivery);
    return {
      code,
      fee,
      quote: { fee, to },
      drop: { text: drop.text },
      when,
      stops: new Set(orders.map(({ business }) => business)).size,
      items: orders.map(order => ({
        title: order.item.title,
        pname: town.businesses.find(({ id }) => id === order.business)?.name ?? '',
        pickup_code: order.code,
        picked: delivery.status !== 'packing' && packed.includes(order.code),
      })),
    };
  };
