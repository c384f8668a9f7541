/*
 * Fills the town with trips shared by several businesses, and holds the sample figures for giving.
 * Each trip is written with day offsets instead of dates; putTripsTogether turns these into town
 * days, links the parts to listings, and merges the result into the trips already kept. Only then
 * are the businesses told whose part is not agreed. The trips get their dates when the function
 * runs, whereas the days of the gifts in GIVING are fixed when the module loads.
 */
import type { Giving } from '../../../src/plan/shared-trips/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { tellOwners } from '../../me/notes/notes';
import { decidesFor, renewed } from '../../plan/group-trips/places';
import type { KeptPart, KeptPartnerTrip } from '../../plan/shared-trips/kept-partner-trips';
import { nextId, type Town } from '../../store/town';

/**
 * Read by position, so the order matters: the two numbers in the middle are the normal price and
 * then the partner price, and swapping them would still compile.
 */
type Part = [
  day: number,
  what: string,
  business: string,
  normal: number,
  partner: number,
  time: string,
  where: string,
  /** The listing whose boat it takes. */
  sold?: string,
];

/** They have not answered yet. */
const ASKED = 'salim-and-brothers';

interface Row
  extends Pick<KeptPartnerTrip, 'token' | 'title' | 'photo' | 'intro' | 'min' | 'max' | 'others'> {
  first: number;
  /**
   * The first day counts: a trip with first 9 and days 3 ends on offset 9 + 3 - 1 = 11.
   */
  days: number;
  /**
   * The day in a part counts from 1 within the trip and should not go beyond days; nothing checks
   * it.
   */
  parts: Part[];
}

const TRIPS: Row[] = [
  {
    token: 'islands-together',
    title: 'Three islands, three days',
    photo: '/img/p/item-pate-tour.webp',
    intro:
      'Sail out with one captain, sleep in a village, and come home with another. Slow, shared and full of tea.',
    first: 9,
    days: 3,
    min: 4,
    max: 10,
    others: 3,
    parts: [
      [
        1,
        'Dhow to Manda, with snorkelling',
        'nyota-sails',
        4500,
        3400,
        '09:00',
        'Shela jetty',
        'Sunset sail with Captain Omar',
      ],
      [1, 'Supper and a bed in the village', 'kipungani-together', 5200, 4100, '18:00', 'Kipungani'],
      [2, 'The ruins of Pate with a guide', 'far-islands', 3800, 3000, '10:00', 'Pate'],
      [3, 'Weaving with the women, and lunch', 'women-of-the-creek', 2600, 2100, '11:00', 'Pate'],
    ],
  },
  {
    token: 'reef-and-rest',
    title: 'Reef and rest',
    photo: '/img/p/item-sail-manda.webp',
    intro: 'A morning in the water, an afternoon in the shade.',
    first: 4,
    days: 1,
    min: 4,
    max: 8,
    others: 8,
    parts: [
      [
        1,
        'The reef at low tide',
        'mwanaidi-and-the-wind',
        3500,
        2700,
        '10:45',
        'Shela jetty',
        'Sunset and cardamom cake',
      ],
      [1, 'Massage under the almond tree', 'asali-spa', 3200, 2500, '15:00', 'Shela'],
    ],
  },
  {
    token: 'cooks-and-captains',
    title: 'Cooks and captains',
    photo: '/img/p/item-sail-sunset.webp',
    intro: 'Buy the fish, sail with it, and eat it where the channel opens.',
    first: 14,
    days: 2,
    min: 6,
    max: 12,
    others: 0,
    parts: [
      [1, 'Market walk and cooking', 'jiko-la-majirani', 2800, 2200, '08:30', 'Zandrel Town'],
      [2, 'Sunset sail from Shela', ASKED, 3500, 2800, '16:30', 'Shela jetty', 'Sunset dhow sail from Shela'],
    ],
  },
];

/**
 * Takes the town first, so that the function it returns can go straight into map. The listing is
 * found by its exact title, so a renamed listing leaves the part without an item, and no error is
 * raised. The sunset sail from Shela at 3500 becomes a part that is not agreed and gives nothing,
 * while the market walk at 2800 is agreed and gives.
 */
const partOf =
  ({ items }: Town) =>
  ([day, what, business, normal, partner, time, where, sold]: Part): KeptPart => ({
    day,
    what,
    business,
    time,
    where,
    item: sold ? items.find(({ title }) => title === sold)?.id : undefined,
    normal,
    partner,
    agreed: business !== ASKED,
    // The cooks and weavers give a part of what they earn.
    give: normal < 3000,
  });

/** Puts together trips that lie ahead; the businesses that have not answered yet are told. */
export function putTripsTogether(town: Town): void {
  // The offsets and the raw parts are taken out here, so that only the finished fields reach the
  // kept trip.
  const fresh = TRIPS.map(({ first, days, parts, ...trip }) => ({
    ...trip,
    id: nextId(town),
    starts: townDay(first),
    ends: townDay(first + days - 1),
    parts: parts.map(partOf(town)),
    decides: decidesFor(townDay(first)),
  }));
  // The token is the key for matching against the trips kept so far, so it has to stay the same
  // when a title or a date changes.
  town.partner_trips = renewed(town, town.partner_trips, fresh, 'token');
  // Goes through the fresh trips and not the merged list, so each run tells the asked businesses
  // again, once for every part that is not agreed.
  for (const { title, parts } of fresh)
    for (const { business, agreed } of parts) if (!agreed) tellAsked(town, business, title);
}

function tellAsked(town: Town, slug: string, body: string): void {
  // A slug that no business in the town has is passed over without a word, so a sample town
  // without that business still gets its trips.
  const business = town.businesses.find(one => one.slug === slug);
  if (business) tellOwners(town, business, 'A shared trip asks for you', body, '?go=asked');
}

/** Nobody gives real money here, and the texts say so. */
export const GIVING: Giving = {
  how: 'When a business gives a part of its price, the team sets it aside and sends it on every three months. This is a practice town: the figures and the groups below are samples.',
  set_aside: 48_600,
  sent: 31_000,
  causes: [
    {
      name: 'Women of the Creek',
      slug: 'women-of-the-creek',
      what: 'Sample: seedlings for the mangroves, planted at low tide',
    },
    {
      name: 'Donkey Sanctuary',
      slug: 'donkey-sanctuary',
      what: 'Sample: hooves, teeth and shade for old donkeys',
    },
    { name: 'School roof fund (sample)', what: 'A roof that keeps the rain off the library' },
  ],
  gifts: [
    { sent_on: townDay(-40), amount: 19_000, cause: 'Women of the Creek', note: 'Sample: 1,900 seedlings' },
    { sent_on: townDay(-130), amount: 12_000, cause: 'Donkey Sanctuary' },
  ],
};
