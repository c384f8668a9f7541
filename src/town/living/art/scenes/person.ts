import { type Html, html } from '../../../../shell/markup';
import { eyes, fall, hood, SKIN, smile } from '../pieces';
import { at, moves } from './moving';

/** People at work or at play. They look to the right, at what they do. */

export const V8_SK = [SKIN, '#6b4423', '#c68a5a', '#5a3416', '#a8714a'] as const;

export const V8_C = {
  red: '#c1272d',
  blue: '#2b5da0',
  green: '#2ead4b',
  yellow: '#f9c200',
  purple: '#8e44ad',
  orange: '#e67e22',
  cream: '#f8f5ec',
  dark: '#1c2430',
} as const;

type Side = 1 | -1;

/** An arm swings from the first angle to the second and back; equal ones hold it there. */
type Swing = [from: number, to: number];

export interface PersonOptions {
  skin?: string;
  /** Shirt or robe, trousers and sleeves. */
  top?: string;
  bot?: string;
  sleeve?: string;
  /** Where the feet stand. */
  x?: number;
  y?: number;
  s?: number;
  flip?: boolean;
  /** Seconds of a swing of the arms, and how far into it they start. */
  dur?: number;
  beg?: number;
  armL?: Swing;
  armR?: Swing;
  /** Each pose of the arms is held for a while. */
  holds?: boolean;
  run?: boolean;
  /** On one leg, as a tree stands. */
  tree?: boolean;
  hat?: 'kofia' | 'scarf' | 'cap';
  scarf?: string;
  cap?: string;
  /** Its colour. */
  beard?: string;
  sit?: boolean;
  robe?: boolean;
  /** What lies in a hand, drawn around (0, 0). */
  holdL?: Html;
  holdR?: Html;
}

const EDGE = 'rgb(0 0 0 / 16%)';
const FOLD = 'rgb(0 0 0 / 9%)';

const cloth = (colour: string, d: string): Html =>
  html`<path fill="${colour}" stroke="${EDGE}" stroke-width="1.2" stroke-linejoin="round" d="${d}"/>`;

/** A limb with its edge. */
const limb = (colour: string, width: number, d: string): Html =>
  html`<path stroke="${EDGE}" stroke-width="${width + 1.6}" d="${d}"/><path stroke="${colour}" stroke-width="${width}" d="${d}"/>`;

const limbs = (...drawn: Html[]): Html =>
  html`<g fill="none" stroke-linecap="round" stroke-linejoin="round">${drawn}</g>`;

// ---- legs ----

/** So much lower sits who sits. */
const SEAT = 14;

/** Foot and trouser of a leg about its hip. */
const LEG = ['M0 28Q.6 33 0 37.4L3.4 38', 'M0 0Q.4 16 0 29'] as const;
const RUNNING = ['M-.6 26-3.4 36.4.4 38.4', 'M0 0Q4.4 13 2.4 18.6L-.2 27'] as const;
/** The foot against the other knee. */
const TREE = ['M.4 20.6-5.4 24.6', 'M0 0 11.6 12.6 2.4 19.4'] as const;

const leg = ([foot, trouser]: readonly [string, string], { bot, skin }: Worn): Html =>
  limbs(html`<path stroke="${skin}" stroke-width="5" d="${foot}"/>`, limb(bot, 7, trouser));

function legs(worn: Worn): Html {
  const { run, tree, dur, beg } = worn;
  if (!run) return html`${at(-5, -40, leg(LEG, worn))}${at(4, -40, leg(tree ? TREE : LEG, worn))}`;
  const stride = (from: string, to: string): Html =>
    moves('swing', { every: dur / 2, ahead: beg, from, to }, leg(RUNNING, worn));
  return html`${at(-5, -40, stride('24deg', '-24deg'))}${at(4, -40, stride('-24deg', '24deg'))}`;
}

const seated = ({ bot, skin }: Worn): Html =>
  limbs(
    html`<path stroke="${skin}" stroke-width="5" d="M17.6-6V-2.4L21-2"/>`,
    limb(bot, 7.6, 'M-2-25Q8-29 17.4-26.6 19-18 17.6-7'),
  );

// ---- clothes ----

const shirt = (colour: string): Html =>
  html`${cloth(colour, 'M-8-59.6Q-4.4-63 0-62.8 4.4-63 8-59.6 7.6-48 8.8-37.6 0-35.6-8.8-37.6-7.6-48-8-59.6z')}<path fill="${FOLD}" d="M2-62.4Q6-62 8-59.6 7.6-48 8.8-37.6 6-36.8 3.4-36.6 4.6-50 2-62.4z"/>`;

const gown = (colour: string): Html =>
  html`${cloth(colour, fall({ hem: 22, top: 17, from: 60, to: 3 }))}<path fill="${FOLD}" d="M2-60H8.5C8.5-35 9.9-18 11-3Q7.4-1.6 3.8-2.2 4.4-32 2-60z"/><path fill="none" stroke="#fff" stroke-width="1.2" stroke-linecap="round" opacity=".13" d="M-4.6-44Q-5-24-6.8-8M1-50Q.6-26 1.6-8"/>`;

/** A robe over the knees: a lap and what falls from it. */
const lap = (colour: string, skin: string): Html =>
  html`<path stroke="${skin}" stroke-width="4.4" stroke-linecap="round" d="M19-1.4H25"/>${cloth(colour, 'M-8.5-46Q0-50 8.5-46 8.6-38 10.4-31.4 19-32 22.4-27 24-14 23.4-.6 8 1.6-11.4 0-13-12-11-25-8.6-34-8.5-46z')}<path fill="${FOLD}" d="M10.4-31.4Q19-32 22.4-27 24-14 23.4-.6 18 .6 12 .8 15-14 11.6-24 4-22-6-24 4-26 10.4-31.4z"/>`;

