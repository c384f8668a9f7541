/*
 * Checks the ways that boats take on the map: none crosses land between a jetty and Shela, and a
 * boat called back halfway turns round where it is. Both tests walk a way with `alongWay`, whose
 * second argument is the share already sailed, from 0 to 1.
 */
import { expect, test } from 'vitest';
import coastFile from '../../../src/data/coast.json?url';
import { pInPoly } from '../../../src/map/geometry';
import { mcRings } from '../../../src/map/ground/coast';
import type { CoastFile } from '../../../src/map/types';
import { llXY } from '../../../src/map/units';
import { BOAT_JETTIES } from '../../../src/town/boats/jetty-list';
import { alongWay, type Point, pointAt, wayTo } from './fairway';

const STEPS = 500;

test('boats touch no land on their way from any jetty', async () => {
  const coast = (await (await fetch(coastFile)).json()) as CoastFile;
  const shores = [coast.landOut, coast.landCore].flatMap(path => mcRings(path));
  const onLand = ({ lat, lng }: Point): boolean => {
    const [x, y] = llXY(lat, lng);
    // A point inside an odd number of rings is on land: one ring is an island, two are water
    // enclosed by it.
    return shores.filter(({ pts }) => pInPoly(x, y, pts)).length % 2 === 1;
  };
  const aground = BOAT_JETTIES.flatMap(({ id }) => {
    const way = [pointAt(id), ...wayTo(pointAt(id), 'shela')];
    // 500 steps give 501 points, both ends included.
    const hits = Array.from({ length: STEPS + 1 }, (_, i) => alongWay(way, i / STEPS)).filter(onLand);
    return hits.length ? [`${id}: ${hits.length}, first ${hits[0]!.lat}, ${hits[0]!.lng}`] : [];
  });
  expect(aground).toEqual([]);
});

test('a boat that is called back on its way turns at once', () => {
  const [shela, town] = [pointAt('shela'), pointAt('zandrel-main')];
  const way = [shela, ...wayTo(shela, 'zandrel-main')];
  const here = alongWay(way, 0.5);
  // Back means the first turn and then Shela, the way's first two points reversed.
  expect(wayTo(here, 'shela')).toEqual(way.slice(0, 2).toReversed());
  expect(wayTo(here, 'zandrel-main').at(-1)).toEqual(town);
  expect(wayTo(here, 'zandrel-main')).toHaveLength(2);
});
