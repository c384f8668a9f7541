import { wait } from './clock';

/** Until the page has been laid out and shown: right after that, to measure it costs nothing. Hidden, it is shown later. */
export const laidOut = (): Promise<void> =>
  document.hidden ? wait(0) : new Promise(done => requestAnimationFrame(() => setTimeout(done)));
