/*
 * Runs a town through its own requests, from a paid order to the moment when somebody has the
 * thing, and reads the outcome back as each person sees it. Each test builds its own town with
 * town(), whose helpers share that one town: buy gives a paid order, bring books a delivery for
 * it, and as speaks for one signed-in person. Time is moved on with test/wait, so the order of
 * waits and taps decides what the town accepts. Two tests go on through errandOfTima, which relies
 * on the staff member that town() has added.
 */
import { expect, test } from 'vitest';
import type { BoatRide } from '../../../src/boats/taxi/types';
import type { Brought, CarryWork, MyDelivery, PackingRow } from '../../../src/market/delivery/types';
import type { Errand, RunnerJobs } from '../../../src/market/errands/types';
import type { Order, OrderAnswer } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import type { LinkedOrder } from '../../../src/places/orders/by-link';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

/** What is carried from hand to hand: whoever has it says how far it is, and everybody knows whom to call. */

const BEAT = 4000;
const HOUR = 3_600_000;
const BASKET = 'Palm-leaf basket';
const AMINA = { name: 'Amina', phone: '0799111222' };
/**
 * The same phone as Amina's, in the form in which the town gives it out: the leading 0 has become
 * 254.
 */
const NUMBER = '254799111222';

/** A guest who has paid for a basket; two of the town's team may carry it. */
async function town() {
  const { ask, signIn } = freshTown('handed over');
  // Deliveries start empty, so a test can read the first one in a guest's list as the one that it
  // has booked itself.
  await ask('POST test/town', { playing: { mode: 'mock', captains: 'silent' }, deliveries: [] });
  const { businesses, people } = (
    await ask<{ businesses: object[]; people: { id: number; email: string }[] }>('GET test/town')
  ).body;
  // Takes the opening hours off each business, so that the outcome does not hang on the hour at
  // which the tests run.
  await ask('POST test/town', { businesses: businesses.map(one => ({ ...one, hours: undefined })) });
  const names = ['guest', 'runner', 'field', 'captain', 'agent'] as const;
  const signed = await Promise.all(names.map(name => signIn(`${name}@zandrel.example`)));
  const as = (name: (typeof names)[number]) => {
    // Promise.all keeps the order of its input, so a name and its sign-in share one index.
    const who = signed[names.indexOf(name)];
    return <T>(road: string, body?: object) => ask<T>(road, body, who);
  };
  const next = { name: 'Tima', role: 'runner', age_band: '18+', policy_signed: true, parent_signed: false };
  // From here on the account "field" is the runner Tima: notes and errands show that name, while
  // the tests sign in as "field".
  await as('agent')('POST api/team/staff', { ...next, login: 'field@zandrel.example' });
  // Puts a thing on sale first and buys it as the guest. What is in `more` is spread last, so it
  // can replace the quantity of one. The status is not checked here: a refused purchase shows up
  // later, as a missing order.
  const buy = async (title: string, more: object = {}): Promise<Order> => {
    const { id } = (await ask<{ id: number }>('POST test/item', { title })).body;
    const { body } = await as('guest')<OrderAnswer>('POST api/orders', {
      item_id: id,
      qty: 1,
      pay_now: true,
      ...more,
    });
    return body.order;
  };
  const wait = (ms: number) => ask('POST test/wait', { ms });
  // Lets 12 seconds pass (3 × 4000 ms) before it books. `more` comes after the defaults, so
  // `orders` in it replaces the single code instead of adding to it.
  const bring = async (code: string, more: object = {}) => {
    await wait(3 * BEAT);
    const to = { drop_kind: 'house', drop_text: 'Blue door', area: 'Shela', mode: 'direct', cash: 1 };
    return (await as('guest')<Brought>('POST api/deliveries', { ...to, orders: [code], ...more })).body
      .delivery;
  };
  const notes = async (name: (typeof names)[number]) =>
    (await as(name)<{ notes: ServerNote[] }>('GET api/me/notes')).body.notes;
  // Needs an account that was in the town when town() read its people; the @ keeps a longer name
  // with the same beginning from matching.
  const person = (name: string) => people.find(({ email }) => email.startsWith(`${name}@`))!.id;
  return { ask, as, buy, wait, bring, notes, person };
}

