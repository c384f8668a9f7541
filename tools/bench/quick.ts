import type { Measure } from './bench';
import { fullTown } from './full-town';

const TIMES = 7;

/** The Quick screen: from the tap to the picture that shows its tiles. */
export const quick: Measure = async ({ page, open }) => {
  await fullTown(page);
  await open();
  await page.waitForTimeout(12_000);
  const times: number[] = [];
  for (let time = 0; time < TIMES; time++) {
    times.push(
      await page.evaluate(async () => {
        const from = performance.now();
        document.querySelector<HTMLElement>('.kn-quick')!.click();
        while (!document.querySelector('#v-quick.on .qk-grid button'))
          await new Promise(done => requestAnimationFrame(done));
        // The next frame has been painted when its first task runs.
        await new Promise(done => requestAnimationFrame(() => setTimeout(done)));
        return performance.now() - from;
      }),
    );
    await page.waitForTimeout(800);
    await page.evaluate(() => document.querySelector<HTMLElement>('#v33Dim')!.click());
    await page.waitForTimeout(1500);
  }
  const [first] = times;
  const middle = times.toSorted((a, b) => a - b)[Math.floor(TIMES / 2)];
  return [
    ['from the tap on Quick to its tiles, first time', `${first!.toFixed(0)} ms`],
    ['from the tap on Quick to its tiles', `${middle!.toFixed(0)} ms`],
  ];
};
