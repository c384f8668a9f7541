/*
 * Paints beach and sea pictures from back to front, since later paint covers earlier. Some
 * functions paint a whole picture from a brush alone; shoreline and onSand paint only the ground
 * and then call what they were given to put things on it. Props take the brush and a ground y and
 * measure upwards from it, though some keep fixed x positions. Scattered details such as drops,
 * stars and coral tips draw on b.rnd.
 */
import { between } from '../../town/random';
import { dhow } from '../boats';
import {
  at,
  type Brush,
  box,
  cut,
  dabs,
  dim,
  disc,
  fade,
  form,
  glow,
  HEIGHT,
  half,
  lit,
  type Point,
  round,
  shade,
  stroke,
  WIDTH,
} from '../brush';
import { mix } from '../light';
import { fish, octopus } from '../living';
import { bush, palm, sand, sea, shore, sky } from '../nature';
import { figure } from './figures';
import type { Prop } from './scene';

/** What happens on the beach and in the water. */

interface Shore {
  /** Drawn on the water, from far to near. */
  afloat?: (b: Brush) => void;
  /**
   * Painted in list order after the palm, so the last one is in front.
   */
  props?: Prop[];
  palms?: boolean;
  /**
   * Besides going to sky and sea, this picks the side of the far shore.
   */
  sun?: number;
}

/** The beach from where people stand: water across the picture, sand before it. */
export const shoreline =
  ({ afloat, props = [], palms = false, sun = 0.68 }: Shore) =>
  (b: Brush): void => {
    // Sky, shore and sea take the same 220, so the horizon has to be moved in all three calls.
    // rainbow clips at 220 as well and must follow.
    sky(b, 220, sun, 3);
    // Above 0.5 the shore runs from -40 to 260, otherwise from 340 to 690. The default 0.68 gives
    // the left side; exactly 0.5 still gives the right.
    shore(b, 220, sun > 0.5 ? -40 : 340, sun > 0.5 ? 260 : 690, 20);
    sea(b, 220, 360, sun);
    afloat?.(b);
    // Foam, sand and the damp band are all built on this line, so moving a point moves the three
    // together.
    const edge: Point[] = [
      [-4, 336],
      [150, 324],
      [330, 334],
      [500, 322],
      [644, 330],
    ];
    // The foam is the edge raised by 9, so (150, 324) becomes (150, 315), and closed far below.
    // The sand painted next hides all but that strip. Adding cc for 80% opacity needs lit to
    // return a six-digit hex colour.
    round(b, `${lit(b, '#ffffff')}cc`, [...edge.map(([x, y]): Point => [x, y - 9]), [700, 400], [-60, 400]]);
    sand(b, edge);
    // The second half of the points runs back from right to left, some 20 lower. Listing them left
    // to right would make the outline cross itself.
    cut(b, `${half(b, '#c9a878')}66`, [...edge, [644, 352], [480, 342], [320, 356], [140, 346], [-4, 358]]);
    if (palms) palm(b, 600, 400, 330, -0.08);
    for (const prop of props) prop(b, 420);
  };

/** A kite in the air, on its string from a hand. */
export const kite =
  (x: number, y: number, size: number, hand: Point, colour: string): Prop =>
  b => {
    // The middle point is halfway between hand and kite, pushed 30 right and 30 down for the sag.
    // From hand (246, 322) to kite (470, 96) it is (388, 239). The hand is a place on the picture,
    // so moving the figure that holds the string means changing it too.
    stroke(b, `${lit(b, '#ffffff')}bb`, 1.4, [
      hand,
      [(hand[0] + x) / 2 + 30, (hand[1] + y) / 2 + 30],
      [x, y],
    ]);
    const tail: Point[] = [
      [x - 6, y + 40 * size],
      [x - 34, y + 70 * size],
      [x - 8, y + 96 * size],
      [x - 40, y + 128 * size],
    ];
    stroke(b, half(b, '#fbf4e4'), 1.6, tail);
    // The first tail point is tucked under the kite, so only the other three get a bow.
    for (const [u, v] of tail.slice(1))
      form(b, lit(b, '#fbf4e4'), 'M-8,-5 L0,0 L-8,5 Z M8,-5 L0,0 L8,5 Z', u, v, size);
    at(
      b,
      x,
      y,
      size,
      false,
      () => {
        form(b, lit(b, colour), 'M0,-44 L30,-6 L0,44 L-30,-6 Z');
        // Two paler triangles, upper right and lower left, over the full diamond make it look
        // folded along its sticks.
        form(b, mix(lit(b, colour), '#ffffff', 0.45), 'M0,-44 L30,-6 L0,-6 Z M0,44 L-30,-6 L0,-6 Z');
      },
      0.3,
    );
  };

