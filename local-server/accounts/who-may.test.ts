/*
 * Asks the server for things that belong to somebody else, and checks by the status or by what
 * comes back who gets them. The first test runs one table of requests through nine kinds of
 * visitor; the later ones each follow a single rule, such as what a typed but unproved number is
 * worth, or what is left once an account is gone. Tests begin with a town of their own, sign in by
 * email or by a code sent to a number, and pass the headers on to ask. Where the roads cannot
 * bring about a state, it is written into the store with test/town. Within a test the order of
 * requests matters, because they change the same town.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import type { FleetData, FleetMade } from '../../src/boats/fleet/types';
import type { BoatRide } from '../../src/boats/taxi/types';
import type { BizStaff } from '../../src/business/owner/types';
import type { Order } from '../../src/market/types';
import type { CodeSent } from '../../src/me/types';
import type { ServerItem } from '../../src/places/types';
import type { Me, SignIn } from '../../src/server/types';
import { townDay } from '../../src/shell/calendar/dates';
import type { PayoutDue } from '../../src/staff/reports/types';
import type { FriendEntry, LiveMe } from '../../src/town/living/presence/types';
import type { Business, Town as Kept } from '../store/town';
import { freshTown } from '../testing/fresh-town';

const SHOP = 'salim-and-brothers';
const password = 'baharini8';

/**
 * The running town that a test talks to, not the stored one, which is imported here as Kept.
 */
type Town = ReturnType<typeof freshTown>;
type Headers = Record<string, string>;

/**
 * Turns the answer to a sign-in into the header that ask sends along, for accounts that were not
 * signed in with signIn.
 */
const tokenOf = ({ token }: SignIn): Headers => ({ 'X-QZ-Token': token });

/** Signs in with the code that was sent to a number. */
async function byPhone({ ask }: Town, phone: string): Promise<SignIn> {
  // The answer itself carries the code as dev_code, so no message has to be read. Asking and
  // verifying must use the same number.
  const { dev_code: code } = (await ask<CodeSent>('POST api/auth/otp', { phone, channel: 'sms' })).body;
  return (await ask<SignIn>('POST api/auth/otp/verify', { phone, code })).body;
}

/** Somebody's ride and order, and listings of a business: on sale, waiting for the team, and not finished. */
type Others = { ride: string; order: string; sold: number; pending: number; draft: number; prepared: number };

/** What is asked for with somebody else's number, id or code, and who gets it. */
const others = ({
  ride,
  order,
  ...items
}: Others): [road: string, body: object | undefined, may: string][] => [
  ['POST api/team/users/role', { phone: '0700000001', role: 'client' }, 'admin'],
  ['POST api/provider/staff', { phone: '0700000005', name: 'Athman', role: 'manager' }, 'captain admin'],
  ['PATCH api/provider/profile', { payout_phone: '0755000010' }, 'captain admin'],
  ['PATCH api/provider/profile', { tagline: 'Mine now' }, 'captain admin'],
  ['POST api/fleet/boats/12/crew', { person_id: 1, role: 'captain' }, ''],
  ['PATCH api/boats/12/captain', { bio: 'Do not sail with me' }, ''],
  [`POST api/boats/rides/${ride}/accept`, { boat: 12 }, ''],
  [`POST api/boats/rides/${ride}/cancel`, {}, ''],
  ['POST api/me/shop', { slug: SHOP }, 'captain skipper'],
  [`GET api/providers/${SHOP}/ledger`, undefined, 'captain cashier'],
  ['GET api/provider/orders', undefined, 'captain skipper admin'],
  ['GET api/provider/packing', undefined, 'captain skipper admin'],
  ['POST api/auth/claim', { phone: '0700000005', password, code: '999999' }, ''],
  ['POST api/friends', { code: 'NOBODY' }, ''],
  ['POST api/cart/pay', { codes: [order], phone: '0700000001' }, ''],
  ['POST api/provider/kikoi-kona/delete', { confirm: 'Kikoi Kona' }, 'admin'],
  [`PATCH api/items/${items.sold}`, { price: 900 }, 'captain admin'],
  [`PATCH api/items/${items.pending}`, { price: 1 }, 'captain admin'],
  // When admins come, its owner has deleted it.
  [`POST api/wiz/items/${items.draft}/delete`, {}, 'captain'],
  [`PATCH api/team/items/${items.sold}/media`, { photos: [], clips: [] }, 'admin'],
  [`POST api/wiz/items/${items.prepared}/page`, { mode: 'replace', item_id: items.sold }, 'admin'],
  [`POST api/wiz/items/${items.sold}/move`, { to: 'jiko-la-majirani' }, 'admin'],
];

