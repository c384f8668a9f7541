import { between } from '../../town/random';
import { any, arc, type Brush, box, cut, dabs, dim, disc, form, glow, half, HEIGHT, lit, type Point, shade, stroke, WIDTH } from '../brush';
import { carvedDoor, crenels, minaret, plaster, skyline, thatch, type Wall, WALLS, window } from '../buildings';
import { basketOnHead, cat, donkey, person, type Robe } from '../living';
import { mix } from '../light';
import { baobab, birds, bush, palm, sea, sky } from '../nature';
import { basket, baraza, CLOTHS, cloth, drum, flags, lamp, pot } from '../things';
import { type Prop, street } from './houses';

/** People standing and walking about, the far ones first. */
export function crowd(b: Brush, many: number, base: number, deep: number, size: number, from = 40, to = 600): void {
  const people = Array.from({ length: many }, () => b.rnd()).sort((one, other) => one - other);
  for (const near of people) {
    const robe = any<Robe>(b, ['kanzu', 'kanga', 'kanga', 'buibui', 'kanzu']);
    const [x, y, s] = [between(b.rnd, from, to), base + near * deep, size * (0.72 + near * 0.4)];
    person(b, x, y, s, robe, any(b, CLOTHS), b.rnd() < 0.5);
    if (robe === 'kanga' && b.rnd() < 0.25) basketOnHead(b, x, y, s);
  }
}

/** The fort over its square. */
export const fort =
  ({ wall = 'coral' as Wall, many = 7, tree = true, bunting = false }) =>
  (b: Brush): void => {
    sky(b, 330, 0.8, 3);
    birds(b, 300, 70, 5);
    palm(b, 590, 340, 260, 0.06);
    const colour = WALLS[wall];
    plaster(b, colour, [[120, 176], [520, 176], [520, 350], [120, 350]]);
    shade(b, 0.22, dark => box(b, dark, 120, 176, 120, 176));
    crenels(b, lit(b, colour), 170, 180, 300, 22);
    for (const [x, w] of [[70, 120], [450, 132]] as Point[]) {
      plaster(b, colour, [[x, 352], [x + 8, 136], [x + w - 8, 136], [x + w, 352]]);
      shade(b, 0.75, dark => cut(b, dark, [[x, 352], [x + 8, 136], [x + w * 0.34, 136], [x + w * 0.3, 352]]));
      crenels(b, lit(b, colour), x + 4, 140, w - 8, 24);
      for (const v of [190, 250]) box(b, dim(b, '#5a4652'), x + w * 0.56, v, 7, 24);
    }
    for (let x = 216; x < 440; x += 54) if (Math.abs(x - 320) > 40) box(b, dim(b, '#5a4652'), x, 218, 8, 22);
    carvedDoor(b, 320, 352, 68, 104, '#7d4526', true);
    street(b, 350, '#e3caa0');
    if (tree) {
      stroke(b, dim(b, '#7a5a44'), 20, [[120, 430], [126, 360], [118, 296]]);
      bush(b, 110, 330, 240, 150);
      shade(b, 0.4, dark => disc(b, dark, 150, 432, 140, 12));
    }
    if (bunting) {
      flags(b, [-10, 110], [330, 60], 15);
      flags(b, [330, 60], [660, 120], 15);
    }
    crowd(b, many, 380, 70, 0.62, 190, 600);
  };

