/*
 * Checks how amounts and numbers are written for reading, and how typed ones are read back, in
 * several languages. Tests set `S.lang` or `S.cur` first, because the functions read that shared
 * state at the moment of the call. A hook restores both values after each test.
 */
import { afterEach, expect, test } from 'vitest';
import { html } from '../markup';
import { S } from '../state';
import { money } from './money';
import { tenths, typedNumber, wholeIn } from './text';

/**
 * Taken while the module loads, before a test has written to `S`.
 */
const { cur, lang } = S;
afterEach(() => {
  Object.assign(S, { cur, lang });
});

test.each([
  [950, 'KES 950'],
  [5000, 'KES 5,000'],
  [-1234567, 'KES -1,234,567'],
])('%d shillings read %s', (amount, text) => {
  S.cur = 'KES';
  expect(money(amount)).toBe(text);
});

// `money` keeps two decimals below 100 and none from there on. The patterns leave the digits open,
// since they depend on `S.curRates`; the space before `$` is part of the result.
test('Small amounts of another currency have cents', () => {
  S.cur = 'USD';
  expect(money(1300)).toMatch(/^\$\d+\.\d\d $/);
  expect(money(13_000_000)).toMatch(/^\$\d{2,3},\d{3} $/);
});

test.each([
  ['en', '4.9', 'KES 36,740'],
  ['it', '4,9', 'KES 36.740'],
  ['de', '4,9', 'KES 36.740'],
  ['sw', '4.9', 'KES 36,740'],
])('In "%s" a rating reads %s and a price %s, whatever the phone speaks', (lang, rating, price) => {
  Object.assign(S, { cur: 'KES', lang });
  expect([tenths(4.9), money(36_740)]).toEqual([rating, price]);
});

// "1,200" is a thousand in English because its comma stands before three digits; "0.125" is no
// group, as it starts with a nought. An empty text gives 0, not undefined.
test.each([
  ['en', '2.5', 2.5],
  ['en', '2,5', 2.5],
  ['en', '1,200', 1200],
  ['en', '1,200.5', 1200.5],
  ['de', '2,5', 2.5],
  ['de', '2.5', 2.5],
  ['de', '0.125', 0.125],
  ['it', '1.200,5', 1200.5],
  ['fr', '1 200,5', 1200.5],
  ['fr', '', 0],
  ['de', 'two', undefined],
])('In "%s" a typed "%s" is %s', (lang, typed, number) => {
  S.lang = lang;
  expect(typedNumber(typed)).toBe(number);
});

test.each([
  ['0', 0],
  ['1,500', 1500],
  ['1.500', 1500],
  ['12 000', 12_000],
  ['1,250,000', 1_250_000],
  ['KES 250', 250],
  ['Ksh1,500.00', 1500],
  ['sh. 1 500', 1500],
  ['1,200 /=', 1200],
  ['80/-', 80],
  ['300-', 300],
  ['-200', -200],
  ...[
    '',
    '5k',
    '2.5k',
    '2.5',
    '0.125',
    '1,50',
    '12,0000',
    '1.200,500',
    '500-600',
    '07 12',
    '$20',
    'cheap',
  ].map((none): [string, undefined] => [none, undefined]),
])('“%s” typed for shillings or pieces is %s in any language', (typed, number) =>
  expect(wholeIn(typed)).toBe(number),
);

// The list is joined with nothing between its items: "2,5" and "3" give "2,53".
test('a number of a template has the comma of its language where it is read, and a point in markup', () => {
  S.lang = 'de';
  expect(html`<input value="${2.5}" title="${2.5} kg"><b>${[2.5, 3]} m</b>`.text).toBe(
    '<input value="2.5" title="2,5 kg"><b>2,53 m</b>',
  );
});
