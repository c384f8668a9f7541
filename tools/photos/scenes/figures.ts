import { at, type Brush, dim, disc, form, half, lit, type Point, stroke } from '../brush';
import type { Prop } from './scene';

/** People in shirts and shorts, who run, jump and sit: children, players, guests. */

/** The far and the near leg, then the far and the near arm: each from the body over the joint to its end. */
const POSES = {
  stand: ['-4,-46 -6,-22 -7,0', '5,-46 6,-22 8,0', '-8,-74 -15,-60 -12,-46', '9,-74 16,-60 14,-46'],
  wave: ['-4,-46 -6,-22 -8,0', '5,-46 6,-22 8,0', '-8,-74 -15,-60 -12,-46', '9,-74 21,-84 20,-104'],
  hold: ['-4,-46 -6,-22 -8,0', '5,-46 6,-22 8,0', '-8,-74 4,-60 24,-62', '9,-74 18,-56 32,-62'],
  run: ['-3,-46 -12,-26 -32,-20', '4,-46 20,-32 16,-2', '-7,-74 -20,-64 -26,-76', '9,-74 20,-58 34,-66'],
  kick: ['-4,-46 -12,-24 -12,0', '4,-46 22,-40 38,-22', '-8,-74 -24,-70 -32,-82', '9,-74 22,-66 34,-72'],
  jump: ['-4,-46 -22,-36 -24,-14', '5,-46 22,-40 16,-16', '-8,-74 -22,-90 -28,-108', '9,-74 22,-92 30,-106'],
  dive: ['-4,-46 -8,-20 -14,4', '5,-46 4,-20 -4,6', '-6,-74 -5,-98 2,-120', '7,-74 8,-98 7,-120'],
  sit: ['-4,-10 20,-28 30,0', '4,-10 28,-26 38,0', '-8,-38 -18,-20 -20,0', '8,-38 20,-26 28,-20'],
} satisfies Record<string, [string, string, string, string]>;

export type Pose = keyof typeof POSES;

const LEAN: Partial<Record<Pose, number>> = { run: 0.16, kick: -0.16 };

export interface Looks {
  shirt?: string;
  shorts?: string;
  skin?: string;
  hair?: string;
  hat?: string;
  cap?: string;
}

const points = (text: string): Point[] => text.split(' ').map(pair => pair.split(',').map(Number) as Point);

/** Somebody 100 high at size 1 when they stand, feet at y. */
export function figure(
  b: Brush,
  x: number,
  y: number,
  size: number,
  pose: Pose,
  { shirt = '#c1452f', shorts = '#2f6f8f', skin = '#7a4a30', hair = '#2b2430', hat, cap }: Looks = {},
  mirror = false,
  turn = 0,
): void {
  const [farLeg, leg, farArm, arm] = POSES[pose].map(points) as [Point[], Point[], Point[], Point[]];
  /** Its upper part is in cloth. */
  const limb = (tone: typeof lit, line: Point[], wide: number, cloth: string): void => {
    stroke(b, tone(b, skin), wide, line);
    const [[x0, y0], [x1, y1]] = line as [Point, Point];
    stroke(b, tone(b, cloth), wide * 1.7, [
      [x0, y0],
      [x0 * 0.4 + x1 * 0.6, y0 * 0.4 + y1 * 0.6],
    ]);
  };
  const body = (): void => {
    limb(dim, farArm, 5, shirt);
    limb(dim, farLeg, 6.5, shorts);
    b.g.save();
    b.g.translate(0, pose === 'sit' ? -10 : -46);
    b.g.rotate(LEAN[pose] ?? 0);
    form(b, lit(b, shorts), 'M-10,-8 L11,-8 L11,4 C5,8 -5,8 -9,4 Z');
    form(b, lit(b, shirt), 'M-10,-4 C-13,-16 -13,-30 -8,-34 C-3,-37 5,-37 9,-34 C14,-30 13,-14 11,-3 Z');
    form(b, dim(b, shirt), 'M-10,-4 C-13,-16 -13,-30 -8,-34 C-6,-24 -7,-14 -5,-4 Z');
    disc(b, half(b, skin), 1, -45, 7.6, 8.8);
    form(b, half(b, hair), 'M-7,-45 C-9,-58 11,-59 9,-46 C4,-50 -3,-50 -7,-45 Z');
    if (hat) disc(b, half(b, hat), 1, -50, 15, 3.4);
    if (hat || cap)
      form(b, lit(b, hat ?? cap!), 'M-7,-49 L-6,-58 C-3,-61 6,-61 8,-58 L9,-49 C4,-51 -3,-51 -7,-49 Z');
    b.g.restore();
    limb(half, leg, 6.5, shorts);
    limb(half, arm, 5, shirt);
  };
  at(b, x, y, size, mirror, body, turn);
}

/** The same as something in a picture, lifted from its ground line, with its shadow. */
export const somebody =
  (x: number, lift: number, size: number, pose: Pose, looks: Looks = {}, mirror = false): Prop =>
  (b, y) => {
    disc(b, `${dim(b, '#5a4a58')}66`, x + 6 * size, y - lift, 22 * size, 4 * size);
    figure(b, x, y - lift, size, pose, looks, mirror);
  };
