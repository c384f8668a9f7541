/*
 * Answers what guests ask about having their orders brought: the rounds, a price, booking, the
 * list of their deliveries and the word that something has come. A price and a booking take the
 * same path: bringable checks the orders and priceOf works out the ways they can go, so a booking
 * is measured against a freshly made price. It then ends in withOwnBoat or withTeam, which build
 * the delivery with booked and keep it in the town through sendOut. Guests are shown a shortened
 * form of what is kept, made by told or deliveryOf.
 */
import type {
  BringQuote,
  Brought,
  Delivery,
  DeliveryRounds,
  Drop,
  MyDelivery,
  Substitution,
} from '../../../src/market/delivery/types';
import { canBeBrought } from '../../../src/places/orders/states';
import { termsOfDelivery } from '../../../src/places/orders/terms';
import { momentOf, townTime } from '../../../src/shell/calendar/dates';
import { kenyan } from '../../../src/shell/text/phone';
import { isAwaited } from '../../../src/town/boats/ride-states';
import { SHORE_DRY } from '../../../src/town/conditions/shore';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { fourDigits, reference } from '../../asking/codes';
import { type Fields, oneOf, text, texts } from '../../asking/fields';
import { ridesOf } from '../../boats/taxi/rides';
import { tell } from '../../concerned/tell';
import { comesIn } from '../../concerned/who-comes';
import type { Listing, Town } from '../../store/town';
import { seaLevel } from '../../town/conditions/tides';
import { type KeptOrder, listingOf } from '../orders/kept-order';
import { houseCalled } from '../orders/leaning/houses';
import { orderOf } from '../orders/orders';
import { askForMoney } from '../paying/prompts';
import { asShown } from '../paying/shown-sum';
import { carriersOf } from './carriers';
import { arrival, dropIn, quote, villageOf } from './delivery';
import {
  atDoor,
  type Booked,
  deliveriesOf,
  deliveryWith,
  type Goes,
  isForLater,
  type KeptDelivery,
  readyFor,
} from './kept-deliveries';
import { ROUNDS, roundFor, sharedFee } from './rounds';
import { broughtBy, carrierOf, handOver, kilos, sendOut, tellCarriers } from './under-way';

declare module '../../store/town' {
  interface Town {
    /** What guests want done when something is sold out meanwhile, by person. */
    substitutes?: Record<number, Substitution>;
  }
}

export const deliveryRoutes: Routes = {
  'GET deliveries/rounds': (): DeliveryRounds => ROUNDS,
  'GET deliveries/quote': (ask): BringQuote => {
    const { orders, area = '', lat, lng, when = '' } = ask.query;
    // An empty lat or lng becomes null; turned into a number it would be 0, which is a real place.
    const place = { lat: lat ? Number(lat) : null, lng: lng ? Number(lng) : null };
    const drop = {
      kind: 'house',
      text: area || 'Your position',
      area,
      ...place,
      when: when.replace(' ', 'T'),
    };
    return priceOf(ask.town, bringable(ask, (orders ?? '').split(',')), dropIn({ drop }));
  },
  'POST deliveries': (ask): Brought => {
    const { body } = ask;
    const orders = bringable(ask, texts(body, 'orders'));
    // Earlier versions of the app do not ask who receives it.
    if (body.comes !== undefined) for (const order of orders) order.comes = comesIn(ask);
    // A ride decides first, so the place and the mode are read just for what the team carries.
    return text(body, 'ride') ? withOwnBoat(ask, orders) : withTeam(ask, orders, townDrop(body));
  },
  'GET me/deliveries': (ask): MyDelivery[] => {
    const { id } = signedIn(ask);
    // Filtering and mapping make a new list, so turning it round leaves the town's own order as it
    // was.
    return deliveriesOf(ask.town)
      .filter(({ person }) => person === id)
      .map(delivery => deliveryOf(ask.town, delivery))
      .reverse();
  },
  /** Its guest has it. */
  'POST deliveries/:code/got': ask => {
    const { id } = signedIn(ask);
    const delivery = deliveriesOf(ask.town).find(
      ({ code, person }) => code === ask.params.code && person === id,
    );
    if (!delivery) return refuse(404, 'This delivery is not here any more');
    // What is for later can be reported as received once it is on the way, not before.
    if (delivery.status !== 'on_the_way' && isForLater(delivery)) refuse(409, 'It is not packed yet');
    // Pressing twice is no mistake: the second time ends here without telling the carrier or
    // handing over again.
    if (delivery.status === 'delivered') return;
    // Whoever carries it need not look for the door any more.
    tell(ask.town, ['delivery', delivery], ({ as }) =>
      as === 'brings' ? { title: 'Your guest has it already' } : undefined,
    );
    handOver(ask.town, delivery);
  },
  'GET me/subst': (ask): { choice: Substitution | '' } => ({
    choice: ask.town.substitutes?.[signedIn(ask).id] ?? '',
  }),
  'POST me/subst': ask => {
    const { id } = signedIn(ask);
    // Copies the choices into a new record, which also works for the first person, when there is
    // none yet.
    ask.town.substitutes = {
      ...ask.town.substitutes,
      [id]: oneOf(ask.body, 'choice', ['swap', 'call', 'refund']),
    };
  },
};

