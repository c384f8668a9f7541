/*
 * Paints people's places of work: sewing, a barber, a water tap, block laying, welding, a
 * handcart, sacks of goods and a classroom. Most are built by one helper that takes a wall and a
 * list of props, and the result is a finished painter with no options. When it runs, it lays the
 * wall and street and then calls the props in turn with the same ground height, 430. The order of
 * the props is therefore the depth of the picture. The classroom paints its own wall and floor.
 */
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
  glow,
  half,
  lit,
  shade,
  stroke,
  WIDTH,
} from '../brush';
import { plaster, WALLS, type Wall, window } from '../buildings';
import { mix } from '../light';
import { CLOTHS, cloth, pot } from '../things';
import { somebody } from './figures';
import type { Prop } from './scene';
import { street } from './scene';

/** People at work before a wall. */

const before =
  (wall: Wall, ...props: Prop[]) =>
  (b: Brush): void => {
    // The wall goes 6 past the top and sides, so no bare rim shows, and down to 380 so that the
    // street at 374 overlaps it.
    plaster(b, WALLS[wall], [
      [-6, -6],
      [WIDTH + 6, -6],
      [WIDTH + 6, 380],
      [-6, 380],
    ]);
    street(b, 374);
    for (const prop of props) prop(b, 430);
  };

/**
 * Base tones for metal and timber. They are passed through `lit`, `half` or `dim` with the brush
 * at the moment of painting.
 */
const IRON = '#5a646c';
const WOOD = '#9a5a34';

/**
 * Makes a bench as a prop: x and w give its span, `high` the length of its legs. The top surface
 * lies 14 above the legs, at y - high - 14, which is where things on the bench must stand.
 */
const bench =
  (x: number, w: number, high: number): Prop =>
  (b, y) => {
    shade(b, 0.5, dark => disc(b, dark, x + w / 2, y + 2, w * 0.56, 10));
    // The legs are 14 wide and set in 14 from both ends, which is why the right one starts at w -
    // 28. For 130 and 380 they stand at 144 and 482.
    for (const u of [x + 14, x + w - 28]) box(b, dim(b, WOOD), u, y - high, 14, high);
    box(b, lit(b, WOOD), x, y - high - 14, w, 16);
    box(b, half(b, WOOD), x, y - high + 2, w, 8);
  };

/** A sewing machine with a dress under its needle. */
export const sewing = before('cream', bench(130, 380, 120), (b, y) => {
  each([40, 84, 548, 592], (x, i) =>
    cloth(b, x, 60, 38, 190, CLOTHS[(i * 2 + 1) % CLOTHS.length]!, i % 2 === 0),
  );
  window(b, 320, 30, 60, 84, { colour: '#2f7f8c' });
  // 134 is the bench's leg height of 120 plus 14 for its top. Change it along with the 120 above,
  // or the machine floats or sinks.
  const top = y - 134;
  // The dress is painted before the machine, so the machine rests on it. Its x values are canvas
  // positions, while its heights count from the bench top.
  form(b, lit(b, '#e0723a'), 'M150,0 L330,-4 L340,6 L306,70 L250,58 L200,84 L160,60 Z', 0, top);
  // Inside this block coordinates are local to the machine, with 0, 0 at the middle of its base on
  // the bench, and are scaled by 1.15.
  at(b, 330, top, 1.15, false, () => {
    form(b, dim(b, '#3a3238'), 'M-110,0 L110,0 L110,-16 L-110,-16 Z');
    form(
      b,
      half(b, '#2f3a44'),
      'M60,-16 L60,-78 L-60,-70 L-60,-34 L-84,-34 L-84,-96 C-84,-108 -74,-112 -62,-112 L76,-116 C96,-116 104,-100 104,-84 L104,-16 Z',
    );
    stroke(b, lit(b, '#e3ac3c'), 3, [
      [-66, -96],
      [0, -100],
      [80, -102],
    ]);
    // The needle starts at the lower end of the machine's head, -34, and ends at -12, just past
    // the top of the base plate at -16.
    stroke(b, lit(b, '#dfe4e6'), 4, [
      [-72, -34],
      [-72, -12],
    ]);
    disc(b, half(b, IRON), 118, -78, 30);
    disc(b, lit(b, '#dfe4e6'), 118, -78, 20);
    disc(b, half(b, IRON), 118, -78, 8);
    box(b, lit(b, '#c1452f'), 20, -140, 16, 26);
  });
});

