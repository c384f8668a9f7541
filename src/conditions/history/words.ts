/*
 * Marks glossary words in a paragraph as buttons and explains a tapped one. The button carries the
 * key to k36WordPop, which opens a second sheet, so the text being read stays underneath.
 */
import { type Html, html, join } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { openSheet } from '../../shell/sheets/sheets';
import { K36_WORDS, spoken, wordPattern } from './glossary';

/** Words of the town that explain themselves when they are tapped. */

/** A paragraph; each of the words is marked where it stands first. */
export function k36Gloss(paragraph: string, words: readonly string[]): Html {
  // Keys without an entry of their own in the glossary are dropped, as are words that the
  // paragraph lacks.
  const found = words
    .filter(key => Object.hasOwn(K36_WORDS, key))
    .flatMap(key => {
      const match = wordPattern(key).exec(paragraph);
      return match ? { key, at: match.index, text: match[0] } : [];
    })
    .sort((a, b) => a.at - b.at);
  // End of the last marked word. The text is cut from left to right, hence the sort by position
  // above.
  let from = 0;
  const parts = found.map(({ key, at, text }) => {
    const before = paragraph.slice(from, at);
    from = at + text.length;
    return html`${before}<button class="k36-w" ${tap('k36WordPop', key)}>${text}</button>`;
  });
  return join([...parts, paragraph.slice(from)]);
}

const named = (key: string): string => spoken(key).replace(/(^| )\w/g, letter => letter.toUpperCase());

export const k36WordPop = (key: string): void =>
  openSheet(
    html`<article class="k36-word"><h2>${named(key)}</h2><p>${K36_WORDS[key]}</p><button class="btn gold wide" ${tap(
      call('closeSheet', 'sheet2'),
    )}>OK</button></article>`,
    'sheet2',
  );
