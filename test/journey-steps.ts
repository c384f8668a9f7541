import { once } from 'node:events';
import { cp, mkdtemp, readFile, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import type { Browser, BrowserContext, Locator, Page, Request } from 'playwright';
import type { BrowserCommand } from 'vitest/node';
import { plainSpaces } from './plain-spaces.ts';
import { moveClock, untilTownHour } from './town-hour.mjs';
import { watchDrawn } from './watch-drawn.ts';

/** The steps of a journey, as they happen in a browser of its own: the built app and the local server. */

interface Phone {
  context: BrowserContext;
  page: Page;
  /** What the page has asked for and not got yet, without pictures and films. */
  asked: Set<Request>;
  /** What it has drawn of values that are missing. */
  missing: string[];
}

interface Journey extends Phone {
  address: string;
  /** Its town's own address. */
  town: string;
  /** The app stands on the screen. */
  begun?: boolean;
  /** When a finger last tapped. */
  tapped?: number;
}
const journeys = new Map<string, Journey>();

let address: Promise<string> | undefined;

/** Serves the built app and fresh towns from a thread of its own; gives the address. */
export async function startServer(dist = 'dist'): Promise<string> {
  const server = new Worker('./test/journey-server.mjs', { workerData: { dist } });
  const [port] = await once(server, 'message');
  server.unref();
  return `http://localhost:${port}`;
}

/** Whoever begins a whole run builds the app meanwhile, and says when it is there. */
const built = process.env.WHOLE_APP && process.send ? once(process, 'message') : undefined;

/** One server for all journeys, beside the one that runs the tests; each has a town of its own on it. */
export const journeyServer = (): Promise<string> => {
  address ??= Promise.resolve(built).then(() => startServer());
  return address;
};

/** Where the app stands that is renewed in the middle of its journey. */
let renewable: Promise<string> | undefined;

async function renewableServer(): Promise<string> {
  await built;
  renewable = mkdtemp(join(tmpdir(), 'app-'));
  await cp('dist', await renewable, { recursive: true });
  return startServer(await renewable);
}

/** Puts up the same app as another build. */
async function renewed(): Promise<void> {
  const dist = await renewable!;
  const name = await readFile(join(dist, 'build.txt'), 'utf8');
  for (const file of ['index.html', 'build.txt', 'offline-worker.js'].map(file => join(dist, file)))
    await writeFile(file, (await readFile(file, 'utf8')).replaceAll(name, 'abcdef01'));
}

/** The last button, link or chip whose name holds these words, as they are written. */
function named(page: Page, words: string): Locator {
  const sought = words.replace(/\W/g, '\\$&').replaceAll('\\ ', '\\s');
  const name = new RegExp(`(?<!\\w)${sought}(?!\\w)`);
  return (
    page
      .getByRole('button', { name })
      .or(page.getByRole('link', { name }))
      .or(page.locator('.chooser label', { hasText: name }))
      .locator('visible=true')
      // What lies under a sheet takes no taps. Each thing found is asked, not the whole page once more.
      .locator('xpath=self::*[not(ancestor::*[@inert])]')
      .last()
  );
}

const SIZE = { width: 390, height: 844 };

/** A machine that does much else at the same time is slow, ms. */
const PATIENCE = 180_000;

/**
 * The app takes a tap in the midst of scrolling for a finger that stops it: it has to have heard that it is over. Says
 * whether a button asks something.
 */
const settles = (page: Page): Promise<boolean> =>
  page.evaluate(async () => {
    for (const _ of [1, 2]) await new Promise(requestAnimationFrame);
    return document.querySelector('[data-sure]') !== null;
  });

async function begin(journey: Journey): Promise<void> {
  if (journey.begun) return;
  journey.begun = true;
  await journey.page.goto(journey.address);
}

/** As the app itself does it: only then it knows in time, and takes no step in its history that would call it off. */
async function reload(page: Page): Promise<void> {
  const loaded = page.waitForEvent('load', { timeout: PATIENCE });
  await page.evaluate(() => void setTimeout(() => location.reload()));
  await loaded;
}

const steps = {
  /** Asks the town beside the app, as the person who is signed in. */
  ask: ({ page, town }: Journey, path: string, body?: object): Promise<unknown> =>
    page.evaluate(
      async ([address, text]) => {
        const headers = { 'X-QZ-Token': localStorage.getItem('qz-token') ?? '' };
        const answer = await fetch(address, { method: text ? 'POST' : 'GET', headers, body: text });
        return answer.json();
      },
      [`${town}/${path}`, body && JSON.stringify(body)] as const,
    ),
  /** Its server has another way to say that a text, a list or a record is empty: with null, or not at all. */
  saysNothing: ({ page }: Journey, way: 'with null' | 'not at all') =>
    page.route('**/api/**', async route => {
      // Without an answer it fails, as it would by itself.
      const answer = await route.fetch().catch(() => undefined);
      if (!answer) return route.abort();
      const body = JSON.stringify(await answer.json(), function (this: unknown, _, value) {
        const isEmpty = value === '' || (typeof value === 'object' && !Object.keys(value ?? {}).length);
        if (!isEmpty || Array.isArray(this)) return value;
        return way === 'with null' ? null : undefined;
      });
      await route.fulfill({ response: answer, body });
    }),
  /** Opens the app for whom this token belongs to. */
  async enter(journey: Journey, token: string) {
    await journey.page.evaluate(text => localStorage.setItem('qz-token', text), token);
    if (journey.begun) await reload(journey.page);
    else await begin(journey);
  },
  async tap(journey: Journey, name: string) {
    const { page, tapped = 0 } = journey;
    const button = named(page, name);
    // The screen before may have had one too: what goes away meanwhile is looked for anew.
    const stands = () =>
      button.tap({ trial: true, timeout: 10_000 }).then(
        () => true,
        error => {
          if (error.name !== 'TimeoutError') throw error;
          return false;
        },
      );
    for (const end = Date.now() + PATIENCE; Date.now() < end && !(await stands()); );
    // What has just come is read before it is tapped; a question that is answered sooner counts as a double tap.
    await settles(page);
    const reads = (await button.getAttribute('data-sure')) ? 1000 : 600;
    // So does whatever is tapped in the same place before a second is over.
    await page.waitForTimeout(Math.max(reads, tapped + 1000 - Date.now()));
    await button.tap({ timeout: PATIENCE });
    journey.tapped = Date.now();
  },
  /** Touches a point of the screen. */
  touch: ({ page }: Journey, x: number, y: number) => page.touchscreen.tap(x, y),
  fill: ({ page }: Journey, label: string, text: string) =>
    page
      .getByLabel(label)
      // A sheet may be called like its field, and stands there a moment before it.
      .and(page.locator('input, textarea, select, [contenteditable]'))
      .locator('visible=true')
      .last()
      .fill(text, { timeout: PATIENCE }),
  /** Goes on by keyboard to the next control that the accessibility tree calls so. */
  async reach({ page }: Journey, name: string) {
    const words = new RegExp(`^- \\w+ ".*(?<!\\w)${name}(?!\\w)`);
    for (let tabs = 0; tabs < 150; tabs++) {
      await page.keyboard.press('Tab');
      const here = page.locator(':focus');
      // After the last control the browser's own come, and what is drawn anew is gone before it is read.
      if ((await here.count()) && words.test(await here.ariaSnapshot({ timeout: 5000 }).catch(String)))
        return;
    }
    throw new Error(`No tab leads to "${name}"`);
  },
  async keys({ page }: Journey, ...keys: string[]) {
    for (const key of keys) await page.keyboard.press(key);
  },
  type: ({ page }: Journey, text: string) => page.keyboard.type(text),
  see: ({ page }: Journey, text: string) =>
    page.getByText(text).locator('visible=true').first().waitFor({ timeout: PATIENCE }),
  notSee: ({ page }: Journey, text: string) =>
    page.getByText(text).locator('visible=true').first().waitFor({ state: 'hidden', timeout: PATIENCE }),
  /** Does what a button that calls this operation does, and waits for its code. Before the first button nobody listens. */
  async open({ page }: Journey, ...action: unknown[]) {
    await page.locator('#nav button').first().waitFor({ timeout: PATIENCE });
    await page.evaluate(
      async tap => {
        const button = document.createElement('button');
        button.dataset.tap = tap;
        document.body.append(button);
        button.click();
        while (button.ariaBusy === 'true') await new Promise(requestAnimationFrame);
        button.remove();
      },
      JSON.stringify([action]),
    );
  },
  text: async ({ page }: Journey) => (await page.locator('#frame').innerText()).replaceAll('\u00A0', ' '),
  back: ({ page }: Journey) => page.evaluate(() => history.back()),
  size: ({ page }: Journey, width: number, height: number) => page.setViewportSize({ width, height }),
  reload: ({ page }: Journey) => reload(page),
  /** Waits until the phone has kept the app's own files, with which it opens without signal. */
  async keepApp({ page }: Journey) {
    await page.waitForFunction(() => 'keepApp' in globalThis, undefined, { timeout: PATIENCE });
    await page.evaluate(() => (globalThis as unknown as { keepApp(): Promise<void> }).keepApp());
  },
  /** This phone keeps no files: the page has only what it has fetched by itself. */
  async keepNothing({ page }: Journey) {
    await page.waitForFunction(() => 'keepNothing' in globalThis, undefined, { timeout: PATIENCE });
    await page.evaluate('keepNothing()');
  },
  /** What other journeys have loaded in this browser is no longer at hand. */
  async forgetFiles({ page }: Journey) {
    const browser = await page.context().newCDPSession(page);
    await browser.send('Network.clearBrowserCache');
    await browser.detach();
  },
  /** A newer build stands at the app's address, and the phone hears of it. For journeys of the kind "renewed". */
  async renew({ page }: Journey) {
    await renewed();
    const isWaiting = () =>
      page.evaluate(async () => {
        const worker = await navigator.serviceWorker.getRegistration();
        await worker?.update();
        return !!(worker?.installing ?? worker?.waiting);
      });
    // A phone stops a worker that has nothing to do; it lets run the one that a program watches.
    const phone = await page.context().newCDPSession(page);
    await phone.send('ServiceWorker.enable');
    while (await isWaiting()) {
      await page.waitForTimeout(2000);
      await phone.send('ServiceWorker.stopAllWorkers');
    }
  },
  /** Taps a notification of the phone itself that leads there. */
  async tapPhoneNote({ context, page }: Journey, link: string) {
    await page.evaluate('navigator.serviceWorker.ready.then(() => true)');
    // A browser without windows shows no notifications.
    const notification = `{ data: ${JSON.stringify(link)}, close() {} }`;
    await context
      .serviceWorkers()[0]!
      .evaluate(
        `dispatchEvent(Object.assign(new ExtendableEvent('notificationclick'), { notification: ${notification} }))`,
      );
  },
  offline: ({ context }: Journey, off: boolean) => context.setOffline(off),
  /** Runs a line of script in the page and gives its result. */
  run: ({ page }: Journey, script: string) => page.evaluate(script),
  /** Runs a line of script until it gives the same twice, and gives that: what moved has come to rest. */
  async rests({ page }: Journey, script: string) {
    for (let before: string | undefined; ; ) {
      const now = JSON.stringify(await page.evaluate(script));
      if (now && now !== 'null' && now === before) return JSON.parse(now) as unknown;
      before = now;
      await page.waitForTimeout(400);
      await page.evaluate(() => new Promise(requestAnimationFrame));
    }
  },
  /** Lets a moment pass, and all that was asked for arrive. */
  async arrived({ page, asked }: Journey) {
    const end = Date.now() + 5000;
    do await page.waitForTimeout(100);
    while (asked.size && Date.now() < end);
  },
  wait: ({ page }: Journey, ms: number) => page.waitForTimeout(ms),
  picture: ({ page }: Journey, path: string) => page.screenshot({ path }),
  async reopen(journey: Journey) {
    await journey.page.close();
    journey.page = await journey.context.newPage();
    await journey.page.goto(journey.address);
  },
  async close({ town, ...phone }: Journey) {
    const unmet = await (await fetch(`${town}/test/fault`)).json();
    // A page that is still on its way somewhere is closed.
    await handBack(phone).catch(() => phone.context.close());
    if (unmet.length) throw new Error(`Faults that no request has met: ${JSON.stringify(unmet)}`);
  },
};
export type Steps = typeof steps;

/** Before the app is opened a town is made ready, and somebody signs in: that saves opening it twice. */
const FIRST: (keyof Steps)[] = ['ask', 'enter', 'saysNothing'];

/**
 * Runs in the page: few journeys need the app's files on the phone, and fetching them all costs as much as a journey. Nor are
 * screens loaded ahead before that.
 */
function keepLater(): void {
  const { serviceWorker } = navigator;
  const register = serviceWorker.register.bind(serviceWorker);
  serviceWorker.register = (...worker) =>
    new Promise((registered, refused) => {
      const keepNothing = () => refused(new DOMException('No workers here', 'SecurityError'));
      const keepApp = async () => {
        serviceWorker.register = register;
        registered(await register(...worker));
        while (!(await caches.match('whole'))) await new Promise(done => setTimeout(done, 50));
      };
      Object.assign(globalThis, { keepApp, keepNothing });
    });
}

/** A page of the app's address that runs none of it. */
const STILL = 'licences.txt';

async function newPhone(browser: Browser, server: string): Promise<Phone> {
  const context = await browser.newContext({
    viewport: SIZE,
    hasTouch: true,
    isMobile: true,
    locale: 'en-GB',
    timezoneId: 'Europe/Rome',
    // Boats that sail over the map for their own sake take half a processor of a browser that has no graphics card.
    reducedMotion: 'reduce',
  });
  await context.addInitScript(plainSpaces);
  const missing: string[] = [];
  await context.exposeFunction('drewMissing', (around: string) => missing.push(around));
  await context.addInitScript(watchDrawn);
  await context.addInitScript(moveClock, untilTownHour());
  await context.addInitScript(keepLater);
  const asked = new Set<Request>();
  context.on('request', request => /fetch|script/.test(request.resourceType()) && asked.add(request));
  context.on('requestfinished', request => asked.delete(request));
  context.on('requestfailed', request => asked.delete(request));
  const page = await context.newPage();
  await page.goto(`${server}/${STILL}`);
  return { context, page, asked, missing };
}

/** Phones that journeys have handed back, as good as new. */
const atHand: Phone[] = [];

/** The browser still knows the app's code in a page that has run it, and opens it there with half the work. */
async function handBack({ context, page, asked, missing }: Phone): Promise<void> {
  await page.unrouteAll({ behavior: 'ignoreErrors' });
  await context.setOffline(false);
  await page.setViewportSize(SIZE);
  const { origin } = new URL(page.url());
  await page.goto(`${origin}/${STILL}`);
  const hasKeptApp = await page.evaluate(async () => {
    localStorage.clear();
    sessionStorage.clear();
    return (await navigator.serviceWorker.getRegistrations()).length > 0;
  });
  // That would open it from what is kept.
  if (hasKeptApp) return context.close();
  const browser = await context.newCDPSession(page);
  await browser.send('Storage.clearDataForOrigin', {
    origin,
    storageTypes: 'cookies,indexeddb,cache_storage',
  });
  await browser.send('Page.resetNavigationHistory');
  await browser.detach();
  asked.clear();
  atHand.push({ context, page, asked, missing });
}

/** Opens the built app on a fresh town; `query` goes behind its address. */
const openJourney: BrowserCommand<[phone: string, query: string, town?: string]> = async (
  { context },
  name,
  query,
  townName = name,
) => {
  const ownServer = name.startsWith('renewed');
  const server = await (ownServer ? renewableServer() : journeyServer());
  const phone = (!ownServer && atHand.pop()) || (await newPhone(context.browser()!, server));
  const town = `${server}/t/${townName}`;
  await phone.page.evaluate(base => {
    localStorage.setItem('qz-server', base);
    // Nobody is invited to install the app in the middle of a journey.
    localStorage.setItem('qz34-get', '1');
  }, town);
  journeys.set(name, { ...phone, address: `${server}/${query}`, town });
  return town;
};

const journeyStep: BrowserCommand<[phone: string, step: keyof Steps, args: unknown[]]> = async (
  _context,
  phone,
  step,
  args,
) => {
  const take = steps[step] as (journey: Journey, ...args: unknown[]) => Promise<unknown>;
  const journey = journeys.get(phone)!;
  try {
    if (!FIRST.includes(step)) await begin(journey);
    const gives = (await take(journey, ...args)) ?? null;
    const [drawn] = journey.missing.splice(0);
    if (drawn) throw new Error(`It has drawn: ${drawn}`);
    return gives;
  } catch (error) {
    // What stood there instead says more than what was missing.
    const shown = await journey.page.locator('body').ariaSnapshot({ timeout: 5000 }).catch(String);
    throw new Error(
      `${step}(${args.join()}): ${(error as Error).message}\nThe screen showed:\n${shown.slice(-3000)}`,
    );
  }
};

export const journeyCommands = { openJourney, journeyStep };
