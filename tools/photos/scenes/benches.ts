/*
 * Paints benches, counters and cloths seen from above, each scene being a function that takes a
 * brush and fills one picture. Small drawings are written around their own origin; lying gives
 * them a place, a size, a turn and a shadow, and on lays the ground and then runs them in the
 * order given, so a later thing covers an earlier one. Loading the module only builds these
 * functions, and painting waits until a scene is called with a brush. A drawing named directly in
 * the arguments of on or lying at the top level must be declared above that scene, because those
 * arguments are read at load time.
 */
import {
  at,
  type Brush,
  box,
  dabs,
  dim,
  disc,
  each,
  form,
  half,
  lit,
  type Point,
  shade,
  stroke,
} from '../brush';
import { mix } from '../light';
import { CLOTHS } from '../things';
import { table } from './tables';

/** What lies on a workbench, a counter or a cloth, seen from above. */

export type Thing = (b: Brush) => void;

/**
 * Settings go in first and a painter comes out, so a scene can be stored as a constant and run
 * later. A thing passed without lying, such as nails or the body of sailLoft, works in picture
 * coordinates and has to settle its own position and shadow.
 */
export const on =
  (ground: 'wood' | 'mat' | 'cloth', colour: string, leaves: boolean, ...things: Thing[]) =>
  (b: Brush): void => {
    // The ground goes down before the things, or it would cover them. The empty dishes list means
    // table is used here for its surface.
    table({ dishes: [], ground, colour, leaves })(b);
    for (const thing of things) thing(b);
  };

/** A thing that lies turned on its place, with its shadow. */
export const lying =
  (x: number, y: number, size: number, turn: number, draw: (b: Brush) => void): Thing =>
  b => {
    // Shadow settings stay on the canvas context until changed, so save and restore keep them from
    // leaking into the next thing or scene.
    b.g.save();
    // The last two digits are the opacity: 66 is 102 of 255, or 0.4.
    b.g.shadowColor = '#2b243066';
    // Canvas shadow offsets ignore the current transform, so the shadow falls 10 right and 14 down
    // however the thing is turned or scaled.
    b.g.shadowOffsetX = 10;
    b.g.shadowOffsetY = 14;
    // The shadow is still switched on while draw runs, so separate shapes inside one thing can
    // also cast on each other. The false is the mirror flag, the same argument that figure passes
    // on.
    at(b, x, y, size, false, () => draw(b), turn);
    b.g.restore();
  };

/**
 * Base colours that go through lit, half or dim at each use, so one constant serves both the
 * bright and the dark side of a tool.
 */
const IRON = '#8f9aa3';
const HANDLE = '#c98743';

/**
 * The handle goes first so that the head covers its upper end. The narrow lit strip shares the
 * head's top edge at -66 and makes it look thick.
 */
const hammer: Thing = b => {
  form(b, lit(b, HANDLE), 'M-7,-40 L7,-40 L9,120 L-9,120 Z');
  form(b, half(b, IRON), 'M-46,-66 L30,-66 C44,-66 52,-58 60,-44 L40,-40 L-46,-38 Z');
  form(b, lit(b, IRON), 'M-46,-66 L30,-66 L30,-58 L-46,-58 Z');
};
const spanner: Thing = b =>
  form(
    b,
    lit(b, IRON),
    'M-9,-90 L-9,96 C-30,104 -28,140 -8,142 L-8,122 L8,122 L8,142 C28,140 30,104 9,96 L9,-90 C34,-100 32,-136 12,-144 L12,-118 L-12,-118 L-12,-144 C-32,-136 -34,-100 -9,-90 Z',
  );
