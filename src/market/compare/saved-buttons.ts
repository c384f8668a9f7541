/*
 * Puts buttons for comparing and walking over the list of saved listings. Each appears only when
 * at least two saved listings suit it, and with neither the list stays as it was.
 */
import { ki } from '../../shell/icons/icons';
import { html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { onMap, savedStays } from './liked';

/** What can be done with several saved things stands over their list. */
export function compareAndWalk(): void {
  const list = $('savedList');
  // A missing list, or one of another kind, ends it here.
  if (list?.dataset.kind !== 'item') return;
  const buttons = [
    savedStays().length > 1 &&
      html`<button class="btn" ${tap('k31Cmp')}>${ki('bed')}${label('Compare stays')}</button>`,
    onMap().length > 1 &&
      html`<button class="btn" ${tap('k31Trail')}>${ki('walk')}${label('Walk me past these')}</button>`,
  ].filter(Boolean);
  if (buttons.length) insert(list, 'prepend', html`<div class="x-two">${buttons}</div>`);
}
