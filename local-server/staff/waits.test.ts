/*
 * Plays scenes from the team's work through the routes: a guest or a business does something, it
 * turns up in the list of waits or in the notes, and somebody deals with it. Many scenes let two
 * colleagues act on the same thing, where the first gets 200 and the later one 409. Each test
 * starts from morning(), which signs everybody in and hands out the two readers, waits and notes.
 */
import { expect, test } from 'vitest';
import type { SailRefunds } from '../../src/boats/sails/types';
import type { Errand } from '../../src/market/errands/types';
import type { FoodStaff } from '../../src/market/food/types';
import type { ServerNote } from '../../src/me/types';
import type { PackageRequest } from '../../src/plan/packages/types';
import type { TeamWaits } from '../../src/server/account/desks';
import { townDay } from '../../src/shell/calendar/dates';
import type { Caller, HeritageDay } from '../../src/staff/planning/types';
import type { PayoutDue } from '../../src/staff/reports/types';
import { SEAT } from '../../src/town/boats/timetable';
import { freshTown } from '../testing/fresh-town';

/** A town whose businesses and office do nothing by themselves, at nine in the morning. */
async function morning() {
  const { ask, signIn } = freshTown('waiting');
  // This comes before anybody signs in or asks for anything, so that no reply of a business gets
  // in between. The empty list leaves no refunds but those that a test puts there.
  await ask('POST test/town', { playing: { mode: 'mock', host: 'silent' }, sent_back: [] });
  // The results come in the order of the names, whichever sign-in is done first, so both lists
  // have to be kept in step.
  const [guest, agent, admin, field, runner, captain] = await Promise.all(
    ['guest', 'agent', 'admin', 'field', 'runner', 'captain'].map(name => signIn(`${name}@zandrel.example`)),
  );
  // Read as the agent unless somebody else is named, and fetched again at each call, so a test can
  // compare before and after.
  const waits = async (who = agent) =>
    (await ask<TeamWaits>('GET api/team/waits', undefined, who)).body.waits;
  // Read as the guest unless somebody else is named. Only titles are given, and the tests take the
  // first one as the latest news.
  const notes = async (who = guest) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes.map(
      ({ title }) => title,
    );
  return { ask, signIn, guest, agent, admin, field, runner, captain, waits, notes };
}

test('a heritage day waits for the team with its guest’s number, until somebody has named the price', async () => {
  const { ask, guest, agent, field, waits, notes } = await morning();
  const wish = { sites: ['takwa-ruins'], boat: '', date: townDay(3), people: 2, kind: 'shared', note: '' };
  await ask('POST api/heritage-trip', wish, guest);
  expect((await notes(agent))[0]).toBe('A heritage day is asked for');
  const asked = async (who = agent) => (await waits(who)).filter(({ desk }) => desk === 'days');
  expect(await asked()).toMatchObject([{ who: 'Amina Yusuf', phone: '+254700000001' }]);
  // The second half shows that the field agent does have a list. So the heritage day is missing
  // because it is not for that desk, and not because nothing came back.
  expect([(await asked(field)).length, (await waits(field)).length > 0]).toEqual([0, true]);

  const { days } = (await ask<{ days: HeritageDay[] }>('GET api/team/heritage-days', undefined, agent)).body;
  // Names no earlier price, so it can only be a first answer: sent again, even with the same
  // price, it gets 409.
  const answer = () => ask(`POST api/team/heritage-days/${days[0]!.id}`, { price: 9000 }, agent);
  expect([(await answer()).status, (await answer()).status]).toEqual([200, 409]);
  expect((await notes())[0]).toBe('The price of your heritage day');
  expect(await asked()).toEqual([]);

  // A price with a slip is put right until its guest has said yes, and that counts for what they have read.
  const corrects = (was: number, price: number) =>
    ask(`POST api/team/heritage-days/${days[0]!.id}`, { price, was }, agent);
  // The guest sends the price that they have read along with the yes, which is how an outdated one
  // is noticed.
  const agrees = (price: number) =>
    ask(`POST api/me/heritage-days/${days[0]!.id}`, { yes: true, price }, guest);
  // The price goes from 9000 to 19,000, so a yes to 9000 is refused and a yes to 19,000 counts.
  // After that even a correction that names the right earlier price comes too late.
  const steps = [
    () => corrects(9000, 19_000),
    () => agrees(9000),
    () => agrees(19_000),
    () => corrects(19_000, 20_000),
  ];
  const said: number[] = [];
  // Each step waits for the one before, since its answer depends on the price that was left there.
  for (const step of steps) said.push((await step()).status);
  expect(said).toEqual([200, 409, 200, 409]);
});