/** The barber's chair and his mirror. */
export const barber = before(
  'mint',
  (b, y) => {
    box(b, half(b, WOOD), 330, 50, 216, 190);
    box(b, lit(b, '#cfe7ee'), 344, 64, 188, 162);
    stroke(b, '#ffffffaa', 12, [
      [376, 190],
      [470, 90],
    ]);
    box(b, lit(b, WOOD), 316, 250, 244, 14);
    each(['#c1452f', '#e0a03a', '#2f7f8c', '#fbf4e4', '#7b4a78'], (colour, i) => {
      // Bottles are 38 high from 212, so they stand exactly on the shelf at 250. The caps are
      // centred and overlap the glass by 2.
      box(b, lit(b, colour), 336 + i * 42, 212, 22, 38);
      box(b, half(b, '#3a3238'), 341 + i * 42, 202, 12, 12);
    });
    // Each band is 26 high and starts 26 below the last, so the slanted bands meet without gaps.
    // Three colours go round twice.
    for (let i = 0; i < 6; i++)
      cut(b, lit(b, ['#c1452f', '#fffaf0', '#2f6fa8'][i % 3]!), [
        [66, 90 + i * 26],
        [96, 80 + i * 26],
        [96, 106 + i * 26],
        [66, 116 + i * 26],
      ]);
    shade(b, 0.5, dark => disc(b, dark, 216, y + 4, 92, 12));
    disc(b, half(b, IRON), 212, y, 60, 11);
    box(b, half(b, IRON), 202, y - 76, 20, 76);
    // Seat and back are placed around 212, but the arm and footrest below use canvas x values.
    // Moving the chair means changing both.
    form(b, lit(b, '#b23a34'), 'M-78,-74 L70,-74 L70,-100 L-50,-100 L-66,-226 L-92,-226 Z', 212, y);
    form(b, dim(b, '#b23a34'), 'M-78,-74 L70,-74 L70,-84 L-76,-84 Z', 212, y);
    stroke(b, half(b, IRON), 9, [
      [150, y - 140],
      [262, y - 142],
    ]);
    stroke(b, half(b, IRON), 7, [
      [270, y - 80],
      [300, y - 24],
      [326, y - 24],
    ]);
  },
  somebody(352, -6, 3, 'hold', { shirt: '#fffaf0', shorts: '#2f4f6a' }, true),
);

/** A pipe, a tap and a bucket that is nearly full. */
export const waterTap = before('sky', (b, y) => {
  stroke(b, half(b, '#8a8f86'), 18, [
    [320, -10],
    [320, 150],
  ]);
  for (const v of [40, 110]) box(b, dim(b, '#8a8f86'), 304, v, 32, 12);
  form(
    b,
    half(b, '#c98d33'),
    'M296,146 L344,146 L344,178 L420,178 C440,178 444,190 444,214 L414,214 C414,204 410,202 400,202 L296,202 Z',
  );
  box(b, half(b, '#c98d33'), 362, 142, 14, 36);
  stroke(b, lit(b, '#c1452f'), 14, [
    [338, 140],
    [400, 140],
  ]);
  // The stream is centred under the spout, whose mouth spans 414 to 444. It ends at y - 78, and
  // the water surface painted later covers that end.
  stroke(b, `${lit(b, '#bfe6ee')}ee`, 15, [
    [429, 214],
    [430, y - 78],
  ]);
  shade(b, 0.5, dark => disc(b, dark, 438, y + 4, 86, 12));
  form(b, lit(b, '#2f7fb0'), 'M-76,-90 L76,-90 L56,0 L-56,0 Z', 430, y);
  // The dark side repeats the bucket's left edge, from -76 at the rim to -56 at the foot, so the
  // outlines match.
  form(b, dim(b, '#2f7fb0'), 'M-76,-90 L-44,-90 L-32,0 L-56,0 Z', 430, y);
  disc(b, lit(b, '#cfeaf0'), 430, y - 90, 76, 13);
  disc(b, lit(b, '#ffffff'), 430, y - 90, 26, 5);
  pot(b, 130, y + 6, 84, 'leaves');
});

