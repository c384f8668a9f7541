import { gzipSync } from 'node:zlib';
import type { Measure } from './bench';

const kilobytes = (bytes: number): string => `${(bytes / 1024).toFixed(1)} KB`;

/** What the first screen costs: script that it needs, time until it is drawn and until it takes taps. */
export const start: Measure = async ({ page, open }) => {
  const scripts = new Map<string, number>();
  page.on('response', async response => {
    if (response.request().resourceType() !== 'script') return;
    scripts.set(response.url(), gzipSync(await response.body()).length);
  });
  await open();
  await page.waitForSelector('#xs');
  const times = await page.evaluate(() => {
    const paint = performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? Number.NaN;
    const marks = performance.getEntriesByType('mark').map(mark => [mark.name, mark.startTime] as const);
    return { paint, marks };
  });
  const bytes = [...scripts.values()].reduce((sum, size) => sum + size, 0);
  const ms = (time: number): string => `${Math.round(time)} ms`;
  return [
    ['script, compressed', kilobytes(bytes)],
    ['first paint', ms(times.paint)],
    ...times.marks.map(([name, at]): [string, string] => [name, ms(at)]),
  ];
};
