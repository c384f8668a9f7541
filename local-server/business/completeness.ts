/*
 * Measures how much of a business page is filled in, and names what is missing in the order of
 * PARTS. Each part brings its own test, which also gets the town because listings are kept outside
 * the business. Nothing is stored: every call works it out anew.
 */
import type { ProviderProfile } from '../../src/business/types';
import type { Business, Town } from '../store/town';

/** What makes the page of a business whole, in the order in which its owner is asked for it. */
const PARTS: [key: string, label: string, has: (business: Business, town: Town) => unknown][] = [
  ['basics', 'Category and area', ({ category, area }) => category && area],
  ['logo', 'Your logo', ({ logo }) => logo],
  ['cover', 'A cover photo', ({ cover }) => cover],
  ['tagline', 'A tagline', ({ tagline }) => tagline],
  ['bio', 'Your story', ({ bio = '' }) => bio.length >= 80],
  ['gallery', 'Three photos or more', ({ gallery = [] }) => gallery.length >= 3],
  ['location', 'Your pin on the map', ({ lat }) => lat != null],
  ['hours', 'Opening hours', ({ hours }) => hours],
  ['contact', 'Phone or WhatsApp', ({ phone, whatsapp }) => phone || whatsapp],
  ['languages', 'Languages you speak', ({ languages = [] }) => languages.length],
  [
    'items',
    'Your first listing',
    ({ id }, { items }) => items.some(({ business, status }) => business === id && status !== 'draft'),
  ],
  ['payout', 'How you get paid', ({ payout }) => payout?.method],
];

/**
 * All twelve parts weigh the same: with five missing, 7 of 12 gives 58.
 */
export function completenessOf(town: Town, business: Business): ProviderProfile['completeness'] {
  // Any truthy answer counts as present, so an empty text or list is missing, and so is a story of
  // 79 characters. A latitude of 0 counts as a pin.
  const missing = PARTS.filter(([, , has]) => !has(business, town)).map(([key, label]) => ({ key, label }));
  return { score: Math.round((100 * (PARTS.length - missing.length)) / PARTS.length), missing };
}
