import { expect, test } from 'vitest';
import { addOperations } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import * as operations from '../operations';
import { k34Year, yearMark } from './then-and-now';
import { k36Gloss } from './words';

test.each([
  ['14th century', 1350, '1300s'],
  ['About 1370', 1370, '1370'],
  ['1st century', 50, '0s'],
  ['Nobody knows', 9999, '·'],
  [undefined, 9999, '·'],
])('a site of “%s” stands at %i and is marked %s', (period, year, mark) => {
  expect(k34Year({ period })).toBe(year);
  expect(yearMark(year)).toBe(mark);
});

test('a word explains itself where it stands first, as a whole word, and the text stays text', () => {
  addOperations(operations);
  const box = document.createElement('p');
  const text = 'Kofias & <b>: a kofia, the Kiti cha enzi, another kofia.';
  draw(box, k36Gloss(text, ['kiti-cha-enzi', 'kofia', 'toString']));
  expect(box.textContent).toBe(text);
  expect([...box.querySelectorAll('button')].map(word => word.textContent)).toEqual([
    'kofia',
    'Kiti cha enzi',
  ]);
});
