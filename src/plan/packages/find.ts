import { BEGINS, likeness } from '../../places/search/sentence/letters';
import './packages.css';
import { kq } from '../../shell/icons/icons';
import { type Html, html, nothing } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { sampleMark } from '../../shell/parts/parts';
import { money } from '../../shell/text/money';
import { K25 } from './state';
import { k25From } from './total';
import type { Package } from './types';

/** Ready-made plans: finding one, and their rows on other screens. */

const SAY_NOTHING = ['the', 'and', 'for', 'with'];

const wordsOf = (text: string): string[] => text.toLowerCase().split(/[^\p{L}\p{N}]+/u);

/** The words of a text that say what is looked for. */
export const asksFor = (text: string): string[] =>
  wordsOf(text).filter(word => word.length > 2 && !SAY_NOTHING.includes(word));

/** The packages of a category, or of all, that answer every word; those that are asked for most come first. */
export function k25Find(query: string, category?: string): Package[] {
  const asked = asksFor(query);
  const fits = ({ title, words = '' }: Package): boolean => {
    const own = wordsOf(`${title} ${words}`);
    return asked.every(word => own.some(one => likeness(word, one) >= BEGINS));
  };
  return K25.pk
    .filter(one => (!category || one.cat === category) && fits(one))
    .sort((a, b) => (b.uses ?? 0) - (a.uses ?? 0));
}

export const iconOf = ({ icon = '' }: Pick<Package, 'icon'>): Html => kq(icon, kq('rosette', nothing));

const fromPrice = (one: Package): Html => {
  const price = k25From(one);
  return price
    ? html`<span class="pg-p"><small>from</small><b>${money(price)}</b>${one.unit === 'person' && html`<small>per person</small>`}</span>`
    : html`<span class="pg-p"><small>see menu</small></span>`;
};

const row = (one: Package): Html =>
  html`<button class="x-row" ${tap('k25Open', one.slug)}><span class="x-row-i">${iconOf(one)}</span><span class="x-row-t"><b>${one.title}${sampleMark(one.sample)}</b><small>${one.line}</small></span>${fromPrice(one)}</button>`;

export const packageRows = (packages: readonly Package[]): Html[] => packages.map(row);

/** A card of packages; without any it gives nothing. */
export const k25Row = (packages: readonly Package[]): Html =>
  packages.length ? html`<div class="x-card">${packageRows(packages)}</div>` : nothing;
