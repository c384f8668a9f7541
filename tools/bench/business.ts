/*
 * Answers the page's request for its items with a changed list, in which the first 60 belong to
 * one provider, then opens that provider's page six times under `workPerFrame`. The route handler
 * leaves the slug behind for the taps, so the page must have asked for its items before anything
 * is pressed.
 */
import type { ServerItem } from '../../src/places/types';
import type { Measure } from './bench';
import { press } from './finger';
import { percentile, workPerFrame } from './frames';

const LISTINGS = 60;
const ROUNDS = 6;

/** The page of a business that has a lot: from the tap, and what its late answers cost. */
export const business: Measure = async ({ page, open }) => {
  let slug = '';
  await page.route('**/api/items?limit=500*', async route => {
    const items = (await (await route.fetch()).json()) as ServerItem[];
    const { provider } = items[0]!;
    slug = provider!.slug;
    await route.fulfill({ json: items.map((item, at) => (at < LISTINGS ? { ...item, provider } : item)) });
  });
  await open();
  while (!slug) await page.waitForTimeout(1000);
  await page.waitForTimeout(15_000);
  const opened: number[] = [];
  const later: number[] = [];
  // The first time it may still wait for its code.
  await press(page, 'v31Biz', slug);
  await page.locator('.bz-x').waitFor({ timeout: 120_000 });
  for (let round = 0; round < ROUNDS; round++) {
    await press(page, 'go', 'ramani');
    await page.waitForTimeout(500);
    const { tapped, frames } = await workPerFrame(page, async () => {
      await press(page, 'v31Biz', slug);
      await page.waitForTimeout(1000);
    });
    // `press` clicks once, so the first of `tapped` is the frame in which that tap fell.
    opened.push(tapped[0]!);
    later.push(Math.max(...frames));
  }
  // Of six times this takes the fourth smallest: index floor(6 * 50 / 100) = 3.
  const ms = (times: number[]): string => `${percentile(times, 50).toFixed(1)} ms`;
  return [
    [`from the tap to the page with ${LISTINGS} listings`, ms(opened)],
    ['longest frame until it is whole', ms(later)],
  ];
};
