/*
 * Assembles the whole template: one SVG text and an index object that describes the same items. It
 * waits for a prepared town, fixes the sheet from the box and the options, and runs the layer
 * functions, which fill `items` as they draw. The counts are taken from that record afterwards, so
 * they cover only what lies on this sheet.
 */
import { MCM } from '../../src/map/geometry';
import { mcPrepare } from '../../src/map/ground/town-model';
import { MC } from '../../src/map/mc';
import type { Box } from '../../src/map/types';
import { xyLL } from '../../src/map/units';
import { esc } from '../../src/shell/markup';
import * as layers from './layers';
import { layer, type Sheet } from './pen';

/** The town as a drawing whose every house, lane and plant can be drawn anew by hand. */

interface TemplateOptions {
  /** The part of the map, in map units. */
  V?: Box;
  /**
   * Stands in the heading of the drawing only.
   */
  name?: string;
  /** Without it only the ground, the pools and the landmarks are there. */
  detail?: boolean;
  /** Metres. */
  grid?: number;
  /**
   * Stands in the metadata of the drawing; it names no file.
   */
  slug?: string;
}

/**
 * Goes into its layer as markup, without escaping, so it has to stay well-formed.
 */
const ART = `<desc>Put your redrawn items here. Each one is a group named exactly like the item it replaces (bld_S123, bld_P024, palm_12_34, lane_S-12 …) or new_anything for extra art. Draw in the same place, at the same scale.</desc>`;

function about([x0, y0]: Box, made: string): string {
  const [lat, lng] = xyLL([x0, y0]).map(n => n.toFixed(6));
  return `Made by the Marhalo Zandrel map engine on ${made}. Origin (0,0) = canvas ${x0.toFixed(4)}, ${y0.toFixed(4)} = lat ${lat}, lng ${lng}. North is up. Redraw items inside the ART layer, keeping each group's id (e.g. bld_S123, palm_12_34). Do not move or delete the REG marks.`;
}

/** Gives the drawing and an index of what is on it; nothing as long as the town is not there. */
export function mcTemplate(options: TemplateOptions = {}): { svg: string; index: object } | undefined {
  // Comes before the defaults, since the box may be read from `MC`.
  if (!mcPrepare()) return undefined;
  const { V = MC.vbox, name = 'Shela', detail = true, grid = 10, slug = 'shela' } = options;
  // Rounded up, so nothing is lost at the right and lower edge; the sheet may be up to a metre
  // larger than the box.
  const [W, H] = [Math.ceil((V[2] - V[0]) * MCM), Math.ceil((V[3] - V[1]) * MCM)];
  const sheet: Sheet = { V, W, H, grid, detail };
  // The day in UTC, which can differ from the local one.
  const made = new Date().toISOString().slice(0, 10);
  const items: layers.Items = {};
  // The order is from bottom to top. `ART` comes last, so redrawn items cover the old ones.
  const all = [
    ...layers.ground(sheet),
    layers.gardens(sheet, items),
    ...layers.lanes(sheet, items),
    layers.pools(sheet, items),
    layers.houses(sheet, items),
    ...layers.plants(sheet, items),
    ...layers.landmarks(sheet, items),
    layers.labels(sheet),
    layers.grid(sheet),
    layers.marks(sheet),
    layer('ART', [ART]),
  ];
  const count = (...kinds: string[]): number =>
    Object.values(items).filter(({ kind }) => kinds.includes(kind)).length;
  const heading = `${name} — Marhalo Zandrel vector template (1 unit = 1 metre${detail ? ', printed 1:500' : ''})`;
  // The page is 2 mm wide for each metre, which is 1:500, while the view box keeps one unit to a
  // metre.
  const svg = `<?xml version="1.0" encoding="UTF-8"?>
<svg xmlns="http://www.w3.org/2000/svg" xmlns:inkscape="http://www.inkscape.org/namespaces/inkscape" width="${2 * W}mm" height="${2 * H}mm" viewBox="0 0 ${W} ${H}">
<metadata id="qz_template">${esc(slug)}</metadata>
<title>${esc(heading)}</title>
<desc>${esc(about(V, made))}</desc>
${all.join('\n')}
</svg>
`;
  // Goes by id and not by kind, because a jetty drawn as a lane has the kind `jetty` too and would
  // count twice.
  const landmarks = Object.keys(items).filter(id => /^(jetty|her|place)_/.test(id)).length;
  const index = {
    made,
    units: 'metres',
    origin_canvas: [V[0], V[1]],
    m_per_canvas_unit: MCM,
    size_m: [W, H],
    reg: layers.registration(sheet),
    items,
    counts: {
      houses: count('house'),
      lanes: Object.keys(items).filter(id => id.startsWith('lane_')).length,
      plants: count('tree', 'palm', 'shrub', 'bougainvillea'),
      places: landmarks,
    },
  };
  return { svg, index };
}
