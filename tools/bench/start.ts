import type { Page } from 'playwright';
import type { Measure } from './bench';
import { workPerFrame } from './frames';

const kilobytes = (bytes: number): string => `${(bytes / 1024).toFixed(1)} KB`;

/** Waits for one of the page's own moments. The driver's ways of waiting would cost the page a tenth of a second. */
const come = (page: Page, moment: string): Promise<void> =>
  page.evaluate(
    name =>
      new Promise(done => {
        const look = (): void => {
          if (performance.getEntriesByName(name).length) done();
          else setTimeout(look, 40);
        };
        look();
      }),
    moment,
  );

/** What the first screen costs: script that it needs, time until it is drawn and the map stands, and the longest task. */
export const start: Measure = async ({ page, open }) => {
  // The start of the browser's own process is not the page's.
  await open('licences.txt');
  await open();
  await come(page, 'whole map');
  const { script, paint, marks } = await page.evaluate(() => {
    const paint = performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? Number.NaN;
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    const needed = files.filter(({ name, startTime }) => name.endsWith('.js') && startTime < paint);
    const script = needed.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0);
    const marks = performance.getEntriesByType('mark').map(mark => [mark.name, mark.startTime] as const);
    return { script, paint, marks };
  });
  // Watching the page's work slows it down: that is a visit of its own.
  const { longest } = await workPerFrame(page, async () => {
    await open();
    await come(page, 'first picture of the map');
  });
  const ms = (time: number): string => `${Math.round(time)} ms`;
  return [
    ['script, compressed', kilobytes(script)],
    ['first paint', ms(paint)],
    ...marks.map(([name, at]): [string, string] => [name, ms(at)]),
    ['longest task until the first picture', ms(longest)],
  ];
};
