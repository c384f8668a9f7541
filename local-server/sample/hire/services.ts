/*
 * Builds the list of services with their rate cards from a compact table. Each call to
 * sampleServices makes new service and rate objects and numbers the rates from 1 again, so a
 * change to one town's list does not reach another's. The services themselves are known by their
 * word, such as 'cook', which is what hire requests refer to.
 */
import type { HireRate } from '../../../src/hire/types';
import type { KeptService } from '../../hire/records';

/**
 * The order of the parts matters, since rateOf takes them apart by position. A rate without a note
 * gets undefined there, not an empty string.
 */
type Rate = [task: string, price: number, unit: string, note?: string];

/** What people can be hired for, with the office's rate card. */
const SERVICES: [id: string, emoji: string, name: string, ...rates: Rate[]][] = [
  [
    'babysitter',
    '👶',
    'Babysitter / nanny',
    ['An evening, up to 4 hours', 1200, 'an evening'],
    ['A whole day', 2000, 'a day'],
    ['A night in your house', 2500, 'a night', 'She sleeps near the children'],
  ],
  [
    'cook',
    '🧑‍🍳',
    'Cook / private chef',
    ['One meal, up to 6 people', 2000, 'a meal', 'You buy the food, or the cook does with your money'],
    ['Breakfast, lunch and dinner', 4000, 'a day'],
  ],
  [
    'househelp',
    '🧹',
    'House help',
    ['Cleaning and beds, a morning', 800, 'a morning'],
    ['A whole day', 1500, 'a day'],
  ],
  [
    'captain',
    '⛵',
    'Captain / crew',
    ['A captain for your own boat', 3500, 'a day'],
    ['A deckhand', 1500, 'a day'],
  ],
  [
    'guide',
    '🧭',
    'Guide (town and islands)',
    ['The old town on foot, 2 hours', 1500, 'a walk'],
    ['Pate, Siyu or Takwa', 4000, 'a day'],
  ],
  [
    'porter',
    '🧳',
    'Porter (bags and donkeys)',
    ['From the jetty to your door', 200, 'a bag'],
    ['A donkey with its owner', 600, 'a trip'],
  ],
  [
    'photographer',
    '📷',
    'Photographer',
    ['One hour, 40 pictures', 5000, 'an hour'],
    ['A wedding', 35_000, 'a day'],
  ],
  [
    'henna',
    '🌿',
    'Henna artist',
    ['Both hands', 800, 'a person'],
    ['A bride, with her feet', 5000, 'a bride'],
  ],
  ['massage', '💆', 'Massage', ['At your place', 2500, 'an hour']],
  [
    'trainer',
    '🧘',
    'Yoga, fitness and swimming',
    ['Yoga on your roof, up to 4 people', 3000, 'an hour'],
    ['A swimming lesson', 1500, 'an hour'],
  ],
  ['cookclass', '🍲', 'Cooking class', ['Market, kitchen and lunch', 2500, 'a person']],
  ['laundry', '🧺', 'Laundry / ironing', ['A basket, washed and ironed', 500, 'a basket']],
  [
    'tailor',
    '🧵',
    'Tailor',
    ['A dress or a shirt', 1500, 'a piece', 'You bring the cloth'],
    ['A hem', 200, 'a piece'],
  ],
  [
    'fundi',
    '🔧',
    'Fundi (pipes, power, doors)',
    ['Comes and looks', 500, 'a visit'],
    ['A day of work', 2000, 'a day'],
  ],
  [
    'gardener',
    '🌴',
    'Gardener',
    ['A morning in your garden', 700, 'a morning'],
    ['A coconut palm', 300, 'a palm'],
  ],
  ['translator', '💬', 'Translator', ['At the clinic, the office or the shop', 1000, 'an hour']],
  // The office agrees on these from lesson to lesson.
  ['tutor', '📚', 'Tutor'],
  ['cleanup', '🧹', 'Clean-up crew', ['A beach or a courtyard, a morning', 3000, 'a morning']],
  // Nobody has come to the office yet.
  ['musician', '🪘', 'Musician / taarab band', ['An evening', 12_000, 'an evening']],
];

export const sampleServices = (): KeptService[] => {
  // One counter serves the whole table, so that no two rates share an id even across services. The
  // babysitter's rates get 1 to 3, the cook's 4 and 5, the house help's 6 and 7. A rate added in
  // the middle moves the ids of those after it.
  let id = 0;
  // The counter is raised before it is used, which is why the first id is 1 and not 0.
  const rateOf = ([task, price, unit, note]: Rate): HireRate => ({ id: ++id, task, unit, price, note });
  // The rest pattern gathers whatever rates follow the name. The tutor has none and ends up with
  // an empty list, not a missing one.
  return SERVICES.map(([service, emoji, name, ...rates]) => ({
    id: service,
    emoji,
    name,
    rates: rates.map(rateOf),
  }));
};
