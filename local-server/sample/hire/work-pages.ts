/*
 * Gives workers of the town a public page and two of them an account. openWorkPages finds each
 * worker by name, hands out page ids first, then builds the pages, in which crew names become
 * those ids, and last creates the accounts. The workers must already be in the town under exactly
 * the names used here, since a name that is not found throws.
 */
import { addPerson } from '../../accounts/accounts';
import { workersOf } from '../../hire/records';
import type { KeptWorkPage } from '../../hire/work-pages';
import { nextId, type Town } from '../../store/town';

/** What people tell of their trades on their public pages. */

type Page = [
  name: string,
  roles: string,
  headline: string,
  areas: string,
  rates: KeptWorkPage['rates'],
  more?: Partial<Omit<KeptWorkPage, 'crew'>> & { crew?: string },
];

/**
 * Friday is left out. The rows that use this share the one array, and openWorkPages copies only
 * the top level of a row, so the finished pages share it too. Give a page a new list instead of
 * changing this one in place.
 */
const WEEK = ['Mon', 'Tue', 'Wed', 'Thu', 'Sat', 'Sun'];
/**
 * Shared between rows in the same way as WEEK. Omar Kassim's row spreads it into a list of its
 * own, because he has a second training.
 */
const firstAid = [{ title: 'First aid' }];

/**
 * Roles are split at single spaces, so a role of two words needs an underscore, as in 'ac_repair'.
 * Areas and crew are split at a comma with one space after it, which lets 'Zandrel Town' stay
 * whole. Each crew name must itself have a row here, or it has no page id to point to.
 */
const PAGES: Page[] = [
  [
    'Omar Kassim',
    'captain guide',
    'Sails by the wind, lands by the tide',
    'Zandrel Town, Shela, Manda',
    { day: 3500, note: 'Fuel is yours' },
    {
      crew: 'Nassir Famau, Swaleh Kombo, Fumo Lali',
      avail: { days: WEEK, from: '06:00', to: '18:30' },
      skills: {
        captain: { boats: ['Dhow', 'Mashua', 'Speedboat'], 'night sailing': true, 'spear fishing': false },
      },
      trainings: [{ title: 'Boat safety' }, ...firstAid],
    },
  ],
  [
    'Nassir Famau',
    'captain mechanic',
    'A boat that starts is half the trip',
    'Matondoni, Zandrel Town',
    { day: 3500, job: 1000 },
    {
      crew: 'Omar Kassim, Fumo Lali',
      skills: {
        captain: { boats: ['Speedboat', 'Dhow'] },
        mechanic: { 'own tools': true, engines: ['15 hp', '40 hp'] },
      },
      trainings: [{ title: 'Boat safety' }],
    },
  ],
  [
    'Swaleh Kombo',
    'crew guide',
    'Mangroves, crabs and where to step',
    'Kipungani, Shela',
    { day: 1500 },
    {
      crew: 'Omar Kassim',
      skills: { crew: { 'swims well': true, 'cooks on board': true } },
      trainings: firstAid,
    },
  ],
  [
    'Fumo Lali',
    'captain mechanic',
    'Knows the channel to Pate by its colours',
    'Pate, Zandrel Town',
    { day: 3500 },
    { crew: 'Omar Kassim, Nassir Famau', skills: { mechanic: { 'own tools': true } } },
  ],
  [
    'Mwanaidi Bakari',
    'babysitter househelp',
    'Children sleep when she tells about the hare',
    'Shela, Zandrel Town',
    { hour: 400, day: 2000 },
    {
      avail: { days: WEEK, from: '08:00', to: '22:00', live: 'either' },
      skills: { babysitter: { ages: ['Babies', 'Toddlers', 'School age'], 'swims well': true } },
      trainings: firstAid,
    },
  ],
  [
    'Salama Yusuf',
    'babysitter',
    'Babies, and parents who need a night out',
    'Langoni, Zandrel Town, Shela',
    { hour: 350, day: 2000, month: 22_000 },
    { avail: { live: 'out' }, trainings: firstAid },
  ],
  [
    'Zuhura Ali',
    'cook',
    'Coconut fish, pilau, and clean pots',
    'Zandrel Town, Shela',
    { day: 4000, job: 2000, note: 'You buy the food, or I do with your money' },
    {
      avail: { days: WEEK },
      skills: { cook: { dishes: ['Swahili', 'Seafood', 'Vegetarian'] } },
      trainings: [{ title: 'Food hygiene' }],
    },
  ],
  [
    'Halima Shee',
    'househelp',
    'Sand has no chance',
    'Shela',
    { day: 1500, month: 18_000 },
    { avail: { live: 'out' } },
  ],
  [
    'Kassim Madi',
    'guide translator',
    'Forty years of carved doors',
    'Zandrel Town',
    { hour: 750, day: 4000 },
  ],
  ['Asha Kombo', 'henna', 'Leaves ground this morning', 'Langoni, Zandrel Town', { job: 800 }],
  ['Otieno Odhiambo', 'photographer', 'Waits for the light', 'Shela, Manda', { hour: 5000 }],
  [
    'Juma Athman',
    'plumber fundi carpenter locksmith',
    'Pipes, pumps and doors that stick',
    'Zandrel Town, Langoni, Shela',
    { job: 500, day: 2000 },
    {
      skills: {
        plumber: { 'own tools': true, 'water pumps': true },
        carpenter: { 'works with': ['Mango wood', 'Mangrove poles'] },
      },
    },
  ],
  [
    'Feisal Mohamed',
    'electrician plumber ac_repair phone_repair',
    'Switches it off first',
    'Shela, Zandrel Town',
    { job: 700, day: 2500 },
    { skills: { electrician: { 'solar power': true, licence: 'Class C' } } },
  ],
  ['Musa Shali', 'porter driver', 'His donkey is called Engineer', 'Shela, Zandrel Town', { job: 200 }],
  ['Wanjiru Kamau', 'trainer massage', 'Yoga before the sun is strong', 'Shela', { hour: 3000 }],
];

/** Two who come when a pipe bursts, each with a phone of their own. */
const CALLED: Record<string, string> = {
  'Juma Athman': 'plumber@zandrel.example',
  'Feisal Mohamed': 'electrician@zandrel.example',
};

export function openWorkPages(town: Town): void {
  const called = (name: string) => workersOf(town).find(worker => worker.name === name)!;
  // All ids are handed out before the first page is built, because crews point forwards as well as
  // back: Omar Kassim's page needs the id of Nassir Famau, whose row comes after his. In a single
  // pass that id would still be undefined.
  for (const [name] of PAGES) called(name).person_id = nextId(town);
  const pageOf = (name: string): number => called(name).person_id!;
  // Rows may end after the rates, as Kassim Madi's does, hence the empty object as default. The
  // crew is taken out of the rest because there it is a string of names; left in, the spread at
  // the end would put that string over the list of ids. The same spread lets a row replace the
  // empty avail, skills and trainings.
  town.work_pages = PAGES.map(([name, roles, headline, areas, rates, { crew, ...more } = {}]) => ({
    id: pageOf(name),
    roles: roles.split(' '),
    headline,
    areas: areas.split(', '),
    rates,
    avail: {},
    skills: {},
    trainings: [],
    crew: crew?.split(', ').map(pageOf) ?? [],
    ...more,
  }));
  // The account is a second id beside person_id: person_id is the id of the page, account is the
  // id of the person that addPerson returns. Name and phone come from the worker's record, so the
  // two agree.
  for (const [name, email] of Object.entries(CALLED)) {
    const { phone } = called(name);
    called(name).account = addPerson(town, email, { name, phone }).id;
  }
}
