import { type Html, html } from '../../../shell/markup';
import type { Drawn } from './drawings';
import { arm, brows, DARK, eyes, fall, hood, SKIN, smile } from './pieces';

/** People seen from the front. Who walks has legs under a shorter robe. */

type Side = 1 | -1;

// ---- a man in a kanzu and kofia ----

const [KANZU, KANZU_EDGE] = ['#f8f5ec', '#ddd6c4'];

const kanzu = (to: number, detail: boolean): Html =>
  html`<path fill="${KANZU}" stroke="${KANZU_EDGE}" stroke-width="1.1" stroke-linejoin="round" d="${fall({ hem: 22, top: 17, from: 58, to })}"/>${detail && html`<path fill="none" stroke="#e4ddcb" stroke-width="1.2" stroke-linecap="round" d="M-5-34Q-5.4-20-6.6 ${-to - 3}M5.6-38Q5-20 6 ${-to - 4}"/>`}`;

const YOKE = html`<path fill="#fbfaf4" d="M-8.5-58Q0-65 8.5-58 8.6-53 7-49.6 0-47.8-7-49.6-8.6-53-8.5-58z"/><path fill="#c9b98a" d="M-1.8-56h3.6l-.3 18.4Q0-36.4-1.5-37.6z"/>`;

const manArm = (side: Side): Html =>
  arm({ side, from: [8.5, 55], to: [14, 25], sleeve: KANZU, edge: KANZU_EDGE, hand: [14.6, 25.5, 3.2] });

const KOFIA = html`<path fill="#fdfcf6" stroke="#ded7c4" stroke-linejoin="round" d="M-10.8-87.2Q-11-83.6-10.2-80.6 0-76.4 10.2-80.6 11-83.6 10.8-87.2z"/><ellipse cy="-87.4" rx="10.8" ry="4.4" fill="#fdfcf6" stroke="#ded7c4"/>`;

const manHead = (detail: boolean, walking = false): Html =>
  html`<circle cy="-72" r="10.5" fill="${SKIN}"/>${detail && html`<path fill="#6b4423" opacity=".55" d="M-8.9-68.6Q-5-70.4 0-69.6 5-70.4 8.9-68.6 6.4-60.4 0-60.4-6.4-60.4-8.9-68.6z"/>`}${KOFIA}${detail && html`<path fill="none" stroke="#cdbf9b" stroke-width=".9" d="M-10.5-84.2Q0-79.8 10.5-84.2M-10.2-82.2Q0-78 10.2-82.2"/>${eyes(3.7, 73.5, 1.15)}${!walking && brows(3.7, 76)}${smile(6.4, 67.6)}`}`;

const man: Drawn = {
  still: detail => html`${kanzu(0, detail)}${YOKE}${manArm(-1)}${manArm(1)}${manHead(detail)}`,
};

// ---- a woman in a buibui ----

const [BUIBUI, BUIBUI_EDGE] = ['#241f2b', '#12101a'];

const buibui = (to: number, detail: boolean): Html =>
  html`<path fill="${BUIBUI}" stroke="${BUIBUI_EDGE}" stroke-width="1.1" stroke-linejoin="round" d="${fall({ hem: 24, top: 18, from: 60, to })}"/>${detail && html`<path fill="none" stroke="#3b3346" stroke-width="1.2" stroke-linecap="round" d="M-7.6-50Q0-45 7.6-50M-8.4-34Q0-29 8.4-34M-9.6-18Q0-13 9.6-18"/>`}`;

const SHAWL = html`<path fill="#2c2636" d="M-9-60Q0-68 9-60 9.2-54 7-50.4 0-48-7-50.4-9.2-54-9-60z"/>`;

const womanArm = (side: Side): Html =>
  arm({ side, from: [9, 57], to: [14, 27], sleeve: BUIBUI, edge: BUIBUI_EDGE, hand: [14, 27, 3.1] });

const womanHead = (detail: boolean, walking = false): Html =>
  html`${hood(BUIBUI, BUIBUI_EDGE)}<ellipse cy="-72.5" rx="7.4" ry="8.4" fill="${SKIN}"/>${detail && html`<path fill="none" stroke="#3b3346" stroke-width="1.4" stroke-linecap="round" d="M-8.2-70C-8.6-85 8.6-85 8.2-70"/>${eyes(2.8, 73.5, 1.05)}${!walking && brows(2.8, 75.8)}${smile(5.2, 68.6, '#6b4423')}`}`;

const woman: Drawn = {
  still: detail => html`${buibui(0, detail)}${SHAWL}${womanArm(-1)}${womanArm(1)}${womanHead(detail)}`,
};

// ---- a child that waves ----

const [SHIRT, SHIRT_EDGE] = ['#e8f0f7', '#c6d4e2'];

const shirt = (to: number): Html =>
  html`<path fill="${SHIRT}" stroke="${SHIRT_EDGE}" stroke-width="1.1" stroke-linejoin="round" d="${fall({ hem: 18, top: 14, from: 46, to })}"/>`;

const childArm = (side: Side, to: [number, number], hand: [number, number] = to): Html =>
  arm({
    side,
    from: [7, side < 0 ? 44 : 46],
    to,
    sleeve: SHIRT,
    edge: SHIRT_EDGE,
    width: 6,
    hand: [...hand, 3],
  });

const childHead = (detail: boolean): Html =>
  html`<circle cy="-60" r="12" fill="${SKIN}"/><path fill="${DARK}" d="M-11.7-63C-12.6-70.4-7-75 0-75S12.6-70.4 11.7-63Q8-68.8 0-69-8-68.8-11.7-63z"/>${detail && html`${eyes(4.2, 61, 1.4)}<path fill="#fff" d="M-4-54.5Q0-55.4 4-54.5 2.6-50.6 0-50.6T-4-54.5z"/>`}`;

const child: Drawn = {
  still: detail => html`${shirt(0)}${childArm(-1, [13, 22])}${childArm(1, [14, 58])}${childHead(detail)}`,
};

export const PEOPLE = { man, woman, child } satisfies Record<string, Drawn>;
