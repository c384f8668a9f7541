import { FILES } from '../../town/state';
import { renderMap } from '../commit';
import { badgeKinds } from '../labels/label-kinds';
import { drawBadgesAhead } from '../labels/sprites';
import { MC } from '../mc';
import { mcInvalidate } from '../tiles/tile-cache';

/** The packaged files arrive while the map is already on the screen. */

/** Makes the town as it is painted, then shows it. */
async function showTown(): Promise<void> {
  if (MC.ready) return;
  const { mcPrepareSoon } = await import('./town-model');
  await mcPrepareSoon();
  if (!MC.ready) return;
  drawBadgesAhead(badgeKinds());
  mcInvalidate();
  renderMap();
}

/** The streets have come. */
export const qzTownLoaded = (): void => void showTown();

/** The coast has come. */
export function qzGeoLoaded(): void {
  if (!FILES.QZ_GEO_FULL) return;
  MC.GEO = FILES.QZ_GEO_FULL;
  MC.geo = undefined;
  mcInvalidate();
  if (FILES.QZ_TOWN_AT) void showTown();
}