const saw: Thing = b => {
  form(b, lit(b, '#cfd6da'), 'M-150,-10 L90,-36 L90,30 L-150,14 Z');
  // Teeth follow the sloping lower edge of the blade, which drops 16 over a length of 240, about
  // 0.066 for each unit. The first sits at x -146, y 14 and the last at x 75, y about 28.6. Change
  // the blade's path and this slope has to change with it.
  for (let x = -146; x < 88; x += 13)
    form(b, half(b, '#cfd6da'), 'M0,0 L12,0 L6,10 Z', x, 14 + (x + 146) * 0.066);
  form(b, lit(b, HANDLE), 'M86,-42 L150,-50 C176,-40 172,34 146,40 L86,36 Z');
  disc(b, dim(b, HANDLE), 130, -4, 20, 22);
};
/**
 * The handle reaches down to y 4 while the shaft starts at 0, and that small overlap hides the
 * joint. The colour is a parameter because several scenes use the same tool.
 */
const screwdriver =
  (colour: string): Thing =>
  b => {
    form(b, half(b, IRON), 'M-4,0 L4,0 L4,96 L7,108 L-7,108 L-4,96 Z');
    form(b, lit(b, colour), 'M-12,-66 C-12,-80 12,-80 12,-66 L9,4 L-9,4 Z');
  };
/**
 * The red grips are painted before the jaws, and the dark pivot at the origin goes last to cover
 * the place where all of them meet.
 */
const pliers: Thing = b => {
  stroke(b, lit(b, '#c1452f'), 15, [
    [-4, 0],
    [-34, 60],
    [-26, 120],
  ]);
  stroke(b, half(b, '#c1452f'), 15, [
    [4, 0],
    [34, 60],
    [26, 120],
  ]);
  form(b, half(b, IRON), 'M-18,4 C-24,-20 -14,-52 -3,-70 L3,-70 C14,-52 24,-20 18,4 Z');
  disc(b, dim(b, IRON), 0, 0, 8);
};
/**
 * Scatters nine nails with their heads between x and x + 90 and between y and y + 60. These are
 * picture coordinates, as tools and phones use nails without lying.
 */
const nails =
  (x: number, y: number): Thing =>
  b => {
    for (let i = 0; i < 9; i++) {
      const [u, v] = [x + b.rnd() * 90, y + b.rnd() * 60];
      // Taking 0.2 from the random number makes most points lean right: the sideways shift runs
      // from -4 to just under 16, while the drop stays at 18.
      stroke(b, lit(b, '#dfe4e6'), 3.6, [
        [u, v],
        [u + 20 * (b.rnd() - 0.2), v + 18],
      ]);
      // The head comes after the shank so that it covers the shank's upper end.
      disc(b, half(b, IRON), u, v, 4.6);
    }
  };

/** What a fundi brings. */
export const tools = on(
  'wood',
  '#2f7f8c',
  false,
  lying(330, 400, 1.1, 0.04, saw),
  lying(120, 190, 1.25, -0.3, hammer),
  lying(286, 190, 1.1, 0.25, spanner),
  lying(420, 170, 1.2, -0.5, screwdriver('#e0a03a')),
  lying(540, 180, 1.15, 0.3, pliers),
  nails(420, 290),
);

const bulb: Thing = b => {
  form(
    b,
    lit(b, '#fff2b8'),
    'M0,-60 C46,-60 58,-14 34,14 C24,26 22,34 22,44 L-22,44 C-22,34 -24,26 -34,14 C-58,-14 -46,-60 0,-60 Z',
  );
  stroke(b, half(b, '#e0a03a'), 3, [
    [-10, 40],
    [-12, 0],
    [0, -18],
    [12, 0],
    [10, 40],
  ]);
  // Bands 8 high at steps of 10 leave gaps of 2, which read as the thread of the screw.
  for (const y of [46, 56, 66]) box(b, half(b, IRON), -20, y, 40, 8);
};
const coil =
  (colour: string): Thing =>
  b => {
    for (const r of [84, 70, 56, 42]) {
      // The radii alternate in tone: 84 and 56 divide by 4 and get the half tone, 70 and 42 leave
      // 2 and get the lit one. Other radii could break this pattern.
      b.g.strokeStyle = r % 4 ? lit(b, colour) : half(b, colour);
      b.g.lineWidth = 11;
      b.g.beginPath();
      // An end angle of 7 is more than a full turn of about 6.283, and canvas then draws the whole
      // ellipse. The other rings use the same shortcut.
      b.g.ellipse(0, 0, r, r * 0.94, 0, 0, 7);
      b.g.stroke();
    }
    // The loose end starts at (70, 46), on the outer loop, so it seems to come off the coil.
    stroke(b, lit(b, colour), 11, [
      [70, 46],
      [130, 70],
      [190, 30],
    ]);
  };