/** The person's own orders with these codes, when each can be brought now. */
function bringable(ask: Ask, codes: string[]): KeptOrder[] {
  const { id } = signedIn(ask);
  // Drops empty and repeated codes: "A,,A" asks for A alone, so nothing is weighed or booked
  // twice.
  const wanted = [...new Set(codes.filter(Boolean))];
  if (!wanted.length) refuse(400, 'Tick what should be brought');
  return wanted.map(code => {
    const order = ask.town.orders.find(one => one.code === code && one.person === id);
    // Somebody else's order gets the same answer as one that does not exist, so a code tells
    // nothing about its owner.
    if (!order) return refuse(404, `There is no order ${code}`);
    // Looked at before canBeBrought, so that the guest reads which delivery has it already.
    const other = deliveryWith(ask.town, order);
    if (other) refuse(409, `${order.item.title} comes with delivery ${other.code} already`);
    return canBeBrought(orderOf(ask.town, order))
      ? order
      : refuse(409, `${order.item.title} cannot be brought`);
  });
}

/**
 * An order whose listing is not found drops out here, so this list can be shorter than the orders.
 */
const listingsOf = (town: Town, orders: KeptOrder[]): Listing[] =>
  orders.flatMap(order => listingOf(town, order) ?? []);

/**
 * Asks for the direct price first and builds the other facts on it. Without a fee there is just
 * the answer of quote, whose note withTeam gives as its reason to refuse.
 */
function priceOf(town: Town, orders: KeptOrder[], drop: Drop): BringQuote {
  const items = listingsOf(town, orders);
  const alone = quote(town, items, drop);
  if (alone.fee === null) return alone;
  const there = arrival(town, items, drop);
  // The arrival limits the round when the guest has named an hour; without one, roundFor gets no
  // limit.
  const round = roundFor(drop.when ? there : undefined, Date.now());
  const kg = kilos(town, orders);
  return {
    ...alone,
    options: [
      ...(round === undefined
        ? []
        : [{ mode: 'round' as const, fee: sharedFee(alone.fee), at: townTime(round) }]),
      { mode: 'direct', fee: alone.fee, at: townTime(there) },
    ],
    weight_kg: kg,
    carrier: carrierOf(kg),
    tide: { known: true, low: seaLevel(there) <= SHORE_DRY },
  };
}

const townDrop = (body: Fields): Drop =>
  dropIn({
    drop: {
      kind: body.drop_kind,
      text: text(body, 'drop_text'),
      area: text(body, 'area'),
      lat: body.lat ?? null,
      lng: body.lng ?? null,
      when: text(body, 'when').replace(' ', 'T'),
      trip: text(body, 'trip'),
    },
  });

/**
 * Draws the codes and puts together what is kept. The orders go in by code, and the place comes
 * from goes.to, so the guest and the carrier read the same words.
 */
const booked = (orders: KeptOrder[], fee: number, when: number, goes: Goes): Booked => ({
  code: reference('DL', 6),
  fee,
  when_at: townTime(when),
  drop: { text: goes.to },
  drop_code: fourDigits(),
  orders: orders.map(({ code }) => code),
  goes,
});

