import { type Html, html } from '../../../shell/markup';
import { RACERS } from './animals';
import { BOATS } from './boats';
import { childOut, PEOPLE } from './people';
import type { Drawn } from './pieces';

/** Several figures that belong together. */

/** Who stands in a group, over and over; most are a mix of people. */
const MEMBERS: Record<string, Drawn['still'][]> = {
  schoolkids: [childOut()],
  football: [childOut('#c1272d'), childOut('#f9c200')],
  donkeyrace: RACERS,
  dhow: [BOATS.dhow.still],
};
const { man, woman, child } = PEOPLE;
const MIXED = [man, woman, child, woman, man].map(({ still }) => still);

type Spot = [x: number, y: number];

/** A race runs in a file; everybody else stands around a spot, as seen from a roof. */
const inFile = (place: number, count: number): Spot => [30 * (place - count / 2), -34 * place];

function around(place: number): Spot {
  const [angle, radius] = [2.4 * place, [38, 60, 82][place % 3]!];
  return [radius * Math.cos(angle), 0.5 * radius * Math.sin(angle)];
}

/** A fleet needs room: its boats are so much farther apart, and smaller. */
const FLEET = { x: 1.6, y: 1.1, size: 0.6 };
const CROWD = { x: 1, y: 1, size: 1 };

/** What lies or stands between them. */
const PROPS: Record<string, Html> = {
  football: html`<circle cx="10" cy="-6" r="7" fill="#fff" stroke="#222" stroke-width="1.5"/>`,
  beach: html`<rect x="-70" y="-6" width="56" height="16" rx="3" fill="#c1272d" opacity=".85"/><path stroke="#888" stroke-width="3" stroke-linecap="round" d="M40 0V-90"/><path fill="#f9c200" d="M0-84Q6-99 40-99T80-84z"/><path fill="#e67e22" d="M25-84Q28-97 40-99 52-97 55-84z"/>`,
};

export function groupArt(kind: string, count: number, detail: boolean): Html {
  const members = MEMBERS[kind] ?? MIXED;
  const race = kind === 'donkeyrace';
  const room = kind === 'dhow' ? FLEET : CROWD;
  const placed = Array.from({ length: count }, (_, place) => ({
    at: race ? inFile(place, count) : around(place),
    // They wave to both sides; a race looks where it runs.
    facing: room === CROWD && !race && place % 2 ? -1 : 1,
    art: members[place % members.length]!(detail),
  })).sort((a, b) => a.at[1] - b.at[1]);
  return html`${PROPS[kind]}${placed.map(
    ({ at: [x, y], facing, art }) =>
      html`<g transform="translate(${(room.x * x).toFixed(1)} ${(room.y * y).toFixed(1)}) scale(${room.size * facing} ${room.size})">${art}</g>`,
  )}`;
}
