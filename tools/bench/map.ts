import type { CDPSession, Page } from 'playwright';
import type { Measure } from './bench';
import { percentile, workPerFrame } from './frames';

/** What the map costs while it moves over the old town: the page's own work in each frame, and its longest task. */

type Point = [x: number, y: number];

const pause = (ms: number): Promise<void> => new Promise(done => setTimeout(done, ms));

/** Moves fingers along straight lines, a step for each frame, and lifts them in full swing. */
async function drag(cdp: CDPSession, from: Point[], to: Point[], steps: number): Promise<void> {
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', share?: number): Promise<unknown> =>
    cdp.send('Input.dispatchTouchEvent', {
      type,
      touchPoints:
        share === undefined
          ? []
          : from.map(([x, y], id) => ({
              id,
              x: x + (to[id]![0] - x) * share,
              y: y + (to[id]![1] - y) * share,
            })),
    });
  await send('touchStart', 0);
  for (let step = 1; step <= steps; step++) {
    await pause(16);
    await send('touchMove', step / steps);
  }
  await send('touchEnd');
}

const still = (page: Page): Promise<unknown> =>
  page.waitForFunction(() => !document.querySelector('#mapsvg.moving'));

/** Until the resting map has drawn all it wants. */
const DRAWN_MS = 2500;

const GOAL = 10;

/** What the page does in each frame while the map moves. */
async function measured(page: Page, name: string, move: () => Promise<void>): Promise<[string, string]> {
  const { frames, longest } = await workPerFrame(page, async () => {
    await move();
    await still(page);
  });
  await pause(DRAWN_MS);
  const within = (100 * frames.filter(ms => ms < GOAL).length) / frames.length;
  const [half, most] = [50, 95].map(of100 => percentile(frames, of100).toFixed(1));
  const figures = `half of them ${half} ms, 95 of 100 ${most} ms, longest task ${longest.toFixed(0)} ms`;
  return [name, `${within.toFixed(0)}% of ${frames.length} frames under ${GOAL} ms (${figures})`];
}

export const map: Measure = async ({ page, cdp, open }) => {
  await open();
  await page.waitForSelector('#mapsvg .pin');
  await pause(8000);
  const closer = (): Promise<void> =>
    drag(
      cdp,
      [
        [120, 190],
        [150, 220],
      ],
      [
        [60, 110],
        [210, 300],
      ],
      20,
    );
  // Over the densest part of the town.
  for (const _ of [1, 2]) {
    await closer();
    await still(page);
    await pause(DRAWN_MS);
  }
  const frame = page.locator('#mapwrap');
  return [
    await measured(page, 'fling', () => drag(cdp, [[200, 420]], [[110, 260]], 7)),
    await measured(page, 'pinch in', () =>
      drag(
        cdp,
        [
          [180, 280],
          [210, 310],
        ],
        [
          [70, 150],
          [320, 440],
        ],
        30,
      ),
    ),
    await measured(page, 'pinch out', () =>
      drag(
        cdp,
        [
          [70, 150],
          [320, 440],
        ],
        [
          [180, 280],
          [210, 310],
        ],
        30,
      ),
    ),
    await measured(page, 'flight in', () => frame.press('+')),
    await measured(page, 'flight out', () => frame.press('-')),
  ];
};

const megabytes = (bytes: number): string => `${(bytes / 1_048_576).toFixed(1)} MB`;

/** Memory of the page after one and after ten minutes of panning back and forth. */
export const memory: Measure = async ({ page, cdp, open }) => {
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await open();
  await pause(8000);
  const used = async (): Promise<string> => {
    await cdp.send('HeapProfiler.collectGarbage');
    const { metrics } = await cdp.send('Performance.getMetrics');
    const metric = (name: string): number => metrics.find(one => one.name === name)?.value ?? 0;
    return `${megabytes(metric('JSHeapUsedSize'))} script, ${metric('Nodes')} nodes`;
  };
  await cdp.send('Performance.enable');
  const figures: [string, string][] = [];
  const began = Date.now();
  for (const minutes of [1, 10]) {
    for (let way = 1; Date.now() - began < minutes * 60_000; way = -way) {
      for (let i = 0; i < 6; i++) {
        await drag(cdp, [[195, 300 + 80 * way]], [[195 - 60 * way, 300 - 80 * way]], 6);
        await pause(350);
      }
    }
    figures.push([`after ${minutes} min of panning`, await used()]);
  }
  await page.close();
  return figures;
};
