/*
 * Draws the animals as SVG, mostly through figure, which calls one function for the still and the
 * moving picture and tells it by detail and moving what to put in. Limbs, tails and wings go
 * through part under short names, so that each can move apart from the body. Later shapes cover
 * earlier ones, and the order hides the joints: legs, fins and flippers come before the body that
 * lies over their roots. Heights are negative, because y grows downwards in SVG.
 */
import { type Html, html } from '../../../shell/markup';
import { sittingChild } from './people';
import type { Drawn } from './pieces';
import { figure } from './pieces';

/** Animals, those of the land and the air from the side, those of the sea floor from above. */

// ---- a donkey with its load ----

const [COAT, COAT_FAR, COAT_EDGE] = ['#9b8b7a', '#8a7a69', '#6f6154'];

/** Swung from its hip, by so many degrees to the back. */
const donkeyLeg = (x: number, colour: string, swing = 0): Html =>
  html`<g ${swing !== 0 && html`transform="rotate(${swing} ${x + 3} -26)"`}><path fill="${colour}" d="M${x}-26h6.2L${x + 5.2}-11 ${x + 5.6}-3H${x + 0.3}L${x + 0.6}-11z"/><path fill="#4a3f34" d="M${x + 0.3}-3h5.3l.5 3H${x}z"/></g>`;

/**
 * The same near and far, so it is built once; the head lies at positive x, so the animal looks to
 * the right.
 */
const TAIL = html`<path fill="none" stroke="${COAT_EDGE}" stroke-width="2.6" stroke-linecap="round" d="M-25-36Q-32-32-31-19"/><circle cx="-31" cy="-17" r="2.6" fill="#4a3f34"/>`;

/**
 * Drawn after the legs. Their tops and the points they swing around lie at y -26, behind this
 * shape, so a swung leg shows no gap at the hip.
 */
const BARREL = html`<path fill="${COAT}" stroke="${COAT_EDGE}" stroke-width="1.2" stroke-linejoin="round" d="M-20-51Q-2-47.6 18-52 26-50 26-38 25.4-25 17-21.6-2-15.6-17-21-26.6-25-26-40-25-49-20-51z"/>`;

/**
 * The outline of neck and head is left open at the bottom, so no line is drawn across the chest.
 * The patch without a stroke that follows covers the edge of the barrel where the neck grows out
 * of it. Eye and mouth come only with detail.
 */
const donkeyHead = (detail: boolean): Html =>
  html`<g fill="${COAT_FAR}" stroke="${COAT_EDGE}"><ellipse cx="28" cy="-58.6" rx="3.2" ry="8" transform="rotate(8 28 -58.6)"/><ellipse cx="33" cy="-58.4" rx="3.4" ry="8" transform="rotate(22 33 -58.4)"/></g><path fill="${COAT}" stroke="${COAT_EDGE}" stroke-width="1.2" stroke-linejoin="round" stroke-linecap="round" d="M13-51.4Q22-52 26.4-57.6 31-60.4 34.6-55.4L43.4-44.4Q45.4-40 41.6-38.2 37.4-37 34-41.4 31.6-43.6 30-43.2 29.4-37 25.6-32"/><path fill="${COAT}" d="M12-50L27-44 25-32 14-26z"/><path fill="#cfc3b4" d="M40.4-47.8L43.4-44.4Q45.4-40 41.6-38.2 38.6-37.6 36-39.8 37-45 40.4-47.8z"/>${detail && html`<circle cx="32.6" cy="-51.4" r="1.5" fill="#4a3f34"/><path fill="none" stroke="#4a3f34" stroke-width="1.1" stroke-linecap="round" d="M43-41.4Q40.4-40.6 38.6-42.2"/>`}`;

/**
 * Comes after the barrel and the head and before the rider, whose own (0, 0) is moved to (-2,
 * -46), in the middle of the load. The two ropes are left out from afar.
 */
const donkeyLoad = (detail: boolean): Html =>
  html`<path fill="#c9a227" stroke="#94781a" stroke-width="1.2" stroke-linejoin="round" d="M-17-51Q-2-58 13-51 15.4-44 13-37.4-2-32.6-17-37.4-19.4-44-17-51z"/>${detail && html`<path fill="none" stroke="#94781a" stroke-width="1.3" d="M-9-53.4Q-11-44-9-35.6M5-53.4Q7-44 5-35.6"/>`}`;

