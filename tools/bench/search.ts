/*
 * Types the same query five times into the search of a full catalogue and reports the time of a
 * keystroke and the longest task. The click that ends each round falls into the same recording, so
 * the longest task may come from it as well.
 */
import type { Measure } from './bench';
import { percentile, workPerFrame } from './frames';
import { fullTown } from './full-town';

const ms = (time: number): string => `${time.toFixed(1)} ms`;

const LISTINGS = 800;
/** Three words, one of them misspelt. */
const QUERY = 'sunset snorkling shela';
/**
 * The query has 22 characters, so 5 rounds make 110 key presses.
 */
const ROUNDS = 5;

/** The search with a full catalogue: its index is made, and a text is typed letter by letter. */
export const search: Measure = async ({ page, cdp, open }) => {
  await fullTown(page, { listings: LISTINGS });
  await open();
  await page.waitForTimeout(15_000);
  await page.evaluate(() => document.querySelector<HTMLElement>('button.x-find')!.click());
  await page.waitForTimeout(1000);
  // Garbage left by the start could otherwise be collected during the typing and lengthen a
  // keystroke.
  await cdp.send('HeapProfiler.collectGarbage');
  const { typed, longest } = await workPerFrame(page, async () => {
    for (let round = 0; round < ROUNDS; round++) {
      for (const letter of QUERY) {
        await page.keyboard.press(letter === ' ' ? 'Space' : letter);
        await page.waitForTimeout(200);
      }
      await page.evaluate(() => document.querySelector<HTMLElement>('#k13clr')!.click());
      await page.waitForTimeout(200);
    }
  });
  return [
    ['one keystroke, median', ms(percentile(typed, 50))],
    ['one keystroke, 95 of 100', ms(percentile(typed, 95))],
    ['one keystroke, longest', ms(Math.max(...typed))],
    ['longest task while typing', ms(longest)],
  ];
};
