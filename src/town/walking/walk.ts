import { locateQuietly } from '../../map/gps/gps';
import { around, fitAll } from '../../map/moving/home';
import { animateVB } from '../../map/moving/transitions';
import { namesVillage } from '../../map/overview/overview-labels';
import type { MapPoint } from '../../map/types';
import { HOME_W, metres } from '../../map/units';
import { mk, vb, vis } from '../../map/view';
import { v350Log } from '../../server/usage/wanted';
import { now, wait } from '../../shell/clock';
import { hookPoint } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { type Action, call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import { k29T, wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { go } from '../../shell/views/views';
import type { BoatLeg } from '../boats/trip';
import { ST } from '../state';
import { apart } from '../streets/distance';
import { stInit, walkNet } from '../streets/model';
import { isOpen } from './linked';
import { walkPin } from './panel-state';
import { stNearest, wayOnFoot } from './route';
import { drawWalkBar } from './walk-bar';
import { sayHere, walkStart } from './walk-start';
import { WALK } from './walk-state';
import { onward } from './way';

/** Leads somebody on foot along the lanes. */

/** The way has changed: the map draws it again. */
export const walkChanged = hookPoint('walkChanged', (): void => {});

/** Whoever stands this near to a lane, in metres, is taken to be on it. */
const ON_LANE = 20;

/**
 * Lanes are routed from node to node, and both the person and the door are somewhere between two of them. False when
 * water lies between.
 */
export function walkRoute(from: MapPoint, to: MapPoint): boolean {
  const found = wayOnFoot(from, to);
  if (!found) return false;
  const back = found.pts.toReversed();
  const way = [to, ...onward(back.slice(1), to).rest].reverse();
  const { rest, away } = onward(way.slice(1), from);
  const pts = away < ON_LANE ? rest : way;
  Object.assign(WALK, { pts, way: found, off: 0, seen: null, last: now() });
  return true;
}

/** Nobody is led over the water: the place shows on the map instead. */
function overWater([x, y]: MapPoint, n: string): void {
  endWalk();
  walkPin.at = { x, y, n };
  animateVB(around([x, y], HOME_W), 600);
  toast(html`There is water between you and ${n}. You need a boat: try ⛵ Boat taxi`, 6000);
}

const FAR = 6000;

/** A way that fits into a view of so many metres is shown whole, a longer one from where it begins. */
const WIDE = 450;

/** From here on the guide's bar lies over the map, px. */
const barEdge = (): number => $('walkBar')!.offsetTop;

/** Has the map show where somebody is, with the way around them. */
export const showWalker = (at: MapPoint, width: number, ms: number): void =>
  animateVB(around(at, width, barEdge()), ms);

function showWay(from: MapPoint): void {
  const whole = fitAll(WALK.pts, barEdge());
  if (metres(whole[2]) <= WIDE) {
    animateVB(whole, 600);
    // The map does not follow the person before they have seen it.
    WALK.looked = now();
  } else if (!wellInView(from) || metres(vb[2]) > WIDE) showWalker(from, HOME_W, 600);
}

/** Nearer to the edge of what is seen of the map than this share of its size little of the way ahead is left. */
const EDGE = 0.22;

/** Whether somebody who walks is seen well: in the middle of the map above the guide's bar. */
export function wellInView([x, y]: MapPoint): boolean {
  const [left, top, w, , k] = vis(vb);
  const [fromLeft, fromTop] = [(x - left) / w, ((y - top) * k) / barEdge()];
  return Math.min(fromLeft, fromTop, 1 - fromLeft, 1 - fromTop) > EDGE;
}

const LOOK = 250;
/** What waits for the streets last. */
let waiting: (() => void) | undefined;

/** The lanes come after the first picture of the map: whoever stays there until then is led on. Says whether they are missing. */
export function streetsFollow(lead: () => void): boolean {
  if (stInit()) return false;
  toast(html`Street map still loading`);
  waiting = lead;
  void goOn(lead, staying());
  return true;
}

async function goOn(lead: () => void, still: () => boolean): Promise<void> {
  while (!ST.ready && waiting === lead) await wait(LOOK);
  if (waiting !== lead) return;
  waiting = undefined;
  if (still()) lead();
}

/** Starts the walk to a point. */
export const walkGo = hookPoint('walkGo', (x: number, y: number, name: string): void => {
  const to: MapPoint = [x, y];
  if (streetsFollow(() => walkGo(x, y, name))) return;
  // The way lies on the map, from wherever it was asked for.
  if (S.tab !== 'ramani') go('ramani');
  const from = walkStart();
  if (from && !walkRoute(from, to)) return overWater(to, name);
  Object.assign(WALK, { to, name, beyond: null, picking: !from, on: from !== null, arrived: false });
  if (from) {
    if (apart(from, to) > FAR) toast(html`That is far — you may need a boat: try ⛵ Boat taxi`, 4000);
  } else {
    toast(html`No GPS yet — tap the map where you are (snaps to the lane)`, 5000);
    // Who has stood still for long is found anew; the walk then begins by itself.
    void locateQuietly();
  }
  v350Log('walk', name);
  drawWalkBar();
  if (from) showWay(from);
  // Who is still far away sees where it is.
  else if (!wellInView(to)) showWalker(to, HOME_W, 600);
  walkChanged();
});

/** Nobody waits longer for a boat and sails in it, ms. */
const CROSSING = 3 * 3_600_000;

/** Leads to the jetty where the boat leaves, and from the other one to the place. */
export function walkToBoat(leg: BoatLeg, to: MapPoint, name: string): void {
  if (streetsFollow(() => walkToBoat(leg, to, name))) return;
  const { A, B } = leg;
  walkGo(...A.xy, k29T('{1} (boat to {2})', wholeText(A.j.name), wholeText(B.j.name)));
  WALK.beyond = { landing: B.xy, until: now() + CROSSING, to, name };
}

export function endWalk(): void {
  Object.assign(WALK, { on: false, picking: false, pts: [], way: null, to: null });
  drawWalkBar();
  walkChanged();
}

// ---- "I am here" ----

/** The screen that asked where the person stands. */
let asking: Action = call('xDir');

/** The next tap on the map says where the person stands; then the screen that asked comes back. */
export function walkPickPin(screen: 'xDir' | 'whereToAgain' = 'xDir'): void {
  asking = call(screen);
  WALK.picking = true;
  drawWalkBar();
  toast(html`Tap the map where you are standing`, 4000);
}

/** Walks begin where the phone is again. */
export function fromPhone(): void {
  WALK.pin = S.myPos = null;
  walkChanged();
}

/** On a map wider than this a fingertip covers several lanes: there a tap only brings the quarter nearer. */
const COARSE = 20;
const QUARTER = 16;

/**
 * Sets the start on the lane nearest to the tap, and goes on with what waited for it. Whoever has tapped a place stands
 * there, also where no lane leads.
 */
export function walkPinAt(point: MapPoint, isPlace = false): void {
  if (vb[2] > COARSE && (!isPlace || namesVillage(point))) {
    animateVB(mk(...point, QUARTER), 600);
    return toast(html`Now tap the lane where you stand`, 4000);
  }
  WALK.picking = false;
  drawWalkBar();
  if (!stInit()) return;
  const node = stNearest(point);
  const lane = node === undefined ? point : walkNet()!.nodes[node]!;
  if (isPlace && !isOpen(point, lane)) {
    sayHere(point);
  } else {
    sayHere(lane);
    toast(html`📌 Pin set on the nearest lane`);
  }
  walkChanged();
  run(WALK.to ? call('xRoute', ...WALK.to, WALK.name) : asking);
}