/** A mosque and its minaret; the village one is round, others are plain and square. */
export const mosque =
  ({ round = true, wall = 'lime' as Wall, who }: { round?: boolean; wall?: Wall; who?: Prop }) =>
  (b: Brush): void => {
    sky(b, 340, round ? 0.2 : 0.8, 3);
    birds(b, 200, 90, 5);
    const colour = WALLS[wall];
    palm(b, 80, 380, 250, 0.08);
    if (round) minaret(b, 440, 362, 336);
    else {
      plaster(b, colour, [[424, 96], [484, 96], [492, 362], [416, 362]]);
      shade(b, 0.6, dark => cut(b, dark, [[416, 362], [424, 96], [440, 96], [436, 362]]));
      box(b, lit(b, '#6f9a94'), 414, 152, 80, 10);
      disc(b, lit(b, '#6fa39a'), 454, 96, 28, 32);
      box(b, lit(b, colour), 420, 96, 68, 34);
      stroke(b, half(b, '#c79a3c'), 3, [[454, 66], [454, 44]]);
      for (const v of [180, 240]) cut(b, dim(b, '#5a5668'), [[446, v + 34], [446, v + 8], ...arc(454, v + 8, 8, 9, Math.PI, Math.PI * 2, 6), [462, v + 34]]);
    }
    plaster(b, colour, [[110, 226], [400, 226], [400, 378], [110, 378]]);
    crenels(b, lit(b, colour), 110, 230, 290, 20);
    shade(b, 0.25, dark => box(b, dark, 110, 240, 290, 5));
    for (const x of [152, 206, 304, 358]) {
      cut(b, mix(dim(b, colour), '#2b2238', 0.45), [[x - 17, 368], [x - 17, 300], ...arc(x, 300, 17, 26, Math.PI, Math.PI * 2, 8), [x + 17, 368]]);
      if (b.hour.lamps) glow(b, '#ffb34d', x, 330, 54, 0.9);
    }
    carvedDoor(b, 255, 380, 54, 96, '#2f7a5c', true);
    street(b, 376, '#e6cfa6');
    for (let i = 0; i < 3; i++) box(b, mix(lit(b, '#fbf3e2'), half(b, '#fbf3e2'), i * 0.25), 216 - i * 9, 378 + i * 7, 78 + i * 18, 8);
    who?.(b, 440);
  };

