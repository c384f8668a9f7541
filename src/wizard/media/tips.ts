/*
 * Turns the photos of a listing into a short list of tips. qzwPhotoTips writes each possible tip
 * as either a sentence or false, in the order of display, and filters out the false ones at the
 * end. The first photo counts as the cover. A photo that is missing from `measured` still counts
 * towards the number of photos, but gives no tip about darkness or shape.
 */
import { type Html, html, label } from '../../shell/markup';
import type { Word } from '../../words';
import type { PhotoMeta } from '../state';

/** What would make the photos of a listing better. */

/** What guests want to see of each section. */
const SHOW: Record<string, Word> = {
  stay: 'Show the best room first, then the bathroom, the view and the outside.',
  boats: 'Show the boat from the jetty, the shade and seats on board, and guests on the water at sunset.',
  shop: 'One piece on a plain wall in daylight, then a close-up of the making, then it in use.',
  food: 'Daylight from a window, the dish from above, and one of the place itself.',
};

/** Rooms, tables and places are wide. */
const WIDE = ['stay', 'food', 'todo'];

const DARK = 70;
const UPRIGHT = 1.1;
const ENOUGH = 5;

/** `measured` knows the photos that were added in this opening. */
export function qzwPhotoTips(
  section: string | undefined,
  photos: readonly string[],
  measured: Readonly<Record<string, PhotoMeta>>,
): Html[] {
  const known = photos.flatMap(photo => measured[photo] ?? []);
  const cover = measured[photos[0] ?? ''];
  // Upright means more than a tenth higher than wide: 1000 by 1200 counts, 1000 by 1050 does not.
  const upright = WIDE.includes(section ?? '') ? known.filter(({ w, h }) => h > UPRIGHT * w).length : 0;
  const more = ENOUGH - photos.length;
  const show = SHOW[section ?? ''];
  const tips = [
    cover !== undefined &&
      cover.lum < DARK &&
      html`Your cover looks dark — make your brightest daylight photo the cover (★).`,
    upright > 0 &&
      html`${upright} [photo is|photos are] upright — for rooms and places, hold the phone sideways to show more.`,
    photos.length > 0 && more > 0 && html`Add ${more} more — listings with 5 or more photos get booked more.`,
    show !== undefined && (section !== 'stay' || photos.length > 1) && label(show),
  ];
  return tips.filter(tip => tip !== false);
}
