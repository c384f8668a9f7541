import { fileURLToPath } from 'node:url';
import { mediaIn } from '../store/store';

/** What the people and businesses of the sample town have uploaded. */
export const SAMPLE_FILES = ['clips', 'pictures', 'sounds'].map(folder =>
  mediaIn(fileURLToPath(new URL(folder, import.meta.url))),
);

/** The picture of captains who have given none. */
export const SAMPLE_CAPTAIN = SAMPLE_FILES[1]!.read('captain.svg')!;
