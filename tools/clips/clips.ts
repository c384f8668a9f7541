/*
 * Builds the stacks of layers that the sample clips are filmed from, each with its hour of light
 * and painted in order from back to front. The small makers wrap drawings of the photo tools in
 * movements from the layers module. A layer is drawn once and only its pose changes with the time
 * t, so what has to move against something else needs a layer of its own. A pose must be back at t
 * = 1 where it was at t = 0, or be unseen at the jump, or the loop shows a jerk.
 */
import { dhow, speedboat } from '../photos/boats';
import {
  type Brush,
  dim,
  disc,
  fade,
  form,
  glow,
  HEIGHT,
  half,
  lit,
  round,
  stroke,
  WIDTH,
} from '../photos/brush';
import { donkey, fish, octopus, person } from '../photos/living';
import { birds, bush, frond, palm, sand, sea, shore, sky } from '../photos/nature';
import { lane } from '../photos/scenes/houses';
import { courtyard } from '../photos/scenes/rooms';
import { table } from '../photos/scenes/tables';
import { lamp } from '../photos/things';
import { between } from '../town/random';
import {
  afloat,
  atFoot,
  type Clip,
  inWind,
  type Layer,
  passing,
  playing,
  still,
  sway,
  TALL,
  upright,
} from './layers';

type Draw = Layer['draw'];

const water = (horizon: number, sun: number): Layer[] => playing(b => sea(b, horizon, TALL, sun));

/**
 * The fronds hang from one point and turn around it. The i * 0.17 shifts the swing of each, so
 * that they don't move as one stiff piece.
 */
const overhead = (angles: number[], x = -20, y = -30, long = 420): Layer[] =>
  angles.map((angle, i) =>
    inWind(x, y, b => frond(b, dim(b, '#2b5a42'), x, y, angle, long, 0.42), 1.6, i * 0.17),
  );

/**
 * The birds are drawn at x = 0 and the pose carries them across. Going from 20 to -60, they also
 * climb 80 units on the way.
 */
const flock = (y: number, many = 5): Layer =>
  passing([-120, 20], [WIDTH + 100, -60], b => birds(b, 0, y, many));

const sail =
  (x: number, y: number, size: number, cloth?: string, mirror = false): Draw =>
  b =>
    dhow(b, x, y, size, mirror, cloth);

/** A boat that sails on while it rocks. */
const underway = (x: number, y: number, size: number, cloth?: string, mirror = false, begin = 0): Layer =>
  afloat(x, y, sail(x, y, size, cloth, mirror), 0.4 + size * 0.4, begin);

/** Clouds of steam over something hot. */
const steam = (x: number, y: number): Layer[] =>
  [0, 0.34, 0.67].map(begin => ({
    // The puff is drawn at half strength already, and the pose multiplies onto that: a shown of
    // 0.8 leaves 0.4.
    draw: b => {
      b.g.filter = 'blur(16px)';
      b.g.globalAlpha = 0.5;
      round(b, '#ffffff', [
        [x - 34, y],
        [x - 6, y - 70],
        [x + 30, y - 120],
        [x + 44, y - 60],
        [x + 10, y],
      ]);
      b.g.filter = 'none';
    },
    around: [x, y],
    // The three puffs run about a third of a loop apart. Halfway, at way 0.5, a puff stands 75
    // higher with size 1.2 and shown 0.8. At both ends the sine is 0, which hides the jump back
    // down.
    pose: t => {
      const way = (t + begin) % 1;
      return { x: 16 * sway(way, 1), y: -150 * way, size: 0.7 + way, shown: Math.sin(way * Math.PI) * 0.8 };
    },
  }));

const under = (b: Brush): void => {
  b.g.fillStyle = fade(b, ['#8fe0d8', '#2fa3b0', '#0f6480', '#0b3f5c'], 0, 0, 0, TALL);
  b.g.fillRect(0, 0, WIDTH, TALL);
};

const beams = (b: Brush): void => {
  b.g.globalAlpha = 0.16;
  for (let i = 0; i < 6; i++) {
    const x = between(b.rnd, -40, WIDTH);
    const wide = between(b.rnd, 30, 90);
    // The fade is fully clear at TALL * 0.8, just where the beam ends, so no lower edge can be
    // seen. A beam 60 wide at the top is 160 wide there.
    b.g.fillStyle = fade(b, ['#ffffff', '#ffffff00'], 0, 0, 0, TALL * 0.8);
    b.g.beginPath();
    b.g.moveTo(x, -10);
    b.g.lineTo(x + wide, -10);
    b.g.lineTo(x + wide * 2 - 120, TALL * 0.8);
    b.g.lineTo(x - 160, TALL * 0.8);
    b.g.fill();
  }
};

