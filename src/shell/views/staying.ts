import { openOverlays } from '../back/overlays';
import { shownCategory } from '../desk/desk';
import { XS } from '../explore/explore-state';
import { v338Title } from '../sheets/sheet-stack';
import { isOpen, type Layer, panelOf } from '../sheets/sheets';
import { S } from '../state';

const sheetIn = (layer: Layer): string | false => isOpen(layer) && v338Title(panelOf(layer)!);

/** The screen that somebody looks at, and what lies open on it. */
const inFront = (): string =>
  JSON.stringify([
    S.tab,
    shownCategory(),
    XS.mode,
    XS.cat,
    XS.place?.id,
    openOverlays(),
    sheetIn('sheet'),
    sheetIn('sheet2'),
  ]);

/**
 * Begins to watch whether somebody stays where they are. What was asked for here and comes later asks before it opens:
 * who has gone on or back meanwhile is left alone.
 */
export function staying(): () => boolean {
  const here = inFront();
  return () => inFront() === here;
}
