import type { TownBook } from '../../src/conditions/history/types';
import type { Measure } from './bench';
import { flick, press } from './finger';
import { percentile, workPerFrame } from './frames';

const ms = (time: number): string => `${time.toFixed(1)} ms`;

const PAGES = 40;
const TIMES = 5;

/** The same stories again and again, until the book has so many pages. */
function thicker({ periods, ...book }: TownBook): TownBook {
  const stories = periods.flatMap(({ entries = [] }) => entries);
  const [first, ...others] = periods;
  const more = Array.from({ length: PAGES - periods.length - stories.length }, (_, at) => {
    const story = stories[at % stories.length]!;
    return { ...story, slug: `${story.slug}-${at}`, parent: first!.slug };
  });
  return { ...book, periods: [{ ...first!, entries: [...first!.entries!, ...more] }, ...others] };
}

/** The history book: from the tap to its periods, and its reader turned from page to page. */
export const history: Measure = async ({ page, cdp, open }) => {
  await page.route('**/api/history', async route =>
    route.fulfill({ json: thicker(await (await route.fetch()).json()) }),
  );
  await open();
  await page.waitForTimeout(12_000);
  const opened: number[] = [];
  // The first time its code and the history itself may still have to come.
  for (let time = 0; time <= TIMES; time++) {
    const { tapped } = await workPerFrame(page, async () => {
      await press(page, 'k36Open');
      await page.waitForTimeout(1500);
    });
    if (time) opened.push(tapped[0]!);
    await press(page, 'closeSheet');
    await page.waitForTimeout(400);
  }
  const slug = await page.evaluate(async () => (await (await fetch('api/history')).json()).periods[0].slug);
  await press(page, 'k36Reel', slug);
  await page.waitForTimeout(3000);
  const pages = await page.locator('.k36-page').count();
  const turned = await workPerFrame(page, async () => {
    for (let at = 0; at < 12; at++) {
      await flick(cdp, { from: 650, to: 200, ms: 96 });
      await page.waitForTimeout(700);
    }
  });
  return [
    ['from the tap to the periods', ms(percentile(opened, 50))],
    [`work per frame while ${pages} pages are read, 95 of 100`, ms(percentile(turned.frames, 95))],
    ['longest task meanwhile', ms(turned.longest)],
  ];
};