const coral = (b: Brush): void => {
  for (const [x, y, w, colour] of [
    [60, 1120, 260, '#c1566a'],
    [330, 1150, 320, '#e08a4c'],
    [580, 1110, 240, '#8a5f9e'],
    [200, 1090, 130, '#e9b93c'],
    [470, 1080, 120, '#d9738a'],
  ] as const) {
    bush(b, x, y + 30, w, w * 0.7, colour);
    // Seven stems fan out from x: the bend of the fourth, i = 3, lies straight above it, and the
    // tips reach from 0.46 w on the left to 0.44 w on the right.
    for (let i = 0; i < 7; i++)
      stroke(b, i % 2 ? half(b, colour) : lit(b, colour), 15, [
        [x, y],
        [x - w * 0.3 + i * w * 0.1, y - w * 0.4],
        [x - w * 0.46 + i * w * 0.15, y - w * between(b.rnd, 0.55, 0.85)],
      ]);
  }
};

/**
 * The fish are drawn around the origin, and the pose brings them to their depth, so y must not be
 * added in the drawing as well.
 */
const school = (y: number, colour: string, begin: number, size: number, back = false): Layer =>
  passing(
    back ? [WIDTH + 160, y] : [-160, y],
    back ? [-200, y - 70] : [WIDTH + 200, y - 50],
    b => {
      // Mirrors the fish together with their places: the followers at negative x come out on the
      // right and still trail behind a school that swims left.
      if (back) b.g.scale(-1, 1);
      for (const [x, up] of [
        [0, 0],
        [-96, 46],
        [-104, -50],
        [-206, 6],
      ] as const)
        fish(b, x * size, up * size, size, colour);
    },
    begin,
    10,
  );

/** Somebody who comes up a lane, step by step. */
const coming = (draw: Draw, x: number, y: number): Layer => ({
  // The drawing's own origin is moved to x, y, which is also the point of around, so the figure
  // grows and leans from there.
  draw: b => {
    b.g.translate(x, y);
    draw(b);
  },
  around: [x, y],
  // The absolute value makes eight steps out of four waves, and the turn leans to one side on each
  // step. The size goes from 0.95 at t = 0 to 1.05 at t = 0.5 and back, since a figure that only
  // came nearer would jump when the loop begins again.
  pose: t => ({
    y: -6 * Math.abs(sway(t, 4)),
    x: 10 * sway(t, 1),
    turn: 0.012 * sway(t, 4),
    size: 1 + 0.05 * sway(t, 1, -0.25),
  }),
});

const lights = (spots: [x: number, y: number][]): Layer[] =>
  spots.map(([x, y], i) => ({
    draw: b => glow(b, '#ffb04a', x, y, 120, 0.9),
    // Flickers three times a loop between 0.4 and 1; i * 0.37 puts each light at another point of
    // the wave.
    pose: t => ({ shown: 0.7 + 0.3 * sway(t, 3, i * 0.37) }),
  }));

const moonlit = (t: number): { shown: number } => ({ shown: 0.6 + 0.4 * sway(t, 1) });

/**
 * The key is also the name of the clip's files. The chances of a layer come from the length of
 * that name and the layer's place in the list, so a layer put in between gives those after it
 * other chances.
 */
