import { whereNow } from '../../map/gps/gps-dot';
import { linesChanged } from '../../map/labels/labels';
import { around } from '../../map/moving/home';
import { animateVB } from '../../map/moving/transitions';
import type { MapPoint } from '../../map/types';
import { vb } from '../../map/view';
import { now } from '../../shell/clock';
import { html } from '../../shell/markup';
import { anySheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { shoreClosed } from '../conditions/shore-walk';
import { apart } from '../streets/distance';
import { surveyShapes } from '../survey/shapes';
import { minutesFor } from './on-foot';
import { alongShore, wayOnFoot } from './route';
import { shoreWords } from './shore-words';
import { endWalk, showWalker, walkGo, walkRoute, wellInView } from './walk';
import { drawWalkBar, tellWay } from './walk-bar';
import { inMapXY, phoneErrs, walkStart } from './walk-start';
import { WALK } from './walk-state';
import { lengthOf, onward, type Way } from './way';

/** Follows somebody who is being led: arrived, on another lane, or some way farther. */

const STEP = 1500;
/** A position less exact than this, in metres, does not tell one lane from the next. */
const POOR = 45;

/** Metres beside the way: on it, perhaps astray, lost. */
const ON_WAY = 6;
const ASTRAY = 10;
const LOST = 20;
/** Who gets on along the way by half of what they walk is on it, whatever the phone says about the lane. */
const PROGRESS = 0.5;

/** Whether the person has taken another way. Positions drift by the width of a block, so one alone says little. */
function strayed(at: MapPoint, away: number, left: number, accuracy: number): boolean {
  if (away < ON_WAY) WALK.seen = { at, left };
  if (away < ASTRAY) {
    WALK.off = 0;
    return false;
  }
  if (away < LOST) {
    const { seen } = WALK;
    if (seen && seen.left - left > PROGRESS * apart(at, seen.at)) return false;
    if (++WALK.off < 2) return false;
  }
  return away > Math.min(accuracy, 30) / 2;
}

/** Who has rested on the way may find the shore path under water. */
const seaComes = (rest: Way, left: number): boolean =>
  !WALK.way?.wet && alongShore(rest) && shoreClosed(minutesFor(left)) === 'sea';

const ARRIVED = 15;
/** A gate this far from the middle of its place is as near as many people come, metres. */
const GATE = 30;
const BY_THE_GATE = 5;

/** Whether the place is there. What is left of the way counts: behind a wall nobody has arrived. */
function there(way: Way, left: number): boolean {
  const inside = lengthOf(way.slice(-2));
  return left < ARRIVED || (inside < GATE && left < inside + BY_THE_GATE);
}

/** So near to a jetty, in metres, the boat has landed. */
const ASHORE = 100;

/** The place to which a walk can begin by now: the boat has landed, or who was asked where they stand has been found. */
function waiting(): Pick<typeof WALK, 'to' | 'name'> | null {
  const { beyond } = WALK;
  const at = walkStart();
  if (!at) return null;
  const isNear = beyond !== null && now() < beyond.until && apart(at, beyond.landing) < ASHORE;
  if (isNear && wayOnFoot(at, beyond.to)) return beyond;
  return WALK.picking && !WALK.on ? WALK : null;
}

/** Looks at a new position. */
export function walkOnGps(): void {
  const { to, name } = waiting() ?? {};
  if (to && name !== undefined) {
    // What lies over the map is not closed under somebody's hands.
    if (S.tab !== 'ramani' || anySheet()) return;
    return walkGo(...to, name);
  }
  const here = whereNow();
  if (!WALK.on || !WALK.to || !here || here.t - WALK.last < STEP || S.gps!.acc > POOR) return;
  if (phoneErrs()) return;
  WALK.last = here.t;
  const at: MapPoint = [here.x, here.y];
  if (!inMapXY(at)) return;
  const { rest, left, away } = onward(WALK.pts, at);
  if (WALK.arrived || (away < ASTRAY && there(WALK.pts, left))) return arrive(at);
  if (strayed(at, away, left, here.acc)) {
    // Who has not been on the way yet cannot have left it: only now is it known where they are.
    const { seen } = WALK;
    // From the water there is no way: the one on land stays.
    if (walkRoute(at, WALK.to) && seen) toast(html`🚶 New route — you took another lane`, 2500);
  } else if (seaComes(rest, left)) {
    if (walkRoute(at, WALK.to))
      toast(html`The sea comes before you are there. ${shoreWords(WALK.way!)}`, 8000);
  } else WALK.pts = rest;
  tellWay();
  linesChanged();
  goAlong(at);
}

const FAREWELL = 12_000;

function arrive(at: MapPoint): void {
  if (WALK.arrived) return;
  WALK.arrived = true;
  drawWalkBar();
  if (surveyShapes()?.d?.length) void import('../survey/door').then(({ showDoor }) => showDoor());
  setTimeout(() => {
    if (!WALK.arrived || !WALK.on) return;
    endWalk();
    // The sheet comes back over the map's foot.
    if (mayMove()) animateVB(around(at, vb[2]), 600);
  }, FAREWELL);
}

/** The map stays with whoever looks at another part of it, ms. */
const LOOKING = 15_000;

const mayMove = (): boolean => S.tab === 'ramani' && now() - WALK.looked >= LOOKING;

function goAlong(at: MapPoint): void {
  if (!mayMove()) return;
  if (!wellInView(at)) showWalker(at, vb[2], 900);
}
