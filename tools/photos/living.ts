/*
 * Draws people, animals and what they carry, each in its own small coordinate system. Every
 * function hands its drawing to at, which places, scales and may mirror it, so the numbers inside
 * are fixed and those who stand or sit have the ground at 0 and their height in negative y. Depth
 * comes from order alone: shadow and far limbs first, then the body, then near limbs, faces and
 * loads. Darker shapes often repeat an edge of the lighter shape below them, so both must be
 * changed together.
 */
import { at, type Brush, cut, dabs, dim, disc, form, half, lit, type Point, round, stroke } from './brush';

/**
 * Shared by people on foot and by the donkey's rider.
 */
const SKIN = '#7a4a30';

/**
 * A new robe needs a cloth colour in person, and it gets bare feet and a head scarf unless the
 * branches there are changed too.
 */
export type Robe = 'kanzu' | 'buibui' | 'kanga';

/** A person on foot, 100 high at size 1, feet at y. */
export function person(
  b: Brush,
  x: number,
  y: number,
  size: number,
  robe: Robe,
  colour = '#e0723a',
  mirror = false,
): void {
  at(b, x, y, size, mirror, () => {
    // The colour given by the caller counts for a kanga only; the other two robes have a fixed
    // cloth.
    const cloth = { kanzu: '#fbf4e4', buibui: '#2f2b3a', kanga: colour }[robe];
    // The added 66 is the alpha of an eight-digit hex colour, 102 of 255 or 40 per cent, so the
    // ground shows through. It needs a plain six-digit colour from dim.
    disc(b, `${dim(b, '#5a4a58')}66`, 8, 0, 24, 4);
    // The legs start at -12, above the hem, and come before the robe so that it hides their tops.
    // A buibui shows no feet.
    if (robe !== 'buibui')
      for (const u of [-6, 6])
        cut(b, dim(b, SKIN), [
          [u - 2.5, -12],
          [u + 2.5, -12],
          [u + 4.5, 0],
          [u - 3, 0],
        ]);
    form(
      b,
      lit(b, cloth),
      'M-13,-6 C-14,-40 -15,-66 -9,-78 C-4,-83 6,-83 10,-78 C16,-64 15,-36 15,-5 C6,-2 -6,-2 -13,-6 Z',
    );
    // Follows the left edge of the robe above point for point, then turns back through the cloth
    // to make the shaded side.
    form(b, dim(b, cloth), 'M-13,-6 C-14,-40 -15,-66 -9,-78 C-5,-60 -6,-30 -3,-4 Z');
    if (robe === 'kanga') {
      form(b, lit(b, '#f8e3a8'), 'M-14,-17 C-6,-13 8,-13 15,-16 L15,-10 C8,-7 -6,-7 -13,-11 Z');
      form(b, dim(b, colour), 'M-14,-52 C-4,-46 8,-47 15,-50 L15,-46 C8,-42 -4,-42 -14,-48 Z');
      for (const [u, v] of [
        [-6, -30],
        [4, -26],
        [10, -36],
        [2, -38],
      ] as Point[])
        disc(b, lit(b, '#f8e3a8'), u, v, 2.2);
    }
    stroke(b, lit(b, cloth), 7, [
      [9, -72],
      [17, -56],
      [13, -42],
    ]);
    disc(b, half(b, SKIN), 13, -39, 3.2);
    disc(b, half(b, SKIN), 1, -90, 7.4, 8.6);
    if (robe === 'kanzu')
      form(b, lit(b, '#fffaf0'), 'M-6.5,-92 C-7,-102 8,-103 8.6,-92 C4,-94 -2,-94 -6.5,-92 Z');
    else {
      form(
        b,
        lit(b, cloth),
        'M-11,-74 C-12,-104 13,-106 13,-76 C10,-84 9,-96 1,-96 C-5,-96 -7,-84 -11,-74 Z',
      );
      // The scarf has just covered the head, so a smaller face is painted on top of it.
      disc(b, half(b, SKIN), 2.5, -89, 4.6, 6);
    }
  });
}

