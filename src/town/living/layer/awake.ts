import { type OverlayId, openOverlays } from '../../../shell/back/overlays';
import { xIsWide } from '../../../shell/motion';
import { $ } from '../../../shell/page';
import { isOpen, type Layer, panelOf } from '../../../shell/sheets/sheets';
import { S } from '../../../shell/state';

/** Behind these there is nothing to be seen of the map. */
const COVERS: readonly OverlayId[] = [
  'v331lb',
  'cmViewer',
  'qzw',
  'gal',
  'v31St',
  'v30Gal',
  'v30R',
  'v30Cal',
  'xsrch',
];

/** These looks of the map show nobody. */
const EMPTY = '.look-clean, .no-activity';

const SHEETS: readonly Layer[] = ['sheet', 'sheet2'];

/** A sheet that reaches up to the search bar leaves nothing of the map to be seen; beside a lower one it goes on. */
function underSheet(): boolean {
  const bars = $('xTop');
  if (!bars || xIsWide()) return false;
  const free = bars.offsetTop + bars.offsetHeight;
  return SHEETS.some(layer => isOpen(layer) && $(layer)!.offsetHeight - panelOf(layer)!.offsetHeight <= free);
}

/** Whether figures can be seen on the map: not behind another screen, the open sheet or another app. */
export const awake = (): boolean =>
  !document.hidden &&
  S.tab === 'ramani' &&
  !$('mapwrap')?.matches(EMPTY) &&
  !openOverlays().some(id => COVERS.includes(id)) &&
  !underSheet() &&
  ($('mapwrap')?.checkVisibility?.({ visibilityProperty: true }) ?? true);
