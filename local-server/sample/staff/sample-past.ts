/*
 * Gives a town ninety days of past: bookings, tries to pay, payouts, reports, rides, hires and
 * booked adverts, made from short fixed lists and a running number that varies them. rememberPast
 * is the way in; its steps hand little to each other and work on the same town instead, so their
 * order counts. Bookings must lie in town.orders before money gives them receipts and turns the
 * failed ones into payments, and payouts follow once that is done. Days are counted back from
 * today, so this past moves along with the calendar.
 */
import type { OrderStatus } from '../../../src/market/types';
import { isBought } from '../../../src/places/orders/states';
import { add, momentOf, townDay, weekdayOf } from '../../../src/shell/calendar/dates';
import { BLANK, promosIn } from '../../adverts/kept';
import { reference } from '../../asking/codes';
import { type KeptRide, ridesOf } from '../../boats/taxi/rides';
import { accountsOf, payOut } from '../../business/ledger/ledger';
import { hiresOf, isOffered, type KeptHire, workersOf } from '../../hire/records';
import type { KeptOrder } from '../../market/orders/kept-order';
import { giveBack } from '../../market/orders/money-back';
import type { KeptPayment } from '../../market/paying/kept-payments';
import { count } from '../../store/counts';
import { type Business, type Listing, nextId, type Person, type Town } from '../../store/town';

/** Ninety days of the town's past, so that the office has something to read, and something to put right. */

const DAYS = 90;
/**
 * In milliseconds, like the times that Date.now() gives and that are compared with it below.
 */
const HOUR = 3_600_000;

/** Who sells how often: a booking every so many days, and so many days ago the last one. */
const BUSY: [slug: string, every: number, quietFor: number][] = [
  ['jiko-la-majirani', 1, 0],
  ['zandrel-house', 3, 0],
  ['makaa-grill', 2, 0],
  ['nyota-sails', 4, 0],
  ['kikoi-kona', 3, 1],
  ['women-of-the-creek', 5, 2],
  ['alley-walkers', 4, 1],
  ['asali-spa', 6, 3],
  ['upepo-guest-house', 7, 2],
  ['sandbank-sails', 6, 4],
  ['juma-the-carver', 8, 3],
  ['matondoni-boatyard', 9, 34],
  ['mama-viungo', 6, 41],
  ['silver-lane', 11, 47],
  ['far-islands', 12, 58],
  ['dark-blue-charters', 14, 72],
];

/**
 * Bookings take these names in turn by their number. A booking with a person of its own sets guest
 * to undefined instead.
 */
const GUESTS = [
  'Njeri Kamau',
  'Tom Becker',
  'Priya Shah',
  'Ali Hassan',
  'Lucía Romero',
  'Wambui Njoroge',
  'Marta Nowak',
  'Otieno Odhiambo',
  'Grace Achieng',
  'Jonas Lind',
  'Fatuma Aden',
];

const at = (day: string, hour: string): number => momentOf(`${day} ${hour}`);
const slugged = ({ businesses }: Town, slug: string): Business | undefined =>
  businesses.find(one => one.slug === slug);
/**
 * Counts on the account being there: sampleTown adds guest, field and agent before any of this
 * runs. For another name the result is undefined, and reading its id throws.
 */
const named = ({ people }: Town, name: string): Person =>
  people.find(({ email }) => email === `${name}@zandrel.example`)!;

/**
 * Makes one booking whose details all follow from n. With n = 13 it is for two, made one day
 * before its date at 10:23, by Priya Shah, with a phone that ends in 13. What stands in more is
 * spread last and so wins over these.
 */
