import { pointAt, vb, vis } from '../../../map/view';
import { now } from '../../../shell/clock';
import { actorPos } from '../model/route';
import { shown } from './moving';

/** Wider views have boats of their own to tap. */
const TAPPED_W = 40;
/** A finger is forgiven so many pixels, and a figure is never smaller for it than this. */
const [SLIP, LEAST] = [6, 32];

/** Who is at a point of the screen, in pixels from the map's corner: the nearest of those that a finger may mean. */
export function actorUnder(px: number, py: number): string | undefined {
  if (vb[2] > TAPPED_W) return undefined;
  const [x, y] = pointAt(px, py);
  const k = vis(vb)[4];
  const near = [...shown.values()].flatMap(({ actor, size: { tall } }) => {
    const at = actorPos(actor, now())?.p;
    if (!at) return [];
    // From the middle of the figure.
    const [dx, dy] = [Math.abs(x - at[0]) * k, Math.abs((y - at[1]) * k + tall / 2)];
    const reach = Math.max(tall, LEAST) / 2 + SLIP;
    return dx <= reach * 0.9 && dy <= reach ? [{ id: actor.id, off: Math.hypot(dx, dy) }] : [];
  });
  return near.sort((a, b) => a.off - b.off)[0]?.id;
}