/** Off the end of the jetty, one after the other. */
export const jumpers = (b: Brush): void => {
  sky(b, 210, 0.3, 4);
  shore(b, 210, 240, 690, 24);
  sea(b, 210, HEIGHT, 0.3);
  dhow(b, 560, 236, 0.46, true, '#f0b04f');
  const plank = '#b08a62';
  // The posts begin at 286 while the deck painted later reaches down to 288, which hides their
  // tops.
  for (const x of [30, 120, 214]) {
    box(b, dim(b, '#7d5c40'), x, 286, 15, 176);
    box(b, half(b, '#a57f58'), x + 8, 286, 6, 176);
    shade(b, 0.35, dark => box(b, dark, x - 3, 440, 24, 60));
  }
  box(b, lit(b, plank), -6, 262, 252, 16);
  box(b, dim(b, plank), -6, 276, 252, 12);
  // Plank seams at 12, 36 and so on up to 228; the deck itself ends at 246.
  for (let x = 12; x < 246; x += 24) box(b, half(b, '#7d5c40'), x, 262, 2, 16);
  figure(b, 46, 262, 1.24, 'wave', { shirt: '#e0a03a', shorts: '#2f6f8f' });
  figure(b, 118, 262, 1.1, 'stand', { shirt: '#fbf4e4', shorts: '#c1452f' });
  figure(b, 214, 262, 1.18, 'run', { shirt: '#2f7f8c', shorts: '#3a3238' });
  // The first three figures stand at 262, the top of the deck. This one and the next are in the
  // air, so they get their own heights and a turn as last argument.
  figure(b, 334, 252, 1.2, 'jump', { shirt: '#c1452f', shorts: '#e0a03a' }, false, 0.14);
  figure(b, 452, 316, 1.16, 'dive', { shirt: '#7a4a30', shorts: '#6f9a54' }, false, 2.5);
  splash(b, 552, 410, 1.3);
  // Three rings with half-widths of 44, 70 and 96, each fainter than the one inside it. The end
  // angle 7 is more than a full turn of about 6.28, so each ellipse closes.
  for (let i = 0; i < 3; i++) {
    b.g.strokeStyle = `${lit(b, '#ffffff')}${['cc', '88', '44'][i]}`;
    b.g.lineWidth = 3;
    b.g.beginPath();
    b.g.ellipse(552, 412, 44 + i * 26, 9 + i * 6, 0, 0, 7);
    b.g.stroke();
  }
};

/**
 * The crown stands with its base on y and grows with size. The 14 drops keep a fixed spread, up to
 * 62 to either side and 30 to 110 above y.
 */
function splash(b: Brush, x: number, y: number, size: number): void {
  form(
    b,
    `${lit(b, '#ffffff')}ee`,
    'M-30,0 C-34,-22 -46,-30 -52,-44 C-36,-36 -28,-34 -22,-24 C-24,-44 -18,-58 -8,-74 C-6,-54 2,-44 4,-26 C12,-42 20,-50 36,-58 C28,-40 30,-26 26,0 Z',
    x,
    y,
    size,
  );
  for (let i = 0; i < 14; i++)
    disc(
      b,
      lit(b, '#ffffff'),
      x + between(b.rnd, -62, 62),
      y - between(b.rnd, 30, 110),
      between(b.rnd, 1.4, 4),
    );
}

