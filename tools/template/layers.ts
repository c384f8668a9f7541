/*
 * Turns the town model into layers of vector shapes, which the caller stacks in drawing order.
 * Positions in map units go through the pen helpers and come out as metres from the corner of the
 * sheet. Functions that take `items` also write into that shared record while they build their
 * markup, under the id the shape has on the drawing, so the index can only be counted after they
 * have run. Without `detail` on the sheet, lanes, houses, plants and numbered labels come out
 * empty, but their layers are still there.
 */
import { bbOver, MCM, outlinePoints, pInPoly } from '../../src/map/geometry';
import { mcGeo, type RingSet } from '../../src/map/ground/coast';
import { MC_LW, OTHER_LW } from '../../src/map/ground/lanes';
import { plantsIn } from '../../src/map/ground/plant-list';
import { MC_LOOKS } from '../../src/map/looks/palettes';
import { MC } from '../../src/map/mc';
import type { Box, CanvasHouse, CanvasLane, MapPoint, Outline, Plant, Ring } from '../../src/map/types';
import { llXY, xyLL } from '../../src/map/units';
import { PL_EMO } from '../../src/places/catalogue/place-types';
import { plAll, plKey } from '../../src/places/catalogue/public-places';
import { SM_COLORS } from '../../src/places/catalogue/tables';
import { jetties } from '../../src/town/boats/jetties';
import { HERITAGE, herXY } from '../../src/town/heritage/heritage';
import { footprintOf, lookFor } from '../../src/town/houses/looks';
import { FILES, JETTY, ST } from '../../src/town/state';
import { at, boxAt, disc, layer, line, type Sheet, safe, shape, title, words } from './pen';

/** Every layer of the template, and what the index says of its items. */

export type Items = Record<string, { kind: string; bb: Box } & Record<string, unknown>>;

const PAL = MC_LOOKS.flat;
const TRACK = 3;

/**
 * Keeps what overlaps the box of the sheet, even in part. Nothing is cut at the edge, so shapes
 * may run past it.
 */
const inside = <T extends { bb: Box }>({ V }: Sheet, all: readonly T[]): T[] =>
  all.filter(({ bb }) => bbOver(bb, V));

/**
 * `Z` draws the last side back to the first point, so an outline need not repeat its start.
 */
const closed = (sheet: Sheet, outline: Outline): string => `${line(sheet, outlinePoints(outline))}Z`;

/**
 * Tests only the first point of the ring, which is enough as long as shores do not cross each
 * other.
 */
const beginsIn = (ring: Ring, other: Ring): boolean => pInPoly(ring.pts[0]!, ring.pts[1]!, other.pts);

/** Each shore with its lakes: a ring within another is a hole in it. */
function shores(sheet: Sheet, name: string, set: RingSet, fill: string): string[] {
  // Dropping rings outside the sheet does not upset the nesting count below: a ring around a
  // visible one overlaps the sheet too.
  const rings = inside(sheet, mcGeo(set));
  const around = (ring: Ring): Ring[] => rings.filter(other => other !== ring && beginsIn(ring, other));
  // An odd number of rings around it makes a ring a hole. An island has 0 and is filled, its lake
  // has 1 and is a hole, an islet in that lake has 2 and is filled again.
  const holes = rings.filter(ring => around(ring).length % 2);
  return rings
    .filter(ring => !holes.includes(ring))
    .map((ring, i) => {
      // The holes join the path of their shore, where the even-odd rule leaves them unpainted and
      // the sea below shows through.
      const own = holes.filter(hole => beginsIn(hole, ring));
      const d = [ring, ...own].map(({ pts }) => closed(sheet, pts)).join('');
      return shape('path', { id: `${name}_${i + 1}`, d, fill, 'fill-rule': 'evenodd' });
    });
}

/**
 * Later layers cover earlier ones, so the sea has to come first. None of these shapes goes into
 * the index.
 */
