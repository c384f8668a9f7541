import { api } from '../requests/api';
import { SV } from '../state';

/** Sends something that nobody waits for, also while the app is being left. It does not say who sends it. */
export function sendOnTheWay(path: string, body: object): void {
  const text = new Blob([JSON.stringify(body)], { type: 'application/json' });
  if (!navigator.sendBeacon(`${SV.base}/api/${path}`, text)) api('POST', path, body).catch(() => {});
}