const socket: Thing = b => {
  box(b, lit(b, '#fbf6ea'), -56, -56, 112, 112);
  box(b, half(b, '#fbf6ea'), -56, 46, 112, 10);
  // The cast turns the pairs into Point tuples, so x and y come out as numbers. Each pair is the
  // top left corner of a hole, not its middle.
  for (const [x, y] of [
    [-6, -34],
    [-34, 8],
    [22, 8],
  ] as Point[])
    box(b, dim(b, '#4a4048'), x, y, 12, 22);
};

/** Light for a dark room. */
export const wiring = on(
  'wood',
  '#2f7f8c',
  false,
  lying(190, 320, 1.15, 0, coil('#c1452f')),
  lying(170, 120, 1.2, -0.5, bulb),
  lying(400, 130, 1.15, 0.12, socket),
  lying(520, 290, 1.25, 0.5, pliers),
  lying(560, 110, 1, 0.2, screwdriver('#2f7f8c')),
);

const phone =
  (open: boolean): Thing =>
  b => {
    // The dark body is common to both states, and what follows is painted over it.
    form(b, dim(b, '#3a3238'), 'M-62,-116 C-62,-128 62,-128 62,-116 L62,116 C62,128 -62,128 -62,116 Z');
    // A closed phone shows its screen with two cracks that share the point (-8, -20), then
    // returns, so the inner parts below are for the open one only.
    if (!open) {
      box(b, lit(b, '#7cc7d6'), -54, -106, 108, 212);
      stroke(b, '#ffffffcc', 2.4, [
        [-54, -60],
        [-8, -20],
        [20, 60],
      ]);
      stroke(b, '#ffffffcc', 2.4, [
        [-8, -20],
        [54, -46],
      ]);
      return;
    }
    box(b, half(b, '#2f7a5c'), -52, -106, 104, 92);
    box(b, lit(b, '#e6e9ea'), -52, -6, 104, 110);
    each(
      [
        [-38, -92],
        [0, -92],
        [-38, -52],
        [14, -56],
      ] as Point[],
      ([x, y], i) => box(b, lit(b, i % 2 ? '#e0a03a' : '#3a4650'), x, y, 28, 24),
    );
  };

/** Telephones with their backs off. */
export const phones = on(
  'cloth',
  '#5b8f9a',
  false,
  lying(200, 236, 1.3, -0.12, phone(true)),
  lying(400, 226, 1.3, 0.16, phone(false)),
  lying(540, 220, 1.1, 0.3, screwdriver('#c1452f')),
  nails(60, 390),
);

const laptop: Thing = b => {
  box(b, half(b, '#c9ced2'), -170, -130, 340, 150);
  box(b, lit(b, '#2f5f7f'), -158, -120, 316, 132);
  for (const [y, w] of [
    [-98, 180],
    [-72, 240],
    [-46, 140],
    [-20, 210],
  ] as Point[])
    box(b, lit(b, '#cfe7ee'), -140, y, w, 9);
  box(b, lit(b, '#dfe3e6'), -176, 20, 352, 130);
  // Thirteen keys at steps of 25 run from -160 to 160, inside the base, which spans -176 to 176.
  // The fourth row ends at y 97 and leaves room for the pad at 108.
  for (let row = 0; row < 4; row++)
    for (let i = 0; i < 13; i++) box(b, half(b, '#5a6068'), -160 + i * 25, 30 + row * 18, 20, 13);
  box(b, half(b, '#c9ced2'), -44, 108, 88, 34);
};
/**
 * Lines are 20 apart from y -62 and the paper ends at 104, so nine fit; a tenth would start at
 * 118, off the sheet.
 */
