/*
 * Paints whole street views from a few options: a house front seen square on, a house on its
 * corner, and a lane in perspective. Each maker takes its options and returns a function that
 * paints on a brush, working from the sky forwards so that nearer things cover farther ones. The
 * corner and the lane each define a small projection that turns places on a wall or in the street
 * into points of the picture, and walls, doors and windows go through it. The brush also carries
 * the hour, whose lamps switch windows from dark to glowing, and the random source that varies the
 * lane.
 */
import { between } from '../../town/random';
import { dhow } from '../boats';
import {
  arc,
  type Brush,
  box,
  cut,
  dabs,
  dim,
  glow,
  HEIGHT,
  half,
  inside,
  lit,
  type Point,
  shade,
  stroke,
  WIDTH,
} from '../brush';
import {
  carvedDoor,
  crenels,
  minaret,
  plaster,
  type Shutters,
  skyline,
  thatch,
  WALLS,
  type Wall,
  window,
} from '../buildings';
import { mix } from '../light';
import { bush, palm, sea, sky } from '../nature';
import { baraza, lamp } from '../things';
import { type Prop, palmShadow, street } from './scene';

interface Front {
  /**
   * A key into WALLS, from which the base colour comes; the tones of the plaster are derived from
   * it.
   */
  wall: Wall;
  door?: string;
  arch?: boolean;
  open?: boolean;
  /** Where the door stands, as a share of the width. */
  at?: number;
  /** Height of the wall's upper edge; without it the wall fills the picture. */
  roof?: number;
  /**
   * Has an effect only together with roof: it puts posts and thatch above the wall and a plain
   * band in place of the crenels.
   */
  makuti?: boolean;
  shutters?: Shutters;
  /**
   * Leaves out the windows beside the door; the small upper row is drawn regardless.
   */
  blind?: boolean;
  /**
   * Called last with the ground height, inside the scaled view, so they grow with near and cover
   * the house.
   */
  props?: Prop[];
  shadow?: boolean;
  /** How near one stands. */
  near?: number;
}

/** A house from across the lane. */
export const front =
  ({
    wall,
    door,
    arch,
    open,
    at = 0.4,
    roof,
    makuti,
    shutters,
    blind,
    props = [],
    shadow = true,
    near = 1,
  }: Front) =>
  (b: Brush): void => {
    const ground = 414;
    b.g.save();
    // With near at 1 the two shifts cancel and nothing moves. Closer up, the view is scaled around
    // the door's foot, which is also drawn towards the middle: a door at 0.2 of the width lands at
    // 0.32, one at 0.5 stays.
    b.g.translate(WIDTH * (near > 1 ? at * 0.6 + 0.2 : at), 440);
    b.g.scale(near, near);
    b.g.translate(-at * WIDTH, -440);
    const colour = WALLS[wall];
    const top = roof ?? -6;
    if (roof !== undefined) sky(b, 330, at < 0.5 ? 0.82 : 0.18, 2);
    if (makuti && roof !== undefined) {
      box(b, dim(b, '#7a5a48'), 120, roof - 46, 400, 50);
      for (let x = 130; x < 520; x += 62)
        stroke(b, half(b, '#8a6546'), 6, [
          [x, roof - 46],
          [x, roof],
        ]);
      thatch(b, 92, roof - 40, 456, 84, 0.62);
    }
    // The wall runs 200 past both sides so that the shifted view still has plaster at its edges.
    // It comes after the thatch and hides what hangs below the roof line.
    plaster(b, colour, [
      [-200, top],
      [WIDTH + 200, top],
      [WIDTH + 200, ground],
      [-200, ground],
    ]);
    if (roof !== undefined) {
      if (makuti) box(b, half(b, colour), -6, roof - 4, WIDTH + 12, 10);
      else crenels(b, lit(b, colour), -6, roof + 2, WIDTH + 12, 26);
      shade(b, 0.3, dark => box(b, dark, -6, roof + 16, WIDTH + 12, 5));
    }
    const doorX = at * WIDTH;
    const high = roof === undefined ? 262 : 206;
    const wide = high * 0.5;
    const side = at < 0.5 ? 1 : -1;
    const upper = (roof ?? 0) + 62;
    // Windows go to the wider side of the door, 0.324 and 0.648 of the width away. A door at 0.2
    // gets both, at 0.524 and 0.848; with the default of 0.4 the second would fall at 1.048,
    // outside the picture, and is skipped.
    for (const share of [0.36, 0.72]) {
      const x = doorX + side * share * WIDTH * 0.9;
      if (!blind && x > 40 && x < WIDTH - 40) window(b, x, ground - high + 6, 52, 82, shutters);
    }
    // The upper row needs room between roof and door. With a door height of 206 the test comes
    // down to a roof above 112: a roof at 100 leaves 46 and passes, one at 120 leaves 26 and does
    // not.
    if (roof !== undefined && ground - high - upper > 34)
      for (const x of [0.16, 0.38, 0.62, 0.85]) window(b, x * WIDTH, upper - 16, 30, 44, shutters);
    street(b, ground);
    // The benches start 0.72 of the door's width from its centre, so 0.22 of that width stays free
    // on either side for the frame.
    const benches: [number, number][] = [
      [doorX - wide * 0.72 - 150, 150],
      [doorX + wide * 0.72, 190],
    ];
    for (const [x, w] of benches) baraza(b, x, ground + 4, w, 44, colour);
    carvedDoor(b, doorX, ground + 2, wide, arch ? high * 0.86 : high, door, arch, open);
    if (shadow) palmShadow(b, at < 0.5 ? WIDTH * 0.86 : WIDTH * 0.12, -40, 270);
    for (const prop of props) prop(b, ground);
    b.g.restore();
  };