/** With somebody on its load, if anybody rides. At a gallop its legs reach out, by so many degrees, or gather under it. */
const laDonkey = (rider?: (detail: boolean) => Html, reach = 0): Drawn =>
  figure(
    ({ detail, part }) =>
      html`<ellipse cy="-2" rx="30" ry="3" opacity=".16"/>${part('qA', donkeyLeg(15, COAT_FAR, -reach), donkeyLeg(-21, COAT_FAR, reach))}${part('qB', donkeyLeg(7.5, COAT, -reach / 2), donkeyLeg(-13, COAT, reach / 2))}${part(
        'bob',
        part('tl', TAIL),
        BARREL,
        part('hd', donkeyHead(detail)),
        donkeyLoad(detail),
        rider?.(detail),
      )}`,
  );

/** A child sits sideways on the load and lets its legs hang. */
const rider = (detail: boolean, team?: string): Html =>
  html`<g transform="translate(-2 -46) scale(.62)">${sittingChild(detail, team)}</g>`;

interface Racer {
  /**
   * Colour handed on to the child that rides.
   */
  team: string;
  /**
   * Degrees. With 30 the far front leg swings 30 forward and the far hind leg 30 back, and the
   * near pair 15 each, so the donkey is stretched out. With -20 the front legs go back and the
   * hind legs forward, and they gather under the belly.
   */
  reach: number;
  /** Seconds of a step. */
  gait: number;
  /** How far it has come out of the file. */
  off: string;
}

/** In a race every donkey has a gallop of its own and a rider in another colour, and keeps its own distance. */
const racer = ({ team, reach, gait, off }: Racer): Drawn['still'] => {
  // The detail flag also decides on movement here: near by the moving picture is used, from afar
  // the still one. That needs a donkey made by figure, as a Drawn may lack moving. The --gait on
  // the racer's own group overrides the one that actorArtAnim sets on the whole figure, because
  // custom properties are inherited from the nearest ancestor.
  const { still, moving } = laDonkey(detail => rider(detail, team), reach);
  return detail =>
    html`<g transform="translate(${off})" style="--gait:${gait}s">${detail ? moving!() : still(false)}</g>`;
};

/**
 * The four gaits differ, so the steps drift apart. The offsets also go further down the picture
 * from one to the next (0, 4, 8, 26), so in this order whoever is lower is painted over those
 * behind.
 */
export const RACERS = [
  { team: '#c1272d', reach: 30, gait: 0.42, off: '-38 0' },
  { team: '#f9c200', reach: -20, gait: 0.36, off: '4 4' },
  { team: '#2b5da0', reach: 22, gait: 0.46, off: '14 8' },
  { team: '#2ead4b', reach: -26, gait: 0.39, off: '50 26' },
].map(racer);

// ---- a cat ----

const [FUR, FUR_FAR, FUR_EDGE] = ['#b9a48c', '#a8937b', '#8d7a63'];

/**
 * Stands on y 0 and reaches up 8, so that its top ends inside the body.
 */
const catLeg = (x: number, colour: string): Html =>
  html`<rect x="${x}" y="-8" width="3.4" height="8" rx="1.6" fill="${colour}"/>`;

/**
 * At rest three short strokes stand for the legs. When it walks, the real legs are drawn and the
 * rest of the cat is lifted by 2, so that more of them shows under the belly. The eyes are lines
 * of no length (h0), which are visible only through their round caps; without stroke-linecap they
 * would vanish.
 */
