/*
 * Signs in, posts a batch of empty groups, and then measures two views one after the other,
 * `qzwStock` and `qzwBulk`. Both share `opened` and `scrolled`; the latter flings whatever is on
 * the screen, so each scroll must come after its own view was opened and before the next one is.
 */
import type { Measure } from './bench';
import { flick, press } from './finger';
import { percentile, workPerFrame } from './frames';
import { signIn } from './sign-in';

const ms = (time: number): string => `${time.toFixed(1)} ms`;

const TIMES = 5;
const WAITING = 60;

/** A shop with 200 products counts what it has, and checks sixty more. */
export const counter: Measure = async ({ page, cdp, open }) => {
  await open();
  await signIn(page, 'shop@zandrel.example');
  // The function runs in the page and cannot see `WAITING`, so the number is handed in as
  // `waiting`.
  await page.evaluate(async waiting => {
    const body = JSON.stringify({
      groups: Array.from({ length: waiting }, () => []),
      kind: 'store.groceries',
    });
    const headers = { 'X-QZ-Token': localStorage.getItem('qz-token')! };
    await fetch('/api/wiz/bulk', { method: 'POST', headers, body });
  }, WAITING);
  await open();
  await page.waitForTimeout(12_000);
  /** The longest frame of each opening is the one that shows the answer. */
  const opened = async (...action: [string, ...unknown[]]): Promise<number> => {
    const shown: number[] = [];
    // Counts from 0 to 5, so there are six openings and five times, of which the third smallest is
    // given back.
    for (let time = 0; time <= TIMES; time++) {
      const { frames } = await workPerFrame(page, async () => {
        await press(page, ...action);
        await page.waitForTimeout(1500);
      });
      // The first time it also waits for its code.
      if (time) shown.push(Math.max(...frames));
    }
    return percentile(shown, 50);
  };
  const scrolled = async (): Promise<number> => {
    const { frames } = await workPerFrame(page, async () => {
      for (let at = 0; at < 10; at++) {
        await flick(cdp, { from: 650, to: 200, ms: 96 });
        await page.waitForTimeout(600);
      }
    });
    // With 200 frames this is index floor(200 * 95 / 100) = 190, so at most nine are longer.
    return percentile(frames, 95);
  };
  const stock = await opened('qzwStock');
  const sold: number[] = [];
  for (let time = 0; time < TIMES; time++) {
    const { frames } = await workPerFrame(page, async () => {
      await page.evaluate(() => document.querySelector<HTMLElement>('.sk-s .btn')!.click());
      await page.waitForTimeout(800);
    });
    sold.push(Math.max(...frames));
  }
  const stockScrolled = await scrolled();
  const table = await opened('qzwBulk', '', 1);
  // The last scroll is awaited while this list is built, with the table opened just before.
  return [
    ['from the answer to 200 products', ms(stock)],
    ['work per frame while they scroll, 95 of 100', ms(stockScrolled)],
    ['one “Sold 1”', ms(percentile(sold, 50))],
    [`from the answer to the table of ${WAITING} and more`, ms(table)],
    ['work per frame while it scrolls, 95 of 100', ms(await scrolled())],
  ];
};
