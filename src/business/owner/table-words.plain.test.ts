/*
 * Checks that tableInWords translates the head and the known states and leaves what people wrote
 * alone.
 */
import { afterEach, expect, test } from 'vitest';
import { S } from '../../shell/state';
import { setWords } from '../../shell/text/words';
import { tableInWords } from './table-words';

// Words and language are shared between tests, so each one must put them back.
afterEach(() => {
  setWords();
  S.lang = 'en';
});

test('the head of a table and its states are in the reader’s language, and nothing that people have written', () => {
  S.lang = 'de';
  setWords({
    Guest: 'Gast',
    Status: 'Status',
    'Paid (KES)': 'Bezahlt (KES)',
    Paid: 'Bezahlt',
    Payout: 'Auszahlung',
  });
  // The quoted cell holds a separator, doubled quotes and a line break, none of which may end it.
  const rows = [
    'Guest;What;Status;Paid (KES)',
    'Guest;"Paid; ""large""\nand late";paid;500',
    ';Payout;sent;',
    '',
  ];
  expect(tableInWords(rows.join('\r\n'), ';').split('\r\n')).toEqual([
    'Gast;What;Status;Bezahlt (KES)',
    'Guest;"Paid; ""large""\nand late";Bezahlt;500',
    ';Auszahlung;sent;',
    '',
  ]);
});
