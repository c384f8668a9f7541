import { items } from '../../src/data/catalogue';
import { slug as slugOf } from '../../src/data/slug';
import type { UserRole } from '../../src/server/types';
import { addPerson } from '../accounts/accounts';
import { type Business, type Listing, nextId, type Person, type Town } from '../store/town';
import { SEA_TRIPS } from './boats/sample-boat-pages';
import { SAMPLE_SAILORS, sampleFleet } from './boats/sample-boats';
import { fitOutBoats } from './boats/sample-on-board';
import { BUSINESSES } from './business/sample-businesses';
import { sampleEvents } from './community/sample-events';
import { sampleClips } from './discover/sample-clips';
import { STORIES } from './discover/sample-stories';
import { BEST_MONTHS } from './explore/sample-best-months';
import { GROUPS } from './explore/sample-groups';
import { registerPeople } from './hire/register';
import { openWorkPages } from './hire/work-pages';
import { WORDS } from './lang/sample-words';
import { FOOD_KINDS, KITCHENS, NEIGHBOURS } from './market/food/kitchens';
import { hireTeam } from './market/food/team';
import { fillDesk } from './market/sample-bookings';
import { fillRounds } from './market/sample-deliveries';
import { bookDepartures } from './market/sample-departures';
import { makeOffers } from './market/sample-offers';
import { fillRunners } from './market/sample-runners';
import { leaveNotes } from './me/sample-notes';
import { DETAILS } from './places/sample-details';
import { ADOPTED, MORE, type Place, TAGS } from './places/sample-listings';
import { HOUSES, LOOKS } from './places/sample-places';
import { BETTER, TRADE } from './places/sample-trade';
import type { Trader, Ware } from './places/traders/trader';
import { TRADERS } from './places/traders/traders';
import { putTripsTogether } from './plan/sample-partner-trips';
import { fillInbox } from './staff/sample-waiting';
import { beginDrafts } from './wizard/sample-drafts';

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
    points: [],
    waiting: [],
    trips: [],
    boats: [],
    sailors: SAMPLE_SAILORS.map(sailor => ({ ...sailor })),
    looks: { ...LOOKS },
    desks: { plan: '254700000201', boats: '254700000202', shop: '254700000203', support: '254700000204' },
    env: 'local',
    questions: [],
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
    paid_out: index ? undefined : 64_000,
    claim: index ? String(100_000 + index) : undefined,
    building: HOUSES[slug],
    ...STORIES[slug],
  }));
  town.items = [...adopted(town), ...more(town)];
  for (const item of town.items) {
    if (ASHORE.includes(item.title)) item.exp = '';
    item.more = DETAILS[item.ref ?? item.title];
    item.clips = sampleClips(item.ref ?? item.title);
  }
  const house = town.items.find(({ ref }) => ref === 'stay-zandrel-house')!;
  for (const room of town.items) if (room.title.startsWith(`${house.title}:`)) room.parent_id = house.id;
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
  for (const item of town.items) if (item.cat === 'shop') item.sub ??= SHELF[item.kind ?? ''];
  for (const item of town.items) Object.assign(item, SEA_TRIPS[item.ref ?? item.title]);
  for (const business of town.businesses) business.group = GROUPS[business.slug];
  beginDrafts(town);
  bookDepartures(town);
  leaveNotes(town);
  fillInbox(town);
  fillDesk(town);
  fillRounds(town);
  fillRunners(town);
  openKitchens(town);
  makeOffers(town);
  fitOutBoats(town);
  registerPeople(town);
  openWorkPages(town);
  putTripsTogether(town);
  return town;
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

const businessId = (town: Town, slug: string): number => town.businesses.find(one => one.slug === slug)!.id;

