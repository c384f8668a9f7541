/*
 * Paints the outdoor town pictures: a fort, a mosque, ruins, a square, a festival and yoga by the
 * sea. Each exported function takes an options object, which must be given even if empty, and
 * returns a painter that draws on the Brush it receives. Painting runs roughly from back to front,
 * so later calls cover earlier ones, and moving a line changes what hides what. Scenes that accept
 * a `who` call it last with 440 as its ground height. The random choices made here draw on the
 * brush's own `rnd`, so adding or reordering draws can change the picture that follows.
 */
import { between } from '../../town/random';
import { dhow, moored } from '../boats';
import {
  any,
  arc,
  type Brush,
  box,
  cut,
  dabs,
  dim,
  disc,
  each,
  form,
  glow,
  HEIGHT,
  half,
  lit,
  type Point,
  shade,
  stroke,
  WIDTH,
} from '../brush';
import { carvedDoor, crenels, minaret, plaster, skyline, WALLS, type Wall } from '../buildings';
import { mix } from '../light';
import { basketOnHead, donkey, person, type Robe } from '../living';
import { baobab, birds, bush, palm, sea, sky } from '../nature';
import { basket, CLOTHS, drum, flags } from '../things';
import { type Prop, street } from './scene';

/** People standing and walking about, the far ones first. */
function crowd(b: Brush, many: number, base: number, deep: number, size: number, from = 40, to = 600): void {
  // One number per person sets both height on the page and size. Sorting them upwards paints the
  // smallest and highest first, so nearer people overlap farther ones.
  const people = Array.from({ length: many }, () => b.rnd()).sort((one, other) => one - other);
  for (const near of people) {
    // The list holds kanzu and kanga twice and buibui once, so an even pick gives them two chances
    // in five against one.
    const robe = any<Robe>(b, ['kanzu', 'kanga', 'kanga', 'buibui', 'kanzu']);
    // Size runs from 0.72 to 1.12 times the given size. With base 376, deep 70 and size 0.62, a
    // `near` of 0.5 puts the feet at 411 and the scale at about 0.57.
    const [x, y, s] = [between(b.rnd, from, to), base + near * deep, size * (0.72 + near * 0.4)];
    person(b, x, y, s, robe, any(b, CLOTHS), b.rnd() < 0.5);
    // The extra draw happens just for a kanga, because `&&` stops early for the others. The basket
    // reuses the person's x, y and s, so it must get the same values to sit on the head.
    if (robe === 'kanga' && b.rnd() < 0.25) basketOnHead(b, x, y, s);
  }
}

