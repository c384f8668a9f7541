import { ownScript } from '../page';
import { S } from '../state';

/**
 * Keeps the app's own files on the phone, with the words of the language that it speaks now; not inside the Android app,
 * which brings them along.
 */
export async function keepOffline(packaged: boolean): Promise<void> {
  if (packaged || import.meta.env.DEV || !isSecureContext || !('serviceWorker' in navigator)) return;
  const worker = ownScript(new URL(`offline-worker.js?${S.lang}`, document.baseURI).href);
  // Refused or not to be had: the app works without it.
  await navigator.serviceWorker.register(worker).catch(() => {});
}

/** Runs work when the page has been drawn and nothing else waits. */
export function whenIdle(work: () => void): void {
  if ('requestIdleCallback' in window) requestIdleCallback(work, { timeout: 6000 });
  else setTimeout(work, 2000);
}
