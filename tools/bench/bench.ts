import { type Browser, type CDPSession, chromium, type Page } from 'playwright';
import { moveClock } from '../../test/town-hour.mjs';
import { business } from './business';
import { card } from './card';
import { category } from './category';
import { certificate } from './certificate';
import { chat } from './chat';
import { counter } from './counter';
import { discover } from './discover';
import { editor } from './editor';
import { explore } from './explore';
import { feed } from './feed';
import { firstFling } from './first-fling';
import { history } from './history';
import { homeward } from './homeward';
import { inTime } from './in-time';
import { largeTown } from './large-town';
import { line } from './line';
import { listings } from './listings';
import { living, livingMoves } from './living';
import { map } from './map';
import { me } from './me';
import { memory } from './memory';
import { plan } from './plan';
import { quick } from './quick';
import { reels } from './reels';
import { resting } from './resting';
import { search } from './search';
import { shop } from './shop';
import { start } from './start';
import { taxi } from './taxi';
import { walk } from './walk';

export interface Setting {
  page: Page;
  cdp: CDPSession;
  /** The page with a town of its own. */
  open(query?: string): Promise<void>;
  address: string;
  /** The page of somebody who has never been here. */
  newcomer(): Promise<Page>;
}

/** A group of figures; each is printed as a line. */
export type Measure = (setting: Setting) => Promise<[name: string, figure: string][]>;

export const measures: Record<string, Measure> = {
  start,
  line,
  'first-fling': firstFling,
  map,
  living,
  'living-moves': livingMoves,
  homeward,
  explore: setting => explore(setting),
  'explore-german': setting => explore(setting, { language: 'de' }),
  'explore-drawn': setting => explore(setting, { halfDrawn: true }),
  quick,
  me,
  discover: setting => discover(setting),
  'discover-drawn': setting => discover(setting, true),
  reels,
  editor,
  feed,
  chat,
  search,
  category,
  listings,
  card,
  business,
  shop,
  counter,
  walk,
  taxi,
  plan,
  history,
  'large-town': largeTown,
  resting,
  memory,
};

/** The processor of a cheap phone, seen from a fast one. */
const SLOWED = 4;

/**
 * The browser gives new objects room by the machine's memory, and clears it as a whole: 32 MB with 16 GB and more, 8 MB on a
 * phone with 4 GB.
 */
const MEMORY = '--js-flags=--max-semi-space-size=8';

/** The slow line has a certificate for which nobody vouches. */
const UNKNOWN = `--ignore-certificate-errors-spki-list=${certificate.print}`;

/** The longest measure watches the map for ten minutes. */
const LONGEST_S = 15 * 60;
const CLOSING_S = 10;

interface Given {
  chromium: string;
  /** The build to measure; before it, another one to compare it with. */
  addresses: string[];
  /** The town's clock, and that of each page, ms. */
  clockMoved: number;
  only?: string;
}

export async function bench(given: Given): Promise<void> {
  for (const [name, measure] of Object.entries(measures)) {
    if (given.only && given.only !== name) continue;
    for (const address of given.addresses) {
      console.log(`\n${name}${address === given.addresses.at(-1) ? '' : ', the other build'}`);
      // Each has a browser of its own: what one leaves behind does not slow down the next.
      const args = [MEMORY, UNKNOWN];
      const browser = await chromium.launch({ executablePath: given.chromium, args });
      try {
        const figures = await inTime(measured(browser, address, given.clockMoved, measure), name, LONGEST_S);
        for (const [figure, value] of figures) console.log(`  ${figure}: ${value}`);
      } catch (error) {
        console.log(`  No figures. ${(error as Error).message}`);
        process.exitCode = 1;
      }
      await inTime(browser.close(), 'closing the browser', CLOSING_S).catch(() => {});
    }
  }
}

async function measured(
  browser: Browser,
  address: string,
  clockMoved: number,
  measure: Measure,
): ReturnType<Measure> {
  const newcomer = async (): Promise<Page> => {
    const context = await browser.newContext({
      viewport: { width: 390, height: 844 },
      hasTouch: true,
      isMobile: true,
    });
    await context.addInitScript(moveClock, clockMoved);
    // The invitation to install the app is no part of what is measured.
    await context.addInitScript(() => localStorage.setItem('qz34-get', '1'));
    const page = await context.newPage();
    const cdp = await context.newCDPSession(page);
    await cdp.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
    return page;
  };
  const page = await newcomer();
  const cdp = await page.context().newCDPSession(page);
  const open = async (query = ''): Promise<void> => {
    await page.goto(`${address}/${query}`);
  };
  return measure({ page, cdp, open, address, newcomer });
}