/** The fort over its square. */
export const fort =
  ({ wall = 'coral' as Wall, many = 7, tree = true, bunting = false, creek = false }) =>
  (b: Brush): void => {
    sky(b, 330, 0.8, 3);
    birds(b, 300, 70, 5);
    palm(b, 590, 340, 260, 0.06);
    const colour = WALLS[wall];
    plaster(b, colour, [
      [120, 176],
      [520, 176],
      [520, 350],
      [120, 350],
    ]);
    shade(b, 0.22, dark => box(b, dark, 120, 176, 120, 176));
    // The row runs from 170 to 470 and both ends are tucked away: the towers painted next reach in
    // to 190 on the left and from 450 on the right.
    crenels(b, lit(b, colour), 170, 180, 300, 22);
    // `Point` serves here as a plain pair type: the numbers are a tower's left edge and its width,
    // not a position.
    for (const [x, w] of [
      [70, 120],
      [450, 132],
    ] as Point[]) {
      // The sides lean in by 8 at the top, so the first tower is 120 wide at its foot (70 to 190)
      // and 104 at its head (78 to 182).
      plaster(b, colour, [
        [x, 352],
        [x + 8, 136],
        [x + w - 8, 136],
        [x + w, 352],
      ]);
      shade(b, 0.75, dark =>
        cut(b, dark, [
          [x, 352],
          [x + 8, 136],
          [x + w * 0.34, 136],
          [x + w * 0.3, 352],
        ]),
      );
      crenels(b, lit(b, colour), x + 4, 140, w - 8, 24);
      for (const v of [190, 250]) box(b, dim(b, '#5a4652'), x + w * 0.56, v, 7, 24);
    }
    // The steps are 216, 270, 324, 378 and 432. The test drops 324, which is 4 from the centre,
    // and leaves the wall above the door at 320 bare.
    for (let x = 216; x < 440; x += 54) if (Math.abs(x - 320) > 40) box(b, dim(b, '#5a4652'), x, 218, 8, 22);
    carvedDoor(b, 320, 352, 68, 104, '#7d4526', true);
    // Walls, towers and door reach 350 to 352, so the street has to follow them to cover their
    // lower edges.
    street(b, 350, '#e3caa0');
    if (tree) {
      stroke(b, dim(b, '#7a5a44'), 20, [
        [120, 430],
        [126, 360],
        [118, 296],
      ]);
      bush(b, 110, 330, 240, 150);
      shade(b, 0.4, dark => disc(b, dark, 150, 432, 140, 12));
    }
    if (bunting) {
      // Both strings end at 330, 60. Move that point in both calls or the line of flags breaks in
      // the middle.
      flags(b, [-10, 110], [330, 60], 15);
      flags(b, [330, 60], [660, 120], 15);
    }
    if (creek) {
      sea(b, 404, HEIGHT, 0.8);
      moored(b, 190, 446, 1.2, '#2f6f7a');
    }
    // With a creek the feet stay between 376 and 396, short of the water that starts at 404.
    // Without it they spread down to 446.
    crowd(b, many, 376, creek ? 20 : 70, 0.62, 190, 600);
  };

/** A mosque and its minaret; the village one is round, others are plain and square. */
export const mosque =
  ({
    tower = 'round',
    wall = 'lime',
    who,
  }: {
    tower?: 'round' | 'square' | 'twin' | 'none';
    wall?: Wall;
    who?: Prop;
  }) =>
  (b: Brush): void => {
    sky(b, 340, tower === 'round' ? 0.2 : 0.76, 3);
    birds(b, 200, 90, 5);
    const colour = WALLS[wall];
    // The twin towers stand at 448 and 62, and the left one would hide a palm at 80, so the tree
    // moves to the other side.
    palm(b, tower === 'twin' ? 560 : 80, 380, 250, 0.08);
    if (tower === 'round') minaret(b, 440, 362, 336);
    if (tower === 'none') {
      skyline(b, 372, 380, 690, 150, ['coral', 'cream', 'rose']);
      // The dome reaches from 182 to 274, but the hall painted later covers it from 226 down,
      // which leaves the upper part showing. The finial starts at 186, just inside the dome.
      disc(b, lit(b, '#e9dcc0'), 255, 228, 62, 46);
      stroke(b, half(b, '#c79a3c'), 3, [
        [255, 186],
        [255, 162],
      ]);
    }
    // The table turns the tower kind into centre lines. Round and none give empty lists and skip
    // the loop, having been dealt with above; a new kind needs an entry here.
    for (const x of { round: [], none: [], square: [454], twin: [448, 62] }[tower]) {
      plaster(b, colour, [
        [x - 30, 96],
        [x + 30, 96],
        [x + 38, 362],
        [x - 38, 362],
      ]);
      shade(b, 0.6, dark =>
        cut(b, dark, [
          [x - 38, 362],
          [x - 30, 96],
          [x - 14, 96],
          [x - 18, 362],
        ]),
      );
      box(b, lit(b, '#6f9a94'), x - 40, 152, 80, 10);
      // This is a full oval from 64 to 128. The box on the next line, in the wall colour, covers
      // it from 96 down and makes it a dome.
      disc(b, lit(b, '#6fa39a'), x, 96, 28, 32);
      box(b, lit(b, colour), x - 34, 96, 68, 34);
      stroke(b, half(b, '#c79a3c'), 3, [
        [x, 66],
        [x, 44],
      ]);
      // Since y grows downwards, the arc from pi to twice pi passes over the top from left to
      // right. It joins the left side to the right side in one outline.
      for (const v of [180, 240])
        cut(b, dim(b, '#5a5668'), [
          [x - 8, v + 34],
          [x - 8, v + 8],
          ...arc(x, v + 8, 8, 9, Math.PI, Math.PI * 2, 6),
          [x + 8, v + 34],
        ]);
    }
    plaster(b, colour, [
      [110, 226],
      [400, 226],
      [400, 378],
      [110, 378],
    ]);
    crenels(b, lit(b, colour), 110, 230, 290, 20);
    shade(b, 0.25, dark => box(b, dark, 110, 240, 290, 5));
    // The arches leave a gap for the door at 255: the second ends at 223 and the third begins at
    // 287.
    for (const x of [152, 206, 304, 358]) {
      cut(b, mix(dim(b, colour), '#2b2238', 0.45), [
        [x - 17, 368],
        [x - 17, 300],
        ...arc(x, 300, 17, 26, Math.PI, Math.PI * 2, 8),
        [x + 17, 368],
      ]);
      if (b.hour.lamps) glow(b, '#ffb34d', x, 330, 54, 0.9);
    }
    carvedDoor(b, 255, 380, 54, 96, '#2f7a5c', true);
    street(b, 376, '#e6cfa6');
    // Each step starts 9 further left and is 18 wider, so all three stay centred on 255: 216 + 39,
    // 207 + 48 and 198 + 57. They come after the street because they lie on it.
    for (let i = 0; i < 3; i++)
      box(b, mix(lit(b, '#fbf3e2'), half(b, '#fbf3e2'), i * 0.25), 216 - i * 9, 378 + i * 7, 78 + i * 18, 8);
    who?.(b, 440);
  };

