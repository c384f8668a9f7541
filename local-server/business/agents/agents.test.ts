/*
 * Plays through how a business that the team signs up passes to its owner, and who may change its
 * page before and after. Most tests start from signedUp, which enters one kitchen in a fresh town
 * and hands back the sign-ins, the slug and a way to claim. Within a test the order of calls
 * matters, since a claim uses up the code and takes the page away from agents. The last test looks
 * at the town as it starts, without that kitchen.
 */
import { expect, test } from 'vitest';
import type { BizEditRecord, NewVendor, Vendor } from '../../../src/business/agents/types';
import type { BizProfile } from '../../../src/business/page/types';
import type { Provider } from '../../../src/places/types';
import type { Me } from '../../../src/server/types';
import type { VendorToVisit } from '../../../src/staff/upkeep/types';
import { freshTown } from '../../testing/fresh-town';

/**
 * The phone serves twice: it is signed up here and sent again with the code when the owner claims.
 */
const KITCHEN = {
  owner_name: 'Zuhura Kassim',
  phone: '0712000111',
  name: 'Chakula cha Mwanaisha',
  category: 'food',
  subcategory: 'Kitchen',
  area: 'Shela',
};

async function signedUp() {
  const { ask, signIn } = freshTown();
  const [field, agent, admin] = await Promise.all(
    ['field', 'agent', 'admin'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const { body: made } = await ask<NewVendor>('POST api/agent/vendors', KITCHEN, field);
  // A function and not a finished call, so that a test chooses the code and the moment, and can
  // try a claim twice.
  const claim = (code: string) =>
    ask<{ token: string }>('POST api/auth/claim', { phone: KITCHEN.phone, code, password: 'baharini8' });
  return { ask, field, agent, admin, made, claim, slug: made.shop.slug };
}

test('an owner takes a business over with the code that they hold, also when somebody has looked at it; once', async () => {
  const { ask, field, made, claim, slug } = await signedUp();
  const { claim_code } = (await ask<{ claim_code: string }>(`POST api/agent/vendors/${slug}/code`, {}, field))
    .body;
  // Asking again while the code is valid gives the same one, so what the owner already holds keeps
  // working.
  expect(claim_code).toBe(made.claim_code);
  expect(made.tell_vendor, 'leads to the app').toMatch(/https?:\/\/\S+\/app\/$/);
  expect((await ask('POST api/agent/vendors', KITCHEN, field)).status, 'signed up twice').toBe(409);
  const { token } = (await claim(claim_code)).body;
  const { provider } = (await ask<Me>('GET api/me', undefined, { 'X-QZ-Token': token })).body;
  expect(provider?.slug).toBe(slug);
  // The first claim has used up the code; the next line shows that a business with an owner gets
  // no new one either.
  expect((await claim(claim_code)).status).toBe(400);
  expect((await ask(`POST api/agent/vendors/${slug}/code`, {}, field)).status).toBe(409);
  const [vendor] = (await ask<Vendor[]>('GET api/agent/vendors', undefined, field)).body;
  expect(vendor).toMatchObject({ slug, claimed: true });
});

test('a code ends after thirty days, and then there is a new one', async () => {
  const { ask, field, made, claim, slug } = await signedUp();
  // Moves the town's clock on by 31 days, one more than a code lasts.
  await ask('POST test/wait', { ms: 31 * 86_400_000 });
  expect((await claim(made.claim_code)).status).toBe(400);
  // The same route that repeated a valid code now has to make another, as the old one was just
  // turned down.
  const { claim_code } = (await ask<{ claim_code: string }>(`POST api/agent/vendors/${slug}/code`, {}, field))
    .body;
  expect((await claim(claim_code)).status).toBe(200);
});

test('agents change the content of what nobody runs, admins everything; what the owner changes meanwhile stays', async () => {
  const { ask, agent, admin, slug, claim, made } = await signedUp();
  const edit = `PATCH api/admin/biz/${slug}`;
  expect((await ask(edit, { bio: 'Fish and coconut rice.' }, agent)).status).toBe(200);
  expect((await ask(edit, { status: 'live' }, agent)).status).toBe(403);
  await ask(edit, { status: 'live', women_owned: true }, admin);
  const owner = { 'X-QZ-Token': (await claim(made.claim_code)).body.token };
  // Written between two edits by the admin. The later one sends only the hours, so this tagline
  // must still be there at the end.
  await ask('PATCH api/provider/profile', { tagline: 'Ask for the lime pickle' }, owner);
  expect((await ask(edit, { bio: 'No.' }, agent)).status).toBe(403);
  // An agent may still read the record after the claim, but the missing level says that they can
  // change nothing.
  expect(
    (await ask<BizEditRecord>(`GET api/admin/biz/${slug}`, undefined, agent)).body.level,
  ).toBeUndefined();
  await ask(edit, { hours: 'Daily 12:00–21:00' }, admin);
  const { body } = await ask<BizProfile>(`GET api/biz/${slug}`);
  expect(body).toMatchObject({
    bio: 'Fish and coconut rice.',
    tagline: 'Ask for the lime pickle',
    hours: 'Daily 12:00–21:00',
    women_owned: true,
  });
  // The page is open to guests, so the owner's name from the sign-up must not be anywhere in it.
  expect(JSON.stringify(body)).not.toContain('Zuhura');
});

test('what sells here and nobody runs can be claimed, for guests as for the team', async () => {
  const { ask, signIn } = freshTown();
  const agent = await signIn('agent@zandrel.example');
  const { vendors } = (await ask<{ vendors: VendorToVisit[] }>('GET api/team/vendors', undefined, agent))
    .body;
  const { body: shown } = await ask<Provider[]>('GET api/providers');
  const run = new Set(vendors.flatMap(({ name, claimed }) => (claimed ? name : [])));
  // What the team has checked is run by somebody, with or without an account, and what is the town's own by the team.
  const isOwn = (name: string): boolean => name.startsWith('Marhalo Zandrel');
  // Collects the providers that break the rule instead of counting them, so a failure shows which
  // ones they are.
  expect(
    shown.filter(({ name, claimed, verified }) => claimed !== (run.has(name) || verified || isOwn(name))),
  ).toEqual([]);
});