test('what one runner has collected, the next one takes from their hands', async () => {
  const { as, buy, wait, bring, notes } = await town();
  const { code, drop_code, fee } = await bring((await buy(BASKET)).code, { comes: AMINA });
  // The booking asked for cash, so whoever may carry it sees the whole fee as the sum to collect
  // at the door.
  expect((await as('runner')<CarryWork>('GET api/work/deliveries')).body.open).toMatchObject([{ cash: fee }]);
  const say = (who: 'runner' | 'field', said: string) =>
    as(who)(`POST api/work/deliveries/${code}/say`, { said });
  const mine = async (who: 'runner' | 'field') =>
    (await as(who)<CarryWork>('GET api/work/deliveries')).body.mine;

  await as('runner')(`POST api/work/deliveries/${code}/take`, {});
  // Taking a delivery is not yet having it: the same tap is refused at once and accepted 16
  // seconds later, when the delivery has come further.
  expect((await say('runner', 'have it')).status).toBe(409);
  await wait(4 * BEAT);
  expect((await say('runner', 'have it')).status).toBe(200);
  expect(await mine('runner')).toMatchObject([{ held: true, client: { name: 'Amina', phone: NUMBER } }]);
  // The runner gives up after collecting, so the basket stays in their hands. The next carrier
  // therefore sees `held: false`, and in `has` the person from whom to take it.
  await say('runner', 'cannot');
  await as('field')(`POST api/work/deliveries/${code}/take`, {});
  expect(await mine('field')).toMatchObject([{ held: false, has: { name: expect.any(String) } }]);
  const [told] = await notes('runner');
  expect(told).toMatchObject({
    title: 'Hand it over to whoever brings it now',
    body: expect.stringContaining('Tima'),
  });

  // Nobody else says that it has arrived: its guest is asked.
  await wait(3 * HOUR);
  // Three hours do not finish a delivery by themselves.
  expect((await as('guest')<MyDelivery[]>('GET api/me/deliveries')).body[0]!.status).toBe('on_the_way');
  // The code that the guest got at booking ends it, although this carrier has not tapped "have
  // it".
  await as('field')(`POST api/deliveries/${code}/drop`, { code: drop_code });
  expect((await as('guest')<MyDelivery[]>('GET api/me/deliveries')).body[0]!.status).toBe('delivered');
});

test('a guest takes one of two late things back: its carrier still brings the other one, until that is off, too', async () => {
  const { as, buy, wait, bring, notes } = await town();
  const orders = [(await buy(BASKET)).code, (await buy('Carved spoon rest')).code];
  // One delivery for both orders: the list replaces the single code that bring would send.
  const { code } = await bring(orders[0]!, { orders });
  await as('runner')(`POST api/work/deliveries/${code}/take`, {});
  await wait(4 * HOUR);
  // Cancels one order and tells whether the runner has been called off by then. It looks through
  // all the runner's notes, so once true it would stay true.
  const isOff = async (order: string): Promise<boolean> => {
    const { status } = await as('guest')(`POST api/orders/${order}/status`, { status: 'cancelled' });
    expect(status).toBe(200);
    return (await notes('runner')).some(({ title }) => title === 'This request is off: you need not go');
  };
  // The two calls run one after the other, as each is awaited in its place. After the first the
  // delivery still has the spoon rest to bring, so the runner hears nothing; after the second
  // nothing is left.
  expect([await isOff(orders[0]!), await isOff(orders[1]!)]).toEqual([false, true]);
});

