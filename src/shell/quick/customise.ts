/*
 * Lets a person tick tiles in a sheet and keeps their names as the shortcuts. Opening it fills a
 * list that the functions here share; each tick changes that list and redraws the marks, and
 * nothing is stored before saving. Saving and going back to the most used both close the sheet and
 * redraw the shortcuts.
 */
import '../parts/steps.css';
import { ki } from '../icons/icons';
import { html } from '../markup';
import { tap } from '../operations-table';
import { $, draw } from '../page';
import { sheetHead } from '../parts/parts';
import { xTile } from '../parts/tiles';
import { closeSheet, openSheet } from '../sheets/sheets';
import { toast } from '../toast';
import { chosen, V35_QN, v35QNames, v35Tiles } from './first-tiles';
import { v35Q8 } from './quick';

/** The sheet in which a person chooses the tiles that stand first, in the order in which they are ticked. */

let ticked: string[] = [];

export function v35QEdit(): void {
  const tiles = v35Tiles();
  // Begins with what stands first now, chosen or most used, so saving at once makes that order the
  // person's own.
  ticked = v35QNames(tiles);
  openSheet(
    html`${sheetHead(html`⚙ Your shortcuts`, {
      sub: html`Tick up to ${V35_QN}. They show first in Quick, in the order you tick them. Everything else stays under “View more”.`,
    })}<p id="v35Count" role="status"></p><div id="v35Pick" class="qk-grid">${[...tiles.values()].map(
      ({ icon, name }) => xTile(ki(icon), name, html`data-k="${name as string}" ${tap('v35QTick', name)}`),
    )}</div><footer class="ct-f qk-f"><button class="btn" ${tap('resetQuick')}>Back to most used</button><button class="btn" ${tap(
      'saveQuick',
    )}>Save</button></footer>`,
  );
  showTicks();
}

/** Every chosen tile tells its place. */
function showTicks(): void {
  for (const button of $('v35Pick')!.querySelectorAll<HTMLElement>('[data-k]')) {
    // It is 0 for a tile that is not ticked. Unticking the second of three moves the third from 3
    // to 2.
    const place = ticked.indexOf(button.dataset.k!) + 1;
    button.ariaPressed = String(place > 0);
    button.dataset.place = String(place);
  }
  draw($('v35Count'), html`${ticked.length} of ${V35_QN} chosen`);
}

export function v35QTick(name: string): void {
  if (ticked.includes(name)) ticked = ticked.filter(other => other !== name);
  else if (ticked.length < V35_QN) ticked.push(name);
  else return toast(html`${V35_QN} at most — untick one first`);
  showTicks();
}

export function saveQuick(): void {
  // An empty choice is stored, too: the most used tiles then stand first, but under the heading
  // "Your shortcuts".
  const kept = chosen.set(ticked);
  closeSheet();
  v35Q8();
  toast(kept ? html`✅ Saved` : html`Could not save it — this phone has no room left`);
}

/**
 * The counts of taps stay, so the order by use is back at once.
 */
export function resetQuick(): void {
  chosen.remove();
  closeSheet();
  v35Q8();
}