// Each role sends the whole table in order, and a status below 300 counts as reached. What a row
// changes stays changed for the rows and roles after it, so a new row must not take away what a
// later one needs.
test('with the number, id or code of somebody else each role reaches what the table names, and nothing more', async () => {
  const { ask, signIn } = freshTown();
  // Nothing happens to the ride and the order by itself.
  await ask('POST test/town', { playing: { beat: 3_600_000 } });
  // The ride and the order belong to an account that is not among the roles below, so for all of
  // them they are somebody else's.
  const somebody = await signIn('somebody@zandrel.example');
  const way = { from: 'shela', to: 'zandrel-main', class: 'sail', kind: 'private', seats: 1, pay: 'cash' };
  const ride = (await ask<BoatRide>('POST api/boats/rides', way, somebody)).body.code;
  const items = (await ask<ServerItem[]>('GET api/items?limit=500')).body;
  const bag = items.find(({ title }) => title === 'Bag cut from an old sail')!.id;
  const buys = { item_id: bag, qty: 1, pay_now: false, phone: '0712345678' };
  const { order } = (await ask<{ order: Order }>('POST api/orders', buys, somebody)).body;
  const [captain, agent] = await Promise.all(
    ['captain', 'agent'].map(name => signIn(`${name}@zandrel.example`)),
  );
  // Takes the first two listings of the shop: one stays on sale, the other is sent back to pending
  // by the agent in the next step.
  const [sold, pending] = items.filter(({ provider }) => provider?.slug === SHOP).map(({ id }) => id);
  await ask(`POST api/team/items/${pending}/status`, { status: 'pending' }, agent);
  // Begins a listing in the named shop and leaves it unfinished. The shop stands in the address,
  // as the agent prepares for a business of others.
  const begun = async (shop: string, who?: Headers) =>
    (await ask<{ id: number }>(`POST api/wiz/items?as=${shop}`, { kind: 'boats.sunset' }, who)).body.id;
  const [draft, prepared] = [await begun(SHOP, captain), await begun('kahawa-na-keki', agent)];
  // Staff is written straight into the store, which spares the two people the request and the yes
  // that a new member otherwise has to give.
  const { businesses } = (await ask<Kept>('GET test/town?businesses')).body;
  const staff = ['cashier', 'skipper'].map(async name => {
    const { user } = (await ask<Me>('GET api/me', undefined, await signIn(`${name}@zandrel.example`))).body;
    // The account called skipper works in the shop with the role captain, while the account called
    // captain is signed in under its own name. In the table the words mean the accounts, not the
    // staff roles.
    return { person: user.id, role: name === 'skipper' ? 'captain' : name } as const;
  });
  // Replaces the whole staff list of the shop, so afterwards the cashier and the skipper are its
  // staff and nobody else is.
  businesses.find(({ slug }) => slug === SHOP)!.staff = (await Promise.all(staff)) as Business['staff'];
  await ask('POST test/town', { businesses });
  const theirs = { ride, order: order.code, sold: sold!, pending: pending!, draft, prepared };
  // The order counts: captain comes before admin, so the unfinished listing is already deleted
  // when admin asks for it. Admin is last also because it may delete a business and move listings,
  // which would change the ground for others.
  for (const role of ['', 'guest', 'host', 'field', 'agent', 'cashier', 'skipper', 'captain', 'admin']) {
    // Whoever is signed in names the shop as the business to act for, even roles that have no part
    // in it. Naming it must not be enough to get in.
    const who = role ? { ...(await signIn(`${role}@zandrel.example`)), 'X-QZ-As': SHOP } : {};
    for (const [road, body, may] of others(theirs)) {
      const { status } = await ask(road, body, who);
      // An empty list splits into one empty string, which would match the visitor who is not
      // signed in. Without the check for an empty role, rows that nobody may reach would be
      // expected to succeed for that visitor.
      expect(status < 300, `${role || 'nobody'}: ${road} answers ${status}`).toBe(
        role !== '' && may.split(' ').includes(role),
      );
    }
  }
});