/** A wall that grows, block on block. */
export const blocks = before(
  'ochre',
  (b, y) => {
    for (let row = 0; row < 5; row++)
      for (let i = 0; i < 6 - (row > 2 ? row - 1 : 0); i++) {
        // Odd rows move 30 along, nearly half a block, so the joints do not line up. Steps of 68
        // and 46 around blocks of 66 and 44 leave joints of 2, and the lowest row ends exactly at
        // y.
        const [x, v] = [20 + i * 68 + (row % 2) * 30, y - 44 - row * 46];
        box(b, half(b, '#cbbba0'), x, v, 66, 44);
        // The lighter face is 4 narrower and 6 lower than the block beneath it, which leaves a
        // shaded edge at the right and the bottom.
        box(b, lit(b, (i + row) % 3 ? '#e6d8bc' : '#d9c7a4'), x, v, 62, 38);
        dabs(b, half(b, '#b8a684'), [x + 6, v + 6, 46, 24], 4, 12, 3);
      }
    disc(b, half(b, '#a8a49a'), 560, y + 10, 66, 16);
    form(b, lit(b, '#c9c5ba'), 'M-60,8 C-40,-40 30,-46 60,8 Z', 560, y);
    at(
      b,
      566,
      y - 34,
      1,
      false,
      () => {
        form(b, lit(b, '#dfe4e6'), 'M-50,0 L10,-16 L10,16 Z');
        stroke(b, half(b, WOOD), 12, [
          [14, 0],
          [56, -6],
        ]);
      },
      0.5,
    );
  },
  somebody(470, 0, 2.2, 'hold', { shirt: '#2f7f8c', shorts: '#6b5a4a', hat: '#f4ead6' }, true),
);

/** Sparks behind a gate. */
export const welding = before(
  'coral',
  (b, y) => {
    for (const x of [70, 290]) box(b, half(b, IRON), x, y - 250, 14, 250);
    for (let i = 0; i < 7; i++)
      stroke(b, half(b, IRON), 8, [
        [98 + i * 28, y - 240],
        [98 + i * 28, y - 8],
      ]);
    // The rails run from 70 to 304, the outer edges of the two posts, at 244, 120 and 10 above the
    // ground.
    for (const v of [244, 120, 10]) box(b, half(b, IRON), 70, y - v, 234, 11);
  },
  somebody(420, 0, 2.3, 'hold', { shirt: '#5b6fa8', shorts: '#3a3238', cap: '#3a3238' }, true),
  (b, y) => {
    // The point of the weld lies just right of the gate and left of the worker. This prop comes
    // last so that its light falls over both.
    const [x, v] = [316, y - 128];
    for (let i = 0; i < 26; i++) {
      // A direction over the full circle and a reach from 30 to 120. A spark starts at half its
      // reach and ends 10 lower than a straight line would: with direction 0 and reach 60 it goes
      // from x + 30, v to x + 60, v + 10.
      const [turn, far] = [b.rnd() * 6.283, 30 + b.rnd() * 90];
      stroke(b, i % 2 ? '#ffe9a8' : '#ffb34d', 3, [
        [x + Math.cos(turn) * far * 0.5, v + Math.sin(turn) * far * 0.5],
        [x + Math.cos(turn) * far, v + Math.sin(turn) * far + 10],
      ]);
    }
    // Glow and white core come after the sparks and cover the middle. Their colours are used as
    // written, without `lit`.
    glow(b, '#cfeaff', x, v, 130, 1);
    disc(b, '#ffffff', x, v, 13);
  },
);

