import type { Page } from 'playwright';
import type { LiveBoat } from '../../src/boats/types';
import type { ServerItem } from '../../src/places/types';

const LISTINGS = 500;

/** A town with many more listings: those that there are, again and again under other names. */
function swollen(items: readonly ServerItem[], listings: number): ServerItem[] {
  const more = Array.from({ length: listings - items.length - 1 }, (_, at): ServerItem => {
    const like = items[at % items.length]!;
    const provider = like.provider && {
      ...like.provider,
      slug: `${like.provider.slug}-${at}`,
      name: `${like.provider.name} ${at}`,
    };
    return { ...like, id: 100_000 + at, ref: null, title: `${like.title} ${at}`, provider };
  });
  return [...items, ...more];
}

/** The town answers with a full catalogue. */
export const fullTown = (page: Page, listings = LISTINGS): Promise<unknown> =>
  page.route('**/api/items?limit=500*', async route => {
    const answer = await route.fetch();
    await route.fulfill({ json: swollen(await answer.json(), listings) });
  });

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
