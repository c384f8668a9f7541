/*
 * Fills two weeks of a cook's day book and hangs the first notices on the town's board. The town
 * must have its people and businesses before this runs, since both parts look them up by email,
 * owner or slug and fail on one that is absent. Day book entries are added one at a time, while
 * the board is replaced as a whole.
 */
import type { BoardKind } from '../../../src/business/board/types';
import type { EntryKind } from '../../../src/business/day-book/types';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import { write } from '../../business/day-book/day-book';
import { nextId, type Town } from '../../store/town';

/** A kitchen that writes everything down, and businesses that buy from each other first. */

type Line = [kind: EntryKind, item: string, qty: number, amount: number, note?: string];

/** What happens in the kitchen on each weekday, Monday first. */
const WEEK: Line[][] = [
  [
    ['stock_in', 'chapati', 60, 0, 'Rolled before dawn'],
    ['sale', 'chapati', 32, 960],
    ['sale', 'beans in coconut', 11, 1650],
    ['expense', 'charcoal', 1, 900],
  ],
  [
    ['stock_in', 'beans in coconut', 24, 0],
    ['sale', 'chapati', 18, 540],
    ['sale', 'beans in coconut', 9, 1350],
  ],
  [
    ['stock_in', 'mahamri', 80, 0],
    ['sale', 'mahamri', 74, 1480],
    ['expense', 'cardamom', 2, 700, 'The good one, from the spice lane'],
  ],
  [
    ['stock_in', 'chapati', 40, 0],
    ['sale', 'chapati', 36, 1080],
    ['sale', 'beans in coconut', 3, 450],
  ],
  [
    ['stock_in', 'Friday biryani', 40, 0, 'Three pots'],
    ['sale', 'Friday biryani', 39, 15_600, 'One was for the night guard'],
    ['expense', 'rice', 20, 3600],
  ],
  [
    ['stock_in', 'samosa', 50, 0],
    ['sale', 'samosa', 44, 1760],
  ],
  [
    ['sale', 'samosa', 5, 200],
    ['expense', 'boat for the gas bottle', 0, 400],
  ],
];

/**
 * The hours are the age of a notice, counted back from the moment of filling: 26 puts the ice a
 * little over a day ago. Slugs in the replies are looked up just like the first one, so they must
 * exist too.
 */
const BOARD: [slug: string, kind: BoardKind, body: string, qty: string, hours: number, replies?: string[]][] =
  [
    ['kahawa-na-keki', 'need', 'Eggs from island hens', '3 trays a week', 3],
    ['soko-mama', 'supply', 'Ripe mangoes, too many for one stall', '40 kg', 7, ['makaa-grill']],
    ['makaa-grill', 'group', 'Ice from the mainland boat', '10 blocks or more', 26, ['soko-fishermen']],
    ['mama-viungo', 'supply', 'Cardamom and cinnamon, new harvest', '', 50],
    ['kasa-beach-hotel', 'need', 'Somebody who mends cane chairs', '14 chairs', 75],
  ];

const HOUR = 3_600_000;

export function keepBooks(town: Town): void {
  const cook = town.people.find(({ email }) => email === 'kitchen@zandrel.example')!;
  const { id: business } = town.businesses.find(({ owners }) => owners.includes(cook.id))!;
  // From fourteen days ago to yesterday each weekday comes twice, so each list in WEEK is written
  // two times. Today gets nothing.
  for (let ago = 14; ago > 0; ago--) {
    const day = townDay(-ago);
    // A bare date is read as midnight UTC, so its weekday is asked in UTC too. Sunday is 0 there:
    // Monday gives (1 + 6) % 7 = 0, the first list, and Sunday (0 + 6) % 7 = 6, the last.
    const lines = WEEK[(new Date(day).getUTCDay() + 6) % 7]!;
    // The place in the list sets the time, one hour apart from seven: Monday's fourth entry falls
    // at ten.
    for (const [index, [kind, item, qty, amount, note = '']] of lines.entries())
      write(town, {
        business,
        kind,
        item,
        qty,
        amount,
        note,
        at: momentOf(`${day} 07:00`) + index * HOUR,
      });
  }
  const idOf = (slug: string): number => town.businesses.find(one => one.slug === slug)!.id;
  town.board = BOARD.map(([slug, kind, body, qty, hours, replies = []]) => ({
    id: nextId(town),
    business: idOf(slug),
    kind,
    body,
    qty,
    at: Date.now() - hours * HOUR,
    replies: replies.map(by => ({ business: idOf(by), note: '' })),
  }));
}
