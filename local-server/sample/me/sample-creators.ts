/*
 * Fills a town with a creator profile for the sample guest, one offer for each row of OFFERED, and
 * a deal wherever the row names a state. The guest and the businesses are looked up in the town,
 * so they must be there before findCreators runs: a missing one throws. All three lists on the
 * town are replaced and not added to, so a second run leaves no doubles.
 */
import type { DealStatus } from '../../../src/me/creators/types';
import { nextId, type Town } from '../../store/town';

/** What businesses of the sample town give for reels and photos. The sample guest has a deal in every state. */

const OFFERED: [
  slug: string,
  title: string,
  gives: string,
  wants: string,
  rights: string,
  deal?: DealStatus,
][] = [
  [
    'velora-sands',
    'The long beach',
    'A fee of KES 20,000',
    'Two reels and twenty photos',
    'All pages of the resort, for three years',
    'declined',
  ],
  [
    'nyota-sails',
    'Sunset, seen by you',
    'A sunset sail for two, with tea',
    'One reel with the sail going up',
    'Our page and yours, for one year. Nowhere else without asking.',
    'done',
  ],
  [
    'fort-lane-house',
    'Three quiet nights',
    'Three nights with breakfast',
    'Ten photos of the courtyard. The cat is optional and will come anyway.',
    'Our page and the Marhalo Zandrel app, for two years',
    'posted',
  ],
  [
    'dark-blue-charters',
    'First light, big fish',
    'A morning at sea',
    'One reel, and a photo of the captain smiling (bring patience)',
    'Our page, for one year',
    'applied',
  ],
  [
    'kahawa-na-keki',
    'Cake, slowly',
    'Coffee and cake for a week',
    'One film of the lemon cake being cut',
    'Our page only, for six months',
    'agreed',
  ],
  [
    'juma-the-carver',
    'A door in thirty seconds',
    'A carved box with your name',
    'One reel of the hands at work',
    'Juma’s page and the workshop wall, for one year',
    'accepted',
  ],
  [
    'kikoi-kona',
    'Twelve colours',
    'Two kikois that you choose',
    'Photos of people who wear them, in daylight',
    'Our page and the shop window, for one year',
  ],
  [
    'donkey-sanctuary',
    'Ears',
    'A morning with the donkeys, and a hat',
    'Short films in which the donkeys are the heroes',
    'Our page and the yearly letter, for as long as the donkeys live',
  ],
];

/**
 * In these states both sides have agreed. 'accepted' is not among them, because there only the
 * business has.
 */
const AGREED: DealStatus[] = ['agreed', 'posted', 'done'];

export function findCreators(town: Town): void {
  const { id: person, name } = town.people.find(({ email }) => email === 'guest@zandrel.example')!;
  town.creators = [
    {
      person,
      name,
      links: ['@amina.by.the.sea'],
      read: 1,
      audience: '12k on Instagram',
      niche: 'Slow travel and fast food',
      about: 'I film what my grandmother would have stopped for.',
    },
  ];
  town.creator_offers = [];
  town.creator_deals = [];
  // The column called gives arrives here as offer and is a text. A deal has an offer field too,
  // but that one holds the id of the offer.
  for (const [slug, title, offer, wants, rights, status] of OFFERED) {
    const id = nextId(town);
    const business = town.businesses.find(one => one.slug === slug)!.id;
    town.creator_offers.push({ id, business, title, offer, wants, rights, window: '', spots: 2 });
    // The last two rows name no state, so they become offers without a deal.
    if (!status) continue;
    // 'accepted' gives creator_agreed false and business_agreed true; 'posted' gives true for both
    // and one link in posts; 'applied' and 'declined' give false twice and no posts.
    town.creator_deals.push({
      id: nextId(town),
      person,
      offer: id,
      status,
      creator_agreed: AGREED.includes(status),
      business_agreed: status === 'accepted' || AGREED.includes(status),
      posts: ['posted', 'done'].includes(status) ? ['https://instagram.com/p/zandrel-by-the-sea'] : [],
    });
  }
}
