import type { Word } from '../../words';
import type { Tier } from '../types';

/** Listing categories in display order. */
export const CATS: [key: string, emoji: string, label: Word][] = [
  ['all', '✨', 'All'],
  ['experience', '⛵', 'Experiences'],
  ['stay', '🏠', 'Stays'],
  ['food', '🍛', 'Food'],
  ['transport', '🚤', 'Transport'],
  ['event', '🎉', 'Events'],
  ['realestate', '🏝️', 'Property'],
  ['history', '🏛️', 'Heritage'],
  ['service', '🛠️', 'Services'],
  ['info', 'ℹ️', 'Info'],
  ['shop', '🛍', 'Shop Zandrel'],
];

export const EMO: Record<string, string> = Object.fromEntries(
  CATS.slice(1).map(([key, emoji]) => [key, emoji]),
);

/** Category colours; a category that is not here is none of the app's. */
export const COLORS: Record<string, string> = {
  experience: '#c1272d',
  stay: '#2b5da0',
  food: '#f9c200',
  transport: '#2e79c2',
  event: '#8e44ad',
  realestate: '#9e5a26',
  history: '#5d4037',
  service: '#16a085',
  info: '#7f8c8d',
  shop: '#d35400',
  classified: '#d35400',
  social: '#e91e63',
};

/** The app's category for one of the server's. */
export const CAT_OK = (cat: string): string => (Object.hasOwn(COLORS, cat) ? cat : 'service');

/** The tier that a price in shillings gives. */
export const budgetTierJS = (price: number): Tier =>
  price >= 20000 ? 'Signature' : price >= 8000 ? 'Premium' : price >= 3000 ? 'Standard' : 'Essential';

/** Industries of the printed map. */
export const SM_COLORS: Record<string, string> = {
  Accommodation: '#2b5da0',
  'Food & Drink': '#f9c200',
  Shop: '#c1272d',
  Wellness: '#16a085',
  Landmark: '#9e5a26',
  Civic: '#8e44ad',
  Community: '#2ead4b',
  Service: '#e67e22',
};

export const SM_EMO: Record<string, string> = {
  Accommodation: '🏠',
  'Food & Drink': '🍛',
  Shop: '🛍️',
  Wellness: '🧘',
  Landmark: '🕌',
  Civic: '🏫',
  Community: '🤝',
  Service: '🔧',
};

/** Industries of the business directory. */
export const ST_COLORS: Record<string, string> = {
  Accommodation: '#2b5da0',
  Hospitality: '#2b5da0',
  'Food & Drink': '#f9c200',
  Wellness: '#16a085',
  Transport: '#2e79c2',
  Info: '#7f8c8d',
  Education: '#8e44ad',
  Other: '#9e5a26',
};
