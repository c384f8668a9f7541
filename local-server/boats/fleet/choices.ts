import type { ReadyActivity } from '../../../src/boats/fleet/types';
import type { BoatClass } from '../../../src/town/boats/fares';

/** What the owners of boats choose from. */

/** Kinds of boats, and the fare that each takes for a ride. */
export const BOAT_KINDS: Record<string, BoatClass> = {
  'Sailing dhow': 'sail',
  Mashua: 'sail',
  Speedboat: 'speed',
  'Motor boat': 'slow',
  'Fishing boat': 'slow',
  'Ferry boat': 'big',
};

/** What somebody does on board. */
export const BOAT_ROLES: Record<string, string> = {
  captain: 'Captain',
  crew: 'Crew',
  sail: 'Sail hand',
  cook: 'Cook',
  guide: 'Snorkel guide',
  fishing: 'Fishing mate',
};

/** Its fine kind, and what is usual for it. */
type Row = [
  kind: string,
  label: string,
  minutes: number,
  start: string,
  price: number,
  more: Partial<ReadyActivity>,
];

/** By their keys; those that hire out the whole boat are charters and transfers. */
const ACTIVITIES: Record<string, Row> = {
  sunset: ['sunset', 'Sunset sail', 120, '16:30', 2500, { includes: 'Soft drinks and fruit', min: 2 }],
  sunset_dinner: [
    ...(['sunset', 'Sunset and dinner', 180, '16:30', 4500] as const),
    { includes: 'Dinner on board, soft drinks', food: true, min: 4 },
  ],
  moonlight: [
    'sunset',
    'Full-moon sail',
    120,
    '19:00',
    2800,
    { includes: 'Ginger tea and cushions', min: 4 },
  ],
  snorkel: ['snorkel', 'Snorkelling', 240, '09:00', 3000, { includes: 'Masks, fins and water', min: 2 }],
  lunch: [
    ...(['dhow_day', 'Lunch with fishing', 360, '09:00', 5500] as const),
    { includes: 'Hand lines, grilled fish, coconut rice', food: true, min: 4 },
  ],
  fishing: ['fishing', 'Fishing trip', 240, '06:00', 4000, { includes: 'Lines, bait and water', min: 2 }],
  island: [
    ...(['island', 'Island hopping', 480, '08:30', 6000] as const),
    { includes: 'Lunch, fruit and water', food: true, min: 4 },
  ],
  dolphins: [
    'dolphins',
    'Dolphin trip',
    180,
    '06:30',
    3500,
    { includes: 'Tea and mahamri', food: true, min: 2 },
  ],
  mangrove: ['mangrove', 'Mangrove creek tour', 150, '08:00, 15:00', 2000, { includes: 'Water', min: 2 }],
  overnight: [
    ...(['overnight', 'Overnight sail', 1080, '15:00', 12_000] as const),
    { includes: 'Dinner, breakfast, mattresses and nets', food: true, min: 4 },
  ],
  day_charter: ['hire', 'Whole boat for a day', 480, '08:00', 25_000, { includes: 'Captain, crew and fuel' }],
  airport_transfer: ['airport', 'Airport boat', 20, '', 2500, { includes: 'Help with the bags' }],
  custom: ['hire', 'Something of your own', 0, '', 0, {}],
};

export const READY_ACTIVITIES: ReadyActivity[] = Object.entries(ACTIVITIES).map(
  ([k, [, label, minutes, start, price, more]]) => ({
    k,
    label,
    minutes,
    start,
    price,
    includes: '',
    food: false,
    min: 1,
    ...more,
  }),
);

/** The kind of listing that an activity is. */
export const kindOfActivity = (key: string): string | undefined =>
  ACTIVITIES[key] && `boats.${ACTIVITIES[key][0]}`;