function order(town: Town, item: Listing, day: string, n: number, more: Partial<KeptOrder> = {}): KeptOrder {
  // The item must belong to a business of this town, or taking slug and name from it throws.
  const { slug, name } = town.businesses.find(({ id }) => id === item.business)!;
  const qty = 1 + (n % 3);
  // Made none, one or two days ahead of its date, between 08:10 and 18:57. The minutes run from 10
  // to 57 and need no padding; the hours start at 8 and do.
  const made = at(add(day, -(n % 3)), `${String(8 + (n % 11)).padStart(2, '0')}:${10 + (n % 48)}`);
  return {
    code: reference('QZ', 7),
    status: 'completed',
    qty,
    amount: qty * item.price,
    date_for: day,
    item: { id: item.id, title: item.title, photo: item.photos?.[0] },
    provider: { slug, name },
    cat: item.cat,
    person: 0,
    business: item.business,
    made,
    paid_at: made,
    held: 0,
    note: '',
    guest: GUESTS[n % GUESTS.length],
    phone: `2547000005${String(n % 100).padStart(2, '0')}`,
    ...more,
  };
}

/** Most bookings went well; some were called off. */
const ENDS: Record<number, OrderStatus> = { 11: 'cancelled', 17: 'refunded', 23: 'failed' };

/**
 * Goes through the sellers one after another. The number n runs on across all of them, so the
 * special cases below are spread over the whole town and do not begin anew with each seller.
 */
function bookings(town: Town): KeptOrder[] {
  const all: KeptOrder[] = [];
  for (const [slug, every, quietFor] of BUSY) {
    // Leaves out what has no price and what is only a demo, so that no past booking comes to
    // nothing or hangs on a sample page.
    const items = town.items.filter(
      ({ business, price, demo }) => business === slugged(town, slug)?.id && price && !demo,
    );
    // Without this, n % 0 would pick no item and order would throw.
    if (!items.length) continue;
    // Steps down from ninety days ago and stops before quietFor, so the last booking can lie
    // further back than that. For silver-lane the days are 90, 79, 68 and 57; the next would be
    // 46, which is not above 47.
    for (let ago = DAYS; ago > quietFor; ago -= every) {
      const n = all.length;
      const day = townDay(-ago);
      // Of every 24 bookings in a row, those with the remainders 11, 17 and 23 end differently;
      // the others are completed.
      const status = ENDS[n % 24] ?? 'completed';
      const one = order(town, items[n % items.length]!, day, n, { status });
      if (status === 'refunded') {
        giveBack(town, one, { amount: one.amount, reason: 'Too windy', by: 0, at: at(day, '07:00') });
        // Marks the entry that giveBack has just left at the end of the list, so this has to come
        // straight after it.
        town.sent_back!.at(-1)!.sent = true;
      }
      if (n % 19 === 3) one.ref = 'zandrel-house';
      // The gift is part of the amount: a booking of 1200 with 50 on top is kept as 1250.
      if (n % 7 === 2) Object.assign(one, { donation: 50, amount: one.amount + 50 });
      all.push(one);
    }
  }
  // Oldest first, since the loop above leaves them seller by seller. The search for the last
  // completed booking in money relies on this order.
  return all.sort((one, other) => one.made - other.made);
}

/** Something went wrong with this one: the guest has said so, and the team looks into it. */
function troubled(town: Town): KeptOrder | undefined {
  // Writes the complaint as a chat and returns the booking it is about, which the caller has to
  // put among the orders. Without the business or a priced trip it changes nothing and returns
  // undefined.
  const guest = named(town, 'guest');
  const business = slugged(town, 'sandbank-sails');
  const trip = town.items.find(item => item.business === business?.id && item.price);
  if (!business || !trip) return undefined;
  const day = townDay(-3);
  const lines = [
    [
      'guest',
      'The engine stopped at the sandbank and we waited two hours. The children were very patient. I was not.',
    ],
    ['business', 'Pole sana. The plug was wet. You had our mangoes while you waited, I hope they were good?'],
    ['guest', 'They were. Still, half of the trip was missing.'],
  ] as const;
  // An older chat between these two goes, so that they have a single one; all other chats stay.
  // The three lines come nine minutes apart, at 18:20, 18:29 and 18:38.
  town.chats = [
    ...(town.chats ?? []).filter(one => one.person !== guest.id || one.business !== business.id),
    {
      id: nextId(town),
      person: guest.id,
      business: business.id,
      read: { guest: 3, business: 3 },
      by_hand: true,
      messages: lines.map(([by, body], line) => ({ by, body, at: at(day, '18:20') + line * 9 * 60_000 })),
    },
  ];
  // With n = 1 this is a trip for two, booked the day before. The name from the list is taken out
  // because the booking belongs to the guest's own account.
  return order(town, trip, day, 1, {
    person: guest.id,
    guest: undefined,
    phone: guest.phone,
    payout_hold: 'The boat came back late',
  });
}

