import { MOST_PHOTOS } from '../../src/places/limits';
import { own } from '../../src/shell/own';
import { changes, may, OWNER_KEEPS, team } from '../accounts/rights';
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
    for (const photo of all) describe(ask.town, photo, text(sent as Record<string, unknown>, photo));
  },
  'POST media/caps/ai': ask => {
    const photos = texts(ask.body, 'urls', MOST_PHOTOS);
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

/** Whoever uploaded a photo describes it, and whoever changes the page that shows it; for others it is not there. */
function ownPhoto(ask: Ask, photo: string): void {
  const { town } = ask;
  const by = own(town.uploads, photo);
  const items = itemsWith(town, photo);
  const shown = town.businesses.filter(
    ({ id, gallery }) => gallery?.includes(photo) || items.some(({ business }) => business === id),
  );
  if (by === signedIn(ask).id || shown.some(business => changes(ask, business))) return;
  if (!may(ask, team) || (by === undefined && !shown.length)) refuse(404, 'This photo is not here any more');
  if (shown.length) refuse(403, OWNER_KEEPS);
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
