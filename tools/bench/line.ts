import type { Page } from 'playwright';
import type { Measure, Setting } from './bench';
import { inTime } from './in-time';
import { slowLine } from './slow-line';

/** What somebody taps first, and what then stands on the screen. */
const TAPS = {
  emergency: ['.hn-sos', '.hn-big a'],
  doctor: ['.hn-doc', '#k335 .hn-doc[aria-pressed="true"]'],
  boat: ['[data-tap*="boatTo"]', '#btGo'],
  search: ['.x-find', '#xsrch .x-row'],
  stays: ['[data-tap*=\'v341Home","stay\']', '#v-k11h .v39-m'],
  me: ['.kn-me', '#v-mimi.on .me-marks button'],
  discover: ['.kn-discover', '#v-discover.on .dv-tabs button'],
  quick: ['.kn-quick', '#v-quick.on .qk-grid button'],
  community: ['.kn-community', '#v-jamii.on .k33mem .btn'],
} as const;

const BAR = '.kn-me';
const PATIENCE_S = 120;
const LONG_S = 600;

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

/** Somebody opens the app for the first time, and taps something as soon as it stands. */
async function firstTap({ newcomer }: Setting, address: string, button: string, screen: string) {
  const page = await newcomer();
  // The start of the browser's own process is not the page's.
  await page.goto(`${address}licences.txt`);
  await page.goto(address, { waitUntil: 'commit' });
  const bar = await stands(page, BAR);
  await stands(page, button);
  const tapped = await page.evaluate(button => {
    document.querySelector<HTMLElement>(button)!.click();
    return performance.now();
  }, button);
  const shown = await stands(page, screen);
  await page.context().close();
  return { bar, took: shown - tapped };
}

/** Waits until the phone has kept all of the app. */
export const allKept = (page: Page): Promise<void> =>
  page.evaluate(async () => {
    await navigator.serviceWorker.ready;
    // Builds from before 2027 were ready only then.
    const saysSo = /['"`]whole['"`]/.test(await (await fetch('offline-worker.js')).text());
    while (saysSo && !(await caches.match('whole'))) await new Promise(done => setTimeout(done, 200));
  });

/** When all is on the phone, and how many files that is. */
async function offline({ newcomer }: Setting, address: string): Promise<[name: string, figure: string]> {
  const page = await newcomer();
  await page.goto(address, { waitUntil: 'commit' });
  await inTime(allKept(page), 'all files', LONG_S);
  const [after, files] = await page.evaluate(async () => {
    const after = performance.now();
    const kept = (await caches.keys()).find(name => name.startsWith('qz-app-'))!;
    return [after, (await (await caches.open(kept)).keys()).length] as const;
  });
  await page.context().close();
  return ['all of it on the phone', `${files} files, after ${seconds(after)}`];
}

/** The first visit with one bar of signal. */
export const line: Measure = async setting => {
  const { port, close } = await slowLine(Number(new URL(setting.address).port));
  const figures: [string, string][] = [];
  for (const [name, [button, screen]] of Object.entries(TAPS)) {
    const { bar, took } = await firstTap(setting, `https://localhost:${port}/`, button, screen);
    if (!figures.length) figures.push(['the bar of tabs', seconds(bar)]);
    figures.push([name, `${seconds(took)} after the tap`]);
  }
  figures.push(await offline(setting, `https://localhost:${port}/`));
  close();
  return figures;
};
