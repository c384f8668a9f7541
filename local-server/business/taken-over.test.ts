/*
 * Plays one handover from start to end through the server's routes: a business and boat are
 * opened, their owner's account is deleted, and another person claims the business with a code.
 * Each step needs what the one before left behind, so their order is fixed. The last checks read
 * the stored town, not the answers.
 */
import { expect, test } from 'vitest';
import type { FleetData } from '../../src/boats/fleet/types';
import type { ServerNote } from '../../src/me/types';
import type { OwnShop, SignIn } from '../../src/server/types';
import type { Town } from '../store/town';
import { freshTown } from '../testing/fresh-town';

const PHONE = '254711000111';

test('a son who goes on with the business of his father hears that it is closed, and finds its boats and his number on it', async () => {
  const { ask, signIn } = freshTown('heir');
  const [father, son, admin] = await Promise.all(
    ['father', 'son', 'admin'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const open = { name: 'Bahari Boats', category: 'experience', phone: '0711000222' };
  const { slug } = (await ask<OwnShop>('POST api/quick-business', open, father)).body;
  const boat = { number: 'ZNU 900', class: 'sail', capacity: 8, lifejackets: 8, home_jetty: 'shela' };
  await ask('POST api/boats', boat, father);
  const { businesses, people } = (await ask<Town>('GET test/town?businesses&people')).body;
  const heir = people.find(({ email }) => email === 'son@zandrel.example')!;
  heir.phone = PHONE;
  // He starts as a manager, so the empty staff list at the end shows that a new owner does not
  // stay listed as staff too.
  businesses.find(one => one.slug === slug)!.staff = [{ person: heir.id, role: 'manager' }];
  await ask('POST test/town', { businesses, people });

  expect((await ask('POST api/me/delete', { confirm: 'DELETE' }, father)).status).toBe(200);
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, son)).body;
  expect(notes[0]).toMatchObject({ title: 'Bahari Boats is closed now' });

  const { claim_code: code } = (
    await ask<{ claim_code: string }>(`POST api/agent/vendors/${slug}/code`, {}, admin)
  ).body;
  // The claim gives the same number that was put on his account above, together with the code that
  // the admin's request returned.
  const claim = { phone: PHONE, password: 'upepo wa kusi', code };
  const { token } = (await ask<SignIn>('POST api/auth/claim', claim, son)).body;
  const fleet = await ask<FleetData>(`GET api/fleet?as=${slug}`, undefined, { 'X-QZ-Token': token });
  expect(fleet.body.boats).toMatchObject([{ number: boat.number }]);
  // Nobody has looked at it yet, whoever lets it sail again.
  const sails = `PATCH api/fleet/boats/${fleet.body.boats[0]!.id}?as=${slug}`;
  // This asks for an active boat, yet the check below expects it to be pending.
  await ask(sails, { photos: [], active: true }, { 'X-QZ-Token': token });
  const now = (await ask<Town>('GET test/town')).body;
  expect(now.boats.find(({ number }) => number === boat.number)).toMatchObject({
    owner: heir.id,
    status: 'pending',
  });
  // The business opened with 0711000222, and takeOver fills in a number only where none is left,
  // so finding PHONE here means the old one was gone.
  expect(now.businesses.find(one => one.slug === slug)).toMatchObject({
    owners: [heir.id],
    phone: PHONE,
    staff: [],
  });
});