test('a present that nobody takes goes back to its shop, which keeps its money', async () => {
  const { ask, as, buy, wait, bring, notes } = await town();
  const order = await buy(BASKET, { comes: AMINA });
  const { code, drop_code } = await bring(order.code);
  await as('runner')(`POST api/work/deliveries/${code}/take`, {});
  await wait(4 * BEAT);
  await as('runner')(`POST api/work/deliveries/${code}/say`, { said: 'have it' });
  // She has no account: whoever gives it passes the code on.
  const [way] = await notes('guest');
  // The guest who pays reads the code and the cash to have ready, though Amina is the one at the
  // door.
  expect(way!.body).toMatch(new RegExp(`${drop_code} · Have KES \\d+ ready for the carrier`));
  expect(way!.body).toContain(`Pass it on to Amina · +${NUMBER}`);
  // Or the link, which says it by itself.
  const { share } = (await as('guest')<Order>(`GET api/orders/${order.code}`)).body;
  const key = new URL(share!).searchParams.get('booked');
  // Asked without signing in: the key from the link is enough to read the code and the cash.
  const { body: seen } = await ask<LinkedOrder>(`GET api/booked/${key}`);
  expect(seen).toMatchObject({
    status: 'on_the_way',
    handover: { code: drop_code },
    cash: expect.any(Number),
  });

  await as('runner')(`POST api/work/deliveries/${code}/say`, { said: 'nobody there' });
  const read = async () => (await as('guest')<Order>(`GET api/orders/${order.code}`)).body;
  // Nobody was there, so the guest is asked where it goes now, and the order waits for the answer.
  expect((await read()).where).toEqual({ at: 'asked' });
  await wait(26 * HOUR);
  // The guest has let 26 hours pass without an answer. The order stays confirmed instead of being
  // cancelled, and can be collected at its shop.
  expect(await read()).toMatchObject({ status: 'confirmed', delivers: false, where: { at: 'shop' } });
  expect((await notes('runner')).map(({ title }) => title)).toContain(
    'Bring it back to where you have collected it',
  );
});

test('what a guest sends along with their own boat its captain reads, collects and hands over', async () => {
  const { ask, as, buy, wait, bring, notes, person } = await town();
  const order = await buy(BASKET);
  const way = { from: 'shela', to: 'zandrel-main', class: 'speed', kind: 'private', seats: 1, pay: 'cash' };
  const ride = (await as('guest')<BoatRide>('POST api/boats/rides', way)).body.code;
  const { boats, rides } = (
    await ask<{ boats: { id: number; owner: number }[]; rides: object[] }>('GET test/town')
  ).body;
  const boat = boats.find(({ owner }) => owner === person('captain'))!.id;
  // Writes the answer of the captain straight into the town, since its captains are set to be
  // silent. The last ride in the list is taken for the one just booked, and the boat is one that
  // the captain's account owns, or the delivery would not reach that account.
  await ask('POST test/town', { rides: [{ ...rides.at(-1), boat, status: 'accepted' }] });
  const { code, drop_code } = await bring(order.code, { ride });
  expect((await notes('captain'))[0]!.title).toBe('Your guest sends something along');
  const status = async () => (await as('guest')<MyDelivery[]>('GET api/me/deliveries')).body[0]!.status;
  await wait(20 * BEAT);
  // Waiting 80 seconds does not send it off: it stays in packing until the captain says that they
  // have it.
  expect(await status()).toBe('packing');
  expect((await as('captain')<CarryWork>('GET api/work/deliveries')).body.mine).toMatchObject([{ code }]);
  await as('captain')(`POST api/work/deliveries/${code}/say`, { said: 'have it' });
  await wait(20 * BEAT);
  // Nor does it arrive by itself after another 80 seconds; the captain has to enter the code.
  expect(await status()).toBe('on_the_way');
  await as('captain')(`POST api/deliveries/${code}/drop`, { code: drop_code });
  expect(await status()).toBe('delivered');
  const { brought } = (await as('guest')<Order>(`GET api/orders/${order.code}`)).body;
  expect(brought).toMatch(/^\d{4}-\d\d-\d\d \d\d:\d\d$/);
});

