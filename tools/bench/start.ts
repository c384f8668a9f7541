import type { Page } from 'playwright';
import type { Measure, Setting } from './bench';
import { percentile, workPerFrame } from './frames';
import { inTime } from './in-time';
import { allKept } from './line';

const kilobytes = (bytes: number): string => `${(bytes / 1024).toFixed(1)} KB`;

const PATIENCE_S = 60;

/** Waits for one of the page's own moments. The driver's ways of waiting would cost the page a tenth of a second. */
export const come = (page: Page, moment: string): Promise<void> =>
  inTime(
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
    ),
    moment,
    PATIENCE_S,
  );

const firstPaint = (page: Page): Promise<number> =>
  page.evaluate(() => performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? Number.NaN);

const ms = (time: number): string => `${Math.round(time)} ms`;

const STARTS = 7;

/** When somebody who comes back sees the first screen, in English and in Kiswahili: the middle one of several starts. */
async function comingBack({ page, open }: Setting): Promise<[name: string, figure: string][]> {
  await allKept(page);
  const paints = { en: [] as number[], sw: [] as number[] };
  for (let start = 0; start < STARTS; start++)
    for (const [language, times] of Object.entries(paints)) {
      await page.evaluate(code => localStorage.setItem('qz-lang', code), language);
      await open();
      await come(page, 'first picture of the map');
      times.push(await firstPaint(page));
    }
  return [
    ['first paint when coming back', ms(percentile(paints.en, 50))],
    ['the same in Kiswahili', ms(percentile(paints.sw, 50))],
  ];
}

/** What the first screen costs: script that it needs, time until it is drawn and the map stands, and the longest task. */
export const start: Measure = async setting => {
  const { page, open } = setting;
  // The start of the browser's own process is not the page's.
  await open('licences.txt');
  await open();
  await come(page, 'whole map');
  const paint = await firstPaint(page);
  const { script, marks } = await page.evaluate(paint => {
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    const needed = files.filter(({ name, startTime }) => name.endsWith('.js') && startTime < paint);
    const script = needed.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0);
    const marks = performance.getEntriesByType('mark').map(mark => [mark.name, mark.startTime] as const);
    return { script, marks };
  }, paint);
  // Watching the page's work slows it down: that is a visit of its own.
  const { longest } = await workPerFrame(page, async () => {
    await open();
    await come(page, 'first picture of the map');
  });
  return [
    ['script, compressed', kilobytes(script)],
    ['first paint', ms(paint)],
    ...marks.map(([name, at]): [string, string] => [name, ms(at)]),
    ['longest task until the first picture', ms(longest)],
    ...(await comingBack(setting)),
  ];
};
