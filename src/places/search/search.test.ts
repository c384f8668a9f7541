/*
 * Runs whole texts through search in a small made-up town and checks which names come out, in
 * which order, and whether they count as near or too dear. The town is built once in beforeAll
 * from shops, listings, one house and one mosque, and the tests start when the index over them is
 * whole. Further tests go straight to the parser, the word matcher and the price. All share the
 * same global lists, so a new listing can change the exact results of tests far below.
 */
import { beforeAll, expect, test } from 'vitest';
import { namesIn } from '../../../test/found-names';
import { add, townDay } from '../../shell/calendar/dates';
import { packed, useTown } from '../../town/streets/fixture';
import { DB } from '../catalogue/db';
import { mergeServerItems } from '../catalogue/merge';
import { PV } from '../catalogue/providers';
import { PL } from '../catalogue/public-places';
import { installFeed } from '../install';
import { costFor } from '../prices/day-prices';
import type { CatalogueItem, ServerItem } from '../types';
import { sayParty } from '../visit';
import { bookedAs } from './asked-price';
import { keepIndex, whenWhole } from './keep-index';
import { answering, search } from './search';
import { qzMatch } from './sentence/match';
import { v343Parse } from './sentence/query';

/**
 * The order counts: the third shop is marked as closed today in beforeAll.
 */
const SHOPS = { kona: 'Kikoi Kona', salim: 'Salim & Brothers', ngoma: 'Café Ngoma' };

/**
 * A price of 0 stands for one that has to be agreed, and such a listing drops out once a sum is
 * named.
 */
type Row = [title: string, cat: string, area: string, price: number, more?: Partial<ServerItem>];

const by = (slug: keyof typeof SHOPS): Partial<ServerItem> => ({
  provider: { id: 1, slug, name: SHOPS[slug], whatsapp: '' },
});

/**
 * Several rows are here so as not to be found: the harbour room speaks of a fish market but must
 * not answer "fish", and "trap" and "weather" lie one letter from "strap" and "leather".
 */
const LISTINGS: Row[] = [
  ['Dinner in your kitchen', 'service', 'Shela', 3000, { kind: 'services.cook' }],
  ['Snorkelling at the reef', 'experience', 'Manda', 3200],
  ['Sunset sail with Salim', 'transport', 'Shela', 2500, { ...by('salim'), unit: 'person' }],
  ['Sunset sail with music', 'transport', 'Shela', 3500, { unit: 'person' }],
  ['Boat taxi', 'transport', 'Shela', 500],
  ['Airport boat to Shela', 'transport', 'Manda', 500],
  ['Laundry from your room', 'service', 'Shela', 600],
  ['Punda House', 'stay', 'Shela Village', 4200],
  ['Velora Villa', 'stay', 'Shela', 19_000],
  ['Harbour room', 'stay', 'Langoni', 2000, { description: 'The ferry wakes you, and the fish market.' }],
  ['Octopus in coconut', 'food', 'Zandrel Town', 1350],
  ['Fresh fish by the kilo', 'food', 'Zandrel Town', 700],
  ['Striped kikoi', 'classified', 'Shela', 1400, by('kona')],
  ['Ali mends it', 'service', 'Shela', 900, { kind: 'services.fundi' }],
  ['Dresses from Amina', 'service', 'Shela', 1500, { kind: 'services.tailor' }],
  ['Friday biryani', 'food', 'Shela', 650],
  ['Plate of mandazi', 'food', 'Shela', 150, by('ngoma')],
  ['Plate of pilau', 'food', 'Shela', 500],
  ['Picnic platter, 20 mandazi', 'food', 'Shela', 1600],
  ['Takwa Ruins', 'experience', 'Manda', 500],
  ['Lobster trap', 'classified', 'Shela', 1200],
  ['Samosa', 'food', 'Shela', 40, { stock: 0 }],
  ['Box of samosa', 'food', 'Shela', 400, { stock: 3 }],
  ['Candle and weather glass', 'classified', 'Shela', 300],
  ['Repair of a sandal', 'service', 'Shela', 150],
  ['Babysitter', 'service', 'Shela', 600, { unit: 'hour' }],
  ['Drill', 'service', 'Shela', 500, { unit: 'day' }],
  ['Honey by agreement', 'food', 'Shela', 0],
  ['Honey in a jar', 'food', 'Shela', 450],
];

