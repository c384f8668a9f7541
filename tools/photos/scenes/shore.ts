/*
 * Paints whole seaside scenes on the canvas behind a Brush, working from sky and sea in the
 * distance to whatever stands in front. A scene is either a plain painter or a factory that takes
 * options and returns the painter, so options are settled before drawing begins. There is no depth
 * sorting: later strokes cover earlier ones, and the order of calls decides what hides what. Where
 * a scene accepts a `who` prop, it is called last with the ground height on which it should stand.
 * The painters share the canvas state and the random source `b.rnd`, so a changed transform or
 * alpha has to be put back.
 */
import { between } from '../../town/random';
import { dhow, moored, speedboat } from '../boats';
import {
  any,
  type Brush,
  box,
  cut,
  dabs,
  dim,
  disc,
  each,
  fade,
  form,
  HEIGHT,
  half,
  inside,
  lit,
  type Point,
  round,
  shade,
  stroke,
  WIDTH,
} from '../brush';
import { crenels, minaret, plaster, skyline, thatch, WALLS, type Wall, window } from '../buildings';
import { mix } from '../light';
import { cat, fish } from '../living';
import { baobab, birds, bush, frond, palm, sand, sea, shore, sky } from '../nature';
import { CLOTHS, cushion } from '../things';
import type { Prop } from './scene';

/** A dhow on the open water; others may be about. */
export const sailing =
  ({
    at = 0.4,
    size = 2.1,
    others = 1,
    cloth = '#fbf3df',
    horizon = 276,
    land = true,
    palms = false,
    mirror = false,
    leap = false,
  }) =>
  (b: Brush): void => {
    // The sun goes to the side away from the main boat: `at` 0.4 gives 0.74 of the width, while
    // 0.5 or more gives 0.24. The land below makes the same choice, which keeps the water behind
    // the boat open.
    const sun = at < 0.5 ? 0.74 : 0.24;
    sky(b, horizon, sun, 4);
    if (land) shore(b, horizon, at < 0.5 ? 380 : -30, at < 0.5 ? 680 : 270, 24);
    sea(b, horizon, HEIGHT, sun);
    // The other boats gather around the sun, each 70 further right, and the remainder brings one
    // that runs past the right edge back in on the left. Height and size grow together, so later
    // boats look nearer: the third sits 36 below the horizon at size 0.56.
    for (let i = 0; i < others; i++)
      dhow(
        b,
        (sun * WIDTH + between(b.rnd, -110, 110) + i * 70) % WIDTH,
        horizon + 10 + i * 13,
        0.3 + i * 0.13,
        i % 2 === 0,
        any(b, ['#fbf3df', '#e9c9a0', '#d9738a', '#f0b04f']),
      );
    // Drawn after the small boats so that its sail covers any of them it meets.
    dhow(b, at * WIDTH, horizon + 104, size, mirror, cloth);
    birds(b, sun * WIDTH, 90, 4);
    if (leap) {
      // The splash comes first and the fish over it. Both have fixed places, so they do not follow
      // `at` or `horizon`.
      disc(b, lit(b, '#ffffff'), 512, 420, 40, 5);
      fish(b, 520, 380, 0.7, '#5f8fa8', -0.9);
    }
    // These fronds grow from a point outside the top left corner and come last, to hang in front
    // of the sky and boats as a frame.
    if (palms)
      for (const angle of [0.1, 0.5, 0.95, 1.5]) frond(b, dim(b, '#2b5a42'), -30, -20, angle, 250, 0.4);
  };

/** Sails side by side, and everybody's favourite in front. */
export const regatta = (b: Brush): void => {
  sky(b, 210, 0.5, 4);
  shore(b, 210, -40, 330, 20);
  sea(b, 210);
  const cloths = ['#fbf3df', '#e0723a', '#4f9aa6', '#e9b93c', '#d9738a', '#fbf3df'];
  // Stepping 211 and wrapping at 520 scatters the boats instead of lining them up: x runs 90, 301,
  // 512, 203, 414, 105. Meanwhile y goes from 240 to 410 and size from 0.5 to 1.7, so the last
  // colour in the list is the big boat in front.
  each(cloths, (colour, i) => dhow(b, 90 + ((i * 211) % 520), 240 + i * 34, 0.5 + i * 0.24, false, colour));
};