test('a shop that has run out calls its guest, gives something of the same price, or the money', async () => {
  const { ask, as, buy, bring } = await town();
  const { businesses } = (await ask<{ businesses: { id: number }[] }>('GET test/town?businesses')).body;
  const MODEL = 'Model dhow, ready to sail';
  // Both things get the same shop and the same price, which is what makes the basket a fit
  // replacement for the dhow.
  const own = { business: businesses[0]!.id, price: 900 };
  const other = (await ask<{ id: number }>('POST test/item', { title: BASKET, ...own })).body.id;
  await ask('POST test/item', { title: MODEL, ...own });
  await as('captain')('GET api/provider/packing');
  const order = await buy(MODEL, { phone: '0712345678' });
  await bring(order.code);
  const row = async () => (await as('captain')<PackingRow[]>('GET api/provider/packing')).body[0];
  const choose = (choice: string) => as('guest')('POST api/me/subst', { choice });
  const pack = (body: object) => as('captain')(`POST api/provider/packing/${order.code}`, body);
  await choose('call');
  // The shop sees the guest's number once the guest has chosen to be called, in digits with the
  // country code: the 10 digits of the order become at least 11.
  expect((await row())!.client!.phone).toMatch(/^\d{11,}$/);
  await choose('swap');
  expect((await row())!.instead).toContainEqual({ id: other, title: BASKET });
  // A thing that is not among those offered as a replacement is refused, and the order keeps its
  // dhow.
  expect((await pack({ instead: 1 })).status).toBe(409);
  await pack({ instead: other });
  expect((await row())!.title).toBe(BASKET);
  await pack({ refund: true });
  // Giving the money back takes the order off the packing list.
  expect(await row()).toBeUndefined();
  // What its shop has not found there nobody else can buy.
  for (const item_id of [order.item.id, other]) {
    // Somebody else tries, so the refusal comes from the things themselves and not from the
    // guest's earlier order. Both count as missing: the dhow that was swapped and the basket that
    // was refunded.
    const { body } = await as('runner')<OrderAnswer>('POST api/orders', { item_id, qty: 1, pay_now: true });
    expect(body.error).toContain('Sold out');
  }
  // The swap has not changed what goes back: the full 900 that was paid for the dhow.
  expect((await as('guest')<Order>(`GET api/orders/${order.code}`)).body.refunded).toBe(900);
});

test('a colour that is not there is not sold any more, nor its pieces in another colour', async () => {
  const { ask, as, buy, bring } = await town();
  const { businesses } = (await ask<{ businesses: { id: number }[] }>('GET test/town?businesses')).body;
  const more = {
    stock: 5,
    variants: [
      { id: 1, name: 'Blue' },
      { id: 2, name: 'Red' },
    ],
  };
  await ask('POST test/item', { title: BASKET, business: businesses[0]!.id, more });
  const { code, item } = await buy(BASKET, { variant_id: 1, qty: 2 });
  await bring(code);
  await as('captain')(`POST api/provider/packing/${code}`, { refund: true });
  const tries = async (variant_id: number, qty: number) => {
    const wish = { item_id: item.id, variant_id, qty, pay_now: true };
    return (await as('field')<OrderAnswer>('POST api/orders', wish)).status;
  };
  // Two of the five pieces were ordered in blue and not found, so blue is refused even for one,
  // and three are left. Four in red are too many, three are just enough. The purchase that
  // succeeds comes last, as it would use up the stock for the others.
  expect([await tries(1, 1), await tries(2, 4), await tries(2, 3)]).toEqual([409, 409, 200]);
});

/** An errand for tomorrow at eleven, which Tima goes. */
async function errandOfTima({ ask, as, wait }: Awaited<ReturnType<typeof town>>) {
  const errand = { place: 'The pharmacy', drop_text: 'Blue door, Shela', comes: AMINA };
  const book = { ...errand, pickup_at: `${townDay(1)} 11:00` };
  const { order } = (await as('guest')<OrderAnswer>('POST api/errands', book)).body;
  // Takes the first errand in the team's list, so the town must hold no other before this one.
  const [{ id }] = (await as('agent')<Errand[]>('GET api/team/errands')).body as [Errand];
  const { food_staff } = (await ask<{ food_staff: { id: number; name: string }[] }>('GET test/town')).body;
  // Looks the runner up by the name that town() gave to the staff member.
  await as('agent')(`POST api/team/errands/${id}`, {
    staff_id: food_staff.find(({ name }) => name === 'Tima')!.id,
  });
  const jobs = async () => (await as('field')<RunnerJobs>('GET api/runner/jobs')).body.errands;
  expect(await jobs()).toMatchObject([{ client: { name: 'Amina', phone: NUMBER } }]);
  // Moves on to the hour of collection, so callers count their own waits from eleven o'clock.
  await wait(momentOf(book.pickup_at) - Date.now());
  return { id, order, jobs };
}

