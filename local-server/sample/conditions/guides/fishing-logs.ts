/** What crews wrote down, the newest first. */
export const LOGS: [
  daysAgo: number,
  species: string,
  count: number,
  kg: number | null,
  captain: string,
  area: string,
  released: boolean,
][] = [
  [0, 'Yellowfin tuna', 1, 18, 'Soko Fishermen', 'Behind Manda Toto', false],
  [0, 'Red snapper', 6, 11, 'Soko Fishermen', 'Kinyika rock', false],
  [1, 'Sailfish', 1, 32, 'Dark Blue Charters', 'Outer reef', true],
  [1, 'Kingfish', 2, 9, 'Salim & Brothers', 'Outer reef', false],
  [2, 'Giant trevally', 1, 14, 'Dark Blue Charters', 'Kiwayu channel', true],
  [3, 'Octopus', 4, 7, 'Salim & Brothers', 'Shela rocks', false],
  [4, 'Rabbitfish', 15, null, 'Nyota Sails', 'Mangroves of Manda', false],
];
