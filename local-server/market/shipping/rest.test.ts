/*
 * Follows a piece made to a wish from its deposit to the payment of the rest, by phone or in cash,
 * and on to what is given back. commissioned() places the order and lets the maker take it through
 * the steps in `done`; a shorter list starts a test at an earlier point. The readers it returns
 * ask the server anew at each call, so a value taken before a step has to be read again after it.
 */
import { expect, test } from 'vitest';
import type { BusinessOrder, Ledger } from '../../../src/business/types';
import type { Order, OrderAnswer } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import type { OrderCase } from '../../../src/staff/reports/types';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

const phone = '0700000001';
const DAY = 86_400_000;

/** A piece made to a wish, with its deposit paid, in the shop of the captain. */
async function commissioned(done = ['confirmed', 'ready', 'completed'], more: object = {}) {
  const { ask, signIn } = freshTown('rest');
  const [guest, maker] = await Promise.all(['guest', 'captain'].map(one => signIn(`${one}@zandrel.example`)));
  const { items, businesses } = (await ask<Town>('GET test/town?items&businesses')).body;
  const own = businesses.find(({ slug }) => slug === 'salim-and-brothers')!.id;
  const chest = items.find(({ title }) => title === 'Carved chest with brass studs')!;
  // Light enough for a parcel, so that nobody has to ask what the freight costs.
  const goods = { ...chest.more?.goods, weight_g: 900 };
  // The chest is given to the shop of the maker who signs in here, since the later steps are taken
  // in that maker's name. The other items go back unchanged.
  const sold = { ...chest, business: own, more: { ...chest.more, goods } };
  await ask('POST test/town', {
    playing: { mode: 'mock', host: 'silent' },
    items: items.map(item => (item === chest ? sold : item)),
  });
  // `custom` is what makes this an order with a deposit: without it wishIn asks for the whole
  // price. `more` comes last, so a test can add an address and a zone.
  const wish = { item_id: chest.id, qty: 1, custom: 'Our initials', pay_now: true, phone, ...more };
  const { code } = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  const row = async () =>
    (await ask<BusinessOrder[]>(`GET api/provider/orders?code=${code}`, undefined, maker)).body[0]!;
  for (const status of done) {
    // A maker who calls a piece ready straight after the order is refused, so a day passes first.
    // That step also has a road of its own, while the others share `status`.
    if (status === 'ready') await ask('POST test/wait', { ms: DAY });
    await ask(`POST api/orders/${code}/${status === 'ready' ? status : 'status'}`, { status }, maker);
  }
  const ledger = async () => (await ask<Ledger>('GET api/provider/ledger', undefined, maker)).body;
  const notes = (who: typeof guest) => async () =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes.map(one => one.title);
  return { ask, signIn, guest, maker, code, row, ledger, told: [notes(guest), notes(maker)] };
}

test('what a deposit has left stands with its maker, both are reminded of it, and it is paid after the piece is done, too', async () => {
  const { ask, guest, code, row, ledger, told } = await commissioned();
  const { left = 0, status, amount } = await row();
  // A completed order still has its rest open, and the ledger of the maker shows the same sum.
  expect([status, left > 0, (await ledger()).left]).toEqual(['completed', true, left]);
  // The order names no day, so restsWait sets the first reminder two weeks after the payment. Day
  // 15 is just past it, for the guest and the maker alike.
  await ask('POST test/wait', { ms: 15 * DAY });
  for (const notes of told) expect(await notes()).toContain('A part of it is still to be paid');
  await ask(`POST api/orders/${code}/rest`, { phone }, guest);
  // restCame moves the sum from `left` to `amount`: with 6000 paid and 6000 left, the amount
  // becomes 12,000 and `left` is gone.
  expect(await row()).toMatchObject({ amount: amount + left });
  expect((await row()).left).toBeUndefined();
});

test('whoever pays the rest before its maker has said a word keeps their piece', async () => {
  const { ask, guest, code, row } = await commissioned([]);
  // Nobody has confirmed the order for eight days when the rest is paid. The day after that gives
  // the town time to end it, and it must still stand as paid.
  await ask('POST test/wait', { ms: 8 * DAY });
  await ask(`POST api/orders/${code}/rest`, { phone }, guest);
  await ask('POST test/wait', { ms: DAY });
  expect(await row()).toMatchObject({ status: 'paid' });
});

test('what was given from hand to hand is not asked for again, and is in no payout', async () => {
  const { ask, guest, maker, code, row, ledger } = await commissioned();
  const { left: sum } = await row();
  const { balance } = await ledger();
  const cash = async (who: typeof guest) => (await ask(`POST api/orders/${code}/cash`, { sum }, who)).status;
  // The calls run one after another. The guest may not say it, the maker's first word counts, and
  // the second finds nothing left to pay.
  expect([await cash(guest), await cash(maker), await cash(maker)]).toEqual([403, 200, 409]);
  expect(await row()).toMatchObject({ cash: sum });
  expect((await ask(`POST api/orders/${code}/rest`, { phone }, guest)).status).toBe(409);
  // The cash never passed through the town, so the balance is what it was before.
  expect(await ledger()).toMatchObject({ balance });
});

