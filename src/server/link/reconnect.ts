import { wait } from '../../shell/clock';
import { SV } from '../state';
import { svInit } from './start';

/** Tries to bring the server link up and gives whether it is. */
export async function v319Reconnect(): Promise<boolean> {
  if (!SV.on && SV.base) await svInit();
  return SV.on;
}

/** Waits before the first tries and before every later one, ms. */
const WAITS = [3000, 8000, 20_000, 60_000];

/** Until it is worth trying once more, after so many tries that were in vain, ms. */
export const pauseAfter = (tries: number): number => WAITS[tries] ?? WAITS.at(-1)!;

/** Goes on trying until the link is up, and at once when the network or the person comes back. */
export async function keepReconnecting(): Promise<void> {
  addEventListener('online', () => v319Reconnect());
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) v319Reconnect();
  });
  await wait(1500);
  for (let tries = 0; SV.base && !SV.on; tries++) {
    await wait(pauseAfter(tries));
    await v319Reconnect();
  }
}