/** Walls that the baobabs keep. */
export const ruins =
  ({
    wall = 'coral' as Wall,
    pillar = true,
    mirror = false,
    coast,
    crops,
    who,
  }: {
    wall?: Wall;
    pillar?: boolean;
    mirror?: boolean;
    coast?: boolean;
    crops?: boolean;
    who?: Prop;
  }) =>
  (b: Brush): void => {
    // The save pairs with the restore near the end, which undoes the mirroring before `who` is
    // called, so people keep their given place and facing.
    b.g.save();
    if (mirror) {
      // The move must come before the flip. Together they send x to WIDTH - x; the other way round
      // the picture would land off the canvas.
      b.g.translate(WIDTH, 0);
      b.g.scale(-1, 1);
    }
    sky(b, 320, 0.76, 3);
    if (coast) {
      sea(b, 268, 344, 0.76);
      dhow(b, 470, 300, 0.5);
    } else for (let x = -20; x < 680; x += 66) bush(b, x, 340, 130, 90);
    // The ground covers everything from 322 down, so of the sea drawn from 268 to 344 a strip of
    // 54 remains visible.
    box(b, lit(b, coast ? '#d9c68a' : '#a9b56c'), -6, 322, WIDTH + 12, 170);
    dabs(b, half(b, '#7d9a54'), [0, 324, WIDTH, 150], 60, 30, 4, -1.3);
    // Coast wins over crops in the choice of trees, and the baobab needs both to be off. The crop
    // rows further down test `crops` alone, so a coast can have them too.
    if (coast)
      for (const [x, h] of [
        [520, 250],
        [596, 200],
      ] as Point[])
        palm(b, x, 366, h, 0.08);
    else if (crops) {
      for (const [x, h] of [
        [470, 250],
        [590, 270],
      ] as Point[])
        palm(b, x, 350, h, 0.06);
    } else baobab(b, 500, 366, 300);
    // The stone stays a base colour here; `lit` and `half` are applied where it is used.
    const stone = mix(WALLS[wall], '#a58f7c', 0.4);
    plaster(
      b,
      stone,
      [
        [40, 360],
        [44, 190],
        [90, 178],
        [120, 196],
        [300, 186],
        [322, 240],
        [360, 262],
        [366, 360],
      ],
      2,
    );
    // These pairs are a centre and a half width, so the openings span 86 to 154 and 192 to 276.
    // They are painted over the stone, not cut through it.
    for (const [x, w] of [
      [120, 34],
      [234, 42],
    ] as Point[]) {
      cut(b, mix(dim(b, '#6f8a5a'), '#2b2238', 0.25), [
        [x - w, 360],
        [x - w, 268],
        ...arc(x, 268, w, 46, Math.PI, Math.PI * 2, 10),
        [x + w, 360],
      ]);
      // The rim follows the same arc 6 further out. At 6 thick its inner edge lies 3 outside the
      // opening.
      stroke(b, mix(lit(b, stone), '#ffffff', 0.25), 6, arc(x, 268, w + 6, 52, Math.PI, Math.PI * 2, 10));
    }
    shade(b, 0.5, dark =>
      cut(b, dark, [
        [40, 360],
        [44, 190],
        [70, 184],
        [64, 360],
      ]),
    );
    if (pillar) {
      plaster(
        b,
        stone,
        [
          [384, 392],
          [392, 130],
          [404, 108],
          [420, 132],
          [430, 392],
        ],
        2,
      );
      shade(b, 0.7, dark =>
        cut(b, dark, [
          [384, 392],
          [392, 130],
          [402, 112],
          [404, 392],
        ]),
      );
    }
    for (let i = 0; i < 9; i++)
      disc(
        b,
        i % 2 ? half(b, stone) : lit(b, stone),
        between(b.rnd, 30, 440),
        between(b.rnd, 366, 390),
        between(b.rnd, 8, 18),
        between(b.rnd, 5, 10),
      );
    if (crops)
      for (let row = 0; row < 3; row++)
        for (let i = 0; i < 9; i++) {
          // Rows come nearer as they go down: y goes 404, 436, 468 and size 0.8, 1.02, 1.24. The
          // shift of 24 per row keeps plants from standing in straight columns.
          const [x, y, size] = [20 + i * 76 + row * 24, 404 + row * 32, 0.8 + row * 0.22];
          for (const angle of [-2.6, -2, -1.2, -0.5])
            disc(
              b,
              angle > -1.6 ? lit(b, '#77ab58') : half(b, '#4f8f4d'),
              x + Math.cos(angle) * 15 * size,
              y + Math.sin(angle) * 15 * size,
              17 * size,
              6 * size,
              angle,
            );
        }
    b.g.restore();
    who?.(b, 440);
  };

