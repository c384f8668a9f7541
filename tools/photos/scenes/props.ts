/*
 * Makes the small things and creatures that a scene can be furnished with. Each exported function
 * takes position, size and colours and returns a closure; nothing is painted until the scene calls
 * that closure with its brush and its own ground line y, so one prop fits pictures whose ground
 * lies at different heights. Heights are subtracted from y, which grows downwards, so a negative
 * lift puts a thing nearer the viewer, below the line. Within a prop, later shapes cover earlier
 * ones, and that order does much of the modelling.
 */
import {
  type Brush,
  box,
  cut,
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
import { carvedDoor } from '../buildings';
import { basketOnHead, cat, donkey, perched, person, type Robe } from '../living';
import { bush } from '../nature';
import { anchor, basket, coffeePot, cup, drum, lamp, lute, mat, pot, washing } from '../things';
import type { Prop } from './scene';

// Each stands at x, lifted from the ground line of its picture.

export const kitty =
  (x: number, lift = 0, coat?: string, mirror = false, size = 1): Prop =>
  (b, y) =>
    cat(b, x, y - lift, size, coat, mirror);
export const bird =
  (x: number, lift = 0, colour?: string, mirror = false, size = 0.9): Prop =>
  (b, y) =>
    perched(b, x, y - lift, size, colour, mirror);
/**
 * Lift comes last here but second in kitty and bird, so check the order before passing plain
 * numbers. The default of -44 puts the figure at y + 44: on a ground line of 440 it is drawn at
 * 484.
 */
export const walker =
  (x: number, robe: Robe, colour?: string, size = 1.5, mirror = false, lift = -44): Prop =>
  (b, y) =>
    person(b, x, y - lift, size, robe, colour, mirror);
export const fruitSeller =
  (x: number, colour: string, size = 1.5): Prop =>
  (b, y) => {
    // Both calls must share x, y and size, or the basket leaves the head.
    person(b, x, y + 44, size, 'kanga', colour);
    basketOnHead(b, x, y + 44, size);
  };
/**
 * The load is the second argument here but the last one of donkey.
 */
export const punda =
  (x: number, load?: 'baskets' | 'rider' | 'blocks', size = 1.25, mirror = false, lift = -46): Prop =>
  (b, y) =>
    donkey(b, x, y - lift, size, mirror, load);
/**
 * Each further argument is the list of colours for one basket. They stand 62 apart, every second
 * one 6 higher: from x = 100 they come at 100, 162 and 224, with y + 34, y + 28 and y + 34.
 */
export const spices =
  (x: number, ...fills: string[][]): Prop =>
  (b, y) =>
    each(fills, (fill, i) => basket(b, x + i * 62, y + 34 - (i % 2) * 6, 56, fill));
export const flowers =
  (x: number, lift: number, w: number, colour: string): Prop =>
  (b, y) => {
    // The smaller bush comes second and lower, so it overlaps the first as the nearer one. For w =
    // 100 it is 62 by 70, moved 34 right and 42 down.
    bush(b, x, y - lift, w, w * 0.9, colour);
    bush(b, x + w * 0.34, y - lift + w * 0.42, w * 0.62, w * 0.7, colour);
  };
export const plant =
  (x: number, kind: 'palm' | 'leaves' | 'bloom', size = 60, lift = -30): Prop =>
  (b, y) =>
    pot(b, x, y - lift, size, kind);
export const lantern =
  (x: number, up: number, size = 1.2): Prop =>
  (b, y) =>
    lamp(b, x, y - up, size);
export const coffee =
  (x: number, lift = -30, size = 0.8): Prop =>
  (b, y) => {
    // Two discs make the tray: the darker, wider one shows as a rim below the bright one, which
    // lies 4 higher. Pot and cups follow so that they stand on it.
    disc(b, half(b, '#8a5a3a'), x + 16 * size, y - lift, 62 * size, 11 * size);
    disc(b, lit(b, '#dca343'), x + 16 * size, y - lift - 4, 55 * size, 9 * size);
    coffeePot(b, x, y - lift - 4, size);
    cup(b, x + 44 * size, y - lift - 2, size);
    cup(b, x + 62 * size, y - lift - 6, size);
  };
export const washingLine =
  (up: number, from = -10, to = 650, many = 8, size = 46): Prop =>
  (b, y) =>
    washing(b, [from, y - up], [to, y - up - 10], many, size);
/**
 * Here x is the far left corner, not the middle. The far edge is 150 long and the near one 202,
 * which lays the mat flat in perspective.
 */
export const floorMat =
  (x: number, colour: string): Prop =>
  (b, y) =>
    mat(
      b,
      [
        [x, y + 10],
        [x + 150, y + 10],
        [x + 176, y + 52],
        [x - 26, y + 52],
      ],
      colour,
    );
export const anchorAt =
  (x: number, size = 1.3, lift = -24): Prop =>
  (b, y) =>
    anchor(b, x, y - lift, size);
/**
 * Each drum is 0.1 smaller than the one before: 1.1, 1.0, 0.9. A twelfth would come down to about
 * nothing, so keep the list short.
 */
export const drums =
  (x: number, ...colours: string[]): Prop =>
  (b, y) =>
    each(colours, (colour, i) => drum(b, x + i * 52, y + 36 + (i % 2) * 8, 1.1 - i * 0.1, colour));
export const luteAt =
  (x: number, size = 1.1, lift = 0, turn = 0.16): Prop =>
  (b, y) =>
    lute(b, x, y - lift, size, turn);
/**
 * The width follows from the height: 262 high gives 131 wide.
 */
export const secondDoor =
  (x: number, wood: string, high = 262): Prop =>
  (b, y) =>
    carvedDoor(b, x, y + 2, high * 0.5, high, wood);

export const stairs =
  (x: number, many = 6): Prop =>
  (b, y) => {
    // Runs from the lowest, widest step up to the top one. With six steps the first is 240 wide at
    // y + 44 and the last 140 wide at y + 4. Steps are 10 high but only 8 apart, so each one's
    // dark foot overlaps the step below by 2; counting upwards would paint over that.
    for (let i = many; i > 0; i--) {
      box(b, lit(b, '#f3e6cc'), x - 60 - i * 10, y - 4 + i * 8, 120 + i * 20, 10);
      shade(b, 0.4, dark => box(b, dark, x - 60 - i * 10, y + 2 + i * 8, 120 + i * 20, 4));
    }
  };

/** Leans on the wall and steers, or rows. */
export const oars =
  (x: number, ...colours: string[]): Prop =>
  (b, y) =>
    colours.forEach((colour, i) => {
      const u = x + i * 30;
      stroke(b, half(b, '#a8703f'), 7, [
        [u, y + 16],
        [u + 22, y - 150],
      ]);
      // The blade comes after the shaft, which ends at y - 150, just inside the blade's lower
      // edge, so the joint is hidden.
      cut(b, lit(b, colour), [
        [u + 12, y - 146],
        [u + 34, y - 144],
        [u + 40, y - 212],
        [u + 22, y - 216],
      ]);
    });

export const mortar =
  (x: number): Prop =>
  (b, y) => {
    shade(b, 0.5, dark => disc(b, dark, x + 6, y + 36, 34, 6));
    // The pestle goes first so that the bowl hides its lower end. The rim lies 50 * 1.1 = 55 above
    // the foot at y + 36, which is y - 19, and the pestle starts at y - 20.
    stroke(b, half(b, '#b5793f'), 10, [
      [x + 4, y - 20],
      [x + 28, y - 90],
    ]);
    form(
      b,
      lit(b, '#a8683f'),
      'M-28,-50 L28,-50 C26,-24 10,-20 12,-8 L22,0 L-22,0 L-12,-8 C-10,-20 -26,-24 -28,-50 Z',
      x,
      y + 36,
      1.1,
    );
    form(
      b,
      dim(b, '#a8683f'),
      'M-28,-50 L-14,-50 C-14,-26 -4,-20 -4,-8 L-8,0 L-22,0 L-12,-8 C-10,-20 -26,-24 -28,-50 Z',
      x,
      y + 36,
      1.1,
    );
  };

/** A woven cover that keeps the flies off the food. */
export const kawa =
  (x: number, colour: string, lift = -30): Prop =>
  (b, y) => {
    shade(b, 0.5, dark => disc(b, dark, x + 6, y - lift, 56, 8));
    form(b, lit(b, '#e3c48b'), 'M-50,0 C-44,-34 -14,-50 0,-62 C14,-50 44,-34 50,0 Z', x, y - lift);
    // These pairs are not points: the first number is the height of a band and the second its half
    // width, shrinking as the cover narrows. Each band dips 5 in the middle to look round.
    for (const [v, w] of [
      [-10, 46],
      [-26, 36],
      [-42, 18],
    ] as Point[])
      stroke(b, lit(b, colour), 6, [
        [x - w, y - lift + v],
        [x, y - lift + v + 5],
        [x + w, y - lift + v],
      ]);
    disc(b, lit(b, colour), x, y - lift - 63, 6);
  };

export const bowls =
  (x: number, lift: number, ...colours: string[]): Prop =>
  (b, y) =>
    colours.forEach((colour, i) => {
      form(
        b,
        lit(b, colour),
        'M-26,-22 L26,-22 C24,-4 12,0 0,0 C-12,0 -24,-4 -26,-22 Z',
        x + i * 58,
        y - lift,
      );
      form(
        b,
        dim(b, colour),
        'M-26,-22 L-12,-22 C-12,-8 -4,-2 0,0 C-12,0 -24,-4 -26,-22 Z',
        x + i * 58,
        y - lift,
      );
      // The rim's radius of 26 and its height of 22 match the top edge of both outlines above;
      // change them together. Bowls are 52 wide and 58 apart, which leaves a gap of 6.
      disc(b, half(b, colour), x + i * 58, y - lift - 22, 26, 5);
    });

export const vase =
  (x: number, lift: number, colour: string): Prop =>
  (b, y) => {
    // Flower heads, measured from the foot of the vase. Stems start 40 up, below the mouth at 46,
    // and the vase is painted after them to hide their ends. The middle point gives the bend: for
    // [22, -80] it lies 11 across and 64 up.
    for (const [u, v] of [
      [-18, -78],
      [2, -94],
      [22, -80],
      [-6, -70],
      [12, -66],
    ] as Point[]) {
      stroke(b, half(b, '#4f8f4d'), 2.4, [
        [x, y - lift - 40],
        [x + u * 0.5, y - lift + v * 0.8],
        [x + u, y - lift + v],
      ]);
      disc(b, lit(b, colour), x + u, y - lift + v, 10);
      disc(b, half(b, colour), x + u + 2, y - lift + v + 1, 5);
    }
    form(
      b,
      lit(b, '#5f9aa6'),
      'M-8,-46 L8,-46 C8,-34 20,-28 17,-10 L11,0 L-11,0 L-17,-10 C-20,-28 -8,-34 -8,-46 Z',
      x,
      y - lift,
    );
    form(
      b,
      dim(b, '#5f9aa6'),
      'M-8,-46 L-2,-46 C-2,-34 -10,-26 -8,-10 L-4,0 L-11,0 L-17,-10 C-20,-28 -8,-34 -8,-46 Z',
      x,
      y - lift,
    );
  };

export const glasses =
  (x: number, lift: number, ...colours: string[]): Prop =>
  (b, y) =>
    colours.forEach((colour, i) => {
      form(b, lit(b, colour), 'M-12,-44 L12,-44 L8,0 L-8,0 Z', x + i * 36, y - lift);
      form(b, lit(b, '#f2fffa'), 'M-13,-54 L13,-54 L12,-42 L-12,-42 Z', x + i * 36, y - lift);
      stroke(b, lit(b, '#c1452f'), 3, [
        [x + i * 36 + 2, y - lift - 40],
        [x + i * 36 + 11, y - lift - 72],
      ]);
    });

export const ball =
  (x: number): Prop =>
  (b, y) => {
    shade(b, 0.5, dark => disc(b, dark, x + 4, y + 46, 20, 4));
    disc(b, lit(b, '#fbf4e4'), x, y + 30, 17);
    disc(b, dim(b, '#3a3238'), x + 2, y + 28, 6);
    // These offsets count from x and the ground line, not from the ball's centre at y + 30, so
    // moving the ball means moving them too.
    for (const [u, v] of [
      [-13, 24],
      [11, 18],
      [12, 38],
      [-8, 42],
    ] as Point[])
      disc(b, dim(b, '#3a3238'), x + u, y + v, 3.4);
  };

/** The door's fish, star, moon or whatever the house is called by, painted on a board. */
export const sign =
  (x: number, up: number, colour: string, draw: (b: Brush, x: number, y: number) => void): Prop =>
  (b, y) => {
    for (const u of [-26, 26])
      stroke(b, half(b, '#6b4a35'), 2, [
        [x + u, y - up - 46],
        [x + u, y - up - 28],
      ]);
    box(b, dim(b, '#6b4a35'), x - 41, y - up - 29, 82, 60);
    box(b, lit(b, colour), x - 37, y - up - 25, 74, 52);
    // Called last so that the picture lies on the paint. It receives the middle of the board: the
    // panel starts at y - up - 25 and is 52 high, so its centre is y - up + 1.
    draw(b, x, y - up + 1);
  };

/**
 * Ten corners alternate between radius 18 and 7, starting straight up: corner 0 is at (x, y - 18),
 * corner 5 at (x, y + 7).
 */
const star = (b: Brush, x: number, y: number, size = 1, colour = '#fbe3a0'): void =>
  cut(
    b,
    lit(b, colour),
    Array.from({ length: 10 }, (_, i): Point => {
      const [angle, r] = [(i / 10) * Math.PI * 2 - Math.PI / 2, (i % 2 ? 7 : 18) * size];
      return [x + Math.cos(angle) * r, y + Math.sin(angle) * r];
    }),
  );

/** Bats, when they leave for the evening. */
export const bats =
  (many: number): Prop =>
  b => {
    // The ground line is not used; bats are placed by the picture's own coordinates. Each takes
    // three values from the brush's random source, for x, height and size, so with values from 0
    // to 1 they keep within 60 to 580 across and 24 to 94 down.
    for (let i = 0; i < many; i++)
      form(
        b,
        dim(b, '#3a2f44'),
        'M0,-4 C-4,-9 -6,-5 -8,-3 C-16,-12 -26,-8 -32,2 C-24,-2 -20,0 -17,5 C-13,1 -8,2 0,9 C8,2 13,1 17,5 C20,0 24,-2 32,2 C26,-8 16,-12 8,-3 C6,-5 4,-9 0,-4 Z',
        60 + b.rnd() * 520,
        24 + b.rnd() * 70,
        0.35 + b.rnd() * 0.5,
      );
  };

export const hay =
  (x: number): Prop =>
  (b, y) => {
    disc(b, half(b, '#d9b04c'), x, y - 4, 62, 20);
    dabs(b, lit(b, '#f3d880'), [x - 50, y - 22, 100, 28], 26, 26, 2.6, -0.5);
  };

/** A tree that stands between us and the house. */
export const tree =
  (x: number): Prop =>
  (b, y) => {
    stroke(b, dim(b, '#7a5a44'), 40, [
      [x - 8, y + 70],
      [x + 6, y - 110],
      [x - 12, y - 300],
    ]);
    stroke(b, half(b, '#9a7658'), 14, [
      [x + 4, y + 66],
      [x + 16, y - 110],
      [x, y - 290],
    ]);
    // The crown comes after the trunk so that leaves cover its upper end.
    bush(b, x + 20, y - 230, 330, 190);
    bush(b, x + 170, y - 290, 240, 130);
  };

/** The big tray that the whole house eats from, leaning at the wall. */
export const tray =
  (x: number, lift = 0, r = 48): Prop =>
  (b, y) => {
    // The centre is r above the lifted line, so the tray stands on its edge whatever its radius.
    shade(b, 0.5, dark => disc(b, dark, x + 8, y - lift - r + 6, r));
    disc(b, half(b, '#c98d33'), x, y - lift - r, r);
    disc(b, lit(b, '#eebc58'), x - 1, y - lift - r - 1, r * 0.9);
    disc(b, half(b, '#dca343'), x - 1, y - lift - r - 1, r * 0.66);
    // Dividing by 34 ties the star to the tray: its points reach 18 / 34, about 0.53 of r, inside
    // the inner disc of 0.66.
    star(b, x, y - lift - r, r / 34, '#f8dc98');
  };
