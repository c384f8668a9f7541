/*
 * Paints country and boatyard scenes in two ways. The inland ones are functions on the brush that
 * lay down land() first and then add their subject from back to front. The beach ones hand a list
 * of props to shoreline(), where a prop is a function of the brush and the ground height y and
 * measures its drawing up from there. The two kinds meet in somebody(), which returns a prop: it
 * goes straight into a props list or, inland, is called at once with a height. Wheels, maize,
 * goats and hulls are small shared drawings that take a place and a size.
 */
import { between } from '../../town/random';
import {
  at,
  type Brush,
  box,
  cut,
  dabs,
  dim,
  disc,
  each,
  form,
  half,
  inside,
  lit,
  type Point,
  shade,
  stroke,
  WIDTH,
} from '../brush';
import { thatch } from '../buildings';
import { baobab, bush, frond, palm, sky } from '../nature';
import { CLOTHS } from '../things';
import { shoreline } from './beach-life';
import { somebody } from './figures';
import type { Prop } from './scene';

/** Fields, wheels and hulls on dry land. */

const SOIL = '#b8704a';

function land(b: Brush, ground: string): void {
  sky(b, 220, 0.78, 3);
  // The bushes stand at 246 and the ground starts at 236, so the box painted next cuts off their
  // lower part and leaves a hedge along the horizon.
  for (let x = -20; x < 680; x += 66) bush(b, x, 246, 120, 56);
  box(b, lit(b, ground), -6, 236, WIDTH + 12, 250);
}

/** Furrows that meet far away. */
function furrows(b: Brush, colour: string): void {
  // Nineteen furrows, 30 apart at the horizon and 118 apart at the lower edge, widening from 8 to
  // 34. Number 0 starts at the middle, and the outermost run out of the picture.
  for (let i = -9; i <= 9; i++)
    cut(b, half(b, colour), [
      [320 + i * 30, 238],
      [320 + i * 30 + 8, 238],
      [320 + i * 118 + 34, 490],
      [320 + i * 118, 490],
    ]);
}

const wheel = (b: Brush, x: number, y: number, r: number, rim: string): void => {
  disc(b, dim(b, '#3a3238'), x, y, r);
  // Fourteen lumps at 0.449 radians make one full turn. They are centred on the tyre's edge, so
  // the wheel reaches 11 percent beyond r.
  for (let i = 0; i < 14; i++)
    disc(b, dim(b, '#2b2430'), x + Math.cos(i * 0.449) * r, y + Math.sin(i * 0.449) * r, r * 0.11);
  disc(b, lit(b, rim), x, y, r * 0.56);
  disc(b, half(b, rim), x, y, r * 0.22);
};

/** A tractor in its own furrow. */
export const tractor = (b: Brush): void => {
  land(b, SOIL);
  furrows(b, '#8a4f34');
  palm(b, 70, 270, 200, 0.08);
  shade(b, 0.55, dark => disc(b, dark, 330, 420, 210, 15));
  const red = '#c1452f';
  stroke(b, dim(b, '#4a4a50'), 11, [
    [150, 350],
    [80, 372],
    [60, 402],
  ]);
  // The path is drawn around its own origin and set down twice, once for each blade.
  for (const x of [54, 84]) form(b, half(b, '#8f9aa3'), 'M0,0 C-22,10 -22,34 0,40 C8,30 10,10 0,0 Z', x, 384);
  form(b, lit(b, red), 'M270,360 L270,268 L474,276 C494,278 500,290 500,306 L500,360 Z');
  form(b, half(b, red), 'M270,330 L500,334 L500,360 L270,360 Z');
  for (let i = 0; i < 5; i++) box(b, dim(b, red), 400 + i * 17, 290, 7, 32);
  box(b, dim(b, '#4a4a50'), 418, 206, 12, 72);
  box(b, lit(b, red), 156, 166, 172, 16);
  for (const x of [174, 296]) box(b, dim(b, '#4a4a50'), x, 180, 9, 110);
  // The driver comes before mudguard and rear wheel so that both hide his lower half and he seems
  // to sit behind them.
  somebody(226, 0, 1.25, 'hold', { shirt: '#2f7f8c', shorts: '#3a3238', hat: '#f4ead6' })(b, 330);
  form(b, lit(b, red), 'M140,322 C150,262 250,262 280,330 L262,344 C240,296 176,296 160,340 Z');
  // Both tyres touch down at 430, as 358 + 72 and 388 + 42. Change a radius and the centre has to
  // move with it.
  wheel(b, 208, 358, 72, '#e9b84f');
  wheel(b, 448, 388, 42, '#e9b84f');
};

