import type { Page } from 'playwright';
import type { Measure, Setting } from './bench';
import { inTime } from './in-time';
import { slowLine } from './slow-line';

/** The tabs of the bar, and what stands on their screens; its data may still be on the way. */
const TABS = {
  discover: '#v-discover.on .dv-tabs button',
  quick: '#v-quick.on .qk-grid button',
  community: '#v-jamii.on .k33mem .btn',
  me: '#v-mimi.on .me-marks button',
};

const PATIENCE_S = 120;

/** When something first stands on the page, ms after it was asked for. */
const stands = (page: Page, what: string): Promise<number> =>
  inTime(
    page.evaluate(
      what =>
        new Promise<number>(done => {
          const look = (): void => {
            if (document.querySelector(what)) done(performance.now());
            else setTimeout(look, 40);
          };
          look();
        }),
      what,
    ),
    what,
    PATIENCE_S,
  );

const seconds = (ms: number): string => `${(ms / 1000).toFixed(1)} s`;

/** Somebody opens the app for the first time, and taps a tab as soon as the bar stands. */
async function firstTap(
  { newcomer }: Setting,
  address: string,
  tab: keyof typeof TABS,
): Promise<[name: string, figure: string]> {
  const page = await newcomer();
  // The start of the browser's own process is not the page's.
  await page.goto(`${address}licences.txt`);
  await page.goto(address, { waitUntil: 'commit' });
  const bar = await stands(page, `.kn-${tab}`);
  await page.evaluate(tab => document.querySelector<HTMLElement>(`.kn-${tab}`)!.click(), tab);
  const screen = await stands(page, TABS[tab]);
  await page.context().close();
  return [tab, `the bar after ${seconds(bar)}, the screen ${seconds(screen - bar)} after the tap`];
}

/** The first visit with one bar of signal. */
export const line: Measure = async setting => {
  const { port, close } = await slowLine(Number(new URL(setting.address).port));
  const figures: [string, string][] = [];
  for (const tab of Object.keys(TABS) as (keyof typeof TABS)[])
    figures.push(await firstTap(setting, `http://localhost:${port}/`, tab));
  close();
  return figures;
};