/** Straight down at the sand. */
export const onSand =
  (draw: (b: Brush) => void, water = true) =>
  (b: Brush): void => {
    b.g.fillStyle = fade(b, [lit(b, '#f6e3b8'), lit(b, '#e6c68c')], 0, 0, WIDTH, HEIGHT);
    b.g.fillRect(0, 0, WIDTH, HEIGHT);
    dabs(b, lit(b, '#fff3d0'), [0, 0, WIDTH, HEIGHT], 40, 90, 3, 0.2);
    dabs(b, half(b, '#d0a066'), [0, 0, WIDTH, HEIGHT], 46, 80, 2.4, 0.2);
    if (water) {
      const edge: Point[] = [
        [660, 60],
        [560, 92],
        [470, 74],
        [360, 40],
        [250, 46],
        [170, -20],
      ];
      // Damp sand, foam and water reuse one edge, and only this order leaves a strip of each
      // showing. The edge point (360, 40) becomes (352, 74) for the damp, (360, 52) for the foam
      // and stays put for the water.
      round(b, `${half(b, '#c9a878')}88`, [...edge.map(([x, y]): Point => [x - 8, y + 34]), [700, -80]]);
      round(b, lit(b, '#ffffff'), [...edge.map(([x, y]): Point => [x, y + 12]), [700, -80]]);
      round(b, lit(b, '#6fc4be'), [...edge, [700, -80]]);
    }
    // These shells come before draw, so whatever the caller paints lies over them.
    for (const [x, y, colour] of [
      [70, 96, '#f0a8a0'],
      [586, 410, '#fbf4e4'],
      [96, 420, '#e0a03a'],
    ] as const) {
      shade(b, 0.4, dark => disc(b, dark, x + 4, y + 5, 15, 12));
      form(b, lit(b, colour), 'M0,14 C-20,4 -16,-14 0,-15 C16,-14 20,4 0,14 Z', x, y);
      for (const u of [-8, 0, 8])
        stroke(b, half(b, mix(colour, '#8a5a3a', 0.4)), 1.6, [
          [x, y + 12],
          [x + u, y - 12],
        ]);
    }
    draw(b);
  };

/**
 * The shadow is painted outside at, so its offset and radii are multiplied by size by hand. That
 * keeps it to the lower right however the turtle is turned. Inside at, the turtle faces right and
 * is centred on its shell.
 */
export const turtle = (b: Brush, x: number, y: number, size: number, turn: number): void => {
  shade(b, 0.45, dark => disc(b, dark, x + 5 * size, y + 7 * size, 26 * size, 20 * size, turn));
  at(
    b,
    x,
    y,
    size,
    false,
    () => {
      form(
        b,
        half(b, '#5f7f5a'),
        'M6,-14 C16,-34 30,-34 36,-30 C30,-22 20,-12 14,-8 Z M6,14 C16,34 30,34 36,30 C30,22 20,12 14,8 Z',
      );
      form(
        b,
        half(b, '#5f7f5a'),
        'M-18,-10 C-26,-20 -34,-20 -36,-16 C-32,-10 -26,-6 -20,-4 Z M-18,10 C-26,20 -34,20 -36,16 C-32,10 -26,6 -20,4 Z',
      );
      disc(b, lit(b, '#7d9a6a'), 32, 0, 10, 8);
      disc(b, '#2b2430', 35, -4, 1.7);
      disc(b, '#2b2430', 35, 4, 1.7);
      // The lighter oval is smaller and shifted by -1, -1, which leaves a dark rim that is thicker
      // at the lower right.
      disc(b, half(b, '#6b5a3c'), 0, 0, 25, 20);
      disc(b, lit(b, '#8f7a4c'), -1, -1, 21, 16);
      for (const u of [-10, 0, 10])
        stroke(b, half(b, '#5f4a30'), 1.8, [
          [u, -14],
          [u + 2, 0],
          [u, 14],
        ]);
    },
    turn,
  );
};