/** The guest's own boat takes it along: nobody has to be paid for it. */
function withOwnBoat(ask: Ask, orders: KeptOrder[]): Brought {
  const { id } = signedIn(ask);
  const ride = ridesOf(ask.town).find(({ code, person }) => code === ask.body.ride && person === id);
  // The boat must belong to the guest and still be awaited, or the things would wait for a ride
  // that does not come.
  if (!ride || !isAwaited(ride)) return refuse(409, 'This boat does not take anything along any more');
  const to = text(ask.body, 'drop_text') || text(ask.body, 'area') || 'Your boat';
  const delivery = booked(orders, 0, Date.now(), { to, ride: ride.code });
  sendOut(ask.town, id, delivery, Date.now());
  // Has to follow sendOut: the delivery is found through its first order, which exists because
  // bringable refuses an empty list.
  tellCarriers(ask.town, deliveryWith(ask.town, orders[0]!)!, 'Your guest sends something along');
  return {
    delivery: told(delivery),
    pay: { message: 'Your own boat brings it: nothing to pay' },
    warnings: [],
  };
}

function withTeam({ town, person, body }: Ask, orders: KeptOrder[], drop: Drop): Brought {
  const { fee, note, options = [], to = '' } = priceOf(town, orders, drop);
  if (fee === null) return refuse(400, note ?? 'Choose the village to see the price.');
  const mode = oneOf(body, 'mode', ['round', 'direct']);
  // The round may have closed since the guest saw the price. It is then refused rather than
  // changed to the dearer direct way.
  const option =
    options.find(one => one.mode === mode) ?? refuse(409, 'That round is closed — look at the price again');
  const total = asShown({ body }, termsOfDelivery(option.fee));
  const at = Date.now();
  // The hour the guest wishes for; without one, the time of the chosen option stands in for it
  // below.
  const by = drop.when ? momentOf(drop.when) : undefined;
  const round = mode === 'round' ? momentOf(option.at) : undefined;
  const cash = body.cash === 1 || undefined;
  const phone = kenyan(person!.phone);
  // The payment request goes to a Kenyan phone, so without one cash is the way left. Checked
  // before sendOut, so a refusal leaves no delivery behind.
  if (!cash && !phone) refuse(409, 'Add a Kenyan phone number to your account, or pay the carrier in cash');

  const guest = { person: person!.id, date_for: townTime(by ?? momentOf(option.at)).slice(0, 10) };
  // A trip named in the request wins; otherwise the words of the place are looked up among the
  // guest's houses for the day of arrival.
  const trip = drop.trip ?? houseCalled(town, guest, drop.text)?.code;
  // A round takes it along, and its carrier hands it over when it is wanted.
  const delivery = booked(orders, option.fee, by ?? momentOf(option.at), {
    to,
    by,
    round,
    cash,
    trip,
    village: villageOf(drop),
  });
  // Kept before money is asked for, since the payment names the delivery by its code. The last
  // value says that it still waits for that payment.
  sendOut(town, person!.id, delivery, at, !cash);
  const message = cash
    ? readyFor(option.fee)
    : askForMoney(town, { person: person!.id, phone, total, pays: { delivery: delivery.code } }).message;
  return { delivery: told(delivery), pay: { message }, warnings: [] };
}

/**
 * Takes off orders and goes, which the town needs for itself, and passes on the rest.
 */
const told = ({ orders, goes, ...delivery }: Booked): Delivery => delivery;

function deliveryOf(town: Town, delivery: KeptDelivery): MyDelivery {
  const { code, fee, when_at, drop, drop_code, status, ride, kg } = delivery;
  // A boat is named from the start, while a carrier's means are shown just while it is under way.
  const by = ride ? `boat ${ride}` : status === 'on_the_way' ? BY[carrierOf(kg)] : '';
  const [carrier] = carriersOf(town, delivery);
  // Things leave together, so all of them count as picked once the delivery is on the way or
  // delivered.
  const gone = status === 'on_the_way' || status === 'delivered';
  const items = broughtBy(town, delivery).map(({ item }) => ({ title: item.title, picked: gone }));
  return {
    code,
    fee,
    cash: atDoor(delivery),
    when_at,
    drop,
    drop_code,
    status,
    by,
    items,
    carrier: carrier && { name: carrier.name ?? '', phone: carrier.phone ?? '' },
  };
}

const BY = { donkey: 'by donkey', runner: 'by a runner' };
