/*
 * Turns places, listings, houses and lanes into Label records for one view; finding room and
 * drawing happen in labels.ts. labelView settles the rectangle, scale and palette, then each maker
 * filters by the width of the view and by position before it builds a badge, words or both. Those
 * carry offsets in screen pixels from a map point, and badgeBox and wordsBox make them into the
 * boxes that are tested for room. The order of a returned list counts: earlier labels take room
 * first, after those that are selected or already on screen.
 */
import { DB } from '../../places/catalogue/db';
import { providerOf } from '../../places/catalogue/providers';
import { COLORS, EMO, SM_COLORS, SM_EMO } from '../../places/catalogue/tables';
import type { CatalogueItem } from '../../places/types';
import { smState } from '../../places/village/printed-state';
import { provider } from '../../shell/hooks';
import { S } from '../../shell/state';
import { lookFor } from '../../town/houses/looks';
import { JETTY } from '../../town/state';
import { bbOver } from '../geometry';
import { gQuery } from '../grid';
import { mcPal } from '../looks/looks';
import type { Palette } from '../looks/palettes';
import { MC } from '../mc';
import { importance } from '../pins/pin-rules';
import type { Box, CanvasHouse, CanvasLane, MapHit, MapPoint, PlaceLabel } from '../types';
import { clamp, metres } from '../units';
import { vb, vis } from '../view';
import { type TextLook, textSize } from './sprites';

/** The four kinds of labels: places, listings, house numbers, lane names. */

/** A disc with an emoji; its middle lies `dy` screen pixels under the label's point. */
interface Badge {
  colour: string;
  emoji: string;
  size: number;
  selected: boolean;
  dy: number;
}

interface Words {
  text: string;
  look: TextLook;
  dy: number;
  /** It runs along a lane. */
  turn?: number;
}

/**
 * The id must stay the same from view to view, because MC.fade remembers under it how far a label
 * has faded in.
 */
export interface Label {
  id: string;
  at: Readonly<MapPoint>;
  badge?: Badge;
  words?: Words;
  hit: MapHit;
  alpha: number;
  /** A badge that stands for a listing keeps its place, the more important one first. */
  weight?: number;
}

/** What labels are made for: the stretch of the map, pixels per map unit, and the width of the view in metres. */
interface LabelView {
  rect: Box;
  k: number;
  metres: number;
  pal: Palette;
}

/** The view with a share of its size added on every side. */
export function labelView(share: number): LabelView {
  const [x, y, w, h, k] = vis(vb);
  const rect: Box = [x - w * share, y - h * share, x + w * (1 + share), y + h * (1 + share)];
  return { rect, k, metres: metres(vb[2]), pal: mcPal() };
}

/** Which labels the chosen interest lets through. */
export const v348Want = provider((_place: PlaceLabel, _metres: number): boolean => true);
export const v348ItemOk = provider((_item: CatalogueItem): boolean => true);

/**
 * The margin is given in screen pixels and divided by the scale: 120 px at 20 pixels per unit let
 * in points up to 6 units outside.
 */
const inside = ({ rect }: LabelView, [x, y]: Readonly<MapPoint>, px: number, k: number): boolean =>
  x > rect[0] - px / k && x < rect[2] + px / k && y > rect[1] - px / k && y < rect[3] + px / k;

/**
 * The ellipsis counts towards the limit, so the result is never longer than `most`.
 */
const cut = (text: string, most: number): string =>
  text.length > most ? `${text.slice(0, most - 1).trimEnd()}…` : text;

/**
 * A view 199 m wide gives 20 px. The fifth root makes badges grow slowly: they stay at 18 from
 * about 337 m outwards and reach 30 near 26 m.
 */
const baseSize = (metres: number): number => Math.round(clamp(20 * (199 / metres) ** 0.2, 18, 30));

/** Letters grow with their house, in whole steps: each size costs the browser some work once. */
const letters = (least: number, size: number, most: number): number =>
  Math.max(least, Math.min(most, 2 * Math.round(size / 2)));

/** Colour and emoji of every badge that there can be. */
export const badgeKinds = (): [colour: string, emoji: string][] => [
  ...Object.entries(SM_COLORS).map(([industry, colour]): [string, string] => [colour, SM_EMO[industry]!]),
  ...Object.entries(EMO).map(([cat, emoji]): [string, string] => [COLORS[cat]!, emoji]),
];

/** The words under a badge. */
function under({ dy, size }: Badge, text: string, look: TextLook): Words {
  // Words are placed by their middle: a badge of 20 px at dy 0 with letters of 12 px puts them at
  // 10 + 8.4 + 1 = 19.4.
  return { text, look, dy: dy + size / 2 + look.size * 0.7 + 1 };
}