const maize = (b: Brush, x: number, y: number, size: number): void => {
  stroke(b, half(b, '#6a9a4c'), 6 * size, [
    [x, y],
    [x + 2 * size, y - 104 * size],
  ]);
  // Pairs of height on the stalk and turn. After the 0.5 added below, the turns alternate between
  // near 0 and about -2, which throws the leaves to the right and to the left by turns.
  for (const [v, turn] of [
    [24, -0.5],
    [40, -2.6],
    [60, -0.7],
    [76, -2.4],
  ] as Point[])
    at(
      b,
      x,
      y - v * size,
      size,
      false,
      () =>
        form(
          b,
          b.rnd() < 0.5 ? lit(b, '#7fae52') : half(b, '#5f8f45'),
          'M0,0 C16,-16 46,-16 66,4 C44,-2 18,2 0,6 Z',
        ),
      turn + 0.5,
    );
  form(b, lit(b, '#e9c93c'), 'M-5,0 L0,-24 L5,0 Z', x + 2 * size, y - 100 * size, size);
};

/** Maize, higher every week, and somebody who counts it. */
export const field = (b: Brush): void => {
  land(b, SOIL);
  furrows(b, '#8a4f34');
  baobab(b, 560, 268, 150);
  for (let row = 0; row < 4; row++) {
    // From back to front the rows stand at 276, 310, 368 and 450, and the plants grow from 0.42 to
    // 1.23, so the near rows cover the far ones.
    const [y, size] = [276 + row * row * 12 + row * 22, 0.42 + row * 0.27];
    for (let x = -10 + row * 9; x < 660; x += 54 + row * 22) maize(b, x + between(b.rnd, -5, 5), y, size);
    // The figure is painted between the third row and the last, so the front plants stand before
    // it.
    if (row === 2)
      somebody(392, 0, 1.5, 'hold', { shirt: '#d9738a', shorts: '#7b4a78', hat: '#f3d880' })(b, y + 34);
  }
};

const goat = (b: Brush, x: number, y: number, size: number, coat: string, mirror = false): void =>
  at(b, x, y, size, mirror, () => {
    // Appending 66 makes the colour about 40 percent opaque; it works as long as dim returns a
    // six-digit hex colour.
    disc(b, `${dim(b, '#5a4a58')}66`, 6, 0, 60, 7);
    // The list holds the toning functions themselves: the two far legs are dark, the two near ones
    // lighter. The legs reach up to -44, and the body painted next covers their tops down to -36.
    for (const [u, tone] of [
      [-34, dim],
      [30, dim],
      [-24, half],
      [40, half],
    ] as const)
      box(b, tone(b, coat), u, -44, 9, 44);
    form(
      b,
      lit(b, coat),
      'M-50,-78 C-30,-92 30,-90 50,-84 C60,-66 52,-38 34,-36 L-34,-36 C-52,-42 -58,-62 -50,-78 Z',
    );
    form(b, lit(b, coat), 'M38,-84 L58,-122 L74,-118 L94,-100 C92,-90 80,-90 72,-94 L58,-64 Z');
    form(b, half(b, coat), 'M62,-116 L44,-110 L56,-104 Z M78,-92 L80,-74 L86,-92 Z');
    stroke(b, half(b, '#6b5a4a'), 5, [
      [64, -120],
      [56, -138],
      [44, -142],
    ]);
    disc(b, '#2b2430', 76, -107, 2.8);
    stroke(b, lit(b, coat), 8, [
      [-50, -76],
      [-62, -90],
      [-58, -98],
    ]);
  });

