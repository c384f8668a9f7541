import { type Choose, changesText, type Name, photosText, settle } from '../server/changed/changed';
import { dotted, type Html, html, label } from '../shell/markup';
import { money0 } from '../shell/text/money';
import { serverText } from '../shell/text/words';
import type { Word } from '../words';
import { BOOKING, qzwKind } from './catalog';
import { type Changes, flat, folded } from './queue';
import type { ListingDraft, Season, Seasons } from './types';

/** Two people at one listing: whoever saves last sees what the other one has changed, field by field. */

const percent = (season?: Season) => season?.pct && `${season.pct > 0 ? '+' : ''}${season.pct}%`;

const NAMES: Record<string, Name<never>> = {
  kind: ['What it is', (kind: string) => serverText(qzwKind(kind)?.T.label ?? kind)],
  title: 'Name',
  description: 'Description',
  amenities: 'Amenities',
  photos: ['Photos', photosText],
  clips: ['Video', (all: unknown[]) => String(all.length)],
  lat: ['Location', (lat: number) => lat?.toFixed(4)],
  lng: false,
  area: 'Area',
  // What is no number stays as it was typed.
  price: ['Price', (price: ListingDraft['price']) => (Number(price) ? money0(Number(price)) : price)],
  unit: 'Charged per',
  book_type: ['How guests book', (how: ListingDraft['book_type']) => label(BOOKING[how])],
  times: 'Start times',
  per_day: 'Bookings a day',
  stock: 'In stock',
  offer_pct: ['Special offer', (percents: number) => `${percents || 0}%`],
  offer_until: 'Until',
  seasons: [
    'Prices through the year',
    ({ high, low, festival, weekday }: Seasons) => dotted(...[high, low, festival, weekday].map(percent)),
  ],
};

/** What its owner calls the fields of a change. */
function namesIn(own: Record<string, unknown>, kind: string): Record<string, Name<never>> {
  const spec = qzwKind(kind);
  const asked = [...(spec?.fields ?? []), ...(spec?.pol ?? []).map(one => ({ ...one, k: `pol_${one.k}` }))];
  return Object.fromEntries(
    Object.keys(own).flatMap(field => {
      const question = asked.find(({ k }) => `attrs.${k}` === field);
      const name = question ? html`${serverText(question.l)}` : NAMES[field];
      return name === undefined ? [] : [[field, name]];
    }),
  );
}

/** The same for one field, or for what is saved beside them: that has its name already. */
export function nameOf(field: string, kind: string): Html {
  const name = namesIn({ [field]: '' }, kind)[field] || (field as Word);
  return label(Array.isArray(name) ? name[0] : name);
}

/** What is to be saved of changes that began with `from`, now that the listing says something else. */
export async function settleListing(
  from: Changes,
  mine: Changes,
  now: ListingDraft,
  sent: Changes,
  choose?: Choose,
): Promise<Changes | undefined> {
  const own = flat(mine);
  const names = namesIn(own, now.kind);
  const chosen = await settle(flat(from), own, flat(now), names, flat(sent), undefined, choose);
  return chosen && folded(chosen);
}

/** What is changed, in few words. */
export const saysOf = (changes: Changes, { kind }: ListingDraft): Html =>
  changesText(flat(changes), namesIn(flat(changes), kind));
