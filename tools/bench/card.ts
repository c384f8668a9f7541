/*
 * Opens six cards in turn over a town filled by `fullTown`, and traces each for a second after its
 * tap. Each id gives one time for the frame of the tap and one for the longest frame, and
 * `percentile` picks the fourth smallest of each six.
 */
import type { Measure } from './bench';
import { press } from './finger';
import { percentile, workPerFrame } from './frames';
import { fullTown } from './full-town';

const LISTINGS = 800;

/** The small card of a listing, with its photos and what the server tells of it. */
export const card: Measure = async ({ page, open }) => {
  await fullTown(page, { listings: LISTINGS });
  await open();
  await page.waitForTimeout(15_000);
  const opened: number[] = [];
  const later: number[] = [];
  for (const id of [
    'stay-velora',
    'sail-manda',
    'stay-zandrel-house',
    'acc-0001',
    'exp-0002',
    'sail-sunset',
  ]) {
    const { tapped, frames } = await workPerFrame(page, async () => {
      await press(page, 'k30Pop', 'item', id);
      await page.waitForTimeout(1000);
    });
    opened.push(tapped[0]!);
    later.push(Math.max(...frames));
    // Closed outside the traced span, so that this work is not counted with the card.
    await press(page, 'k30PopClose');
    await page.waitForTimeout(500);
  }
  const ms = (times: number[]): string => `${percentile(times, 50).toFixed(1)} ms`;
  return [
    ['from the tap to the card', ms(opened)],
    ['longest frame until it is whole', ms(later)],
  ];
};
