import { agreeToDay } from '../../market/booking/day-out';
import { K26, type SailSeat, seatStore } from '../../places/seat-cart';
import { needName } from '../../server/account/need-account';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { k26Bar, k26Undo } from '../../shell/parts/undo-bar';
import { closeSheet, isOpen } from '../../shell/sheets/sheets';
import { serverText, wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { drawNav } from '../../shell/views/nav';
import { v31HeadIcons } from '../../shell/views/view-head';
import { beingPaid } from './open-payment';
import { K23 } from './state';
import type { Sail } from './types';

/** Seats on shared sails lie in a small cart of their own until they are paid. */

const MOST_SEATS = 4;

const between = (seats: number, most: number): number => Math.max(1, Math.min(most, seats));

/** As many seats as one guest can book on a sail. */
export const mostSeats = ({ left }: Pick<Sail, 'left'>): number => Math.min(MOST_SEATS, left);

/** A sail that a screen shows. */
export const k26Find = (token: string): Sail | undefined =>
  [K23.list, K23.td, K23.one].flat().find(sail => sail?.token === token);

export const k26InCart = (token: string): SailSeat | undefined =>
  K26.seats.find(seat => seat.token === token);

/** Keeps the seats; every count of what lies in the cart follows. */
export function k26Keep(): void {
  seatStore.set(K26.seats);
  drawNav();
  v31HeadIcons();
}

function changed(): void {
  k26Keep();
  void run(call('k26CartRedraw'));
}

export function k26Cart(): void {
  closeSheet('sheet2');
  closeSheet();
  void run(call('v30Cart'));
}

export function k26Book(token: string, seats: number): void {
  const sail = k26Find(token);
  if (!sail || !needName(call('k26Book', token, seats))) return;
  if (sail.stays_in) return toast(html`${serverText(sail.stays_in)}`, 4000);
  if (sail.left < 1) return toast(html`This sail is full`);
  // What is being paid stays as it was asked for.
  if (beingPaid(token)) return k26Cart();
  const { title, day, at, jetty, seat_price: price, boat_price: boat, sample } = sail;
  const had = sail.mine || undefined;
  const line = {
    token,
    title,
    day,
    at,
    jetty,
    price,
    boat,
    seats: between(seats, mostSeats(sail)),
    sample,
    had,
  };
  K26.seats = [...K26.seats.filter(one => one.token !== token), line];
  changed();
  agreeToDay(day);
  closeSheet('sheet2');
  if (isOpen('sheet') && $('k23b')) void run(call('k23Draw'));
  else if (isOpen('sheet') && $('k23td')) void run(call('k23Today'));
  else void run(call('k23Sail', sail.kind, day));
  k26Bar(html`In your cart. Your seat is secure once you pay.`, 'Go to cart', k26Cart);
}

const PAYING = (): void => toast(html`These seats are being paid. Wait a moment for the answer.`);

export function k26Q(at: number, by: number): void {
  const seat = K26.seats[at];
  if (!seat) return;
  if (beingPaid(seat.token)) return PAYING();
  seat.seats = between(seat.seats + by, MOST_SEATS);
  changed();
}

/** A caregiver rides free, on a seat beside those that are paid. */
export function seatForCaregiver(token: string, box: HTMLInputElement): void {
  const seat = k26InCart(token);
  if (!seat) return;
  if (beingPaid(token)) {
    box.checked = !box.checked;
    return PAYING();
  }
  seat.care = box.checked;
  changed();
}

/** Takes seats out; until the bar is gone they can be put back where they were. */
export function k26RmSeat(at: number): void {
  const seat = K26.seats[at];
  if (!seat) return;
  if (beingPaid(seat.token)) return PAYING();
  K26.seats.splice(at, 1);
  changed();
  k26Undo(html`Removed ${wholeText(seat.title)} from your cart`, () => {
    K26.seats.splice(Math.min(at, K26.seats.length), 0, seat);
    changed();
  });
}

/** Seats that are paid leave the cart. */
export function leaveSeats(tokens: readonly string[]): void {
  K26.seats = K26.seats.filter(({ token }) => !tokens.includes(token));
  changed();
}
