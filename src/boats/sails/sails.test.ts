/*
 * Plays the guest's side of sails against a test town: finding a sail, booking, paying, giving up
 * and reading advice. Most of the tests go through the real screen with press and screen, then
 * compare it with what the server holds. The payment tests break one step at a time and count the
 * payment keys, because a second key would mean a second payment. The state objects are shared by
 * the whole run, so the hooks and some tests put them back.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket, play, screen, tell } from '../../../test/market';
import { installExplore } from '../../explore/install';
import { dayOut } from '../../market/booking/day-out';
import { besidesOrders, tripsMoved } from '../../market/trips/other-trips';
import { K26, seatStore } from '../../places/seat-cart';
import { friendsPaid } from '../../places/sharing/friends-paid';
import { V30 } from '../../places/state';
import { sayParty, sayVisit } from '../../places/visit';
import { enter } from '../../server/account/account';
import { lastPhone } from '../../server/requests/layers/retry';
import { SV } from '../../server/state';
import { nice, townDay, townMoment } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { closeSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { installBoats } from '../install';
import { k23Note } from './advice';
import { k26GiveUp } from './cancelling';
import { k27Up } from './coming-up';
import { k23D } from './days';
import { comingUp } from './in-trips';
import { k23Sail } from './list';
import { lastNumber, payFrom } from './number';
import { keepPayment } from './open-payment';
import { k26Wait, resumePayment } from './paying';
import { k23Open } from './sail-sheet';
import { readAgain } from './seat-box';
import { k26Cart } from './seat-cart';
import { k23Start } from './start';
import { K23 } from './state';
import type { MySailSeat, Sail, SailList } from './types';

/** Whatever the signal does, a seat is paid once, and the screen says what is so. */

type Buying = Awaited<ReturnType<typeof guestWithCart>>;
let town: Buying['town'];
let guest: Buying['guest'];

beforeAll(() => {
  openMarket();
  installExplore();
  installBoats();
});

// Each test gets a new guest, but K26 and K23 are module state and would carry over. A busy left
// from the test before would make k26Pay return at once.
beforeEach(async () => {
  ({ town, guest } = await guestWithCart());
  V30.cart = [];
  Object.assign(K26, { seats: [], busy: '' });
  Object.assign(K23, { list: undefined, one: undefined });
  closeSheet('sheet2');
  closeSheet();
  S.tab = 'ramani';
});

const mine = async (): Promise<MySailSeat[]> =>
  ((await guest.ask('GET', 'me/sails')) as { seats: MySailSeat[] }).seats;
/** How many payments were asked for, whether their answers came or not. */
async function asked(): Promise<number> {
  const log = (await (await fetch(`${SV.base}/test/log`)).json()) as { path: string; key?: string }[];
  // A payment that is sent again carries the same key, so two sends count as 1. Only a payment
  // made anew adds to the number.
  return new Set(log.filter(({ path }) => path === 'sails/pay').map(({ key }) => key)).size;
}

test('whoever said when they come sees the sails of their first day', () => {
  sayVisit({ from: townDay(5), to: townDay(9) });
  k23Sail('sunset');
  expect(K23.day).toBe(townDay(5));
  // The chosen day is not among the fields that beforeEach resets, so it is cleared here.
  localStorage.removeItem('qz-days');
  K23.day = '';
});

test('six people read why they can book fewer seats', async () => {
  sayParty({ adults: 4, kids: 2 });
  k23Sail('sunset', k23D(1), 'shared');
  await press('16:15 · Shela jetty');
  const sheet = (): string => document.querySelector<HTMLElement>('#sheet2')!.innerText;
  await vi.waitFor(() => expect(sheet()).toContain('You are 6, and only 2 seats are left'));
  closeSheet('sheet2');
  // A sail that is handed over is shown without asking the server, so the 8 seats set here stay.
  // The limit is then 4 at once, no longer what is left.
  await k23Open('', { ...K23.one!, left: 8 });
  await vi.waitFor(() => expect(sheet()).toContain('You are 6, and 4 seats can be booked at once'));
  // show takes its first count from the party, so the six must not stay for the tests that follow.
  sayParty({ adults: 1, kids: 0 });
});

/** Two seats on tomorrow's sunset sail that has two left. */
async function twoSeats(): Promise<Sail> {
  k23Sail('sunset', k23D(1), 'shared');
  await press('16:15 · Shela jetty');
  // The stepper begins at 1 for a party of one; one step makes 2 seats at KES 1,500, which is the
  // 3,000 on the button.
  await press('One seat more');
  await press('Book 2 seats · KES 3,000');
  // Two seats on one sail are one entry in the cart, with its seats at 2.
  await vi.waitFor(() => expect(K26.seats).toHaveLength(1));
  k26Cart();
  return K23.one!;
}