beforeAll(async () => {
  installFeed();
  const walls = packed([
    [0, 0],
    [1, 0],
    [1, 1],
  ]);
  // The one house has its walls in b and its number at the same place in bid.
  useTown({ b: [[0, 1, ...walls]], bid: ['S123'] });
  PV.list = Object.entries(SHOPS).map(([slug, name]) => ({ id: 1, slug, name, area: 'Shela' }));
  // This is Café Ngoma, which sells the plate of mandazi; the test about this evening rests on it.
  Object.assign(PV.list[2]!, { closed_today: true });
  PV.read = Date.now();
  PL.packaged = [{ name: 'Friday Mosque', cat: 'mosque', lat: -2.29, lng: 40.91, area: 'Shela' }];
  // Ids count from 1 in the order of the rows. What a row adds is spread last, so it wins over the
  // fields before it.
  mergeServerItems(
    LISTINGS.map(([title, cat, area, price, more], at) => ({
      id: at + 1,
      title,
      cat,
      area,
      price,
      book_type: 'instant',
      ...more,
    })),
  );
  keepIndex();
  // The promise hands its resolve to whenWhole, so no test searches before the index reports that
  // it is done.
  await new Promise<void>(whenWhole);
});

/** The names that a text finds, in the order of the screen. */
const names = (text: string): string[] => search(text).sections.flatMap(namesIn);

test.each([
  ['snorkling', 'Snorkelling at the reef'],
  ['samaki,', 'Fresh fish by the kilo'],
  ['samki', 'Fresh fish by the kilo'],
  ['stay in shela under 5,000', 'Punda House'],
  ['fundi', 'Ali mends it'],
  ['fundi cherehani', 'Dresses from Amina'],
  ['punda house', 'Punda House'],
  ['s-123', 'House S123'],
  ['kikoi kona', 'Kikoi Kona'],
  ['cafe ngoma', 'Café Ngoma'],
  ['friday mosque', 'Friday Mosque'],
  ['machweo', 'Sunset sail with Salim'],
  ['susnet sial', 'Sunset sail with Salim'],
  ['sandle repiar', 'Repair of a sandal'],
  ['room', 'Harbour room'],
])('"%s" finds "%s" first', (text, name) => expect(names(text)[0]).toBe(name));

test.each(['s123', 'house s 123', 'house 123', 'no. 123'])(
  '"%s" finds that house and nothing near it',
  text => {
    // "house" is part of the number here and is not searched for as a word, or Punda House would
    // come too. Without a letter, the number counts only when it is the whole text.
    expect(names(text)).toEqual(['House S123']);
    expect(search(text).near).toBe(false);
  },
);

// Three nights cost 6,000 in the harbour room and 12,600 in Punda House, so 10,000 pays for the
// first alone. No room costs 5,000 or less for three nights, so that sum is taken for one night,
// and both fit with 2,000 and 4,200.
test.each([
  ['room for 3 nights under 10,000', ['Harbour room']],
  ['room for 3 nights under 3000 a night', ['Harbour room']],
  ['room for 3 nights under 5000', ['Harbour room', 'Punda House']],
  ['room under 5000', ['Harbour room', 'Punda House']],
])('"%s" has a sum for all nights, or for one where no room costs so little', (text, rooms) =>
  expect(namesIn(search(text).sections[0]!)).toEqual(rooms),
);

test('a sum by itself finds what can be had for it', () =>
  expect(names('under 3000')).toContain('Harbour room'));

// At 2,000 a night the harbour room is above 1,500 however the sum is read. For three people the
// sails cost 7,500 and 10,500, and the dearer one is left out because the other is as good and
// within 8,000.
test('what costs more in all than was said only comes near', () => {
  expect(search('room for 3 nights under 10,000').dear).toBe(false);
  expect(search('room for 3 nights under 1500').dear).toBe(true);
  expect(names('sail for 3 under 8000')).toEqual(['Sunset sail with Salim']);
});

// Four hours at 600 make 2,400, above 2,000, and three make 1,800. Friday to Saturday counts both
// days: 2 times 500 is 1,000, and a cost equal to the sum is not above it.
test.each([
  ['babysitter saturday 6pm to 10pm, 2000', true],
  ['babysitter sabato dalle 19 alle 22, 2000 scellini', false],
  ['babysitter for 4 hours tomorrow, 600 an hour', false],
  ['drill for 3 days from friday under 1000', true],
  ['drill from friday to saturday under 1000', false],
])('"%s" costs its hours or days: above the sum %s', (text, isDear) =>
  expect([names(text).length, search(text).dear]).toEqual([1, isDear]),
);

test('a boat that leads elsewhere, or waits where somebody wants to go, is none for them', () => {
  expect(names('boat from the airport')).toContain('Airport boat to Shela');
  expect(search('boat from the airport').near).toBe(false);
  expect(search('boat to the airport').near).toBe(true);
});

test.each([
  ['samaki', 'Fresh fish by the kilo'],
  ['Fische', 'Fresh fish by the kilo'],
  ['fish', 'Fresh fish by the kilo'],
])('"%s" is no fishing', (text, name) => expect(names(text)).toEqual([name]));

