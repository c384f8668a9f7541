import type { Measure } from './bench';
import { press } from './finger';
import { percentile, workPerFrame } from './frames';
import { fullTown } from './full-town';

const ms = (time: number): string => `${time.toFixed(1)} ms`;

const LISTINGS = 800;
const TIMES = 6;
const QUERY = 'sunset shela';

/** The Listings tab with a full catalogue: opened, and a text is typed letter by letter. */
export const listings: Measure = async ({ page, open }) => {
  await fullTown(page, { listings: LISTINGS });
  await open();
  await page.waitForTimeout(15_000);
  // The first time it may still wait for its code.
  await press(page, 'go', 'gundua');
  await page.locator('.ls-r').first().waitFor();
  const opened: number[] = [];
  for (let time = 0; time < TIMES; time++) {
    await press(page, 'xExplore');
    await page.waitForTimeout(1000);
    // Drawn from nothing, as the first time.
    await page.evaluate(() => document.querySelector('#gunduaBody')!.replaceChildren());
    const { tapped } = await workPerFrame(page, async () => {
      await press(page, 'go', 'gundua');
      await page.waitForTimeout(1000);
    });
    opened.push(tapped[0]!);
  }
  await page.evaluate(() => document.querySelector<HTMLElement>('#gunduaBody input')!.focus());
  const { typed, frames } = await workPerFrame(page, async () => {
    for (const letter of QUERY) {
      await page.keyboard.press(letter === ' ' ? 'Space' : letter);
      await page.waitForTimeout(400);
    }
  });
  return [
    ['from the tap to the Listings tab', ms(percentile(opened, 50))],
    ['one key in it, median', ms(percentile(typed, 50))],
    ['one key in it, longest', ms(Math.max(...typed))],
    ['the list after a key, 95 of 100 frames', ms(percentile(frames, 95))],
  ];
};