/** Walls that the baobabs keep. */
export const ruins =
  ({ wall = 'coral' as Wall, pillar = true, mirror = false, who }: { wall?: Wall; pillar?: boolean; mirror?: boolean; who?: Prop }) =>
  (b: Brush): void => {
    b.g.save();
    if (mirror) {
      b.g.translate(WIDTH, 0);
      b.g.scale(-1, 1);
    }
    sky(b, 320, 0.76, 3);
    for (let x = -20; x < 680; x += 66) bush(b, x, 340, 130, 90);
    box(b, lit(b, '#a9b56c'), -6, 322, WIDTH + 12, 170);
    dabs(b, half(b, '#7d9a54'), [0, 324, WIDTH, 150], 60, 30, 4, -1.3);
    baobab(b, 500, 366, 300);
    const stone = mix(WALLS[wall], '#a58f7c', 0.4);
    plaster(b, stone, [[40, 360], [44, 190], [90, 178], [120, 196], [300, 186], [322, 240], [360, 262], [366, 360]], 2);
    for (const [x, w] of [[120, 34], [234, 42]] as Point[]) {
      cut(b, mix(dim(b, '#6f8a5a'), '#2b2238', 0.25), [[x - w, 360], [x - w, 268], ...arc(x, 268, w, 46, Math.PI, Math.PI * 2, 10), [x + w, 360]]);
      stroke(b, mix(lit(b, stone), '#ffffff', 0.25), 6, arc(x, 268, w + 6, 52, Math.PI, Math.PI * 2, 10));
    }
    shade(b, 0.5, dark => cut(b, dark, [[40, 360], [44, 190], [70, 184], [64, 360]]));
    if (pillar) {
      plaster(b, stone, [[384, 392], [392, 130], [404, 108], [420, 132], [430, 392]], 2);
      shade(b, 0.7, dark => cut(b, dark, [[384, 392], [392, 130], [402, 112], [404, 392]]));
    }
    for (let i = 0; i < 9; i++) disc(b, i % 2 ? half(b, stone) : lit(b, stone), between(b.rnd, 30, 440), between(b.rnd, 366, 390), between(b.rnd, 8, 18), between(b.rnd, 5, 10));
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
    stroke(b, dim(b, '#7a5a44'), 34, [[290, 384], [300, 310], [286, 230]]);
    stroke(b, half(b, '#9a7658'), 12, [[300, 380], [308, 310], [296, 240]]);
    stroke(b, dim(b, '#7a5a44'), 16, [[294, 280], [350, 220], [400, 190]]);
    bush(b, 250, 232, 300, 190);
    bush(b, 400, 216, 230, 150);
    disc(b, half(b, '#e6d3b0'), 296, 384, 84, 17);
    disc(b, lit(b, '#f6e8cc'), 296, 376, 84, 17);
    stroke(b, dim(b, '#7a5a44'), 32, [[291, 372], [294, 350]]);
    if (stall) {
      for (const x of [440, 590]) box(b, half(b, '#8a6546'), x, 300, 7, 110);
      for (let i = 0; i < 6; i++) cut(b, lit(b, i % 2 ? '#fbf1da' : '#c1452f'), [[436 + i * 28, 280], [464 + i * 28, 280], [470 + i * 27, 318], [430 + i * 29, 318]]);
      box(b, half(b, '#b08a62'), 432, 366, 172, 46);
      [['#e9b93c'], ['#d9532f', '#e9723a'], ['#7fae4c'], ['#f0a03a']].forEach((fill, i) => basket(b, 456 + i * 42, 372, 36, fill));
    }
    if (well) {
      disc(b, half(b, '#d8c4a2'), 500, 412, 62, 18);
      box(b, half(b, '#d8c4a2'), 438, 372, 124, 40);
      disc(b, lit(b, '#f3e3c4'), 500, 372, 62, 18);
      disc(b, dim(b, '#2f5a66'), 500, 373, 48, 12);
      for (const x of [446, 554]) box(b, half(b, '#8a6546'), x - 4, 270, 8, 104);
      box(b, half(b, '#8a6546'), 436, 266, 128, 9);
      stroke(b, lit(b, '#e9d8b0'), 2, [[500, 274], [500, 340]]);
      form(b, half(b, '#4d6a7a'), 'M-12,0 L12,0 L9,22 L-9,22 Z', 500, 338);
    }
    who?.(b, 440);
  };

export type Goods = 'kikoi' | 'beads' | 'silver' | 'store' | 'carvings' | 'books' | 'lamps' | 'ropes' | 'juice' | 'cafe' | 'spa';

