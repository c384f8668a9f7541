/*
 * Draws single people as SVG markup, with the feet or the water line at y 0 and up as negative y.
 * Most are one recipe handed to figure, which runs it for a still picture, with or without detail,
 * or for a moving one. SVG has no depth, so what comes later in a recipe covers what came before:
 * legs, cloth, arms, head, face. Shapes that never vary are built once at load and shared, while
 * those that depend on the hem or on detail are functions. The child's parts also serve childOut
 * and sittingChild.
 */
import { type Html, html } from '../../../shell/markup';
import type { Drawn } from './pieces';
import { arm, brows, DARK, eyes, fall, figure, hood, leg, SKIN, smile } from './pieces';

/** People seen from the front. Who walks has legs under a shorter robe. */

type Side = 1 | -1;

// ---- a man in a kanzu and kofia ----

const [KANZU, KANZU_EDGE] = ['#f8f5ec', '#ddd6c4'];

/**
 * The hem ends `to` units above the ground: 0 lets the robe touch it, 9 leaves room for walking
 * legs. The folds stop 3 and 4 units above the hem, so with 9 they end at -12 and -13 and do not
 * stick out below the cloth.
 */
const kanzu = (to: number, detail: boolean): Html =>
  html`<path fill="${KANZU}" stroke="${KANZU_EDGE}" stroke-width="1.1" stroke-linejoin="round" d="${fall({ hem: 22, top: 17, from: 58, to })}"/>${detail && html`<path fill="none" stroke="#e4ddcb" stroke-width="1.2" stroke-linecap="round" d="M-5-34Q-5.4-20-6.6 ${-to - 3}M5.6-38Q5-20 6 ${-to - 4}"/>`}`;

/**
 * Its top bows up from -58 to -61.5, just where the head circle ends (72 less 10.5), so no gap
 * shows at the neck.
 */
const YOKE = html`<path fill="#fbfaf4" d="M-8.5-58Q0-65 8.5-58 8.6-53 7-49.6 0-47.8-7-49.6-8.6-53-8.5-58z"/><path fill="#c9b98a" d="M-1.8-56h3.6l-.3 18.4Q0-36.4-1.5-37.6z"/>`;

/**
 * Measured for the right side with heights counted upwards; arm mirrors x and negates the height,
 * so the left hand lands at (-14.6, -25.5).
 */
const manArm = (side: Side): Html =>
  arm({ side, from: [8.5, 55], to: [13.8, 27], sleeve: KANZU, edge: KANZU_EDGE, hand: [14.6, 25.5, 3.2] });

/**
 * The legs reach up to 15 while the walking robe ends at 9. The 6 units under the cloth keep a gap
 * from opening at the hem, so `from` has to stay above that hem.
 */
const manLegs = {
  x: 4.2,
  wide: 4.8,
  from: 15,
  to: 2,
  shoe: { x: 4.4, height: 1.6, rx: 4.2, ry: 2.1, colour: '#5a3a1e' },
};

/**
 * The lower edge is an arc with the head's own radius of 10.5, so it lies on the outline of the
 * face; a different head circle needs a different arc.
 */
const BEARD = html`<path fill="#6b4423" opacity=".55" d="M-10.4-70.6Q-7.6-66-4.4-69 0-71 4.4-69 7.6-66 10.4-70.6A10.5 10.5 0 0 1-10.4-70.6z"/>`;

const KOFIA = html`<path fill="#fdfcf6" stroke="#ded7c4" stroke-linejoin="round" d="M-10.8-87.2Q-11-83.6-10.2-80.6 0-76.4 10.2-80.6 11-83.6 10.8-87.2z"/><ellipse cy="-87.4" rx="10.8" ry="4.4" fill="#fdfcf6" stroke="#ded7c4"/>`;