const sheet =
  (lines: number): Thing =>
  b => {
    box(b, lit(b, '#fffaf0'), -78, -104, 156, 208);
    box(b, lit(b, '#c1452f'), -62, -88, 70, 10);
    // Each third line is cut to 80 instead of 124, like the end of a paragraph.
    for (let i = 0; i < lines; i++) box(b, half(b, '#b8aa98'), -62, -62 + i * 20, i % 3 === 2 ? 80 : 124, 4);
  };
const mug: Thing = b => {
  disc(b, lit(b, '#fbf4e4'), 0, 0, 46);
  disc(b, dim(b, '#7a4a2c'), 0, 0, 36);
  stroke(b, lit(b, '#fbf4e4'), 12, [
    [40, 14],
    [72, 26],
    [48, 42],
  ]);
};

/** Where the town's paper is made. */
export const desk = on(
  'wood',
  '#2f7f8c',
  true,
  lying(540, 300, 1.05, 0.16, sheet(8)),
  lying(256, 236, 1.2, -0.04, laptop),
  lying(540, 110, 1, 0, mug),
);

/**
 * The ring is painted first and its lowest point lies near y -26. The keys swing around (0, -34),
 * close to that point, so they fan out from the ring and cover it.
 */
const keyring: Thing = b => {
  b.g.strokeStyle = half(b, '#e3ac3c');
  b.g.lineWidth = 8;
  b.g.beginPath();
  b.g.arc(0, -60, 34, 0, 7);
  b.g.stroke();
  for (const [turn, colour] of [
    [-0.5, '#e3ac3c'],
    [0.05, '#8f9aa3'],
    [0.6, '#b5793f'],
  ] as const)
    at(
      b,
      0,
      -34,
      1,
      false,
      () => {
        disc(b, lit(b, colour), 0, 16, 24);
        // The hole is a painted brown spot, not a gap, so the ground or the ring does not show
        // through it.
        disc(b, lit(b, '#a8683f'), 0, 10, 8);
        form(
          b,
          lit(b, colour),
          'M-7,36 L7,36 L7,150 L-7,150 Z M7,112 L22,112 L22,122 L7,122 Z M7,132 L18,132 L18,142 L7,142 Z',
        );
      },
      turn,
    );
};

/** A contract and the keys that go with it. */
export const keys = on(
  'wood',
  '#2f7f8c',
  true,
  lying(220, 240, 1.7, -0.1, b => {
    // Six lines end at y 42, which leaves the foot of the sheet free for the stamp and the
    // signature around y 76. Calling sheet with the same brush keeps the paper inside this thing's
    // place and turn.
    sheet(6)(b);
    // Adding aa gives about two thirds opacity. It relies on lit returning a colour of six hex
    // digits.
    disc(b, `${lit(b, '#2f6fa8')}aa`, 36, 76, 20);
    stroke(b, lit(b, '#2f3f7f'), 3, [
      [-56, 76],
      [-34, 62],
      [-24, 84],
      [-4, 70],
    ]);
  }),
  lying(470, 220, 1.25, -0.2, keyring),
);

const kit: Thing = b => {
  box(b, lit(b, '#fffaf0'), -110, -80, 220, 160);
  box(b, half(b, '#e6dccb'), -110, 66, 220, 14);
  box(b, lit(b, '#c9362b'), -16, -54, 32, 108);
  box(b, lit(b, '#c9362b'), -54, -16, 108, 32);
};
const stethoscope: Thing = b => {
  // The longer tube runs on from the junction at (0, 20) to the round end piece. The second tube
  // stops at that junction, and the discs come last to cover the free end.
  stroke(b, half(b, '#2f5f7f'), 11, [
    [-60, -100],
    [-64, -20],
    [0, 20],
    [10, 90],
    [90, 96],
  ]);
  stroke(b, half(b, '#2f5f7f'), 11, [
    [50, -100],
    [56, -20],
    [0, 20],
  ]);
  disc(b, lit(b, '#dfe4e6'), 104, 96, 28);
  disc(b, half(b, IRON), 104, 96, 17);
};
/**
 * Three thin circles inside the disc suggest the rolled layers.
 */
