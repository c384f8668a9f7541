/*
 * These tests play a split booking from its opening to its payment or its end, and follow every
 * shilling through the town's own routes. A helper builds a new town with one sail, one order and
 * its split, and hands back short calls that the tests put in order. Money comes in only after the
 * clock was moved on, so a payment is followed by a wait before its result is read. What is
 * checked is what guests, friends and the team can read: orders, shares, notes and the list of
 * money sent back.
 */
import { expect, test } from 'vitest';
import type { ShareView, Split } from '../../../src/market/split/types';
import type { Order, OrderAnswer, Payment, PaymentState } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/** Four friends and one booking: every shilling is asked for once. */

const SAIL = 'Sunset dhow sail from Shela';
/**
 * Milliseconds to wait until the prompts sent before have been answered; the tests that play late
 * money wait twice as long.
 */
const BEAT = 4000;
const HOUR = 3_600_000;
const phone = '0712 345 678';

/**
 * Sets up the booking that nearly every test starts from. The settings in playing are laid over
 * the silent host, so a test can change how prompts behave.
 */
async function splitSail(playing: object = {}) {
  const { ask, signIn } = freshTown('split');
  await ask('POST test/town', { playing: { host: 'silent', ...playing } });
  const guest = await signIn('guest@zandrel.example');
  // Three places a day and an order for three fill the day, so a second booking needs another
  // date. The start at 23:59 leaves even today bookable. The price of 3334 makes 10,002, which
  // four people cannot share evenly.
  const item = await ask<{ id: number }>('POST test/item', {
    title: SAIL,
    price: 3334,
    more: { per_day: 3, times: ['23:59'] },
  });
  // A refused order has no order in its answer, so this gives undefined, and one test relies on
  // that to see that the day is full.
  const book = async (day = townDay(9)): Promise<Order> => {
    const wish = { item_id: item.body.id, qty: 3, date_for: day };
    return (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  };
  // Three cases in one list: a number that belongs to an account, no number at all, and a foreign
  // number without an account. They become shares 1 to 3, as share 0 is the guest's own.
  const people = [
    { name: 'Khadija', phone: '0700000003' },
    { name: 'Otieno', phone: '' },
    { name: 'Lena', phone: '+49 151 12345678' },
  ];
  const order = await book();
  const { body: split } = await ask<Split>(`POST api/orders/${order.code}/split`, { people }, guest);
  return {
    ask,
    signIn,
    guest,
    book,
    order,
    people,
    shares: split.shares,
    until: split.until,
    /** Nobody signs in for this. */
    pay: (share: number, from = phone) =>
      ask<Payment>(`POST api/split/${split.shares[share]!.token}/pay`, { phone: from }),
    // Read without a session, as a friend without an account would.
    view: async (share: number) => (await ask<ShareView>(`GET api/split/${split.shares[share]!.token}`)).body,
    state: async (payment: Payment) =>
      (await ask<PaymentState>(`GET api/payments/${payment.code}`, undefined)).body,
    now: async () => (await ask<Order>(`GET api/orders/${order.code}`, undefined, guest)).body,
    wait: (ms: number) => ask('POST test/wait', { ms }),
  };
}

// 10,002 divided by four is 2500 with 2 left over, so the first two shares take one shilling more.
// The three friends bring 2501 + 2500 + 2500 = 7501, and the order waits until the guest's own
// 2501 completes it.
test('four shares add up, and the last one pays the booking', async () => {
  const { ask, signIn, order, shares, ...town } = await splitSail();
  expect(order.amount).toBe(10_002);
  expect(shares.map(({ share }) => share)).toEqual([2501, 2501, 2500, 2500]);

  for (const share of [1, 2, 3]) await town.pay(share);
  await town.wait(BEAT);
  expect(await town.now()).toMatchObject({ status: 'awaiting_payment', shared: 7501 });
  expect((await town.view(2)).people.map(({ paid }) => paid)).toEqual([false, true, true, true]);
  await town.pay(0);
  await town.wait(BEAT);
  expect((await town.now()).status).toBe('paid');
  expect((await town.pay(1)).status).toBe(409);

  // This account has the number given for the first friend, so the split has sent it a note with
  // the link of share 1.
  const khadija = await signIn('field@zandrel.example');
  const { body } = await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, khadija);
  expect(body.notes[0]!.link).toBe(`?split=${shares[1]!.token}`);
  // What a link shows holds nobody's number.
  expect(JSON.stringify(await town.view(1))).not.toMatch(/0700000003|712345678|254/);
  // Its business sees the order, and no links to pay it.
  const captain = await signIn('captain@zandrel.example');
  const desk = JSON.stringify(await ask('GET api/provider/orders', undefined, captain));
  expect(desk).toContain(order.code);
  expect(desk).not.toContain(shares[1]!.token);
});