test('a story of the town waits until somebody has read it, and a cry for help stands before all else', async () => {
  const { ask, guest, agent, admin, waits, notes } = await morning();
  const told = { kind: 'door', title: 'The door of twelve flowers', body: 'My grandfather carved it.' };
  await ask('POST api/heritage', told, guest);
  // Looked up by its title, so other things that wait in the town do not matter.
  const story = async () => (await waits()).find(({ what }) => what === told.title);
  const { desk, code } = (await story())!;
  expect(desk).toBe('stories');
  // Once shown, the story is not held any more, and so the second try gets 409.
  const show = () => ask(`POST api/admin/circle-held/${code}`, { show: 1 }, agent);
  expect([(await show()).status, (await show()).status]).toEqual([200, 409]);
  expect([await story(), (await notes())[0]]).toEqual([undefined, told.title]);

  const way = { from: 'shela', to: 'zandrel-main', class: 'slow', kind: 'private', seats: 1, pay: 'cash' };
  const ride = (await ask<{ code: string }>('POST api/boats/rides', way, guest)).body.code;
  await ask(`POST api/boats/rides/${ride}/sos`, {}, guest);
  // The place in the list is what counts here: the call for help has to be the very first entry.
  expect((await waits())[0]).toMatchObject({ who: 'Amina Yusuf', link: `?ride=${ride}` });

  // Whoever answers in the night may fall asleep again: the others go on seeing it.
  const called = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, agent)).body.notes[0]!;
  // Answering puts the agent's name to the call but does not end it: the admin still finds it.
  // Only when the guest calls it off does it go from the list.
  await ask(`POST api/me/notes/${called.id}/answer`, {}, agent);
  const sos = async () => (await waits(admin)).find(({ what }) => what.startsWith('SOS'));
  expect(await sos()).toMatchObject({ who: 'Amina Yusuf', by: 'Fatma Shee' });
  await ask(`POST api/boats/rides/${ride}/sos/off`, {}, guest);
  expect(await sos()).toBeUndefined();
});

test('what somebody writes to the team is heard of, and leads back to them', async () => {
  const { ask, guest, agent, waits, notes } = await morning();
  await ask('POST api/feedback', { kind: 'problem', text: 'I paid twice, please call me' }, guest);
  expect((await notes(agent))[0]).toBe('Somebody has written to the team');
  // The guest sent no number with the text, so the one expected here has to come from their
  // account.
  expect(await waits()).toContainEqual(
    expect.objectContaining({ desk: 'notes', what: 'I paid twice, please call me', phone: '+254700000001' }),
  );
});

test('a package that one of the team has declined is not confirmed from another’s older list', async () => {
  const { ask, guest, agent, admin, notes } = await morning();
  const { packages } = (
    await ask<{ packages: { slug: string; times: string[]; jetties: string[] }[] }>('GET api/packages')
  ).body;
  // Time and jetty are taken from what the package offers, so the request is a valid one.
  const { slug, times, jetties } = packages[0]!;
  const wish = {
    day: townDay(2),
    time: times[0],
    jetty: jetties[0],
    people: 2,
    servings: 2,
    menu: '',
    extras: [],
  };
  expect((await ask(`POST api/packages/${slug}/request`, wish, guest)).status).toBe(200);
  const read = async () =>
    (await ask<{ requests: PackageRequest[] }>('GET api/admin/packages/requests', undefined, admin)).body
      .requests[0]!;
  // The mark is read once and used for both decisions, like two lists opened at the same moment.
  // The first decision makes it outdated, so the second gets 409.
  const { id, mark } = await read();
  const decide = async (who: typeof agent, status: string) =>
    (await ask(`POST api/admin/packages/requests/${id}`, { status, mark }, who)).status;
  expect([await decide(agent, 'declined'), await decide(admin, 'confirmed')]).toEqual([200, 409]);
  // The late yes must change nothing: the request stays declined, and the guest's latest note says
  // so.
  expect([(await read()).status, (await notes())[0]]).toEqual(['declined', 'This package is not possible']);
});

