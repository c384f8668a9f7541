/*
 * Builds a person from a chosen look. avatarArt fills the gaps in the look from PLAIN, picks the
 * outfit and headgear from tables, and stacks neck, body, sleeves and head in that order, so that
 * each covers the edge of the one before. Names that the tables do not know fall back on a T-shirt
 * and on bare hair.
 */
import { type Html, html } from '../../../shell/markup';
import type { AvatarLook } from '../types';
import { arm, DARK, eyes, fall, hood, smile } from './pieces';

/** What somebody wears who has not chosen. */
const PLAIN = { skin: '#8d5524', outfit: 'kanzu', color: '#2b5da0', hat: 'none' } as const;

/**
 * Black that lets the cloth shine through, so one edge suits any colour.
 */
const EDGE = 'rgb(0 0 0 / 13%)';

const cloth = (colour: string, cut: Parameters<typeof fall>[0]): Html =>
  html`<path fill="${colour}" stroke="${EDGE}" stroke-width="1.2" stroke-linejoin="round" d="${fall(cut)}"/>`;

/**
 * The second path shades the right half. Its lower corner at x 12 is half the hem of 24, so the
 * two change together.
 */
const robe = (colour: string): Html =>
  html`${cloth(colour, { hem: 24, top: 18, from: 58 })}<path opacity=".07" d="M0-58H9C9-34 10.9-16 12 0Q8 1 4 .4 3-30 0-58z"/>`;

/**
 * The chosen colour goes to the wrap below y -30; the upper part is always off-white.
 */
const kikoi = (colour: string): Html =>
  html`${cloth(colour, { hem: 20, top: 16, from: 30 })}<path fill="none" stroke="#fff" stroke-width="2" opacity=".53" d="M-8.2-24Q0-22.4 8.2-24M-8.8-16Q0-14.4 8.8-16"/>${cloth('#f4f1e8', { hem: 20, top: 16, from: 60, to: 30 })}`;

/**
 * The trousers reach up to -31 and the shirt down to -30. The shirt is drawn last and hides the
 * seam.
 */
const trousers = (colour: string): Html =>
  html`<path fill="#3b4a5a" d="M-6.6-31h5.4Q-1-14-1.5 0h-7Q-8-16-6.6-31zM6.6-31H1.2Q1-14 1.5 0h7Q8-16 6.6-31z"/><path stroke="${DARK}" stroke-width="3.2" stroke-linecap="round" d="M-7.4-1.2H-3.4M3.4-1.2H7.4"/>${cloth(colour, { hem: 22, top: 18, from: 60, to: 30 })}`;

/** An outfit of its own colour, or the colour that was chosen. */
const OUTFITS: Record<string, { body: (colour: string) => Html; colour?: string }> = {
  kanzu: { body: robe, colour: '#f8f5ec' },
  buibui: { body: robe, colour: '#241f2b' },
  dress: { body: robe },
  kikoi: { body: kikoi },
  tshirt: { body: trousers },
};

/**
 * Neither none nor scarf is listed: none ends in HAIR, and a scarf is drawn by hood.
 */
const HATS: Record<string, (colour: string) => Html> = {
  kofia: () =>
    html`<path fill="#fdfcf6" stroke="#ded7c4" stroke-linejoin="round" d="M-10.2-85Q-11-81-9.8-78.6 0-75 9.8-78.6 11-81 10.2-85 6-88.6 0-88.6T-10.2-85z"/>`,
  cap: colour =>
    html`<path fill="${colour}" d="M-10.5-78C-10.5-84-6-87 0-87S10.5-84 10.5-78z"/><path stroke="${colour}" stroke-width="3" stroke-linecap="round" d="M8-78H18"/>`,
};

const HAIR = html`<path fill="${DARK}" d="M-10-76C-10.6-82-6-85 0-85S10.6-82 10-76Q0-81 -10-76z"/>`;

/** A face is drawn darker than its skin. */
const INK: Record<string, string> = { '#5a3416': '#1a0f07' };

/** The figure of somebody who is live on the map. */
export function avatarArt(look: AvatarLook | undefined, detail: boolean): Html {
  const { skin, outfit, color, hat } = { ...PLAIN, ...look };
  // A kanzu keeps its own #f8f5ec whatever colour was chosen, and the choice then shows only on a
  // cap or scarf. A T-shirt has no colour of its own and takes the chosen one.
  const { body, colour = color } = OUTFITS[outfit] ?? OUTFITS.tshirt!;
  // Under a buibui or a scarf the table of hats is not consulted, so a kofia makes no difference
  // there.
  const hidden = outfit === 'buibui' || hat === 'scarf';
  const sleeve = (side: 1 | -1): Html =>
    arm({ side, from: [9, 56], to: [13.8, 28], sleeve: colour, edge: EDGE, hand: [14.5, 26, 3.1], skin });
  const ink = INK[skin];
  const head = hidden
    ? hood(outfit === 'buibui' ? colour : color, EDGE, skin)
    : html`<circle cy="-72" r="10.5" fill="${skin}"/>${HATS[hat]?.(color) ?? HAIR}`;
  return html`<path fill="${skin}" d="M-3.6-66H3.6V-57Q0-54-3.6-57z"/>${body(colour)}${sleeve(-1)}${sleeve(1)}${head}${detail && [eyes(3.6, 73, 1.1, ink), smile(6, 67.5, ink)]}`;
}