// Both phones are asked, since neither has paid yet when the prompts go out. Asking the first
// phone again gives its open payment, not a second one. The money that comes second finds the
// share paid and goes back, so only 2501 counts.
test('a share that is paid from two phones sends one of them its money back', async () => {
  const { pay, wait, state, now } = await splitSail();
  const [first, second] = [await pay(1), await pay(1, '0722 000 000')];
  expect((await pay(1)).body.code).toBe(first.body.code);
  await wait(BEAT);
  expect((await state(first.body)).status).toBe('paid');
  expect(await state(second.body)).toMatchObject({
    status: 'failed',
    message: 'This share is paid already · KES 2,501 goes back to you',
  });
  expect((await now()).shared).toBe(2501);
});

// After one share of 2501 the guest is asked for 10,002 - 2501 = 7501. The prompt for share 2 is
// sent while the order is still unpaid, so it is allowed, but its money comes when the booking is
// already bought and must go back.
test('who pays the rest alone is asked only for the rest, and nobody pays after that', async () => {
  const { ask, guest, order, pay, wait, view, now, state } = await splitSail();
  await pay(1);
  await wait(BEAT);
  const rest = await ask<Payment>(`POST api/orders/${order.code}/pay`, { phone }, guest);
  expect(rest.body.total).toBe(7501);
  const late = await pay(2, '0722 000 000');
  await wait(BEAT);
  expect((await now()).status).toBe('paid');
  // They come all the same.
  expect(await view(2)).toMatchObject({ status: 'closed', sure: true, booked: expect.any(String) });
  expect((await state(late.body)).message).toContain('goes back to you');
});

// The order is made on another day because the first one fills day 9. The whole is asked for
// before the split exists, and the friend's share afterwards, with the prompts set back to the
// usual play. Only the friend's 2501 may count, or the booking would be paid twice over.
test('money for the whole that comes late, after a friend has paid, goes back and the split goes on', async () => {
  const { ask, guest, book, people, wait } = await splitSail({ prompt: 'late' });
  const { code } = await book(townDay(8));
  await ask(`POST api/orders/${code}/pay`, { phone }, guest);
  await wait(2 * BEAT);
  const split = await ask<Split>(`POST api/orders/${code}/split`, { people }, guest);
  await ask('POST test/town', { playing: { host: 'silent', mode: 'mock' } });
  await ask(`POST api/split/${split.body.shares[1]!.token}/pay`, { phone });
  await wait(2 * BEAT);
  const { body } = await ask<Order>(`GET api/orders/${code}`, undefined, guest);
  expect(body).toMatchObject({ shared: 2501, message: expect.stringContaining('a friend had paid a part') });
  expect(['awaiting_payment', 'failed']).toContain(body.status);
});

// A hidden sail takes no more money, and the 2501 that came in is refunded. The share keeps its
// payer, so its link reads as back and not as closed.
test('what is taken off sale is paid by nobody, and who has paid a part has it back', async () => {
  const { ask, pay, wait, view, now } = await splitSail();
  await pay(1);
  await wait(BEAT);
  await ask('POST test/item', { title: SAIL, status: 'hidden' });
  expect((await pay(2)).status).toBe(409);
  expect(await now()).toMatchObject({ status: 'cancelled', refunded: 2501 });
  expect((await view(1)).status).toBe('back');
});

// The deadline moves from the usual 48 hours to noon tomorrow. That is 12 to 36 hours away, so it
// has not come after 2 hours and has surely passed after 38.
test('when the time runs out, the booking is over and everybody has their money back', async () => {
  const { ask, guest, book, order, pay, wait, view, now } = await splitSail();
  await pay(1);
  await wait(BEAT);
  const soon = `${townDay(1)} 12:00`;
  const set = await ask<{ until: string }>(`POST api/orders/${order.code}/pot`, { until: soon }, guest);
  expect(set.body.until).toBe(soon);
  // It keeps its place until then.
  await wait(2 * HOUR);
  expect(await now()).toMatchObject({ status: 'awaiting_payment', pay_by: soon });
  // The unpaid split still holds all three places, so the same day cannot be booked again.
  expect(await book()).toBeUndefined();
  await wait(36 * HOUR);
  expect(await now()).toMatchObject({
    status: 'cancelled',
    message: 'Not everybody paid in time · Everybody gets back what they paid',
  });
  // Share 1 was paid and is returned; share 2 never was, so there is nothing to give back and it
  // is merely closed.
  expect([(await view(1)).status, (await view(2)).status]).toEqual(['back', 'closed']);
  expect((await pay(2)).status).toBe(409);
});

