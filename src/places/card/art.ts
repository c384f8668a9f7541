import './art.css';
import { type Html, html } from '../../shell/markup';
import { EMO } from '../catalogue/tables';

/** The picture of a thing without a photo: always the same for the same seed. */

const SKY: Record<string, [string, string, string]> = {
  experience: ['#f08a4b', '#c1272d', '#173a63'],
  event: ['#b36bd6', '#6a3fa0', '#173a63'],
  stay: ['#6fb3e8', '#2b5da0', '#173a63'],
  food: ['#ffd25e', '#f08a4b', '#9e5a26'],
  history: ['#5fae95', '#2e6b5a', '#173a63'],
  transport: ['#7cc6f0', '#2e79c2', '#173a63'],
  realestate: ['#e6b17e', '#9e5a26', '#5d4037'],
  service: ['#6fd0bd', '#16a085', '#173a63'],
  shop: ['#ffd25e', '#d38b2c', '#7a4b12'],
};

/** Kinds of public places that look like a category of listings. */
const LIKE: Record<string, string> = {
  sight: 'history',
  mosque: 'history',
  view: 'food',
  market: 'food',
  beach: 'transport',
};

/** The sum of a text's character codes: spreads seeds over a few shapes. */
const seedSum = (seed: string): number =>
  [...(seed || 'x')].reduce((sum, letter) => sum + letter.charCodeAt(0), 0);

const wave = (y: number, bend: number, opacity: number): Html =>
  html`<path fill="#fff" fill-opacity="${opacity}" d="M0 ${y}Q75 ${y - bend} 150 ${y}T300 ${y}V60H0Z"/>`;

export function xArt(cat: string, seed: string, emoji?: string): Html {
  const [from, through, to] = SKY[cat] ?? SKY[LIKE[cat] ?? 'service']!;
  const sum = seedSum(seed);
  const sky = `background:linear-gradient(${120 + (sum % 80)}deg,${from},${through} 55%,${to})`;
  return html`<div class="x-art no-ki" data-of="${seed}" style="${sky}"><svg viewBox="0 0 300 60" preserveAspectRatio="none" aria-hidden="true">${wave(
    30 + (sum % 12),
    22,
    0.16,
  )}${wave(42 + (sum % 8), 16, 0.12)}</svg><span>${emoji || EMO[cat] || '📍'}</span></div>`;
}
