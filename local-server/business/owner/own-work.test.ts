/*
 * Checks that one person's promises on the water and ashore keep each other's hours free.
 * `harbour` builds a town where the captain of a boat is also a worker for hire and the sole owner
 * of a business, with two rides waiting. The table `WORK` then adds one kind of work at a time,
 * and the first test expects the ride at that hour to be gone and the work to stand in the day's
 * list. The last test goes the other way: the ride is taken first, and an answer to a hire has to
 * respect it.
 */
import { expect, test } from 'vitest';
import type { CaptainFeed, TaxiBoat } from '../../../src/boats/captains/types';
import type { DaySheet } from '../../../src/business/owner/types';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/**
 * Tomorrow, so that the hours used below are still ahead whenever the tests run.
 */
const DAY = townDay(1);
const phone = '254712345678';
const at = (time: string): number => momentOf(`${DAY} ${time}`);

/** A captain who also works for others, and has a small business in which nobody else could do it. */
async function harbour() {
  const { ask, signIn } = freshTown('own work');
  const [owner, captain] = await Promise.all(['agent', 'field'].map(who => signIn(`${who}@zandrel.example`)));
  const {
    people,
    businesses,
    hire_workers: workers = [],
  } = (await ask<Town>('GET test/town?people&businesses&hire_workers')).body;
  const { id, phone: captain_phone } = people.find(({ email }) => email === 'field@zandrel.example')!;
  const boat = { number: 'ZNU 214', class: 'speed', capacity: '12', lifejackets: '12', home_jetty: 'shela' };
  // The boat is registered by its owner and tied to the captain by phone number. It has to be set
  // live by the team before it is of use here.
  const { id: on } = (await ask<TaxiBoat>('POST api/boats', { ...boat, captain_phone }, owner)).body;
  await ask(`POST api/team/boats/${on}/status`, { status: 'live' }, await signIn('admin@zandrel.example'));
  const [business] = businesses;
  const person = people.find(({ email }) => email === 'guest@zandrel.example')!.id;
  // Both rides are alike but for code and hour, so the hour alone explains why one is offered and
  // the other is not. They are booked by one person for another, whose name the day's list must
  // show.
  const ride = (code: string, time: string) => ({
    ...{ code, token: code, person, status: 'requested', from: 'shela', to: 'zandrel-main', class: 'speed' },
    ...{ kind: 'private', seats: 1, price: 800, pay: 'cash', paid: false, boat: null, captain: null },
    ...{
      note: '',
      guardian_phone: '',
      comes: { name: 'Bibi Asha', phone },
      made: Date.now(),
      for_at: at(time),
    },
  });
  // The same account becomes the worker, and the one owner of a business without staff, so work
  // for either falls to the captain. Sails are emptied so that nothing but the test's own work
  // takes up the day.
  await ask('POST test/town', {
    playing: { captains: 'silent', host: 'silent' },
    hire_workers: [{ ...workers[0], account: id, status: 'live' }, ...workers.slice(1)],
    businesses: [{ ...business, owners: [id], staff: [] }, ...businesses.slice(1)],
    sails: [],
    rides: [ride('NOON', '12:00'), ride('THEN', '16:15')],
  });
  const offered = async (): Promise<string[]> => {
    // The boat goes online anew before each reading of its feed.
    await ask(`POST api/boats/${on}/live`, { online: true, lat: -2.295, lng: 40.916 }, captain);
    const { requests } = (await ask<CaptainFeed>(`GET api/boats/${on}/feed`, undefined, captain)).body;
    return requests.map(({ code }) => code);
  };
  const accept = (code: string) => ask(`POST api/boats/rides/${code}/accept`, { boat: on }, captain);
  return { ask, captain, person, business: business!, worker: workers[0]!.id, offered, accept };
}

type Harbour = Awaited<ReturnType<typeof harbour>>;

/**
 * `more` comes last and replaces what stands before it: the meal turns 16:00 into 17:00 and the
 * category into food.
 */
const order = ({ business, person }: Harbour, more: object) => ({
  ...{
    code: 'WALK',
    status: 'confirmed',
    person,
    business: business.id,
    phone,
    qty: 2,
    amount: 2000,
    held: 0,
  },
  ...{
    item: { id: 0, title: 'Walk' },
    cat: 'experience',
    note: '',
    made: 1,
    date_for: DAY,
    time: '16:00',
    ...more,
  },
});

