import { XS } from '../shell/explore-state';
import { xIsWide } from '../shell/motion';
import { S } from '../shell/state';
import { go } from '../shell/views';
import { applyVB } from './commit';
import { animateVB } from './transitions';
import type { Box, ViewBox } from './types';
import { setBox, vb, vpx } from './view';

/** The home view: the whole town, from the old town to the village, in the part of the screen that the sheet leaves free. */

const TOWN: Box = [839.6, 872.5, 975.1, 1023.5];
/** The search bar covers this much of the map, px; on a wide screen a panel stands at its left. */
const TOP = 64;
const PANEL = 452;
const LEAST = 120;

/** The view that shows a stretch of the map above what covers its foot, and on a wide screen beside the panel. */
export function fitAbove([x0, y0, x1, y1]: Readonly<Box>, foot: number): ViewBox {
  const [W, H] = vpx();
  const left = xIsWide() ? PANEL : 0;
  const band = Math.max(LEAST, foot - TOP);
  const unit = Math.max((x1 - x0) / (W - left), (y1 - y0) / band);
  const x = (x0 + x1) / 2 - (unit * (W + left)) / 2;
  return [x, y0 - TOP * unit - (band * unit - (y1 - y0)) / 2, unit * W, unit * H];
}

/** The view that frames the town as the sheet stands now. */
export function v332Fit(): ViewBox | null {
  const [W, H] = vpx();
  if (!W || !H) return null;
  const above = XS.y > 0.3 * H && XS.y < H ? XS.y : 0.62 * H;
  return fitAbove(TOWN, xIsWide() ? H : above);
}

/** Flies home. */
export function goHome(ms = 700): void {
  const home = v332Fit();
  if (!home) return;
  if (S.tab !== 'ramani') go('ramani');
  animateVB(home, ms);
}

function frame(box: ViewBox): void {
  setBox(vb, box);
  applyVB();
}

/** While the first screen settles the sheet still moves a little: the town follows it, unless somebody has moved the map. */
export function frameHome(): void {
  const map = document.getElementById('mapwrap');
  const first = v332Fit();
  if (!map || !first) return;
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
}
