import { tripsMoved } from '../../market/trips/other-trips';
import { asRead, termsOfSeats } from '../../places/orders/terms';
import { K26 } from '../../places/seat-cart';
import { friendsWereFaster } from '../../places/sharing/friends-paid';
import { needAccount } from '../../server/account/need-account';
import { whose } from '../../server/account/person';
import { answerTo, inTime } from '../../server/requests/answer';
import { type Api, api } from '../../server/requests/api';
import { newKey } from '../../server/requests/outbox';
import { signInFirst } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { now, wait } from '../../shell/clock';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { anySheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { serverText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import { lastNumber } from './number';
import {
  forgetPayment,
  keepPayment,
  maybeAsked,
  type OpenPayment,
  openPayment,
  tokensOf,
} from './open-payment';
import { readAgain, seatsToPay } from './seat-box';
import { leaveSeats } from './seat-cart';
import type { MySailSeat, SailPaid } from './types';

/** Pays the seats in the cart, once, whatever the signal does. */

const DIGITS = 9;

export async function k26Pay(form: HTMLFormElement): Promise<void> {
  if (K26.busy || !K26.seats.length || !needAccount(call('k26Cart'))) return;
  const phone = typed(form, 'phone');
  if (phone.replace(/\D/g, '').length < DIGITS) return toast(html`Write the M-Pesa number to pay from`);
  if (!SV.on || !navigator.onLine) return void xOffline();
  lastNumber.set(phone);
  busy('asked');
  await payUnlessPaid(phone).finally(() => busy(''));
}

/** Seats that friends have paid meanwhile leave the cart, which says so: nothing is asked for then. */
async function payUnlessPaid(phone: string): Promise<void> {
  const isLess = await friendsWereFaster(() => K26.seats.map(({ token, seats }) => [token, seats]));
  if (!isLess) await pay(phone);
}

function busy(state: typeof K26.busy): void {
  K26.busy = state;
  void run(call('k26CartRedraw'));
}

/** Who pays again, or waits anew, ends the wait before. */
let turn = 0;

async function pay(phone: string): Promise<void> {
  turn++;
  const last = openPayment();
  if (last) {
    const seats = await readSeats();
    if (!seats) return void xOffline();
    if (isPaid(last, seats)) return secure(last);
    if (!maybeAsked(last)) forgetPayment();
  }
  const lines = K26.seats.map(
    ({ token, seats, care, had }) => ({ token, seats, care: care ? 1 : 0, had }) as const,
  );
  const read = asRead(...K26.seats.map(seat => termsOfSeats(seat, seat.seats, seat.price)));
  const points = K26.points ? { use_points: K26.points, to_pay: seatsToPay() } : {};
  const person = whose();
  const before = openPayment();
  const payment = before ?? { body: { lines, phone, ...read, ...points }, key: newKey(), at: now() };
  keepPayment(payment);
  const ask = (): Promise<SailPaid> => (api as Api)('POST', 'sails/pay', payment.body, { key: payment.key });
  const answer = await answerTo(ask);
  if (answer?.reason === 'signed out') {
    // It was turned away at the door.
    if (!before) forgetPayment(person);
    return signInFirst();
  }
  if (answer?.refused !== undefined) {
    forgetPayment();
    await readAgain(0);
    return toast(html`${answer.refused}`, 5000);
  }
  if (!answer?.got) {
    // The cart says so for as long as it is true.
    if (S.tab !== 'cart') toast(html`No answer has come yet. Tap Pay again: it counts only once.`, 5000);
    return void k26Wait(tokensOf(payment)).finally(() => run(call('k26CartRedraw')));
  }
  const { paid, mode, message } = answer.got;
  if (paid) return secure(payment, mode === 'mock');
  busy('on the phone');
  toast(message ? html`${serverText(message)}` : html`Check your phone and enter your M-Pesa PIN`, 4000);
  await k26Wait(tokensOf(payment));
}

/** The seats are theirs: they leave the cart, and what was booked meanwhile stays there. */
function secure(payment: OpenPayment, test = false, leads = true): void {
  forgetPayment();
  K26.points = 0;
  leaveSeats(tokensOf(payment));
  tripsMoved();
  if (test) toast(html`Paid in test mode: no money moved. Your seats are secure.`, 4000);
  else toast(html`Paid. Your seats are secure.`, 4000);
  if (leads && S.tab === 'cart' && !anySheet()) void run(call('k26Mine'));
}

/** As the server has them now: what the phone has kept says nothing about a payment. */
const readSeats = (): Promise<MySailSeat[] | undefined> =>
  api<{ seats: MySailSeat[] }>('GET', `me/sails?t=${now()}`, undefined, inTime()).then(
    ({ seats }) => seats,
    () => undefined,
  );

/** On each sail they have more seats than before. */
const isPaid = ({ body }: OpenPayment, seats: readonly MySailSeat[]): boolean =>
  body.lines.every(({ token, had = 0 }) =>
    seats.some(seat => seat.token === token && seat.paid && !seat.refund && seat.seats > had),
  );

/** Between two looks, and the number of the last one. */
const EVERY = 4000;
const LAST = 30;

/** Looks whether the seats of a payment are paid, for two minutes, whatever the screen shows. */
export async function k26Wait(tokens: readonly string[], attempt = 0, leads = true): Promise<void> {
  const person = whose();
  const own = ++turn;
  for (let look = attempt; ; look++) {
    const seats = await readSeats();
    const payment = openPayment();
    if (person !== whose() || !payment || own !== turn) return;
    if (seats && isPaid(payment, seats)) return secure(payment, false, leads);
    if (look >= LAST) return notPaid(tokens, seats);
    await wait(EVERY);
  }
}

/** Only an answer of the server tells that the money has not come. */
function notPaid(tokens: readonly string[], seats: MySailSeat[] | undefined): void {
  if (!seats)
    return toast(
      html`No answer has come yet. Once they are paid, your seats show under “My sail seats”.`,
      5000,
    );
  forgetPayment();
  // Money did come, and goes back: the list tells why.
  if (seats.some(({ token, refund }) => refund && tokens.includes(token))) return void run(call('k26Mine'));
  toast(
    html`The payment did not go through. Try again: if you are charged twice, the second payment is refunded.`,
    5000,
  );
}

/** Goes on waiting for a payment that was open when the app was left. */
export async function resumePayment(): Promise<void> {
  const payment = openPayment();
  if (!payment || K26.busy || !SV.on || !SV.user) return;
  busy('on the phone');
  const looked = Math.min(LAST, Math.floor((now() - payment.at) / EVERY));
  await k26Wait(tokensOf(payment), looked, S.tab === 'cart').finally(() => busy(''));
}
