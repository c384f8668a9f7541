import type { Page } from 'playwright';
import type { LiveBoat } from '../../src/boats/types';
import type { ServerItem } from '../../src/places/types';
import type { CatalogueChanges } from '../../src/server/types';

/** How full the town is: so many listings, the further ones like these, and so many of them from one business. */
interface Full {
  listings?: number;
  like?: (item: ServerItem) => boolean;
  each?: number;
  /** Every other listing shows a drawing: without a photo it would stand where no list is scrolled to. */
  halfDrawn?: boolean;
}

/** The number of the first further listing; the others follow it. */
export const FURTHER = 100_000;

/** A town with many more listings: those that there are, again and again under other names. */
function swollen(items: readonly ServerItem[], { listings = 500, like, each = 1 }: Full): ServerItem[] {
  const some = like ? items.filter(like) : items;
  const more = Array.from({ length: listings - some.length - 1 }, (_, at): ServerItem => {
    const one = some[at % some.length]!;
    const { provider } = some[(at - (at % each)) % some.length]!;
    const by = Math.floor(at / each);
    return {
      ...one,
      id: FURTHER + at,
      ref: null,
      title: `${one.title} ${at}`,
      provider: provider && {
        ...provider,
        slug: `${provider.slug}-${by}`,
        name: `${provider.name} ${by}`,
      },
    };
  });
  return [...items, ...more];
}

/** What the town wants drawn, by the numbers of the listings. */
const everyOther = Object.fromEntries(
  Array.from({ length: 1000 }, (_, at) => [2 * at, FURTHER + 2 * at]).flatMap(ids => ids.map(id => [id, ''])),
);

/** The town answers with a full catalogue, and later with what has changed in it. */
export async function fullTown(page: Page, full: Full = {}): Promise<void> {
  await page.route('**/api/items?limit=500*', async route => {
    const answer = await route.fetch();
    await route.fulfill({ json: swollen(await answer.json(), full) });
  });
  await page.route('**/api/catalogue/changes*', async route => {
    const changes = (await (await route.fetch()).json()) as CatalogueChanges;
    // The town itself would say that the further listings are gone.
    await route.fulfill({ json: { ...changes, live_ids: undefined } });
  });
  if (full.halfDrawn)
    await page.route('**/api/start', async route => {
      const start = await (await route.fetch()).json();
      start.answers['item-art'] = { art: everyOther, tiles: {} };
      await route.fulfill({ json: start });
    });
}

const BOATS = 40;

/** So many boats are online between the town and the islands around it, each time a little further. */
export const busyChannel = (page: Page): Promise<unknown> =>
  page.route('**/api/boats/live', route => {
    const on = (Date.now() / 60_000) % 1;
    const boats = Array.from({ length: BOATS }, (_, i): LiveBoat => {
      const [row, place] = [i % 8, Math.floor(i / 8)];
      const live = { lat: -2.25 - 0.006 * row - 0.001 * on, lng: 40.9 + 0.005 * place, passengers: i % 9 };
      return { number: `ZNU ${300 + i}`, class: i % 3 ? 'slow' : 'sail', capacity: 12, live };
    });
    return route.fulfill({ json: boats });
  });