/**
 * The second part is a function because the ids of person, worker and business are known only once
 * the harbour is built. The third is what the list must show for the work. The hire from 16:00 to
 * 18:00 and the shift from 15:00 to 18:00 cover the ride at 16:15, and the walk at 16:00 and the
 * meal at 17:00 must block it too. Noon stays free in all four.
 */
const WORK: [what: string, town: (harbour: Harbour) => object, shown: object][] = [
  [
    'is hired',
    ({ person, worker }) => ({
      hires: [
        {
          ...{
            code: 'H1',
            person,
            service: 'cook',
            worker,
            date_from: DAY,
            days: 1,
            status: 'confirmed',
            made: 1,
          },
          ...{
            hours: 'from 4pm to 6pm',
            place: '',
            note: '',
            phone,
            reply: null,
            est_kes: null,
            by_hand: true,
          },
        },
      ],
    }),
    { time: '16:00', apart: ['work', 'H1'] },
  ],
  [
    'has a shift',
    ({ business, worker }) => ({
      work_jobs: [
        {
          ...{
            id: 9,
            business: business.id,
            kind: 'shift',
            title: 'Waiter',
            people: 1,
            pay: 900,
            closes: '',
          },
          ...{ starts: `${DAY} 15:00`, ends: `${DAY} 18:00`, status: 'open' },
          apps: [{ id: 1, worker, note: '', status: 'picked' }],
        },
      ],
    }),
    { time: '15:00', apart: ['shift', '9'], item: { title: 'Waiter' } },
  ],
  ['guides a walk', harbour => ({ orders: [order(harbour, {})] }), { code: 'WALK' }],
  [
    'cooks a meal',
    harbour => ({
      orders: [order(harbour, { cat: 'food', time: '17:00', food: { stage: 'accepted', drop_code: '1' } })],
    }),
    { code: 'WALK' },
  ],
];

test.each(WORK)(
  'a captain who %s reads it in the list of that day, and takes no ride at that hour',
  async (_, town, shown) => {
    const harboured = await harbour();
    const { ask, captain, offered, accept } = harboured;
    // Before there is any work both rides are offered, so what is missing afterwards is missing
    // because of the work.
    expect(await offered()).toEqual(['NOON', 'THEN']);
    // The empty list of orders comes first: the walk and the meal put their own in its place, and
    // with the hire and the shift there are none.
    await ask('POST test/town', { orders: [], ...town(harboured) });
    expect(await offered()).toEqual(['NOON']);
    // Leaving the ride out of the feed is not enough: a captain who still has its code must be
    // refused as well.
    expect(await accept('THEN')).toMatchObject({
      status: 409,
      body: { error: 'You have promised something else for that time' },
    });
    expect((await accept('NOON')).status).toBe(200);
    // Moves the clock to seven in the morning of that day, since the list is read for today.
    await ask('POST test/wait', { ms: at('07:00') - Date.now() });
    // The list must hold just these two, in the order of their hours: the ride at noon, then the
    // work.
    const { list } = (await ask<DaySheet>('GET api/me/today', undefined, captain)).body;
    // Somebody else has booked it for her.
    expect(list).toMatchObject([{ time: '12:00', client: { name: 'Bibi Asha' } }, shown]);
  },
);

test('whoever sails at an hour is neither picked nor booked ashore for it', async () => {
  const { ask, captain, person, worker, accept, offered } = await harbour();
  // Called for what it does, not for its answer: the boat is online before the ride is accepted.
  await offered();
  await accept('THEN');
  // The hire names no hours, so the time in the captain's answer decides whether it gets in the
  // way of the ride.
  const hire = {
    ...{
      code: 'H2',
      person,
      service: 'cook',
      worker,
      date_from: DAY,
      days: 1,
      status: 'new',
      made: Date.now(),
    },
    ...{ hours: '', place: '', note: '', phone, reply: null, est_kes: null, by_hand: true },
  };
  await ask('POST test/town', { hires: [hire] });
  const answers = (time: string) => ask('POST api/hire/H2/reply', { price: 900, time }, captain);
  // The ride at 16:15 rules out 16:00 but not 19:00. The refused answer goes first, and must leave
  // the hire open for the second.
  expect([(await answers('16:00')).status, (await answers('19:00')).status]).toEqual([409, 200]);
});
