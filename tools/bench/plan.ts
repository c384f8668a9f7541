/*
 * Stores a plan before the app starts, goes to its days and takes two medians of six runs each:
 * showing the days again, and filling them with the button. Both go through the same helper, which
 * keeps the first tap's figure from each run.
 */
import type { Page } from 'playwright';
import type { Measure } from './bench';
import { press } from './finger';
import { percentile, workPerFrame } from './frames';
import { fullTown } from './full-town';

const LISTINGS = 800;
const DAYS = 14;
const TIMES = 6;

/** A plan for so many days, from today on. */
const makePlan = (page: Page): Promise<void> =>
  page.evaluate(days => {
    const day = (after: number): string =>
      new Date(Date.now() + after * 86_400_000).toISOString().slice(0, 10);
    // Both ends count, so 14 days run from day(0) to day(13). The dates are those of UTC.
    const plan = { adults: 2, from: day(0), to: day(days - 1), interests: ['sailing', 'food', 'culture'] };
    localStorage.setItem('qz30-plan', JSON.stringify(plan));
  }, DAYS);

/** The days of a long stay, filled again and again out of a full town. */
export const plan: Measure = async ({ page, open }) => {
  await fullTown(page, { listings: LISTINGS, like: ({ cat }) => cat !== 'shop' });
  // A plain file gives the page its origin, so that the plan can be put into localStorage before
  // the app itself runs.
  await open('licences.txt');
  await makePlan(page);
  await open();
  await page.waitForTimeout(12_000);
  await press(page, 'v30Step', 'days');
  const again = page.getByRole('button', { name: 'Fill my days again' });
  await again.waitFor();
  const median = async (act: () => Promise<void>): Promise<number> => {
    const times: number[] = [];
    for (let time = 0; time < TIMES; time++) {
      const { tapped } = await workPerFrame(page, async () => {
        await act();
        await page.waitForTimeout(600);
      });
      times.push(tapped[0]!);
    }
    return percentile(times, 50);
  };
  const drawn = await median(() => press(page, 'v30Step', 'days'));
  const filled = await median(() => again.evaluate(button => (button as HTMLElement).click()));
  return [
    [`${DAYS} days filled from ${LISTINGS} listings and drawn`, `${filled.toFixed(1)} ms`],
    ['the same days only drawn', `${drawn.toFixed(1)} ms`],
  ];
};
