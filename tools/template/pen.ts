import { MCM } from '../../src/map/geometry';
import type { Box, MapPoint } from '../../src/map/types';
import { esc } from '../../src/shell/markup';

/** Vector markup in metres from the corner of the exported box. */

export interface Sheet {
  /** The box in map units, and its size in whole metres. */
  V: Box;
  W: number;
  H: number;
  /** Metres between two lines of the grid. */
  grid: number;
  detail: boolean;
}

const two = (n: number): number => Number(n.toFixed(2));

export const at = ({ V }: Sheet, [x, y]: Readonly<MapPoint>): MapPoint => [
  two((x - V[0]) * MCM),
  two((y - V[1]) * MCM),
];

export const boxAt = (sheet: Sheet, [x0, y0, x1, y1]: Readonly<Box>): Box => [
  ...at(sheet, [x0, y0]),
  ...at(sheet, [x1, y1]),
];

export const line = (sheet: Sheet, points: readonly Readonly<MapPoint>[]): string =>
  `M${points.map(point => at(sheet, point).join(' ')).join('L')}`;

type Looks = Record<string, string | number | undefined>;

const attributes = (looks: Looks): string =>
  Object.entries(looks)
    .map(([name, value]) => (value === undefined ? '' : ` ${name}="${esc(value)}"`))
    .join('');

export const shape = (name: string, looks: Looks, inside = ''): string =>
  inside ? `<${name}${attributes(looks)}>${inside}</${name}>` : `<${name}${attributes(looks)}/>`;

export const title = (text: string): string => `<title>${esc(text)}</title>`;

/** A disc; its rim, when it has one, as a colour and a width. */
export const disc = ([cx, cy]: MapPoint, r: number, fill: string, more: Looks = {}): string =>
  shape('circle', { cx, cy, r: two(r), fill, ...more });

export const words = ([x, y]: MapPoint, size: number, text: string, more: Looks = {}): string =>
  shape('text', { x, y: two(y), 'font-size': size, 'text-anchor': 'middle', ...more }, esc(text));

/** What a drawing program shows as a layer of its own. */
export const layer = (id: string, content: readonly string[], more: Looks = {}): string =>
  shape(
    'g',
    { id, 'inkscape:groupmode': 'layer', 'inkscape:label': id, ...more },
    `\n${content.join('\n')}\n`,
  );

/** Ids keep letters, digits and "_". */
export const safe = (name: string): string => name.replace(/\W/g, '_');