/** A square with its tree, where the day is spent. */
export const square =
  ({ stall = true, well = false, who }: { stall?: boolean; well?: boolean; who?: Prop }) =>
  (b: Brush): void => {
    sky(b, 220, 0.7, 2);
    skyline(b, 300, -20, 690, 128, ['lime', 'rose', 'cream', 'coral']);
    street(b, 298, '#ead2a6');
    shade(b, 0.38, dark => disc(b, dark, 300, 388, 210, 34));
    stroke(b, dim(b, '#7a5a44'), 34, [
      [290, 384],
      [300, 310],
      [286, 230],
    ]);
    stroke(b, half(b, '#9a7658'), 12, [
      [300, 380],
      [308, 310],
      [296, 240],
    ]);
    stroke(b, dim(b, '#7a5a44'), 16, [
      [294, 280],
      [350, 220],
      [400, 190],
    ]);
    bush(b, 250, 232, 300, 190);
    bush(b, 400, 216, 230, 150);
    // Two equal ovals 8 apart make the round seat: the lower one shows as its edge, the upper one
    // is its top.
    disc(b, half(b, '#e6d3b0'), 296, 384, 84, 17);
    disc(b, lit(b, '#f6e8cc'), 296, 376, 84, 17);
    // The seat has just covered the trunk from about 359 down. This short piece puts the trunk
    // back, so the seat seems to ring it.
    stroke(b, dim(b, '#7a5a44'), 32, [
      [291, 372],
      [294, 350],
    ]);
    if (stall) {
      for (const x of [440, 590]) box(b, half(b, '#8a6546'), x, 300, 7, 110);
      // Neighbouring strips overlap at the lower edge by 11 at first and by 3 at the last pair, 2
      // less each time. Seven strips would still close; an eighth would leave a gap.
      for (let i = 0; i < 6; i++)
        cut(b, lit(b, i % 2 ? '#fbf1da' : '#c1452f'), [
          [436 + i * 28, 280],
          [464 + i * 28, 280],
          [470 + i * 27, 318],
          [430 + i * 29, 318],
        ]);
      box(b, half(b, '#b08a62'), 432, 366, 172, 46);
      each([['#e9b93c'], ['#d9532f', '#e9723a'], ['#7fae4c'], ['#f0a03a']], (fill, i) =>
        basket(b, 456 + i * 42, 372, 36, fill),
      );
    }
    // The well takes the same ground as the stall, which is on by default, so a scene with a well
    // should pass `stall: false`.
    if (well) {
      disc(b, half(b, '#d8c4a2'), 500, 412, 62, 18);
      box(b, half(b, '#d8c4a2'), 438, 372, 124, 40);
      disc(b, lit(b, '#f3e3c4'), 500, 372, 62, 18);
      disc(b, dim(b, '#2f5a66'), 500, 373, 48, 12);
      for (const x of [446, 554]) box(b, half(b, '#8a6546'), x - 4, 270, 8, 104);
      box(b, half(b, '#8a6546'), 436, 266, 128, 9);
      stroke(b, lit(b, '#e9d8b0'), 2, [
        [500, 274],
        [500, 340],
      ]);
      // The bucket's rim is at 338 and the rope ends at 340, so the two join, and its bottom at
      // 360 hangs clear of the water at 373.
      form(b, half(b, '#4d6a7a'), 'M-12,0 L12,0 L9,22 L-9,22 Z', 500, 338);
    }
    who?.(b, 440);
  };