// The last moment is 23:59 on the day before the booking. For today that has already passed, so
// the split is refused. For the day after tomorrow it comes sooner than the usual 48 hours and
// wins.
test('friends have until the evening before; for today it is too late to ask them', async () => {
  const { ask, guest, book } = await splitSail();
  const today = await book(townDay());
  const people = [{ name: 'Lena', phone: '' }];
  expect((await ask(`POST api/orders/${today.code}/split`, { people }, guest)).body.error).toContain(
    'for today',
  );
  const near = await book(townDay(2));
  const { body } = await ask<Split>(`POST api/orders/${near.code}/split`, { people }, guest);
  expect(body.until).toBe(`${townDay(1)} 23:59`);
});

// Two refunds follow each other: 5000 from the team, then the rest with the cancelling. Together
// they must make exactly 10,002, neither leaving a shilling behind nor returning one twice.
test('what the team gives back goes to everybody who has paid, and never more than they paid', async () => {
  const { ask, signIn, order, shares, pay, now, wait } = await splitSail();
  const [admin, friend] = [await signIn('admin@zandrel.example'), await signIn('field@zandrel.example')];
  // Paid with a session, so that the notes about this share reach the friend's account.
  await ask(`POST api/split/${shares[1]!.token}/pay`, { phone }, friend);
  for (const share of [0, 2, 3]) await pay(share);
  await wait(BEAT);
  await ask(`POST api/team/orders/${order.code}/refund`, { amount: 5000, reason: 'Late' }, admin);
  await ask(`POST api/orders/${order.code}/status`, { status: 'cancelled' }, admin);
  expect((await now()).refunded).toBe(order.amount);
  const { sent_back = [] } = (await ask<Town>('GET test/town?sent_back')).body;
  expect(sent_back.reduce((sum, { amount }) => sum + amount, 0)).toBe(order.amount);
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, friend)).body;
  const told = notes.filter(({ title }) => title === 'Money goes back to you').map(({ body }) => body);
  // The friend may hear of the money in several notes, so their sums are read out of the text and
  // added up; they must come to the whole share.
  expect(
    told
      .map(body => Number(/KES ([\d,]+)/.exec(body!)![1]!.replace(',', '')))
      .reduce((one, other) => one + other),
  ).toBe(shares[1]!.share);
});

test('each share goes back to the phone that has paid it, also when a friend has left the app since', async () => {
  const { ask, signIn, guest, order, shares, wait } = await splitSail();
  const friend = await signIn('friend@zandrel.example');
  // Each share has a phone of its own, ending in its index, so a refund to the wrong phone would
  // show. The guest pays share 0 and one friend pays the other three.
  for (const [i, { token }] of shares.entries())
    await ask(`POST api/split/${token}/pay`, { phone: `072200000${i}` }, i ? friend : guest);
  await wait(BEAT);
  expect((await ask('POST api/me/delete', { confirm: 'DELETE' }, friend)).status).toBe(200);
  await ask(`POST api/orders/${order.code}/status`, { status: 'cancelled' }, guest);
  const { sent_back = [] } = (await ask<Town>('GET test/town?sent_back')).body;
  expect(sent_back.map(({ phone, amount }) => [phone, amount])).toEqual(
    shares.map(({ share }, i) => [`25472200000${i}`, share]),
  );
  // The number of who has left is needed until the money was sent.
  const agent = await signIn('agent@zandrel.example');
  // Marking the refund as sent is what clears the number.
  await ask(`POST api/admin/sails/refunds/${sent_back[1]!.id}`, {}, agent);
  expect((await ask<Town>('GET test/town?sent_back')).body.sent_back![1]!.phone).toBe('');
});

