/*
 * Fills a sample town with price deals, bundles and the terms of its businesses. The tables name
 * listings by title, and these are turned into ids when the town is filled, so the listings have
 * to be there first. Dates count from the day of filling. The result replaces whatever offers the
 * town had.
 */
import type { Deal } from '../../../src/market/offers/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { KeptBundle } from '../../market/offers/deals';
import { nextId, type Town } from '../../store/town';

/** What the businesses of the sample town offer beside their listings. */

const BUNDLES: [title: string, line: string, pct: number, ...things: string[]][] = [
  [
    'Sunset, dinner and the boat home',
    'The sail at six, a cook in your kitchen at eight, and a boat to bring you back.',
    10,
    'Sunset dhow sail from Shela',
    'Dinner cooked in your kitchen',
    'Shared boat, town to Shela',
  ],
  [
    'A first day in the old town',
    'Doors at dawn, lunch that you cooked yourself, henna until the light goes.',
    15,
    'Dawn photo walk',
    'Cook with the neighbours',
    'Henna and stories',
  ],
  [
    'One night with the tide',
    'A banda under the palms, a canoe among the mangroves and the reef in the morning.',
    12,
    'Beach banda under the palms',
    'Mangrove canoe at high tide',
    'Snorkelling at Manda Toto',
  ],
];

/** Places that would stay empty today and tomorrow. */
const LEFT: [title: string, pct: number, label: string][] = [
  ['Dawn photo walk', -20, 'Places left at dawn'],
  ['Kayaks in the mangroves', -25, 'Two kayaks are free'],
  ['Clove oil massage', -15, 'Hands are free'],
  ['Swahili in one morning', -30, 'A chair is free'],
];

/**
 * Keyed by business slug. `makeOffers` hands over this object itself and no copy, as it does with
 * `REPLIES`, so all towns filled by one process share it.
 */
const RULES: Record<string, string> = {
  'salim-and-brothers': 'free24',
  'nyota-sails': 'free24',
  'velora-sands': 'half7',
  'kiwayu-ridge': 'half7',
  'dark-blue-charters': 'none',
};

const REPLIES: Record<string, number> = {
  'salim-and-brothers': 8,
  'nyota-sails': 25,
  'fort-lane-house': 40,
  'alley-walkers': 15,
  'velora-sands': 90,
  'long-tide-villas': 300,
  'upepo-guest-house': 20,
  'makaa-grill': 12,
};

export function makeOffers(town: Town): void {
  // In a hostile town the first one has lost its name.
  const listing = (title: string) => town.items.find(item => item.title === title) ?? town.items[0]!;
  const walk = listing('Dawn photo walk');
  // Deals carry a negative `pct`, bundles a positive one, so a row cannot move from one table to
  // the other unchanged. The last-minute deals have empty dates and point to one item. The season
  // deal points to a whole business, the one behind the photo walk, and runs from 5 to 40 days
  // ahead.
  const deals: Deal[] = [
    ...LEFT.map(
      ([title, pct, label]): Deal => ({
        id: nextId(town),
        item_id: listing(title).id,
        kind: 'lastminute',
        pct,
        label,
        starts: '',
        ends: '',
      }),
    ),
    {
      id: nextId(town),
      provider_id: walk.business,
      kind: 'season',
      pct: -10,
      label: 'Quiet lanes',
      starts: townDay(5),
      ends: townDay(40),
    },
  ];
  // Keeps the order of the titles. 'A first day in the old town' becomes three ids: walk, cooking,
  // henna.
  const bundles = BUNDLES.map(
    ([title, line, pct, ...things]): KeptBundle => ({
      id: nextId(town),
      title,
      line,
      pct,
      items: things.map(name => listing(name).id),
    }),
  );
  town.offers = {
    deals,
    bundles,
    rules: RULES,
    replies: REPLIES,
    tiers: { 'velora-sands': 'premium', 'alley-walkers': 'featured' },
  };
}
