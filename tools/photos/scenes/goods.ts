/*
 * Paints still lifes of goods as layered flat shapes. A Thing is a function that takes the brush
 * and draws one article around its own origin; lying() pairs it with the numbers that place it,
 * and on() joins one or more such articles with a ground to form the exported photo. Articles that
 * come in several colours are made by functions returning a Thing, so one drawing serves many
 * photos. Within a drawing later shapes cover earlier ones, so the order of the lines matters.
 * Most colours pass through lit, half or dim with the brush, which gives bright, middle and dark
 * tones of one hue.
 */
import { box, dim, disc, each, form, half, lit, type Point, stroke } from '../brush';
import { mix } from '../light';
import { lying, on, type Thing } from './benches';
import { basket } from './woven';

/** What stands on the shelves of the shops, each laid out for its photo. */

// ---- cloth and basketry ----

export const blueBasket = on(
  'wood',
  '#c99a5c',
  false,
  lying(320, 278, 1.34, 0, basket('#2f6f8f', '#2f7f8c')),
);
export const redBasket = on(
  'cloth',
  '#e0a03a',
  false,
  lying(320, 278, 1.34, 0.03, basket('#c1452f', '#7b4a78')),
);

/** A cloth, folded and folded again. */
const folded =
  (ground: string, ...stripes: string[]): Thing =>
  b => {
    // The darker lower layer goes down first and reaches 16 units further down than the bright
    // one, so a strip of it stays visible as the fold.
    form(b, half(b, ground), 'M-150,-46 C-150,-60 150,-60 150,-46 L150,52 C150,64 -150,64 -150,52 Z');
    form(b, lit(b, ground), 'M-150,-54 C-150,-66 150,-66 150,-54 L150,36 C150,46 -150,46 -150,36 Z');
    // Wide stripes step in from the left by 34 and narrow ones from the right by 22, in the same
    // colour order. Four stripes end at -16 on the left and 46 on the right and stay apart; a
    // fifth pair would land at 18 and 24 and overlap.
    each(stripes, (stripe, i) => box(b, lit(b, stripe), -118 + i * 34, -62, 15, 104));
    each(stripes, (stripe, i) => box(b, lit(b, stripe), 112 - i * 22, -62, 8, 104));
    // The fringe starts at 44, inside the lower layer, so no gap opens between cloth and threads.
    // Each thread leans 2 units to the right.
    for (let x = -146; x < 150; x += 11)
      stroke(b, half(b, ground), 3, [
        [x, 44],
        [x + 2, 66],
      ]);
  };

export const kikois = on(
  'mat',
  '#e8c98a',
  true,
  lying(320, 350, 1.25, 0.03, folded('#2f6f8f', '#fbf1da', '#e0a03a', '#fbf1da')),
  lying(312, 240, 1.2, -0.04, folded('#e0723a', '#fbf1da', '#7b4a78')),
  lying(326, 136, 1.15, 0.05, folded('#fbf4e4', '#2f7f8c', '#173a63', '#2f7f8c')),
);

// ---- wood ----

const chest: Thing = b => {
  const wood = '#8a4b2c';
  form(b, half(b, wood), 'M-180,-40 L180,-40 L172,120 L-172,120 Z');
  // The lid ends at -36 while the body begins at -40, an overlap of 4 that keeps the ground from
  // showing through the seam.
  form(b, lit(b, wood), 'M-188,-96 C-180,-120 180,-120 188,-96 L188,-36 L-188,-36 Z');
  const brass = lit(b, '#e9b95a');
  for (const x of [-150, -50, 50, 150]) box(b, brass, x - 9, -110, 18, 228);
  // Fifteen studs a row, from -172 to 150. The upper row at -48 lies on the lid just above its
  // lower edge, the other near the foot of the body.
  for (let x = -172; x <= 172; x += 23) {
    disc(b, brass, x, -48, 5);
    disc(b, brass, x, 108, 5);
  }
  // The clasp comes after straps and studs because it lies over them, and it crosses the seam at
  // -36 to tie lid and body together.
  form(b, lit(b, '#f3cf7c'), 'M-26,-52 L26,-52 L20,6 C14,22 -14,22 -20,6 Z');
  disc(b, dim(b, wood), 0, -14, 6);
};
export const chests = on('mat', '#c1452f', false, lying(320, 250, 1.3, 0, chest));