/** One try to pay; without more it has failed. */
const payment = (at: number, more: Partial<KeptPayment>): KeptPayment => ({
  code: reference('PY', 8),
  at,
  person: 0,
  orders: [],
  by: { phone: '254700000521' },
  total: 2400,
  steps: [],
  status: 'failed',
  message: 'There was not enough money in the account',
  receipt: reference('Z', 9),
  ...more,
});

/**
 * Gets all orders of the town, not just those made here, so bookings from earlier fills receive a
 * receipt too if they were bought and have none.
 */
function money(town: Town, orders: readonly KeptOrder[]): void {
  for (const order of orders) if (isBought(order) && order.amount) order.receipt ??= reference('Z', 9);
  // Has to come after the loop above: ??= fills null as well, and would give this booking its
  // receipt back.
  const last = orders.findLast(order => order.person === 0 && order.status === 'completed');
  // The money came while the line to the money service was down.
  if (last) last.receipt = null;
  // Collected while the status still says failed. The list holds the orders themselves, so the
  // last loop can change them to cancelled without losing any.
  const failed = orders.filter(({ status }) => status === 'failed');
  // Each failed booking gets a failed payment over its own amount. The payment after those belongs
  // to today even shortly after midnight: at 01:00, two hours back would be yesterday, so 00:01 is
  // taken. With no failed booking its list of orders is simply empty.
  town.payments.push(
    ...failed.map(({ code, made, phone, amount }) =>
      payment(made, { orders: [code], by: { phone }, total: amount }),
    ),
    payment(Math.max(at(townDay(), '00:01'), Date.now() - 2 * HOUR), {
      by: { phone: '254700000315' },
      total: 10_000,
      orders: failed.slice(-1).map(({ code }) => code),
    }),
    // Somebody has paid the till by hand and typed a code that no booking has.
    payment(at(townDay(-2), '16:42'), {
      by: { phone: '254700000533' },
      total: 3500,
      orders: ['QZSAIL4'],
      status: 'waiting',
      came: true,
      message: '',
    }),
  );
  // Whoever was waiting for that money has long heard of it.
  for (const order of failed)
    if (order.date_for && order.date_for < townDay())
      Object.assign(order, {
        status: 'cancelled',
        message: 'It was not paid in time',
        ended_at: at(order.date_for, '12:00'),
      });
}

/** How businesses are paid: what is older than a week they have got already. */
function payouts(town: Town): void {
  // The place in the list makes the last two digits of the phone, so kikoi-kona, fifth in line,
  // ends in 04. A new seller in the middle shifts the numbers of those after it.
  for (const [index, [slug]] of BUSY.entries()) {
    const business = slugged(town, slug);
    if (!business) continue;
    const phone = `2547000006${String(index).padStart(2, '0')}`;
    // One has just changed its number.
    business.payout ??= { method: 'mpesa', phone, name: business.name, verified: slug !== 'kikoi-kona' };
  }
  // Midnight at the start of the day a week ago. Entries from before it are paid out, newer ones
  // stay owed, and accounts that belong to neither a business nor a person are left alone.
  const lately = at(townDay(-7), '00:00');
  for (const account of accountsOf(town).values())
    if (/^(business|person) /.test(account.to)) payOut(town, account, lately, entry => entry.at < lately);
  // Looks among the payouts the loop above has made, so it cannot come earlier. If the grill got
  // none, nothing is marked.
  const grill = slugged(town, 'makaa-grill');
  const last = town.paid_out?.find(({ to }) => to === `business ${grill?.id}`);
  // One has not arrived, and is still to come.
  if (last) Object.assign(last, { at: at(townDay(-5), '09:00'), failed: 'The number could not receive it' });
}