const bandage: Thing = b => {
  disc(b, lit(b, '#fffaf0'), 0, 0, 38);
  for (const r of [28, 18, 8]) {
    b.g.strokeStyle = half(b, '#e0d2b8');
    b.g.lineWidth = 3;
    b.g.beginPath();
    b.g.arc(0, 0, r, 0, 7);
    b.g.stroke();
  }
};
const pills: Thing = b => {
  box(b, lit(b, '#d6dde0'), -66, -34, 132, 68);
  // The remainder by 4 gives the column and i < 4 the row. As a row holds an even number, both
  // rows start on the same colour, so the colours form columns.
  for (let i = 0; i < 8; i++)
    disc(b, lit(b, i % 2 ? '#f0a03a' : '#fffaf0'), -46 + (i % 4) * 31, i < 4 ? -16 : 16, 11);
};

/** What a nurse unpacks. */
export const firstAid = on(
  'cloth',
  '#6fae9a',
  false,
  lying(200, 190, 1.25, -0.06, kit),
  lying(450, 210, 1.3, 0.1, stethoscope),
  lying(130, 378, 1, 0, bandage),
  lying(220, 390, 0.8, 0, bandage),
  lying(370, 400, 1.1, -0.2, pills),
);

/**
 * The same outline is painted twice, the darker one 6 lower, and the strip that stays visible is
 * the side of the bar. The dabs go on the top face only.
 */
const bar =
  (colour: string): Thing =>
  b => {
    form(b, half(b, colour), 'M-66,-36 C-66,-46 66,-46 66,-36 L66,42 C66,52 -66,52 -66,42 Z');
    form(b, lit(b, colour), 'M-66,-42 C-66,-52 66,-52 66,-42 L66,30 C66,40 -66,40 -66,30 Z');
    dabs(b, mix(colour, '#5a7a4a', 0.4), [-50, -36, 100, 60], 12, 16, 4, 0.5);
  };
/**
 * The cap spans y -98 to -72 and so overlaps the neck, which ends at -74.
 */
const flask =
  (colour: string): Thing =>
  b => {
    form(
      b,
      lit(b, colour),
      'M-34,-40 C-34,-60 -14,-60 -14,-74 L14,-74 C14,-60 34,-60 34,-40 L34,84 L-34,84 Z',
    );
    box(b, half(b, '#8a4b2c'), -18, -98, 36, 26);
    box(b, lit(b, '#fbf1da'), -34, -10, 68, 52);
  };

/** Soap, oil and a smell of the sea. */
export const soaps = on(
  'mat',
  '#2f7f8c',
  true,
  lying(220, 170, 1.2, -0.2, bar('#bcd6a8')),
  lying(200, 320, 1.2, 0.12, bar('#f3d9a6')),
  lying(350, 250, 1.1, 0.4, bar('#e8b4a8')),
  lying(500, 200, 1.25, 0.1, flask('#f0b04f')),
  lying(570, 330, 0.95, -0.2, flask('#8fc6c0')),
);

const comb: Thing = b => {
  form(b, lit(b, '#8a4b2c'), 'M-100,-30 C-60,-46 60,-46 100,-30 L100,-6 L-100,-6 Z');
  // Fifteen teeth stand from x -96 to 86. They start at -8, just above the spine's lower edge at
  // -6, so no gap opens between them.
  for (let x = -96; x < 98; x += 13) box(b, half(b, '#8a4b2c'), x, -8, 6, 48);
};
/**
 * The handle begins at y 60, well inside the frame's radius of 84, and the frame is painted over
 * it.
 */