/**
 * Leaving out `house` means no house; when given, it is the name of a wall colour, not a yes or
 * no.
 */
interface Beach {
  tide?: 'left' | 'right';
  who?: Prop;
  palms?: number;
  house?: Wall;
}

/** The long beach, with the water running along it to the horizon. */
export const beach =
  ({ tide = 'left', who, palms = 2, house }: Beach) =>
  (b: Brush): void => {
    // The coordinates below are written for water on the left. For the right, x becomes WIDTH - x.
    // The shift must come before the scale, because the other way round the picture would land
    // outside the canvas.
    const flip = tide === 'right';
    b.g.save();
    if (flip) {
      b.g.translate(WIDTH, 0);
      b.g.scale(-1, 1);
    }
    sky(b, 200, 0.3, 3);
    sea(b, 200, HEIGHT, 0.3);
    // The waterline, from the horizon down to the front. The two shapes below reuse it with
    // different offsets.
    const edge: Point[] = [
      [470, 201],
      [420, 222],
      [392, 250],
      [330, 290],
      [300, 340],
      [190, 400],
      [130, 484],
    ];
    // Foam, pushed out over the water by an amount that grows towards the viewer: about 16 at y
    // 201, and 16 + 28.4 = 44.4 at y 484.
    round(b, lit(b, '#fffdf2'), [
      [480, 200],
      ...edge.map(([x, y]): Point => [x - 16 - (y - 200) * 0.1, y]),
      [80, 520],
      [700, 520],
      [700, 200],
    ]);
    // Wet sand covers the foam except for a strip along the edge. Its own offset grows only from 4
    // to about 8.5, so the strip widens with nearness.
    round(b, mix(lit(b, '#e3c08a'), half(b, '#b5b3a0'), 0.3), [
      [480, 200],
      ...edge.map(([x, y]): Point => [x - 4 - (y - 200) * 0.03, y]),
      [110, 520],
      [700, 520],
      [700, 200],
    ]);
    // Dry sand goes over the wet sand and stops short of the waterline, which leaves the damp band
    // showing between them.
    b.g.fillStyle = fade(b, [lit(b, '#f6e3b8'), lit(b, '#eccd92')], 0, 200, 0, HEIGHT);
    b.g.beginPath();
    b.g.moveTo(486, 200);
    b.g.bezierCurveTo(430, 250, 420, 290, 356, 330);
    b.g.bezierCurveTo(300, 370, 260, 410, 214, 490);
    b.g.lineTo(660, 490);
    b.g.lineTo(660, 196);
    b.g.closePath();
    b.g.fill();
    round(b, lit(b, '#f3dca8'), [
      [470, 204],
      [520, 186],
      [580, 170],
      [700, 150],
      [700, 300],
      [600, 262],
      [540, 224],
    ]);
    for (const [x, y, w] of [
      [566, 188, 46],
      [616, 180, 70],
      [520, 202, 26],
    ] as const)
      bush(b, x, y, w, w * 0.5);
    if (house) {
      plaster(b, WALLS[house], [
        [560, 108],
        [660, 108],
        [660, 176],
        [560, 176],
      ]);
      thatch(b, 548, 110, 120, 40);
      window(b, 590, 126, 14, 24);
    }
    // Each further palm stands 74 to the left and 34 lower, is 22 taller and leans more, so the
    // row comes towards the viewer. Zero draws none.
    for (let i = 0; i < palms; i++) palm(b, 600 - i * 74, 236 + i * 34, 190 + i * 22, -0.16 - i * 0.05);
    // A track of flat marks, every second one set to the side like steps. The power 1.3 packs them
    // closely in the distance and spreads them in front: y runs from 262 to about 442 while their
    // size grows from 2 to about 6.6.
    for (let i = 0; i < 13; i++) {
      const t = i / 13;
      disc(
        b,
        half(b, '#d3a96e'),
        470 - t * 60 + (i % 2) * (6 + t * 12),
        262 + t ** 1.3 * 200,
        2 + t * 5,
        1.2 + t * 2.4,
      );
    }
    dhow(b, 150, 226, 0.4, true);
    // The flip is undone before `who` is called, so a prop draws in ordinary picture coordinates
    // even when the water is on the right.
    b.g.restore();
    who?.(b, 420);
  };

