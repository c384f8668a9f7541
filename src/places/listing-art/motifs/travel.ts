/*
 * Draws things for the beach and the road as lists of steps, where a later step covers the earlier
 * ones. The keys become motif names when this table is spread into K28_ART, so a new key must
 * differ from those of the other tables, or the later spread replaces the earlier. Colour letters
 * follow the listing's palette, while hex values stay as they are. The arm bands come from one
 * loop over two centres: 38 and 78, with 18 to each side, give 20 to 56 and 60 to 96. Tilted
 * things are drawn upright and then turned around a point.
 */
import { dots, WATER, WHITE, WOOD, YELLOW } from './pieces';
import { circle, ellipse, line, rect, shape, turned } from './steps';

/**
 * The same in every palette, and a different shade from the light one of the palette called sand.
 * The bucket uses it twice. First it fills the mouth: an ellipse reaching 26 to each side of 46,
 * so from 20 to 72, exactly as wide as the upper edge of the pail. Then it makes the mound from 62
 * to 96, which is painted last and so lies over the foot of the pail, whose right corner is at 65.
 */
const SAND = '#e8cf95';

/** What one takes along to the beach and on the way, and plays with there. */
export const TRAVEL = {
  pouch: [
    line('M46 32Q40 12 60 12t14 20', 'a', 3),
    rect(36, 30, 48, 68, 7, 'f'),
    rect(36, 30, 48, 11, 4, 'd'),
    rect(43, 46, 34, 46, 4, WHITE),
    rect(46, 50, 28, 38, 2, WATER),
    shape('M46 74q7-6 14 0t14 0v14H46z', 'f'),
    circle(66, 60, 4, YELLOW),
  ],
  towel: [
    rect(28, 80, 64, 18, 9, 'd'),
    rect(28, 62, 64, 18, 9, 'f'),
    rect(28, 44, 64, 18, 9, 'l'),
    line('M44 44v18M50 44v18', 'a', 3),
    line('M44 62v18M50 62v18', WHITE, 3),
    line('M44 80v18M50 80v18', 'l', 3),
    line('M64 53h20M64 71h20M64 89h20', 'b', 2),
    circle(60, 35, 7, 'a'),
  ],
  power: [
    line('M72 30V20q0-6 8-6h10q8 0 8 10v10', 'd', 4),
    rect(38, 30, 44, 68, 8, 'f'),
    rect(70, 30, 12, 68, 6, 'd'),
    shape('M60 44L46 68h11l-4 18 16-24H58z', 'a'),
    dots('46,90 53,90 60,90', 'l', 4),
    rect(66, 26, 12, 6, 1, 'l'),
  ],
  plug: [
    line('M48 24v18M72 24v18', 'l', 8),
    line('M60 28v14', 'a', 7),
    rect(34, 40, 52, 34, 8, 'f'),
    rect(34, 62, 52, 12, 6, 'd'),
    shape('M48 74h24l-4 12H52z', 'd'),
    line('M60 86q0 12 14 12h20', 'd', 5),
    line('M42 50h36', 'l'),
  ],
  cable: [
    line('M78 66q20 0 18 22', 'f', 5),
    line('M62 36q4-16 22-14', 'f', 5),
    line('M28 66a26 26 0 1 0 52 0a26 26 0 1 0-52 0', 'd', 7),
    line('M32 63a23 23 0 1 0 46 0a23 23 0 1 0-46 0', 'f', 6),
    rect(45, 82, 17, 14, 3, 'a'),
    rect(82, 14, 16, 16, 3, 'd'),
    rect(97, 18, 9, 8, 1, 'l'),
    rect(88, 84, 16, 14, 3, 'd'),
    rect(92, 76, 8, 9, 1, 'l'),
  ],
  torch: [
    turned(-38, 60, 60, [
      shape('M44 32L34 7h52L76 32z', '#f8e08a'),
      shape('M42 30h36l-7 22H49z', 'f'),
      rect(40, 26, 40, 9, 3, 'd'),
      rect(49, 52, 22, 50, 4, 'd'),
      line('M55 78v14M65 78v14', 'f', 3),
      rect(56, 58, 8, 12, 4, 'a'),
    ]),
  ],
  flask: [
    rect(48, 18, 24, 16, 5, 'd'),
    rect(44, 32, 32, 7, 2, 'l'),
    rect(40, 38, 40, 60, 8, 'f'),
    rect(69, 38, 11, 60, 6, 'd'),
    line('M47 48v34', 'l', 4),
    rect(40, 64, 40, 7, 0, 'a'),
    line('M52 18q8-10 16 0', 'a', 3.5),
  ],
  coolbag: [
    line('M40 46q0-22 20-22t20 22', 'd', 5),
    rect(28, 50, 64, 48, 7, 'f'),
    rect(26, 42, 68, 13, 5, 'd'),
    line('M34 48h52', 'l', 2),
    line('M60 62v28M48 69l24 14M72 69L48 83M56 64l4 4 4-4M56 88l4-4 4 4', WHITE),
  ],
  armband: [
    ...[38, 78].flatMap(x => [
      shape(`M${x - 18} 50q0-12 18-12t18 12v30q0 12-18 12t-18-12z`, 'a'),
      rect(x - 18, 58, 36, 12, 0, WHITE),
      ellipse(x, 48, 13, 6, 'd'),
      ellipse(x, 49, 9, 4, 'b'),
      line(`M${x - 11} 74v6`, 'l', 4),
    ]),
  ],
  bucket: [
    turned(24, 88, 60, [
      line('M88 24v44', WOOD, 5),
      shape('M79 64h18v20q-9 14-18 0z', 'a'),
      line('M81 24h14', WOOD, 5),
    ]),
    line('M26 52q20-36 40 0', 'd', 3.5),
    shape('M20 52h52l-7 46H27z', 'f'),
    ellipse(46, 52, 26, 7, SAND),
    turned(0, 46, 76, [shape('M46 64l4 8 9 1-7 6 2 9-8-4-8 4 2-9-7-6 9-1z', 'l')]),
    shape('M62 100q14-16 34 0z', SAND),
  ],
  bao: [
    shape('M14 62h92q0 26-14 30H28q-14-4-14-30z', 'd'),
    rect(14, 44, 92, 34, 8, 'f'),
    dots('26,54 40,54 54,54 68,54 82,54 95,54 26,68 40,68 54,68 68,68 82,68 95,68', 'd', 10.5),
    dots('25,54 28,55 40,53 55,55 53,52 82,54 95,55 39,68 42,69 68,67 83,69 81,66 26,69', WHITE, 3.5),
    dots('45,98 75,98', 'd', 6),
    dots('52,32 62,28 70,34', 'a', 6),
  ],
  ball: [
    circle(60, 66, 32, WHITE),
    shape('M60 66L42 39q18-10 36 0z', 'f'),
    shape('M60 66l32-4q1 17-11 28z', 'a'),
    shape('M60 66l-32-4q-1 17 11 28z', 'd'),
    shape('M60 66l14 28q-14 8-28 0z', 'l'),
    circle(60, 66, 6, WHITE),
    line('M40 52q2-5 7-8', WHITE, 3),
  ],
};