const SHELVES: Record<Goods, (b: Brush, x: number, y: number, i: number) => void> = {
  kikoi: (b, x, y, i) => {
    for (let k = 0; k < 4; k++) box(b, lit(b, CLOTHS[(i + k) % CLOTHS.length]!), x - 16, y - 8 - k * 8, 32, 7);
  },
  beads: (b, x, y, i) => {
    for (let k = 0; k < 9; k++) disc(b, lit(b, CLOTHS[(i + k) % CLOTHS.length]!), x + Math.cos((k / 9) * 6.28) * 13, y - 18 + Math.sin((k / 9) * 6.28) * 13, 4.2);
  },
  silver: (b, x, y, i) => {
    b.g.strokeStyle = lit(b, i % 3 ? '#e8edf0' : '#e9c05a');
    b.g.lineWidth = 4;
    b.g.beginPath();
    b.g.arc(x, y - 15, 11, 0.6, 5.7);
    b.g.stroke();
    disc(b, lit(b, CLOTHS[i % CLOTHS.length]!), x, y - 27, 4);
  },
  store: (b, x, y, i) => {
    for (let k = -1; k < 2; k++) {
      box(b, lit(b, CLOTHS[(i * 2 + k + 1) % CLOTHS.length]!), x + k * 12 - 5, y - 26, 10, 26);
      box(b, lit(b, '#fbf1da'), x + k * 12 - 5, y - 18, 10, 8);
    }
  },
  carvings: (b, x, y, i) => {
    box(b, half(b, '#8a4b2c'), x - 17, y - 34, 34, 32);
    for (let k = 0; k < 6; k++) stroke(b, lit(b, '#d99a5c'), 2.6, [[x, y - 18], [x + Math.cos(k + i) * 13, y - 18 + Math.sin(k + i) * 12]]);
  },
  books: (b, x, y, i) => {
    for (let k = 0; k < 7; k++) box(b, lit(b, CLOTHS[(i * 3 + k) % CLOTHS.length]!), x - 19 + k * 5.6, y - 24 - ((k * 7 + i) % 4) * 2.6, 5, 24 + ((k * 7 + i) % 4) * 2.6);
  },
  lamps: (b, x, y) => lamp(b, x, y - 40, 0.72),
  ropes: (b, x, y) => {
    for (const r of [15, 11, 7]) {
      b.g.strokeStyle = r === 11 ? half(b, '#c79f60') : lit(b, '#e3c48b');
      b.g.lineWidth = 3.6;
      b.g.beginPath();
      b.g.ellipse(x, y - 16, r, r, 0, 0, 7);
      b.g.stroke();
    }
  },
  juice: (b, x, y, i) => {
    form(b, lit(b, ['#f0a03a', '#d9532f', '#e9c93c', '#a8c24c', '#d9738a'][i % 5]!), 'M-9,-26 L9,-26 L6,0 L-6,0 Z', x, y);
    stroke(b, lit(b, '#fffaf0'), 2, [[x + 2, y - 24], [x + 8, y - 38]]);
  },
  cafe: (b, x, y, i) => {
    if (i % 2) form(b, lit(b, '#fbf4e4'), 'M-11,-16 L11,-16 C11,-6 6,0 0,0 C-6,0 -11,-6 -11,-16 Z M11,-14 C20,-14 18,-4 8,-4 Z', x, y);
    else form(b, lit(b, '#d99a5c'), 'M-16,0 L-16,-11 C-12,-20 12,-20 16,-11 L16,0 Z', x, y);
  },
  spa: (b, x, y, i) => {
    form(b, lit(b, ['#f3d9a6', '#a8c7a0', '#e8b4a8'][i % 3]!), 'M-8,0 L-8,-20 L-3,-26 L-3,-33 L3,-33 L3,-26 L8,-20 L8,0 Z', x, y);
    box(b, half(b, '#8a4b2c'), x - 4, y - 37, 8, 5);
  },
};

interface Shop {
  goods: Goods;
  wall: Wall;
  awning: string;
  props?: Prop[];
}

/** A shop open to the lane, shelves and all. */
export const shop =
  ({ goods, wall, awning, props = [] }: Shop) =>
  (b: Brush): void => {
    const colour = WALLS[wall];
    plaster(b, colour, [[-6, -6], [WIDTH + 6, -6], [WIDTH + 6, 414], [-6, 414]]);
    window(b, 320, 14, 46, 58, { colour: '#8a5a3a' });
    box(b, half(b, '#7d4a2f'), 128, 150, 384, 266);
    box(b, mix(dim(b, '#6b4236'), '#2b2238', 0.2), 142, 160, 356, 254);
    glow(b, b.hour.lamps ? '#ffb34d' : '#e9b77a', 320, 260, 220, b.hour.lamps ? 0.8 : 0.35);
    for (let row = 0; row < 3; row++) {
      const y = 226 + row * 52;
      box(b, half(b, '#a8703f'), 150, y, 340, 6);
      for (let i = 0; i < 7; i++) SHELVES[goods](b, 178 + i * 47, y, i + row * 2);
    }
    box(b, lit(b, '#b5793f'), 128, 356, 384, 14);
    box(b, half(b, '#9a5f33'), 136, 368, 368, 48);
    for (let i = 0; i < 7; i++) box(b, dim(b, '#9a5f33'), 148 + i * 52, 378, 40, 30);
    street(b, 412);
    for (let i = 0; i < 12; i++) {
      const x = 108 + i * 35.4;
      const tone = lit(b, i % 2 ? '#fbf1da' : awning);
      cut(b, tone, [[x + 14 - i * 2.2, 112], [x + 14 - (i + 1) * 2.2 + 35.4, 112], [x + 35.4, 168], [x, 168]]);
      disc(b, tone, x + 17.7, 168, 17.7, 11);
    }
    shade(b, 0.4, dark => box(b, dark, 142, 178, 356, 15));
    if (goods === 'kikoi' || goods === 'beads') [52, 92, 528, 570].forEach((x, i) => cloth(b, x - 14, 178, 36, 140, CLOTHS[i * 2 % CLOTHS.length]!, i % 2 === 1));
    else {
      pot(b, 70, 430, 66, 'palm');
      baraza(b, 530, 418, 120, 42, colour);
    }
    for (const prop of props) prop(b, 450);
  };