export const crab = (b: Brush, x: number, y: number, size: number): void => {
  shade(b, 0.45, dark => disc(b, dark, x + 8, y + 14, 62 * size, 34 * size));
  at(b, x, y, size, false, () => {
    // One set of numbers serves both halves of the crab, mirrored by multiplying x by side.
    for (const side of [-1, 1]) {
      // Each leg starts 11 lower than the one before and reaches further down. On the right the
      // first runs (34, -4), (62, -14), (74, 10) and the last (34, 18), (66, 18), (68, 46).
      for (let i = 0; i < 3; i++)
        stroke(b, half(b, '#c1562b'), 6, [
          [side * 34, -4 + i * 11],
          [side * (62 + i * 2), -14 + i * 16],
          [side * (74 - i * 3), 10 + i * 18],
        ]);
      stroke(b, half(b, '#c1562b'), 9, [
        [side * 32, -14],
        [side * 54, -30],
        [side * 50, -50],
      ]);
      // The claw shape is lopsided, so moving it across is not enough; the last argument is true
      // on the left to mirror it.
      form(
        b,
        lit(b, '#e0723a'),
        'M0,10 C-18,0 -18,-26 -4,-34 C-4,-22 0,-16 4,-14 C8,-20 12,-26 18,-30 C24,-12 16,6 0,10 Z',
        side * 50,
        -54,
        1,
        side < 0,
      );
    }
    // The body follows the limbs so that it overlaps them where they join.
    form(b, half(b, '#c1562b'), 'M-46,2 C-44,-28 44,-28 46,2 C38,30 -38,30 -46,2 Z');
    form(b, lit(b, '#e0723a'), 'M-42,-2 C-38,-26 38,-26 42,-2 C32,18 -32,18 -42,-2 Z');
    dabs(b, lit(b, '#f3a070'), [-26, -16, 50, 18], 10, 9, 4);
    for (const u of [-12, 12]) {
      stroke(b, half(b, '#c1562b'), 4, [
        [u, -20],
        [u, -32],
      ]);
      disc(b, lit(b, '#fffaf0'), u, -34, 6.4);
      disc(b, '#2b2430', u + 1, -34, 3);
    }
  });
};

/** A flip-flop from above; two make a pair. */
export const sandal = (b: Brush, x: number, y: number, size: number, colour: string, turn = 0): void => {
  // The turn goes to the shadow as well as to at below; changing only one would leave the shadow
  // lying askew.
  shade(b, 0.45, dark => disc(b, dark, x + 7, y + 9, 26 * size, 62 * size, turn));
  at(
    b,
    x,
    y,
    size,
    false,
    () => {
      const sole =
        'M0,-62 C24,-62 30,-36 24,-12 C20,8 26,30 20,50 C14,66 -14,66 -20,50 C-26,30 -18,8 -24,-12 C-30,-36 -24,-62 0,-62 Z';
      form(b, dim(b, colour), sole);
      // The same outline at 0.9 leaves a darker rim of the first sole around it.
      form(b, lit(b, mix(colour, '#ffffff', 0.3)), sole, -1, -2, 0.9);
      for (const side of [-1, 1])
        stroke(b, half(b, colour), 7, [
          [0, -38],
          [side * 12, -26],
          [side * 21, 4],
        ]);
      disc(b, lit(b, '#fff4d8'), 0, -38, 4);
    },
    turn,
  );
};