/** The room that a badge takes, in screen pixels around the label's point. */
export const badgeBox = ({ size, dy }: Badge): Box => [-size / 2, dy - size / 2, size / 2, dy + size / 2];

/** The room that words take; along a lane they only need some in their middle. */
export function wordsBox({ text, look, dy, turn }: Words): Box {
  if (turn !== undefined) return [-12, -12, 12, 12];
  const [w, h] = textSize(text, look);
  return [-w / 2, dy - h / 2, w / 2, dy + h / 2];
}

// ---- printed-map places ----

const PLACE_M = { emphasised: 1700, other: 1000 };

export function placeLabels(view: LabelView): Label[] {
  const wanted = (label: PlaceLabel): boolean => {
    const { p, em, dupe, x, y } = label;
    if (!inside(view, [x, y], 120, view.k)) return false;
    // The selected place passes whatever the filter, the interest or the zoom, as long as its
    // point is near the view.
    if (p.id === smState.sel) return true;
    if (dupe || (smState.filter !== 'all' && p.industry !== smState.filter)) return false;
    return view.metres <= (em ? PLACE_M.emphasised : PLACE_M.other) && v348Want(label, view.metres);
  };
  // The sort is stable: behind the selected place the order from mcLabelData remains, emphasised
  // places first, then by number. It works on the filtered copy, so MC.pl keeps its order.
  return MC.pl
    .filter(wanted)
    .sort((a, b) => Number(b.p.id === smState.sel) - Number(a.p.id === smState.sel))
    .map(label => placeLabel(label, view));
}

function placeLabel(label: PlaceLabel, { k, metres, pal }: LabelView): Label {
  const { p, h, it, ap, em, col, emo, nm, x, y } = label;
  const selected = p.id === smState.sel;
  // The root of the area stands for the side of the house in screen pixels. Without a house it is
  // 0, and the base size and the least letter size apply.
  const house = h ? Math.sqrt(h.area) * k : 0;
  // A house 240 px wide gets a badge of 0.3 × 240 = 72 px, raised by 25.2 px because it is over
  // 140, and letters of 20 px (20.4, rounded to an even number).
  const size = Math.max(baseSize(metres) + (selected ? 6 : 0), Math.min(110, 0.3 * house));
  const badge: Badge = { colour: col, emoji: emo, size, selected, dy: house > 140 ? -0.35 * size : 0 };
  const name = (ap ? '≈ ' : '') + (metres > 400 ? cut(nm, 18) : nm);
  const words = under(badge, name, {
    size: letters(selected ? 14 : em ? 13 : 12, 0.085 * house, 34),
    fill: ap && !selected ? pal.num : pal.ink,
    halo: pal.halo,
    weight: em || selected ? 800 : 700,
    serif: pal.serif,
  });
  // The prefixes pu, iu, hn and ln keep the four kinds apart in MC.fade, where equal ids would
  // share one opacity. The infinite weight puts the selected place first in listingBadges even
  // when it has no listing; other places without one have no weight and are left out there.
  return {
    id: `pu${p.id}`,
    at: [x, y],
    badge,
    // Who plays "find the place" has to know it.
    words: S.findIt ? undefined : words,
    hit: { sm: p.id },
    alpha: ap && !selected ? 0.8 : 1,
    weight: selected ? Number.POSITIVE_INFINITY : it && importance(it),
  };
}

// ---- listings ----

const ITEM_W = 12;
const ITEM_M = 600;

/**
 * The slug goes before the name; a listing without a shop has no key and is never grouped.
 */
const businessOf = ({ shop }: CatalogueItem): string | undefined => shop?.slug ?? shop?.name;
const isGoods = ({ cat }: CatalogueItem): boolean => cat === 'food' || cat === 'shop';

export function itemLabels(view: LabelView): Label[] {
  // The smaller limit decides: 12 × 44.13 is about 530 m.
  if (view.metres > ITEM_M || view.metres > ITEM_W * 44.13) return [];
  const wanted = DB.items.filter(
    item =>
      item.x !== undefined &&
      inside(view, [item.x, item.y!], 60, view.k) &&
      (S.mapCat === 'all' || item.cat === S.mapCat) &&
      !MC.placeItems.has(item.id) &&
      v348ItemOk(item),
  );
  // Offers are counted over all listings, not just those in view, so the number on a badge does
  // not change as the map moves. Food and shop goods do not add to it.
  const offers = new Map<string, number>();
  for (const item of DB.items) {
    const key = isGoods(item) ? undefined : businessOf(item);
    if (key) offers.set(key, (offers.get(key) ?? 0) + 1);
  }
  const named = new Set<string>();
  // Sorting comes before grouping: the most important wanted listing of a business gives the
  // shared badge its place and emoji, and the later ones are dropped. With three offers it reads
  // "name · 3".
  return wanted
    .sort((a, b) => importance(b) - importance(a))
    .flatMap((item): Label[] => {
      const key = businessOf(item);
      const many = (key && offers.get(key)) || 0;
      if (!key || many < 2) return [itemLabel(item, item.name, view)];
      if (named.has(key)) return [];
      named.add(key);
      const label = itemLabel(item, `${item.shop!.name} · ${many}`, view);
      // A tap opens the business where providerOf knows the key, otherwise the listing that lent
      // the badge its place.
      return [providerOf(key) ? { ...label, hit: { shop: key } } : label];
    });
}

