/*
 * Builds the whole culture section of the town in one go: doors, sounds, clean-ups, recipes,
 * stories and donkeys. The tables hold short names and ages, and shareFinds turns them into file
 * paths, ids and times counted back from a single moment. Businesses must be in the town first, as
 * their slugs are looked up, and so must the items, or a recipe loses the link to its cooking
 * class.
 */
import type { KeptCleanUp, KeptDonkey, KeptFind } from '../../../conditions/culture/kept';
import { nextId, type Town } from '../../../store/town';
import { DOORS, doorFile } from './doors';
import { RECIPES } from './recipes';

const DAY = 24 * 3_600_000;

/** Recordings: the file, what one hears, by whom, where, and whether the team has listened. */
const SOUNDS: [file: string, title: string, who: string, lat: number, lng: number, heard?: boolean][] = [
  ['sea', 'The tide turning under the seafront', 'Halima S.', -2.2702, 40.9032],
  ['hooves', 'The donkeys go home', 'Kassim', -2.2706, 40.901],
  ['adzes', 'A dhow is being built', 'Rehema', -2.2687, 40.8391],
  ['oud', 'Somebody practises on a roof', 'Paolo', -2.2719, 40.9012],
  ['dominoes', 'Dominoes at the jetty, and nobody talks', 'Juma', -2.2931, 40.9147, false],
];

/** Clean-ups: village, bags, people, days ago, by whom, the drawing, a word about it. */
const CLEANUPS: [
  village: KeptCleanUp['village'],
  bags: number,
  people: number,
  ago: number,
  who: string,
  photo: string,
  note: string,
  seen?: boolean,
][] = [
  ['Shela', 23, 14, 0, 'Grace', 'clean-beach', 'From the last house to the first dune.'],
  ['Mararani', 17, 9, 0, 'Swaleh', 'sweepers', 'Before school, with the whole class.'],
  ['Matondoni', 8, 5, 0, 'Rehema', 'litter', 'Rope and more rope.'],
  ['Mkomani', 6, 4, 0, 'Nassir', 'one-sandal', 'Sandals: eleven. Pairs: none.'],
  ['Manda', 11, 7, 0, 'Tima', 'clean-beach', 'Plastic and rope on the dunes.', false],
  ['Shela', 15, 10, 33, 'Jonas', 'sweepers', ''],
];

/**
 * The town gets a new list but the same donkey objects, so a change to one of them there would
 * show here too.
 */
const DONKEYS: KeptDonkey[] = [
  {
    name: 'Baraka',
    photo: '/uploads/donkey-baraka.webp',
    story:
      'Carries coral blocks from the seafront to wherever somebody builds. Stops at each bakery, and knows that nobody can stay angry with him.',
    sponsor: 'donkey-sanctuary',
  },
  {
    name: 'Asali',
    photo: '/uploads/donkey-asali.webp',
    story:
      'Mangoes in the morning, a nap at noon, and in the evening the children of the lane, two at a time.',
    sponsor: 'donkey-sanctuary',
  },
  {
    name: 'Mzee',
    photo: '/uploads/donkey-mzee.webp',
    story:
      'Twenty-six years old and retired. He lives in the shade and gives advice to the young ones, who do not listen.',
    sponsor: 'donkey-sanctuary',
  },
];

/** The pictures of today: business, drawing, caption, hours ago. */
const STORIES: [shop: string, photo: string, caption: string, hours: number][] = [
  ['soko-fishermen', 'big-fish', 'This one took three people and a good story', 3],
  ['soko-fishermen', 'nets', 'The nets are dry again. Out at four.', 1],
  ['kahawa-na-keki', 'dish-mahamri', 'Mahamri, still too hot to hold', 2],
  ['kikoi-kona', 'kikois', 'New colours off the loom', 5],
  ['salim-and-brothers', 'dolphins', 'They were early today. So were we.', 4],
  ['nyota-sails', 'sail-loft', 'A new sail for tonight. Two seats left.', 6],
];

const upload = (name: string): string => `/uploads/${name}.webp`;

/** What people have shared before the first guest looks. */
export function shareFinds(town: Town): void {
  // Taken once, so that all ages are measured from the same instant. Doors go back 1, 3, 5 days
  // and so on, sounds 1, 4, 7. Clean-ups lose one more minute per row, which keeps the five of
  // today apart in time.
  const now = Date.now();
  // The fields that doors, sounds and clean-ups have in common. Every call draws a fresh id, so it
  // has to be called once per find.
  const found = (who: string, at: number, lat: number, lng: number): KeptFind => ({
    id: nextId(town),
    who,
    at,
    lat,
    lng,
  });
  // Throws on a slug that no business has, so a misspelt shop in a table stops the filling before
  // town.culture is set.
  const idOf = (slug: string): number => town.businesses.find(one => one.slug === slug)!.id;
  // Replaces whatever culture was there. Ids are drawn in the order of the fields, doors first and
  // stories last. A sound or clean-up is live unless its row ends in false: the dominoes and the
  // Manda clean-up wait. A recipe finds its item by the exact title of the lesson; without a match
  // item_id is undefined and nothing throws. Ingredients and steps become one text with a line for
  // each entry.
  town.culture = {
    doors: DOORS.map(([picture, style, , who, note, lat, lng], at) => ({
      ...found(who, now - (at * 2 + 1) * DAY, lat, lng),
      photo: `/uploads/${doorFile(picture)}`,
      style,
      note,
    })),
    sounds: SOUNDS.map(([file, title, who, lat, lng, heard = true], at) => ({
      ...found(who, now - (at * 3 + 1) * DAY, lat, lng),
      title,
      url: `/uploads/sound-${file}.webm`,
      status: heard ? 'live' : 'waiting',
    })),
    cleanups: CLEANUPS.map(([village, bags, people, ago, who, photo, note, seen = true], at) => ({
      ...found(who, now - ago * DAY - at * 60_000, -2.28, 40.91),
      village,
      bags,
      people,
      note,
      photo: upload(photo),
      status: seen ? 'live' : 'waiting',
    })),
    recipes: RECIPES.map(({ shop, photo, lesson, ingredients, steps, ...dish }) => ({
      ...dish,
      id: nextId(town),
      business: idOf(shop),
      photo: upload(photo),
      item_id: town.items.find(({ title }) => title === lesson)?.id,
      ingredients: ingredients.join('\n'),
      steps: steps.join('\n'),
    })),
    stories: STORIES.map(([shop, photo, caption, hours]) => ({
      id: nextId(town),
      business: idOf(shop),
      photo: upload(photo),
      caption,
      at: now,
      hours,
    })),
    donkeys: [...DONKEYS],
    codes: {},
    greetings: [],
  };
}
