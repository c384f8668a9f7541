import type { Word } from '../../words';

/** The groups of services as people would ask for them. */
export const V344_NEED: Record<string, Word> = {
  home: 'Cleaning or cooking',
  build: 'Something needs fixing',
  boat: 'My boat needs help',
  garage: 'A machine needs repair',
  farm: 'Farm work',
  move: 'Something to move or carry',
  biz: 'Help with my business',
  beauty: 'Hair, henna and tailoring',
  teach: 'Lessons and guides',
  health: 'See a health worker',
};
