/*
 * Checks where byDay puts a reminder, one row for each way it can go. The times are written as
 * clocks on two neighbouring days, turned into moments, and the result is compared as town time.
 */
import { expect, test } from 'vitest';
import { momentOf, townTime } from '../../src/shell/calendar/dates';
import { byDay } from './by-day';

test.each([
  ['by day it comes at its hour', '15:00', '18:00', '20:00', '18:00'],
  ['what is over in the morning is called to mind the evening before', '20:00', '23:00', '+07:00', '21:30'],
  ['what ends by day is, in the morning', '20:00', '23:00', '+12:00', '+07:00'],
  ['in the small hours the morning is that of the same day', '22:30', '+02:00', '+12:00', '+07:00'],
  ['what is asked late and over early keeps its hour', '22:30', '+02:00', '+07:00', '+02:00'],
  ['what never ends is called to mind in the morning', '20:00', '23:00', '', '+07:00'],
])('%s', (_, since, at, until, comes) => {
  // A plus means the next day: "+07:00" is seven on the 11th, "20:00" is eight in the evening on
  // the 10th.
  const moment = (text: string): number =>
    text === ''
      ? Number.POSITIVE_INFINITY
      : momentOf(`2026-12-${text.startsWith('+') ? 11 : 10} ${text.replace('+', '')}`);
  expect(townTime(byDay(moment(at), moment(since), moment(until)))).toBe(townTime(moment(comes)));
});