/** Goats under a thatched roof. */
export const goats = (b: Brush): void => {
  land(b, '#d9bb7a');
  dabs(b, half(b, '#a8955a'), [0, 250, WIDTH, 220], 60, 26, 4, -1.3);
  // The dark box is the inside of the shelter; thatch and posts have to follow it, and the goats
  // come last, from the farthest to the nearest.
  box(b, dim(b, '#5a4246'), 360, 210, 240, 110);
  thatch(b, 330, 214, 300, 90);
  for (const x of [366, 476, 586]) box(b, half(b, '#8a6546'), x, 208, 10, 118);
  palm(b, 90, 310, 250, 0.06);
  goat(b, 440, 350, 0.95, '#fbf1da', true);
  goat(b, 200, 390, 1.35, '#a8703f');
  goat(b, 470, 440, 1.45, '#fffaf0', true);
  goat(b, 322, 446, 0.75, '#6f6268');
};

/** Three wheels on the mainland road. */
export const tuktuk = (b: Brush): void => {
  land(b, '#cdb86f');
  cut(b, lit(b, '#d98f5c'), [
    [-6, 340],
    [646, 322],
    [646, 446],
    [-6, 474],
  ]);
  dabs(b, half(b, '#b56f42'), [0, 340, WIDTH, 100], 26, 120, 4, -0.03);
  palm(b, 590, 320, 230, -0.08);
  shade(b, 0.6, dark => disc(b, dark, 320, 430, 190, 13));
  const yellow = '#e9b02f';
  form(b, dim(b, '#3a3238'), 'M170,190 C180,160 420,156 450,190 L500,330 L150,330 Z');
  // Sits between the dark cabin and the yellow body: the body covers the legs, while roof and
  // pillars pass in front.
  somebody(390, 0, 1.5, 'hold', { shirt: '#d9738a', shorts: '#3a3238', hair: '#7b4a78' })(b, 382);
  form(b, lit(b, '#2f7f5c'), 'M150,196 C160,146 430,140 462,190 L470,204 L148,204 Z');
  for (const [u, v] of [
    [160, 156],
    [300, 300],
  ] as Point[])
    stroke(b, half(b, yellow), 10, [
      [u, 200],
      [v, 320],
    ]);
  stroke(b, half(b, yellow), 10, [
    [456, 200],
    [506, 318],
  ]);
  form(
    b,
    lit(b, yellow),
    'M140,308 L300,308 L316,366 L452,366 L466,306 L512,312 C536,330 540,370 528,400 L146,404 C132,380 130,330 140,308 Z',
  );
  form(b, half(b, yellow), 'M136,374 L534,370 L528,400 L146,404 Z');
  box(b, lit(b, '#c1452f'), 160, 334, 120, 11);
  disc(b, lit(b, '#fffbe0'), 524, 340, 13, 16);
  wheel(b, 208, 402, 36, '#dfe4e6');
  wheel(b, 488, 406, 34, '#dfe4e6');
};

const hull =
  (x: number, size: number, colour: string, stripe: string): Prop =>
  (b, y) =>
    at(b, x, y, size, false, () => {
      shade(b, 0.5, dark => disc(b, dark, 4, 2, 186, 15));
      for (const u of [-96, 70]) disc(b, half(b, '#8a6546'), u, -6, 16, 12);
      // The three hull shapes share the same upper edge, so that curve has to change in all of
      // them together. The middle tone fills the whole hull, and the bright one stops higher, at
      // -32 instead of -8, which leaves a shaded belly.
      form(
        b,
        half(b, colour),
        'M-180,-96 C-160,-20 -100,-8 0,-8 C90,-8 150,-30 212,-118 C140,-86 -60,-76 -180,-96 Z',
      );
      form(
        b,
        lit(b, colour),
        'M-180,-96 C-168,-50 -130,-30 0,-32 C110,-34 160,-60 212,-118 C140,-86 -60,-76 -180,-96 Z',
      );
      form(
        b,
        lit(b, stripe),
        'M-180,-96 L-175,-82 C-60,-62 130,-70 200,-104 L212,-118 C140,-86 -60,-76 -180,-96 Z',
      );
    });

