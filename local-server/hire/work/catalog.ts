/*
 * Holds the trades of the town as one table, with the questions and papers that belong to each,
 * and turns it once, on loading, into the list that the catalogue route hands out. Labels by key
 * are derived from that same list, so a trade is added in one row. Separately, servicesFor
 * translates trades into the office's fewer services and drops repeats: plumber, porter,
 * electrician become fundi, porter.
 */
import type { WorkCatalog, WorkQuestion, WorkRole } from '../../../src/hire/work/types';

/** What people do here, what is asked about it, and which papers it needs. */

const yes = (k: string): WorkQuestion => ({ k, l: k, t: 'bool' });
/**
 * Key and label are the same text, so rewording a question changes its key as well.
 */
const some = (k: string, ...o: string[]): WorkQuestion => ({ k, l: k, t: 'multi', o });
const one = (k: string, ...o: string[]): WorkQuestion => ({ k, l: k, t: 'sel', o });
/**
 * Returns a copy, so a question shared between trades can be required in one row and stay optional
 * in another.
 */
const must = (question: WorkQuestion): WorkQuestion => ({ ...question, req: true });

const SEA = 'At sea';
const HOME = 'At home';
const GUESTS = 'With guests';
const REPAIRS = 'Repairs';
const WAYS = 'Carrying and driving';

/**
 * This one object stands in the rows of several trades, so a change to it shows in all of them.
 */
const tools = yes('own tools');
const swims = yes('swims well');
const boats = must(some('boats', 'Dhow', 'Mashua', 'Speedboat'));

/** In the order in which it is offered. */
const ROLE_ROWS: [key: string, label: string, group: string, needs: string, ...fields: WorkQuestion[]][] = [
  ['captain', 'Captain', SEA, 'licence', boats, yes('night sailing'), yes('spear fishing')],
  ['crew', 'Boat crew', SEA, '', swims, yes('cooks on board')],
  [
    'babysitter',
    'Babysitter',
    HOME,
    'good_conduct',
    must(some('ages', 'Babies', 'Toddlers', 'School age')),
    swims,
  ],
  ['househelp', 'House help', HOME, '', some('work', 'Cleaning', 'Laundry', 'Ironing', 'Shopping')],
  [
    'cook',
    'Cook',
    HOME,
    'food',
    must(some('dishes', 'Swahili', 'Seafood', 'Vegetarian', 'Italian', 'Baking')),
  ],
  ['guide', 'Guide', GUESTS, '', some('tours', 'Old town', 'Islands', 'Birds', 'Food')],
  ['translator', 'Translator', GUESTS, '', { k: 'languages', l: 'languages', t: 'text' }],
  ['photographer', 'Photographer', GUESTS, '', yes('own camera'), yes('flies a drone')],
  ['henna', 'Henna artist', GUESTS, '', one('henna', 'Natural', 'Black')],
  ['massage', 'Massage therapist', GUESTS, 'certificate', yes('own table')],
  ['trainer', 'Trainer', GUESTS, 'certificate', some('sports', 'Yoga', 'Swimming', 'Running')],
  ['plumber', 'Plumber', REPAIRS, '', tools, yes('water pumps')],
  ['electrician', 'Electrician', REPAIRS, 'licence', tools, yes('solar power')],
  ['fundi', 'Handyman', REPAIRS, '', tools],
  ['ac_repair', 'Air-con repair', REPAIRS, '', tools],
  ['carpenter', 'Carpenter', REPAIRS, '', tools, some('works with', 'Mango wood', 'Mangrove poles')],
  ['driver', 'Driver', WAYS, 'licence', one('vehicle', 'Tuk-tuk', 'Car', 'Motorbike')],
  ['porter', 'Porter', WAYS, '', yes('own donkey'), yes('own cart')],
  ['mechanic', 'Boat mechanic', REPAIRS, '', tools, some('engines', '15 hp', '40 hp', 'Diesel')],
  ['phone_repair', 'Phone repair', REPAIRS, '', tools],
  ['locksmith', 'Locksmith', REPAIRS, 'good_conduct', tools],
  [
    'runner',
    'Delivery team (runner)',
    WAYS,
    'good_conduct',
    one('on the way', 'On foot', 'By bicycle', 'By boat'),
  ],
];

/**
 * Splitting an empty text gives one empty word, which the filter removes, so the trade needs no
 * papers. Left in, that word would match no check, and takeTrades would hold the trade back from
 * anybody past the draft stage. Several papers can stand in one row with spaces between them.
 */
export const WORK_ROLES: WorkRole[] = ROLE_ROWS.map(([key, label, group, needs, ...fields]) => ({
  key,
  label,
  group,
  fields,
  needs: needs.split(' ').filter(Boolean),
}));

/**
 * A key that is not in the table gives undefined despite the type, which is why the public page
 * falls back to the key itself.
 */
export const ROLES: Record<string, string> = Object.fromEntries(
  WORK_ROLES.map(({ key, label }) => [key, label]),
);

export const WORK_AREAS = ['Zandrel Town', 'Langoni', 'Shela', 'Manda', 'Matondoni', 'Kipungani', 'Pate'];

export const WORK_LANGS = ['Kiswahili', 'English', 'Italian', 'German', 'French', 'Arabic'];

/**
 * The keys are the paper kinds that the rows above name as needs. Each also has its check in
 * CHECK_OF, where food and certificate lead to the same one, so a new kind has to be entered in
 * both places.
 */
export const WORK_PAPERS: Record<string, string> = {
  id_front: 'ID card, front side',
  good_conduct: 'Police good-conduct certificate',
  first_aid: 'First aid certificate',
  licence: 'Licence (boat / trade)',
  food: 'Food hygiene certificate',
  certificate: 'Certificate of your trade',
};

/**
 * Gives out the shared lists themselves, not copies, so a caller must not change them.
 */
export const workCatalog = (): WorkCatalog => ({
  roles: WORK_ROLES,
  areas: WORK_AREAS,
  langs: WORK_LANGS,
  docs: WORK_PAPERS,
});

/** The office's rate card has one kind of help for several trades. */
const SERVICE_OF: Record<string, string> = {
  crew: 'captain',
  translator: 'guide',
  massage: 'trainer',
  driver: 'porter',
  runner: 'porter',
  plumber: 'fundi',
  electrician: 'fundi',
  ac_repair: 'fundi',
  carpenter: 'fundi',
  mechanic: 'fundi',
  phone_repair: 'fundi',
  locksmith: 'fundi',
};

/** What the office calls these trades, the main one first. */
export const servicesFor = (roles: readonly string[]): string[] => [
  ...new Set(roles.map(role => SERVICE_OF[role] ?? role)),
];
