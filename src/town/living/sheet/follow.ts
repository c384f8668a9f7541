import { MC } from '../../../map/mc';
import { around } from '../../../map/moving/home';
import { animateVB } from '../../../map/moving/transitions';
import type { MapPoint } from '../../../map/types';
import { ctr, M_PER_UNIT } from '../../../map/units';
import { vb } from '../../../map/view';
import { now } from '../../../shell/clock';
import { xsSnap } from '../../../shell/explore/explore-sheet';
import { XS } from '../../../shell/explore/explore-state';
import { html } from '../../../shell/markup';
import { closeSheet } from '../../../shell/sheets/sheets';
import { S } from '../../../shell/state';
import { wholeText } from '../../../shell/text/words';
import { toast } from '../../../shell/toast';
import { go } from '../../../shell/views/views';
import { kindOf } from '../kinds';
import { awake } from '../layer/awake';
import { actRefresh } from '../layer/layer';
import { actorById } from '../model/actors';
import { QZV } from '../state';
import type { Actor } from '../types';
import { isOut } from './about';
import { actorRelease, poseNow } from './hold';

/** The map goes with a figure, until a finger comes down on it. */

/** So much of the map is seen around a figure: times its height, and at least, in map units. */
const VIEW = { heights: 14, least: 0.25 };

const LOOK_MS = 1200;
/** Nearer to the middle than this share of the view's width it needs no help. */
const STRAYS = 0.18;

/** The map in front, with room to see it. */
export function showMap(): void {
  closeSheet();
  if (S.tab !== 'ramani') go('ramani');
  if (XS.state === 'full' || XS.state === 'half') xsSnap('peek');
}

const closeUp = (actor: Actor): number =>
  Math.min(vb[2], Math.max(VIEW.least, (VIEW.heights * kindOf(actor).h) / M_PER_UNIT));

/** Where the map was when the figure was last found in its middle; none while it flies there. */
let middle: MapPoint | undefined;
/** A map that was moved by less, as a share of the view's width, is where it was. */
const SAME = 0.01;

function stayWith(actor: Actor | undefined): void {
  if (!actor || !isOut(actor)) return actorUnfollow();
  if (MC.moving || !awake()) return;
  const at = poseNow(actor)?.p;
  if (!at) return;
  if (!isOff(ctr(around(at, vb[2])), STRAYS)) middle = ctr(vb);
  // Not the figure has gone: the person has had the map lead elsewhere.
  else if (middle && isOff(middle, SAME)) actorUnfollow();
  else flyTo(at, vb[2], 600);
}

function flyTo(at: MapPoint, width: number, ms: number): void {
  middle = undefined;
  animateVB(around(at, width), ms);
}

/** Whether a point is so far from the middle of the view, as a share of its width. */
function isOff([x, y]: Readonly<MapPoint>, share: number): boolean {
  const [cx, cy] = ctr(vb);
  return Math.hypot(x - cx, y - cy) > share * vb[2];
}

/** Flies to a figure and keeps it in view; `quiet` says nothing about it. */
export function actorFollow(id: string, quiet = false): void {
  const actor = actorById(id);
  if (!actor) return;
  actorUnfollow();
  showMap();
  actorRelease();
  QZV.follow = id;
  const at = poseNow(actor)?.p;
  if (!at) return;
  flyTo(at, closeUp(actor), 700);
  QZV.followT = setInterval(() => stayWith(actorById(id)), LOOK_MS);
  if (!quiet) toast(html`⌖ Following ${wholeText(actor.name)} — drag the map to stop`);
}

export function actorUnfollow(): void {
  QZV.follow = null;
  clearInterval(QZV.followT);
}

const RUN_MS = 180_000;

/** Sets a figure going from its first point, whatever its hours are. */
export function startRun(id: string): void {
  QZV.sim.set(id, now() + RUN_MS);
  QZV.simStart.set(id, now());
}

/** "Run it now": three minutes, with the map. */
export function actorSim(id: string): void {
  const actor = actorById(id);
  if (!actor) return;
  startRun(id);
  actRefresh();
  actorFollow(id, true);
  toast(html`▶ ${wholeText(actor.name)} — running for 3 minutes`);
}
