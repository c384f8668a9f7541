/*
 * Matches a sent photo against the pictures of live listings and answers with the title of the one
 * it belongs to, as words to search for.
 */
import type { PhotoRead } from '../../../src/explore/yavo/types';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { pictureIn } from '../../media/known-pictures';
import { photoBytes, readPicture } from '../../media/uploads';
import { live } from '../../places/on-sale';

/** Finds the listing whose picture a photo is. */
export const photoRoutes: Routes = {
  'POST search/photo': async (ask): Promise<PhotoRead> => {
    signedIn(ask);
    const items = live(ask.town);
    // Listings may share a picture, so each path is compared once; the first listing that has the
    // found path gives the title.
    const photos = [...new Set(items.flatMap(item => item.photos ?? []))];
    const found = await pictureIn(await photoBytes(ask.body.photo), photos, path => readPicture(ask, path));
    const item = found && items.find(one => one.photos?.includes(found));
    if (!item) refuse(422, 'I can’t tell what this is. Describe it instead.');
    return { q: item.title, what: item.title };
  },
};