interface Corner {
  wall: Wall;
  door?: string;
  shutter?: string;
  makuti?: boolean;
  flowers?: string;
  props?: Prop[];
}

/** A house on its corner, with a lane down either side. */
export const corner =
  ({ wall, door = '#8a4b2c', shutter = '#4f7f86', makuti = true, flowers, props = [] }: Corner) =>
  (b: Brush): void => {
    const colour = WALLS[wall];
    const [edge, level] = [268, 318];
    sky(b, 320, 0.86, 3);
    skyline(b, 352, -30, 690, 104, ['lime', 'cream', 'rose', 'coral']);
    palm(b, 590, 372, 250, 0.05);
    street(b, 350, '#e6cfa4');
    /** A point of the wall on one side: along it from the corner, and above the street. */
    const on = (side: number, along: number, up: number): Point => {
      // Scale at this distance from the corner: 1 at the corner itself, 0.54 at the far end on the
      // left and 0.67 on the right. At 0 both sides give the same point, so the two faces meet
      // without a gap.
      const near = 1 / (1 + along * (side < 0 ? 0.85 : 0.5));
      // The 318 of level acts as the eye line, towards which heights shrink with distance. At the
      // corner the foot is at 420 and the top at 130; at the left end they have closed in to about
      // 373 and 216.
      return [edge + side * along * (side < 0 ? 300 : 380) * near, level + (102 - up * 290) * near];
    };
    // Fills a four-sided piece of wall given in wall shares, so whatever is drawn with it follows
    // the perspective.
    const patch = (side: number, from: number, to: number, low: number, high: number, fill: string): void =>
      cut(b, fill, [on(side, from, low), on(side, to, low), on(side, to, high), on(side, from, high)]);
    for (const side of [-1, 1]) {
      const tone = side < 0 ? mix(half(b, colour), dim(b, colour), 0.5) : lit(b, colour);
      const face: Point[] = [on(side, 0, 0), on(side, 1, 0), on(side, 1, 1), on(side, 0, 1)];
      cut(b, tone, face);
      inside(b, face, () =>
        dabs(
          b,
          mix(tone, side < 0 ? dim(b, colour) : '#ffffff', 0.28),
          [side < 0 ? 60 : edge, 90, 330, 330],
          12,
          60,
          9,
        ),
      );
      patch(side, 0, 1, 0.5, 0.53, mix(tone, '#ffffff', 0.3));
      patch(side, 0, 1, 0.97, 1.03, mix(tone, '#ffffff', 0.35));
      // Pairs of distance along the wall and sill height, 0.6 for the upper floor. On the right
      // the ground floor has one window, at 0.7, because the door takes 0.24 to 0.52.
      for (const [from, low] of side < 0
        ? [
            [0.2, 0.6],
            [0.62, 0.6],
            [0.62, 0.16],
          ]
        : [
            [0.12, 0.6],
            [0.44, 0.6],
            [0.76, 0.6],
            [0.7, 0.17],
          ]) {
        // The frame is slightly larger than the opening and has to come first; opening, shutter
        // leaves and glow are laid over it in turn.
        patch(
          side,
          from! - 0.015,
          from! + 0.145,
          low! - 0.02,
          low! + 0.26,
          mix(tone, dim(b, '#8a6a58'), 0.4),
        );
        patch(side, from!, from! + 0.13, low!, low! + 0.24, b.hour.lamps ? '#ffc566' : dim(b, '#54424e'));
        const leaf = side < 0 ? half(b, shutter) : lit(b, shutter);
        patch(side, from! - 0.06, from!, low!, low! + 0.24, leaf);
        patch(side, from! + 0.13, from! + 0.19, low!, low! + 0.24, leaf);
        if (b.hour.lamps) glow(b, '#ffb34d', ...on(side, from! + 0.06, low! + 0.12), 46, 0.6);
      }
    }
    patch(1, 0.24, 0.52, 0, 0.44, dim(b, door));
    for (let i = 0; i < 7; i++)
      for (const x of [0.25, 0.49])
        patch(
          1,
          x + 0.004,
          x + 0.018,
          0.03 + i * 0.055,
          0.055 + i * 0.055,
          lit(b, mix(door, '#e9b27a', 0.5)),
        );
    // The two leaves stop 0.01 short of each other, and the dark doorway behind shows through as
    // the line between them. The three panels reach 0.36, inside the leaf height of 0.38.
    for (const x of [0.285, 0.385]) {
      patch(1, x, x + 0.09, 0, 0.38, lit(b, door));
      for (let i = 0; i < 3; i++)
        patch(1, x + 0.02, x + 0.07, 0.03 + i * 0.12, 0.12 + i * 0.12, half(b, door));
    }
    patch(1, 0.56, 0.94, 0, 0.09, mix(lit(b, colour), '#ffffff', 0.4));
    if (makuti) {
      // Posts start at 1.02, inside the top band of the wall, and end at 1.18, where the thatch
      // painted next covers their heads.
      for (const [side, along] of [
        [-1, 0.94],
        [-1, 0.5],
        [1, 0.03],
        [1, 0.5],
        [1, 0.96],
      ] as Point[])
        stroke(b, half(b, '#8a6546'), 6, [on(side, along, 1.02), on(side, along, 1.18)]);
      const [far, front, right]: Point[] = [on(-1, 1.12, 1.08), on(1, 0, 1.1), on(1, 1.1, 1.08)];
      const ridge: [Point, Point] = [
        [edge + 24, 22],
        [edge + 150, 66],
      ];
      // The points go round the outline in order, eaves from left to right and then back along the
      // ridge; another order would make the shape cross itself.
      const thatched: Point[] = [far!, front!, right!, ridge[1], ridge[0]];
      cut(b, lit(b, '#b58a55'), thatched);
      inside(b, thatched, () => {
        cut(b, mix(half(b, '#a87c4a'), dim(b, '#a87c4a'), 0.3), [far!, front!, ridge[0]]);
        dabs(b, half(b, '#8f6a40'), [60, 0, 520, 200], 60, 26, 2.2, 1.4);
        dabs(b, lit(b, '#e0bd85'), [280, 0, 300, 200], 40, 24, 2.2, 1.4);
      });
    }
    if (flowers) {
      const [x, y] = on(1, 0.66, 0.9);
      bush(b, x, y + 60, 120, 90, flowers);
      bush(b, x + 24, y + 104, 84, 84, flowers);
    }
    for (const prop of props) prop(b, 414);
  };