test.each<[what: string, fault: object]>([
  ['the signal is lost on the way', { drop: 'before' }],
  ['the server is out of order', { status: 503 }],
])('%s: the next tap pays the same seats, once', async (_, fault) => {
  const { token } = await twoSeats();
  // No number of times is given, so the fault lasts until mend and a repeated send does not get
  // through either.
  await town.fail({ path: 'sails/pay', ...fault });
  await press('Pay KES 3,000 with M-Pesa');
  await screen('it counts only once');
  expect(K26.seats).toHaveLength(1);
  await town.mend();
  // The cart is read back from what the phone has stored, which must be enough for the second tap.
  // The kept payment supplies the body and key of the first one.
  K26.seats = seatStore.get();
  await press('Pay KES 3,000 with M-Pesa');
  await screen('Paid. Your seats are secure.');
  expect(await mine()).toMatchObject([{ token, seats: 2, amount: 3000 }]);
  expect([await asked(), K26.seats]).toEqual([1, []]);
});

test('points pay a part of the seats, also after a refusal', async () => {
  const earned = {
    person: SV.user!.id,
    delta: 640,
    reason: 'Booking',
    ref: '',
    created_at: '2026-01-01 10:00',
  };
  // The 640 points take KES 640 off: 3,000 becomes the 2,360 on the button.
  await town.set({ points: [earned] });
  await twoSeats();
  await readAgain(0);
  await screen('Use my points — up to KES 640 off');
  document.querySelector<HTMLInputElement>('#k26cb [name="points"]')!.click();
  await town.fail({ path: 'sails/pay', status: 409, error: 'Somebody was faster', times: 1 });
  await press('Pay KES 2,360 with M-Pesa');
  await screen('Somebody was faster');
  // The refusal has forgotten the first payment, so this tap makes a new one. The points are still
  // chosen, since they are set to 0 only once seats are secure.
  await press('Pay KES 2,360 with M-Pesa');
  await screen('Paid. Your seats are secure.');
  expect(await mine()).toMatchObject([{ seats: 2, amount: 2360 }]);
});

test('seats that are paid leave the cart also when the answer was lost', async () => {
  const { token } = await twoSeats();
  // The town takes the payment, but its answer does not arrive. One tap must still do: without an
  // answer k26Pay goes on to k26Wait, which finds the seats in me/sails and clears the cart.
  await town.fail({ path: 'sails/pay', drop: 'after', times: 1 });
  await press('Pay KES 3,000 with M-Pesa');
  await screen('Paid. Your seats are secure.');
  expect([await asked(), K26.seats]).toEqual([1, []]);
  expect(await mine()).toMatchObject([{ token, seats: 2 }]);
});

test('whoever is signed out while they pay pays the same seats after they have signed in, once', async () => {
  await twoSeats();
  await town.fail({ path: 'sails/pay', drop: 'before', times: 1 });
  await press('Pay KES 3,000 with M-Pesa');
  await screen('it counts only once');
  // The payment from the first tap is still kept at this point, so being turned away must not
  // forget it. With a new key the third tap would be a second payment.
  await town.fail({ path: 'sails/pay', status: 401, error: 'Sign in first', times: 1 });
  await press('Pay KES 3,000 with M-Pesa');
  // It waits for busy as well as for the sign-out, because k26Pay does nothing while busy is set.
  await vi.waitFor(() => expect([SV.user, K26.busy]).toEqual([null, '']));
  await enter(guest);
  await press('Pay KES 3,000 with M-Pesa');
  await screen('Paid. Your seats are secure.');
  expect(await asked()).toBe(1);
});

test('seats that a friend has just paid leave the cart, and nobody is asked for their money', async () => {
  await twoSeats();
  // This takes the place of the look for friends' payments and empties the cart, as if a friend
  // had paid everything. k26Pay must then stop before it makes a payment, which is why 0 are
  // counted.
  friendsPaid.give(async () => {
    K26.seats = [];
  });
  await press('Pay KES 3,000 with M-Pesa');
  await vi.waitFor(() => expect([K26.seats, K26.busy]).toEqual([[], '']));
  expect(await asked()).toBe(0);
  // Without this the cart would be emptied in later tests, too.
  friendsPaid.give(() => Promise.resolve());
});

