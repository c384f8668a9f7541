/*
 * Checks at which hours things are planned: by their names, by their start times, and by what
 * others have booked or the host has closed. Small cases call the rules directly; the longer tests
 * let a whole plan be made against a town whose listings are set once for the file. Catalogue
 * items meet those listings through their server id. The town, the catalogue, the picks and the
 * clock are shared, so a test that changes one of them clears it or sets it anew, and bookings and
 * closed days last into the tests after it.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { readPage } from '../../test/frame';
import { freshTown } from '../../test/town';
import { cartTimes, tickedLines } from '../market/cart/cart';
import type { Order } from '../market/types';
import { DB } from '../places/catalogue/db';
import { lacksTime, readStarts } from '../places/catalogue/start-times';
import { keepOrders } from '../places/orders/my-orders';
import { V30 } from '../places/state';
import type { CatalogueItem } from '../places/types';
import { sayParty } from '../places/visit';
import { installServer } from '../server/install';
import { svInit } from '../server/link/start';
import { townDay, townMoment } from '../shell/calendar/dates';
import { clock } from '../shell/clock';
import { datesPlan } from './dates/fill-dates';
import type { PlanEntry } from './dates/types';
import { beginsIn, hourFits, isProposed, partsOf, suitsAt } from './hours';
import { orderNote } from './my-days/lines';
import { doPlan, mpPick, swapStep } from './tab/plan-tab';
import { P } from './tab/state';
import { readDays, v30AutoDays } from './trip-plan/auto-days';
import { v30PlanItems } from './trip-plan/lines';
import { changePlan, thePlan, v30PlanNew, v30PlanSave } from './trip-plan/plan';
import { planScreen } from './wizard/plan-screen';

/**
 * The name doubles as the id, so that the steps of a plan can be compared by name. The cast covers
 * the fields left out.
 */
const thing = (name: string, srvId?: number): CatalogueItem =>
  ({ id: name, srvId, name, desc: '', cat: 'experience', price: 100 }) as CatalogueItem;

const sail = thing('Sandbank sail', 31);
/**
 * Three days ahead, so that no hour of it has passed, and clear of the two days that a later test
 * closes.
 */
const day = townDay(3);

let town: ReturnType<typeof freshTown>;

beforeAll(async () => {
  town = freshTown();
  const listing = { id: 31, title: sail.name, cat: 'experience', price: 100, status: 'live', changed: 0 };
  // Four places on each sailing: once three are booked, a party of two no longer fits.
  const boat = { kind: 'boats.dhow', unit: 'person', max_people: 4, minutes: 60, book_type: 'instant' };
  await town.set({
    playing: { host: 'silent' },
    businesses: [{ id: 1, slug: 'host', name: 'Host', status: 'live', owners: [] }],
    items: [
      { ...listing, ...boat, business: 1, more: { times: ['08:00', '09:30'] } },
      { ...listing, id: 32, title: 'Lane walk', business: 1 },
      { ...listing, id: 33, title: 'Fort tour', business: 1 },
      { ...listing, id: 34, title: 'Alley walk', business: 1, more: { times: ['07:00', '16:00'] } },
      { ...listing, id: 35, title: 'Sunset dhow', business: 1, more: { times: ['16:30'] } },
      { ...listing, id: 36, title: 'Evening dhow', business: 1, more: { times: ['16:30'] } },
    ],
  });
  installServer();
  await svInit();
  // Start times must be read before the tests below ask for them; until then the sail would be
  // judged by its words alone.
  await readStarts([sail]);
});

// A sunset suits 15:30 to 19:00 and a breakfast 04:00 to 09:30, the end not included. A lane walk
// names no hour and so suits all.
test.each([
  ['Sunset sail', '10:30', false],
  ['Breakfast on the dune', '08:30', true],
  ['Breakfast on the dune', '13:00', false],
  ['Lane walk', '13:00', true],
])('%s at %s: %s', (name, time, suits) => expect(suitsAt(name, time)).toBe(suits));

// The name leaves the morning as the one part open, so the lunch in the description is never
// looked at. Beach is a word of the afternoon, but that part is already ruled out.
test('what names its hour is offered for no other, whatever else is said of it', () => {
  const beach = { ...thing('Beach morning for children'), desc: 'Shells, crabs and lunch' };
  expect(partsOf(beach)).toEqual(['morning']);
});

test('a boat is planned at a time when it sails, and not paid without one', () => {
  const entry = { key: sail.id, it: sail, tab: 'exp', sk: 'snork', title: sail.name } as PlanEntry;
  const [planned] = datesPlan([entry], [day]).days;
  // The usual hour of a morning is 09:00: 09:30 is 30 minutes from it, 08:00 is 60.
  expect(planned!.slots.map(({ t }) => t)).toEqual(['09:30']);
  expect([partsOf(sail), beginsIn(sail, day, 'morning')]).toEqual([['morning'], '09:30']);
  // With start times of its own, none of them in the evening, the sail is impossible there and not
  // merely odd.
  expect(hourFits(sail, 'evening')).toBe(Number.NEGATIVE_INFINITY);
  // No time and a time without a sailing both count as lacking one.
  expect([undefined, '10:30', '08:00'].map(time => lacksTime({ date: day, time }, sail))).toEqual([
    true,
    true,
    false,
  ]);
});