/** Who signed up which businesses, and when these came. */
const SIGNED: Record<string, string[]> = {
  field: [
    'makaa-grill',
    'mama-viungo',
    'silver-lane',
    'mikono-mitamu',
    'punda-house',
    'ukili-weavers',
    'lulu-fedha',
  ],
  agent: ['asali-spa', 'upepo-guest-house', 'kasa-snorkel', 'jiko-la-matondoni'],
};

/**
 * Both patterns read the start of a slug up to a hyphen: mama-viungo fits, while a slug that
 * starts with bibi does not fit through bi.
 */
const WOMEN = /^(mama|bi|auntie|women|three-sisters|saluni|sewing|urembo|daktari-neema)-/;
/**
 * Here upepo-kite must be followed by a hyphen too, so upepo-guest-house does not count.
 */
const YOUNG = /^(simu|kompyuta|fasta|upepo-kite|sandbank|picha|tuk-tuk)-/;

function businesses(town: Town): void {
  for (const [who, slugs] of Object.entries(SIGNED))
    for (const [index, slug] of slugs.entries()) {
      // The first of each list came 9 days ago and each further one 13 days earlier: 9, 22, 35 and
      // so on. A slug that is not in town still uses up its step.
      const business = slugged(town, slug);
      if (business)
        Object.assign(business, {
          signed_up_by: named(town, who).id,
          opened: at(townDay(-9 - 13 * index), '10:00'),
        });
    }
  // What a business already says about who runs it stays, and one that fits neither pattern gets
  // no run_by at all.
  for (const business of town.businesses) {
    const [women, youth] = [WOMEN.test(business.slug), YOUNG.test(business.slug)];
    if (women || youth) business.run_by ??= { women, youth };
  }
}

/** What people reported, the newest first. */
const SEEN: [
  kind: 'donkey' | 'rubbish' | 'other',
  days: number,
  note: string,
  lat: number,
  lng: number,
  done?: true,
][] = [
  [
    'donkey',
    0,
    'A grey donkey behind the market holds up its left foot and looks at everybody.',
    -2.2701,
    40.9022,
  ],
  [
    'rubbish',
    1,
    'Nets and bottles at the end of the Shela beach. The crabs have moved in.',
    -2.2968,
    40.9204,
  ],
  ['other', 2, 'The third step of the town jetty is loose. My uncle found out first.', -2.2692, 40.9036],
  ['rubbish', 12, 'Old paint tins beside the dhow yard.', -2.2668, 40.9001, true],
  ['donkey', 33, 'Two donkeys without water at noon near the fort.', -2.2709, 40.9029, true],
];

/** What people looked for and did not find, and how often in the last weeks. */
const MISSED: [what: string, times: number][] = [
  ['wheelchair boat', 14],
  ['kitesurf lesson', 11],
  ['vegan dinner', 9],
  ['babysitter tonight', 7],
  ['phone charger usb-c', 6],
  ['ice cream', 5],
  ['accordion teacher', 1],
];

/**
 * Numbers are given out before the list is turned round, so the newest report has the lowest id
 * but lies last of these. The hour taken off Date.now() keeps today's report out of the future: at
 * 08:00 it is dated 07:00, not 09:15.
 */
function fromPeople(town: Town): void {
  town.reports.unshift(
    ...SEEN.map(([kind, days, note, lat, lng, done], index) => ({
      id: nextId(town),
      from: index % 2 ? null : named(town, 'guest').id,
      kind,
      note,
      lat,
      lng,
      at: Math.min(at(townDay(-days), '09:15'), Date.now() - HOUR),
      status: done ? ('done' as const) : ('new' as const),
    })).reverse(),
  );
  // Spreads the counts over the last 28 days. Ice cream, nine letters with the space, falls 9, 14,
  // 19, 24 and 1 days ago. Steps of five come back to the same day only after 28 counts, so each
  // lands on its own day.
  for (const [what, times] of MISSED)
    for (let n = 0; n < times; n++) count(town, `missed ${what}`, 1, townDay(-((n * 5 + what.length) % 28)));
}

