import { vb } from '../../../map/view';
import { $ } from '../../../shell/page';
import type { Actor } from '../types';
import { shown } from './moving';

/** Wider views have boats of their own to tap. */
const TAPPED_W = 40;

/** Who can be tapped, and where on the screen they are now. */
export const tappable = (): { actor: Actor; at: DOMRect }[] =>
  vb[2] > TAPPED_W
    ? []
    : [...shown.values()].map(({ actor, el, size: { tall } }) => {
        const { x, y } = el.getBoundingClientRect();
        return { actor, at: new DOMRect(x - tall / 2, y - tall, tall, tall) };
      });

/** A finger is forgiven so many pixels, and takes nobody for smaller than this. */
const [SLIP, LEAST] = [6, 32];

/** Who is at a point of the map, in pixels from its corner: the nearest of those that a finger may mean. */
export function actorUnder(px: number, py: number): string | undefined {
  const { left, top } = $('mapwrap')!.getBoundingClientRect();
  const near = tappable().flatMap(({ actor: { id }, at: { x, y, width, height } }) => {
    const off = Math.max(Math.abs(left + px - x - width / 2), Math.abs(top + py - y - height / 2));
    return off <= Math.max(height, LEAST) / 2 + SLIP ? [{ id, off }] : [];
  });
  return near.sort((a, b) => a.off - b.off)[0]?.id;
}
