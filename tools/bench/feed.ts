import type { Page } from 'playwright';
import type { CommunityPost, Feed } from '../../src/community/types';
import type { Measure } from './bench';
import { flick } from './finger';
import { percentile, workPerFrame } from './frames';
import { signIn } from './sign-in';

const ms = (time: number): string => `${time.toFixed(1)} ms`;

const POSTS = 500;
const PAGE = 50;

/** A page with many more posts: the newest that there are, again and again under other numbers. */
const fullFeed = (page: Page): Promise<unknown> =>
  page.route('**/api/community?*', async route => {
    const url = new URL(route.request().url());
    const before = Number(url.searchParams.get('before') ?? POSTS + 1);
    url.searchParams.delete('before');
    const answer = await route.fetch({ url: url.href });
    const { posts, team } = (await answer.json()) as Feed;
    const many = posts.slice(0, PAGE).map((post, at): CommunityPost => ({ ...post, id: before - 1 - at }));
    await route.fulfill({ json: { posts: many.filter(({ id }) => id > 0), team } });
  });

/** Goes to the end until all posts are there, and back to the first. */
const loadAll = (page: Page): Promise<void> =>
  page.evaluate(async many => {
    const view = document.querySelector('#v-jamii')!;
    while (document.querySelectorAll('.k30p').length < many) {
      view.scrollTop = view.scrollHeight;
      await new Promise(done => setTimeout(done, 100));
    }
    view.scrollTop = 0;
  }, POSTS);

/** The town's page with many posts: opened, and flung through. */
export const feed: Measure = async ({ page, cdp, open }) => {
  await fullFeed(page);
  await open();
  await signIn(page);
  await open();
  await page.waitForTimeout(12_000);
  const opening = await workPerFrame(page, async () => {
    await page.evaluate(() => document.querySelector<HTMLElement>('.kn-community')!.click());
    await page.waitForTimeout(3000);
  });
  await loadAll(page);
  await page.waitForTimeout(2000);
  // What the start has left behind is not swept up at the cost of the flicks.
  await cdp.send('HeapProfiler.collectGarbage');
  const fling = await workPerFrame(page, async () => {
    for (let at = 0; at < 16; at++) {
      await flick(cdp, { from: 650, to: 200, ms: 96 });
      await page.waitForTimeout(600);
    }
  });
  return [
    ['longest task while the town’s page opens', ms(opening.longest)],
    [`work per frame of ${POSTS} posts, 95 of 100`, ms(percentile(fling.frames, 95))],
    ['longest task while they scroll', ms(fling.longest)],
  ];
};
