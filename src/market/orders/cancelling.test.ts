/*
 * Checks what a guest reads around cancelling: the question before it, the toast after it, and the
 * order sheet, list and receipt. Some tests book and pay through a guest's requests and wait until
 * the payment shows; others put a small hand-made order into keepOrders or straight into
 * orderSheet. Taps are run by operation name, and v42TCancel finds its order by code among the
 * kept ones, so an order has to be read or kept before it is cancelled. The reply to the question
 * is set with answering before the tap, and the list it returns holds the questions asked.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import type { Town } from '../../../local-server/store/town';
import { answering, press } from '../../../test/frame';
import { guestWithCart, openMarket } from '../../../test/market';
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { keepOrders, myOrders, readOrders } from '../../places/orders/my-orders';
import { mayCancel } from '../../places/orders/states';
import { copyKey, offlineCopy } from '../../server/copies/offline-copies';
import { dayIn, townDay } from '../../shell/calendar/dates';
import { actionsOf, call, run } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import type { Order, OrderAnswer, Payment } from '../types';
import { cancelling } from './cancelling';
import { orderSheet } from './order-sheet';

beforeAll(openMarket);

// The way is also the last part of the payment's path. An empty one pays nothing, so cancelled()
// finds no sum and gives the bare word.
test.each([
  ['pay', 'Cancelled. KES 5,000 goes back to your M-Pesa.'],
  ['card', 'Cancelled. KES 5,000 goes back to your card.'],
  ['', 'Cancelled'],
])('who cancels reads where the money goes; paid by "%s"', async (by, says) => {
  const { guest } = await guestWithCart();
  const body = { item_id: v30Item('sail-sunset')!.srvId, qty: 2, date_for: townDay(9) };
  const { order } = (await guest.ask('POST', 'orders', body)) as OrderAnswer;
  if (by) {
    const { redirect_url: page } = (await guest.ask('POST', `orders/${order.code}/${by}`, {})) as Payment;
    // Where the answer names a page, the payment is completed by posting a choice to it. A failing
    // fetch is passed over here, because the wait below decides whether the money has arrived.
    if (page)
      await fetch(page, { method: 'POST', body: new URLSearchParams({ choice: 'pay' }) }).catch(() => {});
    // The payment may settle after its request has been answered, so the orders are read again
    // until 5,000 would come back. Cancelling earlier would ask and answer with the unpaid order.
    await vi.waitFor(async () => expect((await readOrders())[0]!.comes_back).toBe(5000), 10_000);
  } else await readOrders();
  answering(true);
  await run(call('v42TCancel', order.code));
  // Non-breaking spaces in the text are turned into plain ones, or the comparison with the table
  // would fail.
  await vi.waitFor(() =>
    expect(document.querySelector('#toast')!.textContent.replaceAll('\u00A0', ' ').trim()).toBe(says),
  );
});

test('of what was paid by card and by phone no single way is named', async () => {
  const { town, guest } = await guestWithCart();
  const body = { item_id: v30Item('sail-sunset')!.srvId, qty: 2, date_for: townDay(9) };
  const { order } = (await guest.ask('POST', 'orders', body)) as OrderAnswer;
  const { redirect_url: page } = (await guest.ask('POST', `orders/${order.code}/card`, {})) as Payment;
  await fetch(page!, { method: 'POST', body: new URLSearchParams({ choice: 'pay' }) }).catch(() => {});
  // The whole list is read and handed back with just this order changed. The 700 left to pay,
  // added to the 5,000 paid by card, makes the 5,700 awaited below.
  const { orders } = (await town.records()) as Pick<Town, 'orders'>;
  // It was moved to a dearer hour.
  await town.set({ orders: orders.map(one => (one.code === order.code ? { ...one, left: 700 } : one)) });
  await guest.ask('POST', `orders/${order.code}/rest`, { phone: '0712345678' });
  await vi.waitFor(async () => expect((await readOrders())[0]!.comes_back).toBe(5700), 10_000);
  answering(true);
  await run(call('v42TCancel', order.code));
  // The dot after "Cancelled" marks the branch of cancelled() that repeats the message of the
  // answer; the branches that name a card or M-Pesa have a full stop there.
  await vi.waitFor(() =>
    expect(document.querySelector('#toast')!.textContent.replaceAll('\u00A0', ' ')).toContain(
      'Cancelled · KES 5,700 goes back to you',
    ),
  );
});

test('an order in a state that only its town knows can be opened, and shows it as it comes', () => {
  const order = { code: 'QZ1', status: 'On hold', cat: 'experience', qty: 1, item: { id: 1, title: 'Sail' } };
  orderSheet(order as unknown as Order);
  expect(document.querySelector('#sheet')).toHaveTextContent('On hold');
});

test.each([
  [1, true],
  [-1, false],
])('shopping that is to come in %i days is still being got ready: %s', (days, isAhead) => {
  // The day is counted from today and lies a whole day off on either side, so the hour at which
  // the test runs makes no difference.
  const handover = { at: `${townDay(days)} 10:00`, code: '1234' };
  const order = {
    code: 'QZ1',
    status: 'paid',
    delivers: true,
    qty: 1,
    item: { id: 1, title: 'Bowl' },
    handover,
  };
  orderSheet(order as unknown as Order);
  const says = document.querySelector('#sheet')!.textContent;
  // Both sentences are tested each time, so showing both or neither fails as well: tomorrow has to
  // give true, false and yesterday false, true.
  expect([/get it ready/, /should have been with you/].map(one => one.test(says))).toEqual([
    isAhead,
    !isAhead,
  ]);
});

// Each row lists the lines expected after the booking's own. In the package row nothing comes
// back, but 300 was the price of something bought, so isSureOf says KES 0 instead of "You have not
// paid for it."
test.each<[paid: string, order: Partial<Order>, asked: string[]]>([
  [
    'with points and a gift',
    { amount: 0, comes_back: 0, credit_back: { points: 500, gifted: 2000 } },
    ['KES 500 in points can be used again · KES 2,000 is on your gift again.'],
  ],
  // The rest costs as much more by itself.
  ['in a package', { amount: 300, comes_back: 0 }, ['You are refunded KES 0.']],
  [
    'with food',
    {
      amount: 900,
      comes_back: 900,
      food_with: { titles: ['Pilau', 'Juice'], comes_back: 600, credit_back: { points: 50 } },
    },
    [
      'You are refunded KES 900.',
      'Also cancelled: Pilau, Juice. You are refunded KES 600. KES 50 in points can be used again.',
    ],
  ],
  [
    'with somebody who comes there',
    { amount: 900, comes_back: 900, hired_with: ['Photographer'], placeless: { hired_with: ['Cook'] } },
    [
      'You are refunded KES 900.',
      'Photographer stays booked: you can cancel it next.',
      'Still booked, but without a place: Cook. You can say next where to, or cancel.',
    ],
  ],
])('whoever cancels what was paid %s is asked with what comes back', async (_, order, says) => {
  const sail = { code: 'QZ1', status: 'paid', cat: 'experience', qty: 1, item: { id: 1, title: 'Sail' } };
  keepOrders([{ ...sail, ...order } as Order]);
  // Saying no ends v42TCancel before it sends anything, so an order that exists only in the kept
  // list is enough.
  const asked = answering(false);
  await run(call('v42TCancel', 'QZ1'));
  // The first two lines are the question and the booking with its amount; what is left starts with
  // the money.
  expect(asked.at(-1)!.replaceAll('\u00A0', ' ').split('\n').slice(2)).toEqual(says);
});

test('whoever cancels is asked with all who were to come', async () => {
  const sail = {
    code: 'QZ1',
    status: 'requested',
    cat: 'experience',
    qty: 4,
    item: { id: 1, title: 'Sail' },
  };
  keepOrders([{ ...sail, people: 4, kids: 3, amount: 0 } as Order]);
  const asked = answering(false);
  await run(call('v42TCancel', 'QZ1'));
  // The line break at the end makes sure that the children are the last thing on the booking's
  // line.
  expect(asked.at(-1)!.replaceAll('\u00A0', ' ')).toContain('Sail · 4 people · 3 children\n');
});

test('whoever has paid and looks without signal is not told that nothing was sent', async () => {
  const { town } = await guestWithCart();
  // The request that looks for the payment is made to fail, so the toast may claim neither that it
  // was paid nor that it was not.
  await town.fail({ path: 'orders/QZ1/check', drop: 'before' });
  await run(call('v7Check', 'QZ1'));
  await vi.waitFor(() =>
    expect(document.querySelector('#toast')).toHaveTextContent(
      'we could not look. If you have paid, that holds.',
    ),
  );
});

test('who cancels a trip reads what its food gives back, and that it is off though the signal goes with the tap', async () => {
  const { town, guest } = await guestWithCart();
  const body = { item_id: v30Item('sail-sunset')!.srvId, qty: 2, date_for: townDay(9) };
  const { order } = (await guest.ask('POST', 'orders', body)) as OrderAnswer;
  await guest.ask('POST', `orders/${order.code}/pay`, {});
  await vi.waitFor(async () => expect((await readOrders())[0]!.comes_back).toBe(5000), 10_000);
  // The food is added to the kept copy alone, after the last read, since reading again would
  // replace it with the town's order.
  keepOrders([{ ...myOrders()![0]!, food_with: { titles: ['Pilau'], comes_back: 900 } }]);
  answering(true);
  // Only reading the list fails; the request that cancels still gets through. The kept order can
  // therefore turn to cancelled only through the answer that v42TCancel hands to lookAtOrders.
  await town.fail({ method: 'GET', path: 'orders', drop: 'before' });
  await run(call('v42TCancel', order.code));
  await vi.waitFor(() =>
    expect(document.querySelector<HTMLElement>('#toast')!.innerText.replaceAll('\u00A0', ' ')).toBe(
      'Cancelled. KES 5,000 goes back to your M-Pesa.\nAlso cancelled: Pilau. You are refunded KES 900.',
    ),
  );
  // The next start without signal tells it, too.
  for (const [now] of [myOrders()!, offlineCopy(copyKey('orders')!) as Order[]])
    expect([now!.status, now!.refunded, mayCancel(now!)]).toEqual(['cancelled', 5000, false]);
});

test('what was paid on another phone meanwhile is not cancelled, and the next question names its money', async () => {
  const { guest } = await guestWithCart();
  const body = { item_id: v30Item('sail-sunset')!.srvId, qty: 2, date_for: townDay(9) };
  const { order } = (await guest.ask('POST', 'orders', body)) as OrderAnswer;
  // This keeps the order as it was before the payment, with its old mark. The wait below asks
  // through the guest instead of readOrders, so that the kept copy stays out of date until the
  // tap.
  await readOrders();
  await guest.ask('POST', `orders/${order.code}/pay`, {});
  await vi.waitFor(async () =>
    expect(await guest.ask('GET', `orders/${order.code}`)).toMatchObject({ comes_back: 5000 }),
  );
  const asked = answering(true);
  await run(call('v42TCancel', order.code));
  // v42TCancel sends the mark of the kept order along, and a mark that no longer fits is refused.
  // The order is then looked up again, not cancelled.
  await vi.waitFor(() => expect(document.querySelector('#toast')).toHaveTextContent('It has changed'));
  expect(await guest.ask('GET', `orders/${order.code}`)).toMatchObject({ status: 'paid' });
  // The second tap has to wait for the fresh copy, because the question takes its sum from the
  // kept order.
  await vi.waitFor(() => expect(myOrders()![0]!.comes_back).toBe(5000));
  await run(call('v42TCancel', order.code));
  expect(asked.at(-1)).toMatch(/refunded KES\s5,000/);
});

test('the receipt of what was paid can still be read once it is cancelled, with all who were to come', async () => {
  const { guest } = await guestWithCart();
  const facts = { people: 2, kids: 1 };
  const body = { item_id: v30Item('sail-sunset')!.srvId, qty: 2, date_for: townDay(9), facts };
  const { order } = (await guest.ask('POST', 'orders', body)) as OrderAnswer;
  await guest.ask('POST', `orders/${order.code}/pay`, {});
  await vi.waitFor(async () => expect((await readOrders())[0]!.comes_back).toBe(5000), 10_000);
  // Cancelled by a direct request, so no question or toast comes between the payment and the
  // receipt.
  await guest.ask('POST', `orders/${order.code}/status`, { status: 'cancelled' });
  orderSheet((await readOrders())[0]!);
  press('Receipt');
  const paper = await vi.waitFor(() => document.querySelector<HTMLElement>('.paper')!.innerText);
  // In a pattern \s also matches a non-breaking space, so this text needs no replacing first.
  expect(paper).toMatch(/2\speople · 1\schild/);
  expect(paper.replaceAll('\u00A0', ' ')).toMatch(
    new RegExp(
      `Goes back to you\\s+KES 5,000\\s+Paid\\s+${dayIn(townDay(), 'dated')} · KES 5,000\\s+M-Pesa\\s+Z`,
    ),
  );
});

// Shop goods have no day until which they are free, so rule() offers a letter instead: to cancel
// while the seller still has them, about a fault once they are on their way or have come. After a
// refund nothing is offered.
test.each([
  ['confirmed', 'To change or cancel it, write to Kikoi Kona'],
  ['on_the_way', 'Something wrong with it? Write to Kikoi Kona'],
  ['completed', 'Something wrong with it? Write to Kikoi Kona'],
  ['refunded', ''],
] as const)('who has bought a thing from a shop reads whom to ask for the money: %s', (status, says) => {
  const order = {
    code: 'QZ1',
    status,
    cat: 'shop',
    item: { id: 1, title: 'Kikoi' },
    provider: { slug: 'k', name: 'Kikoi Kona' },
  };
  const shown = document.createElement('div');
  draw(shown, cancelling(order as Order));
  // The order has no date, and joined leaves the gap out, which gives "Kikoi · QZ1". For the
  // refunded order there is no button, so the loop does not run.
  expect(shown.innerText.replaceAll('\u00A0', ' ')).toBe(says);
  // The letter says which it is about.
  for (const button of shown.querySelectorAll('button'))
    expect(actionsOf(button)).toEqual([
      ['chatStart', 'k', 'Kikoi Kona', expect.stringContaining('Kikoi · QZ1')],
    ]);
});

test.each([
  ['confirmed', 3],
  ['cancelled', 0],
] as const)('what is %s shows %d steps to its confirmation', async (status, steps) => {
  const { guest } = await guestWithCart();
  const body = { item_id: v30Item('sail-sunset')!.srvId, qty: 2, date_for: townDay(9) };
  const { order } = (await guest.ask('POST', 'orders', body)) as OrderAnswer;
  // The status is laid over a freshly booked order, so the two rows differ in nothing else that
  // the sheet is given.
  orderSheet({ ...order, status });
  expect(document.querySelectorAll('.v37-steps li')).toHaveLength(steps);
});

test.each([
  ['as they are kept now', (order: object) => order],
  ['of before, which kept no unit', (order: object) => ({ ...order, counts: undefined })],
])('three hours are hours wherever their guest reads of them: orders %s', async (_, kept) => {
  const { town, guest } = await guestWithCart();
  const sitter = DB.items.find(({ name }) => name === 'Evening babysitter')!;
  await run(call('v42Book', sitter.id));
  // The first cell of each row in the booking form is its label. The form has to ask for hours and
  // nothing else, such as a number of people.
  const asked = [...document.querySelectorAll('#k42b .bk-r > :first-child')].map(
    ({ textContent }) => textContent,
  );
  const body = {
    item_id: sitter.srvId,
    qty: 3,
    date_for: townDay(9),
    facts: { time: '18:00', place: 'Shela' },
  };
  const { order } = (await guest.ask('POST', 'orders', body)) as OrderAnswer;
  const { orders } = (await town.records()) as Pick<Town, 'orders'>;
  // The second row takes the unit away from the stored order, and the read that follows brings it
  // to the app in that older shape.
  await town.set({ orders: orders.map(one => (one.code === order.code ? (kept(one) as typeof one) : one)) });
  await readOrders();
  // The answer is no, so the booking still stands when the list and the receipt are opened after
  // it.
  const question = answering(false);
  await run(call('v42TCancel', order.code));
  await run(call('k27Orders'));
  const list = await vi.waitFor(
    () => document.querySelector(`.ords [data-code="${order.code}"]`)!.textContent,
  );
  await run(call('v330Receipt', order.code));
  const paper = await vi.waitFor(() => document.querySelector('.paper')!.textContent);
  expect(asked).toEqual(['Hours']);
  // Where counts is missing, amountIn takes the quantity for people, so an older order would read
  // "3 people" if its unit were not filled in before. All three texts are held to the same
  // wording.
  for (const text of [question.at(-1)!, list, paper]) {
    expect(text.replaceAll('\u00A0', ' ')).toContain('3 hours');
    expect(text).not.toMatch(/people|×/);
  }
});