const bowl: Thing = b => {
  // Four nested ovals make the hollow: rim shadow, bright rim, wall and floor. The inner ones
  // shrink and sink from -6 to 2 to 12, which makes the bowl look deep.
  disc(b, half(b, '#8a5a3a'), 0, 0, 132, 112);
  disc(b, lit(b, '#b5793f'), 0, -6, 128, 104);
  disc(b, half(b, '#7a4a2c'), 0, 2, 102, 80);
  disc(b, dim(b, '#7a4a2c'), 6, 12, 74, 54);
};
const spoon: Thing = b => {
  form(b, lit(b, '#c98743'), 'M-7,-20 L7,-20 L10,170 C4,180 -4,180 -10,170 Z');
  // The spoon's oval reaches down to -12 and the handle starts at -20, so the two join without a
  // gap.
  disc(b, lit(b, '#c98743'), 0, -60, 34, 48);
  disc(b, half(b, '#9a6230'), 0, -58, 23, 35);
};
export const bowls = on(
  'cloth',
  '#2f7f8c',
  true,
  lying(240, 250, 1.25, 0, bowl),
  lying(470, 220, 1.15, 0.2, spoon),
  lying(560, 230, 1.05, 0.32, spoon),
);

// ---- small and shining ----

const ring =
  (metal: string, stone: string): Thing =>
  b => {
    const { g } = b;
    g.lineWidth = 17;
    g.strokeStyle = lit(b, metal);
    g.beginPath();
    // An end angle of 7 is more than a full turn of about 6.28, so the canvas closes the circle.
    g.arc(0, 0, 56, 0, 7);
    g.stroke();
    disc(b, half(b, metal), 0, -62, 30, 24);
    disc(b, lit(b, stone), 0, -64, 22, 17);
    // The glint is plain translucent white that skips the toning helpers, and it must come last to
    // lie on the stone.
    disc(b, '#ffffffaa', -7, -69, 6, 4);
  };
const earring: Thing = b => {
  // Inside this function the name hides the exported photo that is also called silver.
  const silver = '#dfe4e6';
  stroke(b, half(b, silver), 6, [
    [-8, -86],
    [10, -100],
    [10, -66],
  ]);
  form(b, lit(b, silver), 'M-54,8 L60,8 L34,44 L-32,44 Z');
  form(b, half(b, silver), 'M4,-62 L4,2 L-46,2 Z');
  form(b, lit(b, silver), 'M10,-54 L10,2 L46,2 Z');
};
export const silver = on(
  'cloth',
  '#173a63',
  false,
  lying(190, 270, 1.3, -0.1, earring),
  lying(340, 250, 1.3, 0.08, earring),
  lying(510, 280, 1.1, 0.2, ring('#dfe4e6', '#2f7f8c')),
);

const necklace: Thing = b => {
  const colours = ['#c1452f', '#2f7f8c', '#fbf1da', '#e0a03a', '#173a63'];
  for (let i = 0; i < 44; i++) {
    // The beads run from 2.1 to 7.3 radians, about 1.08 short of a full turn. As y grows downwards
    // on a canvas, that opening is at the bottom. Dividing by 43 puts the last of the 44 beads
    // exactly on 7.3.
    const turn = 2.1 + (i / 43) * 5.2;
    const [x, y] = [Math.cos(turn) * 176, Math.sin(turn) * 132];
    // Beads 18 to 25 are the large ones. They lie around 4.7 radians, the top of the loop,
    // opposite the opening. The remainder keeps the colour index within the list, which is what
    // the assertion relies on.
    disc(b, lit(b, colours[i % colours.length]!), x, y, i > 17 && i < 26 ? 17 : 12);
    disc(b, '#ffffff66', x - 3, y - 4, 4);
  }
};
export const beads = on('wood', '#f0dcb4', true, lying(320, 250, 1.2, 0, necklace));

// ---- paper and paint ----

const book =
  (cover: string, mark: string): Thing =>
  b => {
    // The pages are set 8 to the right and 6 down from the cover, so once the cover is painted
    // they show as a strip of 12 at the right and 6 below.
    box(b, lit(b, '#fbf4e4'), -92, -118, 194, 244);
    box(b, lit(b, cover), -100, -124, 190, 244);
    box(b, half(b, cover), -100, -124, 22, 244);
    box(b, lit(b, '#fbf1da'), -54, -84, 118, 40);
    form(b, lit(b, mark), 'M-40,60 L50,60 L30,84 L-22,84 Z M0,-6 L0,54 L-42,54 Z M8,4 L8,54 L40,54 Z');
  };
export const books = on(
  'wood',
  '#8a5a3a',
  false,
  lying(210, 240, 1.25, -0.12, book('#2f7f8c', '#e9b95a')),
  lying(456, 250, 1.15, 0.14, book('#c1452f', '#fbf1da')),
);

