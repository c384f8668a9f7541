import type { Measure } from './bench';
import { percentile, workPerFrame } from './frames';
import { fullTown } from './full-town';

const TIMES = 8;

/** The Quick screen: the page's work from the tap to the picture that shows its tiles. */
export const quick: Measure = async ({ page, open }) => {
  await fullTown(page);
  await open();
  await page.waitForTimeout(12_000);
  const tap = (selector: string): Promise<void> =>
    page.evaluate(button => document.querySelector<HTMLElement>(button)!.click(), selector);
  const times: number[] = [];
  for (let time = 0; time < TIMES; time++) {
    const { tapped } = await workPerFrame(page, async () => {
      await tap('.kn-quick');
      await page.locator('#v-quick .qk-grid').first().waitFor();
      await page.waitForTimeout(800);
    });
    times.push(tapped[0]!);
    await tap('#v33Dim');
    await page.waitForTimeout(1000);
  }
  // The first one may still have waited for its code.
  return [['from the tap on Quick to its tiles', `${percentile(times.slice(1), 50).toFixed(1)} ms`]];
};
