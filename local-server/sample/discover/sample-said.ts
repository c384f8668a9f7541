/*
 * Builds the guest reviews of each listing in a town, newest first. For every item, saidOf takes
 * the handwritten entries of SAID that match it, then has guests make up enough others to reach
 * the review count and star average in WANTED. Names, stars and words follow from the listing's
 * own key instead of chance, so they come out the same on every run, while the dates count back
 * from the current time. sampleSaid then sorts the whole lot and numbers it from -1 downwards; the
 * ids depend on that order, so one added review can shift those of older ones.
 */
import { townTime } from '../../../src/shell/calendar/dates';
import type { Listing, RowOf, Town } from '../../store/town';
import { KITCHENS, NEIGHBOURS } from '../market/food/kitchens';
import { ADOPTED, MORE } from '../places/sample-listings';
import { TRADE } from '../places/sample-trade';
import { TRADERS } from '../places/traders/traders';

/**
 * The full row, id included. saidOf leaves the id out because it is only given after all listings
 * are sorted together.
 */
type KeptSaid = RowOf<'said'>;

/** What guests of the sample town said, by the packaged listing or by the title. */
const SAID: [listing: string, who: string, stars: number, words: string, reply?: string][] = [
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
  [
    'Carved spoon rest',
    'Anna',
    5,
    'Juma carved our initials while the tea was still hot.',
    'Come back with longer names.',
  ],
  ['Striped kikoi', 'Brian', 5, 'It has been a towel, a curtain and a wedding gift.'],
];

/** Who else was there. */
const NAMES =
  'Mwanajuma Said Njeri Fatuma Kevin Zainab Ali Achieng Mariam James Rehema Omar Chiara Felix Salma Mutua Lea Hassan Nadia Wairimu Abdalla Ingrid Baraka Aisha Paolo Khadija Kamau Sara Bakari'.split(
    ' ',
  );

/**
 * First sentence of a made-up review, whatever its stars. guests moves 3 places at a time through
 * these 11 entries, so the six writers of one listing never share an opening; a length divisible
 * by 3 would make them repeat sooner.
 */
const CAME = [
  'Came with my mother, who is hard to please.',
  'Our second time here.',
  'A neighbour sent us.',
  'My first day on the island.',
  'We were six, with two children.',
  'A treat for my sister.',
  'I live two lanes away and had never tried it.',
  'Our host in Shela said we must.',
  'With a friend from Mombasa.',
  'Third year in a row.',
  'After a week of rain.',
];

/** What they liked, by the category. */
const LIKED: Record<string, string[]> = {
  experience: [
    'Nobody looked at a phone until it was over.',
    'They explain things as if they had all day.',
    'We learned four words and used them all at dinner.',
    'Everybody came back friends, even my brothers.',
    'I have told it three times since, and it gets longer.',
    'Patient people, good stories.',
    'We would do it again tomorrow.',
  ],
  stay: [
    'The breeze does what no machine can.',
    'We slept as we had forgotten one can.',
    'Clean, quiet, and the donkeys start late.',
    'They carried our bags and remembered our names.',
    'Up high at sunset there is no better place.',
    'We stayed two nights longer than planned.',
    'Water, light and kindness, all day long.',
  ],
  food: [
    'The plate went back empty, and so did the second.',
    'It tastes as if somebody’s grandmother were watching.',
    'Fresh, quick, and no smaller for visitors.',
    'I asked for the recipe and got a smile.',
    'Come hungry and come early.',
    'We ordered for four and ate like six.',
    'The best thing I had all week.',
  ],
  shop: [
    'Wrapped as if it had to cross the ocean. It did.',
    'You meet the hands behind it.',
    'No hurry, no pushing, a fair price.',
    'Even better at home.',
    'My aunt now wants the same.',
    'They let me choose for an hour.',
    'It came in yesterday’s newspaper, which I also enjoyed.',
  ],
  service: [
    'On time, which on this island is an art.',
    'They did more than we had asked, and charged what was agreed.',
    'Friendly, careful, and gone before we could say thank you.',
    'One message, and it was done.',
    'Honest about what takes time.',
    'We kept the number.',
    'I do not know how we managed before.',
  ],
  transport: [
    'Life-jackets for everybody, and they were dry.',
    'He waited for us and never mentioned it.',
    'It left when they said it would.',
    'They read the water like a newspaper.',
    'Smooth as tea, even with the wind up.',
    'Bags dry, children happy.',
    'We saw a turtle on the way, at no extra cost.',
  ],
  event: [
    'The whole town was there, and half of it was singing.',
    'People whose names we never learned gave us their chairs.',
    'Come early and sit near the front.',
    'The children are still playing it at home.',
    'Everybody is welcome, and you notice.',
    'We stayed until the lamps went out.',
  ],
  history: [
    'Ask for the long version of the story.',
    'Go early, while it is cool.',
    'Small, but we stayed two hours.',
    'They answered every question, and we had many.',
    'You see the town with other eyes afterwards.',
    'More care in it than money, and it shows.',
  ],
  realestate: [
    'Everything was as described, down to the lizard.',
    'Straight answers, and a proper paper to sign.',
    'The keys worked and the roof was dry.',
    'They knew the history of every wall.',
  ],
};

