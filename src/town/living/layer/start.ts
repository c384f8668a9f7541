import { figureAt, hideFigures, putFigures } from '../../../map/moving/figures';
import { onOverlayChange } from '../../../shell/back/overlays';
import { after } from '../../../shell/hooks';
import { call } from '../../../shell/operations-table';
import { actRefresh, hideFar, putLayer } from './layer';
import { actorUnder } from './under';

/** The figures come onto the map, and go along with it. */
export function startLayer(): void {
  putFigures.give(putLayer);
  hideFigures.give(hideFar);
  figureAt.give((px, py) => {
    const id = actorUnder(px, py);
    return id?.startsWith('lf-') ? call('openLife', id) : id ? call('actorCard', id) : undefined;
  });
  after('applyVB', 'living map', () => actRefresh());
  after('go', 'living map', () => actRefresh());
  after('xsSnap', 'living map', () => actRefresh());
  onOverlayChange(actRefresh);
  document.addEventListener('visibilitychange', actRefresh);
  actRefresh();
}