/** A yard with donkeys and hay. */
export const stable =
  ({ many = 3, who }: { many?: number; who?: Prop }) =>
  (b: Brush): void => {
    sky(b, 200, 0.8, 2);
    palm(b, 566, 300, 230, 0.05);
    plaster(b, WALLS.lime, [[-6, 170], [WIDTH + 6, 170], [WIDTH + 6, 320], [-6, 320]]);
    cut(b, dim(b, '#5a4246'), [[70, 320], [70, 206], [330, 206], [330, 320]]);
    thatch(b, 40, 214, 320, 96);
    for (const x of [78, 196, 316]) box(b, half(b, '#8a6546'), x, 210, 10, 112);
    box(b, lit(b, '#2f7f8c'), 420, 212, 108, 108);
    box(b, half(b, '#2f7f8c'), 472, 212, 4, 108);
    street(b, 316, '#ead2a6');
    for (const [x, w] of [[110, 90], [164, 70]] as Point[]) {
      disc(b, half(b, '#d9b04c'), x, 330, w * 0.6, 20);
      dabs(b, lit(b, '#f3d880'), [x - w * 0.5, 314, w, 26], 22, 24, 2.4, -0.5);
    }
    const coats = ['#a89a90', '#8a6f60', '#cbbfb0', '#6f6268'];
    const spots: [number, number, number][] = [[250, 376, 1.15], [470, 396, 1.35], [140, 436, 1.5], [372, 450, 0.86]];
    spots.slice(0, many).forEach(([x, y, size], i) => donkey(b, x, y, size, i % 2 === 1, undefined, coats[i]));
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
    crowd(b, race ? 16 : 13, 306, 22, 0.56, 10, 630);
    if (race) {
      donkey(b, 170, 402, 1.2, false, 'rider', '#8a6f60');
      donkey(b, 330, 432, 1.45, false, 'rider');
      donkey(b, 540, 412, 1.3, false, 'rider', '#cbbfb0');
      for (const [x, y] of [[90, 408], [226, 438], [440, 420]] as Point[]) for (let i = 0; i < 4; i++) disc(b, `${lit(b, '#f6e2b8')}aa`, x - i * 15, y - i * 3, 11 - i * 1.4, 7);
    } else {
      crowd(b, 7, 380, 50, 0.9, 60, 580);
      if (drums) [['#b5532f', 120], ['#2f7f8c', 178], ['#b5532f', 500]].forEach(([colour, x]) => drum(b, x as number, 466, 1.15, colour as string));
    }
  };

