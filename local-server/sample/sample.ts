import type { UserRole } from '../../src/server/types';
import { townDay } from '../../src/shell/calendar/dates';
import { phoneNumber } from '../../src/shell/text/phone';
import { SEAT } from '../../src/town/boats/timetable';
import { addPerson } from '../accounts/accounts';
import { leaves, sailsOf } from '../boats/sails/kept-sails';
import { changeBoat } from '../boats/sails/sail-boats';
import { seatBack } from '../boats/sails/sail-seats';
import { olderFare } from '../boats/taxi/pass';
import { fareBack, paidFare, ridesOf } from '../boats/taxi/rides';
import { knowOffice, openOffice } from '../business/town-office';
import { hiresOf } from '../hire/records';
import { renewGifts } from '../market/gifts/kept-vouchers';
import { renewOrders } from '../market/orders/leaning/older-files';
import { renewPayments } from '../market/paying/kept-payments';
import { nextId, type Person, type Town } from '../store/town';
import { applyAnswers } from '../wizard/answers';
import { advertise } from './adverts/sample-promos';
import { flyIn } from './boats/sample-airlines';
import { SAMPLE_CREW, SEA_TRIPS } from './boats/sample-boat-pages';
import { SAMPLE_SAILORS, sampleFleet } from './boats/sample-boats';
import { fitOutBoats } from './boats/sample-on-board';
import { BUSINESSES } from './business/sample-businesses';
import { keepBooks } from './business/sample-day-book';
import { openHouse, receive } from './business/sample-host';
import { helpToLicences } from './business/sample-licences';
import { openPages } from './business/sample-pages';
import { showPapers } from './business/sample-papers';
import { fillWeeks } from './business/sample-weeks';
import { fillChats } from './community/sample-chats';
import { sampleEvents } from './community/sample-events';
import { askTown } from './community/sample-requests';
import { shareFinds } from './conditions/culture/culture';
import { sampleClips } from './discover/sample-clips';
import { STORIES } from './discover/sample-stories';
import { BEST_MONTHS } from './explore/sample-best-months';
import { GROUPS } from './explore/sample-groups';
import { putInFront } from './explore/sample-picks';
import { registerPeople } from './hire/register';
import { findWork } from './hire/work';
import { openWorkPages } from './hire/work-pages';
import { WORDS } from './lang/sample-words';
import { fillMarket } from './market/fill';
import { bookDepartures } from './market/sample-departures';
import { findCreators } from './me/sample-creators';
import { leaveNotes } from './me/sample-notes';
import { giveCard, moveIn, openRoomService } from './me/sample-stay';
import { adopted, describe, more, settle } from './places/put-on-sale';
import { CAPTIONS, DETAILS, VISITS } from './places/sample-details';
import { HOUSES, LOOKS } from './places/sample-places';
import { TRADERS } from './places/traders/traders';
import { putTripsTogether } from './plan/sample-partner-trips';
import { countDays } from './staff/sample-counts';
import { rememberPast } from './staff/sample-past';
import { askForPackage, travel, workTogether } from './staff/sample-planning';
import { beginUpkeep } from './staff/sample-upkeep';
import { fillInbox } from './staff/sample-waiting';
import { beginDrafts } from './wizard/sample-drafts';
import { openCounter } from './wizard/sample-shop';
import { measureClothes } from './wizard/sample-size-guides';

/** Somebody for each role; all sign in with a code. */
const PEOPLE: [email: string, phone: string, name: string, role: UserRole, more?: Partial<Person>][] = [
  ['guest@zandrel.example', '254700000001', 'Amina Yusuf', 'client', { alerts: ['fish', 'boats'] }],
  ['captain@zandrel.example', '254700000002', 'Salim Bwana', 'provider', { alerts: ['tide', 'fish'] }],
  ['field@zandrel.example', '254700000003', 'Khadija Omar', 'client', { agent: true }],
  ['agent@zandrel.example', '254700000004', 'Fatma Shee', 'agent'],
  ['admin@zandrel.example', '254700000005', 'Athman Lali', 'admin'],
  ['super@zandrel.example', '254700000006', 'Zainab Mohamed', 'admin', { super: true }],
];

/** Their names speak of the creek, but they are no boat trips. */
const ASHORE = ['Plant a mangrove', 'Crab lunch at the creek'];

/** For hostile towns: a text that would run if a screen took it for markup. */
const HOSTILE = `"><img src=x onerror=alert(1)>'`;

/** What goes on in the town, in this order: the later ones build on what the earlier ones have left. */
const FILLS: ((town: Town) => void)[] = [
  openPages,
  showPapers,
  beginDrafts,
  measureClothes,
  leaveNotes,
  fillInbox,
  ...fillMarket,
  fitOutBoats,
  registerPeople,
  openWorkPages,
  findWork,
  putTripsTogether,
  putInFront,
  openRoomService,
  giveCard,
  askTown,
  findCreators,
  fillChats,
  advertise,
  keepBooks,
  helpToLicences,
  flyIn,
  workTogether,
  beginUpkeep,
  countDays,
  shareFinds,
  openOffice,
];

