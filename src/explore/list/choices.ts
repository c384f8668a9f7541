import type { Word } from '../../words';

/** What guests ask of a stay, and the words by which one has it. */
export const K29_AM: [key: string, name: Word, has: RegExp][] = [
  ['ac', 'Air-con', /\bac\b|air.?con/i],
  ['pool', 'Pool', /pool/i],
  ['sea', 'Sea view', /sea.?view|sea.?front|beach|ocean|by the sea|dunes/i],
  ['wifi', 'Wi-Fi', /wi-?fi|internet/i],
  ['bf', 'Breakfast', /breakfast/i],
  ['kitchen', 'Kitchen', /kitchen|self.?cater/i],
  ['roof', 'Rooftop', /roof|baraza/i],
  ['family', 'Families', /famil|kids|children|sleeps ([4-9]|1\d)/i],
  ['garden', 'Garden', /garden/i],
];

export const K29_BUD = [0, 5000, 10_000, 20_000, 40_000];

/** The lists that follow one another. */
export const K29_ORDER = ['stay', 'experience', 'food', 'history', 'open'];

export const K29_NAME: Record<string, Word> = {
  stay: 'Stays',
  experience: 'Things to do',
  food: 'Food',
  history: 'History of Zandrel',
  open: 'Open now',
  event: 'Events',
};