/** A handcart with more on it than it should have. */
export const handcart = before(
  'rose',
  somebody(124, 0, 2.1, 'hold', { shirt: '#e0a03a', shorts: '#2f4f4a', cap: '#fffaf0' }),
  (b, y) => {
    window(b, 470, 40, 50, 80, { colour: '#2f7f8c' });
    shade(b, 0.5, dark => disc(b, dark, 390, y + 6, 190, 13));
    stroke(b, half(b, WOOD), 11, [
      [180, y - 128],
      [270, y - 82],
      [560, y - 70],
    ]);
    box(b, lit(b, WOOD), 250, y - 84, 316, 18);
    // The second number is the height of a box's top above the ground, so top less height gives
    // its underside. The first three rest on the cart at 84, the next two at 166 and the last at
    // 232. Keep the list from the bottom up.
    for (const [x, v, w, h, colour] of [
      [268, 166, 96, 82, '#d9b06c'],
      [366, 150, 84, 66, '#c98f4c'],
      [452, 174, 100, 90, '#e3c48b'],
      [300, 232, 90, 66, '#c98f4c'],
      [392, 226, 110, 60, '#2f7f8c'],
      [350, 282, 70, 50, '#e0723a'],
    ] as const) {
      box(b, lit(b, colour), x, y - v, w, h);
      box(b, half(b, colour), x, y - v, w * 0.22, h);
      box(b, mix(lit(b, colour), '#ffffff', 0.4), x + w * 0.5, y - v, 9, h);
    }
    disc(b, dim(b, '#3a3238'), 420, y - 44, 54);
    disc(b, lit(b, '#d8d2c8'), 420, y - 44, 40);
    // Four lines through the hub, an eighth of a turn apart, make eight spokes. Their reach of 40
    // matches the pale disc.
    for (let i = 0; i < 4; i++)
      stroke(b, half(b, IRON), 5, [
        [420 - Math.cos(i * 0.785) * 40, y - 44 - Math.sin(i * 0.785) * 40],
        [420 + Math.cos(i * 0.785) * 40, y - 44 + Math.sin(i * 0.785) * 40],
      ]);
  },
);

/** Open sacks before a store. */
export const sacks = before('lime', (b, y) => {
  box(b, dim(b, '#5a4246'), 200, 20, 240, 356);
  box(b, half(b, '#2f7f8c'), 180, 10, 20, 366);
  box(b, half(b, '#2f7f8c'), 440, 10, 20, 366);
  for (let row = 0; row < 3; row++) {
    box(b, half(b, WOOD), 200, 110 + row * 70, 240, 8);
    // Goods start at 72 and are 38 high, so they stand on the shelf at 110; both move down by 70
    // per row.
    for (let i = 0; i < 6; i++)
      box(b, lit(b, CLOTHS[(i + row * 2) % CLOTHS.length]!), 212 + i * 38, 72 + row * 70, 26, 38);
  }
  for (const [x, grain, size] of [
    [110, '#fff6d8', 1.1],
    [530, '#c1562b', 1.1],
    [250, '#e9b84f', 1.25],
    [400, '#8a5a3a', 1.25],
  ] as const)
    at(b, x, y + (size > 1.2 ? 26 : 0), size, false, () => {
      // The shadow is inside the block and grows with the sack. The added `66` makes it 40 percent
      // opaque.
      disc(b, `${dim(b, '#5a4a58')}66`, 8, 0, 72, 10);
      form(b, lit(b, '#e3cfa4'), 'M-58,-120 C-76,-60 -72,-10 -58,0 L58,0 C72,-10 76,-60 58,-120 Z');
      form(b, dim(b, '#e3cfa4'), 'M-58,-120 C-76,-60 -72,-10 -58,0 L-28,0 C-48,-30 -46,-80 -34,-120 Z');
      disc(b, half(b, '#c9b282'), 0, -120, 64, 20);
      disc(b, half(b, grain), 0, -124, 54, 17);
      form(b, lit(b, grain), 'M-50,-126 C-30,-160 30,-160 50,-126 C30,-114 -30,-114 -50,-126 Z');
      dabs(b, half(b, grain), [-34, -144, 66, 22], 16, 7, 3.6, 0.4);
    });
});

