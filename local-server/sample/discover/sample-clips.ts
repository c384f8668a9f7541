import type { Clip } from '../../../src/places/types';

/** The clips of sample listings, by the packaged listing or by the title. */
const CLIPS: Record<string, string> = {
  'sail-sunset': 'sunset-sail',
  'exp-0001': 'dinner-on-deck',
  'Full-moon dinner on deck': 'full-moon',
  'sail-manda': 'sandbank-sail',
  'evt-0001': 'regatta',
  'fish-charter': 'big-game',
  'Snorkel the coral garden': 'coral-garden',
  'acc-0002': 'hammock',
  'kip-beach': 'long-beach',
  'exp-0002': 'lane-walk',
  'food-swahili-mama': 'friday-table',
  'stay-velora': 'pool-court',
};

export const sampleClips = (listing: string): Clip[] | undefined => {
  const name = CLIPS[listing];
  return name ? [{ url: `/uploads/${name}.webm`, poster: `/uploads/${name}.webp` }] : undefined;
};
