/*
 * Keeps the booked seats as one stored list per person and turns each seat into an entry for the
 * list of trips. Each write replaces the whole list, so a new seat goes in front of what was just
 * read.
 */
import type { OtherTrip } from '../../market/trips/other-trips';
import { whose } from '../../server/account/person';
import { momentOf } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { dotted, html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { storedJson } from '../../shell/storage/stored';
import { money } from '../../shell/text/money';
import { btJ, wayText } from '../../town/boats/jetties';
import { payText, seatsText } from './ride-words';
import type { RunSeat } from './types';

/** Seats on boats that leave at fixed times. The phone keeps what it has booked until the server says which there are. */

const kept = (person = whose()) =>
  storedJson<RunSeat[]>(`qz-run-seats:${person ?? ''}`, [], [{ code: '', from: '', to: '', date: '' }]);

export const keptSeats = (): RunSeat[] => kept().get();
export const keepSeats = (seats: RunSeat[]): void => void kept().set(seats);
export const keepSeat = (seat: RunSeat): void => keepSeats([seat, ...keptSeats()]);
/**
 * Without a person this clears the list of whoever is signed in at the time of the call.
 */
export const forgetSeats = (person?: number): void => kept(person).remove();

/**
 * A seat for 07:00 has tab 0 until 06:59 and tab 1 from 07:00 on. A jetty that btJ doesn't find
 * shows the text kept with the seat.
 */
const asTrip = ({ code, from, to, date, depart, seats, pay, price }: RunSeat): OtherTrip => ({
  code,
  icon: '⛵',
  day: date,
  at: depart,
  tab: momentOf(`${date} ${depart}`) > now() ? 0 : 1,
  title: wayText(btJ(from)?.name ?? from, btJ(to)?.name ?? to),
  status: html`Boat booked`,
  lines: [dotted(seatsText(seats), code), dotted(money(price), payText(pay))],
  action: call('openSeat', code),
});

export const seatTrips = (): OtherTrip[] => keptSeats().map(asTrip);