/** Houses of the dunes. */
export const dunes =
  ({ wall = 'lime', baobab: old, who }: { wall?: Wall; baobab?: boolean; who?: Prop }) =>
  (b: Brush): void => {
    sky(b, 250, 0.22, 3);
    // The sea begins above the 250 given to the sky, so water overlaps the sky and no gap can open
    // between them.
    sea(b, 226, 300, 0.22);
    sand(
      b,
      [
        [-4, 268],
        [120, 252],
        [260, 270],
        [420, 232],
        [644, 250],
      ],
      '#f6e2b4',
    );
    const colour = WALLS[wall];
    plaster(b, colour, [
      [330, 168],
      [520, 168],
      [520, 300],
      [330, 300],
    ]);
    cut(b, dim(b, colour), [
      [330, 168],
      [372, 178],
      [372, 300],
      [330, 300],
    ]);
    plaster(b, colour, [
      [430, 116],
      [520, 116],
      [520, 170],
      [430, 170],
    ]);
    crenels(b, lit(b, colour), 374, 170, 58, 9);
    thatch(b, 416, 118, 118, 42);
    for (const x of [402, 446, 490]) window(b, x, 204, 18, 34);
    window(b, 474, 130, 18, 24);
    // The option is renamed `old` on the way in because `baobab` is the imported painter needed
    // here.
    if (old) baobab(b, 590, 330, 220);
    else palm(b, 560, 316, 200, 0.1);
    palm(b, 306, 312, 150, -0.12);
    // Lays sand along `edge`, listed from left to right. `crest` is an index into `edge` and
    // shades the slope to the right of that point; index 0 counts as no crest.
    const dune = (edge: Point[], crest?: number): void => {
      sand(b, edge, '#f3dba6');
      if (!crest) return;
      const [x, y] = edge[crest]!;
      // The shade path rises 40 above the crest on its right side, so it is clipped to the dune,
      // closed here through the two bottom corners. Unclipped, it would darken the house and sky
      // too.
      inside(b, [...edge, [WIDTH + 4, HEIGHT], [-4, HEIGHT]], () =>
        shade(b, 0.34, dark => {
          b.g.beginPath();
          b.g.moveTo(x, y - 8);
          b.g.bezierCurveTo(x - 10, y + 40, x + 90, y + 60, x + 40, HEIGHT);
          b.g.lineTo(WIDTH + 10, HEIGHT);
          b.g.lineTo(WIDTH + 10, y - 40);
          b.g.closePath();
          b.g.fillStyle = dark;
          b.g.fill();
        }),
      );
    };
    dune([
      [-4, 330],
      [90, 306],
      [190, 286],
      [300, 300],
      [480, 318],
      [644, 300],
    ]);
    for (const [x, y, w] of [
      [60, 322, 70],
      [560, 314, 90],
      [420, 316, 40],
    ] as const)
      bush(b, x, y, w, w * 0.42);
    // Crest 3 is the point 470, 348, the highest of this edge. Coming after the bushes, this dune
    // lies in front of them.
    dune(
      [
        [-4, 402],
        [160, 396],
        [330, 380],
        [470, 348],
        [560, 366],
        [644, 396],
      ],
      3,
    );
    who?.(b, 440);
  };

interface Jetty {
  /**
   * Hull colours, three at most, since the painter holds three places, sizes and heights for them.
   */
  boats?: string[];
  who?: Prop;
  town?: boolean;
}