export const CLIPS: Record<string, Clip> = {
  'sunset-sail': {
    hour: 'gold',
    layers: [
      still(b => sky(b, 430, 0.72, 5)),
      still(b => shore(b, 430, 330, 690, 26)),
      ...water(430, 0.72),
      underway(500, 458, 0.6, '#e9c9a0', true, 0.4),
      flock(180),
      underway(270, 700, 3.1),
      ...overhead([0.15, 0.55, 1, 1.5]),
    ],
  },
  'dinner-on-deck': {
    hour: 'dusk',
    layers: [
      still(b => sky(b, 470, 0.3, 5)),
      still(b => shore(b, 470, -40, 330, 30)),
      ...water(470, 0.3),
      underway(150, 500, 0.5, '#d9738a', false, 0.3),
      {
        ...underway(360, 730, 2.9, '#f6d9b0', true),
        // Replaces only the draw of the layer spread above, so it must come after it. The pose of
        // underway stays, and the lamps rock with the boat because they are in the same drawing.
        draw: b => {
          dhow(b, 360, 730, 2.9, true, '#f6d9b0');
          for (const x of [290, 400, 470]) lamp(b, x, 660, 1.5);
        },
      },
      ...lights([
        [290, 680],
        [470, 680],
      ]),
      flock(230, 4),
    ],
  },
  'full-moon': {
    hour: 'night',
    layers: [
      still(b => sky(b, 450, 0.5, 2)),
      { draw: b => glow(b, '#dfe9f5', 320, 153, 260, 0.5), pose: moonlit },
      still(b => shore(b, 450, 340, 690, 24)),
      ...water(450, 0.5),
      underway(320, 700, 2.6, '#f3e6cc'),
      ...lights([
        [250, 650],
        [400, 656],
      ]),
    ],
  },
  'sandbank-sail': {
    hour: 'noon',
    layers: [
      still(b => sky(b, 390, 0.4, 6)),
      still(b => shore(b, 390, -40, 360, 26)),
      ...water(390, 0.4),
      underway(520, 428, 0.55, '#f0b04f', false, 0.2),
      underway(150, 480, 0.9, '#d9738a', true, 0.6),
      underway(370, 700, 2.7, '#f6e3b8', true),
      still(
        atFoot(b =>
          sand(b, [
            [-4, 440],
            [200, 410],
            [430, 420],
            [644, 452],
          ]),
        ),
      ),
      flock(160, 6),
    ],
  },
  regatta: {
    hour: 'morning',
    layers: [
      still(b => sky(b, 330, 0.5, 5)),
      still(b => shore(b, 330, -40, 420, 26)),
      ...water(330, 0.5),
      ...(['#fbf3df', '#e0723a', '#4f9aa6', '#e9b93c', '#d9738a', '#fbf3df'] as const).map((cloth, i) =>
        underway(90 + ((i * 211) % 500), 366 + i * 74, 0.6 + i * 0.42, cloth, false, i * 0.21),
      ),
    ],
  },
  'big-game': {
    hour: 'noon',
    layers: [
      still(b => sky(b, 360, 0.2, 6)),
      still(b => shore(b, 360, 260, 690, 28)),
      ...playing(b => sea(b, 360, TALL, 0.2), 4),
      {
        draw: b => speedboat(b, 320, 660, 2.5, '#2f6f8f'),
        around: [240, 660],
        pose: t => ({ y: 14 * sway(t, 4), turn: 0.05 * sway(t, 4, 0.2), x: 12 * sway(t, 1) }),
      },
      ...[0, 0.5].map(
        (begin): Layer => ({
          draw: b => {
            // Squaring the chance crowds the drops near y = 670: about half stay within 22.5 of
            // it, as 0.5 squared times 90 is 22.5, and few get close to 580.
            for (let i = 0; i < 60; i++)
              disc(b, '#ffffffcc', between(b.rnd, -40, 210), 670 - b.rnd() ** 2 * 90, between(b.rnd, 2, 8));
          },
          // Four bursts a loop. The two layers are half a burst apart, so one is at its strongest
          // just when the other is at 0 and jumps back from -70.
          pose: t => ({ x: -70 * ((t * 4 + begin) % 1), shown: Math.sin(((t * 4 + begin) % 1) * Math.PI) }),
        }),
      ),
      passing([WIDTH + 60, 0], [-160, 0], b => fish(b, 0, 800, 1.2, '#5f8fa8', Math.PI), 0.2, 130),
      flock(180, 6),
    ],
  },
  'coral-garden': {
    hour: 'noon',
    layers: [
      still(under),
      ...playing(beams, 1),
      school(330, '#e9b93c', 0.1, 0.9),
      school(560, '#d9738a', 0.55, 1.3, true),
      still(coral),
      afloat(420, 690, b => octopus(b, 420, 640, 1.9), 3),
      school(800, '#4f9aa6', 0.35, 1.1),
    ],
  },
  hammock: {
    hour: 'gold',
    secs: 6,
    mp4: 'alone',
    layers: [
      still(b => sky(b, 430, 0.5, 4)),
      still(b => shore(b, 430, 120, 420, 18)),
      ...water(430, 0.5),
      underway(310, 468, 0.8, undefined, false, 0.2),
      still(
        atFoot(b =>
          sand(b, [
            [-4, 130],
            [220, 106],
            [430, 120],
            [644, 94],
          ]),
        ),
      ),
      inWind(70, 890, b => palm(b, 70, 890, 700, 0.04), 0.7),
      inWind(590, 900, b => palm(b, 590, 900, 760, -0.05), 0.7, 0.3),
      {
        draw: b => {
          for (const [x, to] of [
            [96, 170],
            [552, 476],
          ] as const)
            for (let i = 0; i < 5; i++)
              stroke(b, half(b, '#e9d8b0'), 2, [
                [x, 700],
                [to, 770 + i * 12],
              ]);
          form(
            b,
            half(b, '#c1452f'),
            'M166,762 C240,920 410,920 482,758 L474,816 C410,936 250,936 174,822 Z',
          );
          form(b, lit(b, '#c1452f'), 'M166,762 C240,884 410,884 482,758 L480,778 C410,906 246,906 170,784 Z');
          for (const low of [0, 20])
            stroke(b, lit(b, '#f8ecd0'), 5, [
              [176, 792 + low],
              [250, 886 + low * 0.4],
              [330, 900 + low * 0.3],
              [410, 884 + low * 0.4],
              [474, 788 + low],
            ]);
        },
        around: [324, 690],
        // The y lifts the whole hammock with its turning point: what is drawn at 690 stands at
        // 550, so all of it appears 140 higher than the numbers in the drawing say.
        pose: t => ({ turn: 0.05 * sway(t, 1), y: -140 }),
      },
    ],
  },
  'long-beach': {
    hour: 'morning',
    layers: [
      still(b => sky(b, 480, 0.3, 5)),
      ...water(480, 0.3),
      underway(200, 540, 0.8, undefined, true),
      ...[0, 0.5].map(
        (begin): Layer => ({
          draw: atFoot(b =>
            sand(
              b,
              [
                [-4, 190],
                [180, 176],
                [400, 130],
                [644, 60],
              ],
              '#ffffff',
            ),
          ),
          // The two white copies of the beach move in opposite phase, from 30 above their place to
          // 2 below it. The sand in the next layer covers all but their rim, so it has to stay
          // after them.
          pose: t => ({ y: -14 - 16 * sway(t, 1, begin), x: -16 * sway(t, 1, begin), shown: 0.5 }),
        }),
      ),
      still(
        atFoot(b =>
          sand(b, [
            [-4, 214],
            [180, 196],
            [400, 146],
            [644, 70],
          ]),
        ),
      ),
      inWind(560, 900, b => palm(b, 560, 900, 560, -0.2), 1, 0.2),
      inWind(470, 1010, b => palm(b, 470, 1010, 640, -0.26), 1),
      coming(b => person(b, 0, 0, 2.1, 'kanga', '#e0723a', true), 210, 890),
      flock(170, 5),
    ],
  },
  'lane-walk': {
    hour: 'morning',
    layers: [
      still(b => {
        // The canvas is not cleared between frames, so the bottom layer must cover all of it: the
        // full height is filled before the lane is drawn.
        b.g.fillStyle = lit(b, '#e2cba2');
        b.g.fillRect(0, 0, WIDTH, TALL);
        upright(lane({ walls: ['rose', 'lime'], end: 'palms', flowers: '#d9487a' }), 320)(b);
      }),
      coming(b => person(b, 0, 0, 2.1, 'kanzu', undefined, false), 220, 790),
      coming(b => donkey(b, 0, 0, 2.5, false, 'baskets'), 370, 890),
    ],
  },
  'friday-table': {
    hour: 'morning',
    secs: 3,
    mp4: 'alone',
    layers: [
      {
        draw: b => {
          // Read from the last step up: the middle of the wide picture goes to the origin, is
          // enlarged, turned a quarter and set on the middle of the clip. Its width then runs
          // along the height of the clip.
          b.g.translate(WIDTH / 2, TALL / 2);
          b.g.rotate(Math.PI / 2);
          b.g.scale(1.72, 1.72);
          b.g.translate(-WIDTH / 2, -HEIGHT / 2);
          table({ dishes: ['rice', 'fish', 'beans', 'greens', 'mango'] })(b);
        },
        around: [320, 569],
        // The size swings between 1.015 and 1.085. It stays above 1, as a smaller table could let
        // its edges into the picture.
        pose: t => ({ size: 1.05 + 0.035 * sway(t, 1), turn: 0.008 * sway(t, 1, 0.25) }),
      },
      ...steam(230, 620),
      ...steam(430, 420),
    ],
  },
  'pool-court': {
    hour: 'noon',
    secs: 6,
    mp4: 'with a light copy',
    layers: [
      {
        draw: upright(courtyard({ wall: 'lime' }), 330),
        around: [320, 569],
        pose: t => ({ size: 1.04 + 0.03 * sway(t, 1) }),
      },
      ...overhead([0.2, 0.7, 1.25], -30, -40, 380),
      ...overhead([2.6, 2.1], WIDTH + 30, -40, 340),
    ],
  },
};