export const ground = (sheet: Sheet): string[] => [
  layer('SEA', [shape('rect', { width: sheet.W, height: sheet.H, fill: PAL.sea[1] })]),
  layer('LAND', shores(sheet, 'land', 'fine', PAL.land)),
  layer('BEACH', shores(sheet, 'beach', 'sandF', PAL.sand)),
  layer('MANGROVE', shores(sheet, 'mangrove', 'mangF', PAL.mang)),
];

export function gardens(sheet: Sheet, items: Items): string {
  // `i` counts all gardens, also those outside the sheet, so a garden keeps its id whichever part
  // of the map is exported.
  const all = ST.green.flatMap(({ k, pts, bb }, i) => {
    if (!bbOver(bb, sheet.V)) return [];
    const id = `garden_${i}`;
    items[id] = { kind: 'garden', bb: boxAt(sheet, bb) };
    return shape('path', { id, d: closed(sheet, pts), fill: PAL.green[k], opacity: 0.7 });
  });
  return layer('GARDENS', all);
}

export function pools(sheet: Sheet, items: Items): string {
  // Numbered like the gardens, by place in the full list and not by what is visible.
  const all = ST.pools.flatMap(({ pts, bb }, i) => {
    if (!bbOver(bb, sheet.V)) return [];
    const id = `pool_${i}`;
    items[id] = { kind: 'pool', bb: boxAt(sheet, bb) };
    const d = closed(sheet, pts);
    return shape('path', { id, d, fill: PAL.pool, stroke: '#ffffff', 'stroke-width': 0.3 });
  });
  return layer('POOLS', all);
}

// ---- lanes ----

const widthOf = ({ k }: CanvasLane): number => MC_LW[k] ?? OTHER_LW;
/**
 * Both the lane layers and the lane labels take their lanes from here, so they agree on what is
 * shown.
 */
const lanesIn = (sheet: Sheet): CanvasLane[] => (sheet.detail ? inside(sheet, MC.L) : []);
const colourOf = ({ k }: CanvasLane): string => (k === JETTY ? PAL.pier : k === TRACK ? PAL.track : PAL.lane);

/**
 * Draws a lane as an open line with a thickness. A jetty ends flat, because round ends would add
 * half its width at either end. The width is rounded to one decimal, as the sum for a kerb can
 * carry a long fraction.
 */
const stroke = (
  sheet: Sheet,
  lane: CanvasLane,
  id: string,
  colour: string,
  width: number,
  text = '',
): string =>
  shape(
    'path',
    {
      id,
      d: line(sheet, lane.pts),
      fill: 'none',
      stroke: colour,
      'stroke-width': Number(width.toFixed(1)),
      'stroke-linecap': lane.k === JETTY ? 'butt' : 'round',
      'stroke-linejoin': 'round',
    },
    text,
  );

export function lanes(sheet: Sheet, items: Items): string[] {
  const all = lanesIn(sheet);
  // Jetties among the lanes keep the `lane_` prefix; only their kind differs. The counts in the
  // index go by that prefix.
  for (const lane of all)
    items[`lane_${lane.id}`] = {
      kind: lane.k === JETTY ? 'jetty' : 'lane',
      bb: boxAt(sheet, lane.bb),
      width_m: widthOf(lane),
      name: lookFor(lane.id)?.name ?? '',
    };
  // Jetties get no kerb.
  const kerbs = all.filter(({ k }) => k !== JETTY);
  // All kerbs lie in a layer below all lanes. Drawn lane by lane, the kerb of one would cut across
  // another where they meet. With 0.7 m more width, 0.35 m shows on either side.
  return [
    layer(
      'KERBS',
      kerbs.map(lane => stroke(sheet, lane, `kerb_${lane.id}`, PAL.kerb, widthOf(lane) + 0.7)),
    ),
    layer(
      'LANES',
      all.map(lane => {
        const text = title(`${lane.k === JETTY ? 'Jetty' : 'Lane'} ${lane.id}`);
        return stroke(sheet, lane, `lane_${lane.id}`, colourOf(lane), widthOf(lane), text);
      }),
    ),
  ];
}