/** A fort of sand, better kept than the real one. */
export const sandcastle: Prop = (b, y) => {
  // Only the height comes from the caller. The towers keep their x and span 203 to 459, with the
  // bucket at 520, so other props have to be placed around them.
  shade(b, 0.4, dark => disc(b, dark, 330, y + 6, 170, 16));
  const tone = '#dfb878';
  // Here x is the middle of the tower and h is measured up from the ground. The three battlements
  // start at 0, 0.38 and 0.76 of the width and are 0.24 wide, so the last ends flush: for 70 wide,
  // 53.2 + 16.8 = 70.
  const tower = (x: number, w: number, h: number): void => {
    box(b, lit(b, tone), x - w / 2, y - h, w, h);
    box(b, half(b, tone), x - w / 2, y - h, w * 0.34, h);
    for (let i = 0; i < 3; i++)
      box(b, lit(b, mix(tone, '#ffffff', 0.15)), x - w / 2 + i * w * 0.38, y - h - 11, w * 0.24, 12);
    dabs(b, half(b, '#c99a5c'), [x - w / 2, y - h, w - 6, h], 8, 12, 2);
  };
  // The wall comes before the towers, which cover its two ends.
  box(b, half(b, tone), 236, y - 62, 190, 62);
  tower(232, 58, 104);
  tower(430, 58, 100);
  tower(330, 70, 142);
  round(b, dim(b, '#8a6a48'), [
    [316, y],
    [314, y - 34],
    [330, y - 44],
    [346, y - 34],
    [344, y],
  ]);
  // The pole starts inside the middle battlement of the 142-high tower, whose top is at y - 153.
  // Changing that tower's height means moving pole and flag too.
  stroke(b, half(b, '#7a5638'), 3, [
    [330, y - 150],
    [330, y - 204],
  ]);
  cut(b, lit(b, '#c1452f'), [
    [331, y - 204],
    [372, y - 192],
    [331, y - 178],
  ]);
  for (const x of [232, 430]) disc(b, lit(b, '#fbf4e4'), x, y - 66, 8, 7);
  form(b, lit(b, '#2f7f8c'), 'M-22,-36 L22,-36 L16,0 L-16,0 Z', 520, y + 20, 1.1);
  form(b, half(b, '#2f7f8c'), 'M-22,-36 L-8,-36 L-6,0 L-16,0 Z', 520, y + 20, 1.1);
};

/** Backs out of the water, and gone. */
export const dolphins = (b: Brush): void => {
  sky(b, 190, 0.7, 3);
  shore(b, 190, -40, 330, 22);
  sea(b, 190, HEIGHT, 0.7);
  dhow(b, 560, 226, 0.6, true);
  // Ordered from the small, far dolphin to the large, near one, so that nearer ones cover those
  // behind.
  for (const [x, y, size, turn] of [
    [420, 262, 0.9, -0.1],
    [160, 300, 1.3, 0.16],
    [350, 372, 2.2, -0.24],
  ] as const) {
    at(
      b,
      x,
      y,
      size,
      false,
      () => {
        form(
          b,
          half(b, '#5f7f95'),
          'M-62,20 C-54,-14 -14,-34 26,-20 C44,-14 52,-6 68,-4 C70,2 60,6 48,6 C20,4 -14,8 -40,26 Z',
        );
        form(b, lit(b, '#cfdfe4'), 'M-40,24 C-14,8 20,2 52,4 C36,14 -8,14 -32,26 Z');
        form(b, dim(b, '#5f7f95'), 'M-8,-25 C-6,-42 -16,-48 -22,-50 C-22,-40 -26,-30 -30,-20 Z');
        disc(b, '#2b2430', 46, -5, 2);
      },
      turn,
    );
    // Foam is painted after the body to hide where it meets the water, and outside at so that it
    // stays level while the dolphin tilts. For the largest one its centre is (253.2, 427).
    disc(b, lit(b, '#eefaf8'), x - 44 * size, y + 25 * size, 36 * size, 7 * size);
    disc(b, `${lit(b, '#ffffff')}aa`, x + 50 * size, y + 18 * size, 24 * size, 4 * size);
  }
};

