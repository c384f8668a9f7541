import { now } from '../../../shell/clock';
import { actRefresh } from '../layer/layer';
import { actorById } from '../model/actors';
import { actorPos, buildRoute } from '../model/route';
import { QZV } from '../state';
import type { Actor, ActorPose } from '../types';

/** Where a figure is now; none when it has no place on the map. */
export function poseNow(actor: Actor): ActorPose | undefined {
  actor._r ??= buildRoute(actor);
  return actorPos(actor, now());
}

/** A figure stands still while its sheet is open, and is there also outside its hours. */
export function actorHold(actor: Actor): void {
  actor._held = poseNow(actor);
  QZV.hold = actor.id;
  actRefresh();
}

/** It goes on. */
export function actorRelease(): void {
  if (!QZV.hold) return;
  const actor = actorById(QZV.hold);
  if (actor) actor._held = undefined;
  QZV.hold = null;
  actRefresh();
}
