/*
 * Zooms the map in with nine presses of the plus key, clicks the logo in the top bar and watches
 * for three seconds. Meanwhile the browser records a trace, from which the times of the drawn
 * frames are read, and the memory of its processes is sampled. The peak starts from the value
 * before the click, so it is never below it.
 */
import { execFileSync } from 'node:child_process';
import type { Page } from 'playwright';
import type { Measure } from './bench';

/** The flight home from as close as the map goes, on a sharp screen: the longest way there is. */

const pause = (ms: number): Promise<void> => new Promise(done => setTimeout(done, ms));

/** Memory of all processes of the browser, in megabytes: pictures are not the script's. */
async function memory(page: Page): Promise<number> {
  const session = await page.context().browser()!.newBrowserCDPSession();
  const { processInfo } = await session.send('SystemInfo.getProcessInfo');
  await session.detach();
  const ids = processInfo.map(({ id }) => id).join();
  // The empty heading after rss= leaves bare numbers in kilobytes, one for each process: 204800
  // and 102400 add up to 300 MB.
  const sizes = execFileSync('ps', ['-o', 'rss=', '-p', ids], { encoding: 'utf8' });
  return sizes
    .trim()
    .split(/\s+/)
    .reduce((sum, kilobytes) => sum + Number(kilobytes) / 1024, 0);
}

const STEPS_IN = 9;
const STEP_MS = 900;
const WATCHED_MS = 3000;

/** When pictures reached the screen while something ran, in ms. */
async function shown(page: Page, action: () => Promise<unknown>): Promise<number[]> {
  const browser = page.context().browser()!;
  await browser.startTracing(page, { categories: ['disabled-by-default-devtools.timeline.frame'] });
  await action();
  const trace = JSON.parse((await browser.stopTracing()).toString()) as {
    traceEvents: { name: string; ts: number }[];
  };
  // Trace times are in microseconds, so a thousandth of them is milliseconds.
  return trace.traceEvents.filter(({ name }) => name === 'DrawFrame').map(({ ts }) => ts / 1000);
}

export const homeward: Measure = async ({ page, cdp, open }) => {
  const sharp = { width: 390, height: 844, deviceScaleFactor: 2, mobile: true };
  await cdp.send('Emulation.setDeviceMetricsOverride', sharp);
  await open();
  await pause(8000);
  await page.evaluate(() => document.getElementById('mapwrap')!.focus({ preventScroll: true }));
  for (let step = 0; step < STEPS_IN; step++) {
    await page.keyboard.press('+');
    await pause(STEP_MS);
  }
  const before = await memory(page);
  let most = before;
  const frames = await shown(page, async () => {
    await page.evaluate(() => document.querySelector<HTMLElement>('#xTop .x-logo')!.click());
    // The trace runs for as long as this loop does, since it is stopped only after the action has
    // ended.
    for (const end = Date.now() + WATCHED_MS; Date.now() < end; await pause(100))
      most = Math.max(most, await memory(page));
  });
  // Without the first frame the index is shifted by one, so frames[i] is the frame before: 10, 26
  // and 60 give 16 and 34. With fewer than two frames the list is empty and the figure becomes 0.
  const gaps = frames.slice(1).map((at, i) => at - frames[i]!);
  return [
    ['frames on the screen', `${frames.length} in ${WATCHED_MS / 1000} s`],
    ['longest pause between them', `${Math.max(0, ...gaps).toFixed(0)} ms`],
    ['memory of the browser', `${before.toFixed(0)} MB, at most ${most.toFixed(0)} MB on the way`],
  ];
};