test('money that goes back waits until somebody has sent it, once; then its guest hears of it', async () => {
  const { ask, agent, admin, waits, notes } = await morning();
  const { people } = (await ask<{ people: { id: number; email: string }[] }>('GET test/town')).body;
  const { id: person } = people.find(({ email }) => email === 'guest@zandrel.example')!;
  // The number is kept without a plus and the amount as a bare 3000; the list has to show them as
  // +254700000001 and KES 3,000.
  const back = { id: 7, person, phone: '254700000001', amount: 3000, what: 'Evening dhow', at: Date.now() };
  await ask('POST test/town', { sent_back: [back] });
  const money = async () => (await waits()).filter(({ desk }) => desk === 'refunds');
  expect(await money()).toMatchObject([{ what: 'KES 3,000 · Evening dhow', phone: '+254700000001' }]);
  const send = async (who: typeof agent) => (await ask('POST api/admin/sails/refunds/7', {}, who)).status;
  // Whoever begins first is named to the others, who leave it to them.
  const begin = async (who: typeof agent) =>
    (await ask<{ by?: string }>('POST api/team/waits/refunds/7', {}, who)).body.by;
  // The first to begin gets no name back; the second gets the name of the first.
  expect([await begin(agent), await begin(admin)]).toEqual([undefined, 'Fatma Shee']);
  // The admin is refused while the agent is at it, the agent succeeds, and then the admin is
  // refused again because the money has gone.
  expect([await send(admin), await send(agent), await send(admin)]).toEqual([409, 200, 409]);
  expect([(await money()).length, (await notes())[0]]).toEqual([0, 'Money sent back']);
});

test('who has begun to send money is known until it is sent, and what they say of it counts', async () => {
  const { ask, agent, admin, waits } = await morning();
  const back = {
    id: 7,
    person: 0,
    phone: '254700000001',
    amount: 3000,
    what: 'Evening dhow',
    at: Date.now(),
  };
  await ask('POST test/town', { sent_back: [back] });
  const begin = (who: typeof agent) => ask('POST api/team/waits/refunds/7', {}, who);
  // Gives the state, who is at it now and who was at it last. The last two part ways once time has
  // passed.
  const read = async () => {
    const [back] = (await ask<SailRefunds>('GET api/admin/sails/refunds', undefined, admin)).body.refunds;
    return [back!.state, back!.by, back!.last?.by];
  };
  await begin(agent);
  expect(await read()).toEqual(['due', 'Fatma Shee', 'Fatma Shee']);
  // After nine hours nobody counts as being at it any more, but who began last is still known,
  // both here and in the list of waits.
  await ask('POST test/wait', { ms: 9 * 3_600_000 });
  expect(await read()).toEqual(['due', undefined, 'Fatma Shee']);
  expect((await waits(admin)).find(({ desk }) => desk === 'refunds')!.last!.by).toBe('Fatma Shee');
  // A colleague takes it over, and then she says that she had sent it.
  await begin(admin);
  // The agent may say so although the admin is now at it, because she had begun before. In the
  // test above the admin had never got that far and was refused.
  expect((await ask('POST api/admin/sails/refunds/7', {}, agent)).status).toBe(200);
  // Refunds that are done stay in this list, but without the names of those who were at it.
  expect(await read()).toEqual(['done', undefined, undefined]);
});

test('of all who read that somebody waits one calls them: the others read who it was', async () => {
  const { ask, guest, agent, admin } = await morning();
  await ask('POST api/feedback', { kind: 'problem', text: 'We stand before a closed door' }, guest);
  // Takes the note itself and not just its title, because it carries the desk and the code by
  // which the matter is taken on.
  const read = async (who: typeof agent) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes[0]!;
  const { waits } = await read(agent);
  // Read before anybody takes it on, to show that the name in front of the text comes from that
  // step alone.
  expect((await read(admin)).body).toMatch(/^We stand/);
  await ask(`POST api/team/waits/${waits!.desk}/${waits!.code}`, {}, agent);
  expect((await read(admin)).body).toMatch(/^Fatma Shee was at it: \d\d:\d\d · We stand/);
});