interface Lane {
  walls: [Wall, Wall];
  /** What the lane opens on. */
  end?: 'sea' | 'minaret' | 'palms' | 'wall';
  bridge?: boolean;
  /** Where the lane runs to, as a share of the width. */
  to?: number;
  /** Draws who is in the lane: gives the place and the size of things at a distance from the eye. */
  who?: (b: Brush, place: (across: number, away: number) => [x: number, y: number, size: number]) => void;
  flowers?: string;
}

/** Down a lane, between two houses. */
export const lane =
  ({ walls, end = 'sea', bridge, to = 0.5, who, flowers }: Lane) =>
  (b: Brush): void => {
    const [vx, vy, lens] = [to * WIDTH, 236, 300];
    const eye = 1.5;
    // Projects a place in the lane onto the picture: x across, y above the street, z away from the
    // eye. z must stay above 0, and the nearest used here is 0.6. Anything at eye height lands on
    // vy whatever its distance. The street's edge at 1.35 lies 450 from vx at z 0.9 but only about
    // 43 at z 9.5.
    const see = (x: number, y: number, z: number): Point => [
      vx + (x * lens) / z,
      vy - ((y - eye) * lens) / z,
    ];
    sky(b, vy + 20, to + 0.03, 1);
    if (end === 'sea') {
      sea(b, vy - 6, vy + 60, to + 0.03);
      dhow(b, vy % 2 ? vx : vx + 6, vy + 6, 0.3);
    }
    if (end === 'minaret') minaret(b, vx + 8, vy + 26, 165);
    if (end === 'palms') for (const u of [-22, 14]) palm(b, vx + u, vy + 30, 105, u / 200);
    if (end === 'wall')
      plaster(b, WALLS.cream, [
        [vx - 90, vy - 92],
        [vx + 90, vy - 92],
        [vx + 90, vy + 60],
        [vx - 90, vy + 60],
      ]);
    cut(b, lit(b, '#dfc79d'), [see(-1.35, 0, 0.9), see(-1.35, 0, 9.5), see(1.35, 0, 9.5), see(1.35, 0, 0.9)]);
    for (let i = 0; i < 60; i++) {
      // The power spreads the marks from 1 to about 6.5 with half of them nearer than 3.25, and
      // the line thins with distance from 3.4 to under 1.
      const [x, z] = [between(b.rnd, -1.3, 1), between(b.rnd, 1, 3) ** 1.7];
      stroke(b, half(b, '#c5a878'), 3 / z + 0.4, [see(x, 0, z), see(x + 0.2, 0, z)]);
    }
    for (const side of [-1, 1]) {
      const colour = WALLS[walls[side < 0 ? 0 : 1]];
      const tone = side < 0 ? mix(half(b, colour), dim(b, colour), 0.55) : lit(b, colour);
      const x = side * 1.35;
      let [z, level] = [0.6, between(b.rnd, 5, 6)];
      const ends = [between(b.rnd, 2.3, 2.9), between(b.rnd, 4.2, 5), 9.5];
      // Cuts the wall into three houses. z and level carry over from one step to the next, so each
      // house starts where the last one ended: 0.6, then 2.3 to 2.9, then 4.2 to 5, up to 9.5.
      const blocks = ends.map((last, i) => {
        const block = { z, last, level, tone: mix(tone, i % 2 ? half(b, '#d9b48a') : tone, 0.3) };
        z = last;
        level = between(b.rnd, 4.1, 6.2);
        return block;
      });
      // Far houses are painted first so that the nearer ones cover them; toReversed returns a copy
      // and leaves blocks in its order.
      for (const block of blocks.toReversed()) {
        const face: Point[] = [
          see(x, 0, block.z),
          see(x, block.level, block.z),
          see(x, block.level, block.last),
          see(x, 0, block.last),
        ];
        cut(b, block.tone, face);
        inside(b, face, () =>
          dabs(
            b,
            mix(block.tone, side < 0 ? dim(b, colour) : '#ffffff', 0.3),
            [side < 0 ? 0 : vx, 0, WIDTH / 2, HEIGHT],
            12,
            60,
            9,
          ),
        );
        cut(b, mix(block.tone, '#ffffff', 0.25), [
          see(x, block.level, block.z),
          see(x, block.level + 0.12, block.z),
          see(x, block.level + 0.12, block.last),
          see(x, block.level, block.last),
        ]);
      }
      const hole = (z0: number, z1: number, low: number, top: number, colour: string): void =>
        cut(b, colour, [see(x, low, z0), see(x, top, z0), see(x, top, z1), see(x, low, z1)]);
      const wood = side < 0 ? dim(b, '#7d4a2f') : lit(b, '#8a4b2c');
      // The doors start at different distances left and right, so they do not face each other
      // exactly.
      const [near, far] = side < 0 ? [1.75, 3.3] : [1.45, 3.1];
      hole(near, near + 0.62, 0, 2.15, dim(b, '#7d4a2f'));
      hole(near + 0.06, near + 0.55, 0, 2, wood);
      for (let i = 0; i < 3; i++) {
        hole(near + 0.11, near + 0.27, 0.15 + i * 0.6, 0.6 + i * 0.6, dim(b, '#5f3522'));
        hole(near + 0.33, near + 0.49, 0.15 + i * 0.6, 0.6 + i * 0.6, dim(b, '#5f3522'));
      }
      hole(far, far + 0.75, 0, 1.95, dim(b, '#6b4030'));
      // The highest window ends at 3.2 + 0.85 = 4.05, just under 4.1, the lowest a house can be.
      // Raise a window and it may stand above its own roof.
      for (const [z0, low] of [
        [near + 0.12, 3],
        [far + 0.2, 2.9],
        [far - 0.7, 3.2],
      ] as Point[]) {
        hole(z0, z0 + 0.32, low, low + 0.85, b.hour.lamps ? '#ffc566' : dim(b, '#5a4652'));
        if (b.hour.lamps) glow(b, '#ffb34d', ...see(x, low + 0.4, z0 + 0.16), 60 / z0, 0.7);
      }
    }
    shade(b, b.hour.lamps ? 0.2 : 0.45, dark =>
      cut(b, dark, [
        see(-1.35, 0, 0.8),
        see(-1.35, 0, 9),
        see(-0.1, 0, 9),
        see(0.2, 0, 4),
        see(-0.1, 0, 0.8),
      ]),
    );
    if (bridge) {
      const colour = WALLS[walls[1]];
      const [z, low, top] = [3.5, 3.1, 4.9];
      // The underside is an arch of radius 1.36 around the middle of the lane. At its crown it
      // reaches 3.1 + 1.36 = 4.46, which leaves some wall below the top at 4.9.
      cut(b, half(b, colour), [
        see(-1.4, top, z),
        see(1.4, top, z),
        see(1.4, low, z),
        ...arc(...see(0, low, z), (1.36 * lens) / z, 30, 0, -Math.PI),
        see(-1.4, low, z),
      ]);
      for (const u of [-0.5, 0.5]) {
        const [x, y] = see(u, 4.5, z);
        box(b, b.hour.lamps ? '#ffc566' : dim(b, '#5a4652'), x - 9, y, 18, 27);
      }
    }
    if (flowers) {
      // At distance 1.9 this is always the first house on the right, which is at least 5 high, so
      // the flowers at 4.7 have a wall behind them.
      const [x, y] = see(1.3, 4.7, 1.9);
      bush(b, x - 4, y + 66, 130, 96, flowers);
      bush(b, x + 30, y + 108, 90, 80, flowers);
    }
    // The place handed over is on the ground, and the size falls with distance: about 1.72 at 3
    // away, 1 at roughly 5.2.
    who?.(b, (across, away) => [...see(across, 0, away), lens / away / 58] as [number, number, number]);
    if (b.hour.lamps) lamp(b, ...see(-1.1, 3, 1.9), 1.1);
  };
