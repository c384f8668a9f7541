import type { CatalogueItem } from '../../places/types';
import { provider } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { k29T } from '../../shell/text/words';
import type { Word } from '../../words';
import { boxOf } from '../geometry';
import { mcMeasure } from '../labels/measure';
import { type Room, take } from '../labels/room';
import type { Drawing } from '../pins/overlay';
import type { MapPoint } from '../types';
import { clamp, llXY } from '../units';
import { V8_RWY } from './overview-ways';

/** The names on the overview. Where two meet, the more important one stays. */

export interface OverviewLabel {
  id: string;
  at: Readonly<MapPoint>;
  /** What is drawn at its point, and its words. */
  mark?: Drawing;
  name?: Drawing;
  /** What a tap on it opens: a kind of `OVERLAY_ACTIONS`, a colon, and which one. */
  act?: string;
  /** The lower one comes first. */
  rank: number;
  /** Stands only together with this other label. */
  under?: string;
  /** Where else it may go when its place is taken: so many pixels away. */
  orAt?: MapPoint;
}

const SERIF = 'Georgia, "Times New Roman", serif';
const SANS = 'system-ui';

/** How the names are written: typeface, and the space between letters as a share of their size. */
const WRITTEN = {
  town: { font: SERIF, spacing: 0 },
  sub: { font: SANS, spacing: 0 },
  island: { font: SANS, spacing: 0.2 },
  water: { font: SANS, spacing: 0.4 },
  credit: { font: SANS, spacing: 0 },
};

/** A name with a halo, its foot at `y`. */
export function haloText(text: string, y: number, size: number, look: keyof typeof WRITTEN): Drawing {
  const { font, spacing } = WRITTEN[look];
  const half = (mcMeasure(text, `800 ${size}px ${font}`) + text.length * spacing * size) / 2 + 2;
  return {
    art: html`<text class="ov-${look}" y="${y}" font-size="${size.toFixed(1)}">${text}</text>`,
    box: [-half, y - 0.82 * size, half, y + 0.3 * size],
  };
}

const PILL_H = 18;

/** How wide a pill with that text is. */
const pillWidth = (text: string): number => mcMeasure(text, `700 11px ${SANS}`) + 18;

/** A text on a coloured ground, its middle at x, y. */
export function v8Pill(text: string, x: number, y: number, fill: string, ink = '#fff'): Drawing {
  const [half, top] = [pillWidth(text) / 2, y - PILL_H / 2];
  return {
    art: html`<rect class="ov-pill" x="${(x - half).toFixed(2)}" y="${top}" width="${(2 * half).toFixed(2)}" height="${PILL_H}" rx="9" fill="${fill}"/><text class="ov-pill-t" x="${x}" y="${y + 4}" fill="${ink}">${text}</text>`,
    box: [x - half, top, x + half, top + PILL_H],
  };
}

interface Town {
  name: string;
  lat: number;
  lng: number;
  sub: Word;
  major: boolean;
  /** Its area profile. */
  id: string;
}

/** The places that the overview map names. */
export const V8_TOWNS: readonly Town[] = (
  [
    ['Zandrel Old Town', -2.2668, 40.899, 'UNESCO World Heritage', true, 'zandrel'],
    ['Shela', -2.2893, 40.911, 'Village & beach', true, 'shela'],
    ['Manda', -2.26, 40.933, 'Island', false, 'manda'],
    ['Ras Kitau', -2.2862, 40.9285, 'Beach', false, 'raskitau'],
    ['Takwa Ruins', -2.264, 40.965, 'National monument', false, 'takwa'],
    ['Matondoni', -2.2686, 40.8388, 'Dhow builders', false, 'matondoni'],
    ['Kipungani', -2.3078, 40.8178, 'Village', false, 'kipungani'],
    ['Mokowe', -2.2355, 40.8575, 'Mainland jetty', false, 'mokowe'],
    ['Langoni', -2.2752, 40.9022, 'Old Town · south', false, 'langoni'],
  ] satisfies [string, number, number, Word, boolean, string][]
).map(([name, lat, lng, sub, major, id]) => ({ name, lat, lng, sub, major, id }));

/** Whether what stands there names a whole village, and not a place at which somebody can be. */
export const namesVillage = (at: Readonly<MapPoint>): boolean =>
  V8_TOWNS.some(({ lat, lng }) => String(llXY(lat, lng)) === String(at));

/** From under a large name to above it. */
const ABOVE: MapPoint = [0, -44];

/** The same for a line of small letters. */
const OVER: MapPoint = [0, -33];

/** The listings that have come since the person last looked. */
export const newListings = provider((): readonly CatalogueItem[] => []);

/** So far from its middle a listing belongs to a town, map units. */
const AROUND = 30;

