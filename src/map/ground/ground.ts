import { ST } from '../../town/state';
import { bbOver, MCU } from '../geometry';
import { mcPal } from '../looks/looks';
import type { Palette } from '../looks/palettes';
import { MC } from '../mc';
import { inBatches, inGroups, pixel, tPoly } from '../tiles/tile';
import type { TileContext } from '../types';
import { mcGeo, paintLand, tRings } from './coast';
import { paintJetties } from './lanes';

/** The bottom of a tile: land, beaches, mangroves, and close up the green, the jetties and the pools. */
export function* mcGround(t: TileContext): Generator<void, void> {
  if (!MC.GEO) return;
  const pal = mcPal();
  yield* paintCoast(t, pal);
  if (t.css < 1.5 || !MC.ready) return;
  yield* paintGreen(t, pal);
  yield* paintJetties(t, pal);
  yield* paintPools(t, pal);
}

function* paintCoast(t: TileContext, pal: Palette): Generator<void, void> {
  const [land, sand, mang] =
    t.css >= 2.2
      ? [mcGeo('fine'), mcGeo('sandF'), mcGeo('mangF')]
      : [mcGeo('land'), mcGeo('sand'), mcGeo('mang')];
  yield* paintLand(t, land, pal);
  tRings(t, sand, pal.sand);
  yield;
  tRings(t, mang, pal.mang);
  yield;
}

function* paintGreen(t: TileContext, pal: Palette): Generator<void, void> {
  yield* inGroups(
    t,
    ST.green.filter(area => bbOver(area.bb, t.bb)),
    area => area.k,
    area => tPoly(t, area.pts, true),
    kind => {
      t.g.globalAlpha = kind === 4 ? 0.45 : 0.7;
      t.g.fillStyle = pal.green[kind] ?? pal.green[1];
      t.g.fill();
      t.g.globalAlpha = 1;
    },
  );
}

function* paintPools(t: TileContext, pal: Palette): Generator<void, void> {
  yield* inBatches(
    t,
    ST.pools.filter(pool => bbOver(pool.bb, t.bb)),
    pool => tPoly(t, pool.pts, true),
    () => {
      t.g.fillStyle = pal.pool;
      t.g.fill();
      t.g.strokeStyle = '#fff';
      t.g.lineWidth = Math.max(0.4 * MCU * t.s, 0.6 * pixel(t));
      t.g.stroke();
    },
  );
}