/** A new town. One whose name begins with "hostile" has the hostile text where people and servers put theirs. */
export function sampleTown(name: string): Town {
  const hostile = name.startsWith('hostile');
  const town: Town = {
    health: {
      yavo: false,
      social: {},
      sms: true,
      ai: {},
      mods: {},
      pilot: ['Shela', hostile ? HOSTILE : 'Zandrel Town'],
      card: true,
    },
    people: [],
    sessions: [],
    codes: {},
    businesses: [],
    items: [],
    orders: [],
    payments: [],
    playing: {},
    // In the towns of tests the wind blows only where they say so.
    fronts: name ? [] : undefined,
    points: [],
    waiting: [],
    trips: [],
    boats: [],
    sailors: [...SAMPLE_SAILORS, ...SAMPLE_CREW].map(sailor => ({ ...sailor })),
    looks: { ...LOOKS },
    desks: { plan: '254700000201', boats: '254700000202', shop: '254700000203', support: '254700000204' },
    env: 'local',
    events: sampleEvents(),
    likes: {},
    uploads: {},
    words: WORDS,
    tiles: { boats: [['Boat taxi', hostile ? HOSTILE : 'Day and night']] },
    counts: {},
    feedback: [],
    reports: [],
    errors: [],
    answers: {},
    lastId: 1000,
    refusalEnd: hostile ? ` ${HOSTILE}` : '',
  };
  for (const [email, phone, called, role, more] of PEOPLE)
    addPerson(town, email, { phone, name: hostile ? HOSTILE : called, role, ...more });
  const captain = town.people.find(({ role }) => role === 'provider')!;
  town.boats = sampleFleet(captain.id);
  town.businesses = BUSINESSES.map(([slug, called, kind, category, area], index) => ({
    id: nextId(town),
    slug,
    name: called,
    kind,
    category,
    area,
    whatsapp: `2547000001${String(index).padStart(2, '0')}`,
    status: 'live',
    owners: index ? [] : [captain.id],
    source: 'owner-agreed',
    claim: index ? String(100_000 + index) : undefined,
    building: HOUSES[slug],
    ...STORIES[slug],
  }));
  town.items = [...adopted(town), ...more(town)];
  town.captions = { ...CAPTIONS };
  for (const item of town.items) {
    if (ASHORE.includes(item.title)) item.exp = '';
    item.more = DETAILS[item.ref ?? item.title];
    item.clips = sampleClips(item.ref ?? item.title);
  }
  const villa = town.items.find(({ ref }) => ref === 'acc-0002')!;
  for (const room of town.items) if (room.title === 'Hammock room by the pool') room.parent_id = villa.id;
  if (hostile) {
    town.businesses[0]!.name = HOSTILE;
    town.items[0]!.title = HOSTILE;
  }
  for (const business of town.businesses) describe(business, town.items);
  for (const trader of TRADERS) settle(town, trader);
  for (const item of town.items) {
    const best = BEST_MONTHS[item.ref ?? item.title];
    if (best) item.more = { ...item.more, best };
  }
  for (const item of town.items)
    if (VISITS.includes(item.title))
      item.more = { ...item.more, attrs: { ...item.more?.attrs, comes: true } };
  for (const item of town.items) if (item.cat === 'shop') item.sub ??= SHELF[item.kind ?? ''];
  for (const item of town.items) applyAnswers(item);
  for (const item of town.items) Object.assign(item, SEA_TRIPS[item.ref ?? item.title]);
  for (const business of town.businesses) business.group = GROUPS[business.slug];
  for (const fill of FILLS) fill(town);
  // Most tests count what their own guest has booked.
  const has = (kind: string): boolean => !name || name.startsWith('whole') || name.startsWith(kind);
  if (has('stay')) moveIn(town);
  if (has('travel')) {
    travel(town);
    askForPackage(town);
  }
  if (has('host')) openHouse(town);
  if (has('week')) fillWeeks(town);
  if (has('shop')) openCounter(town, name !== '');
  if (has('past')) rememberPast(town);
  return town;
}

/** A town whose events are over gets those of a new one, and company to join. Its guest is there again. */
export function renew(town: Town, { events, orders }: Town): void {
  renewPayments(town);
  if (orders.some(({ cat, person }) => cat === 'stay' && person)) moveIn(town);
  receive(town);
  knowOffice(town);
  // Older files know who sails, but not with which boat.
  for (const sail of sailsOf(town))
    if (!sail.boat && !sail.off && leaves(sail) > Date.now()) changeBoat(town, sail);
  // Older files name such money with its seat alone.
  for (const seat of town.sail_seats ?? [])
    if (seat.refund === 'due' && !town.sent_back?.some(({ id }) => id === seat.id)) seatBack(town, seat);
  // Older files do not say what a pass has paid.
  for (const ride of ridesOf(town))
    if (ride.paid && ride.paid_by === 'pass') ride.from_pass ??= olderFare(ride, ride.price);
  for (const seat of town.seats ?? [])
    if (seat.pay === 'pass') seat.from_pass ??= olderFare(seat, SEAT * seat.seats);
  // Older files have kept the rest of a fare of which a part had gone back before its ride was off.
  for (const ride of ridesOf(town))
    if (!ride.paid && paidFare(town, ride)) fareBack(town, Object.assign(ride, { paid: true }));
  // Older files have reports without a number, and phones as they were typed.
  for (const report of town.reports) report.id ??= nextId(town);
  renewOrders(town);
  renewGifts(town);
  for (const hire of hiresOf(town)) hire.phone = phoneNumber(hire.phone) || hire.phone;
  if (!town.events.every(({ starts, ends }) => (ends || starts) < townDay())) return;
  town.events = events;
  bookDepartures(town);
}

/** The label under which shops sell what traders of these kinds have. */
const SHELF: Record<string, string> = {
  'store.market': 'Groceries',
  'store.groceries': 'Groceries',
  'store.farm': 'Groceries',
  'store.pharmacy': 'Pharmacy',
  'store.boat_sale': 'Boats & engines',
  'store.boatparts': 'Boats & engines',
  'store.fishing': 'Boats & engines',
};
