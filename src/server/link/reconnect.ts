import { pauseAfter, wait } from '../../shell/clock';
import { SV } from '../state';
import { svInit } from './start';

/** Tries to bring the server link up and gives whether it is. */
export async function v319Reconnect(): Promise<boolean> {
  if (!SV.on && SV.base) await svInit();
  return SV.on;
}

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