const STITCHES = html`<path fill="none" stroke="#cdbf9b" stroke-width=".9" d="M-10.5-84.2Q0-79.8 10.5-84.2M-10.2-82.2Q0-78 10.2-82.2"/>`;

/**
 * Standing, the robe falls to 0 and no legs are drawn; walking, its hem rises to 9 and the legs
 * come first, so that the cloth covers their tops. All of it is nested in `bob`, and the inner
 * parts move within that. A moving pose has detail too, hence the separate test that leaves out
 * the brows.
 */
const man = figure(
  ({ detail, moving, part }) =>
    html`${part(
      'bob',
      moving && [part('lgA', leg(-1, manLegs)), part('lgB', leg(1, manLegs))],
      part('hem', kanzu(moving ? 9 : 0, detail)),
      YOKE,
      part('arA', manArm(-1)),
      part('arB', manArm(1)),
      html`<circle cy="-72" r="10.5" fill="${SKIN}"/>`,
      detail && BEARD,
      KOFIA,
      detail && [STITCHES, eyes(3.7, 73.5, 1.15), !moving && brows(3.7, 76), smile(6.4, 67.6)],
    )}`,
);

// ---- a woman in a buibui ----

const [BUIBUI, BUIBUI_EDGE] = ['#241f2b', '#12101a'];

/**
 * These folds take no notice of `to`: the lowest one dips to -15.5, which is still above the
 * walking hem at -7.
 */
const buibui = (to: number, detail: boolean): Html =>
  html`<path fill="${BUIBUI}" stroke="${BUIBUI_EDGE}" stroke-width="1.1" stroke-linejoin="round" d="${fall({ hem: 24, top: 18, from: 60, to })}"/>${detail && html`<path fill="none" stroke="#3b3346" stroke-width="1.2" stroke-linecap="round" d="M-7.6-50Q0-45 7.6-50M-8.4-34Q0-29 8.4-34M-9.6-18Q0-13 9.6-18"/>`}`;

const SHAWL = html`<path fill="#2c2636" d="M-9-60Q0-68 9-60 9.2-54 7-50.4 0-48-7-50.4-9.2-54-9-60z"/>`;

const womanArm = (side: Side): Html =>
  arm({ side, from: [9, 57], to: [13.6, 29], sleeve: BUIBUI, edge: BUIBUI_EDGE, hand: [14, 27, 3.1] });

/**
 * Up to 12 against a walking hem at 7, so 5 units stay hidden under the cloth.
 */
const womanLegs = {
  x: 3.8,
  wide: 4.4,
  from: 12,
  to: 1.5,
  shoe: { x: 3.8, height: 1.5, rx: 4, ry: 2, colour: '#7a1f3d' },
};

/**
 * The curve peaks at -81.25, a hair above the hood's face opening, which ends at -80.9, so the rim
 * frames the face without crossing it.
 */
const RIM = html`<path fill="none" stroke="#3b3346" stroke-width="1.4" stroke-linecap="round" d="M-8.2-70C-8.6-85 8.6-85 8.2-70"/>`;

/**
 * Built like the man, but hood supplies cloth and face together, so there is no head circle. Its
 * opening is just 7.4 to either side, which is why the eyes sit 2.8 from the middle instead of
 * 3.7.
 */
const woman = figure(
  ({ detail, moving, part }) =>
    html`${part(
      'bob',
      moving && [part('lgA', leg(-1, womanLegs)), part('lgB', leg(1, womanLegs))],
      part('hem', buibui(moving ? 7 : 0, detail)),
      SHAWL,
      part('arA', womanArm(-1)),
      part('arB', womanArm(1)),
      hood(BUIBUI, BUIBUI_EDGE, SKIN),
      detail && [RIM, eyes(2.8, 73.5, 1.05), !moving && brows(2.8, 75.8), smile(5.2, 68.6, '#6b4423')],
    )}`,
);

// ---- a child: it waves, or it runs ----

const [SHIRT, SHIRT_EDGE] = ['#e8f0f7', '#c6d4e2'];