const handMirror: Thing = b => {
  form(b, half(b, '#b5793f'), 'M-12,60 L12,60 L14,170 L-14,170 Z');
  disc(b, half(b, '#b5793f'), 0, 0, 84);
  disc(b, lit(b, '#cfe7ee'), 0, 0, 68);
  stroke(b, '#ffffffcc', 9, [
    [-36, 14],
    [16, -40],
  ]);
};
const polish =
  (colour: string): Thing =>
  b => {
    box(b, dim(b, '#3a3238'), -13, -74, 26, 54);
    form(b, lit(b, colour), 'M-28,-20 L28,-20 C36,0 36,40 26,46 L-26,46 C-36,40 -36,0 -28,-20 Z');
  };

/** A beauty table before a wedding. */
export const beautyTable = on(
  'cloth',
  '#d9738a',
  true,
  lying(190, 190, 1.2, 0.5, handMirror),
  lying(430, 120, 1.15, -0.12, comb),
  lying(350, 300, 1.2, -0.1, polish('#c1452f')),
  lying(440, 320, 1.2, 0.06, polish('#7b4a78')),
  lying(530, 290, 1.2, 0.2, polish('#e0a03a')),
);

/**
 * The lens is a stack of shrinking discs around (0, 18), so their order matters. The pale spot is
 * off centre, up and to the left, as a reflection.
 */
const camera: Thing = b => {
  form(b, dim(b, '#3a3238'), 'M-150,-70 L-60,-70 L-40,-104 L40,-104 L60,-70 L150,-70 L150,100 L-150,100 Z');
  box(b, half(b, '#8a8f92'), -150, -70, 300, 24);
  disc(b, half(b, '#8a8f92'), 0, 18, 78);
  disc(b, dim(b, '#2b2430'), 0, 18, 66);
  disc(b, half(b, '#2f5f8f'), 0, 18, 44);
  disc(b, lit(b, '#9fd0e6'), -14, 2, 13);
  disc(b, lit(b, '#c1452f'), 112, -82, 15, 9);
};
const print =
  (top: string, low: string): Thing =>
  b => {
    // The picture leaves margins of 10 at the top and sides but 30 at the foot, like an instant
    // print. Its two colour fields meet at y -2.
    box(b, lit(b, '#fffaf0'), -64, -74, 128, 148);
    box(b, lit(b, top), -54, -64, 108, 62);
    box(b, lit(b, low), -54, -2, 108, 46);
    disc(b, lit(b, '#fff3c4'), 18, -26, 12);
  };

/** A camera that has just come home, with what it saw. */
export const cameraTable = on(
  'cloth',
  '#e0a03a',
  true,
  lying(100, 130, 1, -0.2, print('#f4a86b', '#2f7f8c')),
  lying(560, 340, 1.05, 0.24, print('#7cc7d6', '#ecd39c')),
  lying(320, 240, 1.25, -0.05, camera),
);

const tin =
  (colour: string): Thing =>
  b => {
    disc(b, half(b, IRON), 0, 0, 72);
    disc(b, lit(b, '#dfe4e6'), 0, 0, 64);
    disc(b, half(b, colour), 0, 0, 56);
    // The bright paint is moved by (3, 5) to leave a dark crescent at the upper left. Its farthest
    // edge lies about 55.8 from the centre, just inside the 56 of the disc below.
    disc(b, lit(b, colour), 3, 5, 50);
  };
const paintbrush =
  (colour: string): Thing =>
  b => {
    form(b, lit(b, HANDLE), 'M-9,-120 C-9,-130 9,-130 9,-120 L16,-20 L-16,-20 Z');
    box(b, half(b, IRON), -28, -22, 56, 26);
    form(b, lit(b, colour), 'M-28,4 L28,4 L24,74 L-22,70 Z');
  };

/** Colours of the sea, in tins. */
export const paints = on(
  'wood',
  '#2f7f8c',
  false,
  lying(130, 140, 1.15, 0, tin('#2f8fa8')),
  lying(320, 110, 1.05, 0, tin('#fbf4e4')),
  lying(180, 330, 1.2, 0, tin('#e0a03a')),
  lying(400, 300, 1.25, -0.7, paintbrush('#2f8fa8')),
  lying(560, 250, 1.15, 0.2, paintbrush('#c1452f')),
);