const newIn = ([tx, ty]: Readonly<MapPoint>, news: readonly CatalogueItem[]): number =>
  news.filter(({ x, y }) => x !== undefined && Math.hypot(x - tx, y! - ty) <= AROUND).length;

/** Below the name of a town; over it where that place is taken. */
function newsLine(taken: boolean, count: number): Pick<OverviewLabel, 'name' | 'orAt'> {
  const name = haloText(`${k29T('{1} new [listing|listings]', count)} ›`, 14, 10.5, 'sub');
  return taken ? { name: moved(name, OVER) } : { name, orAt: OVER };
}

function townLabels(
  { name, lat, lng, sub, major, id }: Town,
  news: readonly CatalogueItem[],
): OverviewLabel[] {
  const [at, act] = [llXY(lat, lng), `profile:${id}`];
  const unesco = sub.includes('UNESCO');
  const fresh = newIn(at, news);
  const line = unesco
    ? v8Pill(`🏛 ${k29T(sub)}`, 0, 17, '#c8962e', '#2b2106')
    : haloText(k29T(sub), 14, 10.5, 'sub');
  return [
    { id, at, act, rank: major ? 0 : 2, name: haloText(name, 0, major ? 19 : 13, 'town') },
    {
      id: unesco ? 'unesco' : `${id} line`,
      at,
      act: unesco ? 'heritage:Zandrel Town' : act,
      rank: unesco ? 4 : 5,
      under: id,
      name: line,
      orAt: unesco ? ABOVE : undefined,
    },
    ...(fresh ? [{ id: `${id} new`, at, act: 'new:', rank: 4, under: id, ...newsLine(unesco, fresh) }] : []),
  ];
}

/** The names of towns and villages, one after the other. */
export function v8Towns(): (() => OverviewLabel[])[] {
  const news = newListings();
  return V8_TOWNS.map(town => () => townLabels(town, news));
}

export const airportLabel = (): OverviewLabel => ({
  id: 'airport',
  at: V8_RWY[1],
  act: 'profile:airport',
  rank: 3,
  name: v8Pill(k29T('✈ Manda Airport · ZDR'), 40, 22, '#173a63'),
  // Further from the name of its island.
  orAt: [-48, 0],
});

/** Names of islands and waters: size in map units; they grow with the map within limits. */
const ISLANDS: [text: string, x: number, y: number, size: number, look: 'island' | 'water'][] = [
  ['ZANDREL', 790, 985, 20, 'island'],
  ['PATE', 1240, 470, 20, 'island'],
  ['KIWAYU', 1868, 190, 16, 'island'],
  ['DODORI RESERVE', 2080, 105, 15, 'island'],
  ['ARCHIPELAGO', 1180, 900, 15, 'water'],
];

const CREDIT: Word[] = [
  'Shores partly after Natural Earth;',
  'streets, buildings and places drawn for this app.',
];

export const islandLabels = (k: number): OverviewLabel[] => [
  ...ISLANDS.map(
    ([text, x, y, size, look]): OverviewLabel => ({
      id: text,
      at: [x, y],
      rank: 1,
      name: haloText(text, 0, clamp(size * k, 11, 17), look),
    }),
  ),
  ...CREDIT.map(
    (text, line): OverviewLabel => ({
      id: text,
      at: [1300, 1236],
      rank: 9,
      name: haloText(k29T(text), 13 * line, 9.5, 'credit'),
    }),
  ),
];

const moved = ({ art, box: [x0, y0, x1, y1] }: Drawing, [dx, dy]: MapPoint): Drawing => ({
  art: html`<g transform="translate(${dx} ${dy})">${art}</g>`,
  box: [x0 + dx, y0 + dy, x1 + dx, y1 + dy],
});

const corners = ({ box: [x0, y0, x1, y1] }: Drawing): MapPoint[] => [
  [x0, y0],
  [x1, y1],
];

/** Pixels that stay free beside a label. */
const GAP = 4;

/** The labels that have room at so many pixels per map unit, in their old order. */
export function withRoom(labels: readonly OverviewLabel[], k: number): OverviewLabel[] {
  const room: Room = [];
  const stands = new Map<string, OverviewLabel>();
  const fits = ({ at, mark, name }: OverviewLabel): boolean => {
    const [x, y] = [at[0] * k, at[1] * k];
    const [x0, y0, x1, y1] = boxOf([mark, name].flatMap(part => (part ? corners(part) : [])));
    return take(room, [x + x0 - GAP, y + y0, x + x1 + GAP, y + y1]);
  };
  for (const label of labels.toSorted((a, b) => a.rank - b.rank)) {
    const { id, name, under, orAt } = label;
    if (under && !stands.has(under)) continue;
    const places = orAt ? [label, { ...label, name: moved(name!, orAt) }] : [label];
    const place = places.find(fits);
    if (place) stands.set(id, place);
  }
  return labels.flatMap(({ id }) => stands.get(id) ?? []);
}