// Three ways for an unpublished listing to come to a shop are tried: begun there, moved there from
// another shop, and copied from the moved one. The agent who prepared them must still be able to
// change and delete each.
test('what the team prepares for an owner it changes until the owner has published it', async () => {
  const { ask, signIn } = freshTown();
  const agent = await signIn('agent@zandrel.example');
  const begun = async (shop: string) =>
    (await ask<{ id: number }>(`POST api/wiz/items?as=${shop}`, { kind: 'boats.sunset' }, agent)).body.id;
  const moved = await begun('kahawa-na-keki');
  await ask(`POST api/wiz/items/${moved}/move`, { to: SHOP }, agent);
  const { id: copy } = (await ask<{ id: number }>(`POST api/wiz/items/${moved}/duplicate`, {}, agent)).body;
  for (const id of [await begun(SHOP), moved, copy]) {
    // The price has to be changed first, since the next request deletes the listing.
    expect((await ask(`PATCH api/wiz/items/${id}`, { price: 900 }, agent)).status).toBe(200);
    expect((await ask(`DELETE api/items/${id}`, undefined, agent)).status).toBe(200);
  }
});

// Follows one number through two accounts: first somebody registers with it without proof, then
// its owner signs in with a code. What others do for the number in between must not reach the
// first one.
test('a number counts once it was proved: whoever only typed it has nothing of its owner’s', async () => {
  const town = freshTown();
  const { ask, signIn } = town;
  const [captain, admin] = await Promise.all(
    ['captain', 'admin'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const phone = '0711222333';
  const register = { login: phone, password, agree: true };
  const typed = tokenOf((await ask<SignIn>('POST api/auth/register', register)).body);
  // For giving a role, a number that was only typed is as good as unknown, hence 404 although an
  // account with it exists.
  expect((await ask('POST api/team/users/role', { phone, role: 'agent' }, admin)).status).toBe(404);
  await ask('POST api/provider/staff', { phone, name: 'Juma', role: 'manager' }, captain);
  // Both lists have to be empty: the typed account neither works in the shop nor learns that the
  // shop has asked for this number.
  expect((await ask<Me>('GET api/me', undefined, typed)).body).toMatchObject({ shops: [], asked: [] });
  await ask('POST test/town', { playing: { mode: 'mock' } });
  const gift = { amount: 500, to_name: 'Juma', to_phone: phone, phone: '0712345678' };
  expect((await ask('POST api/vouchers', gift, captain)).status).toBe(200);
  // The gift to this number was accepted just before, yet the account that only typed it gets no
  // note about it.
  expect((await ask('GET api/me/notes', undefined, typed)).body).toMatchObject({ notes: [] });

  const owner = await byPhone(town, phone);
  // The owner's sign-in ends the session that was opened without proof, and the password chosen
  // then opens nothing any more, as the next check shows.
  expect((await ask('GET api/me', undefined, typed)).status).toBe(401);
  expect((await ask('POST api/auth/login', { login: phone, password })).status).toBe(403);
  // Nobody works anywhere without saying yes, and until then the number tells no name.
  const me = async () => (await ask<Me>('GET api/me', undefined, tokenOf(owner))).body;
  // The request that the captain made before the proof is still there, and now it shows for the
  // owner of the number.
  const [asked] = (await me()).asked!;
  expect((await me()).shops).toEqual([]);
  await ask(`POST api/me/work/${asked!.id}`, { yes: true }, tokenOf(owner));
  expect((await me()).shops).toMatchObject([{ slug: SHOP }]);
  await ask('POST api/provider/staff', { phone: '0700000005', name: 'Somebody', role: 'cashier' }, captain);
  const staff = (await ask<BizStaff[]>('GET api/provider/staff', undefined, captain)).body;
  // The number already belongs to an account. The list gives back the name that the captain typed
  // and marks the entry as asked, so adding a number does not reveal whose it is.
  expect(staff.at(-1)).toMatchObject({ name: 'Somebody', asked: true });
});

// The first account gathers a friend, a name, an email, a push token, two links and an order
// before the number is proved. Afterwards the order is the one of these that the owner finds.
test('of an account that somebody else had made with a number, its owner’s first sign-in leaves what was bought', async () => {
  const town = freshTown();
  const { ask, signIn } = town;
  const phone = '0711222336';
  const register = { login: phone, password, agree: true };
  const typed = tokenOf((await ask<SignIn>('POST api/auth/register', register)).body);
  const friend = await signIn('friend@zandrel.example');
  const { friend_code: code } = (await ask<LiveMe>('GET api/me/live', undefined, friend)).body;
  // The friendship needs both sides: the typed account asks with the code, and the friend accepts
  // with the id from their own list.
  await ask('POST api/friends', { code }, typed);
  const [{ id }] = (await ask<[FriendEntry]>('GET api/friends', undefined, friend)).body;
  await ask(`POST api/friends/${id}/accept`, {}, friend);
  await ask('PATCH api/me', { name: 'Nobody', email: 'not-hers@zandrel.example' }, typed);
  await ask('POST api/me/push-token', { token: 'not-hers' }, typed);
  const items = (await ask<ServerItem[]>('GET api/items?limit=500')).body;
  const item_id = items.find(({ title }) => title === 'Bag cut from an old sail')!.id;
  await ask('POST api/orders', { item_id, qty: 1, pay_now: false, phone }, typed);
  const links = await Promise.all(
    ['day-share', 'export-link'].map(
      async link => (await ask<{ url: string }>(`POST api/me/${link}`, {}, typed)).body.url,
    ),
  );
  // The links are fetched without a token, as anybody who holds them could do.
  const open = () => Promise.all(links.map(async url => (await fetch(url)).status));
  // They have to work first, otherwise the 404 after the owner's sign-in would prove nothing.
  expect(await open()).toEqual([200, 200]);

  const own = tokenOf(await byPhone(town, phone));
  // The owner shares a place with friends. If the friendship made by the typed account had lasted,
  // the friend would now see it; the empty list shows that it is gone.
  await ask('POST api/presence', { lat: -2.27, lng: 40.9, visibility: 'friends', minutes: 60 }, own);
  expect((await ask('GET api/presence', undefined, friend)).body).toEqual([]);
  expect(await open()).toEqual([404, 404]);
  const { user } = (await ask<Me>('GET api/me', undefined, own)).body;
  expect(user).toMatchObject({ name: '', email: '' });
  // Sessions are read from the store, as this looks for the push token itself: had it stayed, the
  // owner's notices could go to a stranger's phone.
  const { sessions } = (await ask<{ sessions: object[] }>('GET test/town?sessions')).body;
  expect(sessions).not.toContainEqual(expect.objectContaining({ push: 'not-hers' }));
  expect((await ask('GET api/orders', undefined, own)).body).toMatchObject([{ item: { id: item_id } }]);
});

// Here the email was only typed while the phone was proved, so the two parts of one account go
// different ways.
test('whoever proves an address signs in by it, and who had only typed it keeps their account with its proved number', async () => {
  const { ask } = freshTown();
  const email = 'typo@zandrel.example';
  const register = { login: email, password, agree: true };
  const own = tokenOf((await ask<SignIn>('POST api/auth/register', register)).body);
  const phone = '0711222335';
  // This number is proved from within the account, with its own token, and therefore belongs to it
  // from then on.
  const { dev_code } = (await ask<CodeSent>('POST api/me/phone', { phone }, own)).body;
  await ask('POST api/me/phone/verify', { phone, code: dev_code }, own);
  const { dev_code: code } = (await ask<CodeSent>('POST api/auth/email/code', { email })).body;
  const proved = await ask<SignIn>('POST api/auth/email/verify', { email, code, role: '' });
  // Proving the email opens an account without a phone, so it is not the one that had typed the
  // address.
  expect(proved.body.user).toMatchObject({ email, phone: '' });
  const { user } = (await ask<Me>('GET api/me', undefined, own)).body;
  // The first account loses the address and keeps the number. Numbers are given back with the
  // country code: 0711222335 becomes 254711222335.
  expect(user).toMatchObject({ email: '', phone: '254711222335' });
});

// The counterpart of the tests above: the number is proved with the token of the account that
// typed it, so account, password and session all go on.
test('who registers with a password and proves the number later keeps the account', async () => {
  const town = freshTown();
  const { ask } = town;
  const login = '0711222334';
  const { token, user } = (await ask<SignIn>('POST api/auth/register', { login, password, agree: true }))
    .body;
  const own = { 'X-QZ-Token': token };
  const { dev_code: code } = (await ask<CodeSent>('POST api/me/phone', { phone: login }, own)).body;
  await ask('POST api/me/phone/verify', { phone: login, code }, own);
  // A sign-in by code has to lead to the same account, not to a second one with this number.
  expect((await byPhone(town, login)).user.id).toBe(user.id);
  expect((await ask('POST api/auth/login', { login, password })).status).toBe(200);
  expect((await ask('GET api/me', undefined, own)).status).toBe(200);
});

test('others give a captain a place on a boat, and have neither papers nor profile', async () => {
  const { ask, signIn } = freshTown();
  const guest = await signIn('guest@zandrel.example');
  await ask('POST api/quick-business', { name: 'Ghost', category: 'transport' }, guest);
  const boat = {
    kind: 'Speedboat',
    name: 'Ghost',
    number: 'ZNU 666',
    capacity: '8',
    lifejackets: '8',
    home_jetty: 'shela',
    comfort: ['shade'],
    about: 'Fast, and in no hurry to prove it.',
  };
  const { id } = (await ask<FleetMade>('POST api/fleet/boats', boat, guest)).body;
  // The guest has just made this business, and person 2 was not added by it, so the crew place
  // goes to somebody who belongs elsewhere.
  const crew = { person_id: 2, role: 'captain', main: true };
  const { boats } = (await ask<FleetData>(`POST api/fleet/boats/${id}/crew`, crew, guest)).body;
  // The captain stands in the crew, but licence, id digits and papers come back empty, as they are
  // not for this business to read.
  expect(boats[0]!.crew[0]).toMatchObject({ elsewhere: true, licence_no: '', id_last4: '', docs: [] });
  const paper = { kind: 'licence', number: 'FAKE', expires: townDay(90) };
  // Giving the place brings no right to add papers for the person, nor to write the captain's
  // profile, even on the guest's own boat.
  expect((await ask('POST api/fleet/people/2/docs', paper, guest)).status).toBe(403);
  expect((await ask(`PATCH api/boats/${id}/captain`, { bio: 'I drink' }, guest)).status).toBe(403);
});

test('a payout goes to the number that was confirmed, whatever the phone of the business is then', async () => {
  const town = freshTown();
  const { ask, signIn } = town;
  const [captain, admin] = await Promise.all(
    ['captain', 'admin'].map(name => signIn(`${name}@zandrel.example`)),
  );
  // With no payout number of its own, the business could be paid on its ordinary phone. That is
  // the case in which changing the phone later might take the money along.
  await ask('PATCH api/provider/profile', { payout_method: 'mpesa', payout_phone: '' }, captain);
  const due = async () =>
    (await ask<PayoutDue[]>('GET api/admin/payouts/due', undefined, admin)).body.find(({ name }) =>
      name.startsWith('Salim'),
    )!;
  const { to, mark, phone } = await due();
  // The confirmation hands back the mark that came with the payout, so it is tied to what the
  // admin was shown.
  await ask('POST api/admin/payouts/confirm', { to, mark }, admin);
  await ask('PATCH api/provider/profile', { phone: '0755000010' }, captain);
  // When nothing is due any more, this falls back to the old number and passes; the profile read
  // next then carries the check.
  expect((await due())?.phone ?? phone).toBe(phone);
  const { payout } = (await ask<{ payout: object }>('GET api/provider/profile', undefined, captain)).body;
  expect(payout).toMatchObject({ phone, verified: true });
});

test('who is due a second check changes no number before it', async () => {
  const { ask, signIn } = freshTown();
  // Has to be set before the sign-in, so that the admin's session is one that still owes the
  // second check.
  await ask('POST test/town', { two_step: true });
  const admin = await signIn('admin@zandrel.example');
  expect((await ask('POST api/me/phone', { phone: '0799000111' }, admin)).status).toBe(403);
  // The code goes to the number the account had before, not to the one just asked for. Otherwise a
  // new number could confirm itself.
  expect((await ask<CodeSent>('POST api/auth/2fa/send', {}, admin)).body.to).toBe('+254700000005');
});

test('the role of a field agent ends, and only admins give back what a guest has paid', async () => {
  const { ask, signIn } = freshTown();
  const [field = {}, agent = {}, admin = {}, guest = {}] = await Promise.all(
    ['field', 'agent', 'admin', 'guest'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const { businesses, items, orders } = (
    await ask<Record<string, { id: number; slug: string; business: number }[]>>('GET test/town')
  ).body;
  const shop = businesses!.find(({ slug }) => slug === SHOP)!.id;
  const item = items!.find(({ business }) => business === shop)!;
  const me = (await ask<Me>('GET api/me', undefined, guest)).body.user.id;
  const order = {
    code: 'QZPAID',
    person: me,
    business: shop,
    item,
    status: 'confirmed',
    amount: 1500,
    note: '',
  };
  // The paid order is put into the store directly, after the orders already there. Its day is nine
  // days ahead, so it is still to come when it is cancelled.
  await ask('POST test/town', { orders: [...orders!, { ...order, qty: 1, held: 0, date_for: townDay(9) }] });
  const cancel = async (who: Headers) =>
    (await ask('POST api/orders/QZPAID/status', { status: 'cancelled' }, { ...who, 'X-QZ-As': SHOP })).status;
  // The three ask one after another, and admin must be last: its cancelling succeeds and would
  // leave the others nothing to cancel.
  expect([await cancel(field), await cancel(agent), await cancel(admin)]).toEqual([404, 403, 200]);

  await ask('POST api/team/users/role', { phone: '0700000003', role: 'client' }, admin);
  // The token is from before the change, so a role that is taken away ends for sessions already
  // open too.
  expect((await ask('GET api/team/pending', undefined, field)).status).toBe(403);
});

// A right code may take back its own try but not the wrong ones before it. Otherwise one code of
// one's own, entered now and then, would keep the door open for ever.
test('a right code of one’s own does not open the door to more guesses', async () => {
  const { ask } = freshTown();
  const claim = async (code: string) =>
    (await ask('POST api/auth/claim', { phone: '0712000331', password: 'short', code })).body as {
      error: string;
    };
  const said: string[] = [];
  // Each sixth try is right, beginning with the first, so no more than five wrong ones follow each
  // other. They still add up: the twentieth wrong one is at n = 23, which closes the door before
  // the loop ends at 29.
  for (let n = 0; n < 30; n++) said.push((await claim(n % 6 ? `99999${n}` : '100001')).error);
  expect(said.at(-1)).toContain('Too many wrong codes');
});

test('the link to one’s own data ends with the account', async () => {
  const { ask, signIn, base } = freshTown();
  const guest = await signIn('runner@zandrel.example');
  const { url } = (await ask<{ url: string }>('POST api/me/export-link', {}, guest)).body;
  expect((await fetch(url)).status, base).toBe(200);
  const { status } = await ask('POST api/me/delete', { confirm: 'DELETE' }, guest);
  // The link worked a moment ago without a token. It has to stop with the account, as there is no
  // session left that could end it.
  expect([status, (await fetch(url)).status]).toEqual([200, 404]);
});

test('what somebody has said for a few is read by these few, and by nobody once their account is gone', async () => {
  const { ask, base, signIn } = freshTown();
  await ask('POST test/town', { playing: { host: 'silent', mode: 'mock', office: 'silent' } });
  const amina = await signIn('nanny@zandrel.example');
  const { user } = (await ask<Me>('GET api/me', undefined, amina)).body;
  // The words room 4 are what the check below looks for, so they must stay in this text.
  const body = 'A boat tonight for my daughter. We are alone, room 4';
  const said = { cat: 'experience', sub: '', area: 'Shela', when: 'tonight', budget: '' };
  const { id } = (await ask<{ id: number }>('POST api/requests', { ...said, body }, amina)).body;
  const film = new FormData();
  film.append('video', new Blob([readFileSync(new URL('../sample/clips/hammock.mp4', import.meta.url))]));
  const { url } = (await ask<{ url: string }>('POST api/upload/video', film, amina)).body;
  expect((await ask('POST api/chats', { shop: SHOP, body: 'Is it safe with epilepsy?' }, amina)).status).toBe(
    200,
  );

  const readers = {
    '': '',
    guest: '',
    host: '',
    captain: 'reads',
    field: 'reads',
    agent: 'reads',
    admin: 'reads',
  };
  const reads = async (road: string): Promise<Record<string, string>> => {
    const found: Record<string, string> = {};
    for (const role of Object.keys(readers)) {
      const who = role ? await signIn(`${role}@zandrel.example`) : {};
      const text = JSON.stringify((await ask(road, undefined, who)).body);
      // The whole answer is searched as text, so the message or the name counts as read in
      // whatever field it turns up.
      found[role] = text.includes('room 4') || text.includes(user.name) ? 'reads' : '';
    }
    return found;
  };
  // The list and the single request are asked separately, as either could show what the other
  // keeps back.
  for (const road of ['GET api/requests?cat=experience', `GET api/requests/${id}`])
    expect(await reads(road), road).toEqual(readers);
  // Whom it was not sent to still finds that a boat is looked for.
  const shown = (await ask(`GET api/requests/${id}`)).body;
  expect(shown).toMatchObject({ cat: 'experience', area: 'Shela', when: 'tonight', body: '', who: '' });
  await ask(`POST api/requests/${id}/close`, {}, amina);
  expect((await ask(`GET api/requests/${id}`)).status).toBe(404);

  expect((await ask('POST api/me/delete', { confirm: 'DELETE' }, amina)).status).toBe(200);
  // The upload gives a path without the host, unlike the export link above, so base goes in front.
  expect((await fetch(base + url)).status).toBe(404);
  const captain = await signIn('captain@zandrel.example');
  // The shop had been written to, so its captain's notes are a place where name and words could
  // outlive the account.
  const bell = JSON.stringify((await ask('GET api/me/notes', undefined, captain)).body);
  expect(bell).not.toContain(user.name);
  expect(bell).not.toContain('epilepsy');
});

test('a write names its business: without it whoever has several is asked to, and nobody writes for another’s', async () => {
  const { ask, signIn } = freshTown();
  const captain = await signIn('captain@zandrel.example');
  // Without a name nothing is added to the address, so the server has to find the business by
  // itself.
  const policy = (as = '') =>
    ask(`POST api/provider/cancel-policy${as && `?as=${as}`}`, { policy: 'none' }, captain);
  expect((await policy()).status).toBe(200);
  const { slug } = (
    await ask<{ slug: string }>('POST api/quick-business', { name: 'Second', category: 'stay' }, captain)
  ).body;
  // The same request as before is now answered with 409, because the captain has a second business
  // and a guess could change the wrong one.
  const asked = await policy();
  expect([asked.status, asked.body.error]).toEqual([409, expect.stringContaining('several businesses')]);
  expect((await policy(slug)).body).toMatchObject({ shops: { [slug]: 'none' } });
  expect((await policy('fort-lane-house')).status).toBe(404);
});
