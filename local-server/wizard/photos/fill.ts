import type { ReadPhotos } from '../../../src/wizard/photos/types';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { isHealth } from '../../business/papers/papers';
import { readPicture } from '../../media/uploads';
import type { Listing, Town } from '../../store/town';
import { checkOf } from '../check';
import { businessOf, draftOf, ownListingToChange } from '../drafts';
import { UNTITLED } from '../fields';
import { becomes, kindOf } from '../kinds';
import { type Label, readLabel } from './read-label';

declare module '../../store/town' {
  interface Details {
    /** What similar things cost when its photos were read. */
    ai_price?: { low: number; high: number };
  }
}

/** Fills a listing from what is printed on its photos: only what is still empty, and nothing that isn't printed. */
export const photoRoutes: Routes = {
  'POST wiz/items/:id/ai-photo': async (ask): Promise<ReadPhotos> => {
    const item = ownListingToChange(ask);
    const filled = await fillFromPhotos(ask, item);
    const { low, high } = item.more?.ai_price ?? {};
    return {
      item: draftOf(ask.town, item),
      filled,
      questions: questionsOf(item),
      price_low: low,
      price_high: high,
      refused: filled ? undefined : NOTHING,
    };
  },
};

export const NOTHING = 'Nothing new could be read on these photos';

/** Tells whether it found anything. */
export async function fillFromPhotos(ask: Ask, item: Listing): Promise<boolean> {
  const { photos = [] } = item;
  if (!photos.length) refuse(409, 'Add a photo first');
  const health = isHealth(businessOf(ask.town, item));
  const labels: Label[] = [];
  for (const photo of photos) {
    const picture = readPicture(ask, photo);
    if (picture) labels.push(await readLabel(picture, health));
  }
  const filled = fill(item, together(labels));
  item.more = { ...item.more, ai_price: priceOf(ask.town, item) };
  item.changed = Date.now();
  return filled;
}

/** The front and the back of one thing: what the first ones don't say, the others may. */
function together(labels: Label[]): Label {
  const first = <K extends keyof Label>(key: K): Label[K] => labels.map(label => label[key]).find(Boolean);
  const also = labels.flatMap(label => label.also ?? []);
  return {
    name: first('name'),
    brand: first('brand'),
    size: first('size'),
    expiry: first('expiry'),
    kind: first('kind'),
    also,
  };
}

/** Tells whether there was anything to fill. */
function fill(item: Listing, { name, brand, size, expiry, kind, also = [] }: Label): boolean {
  const before = [item.kind, item.title, item.description];
  if (!item.kind && kind) becomes(item, kind);
  const whole = [name, brand, size].filter(Boolean).join(', ');
  if (item.title === UNTITLED && name) item.title = whole;
  if (!item.description && name) item.description = [whole, ...also].map(sentence).join(' ');
  const asked = kindOf(item.kind ?? '')?.fields ?? [];
  const attrs = item.more?.attrs ?? {};
  const found = Object.entries({ brand, pack: size, expiry }).filter(
    ([key, value]) => value && !attrs[key] && asked.some(({ k }) => k === key),
  );
  item.more = { ...item.more, attrs: { ...attrs, ...Object.fromEntries(found) } };
  return found.length > 0 || before.join() !== [item.kind, item.title, item.description].join();
}

const sentence = (words: string): string => `${words.charAt(0).toUpperCase()}${words.slice(1)}.`;

/** Two prices make a range. */
const ENOUGH = 2;

/** What things of the same kind cost whose names share the word for what it is. */
function priceOf({ items }: Town, { id, kind, title }: Listing): { low: number; high: number } | undefined {
  const thing = wordBehind(title);
  const prices = items
    .filter(one => one.id !== id && one.kind === kind && one.status === 'live' && one.price > 0)
    .filter(one => wordBehind(one.title) === thing)
    .map(({ price }) => price);
  return prices.length < ENOUGH ? undefined : { low: Math.min(...prices), high: Math.max(...prices) };
}

/** "Coconut oil, 500 ml" is an oil. */
const wordBehind = (title: string): string => title.split(',')[0]!.trim().split(' ').at(-1)!.toLowerCase();

/** What a photo would show if it could be seen: somebody has to say it. */
const SEEN = ['brand', 'pack', 'expiry', 'colours', 'sizes', 'material', 'measures', 'condition'];
const LAST_SEEN = 3;

/** What is still to be added to what can be seen of a thing. */
function questionsOf(item: Listing): string[] {
  const attrs = item.more?.attrs ?? {};
  const open = (kindOf(item.kind ?? '')?.fields ?? []).filter(({ k }) => SEEN.includes(k) && !attrs[k]);
  const missing = checkOf(item).missing.filter(({ step }) => step <= LAST_SEEN);
  return [...new Set([...missing, ...open].map(({ l }) => l))];
}
