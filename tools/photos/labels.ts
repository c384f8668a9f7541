/*
 * Draws packed goods with a printed label, lying on wood at noon. A LABELS entry passes a packing,
 * a colour and lines of text to goods, which draws the pack and then calls print for the label.
 * Both share one origin in the middle of the pack, so a changed outline must still leave room for
 * the label.
 */
import { type Brush, box, each, form, half, lit } from './brush';
import type { Picture } from './pictures';
import { lying, on } from './scenes/benches';

/** What a shop photographs to put it on sale: goods whose labels can be read. */

type Line = [text: string, size: number];

/** How goods are packed; the label lies in the middle. */
const PACKINGS = {
  bag: 'M-196,-196 L196,-196 L188,-170 L204,190 C120,204 -120,204 -204,190 L-188,-170 Z',
  bottle:
    'M-58,-206 L58,-206 L62,-158 C170,-146 186,-120 186,-80 L186,204 L-186,204 L-186,-80 C-186,-120 -170,-146 -62,-158 Z',
  box: 'M-206,-178 L206,-178 L206,184 L-206,184 Z',
};

/** The lines of a label, from its top. */
function print(b: Brush, colour: string, lines: readonly Line[]): void {
  const { g } = b;
  box(b, lit(b, '#fffdf6'), -166, -116, 332, 264);
  // Set after the label's box and before the text, so that letters cast no shadow.
  g.shadowColor = 'transparent';
  g.textAlign = 'center';
  const space = 1.35;
  // Starts half the text's height above 10, and each line steps down before it is drawn. Sizes 38,
  // 56 and 28 take 164.7 in all, so y starts at -72.35 and the baselines fall at about -21, 55 and
  // 92.
  let y = 10 - (lines.reduce((sum, [, size]) => sum + size, 0) * space) / 2;
  each(lines, ([text, size], i) => {
    y += size * space;
    g.fillStyle = i === 0 ? half(b, colour) : '#2b2430';
    g.font = `${i < 2 ? 700 : 500} ${size}px sans-serif`;
    // A longer line is squeezed to 312, which keeps 10 free on both sides of the label.
    g.fillText(text, 0, y, 312);
  });
}

const goods = (packing: keyof typeof PACKINGS, colour: string, ...lines: Line[]): Picture => [
  'noon',
  on(
    'wood',
    '#c99a5c',
    false,
    lying(320, 240, 1.08, 0.015, b => {
      form(b, lit(b, colour), PACKINGS[packing]);
      print(b, colour, lines);
    }),
  ),
];

/**
 * A key with -back shows the other side of the same goods, so it repeats the packing and colour of
 * its front.
 */
export const LABELS: Record<string, Picture> = {
  flour: goods('bag', '#2f6f8f', ['KASKAZI', 38], ['Wheat flour', 56], ['finely milled', 28]),
  'flour-back': goods(
    'bag',
    '#2f6f8f',
    ['KASKAZI', 30],
    ['Net weight 2 kg', 36],
    ['Best before 30/09/2027', 28],
    ['Keep it dry', 26],
  ),
  rice: goods('bag', '#6f9a54', ['SHAMBANI', 38], ['Basmati rice', 54], ['long grain', 28]),
  'rice-back': goods(
    'bag',
    '#6f9a54',
    ['SHAMBANI', 30],
    ['Net weight 5 kg', 36],
    ['Best before 12/2027', 30],
    ['Rinse before cooking', 26],
  ),
  cream: goods('bottle', '#b5607f', ['UA LA PWANI', 36], ['Body cream', 56], ['with aloe', 28]),
  'cream-back': goods(
    'bottle',
    '#b5607f',
    ['UA LA PWANI', 30],
    ['200 ml', 40],
    ['Exp 05/2028', 34],
    ['For dry skin', 26],
  ),
  oil: goods(
    'bottle',
    '#c98743',
    ['KASKAZI', 36],
    ['Coconut oil', 56],
    ['500 ml', 40],
    ['Best before 06/2028', 28],
  ),
  soap: goods(
    'box',
    '#2f7f8c',
    ['POVU JEMA', 36],
    ['Bar soap', 58],
    ['800 g', 40],
    ['for clothes and hands', 26],
  ),
  henna: goods(
    'box',
    '#7b4a78',
    ['UA LA PWANI', 36],
    ['Henna powder', 50],
    ['100 g', 40],
    ['Exp 31/01/2028', 30],
  ),
  attar: goods('bottle', '#8a4b2c', ['MARASHI', 38], ['Oud attar', 58], ['12 ml', 40]),
  incense: goods('box', '#a8653a', ['MARASHI', 38], ['Incense sticks', 50], ['40 g', 40]),
  lamp: goods('box', '#d98a1f', ['MWANGA WETU', 36], ['Solar lamp', 58], ['with two lights', 30]),
  paint: goods(
    'box',
    '#c1452f',
    ['RANGI SAFI', 36],
    ['Wall paint', 58],
    ['4 litres', 40],
    ['white, for two coats', 26],
  ),
  nappies: goods('bag', '#5b6fa8', ['MTOTO LALA', 36], ['Nappies', 60], ['30 pieces', 40]),
  line: goods('box', '#3f7a4a', ['WIMBI', 38], ['Fishing line', 56], ['100 m', 40]),
};