/** The kitchens with their menus, and the team that brings what they cook. */
function openKitchens(town: Town): void {
  for (const item of town.items) item.kind ??= FOOD_KINDS[item.ref ?? item.title];
  const jiko = town.businesses.find(({ slug }) => slug === 'jiko-la-majirani')!;
  const { area = '', lat, lng } = town.items.find(({ title }) => title === 'Friday biryani')!;
  jiko.kitchen = NEIGHBOURS.kitchen;
  for (const dish of NEIGHBOURS.sells)
    town.items.push(listed(town, jiko.id, [area, lat!, lng!], { cat: 'food', ...dish }));
  for (const kitchen of KITCHENS) settle(town, kitchen);
  const [cook, runner] = [
    addPerson(town, 'kitchen@zandrel.example', {
      phone: '254700000007',
      name: 'Halima Swaleh',
      role: 'provider',
    }),
    addPerson(town, 'runner@zandrel.example', { phone: '254700000008', name: 'Hamisi Bakari' }),
  ];
  town.businesses.find(({ slug }) => slug === slugOf(KITCHENS[0]!.name))!.owners = [cook.id];
  hireTeam(town, runner);
}

/** The app's own drawings by their kinds, and photos that stand for a drawing; any other picture has been uploaded. */
const FOLDERS: [names: RegExp, folder: string][] = [
  [/^(item|sm|her|ev)-/, '/img/p'],
  [/^demo-/, '/img/demo'],
  [/./, '/uploads'],
];
const photos = (pictures: string): string[] =>
  pictures
    .split(' ')
    .filter(Boolean)
    .map(name => `${FOLDERS.find(([names]) => names.test(name))![1]}/${name.replace('demo-', '')}.webp`);

/** The packaged listings, as the server tells them. */
const adopted = (town: Town): Listing[] =>
  items.flatMap(item => {
    const known = ADOPTED[item.id];
    if (!known) return [];
    const [business, , , pictures, unit] = known;
    const {
      id: ref,
      cat,
      name: title,
      area,
      price,
      halal,
      desc: description,
      bookType: book_type,
      sub,
      lat,
      lng,
    } = item;
    return {
      id: nextId(town),
      ...{
        ref,
        title,
        cat,
        area,
        price,
        halal,
        description,
        book_type,
        sub,
        lat,
        lng,
        unit,
      },
      photos: photos(pictures),
      ftags: TAGS[ref] ?? [],
      ...BETTER[ref],
      business: businessId(town, business),
      status: 'live',
      changed: 0,
    };
  });

const more = (town: Town): Listing[] =>
  [...MORE, ...TRADE].map(({ by, at, ...row }) => listed(town, businessId(town, by), at, row));

const listed = (
  town: Town,
  business: number,
  [area, lat, lng]: Place,
  { pictures, stars: _, ...row }: Ware & { cat: string },
): Listing => ({
  id: nextId(town),
  ...{ ref: null, area, lat, lng },
  photos: photos(pictures),
  ftags: [],
  book_type: 'instant',
  ...row,
  business,
  status: 'live',
  changed: 0,
});

/** A business stands where its listings are and shows their pictures. */
function describe(business: Business, all: Listing[]): void {
  const { lat, lng, photos: gallery } = all.find(item => item.business === business.id)!;
  Object.assign(business, { lat, lng, cover: gallery?.[0], gallery });
}

/** Opens a trader's business, and puts on sale what they have. */
function settle(town: Town, { sells, at, ...trader }: Trader): void {
  const [area, lat, lng] = at;
  const number = town.businesses.length;
  const gallery = [...new Set(sells.flatMap(({ pictures }) => photos(pictures)))].slice(0, 6);
  const business: Business = {
    id: nextId(town),
    slug: slugOf(trader.name),
    ...trader,
    ...{ area, lat, lng, gallery, cover: gallery[0] },
    whatsapp: String(254_700_000_400 + number),
    status: 'live',
    owners: [],
    claim: String(100_000 + number),
  };
  town.businesses.push(business);
  for (const ware of sells)
    town.items.push(listed(town, business.id, ware.at ?? at, { cat: trader.category, ...ware }));
}
