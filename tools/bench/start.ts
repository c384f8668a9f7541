import { gzipSync } from 'node:zlib';
import type { Measure } from './bench';
import { workPerFrame } from './frames';

const kilobytes = (bytes: number): string => `${(bytes / 1024).toFixed(1)} KB`;

/** What the first screen costs: script that it needs, time until it is drawn and the map stands, and the longest task. */
export const start: Measure = async ({ page, open }) => {
  const sizes: Promise<number>[] = [];
  page.on('response', response => {
    if (response.request().resourceType() !== 'script') return;
    sizes.push(
      response.body().then(
        script => gzipSync(script).length,
        () => 0,
      ),
    );
  });
  // The start of the browser's own process is not the page's.
  await open('licences.txt');
  await open();
  await page.waitForSelector('#xs');
  const needed = await Promise.all([...sizes]);
  await page.waitForFunction(() => performance.getEntriesByName('whole map').length > 0);
  const times = await page.evaluate(() => {
    const paint = performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? Number.NaN;
    const marks = performance.getEntriesByType('mark').map(mark => [mark.name, mark.startTime] as const);
    return { paint, marks };
  });
  // Watching the page's work slows it down: that is a visit of its own.
  const { longest } = await workPerFrame(page, async () => {
    await open();
    await page.waitForFunction(() => performance.getEntriesByName('first picture of the map').length > 0);
  });
  const ms = (time: number): string => `${Math.round(time)} ms`;
  return [
    ['script, compressed', kilobytes(needed.reduce((sum, size) => sum + size, 0))],
    ['first paint', ms(times.paint)],
    ...times.marks.map(([name, at]): [string, string] => [name, ms(at)]),
    ['longest task until the first picture', ms(longest)],
  ];
};
