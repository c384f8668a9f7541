import type { BrowserContext, Locator, Page } from 'playwright';
import { runnerImport } from 'vite';
import type { BrowserCommand } from 'vitest/node';
import type { serve as Serve } from '../local-server/serve.ts';
import { plainSpaces } from './plain-spaces.ts';

/** The steps of a journey, as they happen in a browser of its own: the built app and the local server. */

interface Journey {
  context: BrowserContext;
  page: Page;
  address: string;
}
const journeys = new Map<string, Journey>();

let address: Promise<string> | undefined;

/** One server for all journeys; each has a town of its own on it. */
async function startServer(): Promise<string> {
  const { module } = await runnerImport<{ serve: typeof Serve }>('./local-server/serve.ts', {
    configFile: false,
    logLevel: 'warn',
  });
  const { port, unref } = await module.serve({ port: 0, dist: 'dist', testing: true });
  unref();
  return `http://localhost:${port}`;
}

/** The last button or link whose name holds these words, as they are written. */
function named(page: Page, words: string): Locator {
  const sought = words.replace(/\W/g, '\\$&').replaceAll('\\ ', '\\s');
  const name = new RegExp(`(?<!\\w)${sought}(?!\\w)`);
  return (
    page
      .getByRole('button', { name })
      .or(page.getByRole('link', { name }))
      .locator('visible=true')
      // What lies under a sheet takes no taps.
      .and(page.locator(':not([inert] *)'))
      .last()
  );
}

/** A machine that does much else at the same time is slow, ms. */
const PATIENCE = 60_000;

/** The app takes a tap right after scrolling for a finger that stops it. No thumb is as fast as a test, ms. */
const SETTLED = 150;

const steps = {
  async tap({ page }: Journey, name: string) {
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
    await page.waitForTimeout(SETTLED);
    await button.tap({ timeout: PATIENCE });
  },
  /** Touches a point of the screen. */
  touch: ({ page }: Journey, x: number, y: number) => page.touchscreen.tap(x, y),
  fill: ({ page }: Journey, label: string, text: string) =>
    page.getByLabel(label).locator('visible=true').last().fill(text, { timeout: PATIENCE }),
  /** Goes on by keyboard to the next control that the accessibility tree calls so. */
  async reach({ page }: Journey, name: string) {
    const words = new RegExp(`^- \\w+ ".*(?<!\\w)${name}(?!\\w)`);
    for (let tabs = 0; tabs < 150; tabs++) {
      await page.keyboard.press('Tab');
      const here = page.locator(':focus');
      // After the last control the browser's own come.
      if ((await here.count()) && words.test(await here.ariaSnapshot())) return;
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
  reload: ({ page }: Journey) => page.reload(),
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
  wait: ({ page }: Journey, ms: number) => page.waitForTimeout(ms),
  picture: ({ page }: Journey, path: string) => page.screenshot({ path }),
  async reopen(journey: Journey) {
    await journey.page.close();
    journey.page = await journey.context.newPage();
    await journey.page.goto(journey.address);
  },
  close: ({ context }: Journey) => context.close(),
};
export type Steps = typeof steps;

/** Opens the built app on a fresh town; `query` goes behind its address. */
const openJourney: BrowserCommand<[phone: string, query: string, town?: string]> = async (
  { context },
  phone,
  query,
  town = phone,
) => {
  address ??= startServer();
  const server = await address;
  const own = await context.browser()!.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'en-GB',
    timezoneId: 'Europe/Rome',
  });
  await own.addInitScript(plainSpaces);
  await own.addInitScript(base => {
    localStorage.setItem('qz-server', base);
    // Nobody is invited to install the app in the middle of a journey.
    localStorage.setItem('qz34-get', '1');
  }, `${server}/t/${town}`);
  const page = await own.newPage();
  const journey = { context: own, page, address: `${server}/${query}` };
  journeys.set(phone, journey);
  await page.goto(journey.address);
  return `${server}/t/${town}`;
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
    return (await take(journey, ...args)) ?? null;
  } catch (error) {
    // What stood there instead says more than what was missing.
    const shown = await journey.page.locator('body').ariaSnapshot({ timeout: 5000 }).catch(String);
    throw new Error(
      `${step}(${args.join()}): ${(error as Error).message}\nThe screen showed:\n${shown.slice(-3000)}`,
    );
  }
};

export const journeyCommands = { openJourney, journeyStep };
