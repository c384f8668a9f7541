import type { RidePay } from '../../../src/boats/taxi/types';
import { isBought, isOff, lastDay } from '../../../src/places/orders/states';
import { comingTo } from '../../../src/places/who-comes';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { aboard } from '../../boats/captains/sailors';
import { businessWith } from '../../boats/fleet/belongs';
import type { KeptBoat } from '../../boats/kept-boats';
import { isBack, type KeptSail, leaves, seatsFor } from '../../boats/sails/kept-sails';
import { wasSailed } from '../../boats/sails/sails';
import { kindNames, ofSome } from '../../concerned/kind';
import { moneyWaits } from '../../concerned/took-place/words';
import { peopleIn } from '../../market/booking/same-thing';
import { deliveriesOf, isOpen, type KeptDelivery } from '../../market/delivery/kept-deliveries';
import { staffAccount } from '../../market/food/staff';
import { type KeptOrder, wasHad } from '../../market/orders/kept-order';
import { leftOf, moneyBack, soldFor, worthOf } from '../../market/orders/money-back';
import type { Buys } from '../../market/paying/kept-prompts';
import { goneOf } from '../../market/paying/paid';
import { kindOf, purposeOf } from '../../market/paying/purposes';
import { type Filling, placesFor, stillPaid } from '../../plan/group-trips/places';
import { codeOf, givenOf, partBegins, whosePart } from '../../plan/shared-trips/booked-parts';
import type { Happening } from '../../store/happenings';
import { lately } from '../../store/lately';
import { numberIn, withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { earnedBySending } from '../owner/referrals';
import { feeOf } from './fee';

/**
 * All that is earned in the town, read out of its bookings, seats, rides, tips and payments: each shilling that a guest
 * has paid is with somebody, went back, or is a fee of the town. Whoever tells what somebody has earned counts here.
 */

declare module '../../concerned/kind' {
  interface Questions<B> {
    /** What it brings to whom, once its guest has had it. */
    earns(town: Town, booked: B): Entry[];
  }
}

declare module '../../store/town' {
  interface Town {
    /** Who has earned each entry of the ledger that is not ahead any more, and who took it in the boat. */
    earners?: Record<string, Earner>;
    holders?: Record<string, string>;
  }
}

/** Who has earned it. A boat that is in no business's fleet earns for its owner. */
export type Earner =
  | `business ${number}`
  | `person ${number}`
  | `worker ${number}`
  /** Carriers who have no account, the office itself, those for whom people give, and captains who are not in the app. */
  | 'carriers'
  | 'office'
  | 'good causes'
  | 'other captains';

/** What people earn, as they read it in their books. */
const EARNED = {
  booking: 'Booking',
  sail: 'Sail',
  ride: 'Boat ride',
  'shared boat': 'Shared boat',
  boat: 'Boat',
  trip: 'Trip',
  hire: 'Work',
  delivery: 'Deliveries',
  tip: 'Tips from guests',
  rest: 'Rest of the price',
  'sent guest': 'A guest that you sent',
  donation: 'Donation',
};

export interface Entry {
  /** What else is bought on a phone is for the town's office. */
  what: keyof typeof EARNED | keyof Buys;
  /** What it was, where that says more. */
  title?: string;
  /** Names it among all entries. */
  ref: string;
  /** Nobody yet while a captain is looked for, and while a guest chooses between another sail and the money. */
  to?: Earner;
  /** Who has paid; 0 for somebody without an account. */
  by: number;
  /** When it was paid. */
  at: number;
  /** When its guest had it, or will have it: the month in which it counts. Left out where that is when it was paid. */
  had?: number;
  /** What of it went back after that, each with what it took off the fee: a month that is over stays as it was. */
  late?: { at: number; back: number; fee: number }[];
  /** What was paid, what of it went back, and what of the rest the town keeps; points of the town make that less. */
  paid: number;
  back: number;
  fee: number;
  /** It is still ahead, or its money waits. */
  held?: boolean;
  /** Its guest has had it, and only its money waits: for the team, or for its business to say so. */
  checked?: boolean;
  /** It went from hand to hand, and who took it in the boat. */
  cash?: true;
  holder?: string;
  /** The crossing or the sail that it belongs to, and the boat that has earned it. */
  trip?: string;
  boat?: number;
  /** So many guests it has carried for that, once it has. */
  seats?: number;
}

export const nameOfEntry = ({ what, title }: Entry): string =>
  title ?? (what in EARNED ? EARNED[what as keyof typeof EARNED] : what);

/** It counts, also while the team still looks into its money. */
export const isEarned = ({ held, checked }: Entry): boolean => !held || checked === true;

/** What somebody gets of an entry. */
export const earned = ({ paid, back, fee }: Pick<Entry, 'paid' | 'back' | 'fee'>): number =>
  paid - back - fee;

/** What its business gets of a booking. */
export const shareOf = (order: KeptOrder): number => worthOf(order) - orderFee(order);

/** Fishermen keep the whole price. */
const orderFee = (order: KeptOrder): number => (order.fish ? 0 : feeOf(soldFor(order)));

/** What a captain gets of a fare: all of it when it is paid in the boat. */
export const fareShare = (fare: number, pay: RidePay): number => fare - (pay === 'cash' ? 0 : feeOf(fare));

/** What is paid for a way over the water is for whoever the boat belongs to. */
export function fare(town: Town, what: Entry['what'], ref: string, cash: boolean, more: Given): Entry {
  const boat = withId(town.boats, more.boat ?? 0);
  const fee = more.paid - fareShare(more.paid, cash ? 'cash' : 'mpesa');
  return gave(what, ref, boat && ownerOf(town, boat), { ...more, fee, cash: cash || undefined });
}

const business = (id: number): Earner => `business ${id}`;

function ownerOf(town: Town, boat?: KeptBoat): Earner {
  const fleet = boat && businessWith(town, boat);
  return fleet ? business(fleet.id) : `person ${boat?.owner ?? 0}`;
}

/**
 * A business gets its share once that day has passed and it has said that its guest had it, unless the team looks into it. The
 * month does not wait for that: what is said late would change one that is over.
 */
function heldBy(town: Town, order: KeptOrder): Pick<Entry, 'held' | 'checked'> {
  const isAhead = isBought(order) && (!wasHad(order) || lastDay(order) >= townDay());
  const waits = order.status === 'paid' || moneyWaits(town, ['order', order]);
  return { held: isAhead || waits, checked: waits && !isAhead };
}

/** When a booking counts: on its last day, or once it was handed over or called off. */
function hadAt(order: KeptOrder): number {
  const { ended_at, paid_at, made } = order;
  const day = lastDay(order);
  const planned = day ? momentOf(`${day} 12:00`) : Number.POSITIVE_INFINITY;
  const ended = ended_at ?? paid_at ?? made;
  return isOff(order) || !day ? Math.min(planned, ended) : planned;
}

/** What went back of a booking when its guest had had it, and what that took off the town's part of it. */
function lateBack(order: KeptOrder, had: number, part: (order: KeptOrder) => number): Entry['late'] {
  const { refunds = [] } = order;
  /** That part as it was before the refund of this place, and all that came after it. */
  const before = (place: number): number =>
    place < refunds.length
      ? part({ ...order, status: 'completed', refunds: refunds.slice(0, place) })
      : part(order);
  const late = refunds.flatMap(({ at, amount: back }, place) =>
    at > had ? { at, back, fee: before(place) - before(place + 1) } : [],
  );
  return late.length ? late : undefined;
}

/** What a booking brings: its share to its business, and a part of it to whoever has sent its guest and to good causes. */
export function orderEarns(town: Town, order: KeptOrder): Entry[] {
  const { code, person, points = 0, donation = 0, paid_at, made } = order;
  const [bought, worth, back] = [isBought(order), worthOf(order), moneyBack(order)];
  // What was paid and went back altogether stays in the books: its business may have been sent its share before.
  if (!bought && !(isOff(order) && (worth + back || paid_at))) return [];
  const had = hadAt(order);
  const { held, checked } = heldBy(town, order);
  const at = paid_at ?? made;
  const about = { by: person, at, had, held, checked };
  const listing = withId(town.items, order.item.id);
  const boat = listing?.boat_id ?? undefined;
  const given = bought ? Math.min(donation, leftOf(order)) : 0;
  const isSailed = boat !== undefined && bought && wasHad(order);
  const late = lateBack(order, had, orderFee);
  // A part of the fee is for whoever has sent the guest; nothing is left of it when all went back.
  const sender = order.ref && town.businesses.find(({ slug }) => slug === order.ref);
  const sent = { paid: 0, fee: -earnedBySending(order) };
  const unsent = lateBack(order, had, one => -earnedBySending(one))?.map(one => ({ ...one, back: 0 }));
  return [
    // Written out: there are thousands, and it takes a tenth of the time.
    {
      what: 'booking',
      ref: code,
      to: business(order.business),
      by: person,
      at,
      had,
      held,
      checked,
      paid: worth + back - points,
      back,
      fee: orderFee(order) - points,
      boat,
      // Guests of one departure sail together.
      trip: boat === undefined ? undefined : joined(order.item.id, order.date_for, order.time),
      seats: isSailed ? peopleIn(listing!, comingTo(order)) : undefined,
      late,
    },
    ...(sender
      ? [gave('sent guest', `sent ${code}`, business(sender.id), { ...about, ...sent, late: unsent })]
      : []),
    ...(given ? [gave('donation', `donation ${code}`, 'good causes', { ...about, paid: given })] : []),
    ...restInCash(order),
  ];
}

/** What a deposit had left, and its guest gave from hand to hand. */
function restInCash(order: KeptOrder): Entry[] {
  const { code, business: id, person: by, cash: paid, cash_at, cash_back: back = 0, paid_at, made } = order;
  if (!paid) return [];
  const at = cash_at ?? paid_at ?? made;
  const late = back ? [{ at: order.cash_back_at!, back, fee: 0 }] : undefined;
  return [gave('rest', `rest ${code}`, business(id), { by, at, paid, back, late, cash: true })];
}

type Given = Pick<Entry, 'by' | 'at' | 'paid'> & Partial<Entry>;

/** Money of which the town keeps nothing, unless there is a fee. */
export const gave = (what: Entry['what'], ref: string, to: Earner | undefined, more: Given): Entry => ({
  what,
  ref,
  to,
  back: 0,
  fee: 0,
  ...more,
});

const tips = (town: Town): Entry[] =>
  (town.tips ?? []).flatMap(({ order: code, amount: paid, person, at = 0 }, n) => {
    const order = town.orders.find(one => one.code === code);
    if (!order) return [];
    const thanked = person ? (`person ${person}` as const) : business(order.business);
    return gave('tip', `tip ${n} ${code}`, thanked, { by: order.person, at, paid });
  });

export function sailEarns(town: Town, sail: KeptSail): Entry[] {
  const { token: trip, boat, captain, off } = sail;
  const waits = moneyWaits(town, ['sail', sail]);
  const isSailed = !off && isBack(sail) <= Date.now();
  return seatsFor(town, sail)
    .filter(seat => seat.paid)
    .map(({ id, person: by, seats, care, amount, part_back = 0, points = 0, refund }) => {
      const isBack = refund === 'due' || refund === 'done';
      const paid = amount + part_back;
      const back = isBack ? paid : part_back;
      const to = refund || captain === null ? undefined : business(captain);
      const fee = to ? feeOf(amount + points) - points : 0;
      const held = !isBack && (waits || !(to && wasSailed(town, sail)));
      const carried = { trip, boat, seats: isSailed && !refund ? seats + Number(care) : undefined };
      return gave('sail', `seat ${id}`, to, { by, at: leaves(sail), paid, back, fee, held, ...carried });
    });
}

/** What somebody has paid to a boat by its number arrives whole. */
const paidBoats = (town: Town): Entry[] =>
  (town.boat_money ?? []).map(({ person: by, boat: id, amount: paid, at }, n) => {
    const boat = withId(town.boats, id ?? 0);
    const to = boat ? ownerOf(town, boat) : 'other captains';
    return gave('boat', `boat ${n}`, to, { by, at, paid, boat: boat?.id });
  });

/** Places on trips: those that businesses offer together, each for its part, and those that the office leads. */
export const tripEarns = (town: Town, trip: Filling): Entry[] =>
  placesFor(town, trip).flatMap((place): Entry[] => {
    const { trip: id, person: by, people, paid } = place;
    const n = numberIn(town.places!, place);
    const together = town.partner_trips?.find(one => one.id === id);
    const gone = paid - stillPaid(town, place);
    const at = momentOf(`${trip.starts} 00:00`);
    const waits = (trip.ends ?? trip.starts) >= townDay() || moneyWaits(town, ['places', place]);
    const about = { by, at, held: gone < paid && waits };
    const parts = together?.parts.map(part => ({ ...part, paid: part.partner * people }));
    const priceOf = (some: typeof parts = []): number => some.reduce((all, part) => all + part.paid, 0);
    if (!parts || priceOf(parts) !== paid)
      return [gave('trip', `trip ${n}`, 'office', { ...about, paid, back: gone })];
    const off = priceOf(parts.filter(part => part.off));
    return parts.flatMap((part, i): Entry[] => {
      const { business: owner, boat } = whosePart(town, part);
      // What was called off has gone back. Of the others each loses the same part of its price, and all of them together the rest.
      const before = parts.slice(0, i).reduce((all, one) => all + (one.off ? 0 : one.paid), 0);
      const lost = (of: number): number => Math.round((of * (gone - off)) / (paid - off));
      const back = part.off ? part.paid : lost(before + part.paid) - lost(before);
      const given = givenOf(part, part.paid - back);
      const had = partBegins(trip, part);
      const money = { had, paid: part.paid - given, back, fee: feeOf(part.paid - given - back) };
      const seats = boat && !part.off && gone < paid && had <= Date.now() ? people : undefined;
      const carried = { trip: codeOf(id, i), boat: boat ?? undefined, seats };
      return [
        gave('trip', `trip ${n} ${i}`, owner ? business(owner) : 'office', {
          ...about,
          ...money,
          ...carried,
        }),
        ...(given
          ? [gave('donation', `donation trip ${n} ${i}`, 'good causes', { ...about, paid: given })]
          : []),
      ];
    });
  });

/** Who brings something, once it is known, and whether it is still on its way. */
function carrierOf(town: Town, code: string, orders: readonly string[] = []) {
  const delivery = deliveriesOf(town).find(one => one.code === code);
  // What only a kitchen sends comes with the runner of the food.
  const meal = town.orders.find(order => order.food && orders.includes(order.code));
  const runner = delivery ? delivery.runner : meal?.food?.runner;
  const carrier = staffAccount(town, runner);
  const to: Earner = carrier ? `person ${carrier}` : 'carriers';
  if (delivery) return { to, held: isOpen(delivery), had: delivery.arrived };
  return { to, held: meal?.food && meal.food.stage !== 'delivered', had: meal?.ended_at };
}

function brought(town: Town, code: string, paid: Given, back = 0, orders?: readonly string[]): Entry {
  const { to, held, had } = carrierOf(town, code, orders);
  return gave('delivery', code, to, { ...paid, had, held: back < paid.paid! && held, back });
}

/** What was paid for bringing things, with them or by itself: it is for whoever brings them. */
const deliveries = (town: Town): Entry[] => [
  ...town.payments.flatMap(({ came, delivery, fee_back, person: by, at }) =>
    came && delivery
      ? brought(town, delivery.code, { by, at, paid: delivery.fee }, fee_back, delivery.orders)
      : [],
  ),
  ...(town.prompts ?? []).flatMap(one => {
    const { status, pays, total: paid, person: by, at = 0 } = one;
    return status === 'paid' && 'delivery' in pays
      ? brought(town, pays.delivery, { by, at, paid }, goneOf(town, one))
      : [];
  }),
];

/** What guests have given their carrier at the door. */
export const deliveryEarns = (town: Town, delivery: KeptDelivery): Entry[] => {
  const { code, cash, fee: paid, person: by, made: at, arrived: had } = delivery;
  return cash && paid && had
    ? [gave('delivery', `door ${code}`, carrierOf(town, code).to, { by, at, had, paid, cash })]
    : [];
};

/** What was paid on a phone and has no record of its own: its kind tells whose it is. */
const prompts = (town: Town): Entry[] =>
  (town.prompts ?? []).flatMap(one => {
    const { code, pays, total, status, person: by, at = 0 } = one;
    const { whose } = purposeOf(pays);
    if (status !== 'paid' || whose === 'its record') return [];
    const to = whose === 'good causes' ? whose : 'office';
    const back = goneOf(town, one);
    // What did not go back stands in the record of what was paid.
    const paid = whose === 'its record, without what went back' ? back : total;
    return paid ? gave(kindOf(pays), code, to, { by, at, paid, back }) : [];
  });

/** What each kind of booking brings, and what is paid without one. */
const allEntries = (town: Town, kinds = kindNames()): Entry[] => [
  ...ofSome(kinds, town, 'earns'),
  ...[tips, prompts, paidBoats, deliveries].flatMap(paid => paid(town)),
];

/** Boats, sails and carriers change hands; a booking stays with its business. */
const CHANGING: Entry['what'][] = ['sail', 'ride', 'shared boat', 'boat', 'trip', 'delivery'];

/**
 * What was earned stays with whoever had earned it, and cash with whoever took it, also when the boat or the carrier is somebody
 * else's since.
 */
export const entriesOf = (town: Town): Entry[] =>
  allEntries(town).map(entry =>
    Object.assign(entry, {
      to: entry.to && (town.earners?.[entry.ref] ?? entry.to),
      holder: entry.cash && (town.holders?.[entry.ref] ?? sailedBy(town, entry)),
    }),
  );

/** The same for who only reads them: a long book is read through once, until the town changes. */
export const entriesRead = (town: Town): readonly Entry[] => lately(town, 'entries', () => entriesOf(town));

/** Who sails its boat now. */
function sailedBy(town: Town, { boat: id = 0 }: Entry): string | undefined {
  const boat = withId(town.boats, id);
  return boat && (withId(town.sailors, boat.captain)?.name || aboard(town, boat)?.name || boat.name);
}

/** Keeps who has earned something from the moment when it is earned, until it is called off after all. */
export const earnerTimes: Happening = {
  tend(town) {
    // Who was paid before this was kept has earned it.
    town.earners ??= Object.fromEntries(
      (town.paid_out ?? []).flatMap(({ to, of }) => Object.keys(of).map(ref => [ref, to])),
    );
    town.holders ??= {};
    // What was ordered stays with its business, and is the most by far.
    const kinds = kindNames().filter(kind => kind !== 'order');
    for (const entry of allEntries(town, kinds)) {
      const { what, ref, to, held, cash } = entry;
      if (!CHANGING.includes(what)) continue;
      if (!to) delete town.earners[ref];
      else if (cash ? isEarned(entry) : !held) town.earners[ref] ??= to;
      const holder = cash && isEarned(entry) && sailedBy(town, entry);
      if (holder) town.holders[ref] ??= holder;
    }
  },
};
