/*
 * Paints the houses of a tile in layers: first the shadows, then roofs and details of the surveyed
 * houses, then the same for the made ones. The zoom, t.css, decides how much is shown: shadows
 * from 6, details from 20, inner roof lines from 40. Roofs are grouped by a text that joins roof
 * and outline colour, which paintRoofs takes apart again. The larger steps are generators, so the
 * work on a tile can pause between them.
 */
import { COLORS, SM_COLORS } from '../../places/catalogue/tables';
import { mcHash } from '../../shell/hash';
import { footprintOf, hasGarden, lookFor } from '../../town/houses/looks';
import type { BuildingLook } from '../../town/types';
import { MCU, scaled } from '../geometry';
import { mcTint, type Palette } from '../looks/palettes';
import { inBatches, inGroups, pixel, tPoly } from '../tiles/tile';
import type { CanvasHouse, Outline, TileContext } from '../types';
import { mcPlant } from './plants';

/** Where nothing else gives a colour. */
const OTHER_PLACE = '#9e5a26';
const OTHER_HOUSE = '#c79a00';

const lookOf = (house: CanvasHouse): BuildingLook | undefined => (house.b ? lookFor(house.b.id) : undefined);

/** Whether something of the catalogue or a name is known to be in a house. */
export const mcListed = ({ place, b }: CanvasHouse): boolean =>
  place?.approx === false || !!b?.item || (!!b && !!lookFor(b.id)?.name);

/** The colour of what is in a house. */
function accentOf({ place, b }: CanvasHouse): string {
  // A place goes before the building's catalogue item, but not while its position is only
  // approximate.
  if (place && !place.approx) return SM_COLORS[place.industry] ?? OTHER_PLACE;
  return b?.item ? (COLORS[b.item.cat] ?? OTHER_PLACE) : OTHER_HOUSE;
}

/** Roof colour and, for a listed house, the colour of its outline. */
function coloursOf(house: CanvasHouse, pal: Palette): string {
  const accent = mcListed(house) ? accentOf(house) : '';
  const plain = house.k === 2 ? pal.house2 : pal.house;
  // The look's own roof colour wins, then a tint of the accent, then the plain colour for the kind
  // of house.
  const roof = lookOf(house)?.roof || (accent ? mcTint(accent, pal.lit ? 0.2 : 0.86) : plain);
  // This text is both the group's key and its colours. The blank parts them, so a roof colour must
  // hold none; without an accent the second part is empty and the plain edge is used.
  return `${roof} ${accent}`;
}

const edgeWidth = (t: TileContext): number => Math.max(0.6, 0.7 * pixel(t));

/** Square screen pixels that a house covers. */
const covers = (t: TileContext, house: CanvasHouse): number => house.area * t.css * t.css;

/** Houses with their shadows; made ones may overlap surveyed ones and lie on top. */
export function* paintHouses(t: TileContext, houses: CanvasHouse[], pal: Palette): Generator<void, void> {
  if (t.css >= 6 && pal.shadow) yield* paintShadows(t, houses, pal.shadow);
  for (const made of [false, true]) {
    const some = houses.filter(house => !!house.gen === made);
    yield* paintRoofs(t, some, pal);
    if (t.css >= 20) yield* paintDetails(t, some, pal);
  }
}

/** What roofs and yards hold. */
function* paintDetails(t: TileContext, houses: CanvasHouse[], pal: Palette): Generator<void, void> {
  if (t.css >= 40) yield* paintInnerLines(t, houses, pal);
  yield* paintYards(t, houses, pal);
  for (const house of houses) {
    const look = lookOf(house);
    if (look?.makuti) paintThatch(t, house);
    if (look?.pool) paintPool(t, house, pal);
    if (look?.terrace) paintTerrace(t, house, look.wall || '#ffffff');
  }
}

function* paintShadows(t: TileContext, houses: CanvasHouse[], colour: string): Generator<void, void> {
  const [east, south] = [0.7 * MCU, 0.84 * MCU];
  // Moving the origin west and north makes the same outlines land 0.7 m farther east and 0.84 m
  // farther south. It is a copy, so the roofs keep their place.
  const shifted: TileContext = { ...t, ox: t.ox - east, oy: t.oy - south };
  yield* inBatches(
    t,
    houses,
    house => tPoly(shifted, house.pts),
    () => {
      t.g.fillStyle = colour;
      t.g.fill();
    },
  );
}

function* paintRoofs(t: TileContext, houses: CanvasHouse[], pal: Palette): Generator<void, void> {
  const plain = edgeWidth(t);
  // The outline of a listed house is 20 cm wide on the ground, but at least 1.4 times the plain
  // one, so that it still stands out from far away.
  const marked = Math.max(1.4 * plain, 0.2 * MCU * t.s);
  t.g.lineJoin = 'miter';
  yield* inGroups(
    t,
    houses,
    house => coloursOf(house, pal),
    house => tPoly(t, house.pts),
    colours => {
      const [roof, accent] = colours.split(' ');
      t.g.fillStyle = roof!;
      t.g.fill();
      t.g.strokeStyle = accent || pal.edge;
      t.g.lineWidth = accent ? marked : plain;
      t.g.stroke();
    },
  );
}

