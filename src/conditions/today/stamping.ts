import { whereNow } from '../../map/gps/gps-dot';
import type { MapPoint } from '../../map/types';
import { now } from '../../shell/clock';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import { apart } from '../../town/streets/distance';
import { v349Stamps } from './passport';
import { K19S } from './state';
import { trail } from './trail';

/** Who walks up to a place has its stamp, and the way there counts. */

/** A position less sure than this says nothing, metres. */
const SURE = 30;
/** Less is the dot that trembles, more a position that jumped, metres. */
const MOVED = 2;
const JUMPED = 60;
const NEAR = 35;

function count(at: MapPoint): void {
  const moved = K19S.last ? apart(K19S.last, at) : 0;
  if (moved > MOVED && moved < JUMPED) trail.walked.set(trail.walked.get() + moved);
  K19S.last = at;
}

function stamp(at: MapPoint): void {
  const stamps = trail.stamps.get();
  const place = v349Stamps().find(({ id, x, y }) => !stamps[id] && apart(at, [x, y]) < NEAR);
  if (!place) return;
  trail.stamps.set({ ...stamps, [place.id]: now() });
  toast(html`Stamped in your Zandrel Passport: ${place.n}`, 4500);
  navigator.vibrate?.(120);
}

/** Looks where the person is. */
export function stampHere(): void {
  const here = whereNow();
  if (!here || here.acc > SURE) {
    K19S.last = null;
    return;
  }
  const at: MapPoint = [here.x, here.y];
  count(at);
  stamp(at);
}
