import type { CDPSession, Page } from 'playwright';
import type { Measure } from './bench';
import { percentile, workPerFrame } from './frames';
import { busyChannel } from './full-town';
import { inTime } from './in-time';

/** What the map costs while it moves over the old town: the page's own work in each frame, and its longest task. */

export type Point = [x: number, y: number];

export const pause = (ms: number): Promise<void> => new Promise(done => setTimeout(done, ms));

/** Moves fingers along straight lines, a step for each frame, and lifts them in full swing or after a rest. */
export async function drag(
  cdp: CDPSession,
  from: Point[],
  to: Point[],
  steps: number,
  rest = 0,
): Promise<void> {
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
  await pause(rest);
  await send('touchEnd');
}

const PATIENCE_S = 60;

/**
 * Asked by the page itself: with the driver's own ways of waiting and pressing come listeners of its own, which cost
 * every touch some milliseconds.
 */
const still = (page: Page): Promise<void> =>
  inTime(
    page.evaluate(
      () =>
        new Promise(done => {
          const look = (): void => {
            if (document.querySelector('#mapmove.moving')) setTimeout(look, 40);
            else done();
          };
          look();
        }),
    ),
    'the map comes to rest',
    PATIENCE_S,
  );

/** Until the map is at rest and whole. */
export async function drawn(page: Page): Promise<void> {
  await still(page);
  await pause(DRAWN_MS);
}

/** Until a movement has begun, and until the resting map has drawn all it wants. */
const BEGUN_MS = 50;
const DRAWN_MS = 2500;
/** The page is watched for so long after each: what is cleared away later is seen during the next one. */
const AFTER_MS = 1500;

const GOAL = 10;
const within = (frames: number[]): number => (100 * frames.filter(ms => ms < GOAL).length) / frames.length;

type Movement = [name: string, move: () => Promise<void>];

/** Whatever else the machine does disturbs some runs: the middle one of so many counts. */
const RUNS = 5;

/** What the page does in each frame while the map moves, and its longest task until some time after. */
async function measured(page: Page, movements: Movement[]): Promise<[string, string][]> {
  const runs = movements.map((): Awaited<ReturnType<typeof workPerFrame>>[] => []);
  for (let run = 0; run < RUNS; run++) {
    for (const [i, [, move]] of movements.entries()) {
      const moves = async (): Promise<void> => {
        await move();
        await pause(BEGUN_MS);
        await still(page);
      };
      runs[i]!.push(await workPerFrame(page, moves, () => pause(AFTER_MS)));
    }
  }
  return movements.map(([name], i) => {
    const middle = <T>(sorted: T[]): T => sorted[Math.floor(RUNS / 2)]!;
    const { frames } = middle(runs[i]!.toSorted((a, b) => within(a.frames) - within(b.frames)));
    const longest = runs[i]!.map(run => run.longest).sort((a, b) => a - b);
    const [half, most] = [50, 95].map(of100 => percentile(frames, of100).toFixed(1));
    const tasks = [middle(longest), longest.at(-1)!].map(ms => ms.toFixed(0));
    const figures = `half of them ${half} ms, 95 of 100 ${most} ms, longest task ${tasks[0]} ms, at worst ${tasks[1]} ms`;
    return [name, `${within(frames).toFixed(0)}% of ${frames.length} frames under ${GOAL} ms (${figures})`];
  });
}

/** Around here the houses stand closest. */
const OLD_TOWN: Point = [880, 932];
export const MIDDLE: Point = [195, 260];

/** Where a point of the resting map is on the screen. */
export const onScreen = (page: Page, [x, y]: Point): Promise<Point> =>
  page.evaluate(
    ([x, y]) => {
      const overlay = document.querySelector<SVGSVGElement>('#mapsvg')!;
      const { x: px, y: py } = new DOMPoint(x, y).matrixTransform(overlay.getScreenCTM()!);
      return [px, py];
    },
    [x, y] as const,
  );

/** Fingers that rest for so long leave the map where it is, ms. */
export const RESTS = 300;

/** Two fingers on either side of the middle, so far from it. */
export const apart = (by: number): Point[] => [-by, by].map(off => [MIDDLE[0] + off, MIDDLE[1] + off]);

export const map: Measure = async ({ page, cdp, open }) => {
  await busyChannel(page);
  await open();
  await pause(8000);
  await drag(cdp, [await onScreen(page, OLD_TOWN)], [MIDDLE], 20, RESTS);
  await drawn(page);
  for (const wider of [60, 45]) {
    await drag(cdp, apart(15), apart(wider), 20, RESTS);
    await drawn(page);
  }
  return moving(page, cdp);
};

/**
 * All ways in which the map is moved from where it is and back. Fingers begin above y = 350: further down they would move
 * the explore sheet.
 */
export async function moving(page: Page, cdp: CDPSession): Promise<[string, string][]> {
  const touched = await measured(page, [
    ['fling', () => drag(cdp, [[230, 320]], [[110, 160]], 7)],
    ['fling back', () => drag(cdp, [[110, 160]], [[230, 320]], 7)],
    ['pinch in', () => drag(cdp, apart(15), apart(110), 30)],
    ['pinch out', () => drag(cdp, apart(110), apart(15), 30)],
  ]);
  await page.evaluate(() => document.getElementById('mapwrap')!.focus({ preventScroll: true }));
  const flights = await measured(page, [
    ['flight in', () => page.keyboard.press('+')],
    ['flight out', () => page.keyboard.press('-')],
  ]);
  return [...touched, ...flights];
}