test('a business that has changed where its money goes waits for its call, on the desk of those who pay', async () => {
  const { ask, agent, admin, captain, waits } = await morning();
  expect(await ask('PATCH api/provider/profile', { payout_phone: '0712345678' }, captain)).toMatchObject({
    status: 200,
  });
  const calls = async (who = admin) => (await waits(who)).filter(({ desk }) => desk === 'payouts');
  // The number to call is the one known for the business, not the 0712345678 that has just been
  // entered for its money.
  expect(await calls()).toMatchObject([{ what: 'Salim & Brothers', phone: '+254700000002' }]);
  // The agent does not see the payouts desk, which is why this test reads as the admin.
  expect(await calls(agent)).toEqual([]);
  const due = (await ask<PayoutDue[]>('GET api/admin/payouts/due', undefined, admin)).body;
  // The mark belongs to the payout as it was read, and goes back with the confirmation.
  const { to, mark } = due.find(({ name }) => name === 'Salim & Brothers')!;
  await ask('POST api/admin/payouts/confirm', { to, mark }, admin);
  expect(await calls()).toEqual([]);
});

test('who signs in by email is called on the number of their business, and not on the one that is asked about', async () => {
  const { ask, admin, signIn, waits } = await morning();
  const owner = await signIn('newcomer@zandrel.example');
  // The only number this owner gives besides the one for the money, so it is the one to be called.
  const open = { name: 'Upepo', category: 'transport', phone: '0711 000 222' };
  await ask('POST api/quick-business', open, owner);
  const boat = { number: 'ZNU 777', name: 'Jahazi', class: 'slow', capacity: 8, lifejackets: 8 };
  await ask('POST api/boats', { ...boat, home_jetty: 'shela' }, owner);
  await ask('PATCH api/provider/profile', { payout_phone: '0711 999 999' }, owner);
  const called = (await waits(admin)).filter(({ what }) => ['Upepo', 'Jahazi'].includes(what));
  // Checks the count as well as the number: three entries wait under these two names, and none of
  // them may show 0711 999 999.
  expect(called.map(({ phone }) => phone)).toEqual(Array(3).fill('+254711000222'));
  const due = (await ask<PayoutDue[]>('GET api/admin/payouts/due', undefined, admin)).body;
  expect(due.find(({ name }) => name === 'Upepo')).toMatchObject({ call: '254711000222' });
});

test('of two who choose a runner the later one is asked, and whoever need not go any more hears so', async () => {
  const { ask, guest, agent, admin, runner, notes } = await morning();
  const wish = { place: 'Pharmacy', drop_text: 'Blue door', pickup_at: `${townDay(1)} 17:45` };
  await ask('POST api/errands', wish, guest);
  const read = async () => (await ask<Errand[]>('GET api/team/errands', undefined, admin)).body[0]!;
  const staff = (await ask<FoodStaff[]>('GET api/team/staff', undefined, agent)).body;
  // The first has an account, so that notes can be read there. The second is grown up and has
  // signed, so a refusal can only come from the outdated mark.
  const [own, other] = [
    staff.find(one => one.user_id)!,
    staff.find(one => !one.user_id && one.age_band === '18+' && one.policy_signed)!,
  ];
  const { id, mark } = await read();
  // Uses the mark from the first reading unless a newer one is given.
  const give = async (staff_id: number, seen = mark) =>
    (await ask(`POST api/team/errands/${id}`, { staff_id, mark: seen }, admin)).status;
  expect([await give(own.id), await give(other.id)]).toEqual([200, 409]);
  expect((await notes(runner))[0]).toBe('An errand for you');
  // With a fresh mark the change goes through, and the runner who was chosen before is told not to
  // go.
  expect(await give(other.id, (await read()).mark)).toBe(200);
  expect((await notes(runner))[0]).toBe('This request is off: you need not go');
});

test('the same news goes out once, though two of the team write it', async () => {
  const { ask, agent, admin } = await morning();
  // Read once by the agent and used by both, so the second sending carries a mark that the first
  // has already used up.
  const { mark } = (await ask<{ mark: string }>('GET api/team/broadcast', undefined, agent)).body;
  const send = async (who: typeof agent) =>
    (await ask('POST api/team/broadcast', { topic: 'fish', text: 'Tuna has landed', mark }, who)).status;
  expect([await send(agent), await send(admin)]).toEqual([200, 409]);
});