/** A sail on the floor of the loft, half sewn. */
export const sailLoft = on('wood', '#2f7f8c', false, b => {
  // The sail fills the floor and is drawn without lying, so its shadow is painted by hand, moved 8
  // right and 12 down.
  shade(b, 0.45, dark => form(b, dark, 'M40,458 L620,420 L300,40 Z', 8, 12));
  form(
    b,
    lit(b, '#fbf3df'),
    'M30,450 C220,430 420,430 616,410 C520,270 420,140 296,30 C220,190 120,330 30,450 Z',
  );
  // Each t is a share of the way from the head at (296, 30) to the two lower corners. At 0.44 the
  // left end is about (179, 215) and the right end about (437, 197).
  for (const t of [0.24, 0.44, 0.64, 0.82])
    stroke(b, half(b, '#d8c7a0'), 2.6, [
      [296 - 266 * t, 30 + 420 * t],
      [310 + 10 * t, 20 + 410 * t],
      [296 + 320 * t, 30 + 380 * t],
    ]);
  // Stitches are 6 long and begin 12 apart, each 2 lower than the last. A nineteenth would start
  // at (446, 336), exactly where the needle below begins.
  for (let i = 0; i < 18; i++)
    stroke(b, lit(b, '#c1452f'), 4, [
      [230 + i * 12, 300 + i * 2],
      [236 + i * 12, 302 + i * 2],
    ]);
  stroke(b, half(b, IRON), 5, [
    [446, 336],
    [512, 348],
  ]);
  // Inside a thing, lying only returns another thing, so it must be called with b at once. The
  // spool gets its shadow this way, and the sail is not affected.
  lying(560, 110, 0.9, 0.3, c => {
    box(c, half(c, HANDLE), -40, -56, 80, 12);
    box(c, lit(c, '#c1452f'), -28, -44, 56, 84);
    box(c, half(c, HANDLE), -40, 40, 80, 12);
  })(b);
  // The scissors are declared further down. That works because this line runs when the scene is
  // painted, long after the module has loaded.
  lying(96, 120, 0.9, -0.4, scissors)(b);
});

/**
 * One loop draws both halves by flipping the sign of x. Each blade starts on one side and ends on
 * the other, so the two cross at x 0, about y -30.
 */
const scissors: Thing = b => {
  for (const side of [-1, 1]) {
    stroke(b, lit(b, '#dfe4e6'), 13, [
      [side * -16, -110],
      [side * 10, 20],
    ]);
    b.g.strokeStyle = lit(b, '#2f7f8c');
    b.g.lineWidth = 11;
    b.g.beginPath();
    b.g.ellipse(side * 26, 62, 20, 32, side * -0.3, 0, 7);
    b.g.stroke();
  }
};

const tomato: Thing = b => {
  disc(b, lit(b, '#d9432f'), 0, 0, 42, 38);
  disc(b, lit(b, '#f0806a'), -14, -14, 10, 7, -0.6);
  form(b, half(b, '#4f8f4d'), 'M0,-4 L-16,-14 L-5,-14 L0,-26 L5,-14 L16,-14 Z M0,-6 L-10,6 L0,0 L10,6 Z');
};
const onion: Thing = b => {
  form(b, lit(b, '#9a4a78'), 'M0,-52 C8,-34 44,-30 42,6 C40,38 -40,38 -42,6 C-44,-30 -8,-34 0,-52 Z');
  // The three lines leave one point at the top, spread to 24 on either side and close to 8,
  // following the bulge of the skin.
  for (const x of [-20, 0, 20])
    stroke(b, half(b, '#c98fb0'), 3, [
      [0, -40],
      [x * 1.2, 0],
      [x * 0.4, 28],
    ]);
};
const banana: Thing = b => {
  // Each fruit lies about 26 lower than the one before and is a little narrower, so the later ones
  // overlap the earlier and the bunch tapers.
  for (const [i, colour] of ['#e9c93c', '#f3d860', '#e0b830', '#f3d860'].entries())
    stroke(b, lit(b, colour), 30, [
      [-90 + i * 8, -40 + i * 26],
      [-10, 34 + i * 24],
      [86 - i * 6, -30 + i * 26],
    ]);
  disc(b, half(b, '#7a5a2c'), -92, -30, 14, 22);
};
/**
 * Nine leaves turn around (0, 60), from -1 to 1 in steps of 0.25. The cloth band comes last and
 * hides where they meet.
 */