test('what was given from hand to hand goes back from hand to hand when its maker cancels, and its month stays', async () => {
  const { ask, guest, maker, code, row, ledger } = await commissioned(['confirmed']);
  const { left: sum = 0, amount } = await row();
  await ask(`POST api/orders/${code}/cash`, { sum }, maker);
  // The ledger has its newest month first. This one is kept to compare with later.
  const [month] = (await ledger()).months!;
  // No month is longer than 31 days, so 35 days surely lead into another one.
  await ask('POST test/wait', { ms: 35 * DAY });
  await ask(`POST api/orders/${code}/status`, { status: 'cancelled' }, maker);
  const { message } = (await ask<Order>(`GET api/orders/${code}`, undefined, guest)).body;
  // The money goes back by two ways: the amount that was paid through the town, and the cash from
  // the business itself.
  expect(message).toContain(
    `${money0(amount)} goes back to you · The business gives you ${money0(sum)} in cash back`,
  );
  // The maker can call whoever gets it.
  expect(await row()).toMatchObject({ cash_back: sum, client: { phone: '254700000001' } });
  const months = (await ledger()).months!;
  // The cash given back is a minus in the month of the cancelling. The month in which it was
  // received, now last in the list, reads as before.
  expect([months[0]!.cash, months.at(-1)]).toEqual([-sum, month]);
});

test('a guest who is right gets back what they gave from hand to hand, too', async () => {
  const { ask, signIn, guest, maker, code, row } = await commissioned();
  const admin = await signIn('admin@zandrel.example');
  const { left: sum = 0 } = await row();
  await ask(`POST api/orders/${code}/cash`, { sum }, maker);
  await ask(`POST api/words/${code}`, { says: 'otherwise' }, guest);
  const read = (await ask<OrderCase>(`GET api/team/orders/${code}/case`, undefined, admin)).body;
  expect(read.order.cash).toBe(sum);
  // The decision sends along the mark of the case, so the case must be read first, after the cash
  // and the guest's word are in.
  await ask(`POST api/team/orders/${code}/right`, { right: 'guest', mark: read.mark }, admin);
  expect(await row()).toMatchObject({ cash_back: sum });
});

/**
 * addressIn needs all of these but the email. Zone 3 is not held to Kenya as zone 1 is, and 0.9 kg
 * costs 1800 + 990 = 2790 shillings there, so the fee is known at once.
 */
const ABROAD = {
  name: 'Ada',
  address: 'Via 1',
  country: 'Italy',
  phone: '+39 333',
  email: 'ada@example.com',
};

test.each([
  ['collected', {}, 'It is ready: collect it and pay the rest', /Zandrel.* \d\d:\d\d–\d\d:\d\d · KES/],
  ['sent', { ship_to: ABROAD, ship_zone: 3 }, 'It is ready: pay the rest, and it is sent', / · KES/],
])(
  'its maker says that a piece is ready, and its guest reads how it is %s; it no longer ends by itself',
  async (_, more, title, body) => {
    const { ask, guest, maker, code, row } = await commissioned(['confirmed'], more);
    // Neither is true within the minute.
    const early = ['status', 'ready'].map(road =>
      ask(`POST api/orders/${code}/${road}`, { status: 'completed' }, maker),
    );
    expect((await Promise.all(early)).map(({ status }) => status)).toEqual([409, 409]);
    await ask('POST test/wait', { ms: DAY });
    const ready = async (who: typeof guest) => (await ask(`POST api/orders/${code}/ready`, {}, who)).status;
    expect((await row()).being_made).toBe(true);
    // The same road that answered 409 on the first day is open now, but just for the maker and
    // just once.
    expect([await ready(guest), await ready(maker), await ready(maker)]).toEqual([403, 200, 409]);
    expect(await row()).toMatchObject({ ready: true });
    const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, guest)).body;
    // A guest who collects reads the place and its hours before the price; one whose piece is sent
    // needs no hours.
    expect(notes[0]).toMatchObject({ title, body: expect.stringMatching(body) });
    const closures = [{ from: townDay(1), to: townDay(2) }];
    expect((await ask('PATCH api/provider/profile', { closures }, maker)).status).toBe(200);
    // Sixty days with the rest unpaid leave the order confirmed, because a piece that is ready
    // waits for its guest.
    await ask('POST test/wait', { ms: 60 * DAY });
    const order = (await ask<Order>(`GET api/orders/${code}`, undefined, guest)).body;
    expect(order).toMatchObject({ status: 'confirmed', ready: {} });
  },
);