const framed: Thing = b => {
  box(b, half(b, '#8a4b2c'), -200, -150, 400, 300);
  box(b, lit(b, '#fbf4e4'), -178, -128, 356, 256);
  box(b, lit(b, '#8fc6d8'), -150, -102, 300, 204);
  disc(b, lit(b, '#f6c65a'), 84, -44, 28);
  // A house is given by its left edge, its top and its wall colour. The height 102 - y sets its
  // foot on the picture's lower edge: a top of 26 gives 76. The last one ends at 64 + 86 = 150,
  // flush with the right edge, and each covers a little of its left neighbour.
  each<[number, number, string]>(
    [
      [-150, 26, '#f0dcb4'],
      [-84, 2, '#e8a87c'],
      [-10, 34, '#fbf1da'],
      [64, 12, '#d9937a'],
    ],
    ([x, y, wall]) => {
      box(b, lit(b, wall), x, y, 86, 102 - y);
      box(b, dim(b, wall), x + 32, y + 30, 20, 30);
    },
  );
};
export const painting = on('cloth', '#f0dcb4', false, lying(320, 240, 1.2, 0.02, framed));

/** A small dhow on its stand. */
const model: Thing = b => {
  form(b, half(b, '#8a4b2c'), 'M-60,112 L60,112 L74,136 L-74,136 Z');
  form(
    b,
    lit(b, '#a8653a'),
    'M-170,34 C-120,64 120,64 184,20 C160,96 90,116 0,116 C-90,116 -140,96 -170,34 Z',
  );
  form(b, lit(b, '#2f7f8c'), 'M-166,44 C-120,74 120,74 178,32 L174,44 C120,84 -120,86 -160,56 Z');
  stroke(b, half(b, '#5a3a2a'), 9, [
    [-6, 56],
    [10, -150],
  ]);
  form(b, lit(b, '#fbf4e4'), 'M-130,20 C-90,-60 -20,-150 110,-190 C90,-100 60,-20 20,34 Z');
};
export const dhowModel = on('wood', '#f0c88a', false, lying(316, 270, 1.25, 0, model));

// ---- jars, bottles and boxes ----

const jar =
  (inside: string, lid = '#8a4b2c'): Thing =>
  b => {
    form(b, lit(b, inside), 'M-62,-60 L62,-60 C76,-50 76,96 60,104 L-60,104 C-76,96 -76,-50 -62,-60 Z');
    // The shaded side repeats the right-hand curve of the body point for point; change one path
    // and the other has to follow.
    form(b, half(b, inside), 'M26,-60 L62,-60 C76,-50 76,96 60,104 L22,104 Z');
    box(b, lit(b, lid), -60, -94, 120, 36);
    box(b, lit(b, '#fbf1da'), -46, -14, 92, 62);
    stroke(b, '#ffffff77', 8, [
      [-54, -44],
      [-54, 84],
    ]);
  };
export const spices = on(
  'mat',
  '#c99a5c',
  true,
  lying(150, 260, 1.2, -0.04, jar('#c1572f')),
  lying(322, 240, 1.25, 0.02, jar('#e0a03a')),
  lying(496, 262, 1.2, 0.05, jar('#6f9a54')),
);
export const honey = on('cloth', '#6f9a54', true, lying(320, 256, 1.75, 0, jar('#e8952a', '#fbf1da')));

const packet =
  (colour: string, mark: string): Thing =>
  b => {
    form(b, lit(b, colour), 'M-82,-120 L82,-120 L90,126 L-90,126 Z');
    form(b, half(b, colour), 'M-82,-120 L82,-120 L80,-92 L-80,-92 Z');
    box(b, lit(b, '#fbf1da'), -58, -50, 116, 96);
    disc(b, lit(b, mark), 0, -2, 30, 36);
    stroke(b, half(b, mark), 6, [
      [-3, -34],
      [5, 0],
      [-3, 30],
    ]);
  };
export const coffee = on(
  'wood',
  '#8a5a3a',
  false,
  lying(230, 240, 1.3, -0.08, packet('#173a63', '#6a3f2a')),
  lying(460, 250, 1.2, 0.1, packet('#c1452f', '#b5793f')),
);

const bottle =
  (colour: string, cap: string): Thing =>
  b => {
    form(b, lit(b, colour), 'M-46,-70 C-46,-96 46,-96 46,-70 L50,126 L-50,126 Z');
    form(b, half(b, colour), 'M16,-90 C46,-90 46,-76 46,-70 L50,126 L18,126 Z');
    box(b, lit(b, cap), -22, -128, 44, 40);
    box(b, lit(b, '#ffffff'), -36, -24, 72, 86);
    box(b, lit(b, colour), -24, -6, 48, 9);
    box(b, half(b, colour), -24, 14, 34, 7);
  };
