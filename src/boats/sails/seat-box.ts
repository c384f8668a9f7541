import { pointsLeft, readPoints, usePoints } from '../../market/gifts/own-points';
import { mpesaOnly } from '../../market/paying/mpesa-only';
import { sampleMark } from '../../shell/parts/parts';
import type { Sail } from './types';
import './sails.css';
import { K26, type SailSeat } from '../../places/seat-cart';
import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { now } from '../../shell/clock';
import type { Block } from '../../shell/explore/explore-sheet';
import { type Html, html, nothing } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { field } from '../../shell/parts/form';
import { stepper } from '../../shell/parts/stepper';
import { S } from '../../shell/state';
import { money0 } from '../../shell/text/money';
import { serverText, wholeText } from '../../shell/text/words';
import { k23M, k23Nice } from './days';
import { payFrom } from './number';
import { beingPaid, openPayment } from './open-payment';
import { seatsAbout } from './sail-card';
import { k26Keep, mostSeats } from './seat-cart';
import { seatsBack } from './seat-rule';

/** The box of sail seats over everything else in the cart, with a payment of its own. */

/** What has changed about a sail since its seats were booked. */
interface News {
  was?: number;
  left?: number;
  /** No sail goes out that day. */
  staysIn?: string;
  /** The town has taken it away. */
  gone?: true;
}
const news = new Map<string, News>();

function newsLine({ token, seats, care }: SailSeat): Html | false {
  const { was, left, staysIn, gone } = news.get(token) ?? {};
  if (gone) return html`<small class="bad">This sail is no longer listed</small>`;
  if (staysIn) return html`<small class="bad">${serverText(staysIn)}</small>`;
  if (left === 0) return html`<small class="bad">No seat is left on this sail</small>`;
  if (left !== undefined && left < seats + Number(care ?? false))
    return html`<small class="bad">${html`Only ${left} [seat is|seats are] left`}${care && html`. ${html`A caregiver needs a seat, too`}`}</small>`;
  return (
    was !== undefined && html`<small class="bad">The price has changed. It was ${k23M(was)} a seat.</small>`
  );
}

const seatNames = (): [Html, Html] => [html`One seat fewer`, html`One seat more`];

const row = (seat: SailSeat, at: number): Html =>
  html`<li class="sc"><button type="button" class="sc-t" ${tap('k23Open', seat.token)}><b>${wholeText(seat.title)} ${sampleMark(
    seat.sample,
  )}</b><small>${k23Nice(seat.day)} · ${seat.at} · ${wholeText(seat.jetty)}</small>${newsLine(seat)}</button><button type="button" class="ct-x" aria-label="Remove" ${tap(
    'k26RmSeat',
    at,
  )}>✕</button>${stepper(seat.seats, tap('k26Q', at, -1), tap('k26Q', at, 1), undefined, seatNames())}<b class="sc-a">${k23M(
    seat.price * seat.seats,
  )}</b></li>`;

const openSeats = (): SailSeat[] => K26.seats.filter(({ token }) => beingPaid(token));

const unanswered = (): Html | false =>
  !K26.busy &&
  openSeats().length > 0 &&
  html`<aside class="ck-e" role="status">No answer has come yet. Tap Pay again: it counts only once.</aside>`;

/** While a payment has no answer yet, the next tap is for its seats alone. */
function dueSeats(): SailSeat[] {
  const open = openSeats();
  return open.length ? open : K26.seats;
}

const seatsCost = (): number => dueSeats().reduce((all, { price, seats }) => all + price * seats, 0);

const pointsUsed = (): number => (openSeats().length ? (openPayment()?.body.use_points ?? 0) : K26.points);

/** What is left after the points that were ticked. */
export const seatsToPay = (): number => Math.max(0, seatsCost() - pointsUsed());

/** Uses the points of whoever pays, or keeps them. */
export function k26Points({ checked }: HTMLInputElement): void {
  K26.points = checked ? pointsLeft() : 0;
  k26CartRedraw();
}

function payButton(): Html {
  const due = dueSeats();
  const sum = seatsToPay();
  // Nobody is asked for money for a seat that they can't have: its line says why.
  const none = !openSeats().length && due.some(({ token }) => news.get(token)?.left === 0);
  if (!K26.busy)
    return html`<button class="btn gold wide" ${none && 'disabled'}><span>Pay ${money0(sum)} with ${html`<span>M-Pesa</span>`}</span></button>`;
  return html`<button class="btn gold wide" disabled>${
    K26.busy === 'asked' ? html`Asking M-Pesa…` : html`Check your phone…`
  }</button>`;
}

/** A number that stands in the open box stays there. */
const number = (): string => $('k26cb')?.querySelector('input')?.value || payFrom();

/** `more` says that the cart holds other things too, and has its own foot. */
const k26CartHTML = (more: boolean): Html =>
  K26.seats.length
    ? html`<form id="k26cb" class="x-box sc-box" novalidate ${on('submit', 'k26Pay', self)}><h2>Sail seats</h2><ul>${K26.seats.map(
        row,
      )}</ul>${mpesaOnly(K26.seats.map(seat => seatsAbout(seat, seat.seats)).join(', '))}${field(
        'phone',
        'phone',
        'M-Pesa number to pay from',
        {
          value: number(),
          more: html`maxlength="16"`,
        },
      )}${usePoints(seatsCost(), pointsUsed(), html`${openSeats().length > 0 && 'disabled'} ${on('change', 'k26Points', self)}`)}<p class="mut">A seat is yours once this is paid. If a sail does not go, you choose another sail or your money back.</p>${seatsBack(...K26.seats)}${unanswered()}<div class="sc-f ${more && 'over'}">${payButton()}</div></form>`
    : nothing;

/** Draws what has changed in the box, when the screen shows the cart. */
export function k26CartRedraw(): void {
  if (S.tab !== 'cart') return;
  const box = $('k26cb');
  if (box && K26.seats.length) redraw(box, k26CartHTML($('ctFoot') !== null));
  else void run(call('v30Cart'));
}

/** The box stands first; with it the cart is not empty. */
export function withSeats(blocks: Block[]): Block[] | undefined {
  if (!K26.seats.length) return undefined;
  void readAgain();
  const more = blocks.filter(({ name }) => name !== 'empty');
  const foot = more.some(({ name }) => name === 'foot');
  return [{ name: 'sail seats', markup: k26CartHTML(foot) }, ...more];
}

const FRESH = 20_000;
let readAt = 0;

/** Looks whether the sails are still as they were when their seats were booked. */
export async function readAgain(fresh = FRESH): Promise<void> {
  if (now() - readAt < fresh) return;
  readAt = now();
  await Promise.all([readPoints(), ...K26.seats.map(look)]);
  // An open payment holds those that it uses.
  if (!openPayment()) K26.points &&= pointsLeft();
  k26CartRedraw();
}

async function look(seat: SailSeat): Promise<void> {
  try {
    const sail = await api<Sail>('GET', `sails/${seat.token}`);
    const was = sail.seat_price === seat.price ? news.get(seat.token)?.was : seat.price;
    news.set(seat.token, { was, left: mostSeats(sail), staysIn: sail.stays_in });
    const { title, day, at, jetty, seat_price: price } = sail;
    const before = JSON.stringify(seat);
    if (JSON.stringify(Object.assign(seat, { title, day, at, jetty, price })) !== before) k26Keep();
  } catch (error) {
    // Without an answer nothing is known to have changed.
    if (error instanceof RequestFailure && error.status === 404)
      news.set(seat.token, { left: 0, gone: true });
  }
}
