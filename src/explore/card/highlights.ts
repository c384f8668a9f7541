import './highlights.css';
import type { CatalogueItem, FeedEntry } from '../../places/types';
import { type Html, html, label, nothing } from '../../shell/markup';
import type { Word } from '../../words';

/** What a guest looks for first, by the words of a listing. Their icons stand in highlights.svg in the same order. */
const K27_HL: [words: RegExp, name: Word][] = [
  [/wi-?fi/i, 'Wi-Fi'],
  [/breakfast/i, 'Breakfast'],
  [/seafront|sea view|beach/i, 'By the sea'],
  [/rooftop|baraza|terrace/i, 'Rooftop'],
  [/pool/i, 'Pool'],
  [/\bac\b|air.?con/i, 'Air-con'],
  [/kitchen|cook/i, 'Kitchen'],
  [/garden/i, 'Garden'],
  [/family|kid|child/i, 'Families'],
  [/desk|work/i, 'Desk'],
  [/sunset/i, 'Sunset'],
  [/snorkel|reef/i, 'Snorkelling'],
  [/guide|walk|tour/i, 'Guided'],
  [/lunch|dinner|snack|food|meal/i, 'Food included'],
  [/fish/i, 'Fishing'],
  [/dhow|sail/i, 'By dhow'],
];

/** Of a trip these say something; a dish is food, and somebody else has caught the fish. */
const NOT_OF_DISHES: Word[] = ['Kitchen', 'Food included', 'Fishing'];

const MOST = 4;
/** A single one says too little for a strip. */
const LEAST = 2;

export function k27Highlights(item: Partial<CatalogueItem>, { tags }: Pick<FeedEntry, 'tags'>): Html {
  const { amenities, ftags = [], name, cat, desc } = item;
  // What a stay has stands in its list; its description also tells of what lies around.
  const text = [amenities, ...ftags, ...tags, name, cat !== 'stay' && desc].filter(Boolean).join(';');
  const found: Html[] = [];
  for (const [at, [words, name]] of K27_HL.entries()) {
    if (cat === 'food' && NOT_OF_DISHES.includes(name)) continue;
    if (found.length < MOST && words.test(text)) found.push(html`<i style="--at:${at}">${label(name)}</i>`);
  }
  return found.length < LEAST ? nothing : html`<span class="k27hl">${found}</span>`;
}