/** Something carried on the head. */
export function basketOnHead(b: Brush, x: number, y: number, size: number): void {
  // Uses the measures of person: the head ends near -98.6 and the basket starts at -95, so it sits
  // on the crown. Call it after person with the same x, y and size.
  at(b, x, y, size, false, () => {
    form(b, half(b, '#c99a52'), 'M-15,-104 L17,-104 L13,-95 L-11,-95 Z');
    for (const [u, colour] of [
      [-9, '#e9b93c'],
      [0, '#d9532f'],
      [9, '#7fae4c'],
    ] as const)
      disc(b, lit(b, colour), u, -106, 5.4);
  });
}

/** A donkey, 110 long at size 1, hooves at y, looking right. */
export function donkey(
  b: Brush,
  x: number,
  y: number,
  size: number,
  mirror = false,
  load?: 'baskets' | 'rider' | 'blocks',
  coat = '#a89a90',
): void {
  at(b, x, y, size, mirror, () => {
    disc(b, `${dim(b, '#5a4a58')}66`, 0, 0, 58, 6);
    // u is the middle of the hip, and bend moves everything from the knee down, hoof included. For
    // leg(-24, ..., 4) the top spans -30 to -18 and the foot about -23 to -17.
    const leg = (u: number, colour: string, bend: number): void => {
      cut(b, colour, [
        [u - 6, -34],
        [u + 6, -34],
        [u + 3.4 + bend, -14],
        [u + 3.4 + bend, 0],
        [u - 3.2 + bend, 0],
        [u - 2.6 + bend, -14],
      ]);
      cut(b, dim(b, '#4a3d3a'), [
        [u - 3 + bend, -4],
        [u + 3.2 + bend, -4],
        [u + 4.4 + bend, 0],
        [u - 3.6 + bend, 0],
      ]);
    };
    // The two far legs and the tail come before the body, which covers where they join; the near
    // legs follow it further down.
    leg(-24, dim(b, coat), 4);
    leg(30, dim(b, coat), -5);
    stroke(b, dim(b, coat), 3, [
      [-46, -50],
      [-54, -38],
      [-52, -24],
    ]);
    disc(b, dim(b, '#5a4a48'), -52, -22, 3, 6);
    round(b, half(b, coat), [
      [-48, -50],
      [-40, -60],
      [-16, -57],
      [10, -59],
      [24, -62],
      [36, -78],
      [46, -92],
      [54, -90],
      [60, -80],
      [74, -62],
      [73, -53],
      [64, -52],
      [54, -62],
      [47, -62],
      [40, -48],
      [32, -32],
      [8, -26],
      [-20, -27],
      [-42, -30],
      [-50, -40],
    ]);
    // A lit patch along the back and neck, inside the body's outline, leaves the belly in the half
    // tone.
    round(b, lit(b, coat), [
      [-44, -52],
      [-36, -59],
      [-10, -57],
      [14, -59],
      [26, -62],
      [38, -78],
      [46, -90],
      [54, -88],
      [50, -78],
      [38, -62],
      [20, -48],
      [-10, -44],
      [-40, -44],
    ]);
    stroke(b, dim(b, '#6b5a54'), 4, [
      [18, -61],
      [32, -76],
      [44, -92],
    ]);
    leg(-36, half(b, coat), -3);
    leg(20, half(b, coat), 4);
    round(b, lit(b, '#efe6da'), [
      [64, -66],
      [72, -64],
      [77, -56],
      [70, -50],
      [62, -54],
    ]);
    disc(b, dim(b, '#4a3d3a'), 71, -58, 1.5);
    disc(b, '#2b2430', 57, -78, 2.1, 2.6);
    // The far ear and its dark inside come first, and the near ear then overlaps them.
    form(b, half(b, coat), 'M41,-88 C30,-104 30,-116 33,-120 C40,-114 47,-102 48,-90 Z');
    form(b, dim(b, '#8a6f68'), 'M43,-92 C36,-104 34,-112 34,-116 C39,-110 44,-102 46,-92 Z');
    form(b, lit(b, coat), 'M47,-90 C44,-106 48,-118 52,-122 C57,-114 57,-100 54,-88 Z');
    // Loads come last because they lie over the back, which is near -60. Without a load none of
    // the three branches runs.
    if (load === 'baskets') {
      cut(b, lit(b, '#c1452f'), [
        [-18, -60],
        [16, -61],
        [18, -50],
        [-20, -49],
      ]);
      form(b, half(b, '#c99a52'), 'M-22,-54 L16,-54 L12,-24 L-16,-24 Z');
      for (const v of [-48, -40, -32])
        stroke(b, dim(b, '#a87a3c'), 1.6, [
          [-20, v],
          [-3, v + 2],
          [14, v],
        ]);
      for (const [u, colour] of [
        [-14, '#7fae4c'],
        [-4, '#e9b93c'],
        [7, '#d9532f'],
      ] as const)
        disc(b, lit(b, colour), u, -57, 7);
    }
    if (load === 'blocks') {
      cut(b, lit(b, '#c1452f'), [
        [-22, -60],
        [16, -61],
        [18, -46],
        [-24, -45],
      ]);
      // Blocks are 19 by 13 with a gap of 1. The lower two span -22 to -3 and -2 to 17, and the
      // third, from -12 to 7, rests across their joint.
      for (const [u, v] of [
        [-22, -72],
        [-2, -72],
        [-12, -86],
      ] as Point[]) {
        cut(b, lit(b, '#d9cdb8'), [
          [u, v],
          [u + 19, v],
          [u + 19, v + 13],
          [u, v + 13],
        ]);
        cut(b, dim(b, '#d9cdb8'), [
          [u, v + 9],
          [u + 19, v + 9],
          [u + 19, v + 13],
          [u, v + 13],
        ]);
      }
    }
    if (load === 'rider') {
      cut(b, lit(b, '#c1452f'), [
        [-20, -60],
        [12, -61],
        [14, -50],
        [-22, -49],
      ]);
      // Robe and leg are one outline; the leg hangs to -34, over the donkey's side, so it has to
      // follow the body.
      form(
        b,
        lit(b, '#fbf4e4'),
        'M-14,-58 C-16,-84 -12,-98 -3,-98 C7,-98 9,-84 8,-58 L14,-34 L2,-34 L-4,-56 Z',
      );
      stroke(b, lit(b, '#fbf4e4'), 6, [
        [2, -90],
        [14, -78],
        [24, -74],
      ]);
      disc(b, half(b, SKIN), -2, -107, 7, 8);
      form(b, lit(b, '#fffaf0'), 'M-9,-108 C-10,-119 6,-120 6,-108 C2,-111 -5,-111 -9,-108 Z');
    }
  });
}