test('the app is left while the phone is asked: it goes on waiting, and a seat booked meanwhile stays', async () => {
  await play({ beat: 60_000 });
  await twoSeats();
  await press('Pay KES 3,000 with M-Pesa');
  await screen('Check your phone');
  // The page is loaded again: the loop that waits is gone with it.
  const { token } = SV;
  SV.token = '';
  // The loop pauses 4,000 ms between two looks, so 4,500 ms is enough for it to come round once
  // while the token is empty.
  await new Promise(done => setTimeout(done, 4500));
  SV.token = token;
  // resumePayment returns at once while busy is set, and a page that is loaded again starts
  // without it.
  K26.busy = '';
  // The second entry is what was booked meanwhile. It is no part of the payment, so it has to be
  // left when the paid seats go.
  K26.seats = [...seatStore.get(), { ...seatStore.get()[0]!, token: 'another1' }];
  await tell('wait', { ms: 60_000 });
  // It sends no payment, it only looks. The looks already due are counted: a payment 5 seconds old
  // goes on at look 1 of 30.
  await resumePayment();
  expect([await asked(), K26.seats.map(seat => seat.token)]).toEqual([1, ['another1']]);
  expect(await mine()).toHaveLength(1);
});

test.each<[fault: object | undefined, says: string]>([
  [undefined, 'The payment did not go through.'],
  [{ path: 'me/sails', status: 503 }, 'No answer has come yet. Once they are paid'],
])('only an answer tells that no money has come: %o', async (fault, says) => {
  if (fault) await town.fail(fault);
  // At 200,000 ms nobody can still answer the request on the phone, yet openPayment must still
  // return the payment: otherwise k26Wait would end without a word.
  keepPayment({
    body: { lines: [{ token: 'abcdef', seats: 1, care: 0 }], phone: '' },
    key: 'k',
    at: Date.now() - 200_000,
  });
  // Look 30 is the last, so there is one look and then the verdict. A list without paid seats says
  // that the payment failed; a 503 says only that no answer came.
  await k26Wait(['abcdef'], 30);
  await screen(says);
});

test.each([
  [0, 'No money back if you cancel: the day is too near'],
  [3, 'Free cancellation until the day before'],
])('who pays for a seat %i days ahead reads what comes back: %s', async (ahead, says) => {
  const { sails } = (await guest.ask('GET', `sails?kind=sunset&day=${k23D(1)}`)) as SailList;
  // Only the day of a real sail is changed, so the two rows differ in nothing but how near it is.
  const sail = { ...sails.find(({ sample }) => !sample)!, day: k23D(ahead) };
  K26.seats = [{ ...sail, price: sail.seat_price, boat: 0, seats: 1 }];
  k26Cart();
  await screen(says);
  // The sail is handed over, so no answer of the server can put the real day back.
  await k23Open(sail.token, sail);
  expect(document.querySelector('#sheet2')).toHaveTextContent(says);
});

test('a sail for today is proposed for an hour at which it can still start', () => {
  // The clock stands at 10:10, so the proposed hour does not depend on when the test runs.
  const now = vi.spyOn(clock, 'now').mockReturnValue(townMoment(townDay(), '10:10'));
  k23Sail('snorkel', townDay(), 'shared');
  k23Start('shared');
  expect(document.querySelector<HTMLInputElement>('#sheet2 [name="at"]')!.value).toBe('12:15');
  now.mockRestore();
});

test('the cart says when the price of a seat has changed, and asks no money for a sail that is gone', async () => {
  const { token } = await twoSeats();
  S.tab = 'ramani';
  const { sails } = (await (await fetch(`${SV.base}/test/town`)).json()) as { sails: Sail[] };
  // The seats went into the cart at KES 1,500 and now cost 1,800, so two of them make 3,600. The
  // cart has to name the old price beside the new sum.
  await town.set({ sails: sails.map(sail => (sail.token === token ? { ...sail, seat_price: 1800 } : sail)) });
  const later = Date.now() + 60_000;
  const now = vi.spyOn(clock, 'now').mockReturnValue(later);
  k26Cart();
  await screen('The price has changed. It was KES 1,500 a seat.');
  await screen('Pay KES 3,600 with M-Pesa');
  await town.set({ sails: sails.filter(sail => sail.token !== token) });
  now.mockReturnValue(later + 60_000);
  k26Cart();
  await screen('This sail is no longer listed');
  expect(document.querySelector<HTMLButtonElement>('#k26cb .gold')!.disabled).toBe(true);
  now.mockRestore();
});

