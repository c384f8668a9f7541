import { panelOf } from '../../shell/sheets/sheets';

/** A book whose pages lie under each other in the open sheet. */

const pages = (): HTMLElement[] => [...panelOf('sheet')!.querySelectorAll<HTMLElement>('.k36-page')];

/** The page that fills most of the screen. */
function pageNow(all: readonly HTMLElement[]): number {
  const { scrollTop, clientHeight } = panelOf('sheet')!;
  return Math.max(
    0,
    all.findLastIndex(({ offsetTop }) => offsetTop < scrollTop + clientHeight / 2),
  );
}

let middle: IntersectionObserver | undefined;

/** Says which page one is on, at once and whenever another one reaches the middle of the screen. */
export function followPages(turned: (page: number) => void): void {
  const all = pages();
  middle?.disconnect();
  if (!all.length) return;
  let last = pageNow(all);
  turned(last);
  middle = new IntersectionObserver(
    entries => {
      const there = entries.findLast(({ isIntersecting }) => isIntersecting);
      const page = there ? all.indexOf(there.target as HTMLElement) : last;
      if (page !== last) turned(page);
      last = page;
    },
    { root: panelOf('sheet'), rootMargin: '-50% 0px' },
  );
  for (const page of all) middle.observe(page);
}

/** Brings a page to the top. On the way to a far one all between would have to be drawn: that is gone to at once. */
export function turnTo(page: Element | null | undefined, behavior: ScrollBehavior): void {
  const far = !page || Math.abs(page.getBoundingClientRect().top) > 2 * innerHeight;
  page?.scrollIntoView({ behavior: far ? 'instant' : behavior, block: 'start' });
}
