/*
 * Holds the interests a guest can choose and the ready-made days that use them. A day names
 * interests by their keys in the first table, and describes parts of the day by patterns over
 * listing texts and by texts for time that nobody sells. A plan made from such a day carries its
 * key as `preset`, and `slotText` takes the titles and free texts from here.
 */
import type { Word } from '../../words';
import type { PartOfDay } from '../types';

/** What guests love, with its sign. The words of a listing that suit it are in `fill-days`. */
export const V30_INT = {
  beach: ['🏖', 'Beach'],
  sailing: ['⛵', 'Sailing'],
  fishing: ['🎣', 'Fishing'],
  culture: ['🏛', 'Culture'],
  history: ['📜', 'History'],
  food: ['🍛', 'Food'],
  wellbeing: ['🧘', 'Yoga & wellbeing'],
  shopping: ['🛍', 'Crafts & shopping'],
  kids: ['🧒', 'Kids'],
  snorkel: ['🤿', 'Snorkelling'],
  nature: ['🌿', 'Mangroves & nature'],
  photo: ['📸', 'Photography'],
} satisfies Record<string, [sign: string, name: Word]>;

/**
 * `satisfies` keeps the exact keys, so a ready-made day with an interest that the table lacks does
 * not compile.
 */
export type Interest = keyof typeof V30_INT;

/** A day that only needs one tap. */
interface ReadyDay {
  icon: string;
  /**
   * `slotText` finds it by exact match: once reworded here, a plan that still holds the old text
   * shows it untranslated, like a guest's own words.
   */
  title: Word;
  line: Word;
  interests: Interest[];
  /** What its line promises for each part, in the words of the listings. */
  brings: Partial<Record<PartOfDay, RegExp>>;
  /** What of it nobody sells. */
  free?: Partial<Record<PartOfDay, Word>>;
  /** Who chooses it later than this gets it tomorrow. */
  begins: string;
}

/**
 * Case does not matter in the patterns, but order can: "Sunrise on the dune" fits the second half
 * of `dune.*sunrise|sunrise.*dune`, while `^cook` wants the text to start with it.
 */
export const V30_PRESETS: Record<string, ReadyDay> = {
  sun: {
    icon: '🌅',
    title: 'Chasing the sun',
    line: 'Sunrise on the dune, a swim, a sunset dhow',
    interests: ['beach', 'sailing'],
    brings: { morning: /dune.*sunrise|sunrise.*dune/i, afternoon: /swim/i, evening: /sunset dhow/i },
    free: { afternoon: 'Free time — rest, swim or wander' },
    begins: '05:30',
  },
  fish: {
    icon: '🎣',
    title: 'Sport fishing',
    line: 'Out at dawn, the catch grilled on the beach',
    interests: ['fishing'],
    brings: { morning: /fishing/i, afternoon: /(sand|beach).*grilled|grilled.*(sand|beach)/i },
    begins: '05:30',
  },
  calm: {
    icon: '🧘',
    title: 'Yoga & calm',
    line: 'Beach yoga, a massage, a slow sail',
    interests: ['wellbeing'],
    brings: { morning: /yoga/i, afternoon: /massage/i, evening: /dhow sail/i },
    begins: '05:30',
  },
  culture: {
    icon: '🏛',
    title: 'Old Town & culture',
    line: 'The fort, the museum, carvers, kahawa and Swahili dinner',
    interests: ['culture', 'history', 'food'],
    brings: {
      morning: /museum.*fort|fort.*museum/i,
      afternoon: /carve.*kahawa/i,
      evening: /swahili dinner/i,
    },
    begins: '10:00',
  },
  family: {
    icon: '👨‍👩‍👧',
    title: 'Family day',
    line: 'Donkeys, beach games, an easy boat ride',
    interests: ['kids', 'beach'],
    brings: { morning: /donkey ride/i, evening: /dhow sail/i },
    free: { afternoon: 'Free time — games on the beach' },
    begins: '10:00',
  },
  rain: {
    icon: '🌦',
    title: 'Rainy-day plan',
    line: 'Museums, a cooking class, henna, crafts',
    interests: ['culture', 'food', 'shopping'],
    brings: { morning: /museum/i, afternoon: /^cook/i, evening: /henna/i },
    begins: '10:00',
  },
};