// The friends' 7501 and the guest's 2501 make the 10,002, and the receipt counts only the guest's
// own part as refunded. The friends paid without an account, so the guest is told of their money
// under their names.
test('the guest reads what of the money goes back to them, and for whom else they are told of it', async () => {
  const { ask, guest, order, shares, pay, wait } = await splitSail();
  await ask(`POST api/split/${shares[0]!.token}/pay`, { phone }, guest);
  for (const share of [1, 2, 3]) await pay(share);
  await wait(BEAT);
  await ask(`POST api/orders/${order.code}/status`, { status: 'cancelled' }, guest);
  const own = { friends: 7501, refunded: 2501, due_back: 2501 };
  expect((await ask(`GET api/me/receipt/${order.code}`, undefined, guest)).body).toMatchObject(own);
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, guest)).body;
  expect(notes.map(({ title }) => title)).toContain('Money goes back to Otieno');
});

test('whoever has paid a share hears that the sail is off or moved; who has no account hears it from who has booked', async () => {
  const { ask, signIn, guest, order, shares, pay, view, wait } = await splitSail();
  const [friend, captain] = [await signIn('field@zandrel.example'), await signIn('captain@zandrel.example')];
  await ask(`POST api/split/${shares[1]!.token}/pay`, { phone }, friend);
  for (const share of [0, 2, 3]) await pay(share);
  await wait(BEAT);
  const newest = async (who: typeof friend) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes[0]!;
  await ask(`POST api/orders/${order.code}/windy`, {}, captain);
  const off = { title: 'Too windy for your trip', link: `?split=${shares[1]!.token}` };
  expect(await newest(friend)).toMatchObject(off);
  // Friends without an account are passed on to the guest, with a number where one was given.
  expect((await newest(guest)).body).toMatch(/Pass it on to Otieno · Pass it on to Lena · \+4915112345678/);
  expect(await view(2)).toMatchObject({ unsure: 'windy' });
  // Not every day has to accept the move, so the days are tried in turn until one does.
  for (const ahead of [3, 4, 5, 6, 7, 8]) {
    const wish = { action: 'move', date: townDay(ahead) };
    if ((await ask(`POST api/orders/${order.code}/weather`, wish, guest)).status === 200) break;
  }
  expect((await newest(friend)).title).toBe('Your trip has a new day');
  expect((await view(2)).unsure).toBeUndefined();
});

// The split ends 48 hours after it was opened. At about 30 hours the reminder is there, and
// another 24 hours bring it to 54, past the end.
test('who has not paid their share is reminded by name, and reads that the booking has ended', async () => {
  const { ask, signIn, guest, shares, pay, wait } = await splitSail();
  const friend = await signIn('field@zandrel.example');
  await pay(0);
  await wait(BEAT);
  const notes = async (who: typeof friend) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes;
  await wait(30 * HOUR);
  const title = 'Not everybody has paid their share yet';
  expect((await notes(friend))[0]).toMatchObject({ title, link: `?split=${shares[1]!.token}` });
  // Who has paid is asked to tell the others.
  const own = (await notes(guest)).find(one => one.title === title);
  expect(own?.body).toContain('Pass it on to Otieno');
  await wait(24 * HOUR);
  expect((await notes(friend))[0]!.title).toBe('Your booking was cancelled');
});

// Half of 10,002 is 5001: the first share gets 1251 and the others 1250 each, so the odd shilling
// is not lost.
test('what the rule gives back of a booking goes to each friend in proportion', async () => {
  const { ask, signIn, guest, order, pay, view, wait } = await splitSail();
  for (const share of [0, 1, 2, 3]) await pay(share, `072200000${share}`);
  await wait(BEAT);
  const { orders } = (await ask<Town>('GET test/town?orders')).body;
  // The whole list of orders is written back, with the rule changed on this one only.
  await ask('POST test/town', {
    orders: orders.map(one => (one.code === order.code ? { ...one, cancel_rule: 'half7' } : one)),
  });
  await ask(`POST api/orders/${order.code}/status`, { status: 'cancelled' }, guest);
  const { sent_back = [] } = (await ask<Town>('GET test/town?sent_back')).body;
  expect(sent_back.map(({ amount }) => amount)).toEqual([1251, 1250, 1250, 1250]);
  // Half of the money is with the business: nobody sails all the same.
  expect(await view(2)).toMatchObject({ status: 'back', returned: 1250, due_back: true });
  // So does what the team gives back of the other half.
  const admin = await signIn('admin@zandrel.example');
  await ask(`POST api/team/orders/${order.code}/refund`, { amount: 2000, reason: 'Late' }, admin);
  const { sent_back: more = [] } = (await ask<Town>('GET test/town?sent_back')).body;
  // The first four entries are the halves from the cancelling; the 2000 added later makes four
  // more of 500.
  expect(more.slice(4).map(({ amount }) => amount)).toEqual([500, 500, 500, 500]);
});