/** The day that the whole town is out. */
export const festival =
  ({ race = false, drums = true }) =>
  (b: Brush): void => {
    sky(b, 230, 0.7, 3);
    skyline(b, 290, -20, 690, 110, ['lime', 'cream', 'rose', 'lime']);
    if (!race) minaret(b, 500, 290, 200);
    street(b, 288, '#ecd3a4');
    flags(b, [-10, 60], [320, 40], 15, 19);
    flags(b, [320, 40], [660, 66], 15, 19);
    flags(b, [-10, 130], [330, 96], 13, 16);
    flags(b, [330, 96], [660, 140], 13, 16);
    // The far crowd stands between 306 and 328. The larger, nearer one below stands from 380 to
    // 430 and has to be painted after it.
    crowd(b, race ? 16 : 13, 306, 22, 0.56, 10, 630);
    if (race) {
      donkey(b, 170, 402, 1.2, false, 'rider', '#8a6f60');
      donkey(b, 330, 432, 1.45, false, 'rider');
      donkey(b, 540, 412, 1.3, false, 'rider', '#cbbfb0');
      for (const [x, y] of [
        [90, 408],
        [226, 438],
        [440, 420],
      ] as Point[])
        for (let i = 0; i < 4; i++) disc(b, `${lit(b, '#f6e2b8')}aa`, x - i * 15, y - i * 3, 11 - i * 1.4, 7);
    } else {
      crowd(b, 7, 380, 50, 0.9, 60, 580);
      // Drums are looked at just when there is no race, so the option has no effect on a race day.
      if (drums)
        for (const [colour, x] of [
          ['#b5532f', 120],
          ['#2f7f8c', 178],
          ['#b5532f', 500],
        ] as const)
          drum(b, x, 466, 1.15, colour);
    }
  };

