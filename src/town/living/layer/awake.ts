import { openOverlays } from '../../../shell/back/overlays';
import { $ } from '../../../shell/page';

/** Whether somebody sees the figures: not while another screen, a sheet or another app lies over the map. */
export const awake = (): boolean =>
  !document.hidden &&
  !openOverlays().length &&
  ($('mapwrap')?.checkVisibility?.({ visibilityProperty: true }) ?? true);