// ---- houses and plants ----

const nameOf = ({ id, place }: CanvasHouse): string => lookFor(id)?.name || place?.name || '';

/** Where the outline of a house comes from. */
function sourceOf({ id, gen, b }: CanvasHouse): string {
  // The first match wins: a generated footprint is named as such even when the house has survey
  // data as well.
  if (gen) return 'printed map (generated footprint)';
  if (b?.surveyed) return 'Marhalo Zandrel walking survey';
  // Without the street file or its list this is undefined, and the house counts as drawn for the
  // app.
  const traced = FILES.QZ_STREET?.gob?.includes(id);
  return traced ? 'Google Open Buildings (satellite tracing)' : 'drawn for this app';
}

const housesIn = (sheet: Sheet): CanvasHouse[] => (sheet.detail ? inside(sheet, MC.B) : []);

export function houses(sheet: Sheet, items: Items): string {
  const all = housesIn(sheet).map(house => {
    const { id, place, pts, bb, area } = house;
    const name = nameOf(house);
    // A house without a place gets null and not undefined, since JSON leaves out undefined fields
    // and the key would be missing from the index.
    items[`bld_${id}`] = {
      kind: 'house',
      bb: boxAt(sheet, bb),
      place: place?.no ?? null,
      name,
      area_m2: Math.round(footprintOf({ area })),
      from: sourceOf(house),
    };
    // A house with a place has a rim in the colour of its industry, more than twice as wide as the
    // plain edge.
    const rim = place
      ? { stroke: SM_COLORS[place.industry], width: 0.35 }
      : { stroke: PAL.edge, width: 0.15 };
    const looks = { fill: PAL.house, stroke: rim.stroke, 'stroke-width': rim.width };
    const outline = shape('path', { d: closed(sheet, pts), ...looks });
    // The id stands on the group and not on the path, so title and outline can be replaced
    // together.
    return shape('g', { id: `bld_${id}` }, title(name ? `${id} — ${name}` : id) + outline);
  });
  return layer('HOUSES', all);
}

/**
 * A plant without a colour number, or with one beyond the palette, gets the first bloom.
 */
const bloomOf = ({ ci = 0 }: Plant): string => PAL.bloom[ci] ?? PAL.bloom[0]!;

/**
 * Centre and radius arrive in metres. Discs are painted in the order they are joined, so bloom and
 * trunk have to follow the leaves.
 */
const DRAWN: Record<Plant['t'], (at: MapPoint, r: number, plant: Plant) => string> = {
  shrub: (at, r) => disc(at, r, PAL.shrub),
  bg: (at, r, plant) => disc(at, r, PAL.bgLeaf) + disc(at, 0.7 * r, bloomOf(plant), { opacity: 0.85 }),
  tree: (at, r) => disc(at, r, PAL.tree),
  palm: (at, r) => disc(at, r, PAL.palm, { opacity: 0.85 }) + disc(at, 0.12 * r, PAL.trunk),
};

/**
 * The order here is the stacking order: shrubs lie lowest and palms on top.
 */
const PLANTS: [layer: string, type: Plant['t'], kind: string][] = [
  ['SHRUBS', 'shrub', 'shrub'],
  ['BOUGAINVILLEA', 'bg', 'bougainvillea'],
  ['TREES', 'tree', 'tree'],
  ['PALMS', 'palm', 'palm'],
];

