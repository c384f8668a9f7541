/*
 * Builds the row of chips that scroll to blocks of the page, from the blocks it is given. A chip
 * appears only if a block carries exactly its name, and v349Jump later finds the block by that
 * same name.
 */
import { ki } from '../../shell/icons/icons';
import { type Html, html, label, nothing } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import type { Word } from '../../words';
import type { PageBlock } from './page-block';

/** Chips that lead down to the sections of the page. */
const CHIPS: [block: string, name: Word, icon: string][] = [
  ['on offer', 'Offers', 'tag'],
  ['new here', 'New', 'spark'],
  ['best rated', 'Best rated', 'star'],
  ['open to join', 'Join a trip', 'dhow'],
  ['coming up', 'Coming up', 'calendar'],
  ['most looked for', 'Popular', 'flame'],
  ['not tried', 'Not tried yet', 'compass'],
  ['tips', 'Tips', 'info'],
];

/** With one chip there is nothing to choose. */
const LEAST = 2;

export function jumpChips(blocks: readonly PageBlock[]): Html {
  // The chips stand in the order of CHIPS, whatever the order of the blocks; a name without a
  // block drops out.
  const chips = CHIPS.flatMap(([name, text, icon]) => {
    const block = blocks.find(one => one.name === name);
    if (!block) return [];
    // A block without a count is taken as 0, so it shows no number, and neither does a count of 1.
    const { count = 0 } = block;
    return html`<button ${tap('v349Jump', name)}>${ki(icon)}${label(text)}${count > 1 && html`<i>${count}</i>`}</button>`;
  });
  return chips.length < LEAST
    ? nothing
    : html`<nav class="chip-row hscroll k22m" aria-label="On this page">${chips}</nav>`;
}