// The plate of pilau names no shop, so nothing closes it. With the two at places 0 and 1, the
// closed one moves to 1.5, just behind the other.
test('what can be had this evening comes before what has closed', () => {
  const plates = (text: string) => names(text).filter(name => name.startsWith('Plate'));
  const [early, late] = ['Plate of mandazi', 'Plate of pilau'];
  expect(plates('plate')).toEqual([early, late]);
  expect(plates('plate tonight')).toEqual([late, early]);
});

test('what is counted in the name of a meal is found by that, too', () =>
  expect(names('mandazi')).toEqual(['Plate of mandazi', 'Picnic platter, 20 mandazi']));

// "Samosa" is the very name of the one with no stock, and still it goes behind the box.
test('what is sold out comes last', () => {
  expect(names('samosa')).toEqual(['Box of samosa', 'Samosa']);
});

// The list filter made by answering must agree with search about this, so both are asked.
test('whoever names a sum is shown only what has a price', () => {
  expect(names('honey below 2,000')).toEqual(['Honey in a jar']);
  expect(
    DB.items.filter(({ id }) => answering('honey below 2,000')({ t: 'item', id })).map(({ name }) => name),
  ).toEqual(['Honey in a jar']);
});

test('what is a place and a listing stands once', () =>
  expect(names('takwa ruins')).toEqual(['Takwa Ruins']));

test.each(['strap', 'leather'])('"%s" is not taken for a word that begins otherwise', text =>
  expect(names(text)).toEqual([]),
);

// Nothing in the town has both biryani and a repair, so the corrected word would not fit beside
// the other one.
test('a correction that leads away from the other words is none', () => {
  expect(search('biryany').fixed).toEqual([['biryany', 'biryani']]);
  expect(search('biryany repair').fixed).toEqual([]);
  expect(names('biryany repair')).not.toContain('Friday biryani');
});

// Only the fields named in a row are compared. Where people is undefined, the number belongs to
// nights, weeks or a sum and must not be read as guests; "snow" must not be read as "now".
test.each([
  ['under 5,000', { max: 5000 }],
  ['under 2000 4 people', { max: 2000, people: 4 }],
  ['villa max 5000', { words: ['villa'], max: 5000, people: undefined }],
  ['room for 2 nights', { words: ['room'], people: undefined }],
  ['a week for two', { words: ['stay'], people: 2 }],
  ['eine Woche für zwei', { words: ['stay'], people: 2 }],
  ['wiki moja kwa watu wawili', { words: ['stay'], people: 2 }],
  ['a gardener next week', { words: ['gardener'] }],
  ['house for 3 weeks', { words: ['house'], people: undefined }],
  ['sail for 4 tomorrow', { words: ['sail'], people: 4, day: townDay(1) }],
  ['samaki leo', { words: ['samaki'], day: townDay() }],
  ['room for two adults and 2 kids', { people: 4 }],
  ['snow', { words: ['snow'], day: undefined }],
  ['house in zandrel town', { words: ['house'], area: 'Zandrel Town' }],
  ['cheap dinner', { words: ['dinner'], cheap: true }],
])('"%s" is read whole', (text, asked) => expect(v343Parse(text)).toMatchObject(asked));

test('a day of the week is the next one, a week ahead on the day itself', () => {
  const week = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'];
  const from = new Date(`${townDay()}T12:00:00`).getDay();
  // On a Wednesday, 1 gives Thursday, and 7 gives Wednesday again, which must mean the one in a
  // week.
  for (const days of [1, 3, 7]) expect(v343Parse(week[(from + days) % 7]!).day).toBe(add(townDay(), days));
});

// Each word of the query has to be answered, so "boat taxi" fails on a boat trip; a blank query is
// answered by anything.
test.each([
  ['Sunset dhow', 'jahazi', true],
  ['Snorkelling', 'snorkling', true],
  ['Snorkel', 'snorkelling', true],
  ['Restaurant', 'restarant', true],
  ['Boat trip', 'boat taxi', false],
  ['Hotel', 'ho', true],
  ['Full-moon dinner', 'cena', true],
  ['The goat', 'boats', false],
  ['Garden house. Pets OK', 'cani ammessi', true],
  ['Anything', ' ', true],
])('"%s" answers "%s": %s', (text, query, answers) => expect(qzMatch(text, query)).toBe(answers));

// The visit has two adults and two children. Four people match it, so only the adults pay, 2 times
// 2,500; six do not, and all pay, 15,000. With no number the visit itself counts. The party stays
// set afterwards, so a test added below would start with it.
test('a child of the visit costs in the list what it costs in the booking', () => {
  const sail = { id: 'sail', cat: 'experience', unit: 'per person', price: 2500, boat: {} } as CatalogueItem;
  const sumFor = (text: string): number => costFor(sail, bookedAs(v343Parse(text), sail)[0]!);
  sayParty({ adults: 2, kids: 2 });
  expect(['sail for 4', 'sail for 6', 'sail'].map(sumFor)).toEqual([5000, 15_000, 5000]);
});
