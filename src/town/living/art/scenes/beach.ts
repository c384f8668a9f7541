/*
 * Builds three animated scenes for the shore: a football match, a yoga class and children jumping
 * off a jetty. Each exported function takes nothing and returns markup, layered from back to front
 * because later shapes cover earlier ones. Variety comes from the index of a person, which picks
 * colours, headgear and timing, so a scene looks the same each time it is drawn.
 */
import { type Html, html } from '../../../../shell/markup';
import { at, moves, shade } from './moving';
import { type PersonOptions, V8_C, V8_SK, v8P } from './person';

/** What happens where the sand is. */

const COLOURS = Object.values(V8_C);

/**
 * Wraps around, so an index may run past the end of the list; it has to be a whole number from 0
 * up, or the result is undefined in spite of the `!`.
 */
const colour = (n: number): string => COLOURS[n % COLOURS.length]!;
const skin = (n: number): string => V8_SK[n % V8_SK.length]!;

// ---- football ----

const goal = (side: 1 | -1): Html =>
  html`<g transform="translate(${140 * side} 0) scale(${side} 1)" fill="none" stroke-linecap="round" stroke-linejoin="round"><path fill="#fff" fill-opacity=".4" stroke="#fff" d="M-4-26L4-38 16-16 9 8H-4z"/><path stroke="#fff" d="M-4-16 10 0M-4-6 7 7M-2-29 14-8M1-33 15-13M4-38 9 8M0-32 3 8M8-30-4-18M12-22-4-6M15-15-4 4M13-6 0 8"/><path stroke="#8a6a42" stroke-width="3.2" d="M-4 8V-26L4-38V-4"/></g>`;

const BALL = html`<circle r="4.4" fill="#fff" stroke="${V8_C.dark}" stroke-width="1.2"/><path fill="${V8_C.dark}" d="M0-1.9 1.8-.6 1.1 1.5H-1.1L-1.8-.6z"/>`;

/** Where the players run, and how near they are. */
const PLAYERS: [x: number, y: number][] = [
  [-105, 3],
  [-60, -8],
  [-18, 6],
  [22, -7],
  [64, 5],
  [108, -4],
];

/**
 * Odd and even make the two teams: even players wear blue and drift left first, odd ones wear red
 * and drift right. The drift takes 2.4 seconds for player 0 and 3.9 for player 5, so they do not
 * move in step. Players 0 and 3 get a cap, cream for the first and yellow for the other.
 */
function player(x: number, y: number, i: number): Html {
  const drift = { every: 2.4 + 0.3 * i, to: i % 2 ? '18px' : '-18px' };
  return at(
    x,
    y,
    moves(
      'drift',
      drift,
      shade([0, 0, 11]),
      v8P({
        s: 0.62,
        top: i % 2 ? V8_C.red : V8_C.blue,
        bot: V8_C.dark,
        skin: skin(i),
        hat: i % 3 ? undefined : 'cap',
        cap: i ? V8_C.yellow : V8_C.cream,
        flip: i % 2 === 1,
        run: true,
        armL: [30, -30],
        armR: [-30, 30],
        dur: 2 * (0.9 + (i % 3) * 0.12),
        beg: 0.3 * i,
      }),
    ),
  );
}

/**
 * Smaller y is farther away and is drawn first, here players 1, 3, 5, 0, 4, 2. The index is caught
 * before sorting, so each player keeps team and timing; `drawn` puts off the drawing until the
 * scene is asked for.
 */
const inDepth = PLAYERS.map(([x, y], i) => ({ y, drawn: () => player(x, y, i) })).sort((a, b) => a.y - b.y);

export const football = (): Html =>
  html`<ellipse rx="150" ry="16" fill="#f3e3b8" opacity=".55"/>${goal(-1)}${goal(1)}${inDepth.map(({ drawn }) => drawn())}${moves('ball', { every: 5 }, BALL)}`;

// ---- yoga ----

const MATS: [x: number, y: number][] = [-10, 22].flatMap(y =>
  [-70, 0, 70].map((x): [number, number] => [x, y]),
);

/**
 * x and y are the middle of the mat: (-70, -10) gives a corner at (-96, -13.5).
 */
