/*
 * Checks how k31Know words a host's rules, in English and then in German with a table that covers
 * only some of them.
 */
import { afterEach, expect, test } from 'vitest';
import { S } from '../../shell/state';
import { setWords } from '../../shell/text/words';
import { k31Know } from './good-to-know';

const attrs = {
  pol_cancel: 'Free until the day before',
  pol_children: 'from 4 years, in a life-jacket',
  pol_rules: ['No smoking', 'Everything you carry out comes back with you'],
  pol_notes: 'Ask for Juma.',
};

// Language and words are shared state, so without this reset the German of one test would reach
// the next.
afterEach(() => {
  setWords();
  S.lang = 'en';
});

test('among the app’s own words, the rules that a host has put in theirs stand as a quotation', () => {
  expect(k31Know({ attrs })).toEqual([
    'Cancellation: Free until the day before',
    'Children: from 4 years, in a life-jacket',
    ...attrs.pol_rules,
    attrs.pol_notes,
  ]);
  S.lang = 'de';
  // The rule about children has no entry here, so its label is translated and its text stays
  // English, in quotation marks.
  setWords({
    Cancellation: 'Stornierung',
    'Free until the day before': 'Kostenlos bis zum Tag davor',
    Children: 'Kinder',
    'No smoking': 'Rauchen verboten',
  });
  expect(k31Know({ attrs })).toEqual([
    'Stornierung: Kostenlos bis zum Tag davor',
    'Kinder: „from 4 years, in a life-jacket“',
    'Rauchen verboten',
    '„Everything you carry out comes back with you“',
    '„Ask for Juma.“',
  ]);
});