test('whoever calls is found by name or number, with all that they have booked', async () => {
  const { ask, guest, agent } = await morning();
  // This number is not the one that the caller is found by: the booking has to turn up through the
  // guest's account.
  const hire = { service: 'babysitter', date_from: townDay(1), days: 1, phone: '0712345678' };
  await ask('POST api/hire', hire, guest);
  const ride = { from: 'zandrel-main', to: 'shela', class: 'slow', kind: 'private', seats: 2, pay: 'cash' };
  await ask('POST api/boats/rides', ride, guest);
  await ask('POST api/boats/runs/5/book', { date: townDay(2), seats: 2, pay: 'cash' }, guest);
  const find = async (typed: string) =>
    (await ask<Caller>(`GET api/care/find?phone=${encodeURIComponent(typed)}`, undefined, agent)).body;
  const caller = await find('amina yusuf');
  // Small letters and a number typed with spaces have to lead to the very same answer.
  expect(caller).toEqual(await find('0700 000 001'));
  expect(caller).toMatchObject({ phone: '254700000001', user: { name: 'Amina Yusuf' } });
  expect(caller.orders.map(({ title }) => title)).toEqual(
    expect.arrayContaining(['Babysitter / nanny', expect.stringContaining('Shela')]),
  );
  // Two seats on the run have to cost twice SEAT, and they stand under the day of the trip, not
  // the day of booking.
  expect(caller.orders).toContainEqual(
    expect.objectContaining({ day: townDay(2), status: 'confirmed', amount: 2 * SEAT }),
  );
  // One letter fits several people, so the answer offers names to choose from.
  expect((await find('a')).named!.length).toBeGreaterThan(1);
});

test('after a bad day the team reads one note of many who wait', async () => {
  const { ask, guest, agent, notes } = await morning();
  // Booked by request, the order stays open until the business answers, which it does not do here.
  const { id: item_id } = (
    await ask<{ id: number }>('POST test/item', { title: 'Old town alley walk', book_type: 'request' })
  ).body;
  const wish = { item_id, qty: 1, date_for: townDay(9), phone: '0712345678' };
  const { order } = (await ask<{ order: { code: string } }>('POST api/orders', wish, guest)).body;
  const { orders } = (await ask<{ orders: object[] }>('GET test/town')).body;
  // The order as the town keeps it serves as the pattern for the copies, since the guest's answer
  // may hold less.
  const last = orders.find(one => (one as typeof order).code === order.code);
  // Each copy gets a code of its own, so that they count as twelve orders and not as one.
  const many = Array.from({ length: 12 }, (_, i) => ({ ...last, code: `QZMANY${i}` }));
  // Replaces the orders and empties the notes, so that what is read later was written during the
  // wait.
  await ask('POST test/town', { orders: many, notes: [] });
  await ask('POST test/wait', { ms: 4 * 3_600_000 });
  const told = await notes(agent);
  // Both halves are needed: the note for a single guest must be absent, and the one for many must
  // be there.
  expect(told).not.toContain('A guest is still waiting');
  expect(told).toContain('Many wait at once: your list says who is first');
});

// Each row names the desk, the road by which a guest gets there, what they send, and the page
// where the team reads it.
test.each([
  ['reports', 'report', { kind: 'environment', reason: 'Oil on the beach' }, 'team/field-reports'],
  ['licences', 'licences/help', { trade: 'Cook', licence: 'Food' }, 'admin/licences'],
])('whoever opens the desk of %s reads there which colleague is at it', async (desk, road, body, page) => {
  const { ask, guest, agent, admin } = await morning();
  expect((await ask(`POST api/${road}`, body, guest)).status).toBe(200);
  type One = { id: number; at_it?: string };
  const read = async (who: typeof agent) => {
    const answer = (await ask<One[] & { help?: One[] }>(`GET api/${page}`, undefined, who)).body;
    // The licences come as an object with a list under help, the reports as a plain list; either
    // way the first entry is taken.
    return (answer.help ?? answer)[0]!;
  };
  await ask(`POST api/team/waits/${desk}/${(await read(agent)).id}`, {}, agent);
  // The colleague reads who is at it, but the agent does not see her own name there.
  expect([(await read(admin)).at_it, (await read(agent)).at_it]).toEqual(['Fatma Shee', undefined]);
});
