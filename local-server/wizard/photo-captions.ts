import { own } from '../../src/shell/own';
import { businessesOf, may, team } from '../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../asking/ask';
import { text, texts } from '../asking/fields';
import type { Listing, Town } from '../store/town';

declare module '../store/town' {
  interface Town {
    /** What photos show, by their paths. */
    captions?: Record<string, string>;
  }
}

/** A few words about each uploaded photo, kept by its path. */
export const captionRoutes: Routes = {
  'GET media/caps': ({ town, query }) => captionsOf(town, (query.u ?? '').split(',').slice(0, MOST)),
  'PUT media/caps': ask => {
    const sent = ask.body.caps;
    if (typeof sent !== 'object' || !sent) refuse(400, '“caps” must be a record of texts');
    const all = Object.keys(sent).slice(0, MOST);
    for (const photo of all) ownPhoto(ask, photo);
    for (const photo of all) describe(ask.town, photo, text(sent as Record<string, unknown>, photo, 120));
  },
  'POST media/caps/ai': ask => {
    const photos = texts(ask.body, 'urls', 8);
    for (const photo of photos) ownPhoto(ask, photo);
    return { captions: Object.fromEntries(photos.flatMap(photo => guess(ask.town, photo))) };
  },
};

const MOST = 40;

/** What is said about some photos. */
export const captionsOf = ({ captions = {} }: Town, photos: readonly string[]): Record<string, string> =>
  Object.fromEntries(photos.flatMap(photo => (own(captions, photo) ? [[photo, captions[photo]!]] : [])));

/** Says what a photo shows; no words take back what was said. */
export function describe(town: Town, photo: string, words: string): void {
  town.captions ??= {};
  if (words) town.captions[photo] = words;
  else delete town.captions[photo];
}

/** Whoever uploaded a photo or shows it describes it, and so does the team; for others it is not there. */
function ownPhoto(ask: Ask, photo: string): void {
  const person = signedIn(ask);
  const run = businessesOf(ask.town, person);
  const shown = (): boolean =>
    run.some(
      ({ id, gallery }) =>
        gallery?.includes(photo) || itemsWith(ask.town, photo).some(one => one.business === id),
    );
  const known = own(ask.town.uploads, photo) !== undefined || itemsWith(ask.town, photo).length > 0;
  const seen = ask.town.uploads[photo] === person.id || shown() || (known && may(ask, team));
  if (!seen) refuse(404, 'This photo is not here any more');
}

const itemsWith = ({ items }: Town, photo: string): Listing[] =>
  items.filter(({ photos, clips }) => photos?.includes(photo) || clips?.some(({ url }) => url === photo));

/** This server sees no pictures: it takes what the listing itself says, a different thing for each photo. */
function guess(town: Town, photo: string): [string, string][] {
  const [item] = itemsWith(town, photo);
  if (!item) return [];
  const words = [item.title, ...(item.amenities ?? [])][item.photos?.indexOf(photo) ?? -1];
  return words && words !== 'Untitled' ? [[photo, words.slice(0, 120)]] : [];
}