const shirt = (to: number, detail: boolean): Html =>
  html`<path fill="${SHIRT}" stroke="${SHIRT_EDGE}" stroke-width="1.1" stroke-linejoin="round" d="${fall({ hem: 18, top: 14, from: 46, to })}"/>${detail && html`<path fill="none" stroke="${SHIRT_EDGE}" stroke-width="1.2" stroke-linecap="round" d="M0-46v12M-4-26Q-4.2-20-5 ${-to - 3}M4.4-28Q4.2-20 5 ${-to - 4}"/>`}`;

/**
 * The shoulder height is a parameter because a raised arm starts at 46 and a hanging one at 44.
 */
const childArm = (side: Side, from: number, to: [number, number], hand: [number, number]): Html =>
  arm({ side, from: [7, from], to, sleeve: SHIRT, edge: SHIRT_EDGE, width: 6, hand: [...hand, 3] });

const childLegs = {
  x: 3.7,
  wide: 4.6,
  from: 18,
  to: 1.5,
  shoe: { x: 3.8, height: 1.5, rx: 3.8, ry: 2, colour: '#c1272d' },
};

const CHILD_HEAD = html`<circle cy="-60" r="12" fill="${SKIN}"/><path fill="${DARK}" d="M-11.7-63C-12.6-70.4-7-75 0-75S12.6-70.4 11.7-63Q8-68.8 0-69-8-68.8-11.7-63z"/>`;

const LAUGH = html`<path fill="#fff" d="M-4-54.5Q0-55.4 4-54.5 2.6-50.6 0-50.6T-4-54.5z"/>`;

/**
 * Left leg first: the moving child takes index 0 as `lgA` and index 1 as `lgB`.
 */
const CHILD_LEGS = [-1, 1].map(side => leg(side as Side, childLegs));

const HANGING = childArm(-1, 44, [12.6, 25], [13, 23]);
/**
 * The hand ends at 58, which is 12 above the shoulder. Like HANGING it is shared by all three
 * drawings of a child, so a change here shows in each of them.
 */
const WAVING = childArm(1, 46, [13.6, 56], [14, 58]);

const face = (detail: boolean): Html => html`${CHILD_HEAD}${detail && [eyes(4.2, 61, 1.4), LAUGH]}`;

/**
 * Standing, it wears the shirt down to the ground and waves. Running, the hem rises to 14 over
 * legs that start at 18, and the right arm becomes the mirror image of HANGING.
 */
const child = figure(
  ({ detail, moving, part }) =>
    html`${part(
      'bob',
      moving && [part('lgA', CHILD_LEGS[0]), part('lgB', CHILD_LEGS[1])],
      part('hem', shirt(moving ? 14 : 0, detail)),
      part('arA', HANGING),
      part('arB', moving ? childArm(1, 44, [12.6, 25], [13, 23]) : WAVING),
      face(detail),
    )}`,
);

/** A child out to play or on its way to school, in a team if it has a colour. */
export const childOut =
  (team?: string) =>
  (detail: boolean): Html =>
    html`${CHILD_LEGS}${shirt(14, detail)}${team && html`<path fill="${team}" d="M-6.4-46.4H6.4L7.8-24Q0-21.6-7.8-24z"/>`}${HANGING}${WAVING}${face(detail)}`;

/**
 * The shoe is spread a second time because overriding it in the outer object replaces it whole;
 * without that its height, radii and colour would be lost.
 */
const DANGLING = [-1, 1].map(side =>
  leg(side as Side, { ...childLegs, x: 7, shoe: { ...childLegs.shoe, x: 7.6 } }),
);

