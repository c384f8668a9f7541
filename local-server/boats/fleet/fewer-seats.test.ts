/*
 * Lowers the capacity of a boat that people already count on, and follows both halves of what
 * comes of it: the refusal that lists who would lose a place with the ways out for each, and the
 * second try that brings an answer for each code. Each test starts from a fresh town and fills the
 * boat through the routes that guests and captains use, writing into the town directly only to set
 * how it plays and to put a sail or trip on one certain boat. The order of the bookings matters,
 * since it decides who came last.
 */
import { expect, test } from 'vitest';
import type { AirportBooked } from '../../../src/boats/airport/types';
import type { Sail } from '../../../src/boats/sails/types';
import type { BoatRide } from '../../../src/boats/taxi/types';
import type { ServerNote } from '../../../src/me/types';
import type { CountsOn } from '../../../src/server/taken-away/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { SharedRun } from '../../../src/town/boats/boat-runs';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/** It takes twelve people, and one of the boats with fixed times is this one. */
const BOAT = 20;
const RUN = 1;

test('who takes fewer people is asked about those who came last, on rides, timed boats and sails; these hear of it', async () => {
  const { ask, signIn } = freshTown();
  await ask('POST test/town', { playing: { mode: 'mock', captains: 'silent' } });
  const [guest, other, captain] = await Promise.all(
    ['guest', 'field', 'captain'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const phone = '0712345678';

  const flight = {
    direction: 'depart',
    flight: '5Y 210',
    at: `${townDay(3)} 12:00`,
    jetty: 'shela',
    sign: '',
  };
  const wish = { ...flight, people: 9, bags: 2, kind: 'private', class: 'slow', pay: 'cash', phone };
  const { code } = (await ask<AirportBooked>('POST api/airport', wish, guest)).body.ride;
  await ask(`POST api/boats/rides/${code}/accept`, { boat: BOAT }, captain);

  const runOn = async (date: string) =>
    (await ask<SharedRun[]>(`GET api/boats/runs?date=${date}`, undefined, guest)).body.find(
      ({ id }) => id === RUN,
    );
  let run: SharedRun | undefined;
  // With nine of the twelve places free, 3 + 2 = 5 still fit in six, and five more make 10. On an
  // empty run 2 fit and 7 do not, so either way it is the later booking that finds no seat.
  for (let ahead = 1; !run || run.left < 9; ahead++) run = await runOn(townDay(ahead));
  const { date, left } = run;
  const book = (seats: number, who: typeof guest) =>
    ask<{ code: string }>(`POST api/boats/runs/${RUN}/book`, { date, seats, pay: 'cash' }, who);
  await book(2, guest);
  const last = (await book(5, other)).body.code;

  const trip = { kind: 'sunset', day: townDay(5), at: '16:30', jetty: 'Shela jetty', mode: 'shared' };
  const { token } = (await ask<Sail>('POST api/sails', trip, guest)).body;
  // Two bookings of four make eight on one shared sail, more than the six that the boat will take.
  for (const who of [guest, other])
    await ask('POST api/sails/pay', { lines: [{ token, seats: 4, care: 0 }], phone }, who);
  await ask(`POST api/sails/${token}/take`, {}, captain);
  // For one of them so far, but their friends have read that it takes eight.
  const own = { ...trip, day: townDay(6), mode: 'private', my_seats: 1 };
  const friends = (await ask<Sail>('POST api/sails', own, guest)).body.token;
  await ask(`POST api/sails/${friends}/take`, {}, captain);
  const sail = async () =>
    (await ask<Town>('GET test/town?sails')).body.sails!.find(one => one.token === token)!;
  // Read only after both were taken, so that writing the sails back keeps what the taking has
  // changed and alters just the boat of these two.
  const { sails } = (await ask<Town>('GET test/town?sails')).body;
  await ask('POST test/town', {
    sails: sails!.map(one => ([token, friends].includes(one.token) ? { ...one, boat: BOAT } : one)),
  });

  // Only `promised`, the answer for each code, differs between the two calls; without it the route
  // asks, with it the same change is saved.
  const lower = (promised: object) => {
    const boat = { kind: 'Motor boat', name: 'Salama', capacity: 6, lifejackets: 6, home_jetty: 'shela' };
    return ask<{ now?: CountsOn[] }>(
      `PATCH api/fleet/boats/${BOAT}`,
      { ...boat, comfort: [], taxi_on: true, promised },
      captain,
    );
  };
  const asked = await lower({});
  expect(asked.status).toBe(409);
  // The order is that of lackSeats: rides, then seats, then sails. The guest's own two seats are
  // not among them, because they were booked first and still fit.
  expect(asked.body.now!.map(one => [one.code, one.ways])).toEqual([
    [code, ['others']],
    [last, ['off']],
    [token, ['others']],
    [friends, ['others']],
  ]);
  expect(
    (await lower({ [code]: 'others', [last]: 'off', [token]: 'others', [friends]: 'others' })).status,
  ).toBe(200);
  // The ride itself is kept and only loses its boat: 'others' gives it back instead of calling it
  // off.
  expect((await ask<BoatRide>(`GET api/boats/rides/${code}`, undefined, guest)).body.boat).toBeNull();
  expect((await sail()).boat).not.toBe(BOAT);
  // Counted from what was free before anybody booked here: six places fewer, and the guest's two.
  // The five that were called off take no room, so 12 free would become 4.
  expect(await runOn(date)).toMatchObject({ seats: 6, left: left - 6 - 2 });
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, other)).body;
  expect(notes.map(({ title }) => title)).toContain(
    'Your boat takes fewer people now: you have no seat on it',
  );
});