/** Boats that carried people, and people who were hired. */
function work(town: Town): void {
  // May be missing; the rides are then made all the same, as slow ones without a boat.
  const boat = town.boats.find(({ owner }) => owner === 0);
  const lanes = [
    ['town', 'shela', 400],
    ['shela', 'town', 400],
    ['town', 'matondoni', 2600],
  ] as const;
  // One ride a day, from yesterday back to ninety days ago, with the three lanes in turn. The
  // price is that of the lane, whatever the number of seats.
  const rides = Array.from({ length: DAYS }, (_, ago): KeptRide => {
    const [from, to, price] = lanes[ago % lanes.length]!;
    return {
      code: reference('BT', 6),
      token: reference('BT', 12),
      person: 0,
      status: 'completed',
      from,
      to,
      class: boat?.class ?? 'slow',
      kind: 'private',
      seats: 1 + (ago % 4),
      price,
      pay: 'mpesa',
      paid: true,
      boat: boat?.id ?? null,
      captain: null,
      guardian_phone: '',
      note: '',
      made: at(townDay(-1 - ago), weekdayOf(townDay(-1 - ago)) > 4 ? '16:30' : '08:10'),
    };
  });
  // Turned round so that the oldest comes first, and put before the rides the town has already.
  town.rides = [...rides.reverse(), ...ridesOf(town)];
  const workers = workersOf(town).filter(worker => isOffered(worker, false));
  // With nobody to hire, n % 0 would find no worker and the next step would throw. The rides above
  // are kept.
  if (!workers.length) return;
  // Eighteen jobs, five days apart, from 2 to 87 days ago, each asked for the day before at 11:00.
  const hires = Array.from({ length: 18 }, (_, n): KeptHire => {
    const worker = workers[n % workers.length]!;
    const day = townDay(-2 - 5 * n);
    return {
      code: reference('HR', 6),
      person: 0,
      service: worker.service,
      worker: worker.id,
      rate: null,
      date_from: day,
      days: 1,
      hours: '',
      people: null,
      place: 'Shela',
      note: '',
      phone: '254700000541',
      est_kes: 1500 + 500 * (n % 4),
      status: 'done',
      reply: null,
      hq_note: '',
      by_hand: true,
      made: at(add(day, -1), '11:00'),
    };
  });
  town.hires = [...hires.reverse(), ...hiresOf(town)];
}

/** Two adverts wait for the team, one of them is paid. */
function adverts(town: Town): void {
  // The flag at the end goes into booked.paid, as true or undefined, and decides whether a payment
  // is written. The advert's own paid is true for both.
  const booked = [
    ['asali-spa', 'Hands that know where it hurts', 'Half an hour, then you walk like a cat', true],
    ['kikoi-kona', 'The stripe of the season is yours', 'Woven on Monday, worn on Friday', false],
  ] as const;
  for (const [slug, title, line, paid] of booked) {
    const business = slugged(town, slug);
    if (!business) continue;
    // Kept in a name because the payment below has to point to this advert.
    const id = nextId(town);
    promosIn(town).push({
      ...BLANK,
      id,
      title,
      line,
      advertiser: business.name,
      action: `shop:${slug}`,
      places: ['top'],
      scene: slug === 'asali-spa' ? 'palms' : 'shop',
      paid: true,
      status: 'hidden',
      counted: {},
      starts: townDay(2),
      ends: townDay(15),
      booked: { business: business.id, weeks: 2, paid: paid || undefined },
    });
    if (!paid) continue;
    const names = { code: reference('PB', 8), receipt: reference('Z', 9) };
    const prompt = { ...names, person: 0, phone: business.whatsapp, total: 5000, steps: [] };
    town.prompts = [
      ...(town.prompts ?? []),
      { ...prompt, pays: { advert: id, weeks: 2 }, status: 'paid', message: '' },
    ];
  }
}

/**
 * Meant for one call per town: a second would add all of it once more.
 */
export function rememberPast(town: Town): void {
  const trouble = troubled(town);
  town.orders.unshift(...bookings(town), ...(trouble ? [trouble] : []));
  money(town, town.orders);
  businesses(town);
  payouts(town);
  fromPeople(town);
  work(town);
  adverts(town);
}
