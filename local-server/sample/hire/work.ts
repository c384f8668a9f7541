/*
 * Fills the working side of the town: courses, offers from businesses, one worker's own file,
 * three unfinished or hidden profiles, and two applications. findWork runs it all and relies on
 * what is there already: the businesses that OFFERS names by slug, and a first worker who has an
 * account. The offers are made before the applications, which are put into one of them afterwards.
 */
import type { Training, WorkJob } from '../../../src/hire/work/shift-types';
import { add, townDay } from '../../../src/shell/calendar/dates';
import { addPerson } from '../../accounts/accounts';
import { type KeptWorker, workersOf } from '../../hire/records';
import { servicesFor } from '../../hire/work/catalog';
import { recordsOf, type WorkFile } from '../../hire/work/files';
import { begun } from '../../hire/work/profile';
import type { KeptJob } from '../../hire/work/shifts';
import { nextId, type Town } from '../../store/town';

/** What people at work have written for themselves, what businesses offer them, and courses. */

const COURSES: Training[] = [
  {
    title: 'First aid',
    provider: 'Zandrel Hospital',
    dates: 'The first Saturday of each month',
    place: 'The hospital’s veranda',
    contact: '0700 000 303',
  },
  { title: 'Food hygiene', provider: 'Public health office', place: 'Zandrel Town', price: 1500 },
  { title: 'Boat safety', provider: 'Harbour Office', dates: 'Two days, after the full moon', price: 2500 },
  { title: 'Swimming for crews', provider: 'First Wave', place: 'Shela beach' },
];

type Offer = [business: string, title: string, role: string, pay: number, more: Partial<WorkJob>];

/**
 * The order counts. An offer's position sets the day of its shift, and findWork puts the
 * applications into the second one.
 */
const OFFERS: Offer[] = [
  [
    ...(['makaa-grill', 'Two cooks for a wedding dinner', 'cook', 2500] as const),
    { people: 2, description: 'Eighty guests, one goat, and an aunt who tastes everything.' },
  ],
  ['velora-sands', 'Babysitter for a family of five', 'babysitter', 400, { pay_unit: 'hour' }],
  [
    ...(['kasa-beach-hotel', 'House help, six days a week', 'househelp', 18_000] as const),
    { kind: 'job', pay_unit: 'month', description: 'Rooms by noon, then the garden is yours.' },
  ],
  ['jetty-porters', 'Carry for the noon boat', 'porter', 600, { people: 4 }],
];

const inDays = (days: number, time: string): string => `${townDay(days)} ${time}`;

function offered(town: Town, [slug, title, role, pay, more]: Offer, at: number): KeptJob {
  // Read from the row, because the kind below is only the default that the spread at the end may
  // replace.
  const isJob = more.kind === 'job';
  // Shifts get a start and an end, jobs only a closing day. The first offer runs from 15:00 to
  // 22:00 on townDay(2), the second on townDay(3) and the fourth on townDay(5). The third is a
  // job, so both times stay empty and it closes on townDay(20). The row's own details come last
  // and win, such as pay by the hour for the babysitter.
  return {
    id: nextId(town),
    business: town.businesses.find(one => one.slug === slug)!.id,
    title,
    role,
    pay,
    kind: 'shift',
    people: 1,
    pay_unit: 'shift',
    description: '',
    status: 'open',
    apps: [],
    starts: isJob ? '' : inDays(at + 2, '15:00'),
    ends: isJob ? '' : inDays(at + 2, '22:00'),
    closes: isJob ? townDay(20) : '',
    ...more,
  };
}

/** Three months of work beside the app. */
const EARNED: [days: number, what: string, amount: number][] = [
  [3, 'Twins, until the film was over', 1600],
  [11, 'A whole day in Shela', 2000],
  [29, 'Two evenings at the guest house', 2400],
  [38, 'A wedding: nine children, one balloon', 3000],
  [52, 'A whole day in Shela', 2000],
  [71, 'A night beside a cot', 2500],
];

/**
 * Only for a worker who already has an account, since the file takes that as its person. The
 * worker is free until six hours after the file is made, and the days in EARNED are counted back
 * from today, so the record stays recent whenever the town is built.
 */
const fileFor = (town: Town, { account, id }: KeptWorker): WorkFile => ({
  person: account!,
  worker: id,
  callout: true,
  evening_pct: 20,
  blocked: [],
  calls: [],
  free_until: Date.now() + 6 * 3_600_000,
  docs: [],
  refs: [
    { name: 'Clara', phone: '0700 000 041', relation: 'I looked after her daughter for two years' },
    { name: 'Peter', phone: '0700 000 042', relation: 'Every August, for the baby' },
  ],
  earned: EARNED.map(([days, what, amount]) => ({
    id: nextId(town),
    day: add(townDay(), -days),
    what,
    amount,
  })),
});

/** Profiles that guests do not see: one is not sent yet, one waits for the office, one was paused. */
const UNSEEN: [email: string, name: string, role: string, status: KeptWorker['status'], bio: string][] = [
  ['rukia', 'Rukia Abdalla', 'cook', 'waiting', 'Biryani for two or for two hundred. The pot decides.'],
  ['hamisi', 'Hamisi Mzee', 'runner', 'draft', 'Knows every lane, and which ones the donkeys block.'],
  ['bakari', 'Bakari Shee', 'driver', 'paused', 'Drives the only tuk-tuk that has a name.'],
];

/**
 * Opens a profile through begun, then fills in the records that recordsOf finds for it.
 * Object.assign changes those records in place and leaves their other fields as begun set them.
 * The position keeps the phone numbers apart: the last digits are 650, 651 and 652.
 */
function write(town: Town, [email, name, role, status, bio]: (typeof UNSEEN)[number], at: number): void {
  const phone = String(254_700_000_650 + at);
  const file = begun(town, addPerson(town, `${email}@zandrel.example`, { name, phone }));
  const { worker, page } = recordsOf(town, file);
  Object.assign(worker, { status, bio, service: servicesFor([role])[0], area: 'Langoni', checks: ['id'] });
  Object.assign(page, { roles: [role], areas: ['Langoni'], rates: { day: 1500 } });
}

export function findWork(town: Town): void {
  // Each course is copied, so a change in the town does not reach the constant.
  town.trainings = COURSES.map(course => ({ ...course }));
  town.work_jobs = OFFERS.map((offer, at) => offered(town, offer, at));
  const [nanny] = workersOf(town);
  const salama = workersOf(town).find(({ name }) => name === 'Salama Yusuf');
  // This replaces the whole list, so it comes before write starts the other profiles; any file put
  // there earlier would be lost.
  town.work_files = [fileFor(town, nanny!)];
  UNSEEN.forEach((one, at) => {
    write(town, one, at);
  });
  // Skips the first offer and takes the second, the family that needs a babysitter. Both
  // applications name the worker by the id of the worker's record, not by account or page id.
  const [, families] = town.work_jobs;
  families!.apps = [nanny!, salama!].map(({ id }) => ({
    id: nextId(town),
    worker: id,
    note: '',
    status: 'applied',
  }));
}
