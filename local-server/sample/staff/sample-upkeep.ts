/*
 * Changes a filled town so that the work of its team looks half done: visits are logged, two pages
 * are drafted, a permit waits and some listings contradict themselves. beginUpkeep does all of it
 * in place and returns nothing. It has to run after people, businesses and listings exist: an
 * agent and each slug in VISITS and TO_CHECK must be found, because the exclamation marks check
 * nothing at run time and a missing one throws.
 */
import type { VisitOutcome } from '../../../src/staff/upkeep/types';
import { nextId, type Town } from '../../store/town';
import { SHELA, TOWN } from '../places/sample-listings';

/** What the team has begun with businesses: visits, calls, pages that their owners have to confirm. */

const DAY = 86_400_000;

/**
 * The list runs from the oldest visit to the newest, with ago in days. One slug may come twice, as
 * silver-lane does at 4 and 0 days, which gives that business a history.
 */
const VISITS: [slug: string, ago: number, outcome: VisitOutcome, note: string][] = [
  ['juma-the-carver', 9, 'visit', 'He carves until four. Come with tea.'],
  ['kikoi-kona', 6, 'needs_photos', 'New stock on Thursday, then photos'],
  ['silver-lane', 4, 'no_answer', ''],
  ['mama-viungo', 3, 'call_back', 'After the Friday market'],
  ['mainland-taxis', 2, 'called', 'Wants to see how bookings arrive'],
  ['asali-spa', 1, 'not_interested', 'Full until March'],
  ['silver-lane', 0, 'call_back', 'His son answers, he is at sea'],
];

const DRAFTED: [slug: string, name: string, kind: string, at: ReturnType<typeof TOWN>, bio: string][] = [
  [
    'paka-paka-books',
    'Paka Paka Books',
    'Bookshop',
    TOWN(4, 9),
    'Two rooms of second-hand books and one cat who sleeps on the atlases. Open when the door is.',
  ],
  [
    'mvuvi-net-lofts',
    'Mvuvi Net Lofts',
    'Net makers',
    SHELA(6, 14),
    'Three brothers mend nets above the boathouse. Visitors may try a knot. It will hold, they check.',
  ],
];

/** Its permit was sent and nobody has looked at it yet. */
const TO_CHECK = 'helping-lane';

/** Details that cannot all be true. */
const MUDDLED: Record<string, object> = {
  'Wound spray for animals': { resident: 800 },
  'Baby wipes, eighty': { resident: 500 },
};

export function beginUpkeep(town: Town): void {
  // Searches the list as it is at the moment of the call, and gives undefined for an unknown slug.
  const businessOf = (slug: string) => town.businesses.find(one => one.slug === slug);
  const agent = town.people.find(({ agent }) => agent)!.id;
  // Replaces any visits the town had. The extra hour keeps even a visit of today in the past: ago
  // 0 becomes one hour ago, ago 9 becomes nine days and one hour.
  town.vendor_visits = VISITS.map(([slug, ago, outcome, note]) => ({
    from: agent,
    at: Date.now() - ago * DAY - 3_600_000,
    business: businessOf(slug)!.id,
    outcome,
    note,
  }));
  // These pages have no owner and no WhatsApp number yet. The kind also serves as the subcategory.
  for (const [slug, name, kind, [area, lat, lng], bio] of DRAFTED)
    town.businesses.push({
      id: nextId(town),
      slug,
      name,
      kind,
      subcategory: kind,
      category: 'shop',
      area,
      lat,
      lng,
      bio,
      whatsapp: '',
      status: 'pending',
      owners: [],
      drafted: true,
    });
  const checked = businessOf(TO_CHECK)!;
  // Papers that are already there stay in front; a business without papers starts a new list.
  checked.papers = [
    ...(checked.papers ?? []),
    { id: 2, kind: 'permit', number: '5512', status: 'waiting', note: '', expires: '' },
  ];
  // Listings are matched by their exact title. For all other titles the lookup gives undefined,
  // which Object.assign ignores, so they stay as they were.
  for (const item of town.items) Object.assign(item, MUDDLED[item.title]);
}
