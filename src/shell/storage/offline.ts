import { wait } from '../clock';
import { ownScript } from '../page';
import { S } from '../state';

/** The worker beside the page that keeps the app's own files, with the words of the language that is spoken now. */
async function keeper(): Promise<ServiceWorker | null> {
  const address = ownScript(new URL(`offline-worker.js?${S.lang}`, document.baseURI).href);
  const registration: ServiceWorkerRegistration | undefined = await navigator.serviceWorker.register(address);
  // Where workers are blocked, some browsers neither give one nor refuse.
  if (!registration) throw new DOMException('no worker', 'NotSupportedError');
  const coming = () => registration.installing ?? registration.waiting;
  for (let worker = coming(); worker; worker = coming())
    await new Promise(changes => worker!.addEventListener('statechange', changes, { once: true }));
  return registration.active;
}

/** Where a browser stops the worker in the midst of it, it is asked anew, ms. */
const PATIENCE = 60_000;

/** What the page has loaded by itself. */
function loaded(): string[] {
  const own = new URL('./', document.baseURI).href;
  const all = performance.getEntriesByType('resource').map(({ name }) => name);
  return all.filter(name => name.startsWith(own)).map(name => name.slice(own.length));
}

/** The browser remembers no more than 250 files that the page has loaded, unless it is told to. */
const MANY = 3000;

/**
 * Keeps some more of the app on the phone, first what the page has loaded already. Gives how many steps are left; "later"
 * without signal, and "never" where nothing can be kept.
 */
export async function keepMore(): Promise<number | 'later' | 'never'> {
  if (!isSecureContext || !('serviceWorker' in navigator)) return 'never';
  performance.setResourceTimingBufferSize(MANY);
  try {
    const worker = await keeper();
    // Its start did not come.
    if (!worker) return 'later';
    const { port1, port2 } = new MessageChannel();
    const answer = new Promise<number | 'later' | 'never'>(done => {
      port1.onmessage = ({ data }) => done(data);
    });
    worker.postMessage(loaded(), [port2]);
    return await Promise.race([answer, wait(PATIENCE).then(() => 'later' as const)]);
  } catch (error) {
    return error instanceof TypeError ? 'later' : 'never';
  }
}

/** Runs work when the page has been drawn and nothing else waits. */
export function whenIdle(work: () => void): void {
  if ('requestIdleCallback' in window) requestIdleCallback(work, { timeout: 6000 });
  else setTimeout(work, 2000);
}
