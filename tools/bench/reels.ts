import type { CDPSession, Page } from 'playwright';
import type { Measure } from './bench';
import { swollen } from './explore';
import { percentile, workPerFrame } from './frames';

const ms = (time: number): string => `${time.toFixed(1)} ms`;

const STEPS = 8;
const STEP = 12;

/** A finger that flicks upwards over so many pixels, as a person does: the page runs on after it. */
export async function flick(cdp: CDPSession, page: Page, distance: number): Promise<void> {
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number): Promise<unknown> =>
    cdp.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 190, y }] });
  const from = 650;
  await touch('touchStart', from);
  for (let step = 1; step <= STEPS; step++) {
    await page.waitForTimeout(STEP);
    await touch('touchMove', from - (distance * step) / STEPS);
  }
  await touch('touchEnd');
}

/** Time from when the next reel has the screen until its film or picture stands there. */
async function firstFrame(page: Page, cdp: CDPSession): Promise<number> {
  const shown = page.evaluate(
    () =>
      new Promise<number>(done => {
        const before = document.querySelector('.v30-media.now');
        let arrived = 0;
        const look = (): void => {
          const now = document.querySelector('.v30-media.now');
          const slide = now?.querySelector('.k6s.on');
          if (now !== before) arrived ||= performance.now();
          const picture = slide?.querySelector('img');
          const film = slide?.querySelector('video');
          const there = picture
            ? picture.complete && picture.naturalWidth > 0
            : !film || film.readyState >= 2;
          if (arrived && there) done(performance.now() - arrived);
          else requestAnimationFrame(look);
        };
        look();
      }),
  );
  await flick(cdp, page, 300);
  return shown;
}

interface Held {
  bytes: number;
  nodes: number;
}

async function held(cdp: CDPSession): Promise<Held> {
  await cdp.send('HeapProfiler.collectGarbage');
  const { usedSize } = await cdp.send('Runtime.getHeapUsage');
  const { nodes } = await cdp.send('Memory.getDOMCounters');
  return { bytes: usedSize, nodes };
}

async function look(page: Page, many: number): Promise<void> {
  for (let at = 0; at < many; at++) {
    await page.keyboard.press('ArrowDown');
    await page.waitForTimeout(90);
  }
}

const memory = ({ bytes, nodes }: Held): string => `${(bytes / 1_048_576).toFixed(1)} MB, ${nodes} nodes`;

/** Discover flung through a full catalogue, and reels flicked one after the other. */
export const reels: Measure = async ({ page, cdp, open }) => {
  await page.route('**/api/items?limit=500*', async route => {
    const answer = await route.fetch();
    await route.fulfill({ json: swollen(await answer.json()) });
  });
  await open();
  await page.waitForTimeout(12_000);
  // A tap from within the page: looking for a button by its name is work that no person causes.
  const press = (button: string): Promise<void> =>
    page.evaluate(name => document.querySelector<HTMLElement>(name)!.click(), button);
  const opening = await workPerFrame(page, async () => {
    await press('.kn-discover');
    await page.waitForTimeout(3000);
  });
  const grid = await workPerFrame(page, async () => {
    for (let at = 0; at < 12; at++) {
      await flick(cdp, page, 450);
      await page.waitForTimeout(600);
    }
  });
  await page.evaluate(() => document.querySelector('#v-discover')!.scrollTo(0, 0));
  await press('.dv-reels');
  await page.waitForTimeout(2500);
  const waits: number[] = [];
  const flicks = await workPerFrame(page, async () => {
    for (let at = 0; at < 12; at++) {
      waits.push(await firstFrame(page, cdp));
      await page.waitForTimeout(500);
    }
  });
  await look(page, 20);
  const before = await held(cdp);
  await look(page, 200);
  const after = await held(cdp);
  return [
    ['longest task while Discover opens', ms(opening.longest)],
    ['work per frame of the grid, 95 of 100', ms(percentile(grid.frames, 95))],
    ['longest task while the grid scrolls', ms(grid.longest)],
    ['next reel, slowest first frame', ms(Math.max(...waits))],
    ['work per frame of a flick, 95 of 100', ms(percentile(flicks.frames, 95))],
    ['held after 20 reels', memory(before)],
    ['held after 200 more', memory(after)],
  ];
};
