/*
 * Checks that whatever happens to one of two people overtakes the older notes of that one, and
 * leaves the other's alone or gives them words of their own. There is no server: `townOf` builds
 * just the lists that are needed, and each row of the table calls the function or route directly.
 * Both people first get the same notes about the same thing, then the act runs, and `since` shows
 * what has become of the notes.
 */
import { expect, test } from 'vitest';
import { townDay } from '../../src/shell/calendar/dates';
import type { Ask } from '../asking/ask';
import { giveUp, moneyBack, takeOff } from '../boats/sails/cancelling';
import type { KeptSail } from '../boats/sails/kept-sails';
import { calledOff, type KeptCallOut } from '../hire/call-outs';
import type { KeptHire, KeptWorker } from '../hire/records';
import { hireRequestRoutes } from '../hire/requests';
import { declined, type KeptJob } from '../hire/work/shifts';
import { noteTo } from '../me/notes/notes';
import { groupTripRoutes } from '../plan/group-trips/group-trips';
import { type KeptPlaces, restTimes } from '../plan/group-trips/places';
import type { Town } from '../store/town';

const [GUEST, FRIEND] = [1, 2];
const DAY = townDay(5);

const seat = (person: number) => ({
  ...{ id: person, sail: 'S', person, seats: 2, care: false, paid: true, amount: 3000 },
  ...{ phone: '254712345678', receipt: '' },
});
/**
 * Of an amount of 100 the guest has paid 50 and the friend all of it, so only the guest can owe
 * the rest.
 */
const places = (person: number, paid: number): KeptPlaces => ({
  ...{ trip: 3, person, people: 1, amount: 100, paid, link: '?trip=x', asked: true },
});
/**
 * The worker's id is also their account, so that the `worker` in an application or hire leads to
 * the same person's notes.
 */
const worker = (account: number): KeptWorker =>
  ({ id: account, name: 'Asha', account, status: 'live' }) as KeptWorker;

/** Two people have a part in each of these. */
const townOf = (): Town =>
  ({
    ...{ lastId: 99, businesses: [], boats: [], items: [], orders: [], payments: [], points: [] },
    ...{ playing: { host: 'silent' }, people: [{ id: GUEST }, { id: FRIEND }] },
    sails: [
      {
        token: 'S',
        kind: 'sunset',
        day: DAY,
        at: '16:00',
        jetty: 'Shela jetty',
        mode: 'shared',
        captain: null,
      },
    ].map(sail => ({ ...sail, host: 0, others: 4, min: 2, seats: 12 })),
    sail_seats: [seat(GUEST), seat(FRIEND)],
    hire_workers: [worker(GUEST), worker(FRIEND)],
    work_jobs: [
      {
        id: 5,
        business: 0,
        title: 'Deck hand',
        apps: [GUEST, FRIEND].map(id => ({ worker: id, status: 'picked' })),
      },
    ],
    callouts: [{ id: 6, person: GUEST, role: 'plumber', asked: [] }],
    hires: [
      {
        code: 'H',
        person: GUEST,
        worker: null,
        service: 'cook',
        hours: '',
        place: '',
        status: 'confirmed',
        date_from: DAY,
        days: 1,
      },
    ],
    group_trips: [{ id: 3, slug: 'x', title: 'Kiwayu', starts: DAY, ends: DAY, min: 1, decides: Date.now() }],
    places: [places(GUEST, 50), places(FRIEND, 100)],
  }) as unknown as Town;

const sail = (town: Town): KeptSail => town.sails![0]!;
/**
 * Whoever asks is the first in `people`, so the guest has to stay first in `townOf`.
 */
const asGuest = (town: Town, params: object, body: object = {}): Ask =>
  ({ town, params, body, person: town.people[0], query: {} }) as unknown as Ask;
const along = (comes: boolean) => (town: Town) =>
  void groupTripRoutes['POST trips/:slug/along']!(asGuest(town, { slug: 'x' }, { comes }));

/** What both have read of a thing, and what has become of that once something happens to the first of them. */
test.each<[string, about: string, (town: Town) => unknown, own: string | undefined, friends?: string]>([
  ['gives up their seats', 'S', town => giveUp(town, 'S', GUEST), 'Cancelled'],
  ['gives up one of two seats', 'S', town => giveUp(town, 'S', GUEST, 1), undefined],
  [
    'takes the money for a sail that is off',
    'S',
    town => [takeOff(town, sail(town), 'weather'), moneyBack(town, 'S', GUEST)],
    'KES 3,000 comes back to 0712345678',
    'Your sail is cancelled: choose another one or your money',
  ],
  [
    'is not needed for a shift',
    '5',
    town => declined(town, job(town), job(town).apps[0]!),
    'Not this time · Deck hand',
  ],
  [
    'calls off whom they have called',
    '6',
    town => calledOff(town, town.callouts![0] as KeptCallOut),
    'Cancelled',
  ],
  [
    'cancels whom they have hired',
    'H',
    town =>
      hireRequestRoutes['POST hire/:code/cancel']!(
        asGuest(town, { code: (town.hires![0] as KeptHire).code }),
      ),
    'Cancelled',
  ],
  ['owes the rest of a trip', '3', town => restTimes.due!(town)[0]!.happen(), 'Pay the rest of your trip'],
  ['comes along on the new day', '3', along(true), 'You are on the trip'],
  ['does not come on the new day', '3', along(false), 'Cancelled'],
])('whoever %s reads it in their bell, and nobody else does', (_, about, act, own, friends) => {
  // A new town for each row, since the acts change it.
  const town = townOf();
  // Notes are kept apart by group, and a thing may overtake them in one group only. With one in
  // each, a row need not say whether its people are guests or workers in it.
  for (const id of [GUEST, FRIEND])
    for (const grp of ['bookings', 'business'] as const)
      noteTo(town, { id }, { grp, about, title: 'It goes ahead', body: '', link: '', holds: 'now' });
  // Not awaited: an act has to have changed the notes by the time it returns.
  act(town);
  // Gives the first words that have overtaken a note of theirs, or undefined while all still stand
  // as they were told.
  const since = (id: number): string | undefined =>
    town.notes!.find(note => note.person === id && note.since)?.since;
  // Both are compared at once. Where a row names nothing for the friend, their notes must be
  // untouched; whoever gives up one of two seats still comes, so theirs stay as well.
  expect([since(GUEST), since(FRIEND)]).toEqual([own, friends]);
});

/**
 * May stand below the table that uses it: the rows only call it from within their functions, which
 * run once the whole module has been read.
 */
const job = (town: Town): KeptJob => town.work_jobs![0]!;
