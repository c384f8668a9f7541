/*
 * Measures how quickly the shop and a long cart answer in a town filled with listings. The data
 * goes in first, the app is opened after that and left for a while, and then the measured steps
 * run inside workPerFrame, which yields the figures. The steps lean on each other: typing needs
 * the shop still open, and the fling and the ticks need the cart that the step before them opened.
 */
import type { Page } from 'playwright';
import type { Measure } from './bench';
import { flick, press } from './finger';
import { percentile, workPerFrame } from './frames';
import { FURTHER, fullTown } from './full-town';

const ms = (time: number): string => `${time.toFixed(1)} ms`;

const PRODUCTS = 500;
const LINES = 100;
const SELLERS = 20;
const TIMES = 6;
const QUERY = 'palm basket';

/** A cart of so many lines. */
const fillCart = (page: Page): Promise<void> =>
  page.evaluate(
    ([first, lines]) => {
      const cart = Array.from({ length: lines! }, (_, at) => {
        const sid = first! + at;
        return { id: `srv-${sid}`, sid, qty: 1, date: '', tick: true, note: '' };
      });
      localStorage.setItem('qz30-cart', JSON.stringify(cart));
    },
    [FURTHER, LINES],
  );

/** The shop with many products, and a long cart from many sellers: opened, searched, flung through and ticked. */
export const shop: Measure = async ({ page, cdp, open }) => {
  await fullTown(page, { listings: PRODUCTS, like: ({ cat }) => cat === 'shop', each: LINES / SELLERS });
  // Storage can be written only from a page of the same origin, so a plain text file is opened
  // first and the cart is in place before the app itself loads.
  await open('licences.txt');
  await fillCart(page);
  await open();
  await page.waitForTimeout(12_000);
  // The first time it may still wait for its code and for the town.
  await press(page, 'shopZandrel');
  await page.locator('.sz-t').first().waitFor();
  const opened: number[] = [];
  for (let time = 0; time < TIMES; time++) {
    const { tapped } = await workPerFrame(page, async () => {
      await press(page, 'shopZandrel');
      await page.waitForTimeout(1000);
    });
    opened.push(tapped[0]!);
  }
  await page.evaluate(() => document.querySelector<HTMLElement>('#k7shop input')!.focus());
  const typing = await workPerFrame(page, async () => {
    for (const letter of QUERY) {
      await page.keyboard.press(letter === ' ' ? 'Space' : letter);
      await page.waitForTimeout(400);
    }
  });
  await press(page, 'closeSheet');
  await page.waitForTimeout(500);
  const cart = await workPerFrame(page, async () => {
    await press(page, 'v30Cart');
    await page.waitForTimeout(2500);
  });
  const fling = await workPerFrame(page, async () => {
    for (let at = 0; at < 10; at++) {
      await flick(cdp, { from: 650, to: 200, ms: 96 });
      await page.waitForTimeout(600);
    }
  });
  const ticks: number[] = [];
  for (let time = 0; time < TIMES; time++) {
    const { tapped } = await workPerFrame(page, async () => {
      // Takes the boxes 0, 8, 16 and so on up to 40, another one each time, so the cart must show
      // at least 41 of them.
      await page.evaluate(at => document.querySelectorAll<HTMLElement>('.ct-t input')[at]!.click(), 8 * time);
      await page.waitForTimeout(300);
    });
    ticks.push(tapped[0]!);
  }
  return [
    ['from the tap to the shop', ms(percentile(opened, 50))],
    ['longest frame while typing in it', ms(Math.max(...typing.frames))],
    [`a cart of ${LINES} lines, from the tap`, ms(cart.tapped[0]!)],
    ['work per frame while it scrolls, 95 of 100', ms(percentile(fling.frames, 95))],
    ['longest task while it scrolls', ms(fling.longest)],
    ['one tick', ms(percentile(ticks, 50))],
  ];
};
