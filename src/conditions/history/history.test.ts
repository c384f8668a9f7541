/*
 * Pins down how a period given in words becomes a year and a mark, how glossary words turn into
 * buttons within a text, and what the book says when a story cannot be fetched.
 */
import { expect, test } from 'vitest';
import { openWith } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { forgetReads } from '../../server/requests/layers/read-cache';
import { addOperations } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { installConditions } from '../install';
import * as operations from '../operations';
import { k36Open } from './book';
import { k34Year, yearMark } from './then-and-now';
import { k36Gloss } from './words';

// A century stands at its middle, so the 14th gives 1350 and the mark 1300s, while a named year
// stays as it is. Text without a year and no text at all both end at 9999, marked with a dot.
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

// “Kofias” gets no button because a letter follows the word, and the second “kofia” none because
// the first has one. “toString” is no glossary key, though every plain object inherits a property
// of that name.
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

// The first opening fills the book, so the second one draws the reader without a page for the slug
// and then fails to load news.
test('a story that this phone does not have yet is not called gone without signal', async () => {
  openWith(installServer, installConditions);
  const town = freshTown();
  await svInit();
  await k36Open();
  forgetReads();
  await town.fail({ path: 'history', drop: 'before' });
  await k36Open('told-this-morning');
  expect(document.querySelector('#toast')).toHaveTextContent('This needs the internet');
});
