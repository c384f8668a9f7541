/*
 * Checks that what a booking holds survives the way between its fields and its one-line English
 * note. Old notes are read into fields by withFacts or orderFacts, and noteOf writes fields out
 * again. A line marked inFields is not searched any more, so its note stays the guest's own words.
 */
import { expect, test } from 'vitest';
import { told } from '../../market/parts';
import type { CartLine } from '../../market/types';
import { cartStore } from '../cart';
import { factsOf, noteOf, orderFacts, withFacts } from './booking-note';

const line = (more: Partial<CartLine>): CartLine => ({
  id: 'a',
  qty: 2,
  date: '2026-12-24',
  note: '',
  ...more,
});

// The parts stand in the order in which noteOf writes them, or the text would not come back the
// same. The end of a stay is counted anew from the line: 2026-12-24 and a qty of 2 give check-out
// 2026-12-26.
test.each<[saved: string, more: Partial<CartLine>, fields: Partial<CartLine>]>([
  [
    'Time 16:30 · 2 people · Food: Halal · Option: Blue · Seats 1A, 1B',
    {},
    { time: '16:30', people: 2, option: 'Blue', seats: ['1A', '1B'], note: 'Food: Halal' },
  ],
  ['3 people · check-out 2026-12-26 · Gift wrap', { gift: 1 }, { people: 3, nights: 'range', note: '' }],
  ['1 person · 2 nights · monthly stay', {}, { people: 1, nights: 'months', note: '' }],
])('a cart that was saved with "%s" opens, and is sent as it was', (note, more, fields) => {
  const opened = withFacts(line({ note, ...more }));
  expect(opened).toMatchObject(fields);
  expect(noteOf(opened)).toBe(note);
  expect(withFacts(opened)).toEqual(opened);
});

test('a kept cart with a broken line opens with the others', () => {
  localStorage.setItem('qz30-cart', '[null,{"id":"a","qty":2,"date":"2026-12-24"}]');
  expect(cartStore.get().map(withFacts)).toEqual([line({ inFields: true })]);
});

test('what was searched for is shown without the English words that its business reads', () => {
  const asked = line({ time: '13:00', asked: 'sortie en mer' });
  expect([noteOf(asked), told(asked)]).toEqual([
    'Time 13:00 · Asked for: sortie en mer',
    'Time 13:00 · sortie en mer',
  ]);
});

test('what a guest writes stays their words, also when the cart is opened again', () => {
  const words = 'Time 09:00 · 3 people · Flight 5Y 210 lands 12:00';
  const kept = line({ note: words, inFields: true });
  expect(withFacts(kept)).toEqual(kept);
  // The words go in twice, as the line's note and as what all businesses are told. In the text
  // ownWords makes "Time: 09:00" of them, which the pattern of a booked time does not match.
  const order = { facts: factsOf(kept, words), note: noteOf(kept, words) };
  expect(orderFacts(order)).toEqual({ note: `${words} · ${words}` });
  // A town that reads the text alone takes their hour for none that was booked.
  expect(orderFacts({ note: order.note }).time).toBeUndefined();
});

// A dash stands for a flight without a number, and "at" before a digit begins an hour, so neither
// names a flight.
test.each([
  ['Time 12:00 · 4 people · Flight 5Y 210 lands 12:00 · To Roof House', '5Y 210'],
  ['Time 12:30 · Flight JM 8150', 'JM 8150'],
  ['Flight — lands 12:00', undefined],
  ['We like the Flight path', undefined],
  ['Time 16:30 · 2 people · Flight at 18:00', undefined],
])('the flight in "%s" is %s', (note, flight) => expect(orderFacts({ note }).flight).toBe(flight));
