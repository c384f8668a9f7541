/*
 * Pairs an hour of the day with a drawing for each writer or business of the sample town. People
 * go through portrait, which takes clothes, skin and hair as options; the others go through
 * emblem, which paints a ground and then one or more things on it. Nothing is drawn while the
 * table is built: each entry holds a function that waits for a brush. The keys are what other code
 * looks pictures up by, so a renamed key is a lost face.
 */
import { dhow } from './boats';
import { at, type Brush, disc, fade, lit } from './brush';
import { donkey, fish } from './living';
import { palm, sea } from './nature';
import type { Picture } from './pictures';
import { portrait } from './scenes/portrait';
import { coffeePot, flags } from './things';

/** Some show their boat, their coffee or their fish in place of themselves. */
const emblem =
  (ground: string[], draw: (b: Brush) => void) =>
  (b: Brush): void => {
    // The ground covers a square of 100, so it has to come before draw. Things may reach past that
    // square: the donkey has its hooves at 128 and its ear tips near 128 - 122 * 0.98, about 8, so
    // its head and chest fill the picture.
    b.g.fillStyle = fade(b, ground, 0, 0, 0, 100);
    b.g.fillRect(0, 0, 100, 100);
    draw(b);
  };

/**
 * Shared skin tones, spread last into an entry, where they would win over a skin given before
 * them.
 */
const PALE = { skin: '#eebf9c' };
const FAIR = { skin: '#e0a883' };

