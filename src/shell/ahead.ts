import { wait } from './clock';

/** Long lists get ready what comes near, so that it only has to be painted when its turn comes. */

/** Calls for each thing, once, when it is so near to what the view shows, px. */
export function whenNear(
  view: Element | null,
  ahead: number,
  act: (target: Element) => void,
): IntersectionObserver {
  const observer = new IntersectionObserver(
    seen => {
      for (const { isIntersecting, target } of seen) {
        if (!isIntersecting) continue;
        observer.unobserve(target);
        act(target);
      }
    },
    { root: view, rootMargin: `${ahead}px 0px` },
  );
  return observer;
}

/** Pictures to ask for, in order of need. */
const wanted = new Set<HTMLImageElement>();
let asking = false;

/** Asks for the lazy pictures in something, or the first of them: the browser alone would wait until they are seen. */
export function fetchPictures(within: Element, most?: number): void {
  const waiting = within.querySelectorAll<HTMLImageElement>('img[loading="lazy"]');
  for (const picture of [...waiting].slice(0, most)) wanted.add(picture);
  if (!asking) void askForPictures();
}

const FRAME = 16;

/** To begin a request is work: each has a frame of its own. */
async function askForPictures(): Promise<void> {
  asking = true;
  for (const picture of wanted) {
    wanted.delete(picture);
    // Its list may have been drawn anew.
    if (!picture.isConnected) continue;
    await wait(FRAME);
    picture.loading = 'eager';
  }
  asking = false;
}
