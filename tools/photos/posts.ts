/*
 * Pairs a post name with a word such as 'gold' or 'noon' and a function that paints its scene.
 * Builders such as m.shoreline take options and return that function, while m.jumpers and m.reef
 * already are such functions and are listed uncalled. Building the table therefore paints none of
 * the beach scenes; that waits until a brush is handed in. In the shoreline scenes the order of
 * props is the order of painting, so a later prop covers an earlier one.
 */
import { dhow, speedboat } from './boats';
import { each, stroke } from './brush';
import { fish } from './living';
import type { Picture } from './pictures';
import * as m from './scenes/beach-life';
import * as c from './scenes/close-by';
import { somebody } from './scenes/figures';
import { front, lane } from './scenes/houses';
import * as p from './scenes/props';
import type { Prop } from './scenes/scene';
import { beach, jetty } from './scenes/shore';
import { table } from './scenes/tables';
import { square } from './scenes/town';

/**
 * Shared by the five figures of 'crew', so one change here recolours them all. Their second
 * argument alternates between -10 and -2, the third figure waves (i === 2), and the last two (i >
 * 2) get true as final argument.
 */
const CREW = { shirt: '#173a63', shorts: '#3a3238', cap: '#e0a03a' };
const SWEEPERS = { shirt: '#e0723a', shorts: '#2f4f4a', cap: '#e0723a' };

/**
 * Folds several props into one, for scenes whose who takes a single function and not a list. The
 * props share the same brush and y, so any difference in standing place has to come from their own
 * arguments, such as 24 and -26 in 'jetty-wait'.
 */
const all =
  (...props: Prop[]): Prop =>
  (b, y) =>
    each(props, prop => prop(b, y));

