/*
 * Ties the figures' sheets to the map and to the app's hooks, so that a figure is held when its
 * sheet comes back and released when it closes.
 */
import { popKinds } from '../../../places/pop/pop-data';
import { after } from '../../../shell/hooks';
import { $ } from '../../../shell/page';
import { actorById } from '../model/actors';
import { actorData } from './actor-pop';
import { actorUnfollow } from './follow';
import { actorHold, actorRelease } from './hold';
import { actorHover, hideTip } from './hover-tip';

/** What meeting the figures of the map adds to the rest. */
export function startSheets(): void {
  popKinds.actor = actorData;
  // A close that names no layer counts as the sheet's; closing another layer leaves the figure
  // held.
  after('closeSheet', 'held figure', (_, layer = 'sheet') => {
    if (layer === 'sheet') actorRelease();
  });
  // Back leads to it once more.
  after('sheetRestored', 'held figure', (_, panel) => {
    const actor = actorById(panel.querySelector<HTMLElement>('#actorSheet')?.dataset.id ?? '');
    if (actor) actorHold(actor);
  });
  after('mapPressed', 'following', actorUnfollow);
  const map = $('mapwrap')!;
  map.addEventListener('pointermove', actorHover);
  map.addEventListener('pointerleave', hideTip);
}