/** Somebody on a mat, one leg up, as steady as a heron. */
function yogi(b: Brush, x: number, y: number, size: number, colour: string): void {
  // All heights below are measured up from the feet at y and multiplied by the size, so the figure
  // grows from the ground.
  const skin = half(b, '#7a4a30');
  const s = size;
  shade(b, 0.4, dark => disc(b, dark, x, y, 30 * s, 4 * s));
  stroke(b, half(b, colour), 9 * s, [
    [x, y - 46 * s],
    [x, y - 24 * s],
    [x, y - 3 * s],
  ]);
  // The raised leg leaves the hip, bends at a knee 24 to the side and comes back to the standing
  // leg at 24 above the ground.
  stroke(b, lit(b, colour), 9 * s, [
    [x + 2 * s, y - 46 * s],
    [x + 24 * s, y - 34 * s],
    [x + 4 * s, y - 24 * s],
  ]);
  stroke(b, lit(b, '#fbf1da'), 14 * s, [
    [x, y - 74 * s],
    [x, y - 60 * s],
    [x, y - 50 * s],
  ]);
  // The two sides mirror each other and meet at 122, above the head. They come before the head so
  // that it covers them where they cross.
  for (const side of [-1, 1])
    stroke(b, skin, 5 * s, [
      [x + side * 6 * s, y - 76 * s],
      [x + side * 17 * s, y - 98 * s],
      [x, y - 122 * s],
    ]);
  disc(b, skin, x, y - 92 * s, 7.4 * s, 8.6 * s);
  disc(b, dim(b, '#3a2a2a'), x, y - 97 * s, 7.6 * s, 6 * s);
  disc(b, dim(b, '#3a2a2a'), x, y - 105 * s, 3.6 * s);
}

/**
 * Three people on mats before the sea, on a beach or, with `roof`, on a rooftop. The sea is
 * painted to the bottom either way, and the sand or roof then covers its lower part.
 */
export const yoga =
  ({ roof = false }) =>
  (b: Brush): void => {
    sky(b, 250, 0.5, 3);
    sea(b, 250, HEIGHT, 0.5);
    if (roof) {
      skyline(b, 330, -20, 690, 70);
      minaret(b, 116, 330, 190);
      box(b, half(b, WALLS.lime), -6, 346, WIDTH + 12, 30);
      crenels(b, half(b, WALLS.lime), -6, 348, WIDTH + 12, 18);
      box(b, lit(b, '#ecd5ad'), -6, 372, WIDTH + 12, 120);
    } else {
      cut(b, lit(b, '#f3dca8'), [
        [-6, 356],
        [200, 340],
        [430, 350],
        [646, 336],
        [646, 490],
        [-6, 490],
      ]);
      palm(b, 596, 420, 300, -0.06);
    }
    [
      [150, 418, 1.15],
      [320, 450, 1.6],
      [500, 420, 1.15],
    ].forEach(([x, y, size], i) => {
      const w = 46 * size!;
      // The mat takes the odd entry and the yogi the even one before it, so with two or more
      // cloths the pair never shares an entry. The remainder keeps the index in range.
      cut(b, lit(b, CLOTHS[(i * 2 + 1) % CLOTHS.length]!), [
        [x! - w * 0.86, y! - 9],
        [x! + w * 0.86, y! - 9],
        [x! + w, y! + 11],
        [x! - w, y! + 11],
      ]);
      yogi(b, x!, y!, size!, CLOTHS[(i * 2) % CLOTHS.length]!);
    });
  };