test('ten who have paid for a trip of several businesses are asked about when its boat takes only eight', async () => {
  const { ask, signIn } = freshTown();
  const [guest, captain] = await Promise.all(
    ['guest', 'captain'].map(name => signIn(`${name}@zandrel.example`)),
  );
  await ask('GET api/shared-trips');
  const { partner_trips, items, businesses } = (await ask<Town>('GET test/town')).body;
  const sail = items.find(({ title }) => title === 'Sunset dhow sail from Shela')!;
  const { slug } = businesses.find(({ id }) => id === sail.business)!;
  // The first part of the trip is moved to a sail whose boat is known, so that lowering this boat
  // touches the trip.
  for (const { token, parts } of partner_trips!)
    if (token === 'islands-together') Object.assign(parts[0]!, { item: sail.id, business: slug });
  await ask('POST test/town', { partner_trips, playing: { mode: 'mock' } });
  const join = { people: 7, phone: '0712345678' };
  expect((await ask('POST api/shared-trips/islands-together/join', join, guest)).status).toBe(200);
  // The jackets stay at twelve, so that between the calls it is the capacity that changes.
  const lower = (capacity: number, promised = {}) => {
    const boat = { kind: 'Motor boat', name: 'Salama', capacity, lifejackets: 12, home_jetty: 'shela' };
    return ask<{ now?: CountsOn[] }>(
      `PATCH api/fleet/boats/${sail.boat_id}`,
      { ...boat, comfort: [], taxi_on: true, promised },
      captain,
    );
  };
  // Ten places pass and eight do not, though only seven join here: those who were on the trip
  // before them count too.
  expect((await lower(10)).status).toBe(200);
  const asked = (await lower(8)).body.now!;
  expect(asked).toMatchObject([{ ways: ['keep', 'off'] }]);
  expect((await lower(8, { [asked[0]!.code]: 'keep' })).status).toBe(200);
  const kept = (await ask<Town>('GET test/town')).body.partner_trips!.find(
    ({ token }) => token === 'islands-together',
  )!;
  expect(kept.parts[0]).toMatchObject({ instead: sail.boat_id });
});