/** Along the jetty to the boats. */
export const jetty =
  ({ boats = ['#2f6f7a', '#c1452f'], who, town }: Jetty) =>
  (b: Brush): void => {
    sky(b, 214, 0.72, 3);
    // The order differs on purpose of overlap: the town is set on top of the water with its foot
    // 22 below the horizon, while the plain shore is painted first and the sea then covers its
    // foot.
    if (town) {
      sea(b, 214);
      skyline(b, 236, -10, 300, 58);
      minaret(b, 190, 236, 120);
    } else {
      shore(b, 214, 340, 680, 22);
      sea(b, 214);
    }
    dhow(b, 540, 244, 0.44, true);
    const plank = '#b08a62';
    // A darker copy of the deck, 4 lower at the far end and 14 lower at the near end. What the lit
    // deck leaves uncovered reads as its thickness.
    cut(b, dim(b, plank), [
      [300, 262],
      [330, 262],
      [470, 500],
      [110, 500],
      [110, 494],
    ]);
    cut(b, lit(b, plank), [
      [300, 258],
      [330, 258],
      [464, 486],
      [116, 486],
    ]);
    // Gaps between planks. The power 1.8 crowds them far away and spreads them close by: the
    // second line is only about 1 below the first, the last is near y 465. At t = 1 the ends would
    // meet the deck's front corners, 116 and 464 at y 486.
    for (let i = 0; i < 19; i++) {
      const t = (i / 19) ** 1.8;
      stroke(b, half(b, '#7d5c40'), 0.8 + t * 2.6, [
        [300 - t * 184, 258 + t * 228],
        [330 + t * 134, 258 + t * 228],
      ]);
    }
    // Pairs of how far along the deck a post stands and how tall it is. At 0.5 the left post is
    // centred on y 262 + 114 = 376, with half its 52 above that point.
    for (const [t, h] of [
      [0.08, 16],
      [0.24, 30],
      [0.5, 52],
      [0.86, 80],
    ] as Point[])
      for (const side of [-1, 1]) {
        const [x, y] = side < 0 ? [298 - t * 184, 262 + t * 228] : [332 + t * 134, 262 + t * 228];
        box(b, dim(b, '#7d5c40'), x - 2 - t * 5, y - h * 0.5, 4 + t * 10, h);
        box(b, lit(b, '#a57f58'), x + t * 2, y - h * 0.5, 2 + t * 3, h);
      }
    each(boats, (colour, i) =>
      moored(b, [500, 130, 430][i]!, [352, 330, 290][i]!, [1.25, 0.95, 0.6][i]!, colour, i % 2 === 1),
    );
    who?.(b, 410);
  };

