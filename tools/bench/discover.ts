import type { Measure, Setting } from './bench';
import { flick } from './finger';
import { percentile, workPerFrame } from './frames';
import { fullTown } from './full-town';

const ms = (time: number): string => `${time.toFixed(1)} ms`;

/** Discover with a full catalogue: opened, and flung from top to bottom. */
export async function discover({ page, cdp, open }: Setting, halfDrawn = false): ReturnType<Measure> {
  await fullTown(page, { halfDrawn });
  await open();
  await page.waitForTimeout(12_000);
  const opening = await workPerFrame(page, async () => {
    // A tap from within the page: looking for a button by its name is work that no person causes.
    await page.evaluate(() => document.querySelector<HTMLElement>('.kn-discover')!.click());
    await page.waitForTimeout(3000);
  });
  const grid = await workPerFrame(page, async () => {
    for (let at = 0; at < 12; at++) {
      await flick(cdp, { from: 650, to: 200, ms: 96 });
      await page.waitForTimeout(600);
    }
  });
  return [
    ['longest task while Discover opens', ms(opening.longest)],
    ['work per frame of the grid, 95 of 100', ms(percentile(grid.frames, 95))],
    ['longest task while the grid scrolls', ms(grid.longest)],
  ];
}