test('a tap that a shop or a runner has forgotten keeps nothing from whoever has come further', async () => {
  const kept = await town();
  const { as, buy, wait, bring } = kept;
  const read = async ({ code }: Order) => (await as('guest')<Order>(`GET api/orders/${code}`)).body.status;
  const [first, second] = [await buy(BASKET), await buy('Model dhow, ready to sail')];
  // The bookings are made one after the other, each with its own wait, so the first delivery is
  // older by the time both exist.
  const [{ code, drop_code }, other] = [await bring(first.code), await bring(second.code)];
  await as('runner')(`POST api/work/deliveries/${code}/take`, {});
  // The runner enters the code without having said that they collected it; the later step stands
  // for the one left out.
  await as('runner')(`POST api/deliveries/${code}/drop`, { code: drop_code });
  // No carrier has taken this one at all: the guest's own word that it has come is enough to
  // complete the order.
  await as('guest')(`POST api/deliveries/${other.code}/got`, {});
  expect([await read(first), await read(second)]).toEqual(['completed', 'completed']);

  const { order, jobs } = await errandOfTima(kept);
  await wait(2 * HOUR);
  // Tima has tapped nothing for this errand. The guest's word ends the order and clears it from
  // her list as well.
  expect((await as('guest')(`POST api/words/${order.code}`, { says: 'had' })).status).toBe(200);
  expect([await read(order), await jobs()]).toEqual(['completed', []]);
});

test('an errand names who takes it; what nobody takes goes back, and the runner has gone', async () => {
  const kept = await town();
  const { as, wait } = kept;
  const { id, order, jobs } = await errandOfTima(kept);
  await as('field')(`POST api/runner/errands/${id}`, { status: 'picked' });
  expect((await as('field')(`POST api/runner/errands/${id}/say`, { said: 'nobody there' })).status).toBe(200);
  await wait(HOUR);
  expect(await jobs()).toEqual([]);
  // An hour later the order counts as completed, not cancelled, and `took` keeps that nobody was
  // there and that the seller's side said so.
  expect((await as('guest')<Order>(`GET api/orders/${order.code}`)).body).toMatchObject({
    status: 'completed',
    took: { says: 'absent', by: 'seller' },
  });
});

// The first three rows each leave out one part: the time, the place to come to, or where it goes.
// The last has all three and is the one accepted.
test.each([
  ['Come to: Roof House · Going to Shela jetty', 400],
  ['Time 10:00 · Going to Shela jetty', 400],
  ['Time 10:00 · Come to: Roof House', 400],
  ['Time 10:00 · Come to: Roof House · Going to Shela jetty', 200],
])('a parcel says when it is collected, where, and where it goes: %s', async (note, status) => {
  const { ask, as } = await town();
  const { id } = (await ask<{ id: number }>('POST test/item', { title: 'Parcel, town to Shela' })).body;
  // Nine days ahead, so that ten o'clock cannot be over at whatever hour the test runs.
  const wish = { item_id: id, qty: 1, date_for: townDay(9), note };
  expect((await as('guest')('POST api/orders', wish)).status).toBe(status);
});

test('when a delivery fails, the shop that has packed it hears so, and whoever was to carry it', async () => {
  const { ask, as, buy, wait, bring, notes, person } = await town();
  const { businesses } = (await ask<{ businesses: object[] }>('GET test/town?businesses')).body;
  // Makes the captain an owner of each business, so the shop's note reaches that account whichever
  // shop sells the basket.
  await ask('POST test/town', {
    businesses: businesses.map(one => ({ ...one, owners: [person('captain')] })),
  });
  await as('captain')('GET api/provider/packing');
  const order = await buy(BASKET, { phone: '0712345678' });
  const { code } = await bring(order.code);
  await as('captain')(`POST api/provider/packing/${order.code}`, { packed: true });
  expect((await as('runner')(`POST api/work/deliveries/${code}/take`, {})).status).toBe(200);
  // The runner has taken the request but does not collect. After 30 hours the order is off, and
  // either way of ending it, cancelled or refunded, passes.
  await wait(30 * HOUR);
  expect((await as('guest')<Order>(`GET api/orders/${order.code}`)).body.status).toMatch(
    /cancelled|refunded/,
  );
  const titles = async (name: 'captain' | 'runner') => (await notes(name)).map(({ title }) => title);
  expect(await titles('captain')).toContain('An order is off: its guest has the money back');
  expect(await titles('runner')).toContain('This request is off: you need not go');
});