function itemLabel(item: CatalogueItem, name: string, { metres, pal }: LabelView): Label {
  const badge: Badge = {
    colour: COLORS[item.cat] ?? '#333',
    emoji: EMO[item.cat] ?? '📍',
    size: baseSize(metres),
    selected: false,
    dy: 0,
  };
  const look = { size: 12, fill: pal.ink, halo: pal.halo, weight: 700, serif: pal.serif };
  const words = under(badge, cut(name, 22), look);
  return {
    id: `iu${item.id}`,
    at: [item.x!, item.y!],
    badge,
    words,
    hit: { item: item.id },
    alpha: 1,
    weight: importance(item),
  };
}

/** The badges in a view that stand for listings, the most important first. */
export const listingBadges = (view: LabelView): Label[] =>
  [...placeLabels(view), ...itemLabels(view)]
    .filter(({ weight }) => weight !== undefined)
    .sort((a, b) => b.weight! - a.weight!);

// ---- house numbers ----

const NUMBER_M = 160;
const UNLISTED = { metres: 120, px: 22 };

export function houseNumbers(view: LabelView): Label[] {
  if (view.metres > NUMBER_M) return [];
  const houses: CanvasHouse[] = [];
  const [x0, y0, x1, y1] = view.rect;
  gQuery(MC.BG, x0 - 0.2, y0 - 0.2, x1 + 0.2, y1 + 0.2, house => {
    if (house.gen || house.place) return;
    // A house that is not listed gets its number only in views up to 120 m, and when its side is
    // at least 22 px on screen.
    const large = view.metres <= UNLISTED.metres && Math.sqrt(house.area) * view.k >= UNLISTED.px;
    if (house.listed || large) houses.push(house);
  });
  // Sorted by id as text, the same houses come first for room whatever order the grid yields them
  // in.
  return houses.sort((a, b) => (a.id < b.id ? -1 : 1)).map(house => houseNumber(house, view));
}

function houseNumber({ id, listed, area, c }: CanvasHouse, { k, pal }: LabelView): Label {
  const look = {
    size: letters(listed ? 11 : 10, 0.16 * Math.sqrt(area) * k, 36),
    fill: listed ? pal.numL : pal.num,
    halo: pal.house,
    weight: listed ? 800 : 700,
  };
  const words: Words = { text: id, look, dy: 0 };
  return { id: `hn${id}`, at: c, words, hit: { bld: id }, alpha: 1 };
}

// ---- lane names ----

const LANE_M = 75;
const LANE_PX = 70;

export function laneNames(view: LabelView): Label[] {
  if (view.metres > LANE_M) return [];
  return MC.L.filter(({ k, bb }) => k !== JETTY && bbOver(bb, view.rect)).flatMap(lane =>
    laneName(lane, view),
  );
}

function laneName({ id, pts }: CanvasLane, view: LabelView): Label[] {
  // The name goes to the middle of the longest straight piece. A lane with a single point keeps
  // length 0 and gets no name.
  let [longest, at, turn] = [0, pts[0]!, 0];
  for (let i = 1; i < pts.length; i++) {
    const [[ax, ay], [bx, by]] = [pts[i - 1]!, pts[i]!];
    const length = Math.hypot(bx - ax, by - ay);
    if (length <= longest) continue;
    [longest, at, turn] = [length, [(ax + bx) / 2, (ay + by) / 2], Math.atan2(by - ay, bx - ax)];
  }
  // A piece of 2 units is 60 px long at scale 30, too short for a name; at scale 40 it is 80 px
  // and gets one.
  if (longest * view.k < LANE_PX || !inside(view, at, 0, view.k)) return [];
  // Half a turn keeps the letters from standing on their heads: 135° becomes -45°.
  if (Math.abs(turn) > Math.PI / 2) turn -= Math.sign(turn) * Math.PI;
  const look = { size: 10, fill: view.pal.num, halo: view.pal.lane, weight: 700 };
  // A level lane has turn 0, which wordsBox still takes for a lane name because it tests for
  // undefined.
  const words: Words = { text: lookFor(id)?.name ?? id, look, dy: 0, turn };
  return [{ id: `ln${id}`, at, words, hit: { st: id }, alpha: 1 }];
}