/** Somebody on a mat, one leg up, as steady as a heron. */
function yogi(b: Brush, x: number, y: number, size: number, colour: string): void {
  const skin = half(b, '#7a4a30');
  const s = size;
  shade(b, 0.4, dark => disc(b, dark, x, y, 30 * s, 4 * s));
  stroke(b, half(b, colour), 9 * s, [[x, y - 46 * s], [x, y - 24 * s], [x, y - 3 * s]]);
  stroke(b, lit(b, colour), 9 * s, [[x + 2 * s, y - 46 * s], [x + 24 * s, y - 34 * s], [x + 4 * s, y - 24 * s]]);
  stroke(b, lit(b, '#fbf1da'), 14 * s, [[x, y - 74 * s], [x, y - 60 * s], [x, y - 50 * s]]);
  for (const side of [-1, 1]) stroke(b, skin, 5 * s, [[x + side * 6 * s, y - 76 * s], [x + side * 17 * s, y - 98 * s], [x, y - 122 * s]]);
  disc(b, skin, x, y - 92 * s, 7.4 * s, 8.6 * s);
  disc(b, dim(b, '#3a2a2a'), x, y - 97 * s, 7.6 * s, 6 * s);
  disc(b, dim(b, '#3a2a2a'), x, y - 105 * s, 3.6 * s);
}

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
      cut(b, lit(b, '#f3dca8'), [[-6, 356], [200, 340], [430, 350], [646, 336], [646, 490], [-6, 490]]);
      palm(b, 596, 420, 300, -0.06);
    }
    [[150, 418, 1.15], [320, 450, 1.6], [500, 420, 1.15]].forEach(([x, y, size], i) => {
      const w = 46 * size!;
      cut(b, lit(b, CLOTHS[(i * 2 + 1) % CLOTHS.length]!), [[x! - w * 0.86, y! - 9], [x! + w * 0.86, y! - 9], [x! + w, y! + 11], [x! - w, y! + 11]]);
      yogi(b, x!, y!, size!, CLOTHS[(i * 2) % CLOTHS.length]!);
    });
  };

/** A public house with a flag: a school, an office, a clinic. */
export const civic =
  ({ wall, trim, sign, who }: { wall: Wall; trim: string; sign?: 'cross' | 'post' | 'book'; who?: Prop }) =>
  (b: Brush): void => {
    sky(b, 300, 0.2, 3);
    palm(b, 600, 350, 270, 0.04);
    const colour = WALLS[wall];
    plaster(b, colour, [[60, 170], [560, 170], [560, 356], [60, 356]]);
    cut(b, lit(b, '#b5603f'), [[40, 176], [100, 108], [520, 108], [580, 176]]);
    for (let x = 60; x < 560; x += 16) stroke(b, half(b, '#9a4a32'), 1.4, [[x, 174], [100 + ((x - 40) / 540) * 420, 110]]);
    shade(b, 0.4, dark => box(b, dark, 60, 176, 500, 10));
    box(b, lit(b, trim), 60, 300, 500, 56);
    for (const x of [110, 190, 430, 510]) window(b, x, 212, 34, 56, { colour: trim });
    box(b, dim(b, trim), 284, 226, 72, 130);
    box(b, half(b, trim), 290, 232, 29, 124);
    box(b, lit(b, trim), 321, 232, 29, 124);
    if (sign) {
      box(b, lit(b, '#fffaf0'), 276, 186, 88, 34);
      if (sign === 'cross') {
        box(b, lit(b, '#c9362b'), 315, 190, 10, 26);
        box(b, lit(b, '#c9362b'), 307, 198, 26, 10);
      }
      if (sign === 'post') {
        cut(b, lit(b, '#e0a03a'), [[302, 192], [338, 192], [338, 214], [302, 214]]);
        stroke(b, dim(b, '#8a5a3a'), 2, [[302, 192], [320, 206], [338, 192]]);
      }
      if (sign === 'book') form(b, lit(b, trim), 'M320,196 C310,190 300,192 298,193 L298,211 C304,210 312,211 320,215 C328,211 336,210 342,211 L342,193 C340,192 330,190 320,196 Z');
    }
    street(b, 354, '#ead2a6');
    stroke(b, half(b, '#d8d2c8'), 5, [[92, 372], [92, 60]]);
    cut(b, lit(b, '#c1452f'), [[94, 62], [150, 70], [144, 86], [150, 102], [94, 94]]);
    who?.(b, 440);
  };