/** Who writes and works in the sample town, by their keys. */
export const FACES: Record<string, Picture> = {
  omar: [
    'gold',
    portrait({ wall: '#2f7f8c', cloth: '#fbf4e4', wears: 'kofia', beard: '#e8e2da', skin: '#7a4a30' }),
  ],
  kassim: [
    'morning',
    portrait({ wall: '#e0a03a', cloth: '#e9dcc0', wears: 'kofia', beard: '#cfc6c0', glasses: 'clear' }),
  ],
  rehema: [
    'morning',
    portrait({ wall: '#bdd6b8', cloth: '#e0723a', wears: 'scarf', colour: '#e0723a', glasses: 'clear' }),
  ],
  mwanaidi: [
    'gold',
    portrait({ wall: '#6db7cc', cloth: '#c1452f', wears: 'scarf', colour: '#c1452f', tilt: -0.06 }),
  ],
  halima: [
    'morning',
    portrait({ wall: '#f5dfb4', cloth: '#2f7f8c', wears: 'scarf', colour: '#2f7f8c', skin: '#9a6240' }),
  ],
  asha: [
    'noon',
    portrait({ wall: '#d9738a', cloth: '#f0b04f', wears: 'wrap', colour: '#f0b04f', skin: '#7a4a30' }),
  ],
  zuhura: [
    'gold',
    portrait({ wall: '#7b4a78', cloth: '#6f9a54', wears: 'scarf', colour: '#f4ead6', skin: '#8a5638' }),
  ],
  tima: [
    'morning',
    portrait({ wall: '#cfe0e6', cloth: '#fbf4e4', wears: 'scarf', colour: '#5b6fa8', tilt: 0.06 }),
  ],
  juma: [
    'morning',
    portrait({ wall: '#cdb59a', cloth: '#8a4b2c', wears: 'cap', colour: '#5f7f5a', beard: '#2b2430' }),
  ],
  lali: [
    'noon',
    portrait({ wall: '#f0b04f', cloth: '#2f6f8f', wears: 'cap', colour: '#c1452f', skin: '#6b3f2a' }),
  ],
  swaleh: ['gold', portrait({ wall: '#e0723a', cloth: '#fbf4e4', wears: 'curls', tilt: 0.08 })],
  nassir: ['noon', portrait({ wall: '#4fb3b4', cloth: '#d94f3d', glasses: 'dark', skin: '#7a4a30' })],
  wanjiru: ['morning', portrait({ wall: '#e9b93c', cloth: '#7b4a78', wears: 'braids', skin: '#6b3f2a' })],
  otieno: [
    'dusk',
    portrait({ wall: '#b5607f', cloth: '#2f4f6f', beard: '#2b2430', skin: '#5f3826', tilt: -0.05 }),
  ],
  grace: [
    'noon',
    portrait({ wall: '#bdd6b8', cloth: '#e0a03a', wears: 'curls', skin: '#7a4a30', glasses: 'clear' }),
  ],
  salama: [
    'dawn',
    portrait({
      wall: '#e6b264',
      cloth: '#6f9a54',
      wears: 'scarf',
      colour: '#6f9a54',
      skin: '#6b3f2a',
      tilt: 0.05,
    }),
  ],
  abdul: [
    'noon',
    portrait({ wall: '#bdd6b8', cloth: '#fbf4e4', wears: 'kofia', colour: '#c1452f', skin: '#8a5638' }),
  ],
  yahya: [
    'morning',
    portrait({
      wall: '#7b4a78',
      cloth: '#e9dcc0',
      beard: '#8f8780',
      hair: '#8f8780',
      glasses: 'clear',
      skin: '#9a6240',
    }),
  ],
  mariam: [
    'gold',
    portrait({ wall: '#7cc4bf', cloth: '#e0a03a', wears: 'wrap', colour: '#c1452f', skin: '#5f3826' }),
  ],
  feisal: [
    'dusk',
    portrait({ wall: '#2f6f8f', cloth: '#f0b04f', wears: 'cap', colour: '#2b2430', skin: '#7a4a30' }),
  ],
  pendo: [
    'noon',
    portrait({ wall: '#f5dfb4', cloth: '#5b6fa8', wears: 'bun', skin: '#6b3f2a', tilt: -0.05 }),
  ],
  elena: [
    'gold',
    portrait({ wall: '#6db7cc', cloth: '#fbf4e4', wears: 'long', hair: '#4a2f26', glasses: 'dark', ...FAIR }),
  ],
  paolo: [
    'noon',
    portrait({
      wall: '#7cc4bf',
      cloth: '#2f6f8f',
      wears: 'hat',
      colour: '#f3e2c0',
      beard: '#5a4038',
      ...FAIR,
    }),
  ],
  jonas: [
    'morning',
    portrait({ wall: '#e6b264', cloth: '#5f8f7a', hair: '#c9924c', beard: '#b5793f', ...PALE }),
  ],
  marta: ['dawn', portrait({ wall: '#b9d5d6', cloth: '#d9738a', wears: 'bun', hair: '#b5562f', ...PALE })],
  priya: [
    'gold',
    portrait({ wall: '#c1452f', cloth: '#f0b04f', wears: 'long', hair: '#2b2028', skin: '#b57a50' }),
  ],
  cafe: ['morning', emblem(['#f5dfb4', '#e6b264'], b => coffeePot(b, 48, 92, 0.84))],
  boats: ['noon', emblem(['#cfe9ec', '#7cc7d6'], b => fish(b, 52, 52, 0.74, '#d9573f', -0.3))],
  donkeys: ['morning', emblem(['#bdd6b8', '#e9d3a0'], b => donkey(b, 26, 128, 0.98))],
  festival: [
    'gold',
    emblem(['#c1452f', '#e0723a'], b => {
      // Both strings run from -4 to 104, past the edges of the ground, so their ends do not show.
      // One falls to the right and the other rises.
      flags(b, [-4, 14], [104, 20], 5, 15);
      flags(b, [-4, 50], [104, 40], 5, 15);
    }),
  ],
  sail: [
    'gold',
    emblem(['#5f9fa8', '#f4cf8b', '#fbb568'], b => {
      // The sun reaches down to 57 and the sea starts at 60, so the disc stays whole above the
      // water. Its colour is used as it is, without lit.
      disc(b, '#fff3c4', 74, 48, 9);
      // Inside at, everything is a fifth of its size, so 300 units there measure 60 on the emblem.
      // The boat comes after it to float on the water instead of under it.
      at(b, 0, 60, 0.2, false, () => sea(b, 0, 300, 0.6));
      dhow(b, 44, 76, 0.5, false, '#fbf3df');
    }),
  ],
  palms: [
    'noon',
    emblem(['#2f97c1', '#d3efe6'], b => {
      // Only the cap of this wide disc shows: its centre is at 118 and it is 40 high, so the
      // ground rises to 78. The palm has its foot at 92, within the mound, and must follow it or
      // the trunk would be covered.
      disc(b, lit(b, '#f2d9a6'), 50, 118, 70, 40);
      palm(b, 42, 92, 66, 0.12);
    }),
  ],
};