/** What kept them from five stars. */
const BUT = [
  'Good. Bring small money, there was no change.',
  'It began a little late, but nobody minded.',
  'Almost perfect. Bring a hat.',
  'One star off for the mosquitoes.',
  'I wanted more of it, so not quite five.',
  'Lovely people. The heat is not their fault.',
  'Ask twice where it is. After that, all good.',
  'My brother says five, I say four.',
];

/**
 * Milliseconds in an hour, so that ago can be called with plain hours.
 */
const HOURS = 3_600_000;
/** So many of a listing's guests write words, too; the others leave their stars. */
const WRITERS = 6;

/** About how many stars the reviews of a listing give, and how many there are. */
const WANTED: Record<string, [stars: number, reviews: number] | undefined> = {
  ...Object.fromEntries(Object.entries(ADOPTED).map(([id, [, stars, reviews]]) => [id, [stars, reviews]])),
  ...Object.fromEntries(
    [...MORE, ...TRADE, ...[...TRADERS, ...KITCHENS, NEIGHBOURS].flatMap(({ sells }) => sells)].map(
      ({ title, stars }) => [title, stars],
    ),
  ),
};

/**
 * Wraps round at the end of the list: place 10 in the 8 entries of BUT gives index 2. The list
 * must not be empty and the place must be a whole number from 0 up, or the result is undefined in
 * spite of the type.
 */
const pick = <T>(list: readonly T[], at: number): T => list[at % list.length]!;

/**
 * sampleSaid sorts these strings as text, so their format has to put earlier times before later
 * ones.
 */
const ago = (hours: number): string => `${townTime(Date.now() - hours * HOURS)}:00`;

/**
 * What handwritten and made-up reviews both bring along; saidOf adds the remaining columns.
 */
type Guest = Pick<KeptSaid, 'name' | 'stars' | 'body' | 'created_at' | 'reply'>;

/** Guests whose stars together make the sum; the same listing always has the same ones. */
function guests(listing: string, cat: string, count: number, sum: number): Guest[] {
  // A category without a list of its own borrows the praise for experiences.
  const liked = LIKED[cat] ?? LIKED.experience!;
  // Turns the key into a number from 0 to 9972 that shifts where each list is entered. For 'ab' it
  // goes 7, then 7 * 31 + 97 = 314, then 314 * 31 + 98 = 9832.
  const seed = [...listing].reduce((all, letter) => (all * 31 + letter.charCodeAt(0)) % 9973, 7);
  // A count of zero or less gives an empty list, so the division by count below never meets a
  // zero.
  return Array.from({ length: count }, (_, at) => {
    // Each guest gets the step between two rounded-down running totals, so the stars add up to sum
    // exactly. With 4 guests and 18 stars the totals are 4, 9, 13, 18 and the stars 4, 5, 4, 5.
    // The cap only bites when sum is more than 5 per guest, and then the total falls short.
    const stars = Math.min(5, Math.floor(((at + 1) * sum) / count) - Math.floor((at * sum) / count));
    // Anything under five stars draws its second sentence from BUT, so the words agree with the
    // stars.
    const words = `${pick(CAME, seed + at * 3)} ${pick(stars === 5 ? liked : BUT, seed + at)}`;
    // Stepping by 5 through the 29 names avoids a repeat until the 30th guest. The first guest
    // dates from 200 to 289 hours ago, and each further one is 190 hours older.
    return {
      name: pick(NAMES, seed + at * 5),
      stars,
      body: at < WRITERS ? words : '',
      created_at: ago(200 + (seed % 90) + at * 190),
    };
  });
}

function saidOf({ id, ref, title, cat }: Listing): Omit<KeptSaid, 'id'>[] {
  // SAID and WANTED are both keyed this way: by ref where there is one, otherwise by the exact
  // title. Renaming a listing without a ref cuts it off from its entries.
  const name = ref ?? title;
  // Here the index counts through the whole of SAID, not just the matches, so each entry has its
  // own age: the first is 5 hours old, the second 36. Moving an entry changes its date.
  const written = SAID.flatMap(([listing, who, stars, body, reply], at): Guest[] =>
    listing === name ? [{ name: who, stars, body, reply, created_at: ago(at * 31 + 5) }] : [],
  );
  // A listing missing from WANTED gets no made-up guests and keeps just its handwritten reviews.
  const [mean, reviews] = WANTED[name] ?? [0, 0];
  const given = written.reduce((sum, { stars }) => sum + stars!, 0);
  // The others supply what the handwritten reviews leave open. With a mean of 4.8 over 10 reviews,
  // 48 stars are wanted; if three written ones give 14, seven guests share 34.
  const others = guests(name, cat, reviews - written.length, Math.round(mean * reviews) - given);
  // Two out of every three reviews count as booked, running on from the written ones into the
  // others.
  return [...written, ...others].map((guest, at) => ({
    k: `item:${id}`,
    person: 0,
    booked: at % 3 < 2,
    ...guest,
  }));
}

/** The newest first. */
export const sampleSaid = (town: Town): KeptSaid[] =>
  town.items
    .flatMap(saidOf)
    .sort((a, b) => b.created_at.localeCompare(a.created_at))
    .map((said, at) => ({ id: -1 - at, ...said }));
