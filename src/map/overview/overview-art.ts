import { type Html, html } from '../../shell/markup';

/** The small drawings of the overview, in screen pixels around 0, 0. What travels along its way points to the right. */

const SUNSET = html`<circle cy="-9" r="16" fill="#ffdf9e" opacity=".25"/><circle cx="-3" cy="-8" r="9.5" fill="#ffb347" opacity=".9"/>`;

/** A dhow under sail, its bow to the right; in the evening the low sun stands behind it. */
export const v8DhowArt = (sunset: boolean): Html =>
  html`${sunset && SUNSET}<path fill="none" stroke="#fff" stroke-width="1.1" stroke-linecap="round" opacity=".75" d="M-11 4.6C-15 4-17 5.6-21 5M-10 6.8C-13 6.4-14 7.6-17 7.2"/><path fill="#173a63" opacity=".22" d="M-11 5.4C-5 8.4 6 8.4 12 4.4L9 7.6C3 9.8-6 9.6-11 5.4z"/><path stroke="#4a2e16" stroke-width="1" stroke-linecap="round" d="M1 3.4-1-15"/><path fill="#fff8e7" d="M-8.6-3.2C-5.6-11-.6-17.2 6.8-21.4 9.6-13 9-4.4 5.4 1.4 1.4-2.2-3.4-3.4-8.6-3.2z"/><path fill="#e6cf9d" d="M6.8-21.4C9.6-13 9-4.4 5.4 1.4 3.8 0 2.2-1 .6-1.7 5.4-7.4 7-14 6.8-21.4z"/><path fill="none" stroke="#6b4423" stroke-width="1.1" stroke-linecap="round" d="M-9.4-2.6C-6-11-1-17.6 7.4-22.2"/><path fill="#6b3f1f" d="M-11.6 1.4C-5 3.4 5 3.2 13 0 11.6 3.6 9.4 6 6.4 6.8H-7.4C-9.6 6-11 4-11.6 1.4z"/><path fill="none" stroke="#f0c86a" stroke-width="1" d="M-11.2 2.2C-5 4.2 5 4 12.4.9"/>`;

/** A speedboat seen from above. */
export const v8BoatArt = (): Html =>
  html`<path fill="none" stroke="#fff" stroke-width="1.2" stroke-linecap="round" opacity=".8" d="M-8-1.6C-12-2.4-15-3.8-19-4.6M-8 1.6C-12 2.4-15 3.8-19 4.6"/><path fill="#fff" opacity=".35" d="M-8-1.4-14 0-8 1.4z"/><path fill="#fff" stroke="#173a63" stroke-width=".9" stroke-linejoin="round" d="M-8-3C-2-3.9 4-3 8.6 0 4 3-2 3.9-8 3z"/><path fill="#2b7fc4" d="M-3.6-1.9H.6C2-1.5 3-.8 3.4 0 3 .8 2 1.5.6 1.9H-3.6z"/><path fill="#c1272d" d="M-8.8-1.3h1.8v2.6h-1.8z"/>`;

/** An aeroplane seen from above, 22 pixels long. */
export const v8Plane = (): Html =>
  html`<ellipse cx="-1.6" cy="4" rx="10.2" ry="2.4" opacity=".14"/><path fill="#fff" stroke="#173a63" stroke-width="1.1" stroke-linejoin="round" d="M11 0C10.4-1.3 8.6-1.7 6.6-1.7H2.6L-3-9.4H-5.2L-2.6-1.6-7.4-1.3-9.4-4H-11.2L-10.2 0-11.2 4H-9.4L-7.4 1.3-2.6 1.6-5.2 9.4H-3L2.6 1.7H6.6C8.6 1.7 10.4 1.3 11 0z"/><path fill="#2b7fc4" d="M8.9-.9C9.6-.7 10-.4 10.2 0 10 .4 9.6.7 8.9.9z"/><path stroke="#e9b21a" stroke-width=".9" d="M-10.4-2.2-9.9 0-10.4 2.2"/>`;

/** The mark of a hospital; a finger beside it means it too. */
export const hospitalArt = (): Html =>
  html`<circle r="22" fill="transparent"/><circle r="9.5" fill="#fff" stroke="#c0392b" stroke-width="2"/><path fill="#c0392b" d="M-1.7-5.4H1.7V-1.7H5.4V1.7H1.7V5.4H-1.7V1.7H-5.4V-1.7H-1.7z"/>`;

const COLOURS = ['#c1272d', '#2b5da0', '#2ead4b', '#f9c200'];
const SKIN = '#7a4a28';

/** Somebody on a yoga mat, who leans to the side and back. */
export function v8Yogi(place: number): Html {
  const colour = COLOURS[place % COLOURS.length]!;
  return html`<g transform="translate(${(place - 1) * 13} 0) scale(.9)"><rect x="-8" width="16" height="3" rx="1.5" fill="${colour}" opacity=".7"/><g class="ov-lean" style="animation-delay:${-0.6 * place}s"><path fill="none" stroke="${SKIN}" stroke-width="2" stroke-linecap="round" d="M-3.6 1 0-4.6 3.6 1M0-9.4-4.8-14.8M0-9.4 4.8-14.8"/><path stroke="${colour}" stroke-width="4" stroke-linecap="round" d="M0-5.2V-9"/><circle cy="-13.2" r="2.4" fill="${SKIN}"/></g></g>`;
}

/** A few people who stand together. */
export const crowdArt = (): Html =>
  html`${COLOURS.map(
    (colour, i) =>
      html`<g transform="translate(${(i - 1.5) * 9} 0)"><rect x="-3.5" y="-9" width="7" height="9" rx="2" fill="${colour}"/><circle cy="-12" r="3.2" fill="${SKIN}"/></g>`,
  )}`;

/** A house on the water, its deck at 0; 30 pixels wide at size 1. It rocks a little. */
export const v9Raft = (size = 1): Html =>
  html`<g transform="scale(${size / 2})"><ellipse cy="8" rx="34" ry="7" fill="#173a63" opacity=".25"/><g class="ov-rock"><path fill="#fffaf0" stroke="#c9b48a" d="M-22-18H22V0H-22z"/><path fill="#ffd45e" stroke="#6b4423" d="M-15-13h8v8h-8zM7-13h8v8H7z"/><path fill="#6b4423" d="M-3.5-13h7V0h-7z"/><path fill="#c1272d" stroke="#8f1d22" stroke-linejoin="round" d="M-28-17 0-32 28-17z"/><path fill="#9e6a3a" stroke="#6b4423" d="M-30 0H30V6Q0 12-30 6z"/><path stroke="#6b4423" opacity=".6" d="M-30 3H30"/></g></g>`;