/** A wooden boat on rollers, waiting for a buyer and the tide. */
export const hauledBoat = shoreline({
  sun: 0.2,
  palms: true,
  props: [
    (b, y) => {
      // Mast, yard and rolled sail come before the hull in the list, so the hull hides the foot of
      // the mast and it seems to stand inside the boat.
      stroke(b, half(b, '#7a5638'), 9, [
        [318, y - 80],
        [330, y - 320],
      ]);
      stroke(b, half(b, '#a8703f'), 8, [
        [180, y - 150],
        [330, y - 250],
        [440, y - 360],
      ]);
      stroke(b, lit(b, '#fbf3df'), 15, [
        [200, y - 158],
        [330, y - 244],
        [424, y - 338],
      ]);
    },
    hull(300, 1.25, '#a8683f', '#2f7f8c'),
    somebody(92, -10, 1.6, 'wave', { shirt: '#fffaf0', shorts: '#2f6f8f', cap: '#fffaf0' }),
  ],
});

/** A small boat with its oars. */
export const smallBoat = shoreline({
  sun: 0.8,
  props: [
    hull(320, 1.05, '#fbf4e4', '#c1452f'),
    (b, y) => {
      // The oar follows the hull in the list and therefore lies across it; the blade's turn of
      // -0.25 matches the slope of the shaft, 60 up over 240 along.
      stroke(b, half(b, '#c98743'), 9, [
        [190, y - 90],
        [430, y - 150],
      ]);
      disc(b, lit(b, '#c98743'), 446, y - 154, 32, 12, -0.25);
      disc(b, lit(b, '#e0723a'), 180, y + 8, 26, 24);
      disc(b, lit(b, '#f2d9a6'), 180, y + 6, 12, 10);
    },
  ],
});

/** Nets that dry, with their floats. */
export const nets = shoreline({
  sun: 0.3,
  props: [
    (b, y) => {
      for (const x of [60, 320, 584]) box(b, half(b, '#8a6546'), x, y - 250, 12, 260);
      // The outline hangs near y - 240 at the posts and sags by about 26 between them, along the
      // lower edge as well as the upper.
      const net: Point[] = [
        [64, y - 240],
        [200, y - 214],
        [326, y - 240],
        [460, y - 212],
        [590, y - 240],
        [580, y - 40],
        [440, y - 12],
        [330, y - 38],
        [190, y - 8],
        [70, y - 44],
      ];
      inside(b, net, () => {
        // Two sets of slanting lines cross to make the mesh. The range is far wider than the net
        // because a line shifts by 240 on its way down, and inside() keeps the strokes to the
        // outline. The cc makes them 80 percent opaque.
        for (let i = -20; i < 44; i++) {
          stroke(b, `${half(b, '#2f7f6a')}cc`, 2.4, [
            [i * 20, y - 260],
            [i * 20 + 240, y + 10],
          ]);
          stroke(b, `${lit(b, '#4f9f86')}cc`, 2.4, [
            [i * 20 + 240, y - 260],
            [i * 20, y + 10],
          ]);
        }
      });
      for (let i = 0; i < 13; i++) {
        const x = 74 + i * 42;
        // The absolute sine swings the floats between y - 240 and y - 216, about as deep as the
        // net's own sag.
        disc(b, lit(b, i % 2 ? '#e0723a' : '#fbf4e4'), x, y - 240 + Math.abs(Math.sin(i * 0.62)) * 24, 12, 9);
      }
      for (const [x, r] of [
        [500, 46],
        [556, 30],
      ] as Point[]) {
        disc(b, half(b, '#d9b04c'), x, y + 16, r, r * 0.5);
        disc(b, lit(b, '#f0cf7a'), x, y + 10, r * 0.8, r * 0.36);
      }
    },
    somebody(210, -14, 1.7, 'hold', { shirt: '#c1452f', shorts: '#3a3238', cap: '#fffaf0' }),
  ],
});

