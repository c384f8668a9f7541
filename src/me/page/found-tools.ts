/*
 * Searches by drawing first and removing afterwards: v331MeFind keeps the text in finding, and
 * foundAgain draws every tool as cards, then takes out the rows that do not match. Because the
 * text is kept there, foundAgain can be run again after a redraw.
 */
import { fits, readWords } from '../../places/search/fits';
import { searchScreens } from '../../places/search/screens';
import { type Html, html, join, nothing } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty } from '../../shell/parts/parts';
import { k29T } from '../../shell/text/words';
import { card, drawGroups } from './draw-group';
import { everyTool } from './every-tool';
import { finding, showList } from './everything-else';

/** What the search over the tools finds. */

const noneFound = (): Html =>
  empty(
    html`Nothing found — try another word.`,
    html`<button class="btn" ${tap(call('v331MeFind', ''), call('renderMimi'))}>Show all</button>`,
  );

/** Shows the tools whose words hold the text, in place of the folded groups. */
export function v331MeFind(text: string): void {
  finding.text = text;
  // Scrolls only while no results are shown, so the page moves at the first letter and not with
  // each further one.
  if (text.trim() && !$('k331found')?.childElementCount) showList();
  void readWords().then(foundAgain);
}

export function foundAgain(): void {
  const found = $('k331found');
  if (!found) return;
  const text = finding.text.trim().toLowerCase();
  $('k331all')!.hidden = text !== '';
  if (!text) return draw(found, nothing);
  draw(found, join(drawGroups(everyTool()).map(card)));
  // The search over everything knows what else these are called.
  const called = new Map(searchScreens().map(([words, name]) => [k29T(name), words]));
  for (const group of found.querySelectorAll('.x-group')) {
    for (const row of group.querySelectorAll('.x-row')) {
      const parts = [group.querySelector('h3')!, ...row.querySelectorAll('b, small')];
      const words = parts
        .map(({ textContent }) => `${textContent} ${called.get(textContent!) ?? ''}`.toLowerCase())
        .join(' ');
      // The words include the title of the group, so looking for that title keeps all its rows.
      if (!words.includes(text) && !fits(words, text)) row.remove();
    }
    if (!group.querySelector('.x-row')) group.remove();
  }
  if (!found.childElementCount) draw(found, noneFound());
}
