import type { ShelaBusiness } from '../places/types';
import type { Word } from '../words';

/** The directory in its fixed order; neighbours of one industry share a row. */
const DIRECTORY: [industry: Word, names: string[]][] = [
  [
    'Info',
    ['Village Notice Board', 'Boat & Tide Times', 'Lost, Found & Borrowed', 'Weather from the Rooftops'],
  ],
  [
    'Accommodation',
    [
      'Kasa Beach Hotel',
      'Kasa Garden Rooms',
      'Siwa Guesthouse',
      'Paa Guesthouse',
      'Upepo Guest House',
      'Two Doors House',
    ],
  ],
  [
    'Hospitality',
    [
      'House Keys & Caretaking',
      'Rooftop Breakfast Sisters',
      'The Cooks of Mwarobaini House',
      'Laundry on the Dune Side',
      'Henna at Your House',
      'Ice & Cold Water Round',
      'Lantern Dinner Cooks',
      'The Hammock Menders',
      'Mattress Maker by the Well',
      'Night Watchmen of the Back Lanes',
      'Jasmine Garlands',
      'Babysitting Aunties',
      'Feast Cooks, Twenty Guests and Up',
      'Beach Mats & Umbrellas',
    ],
  ],
  [
    'Food & Drink',
    ['Tanuri Restaurant', 'Gati Café', 'Jiko la Pwani', 'Ukwaju Juice Bar', 'Mahamri by the Arcade'],
  ],
  ['Transport', ['Shela Boat Captains', 'Donkey Porters']],
  [
    'Wellness',
    [
      'Sunrise Yoga',
      'Rooftop Yoga',
      'Breathing by the Sea',
      'Coconut Oil Massage',
      'Full Moon Stretch',
      'Three Quiet Days Retreat',
      'Sunrise Yoga',
    ],
  ],
  [
    'Transport',
    [
      'Airport Pick-up',
      'Boat to Town',
      'Boat to Takwa at High Tide',
      'A Donkey for Two Suitcases',
      'Bus Ticket & Boat to Mokowe',
      'Late Boat after Dinner',
      'Airport Pick-up',
    ],
  ],
  ['Hospitality', ['Lunch on a Sandbank']],
  ['Transport', ['Night Boat Captain']],
  ['Wellness', ['Mwani Spa', 'Asali Spa']],
  ['Education', ['Kiswahili under the Neem Tree']],
  [
    'Other',
    [
      'Ushanga Boutique',
      'Nakshi Carvers',
      'Mistari Kikoi Shop',
      'Ukili Weaving Circle',
      'Karatasi Books',
      'Fundi Fedha',
    ],
  ],
  [
    'Hospitality',
    [
      'Dinner on the Roof',
      'Dinner in the Dunes',
      'Swahili Cooking Lesson',
      'A Birthday on a Dhow',
      'Picnic under the Baobabs',
      'Henna Evening',
    ],
  ],
  [
    'Food & Drink',
    [
      'Kingfish by the Kilo',
      'Octopus, Already Beaten',
      'Live Crab',
      'Prawns',
      'Goat Meat on Fridays',
      'Beef from Mokowe',
      'Spinach, Okra & Tomatoes',
      'Green Mango with Chilli',
      'Fresh Coconut Milk',
    ],
  ],
  [
    'Other',
    [
      'Village Walk',
      'Old Town Walk',
      'Takwa Ruins Tour',
      'Manda Town Tour',
      'Pate Island Tour',
      'Siyu Fort Tour',
      'Dhow Yard Visit',
      'Birds of the Mangroves',
      'Snorkelling on the Reef',
      'Handline Fishing',
      'Stargazing on the Dunes',
      'Old Town Walk',
      'Kite Making',
      'An Afternoon with a Door Carver',
      'Basket Weaving Morning',
      'Poetry Night',
      'Maulid Celebrations',
      'Yoga Festival',
      'Cultural Festival',
      'Dhow Race',
      'Donkey Race',
      'Swimming Race to the Sandbank',
      'Tug of War on the Beach',
    ],
  ],
];

/** An exchange that does not exist, so that nobody's telephone rings. */
const PHONES: Record<string, string> = { 'Kasa Beach Hotel': '+254000000102' };

/** The business directory of the village; a row is known by its index. */
export const shela: ShelaBusiness[] = DIRECTORY.flatMap(([industry, names]) =>
  names.map(name => ({ name, industry, phone: PHONES[name] ?? '' })),
);
