/*
 * Paints the green areas and the pools whose boxes meet the tile, the areas grouped by kind
 * because colour and opacity depend on it.
 */
import { ST } from '../../town/state';
import { bbOver, MCU } from '../geometry';
import type { Palette } from '../looks/palettes';
import { inBatches, inGroups, pixel, tPoly } from '../tiles/tile';
import type { TileContext } from '../types';

export function* paintGreen(t: TileContext, pal: Palette): Generator<void, void> {
  yield* inGroups(
    t,
    ST.green.filter(area => bbOver(area.bb, t.bb)),
    area => area.k,
    area => tPoly(t, area.pts),
    kind => {
      t.g.globalAlpha = kind === 4 ? 0.45 : 0.7;
      // A kind without a colour of its own takes that of kind 1.
      t.g.fillStyle = pal.green[kind] ?? pal.green[1];
      t.g.fill();
      // Whatever is painted next uses the same context and would turn out translucent.
      t.g.globalAlpha = 1;
    },
  );
}

export function* paintPools(t: TileContext, pal: Palette): Generator<void, void> {
  yield* inBatches(
    t,
    ST.pools.filter(pool => bbOver(pool.bb, t.bb)),
    pool => tPoly(t, pool.pts),
    () => {
      t.g.fillStyle = pal.pool;
      t.g.fill();
      t.g.strokeStyle = '#fff';
      t.g.lineWidth = Math.max(0.4 * MCU * t.s, 0.6 * pixel(t));
      t.g.stroke();
    },
  );
}