/** The roof's rim, inside the outline. */
const innerLine = (house: CanvasHouse): Outline =>
  scaled(house.pts, house.c, 1 - Math.min(0.12, (0.45 * MCU) / Math.sqrt(house.area)));

function* paintInnerLines(t: TileContext, houses: CanvasHouse[], pal: Palette): Generator<void, void> {
  yield* inBatches(
    t,
    houses,
    house => tPoly(t, innerLine(house)),
    () => {
      t.g.strokeStyle = pal.lit ? 'rgba(255,255,255,.08)' : 'rgba(120,95,60,.22)';
      t.g.lineWidth = Math.max(0.6, 0.12 * MCU * t.s);
      t.g.stroke();
    },
  );
}

/** A courtyard is planted where the look says so, and else in large houses. */
const hasYard = (t: TileContext, house: CanvasHouse): boolean =>
  hasGarden(lookOf(house) ?? {}, footprintOf(house)) && covers(t, house) > 300;

/**
 * A yard is the outline shrunk to 40 percent around the house's centre. It needs more than 300
 * square screen pixels, and its tree more than 1600: a house of 0.2 square units at a t.css of 40
 * covers 320, so it gets a yard without a tree.
 */
function* paintYards(t: TileContext, houses: CanvasHouse[], pal: Palette): Generator<void, void> {
  const yards = houses.filter(house => hasYard(t, house));
  yield* inBatches(
    t,
    yards,
    house => tPoly(t, scaled(house.pts, house.c, 0.4)),
    () => {
      t.g.fillStyle = pal.court;
      t.g.fill();
      t.g.strokeStyle = pal.tree;
      t.g.lineWidth = edgeWidth(t);
      t.g.stroke();
    },
  );
  for (const house of yards) {
    if (covers(t, house) <= 1600) continue;
    const [x, y] = house.c;
    const r = Math.sqrt(house.area) * 0.1;
    // Seeding with the house id gives the tree the same seed in each tile that the house reaches
    // into.
    mcPlant(t, { id: '', t: 'tree', x, y, r, seed: mcHash(house.id), bb: house.bb }, pal);
  }
  yield;
}

/** Palm thatch: lines rising to the north-east, 60 cm apart. */
function paintThatch(t: TileContext, house: CanvasHouse): void {
  const { g } = t;
  // Only restore takes the clip away again; without the pair, all later painting would stay inside
  // this roof.
  g.save();
  g.beginPath();
  tPoly(t, t.css >= 40 ? innerLine(house) : house.pts);
  g.clip();
  const [left, top, right, bottom] = house.bb.map((n, i) => (n - (i % 2 ? t.oy : t.ox)) * t.s) as [
    number,
    number,
    number,
    number,
  ];
  const high = bottom - top;
  g.beginPath();
  // The lines rise at 45 degrees, so they start as far left of the box as it is high, to fill its
  // upper left corner too. A step of 60 cm times the root of 2 along the bottom leaves 60 cm
  // measured square to the lines.
  for (let x = left - high; x < right; x += 0.6 * MCU * t.s * Math.SQRT2) {
    g.moveTo(x, bottom);
    g.lineTo(x + high, top);
  }
  g.strokeStyle = 'rgba(138,106,58,.55)';
  g.lineWidth = 0.18 * MCU * t.s;
  g.stroke();
  g.restore();
}

/**
 * The pool is sized by the side of a square as large as the house: 0.32 of it wide and 0.192 high.
 * With an area of 0.25 the side is 0.5, so the pool measures 0.16 by 0.096 map units.
 */
function paintPool(t: TileContext, house: CanvasHouse, pal: Palette): void {
  const m = Math.sqrt(house.area) * 0.16 * t.s;
  const [x, y] = [(house.c[0] - t.ox) * t.s, (house.c[1] - t.oy) * t.s];
  t.g.fillStyle = pal.pool;
  t.g.fillRect(x - m, y - 0.6 * m, 2 * m, 1.2 * m);
  t.g.strokeStyle = '#ffffff';
  t.g.lineWidth = edgeWidth(t);
  t.g.strokeRect(x - m, y - 0.6 * m, 2 * m, 1.2 * m);
}

function paintTerrace(t: TileContext, house: CanvasHouse, colour: string): void {
  const px = pixel(t);
  t.g.beginPath();
  tPoly(t, scaled(house.pts, house.c, 0.92));
  t.g.setLineDash([3 * px, 2 * px]);
  t.g.strokeStyle = colour;
  t.g.lineWidth = 1.2 * px;
  t.g.stroke();
  // Dashes stay set on the context and would break up the outlines stroked after this one.
  t.g.setLineDash([]);
}
