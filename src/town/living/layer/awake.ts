import { type OverlayId, openOverlays } from '../../../shell/back/overlays';
import { $ } from '../../../shell/page';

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

/** Whether figures can be seen on the map: not behind another screen, the open sheet or another app. */
export const awake = (): boolean =>
  !document.hidden &&
  !$('mapwrap')?.matches(EMPTY) &&
  !openOverlays().some(id => COVERS.includes(id)) &&
  ($('mapwrap')?.checkVisibility?.({ visibilityProperty: true }) ?? true);