const cat = figure(
  ({ detail, moving, part }) =>
    html`${part(
      'bob',
      moving
        ? [
            part('qA', catLeg(11.6, FUR_FAR), catLeg(-7.4, FUR_FAR)),
            part('qB', catLeg(5.6, FUR), catLeg(-13.4, FUR)),
          ]
        : html`<path stroke="${FUR_EDGE}" stroke-width="2.6" stroke-linecap="round" d="M-15-5v4M8-5v4M13.4-5v4"/>`,
      html`<g transform="translate(0 ${moving ? -2 : 0})">${part('tl up', html`<path fill="none" stroke="${FUR_EDGE}" stroke-width="4.5" stroke-linecap="round" d="M-17-11Q-27-14-25.6-23-24.6-29-20-32"/>`)}<path fill="${FUR}" stroke="${FUR_EDGE}" stroke-width="1.2" d="M-20-8.6C-20-14.6-12-16-4-14.4 4-13 9-17.6 15-16 20-13 19-6 15-3.4 8-4.8 0-4.6-8-4.8-14-3-19.4-3.4-20-8.6z"/><path fill="${FUR}" stroke="${FUR_EDGE}" stroke-width="1.2" stroke-linejoin="round" d="M11.6-22L12.4-33 18-27Q20-27.4 22-26.8L27-32.6 26.8-21.4Q27.6-18.6 26.4-15.6 23.4-11 19-11T11.8-15.6Q10.8-18.6 11.6-22z"/>${detail && html`<path fill="none" stroke="#2b7a2b" stroke-width="2.6" stroke-linecap="round" d="M16.4-20.4h0M23.2-20.4h0"/><path fill="#7a5a4a" d="M18.4-17.6h3l-1.5 1.8z"/><path stroke="${FUR_EDGE}" stroke-width=".7" stroke-linecap="round" d="M23-16.4l7-1.6M23-15.6l7 .4M22.6-14.8l6 2.2"/>`}</g>`,
    )}`,
);

// ---- a gull ----

const wing = (side: 1 | -1): Html =>
  html`<path fill="#f2f4f6" stroke="#c3ccd4" stroke-width="1.2" stroke-linejoin="round" d="M0-1Q${13 * side}-15 ${30 * side}-2 ${15 * side}-4.4 0 2z"/><path stroke="#5c666e" stroke-width="2" stroke-linecap="round" d="M${25.4 * side}-4.6L${30 * side}-2"/>`;

/**
 * Both wings come from one path whose x values are multiplied by side, so the tips lie at 30 and
 * -30. The body is drawn after them and covers the place where they meet. It flies, so it is
 * centred near (0, 0) and does not stand on it.
 */
const gull = figure(
  ({ detail, part }) =>
    html`${part(
      'bob',
      part('wA', wing(-1)),
      part('wB', wing(1)),
      html`<path fill="#5c666e" d="M-14-1Q-6-7 2-7 9-6.4 10-2 8 3 0 3-6 3-14-1z"/><circle cx="9" cy="-6" r="4.6" fill="#fff" stroke="#c3ccd4"/><path fill="#e0a020" d="M12.6-8Q17-7.6 19.6-4.6 16-4.4 12.8-4.4z"/>`,
      detail && html`<circle cx="10.4" cy="-7" r=".9" fill="#1a1508"/>`,
    )}`,
);

// ---- a fish ----

const SPOTS = html`<path stroke="#fdfbf2" stroke-width="4.2" stroke-linecap="round" opacity=".85" d="M-26-3h0M-15 4h0M-4-5h0M7 5h0M-20 0h0M0 0h0"/>`;

/**
 * The tail fin is a part of its own inside the body's, so it can beat while the whole fish moves.
 * Its root at x -32 lies under the body, which begins at -34. The gill line is drawn only on the
 * still picture, while spots and eye stay on both.
 */
const fish = figure(
  ({ detail, moving, part }) =>
    html`${part(
      'bob',
      part(
        'tf',
        html`<path fill="#a89040" stroke="#7d6a25" stroke-width="1.4" stroke-linejoin="round" d="M-32 0Q-40-6-48-13-44 0-48 13-40 6-32 0z"/>`,
      ),
      html`<path fill="#a89040" d="M4-15Q-6-25-17-20-12-14-9-12zM4 15Q-6 25-17 20-12 14-9 12z"/><path fill="#c9b45e" stroke="#9a8534" stroke-width="1.6" stroke-linejoin="round" d="M-34 0Q-16-17 6-17 24-16 34 0 24 16 6 17-16 17-34 0z"/>`,
      detail &&
        html`${SPOTS}${!moving && html`<path fill="none" stroke="#9a8534" stroke-width="1.4" stroke-linecap="round" d="M14-9Q9 0 14 9"/>`}<circle cx="22" cy="-4" r="4.6" fill="#fdfbf2" stroke="#7d6a25"/><circle cx="23" cy="-4" r="2.4" fill="#1a1508"/>`,
    )}`,
);