/** Feet under a robe; who walks sets one before the other. */
function feet({ run, skin, dur }: Worn): Html {
  const foot = html`<path stroke="${skin}" stroke-width="4.6" stroke-linecap="round" d="M0-2.2H3.4"/>`;
  return html`${[-5, 3].map((x, i) => at(x, 0, run ? moves('step', { every: dur, ahead: (i * dur) / 2 }, foot) : foot))}`;
}

/** The border at the neck of a kanzu. */
const BORDER = html`<path fill="#c9b98a" d="M-.6-58.4h3.4l-.2 15.6Q1.2-41.8-.4-42.8z"/>`;

// ---- arms ----

/** Where the hand is, below the shoulder, and how the sleeve leads there; who runs bends the elbow. */
const hanging = (side: Side) => ({
  sleeve: `M0 0Q${side * 2.6} 11 ${side * 1.4} 21.6`,
  x: side * 1.6,
  y: 25,
});
const BENT = { sleeve: 'M0 0Q-2 8-.4 12.4L9 11', x: 12.4, y: 10.2 };

function arm(side: Side, worn: Worn): Html {
  const { sleeve, skin, dur, beg, holds } = worn;
  const [from, to] = side < 0 ? worn.armL : worn.armR;
  const held = side < 0 ? worn.holdL : worn.holdR;
  const { x, y, sleeve: d } = worn.run && !worn.robe ? BENT : hanging(side);
  const drawn = html`${limbs(limb(sleeve, 6, d))}${held && at(x, y + 1, held)}<circle cx="${x}" cy="${y}" r="3" fill="${skin}"/>`;
  const pace = { every: dur, ahead: beg, from: `${from}deg`, to: `${to}deg` };
  return at(
    side * 7.4,
    -57.4,
    from === to
      ? html`<g transform="rotate(${from})">${drawn}</g>`
      : moves(holds ? 'hold' : 'swing', pace, drawn),
  );
}

// ---- heads ----

const HATS: Record<'kofia' | 'cap' | 'none', (colour: string) => Html> = {
  kofia: () =>
    html`<path fill="#fdfcf6" stroke="#ded7c4" stroke-linejoin="round" d="M-9.4-83.8Q-10.2-80-9.2-77.4 0-74.4 9.2-77.4 10.2-80 9.4-83.8 5-87 0-87T-9.4-83.8z"/><path fill="none" stroke="#cdbf9b" stroke-width=".9" d="M-9.4-80.4Q0-77.4 9.4-80.4"/>`,
  cap: colour =>
    html`<path fill="${colour}" stroke="${EDGE}" d="M-9.8-75.6C-10.4-83-5.6-85 0-85 5.4-85 9.2-82 9.8-77.4L17-75.4Q17.4-73.4 15-73.6 2-76.6-9.8-75.6z"/>`,
  none: () =>
    html`<path fill="#1d1410" d="M-9.5-70.6C-11.6-79-6.4-83.6 0-83.6S11.4-79.6 9.5-73.4Q7.6-77.6 2-77.4-5-77-6.6-73.6-7.4-70.4-9.5-70.6z"/>`,
};

/** The face, turned a little towards what the hands do. */
const FACE = html`<g transform="translate(1.8 0)">${eyes(3.3, 72.6, 1.1, '#1a0f08')}${smile(5, 67.6, '#2e180c')}</g>`;

const beardOf = (colour: string): Html =>
  html`<path fill="${colour}" opacity=".8" d="M-8.4-68.6Q-4-70 1.6-69.4 6-70 8.9-68.6 7-61 1-61-6-61-8.4-68.6z"/>`;

const bare = ({ skin, hat, cap, beard }: Worn): Html =>
  html`<path stroke="${skin}" stroke-width="6" d="M0-64v3"/><circle cy="-72" r="9.6" fill="${skin}"/>${beard && beardOf(beard)}${FACE}${HATS[hat === 'kofia' || hat === 'cap' ? hat : 'none'](cap)}`;

const veiled = ({ skin, scarf }: Worn): Html => html`${hood(scarf, EDGE, skin)}${FACE}`;

// ---- the whole ----

const PLAIN = {
  skin: SKIN,
  top: V8_C.cream as string,
  x: 0,
  y: 0,
  s: 1,
  dur: 1.2,
  beg: 0,
  armL: [8, 8] as Swing,
  armR: [-8, -8] as Swing,
  scarf: '#241f2b',
  cap: V8_C.red as string,
};

type Worn = PersonOptions & typeof PLAIN & { bot: string; sleeve: string };

/** Somebody, some 82 units tall, with feet at (x, y). */
export function v8P(options: PersonOptions): Html {
  const top = options.top ?? PLAIN.top;
  const worn: Worn = { ...PLAIN, bot: top, sleeve: top, ...options };
  const { x, y, s, flip, sit, robe, skin } = worn;
  const upper = html`${robe && top === V8_C.cream && BORDER}${arm(-1, worn)}${arm(1, worn)}${worn.hat === 'scarf' ? veiled(worn) : bare(worn)}`;
  return html`<g transform="translate(${x} ${y}) scale(${flip ? -s : s} ${s})">${
    robe
      ? sit
        ? lap(top, skin)
        : html`${feet(worn)}${gown(top)}`
      : html`${sit ? at(0, SEAT, shirt(top)) : legs(worn)}${sit ? seated(worn) : shirt(top)}`
  }${sit ? at(0, SEAT, upper) : upper}</g>`;
}
