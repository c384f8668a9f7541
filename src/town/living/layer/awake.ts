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

/** A sheet of this share of the screen leaves only the search bar to be seen; beside a lower one the map goes on. */
const TALL = 0.8;

const underSheet = (): boolean =>
  !xIsWide() &&
  SHEETS.some(layer => isOpen(layer) && panelOf(layer)!.offsetHeight > TALL * $(layer)!.offsetHeight);

/** Whether figures can be seen on the map: not behind another screen, the open sheet or another app. */
export const awake = (): boolean =>
  !document.hidden &&
  S.tab === 'ramani' &&
  !$('mapwrap')?.matches(EMPTY) &&
  !openOverlays().some(id => COVERS.includes(id)) &&
  !underSheet() &&
  ($('mapwrap')?.checkVisibility?.({ visibilityProperty: true }) ?? true);
