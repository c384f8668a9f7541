/*
 * Checks when a visit counts as over, and how the visit of a signed-in person joins with one made
 * while signed out.
 */
import { beforeEach, expect, test } from 'vitest';
import { forgetPerson, signedIn } from '../server/account/account';
import type { User } from '../server/types';
import { townDay } from '../shell/calendar/dates';
import { guestTrip, stayOf } from './stay';
import type { GuestTrip, TripItem } from './trip/types';

// The person and the stored visits would otherwise carry over from one test to the next.
beforeEach(() => {
  forgetPerson();
  localStorage.clear();
});

const item = (key: string): TripItem => ({ key, t: key, at: '', kind: 'event' });
/**
 * Dates are counted in days from today, so the tests hold on any date. The items always lie on
 * tomorrow, whatever the visit's own dates.
 */
const visit = (from: number, to: number, ...keys: string[]): GuestTrip =>
  ({ arrive: townDay(from), leave: townDay(to), days: { [townDay(1)]: keys.map(item) } }) as GuestTrip;

// Leaving yesterday is over; leaving today is not, as the last day still belongs to the visit.
test('a visit that is over says nothing of the next one', () => {
  expect(stayOf()).toBeUndefined();
  guestTrip.set(visit(-5, -1));
  expect(stayOf()).toBeUndefined();
  guestTrip.set(visit(-5, 0));
  expect(stayOf()).toMatchObject({ leave: townDay() });
});

// "walk" is in both visits and stays once, "sail" is added, and the dates 0 to 4 win over 9 to 12.
test('who signs in again keeps the own dates, and what was added meanwhile', () => {
  signedIn({ token: 'token-of-the-guest', user: { id: 7 } as User });
  guestTrip.set(visit(0, 4, 'walk'));
  forgetPerson();
  guestTrip.set(visit(9, 12, 'walk', 'sail'));
  signedIn({ token: 'token-of-the-guest', user: { id: 7 } as User });
  expect(stayOf()).toEqual(visit(0, 4, 'walk', 'sail'));
});
