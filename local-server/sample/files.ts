import { fileURLToPath } from 'node:url';
import type { Pages } from '../asking/folder';
import { mediaIn } from '../store/store';

/** What the people and businesses of the sample town have uploaded. */
export const SAMPLE_FILES = ['clips', 'pictures', 'sounds'].map(folder =>
  mediaIn(fileURLToPath(new URL(folder, import.meta.url))),
);

export const PICTURES = SAMPLE_FILES[1]!;

/** The picture of captains who have given none. */
const CAPTAIN = PICTURES.read('captain.svg')!;

export const captainPictures: Pages = {
  'GET /assets/captains/sample-1.svg': c =>
    c.body(CAPTAIN, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=86400' }),
};