/** A blackboard and whoever did their homework. */
export const classroom = (b: Brush): void => {
  plaster(b, WALLS.mint, [
    [-6, -6],
    [WIDTH + 6, -6],
    [WIDTH + 6, 346],
    [-6, 346],
  ]);
  box(b, lit(b, '#c98f62'), -6, 340, WIDTH + 12, 150);
  dabs(b, half(b, '#a86f48'), [0, 346, WIDTH, 130], 20, 130, 3);
  box(b, half(b, WOOD), 120, 46, 330, 196);
  box(b, half(b, '#2f5a4a'), 132, 58, 306, 172);
  const chalk = '#f6f2e6dd';
  for (const [x, y, w] of [
    [156, 92, 120],
    [156, 122, 90],
    [156, 152, 140],
  ] as const)
    stroke(b, chalk, 4, [
      [x, y],
      [x + w * 0.5, y - 5],
      [x + w, y],
    ]);
  at(b, 366, 190, 0.8, false, () => {
    // The drawing is a path and not a list of points, so it is stroked directly on the canvas, and
    // colour and width have to be set by hand first.
    b.g.strokeStyle = chalk;
    b.g.lineWidth = 4.5;
    b.g.stroke(
      new Path2D(
        'M52,-15 Q14,-62 -27,-128 Q-25,-62 -43,-13 Q2,-25 52,-15 Z M-50,-8 C-44,12 26,17 46,5 L66,-12',
      ),
    );
  });
  window(b, 540, 60, 70, 120, { colour: '#2f7f8c' });
  // `somebody` returns a prop, which is called at once with its own ground height of 372, since no
  // helper runs it here.
  somebody(80, 0, 2.1, 'wave', { shirt: '#7b4a78', shorts: '#7b4a78' })(b, 372);
  // The back row at 400 comes before the larger front row at 470, so heads and desks in front
  // cover those behind.
  for (const [x, y, size, shirt] of [
    [250, 400, 1, '#fffaf0'],
    [420, 400, 1, '#2f6f8f'],
    [170, 470, 1.2, '#fffaf0'],
    [370, 470, 1.2, '#fffaf0'],
    [560, 470, 1.2, '#2f6f8f'],
  ] as const) {
    at(b, x, y, size, false, () => {
      form(b, lit(b, shirt), 'M-30,0 C-32,-44 -16,-56 0,-56 C16,-56 32,-44 30,0 Z');
      disc(b, half(b, '#7a4a30'), 0, -74, 20, 22);
      form(b, dim(b, '#2b2430'), 'M-21,-72 C-24,-104 24,-104 21,-72 C10,-64 -10,-64 -21,-72 Z');
    });
    // The desk follows its pupil and hides the lower edge of the shirt. Its top ends at y - 6 + 14
    // * size and its front starts at y + 8 * size, so they meet at size 1 and overlap above it; a
    // smaller size would open a gap.
    box(b, lit(b, WOOD), x - 62 * size, y - 6, 124 * size, 14 * size);
    box(b, half(b, WOOD), x - 62 * size, y + 8 * size, 124 * size, 40);
  }
};
