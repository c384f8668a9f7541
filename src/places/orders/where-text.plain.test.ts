/*
 * Checks in Swahili that a place beginning with the position marker has its words translated while
 * the coordinates stay, and that a typed place comes back unchanged.
 */
import { afterEach, expect, test } from 'vitest';
import { mixedText, setWords } from '../../shell/text/words';
import words from '../words.json';
import { placeText, whereText } from './where-text';

/**
 * The fourth column of each entry is its Swahili text; the three before it are skipped.
 */
const KISWAHILI = Object.fromEntries(
  Object.entries(words).map(([english, [, , , text]]) => [english, text!]),
);
afterEach(() => setWords());

test('where the phone stands is said in the words of whoever reads it, and a typed place as it was typed', () => {
  setWords(KISWAHILI);
  const here = 'My position: -2.27123, 40.90456';
  expect([
    placeText(here),
    placeText('The blue door'),
    whereText({ at: 'place', text: 'My position' }),
    mixedText(`Time 10:00 · Come to: ${here}`),
  ]).toEqual([
    'Mahali nilipo: -2.27123, 40.90456',
    'The blue door',
    'Inaletwa: Mahali nilipo',
    expect.stringContaining('Njoo mahali nilipo: -2.27123, 40.90456'),
  ]);
});
