/*
 * Lets the delivery team and captains see what they carry, take on free deliveries, report on them
 * and hand them over against the guest's code. Requests that name a delivery look it up by its
 * code in the town; reporting and handing over also need the asker to be its carrier. The changes
 * of state themselves are mostly made by the functions of under-way, after the checks here have
 * passed.
 */
import type { CarriedDelivery, CarryWork } from '../../../src/market/delivery/types';
import { tryAt } from '../../accounts/tries';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf, text } from '../../asking/fields';
import { accountsRead, dueOn } from '../../business/ledger/ledger';
import type { Town } from '../../store/town';
import { type KeptStaff, staffWith, whoHas, whyNotWork } from '../food/staff';
import { nobodyThere } from '../orders/leaning/where-to';
import { carries } from './carriers';
import { atDoor, deliveriesOf, isOpen, type KeptDelivery, thereBy } from './kept-deliveries';
import { broughtBy, collected, giveUp, handedOn, handOver, isBeingPacked, receiverOf } from './under-way';

/** The delivery team carries paid shopping: the first who takes it has it. */
export const carryRoutes: Routes = {
  'GET work/deliveries': (ask): CarryWork => {
    const { town } = ask;
    const { id } = signedIn(ask);
    const runner = staffWith(town, { id });
    // Includes deliveries that this person answers for without being the runner, such as those
    // sent along with a boat.
    const own = deliveriesOf(town).filter(delivery => carries(town, delivery, id));
    // Captains carry what guests send along with their boat.
    if (!runner)
      return {
        member: own.some(isOpen),
        done: 0,
        owed: 0,
        mine: own.filter(isOpen).map(carriedIn(town)),
        open: [],
      };
    // Reading the list also leaves a mark of when the runner last looked.
    runner.looked = Date.now();
    const done = own.filter(delivery => !isOpen(delivery));
    const { lines = [] } = accountsRead(town).get(`person ${id}`) ?? {};
    // Open ones leave out what this runner has handed on before. Their client and has are blanked,
    // so the receiver is shown only to whoever carries it.
    return {
      member: true,
      done: done.length,
      owed: dueOn(lines.filter(({ entry }) => entry.what === 'delivery')),
      mine: own.filter(isOpen).map(carriedIn(town)),
      open: deliveriesOf(town)
        .filter(one => isFree(one) && !own.includes(one) && one.from !== runner.id)
        .map(delivery => ({ ...carriedIn(town)(delivery), client: undefined, has: undefined })),
    };
  },
  'POST work/deliveries/:code/take': ask => {
    const runner = runnerOf(ask);
    const why = whyNotWork(runner, Date.now());
    if (why) refuse(403, why);
    const delivery = deliveryIn(ask);
    // Taking it twice is no error: the second request changes nothing.
    if (delivery.runner === runner.id) return;
    if (!isFree(delivery)) refuse(409, 'Somebody else was first');
    // A delivery that nobody has had yet just gets its runner. One that is late with somebody
    // else, or was given up before, passes from hand to hand through handedOn.
    if (delivery.runner === undefined && delivery.from === undefined) delivery.runner = runner.id;
    else handedOn(ask.town, delivery, runner);
  },
  /** They have it in their hands, cannot bring it, or nobody is at the door. */
  'POST work/deliveries/:code/say': ask => {
    const { town, body } = ask;
    const delivery = carriedBy(ask);
    if (!isOpen(delivery)) return refuse(409, 'This delivery is not here any more');
    const said = oneOf(body, 'said', ['have it', 'cannot', 'nobody there']);
    if (said === 'have it') {
      if (isBeingPacked(town, delivery)) refuse(409, 'It is not packed yet');
      return collected(town, delivery, Date.now());
    }
    if (said === 'nobody there') return nobodyThere(town, delivery);
    // A boat was chosen by the guest, so its refusal goes back to the guest; a runner's leaves the
    // delivery to the rest of the team.
    if (delivery.ride) giveUp(town, delivery, 'Your boat cannot take it along: have it brought another way');
    else handedOn(town, delivery);
  },
  'POST deliveries/:code/drop': ask => {
    const delivery = carriedBy(ask);
    // Comes before the code is tried, so a repeated request does not count as a try.
    if (delivery.status === 'delivered') return;
    // The try is opened before the codes are compared, and right() is reached only when they
    // match, since refuse ends the request.
    const right = tryAt(ask.town, 'delivery', delivery.code);
    if (text(ask.body, 'code') !== delivery.drop_code) refuse(400, 'This is not the guest’s code');
    right();
    // Whoever hands it over without having said 'have it' is taken to have collected it first.
    if (delivery.status !== 'on_the_way') collected(ask.town, delivery, Date.now());
    handOver(ask.town, delivery);
  },
};

const HOUR = 3_600_000;

/** Paid, not on its way, and nobody has it; what comes too late others may bring. */
const isFree = (delivery: KeptDelivery): boolean => {
  // Something due at 14:00 becomes free to others once 15:00 has passed, though its runner still
  // has it; not if the guest was missed at the door. Otherwise it is free while nobody has it and
  // no boat was asked, either in packing or given up on the way.
  const { status, runner, ride, from, missed } = delivery;
  const isLate = isOpen(delivery) && !missed && runner !== undefined && thereBy(delivery) + HOUR < Date.now();
  const isWaiting = status === 'packing' || (status === 'on_the_way' && from !== undefined);
  return isLate || (isWaiting && runner === undefined && !ride);
};

const runnerOf = (ask: Ask): KeptStaff =>
  staffWith(ask.town, signedIn(ask)) ?? refuse(403, 'This is for the delivery team');

/** A delivery that this person brings. */
function carriedBy(ask: Ask): KeptDelivery {
  // An unknown code is answered with 404 before it is asked who carries the delivery.
  const delivery = deliveryIn(ask);
  return carries(ask.town, delivery, signedIn(ask).id) ? delivery : refuse(403, 'Somebody else carries this');
}

const deliveryIn = ({ town, params }: Ask): KeptDelivery =>
  deliveriesOf(town).find(({ code }) => code === params.code) ??
  refuse(404, 'This delivery is not here any more');

/**
 * Takes the town first, so that the result can be given straight to map.
 */
const carriedIn =
  (town: Town) =>
  (delivery: KeptDelivery): CarriedDelivery => {
    const { code, fee, to, drop, when_at: when, packed } = delivery;
    // Several orders can come from one business: three orders from two shops make 2 stops but 3
    // items.
    const orders = broughtBy(town, delivery);
    const has = whoHas(town, delivery.from);
    return {
      code,
      fee,
      cash: atDoor(delivery),
      quote: { fee, to },
      drop: { text: drop.text },
      when,
      client: receiverOf(town, delivery),
      has,
      held: delivery.status === 'on_the_way' && !has,
      missed: delivery.missed,
      stops: new Set(orders.map(({ business }) => business)).size,
      items: orders.map(order => {
        // When the business is gone the name is empty and from stays undefined, and the item is
        // listed all the same.
        const { name = '', area } = town.businesses.find(({ id }) => id === order.business) ?? {};
        return {
          title: order.item.title,
          from: area && `${name}, ${area}`,
          pname: name,
          pickup_code: order.code,
          picked: delivery.status !== 'packing' && packed.includes(order.code),
        };
      }),
    };
  };
