import type { Measure } from './bench';
import { press } from './finger';
import { workPerFrame } from './frames';
import { signIn } from './sign-in';

const PHONES = 50;
/** By then a phone has read all listings and everything on the first screen is drawn, ms. */
const STARTED = 30_000;

const seconds = (ms: number): string => `${(ms / 1000).toFixed(1)} s`;
const ms = (time: number): string => `${Math.round(time)} ms`;

/** What a phone asks for while it starts, as the app does. */
async function phoneStarts(town: string): Promise<void> {
  const read = async (path: string): Promise<unknown> => (await fetch(`${town}/api/${path}`)).arrayBuffer();
  await read('health');
  const since = encodeURIComponent(new Date().toISOString());
  await Promise.all(['start', 'items?limit=500', `catalogue/changes?since=${since}`, 'providers'].map(read));
}

/** A town with 5,000 listings, and in it a business with 3,000 bookings. */
export const largeTown: Measure = async ({ page, open, address }) => {
  const town = `${address}/t/large`;
  await fetch(`${town}/test/grow`, { method: 'POST' });
  const began = performance.now();
  await Promise.all(Array.from({ length: PHONES }, () => phoneStarts(town)));
  const started = performance.now() - began;

  await page.addInitScript(base => localStorage.setItem('qz-server', base), town);
  const start = () =>
    workPerFrame(page, async () => {
      await open();
      await page.waitForTimeout(STARTED);
    });
  const first = await start();
  const later = await start();
  await signIn(page, 'captain@zandrel.example', town);
  await start();
  const bookings = await workPerFrame(page, async () => {
    await press(page, 'studioOpen', 'salim-and-brothers', 'bookings');
    await page.waitForTimeout(15_000);
  });
  return [
    [`${PHONES} phones start at once, the last has its data after`, seconds(started)],
    ['first start, longest task until all listings are there', ms(first.own)],
    ['later start, longest task', ms(later.own)],
    ['the browser clears memory after a start', ms(Math.max(first.clearing, later.clearing))],
    ['3,000 bookings of one business, longest task', ms(bookings.own)],
  ];
};
