import { figureAt, figuresSeen, holdFigures, putFigures, refreshFigures } from '../../../map/moving/figures';
import { onOverlayChange } from '../../../shell/back/overlays';
import { after } from '../../../shell/hooks';
import { type Action, call } from '../../../shell/operations-table';
import { wholeText } from '../../../shell/text/words';
import { actRefresh, hold, putLayer } from './layer';
import { actorUnder, tappable } from './under';

const openFigure = (id: string): Action => call('k30FromMap', id.startsWith('lf-') ? 'life' : 'actor', id);

/** The figures come onto the map, and go along with it. */
export function startLayer(): void {
  refreshFigures.give(actRefresh);
  putFigures.give(putLayer);
  holdFigures.give(hold);
  figureAt.give((px, py) => {
    const id = actorUnder(px, py);
    return id === undefined ? undefined : openFigure(id);
  });
  figuresSeen.give(() =>
    tappable().map(({ actor, at }) => ({
      action: openFigure(actor.id),
      text: wholeText(actor.name),
      at,
    })),
  );
  after('applyVB', 'living map', () => actRefresh());
  after('go', 'living map', () => actRefresh());
  after('xsSnap', 'living map', () => actRefresh());
  onOverlayChange(actRefresh);
  document.addEventListener('visibilitychange', actRefresh);
  actRefresh();
}