/** An outboard engine on its stand. */
export const outboard = shoreline({
  sun: 0.2,
  props: [
    (b, y) => {
      shade(b, 0.5, dark => disc(b, dark, 320, y + 10, 150, 14));
      for (const side of [-1, 1])
        stroke(b, half(b, '#9a5a34'), 14, [
          [320 + side * 26, y - 196],
          [320 + side * 116, y + 8],
        ]);
      // The plank runs from y - 206 to y - 180 and covers the upper ends of the legs at y - 196.
      box(b, lit(b, '#b5793f'), 228, y - 206, 184, 26);
      // The engine's origin lies just above the plank, so its negative heights are the hood and
      // its positive ones the shaft hanging below.
      at(b, 330, y - 210, 1.35, false, () => {
        form(
          b,
          half(b, '#5a646c'),
          'M-18,20 L22,20 L16,110 L44,118 L44,128 L10,128 C8,146 -6,150 -12,140 L-8,110 Z',
        );
        // Three blades about a third of a turn apart. Their centres move 14 up and down but only 3
        // sideways, which shows the screw almost edge on.
        for (const turn of [0, 2.1, 4.2])
          disc(b, lit(b, '#c9ced2'), -14 + Math.cos(turn) * 3, 130 + Math.sin(turn) * 14, 6, 15, turn);
        form(b, lit(b, '#2f5f8f'), 'M-58,-10 C-66,-70 -50,-104 -10,-106 L34,-104 C62,-100 66,-60 58,-8 Z');
        form(b, dim(b, '#2f5f8f'), 'M-58,-10 C-66,-70 -50,-104 -24,-106 C-40,-80 -42,-40 -34,-10 Z');
        form(b, lit(b, '#fffaf0'), 'M-52,-50 L60,-54 L61,-40 L-55,-36 Z');
        // Painted after shaft and hood, this collar hides the joint between them.
        form(b, half(b, '#3a3238'), 'M-50,-10 L54,-10 L40,24 L-36,24 Z');
        stroke(b, dim(b, '#3a3238'), 10, [
          [-50, 2],
          [-120, -14],
        ]);
      });
    },
  ],
});

/** A ladder against a house, and somebody who is not afraid. */
export const ladder: Prop = (b, y) => {
  const foot = 250;
  for (const side of [0, 46])
    stroke(b, lit(b, '#c98743'), 9, [
      [foot + side, y + 16],
      [foot + 90 + side, 60],
    ]);
  for (let i = 1; i < 12; i++) {
    const t = i / 12;
    // The rungs follow the same line as the rails: at t = 1 the height is y + 16 - (y - 44) = 60,
    // the fixed upper end, whatever y is. With y at 414 the sixth rung lies at 430 - 185 = 245.
    // The loop runs from 1 to 11, so the two ends stay free.
    stroke(b, half(b, '#c98743'), 6, [
      [foot + 90 * t, y + 16 - (y - 44) * t],
      [foot + 46 + 90 * t, y + 16 - (y - 44) * t],
    ]);
  }
  somebody(foot + 82, 150, 1.7, 'wave', { shirt: '#e0a03a', shorts: '#2f4f6a', cap: '#fffaf0' })(b, y);
  each([0, 1, 2], i =>
    frond(b, i % 2 ? lit(b, '#d9b06c') : half(b, '#c79a5c'), 120 + i * 30, y + 24, -0.2 - i * 0.2, 110, 0.1),
  );
  // The assertion relies on CLOTHS having at least two entries.
  box(b, lit(b, CLOTHS[1]!), 440, y - 30, 70, 44);
};
