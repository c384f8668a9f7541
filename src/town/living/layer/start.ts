/*
 * Connects the layer of figures to the map and to the shell. The map is given functions to
 * refresh, place, hold and find figures, and the layer is refreshed after view changes, sheets,
 * overlays and changes of page visibility. A tap goes from map pixels through `actorUnder` to an
 * id, and comes back as an action.
 */
import { figureAt, figuresSeen, holdFigures, putFigures, refreshFigures } from '../../../map/moving/figures';
import { onOverlayChange } from '../../../shell/back/overlays';
import { afterPaint } from '../../../shell/clock';
import { after } from '../../../shell/hooks';
import { type Action, call } from '../../../shell/operations-table';
import { $ } from '../../../shell/page';
import { wholeText } from '../../../shell/text/words';
import { awake } from './awake';
import { actRefresh, hold, putLayer } from './layer';
import { actorUnder, tappable } from './under';

const openFigure = (id: string): Action => call('k30FromMap', id.startsWith('lf-') ? 'life' : 'actor', id);

/** A sheet has come over the map, or has left it. */
function sheetMoved(): void {
  // Refreshes only when the layer disagrees with `awake()`: hidden though awake, or visible though
  // not. Without the layer, `undefined` equals neither boolean and nothing happens.
  if ($('actorLayer')?.hidden === awake()) actRefresh();
}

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
  after('openSheet', 'living map', () => afterPaint(sheetMoved));
  after('closeSheet', 'living map', sheetMoved);
  onOverlayChange(actRefresh);
  document.addEventListener('visibilitychange', actRefresh);
  // Nothing above draws by itself, so the first picture comes from here.
  actRefresh();
}
