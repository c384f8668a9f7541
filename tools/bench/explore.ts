import type { Measure, Setting } from './bench';
import { flick } from './finger';
import { percentile, workPerFrame } from './frames';
import { fullTown } from './full-town';

const UP = [700, 260] as const;
const DOWN = [260, 700] as const;
/** The sheet scrolls on for so long after a flick, ms. */
const GLIDE = 700;

/** The explore sheet with a full catalogue: from the answer of the server on, and flung from top to bottom. */
export async function explore(
  { page, cdp, open }: Setting,
  { language = 'en', halfDrawn = false } = {},
): ReturnType<Measure> {
  await page.addInitScript(code => localStorage.setItem('qz-lang', code), language);
  await fullTown(page, { halfDrawn });
  const filling = await workPerFrame(page, async () => {
    await open();
    await page.waitForTimeout(9000);
  });
  // Up from its rest, a step at a time.
  for (let step = 0; step < 2; step++) {
    await page.locator('.xs-grab').tap();
    await page.waitForTimeout(2000);
  }
  const { frames, longest } = await workPerFrame(page, async () => {
    for (const [from, to] of [UP, UP, UP, UP, DOWN, DOWN] as const) {
      await flick(cdp, { from, to });
      await page.waitForTimeout(GLIDE);
    }
  });
  const scrolled = await page.evaluate(() => document.getElementById('xsBody')!.scrollTop);
  const ms = (time: number): string => `${time.toFixed(1)} ms`;
  return [
    ['longest task while the town arrives', ms(filling.longest)],
    ['work per frame, 95 of 100', ms(percentile(frames, 95))],
    ['longest task while scrolling', ms(longest)],
    ['frames', `${frames.length}, left at ${Math.round(scrolled)} px`],
  ];
}