export function plants(sheet: Sheet, items: Items): string[] {
  // Looked up once for the sheet, then split by type below.
  const seen = sheet.detail ? plantsIn(sheet.V) : [];
  return PLANTS.map(([name, type, kind]) => {
    const own = seen.filter(({ t }) => t === type);
    for (const plant of own)
      items[plant.id] = {
        kind,
        bb: boxAt(sheet, plant.bb),
        ...(type === 'bg' && { colour: bloomOf(plant) }),
      };
    // The radius is in map units like the position, so it needs the same scale: at 44.13 m to a
    // unit, 0.1 becomes about 4.4 m.
    const draw = (plant: Plant): string => DRAWN[type](at(sheet, [plant.x, plant.y]), plant.r * MCM, plant);
    return layer(
      name,
      own.map(plant => shape('g', { id: plant.id }, draw(plant))),
    );
  });
}

// ---- markers ----

interface Marker {
  id: string;
  name: string;
  sign: string;
  /**
   * In map units; `markers` turns it into metres and back into degrees.
   */
  at: MapPoint;
  /**
   * Further fields for the index. They are spread last, so they would replace a standard field of
   * the same name.
   */
  more?: object;
}

function markers(sheet: Sheet, items: Items, name: string, kind: string, all: readonly Marker[]): string {
  const { detail, V } = sheet;
  // Disc radius, rim and letter size in metres. A wide sheet needs them about forty times larger
  // to stay readable.
  const [r, rim, size] = detail ? [3, 0.4, 3.4] : [120, 15, 130];
  // A point is tested as a box without size. A marker whose centre lies outside is dropped, even
  // if its disc would reach in.
  const seen = all.filter(({ at: [x, y] }) => bbOver([x, y, x, y], V));
  return layer(
    name,
    seen.map(marker => {
      const [x, y] = at(sheet, marker.at);
      const [lat, lng] = xyLL(marker.at);
      // The box is that of the disc, already in metres, so it does not go through `boxAt`. Six
      // decimals of a degree are about 0.1 m.
      items[marker.id] = {
        kind,
        bb: [x - r, y - r, x + r, y + r],
        name: marker.name,
        at_m: [x, y],
        lat: Number(lat.toFixed(6)),
        lng: Number(lng.toFixed(6)),
        ...marker.more,
      };
      const ring = disc([x, y], r, '#ffffff', { stroke: '#173a63', 'stroke-width': rim });
      // Text stands on its baseline, so it is moved down by about a third of its size to look
      // centred: 3.4 gives 1.19 m.
      const sign = words([x, y + 0.35 * size], size, marker.sign);
      return shape('g', { id: marker.id }, title(marker.name) + ring + sign);
    }),
  );
}

/**
 * Shown with or without `detail`. The prefixes `jetty_`, `her_` and `place_` are what the template
 * counts as places, so a new prefix has to be added there too.
 */
export const landmarks = (sheet: Sheet, items: Items): string[] => [
  markers(
    sheet,
    items,
    'JETTIES',
    'jetty',
    jetties().map(({ id, name, lat, lng }) => ({
      id: `jetty_${safe(id)}`,
      name,
      sign: '⚓',
      at: llXY(lat, lng),
    })),
  ),
  markers(
    sheet,
    items,
    'HERITAGE',
    'heritage',
    HERITAGE.map(site => ({ id: `her_${safe(site.n)}`, name: site.n, sign: '🏛', at: herXY(site) })),
  ),
  markers(
    sheet,
    items,
    'PLACES',
    'place',
    plAll().map(place => ({
      id: `place_${safe(plKey(place))}`,
      name: place.name,
      sign: PL_EMO[place.cat] ?? '📍',
      at: llXY(place.lat, place.lng),
      more: { cat: place.cat },
    })),
  ),
];

// ---- what helps to read it ----

