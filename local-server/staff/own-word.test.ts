/*
 * Checks that members of the team cannot approve what is their own, and that a colleague can. Each
 * case makes something of the agent's own through the ordinary routes and hands back the request
 * that would approve it, which the agent and then an admin send. Two longer tests follow a changed
 * payout number and a name that a live business already has.
 */
import { expect, test } from 'vitest';
import type { NewVendor } from '../../src/business/agents/types';
import type { PayoutDue } from '../../src/staff/reports/types';
import type { PendingWork } from '../../src/staff/types';
import type { Town } from '../store/town';
import { freshTown } from '../testing/fresh-town';

const HOUSE = 'fort-lane-house';

/**
 * The town and the house are functions because each call asks for the present state; a value read
 * before a change would be out of date after it.
 */
async function office() {
  const { ask, signIn } = freshTown('own word');
  const [agent, admin, other] = await Promise.all(
    ['agent', 'admin', 'super'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const town = async () => (await ask<Town>('GET test/town')).body;
  const house = async () => (await town()).businesses.find(({ slug }) => slug === HOUSE)!;
  return { ask, agent: agent!, admin: admin!, other: other!, town, house };
}
type Office = Awaited<ReturnType<typeof office>>;

/** Something of the agent's own; gives how the team says yes to it. */
type Own = (office: Office) => Promise<[road: string, yes: object]>;

/**
 * Each key completes the title of the test, and each function leaves its thing waiting for a yes.
 */
const OWN: Record<string, Own> = {
  async 'a business that they have signed up'({ ask, agent, town }) {
    const vendor = { name: 'Upepo', owner_name: 'Ali', phone: '0711 000 222', category: 'transport' };
    const { slug } = (await ask<NewVendor>('POST api/agent/vendors', vendor, agent)).body.shop;
    // The answer to the sign-up gives only the slug here, while the road of the team needs the id.
    const { id } = (await town()).businesses.find(one => one.slug === slug)!;
    return [`POST api/team/providers/${id}/status`, { status: 'live' }];
  },
  async 'the number of a house that nobody runs'({ ask, agent, house, town }) {
    const { businesses } = await town();
    // The house is marked as verified first, so what needs a yes afterwards comes from the new
    // number. The whole list is sent back, with the other businesses unchanged.
    const vetted = businesses.map(one => (one.slug === HOUSE ? { ...one, verified: true } : one));
    await ask('POST test/town', { businesses: vetted });
    // The extra header lets the agent act for the house, which makes the new number the agent's
    // own word.
    await ask('PATCH api/provider/profile', { phone: '0700 000 004' }, { ...agent, 'X-QZ-As': HOUSE });
    return [`POST api/team/providers/${(await house()).id}/status`, { status: 'live' }];
  },
  async 'their own boat'({ ask, agent }) {
    const boat = {
      number: 'ZNU 214',
      class: 'speed',
      capacity: '12',
      lifejackets: '12',
      home_jetty: 'shela',
    };
    const { id } = (await ask<{ id: number }>('POST api/boats', boat, agent)).body;
    return [`POST api/team/boats/${id}/status`, { status: 'live' }];
  },
  async 'a place that they have added'({ ask, agent }) {
    const place = { name: 'Shade', cat: 'other', lat: -2.27, lng: 40.9 };
    const { id } = (await ask<{ id: number }>('POST api/places', place, agent)).body;
    return [`PATCH api/team/places/${id}`, { status: 'live' }];
  },
};

test.each(Object.keys(OWN))('nobody of the team says yes to %s: a colleague does', async what => {
  const all = await office();
  const { ask, agent, admin } = all;
  const [road, yes] = await OWN[what]!(all);
  // The order matters: the agent tries while the thing still waits, and the same request then
  // succeeds for the admin.
  expect([(await ask(road, yes, agent)).status, (await ask(road, yes, admin)).status]).toEqual([403, 200]);
});

test('whoever sends a house’s money to themselves is neither called about it nor confirms it, and the old number hears of it', async () => {
  const { ask, admin, other, house, town } = await office();
  // Read before the profile changes, since the old number is what the call and the note are
  // checked against.
  const old = (await house()).whatsapp;
  const owner = (await town()).people.find(({ email }) => email === 'guest@zandrel.example')!;
  // A person of the town gets the old number as their phone, so that there is somebody whose notes
  // can show the warning.
  await ask('POST test/town', {
    people: (await town()).people.map(one => (one.id === owner.id ? { ...one, phone: old } : one)),
  });
  const mine = { phone: '0700 000 005', whatsapp: '0700 000 005', payout_phone: '0700 000 005' };
  await ask(`PATCH api/provider/profile`, mine, { ...admin, 'X-QZ-As': HOUSE });
  // The number typed as 0700 000 005 comes back as 254700000005, and the row is found by that.
  const row = async (who: typeof admin) =>
    (await ask<PayoutDue[]>('GET api/admin/payouts/due', undefined, who)).body.find(
      ({ phone }) => phone === '254700000005',
    )!;
  expect(await row(admin)).toMatchObject({ call: old, own: true, verified: false });
  // Both confirmations use what the colleague's row gave, so the 403 comes from who asks and not
  // from a different mark.
  const { to, mark } = await row(other);
  const confirm = async (who: typeof admin) =>
    (await ask('POST api/admin/payouts/confirm', { to, mark }, who)).status;
  expect([await confirm(admin), await confirm(other)]).toEqual([403, 200]);
  const heard = (await town()).notes!.filter(({ person }) => person === owner.id).map(({ body }) => body);
  expect(heard).toContainEqual(expect.stringContaining('+254700000005'));
});

test('whoever approves a name reads which live business has the same', async () => {
  const { ask, agent, town, house } = await office();
  const { businesses } = await town();
  // The name differs from that of the house in its capitals and its hyphen, and still has to count
  // as the same.
  const second = { ...businesses[1]!, id: 1, slug: 'second', name: 'FORT lane-house', status: 'pending' };
  await ask('POST test/town', { businesses: [...businesses, second] });
  const { shops } = (await ask<PendingWork>('GET api/team/pending', undefined, agent)).body;
  // The area falls back to empty text because the answer is expected to hold one even when the
  // house has none.
  const { name, area = '', slug } = await house();
  expect(shops.find(one => one.id === 1)?.same).toEqual([{ name, area, slug }]);
});
