import type { Clip } from '../../../src/places/types';

/** The clips of sample listings, by the packaged listing or by the title. */
const CLIPS: Record<string, string> = {
  'sail-sunset': 'sunset-sail',
  'exp-0001': 'dinner-on-deck',
  'Lantern dinner on deck': 'full-moon',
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

/** Films as phones make them; the first has a lighter copy, the last is shorter than 4 seconds. */
const MP4 = ['pool-court', 'hammock', 'friday-table'];

/** A film of the samples and its first picture. */
export const sampleFilm = (name: string): Required<Clip> => ({
  url: `/uploads/${name}.${MP4.includes(name) ? 'mp4' : 'webm'}`,
  poster: `/uploads/${name}.webp`,
});

export const sampleClips = (listing: string): Clip[] | undefined => {
  const name = CLIPS[listing];
  return name ? [sampleFilm(name)] : undefined;
};