const greens: Thing = b => {
  for (let i = 0; i < 9; i++)
    at(
      b,
      0,
      60,
      1,
      false,
      () => {
        form(
          b,
          [half(b, '#3f7f45'), lit(b, '#5f9f52'), lit(b, '#77b05f')][i % 3]!,
          'M0,0 C-46,-50 -40,-130 0,-150 C40,-130 46,-50 0,0 Z',
        );
        stroke(b, lit(b, '#b8d69a'), 3, [
          [0, 0],
          [0, -130],
        ]);
      },
      -1 + i * 0.25,
    );
  box(b, lit(b, CLOTHS[0]!), -22, 40, 44, 14);
};
const carrot: Thing = b => {
  form(b, half(b, '#4f8f4d'), 'M-14,-54 L-24,-96 L-4,-72 L0,-104 L6,-72 L24,-96 L14,-54 Z');
  form(b, lit(b, '#ee8a3a'), 'M-22,-50 C-18,-62 18,-62 22,-50 L4,86 L-4,86 Z');
};

/** A morning's shopping. */
export const vegetables = on(
  'mat',
  '#c1452f',
  false,
  lying(150, 190, 1.15, -0.2, greens),
  lying(440, 120, 1.15, 0.1, banana),
  ...[
    [330, 300],
    [410, 330],
    [350, 380],
    [280, 360],
  ].map(([x, y]) => lying(x!, y!, 1, x! / 90, tomato)),
  lying(520, 300, 1, 0.3, onion),
  lying(580, 370, 1, -0.4, onion),
  lying(500, 400, 0.95, 0.8, onion),
  lying(90, 390, 1, 1.1, carrot),
  lying(160, 420, 1, 1.3, carrot),
);

/** A tray of eggs and the morning's milk. */
export const eggs = on('wood', '#2f7f8c', true, b => {
  // The tray is painted without lying, so it needs its own shadow, set 12 right and 16 down from
  // the box.
  shade(b, 0.5, dark => box(b, dark, 72, 72, 360, 362));
  box(b, half(b, '#b8a898'), 60, 56, 360, 362);
  for (let row = 0; row < 5; row++)
    for (let i = 0; i < 5; i++) {
      // Cups stand 68 apart with a radius of 31, so neighbours keep a gap of 6 and the outer ones
      // stay within the tray.
      const [x, y] = [104 + i * 68, 100 + row * 68];
      disc(b, dim(b, '#b8a898'), x, y, 31);
      disc(b, half(b, '#e0b48c'), x, y, 24, 27);
      // The lit shell is smaller and shifted up and left, which leaves a darker rim at the lower
      // right. Where column plus row divides by 3 the egg is pale, so the pale ones run in
      // diagonals.
      disc(b, lit(b, (i + row) % 3 ? '#e8c09a' : '#fbf1e0'), x - 2, y - 3, 21, 24);
    }
  lying(530, 270, 1.5, 0.06, c => {
    form(
      c,
      lit(c, '#fffdf6'),
      'M-36,-20 C-36,-50 -18,-56 -18,-86 L18,-86 C18,-56 36,-50 36,-20 L36,90 L-36,90 Z',
    );
    form(c, half(c, '#e6e0d2'), 'M20,-40 C34,-34 36,-26 36,-20 L36,90 L18,90 Z');
    box(c, lit(c, '#2f6f8f'), -22, -100, 44, 18);
  })(b);
});
