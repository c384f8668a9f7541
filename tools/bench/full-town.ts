import type { Page } from 'playwright';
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