test('a sail that does not go stands over the bookings until its guest has chosen', () => {
  const seat = { paid: true, off: true, day: k23D(1), at: '16:30' } as MySailSeat;
  // The two seats differ only in their refund, so nothing else can explain why one stays and the
  // other goes.
  const [asked, chosen] = (['offer', 'due'] as const).map(refund => ({ ...seat, refund }));
  expect(comingUp([asked!, chosen!])).toEqual([asked]);
});

test('who gives up seats has them among their trips no longer, and friends hear of it', async () => {
  const { sails } = (await guest.ask('GET', `sails?kind=sunset&day=${k23D(1)}`)) as SailList;
  const { token } = sails.find(({ at }) => at === '16:15')!;
  await guest.ask('POST', 'sails/pay', { lines: [{ token, seats: 2, care: 0 }], phone: '0712345678' });
  // The seats were paid straight at the server, past the cart, so the trips have to be told by
  // hand what secure tells them after a payment on the screen.
  tripsMoved();
  const isAhead = (): boolean =>
    besidesOrders().some(({ code, tab }) => tab === 0 && code === `sail-${token}`);
  await vi.waitFor(() => expect(isAhead()).toBe(true), 10_000);
  const page = document.querySelector('#tripsBody')!;
  draw(page, html`<i class="xtabs"></i><i id="srvOrders" data-when="ahead"></i>`);
  // It looks the element up each time, so that it notices when the element has gone from the page.
  const above = () => page.querySelector('#k27up');
  await k27Up();
  expect(above()).toHaveTextContent('your seat is secure');
  await k26GiveUp(token);
  // Nothing here calls tripsMoved or k27Up again: giving up the seats must itself bring both up to
  // date.
  await vi.waitFor(() => expect([isAhead(), above()]).toEqual([false, null]), 10_000);
  await screen('on its way back');
});

// The hour counts as well as the day: whoever asks for today at 20:00 is told of tomorrow. A day
// further off is named by its date.
test.each([
  [k23D(0), '06:00', / today\. Leave by/],
  [k23D(0), '20:00', / tomorrow\. Leave by/],
  [k23D(1), '06:00', / tomorrow\. Leave by/],
  [k23D(5), '06:00', new RegExp(`^${nice(k23D(5))}: sunset at`)],
])('the advice speaks of the chosen day: %s at %s', (day, time, says) => {
  const moment = vi.spyOn(clock, 'now').mockReturnValue(townMoment(k23D(0), time));
  expect(k23Note('sunset', day).text).toMatch(says);
  moment.mockRestore();
});

test('the list shows what was asked for last, whatever is answered last', async () => {
  await town.late(
    'sails',
    () => k23Sail('snorkel', k23D(1)),
    async () => {
      k23Sail('fishing', k23D(1));
      // beforeEach has cleared the list, so a list that is there now is an answer. The one for
      // snorkel is held back until this is done, and must then change nothing.
      await vi.waitFor(() => expect(K23.list).toBeDefined());
    },
  );
  expect(new Set(K23.list!.map(({ kind }) => kind))).toEqual(new Set(['fishing']));
});

test('the number that paid the last order stands ready for the seats', () => {
  // payFrom asks the account first, then the number that last paid for seats. Both are emptied, so
  // only the number of the last order can fill the field.
  SV.user!.phone = '';
  lastNumber.remove();
  lastPhone.set('0712345678');
  expect(payFrom()).toBe('0712345678');
});

test('friends keep the seats that they hold until their host means it', async () => {
  const wish = {
    kind: 'sunset',
    day: townDay(3),
    at: '16:15',
    jetty: 'Shela jetty',
    mode: 'private',
    my_seats: 1,
  };
  const { token } = (await guest.ask('POST', 'sails', wish)) as Sail;
  const friend = await town.as('friend@zandrel.example');
  await friend.ask('POST', `sails/${token}/join`, { seats: 1 });
  const held = async (): Promise<number> => ((await friend.ask('GET', `sails/${token}`)) as Sail).mine;
  await run(call('k23Open', token));
  // The first tap only asks whether the host means it, so the friend still holds 1 seat. The
  // second one opens the sail to others and the seat is gone.
  await press('Open to others');
  expect(await held()).toBe(1);
  await press('Tap again: guests will be told');
  await vi.waitFor(async () => expect(await held()).toBe(0));
});

test('what comes after a seat is for its day, too', async () => {
  await twoSeats();
  await run(call('go', 'ramani'));
  document.body.click();
  // The seats in the cart are for tomorrow, so the next thing is planned for tomorrow, not for
  // today.
  expect(dayOut()).toBe(townDay(1));
});