/** Things behind glass: a ship, a chair, the great horn. */
export const gallery =
  ({ show }: { show: 'horn' | 'post' }) =>
  (b: Brush): void => {
    plaster(b, show === 'horn' ? '#e8d3b0' : '#a9c4bd', [[-6, -6], [WIDTH + 6, -6], [WIDTH + 6, 360], [-6, 360]]);
    for (let x = 10; x < WIDTH; x += 66) box(b, half(b, '#7a5638'), x, -6, 14, 30);
    box(b, lit(b, '#b5734a'), -6, 358, WIDTH + 12, 130);
    dabs(b, half(b, '#8f5636'), [0, 362, WIDTH, 110], 26, 130, 3);
    window(b, 564, 80, 60, 120, { colour: '#8a5a3a' });
    if (!b.hour.lamps) cut(b, `${lit(b, '#fff2c8')}77`, [[440, 362], [540, 362], [450, 480], [310, 480]]);
    if (show === 'horn') {
      box(b, half(b, '#7d4526'), 60, 330, 210, 60);
      box(b, lit(b, '#9a5a34'), 52, 322, 226, 13);
      form(b, lit(b, '#f3e6cc'), 'M110,322 C84,230 110,130 210,70 L236,108 C160,150 134,230 144,322 Z');
      form(b, dim(b, '#f3e6cc'), 'M110,322 C84,230 110,130 210,70 L216,80 C126,140 102,230 122,322 Z');
      for (const [u, v] of [[114, 276], [112, 226], [128, 172], [164, 122]] as Point[]) stroke(b, half(b, '#b98a4c'), 7, [[u - 9, v], [u + 12, v + 5], [u + 32, v + 12]]);
      box(b, half(b, '#7d4526'), 330, 346, 200, 50);
      box(b, lit(b, '#9a5a34'), 322, 338, 216, 12);
      form(b, half(b, '#7d4a2f'), 'M-50,-10 C-44,10 26,15 46,3 L66,-14 C50,-7 10,-4 -50,-10 Z', 426, 326, 1.35);
      form(b, lit(b, '#fbf3df'), 'M52,-15 Q14,-62 -27,-128 Q-25,-62 -43,-13 Q2,-25 52,-15 Z', 426, 326, 1.35);
      stroke(b, dim(b, '#5d3a26'), 3, [[498, 310], [444, 240], [386, 144]]);
    } else {
      form(b, lit(b, '#c1452f'), 'M90,392 L90,200 C90,150 210,150 210,200 L210,392 Z');
      form(b, dim(b, '#c1452f'), 'M90,392 L90,200 C90,176 108,166 124,164 L124,392 Z');
      box(b, dim(b, '#5a2a26'), 122, 216, 66, 9);
      box(b, lit(b, '#fbf1da'), 130, 250, 52, 40);
      for (let i = 0; i < 6; i++) {
        const [x, y] = [262 + (i % 3) * 82, 78 + Math.floor(i / 3) * 104];
        box(b, half(b, '#7d4526'), x - 5, y - 5, 70, 88);
        box(b, lit(b, '#fffaf0'), x, y, 60, 78);
        box(b, lit(b, CLOTHS[i % CLOTHS.length]!), x + 8, y + 8, 44, 62);
        disc(b, lit(b, '#fbf1da'), x + 30, y + 32, 12, 14);
        box(b, lit(b, '#fbf1da'), x + 14, y + 56, 32, 5);
      }
      box(b, half(b, '#7d4526'), 270, 322, 250, 14);
      for (const x of [284, 496]) box(b, dim(b, '#7d4526'), x, 334, 11, 76);
      for (const [x, turn] of [[330, -0.1], [382, 0.12], [440, -0.06]] as Point[]) cut(b, lit(b, '#fbf1da'), [[x - 24, 318 + turn * 20], [x + 24, 318 - turn * 20], [x + 26, 324], [x - 26, 324]]);
      cat(b, 470, 322, 1);
    }
  };

