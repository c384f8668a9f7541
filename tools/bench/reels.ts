/*
 * Opens the reels, times 16 flicks to the next one, and then goes on by arrow key to see how
 * memory develops. The waits are timed inside the page, the work per frame by the recording around
 * the flicks. Heap and nodes are read after 20 key presses and after another 200, so the first
 * reading already includes reels that were passed.
 */
import type { CDPSession, Page } from 'playwright';
import type { Measure } from './bench';
import { flick } from './finger';
import { percentile, workPerFrame } from './frames';
import { fullTown } from './full-town';

const ms = (time: number): string => `${time.toFixed(1)} ms`;

/** From the finger that lifts after a flick until the next reel comes in with its picture or the first of its film. */
async function firstFrame(page: Page, cdp: CDPSession): Promise<number> {
  // Not awaited yet: the page has to find the next reel and listen for the lifted finger before
  // the flick begins.
  const shown = page.evaluate(
    () =>
      new Promise<number>(done => {
        const next = document.querySelector('.v30-media.now')!.nextElementSibling!;
        let lifted = 0;
        document.addEventListener('touchend', ({ timeStamp }) => (lifted = timeStamp), { once: true });
        const look = (): void => {
          const picture = next.querySelector('img');
          const film = next.querySelector('video');
          // From readyState 2 on, a film has data for its current frame. A broken picture is
          // complete too, but its naturalWidth is 0.
          const there = film ? film.readyState >= 2 : picture?.complete && picture.naturalWidth > 0;
          const inside = next.getBoundingClientRect().top < innerHeight;
          // The event's timeStamp and performance.now() share one clock: lifted at 5080 and there
          // at 5200 gives 120 ms. Before the finger lifts, the value is 0 and the look goes on,
          // even if the picture is ready.
          if (lifted && inside && there) done(performance.now() - lifted);
          else requestAnimationFrame(look);
        };
        look();
      }),
  );
  await flick(cdp, { from: 650, to: 350, ms: 96 });
  return shown;
}

interface Held {
  bytes: number;
  nodes: number;
}

async function held(cdp: CDPSession): Promise<Held> {
  // Collected first, so that only what is still referenced is counted.
  await cdp.send('HeapProfiler.collectGarbage');
  const { usedSize } = await cdp.send('Runtime.getHeapUsage');
  const { nodes } = await cdp.send('Memory.getDOMCounters');
  return { bytes: usedSize, nodes };
}

const memory = ({ bytes, nodes }: Held): string => `${(bytes / 1_048_576).toFixed(1)} MB, ${nodes} nodes`;

async function watch(page: Page, many: number): Promise<void> {
  for (let at = 0; at < many; at++) {
    await page.keyboard.press('ArrowDown');
    await page.waitForTimeout(90);
  }
}

const OPENS = '[data-tap*="v31ReelsTab"]';

/** Reels of a full catalogue, flicked one after the other. */
export const reels: Measure = async ({ page, cdp, open }) => {
  await fullTown(page);
  await open('?discover');
  await page.waitForSelector(OPENS);
  await page.waitForTimeout(12_000);
  const opening = await workPerFrame(page, async () => {
    await page.evaluate(button => document.querySelector<HTMLElement>(button)!.click(), OPENS);
    await page.waitForTimeout(2500);
  });
  // What the start has left behind is not swept up at the cost of the flicks.
  await held(cdp);
  const waits: number[] = [];
  const flicks = await workPerFrame(page, async () => {
    for (let at = 0; at < 16; at++) {
      waits.push(await firstFrame(page, cdp));
      await page.waitForTimeout(900);
    }
  });
  await watch(page, 20);
  const before = await held(cdp);
  await watch(page, 200);
  const after = await held(cdp);
  return [
    ['longest task while reels open', ms(opening.longest)],
    ['next reel, slowest first frame', ms(Math.max(...waits))],
    ['work per frame of a flick, 95 of 100', ms(percentile(flicks.frames, 95))],
    ['longest task while flicking', ms(flicks.longest)],
    ['held after 20 reels', memory(before)],
    ['held after 200 more', memory(after)],
  ];
};