/** Over the water, after the rain. */
export const rainbow = (b: Brush): void => {
  // The clip keeps the bow above the horizon, because as afloat it is painted after the sea.
  // Without the matching restore the clip would stay on and cut off the sand and props that
  // follow.
  b.g.save();
  b.g.beginPath();
  b.g.rect(0, 0, WIDTH, 220);
  b.g.clip();
  b.g.lineWidth = 10;
  ['#6a3f9a', '#2f5fc0', '#2fa36a', '#e0c03a', '#e0853a', '#d0453a'].forEach((colour, i) => {
    b.g.strokeStyle = `${colour}66`;
    b.g.beginPath();
    b.g.arc(300, 300, 206 + i * 9, Math.PI, 0);
    b.g.stroke();
  });
  b.g.restore();
};

/** The full moon, as large as it looks over the water. */
export const moonrise = (b: Brush): void => {
  const { g } = b;
  // The sky is filled down to 292 while the sea starts at 288, so no bare line shows between them.
  g.fillStyle = fade(b, ['#141c44', '#3a3f78', '#a06a80', '#e8a880'], 0, 0, 0, 290);
  g.fillRect(0, 0, WIDTH, 292);
  // Stars stay above 130, clear of the moon, whose top edge is at 156.
  for (let i = 0; i < 30; i++) disc(b, '#e8eefc', b.rnd() * WIDTH, b.rnd() * 130, between(b.rnd, 0.5, 1.4));
  glow(b, '#ffe2b0', 390, 218, 240, 0.8);
  disc(b, '#fff0cf', 390, 218, 62);
  for (const [x, y, r] of [
    [370, 200, 13],
    [406, 232, 17],
    [412, 190, 8],
    [376, 244, 8],
  ] as const)
    disc(b, '#f3d9ac', x, y, r, r * 0.8);
  shore(b, 290, -40, 280, 22, '#3a4a58');
  sea(b, 288, HEIGHT, 0.61);
  // The moon's path on the water widens and fades as it comes nearer: w grows from 26 to 102 and
  // the opacity falls from 0.85 to 0.185. Beyond 25 strokes the opacity would drop below zero,
  // which a canvas ignores, keeping the previous value.
  for (let i = 0; i < 20; i++) {
    const w = 26 + i * 4;
    g.globalAlpha = 0.85 - i * 0.035;
    stroke(b, '#ffe9c0', 1.4 + i * 0.2, [
      [390 - w * between(b.rnd, 0.6, 1.1), 294 + i * 9],
      [390 + w * between(b.rnd, 0.6, 1.1), 294 + i * 9],
    ]);
  }
  // Put back so that the boats are not painted at the faded opacity of the last stroke.
  g.globalAlpha = 1;
  dhow(b, 236, 352, 1.35, false, '#d9b8a0');
  dhow(b, 520, 306, 0.5, true, '#b58a90');
};

/** Down on the reef with a mask. */
export const reef = (b: Brush): void => {
  b.g.fillStyle = fade(b, ['#9fe6dc', '#35a8b4', '#11677f', '#0c4560'], 0, 0, 0, HEIGHT);
  b.g.fillRect(0, 0, WIDTH, HEIGHT);
  // Faint shafts of light, 50 wide at the top and 100 at the bottom, leaning left. The opacity
  // must return to 1 before the coral.
  b.g.globalAlpha = 0.14;
  for (let i = 0; i < 6; i++) {
    const x = i * 120 - 20;
    cut(b, '#ffffff', [
      [x, -6],
      [x + 50, -6],
      [x - 40, 420],
      [x - 140, 420],
    ]);
  }
  b.g.globalAlpha = 1;
  for (const [x, y, w, colour] of [
    [50, 470, 230, '#c1566a'],
    [330, 500, 280, '#e08a4c'],
    [590, 470, 230, '#8a5f9e'],
    [200, 460, 120, '#e9b93c'],
    [470, 462, 110, '#d9738a'],
  ] as const) {
    bush(b, x, y + 16, w, w * 0.6, colour);
    // Seven branches fan out from one foot in alternating tones. Their tips go from 0.46 of the
    // width on the left to 0.44 on the right, at random heights.
    for (let i = 0; i < 7; i++)
      stroke(b, i % 2 ? half(b, colour) : lit(b, colour), 11, [
        [x, y],
        [x - w * 0.3 + i * w * 0.1, y - w * 0.32],
        [x - w * 0.46 + i * w * 0.15, y - w * between(b.rnd, 0.42, 0.64)],
      ]);
  }
  for (const [x, y, size, colour] of [
    [120, 120, 0.7, '#e9b93c'],
    [196, 152, 0.6, '#e9b93c'],
    [110, 190, 0.62, '#e9b93c'],
    [520, 96, 0.9, '#d9738a'],
    [560, 190, 0.56, '#4f9aa6'],
    [490, 230, 0.5, '#4f9aa6'],
  ] as const)
    fish(b, x, y, size, colour);
  octopus(b, 340, 300, 1.5);
  // Bubbles climb from 250 to 30, swaying between three columns and cycling through four sizes.
  for (let i = 0; i < 12; i++) disc(b, '#ffffff66', 400 + (i % 3) * 9, 250 - i * 20, 2 + (i % 4) * 1.6);
};