/** A piece of land with pegs and string. */
export const plot =
  ({ sea: water = true }) =>
  (b: Brush): void => {
    sky(b, 210, 0.7, 3);
    if (water) sea(b, 196, 250, 0.7);
    box(b, lit(b, '#b8bd74'), -6, 240, WIDTH + 12, 250);
    dabs(b, half(b, '#8f9f56'), [0, 244, WIDTH, 230], 80, 30, 4, -1.3);
    for (const [x, y, h] of [[70, 300, 220], [566, 290, 250], [480, 268, 160]] as const) palm(b, x, y, h, x < 300 ? 0.1 : -0.08);
    const corners: Point[] = [[210, 292], [450, 286], [560, 430], [96, 440]];
    cut(b, lit(b, '#ecd39c'), corners);
    dabs(b, half(b, '#d3b070'), [180, 300, 300, 120], 26, 60, 3);
    stroke(b, lit(b, '#fffaf0'), 2.4, [...corners.slice(0, 2)]);
    for (let i = 0; i < 4; i++) {
      const [[x, y], [u, v]] = [corners[i]!, corners[(i + 1) % 4]!];
      stroke(b, lit(b, '#c1452f'), 2, [[x, y - 26], [u, v - 26]]);
    }
    for (const [x, y] of corners) {
      box(b, half(b, '#8a5a3a'), x - 4, y - 38, 8, 42);
      cut(b, lit(b, '#c1452f'), [[x + 4, y - 38], [x + 26, y - 31], [x + 4, y - 23]]);
    }
    baobab(b, 320, 322, 130);
  };

/** A taxi on the mainland road. */
export const taxi = (b: Brush): void => {
  sky(b, 230, 0.8, 4);
  for (let x = -20; x < 680; x += 60) bush(b, x, 258, 120, 70);
  baobab(b, 120, 290, 210);
  box(b, lit(b, '#cdb86f'), -6, 250, WIDTH + 12, 240);
  cut(b, lit(b, '#d98f5c'), [[-6, 330], [646, 310], [646, 440], [-6, 470]]);
  dabs(b, half(b, '#b56f42'), [0, 330, WIDTH, 110], 26, 120, 4, -0.03);
  palm(b, 580, 320, 230, -0.08);
  shade(b, 0.6, dark => disc(b, dark, 330, 418, 190, 13));
  form(b, lit(b, '#fbf4e4'), 'M150,400 C140,350 160,336 214,330 L256,270 C262,262 270,260 282,260 L400,260 C414,260 420,264 428,274 L462,328 C510,332 520,346 518,400 Z');
  form(b, dim(b, '#5f8a9a'), 'M232,326 L268,278 L326,276 L326,326 Z M338,276 L398,276 C406,276 410,280 414,286 L440,326 L338,326 Z');
  form(b, lit(b, '#e0a03a'), 'M148,366 L519,366 L519,382 L148,382 Z');
  for (const x of [230, 440]) {
    disc(b, dim(b, '#3a3238'), x, 402, 33);
    disc(b, lit(b, '#d8d2c8'), x, 402, 15);
  }
  box(b, lit(b, '#e0a03a'), 306, 240, 56, 20);
  for (const [x, colour] of [[282, '#c1452f'], [318, '#2f7f8c'], [376, '#8a5a3a']] as const) box(b, lit(b, colour), x, 222 + (x % 3) * 4, 34, 20);
  disc(b, lit(b, '#ffe9a8'), 508, 352, 9, 12);
};
