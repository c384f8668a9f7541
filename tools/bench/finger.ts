import type { CDPSession, Page } from 'playwright';

const FRAME = 16;

/** One finger that goes down, moves up or down the screen at an even pace, and lifts: the page scrolls on by itself. */
export async function flick(
  cdp: CDPSession,
  { x = 190, from, to, ms = 160 }: { x?: number; from: number; to: number; ms?: number },
): Promise<void> {
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number): Promise<unknown> =>
    cdp.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x, y }] });
  const steps = Math.round(ms / FRAME);
  await touch('touchStart', from);
  for (let step = 1; step <= steps; step++) {
    await touch('touchMove', from + ((to - from) * step) / steps);
    await new Promise(done => setTimeout(done, FRAME));
  }
  await touch('touchEnd');
}

/** Does what a button that calls this operation does. Looking for one by its name is work that no person causes. */
export const press = (page: Page, ...action: unknown[]): Promise<void> =>
  page.evaluate(
    tap => {
      const button = document.createElement('button');
      button.dataset.tap = tap;
      document.body.append(button);
      button.click();
      button.remove();
    },
    JSON.stringify([action]),
  );
