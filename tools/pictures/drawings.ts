/** The town's pictures as vector markup, each in a 512 × 512 box. */

const NAVY = '#173a63';
const BRASS = '#b8862b';

/** A lateen sail: the yard runs from the bow up to the peak, the edge behind it is full of wind. */
const SAIL = 'M92 338 358 64c52 74 74 166 62 274z';
const HULL = 'M52 360c124 28 280 24 408-24-12 48-38 80-76 100H170c-56-12-94-36-118-76z';

const drawing = (...parts: string[]): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="512" height="512" viewBox="0 0 512 512">${parts.join('')}</svg>`;

/** The eight-petalled rosette of the town's carved doors. */
function rosette(x: number, y: number, colour: string): string {
  const petals = [0, 45, 90, 135, 180, 225, 270, 315].map(
    angle => `<path transform="rotate(${angle})" d="M0-26q-31-30 0-61 31 31 0 61"/>`,
  );
  return `<g transform="translate(${x} ${y})" fill="${colour}">${petals.join('')}<circle r="16"/></g>`;
}

const yard = (colour: string): string =>
  `<path d="M68 362 374 48" stroke="${colour}" stroke-width="15" stroke-linecap="round"/>`;

/** White sail with the brass rosette over a brass hull. */
const emblem = [
  `<path fill="#fff" d="${SAIL}"/>`,
  yard(BRASS),
  rosette(306, 246, BRASS),
  `<path fill="${BRASS}" d="${HULL}"/>`,
].join('');

const scaled = (size: number, part: string): string =>
  `<g transform="translate(256 256) scale(${size}) translate(-250 -248)">${part}</g>`;

export const logo = drawing(`<circle cx="256" cy="256" r="256" fill="${NAVY}"/>`, scaled(0.9, emblem));

/** The home screen cuts its own corners, so the icon fills its square; a mask may take a fifth of the width. */
export const icon = drawing(`<path fill="${NAVY}" d="M0 0h512v512H0z"/>`, scaled(0.92, emblem));
export const maskableIcon = drawing(`<path fill="${NAVY}" d="M0 0h512v512H0z"/>`, scaled(0.7, emblem));

/** Waves across the picture, from the given height down. */
const sea = (top: number, colour: string): string =>
  `<path fill="${colour}" d="M-64 ${top}q32-22 64-22t64 22 64 22 64-22 64-22 64 22 64 22 64-22 64-22 64 22V600H-64z"/>`;

const onDisc = (...parts: string[]): string =>
  `<clipPath id="disc"><circle cx="256" cy="256" r="256"/></clipPath><g clip-path="url(#disc)">${parts.join('')}</g>`;

/** A white sail before the evening sky. */
export const sky = drawing(
  '<linearGradient id="air" x2="0" y2="1"><stop stop-color="#173a63"/><stop offset=".42" stop-color="#3f7fb4"/><stop offset=".66" stop-color="#f0c9a4"/><stop offset=".8" stop-color="#f2a541"/></linearGradient>',
  onDisc(
    '<path fill="url(#air)" d="M0 0h512v512H0z"/><circle cx="128" cy="372" r="62" fill="#fff0c2"/>',
    sea(388, '#2a5f97'),
    scaled(0.82, `<path fill="#fff" d="${SAIL}"/>${yard('#5f3517')}<path fill="#5f3517" d="${HULL}"/>`),
    sea(424, NAVY),
  ),
);

const CLOTHS = ['#093', '#fdc800', '#900', '#2589c7', '#21487f', '#fdc800'];

/** The same boat under a sail sewn of cloths in the town's colours. */
export const colours = drawing(
  `<clipPath id="sail"><path d="${SAIL}"/></clipPath>`,
  onDisc(
    scaled(
      0.92,
      [
        `<g clip-path="url(#sail)">${CLOTHS.map((colour, i) => `<path fill="${colour}" d="M${90 + i * 56} 0h57v400h-57z"/>`).join('')}</g>`,
        yard('#955827'),
        rosette(306, 246, '#fff'),
        `<path fill="#955827" d="${HULL}"/>`,
      ].join(''),
    ),
    sea(424, '#2589c7'),
    sea(462, '#21487f'),
  ),
);
