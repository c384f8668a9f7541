/*
 * Starts five times over, each time with a page from `newcomer`, waits for 'whole map', and drags
 * eight times under one trace. Only the longest task of each start is kept, and these are listed
 * from shortest to longest.
 */
import type { Measure } from './bench';
import { workPerFrame } from './frames';
import { drag, type Point, pause } from './map';
import { come } from './start';

/** Somebody flings the map as soon as it stands, while the page still brings what may be tapped next. */

const STARTS = 5;
const FLINGS = 8;
const BETWEEN_MS = 900;
const WAY: Point[] = [
  [230, 320],
  [110, 160],
];

export const firstFling: Measure = async ({ newcomer, address }) => {
  const longest: number[] = [];
  for (let start = 0; start < STARTS; start++) {
    const page = await newcomer();
    const cdp = await page.context().newCDPSession(page);
    await page.goto(address);
    await come(page, 'whole map');
    const work = await workPerFrame(page, async () => {
      for (let nr = 0; nr < FLINGS; nr++) {
        // Even numbers go from 230, 320 to 110, 160 and odd ones back; `toReversed` makes a copy,
        // so `WAY` keeps its order.
        const [from, to] = nr % 2 ? WAY.toReversed() : WAY;
        await drag(cdp, [from!], [to!], 7);
        await pause(BETWEEN_MS);
      }
    });
    longest.push(work.longest);
    await page.context().close();
  }
  const tasks = longest.sort((a, b) => a - b).map(ms => ms.toFixed(0));
  return [[`longest task of each of ${STARTS} starts`, `${tasks.join(', ')} ms`]];
};
