/*
 * Checks who gets which notes when a boat with a paid sail changes hands. Both tests start from
 * sailed, which puts one of two prepared captains on the boat, books the sail as a guest and
 * returns a reader for each person's notes. One test then names the other captain, the other
 * deletes the first captain's account. Both count on the newest notes coming first.
 */
import { expect, test } from 'vitest';
import type { OrderAnswer } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

const SAIL = 'Sunset dhow sail from Shela';
const PHONES = { sailor: '254711000111', host: '254711000222' };
const [OLD, NEW] = [9001, 9002];

/** Two guests have paid for tomorrow's sail, and one of two captains has it. */
async function sailed() {
  const { ask, signIn } = freshTown('captains');
  const [guest, owner, old, next] = await Promise.all(
    ['guest', 'captain', 'sailor', 'host'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const { people, boats, sailors, items } = (await ask<Town>('GET test/town?people&boats&sailors&items'))
    .body;
  // Accounts are matched to the boat by phone: aboard looks up captain_phone, so each captain's
  // account needs the number that its sailor carries.
  for (const [name, phone] of Object.entries(PHONES))
    people.find(({ email }) => email === `${name}@zandrel.example`)!.phone = phone;
  const trip = items.find(({ title }) => title === SAIL)!;
  const boat = boats.find(({ id }) => id === trip.boat_id)!;
  const known = sailors.find(({ id }) => id === boat.captain)!;
  // Sharing the boat's business puts both copies among its people, so NEW can be chosen before
  // having a place on any boat.
  const sailor = { ...known, sample: false, licence_seen: true, business: boat.business };
  sailors.push({ ...sailor, id: OLD, phone: PHONES.sailor }, { ...sailor, id: NEW, phone: PHONES.host });
  Object.assign(boat, { captain: OLD, captain_phone: PHONES.sailor });
  // Has to come before the order, so that the booking finds OLD on the boat.
  await ask('POST test/town', { people, boats, sailors, playing: { mode: 'mock', host: 'silent' } });
  const wish = { item_id: trip.id, qty: 2, date_for: townDay(1), phone: '0712345678', pay_now: true };
  const { code } = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  // Keeps notes about this boat or this order only. Where the title is just the boat's name, the
  // body says what happened, so that is what the tests compare.
  const heard = async (who: typeof guest) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes
      .filter(({ title, body }) => title === boat.name || body.includes(code))
      .map(({ title, body }) => (title === boat.name ? body : title));
  return { ask, owner, old, next, boat, heard };
}

test('who sails a boat from now on reads what it has promised, and the other one need not come', async () => {
  const { ask, owner, old, next, boat, heard } = await sailed();
  expect([await heard(old), await heard(next)]).toEqual([['You are booked'], []]);
  await ask(`POST api/fleet/boats/${boat.id}/crew`, { person_id: NEW, role: 'captain', main: true }, owner);
  // Only the newest note counts here, as the earlier "You are booked" stays in the list.
  expect((await heard(old))[0]).toBe('Somebody else sails this now: you need not go');
  expect(await heard(next)).toEqual(['You are booked']);
});

test('a captain who deletes their account leaves the boat and its guests to its owner', async () => {
  const { ask, owner, old, heard } = await sailed();
  const before = (await heard(owner)).length;
  expect((await ask('POST api/me/delete', { confirm: 'DELETE' }, old)).status).toBe(200);
  // Cuts off the notes from before: with 1 then and 3 now, the first 2 remain. The owner needs at
  // least one earlier note, since slice(0, -0) is empty.
  const told = (await heard(owner)).slice(0, -before);
  // Sorted, because the order of the two notes does not matter. The owner is booked now, as aboard
  // falls back to them when a boat has no captain_phone.
  expect(told.sort()).toEqual(['Its captain has left: choose another one', 'You are booked']);
});
