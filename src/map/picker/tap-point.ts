import { xsSnap } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { around, before } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { closeSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { hush, toast } from '../../shell/toast';
import { go } from '../../shell/views/views';
import type { MapPoint } from '../types';
import { xyLL } from '../units';
import type { Place } from './picker';

/** Places something by one tap on the map. */

let waiting: ((place: Place) => void) | undefined;
let sheetWas = XS.state;

/** What is asked for stays on the map for so long, ms. */
const ASKING = 120_000;

const seven = (degrees: number): number => Number(degrees.toFixed(7));

/** Asks for a tap on the map; `then` hears where it was. Who leaves the map has thought better of it. */
export function plPick(then: (place: Place) => void, message?: Html): void {
  around('mapTap', 'place pin', (next, tap) => (waiting ? plPinAt(tap.at) : next(tap)));
  before('go', 'place pin', tab => {
    if (tab !== 'ramani' && waiting) end();
  });
  closeSheet('sheet2');
  closeSheet();
  if (S.tab !== 'ramani') go('ramani');
  // The sheet would lie over half of the map.
  if (!waiting) sheetWas = XS.state;
  xsSnap('hide');
  waiting = then;
  toast(message ?? html`👆 Tap the exact spot on the map`, ASKING);
}

function end(): void {
  waiting = undefined;
  xsSnap(sheetWas);
  hush();
}

/** Ends the asking with a point of the map. */
export function plPinAt(at: Readonly<MapPoint>): true {
  const then = waiting;
  end();
  const [lat, lng] = xyLL(at as MapPoint);
  then?.([seven(lat), seven(lng)]);
  return true;
}