export function labels(sheet: Sheet): string {
  const { detail, V } = sheet;
  // The numbers and names of places are only legible on a detailed sheet.
  const numbered = detail ? MC.pl.filter(({ x, y }) => bbOver([x, y, x, y], V)) : [];
  return layer(
    'LABELS_reference',
    [
      ...numbered.map(({ p, nm, col, x, y }) => {
        const [mx, my] = at(sheet, [x, y]);
        const ring = disc([mx, my], 1.6, '#ffffff', { stroke: col, 'stroke-width': 0.3 });
        // The number sits within the disc, the name 3.6 m below its centre.
        return ring + words([mx, my + 0.6], 1.6, String(p.no)) + words([mx, my + 3.6], 1.6, nm);
      }),
      ...lanesIn(sheet)
        .filter(({ k }) => k !== JETTY)
        .map(({ id, pts }) => words(at(sheet, pts[pts.length >> 1]!), 1.4, id)),
    ],
    { opacity: 0.9 },
  );
}

/**
 * `blank` goes between number and unit: none in a layer id, a space in visible text. 1000 gives
 * "1km" or "1 km".
 */
const metresText = (metres: number, blank: string): string =>
  metres < 1000 ? `${metres}${blank}m` : `${metres / 1000}${blank}km`;

export function grid({ W, H, grid: step }: Sheet): string {
  // One line more than whole steps fit, for the one at 0: a length of 1324 with step 10 gives 133
  // lines, the last at 1320. Each tenth is four times as thick, 0.2 m against 0.05 m.
  const lines = (length: number, d: (n: number) => string): string[] =>
    Array.from({ length: Math.floor(length / step) + 1 }, (_, i) =>
      shape('path', { d: d(i * step), stroke: '#000000', 'stroke-width': step * (i % 10 ? 0.005 : 0.02) }),
    );
  const all = [...lines(W, x => `M${x} 0V${H}`), ...lines(H, y => `M0 ${y}H${W}`)];
  return layer(`GRID_${metresText(step, '')}`, all, { opacity: 0.18 });
}

const RED = '#c1272d';

/** Where the three registration marks stand. */
export const registration = ({ W, H, grid: edge }: Sheet): Record<string, MapPoint> => ({
  reg_A: [edge, edge],
  reg_B: [W - edge, edge],
  reg_C: [edge, H - edge],
});

export function marks(sheet: Sheet): string {
  // The marks are sized by the grid and not by the sheet: `u` is 1 m for a grid of 10 and 100 m
  // for one of 1000.
  const u = sheet.grid / 10;
  const crosses = Object.entries(registration(sheet)).map(([id, [x, y]]) => {
    // The arms reach 4 `u` from the centre, past the circle of 2.5 `u`, so the exact point can be
    // read.
    const cross = `M${x - 4 * u} ${y}H${x + 4 * u}M${x} ${y - 4 * u}V${y + 4 * u}`;
    const looks = { fill: 'none', stroke: RED, 'stroke-width': 0.3 * u };
    return shape('g', { id }, disc([x, y], 2.5 * u, 'none', looks) + shape('path', { d: cross, ...looks }));
  });
  const [x, y] = [20 * u, sheet.H - 10 * u];
  // Five pieces of 10 `u`, each as long as one grid step. The whole bar is thus 5 steps, as its
  // label says: 50 m for a grid of 10.
  const bar = [0, 1, 2, 3, 4].map(i =>
    shape('rect', {
      x: x + 10 * u * i,
      y,
      width: 10 * u,
      height: 2 * u,
      fill: i % 2 ? '#ffffff' : '#000000',
      stroke: '#000000',
      'stroke-width': 0.2 * u,
    }),
  );
  // The arrow starts at its tip, 8 `u` above this point, and its base is 6 `u` wide.
  const [nx, ny] = [sheet.W - 10 * u, sheet.H - 12 * u];
  return layer('REG', [
    ...crosses,
    ...bar,
    words([x, y - u], 3 * u, '0'),
    words([x + 50 * u, y - u], 3 * u, metresText(5 * sheet.grid, ' ')),
    shape('path', { d: `M${nx} ${ny - 8 * u}l${3 * u} ${8 * u}h${-6 * u}z`, fill: '#000000' }),
    words([nx, ny + 5 * u], 5 * u, 'N'),
  ]);
}
