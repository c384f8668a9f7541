import type { Word } from '../../words';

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

export type Interest = keyof typeof V30_INT;

/** A day that only needs one tap. */
export interface ReadyDay {
  icon: string;
  title: Word;
  line: Word;
  interests: Interest[];
}

export const V30_PRESETS: Record<string, ReadyDay> = {
  sun: {
    icon: '🌅',
    title: 'Chasing the sun',
    line: 'Sunrise on the dune, a swim, a sunset dhow',
    interests: ['beach', 'sailing'],
  },
  fish: {
    icon: '🎣',
    title: 'Sport fishing',
    line: 'Out at dawn, the catch grilled on the beach',
    interests: ['fishing'],
  },
  calm: {
    icon: '🧘',
    title: 'Yoga & calm',
    line: 'Beach yoga, a massage, a slow sail',
    interests: ['wellbeing'],
  },
  culture: {
    icon: '🏛',
    title: 'Old Town & culture',
    line: 'The fort, the museum, carvers, kahawa and Swahili dinner',
    interests: ['culture', 'history', 'food'],
  },
  family: {
    icon: '👨‍👩‍👧',
    title: 'Family day',
    line: 'Donkeys, beach games, an easy boat ride',
    interests: ['kids', 'beach'],
  },
  rain: {
    icon: '🌦',
    title: 'Rainy-day plan',
    line: 'Museums, a cooking class, henna, crafts',
    interests: ['culture', 'food', 'shopping'],
  },
};
