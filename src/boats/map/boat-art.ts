import { type Html, html } from '../../shell/markup';
import { BOAT_CLS } from '../../town/boats/fares';
import type { LiveBoat } from '../types';

/** A boat in screen pixels around its point: its hull in the colour of its class, and who is on board above it. */

const SAIL = html`<path class="bt-sail" d="M1-19C9-14 12-8 12-3H1Z"/><path class="bt-mast" d="M0-20V-2"/>`;
const CABIN = html`<path class="bt-cabin" d="M-5-7H4L7-2H-5Z"/>`;

export function boatArt({ class: kind, capacity, live }: LiveBoat, own: boolean): Html {
  const { col } = BOAT_CLS[kind] ?? BOAT_CLS.slow;
  return html`<g class="bt-boat"><path class="bt-hull" fill="${col}" d="M-14-2H14L9 6H-9Z"/>${
    kind === 'sail' ? SAIL : CABIN
  }</g><g class="bt-badge ${own && 'own'}" transform="translate(0 ${kind === 'sail' ? -33 : -19})"><rect x="-17" y="-8" width="34" height="15" rx="7.5" stroke="${col}"/><text y="3.4">${live!.passengers}/${capacity}</text></g>`;
}