/** A creek among mangroves at low water. */
export const mangroves =
  ({ planting = false, who }: { planting?: boolean; who?: Prop }) =>
  (b: Brush): void => {
    sky(b, 190, 0.5, 2);
    // The distant trees reach down to 240 but the sea starts at 200, so the water hides their
    // straight lower edge.
    round(b, dim(b, '#3c7a4b'), [
      [-40, 240],
      [-40, 120],
      [90, 96],
      [200, 140],
      [300, 176],
      [380, 170],
      [470, 120],
      [580, 90],
      [690, 120],
      [690, 240],
    ]);
    sea(b, 200, HEIGHT, 0.5);
    for (const [x, y, size] of [
      [250, 216, 0.5],
      [400, 214, 0.55],
      [160, 244, 0.8],
      [500, 250, 0.95],
      [50, 300, 1.4],
      [606, 310, 1.5],
    ] as const) {
      // Seven roots fan out from the trunk, the outermost ending 63 × `size` to either side. Odd
      // negative numbers leave a remainder of -1, which still counts as true, so the tones
      // alternate on both sides.
      for (let i = -3; i <= 3; i++) {
        stroke(b, i % 2 ? dim(b, '#7a5a48') : half(b, '#9a7258'), 5 * size, [
          [x + i * 3 * size, y - 46 * size],
          [x + i * 17 * size, y - 26 * size],
          [x + i * 21 * size, y + 6 * size],
        ]);
        // Faint reflection below each root. The canvas keeps its alpha until told otherwise, so it
        // must return to 1 before the next root, the trunk and the crown.
        b.g.globalAlpha = 0.25;
        stroke(b, dim(b, '#3c4a48'), 4 * size, [
          [x + i * 21 * size, y + 8 * size],
          [x + i * 18 * size, y + 34 * size],
        ]);
        b.g.globalAlpha = 1;
      }
      stroke(b, half(b, '#9a7258'), 12 * size, [
        [x, y - 40 * size],
        [x + 4 * size, y - 70 * size],
        [x - 4 * size, y - 96 * size],
      ]);
      bush(b, x, y - 56 * size, 160 * size, 104 * size);
    }
    if (planting) {
      cut(b, half(b, '#9a7a62'), [
        [-6, 400],
        [160, 384],
        [340, 396],
        [520, 386],
        [646, 402],
        [646, 490],
        [-6, 490],
      ]);
      dabs(b, dim(b, '#8a6a58'), [0, 400, WIDTH, 80], 26, 70, 4);
      // Nine seedlings cycle through three rows at y 424, 442 and 460. The leaves hang on a point
      // 24 above the foot, just under the tip of the stem.
      for (let i = 0; i < 9; i++) {
        const [x, y] = [50 + i * 68, 424 + (i % 3) * 18];
        stroke(b, lit(b, '#7d9a54'), 3, [
          [x, y],
          [x + 1, y - 26],
        ]);
        form(
          b,
          lit(b, '#6aa653'),
          'M0,0 C-16,-2 -20,-16 -16,-20 C-4,-18 2,-10 0,0 C2,-14 12,-20 20,-18 C20,-6 10,2 0,0 Z',
          x + 1,
          y - 24,
        );
      }
    }
    who?.(b, 440);
  };

/** The town from the water, early or late. */
export const seafront =
  ({ boats = 2, high = 74, walls }: { boats?: number; high?: number; walls?: Wall[] }) =>
  (b: Brush): void => {
    sky(b, 250, 0.7, 3);
    // Palms and minaret are painted before the houses, which then hide their lower parts.
    for (const [x, h] of [
      [60, 130],
      [250, 150],
      [470, 140],
      [590, 120],
    ] as Point[])
      palm(b, x, 270, h, 0.05);
    minaret(b, 360, 280, 190);
    // The back row stands higher up and is a fifth lower than the front row, 59.2 against 74 by
    // default, so it looks further off.
    skyline(b, 262, -20, 700, high * 0.8, walls);
    skyline(b, 300, -40, 700, high, walls);
    box(b, half(b, '#d6bf9a'), -6, 298, WIDTH + 12, 16);
    shade(b, 0.5, dark => box(b, dark, -6, 306, WIDTH + 12, 10));
    // Starting at 312, the water overlaps the wall's last 2 and the shadow's last 4, leaving a
    // clean joint.
    sea(b, 312, HEIGHT, 0.7);
    for (let i = 0; i < boats; i++)
      moored(
        b,
        130 + i * 210,
        356 + (i % 2) * 44,
        0.9 + (i % 2) * 0.4,
        any(b, ['#2f6f7a', '#c1452f', '#e0a03a', '#f4ead6']),
        i % 2 === 0,
      );
  };

/**
 * A large speedboat close to the viewer; `stripe` is handed on to the boat painter and changes
 * nothing else.
 */
export const speeding =
  (stripe: string) =>
  (b: Brush): void => {
    sky(b, 220, 0.2, 4);
    shore(b, 220, 260, 690, 26);
    sea(b, 220, HEIGHT, 0.2);
    form(
      b,
      lit(b, '#ffffff'),
      'M0,0 C14,-6 40,-5 58,-3 L72,-16 L79,-16 L74,-1 C82,2 80,6 72,6 L10,6 C2,6 -4,3 0,0 Z M30,2 L8,18 L18,18 L48,4 Z',
      120,
      96,
      1.1,
    );
    speedboat(b, 330, 372, 2.5, stripe);
  };

