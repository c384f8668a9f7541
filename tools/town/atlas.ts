import { createRequire } from 'node:module';
import { merge } from 'topojson-client';
import type { Box, MapPoint } from '../../src/map/types';
import { llXY } from '../../src/map/units';

/** As far as a view can reach. */
const WORLD: Box = [-4200, -8000, 6800, 9300];
const COUNTRIES = [
  'Kenya',
  'Somalia',
  'Tanzania',
  'Ethiopia',
  'Uganda',
  'Rwanda',
  'Burundi',
  'Mozambique',
  'Somaliland',
];

interface Atlas {
  objects: { countries: { geometries: { properties: { name: string } }[] } };
}

/**
 * The shore of the continent from north to south, from one edge of the world to the other (Natural Earth, public
 * domain).
 */
export function atlasShore(): MapPoint[] {
  const atlas: Atlas = createRequire(import.meta.url)('world-atlas/countries-10m.json');
  const countries = atlas.objects.countries.geometries.filter(({ properties }) =>
    COUNTRIES.includes(properties.name),
  );
  const rings = merge(atlas as never, countries as never).coordinates.map(polygon =>
    polygon[0]!.map(([longitude, latitude]) => llXY(latitude!, longitude!)),
  );
  const continent = rings.reduce((a, b) => (a.length > b.length ? a : b));
  const within = ([x, y]: MapPoint): boolean => x < WORLD[2] && y > WORLD[1] && y < WORLD[3];
  const start = continent.findIndex((p, i) => within(p) && p[0] > 0 && !within(continent.at(i - 1)!));
  const turned = [...continent.slice(start), ...continent.slice(0, start)];
  return turned.slice(
    0,
    turned.findIndex(p => !within(p)),
  );
}