/** A cat that sits and looks away, 50 high at size 1. */
export function cat(b: Brush, x: number, y: number, size: number, coat = '#e09a4c', mirror = false): void {
  at(b, x, y, size, mirror, () => {
    disc(b, `${dim(b, '#5a4a58')}66`, 4, 0, 22, 3.4);
    // The tail starts behind the cat and the body then covers its root.
    stroke(b, dim(b, coat), 5, [
      [10, -4],
      [26, -2],
      [32, -12],
      [28, -20],
    ]);
    form(b, lit(b, coat), 'M-14,0 C-18,-16 -9,-28 -7,-34 C-4,-40 6,-40 8,-34 C12,-26 18,-14 14,0 Z');
    form(b, dim(b, coat), 'M-14,0 C-18,-16 -9,-28 -7,-34 C-6,-24 -8,-10 -5,0 Z');
    form(b, lit(b, coat), 'M-11,-42 L-10,-56 L-4,-50 L5,-50 L11,-56 L12,-42 C11,-32 -10,-32 -11,-42 Z');
    for (const v of [-30, -22, -14])
      stroke(b, dim(b, coat), 2, [
        [-4, v],
        [2, v - 2],
        [8, v],
      ]);
  });
}

/** A small bird on a wall. */
export function perched(
  b: Brush,
  x: number,
  y: number,
  size: number,
  colour = '#f4efe6',
  mirror = false,
): void {
  at(b, x, y, size, mirror, () => {
    // The legs end at -6 and the body follows, so it covers their upper ends.
    for (const u of [-2, 3])
      stroke(b, dim(b, '#b0603a'), 1.3, [
        [u, -6],
        [u + 0.5, 0],
      ]);
    form(
      b,
      lit(b, colour),
      'M-22,-6 C-14,-10 -12,-22 0,-22 C3,-30 14,-32 15,-24 L21,-22 L15,-20 C14,-8 4,-3 -4,-4 Z',
    );
    form(b, dim(b, colour), 'M-22,-6 C-14,-9 -10,-16 0,-16 C4,-8 -4,-4 -10,-5 Z');
    disc(b, '#2b2430', 11, -25, 1.2);
  });
}