/** What people of the sample town post. */
export const POSTS: Record<string, Picture> = {
  kite: [
    'gold',
    m.shoreline({
      sun: 0.2,
      props: [
        m.kite(470, 96, 1.25, [246, 322], '#c1452f'),
        somebody(214, 0, 1.5, 'hold', { shirt: '#e0a03a', shorts: '#2f7f8c' }),
        somebody(90, -6, 1.1, 'run', { shirt: '#d9738a', shorts: '#fbf4e4' }),
      ],
    }),
  ],
  'jetty-jump': ['noon', m.jumpers],
  'jetty-wait': [
    'morning',
    jetty({
      who: all(
        p.walker(240, 'kanga', '#e0a03a', 1.25, false, 24),
        p.walker(300, 'buibui', undefined, 1.25, true, 20),
        p.walker(214, 'kanzu', undefined, 1.6, false, -26),
        somebody(330, -30, 1.1, 'wave', { shirt: '#c1452f' }),
      ),
    }),
  ],
  'cat-wall': [
    'gold',
    c.wallTop({
      wall: 'cream',
      props: [p.kitty(250, -2, '#e09a4c', false, 3), p.kitty(400, -2, '#5a5058', true, 2.6)],
    }),
  ],
  'cat-town': [
    'morning',
    c.wallTop({ wall: 'lime', town: true, props: [p.kitty(210, -2, '#8a6f60', false, 3.2)] }),
  ],
  sandcastle: [
    'morning',
    m.shoreline({
      sun: 0.2,
      props: [m.sandcastle, somebody(122, -10, 1.1, 'sit', { shirt: '#2f7f8c', hat: '#f4ead6' })],
    }),
  ],
  football: [
    'gold',
    m.shoreline({
      sun: 0.8,
      props: [
        somebody(520, 44, 0.9, 'run', { shirt: '#2f6f8f' }, true),
        somebody(330, 40, 0.96, 'jump', { shirt: '#e0a03a' }),
        somebody(120, 6, 1.3, 'run', { shirt: '#e0a03a' }),
        somebody(270, -30, 1.5, 'kick', { shirt: '#2f6f8f' }),
        p.ball(362),
      ],
    }),
  ],
  dolphins: ['morning', m.dolphins],
  turtles: [
    'dawn',
    m.onSand(b => {
      // The last argument is the same -0.7 for the five turtles, so they all head the same way;
      // the rows vary only place and size.
      for (const [x, y, size] of [
        [150, 360, 1.2],
        [290, 290, 1.35],
        [250, 180, 1.1],
        [430, 220, 1.2],
        [410, 380, 1.25],
      ] as const)
        m.turtle(b, x, y, size, -0.7);
    }),
  ],
  crab: ['noon', m.onSand(b => m.crab(b, 320, 270, 1.9))],
  'one-sandal': ['noon', m.onSand(b => m.sandal(b, 320, 264, 1.7, '#e0457a', 0.5))],
  rainbow: [
    'morning',
    m.shoreline({
      afloat: m.rainbow,
      palms: true,
      props: [p.walker(190, 'kanga', '#d9738a', 1.3, false, 0)],
    }),
  ],
  rain: [
    'morning',
    c.rain(
      lane({
        walls: ['rose', 'lime'],
        end: 'palms',
        // A lane hands over at instead of a ground y: two numbers go in, and a spot on the picture
        // with the size that fits it comes out.
        who: (b, at) => {
          const [x, y, size] = at(-0.1, 2.1);
          p.walker(x, 'kanga', '#e0a03a', size, false, 0)(b, y);
          // Painted after the walker so that it lies on top. Its second argument and its size both
          // follow the walker's: at a size of 2 they are 92 and 2.2.
          c.umbrella(x + 20, 46 * size, size * 1.1, '#c1452f')(b, y);
        },
      }),
    ),
  ],
  moonrise: ['night', m.moonrise],
  reef: ['noon', m.reef],
  'big-fish': [
    'dawn',
    m.shoreline({
      props: [
        somebody(270, -36, 2.5, 'hold', { shirt: '#fbf4e4', shorts: '#2f7f8c', cap: '#fffaf0' }),
        (b, y) => fish(b, 372, y - 122, 1.9, '#5f8fa8', 0.1),
      ],
    }),
  ],
  foal: [
    'morning',
    front({
      wall: 'lime',
      at: 0.7,
      roof: 100,
      props: [p.punda(220, undefined, 1.9), p.punda(380, undefined, 1.05)],
    }),
  ],
  birthday: ['gold', c.celebration('rose', c.birthdayCake)],
  trophy: ['morning', c.celebration('sky', c.trophy)],
  kittens: ['morning', c.wallTop({ wall: 'rose', town: true, props: [c.kittens(300)] })],
  henna: ['morning', c.henna],
  plate: ['noon', table({ dishes: ['fish'], ground: 'wood' })],
  'two-teas': ['morning', table({ dishes: ['mahamri', 'coffee'], ground: 'cloth', colour: '#c1452f' })],
  supper: ['dusk', table({ dishes: ['curry', 'chapati', 'rice', 'greens'], ground: 'tray' })],
  mangoes: ['noon', table({ dishes: ['mango', 'mango', 'juice'], ground: 'mat', colour: '#6f9a54' })],
  litter: ['morning', m.shoreline({ sun: 0.2, props: [m.litter] })],
  'clean-beach': [
    'morning',
    m.shoreline({
      sun: 0.2,
      palms: true,
      props: [
        somebody(110, 20, 1.2, 'hold', { shirt: '#6f9a54' }),
        somebody(210, 14, 1.3, 'wave', {
          shirt: '#e0a03a',
          hat: '#f4ead6',
          skin: '#d9a07a',
          hair: '#a8703f',
        }),
        p.walker(300, 'kanga', '#d9738a', 1.3, false, 12),
        m.bags(340, 4),
      ],
    }),
  ],
  leak: [
    'noon',
    front({
      wall: 'cream',
      at: 0.8,
      blind: true,
      props: [c.leak(250), p.kitty(110, -30, '#6f6268', false, 1.3)],
    }),
  ],
  crew: [
    'morning',
    m.shoreline({
      // Goes in as afloat because shoreline paints that before sand and props, which puts the boat
      // behind the crew. At 306 it sits above the sand's edge, which runs between 322 and 336.
      afloat: b => speedboat(b, 430, 306, 1.5, '#c1452f'),
      sun: 0.2,
      props: [80, 160, 240, 320, 400].map((x, i) =>
        somebody(x, (i % 2) * 8 - 10, 1.4, i === 2 ? 'wave' : 'stand', CREW, i > 2),
      ),
    }),
  ],
  sweepers: [
    'dawn',
    lane({
      walls: ['lime', 'cream'],
      end: 'minaret',
      // The punda is painted first, so the sweeper and the long stroke cover it where they meet.
      // Swapping the two blocks would put the animal in front.
      who: (b, at) => {
        // Kept under separate names because the sweeper below stands at another spot with its own
        // size; the two must not be mixed.
        const [u, v, far] = at(0.3, 3);
        p.punda(u, 'baskets', far * 0.8, false, 0)(b, v);
        const [x, y, size] = at(-0.35, 2);
        somebody(x, 0, size, 'hold', SWEEPERS)(b, y);
        // Both ends are measured from the sweeper's feet and multiplied by size, so the stick
        // stays at the hand if the spot changes. At size 1.5 it runs from x + 30, y - 111 to x +
        // 75, y - 6.
        stroke(b, '#a8703f', 3, [
          [x + 20 * size, y - 74 * size],
          [x + 50 * size, y - 4 * size],
        ]);
      },
    }),
  ],
  'toy-boats': [
    'gold',
    m.shoreline({
      sun: 0.76,
      afloat: b => {
        // The as const keeps each row a fixed triple. Without it x, y and cloth would all have the
        // type string or number, and the call to dhow would not type-check.
        for (const [x, y, cloth] of [
          [170, 300, '#e0723a'],
          [290, 318, '#fbf3df'],
          [420, 296, '#4f9aa6'],
        ] as const)
          dhow(b, x, y, 0.62, false, cloth);
      },
      props: [
        somebody(120, 0, 1.3, 'sit', { shirt: '#2f6f8f' }),
        somebody(350, -8, 1.35, 'wave', { shirt: '#c1452f', shorts: '#fbf4e4' }),
        somebody(520, 6, 1.2, 'stand', { shirt: '#e0a03a' }, true),
      ],
    }),
  ],
  'friends-dusk': [
    'dusk',
    m.shoreline({
      sun: 0.5,
      props: [
        somebody(200, 0, 1.5, 'sit', { shirt: '#c1452f' }),
        somebody(310, -6, 1.5, 'sit', { shirt: '#e0a03a', hair: '#8a5a3a', skin: '#c98f6a' }),
        somebody(430, 2, 1.4, 'sit', { shirt: '#2f7f8c' }, true),
      ],
    }),
  ],
  'shade-talk': [
    'noon',
    square({
      who: all(
        p.walker(150, 'kanzu', undefined, 1.3, false, 0),
        p.walker(220, 'kanzu', undefined, 1.3, true, 4),
      ),
    }),
  ],
  'long-walk': [
    'morning',
    beach({
      who: all(
        p.walker(420, 'kanga', '#2f7f8c', 1.2, false, 0),
        somebody(490, -2, 0.8, 'run', { shirt: '#e0a03a' }),
      ),
    }),
  ],
};