/** Cranes and a ship across the creek. */
export const port = (b: Brush): void => {
  sky(b, 270, 0.3, 3);
  sea(b, 270, HEIGHT, 0.3);
  for (const [x, colour] of [
    [120, '#c1452f'],
    [300, '#e0a03a'],
    [470, '#2f6f8f'],
  ] as const) {
    const tone = half(b, colour);
    // The legs end at 276, and the quay painted later from 268 covers their feet.
    for (const u of [-26, 22]) box(b, tone, x + u, 130, 9, 146);
    box(b, lit(b, colour), x - 40, 124, 160, 12);
    stroke(b, tone, 5, [
      [x, 124],
      [x + 6, 62],
    ]);
    // The two stays run from the mast top to just inside the ends of the beam, which spans x - 40
    // to x + 120.
    stroke(b, half(b, '#4d5a66'), 2, [
      [x + 6, 62],
      [x + 118, 124],
    ]);
    stroke(b, half(b, '#4d5a66'), 2, [
      [x + 6, 62],
      [x - 38, 124],
    ]);
    stroke(b, half(b, '#4d5a66'), 2, [
      [x + 84, 134],
      [x + 84, 186],
    ]);
    box(b, lit(b, any(b, CLOTHS)), x + 66, 186, 38, 17);
  }
  box(b, half(b, '#b5a58f'), -6, 268, WIDTH + 12, 16);
  // Stacks of 8, 7 and 6 boxes, each row 18 higher and 20 further right. Boxes 41 wide at steps of
  // 43 leave narrow gaps, and the bottom row ends at 196 + 301 + 41 = 538, just before the
  // deckhouse at 540.
  for (let row = 0; row < 3; row++)
    for (let i = 0; i < 8 - row; i++)
      box(
        b,
        i % 2 ? lit(b, any(b, CLOTHS)) : half(b, any(b, CLOTHS)),
        196 + row * 20 + i * 43,
        300 - row * 18,
        41,
        17,
      );
  cut(b, half(b, '#27466b'), [
    [120, 316],
    [600, 316],
    [570, 372],
    [160, 372],
  ]);
  // The upper corners lie on the sloping sides of the hull: at y 352 these have come in to about
  // 146 and 581.
  cut(b, lit(b, '#c1452f'), [
    [146, 352],
    [581, 352],
    [570, 374],
    [160, 374],
  ]);
  plaster(
    b,
    '#fbf4e4',
    [
      [540, 232],
      [592, 232],
      [592, 318],
      [540, 318],
    ],
    0,
  );
  // Four rows of windows, the last at 298. By lamplight they take a fixed warm colour that does
  // not pass through the brush's light tones.
  for (let v = 244; v < 300; v += 18) box(b, b.hour.lamps ? '#ffc566' : dim(b, '#4a6a80'), 547, v, 38, 7);
  dhow(b, 110, 424, 0.8);
};

/** A hammock, and nothing to do. */
export const hammock =
  (colour: string) =>
  (b: Brush): void => {
    sky(b, 230, 0.5, 2);
    shore(b, 230, 120, 420, 16);
    sea(b, 230, 380, 0.5);
    dhow(b, 300, 262, 0.5);
    sand(b, [
      [-4, 352],
      [220, 336],
      [430, 348],
      [644, 328],
    ]);
    palm(b, 86, 440, 390, 0.05);
    palm(b, 566, 440, 420, -0.05);
    const [left, right]: [Point, Point] = [
      [112, 268],
      [540, 262],
    ];
    // Five ropes fan out from each hanging point. The test against 320 picks the end of the cloth
    // on the same side, and the cloth painted later covers the rope ends.
    for (const [x, y] of [left, right])
      for (let i = 0; i < 5; i++)
        stroke(b, half(b, '#e9d8b0'), 1.4, [
          [x, y],
          [x < 320 ? 180 : 474, 308 + i * 9],
        ]);
    shade(b, 0.5, dark => disc(b, dark, 330, 424, 160, 9));
    form(b, half(b, colour), 'M176,300 C240,410 410,410 480,296 L474,340 C410,420 250,420 182,344 Z');
    form(b, lit(b, colour), 'M176,300 C240,386 410,386 480,296 L478,312 C410,402 246,402 179,316 Z');
    // The offset of the second stripe shrinks from 14 at the ends to 4.2 in the middle, so the
    // stripes draw together where the cloth sags.
    for (const t of [0, 14])
      stroke(b, lit(b, '#f8ecd0'), 4, [
        [184, 322 + t],
        [250, 392 + t * 0.4],
        [330, 402 + t * 0.3],
        [410, 390 + t * 0.4],
        [474, 318 + t],
      ]);
    cushion(b, 206, 346, 66, 30, '#f8ecd0');
  };

