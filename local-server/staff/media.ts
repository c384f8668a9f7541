/*
 * Saves a new order of photos and clips for a listing without losing what a colleague changed
 * meanwhile. The lists sent are merged with the present ones, checked on a separate object, and
 * only then written to the listing.
 */
import type { Clip } from '../../src/places/types';
import { allowed, team } from '../accounts/rights';
import type { Routes } from '../asking/ask';
import { type Fields, record, records, text, texts } from '../asking/fields';
import { ownListingToChange } from '../wizard/drafts';
import { clips, photos } from '../wizard/fields';

/** The team puts the photos and films of any listing in order. */
export const mediaRoutes: Routes = {
  'PATCH team/items/:id/media': ask => {
    allowed(ask, team);
    const item = ownListingToChange(ask);
    const { photos: hadPhotos = [], clips: hadClips = [] } = item;
    // Without was, the present lists stand in for it, and the merge then gives exactly what was
    // sent.
    const was = ask.body.was ? record(ask.body, 'was') : { photos: hadPhotos, clips: hadClips };
    const body = {
      photos: withNewer(texts(ask.body, 'photos'), texts(was, 'photos'), hadPhotos, String),
      clips: withNewer(clipsIn(ask.body), clipsIn(was), hadClips, ({ url }) => url),
    };
    // The listing itself stays untouched if one of the two checks refuses.
    const media = { photos: hadPhotos, clips: hadClips };
    photos({ ...ask, body }, media);
    clips({ ...ask, body }, media);
    Object.assign(item, media, { changed: Date.now() });
  },
};

const clipsIn = (fields: Fields): Clip[] =>
  records(fields, 'clips', 100).map(clip => ({ ...clip, url: text(clip, 'url') }));

/** What was sent, with what somebody else has added or taken off since the sender looked. */
function withNewer<T>(sent: T[], was: T[], now: T[], name: (one: T) => string): T[] {
  const [before, here] = [was, now].map(all => new Set(all.map(name)));
  // With was a, b, now a, d and sent b, a, c, this keeps a and c: b was taken off by somebody
  // else. The return adds d.
  const kept = sent.filter(one => here!.has(name(one)) || !before!.has(name(one)));
  const chosen = new Set(kept.map(name));
  return [...kept, ...now.filter(one => !before!.has(name(one)) && !chosen.has(name(one)))];
}
