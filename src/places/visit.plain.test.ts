/*
 * Checks that the party said for one visit does not carry over to a later one, by moving the clock
 * past its last day.
 */
import { afterEach, expect, test } from 'vitest';
import { add, townDay } from '../shell/calendar/dates';
import { clock } from '../shell/clock';
import { partySaid, sayParty, sayVisit } from './visit';

const { now } = clock;
afterEach(() => {
  clock.now = now;
});

test('who came along on a visit comes to its end, and says nothing of the next', () => {
  const today = townDay();
  const six = { adults: 4, kids: 2 };
  sayParty(six);
  sayVisit({ from: add(today, 2), to: add(today, 6) });
  expect(partySaid()).toEqual(six);
  // Counts from the real clock kept above, so the later shift of 600 days does not add to this
  // one.
  clock.now = () => now() + 300 * 86_400_000;
  expect(partySaid()).toBeUndefined();
  // Saying new days removes the finished visit together with its party, so the six do not come
  // back.
  sayVisit({ from: add(today, 310), to: add(today, 312) });
  expect(partySaid()).toBeUndefined();
  // Said first, it is for the visit that is said next.
  clock.now = () => now() + 600 * 86_400_000;
  sayParty({ adults: 1, kids: 0 });
  // sayParty has already cleared the old visit, so nothing is over here and the new party stays.
  sayVisit({ from: add(today, 610), to: add(today, 612) });
  expect(partySaid()).toEqual({ adults: 1, kids: 0 });
});