/** Hulls that grow under the palms. */
export const boatyard = (b: Brush): void => {
  sky(b, 210, 0.8, 3);
  shore(b, 210, -40, 300, 22);
  sea(b, 210, 320, 0.8);
  sand(b, [
    [-4, 290],
    [240, 278],
    [430, 296],
    [644, 270],
  ]);
  palm(b, 90, 330, 240, 0.14);
  palm(b, 588, 320, 270, -0.06);
  const wood = '#b5793f';
  for (const x of [210, 300, 400, 470])
    stroke(b, dim(b, '#7a5638'), 8, [
      [x, 372],
      [x + (x < 320 ? -24 : 24), 430],
    ]);
  // Ribs are tallest at the ends, about 140, and lowest amidships, about 89. Their tops lean
  // outwards by up to 11, giving the hull its flare. The planking comes afterwards and hides their
  // lower parts.
  for (let i = 0; i < 12; i++) {
    const x = 176 + i * 30;
    const h = 88 + Math.abs(i - 5.5) ** 1.6 * 3.4;
    stroke(b, i % 2 ? half(b, wood) : dim(b, wood), 8, [
      [x, 392],
      [x - 6, 392 - h * 0.6],
      [x + (i - 5.5) * 2, 392 - h],
    ]);
  }
  form(
    b,
    lit(b, wood),
    'M120,296 C150,400 420,424 500,372 L584,262 C500,330 280,340 140,316 L150,344 C260,362 440,356 520,318 L496,344 C420,386 240,384 160,364 L178,388 C260,412 420,402 470,384 C400,420 190,420 150,372 Z',
  );
  form(b, half(b, wood), 'M150,366 C200,412 420,416 492,374 C420,436 210,434 160,384 Z');
  form(b, dim(b, '#7d4a2f'), 'M112,286 L126,282 L170,392 L156,396 Z M578,256 L594,260 L500,386 L484,384 Z');
};

/** Two ribs of a whale for a gate, and the sea to go with them. */
export const whalebones = (b: Brush): void => {
  sky(b, 250, 0.5, 3);
  shore(b, 250, 330, 680, 18);
  sea(b, 250, 400, 0.5);
  dhow(b, 372, 300, 0.66, true);
  sand(b, [
    [-4, 372],
    [180, 350],
    [420, 362],
    [644, 340],
  ]);
  palm(b, 610, 380, 260, -0.06);
  bush(b, 60, 400, 150, 80);
  for (const side of [-1, 1]) {
    shade(b, 0.5, dark => disc(b, dark, 320 + side * 186, 434, 44, 7));
    // Each bone is painted twice: full size in the dark tone, then thinner and 3 to the left in
    // the light one. The shift ignores `side`, so both bones catch the light from the left.
    for (const [colour, shift, size] of [
      [half(b, '#c9b596'), 0, 1],
      [lit(b, '#fdf3dc'), -3, 0.66],
    ] as const)
      for (let i = 0; i <= 70; i++) {
        // Overlapping discs make a tapering curve, from 182 off the middle with radius 19 at the
        // ground to about 32 off with radius 9 at the tip. The angle stops at 1.5, short of a
        // quarter turn, because a negative cosine raised to 0.7 would give NaN.
        const t = i / 70;
        const x = 320 + side * (178 * Math.cos(t * 1.5) ** 0.7 + 4) + shift;
        disc(b, colour, x, 430 - Math.sin(t * 1.5) * 380, (19 - t * 10) * size);
      }
  }
  cat(b, 256, 432, 1.3, '#6f6268');
};