const mat = (x: number, y: number, fill: string): Html =>
  html`<rect x="${x - 26}" y="${y - 3.5}" width="52" height="7" rx="3" fill="${fill}" stroke="rgb(0 0 0 / 16%)"/>`;

/**
 * Mat, top and scarf take the palette at i + 2, i and i + 3, so one student does not get the same
 * entry twice. Each starts 0.4 later than the one before.
 */
const student = (x: number, y: number, i: number): Html =>
  html`${mat(x, y, colour(i + 2))}${v8P({
    x,
    y,
    s: 0.66,
    top: colour(i),
    bot: V8_C.dark,
    skin: skin(i),
    hat: i % 2 ? 'scarf' : undefined,
    scarf: colour(i + 3),
    holds: true,
    tree: true,
    dur: 8,
    beg: 0.4 * i,
    armL: [175, 95],
    armR: [-175, -95],
  })}`;

const TEACHER: PersonOptions = {
  y: -46,
  s: 0.7,
  top: V8_C.yellow,
  bot: V8_C.dark,
  dur: 4,
  armL: [100, 160],
  armR: [-100, -160],
};

/**
 * The teacher is farthest back and comes first, then the row at -10, then the one at 22, which is
 * the order of MATS.
 */
export const yoga = (): Html =>
  html`<ellipse cy="-8" rx="118" ry="50" fill="#f3e3b8" opacity=".5"/>${mat(0, -46, V8_C.cream)}${v8P(TEACHER)}${MATS.map(([x, y], i) => student(x, y, i))}`;

// ---- jumping off the jetty ----

/** Each jumps from a place of their own, so far along the jetty. */
const jumper = (x: number, top: string, ahead: number): Html =>
  at(
    x + 4,
    -37,
    moves(
      'jump',
      { every: 2.8, ahead },
      v8P({ s: 0.6, flip: true, top, bot: V8_C.dark, dur: 0.6, armL: [150, 170], armR: [-150, -170] }),
    ),
  );

/**
 * Belongs to the jumper with the same x and `ahead`, and lies 62 to the left of where that one
 * takes off. The period of 2.8 must equal the jumper's, or the splash drifts away from the
 * landing.
 */
const splash = (x: number, ahead: number): Html =>
  at(
    x - 58,
    4,
    moves(
      'splash',
      { every: 2.8, ahead },
      html`<ellipse rx="20" ry="5" fill="#dff1fb" fill-opacity=".5" stroke="#fff" stroke-width="2"/><path fill="none" stroke="#fff" stroke-width="2" stroke-linecap="round" d="M-9-4Q-13-11-16-12M-3-6Q-4-15-6-18M4-6Q5-14 8-17M10-4Q14-10 18-11"/>`,
    ),
  );

const JETTY = html`<path stroke="#6b4423" stroke-width="4" stroke-linecap="round" d="M0-32V8M36-32V8M72-32V8"/><path fill="none" stroke="#fff" stroke-width="1.2" stroke-linecap="round" opacity=".7" d="M-6 8q6 3 12 0M30 8q6 3 12 0M66 8q6 3 12 0"/><path fill="#a06c36" stroke="#6b4423" stroke-width="1.2" stroke-linejoin="round" d="M-10-38H80V-31H-10z"/><path stroke="#6b4423" opacity=".6" d="M5-38v7M20-38v7M35-38v7M50-38v7M65-38v7"/>`;

/**
 * The second pair is 1.4 ahead, half of the 2.8 period, so the two jump in turn. Jumpers come
 * after the jetty to stand in front of it.
 */
export const jumping = (): Html =>
  html`<ellipse cx="-50" cy="5" rx="42" ry="10" fill="#bfe3f7" opacity=".45"/><path fill="none" stroke="#fff" stroke-width="1.4" stroke-linecap="round" opacity=".8" d="M-92 0q5-3 10 0t10 0M-46 13q5-3 10 0t10 0"/>${splash(0, 0)}${splash(22, 1.4)}${JETTY}${jumper(0, V8_C.red, 0)}${jumper(22, V8_C.green, 1.4)}`;