export function fish(
  b: Brush,
  x: number,
  y: number,
  size: number,
  colour: string,
  turn = 0,
  belly = '#f6ecd8',
): void {
  // Here x and y are the middle of the fish, not a ground line, and turn goes to at so that all
  // layers turn as one.
  at(
    b,
    x,
    y,
    size,
    false,
    () => {
      // Tail and fins go under the body: the tail begins at -44 while the body reaches -48, so no
      // gap opens at the joint.
      form(b, half(b, colour), 'M-44,0 L-66,-18 C-60,-4 -60,4 -66,18 Z');
      form(b, dim(b, colour), 'M-12,-16 C-4,-28 14,-28 22,-16 Z M-4,15 L4,25 L14,14 Z');
      form(b, lit(b, colour), 'M-48,0 C-28,-22 22,-26 50,-2 C24,22 -28,20 -48,0 Z');
      form(b, lit(b, belly), 'M-42,4 C-16,14 22,14 48,0 C26,22 -26,20 -42,4 Z');
      stroke(b, dim(b, colour), 1.8, [
        [27, -15],
        [21, -2],
        [27, 12],
      ]);
      for (const u of [-24, -10, 4])
        stroke(b, half(b, colour), 2, [
          [u, -14],
          [u - 6, -3],
          [u, 8],
        ]);
      disc(b, lit(b, '#fffaf0'), 37, -5, 3.6);
      disc(b, '#2b2430', 38, -5, 1.8);
    },
    turn,
  );
}

export function octopus(b: Brush, x: number, y: number, size: number, colour = '#b5546a'): void {
  at(b, x, y, size, false, () => {
    [-52, -34, -16, 4, 22, 40, 56].forEach((u, i) => {
      // Neighbouring arms bend opposite ways and take turns in tone, which keeps them apart where
      // they cross. The arm at -52 ends at -76, and the next, at -34, curls back to about -5.
      const out = i % 2 ? 12 : -10;
      stroke(b, i % 2 ? half(b, colour) : lit(b, colour), 11, [
        [u * 0.3, -8],
        [u * 0.9, 18],
        [u + out, 40],
        [u + out * 2.4, 52],
      ]);
      // The pale line keeps close to the arm's own points, so a changed arm needs the same change
      // here.
      stroke(b, lit(b, '#f0b8b4'), 2.4, [
        [u * 0.36, 0],
        [u * 0.9, 20],
        [u + out, 40],
        [u + out * 2.2, 50],
      ]);
    });
    // The arms start between about -16 and 17 at a height of -8, well inside this body, which
    // therefore has to come after them.
    round(b, lit(b, colour), [
      [-26, 4],
      [-34, -24],
      [-24, -56],
      [2, -66],
      [28, -54],
      [34, -24],
      [26, 6],
      [0, 14],
    ]);
    dabs(b, lit(b, '#d98a94'), [-20, -52, 40, 34], 14, 5, 5);
    for (const u of [-10, 12]) {
      disc(b, lit(b, '#fff4d8'), u, -8, 5);
      // Both pupils sit 1 to the right of their eyes, so the look goes to one side.
      disc(b, '#2b2430', u + 1, -8, 2.4);
    }
  });
}
