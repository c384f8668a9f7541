/*
 * Keeps the sample town's fish market supplied through yesterday, today and tomorrow. The town
 * remembers the last day that was filled, so tending it again on the same day changes nothing. Old
 * catches are dropped before the new ones are landed.
 */
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import { landed } from '../../market/fish/catches';
import type { Happening } from '../../store/happenings';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** The last day whose boats are known. */
    fished?: string;
  }
}

/** What the boats bring on a day. */
const CATCHES: [
  business: string,
  species: string,
  time: string,
  kg: number,
  price: number,
  landing: string,
  photo: string,
][] = [
  [
    'soko-fishermen',
    'Red snapper (Changu)',
    '06:30',
    24,
    650,
    'Zandrel fish market',
    '/img/p/item-fish-board.webp',
  ],
  ['dark-blue-charters', 'Tuna (Jodari)', '11:00', 2, 800, 'Shela jetty', '/uploads/big-fish.webp'],
  ['salim-and-brothers', 'Kingfish (Nguru)', '17:45', 12, 750, 'Shela jetty', ''],
  ['soko-fishermen', 'Octopus (Pweza)', '19:00', 9, 550, 'Zandrel fish market', ''],
  ['soko-fishermen', 'Prawns (Kamba)', '23:30', 15, 1200, 'Zandrel fish market', ''],
];

const DAY = 86_400_000;

/** Boats are out every day: those of today and of tomorrow, once each. */
function keepFishing(town: Town): void {
  const tomorrow = townDay(1);
  if (town.fished === tomorrow) return;
  // A town without a remembered day gets three days, up to 15 catches. One that was tended
  // yesterday already has today and gets just tomorrow, up to five.
  const days = town.fished === townDay() ? [tomorrow] : [townDay(-1), townDay(), tomorrow];
  town.fished = tomorrow;
  // Goes by the landing time: what landed more than 72 hours ago leaves the list.
  town.catches = town.catches?.filter(({ lands }) => lands > Date.now() - 3 * DAY);
  for (const day of days)
    for (const [slug, species, time, kg, price, landing, photo] of CATCHES) {
      // A catch whose business is not in this town is skipped.
      const business = town.businesses.find(one => one.slug === slug);
      const lands = momentOf(`${day} ${time}`);
      if (business) landed(town, business, { species, kg, price, landing, photo, lands });
    }
}

export const fishing: Happening = { tend: keepFishing };
