/*
 * Turns the guests' words into kept reviews of the town's listings. Everything that varies, such
 * as id, age and booking, comes from the place in SAID, so the same list gives the same reviews
 * apart from the clock.
 */
import type { KeptSaid } from '../discover';
import { townTime } from '../town/time';
import type { Town } from '../town/town';

/** What guests of the sample town said, by the packaged listing or by the title. */
const SAID: [listing: string, who: string, stars: number, words: string][] = [
  [
    'sail-sunset',
    'Wanjiru K.',
    5,
    'The captain turned the engine off and nobody said a word for twenty minutes.',
  ],
  ['sail-sunset', 'Tom', 5, 'Ginger tea, a red sail, and dolphins who had clearly read the brochure.'],
  ['sail-sunset', 'Halima S.', 4, 'Bring a scarf: the wind wakes up when the sun goes down.'],
  ['sail-manda', 'Elena', 5, 'Lunch on a sandbank that was gone when we looked back.'],
  [
    'exp-0001',
    'Otieno',
    5,
    'Grilled lobster by lamplight. I proposed. She said yes, then asked for more lobster.',
  ],
  ['Snorkel the coral garden', 'Mia', 5, 'We met the octopus. He was polite.'],
  ['Snorkel the coral garden', 'Yusuf', 4, 'Masks that fit, for once.'],
  ['food-swahili-mama', 'Grace', 5, 'I was told to eat, so I ate. Then I was told to eat.'],
  ['food-swahili-mama', 'Jonas', 5, 'The tamarind fish alone is worth the boat from Mokowe.'],
  ['stay-velora', 'Amani', 5, 'A pool, a palm, a book. Day four: still the same page.'],
  ['acc-0002', 'Sofia', 5, 'The hammock has a waiting list in our family.'],
  ['exp-0002', 'Peter', 5, 'I have lost my way in many towns, but never so well guided.'],
  ['kip-beach', 'Zuhura', 4, 'Twelve kilometres of sand and one dog, who came along.'],
  ['stay-fort-house', 'Lucas', 5, 'Breakfast on the roof with the whole town below, still asleep.'],
  ['Carved spoon rest', 'Anna', 5, 'Juma carved our initials while the tea was still hot.'],
  ['Striped kikoi', 'Brian', 5, 'It has been a towel, a curtain and a wedding gift.'],
];

const HOURS = 3_600_000;

export const sampleSaid = (town: Town): KeptSaid[] =>
  SAID.flatMap(([listing, name, stars, body], at) => {
    // A listing that has a ref is found by that alone; its title counts only when there is none.
    const item = town.items.find(({ ref, title }) => (ref ?? title) === listing);
    // Skips words about a listing that this town lacks; the others keep their ids, since the count
    // goes on.
    if (!item) return [];
    // The first is 5 hours old, the second 36, and the sixteenth 470, so the list runs from new to
    // old.
    const made = townTime(Date.now() - (at * 31 + 5) * HOURS);
    // Ids run downwards from -1, which keeps them apart from positive ones.
    return {
      id: -1 - at,
      k: `item:${item.id}`,
      person: 0,
      name,
      stars,
      booked: at % 2 === 0,
      body,
      created_at: `${made}:00`,
    };
  });
