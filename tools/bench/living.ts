import type { CDPSession, Page } from 'playwright';
import type { Measure, Setting } from './bench';
import { workPerFrame } from './frames';
import { apart, drag, drawn, MIDDLE, moving, onScreen, type Point, pause, RESTS } from './map';

/** What the figures of the living map cost over Shela. */

const SETTLES = 5000;
/** What the page fetches ahead after its start is no part of it, ms. */
const STARTED = 20_000;
const SECONDS = 10;

/** The page's own work in a second in which nobody touches it, and how many figures there are. */
async function atRest(page: Page): Promise<string> {
  const { all, longest } = await workPerFrame(page, () => pause(SECONDS * 1000));
  const figures = await page.evaluate(() => document.querySelectorAll('#actorLayer .actor').length);
  return `${(all / SECONDS).toFixed(0)} ms a second, longest task ${longest.toFixed(0)} ms, ${figures} figures`;
}

const tapOn = (page: Page, selector: string): Promise<void> =>
  page.evaluate(button => document.querySelector<HTMLElement>(button)!.click(), selector);

/** Other apps are in front, or the map is again. */
export const hide = (page: Page, hidden: boolean): Promise<void> =>
  page.evaluate(value => {
    Object.defineProperty(document, 'hidden', { value, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, hidden);

/** The square of the village, where the coffee seller stands. */
const SQUARE: Point = [915.6, 985.9];

/** Zooms in on the square by so many times. */
async function closer(page: Page, cdp: CDPSession, times: number): Promise<void> {
  const [x, y] = await onScreen(page, SQUARE);
  // A finger that stays where it is would tap on whoever stands there.
  if (Math.hypot(x - MIDDLE[0], y - MIDDLE[1]) > 20) {
    await drag(cdp, [[x, y]], [MIDDLE], 20, RESTS);
    await drawn(page);
  }
  await drag(cdp, apart(15), apart(15 * times), 30, RESTS);
  await drawn(page);
}

const FIRST = { state: 'attached', timeout: 90_000 } as const;

/** The page with a view of the whole village. */
export async function amongPeople({
  page,
  cdp,
  open,
}: Pick<Setting, 'page' | 'cdp' | 'open'>): Promise<void> {
  await open();
  await page.locator('#actorLayer').waitFor(FIRST);
  await closer(page, cdp, 5.5);
  await page.locator('.actor').first().waitFor(FIRST);
}

export const living: Measure = async setting => {
  const { page, cdp } = setting;
  await amongPeople(setting);
  await pause(STARTED);
  const figures: [string, string][] = [];
  const rest = async (name: string): Promise<void> => {
    await pause(SETTLES);
    figures.push([name, await atRest(page)]);
  };
  await rest('30 units wide');
  await hide(page, true);
  await rest('another app in front');
  await hide(page, false);
  await tapOn(page, '.kn-me');
  await rest('another tab');
  // Whoever comes back begins with the overview.
  await tapOn(page, '.kn-explore');
  await drawn(page);
  for (const times of [6.5, 6.5, 6.5]) await closer(page, cdp, times);
  await rest('closest view');
  return figures;
};

/** What a moving map costs while people walk on it. */
export const livingMoves: Measure = async setting => {
  await amongPeople(setting);
  return moving(setting.page, setting.cdp);
};
