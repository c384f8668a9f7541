import type { CrewMember } from '../../../src/market/tips/types';

/** Who looks after the guests of a business. */
export const CREW: (CrewMember & { business: string })[] = [
  { id: 1, business: 'salim-and-brothers', name: 'Salim Bwana', role: 'Captain' },
  { id: 2, business: 'salim-and-brothers', name: 'Famau Athman', role: 'Sails and anchor' },
  { id: 3, business: 'salim-and-brothers', name: 'Mwanaisha Ali', role: 'Cook on board' },
  { id: 4, business: 'fort-lane-house', name: 'Bi Rehema', role: 'Cook' },
  { id: 5, business: 'fort-lane-house', name: 'Kombo', role: 'Looks after the house' },
  { id: 6, business: 'alley-walkers', name: 'Hamid Lali', role: 'Guide' },
  { id: 7, business: 'alley-walkers', name: 'Zuhura Bakari', role: 'Guide' },
  { id: 8, business: 'kasa-beach-hotel', name: 'Juma Kale', role: 'Waiter' },
  { id: 9, business: 'kasa-beach-hotel', name: 'Esha Omar', role: 'Housekeeping' },
  { id: 10, business: 'dark-blue-charters', name: 'Captain Mbwana', role: 'Captain' },
  { id: 11, business: 'dark-blue-charters', name: 'Lali Shee', role: 'Deckhand' },
  { id: 12, business: 'kipungani-together', name: 'Mzee Bwanaheri', role: 'Boat builder and guide' },
];
