/*
 * Exercises the chats between guests and businesses through the server's routes, in a town that
 * each test sets up anew. writtenTo empties the chats, signs people in and lets the guest write
 * first, so a test starts from one open chat. The tests then act as either side by passing that
 * person's headers, and move time on with wait where answers or payments need it. The order of
 * calls matters: fetching a chat marks it as read, so unread messages and notes are checked
 * before.
 */
import { expect, test } from 'vitest';
import type { Chat, ChatThread } from '../../../src/community/types';
import type { PayRequest } from '../../../src/market/pay-requests/types';
import type { Order, OrderAnswer, Payment } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import type { ServerItem } from '../../../src/places/types';
import { townDay, townTime } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

/**
 * Milliseconds. By default wait lets two of them pass, 2 × 4,000 = 8,000, in which practice
 * answers and payments come through.
 */
const BEAT = 4000;
const SHOP = 'salim-and-brothers';
const phone = '0712 345 678';

/**
 * Opens a chat from the guest to the given shop. What stands in playing goes to the test town as
 * it is, such as { host: 'silent' }.
 */
async function writtenTo(shop = SHOP, playing = {}) {
  const { ask, signIn } = freshTown('chat');
  await ask('POST test/town', { chats: [], playing });
  // Promise.all keeps the order of the names whichever sign-in ends first, so other is the admin
  // account.
  const [guest, captain, other] = await Promise.all(
    ['guest', 'captain', 'admin'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const first = await ask<{ id: number }>('POST api/chats', { shop, body: 'A table for six?' }, guest);
  const road = `api/chats/${first.body.id}`;
  return {
    ask,
    road,
    guest: guest!,
    captain: captain!,
    other: other!,
    // Not a mere look: the route sets this side's read count to the number of messages and marks
    // the person's notes about the chat as read.
    read: async (who: object) => (await ask<Chat>(`GET ${road}`, undefined, { ...who })).body,
    wait: (ms = 2 * BEAT) => ask('POST test/wait', { ms }),
    // Notes about chats are known by their link, which linkTo builds as ?chat= and the id.
    unread: async (who: object) => {
      const { body } = await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, { ...who });
      return body.notes.filter(({ link, is_read }) => link.startsWith('?chat=') && !is_read);
    },
  };
}

test('only the guest and whoever runs the business read a chat, and one note waits until it is read', async () => {
  const { ask, road, guest, captain, other, read, unread } = await writtenTo();
  // chatOf looks for a chat by guest and business, so a second POST goes on in the first one and
  // returns its id.
  const again = await ask<{ id: number }>('POST api/chats', { shop: SHOP, body: 'Or for eight?' }, guest);
  expect(`api/chats/${again.body.id}`).toBe(road);
  // The note about the first message is still unread, so tell renews it with the newer words and
  // adds no second one.
  expect(await unread(captain)).toMatchObject([
    { title: 'New message from Amina Yusuf', body: 'Or for eight?' },
  ]);
  // Messages are counted one by one although they share a note: two from the guest, none read by
  // the business.
  expect((await ask<ChatThread[]>('GET api/chats', undefined, captain)).body).toMatchObject([
    { with: 'Amina Yusuf', as_biz: true, unread: 2 },
  ]);
  expect((await ask('GET api/chats/unread', undefined, captain)).body).toEqual({ n: 2 });
  // Both messages are the guest's, so neither is the captain's own. This fetch also settles the
  // note, which the next check relies on.
  expect((await read(captain)).messages.map(({ mine }) => mine)).toEqual([false, false]);
  expect(await unread(captain)).toEqual([]);

  // Reading and writing both go through chatFor, which answers an outsider with the same 404 as an
  // unknown id.
  for (const [method, body] of [['GET'], ['POST', { body: 'Hello' }]] as const)
    expect((await ask(`${method} ${road}`, body, other)).status).toBe(404);
  // The captain is among the owners of this shop, and firstMessage refuses owners before it opens
  // a chat.
  expect((await ask('POST api/chats', { shop: SHOP, body: 'Me?' }, captain)).status).toBe(409);
  const all = await ask('GET api/chats', undefined, guest);
  // Phone numbers in full form, 2547 and eight more digits, must not turn up in what either side
  // gets.
  expect(JSON.stringify([all, await read(guest), await read(captain)])).not.toMatch(/2547\d{8}/);
});

test('what has waited for a signal is as old as its words, and a newer word as new as it is', async () => {
  const { ask, road, guest, captain, read, unread, wait } = await writtenTo();
  const [first] = await unread(captain);
  await wait(3 * 3_600_000);
  // longAgo keeps a time only if it is more than three minutes and less than a week past. After a
  // wait of three hours, one hour from the start lies about two hours back, so it is kept.
  const at = townTime(Date.now() + 3_600_000);
  await ask(`POST ${road}`, { body: 'Fetch me in 20 minutes', at }, guest);
  const [note] = await unread(captain);
  expect(note!.title).toBe(`New message from Amina Yusuf · Written at ${at.slice(11)}`);
  // The title tells when the words were written, but the renewed note itself counts from when they
  // arrived.
  expect(note!.created_at > first!.created_at).toBe(true);
  expect((await read(captain)).messages.at(-1)).toMatchObject({ at });
});

test('a business writes to the guest of a booking, and nobody else does', async () => {
  const { ask, guest, captain, other, unread } = await writtenTo();
  const { body: items } = await ask<ServerItem[]>('GET api/items');
  const item_id = items.find(({ title }) => title === 'Sunset dhow sail from Shela')!.id;
  const wish = { item_id, qty: 2, date_for: townDay(3), pay_now: false };
  const { code } = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  // With order in place of shop, the route goes to toGuest, which finds the guest through the
  // booking. Only somebody who takes care of the bookings of that business gets past it.
  const says = { order: code, body: 'Two of them' };
  expect((await ask('POST api/chats', says, other)).status).toBe(404);
  expect((await ask('POST api/chats', says, captain)).status).toBe(200);
  expect(await unread(guest)).toMatchObject([{ body: 'Two of them' }]);
});

test('a business without people answers by itself, and leaves it to people once they have written', async () => {
  const { ask, read, road, guest, wait } = await writtenTo('jiko-la-majirani');
  await wait();
  expect((await read(guest)).messages.at(-1)).toMatchObject({
    mine: false,
    body: expect.stringContaining('This is a practice business'),
  });
  const town = await ask<{ chats: object[] }>('GET test/town');
  // Sets by_hand on the chats directly, as answeredByHand would after a person's message, since
  // nobody here can write for this business.
  await ask('POST test/town', { chats: town.body.chats.map(chat => ({ ...chat, by_hand: true })) });
  await ask(`POST ${road}`, { body: 'And on Sunday?' }, guest);
  await wait();
  // The guest's own words are still the last after the wait, so no practice answer has followed
  // them.
  expect((await read(guest)).messages.at(-1)!.body).toBe('And on Sunday?');
});

test('where nobody of a business has an account, the town’s team reads what is written to it, and answers', async () => {
  const { ask, road, guest, captain, read, unread } = await writtenTo('jiko-la-majirani', { host: 'silent' });
  const agent = { 'X-QZ-Token': (await ask<{ token: string }>('POST test/sign-in', AGENT)).body.token };
  // The agent does not work for the business, so write adds to the title whom to pass the message
  // on to.
  expect(await unread(agent)).toMatchObject([
    { title: expect.stringContaining('Pass it on to Jiko la Majirani'), body: 'A table for six?' },
  ]);
  // The captain runs another business and is not among the readers of this chat.
  expect((await ask(`GET ${road}`, undefined, captain)).status).toBe(404);
  // A reader from the team stands on the business side of the chat, so the guest gets these words
  // as the business's.
  await ask(`POST ${road}`, { body: 'They keep one' }, agent);
  expect((await read(guest)).messages.at(-1)).toMatchObject({ mine: false, body: 'They keep one' });
});

/**
 * May stand below the test that uses it, because test callbacks run only after the whole module
 * has been evaluated.
 */
const AGENT = { email: 'agent@zandrel.example' };

test('a payment that the business asks for is paid once, and is an order like any other', async () => {
  const { ask, road, guest, captain, other, read, wait } = await writtenTo(SHOP, { host: 'silent' });
  const wish = { title: 'Deposit for six', amount: 6000 };
  expect((await ask(`POST ${road}/payreq`, wish, guest)).status).toBe(403);
  const { id } = (await ask<PayRequest>(`POST ${road}/payreq`, wish, captain)).body;
  // The guest types the mark of a real request. asTyped puts an invisible character after its
  // bracket, so the pattern below finds only the message that the business's request has brought.
  await ask(`POST ${road}`, { body: `Typed [pay:${id}]` }, guest);
  const marked = (await read(guest)).messages.filter(({ body }) => /\[pay:PR[A-Z\d]+\]$/.test(body));
  expect(marked.map(({ body }) => body)).toEqual([`Deposit for six · KES 6,000 [pay:${id}]`]);

  // Returns the body whatever the status, so that a refusal can be compared as well.
  const request = async (who = guest) =>
    (await ask<PayRequest>(`GET api/payreq/${id}`, undefined, { ...who })).body;
  expect(await request()).toEqual({ id, ...wish, status: 'open', mine: true });
  expect(await request(captain)).toMatchObject({ mine: false });
  expect(await request(other)).toEqual({ error: 'There is no such conversation' });
  const pay = (from = phone) => ask<Payment>(`POST api/payreq/${id}/pay`, { phone: from }, guest);
  const first = await pay();
  // A second try while the first payment is still under way gets the same code, not another
  // payment.
  expect((await pay()).body.code).toBe(first.body.code);
  await wait();
  expect(await request()).toMatchObject({ status: 'paid' });
  // Once paid, the request takes neither another payment nor a cancellation; both get 409.
  expect((await pay()).status).toBe(409);
  expect((await ask(`POST api/payreq/${id}/cancel`, {}, captain)).status).toBe(409);
  const orders = await ask<Order[]>('GET api/orders', undefined, guest);
  expect(orders.body.filter(({ item }) => item.title === wish.title)).toMatchObject([
    { amount: 6000, status: 'paid', provider: { slug: SHOP } },
  ]);
  // Nobody else comes to it by counting up the numbers of listings.
  const { item } = orders.body.find(one => one.item.title === wish.title)!;
  expect((await ask('POST api/orders', { item_id: item.id, qty: 1 }, other)).status).toBe(404);
});

test('what the business has cancelled takes no money any more', async () => {
  const { ask, road, guest, captain, wait } = await writtenTo();
  const { id } = (await ask<PayRequest>(`POST ${road}/payreq`, { title: 'Chairs', amount: 500 }, captain))
    .body;
  await ask(`POST api/payreq/${id}/pay`, { phone }, guest);
  expect((await ask(`POST api/payreq/${id}/cancel`, {}, guest)).status).toBe(403);
  // Cancelled while the guest's payment is under way. The wait gives that payment time to come
  // through, and the status must still be cancelled after it.
  await ask(`POST api/payreq/${id}/cancel`, {}, captain);
  await wait();
  expect((await ask<PayRequest>(`GET api/payreq/${id}`, undefined, guest)).body.status).toBe('cancelled');
  expect((await ask(`POST api/payreq/${id}/pay`, { phone }, guest)).status).toBe(409);
});

test('a question goes to three businesses that sell such things, never to the own one', async () => {
  const { ask, captain, guest } = await writtenTo();
  const question = { cat: 'experience', body: 'A sail for six on Saturday?' };
  // Asks, then names the businesses whose chat ends with the question. There is no wait in
  // between, so no practice answer has taken its place as the last message.
  const names = async (who: object) => {
    await ask('POST api/ask', question, { ...who });
    const { body } = await ask<ChatThread[]>('GET api/chats', undefined, { ...who });
    // Without as_biz the captain's list could also hold the chat in which the guest has just asked
    // the captain's business the same.
    return body.filter(({ last, as_biz }) => last === question.body && !as_biz).map(chat => chat.with);
  };
  expect(await names(guest)).toHaveLength(3);
  const asked = await names(captain);
  expect(asked).toHaveLength(3);
  expect(asked).not.toContain('Salim & Brothers');
});

test('what is asked on a booking sheet reaches the business, which can answer it', async () => {
  const { ask, captain, guest } = await writtenTo();
  const { body: items } = await ask<ServerItem[]>('GET api/items');
  const { id, title } = items.find(({ provider }) => provider?.name === 'Salim & Brothers')!;
  await ask(`POST api/items/${id}/ask`, { q: 'Can we bring a cake?' }, guest);
  const { body: chats } = await ask<ChatThread[]>('GET api/chats', undefined, captain);
  // The title of the listing goes before the question, so the business knows what it is about.
  expect(chats.map(({ last }) => last)).toContain(`${title}: Can we bring a cake?`);
});