/** A child that sits, its knees apart, and lets its legs hang; in a race it has a colour. */
export const sittingChild = (detail: boolean, team?: string): Html =>
  html`${DANGLING}<path fill="${SHIRT}" stroke="${SHIRT_EDGE}" stroke-width="1.1" stroke-linejoin="round" d="M-7-46C-7-34-7.6-28-12-23-15-17-12-11-7-11-3-11-2-14 0-14S3-11 7-11C12-11 15-17 12-23 7.6-28 7-34 7-46z"/>${team && html`<path fill="${team}" d="M-6.4-46.4H6.4L8.6-27Q0-24.4-8.6-27z"/>`}${HANGING}${WAVING}${face(detail)}`;

// ---- a fisherman with his basket ----

const [TROUSERS, TROUSERS_EDGE] = ['#3f7d6e', '#2b5a4f'];
const [COTTON, COTTON_EDGE] = ['#e9e3d2', '#cfc7b2'];

/**
 * One half of the trousers, mirrored through `side`. Both halves share the edge at x 0 from -40
 * down to -27, so they meet without a gap, and the foot is drawn first to tuck under the cloth.
 */
const trouserLeg = (side: Side): Html =>
  html`<ellipse cx="${5.5 * side}" cy="-1" rx="4.4" ry="2" fill="${SKIN}"/><path fill="${TROUSERS}" stroke="${TROUSERS_EDGE}" stroke-width="1.1" stroke-linejoin="round" d="M0-40H${8 * side}Q${8.2 * side}-18 ${10 * side}-2.4 ${6 * side}-1 ${1.5 * side}-2.4 ${1.2 * side}-16 0-27z"/>`;

const COTTON_SHIRT = html`<path fill="${COTTON}" stroke="${COTTON_EDGE}" stroke-linejoin="round" d="M-8.4-60Q0-64 8.4-60 8.2-48 8.8-39.4 0-37.8-8.8-39.4-8.2-48-8.4-60z"/>`;

const BASKET = html`<path fill="#9fb4bd" d="M8-69q-1-5 2-7 1 4 4 3-3 2-3 5zM14-68q1-5 4-6 0 4 3 4-4 1-4 3z"/><path fill="#c69a5c" stroke="#8d6b34" stroke-linejoin="round" d="M4-70Q12-71.6 21-68.6 19-63.6 12-63.8 6-64.4 4-70z"/>`;

const STRAW_HAT = html`<ellipse cy="-81" rx="10.4" ry="3.8" fill="#d9cfae" stroke="#b8ac86"/><path fill="#d9cfae" stroke="#b8ac86" d="M-6.4-81.6Q-6-87 0-87T6.4-81.6Q0-79.6-6.4-81.6z"/>`;

/**
 * The legs are drawn in both poses, as trousers do not hide them. The right arm is not a part of
 * its own: it holds the basket and must stay with it, so both move with `bob` alone. The basket
 * covers the end of that arm, which therefore needs no hand, and the head then covers the basket's
 * near end.
 */
const fisherman = figure(
  ({ detail, part }) =>
    html`${part(
      'bob',
      part('lgA', trouserLeg(-1)),
      part('lgB', trouserLeg(1)),
      COTTON_SHIRT,
      part(
        'arA',
        arm({
          side: -1,
          from: [8, 57],
          to: [14.4, 39],
          sleeve: COTTON,
          edge: COTTON_EDGE,
          hand: [15, 37, 3.1],
        }),
      ),
      arm({ side: 1, from: [8, 57], to: [11, 69], sleeve: COTTON, edge: COTTON_EDGE }),
      BASKET,
      detail && html`<path fill="none" stroke="#8d6b34" stroke-width=".9" d="M6-67.6Q12-68.4 19.4-66.4"/>`,
      html`<circle cy="-72" r="10" fill="${SKIN}"/>`,
      STRAW_HAT,
      detail && [eyes(3.5, 73.5, 1.1), smile(6, 67.6)],
    )}`,
);

// ---- somebody who sits and breathes ----

const [LINEN, LINEN_EDGE] = ['#e0e6ea', '#c2cbd2'];