// ---- a turtle, seen from above ----

/** The long one in front and the short one behind, on one side. */
const flippers = (side: 1 | -1): Html[] =>
  [
    `M26 ${18 * side}Q24 ${42 * side} 0 ${52 * side}-4 ${42 * side} 8 ${24 * side}z`,
    `M-18 ${20 * side}Q-24 ${38 * side}-45 ${38 * side}-42 ${24 * side}-30 ${13 * side}z`,
  ].map(
    path =>
      html`<path fill="#6b8f63" stroke="#33532f" stroke-width="1.4" stroke-linejoin="round" d="${path}"/>`,
  );

/**
 * The long and the short flipper of one side share a part name, fl1 for the upper side of the
 * picture and fl2 for the lower, so a style for one name reaches both. The shell comes afterwards
 * and covers all four roots. The two extra lines on the shell are left out when it moves.
 */
const turtle = figure(
  ({ detail, moving, part }) =>
    html`${flippers(-1).map(one => part('fl1', one))}${flippers(1).map(one => part('fl2', one))}<path fill="#6b8f63" stroke="#33532f" stroke-width="1.4" d="M34-9Q54-11 54 0T34 9z"/><ellipse rx="40" ry="27" fill="#4f7a4a" stroke="#33532f" stroke-width="1.8"/><path fill="none" stroke="#3d6338" stroke-width="1.6" d="M-36-10Q0-17 36-10M-36 10Q0 17 36 10M-12-25Q-16 0-12 25M12-25Q16 0 12 25"/>${detail && html`${!moving && html`<path fill="none" stroke="#5c8355" stroke-width="1.6" stroke-linecap="round" d="M-8-7Q0-10 8-7M-8 7Q0 10 8 7"/>`}<circle cx="46" cy="-4.4" r="2.1" fill="#16210f"/>`}`,
);

// ---- a crab, seen from above ----

const limb = (path: string, width: number): Html =>
  html`<g fill="none" stroke-linecap="round" stroke-linejoin="round"><path stroke="#b8a074" stroke-width="${width + 2}" d="${path}"/><path stroke="#dbc9a2" stroke-width="${width}" d="${path}"/></g>`;

/**
 * The arm goes through limb, which draws the path twice: 7 wide in the dark colour, then 5 wide in
 * the light one, which leaves an edge of 1 on either side. The pincer is drawn last, over the end
 * of the arm. As with the wings, side mirrors every x.
 */
const claw = (side: 1 | -1): Html =>
  html`${limb(`M${20 * side}-10Q${38 * side}-8 ${42 * side}-18`, 5)}<path fill="#e8d9b8" stroke="#b8a074" stroke-width="1.6" stroke-linejoin="round" d="M${44 * side}-14Q${52 * side}-24 ${44 * side}-34L${41 * side}-25 ${34 * side}-31Q${32 * side}-20 ${44 * side}-14z"/>`;

/**
 * Made without figure and so without moving: actorArtAnim then falls back on the still picture
 * with detail.
 */
const crab: Drawn = {
  // All four legs are one path, so one call of limb gives them their edge. Legs and claws begin
  // inside the body's outline, and the body covers their ends.
  still: detail =>
    html`${limb('M-22 4L-36 6-42 16M-18 10L-28 17-30 27M22 4L36 6 42 16M18 10L28 17 30 27', 4)}${claw(-1)}${claw(1)}<path fill="#e8d9b8" stroke="#b8a074" stroke-width="1.8" d="M0-18C16-18 26-10 26-1S14 18 0 18-26 8-26-1-16-18 0-18z"/>${detail && html`<ellipse cx="-8" cy="-16" rx="2.4" ry="5" fill="#3a2e1a"/><ellipse cx="8" cy="-16" rx="2.4" ry="5" fill="#3a2e1a"/>`}`,
};

/**
 * With satisfies each entry is checked to be a Drawn while the exact keys stay known to the
 * compiler. A donkey without reach gets swings of 0 or -0; donkeyLeg compares with !== 0, which
 * holds for neither, so its legs carry no transform.
 */
export const ANIMALS = {
  donkey: laDonkey(),
  donkeyride: laDonkey(rider),
  cat,
  gull,
  fish,
  turtle,
  crab,
} satisfies Record<string, Drawn>;
