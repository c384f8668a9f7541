/*
 * Checks the single line that `backTogether` makes for two bookings on one day, with each rule
 * doubling as the name of its booking.
 */
import { expect, test } from 'vitest';
import { nice, townDay } from '../../shell/calendar/dates';
import { backTogether } from './rules';

/**
 * Nine days ahead, free24 ends on day 8 and free48 on day 7; the earlier is told.
 */
const day = townDay(9);
/**
 * No known rule, so it is repeated in its own words.
 */
const WORDS = 'free until the evening before';

test.each<[rules: string[], said: string]>([
  [
    ['free24', 'free48'],
    `↩ Cancel until ${nice(townDay(7))}, 23:59 (Zandrel time) to get money back for each booking`,
  ],
  [['free24', 'none'], '↩ No money back if you cancel: none'],
  [
    ['free24', WORDS],
    `↩ Cancel until ${nice(townDay(8))}, 23:59 (Zandrel time) to get money back for each booking · ${WORDS}: ${WORDS}`,
  ],
  [['none', WORDS], `↩ No money back if you cancel: none · ${WORDS}: ${WORDS}`],
])('bookings that are paid together tell what a cancellation gives back: %j', (rules, said) => {
  expect(String(backTogether(rules.map(rule => ({ sold: { rule, name: rule }, day }))))).toBe(said);
});
