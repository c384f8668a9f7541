import { XS } from '../../shell/explore/explore-state';
import { xIsWide } from '../../shell/motion';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import { go } from '../../shell/views/views';
import { rest } from '../commit';
import { mcSize } from '../engine';
import { boxOf } from '../geometry';
import type { Box, MapPoint, ViewBox } from '../types';
import { HOME_W } from '../units';
import { mk, setBox, vb, vpx } from '../view';
import { animateVB } from './transitions';

/** The home view: the whole town, from the old town to the village, in the part of the screen that the sheet leaves free. */

const TOWN: Box = [839.6, 872.5, 975.1, 1023.5];
/** The search bar covers this much of the map, px; on a wide screen a panel stands at its left. */
const TOP = 64;
const PANEL = 452;
const LEAST = 120;

/** Where the free part of the map begins at the left, and where it ends at the foot, px. */
const leftEdge = (): number => (xIsWide() ? PANEL : 0);
function footEdge(): number {
  const [, H] = vpx();
  if (xIsWide()) return H;
  return XS.y > 0.3 * H && XS.y < H ? XS.y : 0.62 * H;
}

/** The view of a width with a point in the middle of the free part, which something else than the sheet may end. */
export function around([x, y]: Readonly<MapPoint>, width: number, foot = footEdge()): ViewBox {
  const [W, H] = vpx();
  const unit = width / W;
  return mk(x - (unit * leftEdge()) / 2, y + (unit * (H - TOP - foot)) / 2, width);
}

/** The view that shows a stretch of the map between what covers its top and its foot, and on a wide screen beside the panel. */
function fitAbove([x0, y0, x1, y1]: Readonly<Box>, foot: number, top = TOP): ViewBox {
  const [W, H] = vpx();
  const left = leftEdge();
  const band = Math.max(LEAST, foot - top);
  const unit = Math.max((x1 - x0) / (W - left), (y1 - y0) / band);
  const x = (x0 + x1) / 2 - (unit * (W + left)) / 2;
  return [x, y0 - top * unit - (band * unit - (y1 - y0)) / 2, unit * W, unit * H];
}

/** The same for all of these points, with some air around them; none lies under the buttons at the top. */
export function fitAll(points: readonly MapPoint[], foot: number): ViewBox {
  const [x0, y0, x1, y1] = boxOf(points);
  const air = Math.max(HOME_W / 4, 0.12 * Math.max(x1 - x0, y1 - y0));
  const buttons = $('xTop');
  const top = buttons && !xIsWide() ? buttons.offsetTop + buttons.offsetHeight : TOP;
  return fitAbove([x0 - air, y0 - air, x1 + air, y1 + air], foot, top);
}

/** The buttons over the sheet may cost the town this much of its size. */
const GIVES_WAY = 1.12;

/** The town above the buttons that stand over the sheet, where it stays large enough. */
function fitTown(foot: number): ViewBox {
  const buttons = document.querySelector<HTMLElement>('#xs .xs-fabs');
  const whole = fitAbove(TOWN, foot);
  const clear = buttons?.offsetHeight ? fitAbove(TOWN, foot - buttons.offsetHeight - 14) : whole;
  return clear[2] < GIVES_WAY * whole[2] ? clear : whole;
}

/** The view that frames the town as the sheet stands now. */
export function v332Fit(): ViewBox | null {
  const [W, H] = vpx();
  if (!W || !H) return null;
  return fitTown(footEdge());
}

/** Flies home. */
export function goHome(ms = 700): void {
  if (S.tab !== 'ramani') go('ramani');
  // On a wide screen the map has just taken the room of the view beside it.
  mcSize(true);
  const home = v332Fit();
  if (home) animateVB(home, ms);
}

function frame(box: ViewBox): void {
  setBox(vb, box);
  rest();
}

/** While the first screen settles the sheet still moves a little: the town follows it, unless somebody has moved the map.
 * False when the map has no size yet. */
export function frameHome(): boolean {
  const map = document.getElementById('mapwrap');
  const first = v332Fit();
  if (!map || !first) return false;
  frame(first);
  let left: ViewBox = [...vb];
  const stop = new AbortController();
  for (const event of ['pointerdown', 'wheel'])
    map.addEventListener(event, () => stop.abort(), { passive: true, signal: stop.signal });
  for (const ms of [1200, 2600, 4500, 8000])
    setTimeout(() => {
      const moved = [0, 1, 2].some(i => Math.abs(vb[i]! - left[i]!) > 0.5);
      if (moved || S.tab !== 'ramani' || XS.state !== 'peek') stop.abort();
      if (stop.signal.aborted) return;
      const [, y, w, h] = v332Fit()!;
      const gap = Math.abs(vb[2] - w) / w + Math.abs(vb[1] - y) / h;
      if (gap >= 0.008 && gap < 0.25) frame(v332Fit()!);
      left = [...vb];
    }, ms);
  return true;
}
