import type { Page } from 'playwright';
import type { Measure } from './bench';
import { press } from './finger';
import { workPerFrame } from './frames';
import { hide } from './living';

/** What the app costs a phone in the hand or in the pocket while nobody touches it. */

/** What the page fetches ahead after its start is no part of it, ms. */
const STARTED = 20_000;
const SETTLES = 8000;
/** Nobody has looked at the map for so long, ms. */
const UNUSED = 62_000;
const SECONDS = 30;

const SHELA = { latitude: -2.2945, longitude: 40.9156 };
/** On the other island. */
const ACROSS = 'stay-velora';

/** How busy the page's own work keeps the slow processor. */
async function atRest(page: Page): Promise<string> {
  const { all } = await workPerFrame(page, () => page.waitForTimeout(SECONDS * 1000));
  return `${(all / (SECONDS * 10)).toFixed(1)} %`;
}

export const resting: Measure = async ({ page, open }) => {
  await page.context().grantPermissions(['geolocation']);
  await page.context().setGeolocation(SHELA);
  await open();
  await page.waitForTimeout(STARTED);
  await press(page, 'k30Pop', 'item', ACROSS);
  await page.waitForTimeout(SETTLES);
  const card = await atRest(page);
  await press(page, 'k30Walk');
  await page.waitForTimeout(SETTLES);
  const marked = await atRest(page);
  await open();
  await page.waitForTimeout(UNUSED);
  const overview = await atRest(page);
  await hide(page, true);
  let asked = 0;
  page.on('request', () => asked++);
  const hidden = await atRest(page);
  return [
    ['a card open', card],
    ['a marked place on the map', marked],
    ['the overview after a minute', overview],
    ['hidden', `${hidden}, ${asked} requests`],
  ];
};