const tube =
  (colour: string, sun: string): Thing =>
  b => {
    form(b, lit(b, colour), 'M-62,-130 L62,-130 L44,92 L-44,92 Z');
    box(b, half(b, colour), -62, -140, 124, 16);
    box(b, lit(b, '#fbf4e4'), -34, 92, 68, 38);
    disc(b, lit(b, sun), 0, -34, 32);
    // Ten rays at 0.63 radians come to 6.3, close enough to a full turn for even spacing. They run
    // from 39 to 50 around the sun's centre at -34, which leaves a gap of 7 outside its radius of
    // 32.
    for (let i = 0; i < 10; i++) {
      const [x, y] = [Math.cos(i * 0.63), Math.sin(i * 0.63)];
      const ray: Point[] = [
        [x * 39, -34 + y * 39],
        [x * 50, -34 + y * 50],
      ];
      stroke(b, lit(b, sun), 6, ray);
    }
  };
export const sunCare = on(
  'cloth',
  '#8fc6d8',
  true,
  lying(220, 250, 1.25, -0.1, tube('#f6c65a', '#e0572f')),
  lying(440, 246, 1.2, 0.08, bottle('#e0723a', '#fbf4e4')),
);
export const hairCare = on(
  'cloth',
  '#d9a0b4',
  true,
  lying(200, 250, 1.2, -0.05, bottle('#7b4a78', '#fbf1da')),
  lying(340, 240, 1.25, 0.02, bottle('#6f9a54', '#3a3238')),
  lying(486, 256, 1.15, 0.07, bottle('#e0a03a', '#8a4b2c')),
);
export const repellent = on(
  'mat',
  '#6f9a54',
  true,
  lying(230, 250, 1.25, -0.06, bottle('#2f7f8c', '#e0a03a')),
  lying(450, 250, 1.2, 0.1, tube('#bcd6a8', '#3f7a4a')),
);

const carton =
  (colour: string): Thing =>
  b => {
    box(b, lit(b, '#fdfbf6'), -110, -66, 220, 132);
    box(b, lit(b, colour), -110, -66, 220, 36);
    box(b, half(b, colour), -90, 4, 120, 11);
    box(b, mix(lit(b, colour), '#ffffff', 0.5), -90, 28, 84, 9);
    // The two bars share the centre (72, 12), so they form an even cross. Its red is fixed
    // whatever colour the carton has.
    box(b, lit(b, '#c1452f'), 66, -8, 12, 40);
    box(b, lit(b, '#c1452f'), 52, 6, 40, 12);
  };
export const remedies = on(
  'cloth',
  '#a8d0c4',
  false,
  lying(210, 150, 1.2, -0.08, carton('#2f7f8c')),
  lying(430, 230, 1.2, 0.1, carton('#e0723a')),
  lying(220, 346, 1.2, 0.05, carton('#7b4a78')),
);

// ---- for the house, the boat and the road ----

const torch: Thing = b => {
  form(b, half(b, '#3a3238'), 'M-24,-20 L24,-20 L24,150 L-24,150 Z');
  form(b, lit(b, '#c1452f'), 'M-46,-90 L46,-90 L26,-16 L-26,-16 Z');
  disc(b, lit(b, '#fff3c4'), 0, -90, 45, 14);
};
const charger: Thing = b => {
  // The cable is painted before the box so that its first point, at y 40, disappears behind the
  // box, which ends at 44.
  stroke(b, half(b, '#3a3238'), 9, [
    [0, 40],
    [20, 130],
    [130, 120],
    [150, 20],
    [90, -40],
    [170, -90],
  ]);
  form(b, lit(b, '#fdfbf6'), 'M-50,-50 L50,-50 L50,44 L-50,44 Z');
  for (const x of [-22, 12]) box(b, half(b, '#8f9aa3'), x, -80, 10, 32);
};
export const gadgets = on(
  'wood',
  '#8fa6b8',
  false,
  lying(180, 220, 1.25, -0.2, torch),
  lying(390, 260, 1.25, 0, charger),
);

const coil: Thing = b => {
  const rope = '#d6b27a';
  // Rings are 24 apart and 21 wide, so a thin line of ground separates them, and the alternating
  // tones tell one turn from the next.
  each([132, 108, 84, 60, 36], (r, i) => {
    const { g } = b;
    g.lineWidth = 21;
    g.strokeStyle = i % 2 ? half(b, rope) : lit(b, rope);
    g.beginPath();
    g.ellipse(0, 0, r, r * 0.92, 0, 0, 7);
    g.stroke();
  });
  // The loose end starts within the width of the outermost ring, so it seems to grow out of the
  // coil.
  stroke(b, lit(b, rope), 20, [
    [120, 40],
    [190, 90],
    [230, 60],
  ]);
};
export const rope = on('wood', '#2f6f8f', false, lying(290, 240, 1.3, 0, coil));