/**
 * Made without figure because it has no `moving`, which Drawn allows; callers have to be ready for
 * that.
 */
const yogi: Drawn = {
  still: detail =>
    html`<path fill="#c1272d" opacity=".8" d="M-26-2Q0-6.6 26-2 0 3.4-26-2z"/><path fill="${LINEN}" stroke="${LINEN_EDGE}" stroke-width="1.1" stroke-linejoin="round" d="M-13-17Q-24-21-32-12-32-7-26-5.4-12-2 0-3.4 12-2 26-5.4 32-7 32-12 24-21 13-17z"/><ellipse cx="-6" cy="-5" rx="4.6" ry="2.2" fill="${SKIN}"/><ellipse cx="6" cy="-5" rx="4.6" ry="2.2" fill="${SKIN}"/><path fill="${LINEN}" stroke="${LINEN_EDGE}" stroke-width="1.1" stroke-linejoin="round" d="M-11-9Q-13.4-18-12.6-25-8-31 0-31T12.6-25Q13.4-18 11-9 0-6.4-11-9z"/>${[-1, 1].map(side => arm({ side: side as Side, from: [12, 25], to: [25, 17], sleeve: LINEN, edge: LINEN_EDGE, width: 5.4, hand: [28, 15.4, 3] }))}<circle cy="-42" r="11" fill="${SKIN}"/><path fill="#3a2a1a" d="M-10.9-45C-11.6-52-6.6-56 0-56S11.6-52 10.9-45Q7.6-52.6 0-53-7.6-52.6-10.9-45z"/>${detail && html`<path fill="none" stroke="${DARK}" stroke-width="1.1" stroke-linecap="round" d="M-5.8-42.6q1.8 1.8 3.6 0M2.2-42.6q1.8 1.8 3.6 0"/>${smile(5, 37.6)}`}`,
};

// ---- a swimmer ----

const WATER = html`<ellipse cy="2" rx="46" ry="10" fill="#bfe3f7" opacity=".7"/><ellipse cy="2" rx="30" ry="6" fill="none" stroke="#fff" stroke-width="2" opacity=".8"/>`;

/**
 * A bare arm is a thick line with round ends, so its path is the middle of the limb.
 */
const stroke = (path: string, width: number): Html =>
  html`<path fill="none" stroke="${SKIN}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" d="${path}"/>`;

const SWIMMER_HEAD = html`<path fill="${SKIN}" d="M-20 1Q-16-7-8-9H8Q16-7 20 1 0 7-20 1z"/><circle cy="-26" r="22" fill="${SKIN}"/><path fill="#1d3b6a" d="M-21.6-30C-21-42-12-48 0-48S21-42 21.6-30Q12-35 0-35T-21.6-30z"/>`;

/**
 * The moving arms sit in a nested svg whose viewBox equals its box, so nothing is scaled or
 * shifted. Its purpose is the clipping such an element does by default: it ends at -70 + 66 = -4,
 * so an arm that dips lower vanishes at the water. The head and shoulders come afterwards and hide
 * where the arms begin.
 */
const swimmer = figure(
  ({ detail, moving, part }) =>
    html`${WATER}${
      moving
        ? html`<svg x="-80" y="-70" width="160" height="66" viewBox="-80 -70 160 66">${part('strA', stroke('M-24-6Q-46-30-66-14', 10))}${part('strB', stroke('M24-6Q46-30 66-14', 10))}</svg>`
        : stroke('M-21-6L-47-35-74-16', 11)
    }${SWIMMER_HEAD}${detail && [eyes(7, 24, 2.6), smile(9, 17)]}`,
);

/**
 * `satisfies` checks each entry but keeps the exact keys, so that groups can take out man, woman
 * and child without a test for undefined.
 */
export const PEOPLE = { man, woman, child, fisherman, yogi, swimmer } satisfies Record<string, Drawn>;