// The limit is 10,000 shillings for each person, so 20,000 for two: the charter at 35,000 passes
// it and is proposed for luxury alone. Without start times a thing is taken to begin at 09:00,
// from where 1080 minutes run into the next night.
test.each<[string, Partial<CatalogueItem>, proposed: boolean, luxury?: boolean]>([
  ['Sandbank sail', { minutes: 360, price: 6500 }, true],
  ['Guide from the jetty to your door', { cat: 'service' }, false],
  ['Overnight sail', { minutes: 1080 }, false],
  ['Silver earrings', { cat: 'shop', stock: 0 }, false],
  ['Canoe for one', { maxPeople: 1 }, false],
  ['Deep-sea charter', { price: 35_000 }, false],
  ['Deep-sea charter', { price: 35_000 }, true, true],
])('two people who asked for nothing are proposed: %s %j %s', (name, more, proposed, luxury) =>
  expect(isProposed({ ...thing(name), ...more }, 2, luxury)).toBe(proposed),
);

test('what others have taken is planned at a free hour or makes way, and says so where it was planned before', async () => {
  readPage();
  sayParty({ adults: 2, kids: 0 });
  const later = vi.spyOn(clock, 'now');
  const book = async (time: string): Promise<void> => {
    const guest = await town.as('guest@zandrel.example');
    const order = { item_id: 31, qty: 3, date_for: day, note: `Time ${time}`, phone: '0700000001' };
    // Makes sure that the town took the hour from the note; otherwise the booking would fill no
    // sailing.
    expect(await guest.ask('POST', 'orders', { ...order, pay_now: true })).toMatchObject({ order: { time } });
  };
  DB.items = [{ ...sail, unit: 'person' }, thing('Lane walk', 32)].map(item => ({
    ...item,
    rating: 5,
    pop: 100,
  }));
  // Makes a new plan, fills it, then waits until the hours and free places are read. Each line
  // comes back as name and time, so a thing without a time ends in a space.
  const plan = async (): Promise<string[]> => {
    v30PlanNew();
    changePlan(one => Object.assign(one, { from: day, skip: { oneday: true } }));
    v30AutoDays();
    await readDays(() => {});
    return v30PlanItems(thePlan()!).map(({ it, time = '' }) => `${it.name} ${time}`);
  };
  await book('09:30');
  // Three of four places at 09:30 are gone, so two people are moved to the other sailing.
  expect(await plan()).toContain('Sandbank sail 08:00');
  V30.cart = [{ id: sail.id, sid: 31, qty: 2, date: day, time: '09:30', note: '' }];
  await cartTimes();
  // The line stays in the cart with its reason, but is no longer ticked and so not paid.
  expect([V30.cart[0]!.why, tickedLines()]).toEqual([expect.stringContaining('Only 1 left'), []]);

  // Kept before the second booking, while the sail still stands in it at 08:00.
  const saved = thePlan()!;
  await book('08:00');
  later.mockReturnValue(Date.now() + 120_000);
  // Now both sailings have one place left, and the sail makes way altogether.
  expect(await plan()).toEqual(['Lane walk ']);
  v30PlanSave(saved);
  expect(`${planScreen(thePlan()!)}`).toContain('Only 1 left');
  // Who has it booked themselves reads nothing of that.
  keepOrders([{ date_for: day, status: 'paid', item: { id: 31, title: '' } } as Order]);
  expect(orderNote(sail, day, '08:00')).toBeUndefined();
  // Orders and clock are put back, or the tests below would start with them.
  keepOrders([]);
  later.mockRestore();
});

test('what is closed makes way in the plan of one day; what was ticked stays and says so', async () => {
  readPage();
  await town.change({ title: sail.name, more: { closed_days: [townDay(), townDay(1)] } });
  DB.items = [sail, thing('Lane walk', 32), thing('Fort tour', 33)].map((item, i) => ({
    ...item,
    area: '',
    littleWins: 0,
    pop: 100 - i,
  }));
  P.style = 'activities';
  doPlan();
  await vi.waitFor(() => expect(P.plan!.steps.map(({ id }) => id)).toEqual(['Lane walk', 'Fort tour']));
  // Once ticked by hand, the sail is kept in the next plan and its closed day is told instead.
  mpPick(sail.id);
  doPlan();
  await vi.waitFor(() => expect(document.querySelector('#mpangoBody')).toHaveTextContent('Closed on'));
});

test('nothing in the plan of one day begins while something else lasts, also when a part of it is changed', async () => {
  readPage();
  // Past the latest hour to begin anything, 20:00, so the outcome does not hang on when the test
  // runs.
  const evening = vi.spyOn(clock, 'now').mockReturnValue(townMoment(townDay(), '21:00'));
  DB.items = [
    thing('Alley walk', 34),
    thing('Sunset dhow', 35),
    thing('Evening dhow', 36),
    thing('Lane walk', 32),
  ].map((item, i) => ({ ...item, area: '', littleWins: 0, pop: 50 - i }));
  // The sail ticked in the test before would otherwise be kept in this plan too.
  P.picks.clear();
  doPlan();
  // Both dhows leave at 16:30, so one of them has to stay out.
  await vi.waitFor(() =>
    expect(P.plan!.steps.map(({ t, id }) => `${t} ${id}`)).toEqual(['07:00 Alley walk', '16:30 Sunset dhow']),
  );
  await swapStep(0);
  // The Evening dhow has the higher pop but would begin together with the Sunset dhow, so the Lane
  // walk takes the place. Sorted, as the order of the steps is not the point here.
  expect(P.plan!.steps.map(({ id }) => id).sort()).toEqual(['Lane walk', 'Sunset dhow']);
  expect(document.body).toHaveTextContent('Swapped to Lane walk');
  evening.mockRestore();
});
