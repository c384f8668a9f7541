import { createRequire } from 'node:module';
import { merge } from 'topojson-client';
import type { Box, MapPoint } from '../../src/map/types';

/** As far as a view can reach. */
const WORLD: Box = [-4200, -8000, 6800, 9300];
const COUNTRIES = ['Kenya', 'Somalia', 'Tanzania', 'Ethiopia', 'Uganda', 'Rwanda', 'Burundi', 'Mozambique', 'Somaliland'];

interface Atlas {
  objects: { countries: { geometries: { properties: { name: string } }[] } };
}

const unit = ([longitude, latitude]: number[]): MapPoint => [(longitude - 40.55) * 2500, (-1.9 - latitude) * 2500];

/**
 * The shore of the continent from north to south, from the edge of the world to the edge of the world, and the large
 * islands before it (Natural Earth, public domain).
 */
export function atlasShore(): { shore: MapPoint[]; islands: MapPoint[][] } {
  const atlas: Atlas = createRequire(import.meta.url)('world-atlas/countries-10m.json');
  const countries = atlas.objects.countries.geometries.filter(({ properties }) => COUNTRIES.includes(properties.name));
  const rings = merge(atlas as never, countries as never).coordinates.map((polygon) => polygon[0].map(unit));
  rings.sort((a, b) => b.length - a.length);
  const within = ([x, y]: MapPoint): boolean => x < WORLD[2] && y > WORLD[1] && y < WORLD[3];
  const [continent, ...others] = rings;
  const coastal = continent.findIndex((p, i) => within(p) && p[0] > 0 && !within(continent[(i || continent.length) - 1]));
  const turned = [...continent.slice(coastal), ...continent.slice(0, coastal)];
  return { shore: turned.slice(0, turned.findIndex((p) => !within(p))), islands: others.filter((ring) => ring.every(within)) };
}