/** What the tide brings and nobody wants. */
export const litter: Prop = (b, y) => {
  // The lift is subtracted from y, so a positive one lies higher on the picture: with y at 420, 24
  // gives 396 and -20 gives 440.
  for (const [x, lift, turn, colour] of [
    [120, -20, 0.3, '#7fc4c0'],
    [300, 24, -0.5, '#cfe6ea'],
    [470, -12, 1.2, '#6fae5c'],
    [560, 30, 0.1, '#cfe6ea'],
  ] as const)
    at(
      b,
      x,
      y - lift,
      1.1,
      false,
      () => {
        // Inside at, the shadow takes its bottle's place, size and turn without repeating them.
        shade(b, 0.4, dark => disc(b, dark, 2, 12, 36, 6));
        form(b, lit(b, colour), 'M-34,-10 L18,-10 C26,-9 28,-5 36,-5 L36,5 C28,5 26,9 18,10 L-34,10 Z');
        form(b, half(b, colour), 'M-34,2 L18,2 C26,3 28,4 36,3 L36,5 C28,5 26,9 18,10 L-34,10 Z');
        box(b, lit(b, '#c1452f'), 35, -6, 9, 12);
        box(b, lit(b, '#fbf4e4'), -20, -10, 22, 20);
      },
      turn,
    );
  round(b, lit(b, '#e8e4f0'), [
    [190, y + 6],
    [200, y - 40],
    [232, y - 54],
    [262, y - 36],
    [268, y + 8],
  ]);
  form(b, half(b, '#c9c4dc'), 'M-10,-20 L0,-44 L8,-20 C20,-10 18,20 14,40 Z', 236, y - 34);
};

/** Filled bags, in a row, as proud as a catch. */
export const bags =
  (x: number, many: number, colour = '#2f6f8f'): Prop =>
  (b, y) => {
    for (let i = 0; i < many; i++) {
      // Bags stand 54 apart, starting at x: bags(340, 4) puts them at 340, 394, 448 and 502. They
      // are slightly wider than the gap, so each overlaps the one before. A count of 0 paints
      // nothing.
      const u = x + i * 54;
      shade(b, 0.4, dark => disc(b, dark, u + 6, y + 2, 34, 6));
      form(
        b,
        lit(b, colour),
        'M-9,-62 L9,-62 C12,-50 34,-40 30,-6 C26,4 -26,4 -30,-6 C-34,-40 -12,-50 -9,-62 Z',
        u,
        y,
      );
      // Follows the left outline of the bag above point for point; change both paths together or
      // the shading will spill over.
      form(
        b,
        dim(b, colour),
        'M-9,-62 L-2,-62 C-4,-46 -18,-30 -14,0 C-24,0 -30,-2 -30,-6 C-34,-40 -12,-50 -9,-62 Z',
        u,
        y,
      );
      form(b, lit(b, colour), 'M-8,-60 L-16,-78 L0,-70 L15,-79 L8,-60 Z', u, y);
    }
  };
