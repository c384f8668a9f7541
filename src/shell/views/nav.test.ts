/*
 * Draws the bar in each of the four languages of the word list at a width of 360 px and gathers
 * the names that are wider than their box. A failure therefore lists the very words that are cut.
 */
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { openSamples } from '../../../test/frame';
import { call, run } from '../operations-table';
import { setWords } from '../text/words';
import WORDS from '../words.json';
import { drawNav } from './nav';

test('every tab shows its whole name in every language, also on a narrow phone', async () => {
  await page.viewport(360, 780);
  await openSamples();
  await run(call('go', 'jamii'));
  const rows = Object.entries<string[]>(WORDS);
  const cut = [0, 1, 2, 3].flatMap(at => {
    setWords(Object.fromEntries(rows.map(([text, row]) => [text, row[at]!])));
    drawNav();
    const names = [...document.querySelectorAll<HTMLElement>('.kn-l')];
    return names.filter(name => name.scrollWidth > name.clientWidth).map(name => name.innerText);
  });
  // Called without a list, so the last language tried does not stay set.
  setWords();
  expect(cut).toEqual([]);
});
