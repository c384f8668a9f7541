import type { Measure } from './bench';
import { flick, press } from './finger';
import { percentile, workPerFrame } from './frames';
import { fullTown } from './full-town';

const ms = (time: number): string => `${time.toFixed(1)} ms`;

const PAGES = ['stay', 'boats', 'exp', 'shop', 'svc', 'her'];
const ROUNDS = 3;

/** The pages of the categories with a full catalogue: from the tap to the first picture, and flung from top to bottom. */
export const category: Measure = async ({ page, cdp, open }) => {
  await fullTown(page, { listings: 800 });
  await open();
  await page.waitForTimeout(12_000);
  const opened: Record<string, number[]> = {};
  let longest = 0;
  // In the first round the code may still have to come.
  for (let round = 0; round <= ROUNDS; round++)
    for (const key of PAGES) {
      const work = await workPerFrame(page, async () => {
        await press(page, 'v341Home', key);
        await page.waitForTimeout(1200);
      });
      if (!round) continue;
      opened[key] = [...(opened[key] ?? []), work.tapped[0]!];
      longest = Math.max(longest, work.longest);
    }
  const fling = await workPerFrame(page, async () => {
    for (let at = 0; at < 10; at++) {
      await flick(cdp, { from: 650, to: 200, ms: 96 });
      await page.waitForTimeout(600);
    }
  });
  return [
    ...Object.entries(opened).map(([key, times]): [string, string] => [
      `from the tap to the page "${key}"`,
      ms(percentile(times, 50)),
    ]),
    ['longest task while they open', ms(longest)],
    ['work per frame while one scrolls, 95 of 100', ms(percentile(fling.frames, 95))],
    ['longest task while it scrolls', ms(fling.longest)],
  ];
};
