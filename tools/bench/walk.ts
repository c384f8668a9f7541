import type { Page } from 'playwright';
import type { Measure } from './bench';
import { press } from './finger';
import { percentile, workPerFrame } from './frames';

const READY = 12_000;
const TIMES = 6;

const SHELA = { latitude: -2.2945, longitude: 40.9156 };
/** The other end of the lanes, on the map. */
const MOSQUE = [915, 987, 'Friday Mosque'] as const;

/** From the tap until the way lies on the map. */
async function found(page: Page): Promise<number> {
  const { longest } = await workPerFrame(page, async () => {
    await press(page, 'xRoute', ...MOSQUE);
    await page.locator('#walkBar.on').waitFor();
    await page.waitForTimeout(1000);
  });
  await press(page, 'endWalk');
  await page.waitForTimeout(500);
  return longest;
}

/** One walk from the beach through all of the town. */
export const walk: Measure = async ({ page, open }) => {
  await page.context().grantPermissions(['geolocation']);
  await page.context().setGeolocation(SHELA);
  await open();
  await page.waitForTimeout(READY);
  const first = await found(page);
  const again: number[] = [];
  for (let time = 0; time < TIMES; time++) again.push(await found(page));
  return [
    ['a way on foot, first time', `${first.toFixed(0)} ms`],
    ['a way on foot, again', `${percentile(again, 50).toFixed(0)} ms`],
  ];
};
